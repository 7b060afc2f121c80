/*
 * Answers how targets, emojis, sounds and map markers are presented, which scene starts the game,
 * and how long typed texts may be. Most look-ups take one row and turn a miss into a plain default
 * such as an empty text or a zero width, while those that return a row give null. The text limits
 * come from one settings table, with fallbacks written here.
 */
#include "game/data/tables/presentation_tables.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/characters/speech_data.h"
#include "game/data/records/quests/task_data.h"
#include "game/data/records/settings_data.h"

namespace Game {

// Null only if the target type and "Neutral" both lack a row; the callers then give a default
// colour or a width of 0.
static const OutlineData* FindOutline(const Table<OutlineData>* outlines, std::string_view targetTypeID) {
  const OutlineData* own = FindByID(outlines, targetTypeID);
  return own ? own : FindByID(outlines, "Neutral");
}

Engine::Color PresentationTables::GetTargetColor(std::string_view targetTypeID) const {
  const OutlineData* outline = FindOutline(targetOutlineData, targetTypeID);
  return outline ? outline->GeneratedColor() : Engine::Color();
}

float PresentationTables::GetTargetWidth(std::string_view targetTypeID) const {
  const OutlineData* outline = FindOutline(targetOutlineData, targetTypeID);
  return outline ? outline->Width() : 0;
}

std::string PresentationTables::GetEmojiImage(EmojiType type) const {
  const EmojiData* emoji = FindRow(emojiData, [&](const EmojiData& row) { return row.Type() == type; });
  return emoji ? emoji->Image() : std::string();
}

std::string PresentationTables::GetSoundUIData(std::string_view id) const {
  // The member SFXUIData hides the class of that name here, so the type needs Game:: in front.
  const Game::SFXUIData* sound = FindByID(SFXUIData, id);
  return sound ? sound->SFXString() : std::string();
}

MinimapData* PresentationTables::GetMinimapData(TargetClass target) const {
  // Compares the whole value, so a marker that shares just some of the target's flags doesn't
  // count.
  return FindRow(minimapData, [&](const MinimapData& marker) { return marker.TargetClass() == target; });
}

MenuItemData* PresentationTables::GetUnlockableFeature(std::string_view id) const {
  return FindByID(unlockableFeatureData, id);
}

const Table<TaskData>& PresentationTables::GetTasksTable() {
  return *All().Database.GetTable<TaskData>("TaskData");
}

InitialSceneData* PresentationTables::GetSceneToLoad() const {
  // If several enabled scenes are marked for startup, the first in table order is taken.
  return FindRow(initialSceneData,
                 [](const InitialSceneData& scene) { return scene.Enabled() && scene.StartupScene(); });
}

int PresentationTables::GetCharacterNameLimit() const {
  // 15 is the fallback for when the table provides no limit.
  return SettingOr(TextFieldLimit, &TextfieldLimit::PlayerNameLimit, 15);
}

int PresentationTables::GetChatInputLimit() const {
  return SettingOr(TextFieldLimit, &TextfieldLimit::ChatInputLimit, 120);
}

int PresentationTables::GetSearchPlayerIdInputLimit() const {
  return SettingOr(TextFieldLimit, &TextfieldLimit::SearchPlayerIDLimit, 16);
}

}  // namespace Game
