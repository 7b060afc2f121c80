/*
 * Runs behaviour graphs written as JSON on owners in a scene and compares what their tasks tell
 * with the expected lines. Test tasks add lines to a common list, and StepFrames moves the frame
 * loop on and then takes that list. A start or an event takes effect in a later step, not inside
 * the call, so expectations depend on how many frames have run. The tests go through state
 * machines, trees, parameters, tasks that end their own graph, failures and the messages for
 * faulty graphs.
 */
#include "engine/graph/behaviour_graph.h"

#include <gtest/gtest.h>

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/graph/graph_log.h"
#include "engine/graph/graph_owner.h"
#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "log_lines.h"

namespace Engine {
namespace {

using Lines = std::vector<std::string>;
GameStatic<Lines> told;
// Empties the list as it returns it, so an expectation sees just what was told since the last
// call.
Lines TakeTold() {
  return std::exchange(*told, {});
}

GameStatic<Event<bool>> bell;

// Tells of its whole life. From its first start on it listens to the bell, which ends it.
class TellTask : public ActionTask {
 public:
  static void Describe(ClassDescription<TellTask>& about) {
    about.Base<ActionTask>().Field<&TellTask::ends_>("Ends").Field<&TellTask::problem_>("Problem");
  }

 private:
  // Runs before the first execute after a start, not again when a state is entered anew. A text
  // other than an empty one is logged as a problem and keeps the task from executing.
  std::string OnInitialize() override {
    bell->Subscribe<&TellTask::OnBell>(*this);
    Tell("initialize");
    return problem_;
  }
  void OnExecute() override {
    Tell("execute");
    if (ends_) EndAction();
  }
  void OnFrame() override { Tell("frame"); }
  void OnStop() override { Tell("stop"); }
  void OnPaused(bool paused) override { Tell(paused ? "paused" : "resumed"); }
  // The second call gives the opposite result on purpose: a task that has already ended must take
  // a further EndAction without stopping twice.
  void OnBell(bool success) {
    Tell("bell");
    EndAction(success);
    EndAction(!success);
  }
  void Tell(const std::string& what) { told->push_back(UID() + " " + what); }

  bool ends_ = false;
  std::string problem_;
};
const Described<TellTask> tellTask("Test.Tell");

// Does what the test has written down under its UID.
class CallTask : public ActionTask {
 public:
  // Functions are looked up by UID at the moment a task executes, so a test may fill this in after
  // Start but must do so before it steps. A UID without an entry yields an empty std::function,
  // and calling that throws.
  static inline GameStatic<std::map<std::string, std::function<void(CallTask&)>>> calls;
  static void Describe(ClassDescription<CallTask>& about) {
    about.Base<ActionTask>()
        .Field<&CallTask::Count>("Count")
        .Field<&CallTask::Words>("Words")
        .Field<&CallTask::Target>("Target")
        .Field<&CallTask::Place>("Place");
  }

  GraphParameter<int> Count = 3;
  GraphParameter<Lines> Words;
  GraphParameter<Ref<Component>> Target;
  Vector3 Place{};

  // Takes its text by value, because the coroutine goes on after the caller's argument is gone.
  // The line told at the end reads the UID from the task, so it also proves that the task outlived
  // whatever the call did to its graph.
  Task<> CallLater(std::string what) {
    co_await NextFrame();
    (*calls)[what](*this);
    told->push_back(UID() + " lives");
  }

 private:
  void OnExecute() override { (*calls)[UID()](*this); }
};
const Described<CallTask> callTask("Test.Call");

class HoldsTask : public ConditionTask {
 public:
  static void Describe(ClassDescription<HoldsTask>& about) {
    about.Base<ConditionTask>().Field<&HoldsTask::flag_>("Flag");
  }

 private:
  bool OnCheck() override { return flag_.Get(); }
  GraphParameter<bool> flag_;
};
const Described<HoldsTask> holdsTask("Test.Holds");

GameStatic<int> asked;
class AskTask : public ConditionTask {
 public:
  static void Describe(ClassDescription<AskTask>& about) { about.Base<ConditionTask>(); }

