#pragma once

#include "engine/navigation/terrain.h"
#include "engine/scene/game_object.h"

namespace Engine {

// Cuts a hole into the navigation mesh while it is on: a door, a tree that can be felled. It may be moved, but each
// move makes some tiles of the mesh anew.
class NavigationObstacle : public Component, private TransformWatcher {
 public:
  enum class Form { Box, Cylinder };
  void SetShape(Form form, Vector3 size, Vector3 center = {0, 0, 0});

 private:
  friend class NavigationWorld;

  void OnEnabled() override;
  void OnDisabled() override;
  void OnMoved() override;
  Prism Hole() const;

  Form form_ = Form::Box;
  Box room_{Vector3(-0.5f), Vector3(0.5f)};
  bool isCutting_ = false;  // IsActive still says yes while it is being destroyed
  bool isWaitingToCut_ = false;
};

}  // namespace Engine
