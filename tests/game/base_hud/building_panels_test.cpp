/*
 * Drives the panels, popups and badges of home base buildings with scripted touches, and checks
 * what is shown and what the profile holds afterwards. The tests put their buildings into the
 * profile with Own before ComeHome, then run Play scripts whose text names buttons to tap and
 * things to wait for. Several scripts end on a wait with no EXPECT after it; there the wait itself
 * is the check. Positions given to taps come from Point, while PanelOf leads from a building to
 * the parts of its panel.
 */
#include "base_hud_fixture.h"
#include "engine/ui/canvas/canvas_group.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/base/region_info.h"
#include "game/hud/buildings/collect_notification_item.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/screens/buildings/building_info_popups.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/screens/buildings/building_stats.h"
#include "game/screens/buildings/upgrade_menu.h"
#include "game/ui/buttons/action_button.h"

namespace Game {
namespace {

// The same taps are played twice, with only the unlocked region between them, so the region alone
// accounts for the change from a message to a departure.
TEST_F(AtHome, ACaravanWithoutAnOpenOutpostTellsWhatToUnlock) {
  const Building caravan = Own("Caravan_1", {4, 8});
  ComeHome();
  Play("tap " + Point(caravan) + "\nwait 0.5\ntap FunctionButton\nwait 1");
  EXPECT_TRUE(Reads("The caravan has nowhere to go yet. Unlock first: The Rimeheath."));
  EXPECT_TRUE(FindWorldManager()->IsHomebase());

  // The region is unlocked while the scene is running. No second ComeHome follows, so the caravan
  // has to look up the region's state at the tap, not once at the start.
  Profile().Map.GetMapRegion("Rimeheath")->Unlock();
  Play("tap " + Point(caravan) + "\nwait 0.5\ntap FunctionButton\nwait for HomeButton");
}

TEST_F(AtHome, AQueueCountsDownBlocksTheUpgradeAndIsCollectedByATapOnItsBuilding) {
  const Building sawpit = Own("Sawpit_1", {4, 8});
  Give("Wood", 20);
  ComeHome();
  // The first recipe is taken, whichever it is. The cast in the next step is to a reference, so a
  // building that is no TransformBuildingInstance ends the test with std::bad_cast.
  const auto recipes = MetaData().Recipes.GetTransformationData(sawpit.get());
  ASSERT_TRUE(Await(dynamic_cast<TransformBuildingInstance&>(*sawpit).AttemptTransform(*recipes.begin())));
  Play("wait for QueueSkipButton\nrun OpenMenu UpgradeMenu_Sawpit\nwait 1");
  EXPECT_TRUE(Reads("Wait until its work is done."));
  // Play throws when a step can't be carried out, and that throw is the proof that the upgrade is
  // blocked while the queue runs.
  EXPECT_ANY_THROW(Play("tap UpgradeButton"));

  Play("tap BackButton\nwait 0.5");
  PassMinutes(30);
  // The first tap after the work is done must do nothing but collect: the queue is empty and the
  // options stay closed. Only the second tap brings up FunctionButton.
  Play("wait for CollectItemsButton 1\ntap " + Point(sawpit) + "\nwait 0.3");
  EXPECT_TRUE(sawpit->GetQueue()->IsEmpty());
  EXPECT_FALSE(PanelOf(sawpit).BuildingOptionsContainer->IsActive());
  Play("tap " + Point(sawpit) + "\nwait for FunctionButton 1");
}

// The furnaces stand two cells apart on x, and both timers run at once. Their screen areas are
// read after the same wait, and an empty intersection means that they don't touch even in part.
TEST_F(AtHome, TheTimersOfNeighboursKeepApart) {
  const Building neighbours[] = {Own("Furnace_1", {4, 8}), Own("Furnace_1", {6, 8})};
  Give("Stone", 50);
  Give("Wood", 50);
  ComeHome();
  std::vector<Engine::Rect> timers;
  for (const Building& furnace : neighbours) {
    const auto recipes = MetaData().Recipes.GetTransformationData(furnace.get());
    ASSERT_TRUE(Await(dynamic_cast<TransformBuildingInstance&>(*furnace).AttemptTransform(*recipes.begin())));
  }
  Play("wait for QueueSkipButton\nwait 2");
  for (const Building& furnace : neighbours) {
    timers.push_back(PanelOf(furnace).QueueTimerGroup->Rectangle().ScreenArea().value());
  }
  EXPECT_TRUE(timers[0].SharedWith(timers[1]).IsEmpty());
}

TEST_F(AtHome, AWornWeaponLeadsFromTheBackpackToItsRepairInTheSmithy) {
  const Building smithy = Own("Gunsmith_2", {4, 8});
  Give("Wood", 20);
  Give("Stone", 20);
  // Two broken weapons are put in, the Billhook first. A repair that ignored the chosen weapon and
  // took the first one could then be told from the right one by the ID in the queue.
  for (const char* weapon : {"Billhook_01", "Longbow_01"}) {
    Profile().Stock.TryAddItemIntoBackpackAndStash(MetaData().Database.GetObjectAs<WeaponData>(weapon), 1);
    Profile().Inventories.GetItemInBackpackOrStashByID(weapon)->Break();
  }
  ComeHome();
  Play("run OpenMenu BackpackMenu_Longbow\nwait 1\ntap RepairButton\nwait 1\ntap RepairButton");
  // This has to be an ASSERT, because front() on an empty list in the next step would be
  // undefined.
  ASSERT_FALSE(smithy->GetQueue()->IsEmpty());
  EXPECT_EQ(smithy->GetQueue()->GetAllItems().front()->ID(), "Longbow_01");
}

TEST_F(AtHome, ATapOnAFullWellCollectsAndSelectsItAndAnyTouchDeselects) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  // The amount is noted after ComeHome, so that whatever coming home does to the stock isn't
  // mistaken for the yield of the tap.
  const int water = Owned("Water");
  Play("tap " + Point(well) + "\nwait for InfoButton 1");
  EXPECT_GT(Owned("Water"), water);
  Play("tap " + Point({10, 0, 4}) + "\nwait while InfoButton 1");
}

// Compares areas on the y axis: the well's title may begin only where the crafting button has
// ended, and the store's function button must end before the chat button begins. Touching edges
// are allowed.
TEST_F(AtHome, ButtonsAndNameOfAChosenBuildingStayBetweenThoseOfTheHud) {
  const Building store = Own("Stash_1", {14, 13}), well = Own("Well_1", {14, 4});
  const auto areaOf = [](Engine::GameObject& part) { return Engine::RectTransform::Of(part).ScreenArea().value(); };
  ComeHome();
  Play("tap " + Point(well) + "\nwait for InfoButton 1");
  EXPECT_GE(areaOf(*PanelOf(well).TitleContainer).Minimum.y, areaOf(BaseHud().btn_crafting->Object()).Maximum.y);
  // The drag is a Play call of its own, so that Point(store) below is evaluated after it and not
  // before.
  Play("drag 400,600 400,350 0.5\nwait 1");
  Play("tap " + Point(store) + "\nwait for FunctionButton 1");
  EXPECT_LE(areaOf(PanelOf(store).btn_functionBuilding->Object()).Maximum.y,
            areaOf(BaseHud().btn_chat->Object()).Minimum.y);
}

TEST_F(AtHome, AWellThatCantBeEmptiedSaysThatTheWaterIsFull) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  // The stock is filled up after ComeHome and before the tap, so the tap finds a well with no room
  // for its water.
  Profile().Stock.TryAddItemIntoBackpackAndStash(MetaData().Resources.WaterCurrency, 10'000);
  Play("tap " + Point(well) + "\nwait for \"Your water storage is full.\" 1");
}

TEST_F(AtHome, ABuildingsPopupShowsItsBlocksOneByOne) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  Play("tap " + Point(well) + "\nwait for InfoButton 1\nwait 0.5\ntap InfoButton\nwait for ActionButton");
  const BuildingInfoPopup& popup = *Menus().GetMenu<BuildingInfoPopup>();
  // No frame runs between the end of this wait and the next check. The warning must therefore
  // still be hidden at the moment the stats appear, and it has to follow later.
  RunUntil([&] { return popup.BuildingStats->IsActive(); });
  EXPECT_FALSE(popup.WarningContainer->IsActive());
  RunUntil([&] { return popup.WarningContainer->IsActive(); });
}

TEST_F(AtHome, ABadgeThatIsOfferedAgainWhileItBurstsComesBackWhole) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  CollectNotificationItem& badge = *PanelOf(well).CollectNotificationItem;
  // Only the first entry may become a row: the second has an amount of zero and the third names no
  // known resource. That leaves one child in the list.
  const std::pair<std::string, int> amounts[] = {{"Water", 3}, {"Wood", 0}, {"NoSuchThing", 1}};
  badge.ShowCollected(amounts);  // and the well has more
  EXPECT_EQ(badge.resourcesListContainer->Children().size(), 1);
  badge.RefreshCollectValidation();
  Play("wait for \"3 water collected\" 1\nwait 2");
  // This second offer comes while the badge is still bursting. If the burst ran on to its end or
  // left its scaling behind, the badge would be hidden or its x scale would differ from 1.
  badge.RefreshCollectValidation();
  Play("wait 0.5");
  EXPECT_TRUE(badge.Container->IsActive());
  EXPECT_FLOAT_EQ(badge.Container->Transform.LocalScale().x, 1);
}

}  // namespace
}  // namespace Game
