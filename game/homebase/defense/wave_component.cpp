/*
 * Counts down to one wave, makes its enemies after random delays and keeps track of those still
 * alive. SetData has to come first, as it fills the timer and the list of kinds. Arrivals and
 * deaths both lead to CheckComplete, which reports the wave once it is cleared. GoOnWith joins the
 * same path midway, for a battle that another device began.
 */
#include "game/homebase/defense/wave_component.h"

#include <algorithm>

#include "engine/async/waits.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/homebase/defense/raid_size.h"
#include "game/levels/played_encounter.h"
#include "game/loading/spawn.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

void WaveComponent::SetData(const BaseDefenseWaveData& data) {
  index_ = data.WaveNumber();
  minDelay_ = static_cast<float>(data.MinDelay());
  maxDelay_ = static_cast<float>(data.MaxDelay());
  waveTimer_ = static_cast<float>(data.TimerNextWave());
  const std::vector<int> counts = RaidersOfWave(data, PlayedEncounter().get());
  // If the row's two lists differ in length, only the places that both have are used.
  for (size_t place = 0; place < std::min(data.Enemies().size(), counts.size()); ++place) {
    enemiesPrefabs_.emplace_back(MetaData().Encounters.GetBaseDefenseEnemyPrefab(data.Enemies()[place]), counts[place]);
    totalToSpawn_ += counts[place];
  }
}

void WaveComponent::OnFrame() {
  if (!timerStarted_) return;
  if (waveTimer_ > 0) {
    WaveTimerUpdated.Raise(waveTimer_);
    waveTimer_ -= Engine::Time::Delta();
  }
  // A timer of 30 therefore runs for about 29 seconds, and one of 0 spawns on its first frame.
  if (waveTimer_ < 1) SpawnWave();  // as the last whole second has gone
}

void WaveComponent::SpawnWave() {
  // Stopped first, or the next frame would send the wave again.
  timerStarted_ = false;
  for (const auto& [key, count] : enemiesPrefabs_) {
    for (int made = 0; made < count; ++made) SpawnSoon(key);
  }
  WaveSpawned.Raise(*this);
  // Without raiders there is no arrival or death that would lead to the check.
  if (totalToSpawn_ == 0) CheckComplete();
}

// Which kinds are missing only the master knew.
void WaveComponent::GoOnWith(const std::vector<EnemyComponent*>& living, int yetToCome) {
  // With 12 in all and 3 yet to come this starts at 9, and each arrival brings it closer to 12.
  currentSpawn_ = totalToSpawn_ - yetToCome;
  spawned_ = yetToCome == 0;
  for (EnemyComponent* enemy : living) Watch(*enemy);
  for (int made = 0; made < yetToCome; ++made) {
    // The missing are shared out over the kinds in turn: with two kinds, 3 raiders are first,
    // second, first.
    SpawnSoon(enemiesPrefabs_[static_cast<size_t>(made) % enemiesPrefabs_.size()].first);
  }
}

void WaveComponent::SpawnSoon(const std::string& key) {
  MoreAsync::FireAndForgetTask(SpawnEnemy(key, Engine::Random::Shared().Fraction(minDelay_, maxDelay_)));
}

void WaveComponent::Watch(EnemyComponent& enemy) {
  enemy.Health()->DeathEvent.Subscribe<&WaveComponent::OnEnemyDied>(*this);
  enemiesLeft_.emplace_back(enemy.Health());
}

// One that can't be made counts as come and gone, or the battle would never end.
Engine::Task<> WaveComponent::SpawnEnemy(std::string key, float delay) {
  co_await Engine::Seconds{delay};
  const Engine::Ref<Engine::GameObject> made = co_await MakeEnemy(key);
  const Engine::Ref<EnemyComponent> enemy = made ? made->Get<EnemyComponent>() : nullptr;
  if (enemy) co_await enemy->PrepareEntity(/*isMainEntity=*/false);
  // Counted only after the waits, so the wave can't pass for fully spawned while a raider is still
  // being made.
  ++currentSpawn_;
  if (enemy) {
    if (const auto encounter = PlayedEncounter()) enemy->UpdateLevel(encounter->Level);
    Watch(*enemy);
    EnemySpawned.Raise(*enemy);
  } else {
    Engine::Log::Error("Wave {0} can't spawn the enemy \"{1}\".", index_, key);
  }
  CheckComplete();
}

Engine::Task<Engine::Ref<Engine::GameObject>> WaveComponent::MakeEnemy(std::string key) {
  const auto points = static_cast<int32_t>(spawnPointsParent ? spawnPointsParent->Children().size() : 0);
  // Without spawn points the raider appears at the wave's own object.
  Engine::GameObject& point =
      points > 0 ? *spawnPointsParent->Children()[Engine::Random::Shared().Range(0, points)] : Object();
  if (!IsNetwork) co_return co_await SpawnBelow(key, point);
  co_return Engine::RoomClient::Main().Objects().InstantiateRoomObject(key, point.Transform.Position());
}

void WaveComponent::OnEnemyDied(HealthComponent& health, const DamageReceivedEventArgs&) {
  // A death counts only while the raider is on the list, so a second report of the same one
  // changes nothing.
  if (std::erase(enemiesLeft_, Engine::Ref(health)) == 0) return;
  EnemyDied.Raise();
  CheckComplete();
}

void WaveComponent::CheckComplete() {
  // Either an arrival or a death may be the last event of the wave, so both come through here.
  spawned_ = currentSpawn_ >= totalToSpawn_;
  if (IsCleared()) WaveComplete.Raise(*this);
}

}  // namespace Game
