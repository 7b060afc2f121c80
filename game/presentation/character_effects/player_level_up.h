#pragma once

#include <memory>
#include <string>

#include "engine/scene/scene.h"

namespace Game {

// Plays an effect around its object whenever the player reaches a new level, unless that is a copy of
// another player.
class PlayerLevelUp final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> levelUpPrefab;  // with a particle system at its root
  std::string LevelUpSound;

  void Destroy();  // it no longer listens

 private:
  void OnStarted() override;
  void Celebrate() const;

  Engine::Ref<Engine::GameObject> effect_;
};

}  // namespace Game
