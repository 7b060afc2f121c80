/*
 * Carries out what befalls a character: spawning, being hit, reacting, dying and reviving. Being
 * hit counts down a stun taken from the weapon, while death hides the character's info, reports to
 * the game's services and lets the backpack go after a delay. These two listen to events of the
 * animator or the health from entering to leaving, so they have to be left through Exit for the
 * subscriptions to end. Outlines that an enemy loses in death come back when it revives.
 */
#include "game/characters/states/life_states.h"

#include <cmath>

#include "engine/base/numbers.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/online/services/reports.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/owned_things.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/gameplay_effect.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

using GameplayEffects::GameplayTags;

static Encounter RunningEncounter() {
  PlayerProfileComponent* profile = FindProfile();
  return profile && profile->Outing.HasEncounter() ? profile->Outing.CurrentEncounter() : nullptr;
}

static std::string ListBackpack(const PlayerInventories& inventories) {
  std::string list;
  for (const auto& inventory : inventories.Backpack) {
    // The comma depends on the whole list and not on the inventory, so items a and b in different
    // inventories give "a,b", and an empty inventory leaves no gap.
    for (const auto& item : inventory->GetAllItems()) list += (list.empty() ? "" : ",") + item->ID();
  }
  return list;
}

bool SpawnState::ShouldEnter() const {
  return character_.IsSpawning;
}

void SpawnState::OnEnter() {
  if (Animator()) Animator()->ToSpawn();
}

void SpawnState::OnExit() {
  // A character with jumpScared set keeps its outlines as they are.
  if (!character_.jumpScared) SetOutlinesEnabled(true);
}

bool ReceiveDamageState::ShouldEnter() const {
  return character_.IsReceivingDamage;
}

// A weapon without stats counts as none, so callers can use WeaponStats() once they have got a
// weapon.
const WeaponComponent* ReceiveDamageState::WeaponThatHit() const {
  const auto* weapon =
      character_.LastDamageInflictor ? character_.LastDamageInflictor->Get<WeaponComponent>() : nullptr;
  return weapon && weapon->WeaponStats() ? weapon : nullptr;
}

bool ReceiveDamageState::CanMove() const {
  const WeaponComponent* weapon = WeaponThatHit();
  // Asked afresh each time, so it follows the latest inflictor. Only a FlinchStop of exactly 1
  // holds the character, and then it can't turn either.
  return !weapon || weapon->WeaponStats()->FlinchStop() != 1;
}

void ReceiveDamageState::OnEnter() {
  const WeaponComponent* weapon = WeaponThatHit();
  const auto& hit = character_.LastDamageContext;
  const bool isDebuff = hit && hit->Effect->GrantedTags.HasTag(GameplayTags::RequestTag("Status.Debuff"));
  animationID_ = weapon ? weapon->WeaponData()->AnimTypeID() : 0;
  maxCounter_ = weapon ? weapon->WeaponStats()->StunnedTime() : 0;
  // A debuff, or damage that no weapon dealt, doesn't stun. Both flags are set because Update
  // overwrites isDone_ with the other one.
  isDone_ = receivingDamageIsDone_ = isDebuff || !weapon;
  // Returns before subscribing: there is no flinch whose end would have to be heard.
  if (isDone_) return OnHitOver();

  if (Animator()) {
    Animator()->ChangeFlinchID(weapon->WeaponData()->FlinchID());
    Animator()->OnHitOver.Subscribe<&ReceiveDamageState::OnHitOver>(*this);
  }
  Flinch();
}

void ReceiveDamageState::Flinch() {
  // Starts from the full time and doesn't add to what is left: with a stun of 0.5 seconds and 0.1
  // to go, another hit makes it 0.5 again.
  counter_ = maxCounter_;
  if (Animator()) Animator()->ToReceiveDamage(animationID_);
}

void ReceiveDamageState::Update(float seconds) {
  // Takes over what the update before found out. With a stun of 0.05 and frames of 0.02 seconds,
  // the counter is 0.05, 0.03, 0.01 and -0.01 at the first four updates; the fourth finds it used
  // up and the fifth is done.
  isDone_ = receivingDamageIsDone_;
  // The request is used up even if no weapon hit, so it can't cause a flinch later.
  if (std::exchange(character_.shouldReceiveDamage, false) && WeaponThatHit()) Flinch();
  if (isDone_) return;
  receivingDamageIsDone_ = counter_ <= 0;
  counter_ -= seconds;
}

void ReceiveDamageState::OnHitOver() {
  // A character on the move keeps its walking animation.
  if (!character_.IsMoving && Animator()) Animator()->ToIdle();
}

void ReceiveDamageState::OnExit() {
  // Without this the state would want to be entered again right after it ended.
  character_.IsReceivingDamage = false;
  if (Animator()) {
    Animator()->OnHitOver.Unsubscribe<&ReceiveDamageState::OnHitOver>(*this);
    Animator()->SwitchWeapon(character_.HeldWeapon());  // the flinch has given it the grip of the weapon that hit
  }
  OnHitOver();  // a walk that ended during the stun has left the legs walking
  if (auto* enemy = dynamic_cast<EnemyComponent*>(&character_)) enemy->EndReceiveDamage();
}

