/*
 * Checks what an item yields when it is recycled and which items the player may recycle. The
 * fixture sets fixed output ranges for one weapon, GetRecycleCost picks a point in them by the
 * item's wear, and ItemRecycle takes away that very instance and hands out the yield. Refusals
 * must change neither the stock nor the news.
 */
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/queues/building_queues.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "stock_fixture.h"

using namespace Game;

namespace {

class Recycling : public StockFixture {
 protected:
  // For billhooks: from 2 to 6 wood, and from 2 to 3 stone.
  Recycling() {
    // The ranges are written into the recipe that the profile itself looks up, so the expected
    // amounts don't depend on the game's data.
    RecycleData* recipe = Data().Recipes.GetRecycleData(*MakeItem("Billhook_01"));
    const_cast<std::vector<int>&>(recipe->OutputQtyMin()) = {2, 2};
    const_cast<std::vector<int>&>(recipe->OutputQtyMax()) = {6, 3};
  }
};

TEST_F(Recycling, GivesMoreTheMoreWornTheItemIsAndRoundsHalvesToEven) {
  const Item billhook = MakeItem("Billhook_01");
  EXPECT_EQ(Profile().Stock.GetRecycleCost(*billhook), ResourceList("Wood:2,Stone:2"));
  // Half worn means half way through each range: wood 2 + 4 / 2 = 4, stone 2 + 1 / 2 = 2.5, which
  // rounds to the even 2 and not to 3.
  WearDown(billhook, billhook->MaximumDurability() / 2);
  EXPECT_EQ(Profile().Stock.GetRecycleCost(*billhook), ResourceList("Wood:4,Stone:2"));
  billhook->Break();
  EXPECT_EQ(Profile().Stock.GetRecycleCost(*billhook), ResourceList("Wood:6,Stone:3"));
  // Wood yields nothing, and an empty list converts to false.
  EXPECT_FALSE(Profile().Stock.GetRecycleCost(*MakeItem("Wood")));
}

TEST_F(Recycling, ASecondConfirmationGivesNothing) {
  const Item kept = Give(backpack, "Billhook_01");
  const Item billhook = Give(backpack, "Billhook_01");
  const Item copy = billhook->Clone(-1);
  EXPECT_TRUE(Profile().Stock.ItemRecycle(billhook));
  // After the first call the instance is gone, and a copy of it was never in the backpack. Either
  // one succeeding would raise the wood above 2. The other billhook must not be taken in its
  // stead.
  EXPECT_FALSE(Profile().Stock.ItemRecycle(billhook) || Profile().Stock.ItemRecycle(copy));
  EXPECT_TRUE(Profile().Inventories.HasItem(kept.get()));
  EXPECT_EQ(Owned("Wood"), 2);
  EXPECT_EQ(news_.Take(), "recycled Billhook_01");
}

TEST_F(Recycling, TakesTheVeryWeaponThatIsEquipped) {
  Profile().Stock.TryAddToEquippedWeapons("Billhook_01", 2);
  const Items weapons = Profile().Equipment.GetEquippedItems();
  // The two weapons are alike but for their instance. Recycling the second and comparing instances
  // shows that the choice doesn't go by ID.
  EXPECT_TRUE(Profile().Stock.ItemRecycle(weapons[1]));
  EXPECT_EQ(Profile().Equipment.GetEquippedItems(), Items{weapons[0]});
}

TEST_F(Recycling, WhatThePlayerCannotReachStays) {
  const auto queue = std::make_shared<RapairQueue>(nullptr, 1, 1);
  queue->TryAdd(MakeItem("Billhook_01"));
  Give(backpack, "Billhook_01");
  // Refused in turn are an item in a repair queue, one in a stash without its building, and null.
  // The two billhooks still owned are those in the backpack and the stash.
  EXPECT_FALSE(Profile().Stock.ItemRecycle(queue->GetFirstItem()));
  EXPECT_FALSE(Profile().Stock.ItemRecycle(Give(stash, "Billhook_01")));
  EXPECT_FALSE(Profile().Stock.ItemRecycle(nullptr));
  EXPECT_EQ(Owned("Billhook_01"), 2);
  EXPECT_EQ(Owned("Wood"), 0);
  EXPECT_EQ(news_.Take(), "");
}

TEST_F(Recycling, WhatFindsNoRoomGoesToTheInbox) {
  FillUp(Profile().Inventories.GetBackpackResources(), "Fibre");
  EXPECT_TRUE(Profile().Stock.ItemRecycle(Give(backpack, "Billhook_01")));
  // An unworn billhook yields 2 wood and 2 stone. Fibre fills the resource slots but leaves room
  // for the weapon itself.
  EXPECT_EQ(InInbox("Wood") + InInbox("Stone"), 4);
}

}  // namespace
