/*
 * Checks what a player can do with buildings: create, place, upgrade, skip the wait, reveal and
 * look them up. The helpers of the fixture wait for a task of PlayerConstruction and return its
 * response or just the status, and the tests then compare the homebase, the gems, the goods and
 * the news. Most rules hang on the order of steps: a building is paid, takes its time, and is then
 * revealed, and until then it can keep the builders from other work.
 */
#include "game/core/owned_things.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/price_tables.h"
#include "game/profile/buildings/building_screens.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/operations/responses.h"
#include "stock_fixture.h"

using namespace Game;

namespace {

// Stands in for the screens and for the object of a building, and counts the calls that reach it.
struct BuildingScreensStandIn : Engine::Component, IBuildingScreens, IBuildingVisuals {
  void ShowBuildingRevealed(const Building&) override { ++Reveals; }
  void CloseRecoveryMenu() override { ++Closings; }
  int Reveals = 0;
  int Closings = 0;
};

class BuildingOperations : public StockFixture {
 protected:
  BuildingOperations() { SetGems(1000); }

  // Each in a place of its own, paid with its recipe.
  CraftHomebaseItemInstanceResponse Build(const char* id, bool instant = false) {
    // An instant building is paid with gems instead, so it gets no goods here.
    if (!instant) Give(backpack, Plan(id)->Recipe());
    // The column moves on by 10 with each call, even a refused one, so that no test fails on a
    // taken cell by accident.
    return Await(Profile().Construction.CreateBuildingTask({}, Plan(id), {nextColumn_ += 10, 0}, 0, instant));
  }
  static ResponseStatus Upgrade(const Building& building, bool instant = false, bool force = false) {
    return Await(Profile().Construction.UpgradeBuildingTask({}, building, instant, force)).Status;
  }
  static ResponseStatus Skip(const Building& building) {
    return Await(Profile().Construction.SkipBuildingUpgradeTask({}, building)).Status;
  }
  static ResponseStatus Reveal(const Building& building) {
    return Await(Profile().Construction.RevealBuildingTask({}, building)).Status;
  }
  // An id that is listed twice does not pass as new.
  static bool IsNew(const char* id) { return std::ranges::count(Profile().Crafting.NewCraftingItemsIDs, id) == 1; }