bool ReactState::ShouldEnter() const {
  return character_.IsReacting();
}

void ReactState::OnEnter() {
  if (Animator()) Animator()->ToReact(character_.ReactionID);
  // Only the visual is turned round, not the character itself; leaving the state sets it back to
  // 0.
  if (character_.ReactionID == 0) TurnVisual(180);
}

void ReactState::TurnVisual(float degrees) const {
  const VisualCharacterLoaderComponent* loader = character_.VisualCharacter();
  if (loader && loader->Visual) loader->Visual->Transform.SetLocalRotation(Engine::FromAngles({0, degrees, 0}));
}

GameplayEffects::GameplayTag DeadState::Tag() {
  return GameplayTags::RequestTag("Status.Dead");
}

bool DeadState::ShouldEnter() const {
  return character_.IsDead();
}

void DeadState::OnEnter() {
  // Update doesn't look at IsDead(), so this event is what marks the state done.
  if (character_.Health()) character_.Health()->RevivedEvent.Subscribe<&DeadState::OnRevived>(*this);
  if (character_.playerInfo) character_.playerInfo->Hide();
  character_.ActiveEffects()->AddLooseTag(Tag());
  if (Animator()) Animator()->ToDeath();
  if (character_.NavMeshAgent) character_.NavMeshAgent->SetEnabled(false);
  if (character_.HasBackpack()) {
    // Without a backpack no countdown is started here.
    dropBackpackInMs_ = character_.DropBackpackAfterDead;
    if (character_.IsMainCharacter()) ReportDeathOfPlayer();
  }
  character_.DeadFunction();

  // Without stats there is no enemy report, no analytics event and no death sound.
  if (!character_.CharacterStats) return;
  const CharacterStatsComponent& stats = *character_.CharacterStats;
  if (IsEnemy()) ReportDeathOfEnemy();
  Engine::EngineAnalytics::CustomEvent(stats.characterID, {{"level", Engine::ToText(stats.Level())}});
  if (stats.Data()) PlaySound(stats.Data()->SFX_Death(), character_.Object());
}

void DeadState::ReportDeathOfPlayer() const {
  if (SoundManager* sound = FindGameSound()) sound->PostDeathState();
  // The list needs the profile's inventories, so nothing is tracked without a profile.
  if (FindTracking() && FindProfile()) Tracking().TrackDeath(ListBackpack(Profile().Inventories));
  if (const auto encounter = RunningEncounter()) {
    // The encounter keeps the place where he died.
    encounter->PlayerPosition = character_.Position();
    encounter->hasDied = true;
  }
}

// Reads CharacterStats unchecked, so it must be called after OnEnter has made sure of them.
void DeadState::ReportDeathOfEnemy() const {
  SetOutlinesEnabled(false);
  if (NetManager* net = FindNet()) {
    net->Leaderboards.UpdateLeaderboardRequest(character_.CharacterStats->characterID, 1);
  }

  SoundManager* sound = FindGameSound();
  // The music stops only if the dead enemy's MinibossID is the one being played; the death of
  // another leaves it running. The numbers are compared with a tolerance because they can be
  // fractions.
  if (sound && sound->isPlayerMinibossLayer() && character_.Data() &&
      std::abs(sound->currentMinibossPlayer() - character_.Data()->MinibossID()) < 1e-5f) {
    sound->UpdateMinibossMusic(/*play=*/false, 0.5f);
  }
  if (const auto encounter = RunningEncounter()) ++encounter->EnemiesKilled;
}

void DeadState::Update(float seconds) {
  // The countdown stands still while he is being helped up.
  if (character_.ConsumableManager && character_.ConsumableManager->IsBeingHelpedUp()) return;
  // The frame time is in seconds and the countdown in milliseconds: from 3000, frames of 0.02
  // seconds take off 20 each, which makes about 150 updates.
  if (!dropBackpackInMs_ || (*dropBackpackInMs_ -= seconds * 1000) > 0) return;
  // Emptied so that the backpack is lost once per death, and not in each update that follows.
  dropBackpackInMs_.reset();
  if (character_.Backpack) character_.Backpack->LostBackpackOnDeath();
}

// Who was raised by a friend has got up already, and doesn't pass through the state of reviving.
void DeadState::OnExit() {
  if (character_.Health()) character_.Health()->RevivedEvent.Unsubscribe<&DeadState::OnRevived>(*this);
  if (character_.playerInfo) character_.playerInfo->Show();
  SoundManager* sound = character_.IsMainCharacter() ? FindGameSound() : nullptr;
  if (sound) sound->UpdateSound(nullptr);  // the music comes back
}

bool ReviveState::ShouldEnter() const {
  return character_.IsReviving;
}

void ReviveState::Update(float seconds) {
  CharacterState::Update(seconds);
  // Repeated in each update, so the info is shown again even if something hides it during the
  // revival.
  if (character_.playerInfo) character_.playerInfo->Show();
}

void ReviveState::OnExit() {
  // Gives back the outlines that ReportDeathOfEnemy switched off.
  if (IsEnemy()) SetOutlinesEnabled(true);
}

}  // namespace Game
