/*
 * Builds one button for each spawnable record of the panel's category, and puts the record of a
 * clicked button on the spawner. Clicks run as tasks that nobody awaits, so several can overlap;
 * the object of the last one to finish stays.
 */
#include "game/debug/panels/menu_debug_panel.h"

#include "engine/scene/game_object.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/debug/panels/debug_button.h"
#include "game/levels/loot/chest_component.h"
#include "game/levels/spawning/encounter_spawner.h"

namespace Game {

void MenuDebugPanel::InitSpawner() {
  for (EncounterSpawnableEntityData* record : MetaData().Encounters.GetEncountersSpawnableEntitiesData()) {
    if (record->Category() != category) continue;
    DebugButton::Make(*ButtonPrefab, *ScrollPanelRoot, record->ID(),
                      [this, record] { MoreAsync::FireAndForgetTask(OnButtonClicked(record)); });
  }
}

Engine::Task<> MenuDebugPanel::OnButtonClicked(EncounterSpawnableEntityData* record) {
  if (!spawner) co_return;
  const EncounterSpawner::Placed spawned = co_await spawner->PreSpawnInit(record, spawner->Object());
  if (currPrefab_) Engine::Destroy(*currPrefab_);  // only now, or a second click during the wait would leave two
  currPrefab_ = spawned;
  // A spawn that gave nothing has still cleared the previous object. Only rarity containers go on,
  // to get the record's loot table.
  if (!spawned || record->Category() != EncounterSpawnCategory::rarityContainer) co_return;
  if (auto* chest = spawned->Get<ChestComponent>()) chest->SetLootTableName(record->LootTable());
}

}  // namespace Game
