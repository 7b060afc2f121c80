/*
 * Matches categories by identifier alone. The key only views the text of the id, so that text must
 * outlive it.
 */
#include "game/items/inventories/category_key.h"

#include "game/data/records/items/category_data.h"

namespace Game {

CategoryKey::CategoryKey(const CategoryData* category) : id_(category ? category->ID() : std::string_view()) {}

bool CategoryKey::Is(const CategoryData* category) const {
  return category && category->ID() == id_;
}

}  // namespace Game