 private:
  // Counts how often it is asked. Counting up from 0, the first answer compares 1 with 0, so the
  // condition doesn't hold.
  bool OnCheck() override { return ++*asked == 0; }
};
const Described<AskTask> askTask("Test.Ask");

// The graph passed on is a temporary that is gone before the first step, so the owner can't rely
// on it. The object's name, Owner, is what the logged lines begin with.
GraphOwner& Start(const std::string& graph) {
  GraphOwner& owner = Scenes::Active().Add("Owner").Add<GraphOwner>();
  owner.Start(BehaviourGraph(graph));
  return owner;
}
// A frame lasts 0.1 s, which the tests of intervals and elapsed time count on. Lines told between
// the last take and this call are returned too.
Lines StepFrames(int frames = 1) {
  for (int i = 0; i < frames; ++i) FrameLoop::Step(0.1);
  return TakeTold();
}

TEST(StateMachine, LeadsItsActionsThroughTheirLives) {
  GraphOwner& owner = Start(R"({"states": {
    "First": {"do": {"action": "Tell", "UID": "a"}, "next": "Second"},
    "Second": {"do": {"action": "Tell", "UID": "b", "Ends": true}, "next": [{"event": "Again", "to": "First"}]}}})");
  owner.UpdateInterval = 60;  // for trees only
  EXPECT_EQ(TakeTold(), Lines{}) << "a start must not run the graph inside its caller";
  // The first step initializes and executes; OnFrame follows from the second step on.
  EXPECT_EQ(StepFrames(2), (Lines{"a initialize", "a execute", "a frame"}));

  bell->Raise(true);
  EXPECT_EQ(TakeTold(), Lines{"a bell"}) << "the graph moves on in its own step";
  // One step carries the machine from the end of a to the end of b, as b ends itself while
  // executing. Second is left only by an event, so the next three steps are silent.
  EXPECT_EQ(StepFrames(), (Lines{"a stop", "b initialize", "b execute", "b stop"}));
  EXPECT_EQ(StepFrames(3), Lines{});

  owner.Send("Again");
  // The state is entered for the second time since the start, so a executes without being
  // initialized again.
  EXPECT_EQ(StepFrames(), Lines{"a execute"});
  owner.SetPaused(true);
  EXPECT_TRUE(owner.IsRunning());
  EXPECT_EQ(StepFrames(2), Lines{"a paused"});
  owner.SetPaused(false);
  owner.Stop();
  EXPECT_FALSE(owner.IsRunning());
  EXPECT_EQ(StepFrames(), (Lines{"a resumed", "a stop"}));
}

TEST(StateMachine, EndsOneFrameAfterItsLastState) {
  GraphOwner& owner = Start(R"({
    "variables": {"Completed": false},
    "states": {"Only": {"do": {"set": "Completed", "to": true}}},
    "fromAnyState": [{"event": "Restart", "to": "Only"}]})");
  EXPECT_FALSE(owner.Blackboard().Get<bool>("Completed"));
  StepFrames();
  EXPECT_TRUE(owner.Blackboard().Get<bool>("Completed"));
  EXPECT_TRUE(owner.IsRunning()) << "who watches a running graph must see how it ended";
  // The first step ran the action and set the variable; this one finds no state to go on to and
  // ends the graph.
  StepFrames();
  EXPECT_FALSE(owner.IsRunning());
}

TEST(StateMachine, HearsEventsOneByOne) {
  GraphOwner& owner = Start(R"({
    "states": {
      "Idle": {},
      "Busy": {"next": [{"event": "Hit", "if": {"condition": "Holds", "Flag": {"variable": "Hit"}}, "to": "Hurt"}]},
      "Hurt": {}},
    "fromAnyState": [{"event": "Work", "to": "Busy"}, {"event": "Rest", "to": "Idle"}]})");
  owner.StateEntered.Subscribe(owner, [](const std::string& state) { told->push_back(state); });
  // The events are sent before the first step and handled in order. Work leads from Idle to Busy;
  // Unknown and the second Work enter no state. An event's value is kept in the variable of its
  // name, so Hit with false fails the condition and Hit with true passes it. Rest then leads back
  // to Idle.
  owner.Send("Work");
  owner.Send("Unknown");
  owner.Send("Work");
  owner.Send("Hit", false);
  owner.Send("Hit", true);
  owner.Send("Rest");
  EXPECT_EQ(StepFrames(9), (Lines{"Idle", "Busy", "Hurt", "Idle"}));
}

