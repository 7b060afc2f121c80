/*
 * Runs a graph with a single action that changes the light of the scene, and checks when the graph
 * moves on and when the light arrives. The graph reads the light and the way back from the owner's
 * blackboard, so both must be set there before run() starts it.
 */
#include <gtest/gtest.h>

#include "engine/graph/behaviour_graph.h"
#include "engine/graph/graph_owner.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/presentation/lighting_data.h"
#include "game/presentation/lighting_manager.h"

namespace Game {
namespace {

TEST(SetLightData, ChangesTheLightOfTheSceneFromAGraph) {
  const Engine::BehaviourGraph graph(R"({"states": {
      "Dusk": {"do": {"action": "SetLightData", "UID": "dusk", "lightData": {"variable": "Dusk"}, "transition": 2.5,
                      "restore": {"variable": "Back"}}, "next": "Done"},
      "Done": {"do": {"set": "Done", "to": true}}}})");
  auto& owner = Engine::Scenes::Active().Add("Story").Add<Engine::GraphOwner>();
  const auto run = [&] {
    owner.Blackboard().Set("Done", false);
    owner.Start(graph);
    // Three frames of 0.1 seconds are far shorter than the transition of 2.5, so a true Done shows
    // that the graph does not wait for the light.
    for (int frame = 0; frame < 3; ++frame) Engine::FrameLoop::Step(0.1);
    return owner.Blackboard().Get<bool>("Done");
  };
  const auto dusk = std::make_shared<LightingData>();
  owner.Blackboard().Set("Dusk", dusk);
  owner.Blackboard().Set("Back", false);
  EXPECT_TRUE(run()) << "nobody lights the scene, and the story goes on";

  auto& lighting = Engine::Scenes::Active().Add("Sun").Add<LightingManager>();
  const auto noon = lighting.lightingData = std::make_shared<LightingData>();
  const auto wait = [](int tenths) {
    while (tenths-- > 0) Engine::FrameLoop::Step(0.1);
  };
  EXPECT_TRUE(run());
  wait(15);
  EXPECT_NE(lighting.lightingData, dusk) << "it takes its time";
  // Together with the 0.3 seconds inside run(), 1.8 seconds have passed before this wait and 3.3
  // after it.
  wait(15);
  EXPECT_EQ(lighting.lightingData, dusk);

  owner.Blackboard().Set("Back", true);
  EXPECT_TRUE(run());
  wait(30);
  EXPECT_EQ(lighting.lightingData, noon);
}

}  // namespace
}  // namespace Game
