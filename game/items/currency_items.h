#pragma once

#include "game/data/item_contracts.h"

namespace Game {

// Currencies never lie in a slot: their amounts are kept in a purse beside the inventories.
inline bool IsHardCurrency(const IInventoryItem& item) {
  return item.ItemType() == EItemType::HardCurrency;
}
inline bool IsSoftCurrency(const IInventoryItem& item) {
  return item.ItemType() == EItemType::SoftCurrency;
}
inline bool IsCurrency(const IInventoryItem& item) {
  return IsHardCurrency(item) || IsSoftCurrency(item);
}

}  // namespace Game
