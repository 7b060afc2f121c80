/*
 * Steps the nodes of a tree from the root down. Parts are stepped through GraphRun::Step, which
 * only answers Running once the graph has stopped. Nodes remember how far they are between steps.
 */
#include "engine/graph/tree_nodes.h"

#include "engine/graph/graph_owner.h"
#include "engine/graph/graph_run.h"

namespace Engine {

GraphStatus BehaviourTree::Step(GraphRun& run) {
  if (run.Now() < nextStep_) return GraphStatus::Running;
  // Counted from this step, so intervals missed in a long frame aren't made up for.
  nextStep_ = run.Now() + static_cast<double>(run.Owner().UpdateInterval);
  while (run.HearEvent()) {  // a tree finds their values in the variables
  }
  return run.Step(*top_);
}

GraphStatus SuccessionNode::Step(GraphRun& run) {
  while (true) {
    const GraphStatus status = run.Step(*parts_[place_]);
    if (status == GraphStatus::Running) return status;
    const bool isLast = place_ + 1 == parts_.size();
    // Zero means the end here, as going on gives at least 1. A sequence whose second part fails
    // goes from 1 to 0 and returns Failed.
    place_ = isLast || status != goesOnAfter_ ? 0 : place_ + 1;
    if (place_ == 0) return status;
  }
}

void SuccessionNode::Stop() {
  parts_[place_]->Stop();
  place_ = 0;
}

GraphStatus ParallelNode::Step(GraphRun& run) {
  for (size_t place = 0; place < parts_.size(); ++place) {
    // Another step would begin it anew.
    if (hasSucceeded_[place]) continue;
    const GraphStatus status = run.Step(*parts_[place]);
    if (status == GraphStatus::Failed) {
      Stop();
      return status;
    }
    hasSucceeded_[place] = status == GraphStatus::Succeeded;
  }
  if (std::ranges::count(hasSucceeded_, false) > 0) return GraphStatus::Running;
  // Clears the marks for the next round.
  Stop();
  return GraphStatus::Succeeded;
}

void ParallelNode::Stop() {
  for (const GraphNodePointer& part : parts_) part->Stop();
  hasSucceeded_.assign(parts_.size(), false);
}

GraphStatus RepeatNode::Step(GraphRun& run) {
  // The result is dropped, so a failure is repeated too.
  run.Step(*part_);
  return GraphStatus::Running;
}

GraphStatus ConditionalNode::Step(GraphRun& run) {
  if (condition_.Holds()) return run.Step(*part_);
  part_->Stop();
  return GraphStatus::Failed;
}

GraphStatus SetVariableNode::Step(GraphRun& run) {
  run.Owner().Blackboard().Set(variable_, WithChildrenOf(run.Owner().Object(), value_));
  return GraphStatus::Succeeded;
}

}  // namespace Engine
