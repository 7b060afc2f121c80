// What follows the characters of a level, to make it heard.
#pragma once

#include <memory>

#include "engine/scene/component.h"

namespace Engine {
class Camera;
}

namespace Game {

class CharacterComponent;
struct SoundData;

// Switches the music's action layer on while an enemy who is after somebody is in the picture. With other enemies still
// in sight, it ends only after a delay.
class ActionMusicCamera : public Engine::Component {
 public:
  Engine::Ref<Engine::Camera> camera;
  float delayStopMusicAction = 3;

  bool CanPlayActionMusic() const;
  bool WaitBeforeStopActionMusic() const;  // whether it must

 private:
  void OnFrame() override;
  Engine::Routine Toggle(bool play);

  bool isInAction_ = false;
};

// On a trigger: another ambience and other steps while the main character is inside.
// Waiting: for level designers.
class ChangeMaterialSoundZone : public Engine::Component {
 public:
  std::shared_ptr<SoundData> zoneSoundData;
  bool restoreOnExit = true;  // else it leaves with the next, if there is one
  std::shared_ptr<SoundData> exitSoundData;

 private:
  void OnContactBegan(const Engine::Contact& contact) override;
  void OnContactEnded(const Engine::Contact& contact) override;
};

// The steps of the character beside it.
class FootSFX : public Engine::Component {
 public:
  void OnStop();

 private:
  void OnCreated() override;
  void Init();

  Engine::Ref<CharacterComponent> character_;
};

}  // namespace Game
