#pragma once

#include "game/data/enumerations/inventory_type.h"
#include "game/items/inventories/inventory_base.h"

namespace Game {

// An inventory of some type: a chest, the loot of a container, what a character carries.
class Inventory : public InventoryBase {
 public:
  Inventory() = default;
  explicit Inventory(bool autoResize) : AutoResize(autoResize) {}
  using InventoryBase::InventoryBase;

  bool AutoResize = false;                   // it is never full: it adds a slot when it has none left
  InventoryType Type = InventoryType::none;  // tells listeners where an item came from

  Items GetAllWeapons() const;
  Items GetAllGears() const;
  Items GetAllTools() const;
  Items GetAllConsumables() const;
  Items GetEquippedWeapons() const;
  Items GetEquippedGears() const;
  Items GetEquippedTools() const;
  Items GetEquippedConsumables() const;
  Items GetItemsByRarity(Rarity rarity) const;
  Rarity GetBestRarity() const;

  int GetQuantityOfType(const IInventoryItem& item) const { return GetQuantityByItemID(item.ID()); }
  int GetQuantityByItemID(std::string_view itemID) const;
  bool HasEnoughItemOfType(const IInventoryItem& item, int quantity) const;
  bool HasEnoughItemOfType(std::string_view itemID, int quantity) const;
  // Uses up the smallest stacks first. False when there is none; true also when they hold less.
  bool TryRemoveType(const IInventoryItem& item, int quantity);

  static void Describe(Engine::ClassDescription<Inventory>& about);

 private:
  bool Grows() const override { return AutoResize; }
};

}  // namespace Game
