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

 private:
  static const Engine::GameObject* LookForGameObject();
};

}  // namespace Game
