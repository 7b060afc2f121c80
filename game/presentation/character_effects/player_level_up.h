#pragma once

#include <memory>

#include "engine/scene/scene.h"

namespace Game {

// Plays an effect around its object whenever the player reaches a new level.
class PlayerLevelUp final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> levelUpPrefab;  // with a particle system at its root

  void Destroy();  // it no longer listens

 private:
  void OnStarted() override;
  void Celebrate() const;

  Engine::Ref<Engine::GameObject> effect_;
};

}  // namespace Game
