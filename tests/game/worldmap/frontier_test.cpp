/*
 * Puts the world map of the fixture into special situations: simulated players, encounters that
 * crowd each other, bases of other players, regions, faction weights and behaviour graphs. Where a
 * test needs known players or a faction, it fills the profile before OpenMap, so that the map
 * opens on that state. Markers and encounters are made in pairs and bound to each other; an
 * encounter whose UIPlacement is empty has lost its place on the map. Effects that need time are
 * checked after Pass or stepped frames, while those checked without it have to come with the call
 * itself.
 */
#include "engine/graph/graph_owner.h"
#include "game/core/owned_things.h"
#include "game/data/tables/encounter_tables.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_identity.h"
#include "game/worldmap/fog/faction_select_world_map.h"
#include "game/worldmap/players/fake_player_component.h"
#include "world_map_fixture.h"

namespace Game {
namespace {

struct MapFrontier : WorldMapFixture {
  // The identifiers are distinct and count from zero, so Meet(4) adds P0 to P3.
  static void Meet(int count) {
    for (int number = 0; number < count; ++number) {
      Profile().People.Players.push_back(std::make_shared<PublicPlayerData>());
      Profile().People.Players.back()->BackendID = Engine::Format("P{0}", number);
    }
  }
  static auto Figures() { return Engine::Scenes::FindAll<FakePlayerComponent>(); }
  // The marker has to exist first, because the encounter is created with a pointer to it; Bind
  // then ties the marker to the encounter. The row must be in the encounter table, since the
  // result of GetEncounter is dereferenced.
  Encounter PutAt(const std::string& row, Engine::Vector3 position) const {
    Engine::GameObject& marker = Map().Markers().Place(row, Map().Object(), position);
    const auto encounter = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter(row), &marker);
    Map().Markers().Bind(marker, encounter);
    return encounter;
  }
  // The graph hangs below global_ and not below the map, because one test starts graphs before a
  // map is open.
  Engine::GraphOwner& Run(std::string_view action) {
    auto& owner = global_->AddChild("Graph").Add<Engine::GraphOwner>();
    // Doubled braces stand for single ones in the format string, so an action {"UID": "step"}
    // becomes {"tree": {"UID": "step"}}, a graph whose tree is that one action.
    owner.Start(Engine::BehaviourGraph(Engine::Format(R"({{"tree": {0}}})", action)));
    return owner;
  }
};

TEST_F(MapFrontier, ThreeFiguresARegionWalkToMarkersAndComeAgainOnTheNextMap) {
  // One player more than the figures expected, so the count of three shows a limit and not a
  // shortage of players.
  Meet(4);
  OpenMap();
  Map().GenerateFakePlayers(true);
  for (const Globe::Place place : {Globe::Place(-12, -29), {-12, -3}}) PutAt("AlderGrove", Globe::PointAt(place));
  ASSERT_EQ(Figures().size(), 3);
  FakePlayerComponent& figure = *Figures().front();
  // At 0.05 seconds a unit, a frame of 0.25 seconds is worth 5 units. The 100 frames make 25
  // seconds, in which the figure has to be seen both walking and standing.
  figure.SecondsPerUnit = 0.05f;
  std::set<NetPlayerState> states;
  float furthest = 0;
  const Engine::Vector3 start = figure.Object().Transform.Position();
  for (int step = 0; step < 100; ++step) {
    Engine::FrameLoop::Step(0.25);
    states.insert(figure.FakePlayer->State());
    furthest = std::max(furthest, glm::distance(start, figure.Object().Transform.Position()));
    // A straight line between two places would cut through the globe. Checking the distance from
    // its centre in each frame shows that the figure keeps to the surface.
    ASSERT_NEAR(glm::length(figure.Object().Transform.Position()), Globe::radius, 0.5);
  }
  // The sets are compared as a whole, so a third state fails the test even if it shows for a
  // single frame.
  EXPECT_EQ(states, (std::set{NetPlayerState::idle, NetPlayerState::traveling}));
  EXPECT_GT(furthest, 5);

  // This time nothing forces the figures out. A count of three also shows that those of the first
  // map are gone.
  OpenMap();
  EXPECT_EQ(Figures().size(), 3);
}

TEST_F(MapFrontier, NoFigureComesOnlineAmongPlayersEnough) {
  Meet(40);
  OpenMap();
  // Forty acquaintances still give three simulated players. With four, an unforced map shows them
  // as figures; with forty it shows none.
  EXPECT_EQ(Profile().People.NetPlayers.size(), 3);
  EXPECT_TRUE(Figures().empty());
}

TEST_F(MapFrontier, OtherPlayersBasesBringNoFigureOnline) {
  EncounterFields fields;
  fields.EncounterType = EncounterType::playerBase;
  EncounterData row(fields);
  Meet(40);
  OpenMap();
  // This is a copy, which keeps the list as it was before the loop fills it up to 200.
  const auto known = Profile().Places.Encounters;
  while (Profile().Places.Encounters.size() < 200) Profile().Places.CreateEncounter(row);
  // The decision is taken again with the bases in the list. They mustn't bring out the figures
  // that forty players keep away.
  Map().AdjustFakePlayerState();
  EXPECT_TRUE(Figures().empty());
  // Takes the added bases out of the profile before row, from which they were made, goes out of
  // scope.
  Profile().Places.Encounters = known;
}

TEST_F(MapFrontier, AnEventDisplacesRandomEncountersAndGivesWayToFixedOnes) {
  OpenMap();
  EncounterFields fields;
  fields.EncounterGeneration = EncounterGenerationType::eventEncounter;
  EncounterData row(fields);
  const auto eventAt = [&](Engine::Vector3 position) {
    const auto event = Profile().Places.CreateEncounter(row, &Map().Markers().Place("Event", Map().Object(), position));
    Map().Live().CheckOverlappingEncounter(event);
    return event;
  };
  // The two stand on either side of a distance of 2 from the coming event: at 1.9 the encounter
  // has to give way, at 2.1 it stays.
  const auto near = PutAt("AlderGrove", Home() + Engine::up * 1.9f),
             far = PutAt("AlderGrove", Home() + Engine::up * 2.1f);
  EXPECT_TRUE(eventAt(Home())->UIPlacement);
  EXPECT_TRUE(!near->UIPlacement && far->UIPlacement);
  // Here the event is put exactly on OldMill, and it is the event that ends without a marker.
  EXPECT_FALSE(eventAt(Map().GetEncounter("OldMill")->EncounterPosition)->UIPlacement);
}

TEST_F(MapFrontier, ABaseNeedsAFactionAndStandsNearHomeUnlessItHasAPlace) {
  Profile().Identity.FactionID = "forest";
  OpenMap();
  PublicPlayerData player;
  player.BackendID = "Ivo";
  player.Faction = "pirates";
  // A name that is no faction gives no encounter at all, so the result can be tested like a
  // pointer.
  EXPECT_FALSE(Map().Neighbours().CreateBaseEncounter(player, {}));
  // The case of the letters doesn't matter: TUNDRA still leads to the prefab that ends in Tundra.
  player.Faction = "TUNDRA";
  const auto base = Map().Neighbours().CreateBaseEncounter(player, {});
  EXPECT_EQ(base->Data()->SpawnPrefab(), "Homebase_Visit_Tundra");
  EXPECT_TRUE(base->ID.starts_with("Ivo-"));
  EXPECT_LT(glm::distance(base->EncounterPosition, Home()), 6.1f);
  // A place that is given is taken exactly, without the search near home.
  EXPECT_EQ(Map().Neighbours().CreateBaseEncounter(player, {0, 0, 50})->EncounterPosition, Engine::Vector3(0, 0, 50));
}

TEST_F(MapFrontier, ARegionGetsItsColourWhenItIsUnlocked) {
  OpenMap();
  // A region counts as coloured when the fourth component of its vector in the material is 1.
  const auto colouredRegions = [&] {
    return std::ranges::count(Map().Fog()->FoWMaterials.at(0)->GetVectors("_regionsPos"), 1,
                              [](Engine::Vector4 centre) { return centre.w; });
  };
  EXPECT_EQ(colouredRegions(), 1);
  // No time passes before the next count, so the material has to change within SetState.
  Profile().Map.GetMapRegion("Rimeheath")->SetState(RegionState::unlocked);
  EXPECT_EQ(colouredRegions(), 2);
}

TEST_F(MapFrontier, OnlyAnInfluenceThatMakesSenseChangesTheWeights) {
  OpenMap();
  // Warm-up and transition together take 0.2 seconds, so the 0.4 passed below outlast both.
  Map().Fog()->BiomeWarmupSeconds = Map().Fog()->BiomeTransitionSeconds = 0.1f;
  // None of these can be turned into shares: a sum of zero, no entries, no object, a plain string,
  // and a word in place of a number. The weights must stay at 50 and 50.
  for (const char* answer : {R"({"tundra": 0, "forest": 0})", "{}", "null", R"("{broken")", R"({"tundra": "much"})"}) {
    Map().Fog()->TakeInfluence(Engine::ParseJson(answer));
    Pass(0.4);
    EXPECT_EQ(Profile().Identity.FactionWeight, (std::vector<float>{50, 50, 0, 0})) << answer;
  }
  Map().Object().SetActive(false);
  // The sum is 4, so tundra gets 1/4 or 25 and forest 2/4 or 50. The share of the others counts in
  // the sum but gets no weight. It arrives while the map is inactive and must still take effect
  // afterwards.
  Map().Fog()->TakeInfluence({{"tundra", 1}, {"forest", 2}, {"others", 1}});
  Map().Object().SetActive(true);
  Pass(0.4);
  EXPECT_EQ(Profile().Identity.FactionWeight, (std::vector<float>{25, 50, 0, 0}));
}

TEST_F(MapFrontier, TheBorderGivesWayToTheFactionThatIsSelected) {
  auto& globe = global_->AddChild("Globe").Add<FactionSelectWorldMap>();
  globe.FoWMaterials = {std::make_shared<Engine::Material>("GlobeGround")};
  // Both epicentres may be the same object, since only the fourth components of the positions are
  // checked.
  globe.FactionEpicenter = {globe.Object(), globe.Object()};
  Pass(0.2);
  globe.SelectTundraBiome(1);
  Pass(1.1);
  EXPECT_NEAR(globe.FoWMaterials[0]->GetVector("_PosA").w, 65, 0.1);
  EXPECT_NEAR(globe.FoWMaterials[0]->GetVector("_PosB").w, 49.9, 0.1);
}

TEST_F(MapFrontier, GraphsWaitForTheMapUnlessTheyAreStopped) {
  Run(R"({"UID": "step", "action": "SetActiveWorldmapEncounters", "Active": false, "ExceptHomebase": true})");
  Engine::GraphOwner& stopped = Run(R"({"UID": "step", "action": "SetPlayerWorldmapPosition"})");
  Pass(0.2);
  // Stopped while it still waits for a map. That the avatar is found at home below shows that its
  // action isn't carried out later.
  stopped.Stop();
  OpenMap();
  EXPECT_FALSE(Map().GetEncounter("OldMill")->UIPlacement->IsActive());
  EXPECT_TRUE(Map().Homebase()->IsActive());
  EXPECT_LT(glm::distance(Avatar(), Home()), 1);

  Run(R"({"UID": "step", "action": "SetPlayerWorldmapPosition", "position": {"x": 0, "y": 0, "z": 50}})");
  Pass(0.1);
  EXPECT_EQ(Avatar(), Engine::Vector3(0, 0, 50));
}

}  // namespace
}  // namespace Game
