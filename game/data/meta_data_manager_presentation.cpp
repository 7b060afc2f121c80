/*
 * Answers what the interface shows and plays: target outlines, emojis, sounds, minimap markers and
 * unlockable features. Each call searches a loaded table, and the getters that return values give
 * a neutral one when no row is found.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/characters/speech_data.h"
#include "game/data/records/settings_data.h"

namespace Game {

// A type without a row of its own takes the one named Neutral. If that is absent too, the callers
// fall back to a default colour and a width of 0.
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
  // The type needs Game:: because the plain name means the table in here.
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
