/*
 * Links tasks to their run and leads an action through rest, running and end. A step begins a
 * resting action; EndAction or a hook that throws marks the end, and the step that finds it calls
 * OnStop and reports the result. Hooks are called through Try, so their exceptions are logged and
 * go no further.
 */
#include "engine/graph/graph_task.h"

#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "engine/graph/graph_log.h"
#include "engine/graph/graph_owner.h"
#include "engine/graph/graph_run.h"
#include "engine/reflect/description.h"

namespace Engine {

static const Described<GraphTask> describedTask("Engine.GraphTask");
static const Described<ActionTask> describedAction("Engine.ActionTask");
static const Described<ConditionTask> describedCondition("Engine.ConditionTask");

void GraphTask::Describe(ClassDescription<GraphTask>& about) {
  about.Field<&GraphTask::uid_>("UID");
}
void ActionTask::Describe(ClassDescription<ActionTask>& about) {
  about.Base<GraphTask>();
}
void ConditionTask::Describe(ClassDescription<ConditionTask>& about) {
  about.Base<GraphTask>();
}

GraphOwner& GraphTask::Owner() const {
  return run_->Owner();
}
GameObject& GraphTask::Object() const {
  return Owner().Object();
}
Engine::Blackboard& GraphTask::Blackboard() const {
  return Owner().Blackboard();
}

std::string GraphTask::Title() const {
  return Format("{0}: {1}{2}{3}", Object().Name, ShortTypeName(typeid(*this)), uid_.empty() ? "" : " ", uid_);
}

// Straight to the engine's log: who takes over the messages of the graphs mustn't hide errors of the game.
void GraphTask::ReportError() const {
  Log::Error("{0}: {1}", Title(), CaughtErrorText());
}

void GraphTask::RefuseAgent(const std::type_info& type) {
  throw std::logic_error(Format("Its object has no {0}.", ShortTypeName(type)));
}

void ActionTask::EndAction(bool success) {
  if (stage_ != Stage::Running) return;
  stage_ = Stage::Ended;
  hasSucceeded_ = success;
}

float ActionTask::ElapsedTime() const {
  return static_cast<float>(run_->Now() - begunAt_);
}

GraphStatus ActionTask::Step() {
  if (stage_ == Stage::Resting) {
    // After a failure isPrepared_ stays false, so OnInitialize is asked again the next time.
    if (!isPrepared_ && !Prepare()) return GraphStatus::Failed;
    // OnInitialize may have stopped the graph; the action then stays at rest.
    if (run_->IsRunning()) Begin();
  }
  if (stage_ != Stage::Ended) return GraphStatus::Running;  // at rest again when it has stopped its own graph
  Stop();
  return hasSucceeded_ ? GraphStatus::Succeeded : GraphStatus::Failed;
}

bool ActionTask::Prepare() {
  Try([this] {
    const std::string problem = OnInitialize();
    isPrepared_ = problem.empty();
    if (!isPrepared_) GraphLog::Write(LogLevel::Error, Format("{0}: {1}", Title(), problem));
  });
  return isPrepared_;
}

void ActionTask::Begin() {
  stage_ = Stage::Running;
  begunAt_ = run_->Now();
  CallWhileRunning([this] { OnExecute(); });
}

void ActionTask::Stop() {
  if (stage_ == Stage::Resting) return;
  // At rest before the hook is called, so that EndAction or Stop from within OnStop changes
  // nothing.
  stage_ = Stage::Resting;
  // Step reads the result after this, so an error in OnStop turns success into failure.
  if (!Try([this] { OnStop(); })) hasSucceeded_ = false;
}

void ActionTask::DoFrame() {
  if (stage_ == Stage::Running) CallWhileRunning([this] { OnFrame(); });
}
void ActionTask::SetPaused(bool paused) {
  if (stage_ == Stage::Running) CallWhileRunning([&] { OnPaused(paused); });
}

template <class Hook>
void ActionTask::CallWhileRunning(Hook hook) {
  if (Try(hook)) return;
  hasSucceeded_ = false;
  // A hook that stopped the graph before it threw has left the action at rest, and there it must
  // stay.
  if (stage_ == Stage::Running) stage_ = Stage::Ended;
}

bool ConditionTask::Answers(bool expected) {
  // Starts with the unwanted answer: when OnCheck throws, the result is false whichever answer was
  // expected.
  bool answer = !expected;
  Try([&] { answer = OnCheck(); });
  return answer == expected;
}

}  // namespace Engine
