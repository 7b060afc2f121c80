#pragma once

#include <optional>

#include "engine/base/event.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/data/values/loot_list.h"
#include "game/data/values/resource_list.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_part.h"
#include "game/profile/quest_book/delivered_rewards.h"

namespace Engine::Backend {
struct ItemInstance;
}

namespace Game {

class CategoryInventory;
class IInventoryItem;
class Inventory;
class PlayerInbox;
class PlayerInventories;
class PlayerResources;

struct SavedStock {
  std::vector<std::string> CollectedItemsIds;
  bool IsStarterPackRedeem = false;
};

// Every way in which things become the player's, or cease to be his. Only buying asks whether it is allowed, and what
// the backend says is a matter of those who call.
class PlayerStock : public ProfilePart, public SavedStock {
 public:
  PlayerStock(ProfileChanges& changes, PlayerInventories& inventories, PlayerResources& resources, PlayerInbox& inbox);

  // Adding answers what found no room. Currencies go to the purse, as far as the buildings can store them, and the
  // backend hears of it. The type is stash, backpack, transform or tradeToSell.
  bool Deliver(Items items);  // into the backpack, the stash, else the inbox; false when anything went there
  Items TryAddItemIntoBackpackAndStash(const Item& item);
  Items TryAddItemIntoBackpackAndStash(Items items);
  Items TryAddItemIntoBackpackAndStash(UsableItemData* item, int quantity);
  Items TryAddItemIntoBackpackAndStash(const ResourceList& resources);
  Items TryAddItemIntoBackpackAndStash(const LootList& loot);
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
  void RedeemStarterPack();                                            // once
  bool RedeemPurchase(const Engine::Backend::ItemInstance& purchase);  // false when it is unknown, or finds no room

  // Rewards stay together: in the backpack, else the stash, else the inbox, which is false. The caller shows them.
  bool HandleQuestRewardPopup(Items items, bool forceInbox);
  DeliveredRewards HandleQuestRewardPopup(const LootList& loots, bool forceInbox);

  // That the player has been shown
  bool HasItemBeenCollected(std::string_view itemID) const;
  void AddCollectedItems(const std::vector<std::string>& ids);

  // Paying takes all that HasEnoughResource counts, backpack first, and answers what stays unpaid. Ask that before.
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

  Engine::Event<Item> onBackpackDropItem;
  Engine::Event<Item> onBackpackDestroyItem;
  bool BackpackDrop(Item item);
  bool BackpackDestroy(Item item);  // wherever it lies

  static std::optional<ResourceList> GetRecycleCost(const UsableItemInstance& item);  // what recycling gives
  bool ItemRecycle(const Item& item);

  // Buying what is missing, for hard currency
  ResponseStatus ValidateBuyMissingResources(const ResourceList& missingResources) const;
  void ApplyBuyMissingResources(const ResourceList& missingResources);  // into the stash, else the inbox
  Engine::Task<ServerResponse> BuyMissingResourcesRequest(Token token, ResourceList missingResources);
  Engine::Task<ServerResponse> BuyMissingResourcesTask(Token token, const ResourceList& missingResources);

 private:
  Items PutInto(const std::shared_ptr<CategoryInventory>& inventory, const Item& item);
  bool StoreTogether(Items items, bool forceInbox);
  int TakeUnits(const std::shared_ptr<Inventory>& inventory, const IInventoryItem& item, int quantity);
  bool TakeStack(const std::shared_ptr<Inventory>& inventory, const UsableItemInstance& item);

  PlayerInventories& inventories_;
  PlayerResources& resources_;
  PlayerInbox& inbox_;
};

}  // namespace Game
