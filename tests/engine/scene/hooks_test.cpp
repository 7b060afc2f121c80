/*
 * Records which component hooks run, in which order, and what becomes of hooks, tasks and routines
 * when their object is switched off or destroyed. Teller and Walker append a line per hook to one
 * shared list, and the tests take that list after each action. Since taking empties it, each
 * expectation covers only what happened since the one before.
 */
#include <gtest/gtest.h>

#include "engine/base/game_static.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "log_lines.h"

namespace Engine {
namespace {

using Lines = std::vector<std::string>;
// Shared by the components and tests below, so a test that leaves lines untaken would mix them
// into its own next expectation.
GameStatic<Lines> told;
Lines& Told() {
  return *told;
}
Lines TakeTold() {
  return std::exchange(Told(), {});
}

struct Teller : Component {
  std::string word = "?";
  void Tell(const char* what) { Told().push_back(Object().Name + " " + what); }
  void OnCreated() override { Tell("created"); }
  void OnEnabled() override { Tell("enabled"); }
  // The joined string lives until the end of the full expression, long enough for Tell to copy it.
  void OnStarted() override { Tell(("started " + word).c_str()); }
  void OnDisabled() override { Tell("disabled"); }
  void OnDestroyed() override { Tell("destroyed"); }
};
// The overrides are private, yet they run: access is checked against the type through which a
// virtual function is called, not against the one that overrides it.
struct Walker : Component {
 private:
  void OnPhysicsStep() override { Told().push_back("physics"); }
  void OnFrame() override { Told().push_back("frame"); }
  void OnLateFrame() override { Told().push_back("late"); }
};

const Template house("Test/House", [](GameObject& root) {
  root.Add<Teller>();
  root.AddChild("Door").Add<Teller>();
});

TEST(Hooks, ComeInTheirOrder) {
  GameObject& object = Instantiate(house);
  // The whole tree is created before any part of it is enabled, parents first.
  EXPECT_EQ(TakeTold(), (Lines{"House created", "Door created", "House enabled", "Door enabled"}));
  object.Get<Teller>()->word = "late";  // set before OnStarted

  GameObject& sleeping = Instantiate(house);
  // Switched off before its first frame, so the next Step starts only the first house. This one is
  // started in the frame after it is switched on again.
  sleeping.SetActive(false);
  TakeTold();
  FrameLoop::Step(0.01);
  EXPECT_EQ(TakeTold(), (Lines{"House started late", "Door started ?"}));

  sleeping.SetActive(true);
  FrameLoop::Step(0.01);
  EXPECT_EQ(TakeTold(), (Lines{"House enabled", "Door enabled", "House started ?", "Door started ?"}));

  GameObject* door = object.FindChild("Door");
  sleeping.SetActive(false);
  TakeTold();
  // The Door is active itself but comes under an inactive parent, which disables it at once.
  door->SetParent(&sleeping);
  EXPECT_EQ(TakeTold(), Lines{"Door disabled"});

  // Destroy waits for the end of the frame, so the reference below still holds, and asking twice
  // destroys once. The three lines are the house, its own Door and the Door moved in. None says
  // "disabled", as all of them were inactive already.
  Destroy(sleeping);
  Destroy(sleeping);
  const Ref<GameObject> seen(sleeping);
  EXPECT_TRUE(seen);
  FrameLoop::Step(0.01);
  EXPECT_TRUE(seen.IsDestroyed());
  EXPECT_EQ(TakeTold(), (Lines{"House destroyed", "Door destroyed", "Door destroyed"}));
}

TEST(Hooks, OfTheFrameRunOnlyWhileActive) {
  GameObject& object = Scenes::Active().Add("Walker");
  Walker& walker = object.Add<Walker>();
  // Long enough for two physics steps but not for a third; the frame hooks run once however many
  // steps fit in.
  FrameLoop::Step(0.045);
  EXPECT_EQ(TakeTold(), (Lines{"physics", "physics", "frame", "late"}));
  walker.SetEnabled(false);
  FrameLoop::Step(0.001);
  EXPECT_EQ(TakeTold(), Lines{});
  walker.SetEnabled(true);
  // With time standing still no physics step falls due, but the frame hooks go on.
  Time::SetScale(0);
  FrameLoop::Step(1);
  EXPECT_EQ(TakeTold(), (Lines{"frame", "late"}));
}

struct Spawner : Component {
  void OnPhysicsStep() override {
    // Spawns once only, so that the second frame shows the hooks of Late alone.
    if (std::exchange(hasSpawned, true)) return;
    GameObject& late = Scenes::Active().Add("Late");
    late.Add<Teller>();
    late.Add<Walker>();
  }
  bool hasSpawned = false;
};

TEST(Hooks, OfTheFrameComeAfterTheStartAlsoForWhatJoinsInTheMiddle) {
  Scenes::Active().Add("Spawner").Add<Spawner>();
  FrameLoop::Step(0.02);
  // Late joins during the physics step, so it is started after OnFrame has had its turn and sees
  // only OnLateFrame in this frame. The full round begins with the next one.
  EXPECT_EQ(TakeTold(), (Lines{"Late created", "Late enabled", "Late started ?", "late"}));
  FrameLoop::Step(0.02);
  EXPECT_EQ(TakeTold(), (Lines{"physics", "frame", "late"}));
}

struct Fuse : Component {
  void OnContactBegan(const Contact&) override { DestroyNow(Object()); }
};
struct Feeler : Component {
  void OnContactBegan(const Contact&) override { Told().push_back("felt"); }
};

TEST(Hooks, StopWithTheObjectThatOneOfThemDestroys) {
  GameObject& other = Scenes::Active().Add("Other");
  GameObject& mine = Scenes::Active().Add("Mine");
  mine.Add<Feeler>();
  mine.Add<Fuse>();
  mine.Add<Feeler>();
  // The components are told in the order they were added: the first Feeler feels it, Fuse destroys
  // the object, and the second Feeler is passed over.
  mine.TellContact(&Component::OnContactBegan, {other});
  EXPECT_EQ(TakeTold(), Lines{"felt"});
}

struct Stumbler : Component {
  Ref<Component> missing;
  // The reference is empty, so using it throws. The loop logs the error under the object's name
  // and goes on with the Walker on the same object.
  void OnFrame() override { missing->SetEnabled(false); }
};

TEST(Hooks, ThatThrowEndOnlyThemselves) {
  LogLines log;
  GameObject& object = Scenes::Active().Add("Clumsy");
  object.Add<Stumbler>();
  object.Add<Walker>();
  FrameLoop::Step(0.001);
  EXPECT_EQ(TakeTold(), (Lines{"frame", "late"}));
  EXPECT_EQ(log.lines,
            Lines{"Clumsy: A reference to nothing, or to something destroyed, was used: Engine::Component."});
}

struct Suicidal : Component {
  int value = 0;
  bool blinked = false;
  void OnFrame() override {
    DestroyNow(Object());
    ++value;  // the memory stays until the frame ends
    // The object is destroyed already, but a component added now still goes through all its hooks,
    // from created to destroyed, before the frame is over.
    Object().Add<Teller>();
  }
  Routine Blink() {
    co_await NextFrame();
    blinked = true;
  }
  Task<> Wait() {
    co_await Seconds(100);
    blinked = true;
  }
};

TEST(Destruction, FromInsideAHook) {
  GameObject& object = Scenes::Active().Add("Bomb");
  Suicidal& component = object.Add<Suicidal>();
  const Ref<Suicidal> seen(component);
  // Waits far longer than the test runs, so only the end of its component can finish it.
  const Task<> waiting = component.Wait();
  FrameLoop::Step(0.1);
  EXPECT_TRUE(seen.IsDestroyed());
  EXPECT_TRUE(waiting.IsCancelled());
  EXPECT_EQ(Scenes::FindObject("Bomb"), nullptr);
  EXPECT_EQ(TakeTold(), (Lines{"Bomb created", "Bomb enabled", "Bomb started ?", "Bomb disabled", "Bomb destroyed"}));
}

TEST(Routine, StopsWithItsObjectsActivity) {
  GameObject& object = Scenes::Active().Add("Lamp");
  Suicidal& lamp = object.Add<Suicidal>();
  lamp.SetEnabled(false);
  const Task<> blinking = lamp.StartRoutine(lamp.Blink());
  const Task<> waiting = lamp.Wait();
  object.SetActive(false);
  EXPECT_TRUE(blinking.IsCancelled());
  // Only the routine ends with the activity of the object. A plain Task goes on waiting while its
  // component exists.
  EXPECT_FALSE(waiting.IsCompleted());
  {
    // A coroutine that is dropped without ever being started has to go quietly, too.
    const Routine neverStarted = lamp.Blink();
  }
}

TEST(Transform, KeepsTheWorldPlacementWhenAsked) {
  GameObject& parent = Scenes::Active().Add("Parent");
  parent.Transform.SetLocalPosition({1, 2, 3});
  parent.Transform.SetLocalRotation(FromAngles({0, 90, 0}));
  parent.Transform.SetLocalScale({2, 2, 2});
  GameObject& child = parent.AddChild("Child");
  child.Transform.SetLocalPosition({0, 0, 1});
  const auto near = [](Vector3 a, Vector3 b) { return glm::length(a - b) < 1e-4f; };
  // The local (0, 0, 1) is doubled to (0, 0, 2), turned to (2, 0, 0) and moved by (1, 2, 3), which
  // gives (3, 2, 3).
  EXPECT_TRUE(near(child.Transform.Position(), {3, 2, 3})) << "90 degrees about y turn forward to the right";
  child.SetParent(nullptr);
  EXPECT_TRUE(near(child.Transform.Position(), {3, 2, 3}));
  EXPECT_TRUE(near(child.Transform.Forward(), right));
  EXPECT_TRUE(near(child.Transform.Scale(), {2, 2, 2}));
  EXPECT_TRUE(near(ToAngles(child.Transform.Rotation()), {0, 90, 0}));
  child.SetParent(&parent, GameObject::Keep::LocalPlacement);
  // With LocalPlacement the numbers stay and the world position changes instead.
  EXPECT_TRUE(near(child.Transform.LocalPosition(), {3, 2, 3}));
  // The child hangs below the parent again, so this would close a circle.
  EXPECT_THROW(parent.SetParent(&child), std::invalid_argument);
}

struct Sleeper : Component {
  std::vector<std::string> dreams;
  void OnFrame() override {
    DestroyNow(Object());
    (void)Sleep();
    (void)StartRoutine(Nap());
  }
  struct Dream {
    std::vector<std::string>& dreams;
    // Writes into the component when the coroutine's frame is destroyed. A task or routine begun
    // after DestroyNow must therefore be ended before the memory of its component is released.
    ~Dream() { dreams.emplace_back("of the way home"); }
  };
  Task<> Sleep() {
    const Dream dream{dreams};
    co_await Seconds(100);
  }
  Routine Nap() {
    const Dream dream{dreams};
    co_await Seconds(100);
  }
};

TEST(Destruction, LetsNoTaskWaitInWhatIsDestroyed) {
  Scenes::Active().Add("Bed").Add<Sleeper>();
  FrameLoop::Step(0.1);  // what a task does at its end must still find its component
}

}  // namespace
}  // namespace Engine
