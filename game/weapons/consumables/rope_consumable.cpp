/*
 * Ties a rope to the targeted anchor in two stages. Consume hangs the rope and waits for the
 * manager's timer; then Deploy opens the climb and the character is freed. The second end of the
 * use comes with TeleportOver, which may be much later.
 */
#include "game/weapons/consumables/rope_consumable.h"

#include "game/characters/character/character_component.h"
#include "game/levels/interaction/teleport_interactable_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/consumables/rope_spot.h"

namespace Game {

static AnchorComponent* AnchorOf(const ITargetable* target) {
  auto* anchor = target ? target->Object().Get<AnchorComponent>() : nullptr;
  return anchor && anchor->manager ? anchor : nullptr;
}

bool RopeConsumable::CanBeUsed(CharacterConsumableManagerComponent& manager) const {
  const AnchorComponent* anchor = AnchorOf(manager.CurrentTarget());
  // One deployed rope bars the whole group of anchors, not just its own.
  return anchor && !anchor->manager->IsRopeDeployed();
}

void RopeConsumable::Consume() {
  anchor_ = AnchorOf(target_.Get());
  if (anchor_ && anchor_->manager->ropePrefab) Engine::Instantiate(*anchor_->manager->ropePrefab, anchor_->Bone.Get());
  manager_->onCharacterAnimationCompleted.Subscribe<&RopeConsumable::OnCharacterAnimationCompleted>(*this);
}

void RopeConsumable::OnCharacterAnimationCompleted(const std::string&) {
  if (!IsConsuming()) return;
  if (!anchor_) return Finish();
  Deploy();
  EndAnimation();
}

void RopeConsumable::Deploy() {
  anchor_->SetIsRopeDeployed(true);
  anchor_->manager->PutIsDeployed();
  if (manager_->AutoUse) {
    // PutIsDeployed has just made the spot an Interactable, so the targets are refreshed before
    // the character looks for something to use.
    character_->UpdateTargets();
    character_->UseInteract(/*forceInteract=*/true);
  }
  if (auto* climb = anchor_->Object().Get<TeleportInteractableComponent>()) {
    climb->TeleportOver.Subscribe(*climb, [this, kept = shared_from_this()] { EndConsumeFunction(); });
  }
}

}  // namespace Game
