/*
 * Keeps one atmosphere for the game's world and makes a new one for studio pictures, where
 * AmbientLight and the fog distances stay at their defaults.
 */
#include "engine/render/lights/atmosphere.h"

#include "engine/base/game_static.h"

namespace Engine {

static GameStatic<Atmosphere> worldAtmosphere;

Atmosphere& Atmosphere::OfWorld() {
  return *worldAtmosphere;
}

Atmosphere Atmosphere::Studio() {
  return {.SkyLight = {0.45f, 0.50f, 0.62f},
          .GroundLight = {0.44f, 0.37f, 0.32f},
          .FillLight = {0, 0, 0},
          .Fog = {0, 0, 0, 0},
          .Vignette = {0, 0, 0, 0}};
}

}  // namespace Engine