TEST(Graph, TasksGoOnListeningAfterAStopButNotAfterANewStart) {
  const BehaviourGraph graph(R"({"states": {"Only": {"do": {"action": "Tell", "UID": "a"}}}})");
  GraphOwner& owner = Scenes::Active().Add("Owner").Add<GraphOwner>();
  owner.Start(graph);
  StepFrames();
  owner.Stop();
  TakeTold();
  // The stopped task still hears the bell, but its calls to EndAction lead to nothing more.
  bell->Raise(true);
  EXPECT_EQ(TakeTold(), Lines{"a bell"});

  owner.Start(graph);
  // The new start has dropped the old task, and the new one subscribes only when it is initialized
  // in a step, so nobody hears this.
  bell->Raise(true);
  EXPECT_EQ(TakeTold(), Lines{});
  EXPECT_EQ(StepFrames(), (Lines{"a initialize", "a execute"}));
  DestroyNow(owner.Object());
  bell->Raise(true);
  EXPECT_EQ(TakeTold(), Lines{"a stop"});
}

TEST(Graph, MayBeEndedByItsOwnTasks) {
  const std::string text = R"({"tree": {"selector": [
    {"sequence": [{"action": "Call", "UID": "bomb"}, {"action": "Tell", "UID": "a"}]},
    {"action": "Tell", "UID": "b"}]}})";
  const std::map<std::string, std::function<void(CallTask&)>> waysToEnd{
      {"stop", [](CallTask& task) { task.Owner().Stop(); }},
      {"start another", [](CallTask& task) { task.Owner().Start(BehaviourGraph(R"({"states": {"Only": {}}})")); }},
      {"destroy the object at once", [](CallTask& task) { DestroyNow(task.Object()); }},
  };
  for (const auto& [name, end] : waysToEnd) {
    (*CallTask::calls)["explode"] = end;

    (*CallTask::calls)["bomb"] = [&](CallTask& task) {
      // The graph ends while its own task is still executing. The lines below go on using the
      // task, and its EndAction must lead neither to a nor to b.
      end(task);
      task.Count.Set(task.Count.Get() + 1);  // all of it must still be there
      task.EndAction();
    };
    Start(text);
    EXPECT_EQ(StepFrames(3), Lines{}) << name;

    (*CallTask::calls)["bomb"] = [](CallTask& task) { (void)task.CallLater("explode"); };
    Start(text);
    EXPECT_EQ(StepFrames(4), Lines{"bomb lives"}) << name;
  }
}

TEST(StateMachine, AsksNothingOnceItsTaskHasStoppedIt) {
  Start(R"({"states": {
    "Only": {"do": {"sequence": [{"action": "Tell", "UID": "a"}, {"action": "Call", "UID": "stop"}]},
             "next": [{"if": {"condition": "Ask"}, "to": "Only"}]}}})");
  (*CallTask::calls)["stop"] = [](CallTask& task) { task.Owner().Stop(); };
  StepFrames();
  // The first step left a running. The bell ends it, so the next step reaches the Call, which
  // stops the owner. The count is set to 0 before that step, and the transition's condition must
  // not raise it.
  bell->Raise(true);
  *asked = 0;
  StepFrames(2);
  EXPECT_EQ(*asked, 0);
}

TEST(Graph, IsCopiedForEachOwner) {
  const BehaviourGraph graph(R"({"tree": {"repeat": {"action": "Call", "UID": "count"}}})");
  (*CallTask::calls)["count"] = [](CallTask& task) {
    task.Count.Set(task.Count.Get() + 1);
    told->push_back(ToText(task.Count.Get()));
    task.EndAction();
  };
  Scenes::Active().Add("One").Add<GraphOwner>().Start(graph);
  Scenes::Active().Add("Two").Add<GraphOwner>().Start(graph);
  // Both owners count up from the default 3 on their own, once a frame. With a shared task the
  // lines would be 4, 5, 6, 7.
  EXPECT_EQ(StepFrames(2), (Lines{"4", "4", "5", "5"}));
}

