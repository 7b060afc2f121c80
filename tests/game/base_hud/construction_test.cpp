/*
 * Follows buildings through their life in the home base: choice in a menu, placement, payment,
 * reveal, moving and upgrade, and the laying of walls in the build mode. The tests prepare the
 * profile, play touches through the menus, and compare the profile's buildings and stock with what
 * the player sees. Costs are checked by what remains of a known amount, so the numbers given at
 * the start of a test and those expected at its end belong together. A closing tap on BuildButton
 * shows that the HUD has come back and takes touches again.
 */
#include "base_hud_fixture.h"
#include "engine/base/find.h"
#include "engine/ui/canvas/canvas_group.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/base/main_currency_container.h"
#include "game/hud/buildings/collect_notification_item.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/quests/dialogue/dialogue_manager.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/screens/buildings/building_stats.h"
#include "game/screens/buildings/upgrade_menu.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {
namespace {

// Nothing is paid while the building is only chosen: the HUD is hidden, yet the wood is still 20.
// Confirming takes 8 and leaves 12, whereas paying twice would leave 4. One tap on RotateButton
// accounts for the 90 degrees.
TEST_F(AtHome, ABuildingIsChosenPlacedPaidOnceRevealedAndGivesWhatItMakes) {
  Give("Wood", 20);
  Give("Stone", 20);
  ComeHome();
  Play("run OpenMenu BuildingMenu_Well\nwait 1\ntap UpgradeButton\nwait 1");
  EXPECT_EQ(BaseHud().HUDView->Alpha, 0);
  EXPECT_EQ(Owned("Wood"), 20);

  Play("tap " + Point({-8, 0, 1}) + "\ntap RotateButton\ntap ConfirmButton\nwait for SkipButton");
  const Building well = First("Well");
  EXPECT_EQ(well->Rotation, 90);
  EXPECT_EQ(Owned("Wood"), 12);

  PassMinutes(1);
  Play("wait for RevealButton\ntap RevealButton\nwait 2.5");
  EXPECT_TRUE(well->Revealed());
  const int water = Owned("Water");
  Play("tap CollectButton\nwait while CollectButton");
  EXPECT_GT(Owned("Water"), water);
  // The counter of the HUD has to show the new amount as well, so a profile that is right behind a
  // stale text still fails.
  EXPECT_TRUE(Reads(Engine::Format("{0}/{1}", Owned("Water"), MainCurrencies().TotalWaterCurrency())));
  Play("tap BuildButton");
}

TEST_F(AtHome, ABuildingIsMovedByAHoldButNotOntoAnother) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  // Both ways of giving up a move are tried after a refused confirm. Each must put the well back
  // on its old cell, or the second round would start from the wrong place.
  for (const std::string back : {"tap CancelButton", "key Escape"}) {
    Play("hold " + Point(well) + " 1.5\nwait 0.5\ntap " + Point({1, 0, 1}) + "\nwait 0.2");
    EXPECT_ANY_THROW(Play("tap ConfirmButton"));
    Play(back + "\nwait while CancelButton 1\nwait 1");
    EXPECT_EQ(well->GridPosition, Engine::Vector2(4, 8));
  }

  Play("hold " + Point(well) + " 1.5\nwait 0.5\ntap " + Point({9, 0, 1}) + "\nwait 0.2\ntap ConfirmButton\nwait 1");
  // Grid and world have different origins: the tap at world x 9 ends on a grid cell beyond 10. The
  // two kinds of coordinates can't be compared directly.
  EXPECT_GT(well->GridPosition.x, 10);
  Play("tap " + Point(well) + "\nwait 0.5\ntap InfoButton\nwait 0.5\ntap ActionButton\nwait 0.5\ntap BuildButton");
}

TEST_F(AtHome, AnUpgradeIsSkippedForGemsAndThePanelFollowsTheNewObject) {
  // HQ is a field beside the list, so clearing Buildings alone would leave the old headquarters
  // set. Both are emptied before the level 2 one is added.
  Profile().Homebase.Buildings.clear();
  Profile().Homebase.HQ = nullptr;
  Quests().Reset();  // at this level Maren would have a word to say
  Profile().Quests.IsFTUECompleted = Profile().Quests.IsOnboardingCompleted = true;
  Own("Headquarters_2", {9, 9});
  const Building well = Own("Well_1", {4, 8});
  Give("Plank", 8);
  Give("Stone", 40);
  Profile().Resources.Currencies.SetQuantity(MetaData().Resources.HardCurrency, 500);
  ComeHome();

  Play("tap " + Point(well) + "\nwait 0.5\ntap UpgradeButton\nwait 1");
  EXPECT_EQ(Menus().Top()->MenuName, "UpgradeMenu_Well");
  Play(
      "tap UpgradeButton\nwait for SkipButton\nwait 1\ntap SkipButton\nwait 0.5\ntap CurrencyButton\nwait 1\ntap "
      "RevealButton");
  // The level is read through the handle taken before the upgrade, so the instance in the profile
  // has to be the same one. The 40 stones are used up exactly.
  EXPECT_EQ(well->Data()->Level(), 2);
  EXPECT_EQ(Owned("Stone"), 0);
  EXPECT_LT(MainCurrencies().TotalHardCurrency(), 500);

  // The routine that blocks touches is stopped by the map.
  EXPECT_TRUE(Hub().TopInputBlocker->IsActive());
  // The blocker belongs to the hub and not to the panel. Switching the panel off halfway must
  // release it, or touches would stay blocked with nobody left to free them.
  PanelOf(well).Object().SetActive(false);
  EXPECT_FALSE(Hub().TopInputBlocker->IsActive());
}

