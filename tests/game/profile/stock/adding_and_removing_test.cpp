/*
 * Puts items into the backpack, the stash and the inbox, takes them out again and checks what
 * moved and what was answered. Calls that try to add answer with what found no room, calls that
 * try to pay with what is still owed, so an empty answer means that everything went through.
 * Whether a building such as the stash stands changes the result, so the order of Place and the
 * calls counts. Further tests cover purchases, and items that are dropped or destroyed.
 */
#include "engine/online/backend/records.h"
#include "game/data/tables/price_tables.h"
#include "game/items/slot_inventory/inventory_instance.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/backend_balances.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/profile/stock/unexpected_inventory_type.h"
#include "log_lines.h"
#include "stock_fixture.h"

using namespace Game;

namespace {

class Adding : public StockFixture {
 protected:
  // Filling first makes the room exact: whatever the capacity, just that many units of Wood fit in
  // afterwards.
  static void LeaveRoomForWood(const PlayerInventories::InventoryPointer& inventory, int units) {
    FillUp(inventory, "Wood");
    inventory->TryRemoveItem(*Record("Wood"), units);
  }
};

TEST_F(Adding, FillsTheBackpackThenTheStashAndAnswersTheRest) {
  LeaveRoomForWood(Profile().Inventories.GetBackpackResources(), 20);
  LeaveRoomForWood(Profile().Inventories.GetStashResources(), 5);
  const int stashed = Stashed("Wood");
  // The backpack takes 20 of the 30. The stash has room for 5 but is not built yet, so 10 come
  // back.
  EXPECT_EQ(UnitsOf("Wood", Profile().Stock.TryAddItemIntoBackpackAndStash(Record("Wood"), 30)), 10);
  EXPECT_EQ(Stashed("Wood"), stashed);

  Place("Stash_1");
  Profile().Save.ProfileChanged = false;
  // The backpack is full from the call above, so the stash takes 5 of the 130.
  EXPECT_EQ(UnitsOf("Wood", Profile().Stock.TryAddItemIntoBackpackAndStash(ResourceList("Wood:130"))), 125);
  EXPECT_EQ(Stashed("Wood"), stashed + 5);
  EXPECT_TRUE(Profile().Save.ProfileChanged);
}

TEST_F(Adding, EveryUnitOfWhatDoesNotStackArrives) {
  const int slots = Profile().Inventories.GetBackpackTools()->DefaultMaximumCapacity();
  LootList loot;
  // Each axe needs a slot of its own, so two are left over. They go to the inbox, and Deliver
  // answers false although nothing is lost.
  loot.AddItem(Record("Axe_01"), slots + 2);
  EXPECT_FALSE(Profile().Stock.Deliver(CreateItems(loot)));
  EXPECT_EQ(Carried("Axe_01"), slots);
  EXPECT_EQ(InInbox("Axe_01"), 2);
}

TEST_F(Adding, WhatNoInventoryTakesComesBackButForAnOpenedBox) {
  Profile().Inventories.ResetAllInventory();
  Profile().Inventories.UseStashBuilding = false;
  // One of the two comes back. The chest does not, as the call below shows, so it is the radio.
  EXPECT_EQ(
      Profile().Stock.TryAddItemIntoBackpackAndStash(Items{MakeItem("SilentRadio"), MakeItem("HuntersChest")}).size(),
      1u);
  EXPECT_TRUE(Profile().Stock.AddItemInStash(MakeItem("HuntersChest")).empty());
}

TEST_F(Adding, CurrenciesFillWhatTheBuildingsStoreWithoutAStash) {
  // The stash is named as the target, but without a well nothing stores water and all 5 come back.
  EXPECT_EQ(UnitsOf("Water", Profile().Stock.TryAddItem(stash, Record("Water"), 5)), 5);
  Place("Well_1");
  Place("Well_1");
  // Two wells of the same kind add up. Of capacity + 20, the 20 come back, and what is stored
  // takes no slot in the backpack or the stash.
  const int capacity = 2 * Plan("Well_1")->ResourceCapacity().ValueOr(Record("Water")->SubCategory(), 0);
  EXPECT_EQ(UnitsOf("Water", Profile().Stock.TryAddItem(stash, Record("Water"), capacity + 20)), 20);
  EXPECT_EQ(Owned("Water"), capacity);
  EXPECT_EQ(Carried("Water") + Stashed("Water"), 0);
  EXPECT_TRUE(Profile().Stock.TryAddItem(backpack, ResourceList("Gem:5000000,CircleToken:5000000")).empty());
  EXPECT_EQ(Gems(), 5000000);
}

TEST_F(Adding, APurchaseOnTheBackendIsAResourceOrAnItemOfTheFirstLevel) {
  EXPECT_TRUE(Profile().Stock.RedeemPurchase({.ItemId = "Wood"}));
  EXPECT_TRUE(Profile().Stock.RedeemPurchase({.ItemId = "Longbow", .ItemInstanceId = "bought", .ItemClass = "Weapon"}));
  // The ID is that of a weapon but the class says resource, so the two don't match and the
  // purchase is refused.
  EXPECT_FALSE(Profile().Stock.RedeemPurchase({.ItemId = "Longbow", .ItemClass = "Resource"}));
  EXPECT_FALSE(Profile().Stock.RedeemPurchase({.ItemId = "Water"}));  // nothing stores it
  EXPECT_EQ(Owned("Wood"), 1);
  // The purchase names no level and becomes Longbow_01, which keeps the instance ID that came with
  // it.
  EXPECT_EQ(Profile().Inventories.GetBackpackItemByID("Longbow_01")->ItemInstanceID, "bought");
}

TEST_F(Adding, AFullOfferRefuses) {
  Profile().Inventories.InitTransformInventory();
  EXPECT_TRUE(Profile().Stock.TryAddItem(InventoryType::transform, MakeItem("Wood")).empty());
  // Wood already fills the offer. Stone comes back and does not replace it.
  EXPECT_EQ(Profile().Stock.TryAddItem(InventoryType::transform, MakeItem("Stone")).size(), 1u);
  EXPECT_EQ(Profile().Inventories.TransformInventory->GetQuantity("Wood"), 1);
}

TEST_F(Adding, OtherInventoriesAreNotTheProfiles) {
  Profile().Save.ProfileChanged = false;
  // The type has to be refused before the profile is marked as changed.
  EXPECT_THROW(Profile().Stock.TryAddItem(InventoryType::player, MakeItem("Wood")), UnexpectedInventoryType);
  EXPECT_THROW(Profile().Stock.TryRemoveItem(InventoryType::chest, MakeItem("Wood")), UnexpectedInventoryType);
  EXPECT_FALSE(Profile().Save.ProfileChanged);
}

using Paying = StockFixture;

TEST_F(Paying, TakesFromTheBackpackFirstThenFromTheStashBuiltOrNot) {
  struct Case {
    int carried, stashed, price, carriedAfter, stashedAfter, unpaid;
  };
  // The first case takes 3 from the backpack and 7 from the stash, which keeps 3. With 3 and 4
  // against a price of 10, all 7 are taken and 3 stay owed: a payment that falls short is not
  // undone. Prices of 0 and -1 take nothing.
  for (const Case& one :
       {Case{3, 10, 10, 0, 3, 0}, Case{60, 10, 55, 5, 10, 0}, Case{0, 120, 110, 0, 10, 0}, Case{3, 4, 10, 0, 0, 3},
        Case{0, 0, 2, 0, 0, 2}, Case{3, 4, 0, 3, 4, 0}, Case{3, 4, -1, 3, 4, 0}}) {
    SCOPED_TRACE(one.price);
    // The cases share one profile, so what the last one left has to go.
    Profile().Inventories.GetBackpackResources()->Empty();
    Profile().Inventories.GetStashResources()->Empty();
    if (one.carried > 0) Give(backpack, "Wood", one.carried);
    if (one.stashed > 0) Give(stash, "Wood", one.stashed);
    const Item unpaid = Profile().Stock.TryRemoveItemFromBackpackAndStash(Resource("Wood"), one.price);
    EXPECT_EQ(unpaid ? unpaid->Quantity() : 0, one.unpaid);
    EXPECT_EQ(Carried("Wood"), one.carriedAfter);
    EXPECT_EQ(Stashed("Wood"), one.stashedAfter);
  }
}

TEST_F(Paying, WithAStackOfTheStashLeavesTheBackpacksSlotOfThatNumberAlone) {
  Give(backpack, "Stone", 9);
  Give(backpack, "Wood", 2);
  // The stack in the stash is itself the price of 5: 2 come from the backpack and 3 from the
  // stash. Stone went into the backpack first, so a removal by the stack's slot number could hit
  // it.
  EXPECT_FALSE(Profile().Stock.TryRemoveItemFromBackpackAndStash(Give(stash, "Wood", 5)));
  EXPECT_EQ(Carried("Stone"), 9);
  EXPECT_EQ(Stashed("Wood"), 2);
}

TEST_F(Paying, ListenersCannotSpendAPartOfThePrice) {
  Give(backpack, ResourceList("Wood:5,Stone:5"));
  int stoneSeen = -1;
  // The last Wood is used up and calls the listener, which already finds 1 Stone of 5. The whole
  // price is therefore taken before anybody hears of it; -1 would mean that nobody was called.
  Profile().Inventories.GetBackpackResources()->onItemDestroyed.Subscribe(news_,
                                                                          [&](Item) { stoneSeen = Carried("Stone"); });
  Profile().Stock.TryRemoveItemFromBackpackAndStash(ResourceList("Wood:5,Stone:4"));
  EXPECT_EQ(stoneSeen, 1);
}

TEST_F(Paying, OnlyCurrenciesLeaveAStashThatIsNotBuiltByName) {
  Give(stash, ResourceList("Wood:5,Water:5"));
  // False does not mean that nothing was taken: the Wood stays, but the Water goes from 5 to 3.
  EXPECT_FALSE(Profile().Stock.RemoveItemFromStash(ResourceList("Wood:2,Water:2")));
  EXPECT_EQ(Owned("Wood"), 5);
  EXPECT_EQ(Owned("Water"), 3);
  EXPECT_FALSE(Profile().Stock.RemoveItemFromStash(Resource("Food"), 1));
}

TEST_F(Paying, SeveralOfWhatDoesNotStackAreAllTaken) {
  Give(backpack, "Axe_01", 3);
  // The axes lie in separate slots, so the removal has to go on after the first one.
  EXPECT_TRUE(Profile().Stock.RemoveItemFromBackpack("Axe_01", 2));
  EXPECT_EQ(Owned("Axe_01"), 1);
  EXPECT_FALSE(Profile().Stock.RemoveItemFromBackpack("Nothing", 2));
}

TEST_F(Paying, CurrenciesHaveTags) {
  const auto tag = [](const char* id) { return GetCurrencyTag(Record(id)->ItemType(), Record(id)->SubCategory()); };
  // The tags are joined in the order of the calls: HC, FC, SC and SC, so Food and Water share one.
  EXPECT_EQ(tag("Gem") + tag("CircleToken") + tag("Food") + tag("Water"), "HCFCSCSC");
  EXPECT_THROW(tag("Wood"), std::out_of_range);
}

using Discarding = StockFixture;

TEST_F(Discarding, OnlyWhatLiesInTheBackpackCanBeDroppedButAnythingDestroyed) {
  Profile().Stock.onBackpackDropItem.Subscribe(news_, [this](Item item) { news_.Note("left " + item->ID()); });
  Profile().Stock.onBackpackDestroyItem.Subscribe(news_, [this](Item item) { news_.Note("broke " + item->ID()); });
  const Item carried = Give(backpack, "Wood", 5);
  const Item stashed = Give(stash, "Wood", 7);
  const Item radio = Give(backpack, "SilentRadio");
  EXPECT_FALSE(Profile().Stock.BackpackDrop(stashed));
  // The radio can be neither dropped nor destroyed, so 5 + 7 + 1 = 13 units are still owned.
  EXPECT_FALSE(Profile().Stock.BackpackDrop(radio) || Profile().Stock.BackpackDestroy(radio));
  EXPECT_EQ(Owned("Wood") + Owned("SilentRadio"), 13);

  EXPECT_TRUE(Profile().Stock.BackpackDrop(carried) && Profile().Stock.BackpackDestroy(stashed));
  // A second try finds neither item and answers false, and the news below show one event for each.
  EXPECT_FALSE(Profile().Stock.BackpackDrop(carried) || Profile().Stock.BackpackDestroy(stashed));
  EXPECT_EQ(Owned("Wood"), 0);
  EXPECT_EQ(news_.Take(), "left Wood, broke Wood");
}

using Buying = StockFixture;

TEST_F(Buying, MissingResourcesCostTheirPriceAndNoneAreLost) {
  const ResourceList missing("Wood:40,Stone:20");
  const int price = Data().Prices.GetMissingResourcesCost(missing);
  // One gem too few buys nothing, not even a part.
  SetGems(price - 1);
  EXPECT_EQ(Await(Profile().Stock.BuyMissingResourcesTask({}, missing)).Status, NotEnoughHardCurrency);
  EXPECT_EQ(Owned("Wood"), 0);

  // Enough for exactly two purchases. The gems end at 0, so the way through the inbox costs
  // nothing extra.
  SetGems(2 * price);
  EXPECT_EQ(Await(Profile().Stock.BuyMissingResourcesTask({}, missing)).Status, Success);
  EXPECT_TRUE(Profile().Resources.HasEnoughResources(missing)) << "before the stash is built, too";
  Place("Stash_1");
  // Far more than fits, so no room is left for Stone and the next 20 have to go to the inbox.
  Profile().Stock.TryAddItem(InventoryType::stash, Record("Stone"), 100'000);
  const int wood = Stashed("Wood");
  EXPECT_EQ(Await(Profile().Stock.BuyMissingResourcesTask({}, missing)).Status, Success);
  EXPECT_EQ(InInbox("Stone"), 20);
  // How the 40 Wood are split depends on the room that is left, so the sum is checked.
  EXPECT_EQ(Stashed("Wood") + InInbox("Wood"), wood + 40);
  EXPECT_EQ(Gems(), 0);
}

}  // namespace