TEST(Graph, ParametersAreConstantsOrVariables) {
  GraphOwner& owner = Start(R"({
    "variables": {"Boxes": "12", "Nobody": null},
    "states": {
      "Constants": {
        "do": {"action": "Call", "UID": "constants", "Count": "7", "Words": ["oak", "pine"], "Place": {"y": 2.5}},
        "next": "Variables"},
      "Variables": {
        "do": {"action": "Call", "UID": "variables", "Count": {"variable": "Boxes"}, "Target": {"variable": "Friend"}},
        "next": "Missing"},
      "Missing": {
        "do": {"action": "Call", "UID": "missing", "Count": {"variable": "Nobody"}, "Target": {"variable": "Nowhere"}},
        "next": "Variables"}}})");
  (*CallTask::calls)["constants"] = [](CallTask& task) {
    EXPECT_EQ(task.Count.Get(), 7);
    EXPECT_EQ(task.Words.Get(), (Lines{"oak", "pine"}));
    EXPECT_EQ(task.Place, Vector3(0, 2.5f, 0));
    // Setting a constant parameter changes the task's own value, as there is no variable behind
    // it.
    task.Count.Set(8);
    EXPECT_EQ(task.Count.Get(), 8);
    task.EndAction();
  };
  (*CallTask::calls)["variables"] = [](CallTask& task) {
    told->push_back(ToText(task.Count.Get()));
    EXPECT_EQ(task.Target.Get(), &task.Owner()) << "an object reads as a component that it has";
    task.Count.Set(task.Count.Get() + 1);
    task.EndAction();
  };
  (*CallTask::calls)["missing"] = [](CallTask& task) {
    EXPECT_EQ(task.Count.Get(), 3) << "the default";
    EXPECT_EQ(task.Target.Get(), nullptr);
    task.EndAction();
  };
  // Friend isn't among the graph's variables, so it must be set before the state that reads it
  // runs in the second step.
  owner.Blackboard().Set("Friend", Ref(owner.Object()));
  StepFrames(2);
  // The text 12 was read as an int, and Set wrote 13 back to the variable.
  EXPECT_EQ(owner.Blackboard().Get<int>("Boxes"), 13);

  owner.Blackboard().Set("Boxes", "40");
  owner.Blackboard().Set("Friend", Ref<Component>(owner));
  // Each step runs one state here: first Missing, then Variables again, which tells the new text
  // read as a number.
  EXPECT_EQ(StepFrames(2), Lines{"40"});
  EXPECT_FALSE(owner.Blackboard().Has("Nowhere"));
  EXPECT_THROW((void)owner.Blackboard().Get<int>("Friend"), std::invalid_argument);
}

TEST(BehaviourTree, ChoosesWhatToDo) {
  GraphOwner& owner = Start(R"({"variables": {"Enemy": false}, "tree": {"repeat": {"selector": [
    {"if": {"condition": "Holds", "Flag": {"variable": "Enemy"}}, "do": {"sequence": [
      {"action": "Tell", "UID": "aim", "Ends": true}, {"action": "Tell", "UID": "shoot"}]}},
    {"if": {"not": {"condition": "Holds", "Flag": {"variable": "Enemy"}}},
     "do": {"action": "Tell", "UID": "rest"}}]}}})");
  EXPECT_EQ(StepFrames(2), (Lines{"rest initialize", "rest execute", "rest frame"}));
  owner.Send("Enemy", true);
  // The failing branch is the selector's last, so the whole selector fails and repeat begins it
  // anew in the next frame.
  EXPECT_EQ(StepFrames(), (Lines{"rest frame", "rest stop"}));
  EXPECT_EQ(StepFrames(), (Lines{"aim initialize", "aim execute", "aim stop", "shoot initialize", "shoot execute"}));
  owner.Send("Enemy", false);
  owner.UpdateInterval = 0.25f;
  // This time the first branch fails, so the selector tries the second within the same step. The
  // rest task was initialized earlier and just executes.
  EXPECT_EQ(StepFrames(), (Lines{"shoot frame", "shoot stop", "rest execute"}));
  owner.Send("Enemy", true);
  // After two frames 0.2 s have passed, less than the interval of 0.25 s; the third frame reaches
  // 0.3 s and decides.
  EXPECT_EQ(StepFrames(2), (Lines{"rest frame", "rest frame"})) << "between decisions, the work goes on";
  EXPECT_EQ(StepFrames(), (Lines{"rest frame", "rest stop"}));
}

