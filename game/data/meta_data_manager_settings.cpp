/*
 * Gives the startup scene, the task table and a few limits. Each limit comes from its settings
 * table, with the number in the call standing in where the data has none.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/quests/task_data.h"
#include "game/data/records/settings_data.h"
#include "game/data/records/world/loot_chest_default_slot.h"

namespace Game {

const Table<TaskData>& MetaDataManagerComponent::GetTasksTable() {
  // Looked up by name at each call. The name must not be used for another row type, because
  // GetTable then gives null.
  return *Database.GetTable<TaskData>("TaskData");
}

InitialSceneData* MetaDataManagerComponent::GetSceneToLoad() const {
  return FindRow(initialSceneData,
                 [](const InitialSceneData& scene) { return scene.Enabled() && scene.StartupScene(); });
}

int MetaDataManagerComponent::GetCharacterNameLimit() const {
  return SettingOr(TextFieldLimit, &TextfieldLimit::PlayerNameLimit, 15);
}
int MetaDataManagerComponent::GetChatInputLimit() const {
  return SettingOr(TextFieldLimit, &TextfieldLimit::ChatInputLimit, 120);
}
int MetaDataManagerComponent::GetSearchPlayerIdInputLimit() const {
  return SettingOr(TextFieldLimit, &TextfieldLimit::SearchPlayerIDLimit, 16);
}
int MetaDataManagerComponent::GetLootChestDefaultSlotCapacity() const {
  return SettingOr(LootChestDefaultSlot, &Game::LootChestDefaultSlot::Capacity, 6);
}

}  // namespace Game
