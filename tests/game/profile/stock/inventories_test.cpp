/*
 * Checks where items end up among backpack, stash, equipment and the inventory of lost things, and
 * how many of them the profile counts for the player. The tests fill the inventories, often place
 * a building or reload the profile, and then question the inventories and the resources.
 * Insertions are written as words into news_, and Take hands these over and empties it, so one
 * comparison covers which events came, in what order and how often. A stash without its building
 * is the recurring special case, as some questions see its contents and others don't.
 */
#include <limits>

#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "log_lines.h"
#include "stock_fixture.h"

using namespace Game;

namespace {

using NewPlayersStock = ProfileFixture;

TEST_F(NewPlayersStock, IsTheStarterPackOnce) {
  Profile().Stock.RedeemStarterPack();
  SaveAndReload();
  // The reload in between shows that the redemption is saved with the profile. A second pack would
  // double the quantities below.
  Profile().Stock.RedeemStarterPack();
  // With an empty table the loop would check nothing and the test would pass for no reason.
  ASSERT_FALSE(Data().Resources.StartupResources.empty());
  for (const auto& [item, quantity] : Data().Resources.StartupResources) {
    EXPECT_EQ(Profile().Resources.GetQuantityByItemID(item->ID()), quantity) << item->ID();
  }
  EXPECT_TRUE(Profile().Equipment.PunchWeapon->UnlimitedUse);
}

class PlayersInventories : public StockFixture {
 protected:
  // Notes insertions into the backpack and the stash. The words for equipping, "drew" and "put
  // on", are noted without this call.
  void CountInsertions() {
    Profile().Inventories.onBackpackInsertItem.Subscribe(
        news_, [this](Item item, auto) { news_.Note("carried " + item->ID()); });
    Profile().Inventories.onInsertItemInStash.Subscribe(
        news_, [this](Item item, auto) { news_.Note("stashed " + item->ID()); });
  }
};

TEST_F(PlayersInventories, StartResourcesWaitInTheStashUntilItIsBuilt) {
  // The table has to be changed before the reset, which is what hands out the start resources. The
  // 70 wood must then lie in the stash although no stash has been built, while the cap goes to the
  // backpack.
  Data().Resources.StartupResources.AddItem(Resource("Wood"), 70);
  Profile().ResetProfile();
  EXPECT_EQ(Stashed("Wood"), 70);
  EXPECT_EQ(Carried("HideCap_01"), 1);
}

TEST_F(PlayersInventories, AfterAResetEverySlotIsBackAndEveryEventComesOnce) {
  // A weapon slot and the stash are used before the reset, so that anything left over would show
  // afterwards.
  Profile().Stock.TryAddToEquippedWeapons("Longbow_01", 1);
  Give(stash, "Stone", 5);
  Profile().ResetProfile();
  CountInsertions();
  // Throws away what was noted during the preparation.
  news_.Take();

  EXPECT_EQ(Owned("Longbow_01") + Owned("Stone"), 0);
  EXPECT_TRUE(Profile().Stock.TryAddToEquippedWeapons("Billhook_01", 1));
  EXPECT_TRUE(Profile().Stock.TryAddToEquippedGears("HideBreeches_01", 1));
  Give(backpack, "Wood");
  Give(stash, "Stone");
  // A listener that the reset had connected twice would repeat its words here, and one that it had
  // lost would leave them out.
  EXPECT_EQ(news_.Take(), "drew Billhook_01, put on HideBreeches_01, carried Wood, stashed Stone");
}

TEST_F(PlayersInventories, NoFallCostsWhatAnEarlierOneHasLeft) {
  PlayerInventories& inventories = Profile().Inventories;
  // Each fall adds to what is already lost. The wood of the first two falls joins into one entry
  // of 2 + 2 = 4 at its first place, and the weapons and the cap follow in the order they were
  // lost.
  inventories.LoseByFall({MakeItem("Billhook_01"), MakeItem("Wood", 2)});
  inventories.LoseByFall({MakeItem("HideCap_01"), MakeItem("Wood", 2)});
  inventories.LoseByFall({MakeItem("Longbow_01")});
  std::string lost;
  for (const Item& item : inventories.lostInventory->GetAllItems()) {
    lost += Engine::Format("{0} {1}, ", item->Quantity(), item->ID());
  }
  EXPECT_EQ(lost, "1 Billhook_01, 4 Wood, 1 HideCap_01, 1 Longbow_01, ");
}

TEST_F(PlayersInventories, LoadedOnesTellTheirNews) {
  SaveAndReload();
  CountInsertions();
  Give(backpack, "Wood");
  Profile().Stock.TryAddToEquippedWeapons("Billhook_01", 1);
  EXPECT_EQ(news_.Take(), "carried Wood, drew Billhook_01");
}

TEST_F(PlayersInventories, GrowWithTheirBuildings) {
  // Asks for the inventory anew each time, as a reload may have put another object in its place.
  const auto bag = [] { return Profile().Inventories.GetBackpackResources(); };
  Place("Workbench_1");
  Place("Stash_2");
  FillUp(bag(), "Wood");
  EXPECT_EQ(bag()->CurrentCapacity(), 16);
  SaveAndReload();
  EXPECT_EQ(Profile().Inventories.GetStashTools()->CurrentMaximumCapacity(), 20) << "as one of an older save does";

  // The workbench was placed first, so it is the front building.
  Profile().Construction.Force_UpgradeBuilding(Profile().Homebase.Buildings.front(), /*instant=*/true,
                                               Plan("Workbench_5"));
  // Wood still holds the 16 old slots, so the stone fills the eight that the upgrade added. After
  // the reload both the limit and the used slots must be 24, so neither the growth nor the items
  // in it may be lost.
  FillUp(bag(), "Stone");
  SaveAndReload();
  EXPECT_EQ(std::pair(bag()->CurrentMaximumCapacity(), bag()->CurrentCapacity()), std::pair(24, 24));
}

TEST_F(PlayersInventories, ThoseOfTheBackendStayAsTheyCameAndTellTheirNews) {
  CountInsertions();
  // The list holds one inventory and a null. A size of 1 after InitializeBackpack means that the
  // null is dropped and that a backpack that has already arrived is not filled up with the usual
  // categories.
  Profile().Inventories.OnBackpackDeserialize(
      {std::make_shared<CategoryInventory>(CategoryRoles().Resource(), 2, 2), nullptr});
  // An empty list must still leave a stash that takes the stone below. The listeners were
  // connected before both lists came, so they have to outlast the exchange.
  Profile().Inventories.OnStashDeserialize({});
  Profile().Inventories.InitializeBackpack();
  EXPECT_EQ(Profile().Inventories.Backpack.size(), 1u);
  Give(backpack, "Wood");
  Give(stash, "Stone");
  EXPECT_EQ(news_.Take(), "carried Wood, stashed Stone");
}

TEST_F(PlayersInventories, AStashWithoutItsBuildingIsHiddenFromSomeQuestionsOnly) {
  PlayerInventories& inventories = Profile().Inventories;
  PlayerResources& resources = Profile().Resources;
  Give(backpack, "Wood", 3);
  Give(stash, "Wood", 4);
  const Item stone = Give(stash, "Stone", 2);
  // Without the building the stash is left out of HasItem, whether asked by ID or by instance, and
  // counts as full even for an empty list of items.
  EXPECT_FALSE(inventories.HasItem("Stone") || inventories.HasItem(stone.get()));
  EXPECT_TRUE(inventories.IsStashFull(*stone) && inventories.IsStashFull(Items{}));
  EXPECT_EQ(resources.GetQuantityByItemID("Wood"), 3);
  EXPECT_EQ(resources.GetQuantityBySubCategory("RawMaterial"), 3);
  // Questions that name the stash outright look into it regardless: 3 carried and 4 stashed make 7
  // wood.
  EXPECT_EQ(inventories.GetItemInBackpackOrStashByID("Stone"), stone);
  EXPECT_EQ(resources.GetResourceQuantityFromBackpackAndStash(Resource("Wood")), 7);

  Place("Stash_1");
  EXPECT_TRUE(inventories.HasItem("Stone") && inventories.HasItem(stone.get()));
  EXPECT_FALSE(inventories.IsStashFull(*stone));
  EXPECT_EQ(resources.GetQuantityByItemID("Wood"), 7);
  // The building brings the stash into the sums: 3 + 4 wood and 2 stone make 9.
  EXPECT_EQ(resources.GetQuantityBySubCategory("RawMaterial"), 9);
}

TEST_F(PlayersInventories, WhatIsEquippedIsFoundInTheBackpackButNotCounted) {
  Profile().Stock.TryAddToEquippedGears("HideCap_01", 1);
  const Item cap = Profile().Inventories.GetEquippedItemByID("HideCap_01");
  ASSERT_TRUE(cap);
  // Lookups by instance and by subcategory include what is worn. The quantity and the category's
  // own inventory leave it out, so a worn cap can't be counted as stock.
  EXPECT_EQ(Profile().Inventories.GetBackpackItemByInstanceID(cap->InstanceID()), cap);
  EXPECT_TRUE(Profile().Inventories.HasItemInBackpackBySubCategory("Head"));
  EXPECT_EQ(Profile().Resources.GetQuantityByItem(*cap), 0);
  EXPECT_FALSE(Profile().Inventories.GetItemFromCategory("Gear", cap->InstanceID()));
}

TEST_F(PlayersInventories, CurrenciesCountOnceAndSumsDoNotOverflow) {
  PlayerResources& resources = Profile().Resources;
  Place("Stash_1");
  Give(backpack, ResourceList("Water:7,Gem:5,Wood:3"));
  // Water is held as a balance, not as items in two places. Adding backpack and stash blindly
  // would give 14.
  EXPECT_EQ(resources.GetResourceQuantityFromBackpackAndStash(Resource("Water")), 7);
  EXPECT_EQ(resources.GetQuantityBySubCategory("WaterCurrency"), 7);
  EXPECT_EQ(resources.GetStashResourceQuantity(CategoryRoles().HardCurrency()), 5);
  EXPECT_EQ(resources.GetCurrencyAmountByCategoryID("Resource"), 12);
  // The currencies give 7 + 5 = 12, and the three wood make it 15.
  EXPECT_EQ(resources.GetQuantityByCategory("Resource"), 15);
  // With the gems at the largest int, the water and wood on top would overflow a plain sum. The
  // total has to stop at that largest value.
  SetGems(std::numeric_limits<int>::max());
  EXPECT_EQ(resources.GetQuantityByCategory("Resource"), std::numeric_limits<int>::max());
}

TEST_F(PlayersInventories, UnknownNamesCountNothingAndSaySo) {
  LogLines log;
  // Each unknown name yields zero and one log line that tells which kind of name was not found.
  EXPECT_EQ(Profile().Resources.GetQuantityByCategory("A") + Profile().Resources.GetQuantityBySubCategory("B") +
                Profile().Resources.GetQuantityByItemID("C"),
            0);
  EXPECT_EQ(log.lines,
            (std::vector<std::string>{"Can not find the category id:[A]", "Can not find the subcategory id:[B]",
                                      "Can not find usableItemData for item ID:[C]"}));
}

TEST_F(PlayersInventories, WhatIsMissingDependsOnWhereThePlayerMayTakeItFrom) {
  PlayerResources& resources = Profile().Resources;
  Give(backpack, ResourceList("Wood:3,Water:6,Fibre:1"));
  Give(stash, ResourceList("Wood:4,Fibre:1"));
  // Stone is asked for with a quantity of 0, so it must not turn up as missing. Hide is not owned
  // at all.
  const ResourceList cost("Wood:10,Stone:0,Water:10,Fibre:2,Hide:1");
  // Both places together hold 7 wood and 2 fibre, so 3 wood are missing and no fibre. The backpack
  // alone lacks 10 - 3 = 7 wood and the stash alone 10 - 4 = 6. Water lacks 4 in each answer,
  // since a currency lies in neither place.
  EXPECT_EQ(resources.GetMissingResources(cost), ResourceList("Wood:3,Water:4,Hide:1"));
  EXPECT_EQ(resources.GetBackpackMissingResources(cost), ResourceList("Wood:7,Water:4,Fibre:1,Hide:1"));
  EXPECT_EQ(resources.GetStashMissingResources(cost), ResourceList("Wood:6,Water:4,Fibre:1,Hide:1"));
  EXPECT_TRUE(resources.HasEnoughResources(ResourceList("Wood:7,Water:6")));
  EXPECT_FALSE(resources.HasEnoughResources(ResourceList("Wood:7,Water:7")));
  EXPECT_FALSE(resources.HasStashEnoughResources(ResourceList("Wood:5")));
}

TEST_F(PlayersInventories, SeveralItemsMayFitEachAloneAndNotTogether) {
  // This leaves one free slot for tools. An axe and wood go to different categories and both fit,
  // while an axe and a pickaxe would need two slots of the same one.
  Give(backpack, "Axe_01", Profile().Inventories.GetBackpackTools()->DefaultMaximumCapacity() - 1);
  EXPECT_FALSE(Profile().Inventories.IsBackpackFull(Items{MakeItem("Axe_01"), MakeItem("Wood")}));
  EXPECT_TRUE(Profile().Inventories.IsBackpackFull(Items{MakeItem("Axe_01"), MakeItem("Pickaxe_01")}));
}

TEST_F(PlayersInventories, AnItemIsCollectedOnce) {
  // Repeats and the empty ID are dropped, within one call as well as across calls, and the order
  // of first collection is kept. The comparison minds upper and lower case.
  Profile().Stock.AddCollectedItems({"Wood", "Stone", "Wood", ""});
  Profile().Stock.AddCollectedItems({"Stone"});
  EXPECT_EQ(Profile().Stock.CollectedItemsIds, (std::vector<std::string>{"Wood", "Stone"}));
  EXPECT_FALSE(Profile().Stock.HasItemBeenCollected("wood"));
}

}  // namespace
