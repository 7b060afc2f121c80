/*
 * Opens quest objectives about items one at a time, raises the events or moves the items they
 * listen for, and checks what they count. Some objectives count items, others count operations,
 * and some are met at once by what the player already owns. Each objective is opened after the
 * stock that it should find and before the events that it should hear, since that order decides
 * what counts. Filters can name an item, a category or a subcategory, and how they combine depends
 * on the kind of objective.
 */
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/events/shop_bundle_type.h"
#include "game/core/events/shop_event_dispatcher.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "quest_fixture.h"

namespace Game {
namespace {

using Event::PlayerInventoryEventDispatcher;
using ItemObjectives = ObjectiveFixture;

TEST_F(ItemObjectives, CountWhatFitsTheirFilterInTheirOwnUnits) {
  using enum ItemOperation;
  const struct {
    const char *Task, *Parameters;
    ItemOperation Operation;
    int Counted;  // of three torches and five logs
  } cases[] = {
      {"CollectItem", R"("ItemID": "Wood")", Collect, 5},
      {"CollectItem", R"("ItemID": "Wood", "Any": true)", Collect, 8},
      {"CollectItem", R"("ItemID": "Wood", "ItemCategoryID": "Consumable")", Collect, 0},
      {"CollectItem", R"("ItemID": "Wood")", Craft, 0},
      {"CraftItem", R"("ItemSubCategoryID": "Torch")", Craft, 1},
      {"RepairItem", R"("Any": true, "CheckIfAlreadyCompleted": false)", Repair, 2},
      {"RepairItem", R"("ItemSubCategoryID": "Axe")", Repair, 1},  // none is damaged
      {"TransformItem", R"("OutputItemID": "Wood")", Transform, 1},
      {"Recycle", R"("ItemCategoryID": "Consumable", "CheckIfAlreadyCompleted": false)", Recycle, 3},
      {"RecoverItem", R"("IsOptional": false)", Recover, 8},
  };
  for (const auto& one : cases) {
    // 99 is out of reach for both events, so the objective doesn't complete and stop counting half
    // way.
    const auto objective = Open(one.Task, std::string(R"("QuantityRequired": 99, )") + one.Parameters);
    PlayerInventoryEventDispatcher::RaiseItemOperation(one.Operation, MakeItem("Torch_01", 3));
    PlayerInventoryEventDispatcher::RaiseItemOperation(one.Operation, MakeItem("Wood", 5));
    EXPECT_EQ(objective->Count, one.Counted) << one.Task << " " << one.Parameters;
  }
}

TEST_F(ItemObjectives, StoneCountsAlsoWhenWoodIsPaidBeforeIt) {
  const auto objective = Open("ItemSpent", R"("ItemID": "Stone", "QuantityRequired": 9)");
  // The wood comes first and doesn't fit. It has to be passed over without ending the search, and
  // without its 4 being counted.
  PlayerInventoryEventDispatcher::RaiseItemsSpent({MakeItem("Wood", 4), MakeItem("Stone", 2)});
  EXPECT_EQ(objective->Count, 2);
}

TEST_F(ItemObjectives, OnlyTheFirstFittingResourceOfACollectionCounts) {
  // Here one fitting filter is enough, unlike with CollectItem: wood fits the subcategory and
  // comes before the stone, so its 2 count and the 4 stone are not added.
  const auto objective = Open(
      "ResourceCollected", R"("ResourceSubCategoryID": "RawMaterial", "ResourceID": "Stone", "QuantityRequired": 9)");
  ResourceList collected;
  for (const auto& [id, quantity] : {std::pair{"Water", 1}, {"Wood", 2}, {"Stone", 4}}) {
    collected.AddResource(Data().Resources.GetResource(id), quantity);
  }
  PlayerInventoryEventDispatcher::RaiseCollectResources(collected);
  EXPECT_EQ(objective->Count, 2);
}

TEST_F(ItemObjectives, WhatWasTakenOutOfTheStashDoesNotCountWhenItIsPutBack) {
  Place("Stash_1");
  const auto stashed = Profile().Inventories.GetStashResources(),
             carried = Profile().Inventories.GetBackpackResources();
  Give(InventoryType::stash, "Wood", 5);
  // The first five wood are in the stash before the objective opens, so they don't count as
  // transferred.
  const auto objective = Open("TransferItemToStash", R"("ItemID": "Wood", "QuantityRequired": 9)");
  // Taking out 5 leaves a debt of 5. With 3 more in the backpack, 8 go back, of which 8 - 5 = 3
  // are new to the stash.
  ASSERT_TRUE(InventoryBase::Trade(stashed, 0, carried, 0, 5));
  Give(backpack, "Wood", 3);
  ASSERT_TRUE(InventoryBase::Trade(carried, 0, stashed, 0, 8));
  EXPECT_EQ(objective->Count, 3);
}

TEST_F(ItemObjectives, AnOfferingShowsWhatIsHeldAndEndsWhenItIsHandedOver) {
  Give(backpack, "Wood", 2);
  const auto offering = std::dynamic_pointer_cast<ObjectiveOfferingInstance>(
      Open("ResourceOffering", R"("ResourceID": "Wood", "AmountRequired": 5)"));
  EXPECT_EQ(offering->ProgressText(), "2 / 5");
  Give(backpack, "Wood", 4);
  // Holding 6 of 5 does not finish the offering. It waits until the player hands the wood over,
  // which takes 5 and leaves 1.
  EXPECT_TRUE(offering->ProgressCount() == 6 && offering->IsStarted());
  EXPECT_TRUE(offering->TryCompleteObjective());
  RunGraphs();
  EXPECT_EQ(Carried("Wood"), 1);
}

TEST_F(ItemObjectives, WhatThePlayerOwnsCanMeetThem) {
  Give(backpack, "Revolver_03");
  const auto isMet = [&](const char* task, const char* more) {
    return Open(task, std::string(R"("ItemSubCategoryID": "Revolver", )") + more)->IsCompleted();
  };
  EXPECT_TRUE(isMet("CraftItem", R"("CheckIfAlreadyCraft": true)"));
  EXPECT_FALSE(isMet("CraftItem", R"("CheckIfAlreadyCraft": false)"));
  EXPECT_TRUE(isMet("UpgradeItemLevel", R"("LevelRequired": 3)"));
  // Owning level 3 meets a requirement of exactly 3 but not one of 2. An upgrade raised later does
  // meet it, even though it leads to level 4.
  const auto passed = Open("UpgradeItemLevel", R"("ItemSubCategoryID": "Revolver", "LevelRequired": 2)");
  EXPECT_FALSE(passed->IsCompleted());
  PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Upgrade, MakeItem("Revolver_04"));
  EXPECT_TRUE(passed->IsCompleted());
}

TEST_F(ItemObjectives, RecoveriesAreShortOnlyWhileTheObjectiveIsOpen) {
  Place("RecoveryStation_1");
  const auto& station = dynamic_cast<RodivBuildingInstance&>(*Profile().Homebase.Buildings.back());
  // Opening the objective reaches the station that is already placed and sets its timer. One
  // recovery completes the objective, and the override has to go with it, or later recoveries
  // would stay short.
  Open("RecoverItem", R"("OverrideGlobalRecoveryTimer": 60)");
  EXPECT_EQ(station.OverrideGlobalTimer, TimerDuration(60));
  PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Recover, MakeItem("Wood"));
  EXPECT_FALSE(station.OverrideGlobalTimer);
}

