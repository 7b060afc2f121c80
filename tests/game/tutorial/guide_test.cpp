/*
 * Plays the home base and its screens through scripted taps and checks where the guide leads in
 * the midst of them: to a button, a building, a slot, or nowhere while the player is busy. Most
 * tests fill the profile first and load the base afterwards, so that the scene is built from what
 * they own, then close what opens by itself and begin. Some ask Steps and Ways directly; others
 * track a quest and watch the marker or the step that the running Guide shows. Waits are part of
 * what is tested, since the guide holds back for some seconds after the player has acted.
 */
#include "game/tutorial/guide/guide.h"

#include "engine/render/cameras/camera.h"
#include "engine/ui/events/event_system.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/health/health_component.h"
#include "game/data/records/items/category_data.h"
#include "game/hud/base/meta_hud.h"
#include "game/hud/base/meta_hud_collapse_menu.h"
#include "game/hud/buildings/building_ui.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/seasons/season_views.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/stock/player_stock.h"
#include "game/screens/results/encounter_completion_menu.h"
#include "game/screens/seasons/season_tier_items.h"
#include "game/screens/seasons/season_widgets.h"
#include "game/tutorial/guide/dead_ends.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/server_wait.h"
#include "game/ui/hub/ui_manager.h"
#include "guide_fixture.h"

namespace Game {
namespace {

// While he chooses where it shall stand, something else may have become ready.
TEST_F(TheGuide, StaysWithABuildingThatIsBeingPlaced) {
  for (const auto& [id, quantity] : {std::pair("Wood", 50), {"Fibre", 50}}) {
    Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID(id), quantity);
  }
  // Gives the guide another building to think of, and serves below as the one that is moved.
  Own("Workbench_1", {16, 9});
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  // Up to the last tap this walks through the build menu; UpgradeButton then leaves the new
  // station hanging on the cursor, neither built nor given up.
  Play(
      "wait 1\ntap BackButton\nwait 1\ntap BuildButton\nwait 1\ntap RecoveryStation\nwait 0.5\ntap UpgradeButton\nwait "
      "1");
  EXPECT_EQ(Steps::SmallThings().Deed, "place building");
  Play("tap ConfirmButton\nwait 1");
  EXPECT_NE(Steps::SmallThings().Deed, "place building");

  // A long touch lifts a building that already stands. It has to count as placing too, or the
  // guide would lead away from the half-finished move.
  Play("hold object:Workbench 1.5\nwait 1");
  EXPECT_EQ(Steps::SmallThings().Deed, "place building") << "A move is no different.";
}

// Also in the first hour, when that is all he is led to.
TEST_F(TheGuide, LeadsBackFromWhereABuildingCantStand) {
  for (const auto& [id, quantity] : {std::pair("Wood", 50), {"Fibre", 50}}) {
    Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID(id), quantity);
  }
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play(
      "wait 1\ntap BackButton\nwait 1\ntap BuildButton\nwait 1\ntap RecoveryStation\nwait 0.5\ntap UpgradeButton\nwait "
      "1");
  // Control holds a longer name that ends in that of the button, hence the comparison of its end.
  EXPECT_TRUE(Ways::ToPlace("RecoveryStation").Control.ends_with("ConfirmButton"));
  // A touch on the hall moves the station onto it, where it can't stand. Confirming would then
  // lead nowhere, so the way has to go over to cancelling.
  Play("tap object:Headquarters\nwait 1");
  EXPECT_TRUE(Ways::ToPlace("RecoveryStation").Control.ends_with("CancelButton"));
}

// The backpack's own screen has the same slots, and puts nothing away.
TEST_F(TheGuide, PutsThingsAwayAtTheStorehouse) {
  Own("Stash_1", {16, 9});
  Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID("Wood"), 5);
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1\ntap BackButton\nwait 1\ntap BackpackButton\nwait 1");
  const auto wood = Profile().Inventories.GetBackpackResources()->GetAllItems().front();
  // Proves that the slot can be found on the open backpack screen. Without this the next check
  // could pass merely because no slot was there to be mistaken for the right one.
  EXPECT_TRUE(Ways::ToSlotOf(wood, InventoryType::backpack, wood->Index()));
  EXPECT_FALSE(Steps::PutAway(wood).At.Object->GetAbove<Menu>());
}

TEST_F(TheGuide, MarksABuildingBesideThePanelOfAnother) {
  const auto store = Own("Stash_1", {7, 5});
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1\ntap BackButton\nwait 1\ntap object:Headquarters\nwait 2");
  const Waypoint marked = Ways::ToPanelOf(store, BuildingOptions::GoInButton);
  // The offset is given in the marked object's own frame, so it is turned by the object's rotation
  // before it is added. The point is then projected onto the screen to see which control a touch
  // would hit there; none at all is fine, but the open panel of the hall is not.
  const Engine::Vector3 point =
      marked.Object->Transform.Position() + marked.Object->Transform.Rotation() * marked.Offset;
  const Engine::GameObject* control =
      Engine::EventSystem::HitAt(Engine::Vector2(Engine::Camera::Main()->WorldToScreen(point)));
  EXPECT_FALSE(control && control->GetAbove<BuildingUI>());
}

