/*
 * Ties an inventory to one category and opens further slots in it. Only the category's id is
 * saved, and the pointer to its record is looked up again after loading. Both must therefore
 * change together, which SetCategory sees to.
 */
#include "game/items/inventories/category_inventory.h"

#include <algorithm>
#include <utility>

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/records/items/category_data.h"

namespace Game {

static const Engine::Described<CategoryInventory> categoryInventoryClass("Game.CategoryInventory");

void CategoryInventory::Describe(Engine::ClassDescription<CategoryInventory>& about) {
  about.Base<Inventory>().AfterLoad<&CategoryInventory::FindCategory>();
  about.Field<&CategoryInventory::idCategory_>("IDCategory").Saved();
}

// Begins with a capacity of one slot and relies on AutoResize for the rest.
CategoryInventory::CategoryInventory(CategoryData* category) : CategoryInventory(category, 1, 1) {
  AutoResize = true;
}
CategoryInventory::CategoryInventory(const StorageData& storage)
    : CategoryInventory(storage.Category(), storage.MaximumCapacity(), storage.DefaultCapacity()) {}
CategoryInventory::CategoryInventory(CategoryData* category, int maximumCapacity, int defaultCapacity)
    : Inventory(maximumCapacity, defaultCapacity) {
  SetCategory(category);
}

// With a maximum of 20 and a current capacity of 5, a request for 30 is cut to 20 and the capacity
// is extended by 15. A request for 3 changes nothing.
void CategoryInventory::OpenSlots(int capacity) {
  const InventoryChange change;
  capacity = std::min(capacity, MaximumCapacity());
  // cmp_less compares the unsigned size with the signed capacity by value, so a negative request
  // isn't read as a huge one.
  if (std::cmp_less(slots_.size(), capacity)) slots_.resize(static_cast<size_t>(capacity));
  if (capacity > CurrentMaximumCapacity()) ExtendCapacity(capacity - CurrentMaximumCapacity());
}

void CategoryInventory::SetCategory(CategoryData* category) {
  idCategory_ = category ? category->ID() : "";
  category_ = category;
}

void CategoryInventory::FindCategory(const Engine::Value& context) {
  // Without metadata in the context the pointer stays as it was, while the id is kept.
  if (auto* metaData = MetaDataIn(context)) category_ = metaData->GetCategory(idCategory_);
}

}  // namespace Game