// Lays walls by opening the build mode directly, then by its tab. Two walls are confirmed the
// first way and one the second, which makes 3. At 2 wood apiece that takes 6 of the 10 and leaves
// 4.
TEST_F(AtHome, WallsAreLaidOutAndBuiltByEitherWayIntoTheBuildMode) {
  Give("Wood", 10);
  ComeHome();
  const auto layOut = [&](float z) { Play("tap " + Point({6.1f, 0, z}) + "\nwait 0.3"); };
  const auto walls = [] { return Profile().Homebase.GetNbrBuildingOfSubType(std::string_view("Wall")); };

  Play("run OpenMenu BuildModeMenu_Wall\nwait 1");
  layOut(1);
  layOut(3);
  Play("tap ConfirmButton\nwait 1");
  EXPECT_EQ(walls(), 2);
  // This wall is laid out but not confirmed. Changing the tab has to drop it and end the free-form
  // mode; otherwise the counts at the end would be off.
  layOut(-1);
  Play("tap BuildingTab\nwait 1");
  EXPECT_FALSE(FindBuildingPlacement()->IsFreeForm());

  Play("tap BuildingStructureTab\nwait 1\ntap Wall");
  layOut(-1);
  // CancelButton takes back the layout but keeps the mode, so the same spot can be used again
  // right away.
  Play("tap CancelButton\nwait 0.3");
  layOut(-1);
  Play("tap ConfirmButton\nwait 1\ntap CloseButton\nwait 1");
  EXPECT_EQ(walls(), 3);
  EXPECT_EQ(Owned("Wood"), 4);
  EXPECT_FALSE(FindBuildingPlacement()->IsFreeForm());
  Play("tap BuildButton");
}

TEST_F(AtHome, AWallThroughABuildingIsRefusedWithoutAPopup) {
  ComeHome();
  Play("run OpenMenu BuildModeMenu_Wall\nwait 1\ntap " + Point(First("Headquarters")) +
       "\nwait for \"There is no room for it here.\" 1");
  // The refusal is a message in place: the build mode must still be the top menu, with nothing
  // opened above it.
  EXPECT_TRUE(Menus().IsTopKey(UIManager::BuildModeMenu));
}

TEST_F(AtHome, TheBuildModeTellsWhenNoMoreWallsAreAllowed) {
  // Makes 39 walls, with x running from 102 to 178 in steps of two, well apart from the place
  // where the last two are laid.
  for (int wall = 1; wall < 40; ++wall) Own("Wall_1", {100 + 2 * wall, 0});
  Give("Wood", 10);
  ComeHome();
  Play("run OpenMenu BuildModeMenu_Wall\nwait 1");
  const std::string lock = "For more, upgrade Hearth hall to level 2.";
  // With 39 walls the lock text must still be absent. Without this check, a text that is shown
  // from the start would pass at the end.
  EXPECT_FALSE(Reads(lock));
  Play("tap " + Point({6.1f, 0, 1}) + "\nwait 0.3\ntap " + Point({6.1f, 0, 3}) +
       "\nwait 0.3\ntap ConfirmButton\nwait 1");
  EXPECT_TRUE(Reads("You can’t build more of these."));
  EXPECT_TRUE(Reads(lock));
}

TEST_F(AtHome, WhatIsLockedCanBeLaidOutButNotConfirmed) {
  Profile().Homebase.Buildings.clear();
  Profile().Homebase.HQ = nullptr;
  // The wood is more than a wall costs, so a shortage can't be what stops the confirm. What is
  // missing is a headquarters.
  Give("Wood", 10);
  ComeHome();
  Play("tap BuildButton\nwait 1\ntap BuildingStructureTab\nwait 1\ntap " + Point({6.1f, 0, 1}) + "\nwait 0.3");
  EXPECT_EQ(FindBuildingPlacement()->HomeBaseComponent->FreeFormBuildingCount(), 1);
  EXPECT_ANY_THROW(Play("tap ConfirmButton"));
}

