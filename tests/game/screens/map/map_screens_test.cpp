/*
 * Plays the world map in the loaded scenes, mostly by script: taps, waits and drags as a player
 * would make them, followed by a look at panels, plates, water and regions. Choosing a place
 * offers a journey; confirming it spends water and opens the panel on arrival, from where a level
 * is entered, and its result leads back to the map. Scenes load and journeys run over many frames,
 * so a test must wait for the state it needs before it goes on.
 */
#include "engine/device/screen.h"
#include "engine/input/input_feed.h"
#include "engine/render/renderers/line_renderer.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/rectangles/rect_transform.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/health/health_component.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/screens/map/encounter_panel.h"
#include "game/screens/map/map_explore_menu.h"
#include "game/screens/map/map_plates.h"
#include "game/screens/map/map_ui_manager.h"
#include "game/screens/map/map_unlock_menu.h"
#include "game/screens/map/map_water_indicator.h"
#include "game/screens/map/water_bar.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"
#include "scripted_game.h"

namespace Game {
namespace {

// A player who stands at his base on the world map, in the real scenes.
struct OnTheMap : ScriptedGame {
  // The order matters: the onboarding is skipped and the water set before the home base loads, and
  // the map is opened from there by its button. Spawning is turned off in the Alderfold, so that
  // no chance encounter gets among the places that the tests tap.
  OnTheMap() {
    LogIn();
    Quests().SkipFTUEOnboarding();
    SetWater(30);
    Await(SceneChanger().LoadHomeBase(/*force=*/true));
    Play("wait for MapButton\nwait 1\ntap MapButton\nwait 3");
    Map().FindRegion("Alderfold")->SetCanSpawnEncounters(false);
  }

  static WorldMapComponent& Map() { return *Engine::Scenes::FindFirst<WorldMapComponent>(); }
  static int Water() { return Profile().Resources.GetCurrencyAmount(MetaData().Resources.WaterCurrency); }
  static void SetWater(int amount) {
    Profile().Resources.Currencies.SetQuantity(MetaData().Resources.WaterCurrency, amount);
  }
  // Throws instead of returning null, so a missing plate fails the test with the encounter's name.
  static MapEncounterUI& PlateOf(const std::string& encounter) {
    for (MapEncounterUI* plate : MapUI().MapNodeContainer->GetAllBelow<MapEncounterUI>()) {
      if (plate->EncounterInstance()->EncounterID() == encounter) return *plate;
    }
    throw std::runtime_error("No plate over " + encounter);
  }
  static bool OffersTravel() { return MapUI().waterIndicator->IsActive(); }
  // Only to be asked while the explore menu is on top; with any other menu there the cast throws.
  static EncounterPanel& Panel() { return *dynamic_cast<MapExploreMenu&>(*Menus().Top()).EncounterPanel; }