TEST(BehaviourTree, DoesSeveralThingsAtATime) {
  GraphOwner& owner = Start(R"({"tree": {"parallel": [
    {"action": "Tell", "UID": "a", "Ends": true}, {"action": "Tell", "UID": "b"}, {"action": "Call", "UID": "c"}]}})");
  Ref<CallTask> last;
  (*CallTask::calls)["c"] = [&](CallTask& task) { last = task; };
  StepFrames(2);
  owner.SetPaused(true);
  StepFrames(5);
  owner.SetPaused(false);
  TakeTold();
  // The first step starts the task and the second adds 0.1 s. The five paused steps would have
  // added another 0.5 s.
  EXPECT_FLOAT_EQ(last->ElapsedTime(), 0.1f) << "a pause doesn't count";
  EXPECT_TRUE(owner.IsRunning());
  last->EndAction(false);
  EXPECT_EQ(StepFrames(), (Lines{"b frame", "b stop"})) << "the first failure ends the others";
  EXPECT_FALSE(owner.IsRunning());
}

TEST(Graph, GoesOnAfterATaskThatThrows) {
  GraphOwner& owner = Start(R"({"tree": {"selector": [
    {"condition": "Holds", "Flag": {"variable": "Word"}},
    {"action": "Call", "UID": "a"},
    {"action": "Tell", "UID": "b"}]}})");
  const LogLines log;
  (*CallTask::calls)["a"] = [](CallTask& task) {
    // The exception outweighs the success reported just before it: the selector takes the task as
    // failed and goes on to b.
    task.EndAction(true);
    throw std::runtime_error("no wood");
  };
  // A text can't be read as a bool, so the condition throws; that too is logged and counts as a
  // failure.
  owner.Blackboard().Set("Word", "oak");
  EXPECT_EQ(StepFrames(), (Lines{"b initialize", "b execute"}));
  EXPECT_EQ(log.lines,
            (Lines{"Owner: HoldsTask: The variable Word is oak, not a bool.", "Owner: CallTask a: no wood"}));
}

TEST(GraphLog, CanBeTakenOver) {
  GraphOwner& owner = Start(R"({"tree": {"repeat": {"action": "Tell", "UID": "a", "Problem": "There is no bell."}}})");
  const LogLines log;
  EXPECT_EQ(StepFrames(), Lines{"a initialize"});
  EXPECT_EQ(log.lines, Lines{"Owner: TellTask a: There is no bell."});
  GraphLog::Messages().Subscribe(owner, [](GraphMessage& message) { message.isTakenOver = true; });
  // The problem kept the task from executing, and repeat tries it again in the next frame. This
  // time the subscriber takes the message over, so the log stays at one line.
  EXPECT_EQ(StepFrames(), Lines{"a initialize"});
  EXPECT_EQ(log.lines.size(), 1u);
}

TEST(Graph, WithAMistakeIsRefused) {
  // A problem begins with the path to the faulty place, such as tree.sequence[1], followed by a
  // colon. A fault in the document as a whole has no path.
  struct Case {
    std::string graph, problem;
  };
  const std::vector<Case> cases{
      {R"({"tree": {"action": "Tell"}})", "tree: an action needs a UID"},
      {R"({"tree": {"sequence": [{"action": "Tell", "UID": "a"}, {"action": "Call", "UID": "a"}]}})",
       "tree.sequence[1]: another task has the UID a"},
      {R"({"tree": {"action": "Holds", "UID": "a"}})", "tree: there is no action Holds"},
      {R"({"tree": {"action": "ActionTask", "UID": "a"}})", "tree: there is no action ActionTask"},
      {R"({"tree": {"action": "Tell", "UID": "a", "Colour": 1}})", "tree: Tell has no Colour"},
      {R"({"tree": {"action": "Call", "UID": "a", "Count": "many"}})", "tree.Count: this is no int"},
      {R"({"tree": {"if": {"not": {"condition": "Holds"}}}})", "tree: do is missing"},
      {R"({"tree": {"sequence": []}})", "tree.sequence: this needs a node"},
      {R"({"tree": {"loop": {}}})", "tree: there is no node of this kind"},
      {R"({"states": {}})", "states: a state machine needs a state"},
      {R"({"states": {"A": {"next": [{"to": "B"}]}}})", "states.A.next[0].to: there is no state B"},
      {R"({"states": {"A": {"nxt": "A"}}})", "states.A: nxt has no meaning here"},
      {R"([])", "this must be an object"},
  };
  for (const Case& c : cases) {
    try {
      const BehaviourGraph graph(c.graph);
      // Reached only when the constructor accepts the graph. It records the failure and lets the
      // remaining cases run.
      ADD_FAILURE() << c.graph;
    } catch (const JsonError& error) {
      EXPECT_EQ(error.what(), c.problem);
    }
  }
}

}  // namespace
}  // namespace Engine
