/*
 * Steps the frame loop by hand and checks how it copes with recorded failures, throwing actions,
 * calls made from inside a hook, and scenes that appear while the game is ending. Components local
 * to each test misbehave in their hooks, and the test then reads a counter, the log or the clock.
 */
#include "engine/scene/frame_loop.h"

#include <gtest/gtest.h>

#include "engine/async/waits.h"
#include "engine/scene/scene.h"
#include "log_lines.h"

namespace Engine {
namespace {

TEST(FrameLoop, EndsWithTheErrorThatTheGameCannotGoOnWithout) {
  FrameLoop::Step(0.1);
  FrameLoop::Fail(std::make_exception_ptr(std::runtime_error("BuildingData, row 3: no such tag")));
  // Fail returns to its caller, and the next Step throws. Of two failures the first is the one
  // thrown.
  FrameLoop::Fail(std::make_exception_ptr(std::runtime_error("no buildings")));
  try {
    FrameLoop::Step(0.1);
    ADD_FAILURE();
  } catch (const std::runtime_error& error) {
    EXPECT_STREQ(error.what(), "BuildingData, row 3: no such tag");
  }
}

TEST(FrameLoop, OutlivesAPostedActionThatThrows) {
  int done = 0;
  Post([] { throw std::runtime_error("lost connection"); });
  Post([&] { ++done; });
  FrameLoop::Step(0.1);
  EXPECT_EQ(done, 1);
}

TEST(FrameLoop, RefusesAFrameOrTheEndInsideAFrame) {
  struct Hasty : Component {
    void OnFrame() override { next(); }
    void (*next)() = nullptr;
  };
  GameObject& object = Scenes::Active().Add("Hasty");
  object.Add<Hasty>().next = [] { FrameLoop::Step(1); };
  object.Add<Hasty>().next = [] { EndGame(); };
  const LogLines log;
  FrameLoop::Step(0.1);
  // One line for the refused Step and one for the refused EndGame. The frame count stays at 1, so
  // the inner Step counted no frame.
  EXPECT_EQ(log.lines.size(), 2u);
  EXPECT_EQ(Time::Frame(), 1);
}

TEST(Time, InAPhysicsStepIsThatOfTheStep) {
  struct Mover : Component {
    void OnPhysicsStep() override { moved += Time::Delta(); }
    void OnFrame() override { frames += Time::Delta(); }
    float moved = 0, frames = 0;
  };
  Mover& mover = Scenes::Active().Add("Mover").Add<Mover>();
  Time::SetScale(0.5);
  for (int i = 0; i < 10; ++i) FrameLoop::Step(0.1);
  // Ten frames of 0.1 at half speed make 0.5 seconds. Physics moves in whole steps, so a remainder
  // of up to one step may still be owing.
  EXPECT_NEAR(mover.moved, 0.5f, 0.021f);
  EXPECT_NEAR(mover.frames, 0.5f, 0.001f);
}

TEST(EndGame, AlsoEndsWhatTheLastHooksBringIn) {
  static int destroyed = 0;
  struct Ghost : Component {
    void OnDestroyed() override { ++destroyed; }
  };
  struct Grave : Component {
    void OnDestroyed() override {
      static const SceneContent beyond("Test/Beyond", [](Scene& scene) { scene.Add("Ghost").Add<Ghost>(); });
      // Nine scenes with one Ghost each come up while the game is already ending, so a single pass
      // over the scenes known at the start would miss them.
      for (int i = 0; i < 9; ++i) Scenes::Load("Test/Beyond");
    }
  };
  Scenes::Active().Add("Grave").Add<Grave>();
  EndGame();
  EXPECT_EQ(destroyed, 9);
}

TEST(EndGame, EndsEveryScene) {
  static int left = 0;
  struct Guest : Component {
    void OnDestroyed() override { --left; }
  };
  struct Host : Component {
    // Unloads the scene that EndGame is just taking down. A Guest destroyed twice would bring the
    // count below 0, one forgotten would leave it above.
    void OnDestroyed() override { Scenes::Unload(Object().Scene()); }
  };
  static const SceneContent party("Test/Party", [](Scene& scene) {
    scene.Add("Host").Add<Host>();
    scene.Add("Guest").Add<Guest>();
    ++left;
  });
  for (int i = 0; i < 4; ++i) Scenes::Load("Test/Party");
  EndGame();
  EXPECT_EQ(left, 0);
}

}  // namespace
}  // namespace Engine
