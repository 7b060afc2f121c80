#pragma once

#include "game/profile/stock/player_inventories.h"
#include "game/weapons/backpack/character_backpack_component.h"

namespace Game {

class PlayerProfileComponent;

// On the main character this is the profile's backpack itself, with its limits; what death takes from it is reported,
// not spilled, and comes back when a friend helps him up. On any other player it has inventories of its own.
class PlayerBackpackComponent : public CharacterBackpackComponent {
 public:
  Engine::Event<const Items&> onLostBackpackOnDeath;  // copies of what was lost, but for the tools
  Items ToolsLostOnDeath() const { return PlayerInventories::AmongThese(lost_, /*tools=*/true); }

  void Initialized() override;
  InventoryPointer GetEquippedInventoryWeapons() const override;
  InventoryPointer GetEquippedInventoryGears() const override;
  bool HasItem(std::string_view itemID) const override;
  bool HasItem(const IInventoryItem* item) const override;
  void LostBackpackOnDeath() override;
  void DestroyEntireBackpack() override;

 private:
  Items Store(const Item& item) override;
  bool DropItemFromInventory(const Item& item) override;
  std::vector<InventoryPointer> EquipmentInventories() const;
  void TakeBackWhatWasLost();
  bool TakeFromLost(const PlayerInventories::TakenStack& stack) const;

  Engine::Ref<PlayerProfileComponent> profile_;  // on the main character only
  PlayerInventories::TakenStacks lost_;          // by the last death, until he lives again
};

}  // namespace Game
