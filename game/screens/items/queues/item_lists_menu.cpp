/*
 * Runs several item lists in one queue menu and keeps a single selection among them. The callbacks
 * set up in OnCreated fill rows from each list's Items; selecting a row marks it, clears the other
 * lists and hands the item to ShowItem. ItemsOf gathers what one source holds in the categories
 * the building takes. An item wished for by the menu's argument, or else the first one there is,
 * can be selected through SelectSoon.
 */
#include "game/screens/items/queues/item_lists_menu.h"

#include <algorithm>

#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/queue_building_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/screens/items/queues/queue_rows.h"

namespace Game {

void ItemListsMenu::OnCreated() {
  QueueMenu::OnCreated();
  // The callbacks keep references to the elements of Lists, so it must not grow or be rebuilt
  // afterwards.
  for (const ItemList& list : Lists) {
    list.List->OnItemData.Subscribe(*this, [this, &list](const ListEventData& row) { FillRow(list, row); });
    list.List->OnItemSelect.Subscribe(*this, [this, &list](const ListEventData& row) { SelectRow(list, row); });
    list.List->OnItemDeselect.Subscribe(*this, [](const ListEventData& row) {
      if (row.Cell) row.Cell->Get<RepairListItem>()->SetIsSelected(false);
    });
  }
}

void ItemListsMenu::ApplyRedirectionParam(const MenuArgument& param) {
  const auto* wish = param.As<ItemWorkPushParam>();
  if (!wish) return;
  for (const ItemList& list : Lists) {
    const auto item = std::ranges::find(list.Items, wish->ChosenItem);
    // The position in Items is also the row index, as in FillRow. An item that is in none of the
    // lists leaves the selection alone.
    if (item != list.Items.end()) SelectSoon(*list.List, static_cast<int>(item - list.Items.begin()));
  }
}

// A building that takes several categories shows them all.
Items ItemListsMenu::ItemsOf(Source source, Items (*choose)(const InventoryBase&)) const {
  const PlayerInventories& inventories = Profile().Inventories;
  // Starts with the equipped items, which stay unless the source is Backpack or Stash. Tools have
  // no equipped inventory and are then left out.
  const std::pair<CategoryData*, std::shared_ptr<InventoryBase>> families[] = {
      {CategoryRoles().Weapon(), inventories.EquippedWeapons},
      {CategoryRoles().Gear(), inventories.EquippedGears},
      {CategoryRoles().Tool(), nullptr}};
  Items items;
  // Copies each pair, so that inventory can be replaced below. For a building that takes weapons
  // and gear, Stash yields the stashed weapons followed by the stashed gear.
  for (auto [category, inventory] : families) {
    if (std::ranges::count(Building()->Data()->InventoryCategory(), category) == 0) continue;
    if (source == Backpack) inventory = inventories.GetBackpackByCategory(category);
    if (source == Stash) inventory = inventories.GetStashByCategory(category);
    if (inventory) std::ranges::copy(choose(*inventory), std::back_inserter(items));
  }
  return items;
}

// Lists are tried in their order, and empty ones are passed over. False means that there is no
// item to select at all.
bool ItemListsMenu::SelectFirstItem() {
  const auto first = std::ranges::find_if(Lists, [](const ItemList& list) { return !list.Items.empty(); });
  if (first != Lists.end()) SelectSoon(*first->List, 0);
  return first != Lists.end();
}

void ItemListsMenu::FillRow(const ItemList& list, const ListEventData& row) const {
  auto& slot = *row.Cell->Get<RepairListItem>();
  slot.Index = row.ItemIndex;
  slot.ShowRecycleButton = showsRecycleButton;
  slot.SetIsSelected(row.ItemIndex == list.List->SelectedIndex());
  // A list may have more rows than items; the extra slots show no item, and SelectRow ignores
  // them.
  if (row.ItemIndex >= std::ssize(list.Items)) return slot.SetItemIsDisplayed(false);
  const Item& item = list.Items[static_cast<size_t>(row.ItemIndex)];
  slot.SetData(item);
  row.Cell->Name = item->ID();
}

void ItemListsMenu::SelectRow(const ItemList& list, const ListEventData& row) {
  if (!row.Cell || row.ItemIndex >= std::ssize(list.Items)) return;
  row.Cell->Get<RepairListItem>()->SetIsSelected(true);
  for (const ItemList& other : Lists) {
    // No row has index -1, so FillRow marks none there. Without this, two lists could each keep a
    // marked row while one item is shown.
    if (&other != &list) other.List->SetSelectedIndex(-1);
  }
  ShowItem(list.Items[static_cast<size_t>(row.ItemIndex)]);
}

}  // namespace Game
