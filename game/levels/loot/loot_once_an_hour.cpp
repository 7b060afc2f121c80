/*
 * Gives a spawner another loot table while the last fall noted for its place is recent, and
 * otherwise waits for the spawned chief to die and notes the time.
 */
#include "game/levels/loot/loot_once_an_hour.h"

#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game {

void LootOnceAnHour::OnStarted() {
  place_ = FindProfile() ? Profile().Outing.CurrentEncounter() : nullptr;
  if (!place_) return;  // a test scene
  const int rest = MetaData().WorldMap.WorldMapTravelData->FixedEncounterCooldownSeconds();
  auto& spawner = *Engine::Ref(Object().Get<EncounterSpawner>());
  // With a cooldown of 3600 seconds and a fall at 10:00, a start at 10:30 gets LootMeanwhile and
  // one at 11:00 no longer does.
  if (ServerClock::GetServerTime() < place_->ChiefFelledOn + std::chrono::seconds(rest)) {
    spawner.LootTableOverride = LootMeanwhile;
  } else {
    // Subscribed in this branch alone, so a chief felled during the cooldown doesn't prolong it.
    spawner.OnSpawnEncounter.Subscribe(*this, [this](Engine::GameObject& chief, auto&) { AwaitFallOf(chief); });
  }
}

void LootOnceAnHour::AwaitFallOf(Engine::GameObject& chief) {
  if (auto* health = chief.Get<HealthComponent>()) {
    health->DeathEvent.Subscribe(*this, [this](auto&, auto&) { place_->ChiefFelledOn = ServerClock::GetServerTime(); });
  }
}

}  // namespace Game
