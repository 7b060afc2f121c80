#pragma once

#include <optional>

#include "engine/graph/tree_nodes.h"

namespace Engine {

// The root of a state machine: in one state at a time, from the first one on. It makes at most one transition a step.
class GraphStateMachine : public GraphNode {
 public:
  // Without an event and a condition, it waits for the end of the state's work.
  struct Transition {
    size_t to = 0;
    std::string event;  // empty when it needs none
    std::optional<GraphCondition> condition;
  };
  struct State {
    std::string name;
    GraphNodePointer work;  // none when there is nothing to do
    std::vector<Transition> transitions;
  };
  GraphStateMachine(std::vector<State> states, std::vector<Transition> transitionsFromAnyState)
      : states_(std::move(states)), transitionsFromAnyState_(std::move(transitionsFromAnyState)) {}

  GraphStatus Step(GraphRun& run) override;
  void Stop() override;

 private:
  const Transition* FindTransition(GraphRun& run) const;
  const Transition* FindTransition(const std::string& event) const;
  bool IsOpen(const Transition& transition, const std::string& event) const;
  bool HasNoWayOut() const;
  void Enter(size_t state, GraphRun& run);

  std::vector<State> states_;
  std::vector<Transition> transitionsFromAnyState_;
  size_t current_ = 0;
  bool hasBegun_ = false;
  GraphStatus status_ = GraphStatus::Running;  // of the current state's work
};

}  // namespace Engine
