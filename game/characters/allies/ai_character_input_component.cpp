/*
 * Decides frame by frame what a computer-led character does, and has AIPlayerComponent carry it
 * out. UpdateTarget listens to OnChangeTargets and settles on one currentTarget. OnFrame drops a
 * target that is finished, then chooses between reviving the leader, acting on the target,
 * leaving, following and wandering. ActOn passes the target to the method for its class, which
 * walks there or uses weapon or hands. isFollowing_ and canRun carry the outcome to UpdatingSpeed,
 * which must therefore come after the action.
 */
#include "game/characters/allies/ai_character_input_component.h"

#include "game/characters/character/character_stats_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/levels/game_manager.h"
#include "game/levels/loot/loot_component.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"

namespace Game {

void AICharacterInputComponent::OnCreated() {
  controls_ = Object().Get<CharacterControlsComponent>();
  character_ = Object().Get<AIPlayerComponent>();
  character_->OnChangeTargets.Subscribe<&AICharacterInputComponent::UpdateTarget>(*this);
  // Set before Init, which may already count one waypoint off it.
  countDownToGo_ = maxCountDown;
  Init();
}

void AICharacterInputComponent::OnStarted() {
  auto* level = FindActionLevel();
  isLevelReady_ = !level;
  if (!level) return;
  // The event may come after this component is gone, so the callback holds a Ref and tests it.
  // Without an action level there is nothing to wait for.
  level->RegisterForGameReadyEvent([self = Engine::Ref(*this)] {
    if (self) self->isLevelReady_ = true;
  });
}

void AICharacterInputComponent::OnDestroyed() {
  if (positionTarget_) Engine::Destroy(*positionTarget_);
}

void AICharacterInputComponent::SetForced(bool isForced) {
  // Both flags must agree: AIPlayerComponent tests its own to leave out aiming, emojis and the
  // usual limits of reach for resources.
  Force = character_->force = isForced;
}

// The enemy comes first among them, and so wins over whatever is nearer. An ally doesn't stay behind for one who is out
// of his reach.
void AICharacterInputComponent::UpdateTarget(AIPlayerComponent&, const AIPlayerComponent::TargetsArgs& found) {
  // While forced without canStillShoot, currentTarget stays as it was set from outside.
  if (Force && !canStillShoot) return;
  ITargetable* nearest = nullptr;
  for (ITargetable* target : found.Targets) {
    if (!target || (!Force && nearest && DistanceTo(target->Object()) >= DistanceTo(nearest->Object()))) continue;
    nearest = target;
    if (!target->IsAnyOf(TargetClass::Enemy)) continue;
    currentTarget = target;
    return;
  }
  // Unforced, finding nothing clears the target. Forced, a target that isn't an enemy is kept, and
  // only an ally lets go of an enemy who is no longer among those found.
  if (!Force) {
    currentTarget = nearest;
  } else if (isAlly && currentTarget && currentTarget->IsAnyOf(TargetClass::Enemy)) {
    currentTarget = nullptr;
  }
}

void AICharacterInputComponent::OnFrame() {
  if (!character_->IsMine()) return;
  // Runs on each such frame, so no action stays pressed while he is dead or the level isn't ready.
  if (character_->IsDead() || !character_->HasInit() || !isLevelReady_) return ResetAI();
  DropFinishedTarget();

  canRun = canRun || !Force;  // a graph that has forbidden it keeps its word
  // Fight, Harvest and Loot forbid running for this frame only. The value is put back once
  // UpdatingSpeed has read it.
  const bool couldRun = canRun;
  const bool hasLivingTarget = currentTarget && !currentTarget->IsDead();
  const bool hasEnemy = hasLivingTarget && currentTarget->IsAnyOf(TargetClass::Enemy);
  // An enemy breaks off following. Any lesser target waits until Follow finds the leader close
  // enough and clears the flag; the frame after that, ActOn gets its turn.
  if (hasEnemy) isFollowing_ = false;

  if (!hasEnemy && IsNeededToRevive()) {
    ReviveLeader();
  } else if (hasLivingTarget && !isFollowing_) {
    ActOn(*currentTarget);
  } else if (countDownToGo_ < 1 && !isAlly && !Force) {
    Leave();
  } else {
    isAlly ? Follow() : Wander();
  }
  UpdatingSpeed(isFollowing_);
  canRun = couldRun;
}

// Gathering also ends when there is no target at all. A forced character reports only a target
// that was destroyed or has died, so having none yet doesn't raise ActionOver.
void AICharacterInputComponent::DropFinishedTarget() {
  const bool isFinished = currentTarget.IsDestroyed() || (currentTarget && currentTarget->IsDead());
  if (character_->isGathering && (isFinished || !currentTarget)) {
    character_->isGathering = false;
    FinishAction();
  } else if (Force && isFinished) {
    FinishAction();
  }
}

void AICharacterInputComponent::FinishAction() {
  // Cleared before the event, so that a listener can set the next target without losing it.
  currentTarget = nullptr;
  ActionOver.Raise();
}

// The order of the tests decides for a target of several classes. Having a target also refills the
// waypoint countdown and calls off leaving.
void AICharacterInputComponent::ActOn(ITargetable& target) {
  countDownToGo_ = maxCountDown;
  isLeaving_ = false;
  if (target.IsAnyOf(TargetClass::Enemy)) return Fight(target);
  if (target.IsAnyOf(TargetClass::Wood | TargetClass::Stone)) return Harvest(target);
  if (target.IsAnyOf(TargetClass::Lootable)) return Loot(target);
  if (target.IsAnyOf(TargetClass::Collectible)) PickUp(target);
}

void AICharacterInputComponent::Fight(const ITargetable& enemy) {
  character_->ClearHasTarget(/*stopSprint=*/false);
  character_->isGathering = false;
  canRun = false;
  // CurrentTarget is the character's own choice, which ChooseEnemy empties when the enemy is out
  // of sight; then he holds his fire.
  if (character_->IsAttacking() || !character_->CurrentTarget()) return;  // who waits keeps an eye on one who has left
  character_->FaceCharacterToward(enemy.Position() - character_->Position());
  character_->UseWeapon();
}

void AICharacterInputComponent::Harvest(ITargetable& resource) {
  // Once he has arrived, isGathering stays set, so a small shift out of range doesn't send him
  // walking again. It also keeps UpdateTargets from replacing the resource.
  character_->isGathering = character_->isGathering || HasReachedPosition(&resource.Object());
  if (!character_->isGathering) return WalkTo(resource.Object());
  canRun = false;
  if (character_->IsAttacking()) return;
  character_->SetCurrentInteractTarget(&resource);
  character_->UseInteract(/*forceInteract=*/true);
}

void AICharacterInputComponent::Loot(ITargetable& body) {
  const auto* loot = body.Object().Get<LootComponent>();
  if (!loot || loot->IsLooted()) return;
  if (!HasReachedPosition(&body.Object())) return WalkTo(body.Object());
  canRun = false;
  character_->UseInteract(/*forceInteract=*/true);
}

void AICharacterInputComponent::PickUp(ITargetable& collectible) {
  // SetCollectTarget resets isCollected for each new collectible, so he keeps walking until this
  // one is taken.
  if (!character_->isCollected) return WalkTo(collectible.Object());
  character_->ClearHasTarget(/*stopSprint=*/false);
  FinishAction();
}

bool AICharacterInputComponent::IsNeededToRevive() const {
  const auto* fallen = isAlly && leader ? leader->Get<CharacterComponent>() : nullptr;
  return fallen && fallen->IsDead() && character_->ConsumableManager && character_->Backpack &&
         character_->Backpack->FindHealthPack();
}

// The pack stays in the backpack until now: in the hand it would take the place of every tool near a friend.
void AICharacterInputComponent::ReviveLeader() {
  // Relies on IsNeededToRevive having just found the leader, the consumable manager, the backpack
  // and a health pack; none is tested again here.
  CharacterConsumableManagerComponent& consumables = *character_->ConsumableManager;
  if (consumables.IsUsing()) return;
  if (!consumables.CurrentConsumable()) consumables.EquipConsumable(character_->Backpack->FindHealthPack());
  const ITargetable* patient = character_->CurrentConsumableTarget();
  // With the pack in hand he walks on until his consumable target is someone dead, and only then
  // uses it.
  if (!patient || !patient->IsDead()) return WalkTo(*leader);
  character_->ClearHasTarget(/*stopSprint=*/false);
  character_->UseConsumable();
}

// Forbidden running comes first, then the leader's pace when following. Otherwise the nearest
// enemy decides: with distanceSneak at 17 he runs if that one is 20 away and walks at 12. With no
// enemy about, the last pace stays.
void AICharacterInputComponent::UpdatingSpeed(bool isFollowing) {
  if (!canRun) return Run(false);
  if (isFollowing) return Run(SpeedOfLeader());
  const TargetableManagerComponent* registry = character_->TargetableManager();
  const ITargetable* enemy =
      registry ? registry->GetClosestTargetOfClasses(character_->Position(), TargetClass::Enemy) : nullptr;
  if (enemy) Run(DistanceTo(enemy->Object()) > distanceSneak);
}

bool AICharacterInputComponent::SpeedOfLeader() const {
  const auto* character = leader ? leader->Get<CharacterComponent>() : nullptr;
  return character && character->CharacterStats && character->RealSpeed >= character->CharacterStats->RunSpeed();
}

// Lets go of both actions and of the walk, but keeps currentTarget and leader, so he can carry on
// from there.
void AICharacterInputComponent::ResetAI() {
  StopGather();
  character_->isGathering = false;
  StopAttack();
  isFollowing_ = false;
  character_->ClearHasTarget(/*stopSprint=*/false);
}

void AICharacterInputComponent::Run(bool run) {
  controls_->ToggleRun(run);
}

void AICharacterInputComponent::Attack() {
  BaseControlsComponent::SetAndCommit(controls_->WeaponAction, true);
}

void AICharacterInputComponent::StopAttack() {
  BaseControlsComponent::SetAndCommit(controls_->WeaponAction, false);
}

void AICharacterInputComponent::Gather() {
  BaseControlsComponent::SetAndCommit(controls_->InteractAction, true);
}

void AICharacterInputComponent::StopGather() {
  BaseControlsComponent::SetAndCommit(controls_->InteractAction, false);
}

}  // namespace Game
