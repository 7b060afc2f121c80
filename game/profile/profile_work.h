#pragma once

#include "engine/scene/component.h"
#include "game/items/inventories/storage_limits.h"
#include "game/items/queues/item_work.h"
#include "game/profile/equipment/item_actions.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_belongings.h"

namespace Engine {
class Value;
}

namespace Game {

class BaseItemData;
class CraftableItemData;
class RodivBuildingInstance;

// What the player has done for materials, hard currency or time: buying, equipping, crafting, research and buildings.
// Each section has its files profile_work_….cpp in the folder that its title names.
//
// An operation X comes in four forms. Screens ask ValidateX and await XTask; see docs/profile.md.
class ProfileWork : public Engine::Component, public ProfileBelongings, public IItemWork {
 public:
  using Token = Engine::CancellationToken;

  Token CancellationToken() const { return cancellation_.Token(); }  // for callers without one; ends with the profile
  void MarkProfileAsChanged(int maxInterval = 0) override = 0;

  // Buying resources: stock/
  ResponseStatus ValidateBuyMissingResources(const ResourceList& missingResources) const;
  void ApplyBuyMissingResources(const ResourceList& missingResources);  // into the stash, else the inbox
  Engine::Task<ServerResponse> BuyMissingResourcesRequest(Token token, ResourceList missingResources);
  Engine::Task<ServerResponse> BuyMissingResourcesTask(Token token, const ResourceList& missingResources);

  // Weapons and gear: equipment/
  int InitialNumberOfWeaponSlots = 3;
  Engine::Event<const EquipUsableItemEventArgs&> UsableItemUpdated;

  // As EquipWeapon and its kin, by way of the operation ItemAction, which only finds items of the backpack.
  Engine::Task<bool> SyncBackpackEquip(Item item);
  Engine::Task<bool> SyncBackpackUnequip(Item item);
  Engine::Task<bool> SyncEquipWeapon(Item weapon);
  Engine::Task<bool> SyncUnequipWeapon(Item weapon);
  Engine::Task<bool> SyncEquipGear(Item gear);
  Engine::Task<bool> SyncUnequipGear(Item gear);
  Engine::Task<bool> SyncEquipTool(Item tool);
  Engine::Task<bool> SyncUnequipTool(Item tool);
  Engine::Task<bool> SyncEquipConsumable(Item consumable);
  Engine::Task<bool> SyncUnequipConsumable(Item consumable);
  Engine::Task<bool> PerformInventoryAction(ItemSlotAction action, Item item);  // on one unit

  static ResponseStatus ValidateItemAction(ItemSlotAction action, const Item& item);
  static ResponseStatus ValidateBasicItemAction(const Item& item);
  static ResponseStatus ValidateItemEquipAction(const Item& item);
  static ResponseStatus ValidateItemUnequipAction(const Item& item);
  static ResponseStatus ValidateItemRepairAction(const Item& item) { return ValidateBasicItemAction(item); }
  static ResponseStatus ValidateItemDestroyAction(const Item& item) { return ValidateBasicItemAction(item); }
  void ApplyItemAction(ItemSlotAction action, Item item, int quantity, Engine::DateTime startTime = {});
  void ApplyItemRepairAction(Item item, Engine::DateTime startTime);  // paid from the stash
  using IItemWork::ApplyItemRepairAction;                             // the end of a building's work
  void ApplyItemDropAction(Item item, int quantity);
  void ApplyItemDestroyAction(Item item, int quantity);
  Engine::Task<DateTimeServerResponse> ItemActionRequest(Token token, ItemSlotAction action, std::string categoryID,
                                                         std::string instanceID, int quantity);
  Engine::Task<ServerResponse> ItemActionTask(Token token, ItemSlotAction action, const Item& item, int quantity);
  Engine::Task<ServerResponse> ItemActionTask(ItemSlotAction action, const Item& item, int quantity);

  // Crafting and research: crafting/
  Engine::Event<std::shared_ptr<BlueprintInstance>> ResearchCompleted;

  void InitializeBlueprints();

