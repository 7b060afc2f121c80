#pragma once

#include <deque>
#include <optional>
#include <string>

#include "engine/graph/graph_reader.h"

namespace Engine {

class BehaviourGraph;
class GraphOwner;

// An owner's copy of a graph, from its start on. For the graph folder only.
class GraphRun {
 public:
  GraphRun(const BehaviourGraph& graph, GraphOwner& owner);
  GraphRun(const GraphRun&) = delete;

  GraphOwner& Owner() const { return owner_; }
  bool IsRunning() const { return isRunning_; }
  double Now() const { return now_; }  // seconds since the start, pauses not counted

  void DoFrame();
  void SetPaused(bool paused);
  void Stop();
  void End();  // from then on nothing reaches its tasks

  // A task may stop the graph that it belongs to: nothing further begins then.
  GraphStatus Step(GraphNode& node) { return isRunning_ ? node.Step(*this) : GraphStatus::Running; }

  void Send(std::string event, Value value) { events_.push_back({std::move(event), std::move(value)}); }
  std::optional<std::string> HearEvent();  // the next one that was sent

 private:
  struct SentEvent {
    std::string name;
    Value value;
  };

  GraphOwner& owner_;
  GraphContent content_;
  std::deque<SentEvent> events_;
  double now_ = 0;
  bool isRunning_ = true;
  bool isPaused_ = false;
};

}  // namespace Engine
