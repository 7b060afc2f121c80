#pragma once

#include "engine/scene/scene.h"

namespace Game {

// Finds the long-lived services of the game by their type. They are components on the object tagged
// "GlobalComponents" in the first scene, or on active objects below it; nothing registers here.
class GlobalComponentsAccessor {
 public:
  // None when there is no such component, or no tagged object yet.
  template <class T>
  static T* GetGlobalComponent() {
    const Engine::GameObject* global = LookForGameObject();
    return global ? global->GetBelow<T>() : nullptr;
  }
  // Where the game can go on without the service, as tests do.
  template <class T>
  static T& GetGlobalComponentOr(T& standIn) {
    if (T* substitute = Substitute<std::remove_const_t<T>>()) return *substitute;
    T* component = GetGlobalComponent<std::remove_const_t<T>>();
    return component ? *component : standIn;
  }
  // What that finds before any component, while it is set: for running the rules for another player than this one.
  template <class T>
  static T*& Substitute() {
    static T* substitute = nullptr;  // set through Engine::Temporarily
    return substitute;
  }

 private:
  static const Engine::GameObject* LookForGameObject();
};

}  // namespace Game