  BuildingScreensStandIn& screens_ = global_->Add<BuildingScreensStandIn>();
  int nextColumn_ = 0;
};

TEST_F(BuildingOperations, TheFirstHeadquartersOpenTheGame) {
  // Without headquarters even an instant building is refused, and the gems and the news checked
  // below show that the attempt left no mark.
  EXPECT_EQ(Build("Well_1", true).Status, HQLevelTooLow);
  const Building headquarters = Build("Headquarters_1", /*instant=*/true).HomebaseItemInstance;
  EXPECT_EQ(Profile().Homebase.HQ, headquarters);
  EXPECT_EQ(Gems(), 1000 - Plan("Headquarters_1")->InstantCost());
  // Instant headquarters are revealed on their own, and that news comes before the news of the
  // building.
  EXPECT_EQ(news_.Take(), "revealed Headquarters_1, built Headquarters_1");
  EXPECT_EQ(Build("Headquarters_1", true).Status, BuildingLimitReached);

  // The reveal is what puts the buildings of this level on the list of new things.
  Reveal(headquarters);
  EXPECT_TRUE(IsNew("Well_1"));
  EXPECT_EQ(Await(Profile().Crafting.ConfirmNewCraftItemSeenTask({}, "Well_1")).Status, Success);
  EXPECT_FALSE(IsNew("Well_1"));

  // Both the level and the storage limits have to be there again after loading, with nothing built
  // in between.
  SaveAndReload();
  EXPECT_EQ(PlayerFacts().HQLevel(), 1);
  EXPECT_EQ(Profile().Homebase.StorageLimits.GetLimitsBySubCategory(CategoryRoles().FoodCurrency()),
            PlayerFacts().GetStorageCapacity(CategoryRoles().FoodCurrency()));
}

TEST_F(BuildingOperations, ABuildingHoldsTheBuildersUntilItIsRevealed) {
  PlayerHomebase& homebase = Profile().Homebase;
  Place("Headquarters_1");
  const Building well = Build("Well_1").HomebaseItemInstance;
  // Ties the well to the global object, which is why the lookup of its game object below returns
  // global_.
  well->SetBuidlingObject(&screens_);
  // The recipe that Build() put into the backpack has been used up.
  EXPECT_TRUE(Profile().Equipment.GetNonEquippedItems().empty());
  // An unrevealed building blocks the next one even when that would be instant. The wall below is
  // exempt, and is revealed from the start.
  EXPECT_EQ(Build("Garden_1", true).Status, BuildingNotRevealed);
  EXPECT_TRUE(Build("Wall_1").HomebaseItemInstance->Revealed());
  EXPECT_EQ(Await(Profile().Construction.ResetBuildersTimersTask({})).Status, NoBuildersTimerToReset);

  // Before this time has passed there is nothing to reset. Afterwards the builders are free
  // although the well is still unrevealed, and the reset ends that: the check names the unrevealed
  // well again.
  PassSeconds(Plan("Well_1")->CraftingTime());
  EXPECT_EQ(homebase.ValidateBuildersStatus(), Success);
  EXPECT_EQ(Await(Profile().Construction.ResetBuildersTimersTask({})).Status, Success);
  EXPECT_EQ(homebase.ValidateBuildersStatus(), BuildingNotRevealed);
  EXPECT_EQ(homebase.GetFirstBuildingToRevealBySubCategory("Well"), well);

  EXPECT_EQ(Reveal(well), Success);
  EXPECT_EQ(homebase.ValidateBuildersStatus(), Success);
  EXPECT_EQ(homebase.GetFirstBuildingBeingReveal("Well_1"), well);
  // Production does not start from zero: right after the reveal there is already some water to
  // collect.
  EXPECT_GT(well->ProductionResourcesInstance()->GetAmountOfResourceProduced(Resource("Water")), 0);
  EXPECT_EQ(homebase.GetFirstFacilityOfSubCategoryGameObject("Well"), global_.Get());
  EXPECT_EQ(screens_.Reveals, 1);
  // Neither the reset nor the reveal costs gems.
  EXPECT_EQ(Gems(), 1000);
}

TEST_F(BuildingOperations, WhatTheCheckCountedInAStashThatIsNotBuiltIsPaid) {
  Place("Headquarters_1");
  EXPECT_EQ(Profile().Construction.ValidateCreateBuilding(Plan("Stash_1"), {0, 0}, 0, false), NotEnoughResources);
  // No stash has been built, yet goods in it count for the check, so the payment has to take them
  // from there as well. Otherwise the mailbox would be free and the wood would remain.
  Give(stash, Plan("Mailbox_1")->Recipe());
  const auto created = Await(Profile().Construction.CreateBuildingRequest({}, "Mailbox_1", {0, 0}, 0, false, "mine"));
  // An instance ID passed by the caller is kept, not replaced by a new one.
  EXPECT_EQ(created.InstanceID, "mine");
  EXPECT_EQ(created.Time, ServerClock::GetServerTime());
  EXPECT_EQ(Owned("Wood"), 0);
}

TEST_F(BuildingOperations, LimitsHoldEvenWhenLevelsDoNot) {
  Place("Headquarters_1");
  // Lifts the demand for a headquarters level, but not the limit on how many caravans may stand.
  Cheats().DebugUnlockAllBuildableBuildings = true;
  EXPECT_EQ(Build("Caravan_1", true).Status, Success);
  const auto refused = Build("Caravan_1", true);
  EXPECT_EQ(refused.Status, BuildingLimitReached);
  EXPECT_FALSE(refused.HomebaseItemInstance);
  // The same plan passes once the last argument is true, so that argument is the way past the
  // limit.
  EXPECT_EQ(Await(Profile().Construction.CreateBuildingTask({}, Plan("Caravan_1"), {50, 50}, 0, true, "", true)).Status,
            Success);
  EXPECT_EQ(Await(Profile().Construction.CreateBuildingRequest({}, "Wood", {70, 70}, 0, true)).Status, InvalidBuilding);
}

TEST_F(BuildingOperations, OnlyOtherBuildingsOfTheSameLayerAreInTheWay) {
  PlayerConstruction& construction = Profile().Construction;
  const Building well = Place("Well_1");
  const Building mailbox = Place("Mailbox_1");
  // One cell down and to the left of the well, so that a building placed here overlaps it.
  const Engine::Vector2 corner = well->GridPosition - Engine::Vector2(1, 1);
  EXPECT_EQ(construction.ValidatePlacement(Plan("Mailbox_1"), corner, 0), CellInUse);
  EXPECT_EQ(construction.ValidatePlacement(mailbox, corner, 0), CellInUse);
  // A building is never in its own way, so it can be moved by a single cell.
  EXPECT_EQ(construction.ValidatePlacement(well, corner, 0), Success);
  EXPECT_EQ(construction.ValidatePlacement(Plan("Wall_1"), corner, 0), Success);
  // Overlap is a matter of cells alone. The wall does overlap the well, but it may stand there
  // because it belongs to another layer.
  EXPECT_TRUE(construction.IsOverlapping(well, Plan("Wall_1"), corner, 0));
  EXPECT_EQ(construction.ValidatePlacement(Building(), corner, 0), InvalidBuilding);

  // Fills x = 0 for y from 0 to 4. The next slot offered is (1, 0), so the search turns to the
  // next column after these five rows.
  for (int y = 0; y < 5; ++y) Place("Pillar_1")->GridPosition = {0, y};
  EXPECT_EQ(Profile().Homebase.GetFirstEmptyBuildingSlot(), Engine::Vector2(1, 0));
}

TEST_F(BuildingOperations, AnUpgradeCountsOnceItsWaitIsSkipped) {
  const Building headquarters = Place("Headquarters_1");
  const int water = PlayerFacts().GetStorageCapacity(CategoryRoles().WaterCurrency());
  // Without a running timer there is nothing to skip, whatever the player can pay.
  EXPECT_EQ(Skip(headquarters), SkipWithoutTimer);
  EXPECT_EQ(Upgrade(headquarters), NotEnoughResources);
  Give(backpack, Plan("Headquarters_2")->Recipe());
  EXPECT_EQ(Upgrade(headquarters), Success);
  EXPECT_EQ(Owned("Wood") + Owned("Food"), 0);
  EXPECT_TRUE(headquarters->UpgradeNeedClientConfirmation() && !headquarters->Revealed());
  // The building itself already carries level 2, as the next line shows, but the facts about the
  // player stay at level 1 until the wait is over. Code that asks for the level must choose the
  // right one of the two.
  EXPECT_EQ(PlayerFacts().HQLevel(), 1);
  EXPECT_TRUE(Profile().Homebase.HasBuildingAtLevel("Headquarters", 2));
  EXPECT_EQ(PlayerFacts().GetStorageCapacity(CategoryRoles().WaterCurrency()), water);

  // The price depends on the time that is left, so it is worked out at the current server time.
  // One gem less is refused, the exact sum is accepted and leaves 0.
  const int price = SkipPrice(headquarters->Timer(), ServerClock::GetServerTime());
  SetGems(price - 1);
  EXPECT_EQ(Skip(headquarters), NotEnoughHardCurrency);
  SetGems(price);
  EXPECT_EQ(Skip(headquarters), Success);
  EXPECT_EQ(Gems(), 0);
  EXPECT_EQ(PlayerFacts().HQLevel(), 2);
  EXPECT_GT(PlayerFacts().GetStorageCapacity(CategoryRoles().WaterCurrency()), water);
  // Skipping ends the wait, not the reveal, so the builders remain held.
  EXPECT_EQ(Profile().Homebase.ValidateBuildersStatus(), BuildingNotRevealed);
  EXPECT_EQ(news_.Take(), Engine::Format("upgraded Headquarters_2, skipped Upgrading for {0}", price));

  EXPECT_EQ(Await(Profile().Construction.ConfirmBuildingUpgradesTask({}, headquarters)).Status, Success);
  EXPECT_TRUE(headquarters->UserCheckedUpgrades);
}

TEST_F(BuildingOperations, TheLevelThatAWallIsOnItsWayToIsNotSoldAgain) {
  Place("Headquarters_2");
  const Building wall = Place("Wall_1");
  // Puts the wall on its way to level 2 directly, with 60 seconds to go. An instant upgrade must
  // not sell that level a second time.
  wall->ApplyUpgrade(Plan("Wall_2"), CreateTimer(TimerType::Upgrading, 60, false));
  EXPECT_EQ(Upgrade(wall, /*instant=*/true), BuildersAreBusy);
}

TEST_F(BuildingOperations, ForceUpgradesWithoutAsking) {
  const Building well = Place("Well_1");
  // Forcing the task does not lift the demand for a headquarters level, and none stand here.
  // Force_UpgradeBuilding below asks for nothing.
  EXPECT_EQ(Upgrade(well, /*instant=*/true, /*force=*/true), HQLevelTooLow);
  Profile().Construction.Force_UpgradeBuilding(well, true);
  EXPECT_EQ(well->Level(), 2);

  Reveal(well);
  // Jumps from level 2 to the given plan. The well stays revealed and needs no confirmation, but
  // its upgrade is not instant and so keeps the builders busy.
  Profile().Construction.Force_UpgradeBuilding(well, false, Plan("Well_5"));
  EXPECT_TRUE(well->Revealed() && well->Level() == 5 && !well->UpgradeNeedClientConfirmation());
  EXPECT_EQ(Profile().Homebase.ValidateBuildersStatus(), BuildersAreBusy);
}

TEST_F(BuildingOperations, WhatIsNotThereChangesNothing) {
  const Building mailbox = Place("Mailbox_1");
  // Created without being added to the homebase, unlike the mailbox, which stands there.
  const Building stranger = HomebaseItemInstance::Create(*Plan("Well_1"));
  EXPECT_EQ(Upgrade(mailbox), InvalidBuilding);
  EXPECT_EQ(Upgrade(stranger), InvalidBuilding);
  EXPECT_EQ(Reveal(stranger), InvalidBuilding);
  EXPECT_EQ(Skip(stranger), InvalidBuilding);
  // With force the same refusal comes back as Exception instead of InvalidBuilding.
  EXPECT_EQ(Upgrade(mailbox, true, /*force=*/true), Exception);
  EXPECT_EQ(Upgrade(stranger, true, /*force=*/true), Exception);
  EXPECT_EQ(Await(Profile().Construction.ConfirmBuildingUpgradesTask({}, stranger)).Status, Exception);
  EXPECT_EQ(Await(Profile().Construction.SkipRecoveryTask({}, mailbox)).Status, Exception);
  // Returns no status to check, so the unchanged gems and the empty news at the end have to show
  // that nothing happened.
  Profile().Construction.Force_UpgradeBuilding(mailbox, true);
  // A production timer is not a wait that this skip may end, even though it is running.
  mailbox->SetTimer(CreateTimer(TimerType::Producing, 600, false));
  EXPECT_EQ(Skip(mailbox), InvalidBuilding);
  EXPECT_TRUE(mailbox->Revealed());
  EXPECT_EQ(Gems(), 1000);
  EXPECT_EQ(news_.Take(), "");
}

TEST_F(BuildingOperations, ASkippedRecoveryGivesTheItemsBack) {
  const auto station = std::dynamic_pointer_cast<RodivBuildingInstance>(Place("RecoveryStation_1"));
  station->PreRecoveryInventory->TryAdd(MakeItem("Wood", 5));
  // Fixes the length of the recovery at 3600 seconds, the same number from which the price is
  // worked out.
  station->OverrideGlobalTimer = 3600;
  ASSERT_TRUE(station->StartRecovery());
  const int price = Data().Prices.SkipTimerHCCost(3600);
  SetGems(price - 1);
  EXPECT_EQ(Await(Profile().Construction.SkipRecoveryTask({}, station)).Status, NotEnoughHardCurrency);
  SetGems(price + 1);
  // A second tap also succeeds and closes the menu again, but must neither charge nor give twice:
  // price + 1 gems leave 1, and the 5 pieces of wood arrive once.
  for (int tap = 0; tap < 2; ++tap) {
    EXPECT_EQ(Await(Profile().Construction.SkipRecoveryTask({}, station)).Status, Success);
  }
  EXPECT_EQ(Gems(), 1);
  EXPECT_EQ(Carried("Wood"), 5);
  EXPECT_EQ(screens_.Closings, 2);
}

TEST_F(BuildingOperations, AreFoundByWhatTheyHold) {
  PlayerHomebase& homebase = Profile().Homebase;
  const Building sawpit = Place("Sawpit_1");
  const Building furnace = Place("Furnace_2");
  CategoryData* resources = CategoryRoles().Resource();
  // Both buildings transform resources. Without a subcategory the one placed first is found.
  EXPECT_EQ(homebase.GetBuildingByInventory(InventoryType::transform, resources), sawpit);
  EXPECT_EQ(homebase.GetBuildingByInventory(InventoryType::transform, resources, furnace->SubCategory()), furnace);
  EXPECT_FALSE(homebase.GetBuildingByInventory(InventoryType::transform, CategoryRoles().Weapon()));
  EXPECT_EQ(homebase.GetBuildingsByInventory(InventoryType::transform), (std::vector{sawpit, furnace}));
  // Asked with 1, the lookup finds nothing, since the furnace that stands here is Furnace_2.
  EXPECT_FALSE(homebase.GetFirstFacilityOfSubCategory("Furnace", 1));

  // The sequence is made before the well exists and still yields it, so it looks at the buildings
  // when it is walked, not when it is created.
  const Sequence<Building> stores = homebase.GetStorageBuildingsForCategory(CategoryRoles().WaterCurrency());
  const Building well = Place("Well_1");
  EXPECT_EQ(*stores.begin(), well);
}

}  // namespace
