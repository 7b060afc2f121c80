#pragma once

#include "engine/base/vectors.h"
#include "engine/scene/component.h"

namespace Game {

// While it is active, PostProcessOutline draws a line around the renderer of its object.
// Waiting: for level designers.
class PostProcessOutlineComponent final : public Engine::Component {
 public:
  Engine::Color OutlineTint;

  void SetColor(Engine::Color color);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Game
