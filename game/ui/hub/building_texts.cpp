/*
 * Puts a building's name and a level into a localized text; the headquarters take the same path
 * with their own record.
 */
#include "game/ui/hub/building_texts.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/ui/hub/meta_data_manager.h"

namespace Game {

std::string TextAboutBuilding(std::string_view key, const HomebaseItemData* building, int level) {
  // Without a building the name is left empty.
  return LocalizationManager::LocalizeWithVar(key, building ? building->Name() : "", level);
}

std::string TextAboutHeadquarters(std::string_view key, int level) {
  return TextAboutBuilding(key, UI::MetaDataManager().BUILDING_HQ, level);
}

}  // namespace Game
