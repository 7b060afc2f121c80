#pragma once

#include "engine/scene/component.h"
#include "engine/scene/layer_mask.h"

namespace Engine {

// Who walks on a navigation mesh, and how finely it is made.
struct WalkerMeasures {
  float Radius = 0.4f;
  float Height = 1.8f;
  float StepHeight = 0.4f;
  float SteepestSlope = 45;
  float CellSize = 0.2f;
};

// Makes the navigation mesh of a level, which lasts until the next build or until this component is destroyed.
class NavigationSurface : public Component {
 public:
  WalkerMeasures Walker;
  LayerMask Layers = allLayers;
  LayerMask WalkableLayers = allLayers;  // the others only stand in the way: nobody is put on top of a rock

  // From the solid colliders that are on, in all scenes. What comes and goes is left out: the colliders at and below
  // agents, obstacles and rigid bodies.
  void Build();

 private:
  void OnDestroyed() override;
};

}  // namespace Engine
