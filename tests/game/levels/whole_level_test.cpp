/*
 * Plays a whole run, from the profile through the change of scene into the level and back to the
 * map. WholeLevel replaces shell and modules by plain ones, so the script can rely on fixed places
 * and counts. Start creates the encounter and awaits its route; PlayAndLeave then checks the
 * level, kills the enemy, gathers wood and walks out. The same course is run alone and as host of
 * a room, followed by the cases where the room fails.
 */
#include "content/props/exits.h"
#include "engine/navigation/navigation.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/physics/colliders.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/game_layers.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/game_manager.h"
#include "game/levels/game_manager_network.h"
#include "game/levels/modules/module_spawner_component.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/network/client/net_configuration.h"
#include "game/network/rooms/net_rooms.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/encounter_start.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "scripted_game.h"

namespace Game {
namespace {

// A strip from z = -20 to 20 with the exit at -19 and the player at -14. The ground's box is 1
// high and centred at -0.5, which puts its surface at 0. The single 1x1 slot allows one module
// only.
const Engine::Template plainShell("NET_PlainShell", [](Engine::GameObject& root) {
  root.Add<Engine::NetworkView>();
  Engine::GameObject& ground = root.AddChild("Ground");
  ground.SetLayer(GameLayers::MainGround);
  ground.Transform.SetLocalPosition({0, -0.5f, 0});
  ground.Add<Engine::BoxCollider>().SetSize({12, 1, 40});
  root.AddChild("PlayerPartyPosition").AddChild("First").Transform.SetLocalPosition({0, 0, -14});
  root.AddChild("Modules").Add<ModuleSpawnerComponent>();
  root.AddChild("Slot").Add<ModuleSlotComponent>().Size = "1x1";
  Props::AddExits(root, {{{0, 0, -19}, {12, 3, 2}}});
});

// Each spawner has one child as its slot, so the level holds one harvest, one container and one
// enemy. The enemy stands at 18, 32 away from the player's start, to keep it out of the opening
// checks.
const Engine::Template plainModule("Modules/Plain", [](Engine::GameObject& root) {
  for (const auto& [entity, z] : {std::pair("Deadfall", -10.f), {"Crate", -5.f}, {"FrailStillwalker", 18.f}}) {
    Engine::GameObject& spawner = root.AddChild(entity);
    spawner.Add<EncounterSpawner>().EncounterId = entity;
    spawner.AddChild("Place").Transform.SetLocalPosition({0, 0, z});
  }
});

// From the profile through the change of scene and back, in a level that is the same each time.
class WholeLevel : public ScriptedGame {
 protected:
  WholeLevel() {
    LogIn();
    Quests().SkipFTUEOnboarding();
    Cheats().IgnoreCost = true;
    for (EncounterTypeData* module : MetaData().Encounters.GetModulesTypeData())
      module->SetTemplate(plainModule.Address());
  }

  // The shell must be set on the record before the encounter is created and started from it.
  void Start(std::string_view id, EncounterStart start = {}) {
    EncounterData& record = *MetaData().Encounters.GetEncounter(id);
    record.SetShellToLoad("PlainShell");
    encounter_ = Profile().Places.CreateEncounter(record);
    Await(Profile().Routes.StartEncounter(encounter_, std::move(start)));
  }

