/*
 * Starts, steps and ends the run of a graph, and keeps replaced runs until the next frame, since
 * their own tasks may have asked for the change.
 */
#include "engine/graph/graph_owner.h"

#include "engine/graph/graph_run.h"

namespace Engine {

GraphOwner::GraphOwner() = default;
GraphOwner::~GraphOwner() = default;

void GraphOwner::Start(const BehaviourGraph& graph) {
  Retire();
  graph_ = graph;
  wasInterrupted_ = false;
  run_ = std::make_unique<GraphRun>(graph, *this);
}

void GraphOwner::Stop() {
  wasInterrupted_ = false;
  if (run_) run_->Stop();
}
void GraphOwner::SetPaused(bool paused) {
  if (run_) run_->SetPaused(paused);
}
bool GraphOwner::IsRunning() const {
  return run_ && run_->IsRunning();
}
void GraphOwner::Send(std::string event, Value value) {
  if (run_) run_->Send(std::move(event), std::move(value));
}

void GraphOwner::OnEnabled() {
  // Passes a copy, because Start assigns to graph_ while it still reads its parameter.
  if (wasInterrupted_) Start(BehaviourGraph(*graph_));
}

void GraphOwner::OnFrame() {
  retired_.clear();
  if (run_) run_->DoFrame();
}

void GraphOwner::OnDisabled() {
  // Has to be read before the run is stopped, or OnEnabled would never start it again.
  wasInterrupted_ = IsRunning();
  if (run_) run_->Stop();
}

void GraphOwner::OnDestroyed() {
  Retire();
}

void GraphOwner::Retire() {
  if (!run_) return;
  // Moved out before End, so a task that calls Start meanwhile finds run_ empty and can't end this
  // run twice.
  retired_.push_back(std::move(run_));
  GraphRun& run = *retired_.back();  // what its tasks do at their end may retire another one
  run.End();
}

}  // namespace Engine
