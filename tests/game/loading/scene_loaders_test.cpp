/*
 * Checks the components that finish loading a scene. A base loader has to wait for its parts and
 * then for its graphs without holding up the loading step, handlers have to remove later copies of
 * an object, and Darkness has to fade without calling back for a fade that was replaced. The tests
 * put the components on one root object and advance them with Frames.
 */
#include "game/loading/scene_loaders.h"

#include "engine/assets/catalogue.h"
#include "engine/graph/graph_owner.h"
#include "game/loading/darkness.h"
#include "game/loading/single_instances.h"
#include "game/loading/start_fsm_manually.h"
#include "ui_fixture.h"

namespace Game {
namespace {

// "Completed" stays false until the event "Go" leads from "Wait" to "Done", so a test decides when
// the graph is finished.
const Engine::Asset<Engine::BehaviourGraph> openingGraph("Test/Opening", [] {
  return std::make_shared<Engine::BehaviourGraph>(R"({"variables": {"Completed": false}, "states": {
    "Wait": {"next": [{"event": "Go", "to": "Done"}]}, "Done": {"do": {"set": "Completed", "to": true}}}})");
});

struct BaseParts : Engine::Component, IHomebaseWorld, IBuildingPlacement, IPartySpawner {
  // The world reports that it is not ready, so the loader depends on OnInitialized, which the test
  // raises by hand.
  bool IsInitialized() const override { return false; }
  Engine::Task<> Initialize() override { co_await Engine::NextFrame{}; }
  Engine::Task<> SpawnCharacters() override { co_return OnPartyInstantiated.Raise(nullptr); }
};

struct WatchedBaseLoader : HomebaseLoaderManager {
  int timesReady = 0;
  void OnAllLoaded() override { ++timesReady; }
};

using SceneLoaders = UiFixture;

TEST_F(SceneLoaders, TheBaseIsReadyWhenAllItsPartsAndThenItsGraphsAre) {
  auto& parts = root.Add<BaseParts>();
  auto& graph = root.Add<Engine::GraphOwner>();
  root.Add<StartFSMManually>().Graph = "Test/Opening";
  auto& loader = root.Add<WatchedBaseLoader>();
  const auto step = loader.PostSceneLoadedInitialize({});
  Frames(5);
  // The step succeeds although the world is missing, so the loader goes on waiting outside the
  // task it returned.
  EXPECT_TRUE(step.IsSucceeded());
  EXPECT_FALSE(graph.IsRunning()) << "the world is missing";

  parts.OnInitialized.Raise();
  Frames(5);
  EXPECT_EQ(loader.timesReady, 0);
  graph.Send("Go");
  Frames(5);
  // The party is announced a second time, and the count has to stay at 1.
  parts.OnPartyInstantiated.Raise(nullptr);
  EXPECT_EQ(loader.timesReady, 1);
}

TEST_F(SceneLoaders, ALevelWhoseControllerIsYetToComeGoesOnLoading) {
  const auto step = root.Add<ActionLoaderManager>().PostSceneLoadedInitialize({});
  Frames(5);
  EXPECT_TRUE(step.IsSucceeded());
}

TEST_F(SceneLoaders, AnObjectThatMustBeAloneDestroysItsLaterCopies) {
  // A Ref to a destroyed object tests false, which puts a "-" in the place of each removed copy
  // below.
  std::vector<Engine::Ref<Engine::GameObject>> objects;
  for (const char* name : {"Wind", "Wind", "Rain"}) {
    objects.emplace_back(Engine::Scenes::Active().Add(name))->Add<SingleInstanceHandler>();
  }
  for (const char* name : {"Kept", "Copy"}) {
    objects.emplace_back(Engine::Scenes::Active().Add(name))->Add<SceneComponentsHandler>();
  }
  Frames(2);
  std::string left;
  for (const auto& object : objects) left += object ? object->Name + " " : "- ";
  // SingleInstanceHandler goes by the object's name, so "Rain" stays beside "Wind";
  // SceneComponentsHandler allows one object whatever its name, so "Copy" goes.
  EXPECT_EQ(left, "Wind - Rain Kept - ");
}

TEST_F(SceneLoaders, DarknessGoesOnFromWhereItIsAndCallsOnlyTheLastOneBack) {
  auto& darkness = root.Add<Darkness>();
  darkness.image = root.Add<Engine::Image>();
  std::string calls;
  darkness.PlayFadeIn(1, [&] { calls += "in "; });
  Frames(15);
  EXPECT_NEAR(darkness.image->Color.a, 0.25, 0.01);
  darkness.PlayFadeOut(1, [&] { calls += "out "; });
  Frames(15);
  EXPECT_NEAR(darkness.image->Color.a, 0.5, 0.01);
  Frames(35);
  EXPECT_EQ(calls, "out ");

  darkness.PlayFadeIn(0, [&] { calls += "at once"; });
  EXPECT_EQ(darkness.image->Color.a, 1);
  // A fade of no length sets the colour at once, but its callback still waits for the next frame.
  EXPECT_EQ(calls, "out ");
  Frames();
  EXPECT_EQ(calls, "out at once");
}

}  // namespace
}  // namespace Game
