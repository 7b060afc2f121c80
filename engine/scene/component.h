#pragma once

#include <array>
#include <cstdint>

#include "engine/async/routine.h"
#include "engine/async/task.h"
#include "engine/async/waits.h"
#include "engine/base/event.h"
#include "engine/base/handle.h"

namespace Engine {

class GameObject;
struct Contact;

// One ability of an object in a scene. The engine calls the hooks that a component overrides; a component without
// frame hooks costs nothing in the frame. Coroutines that are members of a component end with it.
class Component : public virtual Referable, public TaskOwner {
 public:
  Component() = default;
  Component(const Component&) = delete;

  GameObject& Object() const { return *object_; }

  // A component that is switched off gets no frame hooks; it still hears its events.
  bool IsEnabled() const { return isEnabled_; }
  void SetEnabled(bool enabled);
  bool IsActive() const;  // enabled, on an object that is active with all its parents

  // A routine waits frame by frame and stops when the object is deactivated. On an inactive object it doesn't
  // begin: its task is cancelled.
  Task<> StartRoutine(Routine routine);
  void StopRoutines() { routines_.EndTasks(); }

  // The hooks. One that throws is logged and ends only itself.
  virtual void OnAdded() {}    // at once, even while a template is building; an error here reaches the caller
  virtual void OnCreated() {}  // all objects of the template are there, with their values
  virtual void OnEnabled() {}
  virtual void OnStarted() {}  // once, when it is first active: before its frame hooks and before it is drawn
  virtual void OnPhysicsStep() {}
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}  // after all others had their frame
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}
  virtual void OnMovedInTree(GameObject&) {}  // that object, its own or one above, has a new parent or sibling place
  virtual void OnPaused(bool) {}              // the player leaves the game, or comes back
  virtual void OnLayerChanged() {}
  virtual void OnContactBegan(const Contact&) {}
  virtual void OnContactStayed(const Contact&) {}  // in each later physics step
  virtual void OnContactEnded(const Contact&) {}   // not when either collider is switched off or destroyed

 private:
  friend class GameObject;
  friend class World;
  friend class HookList;

  enum FrameHook { PhysicsStep, Frame, LateFrame, frameHookCount };
  // Asked where the class is known: a hook that can't be reached from here, or is another's, was overridden.
  template <class T>
  static constexpr std::array<bool, frameHookCount> Overridden() {
    using Hook = void (Component::*)();
    std::array<bool, frameHookCount> overridden{true, true, true};
    if constexpr (requires { &T::OnPhysicsStep; }) {
      overridden[PhysicsStep] = !std::is_same_v<decltype(&T::OnPhysicsStep), Hook>;
    }
    if constexpr (requires { &T::OnFrame; }) overridden[Frame] = !std::is_same_v<decltype(&T::OnFrame), Hook>;
    if constexpr (requires { &T::OnLateFrame; }) {
      overridden[LateFrame] = !std::is_same_v<decltype(&T::OnLateFrame), Hook>;
    }
    return overridden;
  }

  void Create();           // after that the hooks are called
  void RefreshActivity();  // calls OnEnabled or OnDisabled when the answer of IsActive has changed
  void TurnOff();
  void TellDestroyed();

  GameObject* object_ = nullptr;
  TaskOwner routines_;
  std::array<bool, frameHookCount> hasFrameHook_{};
  std::array<uint32_t, frameHookCount> hookPlace_{};
  bool isEnabled_ = true;
  bool isCreated_ = false;
  bool isOn_ = false;  // what the hooks were last told
  bool isStarted_ = false;
  bool isFinished_ = false;
};

}  // namespace Engine
