#pragma once

#include "engine/navigation/globe/path_follower.h"
#include "engine/scene/game_object.h"

namespace Game {

// Turns a part of a marker to where the way to the player's base leads. It needs a path follower beside it.
class SeekerEncounterComponent final : public Engine::Component {
 public:
  enum class FacingAxis { X, Y, Z };

  FacingAxis facingAxis = FacingAxis::Y;
  bool moveSelf = true;
  Engine::Ref<Engine::GameObject> ObjectToMove;  // in its place

  void Initialize();

 private:
  void OnEnabled() override;
  void OnStarted() override { Initialize(); }
  void OnPathCalculated(const Engine::SurfacePath& path);
};

}  // namespace Game