TEST_F(TheGuide, ShowsTheBaseFromAboveToWhoWalksOutOfSightOfABuilding) {
  const auto store = Own("Stash_1", {40, 40}), finished = Own("Gunsmith_1", {40, 46});
  // A finished building that is still covered is led to by a button floating over it, while the
  // store is touched on itself. The test needs both kinds.
  finished->SetRevealed(false);
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1\ntap BackButton\nwait 1\ntap ExploreButton\nwait 2");
  const Waypoint onIt = Ways::ToPanelOf(store, BuildingOptions::GoInButton);
  const Waypoint overIt = Ways::ToPanelOf(finished, BuildingOptions::RevealButton);
  EXPECT_TRUE(overIt.Control.ends_with("RevealButton"));
  for (const Waypoint& next : {onIt, overIt}) {
    EXPECT_EQ(Ways::ToViewFromAbove(next).Control, "MetaHud_ExploreButton");
  }
  // The same button leads back to the view from above. From there both buildings can be reached,
  // and the way to that view must come out empty, which a waypoint shows by being false.
  Play("tap ExploreButton\nwait 2");
  for (const Waypoint& next : {onIt, overIt}) EXPECT_FALSE(Ways::ToViewFromAbove(next));
}

TEST_F(TheGuide, KnowsWhoHasTouchedWhatIsMarkedInVain) {
  Quests().ForceStartQuest("Daily_Hunter");
  Profile().Quests.TrackQuest(Quests().GetStartedQuest("Daily_Hunter"));
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1\ntap BackButton\nwait 2");
  const Step marked = Tutorial().Object().Get<Guide>()->Shown();
  ASSERT_EQ(marked.At.Control, "MetaHud_ShopButton");
  const auto lookInto = [this](const char* screen, int times) {
    for (int time = 0; time < times; ++time) Play(Engine::Format("tap {0}\nwait 2\ntap BackButton\nwait 1", screen));
  };
  // Eight visits to another screen leave the marked deed alone. Three touches of the marked button
  // are too few as well; with the five that follow they make eight, and the deed becomes a dead
  // end.
  lookInto("BackpackButton", 8);
  lookInto("ShopButton", 3);
  EXPECT_FALSE(DeadEnds::Has(marked.Deed));
  lookInto("ShopButton", 5);
  EXPECT_TRUE(DeadEnds::Has(marked.Deed));
  // The step shown by now has a purpose of its own. Eight more looks into the backpack must not
  // count against that, or a player who is just reading would lose his quest.
  const std::string pursuit = Tutorial().Object().Get<Guide>()->Shown().Purpose;
  ASSERT_FALSE(pursuit.empty());
  lookInto("BackpackButton", 8);
  EXPECT_FALSE(DeadEnds::Has(pursuit)) << "he only reads";
}

TEST_F(TheGuide, FoldsTheMenuForWhoHasLookedRound) {
  // Something in the base waits to be revealed, so there is a thing for the guide to mark behind
  // the menu.
  Own("Stash_1", {16, 9})->SetRevealed(false);
  Quests().ForceStartQuest("Daily_Hunter");
  Profile().Quests.TrackQuest(Quests().GetStartedQuest("Daily_Hunter"));
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  // Five seconds after his tap the menu is left as he opened it; after ten it has been folded.
  Play("wait 1\ntap BackButton\nwait 1\ntap MenuButton\nwait 5");
  EXPECT_TRUE(BaseHud().metaHudCollapseMenu->IsOpen());
  Play("wait 5");
  EXPECT_FALSE(BaseHud().metaHudCollapseMenu->IsOpen()) << "it may cover what is marked";
}

TEST_F(TheGuide, LeavesTheViewOfHisBaseToWhoLooksRoundAtOnce) {
  Own("Stash_1", {16, 9})->SetRevealed(false);
  Quests().ForceStartQuest("Daily_Hunter");
  Profile().Quests.TrackQuest(Quests().GetStartedQuest("Daily_Hunter"));
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  // Without a marker this gives the zero point. Were there none before and after, the distance
  // would be 0 and the last check would fail, so the test can't pass on an empty screen.
  const auto placeOfMarker = [] {
    return Tutorial().Marker() ? Engine::Vector2(Tutorial().Marker()->Transform.Position()) : Engine::Vector2();
  };
  Play("wait 1\ntap BackButton\nwait 0.5\ndrag 400,450 +500,0\ndrag 400,450 +500,0\nwait 0.5");
  const Engine::Vector2 before = placeOfMarker();
  Play("wait 4");
  // Up to five units of drift are allowed for, while the last check asks for more than fifty, so a
  // marker that merely sways can't be taken for a turned view.
  EXPECT_LT(glm::distance(placeOfMarker(), before), 5) << "he looks round";
  Play("wait 6");
  EXPECT_GT(glm::distance(placeOfMarker(), before), 50);
}

