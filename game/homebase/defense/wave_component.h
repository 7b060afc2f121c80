#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/game_object.h"

namespace Game {

class BaseDefenseWaveData;
class EnemyComponent;
class HealthComponent;
struct DamageReceivedEventArgs;

// One wave of a battle for the base: it counts down, sends its enemies in one by one, and knows how many still live.
class WaveComponent final : public Engine::Component {
 public:
  bool IsNetwork = false;                             // its enemies are objects of the room
  Engine::Ref<Engine::GameObject> spawnPointsParent;  // whose children are where they appear

  Engine::Event<float> WaveTimerUpdated;      // the seconds that are left
  Engine::Event<WaveComponent&> WaveSpawned;  // the countdown is over; the enemies follow after their delays
  Engine::Event<EnemyComponent&> EnemySpawned;
  Engine::Event<> EnemyDied;
  Engine::Event<WaveComponent&> WaveComplete;  // all have come, and none lives

  void SetData(const BaseDefenseWaveData& data);
  int Index() const { return index_; }
  int TotalToSpawn() const { return totalToSpawn_; }
  int EnemyCount() const { return static_cast<int>(enemiesLeft_.size()); }
  bool Spawned() const { return spawned_; }  // all have come
  bool IsCleared() const { return spawned_ && enemiesLeft_.empty(); }

  void StartTimer() { timerStarted_ = true; }
  void SkipTimer() { waveTimer_ = 0; }
  void SpawnWave();
  // For who takes the battle over, after the master has sent this wave: these live, and so many have yet to come.
  void GoOnWith(const std::vector<EnemyComponent*>& living, int yetToCome);

 private:
  void OnFrame() override;
  void SpawnSoon(const std::string& key);
  Engine::Task<> SpawnEnemy(std::string key, float delay);
  void Watch(EnemyComponent& enemy);
  Engine::Task<Engine::Ref<Engine::GameObject>> MakeEnemy(std::string key);
  void OnEnemyDied(HealthComponent& health, const DamageReceivedEventArgs&);
  void CheckComplete();

  int index_ = 0;
  float waveTimer_ = 0;
  bool timerStarted_ = false;
  float minDelay_ = 0, maxDelay_ = 0;
  std::vector<std::pair<std::string, int>> enemiesPrefabs_;  // how many of each template
  int totalToSpawn_ = 0, currentSpawn_ = 0;
  bool spawned_ = false;
  std::vector<Engine::Ref<HealthComponent>> enemiesLeft_;
};

}  // namespace Game
