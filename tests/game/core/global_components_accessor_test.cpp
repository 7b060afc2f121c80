/*
 * Checks how services are found on and below the object tagged GlobalComponents, first by direct
 * calls and then by tasks in behaviour graphs, which save what they find in a variable. The last
 * test starts the game and runs the tasks registered for its own services.
 */
#include "game/core/global_components_accessor.h"

#include <gtest/gtest.h>

#include "engine/graph/behaviour_graph.h"
#include "engine/graph/graph_owner.h"
#include "engine/scene/frame_loop.h"
#include "game/core/get_global_component.h"
#include "game/quests/quest_manager.h"
#include "online_fixture.h"

namespace Game {
namespace {

struct Service : Engine::Component {};

Engine::GameObject& AddTagged() {
  Engine::GameObject& object = Engine::Scenes::Active().Add("Globals");
  object.Tag = "GlobalComponents";
  return object;
}

TEST(GlobalComponentsAccessor, FindsServicesWhereverTheyComeAlive) {
  // Asks anew each time, so the result must follow each change to the scene.
  const auto find = [] { return GlobalComponentsAccessor::GetGlobalComponent<Service>(); };
  EXPECT_EQ(find(), nullptr);

  Engine::GameObject& globals = AddTagged();
  // Two levels down, to show that the search does not stop at direct children.
  Engine::GameObject& below = globals.AddChild("Services").AddChild("Deeper");
  Service& deep = below.Add<Service>();
  EXPECT_EQ(find(), &deep);
  below.SetActive(false);
  EXPECT_EQ(find(), nullptr);
  below.SetActive(true);
  Service& near = globals.Add<Service>();
  // The component on the tagged object itself goes before the deeper one, even though that was
  // added first and is active again.
  EXPECT_EQ(find(), &near);

  Engine::DestroyNow(globals);
  // Nothing of the destroyed object may be remembered, and a new tagged object must be found in
  // its place.
  EXPECT_EQ(find(), nullptr);
  Service& again = AddTagged().Add<Service>();
  EXPECT_EQ(find(), &again);
}

// Makes the task known to graphs by name. The prefix "Test." keeps it out of the last test, which
// takes only names that begin with "Game.".
const Engine::Described<GetGlobalComponent<Service>> describedTask("Test.GetGlobalComponent<Service>");

TEST(GlobalComponentsAccessor, ServesBehaviourGraphs) {
  // The selector tries the sequence first. If the action finds no service, the sequence stops
  // before "found" is set, and the selector goes on to the step that sets "missing".
  const Engine::BehaviourGraph graph(R"({
    "variables": {"Outcome": ""},
    "tree": {"selector": [
      {"sequence": [
        {"action": "GetGlobalComponent<Service>", "UID": "service", "saveAs": {"variable": "Service"}},
        {"set": "Outcome", "to": "found"}]},
      {"set": "Outcome", "to": "missing"}]}})");
  auto& owner = Engine::Scenes::Active().Add("Quest").Add<Engine::GraphOwner>();
  const Engine::Blackboard& variables = owner.Blackboard();
  const auto run = [&] {
    owner.Start(graph);
    Engine::FrameLoop::Step(0.02);
    return variables.Get<std::string>("Outcome");
  };

  Service& service = AddTagged().Add<Service>();
  EXPECT_EQ(run(), "found");
  EXPECT_EQ(variables.Get<Engine::Ref<Service>>("Service"), &service);
  Engine::DestroyNow(service.Object());
  AddTagged();
  EXPECT_EQ(run(), "missing");
  EXPECT_TRUE(variables.Has("Service"));
  // The failing task writes as well: it puts an empty reference over the one from the first run,
  // which would now count as destroyed.
  EXPECT_FALSE(variables.Get<Engine::Ref<Service>>("Service").IsDestroyed()) << "the old service was written over";
}

struct ServicesOfTheGame : OnlineFixture {};

TEST_F(ServicesOfTheGame, AreFoundByTheTasksThatGraphsHaveForThem) {
  StartGame();
  std::string steps;
  int count = 0;
  for (const Engine::Class* task : Engine::ClassesDerivedFrom(typeid(Engine::ActionTask))) {
    if (!task->Name().starts_with("Game.GetGlobalComponent<")) continue;
    // Doubled braces come out as single ones. The task's name serves as action, UID and variable,
    // so each task saves into a variable of its own.
    steps += Engine::Format(R"({{"action": "{0}", "UID": "{0}", "saveAs": {{"variable": "{0}"}}}}, )", task->Name());
    ++count;
  }
  // Without this, a search that found no tasks would leave only the last step, and the graph would
  // still say "found".
  EXPECT_GE(count, 12);
  const Engine::BehaviourGraph graph(R"({"variables": {"Outcome": ""}, "tree": {"sequence": [)" + steps +
                                     R"({"set": "Outcome", "to": "found"}]}})");
  auto& owner = Engine::Scenes::Active().Add("Quest").Add<Engine::GraphOwner>();
  owner.Start(graph);
  Settle();
  // A sequence stops at the first failure, so "found" means that each task before it has
  // succeeded.
  EXPECT_EQ(owner.Blackboard().Get<std::string>("Outcome"), "found");
  EXPECT_EQ(owner.Blackboard().Get<Engine::Ref<QuestManager>>("Game.GetGlobalComponent<QuestManager>"), &Quests());
}

}  // namespace
}  // namespace Game
