/*
 * Counts the experience of the player's character and turns it into levels by the level table.
 * InitializeXP has to run once a profile is read or begun, since the level, the top level and the
 * next requirement are derived there and not saved. From then on AddXP moves the saved counts and
 * the derived level together, raises the events and has the character upgraded. A rise of the
 * headquarters is only announced here and leaves these counts alone.
 */
#include "game/profile/player/player_experience.h"

#include "engine/base/log.h"
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player/player_levels.h"

namespace Game {

PlayerExperience::PlayerExperience(ProfileChanges& changes, PlayerInstance& player, const PlayerHomebase& homebase)
    : ProfilePart(changes), player_(player), homebase_(homebase) {}

void PlayerExperience::InitializeXP() {
  maxLevel_ = PlayerLevels::GetMaxLevel();
  // A profile with a headquarters but no experience starts with the total that the headquarters'
  // level requires.
  if (totalXPGained_ == 0 && homebase_.HQ) {
    totalXPGained_ = PlayerLevels::GetTotalXPRequiredFromLevel(homebase_.HQLevel());
  }
  currentLevel_ = PlayerLevels::GetLevelFromXP(totalXPGained_);
  nextLevelXP_ = PlayerLevels::GetRequiredXPFromLevel(currentLevel_ + 1);
}

int PlayerExperience::XPNeededToLevelUp() const {
  // With 30 of 100 points this gives 70; a negative count is taken as 0.
  return currentXP_ < nextLevelXP_ ? nextLevelXP_ - std::max(0, currentXP_) : 0;
}

void PlayerExperience::AddXP(int amount) {
  // At the top level nothing is counted any more, not even the total.
  if (amount < 1 || currentLevel_ == maxLevel_) return;
  currentXP_ = Engine::SaturatingAdd(currentXP_, amount);
  totalXPGained_ = Engine::SaturatingAdd(totalXPGained_, amount);
  if (nextLevelXP_ == 0) return;

  const int levelBefore = currentLevel_;
  // With 250 points and requirements of 100, 120 and 150, two levels are gained and 30 points
  // remain. At the top level the last requirement stays in force, and the surplus is taken down
  // below it. The test for 0 keeps a missing requirement from looping forever.
  while (nextLevelXP_ > 0 && currentXP_ >= nextLevelXP_) {
    currentXP_ -= nextLevelXP_;
    currentLevel_ = std::min(currentLevel_ + 1, maxLevel_);
    if (currentLevel_ < maxLevel_) nextLevelXP_ = PlayerLevels::GetRequiredXPFromLevel(currentLevel_ + 1);
  }
  const bool hasGainedLevel = currentLevel_ != levelBefore;
  MarkProfileAsChanged();

  OnXPGained.Raise(amount);
  OnXPChanged.Raise(currentXP_);
  if (hasGainedLevel) ApplyLevelUpUpgrade();
  LogExperience();
}

// One row, however many levels were gained.
void PlayerExperience::ApplyLevelUpUpgrade() {
  if (!player_.NextData()) return;
  player_.ApplyUpgrade(player_.NextData(), std::nullopt);
  OnPlayerLevelUp.Raise({currentLevel_, currentXP_, totalXPGained_, static_cast<float>(XPNeededToLevelUp()),
                         PlayerLevels::GetLevelHP(currentLevel_)});
}

void PlayerExperience::LevelUpPlayerOnBuildingUpgrade(const HomebaseItemInstance* building) {
  if (!building || !IsCategory(CategoryRoles().HQ(), building->SubCategory())) return;
  if (auto* net = FindNet()) net->Leaderboards.UpdateLeaderboardRequest("grimoireLevel", building->Level());
  MarkProfileAsChanged();
  Event::PlayerProfileEventDispatcher::RaisePlayerLevelChanged(building->Data()->Level());
}

void PlayerExperience::LogExperience() const {
  Engine::Log::Information("XPSystem: currentLevel => {0}", currentLevel_);
  Engine::Log::Information("XPSystem: currentXP => {0}", currentXP_);
  Engine::Log::Information("XPSystem: nextLevelXP => {0}", nextLevelXP_);
  Engine::Log::Information("XPSystem: xp needed to level up => {0}", XPNeededToLevelUp());
  Engine::Log::Information("XPSystem: totalXPGained => {0}", totalXPGained_);
  Engine::Log::Information("XPSystem: HP => {0}", PlayerLevels::GetLevelHP(currentLevel_));
}

}  // namespace Game
