#pragma once

#include <memory>

#include "engine/base/enumeration.h"

namespace Game {

class UsableItemInstance;

// What was done to an item, by its kind.
GAME_ENUM(EquipableOperation, none, craftWeapon, craftTool, craftConsumable, repairWeapon, repairTool, repairGear,
          dropWeapon, dropTool, dropGear, dropResource, dropConsumable, destroyWeapon, destroyTool, destroyGear,
          destroyResource, destroyConsumable)

struct EquipUsableItemEventArgs {
  Game::EquipableOperation EquipableOperation = Game::EquipableOperation::none;
  std::shared_ptr<UsableItemInstance> Item;
  int Quantity = 1;
};

}  // namespace Game
