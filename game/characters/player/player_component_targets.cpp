/*
 * Chooses what a player's character can act on, and moves him to what is tapped. UpdateTargets
 * picks a target for the weapon, for interaction and for a consumable, and each choice goes
 * through ActivateTarget, which moves the mark, before it is stored. A tap on a thing that is
 * already the target uses it at once; otherwise he runs there, and TargetReached or ClearHasTarget
 * ends the run. The Sprint flag tells them whether a run is on.
 */
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/player/player_component.h"
#include "game/characters/states/action_states.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/consumables/torch_consumable.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"
#include "game/weapons/props/anchor_component.h"

namespace Game {

// Does nothing for null or for a target without an EnemyComponent, so callers needn't test.
static void ShowEnemyInfo(const ITargetable* target, bool isVisible) {
  if (auto* enemy = target ? target->Object().Get<EnemyComponent>() : nullptr) enemy->UpdateVisibilityInfo(isVisible);
}

void PlayerComponent::UpdateTargets() {
  CharacterComponent::UpdateTargets();
  if (IsDead()) return ForgetTargetsInDeath();
  // A single attack keeps its targets until it is over; a weapon with Loop may change them while
  // it strikes.
  if (!TargetableManager() || !WeaponManager || (IsAttacking() && !HeldWeapon()->Loop)) return;
  ChooseWeaponTarget();
  ChooseInteractTarget();
  SetConsumableTarget(ConsumableManager ? ConsumableManager->GetConsumableTarget() : nullptr);
}

void PlayerComponent::ForgetTargetsInDeath() {
  SetWeaponTarget(nullptr);
  SetInteractTarget(nullptr);
  SetConsumableTarget(nullptr);
  if (!IsMainCharacter() || !PlayerProfile) return;
  const WorldmapData* map = PlayerProfile->Map.CurrentWorldmap;
  // With no current world map the base position stands alone. A map at (100, 0, 0) and a base of
  // (5, 0, 2) give (105, 0, 2).
  PlayerProfile->Map.WorldMapPosition = (map ? map->Position() : Engine::Vector3(0)) + PlayerProfile->Map.BasePosition;
}

// A push that takes him out of his own reach doesn't end the fight: he steps back into it.
static bool IsAStepAway(const WeaponComponent* weapon, const ITargetable* enemy, Engine::Vector3 from) {
  const WeaponData* record = weapon && enemy ? weapon->WeaponData() : nullptr;
  if (!record || record->WeaponCategory() != WeaponCategory::Melee || !weapon->WeaponStats()) return false;
  // The gap runs from the end of the weapon's range to the enemy's edge: at a distance of 3.5,
  // with a radius of 0.5 and a range of 2, it is 1.
  const float gap = distance(enemy->Position(), from) - enemy->GetRadius() - weapon->WeaponStats()->Range();
  return gap <= AttackState::armsLength;
}

void PlayerComponent::ChooseWeaponTarget() {
  const Engine::Ref<ITargetable> previous = CurrentTarget();
  // Just the closest enemy is considered. If he is refused below, no farther one is tried.
  ITargetable* enemy = TargetableManager()->GetClosestTargetOfClasses(Position(), TargetClass::Enemy);
  if (!WeaponManager->GetMainWeapon(enemy) && !IsAStepAway(HeldWeapon(), enemy, Position())) {
    // A looping attack gets this far too, and losing the enemy then leaves its aim alone.
    if (!IsAttacking()) ResetAiming();
    enemy = nullptr;
  }
  SetWeaponTarget(enemy);

  const WeaponData* held = enemy && HeldWeapon() ? HeldWeapon()->WeaponData() : nullptr;
  if (held && held->WeaponCategory() != WeaponCategory::Gather) WeaponManager->AimTo(enemy);
  // The info is switched only on a change, which shows because previous was taken before
  // SetWeaponTarget replaced the current target.
  if (previous == enemy) return;
  ShowEnemyInfo(enemy, true);
  ShowEnemyInfo(previous.Get(), false);
}

void PlayerComponent::ChooseInteractTarget() {
  using enum Game::TargetClass;
  constexpr auto usable = Wood | Stone | Iron | Chest | Trade | Interactable | CampFire | Lootable;
  const TargetableManagerComponent& registry = *TargetableManager();
  ITargetable* nearest = IsAutoplay() ? registry.GetClosestTargetOfClassesEnable(Position(), this, usable)
                                      : registry.GetClosestTargetOfClasses(Position(), usable);
  // A thing that takes a tool fails IsWithinReach, so for it GetInteractTools decides alone.
  const bool canBeUsed = nearest && (WeaponManager->GetInteractTools(nearest) || IsWithinReach(*nearest));
  SetInteractTarget(canBeUsed ? nearest : nullptr);
}

bool PlayerComponent::IsWithinReach(ITargetable& target) const {
  const auto* anchor = target.IsAnyOf(TargetClass::RopeSpot) ? target.Object().Get<AnchorComponent>() : nullptr;
  if (anchor && anchor->IsWaitingForRope()) return false;
  if (target.Object().Get<TorchLightComponent>()) return false;  // no hand lights it
  const auto* interactable = dynamic_cast<InteractableComponent*>(&target);
  return interactable && !interactable->TakesTool() && interactable->IsCloseEnough(*this);
}

// The mark has to move before the new target is stored, because ActivateTarget reads the current
// targets. Stored first, old and new would be the same and no mark would change. The two setters
// below keep this order too.
void PlayerComponent::SetWeaponTarget(ITargetable* target) {
  ActivateTarget(CurrentTarget(), target);
  SetCurrentTarget(target);
}

void PlayerComponent::SetInteractTarget(ITargetable* target) {
  ActivateTarget(CurrentInteractTarget(), target);
  SetCurrentInteractTarget(target);
}

void PlayerComponent::SetConsumableTarget(ITargetable* target) {
  ActivateTarget(CurrentConsumableTarget(), target);
  SetCurrentConsumableTarget(target);
}

// An enemy who is the target of both weapon and consumable has 2 roles, so he stays marked when
// the weapon lets go of him. When the consumable lets go as well, there is 1 role and the mark
// goes off.
void PlayerComponent::ActivateTarget(ITargetable* previous, ITargetable* next) const {
  if (previous == next || !IsMainCharacter()) return;
  // One thing can be the target of two actions, as an enemy of the weapon and of a bomb.
  const int roles =
      (previous == CurrentTarget()) + (previous == CurrentInteractTarget()) + (previous == CurrentConsumableTarget());
  if (auto* marked = dynamic_cast<TargetableComponent*>(previous); marked && roles <= 1) marked->Toggle(false);
  if (auto* marked = dynamic_cast<TargetableComponent*>(next)) marked->Toggle(true);
}

bool PlayerComponent::HasTargetAggro() {
  const auto* enemy = CurrentTarget() ? CurrentTarget()->Object().Get<CharacterComponent>() : nullptr;
  // The enemy must have some target, but it needn't be this character.
  return enemy && enemy->CurrentTarget() && enemy->HasAggro && CanSeeCurrentTarget();
}

void PlayerComponent::TargetableManager_InteractionTriggered(Engine::GameObject& tapped) {
  // Null doesn't count as other, so a missing target doesn't stand in the way of the one that is
  // there.
  const auto isOther = [&](const ITargetable* target) { return target && &target->Object() != &tapped; };
  const ITargetable *toUse = CurrentInteractTarget(), *toConsumeAt = CurrentConsumableTarget();
  auto* targetable = tapped.Get<TargetableComponent>();
  // If the tapped chest is the interact target and there is no consumable target, he uses it on
  // the spot. If the consumable target is another thing, he takes the way through
  // MoveTowardGameObject instead.
  if ((toUse || toConsumeAt) && !isOther(toUse) && !isOther(toConsumeAt)) {
    if (targetable) InteractionIcons::DisplaySpeechBubble(*targetable);
    return toUse ? UseInteract(/*forceInteract=*/true) : UseConsumable();
  }

  if (targetable) MoreAsync::FireAndForgetTask(Icons.DisplayIcon(targetable));
  wantInteractWithObject = true;
  MoveTowardGameObject(tapped, ownSpeed, /*sqrtDistanceFrom=*/2);
  SetRunningToTarget(true);
}

// Who lacks the tool for what he has tapped doesn't use whatever else is near.
void PlayerComponent::TargetReached() {
  const Engine::GameObject* tapped = TargetToReach ? TargetToReach->object.Get() : nullptr;
  if (tapped && InteractionIcons::ShowNoAccessTo(*tapped)) wantInteractWithObject = false;
  CharacterComponent::TargetReached();
  // Tested after the base call, so a run that ClearHasTarget has ended by then isn't announced
  // twice.
  if (Sprint) SetRunningToTarget(false);
}

void PlayerComponent::ClearHasTarget(bool stopSprint) {
  if (TargetToReach && Sprint && stopSprint) SetRunningToTarget(false);
  CharacterComponent::ClearHasTarget(stopSprint);
}

void PlayerComponent::SetRunningToTarget(bool isRunning) {
  Sprint = isRunning;
  if (Controls) Controls->Run(isRunning);
  SprintUpdate.Raise(isRunning);
}

void PlayerComponent::UpdateSpeed(bool updatedByCode, bool forceSprint) {
  const TargetableManagerComponent* registry = TargetableManager();
  const ITargetable* enemy = registry ? registry->GetClosestEnemy(Position(), /*shouldBeActif=*/false) : nullptr;
  // With the default of 10, an enemy at 10 or nearer makes him walk and one at 10.5 lets him run.
  // No registry counts as no enemy.
  const bool shouldRun = forceSprint || !enemy || distance(enemy->Position(), Position()) > distanceSneak;
  if (shouldRun != isTryingToSprint()) UpdateRun(shouldRun, updatedByCode);
}

}  // namespace Game
