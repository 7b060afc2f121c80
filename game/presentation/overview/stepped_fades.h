// What the clips of the base's overview call to let things come and go. These fades move by a tenth at a time.
#pragma once

#include <array>

#include "game/presentation/overview/fading_mesh.h"

namespace Game {

// On a settler.
// Waiting: for animators.
class Tycoon_Fade final : public Engine::Component {
 public:
  FadingMesh meshRend;
  Engine::Ref<Engine::GameObject> npcTransform;

  void StartFadeState();  // out, and in again
  void SignatureRotation();
  void ChangeMaterial(bool isOpaque) { meshRend.SetSeeThrough(isOpaque); }  // as it is until now

 private:
  Engine::Routine FadeOutAndIn();
};

class Tycoon_MailBox_Birds_Fade final : public Engine::Component {
 public:
  std::array<FadingMesh, 4> Birds;

  void StartFadeBirds();  // out
  void StopFadeBirds();   // in
  void DeactivatedVisualBirds() { ShowBirds(false); }
  void ActivatedVisualBirds() { ShowBirds(true); }
  void ChangeMaterial(bool isOpaque);  // as it is until now

 private:
  void ShowBirds(bool areShown);
  Engine::Routine FadeIn();
};

// Waiting: for animators.
class Fish_A_Fading final : public Engine::Component {
 public:
  FadingMesh meshRend;

  void StartFadeState();                                                    // out
  void StopFadeState();                                                     // in; it stays see-through
  void ChangeMaterial(bool isOpaque) { meshRend.SetSeeThrough(isOpaque); }  // as it is until now
};

// Waiting: for animators.
class Tycoon_VFX final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> tycoonVFX;

  void ActivateVFX(bool state);
};

}  // namespace Game
