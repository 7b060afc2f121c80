/*
 * Turns the JSON of a graph into nodes, tasks and first values of variables, ready for one run.
 * ReadGraph wraps the file in a token and gives it to a fresh reader, which gathers its results in
 * members. Trees and state machines both go down through ReadNode, which calls itself for nested
 * nodes and reaches ReadTask for actions and conditions. Tasks are made by reflection and get
 * their members by key. The first thing that is refused throws through its token, so no half-read
 * graph comes out.
 */
#include "engine/graph/graph_reader.h"

#include <unordered_set>

#include "engine/base/text.h"
#include "engine/graph/graph_parameter.h"
#include "engine/graph/graph_state_machine.h"
#include "engine/graph/graph_token.h"
#include "engine/reflect/class.h"

namespace Engine {

// Serves one file only: names, UIDs and content pile up in the members, and Read moves the content
// out at the end.
class GraphReader {
 public:
  GraphContent Read(const GraphToken& file);

 private:
  void ReadVariables(const GraphToken& token);

  GraphNodePointer ReadStateMachine(const GraphToken& file);
  GraphStateMachine::State ReadState(const std::string& name, const GraphToken& token);
  std::vector<GraphStateMachine::Transition> ReadTransitions(const GraphToken& token);
  GraphStateMachine::Transition ReadTransition(const GraphToken& token);
  size_t ReadStateName(const GraphToken& token);

  GraphNodePointer ReadNode(const GraphToken& token);
  std::vector<GraphNodePointer> ReadNodes(const GraphToken& token);
  GraphCondition ReadCondition(const GraphToken& token);

  std::shared_ptr<ActionTask> ReadAction(const GraphToken& token);
  template <class Task>
  std::shared_ptr<Task> ReadTask(const GraphToken& token, const std::string& kind);
  void ReadMember(const GraphToken& token, const Member& member, GraphTask& task);

