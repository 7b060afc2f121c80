#include "game/presentation/character_effects/animator_vfx.h"

#include "engine/animation/animation_event.h"

namespace Game {

static const Engine::AnimationEventReceiver<&AnimatorVFX::OnAnimatorEventTriggered> animatorEffectEvent(
    "OnAnimatorEventTriggered");

void AnimatorVFX::OnAnimatorEventTriggered(std::string name) {
  AnimatorEventTriggered.Raise({std::move(name), VFXPrefab, bonePosition});
}

}  // namespace Game
