/*
 * Drives whole scene changes frame by frame and checks what is loaded, shown and logged when they
 * end. BuildTestLevel fills both test levels with parts that write their steps into levelPlan, the
 * state a level shares with its test. A test sets firstStep before the change starts, to look at
 * the screen, throw or start another change in the middle of the load. The fixture loads "Main",
 * takes the scene loader and its screen from there and lets a second pass before the test body
 * runs.
 */
#include "game/loading/loading_scene.h"

#include "engine/async/completion_source.h"
#include "engine/base/game_static.h"
#include "engine/ui/controls/button.h"
#include "frames.h"
#include "game/loading/asset_loader.h"
#include "game/loading/loader_manager.h"
#include "game/loading/ui_loading_screen.h"
#include "log_lines.h"
#include "ui_fixture.h"

namespace Game {
namespace {

using Names = std::vector<std::string>;

struct LevelPlan {
  Names steps;
  std::function<Engine::Task<>()> firstStep;
};
Engine::GameStatic<LevelPlan> levelPlan;

struct PlainLoader : LoaderManager {
  void LoadingScene_OnSceneLoadedEvent() override { levelPlan->steps.push_back("seen"); }
};

// Notes both phases together with its object and the active scene, so the list proves the order of
// the phases and that the level was already active when they ran.
struct TakingPart : Engine::Component, IRequiresPostSceneLoadedInitialize, IRequiresPostAllScenesLoadedInitialize {
  Engine::Task<> PostSceneLoadedInitialize(LoadingOptions) override {
    Note("first");
    // The step is taken out before it runs, so it is used once: Child comes first and takes it,
    // and Last then finds null.
    if (const auto step = std::exchange(levelPlan->firstStep, nullptr)) co_await step();
  }
  Engine::Task<> PostAllScenesLoadedInitialize(LoadingOptions) override { co_return Note("second"); }
  void Note(const std::string& step) {
    levelPlan->steps.push_back(step + " of " + Object().Name + " in " + Engine::Scenes::Active().Name());
  }
};

void BuildTestLevel(Engine::Scene& scene) {
  Engine::GameObject& loader = scene.Add("Loader");
  loader.Add<PlainLoader>();
  loader.AddChild("Child").Add<TakingPart>();
  Engine::GameObject& asleep = scene.Add("Asleep");
  asleep.Add<TakingPart>();
  // The expected lists name no step of Asleep, so both phases have to pass over inactive objects.
  asleep.SetActive(false);
  scene.Add("Last").Add<TakingPart>();
}
const Engine::SceneContent testLevel("TestLevel", &BuildTestLevel), otherTestLevel("OtherTestLevel", &BuildTestLevel);

// Scene "Main" with the real scenes; the test levels stand in for action levels.
class ChangeOfScene : public testing::Test {
 protected:
  ChangeOfScene() {
    Engine::Scenes::SetActive(Engine::Scenes::Load("Main"));
    changer = FindSceneLoader();
    screen = changer->loadingScreen.Get();
    Pass(1);
  }

  static void Pass(double seconds) {
    // Time passes in whole frames of 0.05 seconds, so even Pass(0.01) runs one frame.
    for (double passed = 0; passed < seconds; passed += 0.05) Engine::FrameLoop::Step(0.05);
  }
  static bool IsLoaded(std::string_view scene) { return Engine::Scenes::Find(scene); }
  bool Arrives(std::string level, LoadingOptions options = {}) {
    return Await(changer->LoadActionTask(options, level)) == LoadingSceneResult::ContinueLoading;
  }

