#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Game {

// Lets a test scene be played without coming from the map: the profile makes up an encounter with this weather.
class DebugPlayerProfileComponent : public Engine::Component {
 public:
  std::vector<std::string> CameraWeathers;
  std::vector<std::string> SceneWeathers;
  std::string FootStepWeather;
  std::string FlashLight;

  // The equipment that the scene's author has in mind. The player keeps his own.
  std::string WeaponSlot1, WeaponSlot2, WeaponSlot3;
  int WeaponSlot1Level = 1, WeaponSlot2Level = 1, WeaponSlot3Level = 1;
  bool Axe = true, Pickaxe = true;
  int HealthpackAmount = 0, BeartrapAmount = 0, MolotovAmount = 0, TorchAmount = 0, ShovelAmount = 0, RopeAmount = 0;
  std::vector<std::string> GearsList;
};

}  // namespace Game
