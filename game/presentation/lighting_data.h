#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/vectors.h"

namespace Game {

struct SoundData;

// A lighting profile: how a scene looks at some place and time.
struct LightingData {
  Engine::Color AmbientLight{};
  Engine::Color FigureLight{0.3f, 0.25f, 0.2f};  // falls on figures only, from where the camera is

  // The directional light
  Engine::Vector3 LightRotation{0, 0, 0};
  Engine::Color LightColor{};
  float LightIntensity = 1;
  float ShadowStrength = 1;  // up to 1

  // Fog in the distance, and a plane of it at some height
  bool ActivateFog = false;
  Engine::Color FogColor{0, 0, 0, 0};
  float FogStart = 0;
  float FogEnd = 0;
  float FogDensity = 0;
  float FogHeight = 0;  // 0 and less is no plane
  Engine::Color HeightFogColor{0, 0, 0, 0};
  float HeightFogIntensity = 0;
  int HeightFogScatter = 3;

  // Addresses of templates that go along with the camera
  std::vector<std::string> EnvironmentVFX{};  // outside only
  std::vector<std::string> Objects{};

  bool PlayerHeadlight = false;
  bool Lights = false;  // all other lamps

  std::shared_ptr<SoundData> soundData{};

  std::shared_ptr<LightingData> Clone() const { return std::make_shared<LightingData>(*this); }
};

}  // namespace Game
