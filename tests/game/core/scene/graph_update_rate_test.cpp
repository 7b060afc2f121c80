/*
 * Checks how GraphUpdateRate hands its interval to a GraphOwner on the same object: with the next
 * frame step if the tree was added later, and at once when the component is enabled again.
 */
#include "game/core/scene/graph_update_rate.h"

#include <gtest/gtest.h>

#include "engine/graph/graph_owner.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Game {
namespace {

TEST(GraphUpdateRate, ReachesATreeThatComesLater) {
  Engine::GameObject& enemy = Engine::Scenes::Active().Add("Enemy");
  auto& rate = enemy.Add<GraphUpdateRate>();
  rate.UpdateInterval = 0.25f;
  const auto& tree = enemy.Add<Engine::GraphOwner>();
  EXPECT_EQ(tree.UpdateInterval, 0);
  Engine::FrameLoop::Step(0.02);
  EXPECT_EQ(tree.UpdateInterval, 0.25f);

  // Setting the field alone leaves the tree at 0.25; SetEnabled(true) carries the 1 over without
  // another step.
  rate.UpdateInterval = 1;
  rate.SetEnabled(false);
  EXPECT_EQ(tree.UpdateInterval, 0.25f);
  rate.SetEnabled(true);
  EXPECT_EQ(tree.UpdateInterval, 1);
}

}  // namespace
}  // namespace Game
