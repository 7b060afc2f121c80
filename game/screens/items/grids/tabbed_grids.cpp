/*
 * Shows one category of the backpack or stash at a time. Begin fixes the place and measures the
 * largest category; a tab click then finds its compartment, follows that inventory and reloads the
 * slots, which are reused between tabs. A redirection walks the same table to find an item,
 * selects its tab and clicks its slot.
 */
#include "game/screens/items/grids/tabbed_grids.h"

#include <algorithm>
#include <array>

#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/menus/menu_argument.h"

namespace Game {
namespace {

struct Compartment {
  TabsType Tab;
  // A pointer to the getter, not its result: the table can be constexpr, and the category is
  // looked up when Category() is called.
  CategoryData* (CategoryDefinitionData::*Role)() const;
  const char* BackpackTitle;
  const char* StashTitle;

  CategoryData* Category() const { return (CategoryRoles().*Role)(); }
};

// In the order in which a redirection searches them.
constexpr std::array<Compartment, 6> compartments{{
    {TabsType::Weapon, &CategoryDefinitionData::Weapon, "UI_Menu_Weapons", "UI_Txt_StashWeapons"},
    {TabsType::Tools, &CategoryDefinitionData::Tool, "UI_Menu_Tools", "UI_Txt_StashTools"},
    {TabsType::Gear, &CategoryDefinitionData::Gear, "UI_Menu_Gear", "UI_Txt_StashGear"},
    {TabsType::Consumable, &CategoryDefinitionData::Consumable, "UI_Menu_Consumables", "UI_Txt_StashConsumables"},
    {TabsType::Resource, &CategoryDefinitionData::Resource, "UI_Menu_Resources", "UI_Txt_StashResources"},
    {TabsType::QuestItem, &CategoryDefinitionData::QuestItem, "UI_Menu_QuestItems", "UI_Menu_StashQuestItems"},
}};

}  // namespace

void TabbedInventory::Begin(InventoryType place) {
  // Must precede MeasureCategories, which reaches its inventories through this type.
  inventoryType = place;
  MeasureCategories();
  RefreshAfterTransfers();
  ShowContextMenuButtons = true;
}

void TabbedInventory::MeasureCategories() {
  // Starts from zero, so a new measurement does not keep an old maximum. It adds no slots itself;
  // the next CreateSlot does.
  largestCapacity_ = 0;
  for (const Compartment& compartment : compartments) {
    const InventoryPointer inventory = GetTransfertInventory(compartment.Category());
    if (inventory) largestCapacity_ = std::max(largestCapacity_, inventory->CurrentMaximumCapacity());
  }
}

TabbedInventory::InventoryPointer TabbedInventory::GetTransfertInventory(CategoryData* category) const {
  // Any type other than stash reads the backpack.
  return inventoryType == InventoryType::stash ? Profile().Inventories.GetStashByCategory(category)
                                               : Profile().Inventories.GetBackpackByCategory(category);
}

void TabbedInventory::OnTabClicked(TabItem* tab) {
  // The exchange stores the new tab and returns the old one. From Weapon, a click on Gear goes on;
  // a second click on Gear ends here and spares a reload. The type is stored even if no
  // compartment or inventory is found below, and the grid then keeps its content.
  if (!tab || std::exchange(currentType_, tab->Type) == tab->Type) return;
  const auto compartment = std::ranges::find(compartments, currentType_, &Compartment::Tab);
  if (compartment == compartments.end()) return;
  const InventoryPointer inventory = GetTransfertInventory(compartment->Category());
  if (!inventory) return;

  CreateSlot(inventory);
  // Also empties the slots that still show items of the previous category, since CreateSlot does
  // not clear them.
  RefreshContent();
  const bool isStash = inventoryType == InventoryType::stash;
  WritePart(title, LocalizationManager::Localize(isStash ? compartment->StashTitle : compartment->BackpackTitle));
  // Goes back to the start, as the reused content would otherwise keep the scroll offset of the
  // last tab.
  if (ScrollView) ScrollView->Content().SetAnchoredPosition({0, 0});
}

// Unlike the base, it keeps existing slots and adds only what is lacking. With a largest capacity
// of 30 and 12 for this category, there are 30 slots, of which 0 to 11 are active.
void TabbedInventory::CreateSlot(InventoryPointer inventory) {
  Follow(std::move(inventory));
  const int capacity = Inventory->CurrentMaximumCapacity();
  // The inventory's own capacity counts too, in case it has grown since the last measurement.
  while (std::ssize(SlotList) < std::max(largestCapacity_, capacity)) {
    InventorySlot& slot = AddSlot();
    slot.RefreshSlotDisplay();
    // Done once for a slot, when it is added, because the slot outlives the change of tab.
    slot.RegisterForTutorial(inventoryType);
  }
  for (const auto& slot : SlotList) slot->Object().SetActive(slot->Index < capacity);
}

void TabbedInventory::RefreshContent() {
  if (Inventory) LoadAllItems(*Inventory);
}

void BackpackInventory::Init() {
  Begin(InventoryType::backpack);
  SwitchTabBeforeTransfers();
}

void BackpackInventory::ApplyRedirectionParam(CategoryData* targetItemSubCategory) {
  for (const Compartment& compartment : compartments) {
    const InventoryPointer inventory = GetTransfertInventory(compartment.Category());
    // The first compartment that holds such an item wins, in the order of the table; one without
    // an inventory is passed over.
    if (const Item item = inventory ? inventory->GetItemFromSubCategory(targetItemSubCategory) : nullptr) {
      return MoreAsync::FireAndForgetTask(triggerRedirection(compartment.Tab, item));
    }
  }
}

void BackpackInventory::ApplyRedirectionParam(const MenuArgument& param) {
  const std::string* id = param.RedirectedTo();
  // Without an ID, or with one that names no category, nothing is redirected.
  if (CategoryData* subCategory = id ? FindMetaData()->GetCategory(*id) : nullptr) ApplyRedirectionParam(subCategory);
}

Engine::Task<> BackpackInventory::triggerRedirection(TabsType tab, Item item) {
  // Comes before SelectTab, so that the default selection cannot replace the tab chosen here.
  Tabs->CancelDefaultTabSelection();
  Tabs->SelectTab(tab);
  co_await Engine::Seconds{0.1};
  // Looks for this same item instance, not for an equal ID. InventoryItemList holds the tab's
  // cells only after its load, hence the wait before. If the item is not shown by then, nothing is
  // clicked.
  const auto cell = std::ranges::find(InventoryItemList, item, [](const auto& shown) { return shown->ItemInstance(); });
  if (cell != InventoryItemList.end()) InventorySlot::SlotClick(*(*cell)->Slot, {});
}

void BackpackInventory::Clear() {
  // Destroys the slots instead of hiding them; the next CreateSlot builds them anew.
  ClearAllSlots();
  WritePart(title, "");
}

BackpackInventory::InventoryPointer BackpackInventory::WeaponInventory() const {
  return Profile().Inventories.GetBackpackWeapons();
}

BackpackInventory::InventoryPointer BackpackInventory::GearInventory() const {
  return Profile().Inventories.GetBackpackGears();
}

}  // namespace Game
