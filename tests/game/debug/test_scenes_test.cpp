/*
 * Drives the debug scenes as a player would: a script taps and waits, then the tests look at the
 * live components it left behind. Open carries a game from launch past the tutorial into a named
 * scene and waits for its level, so what follows may use ActionLevel() at once. The studio, the
 * gallery layout and the spawner do without Open and start from LogIn or StartGame.
 */
#include "engine/animation/animator.h"
#include "engine/online/rooms/room_client.h"
#include "game/characters/character/character_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/debug/capture/capture_tools.h"
#include "game/debug/galleries/level_galleries.h"
#include "game/debug/panels/debug_menu.h"
#include "game/debug/test_scenes/encounter_creation.h"
#include "game/debug/test_scenes/gym_gameplay_manager.h"
#include "game/levels/loot/chest_component.h"
#include "game/levels/modules/module_slot_component.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "log_lines.h"
#include "scripted_game.h"

namespace Game {
namespace {

using Engine::Scenes;

class TestScenes : public ScriptedGame {
 protected:
  void Open(const std::string& scene) {
    LaunchPastTutorial();
    Play("run LoadScene " + scene + " false");
    AwaitLevel();
  }
  static void AwaitLevel() {
    RunUntil([] { return FindActionLevel() && ActionLevel().IsReady(); });
    AwaitArrival();
  }
  static size_t Enemies() { return Scenes::FindAll<EnemyComponent>().size(); }
};

TEST_F(TestScenes, TheGymShowsOneEntityOfACategoryAndChangesItsGround) {
  Open("GymGameplay");
  // Both enemies are tapped in turn, so a count of one shows that Tollman took the place of
  // Thornback.
  Play("tap TestPanelButton\nwait 0.2\ntap Thornback\nwait 0.5\ntap Tollman\nwait 0.5");
  ASSERT_EQ(Enemies(), 1u);
  EXPECT_EQ(Scenes::FindFirst<EnemyComponent>()->Object().Name, "Tollman");

  auto& gym = *Scenes::FindFirst<GymGameplayManager>();
  const auto shown = [&] {
    // One frame has to pass before the reading, so that flags set just before can take effect.
    Engine::FrameLoop::Step(0.02);
    return std::vector{gym.OwnGround->IsActive(), gym.forestShell->IsActive(), gym.tundraShell->IsActive()};
  };
  // With both flags raised the forest wins. Raising tundra alone then shows tundra, so the forest
  // request must not outlast the frame that served it.
  gym.useForestShell = gym.useTundraShell = true;
  EXPECT_EQ(shown(), (std::vector{false, true, false}));
  gym.useTundraShell = true;
  EXPECT_EQ(shown(), (std::vector{false, false, true}));
  Play("tap Own");
  EXPECT_EQ(shown(), (std::vector{true, false, false}));
}

TEST_F(TestScenes, TheTesterReplacesItsModuleAndFillsItsSpawners) {
  Open("TestModules");
  Play("tap TestPanelButton\nwait 0.2\ntap Forest_WolfPit");
  // Enemies must be there before the module is swapped; otherwise the final count of zero would
  // not show that they left with it.
  RunUntil([] { return Enemies() > 0; });
  Play("wait 1\ntap TestPanelButton\nwait 0.2\ntap Forest_Saplings\nwait 1");
  const auto modules = Scenes::FindFirst<ModuleSlotComponent>()->Object().Children();
  ASSERT_EQ(modules.size(), 1u);
  EXPECT_EQ(modules.front()->Name, "Forest_Saplings");
  EXPECT_EQ(Enemies(), 0u);
}

TEST_F(TestScenes, TheGuideOfTheGalleryFiltersAndLeadsToAModule) {
  Open("ModuleGallery");
  const Engine::GameObject& gallery = Scenes::FindFirst<Gallery>()->Object();
  RunUntil([&] { return gallery.Children().size() == PlaceableModules().size(); });
  Play("tap TestPanelButton\nwait 0.2\ntap Tundra");
  EXPECT_FALSE(Reads("Forest_Thicket"));
  // Tundra has filtered the forest entries out, so Show All must bring them back before one can be
  // tapped.
  Play("tap \"Show All\"\ntap Forest_WolfPit");
  EXPECT_LT(glm::distance(ActionLevel().mc->Position(), gallery.FindChild("Forest_WolfPit")->Transform.Position()), 7);
}

TEST_F(TestScenes, TheNetworkTestHasOneSharedCrateAndAWayHome) {
  LaunchPastTutorial();
  Play("run NetworkTest");
  AwaitLevel();
  EXPECT_EQ(Engine::RoomClient::Main().RoomName(), "MultiplayerTest");
  EXPECT_EQ(Scenes::FindAll<ChestComponent>().size(), 1u);
  Play("tap TestPanelButton\nwait 0.2\ntap LeaveGymButton");
  RunUntil([] { return SceneChanger().IsHomebaseLoaded() && !SceneChanger().IsLoading(); });
  EXPECT_NE(Engine::RoomClient::Main().RoomName(), "MultiplayerTest");
}

class FightScenes : public TestScenes, public testing::WithParamInterface<const char*> {};

TEST_P(FightScenes, HaveAPlayerAndEnemies) {
  Open(GetParam());
  EXPECT_TRUE(ActionLevel().mc);
  EXPECT_GT(Enemies(), 0u);
}
INSTANTIATE_TEST_SUITE_P(, FightScenes,
                         testing::Values("GymBossForest", "LOS_Easy_Day", "Forest_Easy_Day", "Tundra_Easy_Day"));

TEST_F(TestScenes, TheCaptureStudioShowsOnePanelAndOneWeapon) {
  LogIn();
  Scenes::Load("CaptureStudio");
  const auto& tool = *Scenes::FindFirst<CaptureTool_UI_Poses>();
  Play("wait 0.1\ntap GearButton\ntap Tank_Gear\ntap WeaponButton");
  EXPECT_FALSE(tool.gearPanel->IsActive());
  // Two weapons are taken one after the other, and the hand must hold the second alone. Its model
  // is called LongRifle, although its button says Sniper_Weapon.
  Play("tap Pistol_Weapon\ntap Sniper_Weapon\ntap WeaponButton\ntap HideButton");
  EXPECT_FALSE(tool.weaponPanel->IsActive() || tool.gearPanel->IsActive() || tool.mcGirl->IsActive());
  const auto held = Scenes::FindFirst<CaptureTool_WeaponSelection>()->mcHandBone->Children();
  ASSERT_EQ(held.size(), 1u);
  EXPECT_EQ(held.front()->Name, "LongRifle");
}

// Opens LayOut to the test and empties Init, so the children are those of the one LayOut call.
class GalleryOfSizes final : public Gallery {
 public:
  using Gallery::LayOut;