TEST_F(AtHome, ATapOnAWallOffersItsSecondLevelWhichItHasAtOnce) {
  Profile().Homebase.Buildings.clear();
  Profile().Homebase.HQ = nullptr;
  Quests().Reset();
  Profile().Quests.IsFTUECompleted = Profile().Quests.IsOnboardingCompleted = true;
  Own("Headquarters_2", {9, 9});
  const Building wall = Own("Wall_1", {-5, 1});
  Give("Brick", 2);
  ComeHome();
  // A Ref turns false once its object is gone. This one is taken before the upgrade to prove that
  // the first level's object was replaced and not merely given new data.
  const Engine::Ref before = BuildingComponent::Of(wall.get());
  Play("tap " + Point({-5, 0.8f, 1}) + "\nwait 0.5\ntap UpgradeButton\nwait 1\ntap UpgradeButton\nwait 1.5");
  EXPECT_EQ(wall->Data()->ID(), "Wall_2");
  EXPECT_FALSE(before) << "It looks like the first level.";
  // No skip or reveal is played, so the second level has to be there at once, and no builder may
  // be left occupied by it.
  EXPECT_EQ(Profile().Homebase.ValidateBuildersStatus(), ResponseStatus::Success);
  EXPECT_EQ(Menus().Top(), FindBaseHud());
}

TEST_F(AtHome, WhatABuildingMakesIsListedOnceAndItsNextLevelByWhatGetsBetter) {
  // Joins the product IDs and their changes into one text, in the order of the recipe, so that a
  // single comparison covers content, order and repeats.
  const auto gainsOf = [](const Building& building) {
    std::string gains;
    for (const auto& [product, change] : UpgradeMenu::GetNextLevelRecipe(*building).Things) {
      gains += Engine::Format("{0} {1}, ", product->ID(), change);
    }
    return gains;
  };
  // Amounts rise from 4 to 5 and times fall by a quarter: 60 seconds become 45, and 120 become 90.
  // For the furnace, Powder is listed with an empty change.
  EXPECT_EQ(gainsOf(Own("Sawpit_1", {4, 8})), "Plank 4 → 5, 1m 0s → 0m 45s, Cloth 4 → 5, 2m 0s → 1m 30s, ");
  EXPECT_EQ(gainsOf(Own("Furnace_1", {4, 12})),
            "Brick 4 → 5, 2m 0s → 1m 30s, IronBar 4 → 5, 3m 0s → 2m 15s, Powder , ");
  const auto all = [](int) { return true; };
  // The filter accepts each level, so products shared by several levels would turn up repeatedly
  // if they weren't merged. Two remain.
  EXPECT_EQ(ProductsOfLevels(*Own("Sawpit_3", {12, 4}), all).size(), 2u);
}

TEST_F(AtHome, ANeighbourStepsAsideForABuilding) {
  const Building sawpit = Own("Sawpit_1", {6, 4});
  ComeHome();
  const auto* tobb = Engine::FirstOrNone(Engine::Scenes::FindAll<TriggerDialogueComponent>(), "Tobb",
                                         &TriggerDialogueComponent::ObjectName);
  // FirstOrNone gives a pointer that may be null, so it is checked before its position is read.
  ASSERT_TRUE(tobb);
  const Engine::Vector3 saw = BuildingComponent::Of(sawpit.get())->Object().Transform.Position();
  EXPECT_GT(glm::distance(tobb->Object().Transform.Position(), saw), 4);
}

TEST_F(AtHome, TheHudComesBackWhenANewBuildingFindsNoRoom) {
  ComeHome();
  // Fills an eight by eight pattern of odd cells from 1 to 15. Cell 10, for example, gives x = 2 *
  // 2 + 1 = 5 and y = 1 * 2 + 1 = 3.
  for (int cell = 0; cell < 64; ++cell) Own("Well_1", {cell % 8 * 2 + 1, cell / 8 * 2 + 1});
  // The listener must exist before the event is raised, since the answer may come during the raise
  // itself.
  Heard noRoom(FindBuildingPlacement()->NoCellAvailable);
  GlobalEventManager::Events().StartBuildingCreation.Raise(
      *MetaData().Database.GetObjectAs<HomebaseItemData>("Sawpit_1"));
  RunUntil([&] { return !noRoom.empty(); });
  Play("wait 1\ntap BuildButton");
}

TEST_F(AtHome, TheUpgradeMenuClosesAgainWithoutABuilding) {
  ComeHome();
  // The menu is pushed without a building having been chosen for it. It has to go away by itself
  // and leave the HUD usable.
  Menus().Push(UIManager::UpgradeMenu);
  Play("wait 1\ntap BuildButton");
}

}  // namespace
}  // namespace Game
