#pragma once

#include "game/data/records/characters/character_data.h"
#include "game/items/upgradable_instance.h"

namespace Game {

// The player's name, and the row of the level table that the player's character is made from.
class PlayerInstance final : public UpgradableInstance<PlayerData> {
 public:
  int XP = 0;  // the profile does the counting
  std::string PlayerName;
  Engine::DateTime LastDisplayedNews;

  int CurrentXP() const;
  int NextXP() const;
  void Reset();
  using UpgradableInstanceBase::SetLevel;

  static void Describe(Engine::ClassDescription<PlayerInstance>& about);

 private:
  void InitializeData(MetaDataManagerComponent& metaData) override;
};

struct PlayerLevelupEventArgs {
  int PlayerLevel = 0;
  int CurrentXP = 0;
  int TotalXP = 0;
  float XPNeededToLevelUp = 0;
  int LevelHP = 0;
};

}  // namespace Game
