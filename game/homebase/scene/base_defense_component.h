#pragma once

#include "game/homebase/scene/base_base_component.h"

namespace Game {

// The ground on which the defences stand, in the look of the player's faction. A faction may have none.
class BaseDefenseComponent : public BaseBaseComponent {
 public:
  std::string Artzone;  // in place of the faction's
  Engine::Vector3 BaseDefenseArtzoneOffset{17.5f, 0, 66.7f};

  void InitializeListBuildings(const PlayerHomebase& homebase) override;
  Engine::Task<> LoadArtzone();

 private:
  void OnStarted() override;
};

}  // namespace Game
