#pragma once

#include <string>

#include "engine/async/task.h"
#include "engine/base/handle.h"
#include "engine/graph/graph_node.h"
#include "engine/reflect/described.h"
#include "engine/scene/game_object.h"

namespace Engine {

class Blackboard;
class GraphOwner;

// What a behaviour graph does or asks is a class of the game. Graphs call it by its described name and set its
// described members. Each owner of a graph has tasks of its own; their subscriptions and coroutines end with them.
class GraphTask : public virtual Referable, public TaskOwner {
 public:
  GraphTask() = default;
  GraphTask(const GraphTask&) = delete;

  // Tells the task from all others of its graph, in every run of the game: saved data may name it.
  const std::string& UID() const { return uid_; }

  GraphOwner& Owner() const;
  GameObject& Object() const;  // for which the graph runs
  Engine::Blackboard& Blackboard() const;
  // The component of that object for which the task works. Without one it throws, and so the task fails.
  template <class T>
  T& Agent() const {
    T* agent = Object().Get<T>();
    if (!agent) RefuseAgent(typeid(T));
    return *agent;
  }

  static void Describe(ClassDescription<GraphTask>& about);

 private:
  friend class GraphRun;
  friend class ActionTask;
  friend class ConditionTask;

  std::string Title() const;  // for the log
  void ReportError() const;
  [[noreturn]] static void RefuseAgent(const std::type_info& type);
  // Calls a hook; false when it throws, which is logged.
  template <class Hook>
  bool Try(Hook hook) const {
    try {
      hook();
      return true;
    } catch (...) {
      ReportError();
      return false;
    }
  }

  std::string uid_;
  GraphRun* run_ = nullptr;  // set before any hook is called
};

// Work that may take its time: it goes on until it calls EndAction.
class ActionTask : public GraphTask {
 public:
  // Called in OnExecute or at any time after it. The graph moves on in its own next step, never in here.
  // An action that isn't running stays as it is.
  void EndAction(bool success = true);
  float ElapsedTime() const;  // seconds since the graph came here, pauses not counted

  static void Describe(ClassDescription<ActionTask>& about);

 protected:
  ActionTask() = default;

  // The hooks. When one throws, that is logged and the action has failed.
  virtual std::string OnInitialize() { return {}; }  // once, before the first OnExecute; a text tells why it can't work
  virtual void OnExecute() {}                        // each time the graph comes here
  virtual void OnFrame() {}                          // as long as it runs, from the next frame on
  virtual void OnStop() {}                           // it has ended, or the graph has left it
  virtual void OnPaused(bool) {}

 private:
  friend class ActionNode;
  friend class GraphRun;
  enum class Stage { Resting, Running, Ended };

  GraphStatus Step();
  bool Prepare();
  void Begin();
  void Stop();
  void DoFrame();
  void SetPaused(bool paused);
  template <class Hook>
  void CallWhileRunning(Hook hook);

  Stage stage_ = Stage::Resting;
  bool isPrepared_ = false;
  bool hasSucceeded_ = false;
  double begunAt_ = 0;
};

// A question that is answered at once.
class ConditionTask : public GraphTask {
 public:
  bool Answers(bool expected);  // an error is no answer

  static void Describe(ClassDescription<ConditionTask>& about);

 protected:
  virtual bool OnCheck() = 0;
};

}  // namespace Engine
