#pragma once

#include "engine/base/vectors.h"
#include "engine/scene/component.h"
#include "game/characters/contracts/level_contracts.h"

namespace Game {

// While it is active, PostProcessOutline draws a line around the renderer of its object.
class PostProcessOutlineComponent final : public Engine::Component, public ITintedOutline {
 public:
  Engine::Color OutlineTint;

  void SetColor(Engine::Color color) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Game
