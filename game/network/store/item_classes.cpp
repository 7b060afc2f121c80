/*
 * Tells by an item's class whether it has levels, and gives its id in the game: levelled items get
 * level 1, others keep theirs.
 */
#include "game/network/store/item_classes.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/item_tables.h"

namespace Game {

bool HasLevels(std::string_view itemClass) {
  return !itemClass.empty() && itemClass != "Resource" && itemClass != "Gacha" && itemClass != "QuestItem";
}

std::string GameItemID(const std::string& itemId, std::string_view itemClass) {
  return HasLevels(itemClass) ? MetaData().Items.GetItemIDAndLevelString(itemId, 1) : itemId;
}

}  // namespace Game
