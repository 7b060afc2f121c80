#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Game {

// Lets a test scene be played without coming from the map: the profile makes up an encounter with this weather.
class DebugProfileComponent : public Engine::Component {
 public:
  std::vector<std::string> CameraWeathers;
  std::vector<std::string> SceneWeathers;
  std::string FootStepWeather;
  std::string FlashLight;
};

}  // namespace Game
