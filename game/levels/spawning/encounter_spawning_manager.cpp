/*
 * Fills a level in three steps: modules, then spawners from a queue, then the links to death
 * triggers. Each spawner is awaited before the next begins, and the spawners it brings join the
 * end of the queue.
 */
#include "game/levels/spawning/encounter_spawning_manager.h"

#include <deque>

#include "engine/scene/scene.h"
#include "game/core/log/slog.h"
#include "game/levels/played_encounter.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

Engine::Task<> EncounterSpawningManager::Load() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  co_await pass_.RunTask([this] { return SpawnEncounters(); });
}

// The view points into the module spawner's own list and holds only as long as that list is
// unchanged; it is empty before a module spawner is found.
std::span<const ChosenModule> EncounterSpawningManager::encountersSpawned() const {
  return mapSpawner_ ? mapSpawner_->modulesSpawned : std::span<const ChosenModule>();
}

Engine::Task<> EncounterSpawningManager::SpawnEncounters() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  co_await SpawnModules();

  // Finds only what stands at this moment, hence after the modules.
  const std::vector<EncounterSpawner*> standing = Engine::Scenes::FindAll<EncounterSpawner>();
  std::deque<Engine::Ref<EncounterSpawner>> queue(standing.begin(), standing.end());
  EncounterSpawner::Spawners waitingForDeaths;
  for (; !queue.empty(); queue.pop_front()) {
    const Engine::Ref<EncounterSpawner> spawner = queue.front();
    if (!spawner || spawner->Spawned()) continue;
    const EncounterSpawner::Spawners nested = co_await spawner->SpawnEncounter();
    if (spawner && spawner->hasTriggerDeath()) waitingForDeaths.push_back(spawner);
    // With A and B queued and A bringing A1, the order is A, B, A1.
    queue.insert(queue.end(), nested.begin(), nested.end());
  }
  // Left until the queue is empty, since the parent of a death trigger may be placed by a later
  // spawner.
  for (const auto& spawner : waitingForDeaths) {
    if (spawner) spawner->AddTriggerDeath();
  }
}

Engine::Task<> EncounterSpawningManager::SpawnModules() {
  mapSpawner_ = Engine::Scenes::FindFirst<ModuleSpawnerComponent>();
  if (!mapSpawner_ || mapSpawner_->Spawned) co_return;
  const auto encounter = PlayedEncounter();
  const bool isLive = encounter && encounter->IsCustomLiveEncounter();
  co_await (isLive ? mapSpawner_->Init(LiveEventOf(encounter.get())) : mapSpawner_->Init());
}

}  // namespace Game
