/*
 * Chooses in each frame one thing for a character on autoplay to do, in a fixed order: heal,
 * fight, gather, leave. Each step returns true when it has used the frame, and the next one is
 * tried only if it returned false. Whatever is walked to is reported to the autoplay component,
 * whose verdict on hopeless goals steers the choice of enemies and of the way out. Two things are
 * remembered between frames: the last thing interacted with, if it was a chest, and how the
 * present strikes are going.
 */
#include "game/characters/controls/autoplay_pilot.h"

#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"
#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/interaction/teleport_interactable_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void AutoplayPilot::OnCreated() {
  character_ = Object().Get<CharacterComponent>();
}

void AutoplayPilot::OnFrame() {
  const bool isOn = character_->IsAutoplay() && !character_->IsDead() && character_->TargetableManager();
  // Fight sets the flag again in each frame in which it strikes. A flag that was set and stays
  // cleared thus marks the first frame without a strike, and the weapon is stopped once, also when
  // autoplay has just been switched off.
  const bool wasStriking = std::exchange(isStriking_, false);
  const bool isHealing = isOn && Heal();
  const bool isFighting = isOn && !isHealing && Fight();
  if (wasStriking && !isStriking_) character_->StopWeapon();
  // IsAttacking is asked as well, so that the character does not walk off while a blow is still
  // under way.
  const bool isFree = isOn && !isHealing && !isFighting && !character_->IsAttacking() && !IsEmptyingChest();
  if (isFree && !Gather()) Finish();
}

bool AutoplayPilot::Heal() {
  constexpr float badlyHurt = 0.4f;
  CharacterConsumableManagerComponent* consumables = character_->ConsumableManager.Get();
  if (!consumables || !character_->Backpack) return false;
  // A use under way keeps the frame, or else the character would fight or walk in the middle of
  // it.
  if (consumables->IsUsing()) return true;
  if (character_->Health()->HealthRatio() > badlyHurt) return false;
  const auto pack = character_->Backpack->FindHealthPack();
  if (!pack || !consumables->EquipForOneUse(pack)) return false;
  // True while a blow still runs, though nothing is used yet: that keeps Fight from striking
  // again, and a later frame uses the pack.
  return character_->IsAttacking() || consumables->UseConsumable();  // a blow has to end first
}

bool AutoplayPilot::Fight() {
  // What stands between them would stop each of his blows and arrows, or the step that brings him into his own reach.
  ITargetable* target = character_->CurrentTarget();
  // GetMainWeapon gives no weapon for a target that none can reach, so this tests the distance as
  // well as the target.
  const bool isInReach = target && character_->WeaponManager->GetMainWeapon(target);
  if (isInReach && character_->CanSee(target, /*any=*/true, EntityBaseComponent::sightRange)) {
    // A target that approaching has not helped with is struck from here all the same. Approach
    // leaves isStriking_ cleared, so OnFrame stops the weapon before the walk.
    if (StrikesInVain(*target) && !character_->autoplayCmp->LeavesAlone(target->Object())) return Approach(*target);
    character_->ClearHasTarget(/*stopSprint=*/true);
    character_->UseWeapon();
    return isStriking_ = true;
  }
  const TargetableManagerComponent& registry = *character_->TargetableManager();
  // Enemies that have noticed somebody come first, without those that the character could not get
  // nearer to.
  ITargetable* enemy = registry.GetEnemyHaveAggro().ClosestWhere(
      character_->Position(),
      [this](const ITargetable& each) { return !character_->autoplayCmp->LeavesAlone(each.Object()); });
  // Calm enemies are sought only when nothing is left to gather, so loot goes before hunting.
  if (!enemy && !character_->HasMovableTarget()) {
    enemy = registry.GetClosestTargetOfClassesEnable(character_->Position(), character_.Get(), TargetClass::Enemy);
  }
  return enemy && Approach(*enemy);
}

