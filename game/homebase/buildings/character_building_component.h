#pragma once

#include "game/homebase/buildings/building_component.h"

namespace Game {

// Somebody who stands at a building as long as he isn't out on its errand.
class CharacterBuildingComponent : public Engine::Component {
 public:
  Engine::Ref<BuildingComponent> building;
  Engine::Ref<Engine::GameObject> meshObject;

  void UpdateCharacterVisibility(bool visible) { meshObject->SetActive(visible); }

 private:
  void OnStarted() override;
};

}  // namespace Game
