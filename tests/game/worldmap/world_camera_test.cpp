/*
 * Moves the camera over the globe with simulated fingers and the wheel, and checks where the
 * ground, the avatar and the camera end up. Drag and Pinch feed touches in small steps with time
 * between them, since the camera reacts to movement from frame to frame. Positions are compared on
 * the screen or, through Rig, in the world. Zooming out far enough leads to the bird's-eye view,
 * in which markers and avatar are hidden.
 */
#include "world_map_fixture.h"

namespace Game {
namespace {

using Engine::InputFeed;

struct GlobeCamera : WorldMapFixture, Engine::Referable {
  GlobeCamera() { OpenMap(); }
  Engine::Vector3 Rig() const { return WorldCamera().worldCamParent->Transform.Position(); }
  static Engine::Vector2 Middle() { return Engine::Camera::Main()->Size().AsVector() / 2.f; }
  // Each position is reckoned from the middle, so {-20, 0} in 11 frames ends 220 to the left. The
  // rest is the time the finger lies still before it is lifted: with 0 a quick drag becomes a
  // fling.
  static void Drag(Engine::Vector2 step, int frames, double rest) {
    InputFeed::BeginTouch(1, Middle());
    Pass(0.05);
    for (int frame = 1; frame <= frames; ++frame) {
      InputFeed::MoveTouch(1, Middle() + step * static_cast<float>(frame));
      Pass(0.05);
    }
    Pass(rest);
    InputFeed::EndTouch(1);
    Pass(0.05);
  }
  static void Pinch(float from, float to) {
    InputFeed::BeginTouch(1, Middle());
    InputFeed::BeginTouch(2, Middle() + Engine::Vector2(from, 0));
    Pass(0.1);
    // Goes in twenty steps. The bound lies a little above 1, so that rounding can't swallow the
    // last one.
    for (float way = 0.05f; way < 1.01f; way += 0.05f) {
      InputFeed::MoveTouch(2, Middle() + Engine::Vector2(std::lerp(from, to, way), 0));
      Pass(0.05);
    }
    InputFeed::EndTouch(2);
    InputFeed::EndTouch(1);
    Pass(1);
  }
};

TEST_F(GlobeCamera, TheGroundFollowsADragAndCoastsOnAfterAFling) {
  // Six pixels in all are too few for a drag, and home stays in the middle.
  Drag({3, 0}, 2, 0);
  EXPECT_LT(glm::distance(OnScreen(Home()), Middle()), 2);
  Drag({-20, 0}, 11, 0.1);
  Pass(0.5);
  EXPECT_NEAR(OnScreen(Home()).x - Middle().x, -200, 30);

  Drag({-20, 0}, 3, 0);
  const Engine::Vector3 released = Rig();
  Pass(1);
  const Engine::Vector3 stopped = Rig();
  Pass(0.2);
  EXPECT_GT(glm::distance(released, stopped), 2);
  // The coasting has come to a full stop, so the positions are exactly equal.
  EXPECT_EQ(Rig(), stopped);
}

TEST_F(GlobeCamera, ItStaysOverTheContinentAndComesBackFromBeyond) {
  for (int drag = 0; drag < 4; ++drag) Drag({0, 40}, 8, 0.1);
  EXPECT_NEAR(Globe::PlaceOf(Rig()).y, -38, 2);
  // Puts the camera beyond the limit that the drags couldn't pass. A drag back must still work
  // from there.
  WorldCamera().SetPositionToFace(Globe::PointAt({0, -44}));
  Drag({0, -20}, 8, 0.1);
  EXPECT_GT(Globe::PlaceOf(Rig()).y, -40);
}

TEST_F(GlobeCamera, AGlideEndsOnItsGoalAndLeavesNoSwing) {
  int completions = 0;
  WorldCamera().UpdateMovementComplete.Subscribe(*this, [&] { ++completions; });
  MapRegionComponent& desert = *Map().FindRegion("Saltreach");
  Map().SelectRegion(desert);
  Pass(0.5);
  EXPECT_EQ(completions, 0);
  Pass(2);
  EXPECT_GT(completions, 0);
  EXPECT_EQ(Map().CurrentRegion, &desert);
  // Touches the screen without moving. If the glide had left any speed behind, the camera would
  // swing away now.
  Drag({}, 0, 0);
  Pass(0.5);
  EXPECT_LT(glm::distance(OnScreen(desert.Object().Transform.Position()), Middle()), 2);
}

TEST_F(GlobeCamera, PinchingFarOutShowsTheBareGlobeAndPinchingInTheAvatar) {
  const float usual = WorldCamera().DistanceFromTarget();
  // Fingers that part bring the camera nearer; closing them from 600 to 50 takes it out to the
  // bare globe.
  Pinch(200, 260);
  EXPECT_LT(WorldCamera().DistanceFromTarget(), usual - 2);
  Pinch(600, 50);
  ASSERT_TRUE(WorldCamera().IsBirdView());
  EXPECT_FALSE(Map().PlayerObject().IsActive() || Map().GetEncounter("OldMill")->UIPlacement->IsActive());
  Tap(Globe::Place(-9, -22));
  EXPECT_FALSE(Map().Travel().HasOffer());

  Pinch(100, 400);
  EXPECT_FALSE(WorldCamera().IsBirdView());
  EXPECT_TRUE(Map().GetEncounter("OldMill")->UIPlacement->IsActive());
  EXPECT_LT(glm::distance(OnScreen(Avatar()), Middle()), 2);
}

TEST_F(GlobeCamera, AFingerThatIsLiftedAndPutDownAgainGoesOnPinching) {
  InputFeed::BeginTouch(1, Middle());
  InputFeed::BeginTouch(2, Middle() + Engine::Vector2(200, 0));
  Pass(0.1);
  InputFeed::EndTouch(1);
  Pass(0.1);
  // The finger that stayed down must form a new pair with this one. The distance is noted only
  // now, so the change comes from the step from 200 to 230 alone.
  InputFeed::BeginTouch(1, Middle());
  Pass(0.1);
  const float usual = WorldCamera().DistanceFromTarget();
  InputFeed::MoveTouch(2, Middle() + Engine::Vector2(230, 0));
  Pass(0.1);
  EXPECT_LT(WorldCamera().DistanceFromTarget(), usual - 0.5f);
}

TEST_F(GlobeCamera, TheWheelDoesTheSame) {
  InputFeed::TurnWheel({0, -10});
  Pass(1);
  EXPECT_TRUE(WorldCamera().IsBirdView());
  InputFeed::TurnWheel({0, 2});
  Pass(1);
  // Turning back leads out of the bird's-eye view and stops at the first bound of the zoom range.
  EXPECT_NEAR(WorldCamera().DistanceFromTarget(), WorldCamera().zoomRange.x, 0.01);
}

}  // namespace
}  // namespace Game
