/*
 * Plays longer sequences at the base as a player would: building, moving, upgrading, collecting
 * and repairing, and the news, seasons and quests that turn up in between. Most tests fill the
 * profile, load the scene with ComeHome and then alternate scripts with checks on the profile, the
 * menus and the HUD. Play throws when a button can't be pressed, so a script's last tap is often
 * the check itself, and EXPECT_ANY_THROW marks buttons that must be barred. Points are worked out
 * while a script's text is put together, so they hold for the camera as it stands before the
 * script starts.
 */
#include "base_hud_fixture.h"
#include "engine/assets/catalogue.h"
#include "engine/base/find.h"
#include "engine/ui/canvas/canvas_group.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/scene/homebase_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/base/main_currency_container.h"
#include "game/hud/base/region_info.h"
#include "game/hud/buildings/collect_notification_item.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/quests/dialogue/dialogue_manager.h"
#include "game/screens/buildings/building_info_popups.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/screens/buildings/building_stats.h"
#include "game/screens/buildings/upgrade_menu.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/worldmap/world_map_component.h"

namespace Game {
namespace {

TEST_F(AtHome, ABuildingIsChosenPlacedPaidOnceRevealedAndGivesWhatItMakes) {
  Give("Wood", 20);
  Give("Stone", 20);
  ComeHome();
  Play("run OpenMenu BuildingMenu_Well\nwait 1\ntap UpgradeButton\nwait 1");
  // During the placement the HUD is faded out, and nothing has been paid yet: the wood is still at
  // 20.
  EXPECT_EQ(BaseHud().HUDView->Alpha, 0);
  EXPECT_EQ(Owned("Wood"), 20);

  Play("tap " + Point({-8, 0, 1}) + "\ntap RotateButton\ntap ConfirmButton\nwait for SkipButton");
  const Building well = First("Well");
  EXPECT_EQ(well->Rotation, 90);
  // Confirming takes the price, once: 20 less 8 leaves 12. One tap on RotateButton has made the 90
  // degrees.
  EXPECT_EQ(Owned("Wood"), 12);

  PassMinutes(1);
  Play("wait for RevealButton\ntap RevealButton\nwait 2.5");
  EXPECT_TRUE(well->Revealed());
  // Read after the reveal and before the tap, so that only what the well gives can raise it.
  const int water = Owned("Water");
  Play("tap CollectButton\nwait while CollectButton");
  EXPECT_GT(Owned("Water"), water);
  EXPECT_TRUE(Reads(Engine::Format("{0}/{1}", Owned("Water"), MainCurrencies().TotalWaterCurrency())));
  // The HUD is back if this button can be pressed again.
  Play("tap BuildButton");
}

TEST_F(AtHome, ABuildingIsMovedByAHoldButNotOntoAnother) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  // Both ways out of a move are tried, the button and the key.
  for (const std::string back : {"tap CancelButton", "key Escape"}) {
    Play("hold " + Point(well) + " 1.5\nwait 0.5\ntap " + Point({1, 0, 1}) + "\nwait 0.2");
    // ConfirmButton can't be pressed over a spot that is taken. The move stays open after that, so
    // each round has to cancel it before the next hold.
    EXPECT_ANY_THROW(Play("tap ConfirmButton"));
    Play(back + "\nwait while CancelButton 1\nwait 1");
    // The cancelled move leaves the well in its old cell, from which the next round picks it up.
    EXPECT_EQ(well->GridPosition, Engine::Vector2(4, 8));
  }

