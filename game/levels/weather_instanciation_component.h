#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Game {

// Gives the characters who are in the level what they kick up in its weather.
class WeatherInstanciationComponent : public Engine::Component {
 public:
  std::string footStepWeathers, sprintWeathers;  // addresses of effects; with an empty one each keeps his own

  void Init();  // takes both from the encounter; nothing without one
  void AddFootSteps() const;
};

}  // namespace Game