  LoadingScene* changer;
  UILoadingScreen* screen;
};

TEST_F(ChangeOfScene, SetsTheSceneUpBehindTheLoadingScreen) {
  levelPlan->firstStep = [this] {
    EXPECT_EQ(screen->image->Color.a, 1);
    EXPECT_TRUE(screen->Title->IsActive());
    // Result() is read with no frame in between, so the refusal has to stand as soon as the call
    // returns.
    EXPECT_FALSE(changer->LoadHomeBase(/*force=*/false).Result()) << "refused, not queued";
    return Engine::Task<>::Completed();
  };
  ASSERT_TRUE(Arrives("TestLevel"));
  // The first phase has to end for the whole level before the second begins for any part, and the
  // loader hears of the loaded scene last.
  EXPECT_EQ(levelPlan->steps, (Names{"first of Child in TestLevel", "first of Last in TestLevel",
                                     "second of Child in TestLevel", "second of Last in TestLevel", "seen"}));
  EXPECT_EQ(Engine::Scenes::Active().Name(), "TestLevel");
  EXPECT_FALSE(screen->Canvas->IsActive());
  EXPECT_FALSE(changer->IsLoading());

  ASSERT_TRUE(Arrives("OtherTestLevel"));
  EXPECT_FALSE(IsLoaded("TestLevel"));
  EXPECT_EQ(std::ranges::count(Engine::Scenes::Loaded(), "UI", &Engine::Scene::Name), 1);
}

TEST_F(ChangeOfScene, ThatFailsSaysSoAndLeadsBackToTheTitle) {
  const LogLines log;
  // This lambda is no coroutine, so it throws while it is being called, inside the first phase of
  // Child, and not out of a returned task.
  levelPlan->firstStep = []() -> Engine::Task<> { throw std::runtime_error("no ground"); };
  EXPECT_FALSE(Arrives("TestLevel"));
  EXPECT_EQ(log.lines.back(), "The change of scene failed: no ground");
  EXPECT_FALSE(Arrives("OtherTestLevel")) << "only a forced change leads on";

  Pass(1);
  ASSERT_TRUE(screen->Failure->IsActive());
  screen->WayOutButton->Clicked.Raise();
  Pass(3);
  EXPECT_TRUE(changer->IsInSplashScreen());
  EXPECT_FALSE(IsLoaded("TestLevel"));
  EXPECT_FALSE(changer->IsLoading());
  EXPECT_FALSE(screen->Canvas->IsActive());
}

TEST_F(ChangeOfScene, IsAbortedByTheNetworkBetweenUnloadsAndLoads) {
  ASSERT_TRUE(Arrives("TestLevel"));
  const auto refuse = []() -> Engine::Task<LoadingSceneResult> { co_return LoadingSceneResult::AbortLoading; };
  EXPECT_FALSE(Arrives("OtherTestLevel", {refuse}));
  // Neither level is loaded, so the refusal was asked for after the old level had gone and before
  // the new one came. The abort does not end the loading state, which the next line checks.
  EXPECT_FALSE(IsLoaded("TestLevel") || IsLoaded("OtherTestLevel"));
  EXPECT_TRUE(changer->IsLoading());
}

TEST_F(ChangeOfScene, IsOvertakenByAForcedOneFromInside) {
  // The load waits here for the very change that overtakes it. If that change waited for this step
  // in turn, neither would end.
  levelPlan->firstStep = [this]() -> Engine::Task<> { return changer->LoadSplash(/*force=*/true); };
  EXPECT_FALSE(Arrives("TestLevel"));
  EXPECT_TRUE(changer->IsLoading());
  EXPECT_FALSE(changer->LoadSplash(/*force=*/true).Result()) << "that very change runs";
  Pass(3);
  // Neither Last nor the second phase appears, so an overtaken load starts no further steps.
  EXPECT_EQ(levelPlan->steps, Names{"first of Child in TestLevel"});
  EXPECT_EQ(Engine::Scenes::Active().Name(), "Splash");
  EXPECT_FALSE(IsLoaded("TestLevel") || IsLoaded("UI") || changer->IsLoading() || screen->Canvas->IsActive());
}

TEST_F(ChangeOfScene, IsOvertakenAtAnyMomentWithoutATrace) {
  for (const double moment : {0.2, 0.55, 0.7, 0.9, 1.5, 1.8}) {
    const auto overtaken = changer->LoadActionTask({}, "TestLevel");
    Pass(moment);
    const auto forced = changer->LoadSplash(/*force=*/true);
    while (!changer->IsInSplashScreen() || !overtaken.IsCompleted()) Pass(0.01);
    EXPECT_TRUE(Await(forced)) << moment;
    EXPECT_EQ(overtaken.Result(), LoadingSceneResult::AbortLoading) << moment;
    EXPECT_FALSE(IsLoaded("TestLevel") || IsLoaded("UI") || screen->Canvas->IsActive()) << moment;
  }
}

// The asset's value is the number of times it was made: an equal value means a shared asset, a
// value one higher means it was made anew.
int timesMade = 0;
const Engine::Asset<int> countedAsset("Test/Counted", [] { return std::make_shared<int>(++timesMade); });
const Engine::Asset<int> brokenAsset("Test/Broken", []() -> std::shared_ptr<int> { throw std::runtime_error("torn"); });

TEST_F(ChangeOfScene, ReleasesTheAssetsThatWereSharedUntilThen) {
  const LogLines log;
  const int first = *Await(AssetLoader::GetAsync<int>("Test/Counted"));
  EXPECT_EQ(*AssetLoader::GetAsync<int>(AssetReference{"Test/Counted"}).Result(), first);
  EXPECT_FALSE(Await(AssetLoader::GetAsync<int>("Test/Broken")));
  EXPECT_FALSE(AssetLoader::GetAsync<int>("Test/Broken").Result());
  EXPECT_FALSE(AssetLoader::GetAsync<int>("").Result());
  // Two requests for the broken asset leave one line, so the failure is shared like a success and
  // not tried again before the next change of scene.
  EXPECT_EQ(log.lines, (Names{"Asset Test/Broken could not be made: torn", "Trying to load asset with no name!"}));

  ASSERT_TRUE(Arrives("TestLevel"));
  EXPECT_EQ(*Await(AssetLoader::GetAsync<int>("Test/Counted")), first + 1);
}

}  // namespace
}  // namespace Game
