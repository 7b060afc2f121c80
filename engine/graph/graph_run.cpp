/*
 * Runs one owner's copy of a graph. A frame moves the clock, lets the running actions work and
 * then steps the root. Tasks may stop the graph on the way, so isRunning_ is asked again before
 * each action.
 */
#include "engine/graph/graph_run.h"

#include "engine/graph/behaviour_graph.h"
#include "engine/graph/graph_owner.h"
#include "engine/graph/graph_task.h"
#include "engine/scene/frame_loop.h"

namespace Engine {

GraphRun::GraphRun(const BehaviourGraph& graph, GraphOwner& owner)
    : owner_(owner), content_(ReadGraph(graph.Content())) {
  for (const auto& task : content_.tasks) task->run_ = this;
  for (const auto& [name, value] : content_.variables) {
    // What the blackboard already holds goes before the file's first value.
    if (!owner.Blackboard().Has(name)) owner.Blackboard().Set(name, WithChildrenOf(owner.Object(), value));
  }
}

void GraphRun::DoFrame() {
  if (!isRunning_ || isPaused_) return;
  now_ += static_cast<double>(Time::Delta());
  for (ActionTask* action : content_.actions) {
    if (isRunning_) action->DoFrame();
  }
  if (Step(*content_.root) != GraphStatus::Running) Stop();
}

void GraphRun::SetPaused(bool paused) {
  if (!isRunning_ || isPaused_ == paused) return;
  isPaused_ = paused;
  for (ActionTask* action : content_.actions) action->SetPaused(paused);
}

void GraphRun::Stop() {
  if (!isRunning_) return;
  // Cleared first, so that a Stop called from an OnStop hook returns at once.
  isRunning_ = false;
  content_.root->Stop();
}

void GraphRun::End() {
  Stop();
  for (const auto& task : content_.tasks) {
    task->EndTasksForGood();
    task->EndLife();
  }
}

std::optional<std::string> GraphRun::HearEvent() {
  if (events_.empty()) return std::nullopt;
  SentEvent event = std::move(events_.front());
  events_.pop_front();
  // Set only now, so that the value of a later event can't replace it before this one is heard.
  if (!event.value.IsNone()) owner_.Blackboard().Set(event.name, std::move(event.value));
  return event.name;
}

}  // namespace Engine
