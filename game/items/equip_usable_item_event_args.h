#pragma once

#include "engine/base/enumeration.h"
#include "game/core/owned_things.h"

namespace Game {

// What was done to an item, by its kind.
GAME_ENUM(EquipableOperation, none, craftWeapon, craftTool, craftConsumable, repairWeapon, repairTool, repairGear,
          dropWeapon, dropTool, dropGear, dropResource, dropConsumable, destroyWeapon, destroyTool, destroyGear,
          destroyResource, destroyConsumable)

struct EquipUsableItemEventArgs {
  Game::EquipableOperation EquipableOperation = Game::EquipableOperation::none;
  Game::Item Item;
  int Quantity = 1;
};

}  // namespace Game
