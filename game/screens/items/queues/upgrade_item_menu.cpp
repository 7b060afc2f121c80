/*
 * Fills a screen with the player's damaged or upgradable items, sorted by where they lie, and
 * hands the chosen one to the info panel together with the building that works on it. RefreshMenu
 * is the hub: it sorts, sizes the lists, selects an item and redraws the queue, and both a
 * collected job and a later return of focus lead back to it. All steps share Lists, which must be
 * refilled before cells are counted or an item is selected.
 */
#include "game/screens/items/queues/upgrade_item_menu.h"

#include <algorithm>

#include "game/data/records/items/category_data.h"
#include "game/items/inventories/inventory_base.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/screens/items/preview/ui_3d_display_objects.h"
#include "game/screens/items/queues/queue_rows.h"
#include "game/screens/items/slots/inventory_item_manager.h"

namespace Game {

void UpgradeItemMenu::OnCreated() {
  ItemListsMenu::OnCreated();
  showsRecycleButton = true;
  FreeQueueList->OnItemTap.Subscribe<&UpgradeItemMenu::OnQueueItemSelected>(*this);
}

// The static casts in ShowItem and OnQueueItemSelected check nothing themselves; they hold only
// for a building that passes this test.
bool UpgradeItemMenu::Serves(const HomebaseItemInstance& building) const {
  return dynamic_cast<const RepairUpgradeBuildingInstance*>(&building);
}

// At the first focus all is fresh, and a refresh would only undo a quick player's choice.
void UpgradeItemMenu::OnFocusIn() {
  Menu::OnFocusIn();
  if (std::exchange(hasHadFocus_, true)) RefreshMenuAfter(0.1);
}

void UpgradeItemMenu::OnPop() {
  Deactivate3DObject();
  Menu::OnPop();
}

void UpgradeItemMenu::Deactivate3DObject() {
  if (auto* rig = UI_3dDisplayObjects::Find()) rig->ClearRT();
}

void UpgradeItemMenu::RefreshMenu() {
  InventoryItemManager::CloseAnyContextMenu();
  SortItemsIntoLists();
  int cells = 0;
  for (const ItemList& list : Lists) {
    // An odd count is rounded up to even, so 3 items take 4 cells. Quest may shrink to 0 and is
    // then hidden, while the others keep at least 2 cells.
    const int wholeRows = static_cast<int>(list.Items.size() + list.Items.size() % 2);
    list.List->SetTotalCount(&list == &Lists[Quest] ? wholeRows : std::max(wholeRows, 2));
    cells += list.List->TotalCount();
  }
  Lists[Quest].Container->SetActive(!Lists[Quest].Items.empty());
  InfoContainer->SetIsEmpty(!SelectFirstItem());
  if (InfoContainer->IsEmpty()) Deactivate3DObject();
  RefreshQueue();

  // Three bare lists of 2 cells make 6, which leaves the scroll alone; from 7 on it returns to the
  // top.
  if (cells < 7) return;
  ItemListScrollRect->StopMovement();
  ItemListScrollRect->Content().SetAnchoredPosition({ItemListScrollRect->Content().AnchoredPosition().x, 0});
}

void UpgradeItemMenu::SortItemsIntoLists() {
  // Without this each refresh would append the same items again.
  for (ItemList& list : Lists) list.Items.clear();
  for (const Source source : {Character, Backpack, Stash}) {
    for (Item& item : ItemsOf(source, [](const InventoryBase& place) { return place.GetAllDamagedOrUpgradable(); })) {
      // A priority other than 0 outranks the place: such an item goes to Quest wherever it was
      // found.
      Lists[item->Priority() != 0 ? Quest : source].Items.push_back(item);
    }
  }
}

void UpgradeItemMenu::RefreshButtonStates() {
  InfoContainer->RefreshUpgradeCost();  // what was collected may pay for it
  InfoContainer->RefreshRepairCost();
  InfoContainer->RefreshUpgradeButtonState();
  InfoContainer->RefreshRepairButtonState();
}

void UpgradeItemMenu::ShowItem(const Item& item) {
  InfoContainer->Setup(*this, item, std::static_pointer_cast<RepairUpgradeBuildingInstance>(Building()));
  RestrictTutorialTo(IDOf(item->SubCategory()));
}

void UpgradeItemMenu::OnQueueItemSelected(const ListEventData& cell) {
  const auto& place = *cell.Cell->Get<RepairListQueueItem>();
  if (!place.IsReady()) return;
  static_cast<RepairUpgradeBuildingInstance&>(*Building()).Collect(place.QueuedItem());
  RefreshMenu();
}

}  // namespace Game
