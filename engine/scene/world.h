#pragma once

#include "engine/scene/scene.h"

namespace Engine {

// The components that have one kind of frame hook, in the order in which they became active.
class HookList {
 public:
  explicit HookList(Component::FrameHook hook) : hook_(hook) {}
  void Add(Component& component);
  void Remove(Component& component);
  template <auto Hook>
  void Call();

 private:
  void Close();  // the gaps that removed components left

  Component::FrameHook hook_;
  std::vector<Component*> components_;
  size_t gaps_ = 0;
};

// Everything alive, and what the frame loop has to do for it. For the engine only.
class World {
 public:
  static World& Get();

  std::vector<std::unique_ptr<Scene>> scenes;
  Ref<Scene> activeScene, loadingScene;
  std::array<std::string, 32> layerNames;

  GameObject& Build(const Template& from, GameObject* parent, const std::function<void(GameObject&)>& place);
  void Awaken(const std::vector<GameObject*>& built);
  void Close(Scene& scene);
  void Activated(Component& component);
  void Deactivated(Component& component);
  void JoinFrames(Component& component);
  void Destroy(GameObject& object);
  void Destroy(Component& component);
  void DestroyLater(GameObject* object, Component* component, double due);
  void FreeBuried();

  void StartComponents();
  void DestroyDue();
  HookList physicsStep{Component::PhysicsStep}, frame{Component::Frame}, lateFrame{Component::LateFrame};

  float delta = 0, unscaledDelta = 0, timeScale = 1;
  double now = 0, unscaledNow = 0, physicsTime = 0;
  int64_t frameNumber = 0;
  bool isPaused = false;
  bool isInFrame = false;
  std::exception_ptr failure;

 private:
  void End(GameObject& root);  // all hooks of an end, for the whole tree

  struct Doomed {
    Ref<GameObject> object;
    Ref<Component> component;
    double due;
  };
  std::vector<Ref<Component>> toStart_;
  std::vector<Doomed> doomed_;
  std::vector<std::unique_ptr<Scene>> buriedScenes_;
  std::vector<std::unique_ptr<GameObject>> buriedObjects_;
  std::vector<std::unique_ptr<Component>> buriedComponents_;
};

// Calls a hook so that an error in it ends only that hook.
void ReportHookError(const Component& component);
template <class Hook>
void CallHook(const Component& component, Hook hook) {
  try {
    hook();
  } catch (...) {
    ReportHookError(component);
  }
}

// The same for many; those that end meanwhile are left out.
template <class Hook>
void CallHooks(const std::vector<Component*>& components, Hook hook) {
  const std::vector<Ref<Component>> called(components.begin(), components.end());
  for (const Ref<Component>& component : called) {
    if (component) CallHook(*component, [&] { hook(*component); });
  }
}

}  // namespace Engine