TEST_F(ItemObjectives, EquippingCountsAndARegularPurchaseAlwaysDoes) {
  const auto equip = Open("EquipItem", R"("ItemSubCategoryID": "Longbow")");
  ASSERT_TRUE(Profile().Equipment.BackpackEquip(Give(backpack, "Revolver_01")));
  // A weapon of another subcategory leaves the objective open.
  EXPECT_FALSE(equip->IsCompleted());
  ASSERT_TRUE(Profile().Equipment.BackpackEquip(Give(backpack, "Longbow_01")));
  EXPECT_TRUE(equip->IsCompleted());

  using enum EShopBundleType;
  const auto buy = Open("BuyShopBundle", R"("ShopBundleType": "Free", "AmountRequired": 9)");
  // Of the four purchases the free one fits the filter and the regular one counts in any case.
  // Limited and Ad don't, which makes 2.
  for (const auto type : {Regular, Free, Limited, Ad}) Event::ShopEventDispatcher::RaisePackBought(type, nullptr);
  EXPECT_EQ(buy->Count, 2);
}

TEST_F(ItemObjectives, WhoSalvagesTheOnlyOneNeedNotEquipIt) {
  const auto equip = Open("EquipItem", R"("ItemSubCategoryID": "Billhook")");
  // Recycling another kind of weapon has no bearing on the objective.
  ASSERT_TRUE(Profile().Stock.ItemRecycle(Give(backpack, "Longbow_01")));
  const auto first = Give(backpack, "Billhook_01"), second = Give(backpack, "Billhook_01");
  ASSERT_TRUE(Profile().Stock.ItemRecycle(first));
  // One billhook is left that could still be equipped. When the second is gone too, the objective
  // could no longer be met, so it completes instead of blocking the quest.
  EXPECT_FALSE(equip->IsCompleted());
  ASSERT_TRUE(Profile().Stock.ItemRecycle(second));
  EXPECT_TRUE(equip->IsCompleted());
}

}  // namespace
}  // namespace Game
