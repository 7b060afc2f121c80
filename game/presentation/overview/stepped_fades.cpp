/*
 * Gives animation clips fades in tenths for settlers, birds and fish, and a switch for an effect
 * object. The fades share StepAlpha, which sets one alpha on a whole list of meshes and then waits
 * before the next step. The see-through set goes on before a fade out; the settler and the birds
 * get the opaque set back once their fade in has ended.
 */
#include "game/presentation/overview/stepped_fades.h"

#include "engine/animation/animation_event.h"
#include "engine/async/waits.h"

namespace Game {
namespace {

// Three classes register ChangeMaterial and two StartFadeState, so it is the method in the
// template argument that tells them apart.
[[maybe_unused]] const bool areSteppedFadesOffered = [] {
  using Engine::AnimationEventReceiver;
  using Birds = Tycoon_MailBox_Birds_Fade;
  AnimationEventReceiver<&Tycoon_Fade::StartFadeState>("StartFadeState");
  AnimationEventReceiver<&Tycoon_Fade::SignatureRotation>("SignatureRotation");
  AnimationEventReceiver<&Tycoon_Fade::ChangeMaterial>("ChangeMaterial");
  AnimationEventReceiver<&Birds::StartFadeBirds>("StartFadeBirds");
  AnimationEventReceiver<&Birds::StopFadeBirds>("StopFadeBirds");
  AnimationEventReceiver<&Birds::DeactivatedVisualBirds>("DeactivatedVisualBirds");
  AnimationEventReceiver<&Birds::ActivatedVisualBirds>("ActivatedVisualBirds");
  AnimationEventReceiver<&Birds::ChangeMaterial>("ChangeMaterial");
  AnimationEventReceiver<&Fish_A_Fading::StartFadeState>("StartFadeState");
  AnimationEventReceiver<&Fish_A_Fading::StopFadeState>("StopFadeState");
  AnimationEventReceiver<&Fish_A_Fading::ChangeMaterial>("ChangeMaterial");
  AnimationEventReceiver<&Tycoon_VFX::ActivateVFX>("ActivateVFX");
  return true;
}();

struct FadeSteps {
  int Count;  // ten stop short of the other end
  double Seconds;
};
// Ten steps cover the shares 0 to 0.9, so a brisk fade out ends at alpha 0.1 and a fade in at 0.9,
// each after about half a second. Eleven steps reach share 1, so the fish get to exactly 0 or 1,
// in about 1.1 seconds.
constexpr FadeSteps briskSteps{10, 0.05}, fishSteps{11, 0.1};
enum class FadeWay { Out, In };

// The list is taken by value because the routine outlives the call that starts it; a reference
// could dangle after the first wait.
Engine::Routine StepAlpha(std::vector<FadingMesh> meshes, FadeSteps steps, FadeWay way) {
  for (int step = 0; step < steps.Count; ++step) {
    const float share = static_cast<float>(step) / 10;
    for (const FadingMesh& mesh : meshes) mesh.SetAlpha(way == FadeWay::In ? share : 1 - share);
    // The wait follows the write, so the last alpha also stands for a full interval before an
    // awaiting routine goes on.
    co_await Engine::Seconds{steps.Seconds};
  }
}

}  // namespace

void Tycoon_Fade::StartFadeState() {
  (void)StartRoutine(FadeOutAndIn());
}

Engine::Routine Tycoon_Fade::FadeOutAndIn() {
  ChangeMaterial(true);
  co_await StartRoutine(StepAlpha({meshRend}, briskSteps, FadeWay::Out));
  // Starts at alpha 0 although the fade out stopped at 0.1, and stops at 0.9; the change to the
  // opaque set covers the last tenth.
  co_await StartRoutine(StepAlpha({meshRend}, briskSteps, FadeWay::In));
  ChangeMaterial(false);
}

void Tycoon_Fade::SignatureRotation() {
  if (npcTransform) npcTransform->Transform.SetRotation(Engine::FromAngles({0, 22.5f, 0}));
}

void Tycoon_MailBox_Birds_Fade::StartFadeBirds() {
  ChangeMaterial(true);
  (void)StartRoutine(StepAlpha({Birds.begin(), Birds.end()}, briskSteps, FadeWay::Out));
}

void Tycoon_MailBox_Birds_Fade::StopFadeBirds() {
  (void)StartRoutine(FadeIn());
}

Engine::Routine Tycoon_MailBox_Birds_Fade::FadeIn() {
  co_await StartRoutine(StepAlpha({Birds.begin(), Birds.end()}, briskSteps, FadeWay::In));
  // Switching any earlier would put the remaining alpha steps on the opaque materials.
  ChangeMaterial(false);
}

void Tycoon_MailBox_Birds_Fade::ChangeMaterial(bool isOpaque) {
  for (const FadingMesh& bird : Birds) bird.SetSeeThrough(isOpaque);
}

// Switches whole objects on or off and leaves alpha and materials as they are.
void Tycoon_MailBox_Birds_Fade::ShowBirds(bool areShown) {
  for (const FadingMesh& bird : Birds) {
    if (bird.Mesh) bird.Mesh->Object().SetActive(areShown);
  }
}

void Fish_A_Fading::StartFadeState() {
  ChangeMaterial(true);
  (void)StartRoutine(StepAlpha({meshRend}, fishSteps, FadeWay::Out));
}

// To get the opaque set back, a clip has to send ChangeMaterial with false afterwards.
void Fish_A_Fading::StopFadeState() {
  (void)StartRoutine(StepAlpha({meshRend}, fishSteps, FadeWay::In));
}

void Tycoon_VFX::ActivateVFX(bool state) {
  if (tycoonVFX) tycoonVFX->SetActive(state);
}

}  // namespace Game