  // None for what is done at once. Without a start, it begins now.
  static std::optional<TimerInstance> CreateTimer(TimerType type, int seconds, bool instant,
                                                  Engine::DateTime startTime = {});
  static std::optional<TimerInstance> CreateTimer(TimerType type, const CraftableItemData& item, bool instant,
                                                  Engine::DateTime startTime = {});
  ResponseStatus ValidateSkip(const std::optional<TimerInstance>& timer, Engine::DateTime currentTime) const;
  // Charges the SkipPrice, which it answers, and tells listeners and analytics. The caller ends the timer.
  int PayForSkip(std::optional<TimerInstance> timer, Engine::DateTime currentTime, const Engine::Value& subject,
                 const BaseItemData* record);

  // Takes a crafted item in place of the backpack, in the moment in which it is paid. It answers what it refuses.
  using CraftedItemTaker = std::function<Items(const Item&)>;
  ResponseStatus ValidateCraftingRequirements(const CraftableItemData& item) const;
  ResponseStatus ValidateCraftItem(const UsableItemData* item, bool instant, bool craftFromBackpackOnly) const;
  Item ApplyCraftItem(UsableItemData& item, const std::string& itemInstanceID, bool instant, bool craftFromBackpackOnly,
                      const CraftedItemTaker& taker = {});
  Engine::Task<CraftUsableItemInstanceResponse> CraftItemRequest(Token token, UsableItemData* item,
                                                                 std::string itemInstanceID, bool instant,
                                                                 bool craftFromBackpackOnly,
                                                                 CraftedItemTaker taker = {});
  Engine::Task<CraftUsableItemInstanceResponse> CraftItemTask(Token token, UsableItemData* item,
                                                              std::string itemInstanceID, bool instant,
                                                              bool craftFromBackpackOnly, CraftedItemTaker taker = {});

  ResponseStatus ValidateSkipCraftItem(const Item& item, Engine::DateTime currentTime) const;
  void ApplySkipCraftItem(Item item, Engine::DateTime currentTime);
  Engine::Task<DateTimeServerResponse> SkipCraftItemRequest(Token token, Item item);
  Engine::Task<DateTimeServerResponse> SkipCraftItemTask(Token token, const Item& item);

  ResponseStatus ValidateUpgradeItem(const Blueprint& blueprint, bool instant) const;
  Blueprint ApplyUpgradeItem(Blueprint blueprint, bool instant, Engine::DateTime startTime = {});
  Engine::Task<DateTimeServerResponse> UpgradeItemRequest(Token token, std::string researchID, bool instant);
  Engine::Task<ServerResponse> UpgradeItemTask(Token token, const Blueprint& blueprint, bool instant);

  ResponseStatus ValidateSkipUpgradeItem(const Blueprint& blueprint, Engine::DateTime currentTime) const;
  void ApplySkipUpgradeItem(Blueprint blueprint, Engine::DateTime currentTime);
  Engine::Task<DateTimeServerResponse> SkipUpgradeItemRequest(Token token, std::string instanceID);
  Engine::Task<DateTimeServerResponse> SkipUpgradeItemTask(Token token, const Blueprint& blueprint);

  // Buildings: buildings/
  Game::StorageLimits StorageLimits;

  // Levels, the limit, builders and cost, in that order.
  ResponseStatus BasicBuildingValidation(const HomebaseItemData& data, bool instant,
                                         bool mustValidateBuildingLimit) const;
  ResponseStatus ValidatePlacement(const HomebaseItemData* data, Engine::Vector2 position, int rotation) const;
  ResponseStatus ValidatePlacement(const Building& moved, Engine::Vector2 position, int rotation) const;
  static bool IsOverlapping(const Building& building, const HomebaseItemData* data, Engine::Vector2 position,
                            int rotation);
  void ChargeBuildingUpgrade(const HomebaseItemData& data, bool instant);
  void UpdateStorageLimits();

  ResponseStatus ValidateCreateBuilding(const HomebaseItemData* data, Engine::Vector2 position, int rotation,
                                        bool instant, bool ignoreBasicValidation = false) const;
  Building ApplyCreateBuilding(HomebaseItemData& data, Engine::Vector2 position, int rotation, bool instant,
                               const std::string& instanceID = {}, Engine::DateTime startTime = {});
  Engine::Task<InstanceDateTimeServerResponse> CreateBuildingRequest(Token token, std::string id,
                                                                     Engine::Vector2 position, int rotation,
                                                                     bool instant, std::string instanceID = {},
                                                                     bool ignoreBasicValidation = false);
  Engine::Task<CraftHomebaseItemInstanceResponse> CreateBuildingTask(Token token, const HomebaseItemData* data,
                                                                     Engine::Vector2 position, int rotation,
                                                                     bool instant, std::string instanceID = {},
                                                                     bool ignoreBasicValidation = false);

