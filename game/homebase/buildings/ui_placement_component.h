#pragma once

#include <array>
#include <map>

#include "engine/scene/game_object.h"

namespace Game {

enum class UIPlacementAnchor { automatic, manual };

// Marks the points above and below an object of the world at which its panels float.
class UIPlacementComponent : public Engine::Component {
 public:
  struct AnchorPoint {
    Engine::Vector3 Position{0, 0, 0};  // of the top
    Engine::Vector3 BottomPos{0, 0, 0};
    std::array<Engine::Ref<Engine::GameObject>, 2> Markers{};  // top and bottom
  };

  Game::UIPlacementAnchor UIPlacementAnchor = Game::UIPlacementAnchor::automatic;  // that is, by its bounds
  Engine::Ref<Engine::GameObject> TopUIPlacement, BottomUIPlacement;
  bool useCollider = false;  // for the bounds, in place of the renderers

  Engine::Box BoundingBox() const { return boundingBox_; }  // as it was created
  const AnchorPoint* GetAnchorPoint(Game::UIPlacementAnchor anchor) const;
  void InitializePositions();
  void UpdatePosition();

 private:
  void OnCreated() override;
  void AddAnchorPoint(Game::UIPlacementAnchor anchor, const char* name, Engine::Vector3 top, Engine::Vector3 bottom);

  Engine::Box boundingBox_;
  std::map<Game::UIPlacementAnchor, AnchorPoint> positions_;
};

}  // namespace Game