  // The same move to a free spot can be confirmed, and the cell changes with it.
  Play("hold " + Point(well) + " 1.5\nwait 0.5\ntap " + Point({9, 0, 1}) + "\nwait 0.2\ntap ConfirmButton\nwait 1");
  EXPECT_GT(well->GridPosition.x, 10);
  Play("tap " + Point(well) + "\nwait 0.5\ntap InfoButton\nwait 0.5\ntap ActionButton\nwait 0.5\ntap BuildButton");
}

TEST_F(AtHome, AnUpgradeIsSkippedForGemsAndThePanelFollowsTheNewObject) {
  // The constructor's headquarters has to go first, as Own makes a building the headquarters only
  // while HQ is null.
  Profile().Homebase.Buildings.clear();
  Profile().Homebase.HQ = nullptr;
  Quests().Reset();  // at this level Maren would have a word to say
  // Set after the reset, so that the player counts as past the beginning whatever the reset did to
  // these two.
  Profile().Quests.IsFTUECompleted = Profile().Quests.IsOnboardingCompleted = true;
  Own("Headquarters_2", {9, 9});
  const Building well = Own("Well_1", {4, 8});
  Give("Plank", 8);
  Give("Stone", 40);
  Profile().Resources.Currencies.SetQuantity(MetaData().Resources.HardCurrency, 500);
  ComeHome();

  Play("tap " + Point(well) + "\nwait 0.5\ntap UpgradeButton\nwait 1");
  EXPECT_EQ(Menus().Top()->MenuName, "UpgradeMenu_Well");
  // The first UpgradeButton starts the work, SkipButton and CurrencyButton pay gems to end it, and
  // only RevealButton finishes it.
  Play(
      "tap UpgradeButton\nwait for SkipButton\nwait 1\ntap SkipButton\nwait 0.5\ntap CurrencyButton\nwait 1\ntap "
      "RevealButton");
  // The same instance now has the data of level 2, so the variable from before the upgrade still
  // serves. All 40 stone are spent.
  EXPECT_EQ(well->Data()->Level(), 2);
  EXPECT_EQ(Owned("Stone"), 0);
  EXPECT_LT(MainCurrencies().TotalHardCurrency(), 500);

  // The routine that blocks touches is stopped by the map.
  EXPECT_TRUE(Hub().TopInputBlocker->IsActive());
  // Switching the panel's object off cuts that routine short. The blocker has to be gone at once,
  // with no frame run in between, or the screen would take no more touches.
  PanelOf(well).Object().SetActive(false);
  EXPECT_FALSE(Hub().TopInputBlocker->IsActive());
}

TEST_F(AtHome, WallsAreLaidOutAndBuiltByEitherWayIntoTheBuildMode) {
  Give("Wood", 10);
  ComeHome();
  // Each call lays out one wall on the same line, apart only in z; nothing is built before
  // ConfirmButton.
  const auto layOut = [&](float z) { Play("tap " + Point({6.1f, 0, z}) + "\nwait 0.3"); };
  const auto walls = [] { return Profile().Homebase.GetNbrBuildingOfSubType(std::string_view("Wall")); };

  Play("run OpenMenu BuildModeMenu_Wall\nwait 1");
  layOut(1);
  layOut(3);
  Play("tap ConfirmButton\nwait 1");
  EXPECT_EQ(walls(), 2);
  // This wall is laid out but never confirmed: changing the tab ends the free placing and drops
  // it.
  layOut(-1);
  Play("tap BuildingTab\nwait 1");
  EXPECT_FALSE(FindBuildingPlacement()->IsFreeForm());

  // The second way in, by choosing the wall from its tab. One wall is laid out and cancelled, then
  // laid out again and confirmed.
  Play("tap BuildingStructureTab\nwait 1\ntap Wall");
  layOut(-1);
  Play("tap CancelButton\nwait 0.3");
  layOut(-1);
  Play("tap ConfirmButton\nwait 1\ntap CloseButton\nwait 1");
  // Two from the first round and one from the second. At 2 wood each that is 10 less 6, so the 4
  // left show that neither dropped wall was paid for.
  EXPECT_EQ(walls(), 3);
  EXPECT_EQ(Owned("Wood"), 4);
  EXPECT_FALSE(FindBuildingPlacement()->IsFreeForm());
  Play("tap BuildButton");
}

TEST_F(AtHome, TheBuildModeTellsWhenNoMoreWallsAreAllowed) {
  // Thirty-nine walls, at x from 102 to 178 and so far from the spots tapped below. That is still
  // under the limit of the first level, which is why the lock mustn't be read yet.
  for (int wall = 1; wall < 40; ++wall) Own("Wall_1", {100 + 2 * wall, 0});
  Give("Wood", 10);
  ComeHome();
  Play("run OpenMenu BuildModeMenu_Wall\nwait 1");
  const std::string lock = "For more, upgrade Hearth hall to level 2.";
  EXPECT_FALSE(Reads(lock));
  Play("tap " + Point({6.1f, 0, 1}) + "\nwait 0.3\ntap " + Point({6.1f, 0, 3}) +
       "\nwait 0.3\ntap ConfirmButton\nwait 1");
  // Building from the two spots has used up what was left, and now both the refusal and the way to
  // get more are shown.
  EXPECT_TRUE(Reads("You can’t build more of these."));
  EXPECT_TRUE(Reads(lock));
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
  // Kept to show that the wall's object is exchanged: the reference turns false when the component
  // it points to is gone, even though the building instance stays the same.
  const Engine::Ref before = BuildingComponent::Of(wall.get());
  // Aimed at 0.8 above the ground, at the wall itself. Unlike the well's upgrade this needs no
  // skip and no reveal; the second level is there within the 1.5 seconds.
  Play("tap " + Point({-5, 0.8f, 1}) + "\nwait 0.5\ntap UpgradeButton\nwait 1\ntap UpgradeButton\nwait 1.5");
  EXPECT_EQ(wall->Data()->ID(), "Wall_2");
  EXPECT_FALSE(before) << "It looks like the first level.";
  EXPECT_EQ(Profile().Homebase.ValidateBuildersStatus(), ResponseStatus::Success);
  EXPECT_EQ(Menus().Top(), FindBaseHud());
}

TEST_F(AtHome, WhatABuildingMakesIsListedOnceAndItsNextLevelByWhatGetsBetter) {
  // Writes each product with its change, in the order of the recipe, so the comparison below also
  // fails on a product listed twice or out of order.
  const auto gainsOf = [](const Building& building) {
    std::string gains;
    for (const auto& [product, change] : UpgradeMenu::GetNextLevelRecipe(*building).Things) {
      gains += Engine::Format("{0} {1}, ", product->ID(), change);
    }
    return gains;
  };
  // No scene is needed here, only the profile and the tables. Powder comes with an empty change,
  // hence the blank before its comma.
  EXPECT_EQ(gainsOf(Own("Sawpit_1", {4, 8})), "Plank 4 → 5, 1m 0s → 0m 45s, Cloth 4 → 5, 2m 0s → 1m 30s, ");
  EXPECT_EQ(gainsOf(Own("Furnace_1", {4, 12})),
            "Brick 4 → 5, 2m 0s → 1m 30s, IronBar 4 → 5, 3m 0s → 2m 15s, Powder , ");
  const auto all = [](int) { return true; };
  // The filter lets everything through, and still a sawpit of the third level gives two products
  // and not two for each level.
  EXPECT_EQ(ProductsOfLevels(*Own("Sawpit_3", {12, 4}), all).size(), 2u);
}

TEST_F(AtHome, ACaravanWithoutAnOpenOutpostTellsWhatToUnlock) {
  const Building caravan = Own("Caravan_1", {4, 8});
  ComeHome();
  // With the region locked the button only tells what is missing, and the player stays at the
  // base.
  Play("tap " + Point(caravan) + "\nwait 0.5\ntap FunctionButton\nwait 1");
  EXPECT_TRUE(Reads("The caravan has nowhere to go yet. Unlock first: The Rimeheath."));
  EXPECT_TRUE(FindWorldManager()->IsHomebase());

  // Unlocked straight in the profile, without a new load: the same button has to notice it and
  // lead to the map, where HomeButton is.
  Profile().Map.GetMapRegion("Rimeheath")->Unlock();
  Play("tap " + Point(caravan) + "\nwait 0.5\ntap FunctionButton\nwait for HomeButton");
}

TEST_F(AtHome, ARedirectionToTheNameMenuLeadsThereAndHomeAgain) {
  ComeHome();
  Play("run OpenMenu CharacterNameMenu\nwait for NameField");
  // Awaited before the typing, so that the name goes into the menu that was redirected to.
  AwaitArrival();
  Play("type Wren\ntap ConfirmButton\nwait for BuildButton");
  EXPECT_EQ(Profile().Identity.PlayerName(), "Wren");
}

TEST_F(AtHome, AQueueCountsDownBlocksTheUpgradeAndIsCollectedByATapOnItsBuilding) {
  const Building sawpit = Own("Sawpit_1", {4, 8});
  Give("Wood", 20);
  ComeHome();
  const auto recipes = MetaData().Recipes.GetTransformationData(sawpit.get());
  // Started on the instance and not through the menu. The cast throws if the building can't
  // transform anything, and the assertion stops the test if the recipe is refused, since there
  // would be no queue to watch.
  ASSERT_TRUE(Await(dynamic_cast<TransformBuildingInstance&>(*sawpit).AttemptTransform(*recipes.begin())));
  Play("wait for QueueSkipButton\nrun OpenMenu UpgradeMenu_Sawpit\nwait 1");
  EXPECT_TRUE(Reads("Wait until its work is done."));
  // A running queue bars the upgrade, so the tap has to fail.
  EXPECT_ANY_THROW(Play("tap UpgradeButton"));

  Play("tap BackButton\nwait 0.5");
  // Half an hour is far beyond the minute or two that a recipe of a first-level sawpit takes.
  PassMinutes(30);
  // The first tap on the building only collects: the queue is empty and the options stay shut. The
  // second tap opens them.
  Play("wait for CollectItemsButton 1\ntap " + Point(sawpit) + "\nwait 0.3");
  EXPECT_TRUE(sawpit->GetQueue()->IsEmpty());
  EXPECT_FALSE(PanelOf(sawpit).BuildingOptionsContainer->IsActive());
  Play("tap " + Point(sawpit) + "\nwait for FunctionButton 1");
}

TEST_F(AtHome, TheTimersOfNeighboursKeepApart) {
  // Two cells apart in x and in the same row, close enough for wide timers to run into each other.
  const Building neighbours[] = {Own("Furnace_1", {4, 8}), Own("Furnace_1", {6, 8})};
  Give("Stone", 50);
  Give("Wood", 50);
  ComeHome();
  std::vector<Engine::Rect> timers;
  for (const Building& furnace : neighbours) {
    const auto recipes = MetaData().Recipes.GetTransformationData(furnace.get());
    ASSERT_TRUE(Await(dynamic_cast<TransformBuildingInstance&>(*furnace).AttemptTransform(*recipes.begin())));
  }
  // The areas are read only after both queues show and have had two seconds to settle.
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
  // Both weapons are broken, and the longbow comes second, so the smithy can't pass by simply
  // taking the first broken one it finds.
  for (const char* weapon : {"Billhook_01", "Longbow_01"}) {
    Profile().Stock.TryAddItemIntoBackpackAndStash(MetaData().Database.GetObjectAs<WeaponData>(weapon), 1);
    Profile().Inventories.GetItemInBackpackOrStashByID(weapon)->Break();
  }
  ComeHome();
  // The first RepairButton, in the backpack, leads to the smithy; the second one there starts the
  // repair.
  Play("run OpenMenu BackpackMenu_Longbow\nwait 1\ntap RepairButton\nwait 1\ntap RepairButton");
  ASSERT_FALSE(smithy->GetQueue()->IsEmpty());
  EXPECT_EQ(smithy->GetQueue()->GetAllItems().front()->ID(), "Longbow_01");
}

TEST_F(AtHome, TheMapIsReachedAndLeftAlsoFromTheMiddleOfAPlacement) {
  ComeHome();
  Play("tap MapButton\nwait for HomeButton\nwait 1");
  EXPECT_FALSE(PanelOf(Profile().Homebase.HQ).IsActive());
  // Stops the way home while it is set: the tap is made, but the world manager still isn't at the
  // base.
  BaseHud().IsLoadingEncounter = true;
  Play("tap HomeButton\nwait 0.5");
  EXPECT_FALSE(FindWorldManager()->IsHomebase());
  BaseHud().IsLoadingEncounter = false;
  Play("tap HomeButton\nwait for BuildButton\nwait 1");

  // From here the map is opened in the middle of a placement, and HomeButton still has to work
  // there.
  GlobalEventManager::Events().StartBuildingCreation.Raise(
      *MetaData().Database.GetObjectAs<HomebaseItemData>("Well_1"));
  Play("wait for CancelButton");
  Profile().Routes.OpenWorldMap();
  Play("wait for HomeButton\nwait 1\ntap HomeButton");
}

TEST_F(AtHome, TheStickShowsOnlyOnFootAndWalks) {
  ComeHome();
  EXPECT_FALSE(BaseHud().JoystickTopContainer->IsActive());
  // The drag goes 60 to the right from the stick itself. Walking needs the base's overhead camera
  // to be off, which ExploreButton has seen to; the next tap on it takes the stick away again.
  Play("tap ExploreButton\nwait 0.3\ndrag JoystickContainer +60,+0 0.3");
  EXPECT_FALSE(FindHomebase()->TycoonCameraActive);
  EXPECT_TRUE(Hub().JoystickMoved());
  Play("tap ExploreButton\nwait while JoystickContainer 1");
}

TEST_F(AtHome, NewsOpenByThemselvesEveryTwoHoursOnceUnlocked) {
  ComeHome();
  const auto opensAfterAMenu = [&] {
    // Clears whatever an earlier call or the unlocking left open; otherwise news still on top
    // would count as opened again.
    Menus().PopAllAbove(UIManager::MetaHud);
    Play("wait 0.5\ntap BuildButton\nwait 0.5\ntap BackButton\nwait 0.5");
    Settle();
    return Menus().IsTopKey(UIManager::newsMenu);
  };
  EXPECT_FALSE(opensAfterAMenu());
  BaseHud().UnlockNews();
  Play("wait 0.5");
  EXPECT_TRUE(Menus().IsTopKey(UIManager::newsMenu));
  // They have just been shown, so another menu opened and closed doesn't bring them back.
  EXPECT_FALSE(opensAfterAMenu());
  Play("wait 0.5");
  Menus().Push(UIManager::BuildingMenu);
  Play("wait 0.5");
  // Three hours back is past the two that have to lie between showings. A menu is open meanwhile,
  // so it is its closing that brings the news.
  Profile().Identity.Player.LastDisplayedNews -= std::chrono::hours(3);
  Play("tap BackButton");
  RunUntil([] { return Menus().IsTopKey(UIManager::newsMenu); });
}

TEST_F(AtHome, TheJournalIsMarkedWhileARewardOfAllPlayersWaits) {
  ComeHome();
  Net().Leaderboards.UpdateLeaderboardRequest("Stillwalker", 60);
  // Opens and closes a menu after more than a minute of play, lets the answers arrive and only
  // then reads the mark.
  const auto isMarked = [this] {
    Play("wait 61\ntap BuildButton\nwait 0.5\ntap BackButton\nwait 0.5");
    Settle();
    Play("wait 2");
    return BaseHud().btn_journal->Widget->IsActive();
  };
  EXPECT_TRUE(isMarked());
  Net().Leaderboards.FetchLeaderboardData();
  Settle();
  const std::string watch = Net().Leaderboards.LeaderboardsEvents().front().ID;
  // A score of 60 has reached two milestones, the two claimed below. Each claim is settled before
  // the next, and with none waiting the mark has to go.
  EXPECT_EQ(Net().Leaderboards.WaitingRewards(watch), 2);
  for (const char* milestone : {"Watch1", "Watch2"}) {
    Net().Leaderboards.StartClaimLeaderboardMilestone(watch, milestone);
    Settle();
  }
  EXPECT_FALSE(isMarked());
}

TEST_F(AtHome, NoPurseHidesTheMarkerOfAPanelsWayOut) {
  Own("Well_1", {4, 4});
  ComeHome();
  // The widest purses are the hard case: if even these leave the marker free, shorter amounts do
  // too.
  MainCurrencies().RefreshFactionCurrencies(12345);  // it reaches as far as the panel
  Play("tap MapButton\nwait 3\ntap object:OldMill\nwait 1");
  const auto look = Engine::Catalogue::Find<Engine::Template>(Tutorial().Markers.at(HighlightType::dot));
  const Engine::Ref marker = Engine::Instantiate(*look, Tutorial().FindTarget("MapExploreMenu_CloseButton"));
  Play("wait 0.2");
  const auto dot = Engine::RectTransform::Of(*marker).ScreenArea();
  const auto purses = Engine::RectTransform::Of(MainCurrencies().Object()).ScreenArea();
  ASSERT_TRUE(dot && purses);
  EXPECT_TRUE(dot->SharedWith(*purses).IsEmpty());
}

TEST_F(AtHome, ASeasonsBeginningAndEndAreOfferedOnceAndCanBeLeft) {
  ComeHome();
  server_.AllowCheats();
  BaseHud().UnlockSeasons();
  RunUntil([] { return Menus().IsTopKey(UIManager::SeasonStartMenu); });
  // Leaving the offer with BackButton has to be enough: another menu opened and closed mustn't
  // bring it up again.
  Play("wait 1\ntap BackButton\nwait 1\ntap BuildButton\nwait 1\ntap BackButton\nwait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());

  Net().Seasons.StartSeason();
  // The start has to be answered before the season can be ended, so each request gets its own
  // Settle.
  Settle();
  Net().Seasons.DebugEndSeason(0);
  Settle();
  Play("tap BuildButton\nwait 1\ntap BackButton");
  RunUntil([] { return Menus().IsTopKey(UIManager::SeasonEndMenu); });
  Play("wait 1\ntap BackButton\nwait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());
}

TEST_F(AtHome, ASeasonsOfferIsDroppedWhenItIsTakenBeforeItsTurn) {
  ComeHome();
  server_.AllowCheats();
  // Offers wait while the blocker is active. That leaves time to take what is offered before its
  // turn comes.
  const auto holdBackOffers = [](bool hold) { Hub().TopInputBlocker->SetActive(hold); };
  holdBackOffers(true);
  BaseHud().UnlockSeasons();
  Settle();
  // The season is begun while its offer still waits, so once the blocker is gone nothing may open
  // over the HUD.
  Net().Seasons.StartSeason();
  Settle();
  holdBackOffers(false);
  Play("wait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());

  holdBackOffers(true);
  Net().Seasons.DebugEndSeason(0);
  Net().Seasons.FetchSeasonData(/*force=*/false);
  Settle();
  // The same for the end: the rewards are claimed before the offer's turn, and it has to be
  // dropped.
  Net().Seasons.ClaimSeasonFactionRewards();
  Settle();
  holdBackOffers(false);
  Play("wait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());
}

TEST_F(AtHome, ATapOnAFullWellCollectsAndSelectsItAndAnyTouchDeselects) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  // Taken before the tap, as one tap has to do both, collect the water and open the building's
  // buttons.
  const int water = Owned("Water");
  Play("tap " + Point(well) + "\nwait for InfoButton 1");
  EXPECT_GT(Owned("Water"), water);
  Play("tap " + Point({10, 0, 4}) + "\nwait while InfoButton 1");
}

TEST_F(AtHome, ButtonsAndNameOfAChosenBuildingStayBetweenThoseOfTheHud) {
  const Building store = Own("Stash_1", {14, 13}), well = Own("Well_1", {14, 4});
  const auto areaOf = [](Engine::GameObject& part) { return Engine::RectTransform::Of(part).ScreenArea().value(); };
  ComeHome();
  Play("tap " + Point(well) + "\nwait for InfoButton 1");
  // Screen areas count y upwards, so the title's lower edge must not lie below the upper edge of
  // the crafting button.
  EXPECT_GE(areaOf(*PanelOf(well).TitleContainer).Minimum.y, areaOf(BaseHud().btn_crafting->Object()).Maximum.y);
  // Scripts count y downwards, so this drags up by 250 and moves the view before the store is
  // tapped.
  Play("drag 400,600 400,350 0.5\nwait 1");
  Play("tap " + Point(store) + "\nwait for FunctionButton 1");
  EXPECT_LE(areaOf(PanelOf(store).btn_functionBuilding->Object()).Maximum.y,
            areaOf(BaseHud().btn_chat->Object()).Minimum.y);
}

TEST_F(AtHome, ANeighbourStepsAsideForABuilding) {
  const Building sawpit = Own("Sawpit_1", {6, 4});
  ComeHome();
  // Gives none when nobody of that name is in the scene, hence the assertion before it is used.
  const auto* tobb = Engine::FirstOrNone(Engine::Scenes::FindAll<TriggerDialogueComponent>(), "Tobb",
                                         &TriggerDialogueComponent::ObjectName);
  ASSERT_TRUE(tobb);
  const Engine::Vector3 saw = BuildingComponent::Of(sawpit.get())->Object().Transform.Position();
  // Measured after the scene has loaded with the sawpit in it; he has to stand more than 4 away
  // from its middle.
  EXPECT_GT(glm::distance(tobb->Object().Transform.Position(), saw), 4);
}

TEST_F(AtHome, AWellThatCantBeEmptiedSaysThatTheWaterIsFull) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  // Given only once the scene is there, and far more than the storage takes, so the well is ready
  // but has nowhere to put its water.
  Profile().Stock.TryAddItemIntoBackpackAndStash(MetaData().Resources.WaterCurrency, 10'000);
  Play("tap " + Point(well) + "\nwait for \"Your water storage is full.\" 1");
}

TEST_F(AtHome, ABuildingsPopupShowsItsBlocksOneByOne) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  Play("tap " + Point(well) + "\nwait for InfoButton 1\nwait 0.5\ntap InfoButton\nwait for ActionButton");
  const BuildingInfoPopup& popup = *Menus().GetMenu<BuildingInfoPopup>();
  // Waits for the moment the first block appears instead of a fixed time: the warning must still
  // be hidden in that very frame and follow later.
  RunUntil([&] { return popup.BuildingStats->IsActive(); });
  EXPECT_FALSE(popup.WarningContainer->IsActive());
  RunUntil([&] { return popup.WarningContainer->IsActive(); });
}

TEST_F(AtHome, TheObjectivesButtonLeadsToWhereItIsDone) {
  ComeHome();
  Give("Wood", 52);
  Give("Stone", 10);
  Quests().ForceStartQuest("Onboarding02_UpgradeGrimoireLevel2");
  // The dialogue is tapped through until its menu is gone, however many lines it has.
  Play("wait for DialogTap");
  while (Menus().IsTopKey(UIManager::DialogMenu)) Play("tap 640,360\nwait 0.5");
  Play("wait for GoToObjectiveButton\nwait 1\ntap GoToObjectiveButton\nwait 1");
  EXPECT_TRUE(Menus().IsTopKey(UIManager::BuildingMenu));
}

TEST_F(AtHome, WhoComesBackToNoQuestIsGivenOneUnlessHeWantsNone) {
  ComeHome();
  Quests().ForceStartQuest("Evenings");
  // The wish for none comes first, because the second round would leave the quest tracked. Each
  // round drops the tracked quest and comes home anew.
  for (const bool wantsNone : {true, false}) {
    Profile().Quests.TrackQuest(nullptr, wantsNone);
    ComeHome();
    EXPECT_EQ(Quests().GetQuest("Evenings")->IsTracked(), !wantsNone);
  }
}

TEST_F(AtHome, WhoseChosenQuestHasExpiredMeanwhileIsGivenAnother) {
  ComeHome();
  Quests().ForceStartQuest("Evenings");
  const Quest chosen = Quests().GetQuest("Daily_Hunter");
  // Reset before it is tracked, so the player's own choice is a quest that no longer runs. Coming
  // home has to replace it although it was chosen.
  chosen->Reset();
  Profile().Quests.TrackQuest(chosen, /*byChoice=*/true);
  ComeHome();
  EXPECT_TRUE(Quests().GetQuest("Evenings")->IsTracked());
}

TEST_F(AtHome, TheHudComesBackWhenANewBuildingFindsNoRoom) {
  ComeHome();
  // Wells on every odd cell from 1 to 15 both ways: number 9 goes to (3, 3) and number 63 to (15,
  // 15). Nothing is left for a sawpit.
  for (int cell = 0; cell < 64; ++cell) Own("Well_1", {cell % 8 * 2 + 1, cell / 8 * 2 + 1});
  // Has to listen before the event is raised, or it could miss the answer.
  Heard noRoom(FindBuildingPlacement()->NoCellAvailable);
  GlobalEventManager::Events().StartBuildingCreation.Raise(
      *MetaData().Database.GetObjectAs<HomebaseItemData>("Sawpit_1"));
  RunUntil([&] { return !noRoom.empty(); });
  Play("wait 1\ntap BuildButton");
}

TEST_F(AtHome, ATapOnTheNameOfAButtonPressesIt) {
  ComeHome();
  const Engine::Vector2 name = BaseHud().btn_journal->ButtonLabel->Rectangle().ScreenArea()->Centre();
  // The flip by 720 turns the name's centre into the script's count from the top; the menu has to
  // open within 2 seconds.
  Play(Engine::Format("tap {0},{1}\nwait for menu:JournalMenu 2", name.x, 720 - name.y));
}

TEST_F(AtHome, OneFilterOfTheMapIsOnAtMostAndTheRegionIsNamed) {
  ComeHome();
  Play("tap MapButton\nwait for HomeButton\nwait 1");
  EXPECT_FALSE(BaseHud().regionInfo->label->Text().empty());
  std::string told;
  FindWorldManager()->WorldMapComponent()->EncounterFiltered.Subscribe(
      BaseHud(), [&](EQuestCategory category, bool on) { told += (on ? "+" : "-") + ToText(category); });
  // Switching from one filter to the other tells of the old one going off first, then of the new
  // one going on. Tapping the lit one turns it off.
  Play("tap StoryFilter\ntap EventFilter\ntap EventFilter");
  EXPECT_EQ(told, "+Onboarding-Onboarding+Event-Event");
}

TEST_F(AtHome, TheShopShowsTheGemsBeforeAnyWaterCanBeStored) {
  // No limits and no buildings, set before the scene loads, so there is no storage for water. The
  // shop then shows the gems alone.
  Profile().Homebase.StorageLimits = {};
  Profile().Homebase.Buildings.clear();
  Profile().Homebase.HQ = nullptr;
  ComeHome();
  const MainCurrencyContainer& bar = MainCurrencies();
  EXPECT_FALSE(bar.HardCurrencyContainer->IsActive());
  Play("tap ShopButton\nwait 0.5");
  EXPECT_TRUE(bar.HardCurrencyContainer->IsActive());
  EXPECT_FALSE(bar.WaterCurrencyContainer->IsActive());
}

TEST_F(AtHome, ABadgeThatIsOfferedAgainWhileItBurstsComesBackWhole) {
  const Building well = Own("Well_1", {4, 8});
  ComeHome();
  CollectNotificationItem& badge = *PanelOf(well).CollectNotificationItem;
  // Only the water can be shown: nothing of the wood was collected and the third id is unknown. So
  // the list has one entry.
  const std::pair<std::string, int> amounts[] = {{"Water", 3}, {"Wood", 0}, {"NoSuchThing", 1}};
  badge.ShowCollected(amounts);  // and the well has more
  EXPECT_EQ(badge.resourcesListContainer->Children().size(), 1);
  // Offered again while the badge is still busy with what was collected. After the burst it has to
  // be active and back at its full scale of 1, not left as the burst ended.
  badge.RefreshCollectValidation();
  Play("wait for \"3 water collected\" 1\nwait 2");
  badge.RefreshCollectValidation();
  Play("wait 0.5");
  EXPECT_TRUE(badge.Container->IsActive());
  EXPECT_FLOAT_EQ(badge.Container->Transform.LocalScale().x, 1);
}

TEST_F(AtHome, AfterAStartOnTheMapTheBaseHasItsPanelsAndNoneOfTheMap) {
  const Building well = Own("Well_1", {4, 8});
  // Makes the load end on the map, so the test waits for HomeButton itself instead of calling
  // ComeHome.
  Profile().Map.CurrentViewMode = CameraViewMode::worldMap;
  Await(SceneChanger().LoadHomeBase(/*force=*/true));
  Play("wait for HomeButton\nwait 1\ntap RegionInfoButton\nwait 0.5");
  ASSERT_TRUE(Menus().IsTopKey(UIManager::MapUnlockMenu));
  // Goes home with a menu of the map still open. None of it may stay on top, and the well's panel,
  // not seen since the load, has to work.
  BaseHud().BackToBase();
  Play("wait for BuildButton\nwait for CollectButton 1\nwait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());
  Play("tap " + Point(well) + "\nwait for InfoButton 1");
}

TEST_F(AtHome, TheUpgradeMenuClosesAgainWithoutABuilding) {
  ComeHome();
  // Pushed by its key alone, so no building has been chosen for it. It has to close by itself, or
  // BuildButton couldn't be pressed.
  Menus().Push(UIManager::UpgradeMenu);
  Play("wait 1\ntap BuildButton");
}

}  // namespace
}  // namespace Game
