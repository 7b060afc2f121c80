/*
 * Tests how agents, obstacles and queries behave on a small mesh whose two halves join only
 * through one gap. The fixture creates the geometry and the surface but doesn't build the mesh:
 * each test calls Build itself, after adding blocks of its own if it needs them, and then advances
 * time with Walk. Queries are also asked right after an obstacle changes, with no frame between.
 */
#include <gtest/gtest.h>

#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/physics/colliders.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Engine {
namespace {

// Two yards, and between them a wall along x = 0 with a gap from z = 4 to z = 7.
class TwoYards : public testing::Test {
 protected:
  TwoYards() {
    Block({0, -0.5f, 0}, {30, 1, 20});
    // Depth 14 around z = -3 reaches from -10 to 4, and depth 3 around 8.5 from 7 to 10, so both
    // pieces end flush with the floor's edge and no way leads around them.
    Block({0, 1.5f, -3}, {1, 3, 14});
    Block({0, 1.5f, 8.5f}, {1, 3, 3});
  }
  static GameObject& At(Vector3 position) {
    GameObject& object = Scenes::Active().Add("Thing");
    object.Transform.SetPosition(position);
    return object;
  }
  static void Block(Vector3 center, Vector3 size) { At(center).Add<BoxCollider>().SetSize(size); }
  static void Walk(double seconds) {
    // The time is rounded up to whole frames: 0.1 s takes three, with 0.1, 0.06 and 0.02 left
    // before each.
    for (; seconds > 0; seconds -= 0.04) FrameLoop::Step(0.04);
  }
  static float Away(const NavigationAgent& agent, Vector3 point) {
    return glm::distance(agent.Object().Transform.Position(), point);
  }

  static constexpr Vector3 west{-8, 0, -5}, east{8, 0, -5};
  NavigationSurface& surface = At({0, 0, 0}).Add<NavigationSurface>();
};

TEST_F(TwoYards, AnAgentThatIsThereBeforeItsMeshWalksOnceItIsBuilt) {
  auto& agent = At(west).Add<NavigationAgent>();
  agent.Object().Add<CapsuleCollider>();
  EXPECT_FALSE(agent.SetDestination(east));
  agent.Move({1, 0, 0});
  agent.Stop();
  Walk(0.1);
  EXPECT_EQ(Away(agent, west), 0);

  surface.Build();
  EXPECT_FALSE(agent.SetDestination({100, 0, 0}));
  ASSERT_TRUE(agent.SetDestination(east));
  Walk(2);
  // A rebuild in the middle of the walk must not cost the agent its destination, which isn't set
  // again.
  surface.Build();
  Walk(8);
  EXPECT_LT(Away(agent, east), 0.06);
  EXPECT_FALSE(agent.HasPath());
  EXPECT_LT(agent.Object().Transform.Forward().z, -0.5) << "it looks where it went";

  DestroyNow(surface.Object());
  EXPECT_FALSE(agent.SetDestination(west));
}

TEST_F(TwoYards, ADoorClosesAPathAndOpensItAgain) {
  surface.Build();
  auto& agent = At(west).Add<NavigationAgent>();
  agent.SetDestination(east);
  Walk(0.5);
  auto& door = At({0, 1, 5.5f}).Add<NavigationObstacle>();
  door.SetShape(NavigationObstacle::Form::Box, {0.05f, 2, 3});
  EXPECT_FALSE(Navigation::PathExists(west, east));
  Walk(1);
  door.SetEnabled(false);
  EXPECT_TRUE(agent.FindPath(east).IsComplete);
  Walk(10);
  EXPECT_LT(Away(agent, east), 0.06);

  door.SetEnabled(true);
  agent.SetDestination(west);
  Walk(10);
  EXPECT_GT(agent.Object().Transform.Position().x, 0);
  door.Object().Transform.SetPosition({-12, 1, 5});
  EXPECT_TRUE(Navigation::PathExists(east, west));
}

TEST_F(TwoYards, StepsAndRaysEndAtWalls) {
  Block({8, 3, 5}, {6, 6, 6});
  surface.Build();
  // The box covers x = 5 to 11 and z = 2 to 8, so its middle is 3 m from the nearest side, beyond
  // the search radius of 2.
  EXPECT_FALSE(Navigation::NearestPoint({8, 0, 5}, 2)) << "inside a tall box";
  EXPECT_NEAR(Navigation::NearestPoint(west + up, 2)->y, 0, 0.01);
  EXPECT_NEAR(Navigation::Raycast(west, east)->x, -1, 0.25);
  EXPECT_FALSE(Navigation::Raycast(west, {-3, 0, 3}));

  auto& agent = At(west).Add<NavigationAgent>();
  // Together the steps ask for 10 m in x and 2 m in z. The wall stops x near -1, but z still gets
  // from -5 to -3: the agent slides along.
  for (int step = 0; step < 20; ++step) agent.Move({0.5f, 0, 0.1f});
  EXPECT_LT(Away(agent, {-1, 0, -3}), 0.25);
  EXPECT_TRUE(agent.Warp(east));
  agent.Object().Transform.SetPosition(west);
  Walk(0.1);
  EXPECT_LT(Away(agent, west), 0.01) << "it goes where its object is put";
}

TEST_F(TwoYards, TwoWhoMeetInANarrowGapGetPastEachOther) {
  // These narrow the passage to z = 5.7 to 7, only 1.3 m wide over a length of 3 m, with both
  // agents on its middle line, z = 6.35.
  Block({0, 1.5f, 4.8f}, {3, 3, 1.8f});
  Block({0, 1.5f, 8}, {3, 3, 2});
  surface.Build();
  const Vector3 left{-6, 0, 6.35f}, right{6, 0, 6.35f};
  auto& first = At(left).Add<NavigationAgent>();
  auto& second = At(right).Add<NavigationAgent>();
  first.SetDestination(right);
  second.SetDestination(left);
  Walk(6);
  EXPECT_LT(Away(first, right), 0.06);
  EXPECT_LT(Away(second, left), 0.06);
}

TEST_F(TwoYards, AnAgentArrivesRightBesideAnother) {
  surface.Build();
  At(west + Vector3(0, 0, 5.9f)).Add<NavigationAgent>();
  auto& agent = At(west).Add<NavigationAgent>();
  agent.SetDestination(west + Vector3(0, 0, 5));
  Walk(3);
  EXPECT_FALSE(agent.HasPath());
}

TEST_F(TwoYards, ACrowdGetsThroughTheGapAndKeepsApart) {
  surface.Build();
  std::vector<NavigationAgent*> crowd;
  for (float place = 0; place < 16; ++place) {
    crowd.push_back(&At({-8, 0, place - 8}).Add<NavigationAgent>());
    crowd.back()->SetDestination({8, 0, place - 8});
  }
  Walk(20);
  // With 8.0 the subtraction is done in double; the unsigned place minus an integer 8 would wrap
  // around for the first eight.
  for (size_t place = 0; place < crowd.size(); ++place) EXPECT_LT(Away(*crowd[place], {8, 0, place - 8.0}), 1);
}

}  // namespace
}  // namespace Engine
