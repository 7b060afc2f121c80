/*
 * Ties the side effects of a dig to the character's animation. Consume hides the weapon and
 * subscribes to the animator; its events then make the shovel, put it away, start the dirt and
 * finish the dig. The handlers share shovel_, which is null before the shovel is made and after it
 * is put away. OnDestroy cleans up when the animation was cut short.
 */
#include "game/weapons/consumables/shovel_consumable.h"

#include "engine/scene/scene.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/core/async/more_async.h"
#include "game/levels/collectibles/shovel_items_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"

namespace Game {

void ShovelConsumable::Consume() {
  weapon_.Hide(*character_);
  CharacterAnimatorComponent& animator = Animator();
  animator.OnAttachStart.Subscribe<&ShovelConsumable::ShowShovel>(*this);
  animator.OnAttachOver.Subscribe<&ShovelConsumable::HideShovel>(*this);
  animator.OnLoopShovel.Subscribe<&ShovelConsumable::StartVFX>(*this);
  animator.OnShovelOver.Subscribe<&ShovelConsumable::FinishDigging>(*this);
  animator.OnBackpackOver.Subscribe<&ShovelConsumable::FinishDigging>(*this);
}

void ShovelConsumable::ShowShovel() {
  // A repeated start event makes no second shovel, and without a template the dig goes on with
  // empty hands.
  if (shovel_ || !prefab_) return;
  shovel_ = Engine::Instantiate(*prefab_, &Hand());
  const auto* bones = shovel_->Get<ShovelComponent>();
  if (bones && bones->masterBone) PutInHand(*bones->masterBone);
}

void ShovelConsumable::HideShovel() {
  // The reference is cleared along with the destroy, so the later call from OnDestroy finds
  // nothing left to remove.
  if (shovel_) Engine::Destroy(*std::exchange(shovel_, nullptr));
}

void ShovelConsumable::StartVFX() {
  if (const auto* bones = shovel_ ? shovel_->Get<ShovelComponent>() : nullptr) PlayPrimaryVFX(bones->VFXBone.Get());
}

// Of two who dig at one spot, only the first finds something.
void ShovelConsumable::FinishDigging() {
  if (target_ && target_->IsAnyOf(TargetClass::ShovelSpot)) {
    Engine::GameObject& spot = target_->Object();
    if (auto* buried = spot.Get<ShovelItemsComponent>()) {
      MoreAsync::FireAndForgetTask(buried->Reveal(character_, manager_->AutoUse));
    }
    if (auto* targetable = spot.Get<TargetableComponent>()) {
      manager_->ChangeTargetClassesAfterConsume(*targetable, TargetClass::ShovelSpot);
    }
  }
  // Outside the check, so that a digger who comes too late gets out of the animation as well.
  EndAnimation();
}

void ShovelConsumable::OnDestroy() {
  HideShovel();
  weapon_.Show();
}

}  // namespace Game
