#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/graph/behaviour_graph.h"
#include "engine/graph/blackboard.h"
#include "engine/scene/component.h"

namespace Engine {

class GraphRun;

// Runs a behaviour graph for its object, in the frames in which it is active. Switching it off stops the graph, and
// switching it on again begins that one afresh.
class GraphOwner : public Component {
 public:
  float UpdateInterval = 0;  // seconds from one decision of a behaviour tree to the next; 0 decides in every frame
  Event<const std::string&> StateEntered;  // the name of the state that a state machine is in now

  GraphOwner();
  ~GraphOwner() override;

  // Ends the graph that was there and begins a fresh copy of this one with the next frame.
  void Start(const BehaviourGraph& graph);
  // Its tasks stay until another start: those that listen to the game go on listening.
  void Stop();
  void SetPaused(bool paused);
  bool IsRunning() const;  // also while it is paused

  // State machines change their state on events. The value goes into the variable of the event's name.
  void Send(std::string event, Value value = {});
  template <class T>
  void Send(std::string event, const Ref<T>& reference) {
    Send(std::move(event), Value(Ref<Referable>(reference)));
  }

  Engine::Blackboard& Blackboard() { return blackboard_; }  // keeps its variables from one start to the next

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void Retire();

  Engine::Blackboard blackboard_;
  std::optional<BehaviourGraph> graph_;
  bool wasInterrupted_ = false;
  std::unique_ptr<GraphRun> run_;
  std::vector<std::unique_ptr<GraphRun>> retired_;  // a function of their tasks may still be running
};

}  // namespace Engine
