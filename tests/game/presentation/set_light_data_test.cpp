#include <gtest/gtest.h>

#include "engine/graph/behaviour_graph.h"
#include "engine/graph/graph_owner.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/presentation/lighting_data.h"
#include "game/presentation/lighting_manager.h"

namespace Game {
namespace {

class Lamp : public Engine::Component, public ILightingManager {
 public:
  std::shared_ptr<Game::SoundData> SoundData() const override { return nullptr; }
  void SetSoundData(std::shared_ptr<Game::SoundData>) override {}
  std::shared_ptr<LightingData> profile;
  float duration = 0;
  bool isRestored = false;

 private:
  void SetNewLighting(std::shared_ptr<LightingData> newLightingData, float transitionDuration,
                      bool restoreLastLighting) override {
    profile = std::move(newLightingData);
    duration = transitionDuration;
    isRestored = restoreLastLighting;
  }
};

TEST(SetLightData, ChangesTheLightOfTheSceneFromAGraph) {
  const Engine::BehaviourGraph graph(R"({"states": {
      "Dusk": {"do": {"action": "SetLightData", "UID": "dusk", "lightData": {"variable": "Dusk"}, "transition": 2.5,
                      "restore": true}, "next": "Done"},
      "Done": {"do": {"set": "Done", "to": true}}}})");
  auto& owner = Engine::Scenes::Active().Add("Story").Add<Engine::GraphOwner>();
  const auto run = [&] {
    owner.Blackboard().Set("Done", false);
    owner.Start(graph);
    for (int frame = 0; frame < 3; ++frame) Engine::FrameLoop::Step(0.1);
    return owner.Blackboard().Get<bool>("Done");
  };
  const auto dusk = std::make_shared<LightingData>();
  owner.Blackboard().Set("Dusk", dusk);
  EXPECT_TRUE(run()) << "nobody lights the scene, and the story goes on";

  auto& lamp = Engine::Scenes::Active().Add("Lamp").Add<Lamp>();
  EXPECT_TRUE(run());
  EXPECT_EQ(lamp.profile, dusk);
  EXPECT_EQ(lamp.duration, 2.5f);
  EXPECT_TRUE(lamp.isRestored);
}

}  // namespace
}  // namespace Game
