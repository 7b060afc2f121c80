/*
 * Lights a campfire and leaves a torch beside it, in step with the character's animation.
 * ShowTorch lights the fire and makes the torch, OnUpdate keeps it in the hand and starts its
 * flame after a delay, and DetachTorch lets it down to the ground.
 */
#include "game/weapons/consumables/torch_consumable.h"

#include "engine/scene/scene.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable_component.h"

namespace Game {

// What burns needs no other torch.
void TorchLightComponent::Light() {
  if (auto* animator = Object().Get<Engine::Animator>()) animator->SetBool("isLit", true);
  auto* spot = Object().Get<TargetableComponent>();
  if (spot && spot->IsAnyOf(TargetClass::CampFire)) spot->DeleteTarget(TargetClass::CampFire);
}

void TorchConsumable::Consume() {
  CharacterAnimatorComponent& animator = Animator();
  animator.OnAttachStart.Subscribe<&TorchConsumable::ShowTorch>(*this);
  animator.OnAttachOver.Subscribe<&TorchConsumable::DetachTorch>(*this);
  animator.OnTorchOver.Subscribe<&TorchConsumable::Finish>(*this);
}

// Its root stays on the ground that the character stands on, to which the torch is let down later.
void TorchConsumable::ShowTorch() {
  auto* fire = target_ ? target_->Object().Get<TorchLightComponent>() : nullptr;
  if (!fire || torch_) return;
  fire->Light();
  // Set once a fire was found and lit; until then SpendsUnit answers false and the torch isn't
  // used up.
  hasLit_ = true;
  if (prefab_) torch_ = Engine::Instantiate(*prefab_, character_->Position()).Get<TorchComponent>();
  if (!torch_) return;
  weapon_.Hide(*character_);
  PutInHand(*torch_->masterBone);
  timeWithoutFlame_ = 0;
  shouldFollowHand_ = true;
}

void TorchConsumable::OnUpdate(float deltaTime) {
  constexpr float flameDelay = 0.5f;
  if (!torch_) return;
  if (shouldFollowHand_) PutInHand(*torch_->masterBone);
  if (!timeWithoutFlame_) return;
  // With frames of 0.2 seconds the count goes 0.2, 0.4, 0.6, and the flame starts in the fourth
  // update.
  if (*timeWithoutFlame_ < flameDelay) {
    *timeWithoutFlame_ += deltaTime;
    return;
  }
  timeWithoutFlame_.reset();
  PlayPrimaryVFX(torch_->masterFlameBone.Get());
}

void TorchConsumable::DetachTorch() {
  // Works once per torch: after the animation has let it down, the call from OnDestroy leaves it
  // where it stands.
  if (!std::exchange(shouldFollowHand_, false) || !torch_) return;
  Engine::Transform& bone = torch_->masterBone->Transform;
  bone.SetLocalPosition({bone.LocalPosition().x, 0, bone.LocalPosition().z});
  bone.SetLocalRotation(Engine::noRotation);
}

void TorchConsumable::OnDestroy() {
  DetachTorch();
  weapon_.Show();
}

}  // namespace Game
