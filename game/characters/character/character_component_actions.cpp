/*
 * Carries out shots, interactions, consumables, reactions and emojis, and has the character's
 * copies repeat them. The owner checks and acts at once, then sends a remote call. On a copy the
 * same UseWeapon or UseInteract hands the work to the deferred actions as a callback, which checks
 * the conditions when it runs and answers whether the action was consumed.
 */
#include "game/characters/character/character_component.h"
#include "game/characters/character/deferred_action_component.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

static PendingActionResult ConsumedIf(bool hasSucceeded) {
  return hasSucceeded ? PendingActionResult::Consumed : PendingActionResult::NotConsumed;
}

bool CharacterComponent::CanShoot() const {
  return !IsDead() && !IsReacting() && WeaponManager && WeaponManager->CanAttack() && !IsUsingConsumable() &&
         !IsSprinting();
}

// The copies are told only once the weapon was really used, so a refused shot isn't sent. There
// the call lands in this same method and takes the first branch.
void CharacterComponent::UseWeapon() {
  if (!IsMine()) return DeferUseWeapon();
  if (!TryUseWeapon() || !IsShared()) return;
  TellCopies<&CharacterComponent::UseWeapon>();
  SLog::Log(LogCat::Synch, "{0} RPCing UseWeapon!", Object());
}

bool CharacterComponent::TryUseWeapon() {
  if (!CanShoot() || !WeaponManager->UseWeapon()) return false;
  OnUseWeapon();
  return true;
}

// A dead character consumes the shot, so it isn't left waiting. If IsAttacking turns from false to
// true during TryUseWeapon, the shot counts as consumed although the answer was false, which is
// why wasAttacking has to be read first.
void CharacterComponent::DeferUseWeapon() {
  DeferredActions().AddPreInputAction([this] {
    const bool wasAttacking = IsAttacking();  // a weapon that begins to wind up answers that it wasn't used
    return ConsumedIf(IsDead() || TryUseWeapon() || (!wasAttacking && IsAttacking()));
  });
}

void CharacterComponent::StopWeapon() {
  if (WeaponManager) WeaponManager->StopWeapon();
  TellCopies<&CharacterComponent::StopWeapon>();
}

void CharacterComponent::Reload() {
  if (WeaponManager) WeaponManager->ReloadWeapon();
}

bool CharacterComponent::CanUseTool() const {
  return currentInteractTarget_ && !currentInteractTarget_->IsDead();
}

void CharacterComponent::UseInteract(bool forceInteract) {
  if (!IsMine()) return DeferUseTool(forceInteract);  // a consumable has a call of its own
  // A targeted consumable goes before the interact target, except in autoplay: UseConsumable would
  // do nothing then, and the interact target would be passed over.
  if (CurrentConsumableTarget() && !IsAutoplay()) return UseConsumable();
  if (CanUseTool()) UseTool_Implementation(forceInteract);
}

void CharacterComponent::DeferUseTool(bool forceInteract) {
  const auto switches = [this] { return WeaponManager ? WeaponManager->SwitchesOfPeer() : 0; };
  // The count is taken when the call arrives and compared when the action runs: 3 then and 4 now
  // means a switch in between, and the action is consumed without using the tool.
  DeferredActions().AddPreInputAction([=, this, switchesBefore = switches()] {
    const bool isPutAway = switches() != switchesBefore;  // a copy that took the tool out now would keep it
    return ConsumedIf(isPutAway || (CanUseTool() && UseTool_Implementation(forceInteract)));
  });
}

// CanUseTool must have held just before, since currentInteractTarget_ is followed unchecked. If a
// tool is needed and none is found, the answer is false and a copy's deferred action stays
// unconsumed.
bool CharacterComponent::UseTool_Implementation(bool forceInteract) {
  const Engine::Ref<InteractableComponent> interactable = currentInteractTarget_->Object().Get<InteractableComponent>();
  bool wasUsed = true;
  if (interactable && !interactable->TakesTool()) {
    interactable->Interact(*this, nullptr, forceInteract);
  } else {
    const Engine::Ref<WeaponComponent> tool =
        WeaponManager ? WeaponManager->GetInteractTools(CurrentInteractTarget()) : nullptr;
    wasUsed = tool && WeaponManager->UseTool(tool.Get());
    if (tool && interactable) interactable->Interact(*this, tool->WeaponInstance(), forceInteract);
  }
  if (wasUsed) TellCopies<&CharacterComponent::UseInteract>(forceInteract);
  return wasUsed;
}

// The consumable manager tells the copies itself.
void CharacterComponent::UseConsumable() {
  if (ConsumableManager && !IsAutoplay() && !IsAttacking()) ConsumableManager->UseConsumable();
}

void CharacterComponent::StartReaction(int reactionID) {
  ReactionID = reactionID;
  TellCopies<&CharacterComponent::StartReaction>(reactionID);
}

void CharacterComponent::ResetReaction(int reactionID) {
  // If reaction 5 has replaced reaction 2, a late end of 2 is ignored; only 5 or -1 ends it.
  if (reactionID != -1 && reactionID != ReactionID) return;
  ReactionID = -1;
  TellCopies<&CharacterComponent::ResetReaction>(reactionID);
}

void CharacterComponent::ShowEmojiWithDuration(EmojiType type, float duration) {
  TriggerEmoji.Raise(*this, {type, TargetClass});
  IsEmoji = true;
  currentEmoji = type;
  (void)StartRoutine(MoreAsync::DelayFunctionCall(duration, [this] { RemoveEmojiInstance(); }));
  TellCopies<&CharacterComponent::ReceiveEmoji>(type, duration);
}

}  // namespace Game
