#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// The buttons of a building's panel.
GAME_ENUM(BuildingOptions, None, RotateButton, CancelButton, ConfirmButton, InfoButton, UpgradeButton, GoInButton,
          MoveButton, DestroyButton, RevealButton, InventoryCollect)

// By which the marker finds that button, whatever the letter case.
inline std::string MarkerTargetOf(const std::string& subCategoryID, BuildingOptions option) {
  return "building_" + subCategoryID + "_" + ToText(option) +
         (option == BuildingOptions::InventoryCollect ? "Button" : "");
}

}  // namespace Game
