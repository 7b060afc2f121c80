#pragma once

#include <string>
#include <vector>

#include "engine/graph/graph_task.h"
#include "engine/reflect/value.h"

namespace Engine {

// A question with the answer that is hoped for.
struct GraphCondition {
  std::shared_ptr<ConditionTask> task;
  bool expected = true;

  bool Holds() const { return task->Answers(expected); }
};

// The root of a behaviour tree: decides in the owner's interval.
class BehaviourTree : public GraphNode {
 public:
  explicit BehaviourTree(GraphNodePointer top) : top_(std::move(top)) {}
  GraphStatus Step(GraphRun& run) override;
  void Stop() override { top_->Stop(); }

 private:
  GraphNodePointer top_;
  double nextStep_ = 0;
};

// Its parts one after another. A sequence goes on as long as they succeed, a selector as long as they fail.
class SuccessionNode : public GraphNode {
 public:
  SuccessionNode(GraphStatus goesOnAfter, std::vector<GraphNodePointer> parts)
      : goesOnAfter_(goesOnAfter), parts_(std::move(parts)) {}
  GraphStatus Step(GraphRun& run) override;
  void Stop() override;

 private:
  GraphStatus goesOnAfter_;
  std::vector<GraphNodePointer> parts_;
  size_t place_ = 0;
};

// Its parts at the same time. It succeeds when all have; one that fails ends the others.
class ParallelNode : public GraphNode {
 public:
  explicit ParallelNode(std::vector<GraphNodePointer> parts) : parts_(std::move(parts)), hasSucceeded_(parts_.size()) {}
  GraphStatus Step(GraphRun& run) override;
  void Stop() override;

 private:
  std::vector<GraphNodePointer> parts_;
  std::vector<bool> hasSucceeded_;
};

// Its part again and again, at most once a step.
class RepeatNode : public GraphNode {
 public:
  explicit RepeatNode(GraphNodePointer part) : part_(std::move(part)) {}
  GraphStatus Step(GraphRun& run) override;
  void Stop() override { part_->Stop(); }

 private:
  GraphNodePointer part_;
};

// Its part as long as the condition holds. Fails when it doesn't, in the middle of the work too.
class ConditionalNode : public GraphNode {
 public:
  ConditionalNode(GraphCondition condition, GraphNodePointer part)
      : condition_(std::move(condition)), part_(std::move(part)) {}
  GraphStatus Step(GraphRun& run) override;
  void Stop() override { part_->Stop(); }

 private:
  GraphCondition condition_;
  GraphNodePointer part_;
};

class ActionNode : public GraphNode {
 public:
  explicit ActionNode(std::shared_ptr<ActionTask> task) : task_(std::move(task)) {}
  GraphStatus Step(GraphRun&) override { return task_->Step(); }
  void Stop() override { task_->Stop(); }

 private:
  std::shared_ptr<ActionTask> task_;
};

class ConditionNode : public GraphNode {
 public:
  explicit ConditionNode(GraphCondition condition) : condition_(std::move(condition)) {}
  GraphStatus Step(GraphRun&) override { return condition_.Holds() ? GraphStatus::Succeeded : GraphStatus::Failed; }

 private:
  GraphCondition condition_;
};

// Gives a variable a value.
class SetVariableNode : public GraphNode {
 public:
  SetVariableNode(std::string variable, Value value) : variable_(std::move(variable)), value_(std::move(value)) {}
  GraphStatus Step(GraphRun& run) override;

 private:
  std::string variable_;
  Value value_;
};

}  // namespace Engine
