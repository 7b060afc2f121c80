/*
 * Checks the order of work within a frame, the clock after a stall, notices of movement, and which
 * scene new objects join. For the order, systems and component hooks write words into one shared
 * string, which the test compares with the expected sequence.
 */
#include <gtest/gtest.h>

#include "engine/base/game_static.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/frame_system.h"
#include "engine/scene/scene.h"

namespace Engine {
namespace {

GameStatic<std::optional<std::string>> turns;  // noted only in the test that asks for it
// Does nothing until a test fills the optional, so frames stepped elsewhere leave no words.
void NoteTurn(std::string_view turn) {
  if (*turns) (*turns)->append(turn).append(" ");
}
// Listed in another order than they run in, so that the result can only come from their phases.
const FrameSystem notedSystems[] = {{FramePhase::Layout, [] { NoteTurn("layout"); }},
                                    {FramePhase::Animators, [] { NoteTurn("animators"); }},
                                    {FramePhase::Physics, [] { NoteTurn("physics"); }},
                                    {FramePhase::Input, [] { NoteTurn("input"); }}};

struct Spark : Component {
  void OnStarted() override { NoteTurn("spark"); }
};
struct Flint : Component {
  void OnStarted() override { NoteTurn("start"); }
  void OnPhysicsStep() override { NoteTurn("step"); }
  void OnFrame() override { Strike("frame"); }
  void OnLateFrame() override { Strike("late"); }
  // Adds a component in the middle of a frame. In the expected string each "spark" comes before
  // the next group of hooks or the layout, so a newcomer has started before anything is shown.
  void Strike(std::string_view turn) {
    NoteTurn(turn);
    Object().Add<Spark>();
  }
  Routine Glow() {
    NoteTurn("glow");
    co_return;
  }
};

TEST(Frame, GivesTheEnginesSystemsTheirTurnsAndShowsNothingBeforeItsStart) {
  turns->emplace();
  Flint& flint = Scenes::Active().Add("Flint").Add<Flint>();
  FrameLoop::Step(0.02);
  flint.Object().SetActive(false);
  // The object is inactive, so the routine is cancelled at once. Its body never runs, which is why
  // "glow" is missing below.
  EXPECT_TRUE(flint.StartRoutine(flint.Glow()).IsCancelled());
  EXPECT_EQ(**turns, "input start step physics frame animators spark late spark layout ");
}

TEST(Frame, AfterAStallOnlyRealTimeMakesUpForIt) {
  FrameLoop::Step(5);
  // Game time advances by the longest delta at most, while the unscaled delta reports the full 5
  // seconds.
  EXPECT_EQ(Time::Delta(), Time::longestDelta);
  EXPECT_EQ(Time::Now(), Time::longestDelta);
  EXPECT_EQ(Time::UnscaledDelta(), 5);
}

TEST(Transform, TellsOfChangesThroughItsParents) {
  struct Counter final : TransformWatcher {
    void OnMoved() override { ++moves; }
    int moves = 0;
  } counter;
  GameObject& cart = Scenes::Active().Add("Cart");
  GameObject& barrel = cart.AddChild("Load").AddChild("Barrel");
  barrel.Transform.Watch(counter);
  const uint64_t version = barrel.Transform.Version();
  // Sets the position it already has, which must not count as a change.
  cart.Transform.SetLocalPosition({0, 0, 0});
  EXPECT_EQ(barrel.Transform.Version(), version);

  cart.Transform.SetLocalPosition({1, 0, 0});
  cart.Transform.SetLocalPosition({2, 0, 0});
  EXPECT_EQ(barrel.Transform.Position(), Vector3(2, 0, 0));
  EXPECT_GT(barrel.Transform.Version(), version);
  barrel.SetParent(nullptr, GameObject::Keep::LocalPlacement);
  EXPECT_EQ(barrel.Transform.Position(), Vector3(0, 0, 0));
  // Three changes moved the barrel, but the watcher was told twice: the two sets with no read
  // between them count as one, the change of parent as the other.
  EXPECT_EQ(counter.moves, 2);
}

TEST(Scenes, KeepWhatIsMadeWhileTheyLoad) {
  static const Template pebble("Test/Pebble", [](GameObject&) {});
  struct Thrower : Component {
    void OnCreated() override { Instantiate(pebble); }
  };
  static const SceneContent beach("Test/Beach", [](Scene& scene) {
    Instantiate(pebble);
    scene.Add("Thrower").Add<Thrower>();
  });
  Scene& before = Scenes::Active();
  // The pebble from the builder, the Thrower, and the pebble that its OnCreated makes. Both
  // pebbles join the scene being loaded; once Load has returned, new objects go to the scene that
  // was active before.
  EXPECT_EQ(Scenes::Load("Test/Beach").Roots().size(), 3u);
  EXPECT_EQ(&Instantiate(pebble).Scene(), &before);
}

}  // namespace
}  // namespace Engine
