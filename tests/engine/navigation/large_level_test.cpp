/*
 * Tests navigation on a 100 m floor with a forest of a thousand trees or a few single obstacles,
 * where the mesh changes while agents walk on it. The fixture puts the floor and a surface into
 * the active scene; a test calls Build once, then switches or destroys obstacles and agents, steps
 * frames, and reads the outcome from the agents or from Navigation's queries. Random places come
 * from one generator with a fixed seed, so an added draw shifts the ones after it.
 */
#include <random>

#include <gtest/gtest.h>

#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/physics/colliders.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Engine {
namespace {

// A floor of 100 by 100 m.
class LargeLevel : public testing::Test {
 protected:
  LargeLevel() { At({0, -0.5f, 0}).Add<BoxCollider>().SetSize({100, 1, 100}); }
  static GameObject& At(Vector3 position) {
    GameObject& object = Scenes::Active().Add("Thing");
    object.Transform.SetPosition(position);
    return object;
  }
  static NavigationObstacle& PlantTree(Vector3 position) {
    auto& tree = At(position).Add<NavigationObstacle>();
    tree.SetShape(NavigationObstacle::Form::Cylinder, {0.8f, 3, 0.8f});
    return tree;
  }
  Vector3 Somewhere() {
    std::uniform_real_distribution<float> across(-48, 48);
    return {across(random), 0, across(random)};
  }
  std::vector<NavigationObstacle*> PlantForest() {
    std::vector<NavigationObstacle*> trees(1000);
    for (NavigationObstacle*& tree : trees) tree = &PlantTree(Somewhere());
    return trees;
  }

  std::mt19937 random{3};
  NavigationSurface& surface = At({0, 0, 0}).Add<NavigationSurface>();
};

TEST_F(LargeLevel, HasAWayThatWindsThroughAllOfItsForest) {
  PlantForest();
  for (int wall = 0; wall < 4; ++wall) {
    // The walls stand at x = -30, -10, 10 and 30 and are 88 m long. Shifted by 6 m, even ones span
    // z = -50 to 38 and odd ones -38 to 50, so the gaps alternate between the two ends and the way
    // must zigzag.
    At({20 * wall - 30, 1, wall % 2 ? 6 : -6}).Add<NavigationObstacle>().SetShape({}, {1, 2, 88});
  }
  surface.Build();
  const Vector3 start{-49, 0, -49}, goal{49, 0, 49};
  EXPECT_TRUE(Navigation::PathExists(start, goal));
  EXPECT_LT(glm::distance(Navigation::FindPath(start, goal).Corners.back(), goal), 0.5);

  auto& agent = At(start).Add<NavigationAgent>();
  agent.Speed = 6;
  agent.SetDestination(goal);
  for (int frame = 0; frame < 1000 && agent.HasPath(); ++frame) FrameLoop::Step(0.2);
  EXPECT_LT(glm::distance(agent.Object().Transform.Position(), goal), 0.5);
}

TEST_F(LargeLevel, BringsItsCrowdHomeWhileTreesFallAndAgentsComeAndGo) {
  const std::vector<NavigationObstacle*> trees = PlantForest();
  surface.Build();
  std::vector<std::pair<NavigationAgent*, Vector3>> crowd(60);
  const auto spawn = [&] {
    auto& agent = At(Somewhere()).Add<NavigationAgent>();
    const Vector3 home = *Navigation::NearestPoint(Somewhere(), 4);
    EXPECT_TRUE(agent.SetDestination(home));
    return std::pair(&agent, home);
  };
  std::ranges::generate(crowd, spawn);
  for (int frame = 0; frame < 60; ++frame) {
    NavigationObstacle& tree = *trees[random() % trees.size()];
    tree.SetEnabled(!tree.IsEnabled());
    auto& leaving = crowd[random() % crowd.size()];
    // The reference leaving names the slot, so the new agent replaces the destroyed one there and
    // no dead pointer stays in crowd.
    DestroyNow(leaving.first->Object());
    leaving = spawn();
    NavigationAgent& pushed = *crowd[random() % crowd.size()].first;
    // A push goes up to 4.8 m along each axis, beyond the 3 m allowed at the end, so an agent that
    // has already arrived is spared.
    if (pushed.HasPath()) pushed.Move(Somewhere() * 0.1f);
    FrameLoop::Step(0.1);
  }
  FrameLoop::StepThrough(60);
  for (const auto& [agent, home] : crowd) {
    EXPECT_FALSE(agent->HasPath());
    EXPECT_LT(glm::distance(agent->Object().Transform.Position(), home), 3) << "those who pass may push it aside";
  }
}

TEST_F(LargeLevel, DoesNotSlowAWalkerWhoseTileIsMadeAnewInEveryFrame) {
  surface.Build();
  NavigationObstacle& tree = PlantTree({2, 0, 6});
  auto& agent = At({0, 0, 2}).Add<NavigationAgent>();
  agent.SetDestination({20, 0, 2});
  for (int frame = 0; frame < 50; ++frame) {
    tree.SetEnabled(!tree.IsEnabled());
    FrameLoop::Step(0.02);
  }
  // 50 frames of 0.02 s make one second, so the distance walked along x has to equal the speed.
  EXPECT_NEAR(agent.Object().Transform.Position().x, agent.Speed, 0.3);
}

struct LootDropper : Component {
  // This query runs in the middle of the tree's destruction; if it made the mesh anew with the
  // dying tree still counted, the hole could stay.
  void OnDestroyed() override { Navigation::NearestPoint(Object().Transform.Position(), 4); }
};

TEST_F(LargeLevel, KeepsNoHoleOfWhatAskedForTheMeshWhileItWasDestroyed) {
  surface.Build();
  GameObject& tree = PlantTree({0, 0, 0}).Object();
  tree.Add<LootDropper>();
  DestroyNow(tree);
  EXPECT_TRUE(Navigation::NearestPoint({0, 0, 0}, 0.1f));
}

}  // namespace
}  // namespace Engine
