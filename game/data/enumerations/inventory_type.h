/*
 * Tells kinds of inventory apart, among them stash, backpack, loot, repair and craft.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(InventoryType, none, stash, backpack, chest, transform, tradeToSell, player, loot, repair, upgrade, craft,
          upgradeItem, lostItem, recoverItem, repairUpgradeItem)

}  // namespace Game