bool AutoplayPilot::Approach(ITargetable& target) {
  // Has to run in each frame of the walk, since it is what counts the time without progress.
  character_->autoplayCmp->NoteAttempt(target.Object());
  character_->MoveTowardTarget(&target);
  return true;
}

// Who sways behind a tree is seen when the arrow leaves, and not when it arrives.
bool AutoplayPilot::StrikesInVain(const ITargetable& target) {
  constexpr float patience = 6, aFewSteps = 1.5f;  // seconds, metres
  const auto* health = target.Object().Get<HealthComponent>();
  const float left = health ? health->HealthRatio() : 0;
  // Another target, or more than 1.5 metres between here and where the count began, starts it
  // anew. After 6 seconds in vain the character therefore walks about 1.5 metres and then tries
  // again.
  const bool isAnother =
      strikes_.At.Get() != &target || glm::distance(strikes_.From, character_->Position()) > aFewSteps;
  // The stored health is replaced in each call, so after a target has healed from 0.5 to 0.7, a
  // fall to 0.6 still counts as a hit. Without a health component it stays 0 and no strike ever
  // tells.
  const bool hasTold = left < std::exchange(strikes_.Health, left);
  if (isAnother || hasTold) strikes_ = {target, left, character_->Position()};
  strikes_.Seconds += Engine::Time::Delta();
  return strikes_.Seconds > patience;
}

bool AutoplayPilot::IsEmptyingChest() const {
  return chest_ && chest_->IsChestOpened();
}

bool AutoplayPilot::Gather() {
  ITargetable* wanted = character_->CurrentMoveTarget();
  if (!wanted) return false;
  character_->autoplayCmp->NoteAttempt(wanted->Object());
  // Too far off to interact with yet, so this frame only walks.
  if (wanted != character_->CurrentInteractTarget()) {
    character_->GoToPositionWithMoveTarget(wanted, CharacterComponent::ownSpeed, CharacterComponent::rightThere);
    return true;
  }
  // Noted before the interaction, so that the next frames wait while the chest stands open.
  // Anything that is no chest clears it.
  chest_ = wanted->Object().Get<ChestComponent>();
  character_->ClearHasTarget(/*stopSprint=*/true);
  character_->UseInteract(/*forceInteract=*/true);
  return true;
}

// More are on their way, and who leaves has lost it.
static bool IsHisBaseRaided() {
  const PlayerProfileComponent* profile = FindProfile();
  return profile && profile->Outing.HasEncounter() &&
         profile->Outing.CurrentEncounter()->IsOfType(EncounterType::baseDefense);
}

void AutoplayPilot::Finish() {
  if (IsHisBaseRaided()) return;
  // Inside a room the door comes before the way out of the map: walk to its start position, then
  // interact once close enough.
  if (auto* door = TeleportInteractableComponent::DoorOfRoomAround(character_->Position())) {
    const bool isAtDoor = door->InteractableComponent->IsCloseEnough(*character_);
    return isAtDoor ? door->InteractableComponent->Interact(*character_, nullptr, /*forceInteract=*/true)
                    : character_->MoveTowardGameObject(*door->startPosition, CharacterComponent::ownSpeed,
                                                       CharacterComponent::rightThere);
  }
  CharacterAutoplayComponent& autoplay = *character_->autoplayCmp;
  WayOut& wayOut = character_->WayOut;
  if (wayOut.IsTaken()) autoplay.NoteAttempt(*wayOut.Exit());
  // Asks for a way out when none is taken, or again when the present exit has come no nearer for
  // more than 10 seconds. If there is still none afterwards, autoplay ends here instead of asking
  // in each frame.
  if (!wayOut.IsTaken() || autoplay.LeavesAlone(*wayOut.Exit())) wayOut.ExitMap();
  if (!wayOut.IsTaken()) autoplay.SetIsAutoplay(false);
}

}  // namespace Game
