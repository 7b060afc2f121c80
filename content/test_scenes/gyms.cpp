// The scenes in which fights are tried, alone or in a room.
#include "content/kit/model.h"
#include "content/scenes/action_scenes.h"
#include "content/test_scenes/test_level.h"
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/encounter_tables.h"
#include "game/debug/panels/debug_button.h"
#include "game/debug/panels/menu_debug_panel.h"
#include "game/debug/test_scenes/gym_gameplay_manager.h"
#include "game/debug/test_scenes/network_test_parts.h"
#include "game/debug/test_scenes/test_scene_game_manager.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/levels/spawning/spawn_info.h"
#include "game/network/net_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game::TestScenes {
namespace {

// The common start of the gym, the line of sight scene and the multiplayer test. The walls and
// spawn places in those scenes are set out around it.
constexpr Engine::Vector2 gymStart{0, -3};

// Makes all three clearings at once and switches between them afterwards, so that choosing a
// ground builds nothing new.
void AddGroundChoice(Engine::Scene& scene, const Theme::Piece& list) {
  auto& gym = scene.Add("Gym").Add<GymGameplayManager>();
  gym.OwnGround = AddTestClearing(scene, Places::desert);
  gym.forestShell = AddTestClearing(scene, Places::forest);
  gym.tundraShell = AddTestClearing(scene, Places::tundra);
  // Both shells are put away at first, which leaves the desert as the ground to begin with.
  gym.SetGymShell(*gym.forestShell, *gym.tundraShell, /*disableBoth=*/true);

  list.Caption().Says("Ground");
  const Theme::Piece grid = TestButtonGrid(list);
  for (const std::string ground : {"Own", "Forest", "Tundra"}) {
    // The name is copied into the handler, since the loop variable ends with its turn. "Forest"
    // sets the first flag and clears the second; "Own" matches neither, so both are cleared.
    DebugButton::Make(*TestButtonTemplate(), grid.Object(), ground, [&gym, ground] {
      gym.useForestShell = ground == "Forest";
      gym.useTundraShell = ground == "Tundra";
    });
  }
}

// Adds one category to the column: a caption, a grid of buttons and a spawner of its own at the
// given place.
void AddSpawnList(Engine::Scene& scene, const Theme::Piece& list, EncounterSpawnCategory category,
                  Engine::Vector3 place) {
  list.Caption().Says(ToText(category));
  // The scene calls this four times with the same list, so one object carries four of these
  // panels. Each must be filled through the reference returned here; a lookup by type couldn't
  // tell them apart.
  auto& panel = list.Object().Add<MenuDebugPanel>();
  panel.category = category;
  panel.ButtonPrefab = TestButtonTemplate();
  panel.ScrollPanelRoot = TestButtonGrid(list);
  // Turned by 180 to face negative z, which is where the start lies for the places at z 0 and 2.
  panel.spawner = Kit::AddPart(scene.Add("Spawner"), "Place", {place, {0, 180, 0}}).Add<EncounterSpawner>();
}

const Engine::SceneContent gymGameplayScene("GymGameplay", [](Engine::Scene& scene) {
  using enum EncounterSpawnCategory;
  AddTestLevel(scene, gymStart);
  const Theme::Piece list = AddTestPanel(scene, "Gym").List().Spaced(Theme::Space::small);
  AddGroundChoice(scene, list);
  // Each category has a place of its own, so that what one list spawns doesn't stand in another's.
  // Enemies appear farthest off, nearly 8 from the start; containers stand 3 beside it.
  AddSpawnList(scene, list, enemy, {6, 0, 2});
  AddSpawnList(scene, list, harvestable, {2, 0, 0});
  AddSpawnList(scene, list, container, {3, 0, -3});
  AddSpawnList(scene, list, rarityContainer, {5.5, 0, -3});
});

// The id names the spawner and also chooses the encounter, so the type can stay none.
void PutOpponents(Places::Site& site, const std::string& id, const Places::Points& points) {
  site.Spawner(id, EncounterSpawnType::none, points).EncounterId = id;
}

const Engine::SceneContent gymBossForestScene("GymBossForest", [](Engine::Scene& scene) {
  AddTestLevel(scene, {0, -14});
  Engine::GameObject& hollow = scene.Add("Hollow");
  // The template is built straight into the object made here, without a separate instance beneath
  // it.
  Engine::Catalogue::Find<Engine::Template>(SharedAddress("OldKnotsHollow"))->Build(hollow);
});

// Walls and rocks between the start and those who could see it.
const Engine::SceneContent lineOfSightScene("LOS_Easy_Day", [](Engine::Scene& scene) {
  AddTestLevel(scene, gymStart);
  AddTestClearing(scene, Places::forest);
  // With a fixed seed the cover comes out the same each time, so trials can be compared.
  Places::Site site(scene.Add("Cover"), Places::forest, Places::Around({0, 0}, {12, 10}), /*seed=*/1);
  // The walls leave a gap from x -2 to 2, but both opponents stand behind stone. The line from the
  // start at (0, -3) to the one at (-5, 3) meets this wall near (-3.2, 0.8); the other side
  // mirrors it.
  site.Row("RuinedWall", {{-8, 0}, {-2, 1}});
  site.Row("RuinedWall", {{2, 1}, {8, 0}});
  site.PutAll("Boulder", {{0, 4}, {-9, -5}, {9, -5}});
  PutOpponents(site, "FrailStillwalker", {{-5, 3}});
  PutOpponents(site, "Tollman", {{5, 3}});
});

// The level of an encounter at its first difficulty, which the player's map needn't hold.
void AddTrialOf(Engine::Scene& scene, const std::string& encounterID) {
  if (!MetaData().IsInitialized) {  // as at the start of the program
    // Thrown before anything is created or the profile is touched, so a scene opened too early
    // leaves no half-made encounter behind.
    throw std::runtime_error(Engine::Format(
        "{0} is made from tables that aren't read yet: open it by LoadScene in the console, or in a script.",
        scene.Name()));
  }
  // The order matters: the instance is created from its table row, gets its level, and is then
  // started at the server's time.
  const auto run = std::make_shared<EncounterInstance>();
  run->Create(nullptr, *MetaData().Encounters.GetEncounter(encounterID), "", false, nullptr);
  run->Level = 1;
  run->Initiate(ServerClock::GetServerTime(), {});
  // AddActionLevel is handed only the scene, so the encounter has to stand in the profile before
  // that call. It takes the place of whatever encounter was current there.
  Profile().Outing.SetCurrentEncounter(run);
  AddActionLevel(scene);
}

const Engine::SceneContent forestTrialScene("Forest_Easy_Day",
                                            [](Engine::Scene& scene) { AddTrialOf(scene, "AlderGrove"); });
const Engine::SceneContent tundraTrialScene("Tundra_Easy_Day",
                                            [](Engine::Scene& scene) { AddTrialOf(scene, "FrozenCopse"); });

// All who play on one server meet here, at a crate that belongs to the room.
const Engine::SceneContent multiplayerTestScene("MultiplayerTest", [](Engine::Scene& scene) {
  TestSceneGameManager& level = AddTestLevel(scene, gymStart, /*isShared=*/true);
  // The room is named after the scene, so players who open the same scene look for the same room.
  level.RoomName = scene.Name();
  AddTestClearing(scene, Places::forest);

  Engine::GameObject& crate = scene.Add("CrateSpawner");
  // The crate is given by its address and not as an object, so the spawner itself decides when one
  // is made.
  crate.Add<NetworkStaticNetTestSpawner>().objectToSpawn = SharedAddress("Containers/Crate");
  crate.SetActive(false);  // until the room is entered
  // The spawner is switched off in the line above and wakes when the game is ready. The reference
  // stays good because the scene owns the object, not this function.
  level.RegisterForGameReadyEvent([&crate] { crate.SetActive(true); });

  AddTestPanel(scene, "Room").MainButton("LeaveGymButton", "UI_Btn_BackHome").Object().Add<ExitMPGymButton>();
});

}  // namespace
}  // namespace Game::TestScenes
