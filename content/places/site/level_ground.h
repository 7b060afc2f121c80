#pragma once

#include <optional>

#include "content/kit/scenery/ground.h"

namespace Engine {
class Camera;
}

namespace Game::Places {

// What one site does to the level's ground while it is active: its paths, ponds and shade, counted from its object.
class GroundPatch final : public Engine::Component {
 public:
  std::optional<Kit::Ground> Marks;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

// The land of a level, in one piece below the shell and all its modules. A row of tiles is made when a camera first
// sees it in a level that is ready: by then the modules have come, and nothing is spent where nobody draws.
class LevelGround final : public Engine::Component {
 public:
  std::optional<Kit::Ground> Untouched;

  void Forget();  // a patch has come or gone

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void LayTilesInSight(Engine::Camera& camera);
  void GatherPatches();

  std::optional<Kit::Ground> ground_;
  std::vector<int> unlaid_;  // rows
  Engine::Ref<Engine::GameObject> tiles_;
};

}  // namespace Game::Places
