/*
 * Checks when the game sends the player to the splash screen by itself: after a pause of more than
 * 600 seconds, after losing the backend, and when the configuration declares the version
 * unavailable. Each test swaps the real LoadingScene for a component that just notes the call, so
 * no scene is changed.
 */
#include "game/loading/loading_scene.h"
#include "game/network/client/net_configuration.h"
#include "game/profile/player_profile_component.h"
#include "online_fixture.h"

namespace Game {
namespace {

class WayToSplash : public OnlineFixture {
 protected:
  // The player is somewhere in the game.
  struct SceneChangerStandIn : Engine::Component, ISceneChanger {
    bool IsInSplashScreen() const override { return isInSplash; }
    Engine::Task<bool> LoadSplash(bool) override {
      isInSplash = true;
      co_return true;
    }
    bool isInSplash = false;
  };

  WayToSplash() { Engine::DeviceClock::Replace(Engine::DateOf(2026, 1, 1)); }
  static void StayAway(int seconds) {
    Engine::FrameLoop::SetPaused(true);
    // The clock jumps while the loop is paused, so the absence shows in the device's time and not
    // in frames.
    Engine::DeviceClock::Replace(Engine::DeviceClock::Utc() + std::chrono::seconds(seconds));
    Engine::FrameLoop::SetPaused(false);
  }
};

TEST_F(WayToSplash, IsTakenAfterALongPauseAndWhenTheBackendIsLost) {
  LogIn();
  Engine::Destroy(*Profile().Object().Get<LoadingScene>());
  Settle();
  auto& scenes = Profile().Object().Add<SceneChangerStandIn>();
  server_.ForgetRequests();
  StayAway(600);
  Settle();
  // Exactly 600 seconds lead to one new reading of the time but not to the splash screen; 601 do.
  EXPECT_EQ(server_.Count("GetTime"), 1);
  EXPECT_FALSE(scenes.isInSplash);
  StayAway(601);
  EXPECT_TRUE(std::exchange(scenes.isInSplash, false));

  server_.SetReachable(false);
  // The loop ends after 300 steps at the latest, so a connection that is not given up fails the
  // test instead of hanging it.
  for (int second = 0; second < 300 && !Net().IsDisconnected(); ++second) Engine::FrameLoop::StepThrough(1);
  Settle();
  EXPECT_TRUE(scenes.isInSplash);
}

TEST_F(WayToSplash, IsTakenWithAVersionThatIsNotAvailable) {
  server_.Change("configuration", [](Engine::Json& configuration) { configuration["available"] = "false"; });
  StartGame();
  Engine::Destroy(*Profile().Object().Get<LoadingScene>());
  Engine::FrameLoop::Step(0.02);
  auto& scenes = Profile().Object().Add<SceneChangerStandIn>();
  RunUntil([&] { return scenes.isInSplash; });
  // The connection still stands, so it was the version that led to the splash screen.
  EXPECT_FALSE(Net().Configuration.IsVersionAvailable() || Net().IsDisconnected());
}

}  // namespace
}  // namespace Game
