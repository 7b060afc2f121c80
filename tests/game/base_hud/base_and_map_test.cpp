/*
 * Scripted play through the crossings between base and map, with the walking stick, the currency
 * bar and the map's filters along the way. The tests put what they need into the profile, load the
 * scene, let Play tap through a script and then read the HUD, the menus or the profile. What the
 * scene is to show at its start is therefore set before the load. A script that can't press a
 * button throws, so a closing tap or wait is a check of its own.
 */
#include "base_hud_fixture.h"
#include "engine/assets/catalogue.h"
#include "game/homebase/scene/homebase_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/base/main_currency_container.h"
#include "game/hud/base/region_info.h"
#include "game/hud/buildings/collect_notification_item.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/stock/player_inventories.h"
#include "game/screens/buildings/building_stats.h"
#include "game/screens/buildings/upgrade_menu.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/worldmap/world_map_component.h"

namespace Game {
namespace {

TEST_F(AtHome, ARedirectionToTheNameMenuLeadsThereAndHomeAgain) {
  ComeHome();
  // The script stops at the name field, and typing starts only after the arrival has been awaited.
  Play("run OpenMenu CharacterNameMenu\nwait for NameField");
  AwaitArrival();
  Play("type Wren\ntap ConfirmButton\nwait for BuildButton");
  EXPECT_EQ(Profile().Identity.PlayerName(), "Wren");
}

TEST_F(AtHome, TheMapIsReachedAndLeftAlsoFromTheMiddleOfAPlacement) {
  ComeHome();
  Play("tap MapButton\nwait for HomeButton\nwait 1");
  EXPECT_FALSE(PanelOf(Profile().Homebase.HQ).IsActive());
  // While this flag is set a tap on HomeButton leads nowhere; the same tap works once it is
  // cleared.
  BaseHud().IsLoadingEncounter = true;
  Play("tap HomeButton\nwait 0.5");
  EXPECT_FALSE(FindWorldManager()->IsHomebase());
  BaseHud().IsLoadingEncounter = false;
  Play("tap HomeButton\nwait for BuildButton\nwait 1");

  // The event starts a placement without any menu. CancelButton shows that it is under way when
  // the map is opened over it.
  GlobalEventManager::Events().StartBuildingCreation.Raise(
      *MetaData().Database.GetObjectAs<HomebaseItemData>("Well_1"));
  Play("wait for CancelButton");
  Profile().Routes.OpenWorldMap();
  Play("wait for HomeButton\nwait 1\ntap HomeButton");
}

TEST_F(AtHome, TheStickShowsOnlyOnFootAndWalks) {
  ComeHome();
  EXPECT_FALSE(BaseHud().JoystickTopContainer->IsActive());
  Play("tap ExploreButton\nwait 0.3\ndrag JoystickContainer +60,+0 0.3");
  EXPECT_FALSE(FindHomebase()->TycoonCameraActive);
  EXPECT_TRUE(Hub().JoystickMoved());
  Play("tap ExploreButton\nwait while JoystickContainer 1");
}

TEST_F(AtHome, NoPurseHidesTheMarkerOfAPanelsWayOut) {
  Own("Well_1", {4, 4});
  ComeHome();
  MainCurrencies().RefreshFactionCurrencies(12345);  // it reaches as far as the panel
  Play("tap MapButton\nwait 3\ntap object:OldMill\nwait 1");
  // The marker is put under the close button as the tutorial would show it. Both areas are
  // optional, so they are asserted before they are compared, and an empty shared area means no
  // overlap.
  const auto look = Engine::Catalogue::Find<Engine::Template>(Tutorial().Markers.at(HighlightType::dot));
  const Engine::Ref marker = Engine::Instantiate(*look, Tutorial().FindTarget("MapExploreMenu_CloseButton"));
  Play("wait 0.2");
  const auto dot = Engine::RectTransform::Of(*marker).ScreenArea();
  const auto purses = Engine::RectTransform::Of(MainCurrencies().Object()).ScreenArea();
  ASSERT_TRUE(dot && purses);
  EXPECT_TRUE(dot->SharedWith(*purses).IsEmpty());
}

TEST_F(AtHome, ATapOnTheNameOfAButtonPressesIt) {
  ComeHome();
  const Engine::Vector2 name = BaseHud().btn_journal->ButtonLabel->Rectangle().ScreenArea()->Centre();
  // Screen areas count y from the bottom and scripts from the top of 720, so a name centred at y
  // 700 is tapped at 20.
  Play(Engine::Format("tap {0},{1}\nwait for menu:JournalMenu 2", name.x, 720 - name.y));
}

TEST_F(AtHome, OneFilterOfTheMapIsOnAtMostAndTheRegionIsNamed) {
  ComeHome();
  Play("tap MapButton\nwait for HomeButton\nwait 1");
  EXPECT_FALSE(BaseHud().regionInfo->label->Text().empty());
  std::string told;
  // Told in order: StoryFilter turns Onboarding on, EventFilter turns it off before Event goes on,
  // and the second tap on EventFilter leaves none on.
  FindWorldManager()->WorldMapComponent()->EncounterFiltered.Subscribe(
      BaseHud(), [&](EQuestCategory category, bool on) { told += (on ? "+" : "-") + ToText(category); });
  Play("tap StoryFilter\ntap EventFilter\ntap EventFilter");
  EXPECT_EQ(told, "+Onboarding-Onboarding+Event-Event");
}

TEST_F(AtHome, TheShopShowsTheGemsBeforeAnyWaterCanBeStored) {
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

TEST_F(AtHome, AfterAStartOnTheMapTheBaseHasItsPanelsAndNoneOfTheMap) {
  const Building well = Own("Well_1", {4, 8});
  // The load ends on the map with this mode, so ComeHome, which waits for BuildButton, can't be
  // used here.
  Profile().Map.CurrentViewMode = CameraViewMode::worldMap;
  Await(SceneChanger().LoadHomeBase(/*force=*/true));
  Play("wait for HomeButton\nwait 1\ntap RegionInfoButton\nwait 0.5");
  ASSERT_TRUE(Menus().IsTopKey(UIManager::MapUnlockMenu));
  // Called with the unlock menu still open; the HUD has to be on top again afterwards.
  BaseHud().BackToBase();
  Play("wait for BuildButton\nwait for CollectButton 1\nwait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());
  Play("tap " + Point(well) + "\nwait for InfoButton 1");
}

}  // namespace
}  // namespace Game
