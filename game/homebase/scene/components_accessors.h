#pragma once

#include "engine/scene/game_object.h"

namespace Game {

// The components on the root of the base, and on that of the world map. A root is only found while it is active; from
// then on it is remembered.
class HomebaseComponentsAccessor {
 public:
  template <class T>
  static T* GetHomebaseComponent() {
    const Engine::GameObject* root = Root();
    return root ? root->Get<T>() : nullptr;
  }

 private:
  static const Engine::GameObject* Root();
};

class WorldMapComponentsAccessor {
 public:
  template <class T>
  static T* GetWorldMapComponent() {
    const Engine::GameObject* root = Root();
    return root ? root->Get<T>() : nullptr;
  }

 private:
  static const Engine::GameObject* Root();
};

}  // namespace Game
