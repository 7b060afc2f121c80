/*
 * Turns an item that the player owns into resources. ItemRecycle first finds the stack and its
 * outputs, then removes it, hands out the outputs and raises the event. Everything that can refuse
 * comes before the outputs are given, so a false result means that nothing was gained.
 */
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/items/wear.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

// The more worn an item is, the more comes of it.
std::optional<ResourceList> PlayerStock::GetRecycleCost(const UsableItemInstance& item) {
  const RecycleData* recipe = MetaData().Recipes.GetRecycleData(item);
  // No value means that the item can't be recycled. That differs from an empty list, with which
  // ItemRecycle still goes on and removes the item.
  if (!recipe) return std::nullopt;
  ResourceList outputs;
  for (size_t place = 0; place < recipe->OutputResources().size(); ++place) {
    ResourceData* resource = MetaData().Resources.GetResource(recipe->OutputResources()[place]);
    // The three lists of the recipe belong together by place. A quantity list that is shorter than
    // the resources throws at this line.
    const int quantity = ByWearOf(item, recipe->OutputQtyMin().at(place), recipe->OutputQtyMax().at(place));
    if (resource) outputs.SetQuantity(resource, quantity);
  }
  return outputs;
}

// None for an item that has left its slot since a screen showed it, and for one that lies in a chest or a queue.
static Item OwnedStackOf(const PlayerInventories& inventories, const Item& item) {
  const std::shared_ptr<InventoryBase> inventory = item ? item->Inventory() : nullptr;
  // The slot is read again instead of relying on the given item. If another item lies there by
  // now, the IDs differ and the answer is null.
  const Item stack = inventory ? inventory->GetItemAt(item->Index()) : nullptr;
  return stack && stack->ID() == item->ID() && inventories.HasItem(stack.get()) ? stack : nullptr;
}

bool PlayerStock::ItemRecycle(const Item& item) {
  const Item stack = OwnedStackOf(inventories_, item);
  if (!stack || !stack->IsRecyclable()) return false;
  const std::optional<ResourceList> outputs = GetRecycleCost(*stack);
  if (!outputs) return false;

  // Copied before the removal, so that the event below can still show the item.
  const Item recycled = stack->Clone(-1);
  // An item in return means failure, null means that it was removed. The cast is unchecked and
  // relies on HasItem accepting only stacks in category inventories.
  if (TryRemoveItem(std::static_pointer_cast<CategoryInventory>(stack->Inventory())->Type, stack)) return false;
  // Comes after the removal, so the outputs can use the room that it has freed. The result is
  // ignored because false only means that they went to the inbox.
  HandleQuestRewardPopup(CreateItems(*outputs), /*forceInbox=*/false);
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Recycle, recycled);
  return true;
}

}  // namespace Game