TEST_F(TheGuide, BringsASecondWeaponAndClothesFromTheStorehouse) {
  Own("Stash_1", {16, 9});
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1");
  EXPECT_FALSE(Steps::FetchWhatIsHis().IsToDo());

  const auto make = [](const char* id) { return CreateItems(MetaData().GetItemByID(id), 1).front(); };
  Profile().Inventories.GetStashWeapons()->TryAdd(make("Billhook_01"));
  EXPECT_TRUE(Steps::FetchWhatIsHis().IsToDo());
  Profile().Inventories.GetPlayerEquippedInventoryWeapons()->TryAdd(make("Billhook_01"));
  EXPECT_FALSE(Steps::FetchWhatIsHis().IsToDo()) << "two will do";
  // Clothes are judged apart from weapons: having enough of those doesn't keep the cap in the
  // storehouse.
  Profile().Inventories.GetStashGears()->TryAdd(make("HideCap_01"));
  EXPECT_TRUE(Steps::FetchWhatIsHis().IsToDo());
}

TEST_F(TheGuide, LeavesThePlayerAloneWithAMessageAndWhileHeLiesFelled) {
  Quests().ForceStartQuest("Daily_Hunter");
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Profile().Quests.TrackQuest(Quests().GetStartedQuest("Daily_Hunter"));
  Play("wait 2");
  // The marker is seen before each of the two disturbances, so that its absence afterwards is due
  // to them.
  EXPECT_TRUE(Tutorial().Marker());
  ShowNetworkError();
  Play("wait 3");
  EXPECT_FALSE(Tutorial().Marker());

  Play("run StartNewEncounter AlderGrove 1\nwait 5");
  EXPECT_TRUE(Tutorial().Marker());
  FindMainCharacter()->Health()->Kill(/*forceKill=*/true);
  Play("wait 1");
  EXPECT_FALSE(Tutorial().Marker());
}

TEST_F(TheGuide, TradesTokensForTheNextRewardOfEitherCircle) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Net().Seasons.StartSeason();
  // The start of the season has to go through before its data is fetched, and the data has to
  // arrive before the first question.
  Settle();
  Net().Seasons.FetchSeasonData(/*force=*/true);
  Settle();
  EXPECT_FALSE(Steps::TradeTokens().IsToDo()) << "he has none";
  // Plenty of tokens, so that from here on the price can't be the reason for an answer.
  Profile().Resources.Currencies.SetQuantity(MetaData().Resources.GetResource("CircleToken"), 1000);
  Profile().Quests.CanAccessSeason = false;
  EXPECT_FALSE(Steps::TradeTokens().IsToDo()) << "the menu doesn't have the season yet";
  Profile().Quests.CanAccessSeason = true;
  EXPECT_TRUE(Steps::TradeTokens().IsToDo());
  Menus().Push(UIManager::SeasonProgressMenu);
  Play("wait 1");
  const Waypoint firstReward = Steps::TradeTokens().At;
  ASSERT_TRUE(firstReward && firstReward.Object->GetAbove<SeasonProgressListItem>());
  // With each tier of this circle claimed, nothing is left to buy in the open list. The way then
  // leads to a tab, behind which the other circle's rewards lie.
  for (const auto& tier : Net().Seasons.CurrentSeasonData()->SeasonMilestoneData["forest"]) tier->isClaimed = true;
  const Waypoint otherCircle = Steps::TradeTokens().At;
  EXPECT_TRUE(otherCircle && otherCircle.Object->Get<SeasonTabItem>());

  Menus().Push(UIManager::ShopMenu);
  Play("wait 1");
  EXPECT_FALSE(Steps::TradeTokens().At) << "A touch there would buy what the shop shows.";
}

TEST_F(TheGuide, TakesNoLootForWhatIsToBeCrafted) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1");
  const auto grove = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("AlderGrove"));
  grove->LootedItems["HealthPack_01"] = 1;
  // Set before the menu is pushed, because the results are those of the last encounter.
  Profile().Outing.LastEncounter = grove;
  Menus().Push(UIManager::EncounterCompletionMenu);
  Play("wait 1");
  auto* results = Menus().GetMenu<EncounterCompletionMenu>();
  ASSERT_TRUE(results);
  results->InputBlockerOnClick();
  Play("wait 1");
  results->OnActionButtonClick();  // on to the loot
  Play("wait 1");
  // Looking up a control by the item's ID does find something here, so the next check shows that
  // the way to crafting tells a loot slot from its own.
  EXPECT_TRUE(Waypoint::AtControl(CategoryRoles().HealthPack()->ID())) << "its slot bears the same name";
  EXPECT_FALSE(Ways::ToCraftingOf(*CategoryRoles().HealthPack()));
}

}  // namespace
}  // namespace Game
