#pragma once

#include "engine/scene/component.h"

namespace Engine {
class Camera;
}

namespace Game {

// For whoever lays out a path: while it is active, lines join the children of an object.
// Waiting: for level designers.
class SplineDrawer final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> PathObject;

 private:
  void OnCreated() override;
  void Draw(Engine::Camera&);
};

}  // namespace Game
