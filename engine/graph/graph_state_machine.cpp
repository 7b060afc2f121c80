#include "engine/graph/graph_state_machine.h"

#include "engine/graph/graph_owner.h"
#include "engine/graph/graph_run.h"

namespace Engine {

GraphStatus GraphStateMachine::Step(GraphRun& run) {
  if (!hasBegun_) {
    hasBegun_ = true;
    Enter(0, run);
    return GraphStatus::Running;
  }
  // A graph that has come to its end lasts one frame longer: who watches it sees what its last state did.
  if (status_ != GraphStatus::Running && HasNoWayOut()) return status_;
  if (status_ == GraphStatus::Running) status_ = run.Step(*states_[current_].work);
  if (!run.IsRunning()) return GraphStatus::Running;  // that work has just stopped it
  if (const Transition* transition = FindTransition(run)) Enter(transition->to, run);
  return GraphStatus::Running;
}

void GraphStateMachine::Stop() {
  if (const GraphNodePointer& work = states_[current_].work) work->Stop();
}

bool GraphStateMachine::HasNoWayOut() const {
  return states_[current_].transitions.empty() &&
         std::ranges::all_of(transitionsFromAnyState_, [this](const Transition& t) { return t.to == current_; });
}

void GraphStateMachine::Enter(size_t state, GraphRun& run) {
  Stop();
  if (!run.IsRunning()) return;  // one of its tasks has just stopped it
  current_ = state;
  run.Owner().StateEntered.Raise(states_[state].name);
  status_ = states_[state].work ? run.Step(*states_[state].work) : GraphStatus::Succeeded;
}

const GraphStateMachine::Transition* GraphStateMachine::FindTransition(GraphRun& run) const {
  // The next state hears the events that follow the one that leads to it.
  while (const std::optional<std::string> event = run.HearEvent()) {
    if (const Transition* transition = FindTransition(*event)) return transition;
  }
  return FindTransition("");
}

const GraphStateMachine::Transition* GraphStateMachine::FindTransition(const std::string& event) const {
  for (const Transition& transition : states_[current_].transitions) {
    if (IsOpen(transition, event)) return &transition;
  }
  for (const Transition& transition : transitionsFromAnyState_) {
    if (transition.to != current_ && IsOpen(transition, event)) return &transition;
  }
  return nullptr;
}

bool GraphStateMachine::IsOpen(const Transition& transition, const std::string& event) const {
  if (transition.event != event) return false;
  if (transition.condition) return transition.condition->Holds();
  return !event.empty() || status_ != GraphStatus::Running;
}

}  // namespace Engine
