#pragma once

#include <vector>

#include "game/data/records/overridable_data.h"

namespace Game {

// An event in which waves of enemies attack the homebase. It bears the identifier of its encounter, and so does the
// table of its waves.
class BaseDefenseData : public OverridableData {
 public:
  const std::string& Name() const { return name_; }
  int MinRequiredLevel() const { return minRequiredLevel_; }
  const std::vector<std::string>& LootTableReward() const { return lootTableReward_; }
  int TotalWaves() const { return totalWaves_; }
  // What is added to the numbers of its waves for each level above the required one: 0.25 is a quarter. Those of a room
  // don't grow, since its players may have different halls.
  float GrowthPerLevel() const { return growthPerLevel_; }

  static void Describe(Engine::ClassDescription<BaseDefenseData>& about);

 private:
  std::string name_;
  int minRequiredLevel_ = 0;
  std::vector<std::string> lootTableReward_;
  int totalWaves_ = 0;
  float growthPerLevel_ = 0;
};

// An enemy that a wave can send.
class BaseDefenseEnemyData : public OverridableData {
 public:
  const std::string& Prefab() const { return prefab_; }

  static void Describe(Engine::ClassDescription<BaseDefenseEnemyData>& about);

 private:
  std::string prefab_;
};

// One wave of a base defence.
class BaseDefenseWaveData : public OverridableData {
 public:
  int WaveNumber() const { return waveNumber_; }
  const std::vector<std::string>& Enemies() const { return enemies_; }  // identifiers
  const std::vector<int>& EnemyCount() const { return enemyCount_; }    // of each, in the same order
  const std::vector<int>& EnemyLevel() const { return enemyLevel_; }
  int MinDelay() const { return minDelay_; }
  int MaxDelay() const { return maxDelay_; }
  int TimerNextWave() const { return timerNextWave_; }

  static void Describe(Engine::ClassDescription<BaseDefenseWaveData>& about);

 private:
  int waveNumber_ = 0;
  std::vector<std::string> enemies_;
  std::vector<int> enemyCount_;
  std::vector<int> enemyLevel_;
  int minDelay_ = 0;
  int maxDelay_ = 0;
  int timerNextWave_ = 0;
};

}  // namespace Game
