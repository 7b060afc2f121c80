/*
 * Decides which items count for an objective, and how many the player has or is given. Wanted()
 * builds an ItemFilter from the graph's parameters at each use, so no copy can go stale. The
 * filter serves the quest record, the counting of single items, the query of the player's
 * resources and the grant for a skip.
 */
#include "game/quests/tasks/item_objective.h"

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/item_data.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

static const Engine::Described<ItemObjective> itemObjectiveClass("Game.ItemObjective");
static const Engine::Described<InventoryObjective> inventoryObjectiveClass("Game.InventoryObjective");

void ItemObjective::Describe(Engine::ClassDescription<ItemObjective>& about) {
  about.Base<RedirectionActionTaskObjective>()
      .Field<&ItemObjective::ItemCategoryID>("ItemCategoryID")
      .Field<&ItemObjective::ItemSubCategoryID>("ItemSubCategoryID")
      .Field<&ItemObjective::ItemID>("ItemID")
      .Field<&ItemObjective::QuantityRequired>("QuantityRequired");
}

void InventoryObjective::Describe(Engine::ClassDescription<InventoryObjective>& about) {
  about.Base<ItemObjective>();
}

// An identifier left empty allows everything. With CategoryID "A" and the others empty, each item
// of category A matches; a filter that is empty throughout matches any item except a null one.
bool ItemFilter::Matches(const IBaseItemData* item) const {
  const auto allows = [](const std::string& wanted, const std::string& id) { return wanted.empty() || wanted == id; };
  return item && allows(CategoryID, IDOf(item->Category())) && allows(SubCategoryID, IDOf(item->SubCategory())) &&
         allows(ID, item->ID());
}

// The category goes before the sub-category. {A, B, C} becomes {A, -, -} and {-, B, C} becomes {-,
// B, -}; a filter with only an ID, or with nothing, is returned unchanged.
ItemFilter ItemFilter::Widest() const {
  if (!CategoryID.empty()) return {CategoryID, {}, {}};
  return SubCategoryID.empty() ? *this : ItemFilter{{}, SubCategoryID, {}};
}

// The ID goes before the sub-category. {A, B, C} becomes {-, -, C} and {A, B, -} becomes {-, B,
// -}; a filter with only a category is returned unchanged.
ItemFilter ItemFilter::Narrowest() const {
  if (!ID.empty()) return {{}, {}, ID};
  return SubCategoryID.empty() ? *this : ItemFilter{{}, SubCategoryID, {}};
}

void ItemObjective::WriteItemObjective(ObjectiveInstanceData& record, EObjectiveType type) const {
  record.ObjectiveType = type;
  record.AmountRequired = QuantityRequired.Get();
  // Empty identifiers are kept in the list, so it has three entries in a fixed order: category,
  // sub-category, ID.
  record.ObjectiveKeyWordID = Wanted().Keywords();
}

void ItemObjective::CountIfWanted(const IBaseItemData* item, int quantity) {
  if (Wanted().Matches(item)) Count(quantity);
}

// The resources are asked by one identifier only, the first one set in the order category,
// sub-category, ID. An empty filter owns 0.
int ItemObjective::GetQuantityOwned() const {
  const ItemFilter wanted = Wanted();
  if (!wanted.CategoryID.empty()) return Profile().Resources.GetQuantityByCategory(wanted.CategoryID);
  if (!wanted.SubCategoryID.empty()) return Profile().Resources.GetQuantityBySubCategory(wanted.SubCategoryID);
  return wanted.ID.empty() ? 0 : Profile().Resources.GetQuantityByItemID(wanted.ID);
}

// A set ID decides alone, and the categories are not consulted even if it finds nothing. Without
// an ID both categories must exist; otherwise the result is none, and GrantItems then adds
// nothing.
UsableItemData* AnyRecordOf(const ItemFilter& wanted) {
  if (!wanted.ID.empty()) return MetaData().GetItemByID(wanted.ID);
  CategoryData* category = MetaData().GetExistingCategory(wanted.CategoryID);
  CategoryData* subCategory = MetaData().GetExistingCategory(wanted.SubCategoryID);
  return category && subCategory ? MetaData().GetAnyObject<UsableItemData>(category, subCategory) : nullptr;
}

void ItemObjective::GrantWanted() const {
  GrantItems(AnyRecordOf(Wanted()), QuantityRequired.Get());
}

void GrantItems(UsableItemData* item, int quantity) {
  if (item) Profile().Stock.TryAddItemIntoBackpackAndStash(item, quantity);
}

}  // namespace Game
