#pragma once

#include "engine/base/event.h"
#include "game/items/loot/reward_context.h"
#include "game/profile/profile_contents.h"
#include "game/profile/quest_book/delivered_rewards.h"

namespace Engine::Backend {
struct ItemInstance;
}

namespace Game {

class IConsumableItem;
class IGearItem;
class InventoryBase;
class InventoryInstance;
class IWeaponItem;
class ResourceInstance;

// Every way in which the player's belongings change hands or places. These functions do as they are told, at once:
// what it costs, whether it is allowed and what the backend says are matters of PlayerProfileComponent's operations.
// Each section has its files profile_belongings_….cpp in the folder that its title names.
class ProfileBelongings : public ProfileContents, public IRewardContext {
 public:
  ProfileBelongings();

  // The next save comes within so many seconds: with 0 when it is due anyway, below 0 in the next physics step.
  virtual void MarkProfileAsChanged(int maxInterval = 0) = 0;

  // Inventories: stock/. They come from the table of storages, or from the backend's records. Setting up twice does no
  // harm.
  std::shared_ptr<InventoryInstance> TransformInventory;
  std::shared_ptr<InventoryInstance> TradeToSell;
  Engine::Event<Item, std::shared_ptr<InventoryBase>> onInsertItemInStash;  // with the inventory that it came from
  Engine::Event<Item, std::shared_ptr<InventoryBase>> onBackpackInsertItem;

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
  void ResetAllInventory();  // they must be set up again after this

  // Adding: stock/. It answers what found no room. Currencies go to the purse, as far as the buildings can store them,
  // and the backend hears of it. The type is stash, backpack, transform or tradeToSell.
  bool Deliver(Items items);  // into the backpack, the stash, else the inbox; false when anything went there
  Items TryAddItemIntoBackpackAndStash(const Item& item);
  Items TryAddItemIntoBackpackAndStash(Items items);
  Items TryAddItemIntoBackpackAndStash(UsableItemData* item, int quantity);
  Items TryAddItemIntoBackpackAndStash(const ResourceList& resources);
  Items TryAddItemIntoBackpackAndStash(const LootList& loot) override;
  Items TryAddItem(InventoryType type, const Item& item);
  Items TryAddItem(InventoryType type, Items items);
  Items TryAddItem(InventoryType type, UsableItemData* item, int quantity);
  Items TryAddItem(InventoryType type, const ResourceList& resources);
  Items TryAddItem(InventoryType type, const LootList& loot);
  Items TryAddItem(InventoryType type, const std::vector<UsableItemData*>& oneOfEach);
  Items AddItemInBackpack(const Item& item);
  Items AddItemInStash(const Item& item);
  bool AddItemInTransform(const Item& item, int quantity);
  bool AddItemInTradeToSell(const Item& item, int quantity);
  bool TryAddToEquippedWeapons(const std::string& itemID, int quantity);
  bool TryAddToEquippedGears(const std::string& itemID, int quantity);
  Items TryAddCurrency(ResourceData* currency, int quantity, int& quantityAdded);  // these two tell the backend nothing
  Items TryAddCurrency(const ResourceInstance& currency, int& quantityAdded);
  void RedeemStarterPack();                                            // once
  bool RedeemPurchase(const Engine::Backend::ItemInstance& purchase);  // false when it is unknown, or finds no room
  void AddCollectedItems(const std::vector<std::string>& ids);

  // Rewards stay together: in the backpack, else the stash, else the inbox, which is false. The caller shows them.
  Engine::Event<> OnNewInboxMessage;
  bool HandleQuestRewardPopup(Items items, bool forceInbox);
  DeliveredRewards HandleQuestRewardPopup(const LootList& loots, bool forceInbox);
  void AddInboxServerMessages(std::shared_ptr<InboxMessageInstance> message);
  void AddInboxInventoryMessages(Item item);

  // Removing: stock/. Paying takes all that HasEnoughResource counts, backpack first, and answers what stays unpaid.
  // Ask that before.
  Engine::Event<Item> onBackpackDropItem;
  Engine::Event<Item> onBackpackDestroyItem;

  Item TryRemoveItemFromBackpackAndStash(Item item);
  Item TryRemoveItemFromBackpackAndStash(ResourceData* resource, int quantity);
  Items TryRemoveItemFromBackpackAndStash(const Items& items);
  Items TryRemoveItemFromBackpackAndStash(const ResourceList& resources);
  bool PayHardCurrency(int price);

