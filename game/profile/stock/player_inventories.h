#pragma once

#include "engine/base/event.h"
#include "game/core/owned_things.h"
#include "game/items/inventories/category_key.h"
#include "game/profile/profile_part.h"

namespace Game {

class CategoryInventory;
class EquippedGearInventory;
class EquippedWeaponInventory;
class IInventoryItem;
class Inventory;
class InventoryBase;
class InventoryInstance;
class PlayerHomebase;

struct SavedInventories {
  ProfilePart::List<CategoryInventory> Stash;
  ProfilePart::List<CategoryInventory> Backpack;
  std::shared_ptr<EquippedWeaponInventory> EquippedWeapons;
  std::shared_ptr<EquippedGearInventory> EquippedGears;
  std::shared_ptr<Inventory> lostInventory;

  SavedInventories();
};

// Which inventories the player has, and what lies in them. PlayerStock adds and removes.
class PlayerInventories : public ProfilePart, public SavedInventories {
 public:
  using InventoryPointer = std::shared_ptr<CategoryInventory>;

  PlayerInventories(ProfileChanges& changes, const PlayerHomebase& homebase);

  std::shared_ptr<InventoryInstance> TransformInventory;
  std::shared_ptr<InventoryInstance> TradeToSell;

  // They come from the table of storages, or from the backend's records. Setting up twice does no harm.
  void InitializeInventories();      // all of them
  void InitializeReadInventories();  // likewise, where a file's lists have replaced those that were set up
  void InitializeBackpack();
  void InitializeStash();
  void InitializePlayerEquippedWeaponsInventory();
  void InitializePlayerEquippedGearsInventory();
  void InitTradeToSell();
  void InitTransformInventory();
  void OnBackpackDeserialize(List<CategoryInventory> inventories);
  void OnStashDeserialize(List<CategoryInventory> inventories);
  void ResetAllInventory();  // the backpack and the stash must be set up again after this

  // Backpack and stash have one for each category that they take; for others the answer is none.
  InventoryPointer GetBackpackByCategory(CategoryKey category) const;
  InventoryPointer GetBackpackTools() const;
  InventoryPointer GetBackpackWeapons() const;
  InventoryPointer GetBackpackConsumbles() const;
  InventoryPointer GetBackpackResources() const;
  InventoryPointer GetBackpackGears() const;
  InventoryPointer GetBackpackQuestItems() const;
  InventoryPointer GetStashByCategory(CategoryKey category) const;
  InventoryPointer GetStashTools() const;
  InventoryPointer GetStashWeapons() const;
  InventoryPointer GetStashConsumbles() const;
  InventoryPointer GetStashResources() const;
  InventoryPointer GetStashGears() const;
  InventoryPointer GetStashQuestItems() const;
  std::shared_ptr<EquippedWeaponInventory> GetPlayerEquippedInventoryWeapons() const { return EquippedWeapons; }
  std::shared_ptr<EquippedGearInventory> GetPlayerEquippedInventoryGears() const { return EquippedGears; }

  bool UseStashBuilding = true;  // without one there is no stash
  bool IsStashAvailble() const;  // says so in the log when it isn't; it is full then
  bool IsBackpackFull(const IInventoryItem& item) const;
  bool IsStashFull(const IInventoryItem& item) const;
  bool IsBackpackFull(const Items& items) const;  // a list passes over items of a category without an inventory
  bool IsStashFull(const Items& items) const;

  // The backpack includes what is equipped. Only the Has… pass over a stash that isn't available.
  Item GetBackpackItemByID(std::string_view itemID) const;
  Item GetStashItemByID(std::string_view itemID) const;
  Item GetItemInBackpackOrStashByID(std::string_view itemID) const;
  Item GetEquippedItemByID(std::string_view itemID) const;
  Item GetBackpackItemByInstanceID(std::string_view instanceID) const;
  Item GetStashItemByInstanceID(std::string_view instanceID) const;
  Item GetItemFromCategory(CategoryKey category, std::string_view instanceID) const;  // that the player can act on
  bool HasItemInBackpack(std::string_view itemID) const;
  bool HasItemInBackpack(const IInventoryItem* item) const;  // that very object
  bool HasItemInBackpackBySubCategory(std::string_view subCategoryID) const;
  bool HasItemInStash(std::string_view itemID) const;
  bool HasItemInStash(const IInventoryItem* item) const;
  bool HasItem(std::string_view itemID) const { return HasItemInBackpack(itemID) || HasItemInStash(itemID); }
  bool HasItem(const IInventoryItem* item) const { return HasItemInBackpack(item) || HasItemInStash(item); }

  // A fall takes all that he carries, but for what quests need: player_inventories_falls.cpp
  struct TakenStack {
    InventoryPointer From;
    int Slot;
    bool WasEquipped, IsTool;
    Item Copy;
  };
  using TakenStacks = std::vector<TakenStack>;
  TakenStacks TakeByFall();
  static Items AmongThese(const TakenStacks& taken, bool tools);  // only the tools, or all else
  void LoseByFall(const Items& items);  // they can be found again, however often he falls. Tools can't

  // News
  Engine::Event<Item, std::shared_ptr<InventoryBase>> onInsertItemInStash;  // with the inventory that it came from
  Engine::Event<Item, std::shared_ptr<InventoryBase>> onBackpackInsertItem;
  // With an item's identifier, and how many units a deed has brought or, below 0, taken. The deed says so, and the
  // inventories must agree. Things that only change their place are no news.
  Engine::Event<const std::string&, int> OnGainOrLoss;
  void TellGain(const Items& items);

 private:
  void ResetBackpack();
  void ResetStash();
  void ResetEquippedGearsInventory();
  void ResetEquippedWeaponsInventory();
  void RelayEquipping(InventoryBase& inventory);
  void OnItemUsedUp(Item item);
  void OnBackpackItemInserted(Item item, std::shared_ptr<InventoryBase> previousInventory);
  void OnStashItemInserted(Item item, std::shared_ptr<InventoryBase> previousInventory);
  void OnBackpackItemEquipped(Item item);
  void OnBackpackItemUnequipped(Item item);

  const PlayerHomebase& homebase_;
  bool isBackpackInitialized_ = false;
  bool isStashInitialized_ = false;
};

}  // namespace Game
