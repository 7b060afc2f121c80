#pragma once

#include "engine/base/vectors.h"

namespace Engine {

// The light that comes from everywhere, and what lies between things and the eye. As it stands it is a day in the
// forest. Light is linear; fog and vignette are colours as on the screen.
struct Atmosphere {
  static Atmosphere& OfWorld();
  static Atmosphere Studio();  // for pictures of models: warmer, without fog or vignette

  Color AmbientLight{};  // tints SkyLight and GroundLight
  Color SkyLight{0.21f, 0.32f, 0.52f};
  Color GroundLight{0.20f, 0.19f, 0.22f};
  Color FillLight{0.30f, 0.25f, 0.20f};  // on figures, from where the camera is

  Color Fog{0.36f, 0.60f, 0.66f, 0.4f};  // its alpha is the most that it hides
  float FogStart = 24;                   // metres from the camera
  float FogEnd = 38;
  Color Vignette{0.46f, 0.58f, 0.68f, 1};  // multiplies the corners; its alpha says how much
};

}  // namespace Engine
