#include "game/data/meta_data_manager_component.h"
#include "game/data/records/appearance_data.h"
#include "game/data/records/loot_chest_default_slot.h"
#include "game/data/records/settings_data.h"
#include "game/data/records/speech_data.h"

namespace Game {

InitialSceneData* MetaDataManagerComponent::GetSceneToLoad() const {
  return FindRow(initialSceneData,
                 [](const InitialSceneData& scene) { return scene.Enabled() && scene.StartupScene(); });
}

int MetaDataManagerComponent::GetCharacterNameLimit() const {
  const TextfieldLimit* limits = AllRows(TextFieldLimit).FirstOrNone();
  return limits ? limits->PlayerNameLimit() : 15;
}
int MetaDataManagerComponent::GetChatInputLimit() const {
  const TextfieldLimit* limits = AllRows(TextFieldLimit).FirstOrNone();
  return limits ? limits->ChatInputLimit() : 120;
}
int MetaDataManagerComponent::GetSearchPlayerIdInputLimit() const {
  const TextfieldLimit* limits = AllRows(TextFieldLimit).FirstOrNone();
  return limits ? limits->SearchPlayerIDLimit() : 16;
}
int MetaDataManagerComponent::GetLootChestDefaultSlotCapacity() const {
  const Game::LootChestDefaultSlot* slots = AllRows(LootChestDefaultSlot).FirstOrNone();
  return slots ? slots->Capacity() : 6;
}

static const OutlineData* FindOutline(const Table<OutlineData>* outlines, std::string_view targetTypeID) {
  const OutlineData* own = FindByID(outlines, targetTypeID);
  return own ? own : FindByID(outlines, "Neutral");
}

Engine::Color MetaDataManagerComponent::GetTargetColor(std::string_view targetTypeID) const {
  const OutlineData* outline = FindOutline(targetOutlineData, targetTypeID);
  return outline ? outline->GeneratedColor() : Engine::Color();
}

float MetaDataManagerComponent::GetTargetWidth(std::string_view targetTypeID) const {
  const OutlineData* outline = FindOutline(targetOutlineData, targetTypeID);
  return outline ? outline->Width() : 0;
}

std::string MetaDataManagerComponent::GetEmojiImage(EmojiType type) const {
  const EmojiData* emoji = FindRow(emojiData, [&](const EmojiData& row) { return row.Type() == type; });
  return emoji ? emoji->Image() : std::string();
}

std::string MetaDataManagerComponent::GetSoundUIData(std::string_view id) const {
  const Game::SFXUIData* sound = FindByID(SFXUIData, id);
  return sound ? sound->SFXString() : std::string();
}

MinimapData* MetaDataManagerComponent::GetMinimapData(TargetClass target) const {
  return FindRow(minimapData, [&](const MinimapData& marker) { return marker.TargetClass() == target; });
}

MenuItemData* MetaDataManagerComponent::GetUnlockableFeature(std::string_view id) const {
  return FindByID(unlockableFeatureData, id);
}

}  // namespace Game