  // Without a record it is that of the next level. A forced request upgrades, and still answers why it shouldn't have.
  ResponseStatus ValidateUpgradeBuilding(const Building& building, bool instant) const;
  Engine::DateTime ApplyUpgradeBuilding(Building building, bool instant, Engine::DateTime startTime,
                                        HomebaseItemData* record = nullptr);
  Engine::Task<DateTimeServerResponse> UpgradeBuildingRequest(Token token, std::string instanceID, bool instant,
                                                              bool force = false);
  Engine::Task<DateTimeServerResponse> UpgradeBuildingTask(Token token, const Building& building, bool instant,
                                                           bool force = false);
  // For quests and testers: it is charged, but not checked, and the building is revealed again at once.
  void Force_UpgradeBuilding(Building building, bool instant, HomebaseItemData* record = nullptr,
                             Engine::DateTime startTime = {});

  static ResponseStatus ValidateRevealBuilding(const Building& building);
  void ApplyRevealBuilding(Building building);
  Engine::Task<ServerResponse> RevealBuildingRequest(Token token, std::string instanceID);
  Engine::Task<ServerResponse> RevealBuildingTask(Token token, const Building& building);
  void RegisterNewCraftingItems(const HomebaseItemInstance& building);  // that its level makes available

  Engine::Task<ServerResponse> ConfirmBuildingUpgradesRequest(Token token, std::string instanceID);
  Engine::Task<ServerResponse> ConfirmBuildingUpgradesTask(Token token, const Building& building);
  Engine::Task<ServerResponse> ConfirmNewCraftItemSeenRequest(Token token, std::string itemID);
  Engine::Task<ServerResponse> ConfirmNewCraftItemSeenTask(Token token, const std::string& itemID);

  ResponseStatus ValidateSkipBuildingUpgrade(const Building& building, Engine::DateTime currentTime) const;
  void ApplySkipBuildingUpgrade(Building building, Engine::DateTime currentTime);
  Engine::Task<DateTimeServerResponse> SkipBuildingUpgradeRequest(Token token, std::string instanceID);
  Engine::Task<DateTimeServerResponse> SkipBuildingUpgradeTask(Token token, const Building& building);

  ResponseStatus ValidateSkipRevoveryCost(const RodivBuildingInstance& building, Engine::DateTime currentTime) const;
  void ApplySkipRecoveryTime(RodivBuildingInstance& building, Engine::DateTime currentTime);
  Engine::Task<DateTimeServerResponse> SkipRecoveryRequest(Token token, std::string instanceID);
  Engine::Task<DateTimeServerResponse> SkipRecoveryTask(Token token, const Building& building);

  ResponseStatus ValidateResetBuildersTimers(Engine::DateTime currentTime = {}) const;
  void ApplyResetBuildersTimers(Engine::DateTime currentTime);  // clears those that have run out
  Engine::Task<DateTimeServerResponse> ResetBuildersTimersRequest(Token token);
  Engine::Task<DateTimeServerResponse> ResetBuildersTimersTask(Token token);

 protected:
  void OnDestroyed() override { cancellation_.Cancel(); }

 private:
  // Weapons and gear
  using LocalStep = bool (ProfileBelongings::*)(Item);
  Engine::Task<bool> Synchronize(ItemSlotAction action, Item item, LocalStep localStep);
  void ApplyItemEquipAction(const Item& item, bool equip);
  void ApplyItemDropOrDestroyAction(const Item& item, int quantity);

  // Crafting and research
  ResponseStatus ValidatePrice(const CraftableItemData& item, bool instant) const;  // its recipe, or its instant cost
  void ChargePrice(const CraftableItemData& item, bool instant);
  void ChargeCraft(const UsableItemData& item, bool instant, bool craftFromBackpackOnly);

  Engine::CancellationSource cancellation_;
};

}  // namespace Game