  GraphContent content_;
  std::unordered_map<std::string, size_t> states_;  // places by name
  // UIDs taken so far, by actions and conditions alike.
  std::unordered_set<std::string> uids_;
};

GraphContent ReadGraph(const Json& file) {
  return GraphReader().Read(GraphToken(file, ""));
}

// A plain value as it stands in the file; it takes the type that is wanted when it is read.
static Value ReadPlainValue(const GraphToken& token) {
  if (token.Content().is_structured()) token.Refuse("this must be a plain value");
  return ToValue(token.Content());
}

// The wanted type leads, not the JSON: lists and objects are filled in place, part by part, and
// the rest is converted. Members that the file doesn't name keep what they had.
static void ReadInto(const GraphToken& token, const Type& type, void* target) {
  if (type.Kind() == TypeKind::List) {
    const auto& list = static_cast<const ListType&>(type);
    for (size_t place = 0; place < token.Size(); ++place) {
      list.Append(target, [&](void* element) {
        ReadInto(token[place], list.Element(), element);
        // What goes wrong inside leaves as an exception, so there is only success to report.
        return true;
      });
    }
  } else if (type.Kind() == TypeKind::Object) {
    for (const auto& [key, value] : token.Content().items()) {
      const Member* member = type.Target()->FindMember(key);
      if (!member || !member->IsField()) token.Refuse(Format("{0} has no {1}", type.Name(), key));
      ReadInto(token[key], member->type(), member->Address(target));
    }
  } else if (!ReadPlainValue(token).ConvertTo(type, target)) {
    token.Refuse(Format("this is no {0}", type.Name()));
  }
}

static Value ReadValue(const GraphToken& token, const Type& type) {
  const std::shared_ptr<void> value = type.Make();
  ReadInto(token, type, value.get());
  return type.Box(value.get());
}

// A variable has no declared type, so the shape of the JSON decides. An array becomes a list, read
// element by element; an object with "child" becomes a path, one with "z" a Vector3 and any other
// a Vector2.
static Value ReadVariableValue(const GraphToken& token) {
  if (token.Content().is_array()) {
    std::vector<Value> list;
    for (size_t place = 0; place < token.Size(); ++place) list.push_back(ReadVariableValue(token[place]));
    return list;
  }
  if (!token.Content().is_object()) return ReadPlainValue(token);
  if (!token.Has("child")) return ReadValue(token, token.Has("z") ? TypeOf<Vector3>() : TypeOf<Vector2>());
  token.AllowOnly({"child"});
  // It stays a path here because the owner isn't known yet; WithChildrenOf looks the child up when
  // the graph runs.
  return ChildPath{token["child"].Text()};
}

GraphContent GraphReader::Read(const GraphToken& file) {
  if (file.Has("variables")) ReadVariables(file["variables"]);
  if (file.Has("tree")) {
    file.AllowOnly({"variables", "tree"});
    content_.root = std::make_unique<BehaviourTree>(ReadNode(file["tree"]));
  } else {
    file.AllowOnly({"variables", "states", "fromAnyState"});
    content_.root = ReadStateMachine(file);
  }
  // A member isn't moved by a plain return, so it has to be said.
  return std::move(content_);
}

void GraphReader::ReadVariables(const GraphToken& token) {
  for (const auto& [name, value] : token.Content().items()) {
    content_.variables.Set(name, ReadVariableValue(token[name]));
  }
}

// Goes over the states twice. The first pass numbers all names, so that a transition may lead to a
// state further down in the file; only then are the states read.
GraphNodePointer GraphReader::ReadStateMachine(const GraphToken& file) {
  const GraphToken states = file["states"];
  // The size before the insertion is the number: 0 for the first state, 1 for the second. The next
  // loop goes in the same order, so the number is also the place in the vector.
  for (const auto& [name, state] : states.Content().items()) states_.emplace(name, states_.size());
  // The state machine enters state 0 without asking whether there is one.
  if (states_.empty()) states.Refuse("a state machine needs a state");

  std::vector<GraphStateMachine::State> read;
  for (const auto& [name, state] : states.Content().items()) read.push_back(ReadState(name, states[name]));
  std::vector<GraphStateMachine::Transition> fromAnyState;
  if (file.Has("fromAnyState")) fromAnyState = ReadTransitions(file["fromAnyState"]);
  return std::make_unique<GraphStateMachine>(std::move(read), std::move(fromAnyState));
}

GraphStateMachine::State GraphReader::ReadState(const std::string& name, const GraphToken& token) {
  token.AllowOnly({"do", "next"});
  GraphStateMachine::State state;
  state.name = name;
  // Without "do" the work stays null, and the state counts as succeeded as soon as it is entered.
  if (token.Has("do")) state.work = ReadNode(token["do"]);
  if (token.Has("next")) state.transitions = ReadTransitions(token["next"]);
  return state;
}

std::vector<GraphStateMachine::Transition> GraphReader::ReadTransitions(const GraphToken& token) {
  // The short form: "next": "Greet" means the same as [{"to": "Greet"}], a transition that opens
  // when the state's work has ended.
  if (token.Content().is_string()) return {{ReadStateName(token), "", std::nullopt}};
  std::vector<GraphStateMachine::Transition> transitions;
  // The order of the file is kept because it counts: the first open transition is taken.
  for (size_t place = 0; place < token.Size(); ++place) transitions.push_back(ReadTransition(token[place]));
  return transitions;
}

GraphStateMachine::Transition GraphReader::ReadTransition(const GraphToken& token) {
  token.AllowOnly({"to", "event", "if"});
  GraphStateMachine::Transition transition;
  // With both "event" and "if", the event has to come and the condition has to hold at that
  // moment.
  transition.to = ReadStateName(token["to"]);
  if (token.Has("event")) transition.event = token["event"].Text();
  if (token.Has("if")) transition.condition = ReadCondition(token["if"]);
  return transition;
}

// Needs states_ to be complete, so it may only be called after the first pass of ReadStateMachine.
size_t GraphReader::ReadStateName(const GraphToken& token) {
  const auto found = states_.find(token.Text());
  if (found == states_.end()) token.Refuse(Format("there is no state {0}", token.Text()));
  return found->second;
}

// The key tells the kind. Tasks come first because their members stand beside that key: an action
// with a member called "set" is still read as an action.
GraphNodePointer GraphReader::ReadNode(const GraphToken& token) {
  if (token.Has("action")) return std::make_unique<ActionNode>(ReadAction(token));
  if (token.Has("condition") || token.Has("not")) return std::make_unique<ConditionNode>(ReadCondition(token));
  if (token.Has("if")) {
    token.AllowOnly({"if", "do"});
    return std::make_unique<ConditionalNode>(ReadCondition(token["if"]), ReadNode(token["do"]));
  }
  if (token.Has("set")) {
    token.AllowOnly({"set", "to"});
    return std::make_unique<SetVariableNode>(token["set"].Text(), ReadVariableValue(token["to"]));
  }
  // The kinds below have one key and nothing beside it. A node with both "sequence" and "selector"
  // has size 2 and is refused, instead of losing one of them.
  if (token.Content().size() != 1) token.Refuse("this must be one node");
  if (token.Has("sequence")) {
    // One class serves both kinds; the status is the one after which it goes on to its next part.
    return std::make_unique<SuccessionNode>(GraphStatus::Succeeded, ReadNodes(token["sequence"]));
  }
  if (token.Has("selector")) return std::make_unique<SuccessionNode>(GraphStatus::Failed, ReadNodes(token["selector"]));
  if (token.Has("parallel")) return std::make_unique<ParallelNode>(ReadNodes(token["parallel"]));
  if (token.Has("repeat")) return std::make_unique<RepeatNode>(ReadNode(token["repeat"]));
  token.Refuse("there is no node of this kind");
}

std::vector<GraphNodePointer> GraphReader::ReadNodes(const GraphToken& token) {
  // SuccessionNode steps its first part without asking whether there is one.
  if (token.Size() == 0) token.Refuse("this needs a node");
  std::vector<GraphNodePointer> nodes;
  for (size_t place = 0; place < token.Size(); ++place) nodes.push_back(ReadNode(token[place]));
  return nodes;
}

// Each "not" takes off one layer and flips the expected answer: with two of them it goes from true
// to false and back to true. The task itself knows nothing of it, so a check that throws doesn't
// hold with "not" either.
GraphCondition GraphReader::ReadCondition(const GraphToken& token) {
  if (!token.Has("not")) return {.task = ReadTask<ConditionTask>(token, "condition")};
  token.AllowOnly({"not"});
  GraphCondition condition = ReadCondition(token["not"]);
  condition.expected = !condition.expected;
  return condition;
}

std::shared_ptr<ActionTask> GraphReader::ReadAction(const GraphToken& token) {
  std::shared_ptr<ActionTask> action = ReadTask<ActionTask>(token, "action");
  // Made up from its place, it would change with the next edit, and what players have saved would go astray.
  if (action->UID().empty()) token.Refuse("an action needs a UID");
  // A bare pointer will do, as ReadTask has put the owning one into content_.tasks.
  content_.actions.push_back(action.get());
  return action;
}

// Makes the class named under kind and sets a member for each other key. From {"action": "Walk",
// "UID": "a1", "speed": 2} it makes a Walk, skips "action" and sets UID and speed.
template <class Task>
std::shared_ptr<Task> GraphReader::ReadTask(const GraphToken& token, const std::string& kind) {
  const std::string name = token[kind].Text();
  const Class* about = FindClass<Task>(name);
  std::shared_ptr<Task> task = about ? about->MakeAs<Task>() : nullptr;
  if (!task) token.Refuse(Format("there is no {0} {1}", kind, name));
  for (const auto& [key, value] : token.Content().items()) {
    if (key == kind) continue;
    const Member* member = about->FindMember(key);
    if (!member) token.Refuse(Format("{0} has no {1}", name, key));
    ReadMember(token[key], *member, *task);
  }
  // Only now, since the UID is set by its key like any other member. Tasks without one don't clash
  // with each other.
  if (!task->UID().empty() && !uids_.insert(task->UID()).second) {
    token.Refuse(Format("another task has the UID {0}", task->UID()));
  }
  content_.tasks.push_back(task);
  return task;
}

// A plain member gets its value at once. A graph parameter takes one of three forms: {"variable":
// "Target"} binds it, {"child": "Door"} names an object, and anything else is a constant.
void GraphReader::ReadMember(const GraphToken& token, const Member& member, GraphTask& task) {
  // GraphTask may be only a part of the object; this cast gives the address of the whole one.
  void* object = dynamic_cast<void*>(&task);
  const auto* parameter = dynamic_cast<const GraphParameterType*>(&member.type());
  if (!parameter) {
    if (!member.Set(object, ReadValue(token, member.type()))) token.Refuse("this can't be set");
  } else if (token.Has("variable")) {
    token.AllowOnly({"variable"});
    parameter->Bind(member.Address(object), task, token["variable"].Text());
  } else if (token.Has("child")) {
    // The whole token goes in, so that ReadVariableValue refuses further keys beside "child".
    parameter->NameChild(member.Address(object), task, ReadVariableValue(token));
  } else {
    const Type& type = parameter->ConstantType();
    ReadValue(token, type).ConvertTo(type, parameter->Constant(member.Address(object)));
  }
}

}  // namespace Engine
