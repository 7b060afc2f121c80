#pragma once

#include "engine/render/listed.h"
#include "engine/scene/layer_mask.h"

namespace Engine {

enum class LightKind { Directional, Point, Spot };
enum class ShadowKind { None, Hard, Soft };

// Shines along its object's forward axis, or all around. As it stands it is the warm sun.
// The brightest directional one is a camera's sun and alone casts shadows; of the others, the lamps, the few nearest
// to the middle of the picture count.
class Light final : public Listed<Light> {
 public:
  LightKind Kind = LightKind::Directional;
  Engine::Color Color{1, 0.74f, 0.41f};  // linear
  float Intensity = 1.62f;
  LayerMask CullingMask = allLayers;  // those that it lights

  ShadowKind Shadows = ShadowKind::Soft;
  float ShadowStrength = 1;

  float Range = 4.6f;    // metres over which a point or spot light dies away
  float SpotAngle = 60;  // across the whole cone
  // By pixel it has a clean edge on large triangles, and all that it touches costs several times as much.
  bool IsPerVertex = true;
};

}  // namespace Engine
