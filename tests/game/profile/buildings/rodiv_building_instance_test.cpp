/*
 * Checks the station that recovers a load of items under a single timer. Items gathered in
 * PreRecoveryInventory are locked in by StartRecovery, and TimerComplete hands them to the
 * player's inventories once the time is over, reporting false as long as something is left to wait
 * for. The tests also follow the load through saving, upgrading and a lack of room.
 */
#include "game/profile/buildings/rodiv_building_instance.h"

#include "game/profile/buildings/player_homebase.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_inventories.h"
#include "working_buildings_fixture.h"

namespace Game {
namespace {

// A billhook takes 5 minutes to recover, a unit of wood 2 s.
class Recovery : public WorkingBuildingsFixture {
 protected:
  Recovery() {
    Build("RecoveryStation_1");
    Station().PreRecoveryInventory->TryAdd(MakeItem("Billhook_01"));
    Station().PreRecoveryInventory->TryAdd(MakeItem("Wood", 30));
  }
  // Fetched from the homebase on each call, so that it also finds the station created by a reload.
  static RodivBuildingInstance& Station() {
    return static_cast<RodivBuildingInstance&>(*Profile().Homebase.Buildings.at(0));
  }
};

TEST_F(Recovery, TakesTheTimeOfAllItemsAndGoesOnAfterALoad) {
  ASSERT_TRUE(Station().StartRecovery());
  // 300 s for the billhook and 30 x 2 = 60 s for the wood.
  EXPECT_EQ(Station().RecoveryTimer->DurationSec, 360);
  EXPECT_FALSE(Station().CharacterOnSiteVisible());

  SaveAndReload();
  EXPECT_EQ(Station().PreRecoveryInventory, Station().rodivInventory);
  EXPECT_FALSE(Station().StartRecovery());
  PassSeconds(359);
  EXPECT_FALSE(Station().TimerComplete(0));
  PassSeconds(1);
  EXPECT_TRUE(Station().TimerComplete(0));
  EXPECT_EQ(Heard(), (Lines{"recovering Billhook_01", "recovering Wood", "collected Billhook_01", "collected Wood"}));
  EXPECT_EQ(Owned("Wood"), 30);
  EXPECT_FALSE(Profile().Inventories.GetBackpackWeapons()->GetItemByID("Billhook_01")->Timer());
  EXPECT_FALSE(Station().buildingIsInUse());
  EXPECT_TRUE(Station().CharacterOnSiteVisible());
  EXPECT_TRUE(Station().PreRecoveryInventory->IsEmpty());
  EXPECT_FALSE(Station().StartRecovery());
}

TEST_F(Recovery, QuestsShortenIt) {
  Station().OverrideTimerByItem = 1;
  EXPECT_EQ(Station().GetTimer(*MakeItem("Wood", 30))->DurationSec, 30);
  // The global override wins over the one by item, which is still set, and fixes the time of the
  // whole load.
  Station().OverrideGlobalTimer = 5;
  ASSERT_TRUE(Station().StartRecovery());
  EXPECT_EQ(Station().RecoveryTimer->DurationSec, 5);
}

TEST_F(Recovery, WhatFindsNoRoomWaitsForALaterTry) {
  size_t announced = 0;
  Station().ItemRecovered.Subscribe(*this, [&](Items items) { announced += items.size(); });
  FillBackpackWith("Longbow_01");
  ASSERT_TRUE(Station().StartRecovery());
  Station().FinishTimer();
  // The wood has moved to the backpack, but the billhook finds no place, so the recovery stays
  // open.
  EXPECT_FALSE(Station().TimerComplete(0));
  EXPECT_EQ(Owned("Wood"), 30);
  EXPECT_TRUE(Station().IsRecoveryComplete());
  EXPECT_EQ(announced, 0u);

  Build("Stash_1");
  EXPECT_TRUE(Station().TimerComplete(0));
  // Still 30: the second try does not hand out the wood again. ItemRecovered is held back until
  // everything has a place and then reports both items.
  EXPECT_EQ(Owned("Wood"), 30);
  EXPECT_EQ(Owned("Billhook_01"), 1);
  EXPECT_EQ(announced, 2u);
}

TEST_F(Recovery, WhatWasGatheredStaysThroughAnUpgrade) {
  Station().ApplyUpgrade(Station().Data(), std::nullopt);
  EXPECT_EQ(Station().PreRecoveryInventory->CurrentCapacity(), 2);
}

TEST_F(Recovery, WhatWasOnlyGatheredIsLostAgainAfterALoad) {
  Profile().Inventories.lostInventory->TryAdd(MakeItem("Stone", 2));
  // Saved and reloaded in two steps, to show that the gathered items move to the lost inventory on
  // loading, beside the stone already there.
  Profile().Save.SaveToStorage();
  EXPECT_EQ(Profile().Inventories.lostInventory->CurrentCapacity(), 1) << "saving moves nothing";
  Reload();
  EXPECT_TRUE(Station().PreRecoveryInventory->IsEmpty());
  for (const auto& [id, quantity] : {std::pair("Stone", 2), {"Billhook_01", 1}, {"Wood", 30}}) {
    EXPECT_EQ(Profile().Inventories.lostInventory->GetQuantityOfType(*MakeItem(id)), quantity) << id;
  }
}

TEST_F(Recovery, ASavedTimerWithoutItemsIsDropped) {
  // Set directly, without StartRecovery, so no items are under recovery. Loading has to drop such
  // a timer, or the station would stay in use with nothing to hand out.
  Station().RecoveryTimer = TimerInstance();
  SaveAndReload();
  EXPECT_FALSE(Station().buildingIsInUse());
}

}  // namespace
}  // namespace Game