 private:
  void Init() override {}
};

TEST_F(TestScenes, AGalleryFillsItsColumnsAndSkipsBadRecords) {
  LogIn();
  auto& gallery = Scenes::Active().Add("Gallery").Add<GalleryOfSizes>();
  gallery.lenght = 80;
  gallery.width = 70;
  const char* model = "Figures/Runa";
  // Bad lacks its second size and Unknown its model; both are left out and B still follows A. C
  // and D show the spacing in a column: sizes of 20 with 10 between them put z at -20 and then at
  // -50.
  Await(gallery.LayOut({{"A", model, "25x10"},
                        {"Bad", model, "25"},
                        {"Unknown", "Nowhere", "5x5"},
                        {"B", model, "5x20"},
                        {"C", model, "20x20"},
                        {"D", model, "20x20"},
                        {"E", model, "20x20"}}));
  std::vector<std::string> places;
  for (const auto& piece : gallery.Object().Children()) {
    places.push_back(
        Engine::Format("{0} {1} {2}", piece->Name, piece->Transform.Position().x, piece->Transform.Position().z));
  }
  EXPECT_EQ(Engine::Join(places, ", "), "A 0 -25, B 0 -55, C -32.5 -20, D -32.5 -50, E -32.5 -50");
}

TEST_F(TestScenes, AnAuthoredSpawnerTellsItsLootOnlyWhenThatIsOverridden) {
  StartGame();
  Engine::GameObject& point = Scenes::Active().Add("Point");
  point.Add<EncounterSpawner>().ID = "Guards";
  auto& authored = point.Add<EncounterCreationEncounterSpawner>();
  authored.LootTableOverride = "CrateLoot";
  // A table name alone changes nothing while OverrideActive is off. Once it is on, the text pairs
  // the ID of the EncounterSpawner on the same object with the table.
  EXPECT_EQ(authored.GetLootOverrideJSONString(), "");
  authored.OverrideActive = true;
  EXPECT_EQ(authored.GetLootOverrideJSONString(), "Guards=CrateLoot");
}

}  // namespace
}  // namespace Game