  // Expects that Start has run, with PlayerHealthPercent set to 0.5 before it.
  void PlayAndLeave() {
    const GameManager& level = ActionLevel();
    ASSERT_TRUE(level.IsReady());
    const EncounterCompletion& counters = *encounter_->EncounterCompletion;
    EXPECT_EQ(std::tuple(counters.TotalEnemies, counters.TotalHarvestables, counters.TotalContainers),
              std::tuple(1, 1, 1));
    EXPECT_NEAR(level.mc->Position().z, -14, 0.1);
    EXPECT_NEAR(level.mc->Health()->HealthRatio(), 0.5, 0.01);
    auto& enemy = *Engine::Scenes::FindFirst<EnemyComponent>();
    // Shell and module are built at run time, so this shows that navigation covers the finished
    // ground from end to end.
    EXPECT_TRUE(Engine::Navigation::PathExists(level.mc->Position(), enemy.Position()));
    enemy.Health()->Kill(true);

    Play("run GoTo Deadfall\nwait 0.2\nkey E 0.2\nwait 0.3");
    // The wood may already have been picked up where it fell; only if not does the player walk to
    // it.
    if (!Profile().Inventories.HasItemInBackpack("Wood")) Play("run GoTo Wood");
    // The last wait is a little longer than the two seconds an exit asks for.
    Play("wait 1.2\nrun GoTo Exit\nwait 2.2");
    // The profile's run and the level scene need not end in the same frame, so both are awaited
    // before the result is read.
    RunUntil([] { return !Profile().Outing.HasEncounter() && !FindActionLevel(); });
    EXPECT_TRUE(encounter_->Success && encounter_->EnnemyGoalCompletion);
    // Enemy and harvest are done and the crate was never opened: 2 of 3.
    EXPECT_FLOAT_EQ(encounter_->Completion, 2.f / 3);
    EXPECT_GE(encounter_->LootedItems.ValueOr("Wood", 0), 3);
  }

  // Waits until both the run and the level's scene are gone, since either alone could leave the
  // player stuck between level and map.
  static void ExpectTheWayBackToTheMap() {
    RunUntil([] { return !Profile().Outing.HasEncounter() && !Engine::Scenes::Find("ModularLevel"); });
    EXPECT_EQ(Profile().Map.CurrentViewMode, CameraViewMode::worldMap);
  }

  Encounter encounter_;
};

TEST_F(WholeLevel, IsBuiltOncePlayedAndLeftByItsBorder) {
  Profile().Outing.PlayerHealthPercent = 0.5f;
  Start("AlderGrove");
  // Alone, the level must not register any object with the room client.
  EXPECT_EQ(Engine::RoomClient::Main().Objects().Views().size(), 0u);
  PlayAndLeave();
}

TEST_F(WholeLevel, IsTheSameForTheHostOfARoom) {
  Profile().Outing.PlayerHealthPercent = 0.5f;
  Start("OldMill");
  EXPECT_EQ(Engine::RoomClient::Main().Objects().Views().size(), 7u) << "controller, shell, player, module and three";
  EXPECT_EQ(ActionLevel().EncounterLightingAsset, "Forest_Day");
  PlayAndLeave();
  // Leaving the level has to leave its room as well; the client may be in some other room by then,
  // so only the game room's name is ruled out.
  EXPECT_FALSE(Engine::RoomClient::Main().RoomName().starts_with(Net().Rooms.TargetGameRoomName()));
}

TEST_F(WholeLevel, WhoWasLeftWithoutHealthBeginsInFullHealth) {
  // Taken over literally, zero would begin the run with a fallen player.
  Profile().Outing.PlayerHealthPercent = 0;
  Start("AlderGrove");
  EXPECT_TRUE(ActionLevel().mc->Health()->AtMax());
}

TEST_F(WholeLevel, ALostLineLeadsBackToTheMap) {
  // This place is played in a room, so there is a connection to lose.
  Start("OldMill");
  Engine::RoomClient::Main().Disconnect();
  ExpectTheWayBackToTheMap();
  EXPECT_FALSE(encounter_->Success);
}

TEST_F(WholeLevel, WhoJoinsARoomWithoutALevelGoesBackToTheMap) {
  // A second client that only opens a room and loads no level. It lives to the end of the test, so
  // the room keeps its host while the player waits.
  Engine::RoomClient host;
  host.Settings = {Net().Configuration.RealtimeID(), Net().Configuration.ChatID()};
  host.Authentication = TestPlayer(server_, "host").Authentication();
  host.Connect();
  RunUntil([&] { return host.IsConnectedAndReady(); });
  host.CreateRoom("Empty", {});
  RunUntil([&] { return host.IsInRoom(); });

  Play("run JoinEncounter OldMill Empty");
  RunUntil([] { return Engine::Scenes::Find("ModularLevel") != nullptr; });
  // The joining player gives the host this long to provide a level; only after that is the way
  // back expected.
  Play("wait " + Engine::ToText(GameManagerNetwork::patienceSeconds));
  ExpectTheWayBackToTheMap();
}

}  // namespace
}  // namespace Game
