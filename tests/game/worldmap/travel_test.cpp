/*
 * Checks what a walk over the globe costs, how it can be broken off and where it ends. A first tap
 * plans a path and colours its line; a second tap or ConfirmPlayerTravel pays and sets the avatar
 * moving. Each confirmation's outcome is collected in answers, while views_->Arrivals counts only
 * arrivals in the base. Walks home are free, and in caravan mode a tap moves the base itself.
 */
#include "engine/render/renderers/line_renderer.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/map/player_map.h"
#include "world_map_fixture.h"

namespace Game {
namespace {

struct MapTravels : WorldMapFixture, Engine::Referable {
  MapTravels() {
    // The map has to be open before its event can be subscribed to.
    OpenMap();
    Map().TravelDestinationConfirmed.Subscribe(*this,
                                               [this](ResponseStatus status, float) { answers.push_back(status); });
  }
  Engine::LineRenderer& Line() const { return *Map().Object().Get<Engine::LineRenderer>(); }

  // The way here from home costs 2 water: with 1 it is refused, with 2 the walk begins.
  static constexpr Globe::Place nearby{-9, -22};
  std::vector<ResponseStatus> answers;
};

TEST_F(MapTravels, OneTapOffersTheWayAndASecondPaysAndWalksIt) {
  SetWater(10);
  constexpr Globe::Place goal{-32, -10};
  Tap(goal);
  EXPECT_NEAR(Map().TravelDistance(), 18, 1);
  EXPECT_EQ(Line().SharedMaterial()->MainColor(), Map().validPath);
  // Planning alone costs nothing. The second tap takes 4 for a distance of about 18.
  EXPECT_EQ(Water(), 10);

  Tap(goal);
  EXPECT_EQ(answers, std::vector{ResponseStatus::Success});
  EXPECT_EQ(Water(), 6);
  // A tap during the walk must change neither the goal nor the price.
  Tap(nearby);  // too late
  Pass(3);
  EXPECT_NEAR(glm::distance(Avatar(), Home()), 8.5, 1);
  // The globe's centre is the origin, so the avatar's position also gives the upward direction. A
  // product above 0.999 allows him to lean by less than 3 degrees.
  EXPECT_GT(glm::dot(Map().PlayerObject().Transform.Up(), glm::normalize(Avatar())), 0.999);
  AwaitArrival();
  EXPECT_LT(glm::distance(Avatar(), Globe::PointAt(goal)), 0.2);
  EXPECT_EQ(Profile().Map.WorldMapPosition, Avatar());
  EXPECT_EQ(views_->Arrivals, 0);
}

TEST_F(MapTravels, WithoutWaterThePathIsRedAndNobodyMoves) {
  SetWater(1);
  Tap(nearby);
  EXPECT_EQ(Line().SharedMaterial()->MainColor(), Map().invalidPath);
  Tap(nearby);
  Pass(1);
  // There is one answer for two taps, because the first only showed the path.
  EXPECT_EQ(answers, std::vector{ResponseStatus::NotEnoughResources});
  EXPECT_EQ(Avatar(), Home());

  // The offer outlived the refusal, so a single tap is enough once there is water.
  SetWater(2);
  Tap(nearby);
  EXPECT_TRUE(Map().Travel().IsTraveling());
}

TEST_F(MapTravels, OnlyAStandingOfferIsPaidAndOnlyOnce) {
  SetWater(10);
  Tap(nearby);
  Map().ResetPath();
  Map().ConfirmPlayerTravel();
  EXPECT_EQ(Water(), 10);

  Tap(nearby);
  Map().ConfirmPlayerTravel();
  // Neither this second call nor the one after the arrival may pay again: 10 less a single 2
  // leaves 8.
  Map().ConfirmPlayerTravel();
  Pass(0.5);
  Map().ResetPath();  // as the bird's-eye view does
  AwaitArrival();
  Map().ConfirmPlayerTravel();
  EXPECT_EQ(Water(), 8);
  EXPECT_LT(glm::distance(Avatar(), Globe::PointAt(nearby)), 0.2);
}

TEST_F(MapTravels, CancellingGivesTheWaterBackAndOffersTheRest) {
  SetWater(2);
  Tap(nearby);
  Map().ConfirmPlayerTravel();
  Pass(1.5);
  // All the water comes back, although part of the way is done, and the new offer starts from
  // where the avatar stopped.
  Map().Travel().EndPlayerTravel(/*cancel=*/true);
  Pass(0.2);
  EXPECT_EQ(Water(), 2);
  EXPECT_TRUE(Map().Travel().HasOffer());
  EXPECT_NEAR(Map().TravelDistance(), glm::distance(Avatar(), Globe::PointAt(nearby)), 0.3);
}

TEST_F(MapTravels, EveryWayHomeIsFreeAndEndsInTheBase) {
  // Pays for a walk and lets it go on for the given seconds. With 0 he is called home right after
  // confirming.
  const auto setOut = [this](double seconds) {
    Map().PlanTravelTo(Globe::PointAt({-20, -20}));
    Pass(0.1);
    Map().ConfirmPlayerTravel();
    Pass(seconds);
  };
  struct Case {
    const char* from;
    std::function<void()> getThere;
    int waterLeft;
  };
  // Whoever has been walking has spent his 2 water and doesn't get it back by going home. At the
  // door nothing was paid, and at the moment of paying the price is returned. One case clears the
  // path graphs, so the way home has to work without them.
  const Case cases[] = {
      {"the door", [] {}, 2},
      {"afar", [&] { setOut(4); }, 0},
      {"the middle of a walk", [&] { setOut(1); }, 0},
      {"the moment of paying", [&] { setOut(0); }, 2},
      {"a map without paths", [&] { setOut(4), Engine::PathGraph::All().clear(); }, 0},
      {"the bird's-eye view", [&] { setOut(4), WorldCamera().BirdViewActive(true), Pass(1); }, 0},
  };
  for (const Case& way : cases) {
    SCOPED_TRACE(way.from);
    // Each case gets a new map, and with it a count of arrivals that starts from zero.
    OpenMap();
    SetWater(2);
    way.getThere();
    (void)views_->SwitchToHomebase(false);
    AwaitArrival();
    Pass(1);
    EXPECT_EQ(views_->Arrivals, 1);
    EXPECT_EQ(Avatar(), Home());
    EXPECT_EQ(Profile().Map.WorldMapPosition, Home());
    EXPECT_EQ(Water(), way.waterLeft);
    EXPECT_FALSE(Map().Travel().IsTraveling() || WorldCamera().IsBirdView());
  }
}

TEST_F(MapTravels, ATapOnTheBaseWalksHomeInAThirdOfTheTime) {
  SetWater(2);
  WalkTo(nearby);
  Tap(Home());
  Pass(0.5);
  EXPECT_TRUE(Map().ReturningToBase());
  EXPECT_NEAR(glm::distance(Avatar(), Home()), 3, 1.5);
  Pass(0.6);
  EXPECT_EQ(views_->Arrivals, 1);
}

TEST_F(MapTravels, ACaravanMovesTheBaseOnlyNearAnOutpost) {
  Profile().Map.GetMapRegion("Rimeheath")->Unlock();
  Map().SetCaravanMode(true);
  EXPECT_FALSE(Map().GetEncounter("OldMill")->UIPlacement->IsActive());
  int refusals = 0;
  Map().BaseRefused.Subscribe(*this, [&] { ++refusals; });
  // The base can't go there: the refusal is reported by its own event, and no path is offered.
  Tap(nearby);
  EXPECT_EQ(refusals, 1);
  EXPECT_FALSE(Map().Travel().HasOffer());

  constexpr Globe::Place byTheTollBridge{-20, 15};
  SetWater(0);
  Tap(byTheTollBridge);
  EXPECT_EQ(Line().SharedMaterial()->MainColor(), Map().validPath) << "which costs nothing";
  Tap(byTheTollBridge);
  // Home itself has moved, and the avatar with it. No travel was confirmed, so answers stays
  // empty, and the encounters hidden by the caravan mode are back.
  EXPECT_LT(glm::distance(Home(), Globe::PointAt(byTheTollBridge)), 0.2);
  EXPECT_EQ(Profile().Map.BasePosition, Home());
  EXPECT_EQ(Avatar(), Home());
  EXPECT_TRUE(answers.empty());
  EXPECT_TRUE(Map().GetEncounter("OldMill")->UIPlacement->IsActive());
  EXPECT_TRUE(Map().PlayerObject().IsActive());
}

TEST_F(MapTravels, TheFactionsLiveWhereTheGlobeHasRoomForThem) {
  for (const FactionData* faction : Data().WorldMap.GetAllFactions()) {
    const Globe::Place home = faction->ID() == "tundra" ? Globe::tundraHome : Globe::forestHome;
    EXPECT_LT(glm::distance(faction->HomebasePosition(), Globe::PointAt(home)), 0.02) << faction->ID();
    EXPECT_EQ(Globe::RegionAt(home).ID, "Alderfold");
  }
  // The farthest point lies opposite the base. Half the circumference, pi times the radius, shows
  // that the distance is measured along the surface and not through the globe.
  EXPECT_NEAR(Map().GetDistanceFromBase(-Home()), 3.1416 * Globe::radius, 0.2);
}

}  // namespace
}  // namespace Game
