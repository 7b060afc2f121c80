#pragma once

#include <optional>
#include <string>

#include "engine/scene/component.h"

namespace Game {

// Gives the characters who are in the level what they kick up in its weather.
class WeatherInstanciationComponent : public Engine::Component {
 public:
  std::optional<std::string> footStepWeathers, sprintWeathers;  // as the encounter has them

  void Init();  // takes both from the encounter; nothing without one
  void AddFootSteps() const;
};

}  // namespace Game
