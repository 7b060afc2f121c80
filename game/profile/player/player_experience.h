#pragma once

#include <algorithm>

#include "engine/base/event.h"
#include "game/profile/profile_part.h"

namespace Game {

class HomebaseItemInstance;
class PlayerHomebase;
class PlayerInstance;
struct PlayerLevelupEventArgs;

class SavedExperience {
 protected:
  friend class SavedProfile;
  int totalXPGained_ = 0;
  int currentXP_ = 0;
};

// The level of the player's character. What the player may do goes by HQLevel.
class PlayerExperience : public ProfilePart, public SavedExperience {
 public:
  PlayerExperience(ProfileChanges& changes, PlayerInstance& player, const PlayerHomebase& homebase);

  Engine::Event<int> OnXPGained;   // with the amount
  Engine::Event<int> OnXPChanged;  // with CurrentXP
  Engine::Event<const PlayerLevelupEventArgs&> OnPlayerLevelUp;

  int PlayerLevel() const { return std::max(1, currentLevel_); }
  int MaxLevel() const { return maxLevel_; }
  int TotalXPGained() const { return totalXPGained_; }
  int CurrentXP() const { return currentXP_; }  // since this level was reached
  int XPNeededToLevelUp() const;
  void AddXP(int amount);
  void InitializeXP();
  void LevelUpPlayerOnBuildingUpgrade(const HomebaseItemInstance* building);  // tells of the headquarters' level

 private:
  void ApplyLevelUpUpgrade();
  void LogExperience() const;

  PlayerInstance& player_;
  const PlayerHomebase& homebase_;
  int currentLevel_ = 0;
  int maxLevel_ = 0;
  int nextLevelXP_ = 0;
};

}  // namespace Game
