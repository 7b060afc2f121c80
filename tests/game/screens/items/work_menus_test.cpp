/*
 * Covers the screens where things are made, transformed, upgraded, repaired and recovered. A test
 * places the building, provides materials and opens the screen for that building. Order then taps
 * a button by name, PassTime lets the queued work go on, and the result is collected and counted.
 * Prices are checked as differences from a known stock, such as 100 - 8, so a double or a missing
 * payment shows.
 */
#include "engine/json/serializer.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/inventory.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/items/menus/crafting_menu.h"
#include "game/screens/items/menus/rodiv_menu.h"
#include "game/screens/items/preview/ui_3d_display_objects.h"
#include "game/screens/items/queues/queue_rows.h"
#include "game/screens/items/queues/repair_menu.h"
#include "game/screens/items/queues/transform_menu.h"
#include "game/screens/items/queues/upgrade_item_menu.h"
#include "game/screens/items/weapon_info/weapon_crafting_menu.h"
#include "game/screens/items/weapon_info/weapon_info_container.h"
#include "game/screens/shop/missing_resources_popup.h"
#include "game/tutorial/guide/ways_at_home.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/buttons/button_with_time.h"
#include "game/ui/popups/global_event_manager.h"
#include "item_screens_fixture.h"

namespace Game {
namespace {

class WorkMenus : public ItemScreens {
 protected:
  // Place 0 is the front of the queue. The row must exist in the list, as it is used without a
  // check.
  static RepairListQueueItem& InQueue(const QueueMenu& menu, int place) {
    return *menu.FreeQueueList->GetItemByDataIndex(place)->Get<RepairListQueueItem>();
  }
  static void Order(const char* button) {
    // A failure here ends only this helper; the test that called it goes on.
    ASSERT_TRUE(TapControl(button)) << button;
    // The wait keeps two orders in a row from being taken for one double tap.
    Wait(0.5);
  }
  static void GiveMaterials() {
    for (const char* id : {"Wood", "Stone", "Fibre", "Hide", "Plank", "IronBar", "IronOre"}) Give(stash, id, 100);
  }
  static void PassTime(double seconds) {
    // The game's clock moves first, then a few frames run so that the open screen shows the new
    // state.
    PassSeconds(seconds);
    Wait(0.1);
  }
};

TEST_F(WorkMenus, CraftingPaysFromBackpackAndStashUntilItRunsOut) {
  Place("Headquarters_1");
  Place("Workbench_1");
  const ResourceList& recipe = Record("Axe_01")->Recipe();
  // Each place holds the price of exactly one axe, so the second order succeeds only if both are
  // drawn on.
  Give(backpack, recipe);
  Give(stash, recipe);
  const auto& menu = Open<CraftingMenu>(UIManager::CraftingMenu, PushParam{{"Axe"}});
  Order("CraftButton");
  Order("CraftButton");
  EXPECT_EQ(Carried("Axe_01"), 2);
  EXPECT_EQ(Owned("Wood"), 0);
  // With the materials gone, the button and the list rows must change without the screen being
  // opened again.
  EXPECT_FALSE(menu.CraftButton->IsEnable());
  EXPECT_FALSE(menu.AvailableCraftingList->GetItemByDataIndex(1)->Get<CraftingListItem>()->HasEnoughResources());
}

TEST_F(WorkMenus, AWeaponIsMadeAtTheWorkbenchAndCollectedThere) {
  Place("Headquarters_1");
  const Building workbench = Place("Workbench_1");
  GiveMaterials();
  Open<CraftingMenu>(UIManager::CraftingMenu);
  Order("WeaponsButton");
  Shown<WeaponCraftingMenu>();
  // At hall level 1 the screen names the hall level that is needed for more.
  EXPECT_TRUE(Reads("Hearth hall level 2"));
  Order("Longbow");
  Order("BuildButton");
  // Ordering a weapon closes the menus. The price is paid at once, but the weapon stays at the
  // workbench until it is collected.
  Shown<EmptyHud>();
  EXPECT_EQ(Owned("Wood"), 100 - 8);
  EXPECT_EQ(Carried("Longbow_01"), 0);

  OpenFor<WeaponCraftingMenu, WeaponCraftingMenuPushParam>(MenuAddresses::WeaponCraftingMenu, workbench);
  Order("CollectAllButton");
  EXPECT_EQ(Carried("Longbow_01"), 1);
}

TEST_F(WorkMenus, AWeaponThatWasStudiedIsMadeBetter) {
  Place("Headquarters_2");
  const Building workbench = Place("Workbench_1");
  GiveMaterials();
  Profile().Resources.Currencies.AddResource(MetaData().Resources.GetResource("Food"), 100);
  // An order leaves the screen, so it has to be opened again before each further step.
  const auto open = [&] {
    OpenFor<WeaponCraftingMenu, WeaponCraftingMenuPushParam>(MenuAddresses::WeaponCraftingMenu, workbench);
  };
  open();
  Order("ResearchTab");
  // Without an armoury the tab names what is missing; once Armory_1 stands, the same steps lead to
  // the research.
  EXPECT_TRUE(Reads("Armoury level 1"));
  Order("BackButton");

  Place("Armory_1");
  open();
  Order("ResearchTab");
  Order("Billhook");
  Order("BuildButton");
  // A day is enough for the research. The next order is made without going to the research tab, so
  // it crafts the weapon.
  PassTime(24 * 3600);
  open();
  Order("Billhook");
  Order("BuildButton");
  open();
  Order("CollectAllButton");
  EXPECT_EQ(Carried("Billhook_02"), 1);
}

TEST_F(WorkMenus, AnImpatientSecondTapOrdersNothingMore) {
  Place("Headquarters_2");
  Place("Armory_1");
  const Building workbench = Place("Workbench_1");
  GiveMaterials();
  Profile().Resources.Currencies.AddResource(MetaData().Resources.GetResource("Food"), 100);
  // The first round crafts and the second researches, so both uses of the build button get the
  // double tap.
  for (const char* wish : {"Longbow", "Billhook"}) {
    const auto& menu =
        OpenFor<WeaponCraftingMenu, WeaponCraftingMenuPushParam>(MenuAddresses::WeaponCraftingMenu, workbench);
    // The string_view compares the text; two plain char pointers would compare their addresses.
    if (wish == std::string_view("Billhook")) Order("ResearchTab");
    Order(wish);
    DoubleTap(Middle(*menu.WeaponInfo->buildButton));
    Shown<EmptyHud>();
  }
  // Each order is paid once, 8 Wood for the Longbow and 12 for the research, which leaves 80.
  EXPECT_EQ(Owned("Wood"), 100 - 8 - 12);
}

TEST_F(WorkMenus, TransformationsWaitTheirTurnAndAreCollected) {
  Give(stash, "Fibre", 120);
  const auto& menu = OpenFor<TransformMenu, TransformMenuPushParam>(UIManager::TransformMenu, Place("Sawpit_1"));
  EXPECT_EQ(menu.MenuName, "TransformMenu_Sawpit");
  Order("Cloth");
  // Six orders at 16 Fibre cost 96 and leave 24. That would pay for a seventh, so it is the full
  // queue that stops it and not the price.
  for (int order = 0; order < 6; ++order) Order("TransformButton");
  EXPECT_EQ(Owned("Fibre"), 120 - 6 * 16);
  EXPECT_TRUE(Reads("queue is full"));
  EXPECT_TRUE(InQueue(menu, 0).countdown->IsActive());
  // Only the front of the queue runs; the second entry is neither counting down nor ready.
  EXPECT_FALSE(InQueue(menu, 1).countdown->IsActive() || InQueue(menu, 1).ReadyContainer->IsActive());

  // After 121 seconds the first order is done and the second has started by itself.
  PassTime(121);
  EXPECT_TRUE(InQueue(menu, 0).ReadyContainer->IsActive());
  EXPECT_TRUE(InQueue(menu, 1).countdown->IsActive());
  Order("CollectAllButton");
  EXPECT_EQ(Owned("Cloth"), 4);
  // Collecting frees a place, and the 24 Fibre left are enough for another order.
  EXPECT_TRUE(menu.TransformInfoContainer->Transform.button->IsInteractable());
}

TEST_F(WorkMenus, OfARecipeThatEachLevelHasOneIsListed) {
  const auto& menu = OpenFor<TransformMenu, TransformMenuPushParam>(UIManager::TransformMenu, Place("Furnace_1"));
  // A recipe that exists for several building levels takes one row and not one for each level.
  EXPECT_EQ(menu.AvailableResourcesList->TotalCount(), 3);
  EXPECT_TRUE(Reads("Upgrade building to level 2"));
  Order("BackButton");

  Give(stash, "Wood", 12);
  const auto& better = OpenFor<TransformMenu, TransformMenuPushParam>(UIManager::TransformMenu, Place("Sawpit_2"));
  EXPECT_EQ(better.AvailableResourcesList->TotalCount(), 2);
  Order("TransformButton");
  // The level 2 building uses its own version of the recipe, which takes 45 seconds.
  EXPECT_EQ(InQueue(better, 0).QueuedItem()->Timer()->DurationSec, 45);
}

TEST_F(WorkMenus, OnlyASecondTapCoversTheOffersWithTheContextMenu) {
  Give(backpack, "Longbow_01");
  Give(backpack, "Billhook_01");
  const auto& menu =
      OpenFor<UpgradeItemMenu, UpgradeItemMenuPushParam>(UIManager::UpgradeItemMenu, Place("Gunsmith_2"));
  const ListBase& list = *menu.Lists[UpgradeItemMenu::Backpack].List;
  // The first tap only selects the row. The second, on the row that is already selected, opens the
  // context menu over the offers.
  for (const bool isCovered : {false, true}) {
    Tap(Middle(*list.GetItemByDataIndex(1)->Get<RepairListItem>()));
    Wait(0.5);
    EXPECT_EQ(list.SelectedIndex(), 1);
    EXPECT_EQ(InventoryItems().ContextMenu->IsShown(), isCovered);
  }
}

TEST_F(WorkMenus, WhatIsCarriedDoesNotCountAsMissing) {
  Give(backpack, "Wood", 4);
  Give(stash, "Wood", 1);
  ResourceList cost;
  cost.SetQuantity(MetaData().Resources.GetResource("Wood"), 12);
  GlobalEventManager::NotEnoughResources(cost, {});
  // 12 are needed and 4 + 1 are owned in backpack and stash, so 7 are missing.
  EXPECT_EQ(Shown<MissingResourcesPopup>().resourcesContainer->GetBelow<InventoryItem>()->Quantity(), 7);
}

TEST_F(WorkMenus, AnUpgradedWeaponIsCollectedByATap) {
  GiveMaterials();
  Give(backpack, "Billhook_01");
  const auto& menu =
      OpenFor<UpgradeItemMenu, UpgradeItemMenuPushParam>(UIManager::UpgradeItemMenu, Place("Gunsmith_2"));
  EXPECT_NE(UI_3dDisplayObjects::Find()->ActiveObject(), nullptr);
  // The weapon is undamaged, so only the upgrade is on offer.
  EXPECT_FALSE(menu.InfoContainer->Repair.button->IsInteractable());
  Order("UpgradeButton");
  // The weapon has moved into the queue, so both its details and its model must go.
  EXPECT_TRUE(menu.InfoContainer->IsEmpty());
  EXPECT_EQ(UI_3dDisplayObjects::Find()->ActiveObject(), nullptr);

  // A tap before the work is done must leave the item in the queue; the same tap a day later
  // collects it.
  Tap(Middle(InQueue(menu, 0)));
  EXPECT_FALSE(InQueue(menu, 0).IsEmpty());
  PassTime(24 * 3600);
  Tap(Middle(InQueue(menu, 0)));
  EXPECT_EQ(Carried("Billhook_02"), 1);
}

TEST_F(WorkMenus, TheMarkerFindsTheWornOneOfSeveralAlike) {
  hub.TutorialManager->Init();
  GiveMaterials();
  const Building smithy = Place("Gunsmith_2");
  const Item worn = Give(backpack, "Billhook_01");
  Give(backpack, "Billhook_01");
  worn->Break();
  const auto& menu = OpenFor<UpgradeItemMenu, UpgradeItemMenuPushParam>(UIManager::UpgradeItemMenu, smithy);
  const ListBase& list = *menu.Lists[UpgradeItemMenu::Backpack].List;
  // Row 1 is the undamaged weapon with the same ID. Selecting it gives the marker a wrong choice
  // to lead away from.
  Tap(Middle(*list.GetItemByDataIndex(1)->Get<RepairListItem>()));
  Wait(0.5);
  const Waypoint toRow = Ways::ToSmithingOf(*worn, smithy, "RepairButton");
  ASSERT_EQ(toRow.Object, list.GetItemByDataIndex(0));
  Tap(Middle(*toRow.Object->Get<RepairListItem>()));
  Wait(0.5);
  // Once the right row is selected, the way goes on from the row to the button.
  EXPECT_EQ(Ways::ToSmithingOf(*worn, smithy, "RepairButton").Control, "UpgradeItemMenu_Gunsmith_RepairButton");
}

TEST_F(WorkMenus, AFullQueueSaysSoAndAsksForNoResources) {
  GiveMaterials();
  // Four repairs fill the queue and the fifth broken weapon is left to ask with.
  for (int count = 0; count < 5; ++count) Give(backpack, "Billhook_01")->Break();
  const auto& menu =
      OpenFor<UpgradeItemMenu, UpgradeItemMenuPushParam>(UIManager::UpgradeItemMenu, Place("Gunsmith_2"));
  for (int order = 0; order < 4; ++order) Order("RepairButton");
  EXPECT_TRUE(Reads("queue is full"));
  const int wood = Owned("Wood");
  // Calling this directly gets past the state of the button. The same menu must stay on top, with
  // no popup about resources, and nothing may be paid.
  menu.InfoContainer->TryRepair();
  EXPECT_EQ(&Shown<UpgradeItemMenu>(), &menu);
  EXPECT_EQ(Owned("Wood"), wood);
}

TEST_F(WorkMenus, ARepairShopListsWhatIsDamagedAndRepairsIt) {
  GiveMaterials();
  Give(backpack, "Longbow_01");
  Give(stash, "Billhook_01")->Break();
  // The plan is changed before the building is placed, so that this gunsmith offers repairs only.
  Engine::Serializer().Fill(Engine::ParseJson(R"({"InventoryType": "repair"})"), *Plan("Gunsmith_1"));
  const auto& menu = OpenFor<RepairMenu, RepairMenuPushParam>(UIManager::RepairMenu, Place("Gunsmith_1"));
  // The Longbow in the backpack is undamaged, so that list has nothing to show and is hidden.
  EXPECT_FALSE(menu.Lists[RepairMenu::Backpack].Container->IsActive());
  Order("RepairButton");
  EXPECT_TRUE(menu.RepairInfoContainer->IsEmpty());
  PassTime(24 * 3600);
  Order("CollectAllButton");
  EXPECT_FALSE(Profile().Inventories.GetItemInBackpackOrStashByID("Billhook_01")->CanBeRepair());
}

TEST_F(WorkMenus, OneThatIsGivenTheWrongBuildingCanBeLeft) {
  // A gunsmith has no transformations to list, but the screen must still open and close.
  OpenFor<TransformMenu, TransformMenuPushParam>(UIManager::TransformMenu, Place("Gunsmith_1"));
  ASSERT_TRUE(TapControl("BackButton"));
  Shown<EmptyHud>();
}

TEST_F(WorkMenus, LostItemsComeBackOrStayLost) {
  Place("RecoveryStation_1");
  Profile().Inventories.lostInventory->TryAddRange(
      Items{MakeItem("Wood", 5), MakeItem("HideCap_01"), MakeItem("Stone", 2)});
  // The double tap hands the Wood to the station, but leaving without an order must put all 5 back
  // among the lost items.
  DoubleTap(At(Open<RodivMenu>(UIManager::RodivMenu).lostItemList, 0));
  Order("BackButton");
  EXPECT_EQ(UnitsOf("Wood", Profile().Inventories.lostInventory->GetAllItems()), 5);

  const auto& menu = Open<RodivMenu>(UIManager::RodivMenu);
  // Two steps to the right reach the tab that shows the gear.
  Order("RightButton");
  Order("RightButton");
  EXPECT_EQ(Seen(menu.lostItemList), "HideCap_01");
  Drag(At(menu.lostItemList, 0), At(menu.rodivList, 2));
  EXPECT_EQ(Seen(menu.rodivList), "HideCap_01");
  Order("RecoverButton");
  PassTime(24 * 3600);
  // The same button first sends the scouts and then collects what they brought.
  EXPECT_EQ(menu.recoverBtnLabel->Text(), "Collect all");
  EXPECT_EQ(menu.Whereabouts->Text(), "The scouts are back.");
  Order("RecoverButton");
  EXPECT_EQ(Carried("HideCap_01"), 1);
  const Item cap = Profile().Inventories.GetBackpackItemByID("HideCap_01");
  EXPECT_EQ(cap->Durability(), cap->MaximumDurability() / 3) << "it has lain in the snow";
  // The Wood and the Stone were not sent for, so two stacks remain lost.
  EXPECT_EQ(Profile().Inventories.lostInventory->CurrentCapacity(), 2);
}

}  // namespace
}  // namespace Game