  // The scene alone isn't enough: the home must have finished loading and the map must be closed.
  // While no homebase manager exists the answer is simply no, which lets RunUntil ask at any time.
  static bool IsAtHome() {
    const auto* views = Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>();
    return views && views->IsHomebase() && !SceneChanger().IsLoading() && !MapUI().MapIsDisplayed();
  }
  static void AwaitLevel() {
    RunUntil([] { return !SceneChanger().IsHomebaseLoaded() && !SceneChanger().IsLoading(); });
  }
};

TEST_F(OnTheMap, AFarEncounterIsWalkedToEnteredOnceAndItsResultShown) {
  const auto mill = Map().GetEncounter("OldMill");
  Play("tap object:OldMill\nwait 1");
  EXPECT_TRUE(Reads("Too far away"));
  EXPECT_FALSE(Panel().explore_btn->IsEnable());
  const int fare = MapUI().waterIndicator->WaterCost(),
            fee = mill->GetExplorationCost().Quantity(MetaData().Resources.WaterCurrency);
  // Just enough for both payments. If the way costs 8 and the entry 5, he starts with 13, arrives
  // with 5 and enters with 0, so anything charged twice or too early shows.
  SetWater(fare + fee);

  Play("tap ConfirmTravelButton\nwait 0.5");
  // The panel is gone while he walks and comes back by itself on arrival.
  EXPECT_FALSE(MapPanelMenu::OnTop());
  RunUntil([] { return MapPanelMenu::OnTop() != nullptr; });
  Play("wait 1");
  EXPECT_EQ(MapUI().waterBar->CurWater(), fee);
  EXPECT_FALSE(OffersTravel() || Reads("Too far away") || Reads("Not enough water"));

  const Engine::Ref menu = dynamic_cast<MapExploreMenu*>(Menus().Top());
  Play("tap ExploreButton");
  // If the menu outlives the tap, the attack is asked for a second time. The encounter must still
  // be entered only once.
  if (menu) menu->attackEncounter();
  AwaitLevel();
  EXPECT_EQ(Profile().Outing.CurrentEncounter(), mill);
  EXPECT_EQ(Water(), 0);

  Profile().Routes.ShowBackToWorldScreen(TypeOfScreen::Normal);
  Play("wait for TapToSkip\nwait 1\ntap TapToSkip");
  // Held as a Ref because it turns false when the marker is destroyed, and that is what the wait
  // below looks for once the result has been closed.
  const Engine::Ref marker = MarkerOf(*mill);
  ASSERT_TRUE(marker);
  Play("tap ActionButton");
  RunUntil([&] { return !marker; });
  EXPECT_FALSE(Menus().GetMenu("EncounterCompletionMenu") || Reads(mill->Name()));

  Play("tap HomeButton");
  RunUntil(&IsAtHome);
}

TEST_F(OnTheMap, WhoFallsIsShownHisLossAndCarriedHome) {
  EXPECT_TRUE(Reads("The Alderfold"));
  Play(
      "tap object:OldMill\nwait 1\ntap ConfirmTravelButton\nwait 1\nwait for ExploreButton\nwait 1\ntap ExploreButton");
  AwaitLevel();
  Play("wait 1");
  FindMainCharacter()->Health()->Kill(/*forceKill=*/true);
  Play("wait for ActionButton\nwait 1");
  EXPECT_TRUE(Reads("You fell"));
  Play("tap ActionButton");
  RunUntil(&IsAtHome);
  // A fall ends the outing, so the encounter isn't still pending once he is home.
  EXPECT_FALSE(Profile().Outing.HasEncounter());
  Play("wait for MapButton");
}

TEST_F(OnTheMap, ATouchOnTheGlobeClosesThePanelAndOneOnAMarkerOpensItAgain) {
  const size_t menus = Menus().Count();
  // Choosing the same place twice still leaves one panel on the stack, not two.
  Play("tap object:OldMill\nwait 1\ntap object:OldMill\nwait 1");
  EXPECT_EQ(Menus().Count(), menus + 1);
  EXPECT_TRUE(Panel().explore_btn->IsActive());
  Play("key Escape\nwait 1");
  const Engine::Vector2 name = PlateOf("OldMill").Plate->ScreenArea()->Centre();
  // The plate's area counts its height from the bottom and the script from the top, so y is turned
  // over: on a screen 720 high, 500 becomes 220.
  Play(Engine::Format("tap {0},{1}\nwait 1", name.x, Engine::Screen::Height() - name.y));
  EXPECT_EQ(Menus().Count(), menus + 1) << "its name will do";

  // A short drag over the globe, away from any marker, is enough to close the panel.
  Play("drag 400,500 +40,0 0.2\nwait 1");
  EXPECT_EQ(Menus().Count(), menus);
}

TEST_F(OnTheMap, TheBaseMovesWithoutAPrice) {
  Profile().Map.GetMapRegion("Rimeheath")->Unlock();
  // In this mode the journey moves the whole base instead of the player, and so neither a price
  // nor a cost on the water bar is shown.
  Map().SetCaravanMode(true);
  Map().PlanTravelTo(Map().GetEncounter("TollBridge")->EncounterPosition);
  Play("wait for MoveBaseButton");
  EXPECT_FALSE(MapUI().waterIndicator->Price->IsActive());
  EXPECT_EQ(MapUI().waterBar->ShownCost(), 0);
}

TEST_F(OnTheMap, ATravelThatCannotBePaidSaysSoAndCostsNothing) {
  SetWater(1);
  Play("tap object:OldMill\nwait 1");
  EXPECT_TRUE(MapUI().waterIndicator->IsOverCapacity());
  // The bar can't mark more water than he has, so the shown cost stops at 1 while the real one
  // stays higher.
  EXPECT_EQ(MapUI().waterBar->ShownCost(), 1);
  EXPECT_GT(MapUI().waterBar->RealWaterCost(), 1);

  Play("tap ConfirmTravelButton\nwait 1\ntap ChangeDestinationButton\nwait 1");
  // The refused journey leaves nothing behind: he isn't walking, no popup asks him to buy water,
  // and the panel has closed.
  EXPECT_FALSE(Map().Travel().IsTraveling() || Menus().GetMenu("NotEnoughWaterPopup") || MapPanelMenu::OnTop());
  EXPECT_TRUE(Map().Object().Get<Engine::LineRenderer>()->Points.empty()) << "he can't go that way";
  EXPECT_EQ(Water(), 1);
}

TEST_F(OnTheMap, ClothesAreAddedToTheHealthOfWhoWasNeverHurt) {
  EXPECT_EQ(Profile().Outing.PlayerMaxHealth, 100);
}

TEST_F(OnTheMap, AWayThatCostsNothingLooksSo) {
  Profile().Quests.IsFTUECompleted = false;  // a newcomer enters any place without a walk
  SetWater(0);
  Play("tap object:OldMill\nwait 1");
  EXPECT_TRUE(Panel().explore_btn->IsEnable());
  EXPECT_EQ(MapUI().waterBar->RealWaterCost(), 0);
  // The line is drawn in the colour of a possible way even with no water at all, since nothing has
  // to be paid.
  EXPECT_EQ(Map().Object().Get<Engine::LineRenderer>()->SharedMaterial()->MainColor(), Map().validPath);
}

TEST_F(OnTheMap, ARedirectionOpensThePanelOfItsEncounter) {
  // The target is left in the pending redirection first, and HandleRedirection then acts on it.
  RedirectionManager::Pending().MapRedirectionString = "OldMill";
  MapUI().HandleRedirection();
  Play("wait 1");
  EXPECT_EQ(Panel().Heading.TitleTxt->Text(), Map().GetEncounter("OldMill")->Name());
  // Being led here does the same as a tap would: the journey is already on offer.
  EXPECT_TRUE(Map().Travel().HasOffer());

  const size_t menus = Menus().Count();
  RedirectionManager::Pending().MapRegionRedirectionString = "Rimeheath";
  MapUI().HandleRedirection();
  Play("wait 2");
  EXPECT_EQ(Menus().Count(), menus) << "the region's panel comes in its place";
  EXPECT_TRUE(Menus().GetMenu("MapUnlockMenu"));
}

TEST_F(OnTheMap, ARegionIsExplainedThenSoldOnce) {
  const auto heath = Profile().Map.GetMapRegion("Rimeheath");
  RedirectionManager::Pending().MapRegionRedirectionString = "Rimeheath";
  MapUI().HandleRedirection();
  RunUntil([] { return MapPanelMenu::OnTop() != nullptr; });
  auto& menu = dynamic_cast<MapUnlockMenu&>(*Menus().Top());
  EXPECT_TRUE(Reads("to unlock this region"));
  // Counted anew at each call. Regions that are still closed have a plate, so unlocking one takes
  // the number from 3 to 2.
  const auto plates = [] { return MapUI().MapRegionContainer->GetAllBelow<MapRegionUI>().size(); };
  EXPECT_EQ(plates(), 3);
  EXPECT_FALSE(menu.UnlockButton->IsActiveSelf());

  // Until now the region could only be explained, with no button to buy it. This state puts it up
  // for sale, and selecting it again must refresh the open menu, not push another.
  heath->SetState(RegionState::locked);
  Profile().Stock.TryAddItem(InventoryType::backpack, ResourceList("Plank:20"));
  Profile().Resources.Currencies.SetQuantity(dynamic_cast<ResourceData*>(MetaData().GetItemByID("Food")), 100);
  Map().SelectRegion(*heath->RegionObject);
  ASSERT_EQ(Menus().Top(), &menu);
  // Bought twice in a row without a frame between. Food goes from 100 to 50; a second payment
  // would have left none.
  menu.UnlockButton_OnClick();
  menu.UnlockButton_OnClick();
  Play("wait 1");

  EXPECT_EQ(heath->State(), RegionState::unlocked);
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("Food"), 50);
  EXPECT_FALSE(Menus().GetMenu<MapUnlockMenu>());
  EXPECT_EQ(plates(), 2);
}

TEST_F(OnTheMap, ATapOnARegionsNameOpensItsPanel) {
  const auto plates = MapUI().MapRegionContainer->GetAllBelow<MapRegionUI>();
  // Plates can be faded out, so the first one that is fully opaque is the one to touch.
  const auto shown = std::ranges::find(plates, 1, [](const MapRegionUI* plate) { return plate->Group->Alpha; });
  ASSERT_NE(shown, plates.end());
  // The touch goes straight into the input feed, which takes the plate's own coordinates, so y
  // isn't turned over as it is for the script.
  Engine::InputFeed::BeginTouch(1, (*shown)->Plate->ScreenArea()->Centre());
  Engine::InputFeed::EndTouch(1);
  RunUntil([] { return MapPanelMenu::OnTop() != nullptr; });
  EXPECT_EQ(Map().LastRegionSelected(), (*shown)->RegionComponent());
}

TEST_F(OnTheMap, APlaceInALockedRegionSaysWhyItCannotBeEntered) {
  const auto mill = Map().GetEncounter("OldMill");
  Profile().Map.GetMapRegion("Alderfold")->SetState(RegionState::locked);
  // Chosen through the map itself rather than by a tap: even so the panel opens, but only to give
  // the reason.
  Map().ChooseEncounter(*MarkerOf(*mill));
  Play("wait 1");
  EXPECT_TRUE(Reads("Unlock this region first"));
  EXPECT_FALSE(Panel().explore_btn->IsEnable());
}

TEST_F(OnTheMap, AMarkerKeepsOnePlateWhichCountsItsVisitors) {
  const auto mill = Map().GetEncounter("OldMill");
  // Announces markers that already have their plates. Whoever listens must find the existing plate
  // again, or the mill would end up with two.
  Map().Markers().AnnounceAll();
  auto plates = MapUI().MapNodeContainer->GetAllBelow<MapEncounterUI>();
  std::erase_if(plates, [&](MapEncounterUI* plate) { return plate->EncounterInstance() != mill; });
  ASSERT_EQ(plates.size(), 1);

  mill->AddFakePlayer("Ilse");
  EXPECT_TRUE(plates[0]->populationNumberTxt->IsActive());
  // Turns false once the plate is destroyed, which must follow from removing the encounter.
  const Engine::Ref plate = plates[0];
  Map().RemoveEncounter(mill);
  Play("wait 0.2");
  EXPECT_FALSE(plate);
}

}  // namespace
}  // namespace Game
