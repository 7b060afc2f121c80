/*
 * Plays the map together with the server and, in some tests, with a second player whose client
 * runs in the same process. Open loads the scene, so an answer that the loading itself must meet
 * is prepared before it. Settler stores a player on the server, JoinMap brings his client into the
 * room, and what he instantiates there is then examined through the copy that the main client
 * holds. For live events, Publish replaces the server's list and LiveMarkers reads back which of
 * them have a marker.
 */
#include "content/kit/model.h"
#include "engine/online/rooms/room_client.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "engine/ui/text/text_label.h"
#include "forged_call.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/network/client/net_connection.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/network/players/network_objects.h"
#include "game/network/players/player_manager.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_live_event_instance.h"
#include "game/weapons/gear/character_gear_combiner_component.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/fog/fog_of_war_object.h"
#include "game/worldmap/players/fake_player_component.h"
#include "game/worldmap/players/network_player_component.h"
#include "game/worldmap/world_map_component.h"
#include "scripted_game.h"

namespace Game {
namespace {

// The map in the real scenes, with the real server behind it.
struct OnlineMap : ScriptedGame {
  OnlineMap() {
    LogIn();
    Quests().SkipFTUEOnboarding();
    // Set before the scene is loaded, so that loading leads to the map and not into the base.
    Profile().Map.CurrentViewMode = CameraViewMode::worldMap;
  }
  static void Open() {
    // Forced, because a test may open the map a second time while the home base is already loaded.
    Await(SceneChanger().LoadHomeBase(/*force=*/true));
    Settle();
  }
  static WorldMapComponent& Map() { return *Engine::Scenes::FindFirst<WorldMapComponent>(); }

  // Leaves on the server what other clients need to show a player: name, faction, level, portrait
  // and a base. The base holds a single building, Headquarters_4, by which the visit is recognised
  // later.
  TestPlayer Settler(const std::string& name, const std::string& faction) {
    TestPlayer player(server_, name);
    const std::vector base{
        HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>("Headquarters_4"), {9, 9})};
    player.Ask(Backend::SetDisplayName{name});
    // The permission is public because it is another player's client that reads these entries.
    player.Ask(Backend::UpdateUserData{{{"Faction", faction},
                                        {"Level", "4"},
                                        {"Base", SerializeNetworkObject(base)},
                                        {"Image", "2d/Portraits/Survivor4"}},
                                       Backend::Permission::Public});
    return player;
  }

  // Needs an open map: the last wait ends when the guest sees exactly one view, the one that this
  // process's own player has in the room. Settings and authentication must be in place before
  // Connect, and a room can be joined only once the client is ready.
  static void JoinMap(TestPlayer& player, Engine::RoomClient& guest) {
    guest.Settings = Engine::RoomClient::Main().Settings;
    guest.Authentication = player.Authentication();
    guest.Connect();
    RunUntil([&] { return guest.IsConnectedAndReady(); });
    guest.JoinRandomRoom();
    RunUntil([&] { return guest.Objects().Views().size() == 1; });
  }

  // Takes the first of the skinned meshes for the head, and looks through all objects below the
  // player to find the combiner.
  static auto HeadOf(const Engine::Component& player) {
    return player.Object()
        .GetBelow<CharacterGearCombinerComponent>(Engine::GameObject::Which::All)
        ->SkinnedMeshes()
        .front()
        ->Mesh();
  }

