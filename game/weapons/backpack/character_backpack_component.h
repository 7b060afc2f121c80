#pragma once

#include "engine/online/rooms/network_view.h"
#include "game/core/owned_things.h"
#include "game/items/inventories/category_inventory.h"

namespace Game {

class CharacterComponent;
class CollectibleComponent;
class UsableItemData;

// What a character carries in a level, in one inventory for each category. Its inventories grow as they are filled.
// Until it is set up, questions are answered with none, 0 or false.
class CharacterBackpackComponent : public Engine::Component, public Engine::INetworkObserver {
 public:
  using InventoryPointer = std::shared_ptr<CategoryInventory>;

  bool IsInitialized = false;       // it takes and drops items
  Engine::Vector3 Offset{0, 0, 0};  // of all that is dropped

  virtual void Initialized();  // while the character is prepared
  void SetupDefaultBackpack();

  InventoryPointer GetToolsInventory() const;
  InventoryPointer GetWeaponsInventory() const;
  InventoryPointer GetConsumablesInventory() const;
  InventoryPointer GetResourcesInventory() const;
  InventoryPointer GetGearsInventory() const;
  InventoryPointer GetCategoryInventory(const CategoryData* categoryData) const;
  // Where weapons in hand and worn gear are marked as equipped. Only the main character keeps them apart.
  virtual InventoryPointer GetEquippedInventoryWeapons() const { return GetWeaponsInventory(); }
  virtual InventoryPointer GetEquippedInventoryGears() const { return GetGearsInventory(); }

  int GetQuantity(std::string_view category, std::string_view itemId) const;
  virtual bool HasItem(std::string_view itemID) const;
  virtual bool HasItem(const IInventoryItem* item) const;  // that very object
  bool HasRoomFor(const IInventoryItem& item) const;       // for at least one unit
  Item FindHealthPack() const;

  // For the owner of the character only. True when all of it fitted.
  bool TryAddItem(const std::string& itemID, int quantity);
  bool TryAddItem(UsableItemData* itemData, int quantity);
  Items TryAddItem(const Item& item) { return item ? Store(item) : Items(); }  // answers what didn't fit

  // Takes the item out and lays it on the ground near the character.
  void OnDropItem(Item item);
  // Lays down what has been taken out already. In a room the master does it, for everybody.
  void DropItem(const std::string& collectiblePath, Engine::Vector3 groundPosition, const std::string& id,
                int lootItemValue);
  virtual void LostBackpackOnDeath();
  virtual void DestroyEntireBackpack();

 protected:
  void OnCreated() override;
  virtual Items Store(const Item& item);
  virtual bool DropItemFromInventory(const Item& item);

  std::vector<InventoryPointer> backpack_;
  Engine::Ref<CharacterComponent> character_;

 private:
  void OnNetworkInstantiate(Engine::NetworkView& view) override;
  bool IsOwned() const { return !view_ || view_->IsMine(); }
  Engine::Vector3 ChooseGroundPosition() const;
  bool HasDroppedTooMuch();
  void SyncDropItem(const std::string& collectiblePath, Engine::Vector3 groundPosition, const std::string& id,
                    int lootItemValue, const std::string& dropByCharacterID);

  Engine::Ref<Engine::NetworkView> view_;
  std::vector<Engine::Ref<CollectibleComponent>> dropped_;  // for a peer, as the master
};

}  // namespace Game
