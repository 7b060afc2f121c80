/*
 * Answers two named animation events. One spawns the effect at once, under the bone or else the
 * component's own object; the other passes name, prefab and bone to subscribers and spawns nothing
 * itself.
 */
#include "game/presentation/character_effects/animator_vfx.h"

#include "engine/animation/animation_event.h"

namespace Game {

static const Engine::AnimationEventReceiver<&AnimatorVFX::OnAnimatorEventTriggered> animatorEffectEvent(
    "OnAnimatorEventTriggered");
static const Engine::AnimationEventReceiver<&AnimatorVFX::OnVFXEvent> shownEffectEvent("OnVFXEvent");

void AnimatorVFX::OnVFXEvent(std::string name) {
  if (VFXPrefab && name == eventName) Engine::Instantiate(*VFXPrefab, bonePosition ? bonePosition.Get() : &Object());
}

void AnimatorVFX::OnAnimatorEventTriggered(std::string name) {
  AnimatorEventTriggered.Raise({std::move(name), VFXPrefab, bonePosition});
}

}  // namespace Game