  // Without an end of its own the event runs from 2001 to 2999, so it is on whatever the current
  // date. Its single tier is empty but present, which lets a test add requirements to tier 0.
  static Engine::Json EventAt(const std::string& id, const std::string& point,
                              const std::string& until = "2999-01-01") {
    return {{"ID", id},
            {"Enabled", true},
            {"From", "2001-01-01"},
            {"To", until},
            {"EventTiers", {Engine::Json::object()}},
            {"EncounterCustomData", {{"RegionID", "Alderfold"}, {"POI", point}, {"SpawnPrefab", "Markers/Forest"}}}};
  }
  // Takes the list by value because it puts an entry in front. The local events are loaded first
  // and the answer is laid ready before FetchEvents asks for it; Settle then lets the map follow.
  void Publish(std::vector<Engine::Json> events) {
    events.insert(events.begin(), Engine::Json::object());  // its place is that of the event that ships with the game
    Net().LiveContent.FetchEventsLocally();
    server_.AnswerWith("fetchEvents", {.Result = {{"response", {{"Data", {{"x", {{"Events", events}}}}}}}}});
    Net().LiveContent.FetchEvents();
    Settle();
  }
  // Joins the identifiers in the order of the encounters, so two events give "AB". An encounter
  // that belongs to no event adds nothing.
  static std::string LiveMarkers() {
    std::string ids;
    for (const auto& encounter : EncountersWhere(MarkerOf)) ids += encounter->EventID;
    return ids;
  }
};

TEST_F(OnlineMap, LiveEncountersComeAndGoWithTheirEvents) {
  Open();
  Publish({EventAt("A", "Spot1")});
  EXPECT_EQ(LiveMarkers(), "A");
  const auto first = Map().GetEncounter("A");

  Engine::Json tooHard = EventAt("D", "Spot5");
  tooHard["EventTiers"][0]["Requirements"]["LevelRange"] = {5, 9};
  // Only A and B find a place: C is sent to the spot where OldMill stands, and D asks for a level
  // from 5 to 9.
  Publish({EventAt("A", "Spot1"), EventAt("B", "Spot3"), EventAt("C", "OldMill"), tooHard});
  EXPECT_EQ(LiveMarkers(), "AB");

  // Only the marker is destroyed, while the encounter lives on. Publishing A again must give the
  // same encounter a new marker instead of creating a second one.
  Engine::DestroyNow(*first->UIPlacement);  // as with the scene
  // B ended in 2002, so it goes although the server still lists it.
  Publish({EventAt("A", "Spot1"), EventAt("B", "Spot3", "2002-01-01")});
  EXPECT_EQ(LiveMarkers(), "A");
  EXPECT_EQ(Map().GetEncounter("A"), first);
  // A is no longer listed and frees Spot1, which B takes in the same update.
  Publish({EventAt("B", "Spot1")});
  EXPECT_EQ(LiveMarkers(), "B");
}

// He has a quest of an event that doesn't ship with the game, and the server's answer takes its time.
TEST_F(OnlineMap, KnowsItsEventsWhileTheServerIsAskedAnew) {
  Open();
  Publish({EventAt("A", "Spot1"), EventAt("B", "Spot3")});
  const auto quest = std::make_shared<QuestLiveEventInstance>();
  quest->State = EQuestState::InProgress;
  Profile().Quests.Grimoire.push_back(quest);
  // Holds the answer back, so that the map has to open with the events it knew before. B is the
  // last of them because Publish put it there.
  server_.Hold("fetchEvents");
  Open();
  EXPECT_EQ(Net().LiveContent.Events().back()->ID, "B");
  server_.Release("fetchEvents");
  Settle();
  EXPECT_NE(Net().LiveContent.Events().back()->ID, "B") << "the server doesn't know it any more";
}

TEST_F(OnlineMap, APlayerOfTheRoomIsSeenWalkingAndHisBaseCanBeVisited) {
  Open();
  TestPlayer ivo = Settler("Ivo", "tundra");
  Engine::RoomClient guest;
  JoinMap(ivo, guest);

  // In one process his object claims this player's identifier first, which isn't his to claim.
  Engine::GameObject& his = *guest.Objects().Instantiate("Map/NetworkPlayer", Map().Homebase()->Transform.Position());
  auto& view = *his.Get<Engine::NetworkView>();
  Settle();
  // Both clients know the object by the same view identifier, which leads from his original to the
  // copy on this side.
  const auto& copy = *Engine::RoomClient::Main().Objects().FindView(view.Id())->Object().Get<NetworkPlayerComponent>();
  // The claim to an identifier that isn't his has been refused, and the copy stays nameless until
  // the forged call brings the right one.
  EXPECT_EQ(copy.BackendID(), "");
  ForgeCall(view, "SynchBackendID", ivo.Id());
  // The goal is moved to walkable ground, and the copy has 1.5 seconds to catch up to within 0.1
  // of it.
  his.Transform.SetPosition(Map().NearestWalkablePoint(his.Transform.Position() + Engine::Vector3(4, -2, 0)));
  Play("wait 1.5");
  EXPECT_EQ(copy._nameTag->Words(), "Ivo");
  // The head follows from the portrait that Settler stored, Survivor4.
  EXPECT_EQ(HeadOf(copy), Kit::MeshOf("Survivor4Head"));
  EXPECT_LT(glm::distance(copy.Object().Transform.Position(), his.Transform.Position()), 0.1f);

  Map().GenerateFakePlayers(/*force=*/true);
  auto& simulated = *Map().Object().FindChild("FakePlayer_" + ivo.Id())->Get<FakePlayerComponent>();
  simulated.Object().SetActive(true);
  // The simulated figure is online and active, yet it mustn't be shown while the same player walks
  // about in the room. Once he disconnects, it may take his place.
  simulated.ForceOnline(/*intoEncounter=*/false);
  Settle();
  EXPECT_FALSE(simulated.CheckForDisplay());
  guest.Disconnect();
  Settle();
  EXPECT_TRUE(simulated.CheckForDisplay());

  const auto base = Map().GetEncounter(ivo.Id());
  ASSERT_TRUE(base);
  Play("tap object:" + ivo.Id());
  EXPECT_EQ(Map().SelectedEncounter.Get(), MarkerOf(*base));
  // Remembered before the visit, to show afterwards that the other player's base hasn't replaced
  // the own one in the profile.
  const int ownLevel = PlayerFacts().HQLevel();
  Play("wait 1");
  Play("tap Visit");
  // Both conditions are needed, since the scene can already be found while loading still goes on.
  RunUntil([] { return Engine::Scenes::Find("HomebaseVisit") && !SceneChanger().IsLoading(); });
  Settle();
  EXPECT_EQ(Engine::Scenes::FindFirst<BuildingComponent>()->Data()->ID(), "Headquarters_4");
  Play("tap BackHomeButton");
  RunUntil([] { return SceneChanger().IsHomebaseLoaded() && !SceneChanger().IsLoading(); });
  EXPECT_EQ(PlayerFacts().HQLevel(), ownLevel);
  Await(Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>()->SwitchToWorld({0, 0, 0}));
  // Coming home must neither lose the visited base nor add it a second time.
  EXPECT_EQ(std::ranges::count(Profile().Places.Encounters, ivo.Id(), &EncounterInstance::EncounterID), 1);
  EXPECT_TRUE(MarkerOf(*Map().GetEncounter(ivo.Id())) && Map().GetEncounter(ivo.Id())->IsActive());
}

TEST_F(OnlineMap, PlayersAtOnePlaceStandBesideEachOther) {
  Open();
  TestPlayer ivo = Settler("Ivo", "tundra");
  Engine::RoomClient guest;
  JoinMap(ivo, guest);
  // The three are created on one spot, that of the home base, so any distance between them comes
  // from the map.
  for (int friends = 0; friends < 3; ++friends) {
    guest.Objects().Instantiate("Map/NetworkPlayer", Map().Homebase()->Transform.Position());
  }
  Play("wait 1.5");
  // The base is the first place in the list, so the players have to keep clear of it as well as of
  // each other.
  std::vector<Engine::Vector3> places{Map().Homebase()->Transform.Position()};
  for (const Engine::NetworkView* view : Engine::RoomClient::Main().Objects().Views()) {
    const auto* player = view->Object().Get<NetworkPlayerComponent>();
    if (!player || view->IsMine()) continue;
    // Measures Visual, the part that is to stand aside, and not the object that was created on the
    // shared spot.
    const Engine::Vector3 place = player->Visual->Transform.Position();
    for (const Engine::Vector3 other : places) EXPECT_GT(glm::distance(place, other), 1.5f);
    places.push_back(place);
  }
  // The base and three players make four. Without this, a loop that found nobody would pass.
  EXPECT_EQ(places.size(), 4u);
}

TEST_F(OnlineMap, TheBackendsStandingsShiftTheWeights) {
  // Laid ready before Open. Of 40 in all, 30 are 75 percent and 10 are 25.
  server_.AnswerWith("fetchFactionInfluence", {.Result = {{"tundra", 30}, {"forest", 10}}}, 3);
  Open();
  Play("wait 4.5");
  EXPECT_EQ(Profile().Identity.FactionWeight, (std::vector<float>{75, 25, 0, 0}));
  // The first weight must also reach the material, as the fourth component of _PosA.
  EXPECT_EQ(Map().Fog()->FoWMaterials.at(0)->GetVector("_PosA").w, 75);
}

}  // namespace
}  // namespace Game
