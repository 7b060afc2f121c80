/*
 * Keeps a list of listeners for each type of event, in the order in which they were added. The
 * lists hold references that can become empty when a listener is gone, so they are checked before
 * use.
 */
#include "game/presentation/terrain/terrain_events.h"

#include <algorithm>
#include <map>

#include "engine/base/game_static.h"

namespace Game {

static Engine::GameStatic<std::map<std::type_index, std::vector<Engine::Ref<TerrainEventListenerBase>>>>
    terrainSubscribers;

bool TerrainEventManager::SubscriptionExist(std::type_index type, const TerrainEventListenerBase& receiver) {
  const auto found = terrainSubscribers->find(type);
  return found != terrainSubscribers->end() &&
         std::ranges::any_of(found->second, [&](const Listener& known) { return known.Get() == &receiver; });
}

void TerrainEventManager::Add(std::type_index type, TerrainEventListenerBase& listener) {
  if (!SubscriptionExist(type, listener)) (*terrainSubscribers)[type].emplace_back(listener);
}

void TerrainEventManager::Remove(std::type_index type, TerrainEventListenerBase& listener) {
  const auto found = terrainSubscribers->find(type);
  if (found == terrainSubscribers->end()) return;
  // Clears out listeners that no longer exist along with the one that leaves.
  std::erase_if(found->second, [&](const Listener& known) { return !known || known.Get() == &listener; });
  if (found->second.empty()) terrainSubscribers->erase(found);
}

// Returns a copy, so listeners may come and go during TriggerEvent without disturbing its loop,
// which checks each one again before calling it.
std::vector<TerrainEventManager::Listener> TerrainEventManager::LatestFirst(std::type_index type) {
  const auto found = terrainSubscribers->find(type);
  if (found == terrainSubscribers->end()) return {};
  return {found->second.rbegin(), found->second.rend()};
}

}  // namespace Game