  // Removing from one place takes what is there, from the given stack first. It fails, and answers the item, only when
  // there is none of it. The type is stash, backpack or player.
  Item TryRemoveItem(InventoryType type, Item item);
  Item TryRemoveItem(InventoryType type, const Item& item, int quantity);
  Item TryRemoveItem(InventoryType type, UsableItemData* item, int quantity);
  Items TryRemoveItem(InventoryType type, const Items& items);
  Items TryRemoveItem(InventoryType type, const ResourceList& resources);
  bool RemoveItemFromBackpack(Item item);
  bool RemoveItemFromBackpack(const std::string& itemID, int quantity);
  bool RemoveItemFromStash(Item item);
  bool RemoveItemFromStash(ResourceData* resource, int quantity);
  bool RemoveItemFromStash(const Items& items);
  bool RemoveItemFromStash(const ResourceList& resources);
  bool RemoveItemFromEquippedInventory(Item item);
  bool TryRemoveFromEquippedWeapons(const std::string& itemID, int quantity);
  bool TryRemoveFromEquippedGears(const std::string& itemID, int quantity);
  bool BackpackDrop(Item item);
  bool BackpackDestroy(Item item);  // wherever it lies

  static std::optional<ResourceList> GetRecycleCost(const UsableItemInstance& item);  // what recycling gives
  bool ItemRecycle(const Item& item);

  // With an item's identifier, and how many units a deed has brought or, below 0, taken. The deed says so, and the
  // inventories must agree. Things that only change their place are no news.
  Engine::Event<const std::string&, int> onGainOrLoss;
  void TellGain(const Items& items);

  // Equipping: equipment/. It first unequips what the item replaces, also when the item is then refused.
  Engine::Event<std::shared_ptr<IGearItem>> onEquipGear;
  Engine::Event<std::shared_ptr<IGearItem>> onUnequipGear;
  Engine::Event<std::shared_ptr<IWeaponItem>> onEquipWeapon;
  Engine::Event<std::shared_ptr<IWeaponItem>> onUnequipWeapon;
  Engine::Event<std::shared_ptr<IWeaponItem>> onEquipTool;
  Engine::Event<std::shared_ptr<IWeaponItem>> onUnequipTool;
  Engine::Event<std::shared_ptr<IConsumableItem>> onEquipComsumable;
  Engine::Event<std::shared_ptr<IConsumableItem>> onUnequipConsumable;

  void CreatePunchWeapon();
  bool BackpackEquip(Item item);  // by its kind
  bool BackpackUnequip(Item item);
  bool EquipWeapon(Item weapon);
  bool UnequipWeapon(Item weapon);
  bool EquipGear(Item gear);
  bool UnequipGear(Item gear);
  bool EquipGear(std::string_view gearID);
  bool UnequipGear(std::string_view gearID);
  bool EquipTool(Item tool);
  bool UnequipTool(Item tool);
  bool EquipConsumable(Item consumable);
  bool UnequipConsumable(Item consumable);

 protected:
  Items PutInto(const InventoryPointer& inventory, const Item& item);

 private:
  void ResetBackpack();
  void ResetStash();
  void ResetEquippedWeaponsInventory();
  void ResetEquippedGearsInventory();
  void RelayEquipping(InventoryBase& inventory);
  void OnItemUsedUp(Item item);
  void OnBackpackItemInserted(Item item, std::shared_ptr<InventoryBase> previousInventory);
  void OnStashItemInserted(Item item, std::shared_ptr<InventoryBase> previousInventory);
  void OnBackpackItemEquipped(Item item);
  void OnBackpackItemUnequipped(Item item);
  bool StoreTogether(Items items, bool forceInbox);
  int TakeUnits(const std::shared_ptr<Inventory>& inventory, const IInventoryItem& item, int quantity);
  bool TakeStack(const std::shared_ptr<Inventory>& inventory, const UsableItemInstance& item);
  Items GainCurrency(const Item& item);
  bool SpendCurrency(const UsableItemInstance& item);  // false when the player has never had any

  bool isBackpackInitialized_ = false;
  bool isStashInitialized_ = false;
};

}  // namespace Game
