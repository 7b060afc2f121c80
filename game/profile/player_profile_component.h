#pragma once

#include <span>

#include "engine/online/backend/records.h"
#include "engine/scene/component.h"
#include "game/core/async/call_buffer.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/items/inventories/storage_limits.h"
#include "game/items/queues/item_work.h"
#include "game/profile/equipment/item_actions.h"
#include "game/profile/map/encounter_start.h"
#include "game/profile/map/map_enumerations.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_contents.h"
#include "game/profile/quest_book/delivered_rewards.h"
#include "game/profile/quests/complete_quest_response.h"

namespace Engine {
class Value;
}  // namespace Engine

namespace Game {

class BaseItemData;
class CraftableItemData;
class EncounterData;
class FactionData;
class FakePlayerInstance;
class IConsumableItem;
class IGearItem;
class IInventoryItem;
class InventoryBase;
class InventoryInstance;
class IWeaponItem;
class PriorityTask;
class QuestData;
class ResourceInstance;
class RodivBuildingInstance;
class SaveLoadManager;
class WeaponInstance;

// Everything that the player owns and has done, and every operation that changes it. What is saved stands in
// SavedProfile, what can be asked about belongings and buildings in ProfileContents; each section below has its files
// player_profile_….cpp in the folder that its title names.
//
// An operation X comes in four forms. Screens ask ValidateX and await XTask; see docs/profile.md.
class PlayerProfileComponent : public Engine::Component,
                               public ProfileContents,
                               public IRewardContext,
                               public IItemWork,
                               public Event::IBuildingEventHandler,
                               public Event::IHomeWorldEventHandler,
                               public Event::IEncounterEventHandler {
 public:
  using Token = Engine::CancellationToken;
  using Quest = std::shared_ptr<QuestInstance>;

  PlayerProfileComponent();
  ~PlayerProfileComponent() override;

  // Life cycle
  Engine::Event<> ProfileLoaded;  // it was loaded, or made new
  bool IsLoaded = false;
  bool Initialized = false;  // it was made new in this run, like IsNew
  bool IsNew = false;
  bool IsInHomebase = false;
  bool IsInWorldMap = false;
  bool IsIntoAnEncounter = false;

  Token CancellationToken() const { return cancellation_.Token(); }  // for callers without one; ends with the profile
  void InitProfile();
  void ResetProfile();  // keeps the faction, the quests, the experience and what the shop remembers
  void InitializeBlueprints();
  void InitTradeToSell();
  void InitTransformInventory();

  // Saving: save/
  int AutoSaveInterval = 180;  // seconds
  bool ProfileChanged = true;
  bool Debug_DisableAllSaving = false;

  // The next save comes within so many seconds: with 0 when it is due anyway, below 0 in the next physics step.
  void MarkProfileAsChanged(int maxInterval = 0) override;
  bool LoadFromStorage();  // false when there is nothing to load
  bool SaveToStorage();    // false when it isn't allowed now; throws when the file can't be written
  bool ShouldSave() const { return !Debug_DisableAllSaving; }
  bool AutoSave() const { return autoSave_; }
  void SetAutoSave(bool autoSave);
  void ResetAutoSaveTimer();
  void BeginSaveBuffering() { saveBuffering_.Begin(); }
  bool EndSaveBuffering() { return saveBuffering_.End(); }  // makes up for the saves meanwhile with one
  void DeleteProfileSave(bool disableSaving);
  std::string GetSaveAsString();
  bool CheckVersion();  // whether the save was made by this version of the game
  bool UpdateVersion();

  // The server's clock: clock/
  Engine::Event<> onServerTimeUpdated;  // by the first answer, and by those that come twice a minute
  bool IsTimerSyncWithServer = false;   // it has been raised

  Engine::DateTime GetServerTime() const override;
  void UpdateServerTime(std::function<void()> callback = {});  // asks the backend, if the player is logged in

  // Name, faction and experience: player/
  Engine::Event<int> OnXPGained;   // with the amount
  Engine::Event<int> OnXPChanged;  // with CurrentXP
  Engine::Event<PlayerProfileComponent&, const PlayerLevelupEventArgs&> OnPlayerLevelUp;

  const std::string& PlayerName() const { return Player.PlayerName; }
  ResponseStatus ValidateChangePlayerName(const std::string& name) const;
  void ApplyChangePlayerName(const std::string& name);
  Engine::Task<ServerResponse> ChangePlayerNameRequest(Token token, std::string name);
  Engine::Task<ServerResponse> ChangePlayerNameTask(Token token, std::string name);

  FactionData* Faction() const;
  ResponseStatus ValidateSetFaction(const FactionData* factionData) const;
  void ApplySetFaction(const FactionData& factionData, const std::string& seasonId);
  Engine::Task<ServerResponse> SetFactionRequest(Token token, const FactionData* factionData, std::string seasonId);
  Engine::Task<ServerResponse> SetFactionTask(Token token, const FactionData* factionData, std::string seasonId);

  // This is the level of the player's character. What the player may do goes by HQLevel.
  int PlayerLevel() const { return std::max(1, currentLevel_); }
  int MaxLevel() const { return maxLevel_; }
  int TotalXPGained() const { return totalXPGained_; }
  int CurrentXP() const { return currentXP_; }  // since this level was reached
  int XPNeededToLevelUp() const;
  void AddXP(int amount);
  void InitializeXP();
  void LevelUpPlayerOnBuildingUpgrade(const HomebaseItemInstance* building);  // tells of the headquarters' level

  // What rewards are drawn with
  int EncounterLevel() const override;
  GameRandom& Random() override { return random_; }
  LootCounters& LootTablesGuaranteed() override { return lootTablesGuaranteed_; }
  GachaKinds& Gachas() override { return gachas_; }

  // Quests, rewards and the inbox: quest_book/
  Engine::Event<> OnNewInboxMessage;

  Quest GetQuest(EQuestCategory category) const;  // the first enabled one
  Quest GetQuest(EQuestCategory category, std::string_view id) const;
  Quest CreateGrimoire(QuestData& data);  // or the one that the book has
  void TrackQuest(Quest quest);           // instead of the one before; it may be none

  // StorageFull says that the quest is completed, and that rewards wait in the inbox.
  static ResponseStatus ValidateCompleteQuest(const Quest& quest);
  CompleteQuestResponse ApplyCompleteQuest(Quest quest, bool forceInbox);
  CompleteQuestResponse ApplyCompleteQuest(Quest quest, CompleteQuestResponse drawn, bool forceInbox);
  Engine::Task<CompleteQuestResponse> ApplyCompleteQuestAsync(Token token, Quest quest);  // the backend draws
  Engine::Task<CompleteQuestResponse> CompleteQuestRequest(Token token, EQuestCategory category, std::string id,
                                                           bool forceInbox);
  Engine::Task<CompleteQuestResponse> CompleteQuestTask(Token token, Quest quest, bool forceInbox = false);
  void SkipCurrentTrackedQuest();  // these two for testers
  Engine::Task<> SkipFTUEOnboarding();

  // Rewards stay together: in the backpack, else the stash, else the inbox, which is false. The caller shows them.
  bool HandleQuestRewardPopup(Items items, bool forceInbox);
  DeliveredRewards HandleQuestRewardPopup(const LootList& loots, bool forceInbox);
  void AddInboxServerMessages(std::shared_ptr<InboxMessageInstance> message);
  void AddInboxInventoryMessages(Item item);

  // The shop and the backend's grants: store/
  const List<StoreData>* GetStore(
      const std::string& storeID) const;  // none, and an error in the log, for an unknown one
  void LoadStore(const std::string& storeID, std::span<const Engine::Backend::CatalogItem> storeItems,
                 const ByID<Engine::Backend::CatalogItem>& catalog,
                 std::span<const Engine::Backend::StoreItem> entries);
  static List<IInventoryItem> CreateStoreItems(const ByID<int>& items);
  DeliveredRewards HandleStoreBundlePopUp(const LootList& itemDatas);  // all but gacha boxes

  // Bundles are granted, gifts and containers become messages. Answers what the backend need no longer keep.
  using BackendItems = std::vector<Engine::Backend::ItemInstance>;
  BackendItems LoadItems(const BackendItems& items);
  void HandleStoreBundles(const BackendItems& items);
  void HandleServerSingleItems(const Engine::Backend::ItemInstance& item);
  void HandleStoreContainer(const std::string& instanceId, const std::string& itemId, const Engine::Backend::Texts&);
  void HandleServerBundleItems(const BackendItems& bundle);
  static Items CreateItemList(const BackendItems& bundle);

  // Backpack, stash and currencies: stock/
  std::shared_ptr<InventoryInstance> TransformInventory;
  std::shared_ptr<InventoryInstance> TradeToSell;
  Game::StorageLimits StorageLimits;
  Engine::Event<Item, std::shared_ptr<InventoryBase>> onInsertItemInStash;  // with the inventory that it came from
  Engine::Event<Item, std::shared_ptr<InventoryBase>> onBackpackInsertItem;
  Engine::Event<Item> onBackpackDropItem;
  Engine::Event<Item> onBackpackDestroyItem;
  // With an item's identifier, and how many units a deed has brought or, below 0, taken. The deed says so, and the
  // inventories must agree. Things that only change their place are no news.
  Engine::Event<const std::string&, int> onGainOrLoss;
  void TellGain(const Items& items);

  // The inventories come from the table of storages, or from the backend's records. Setting up twice does no harm.
  void InitializeBackpack();
  void InitializeStash();
  void InitializePlayerEquippedWeaponsInventory();
  void InitializePlayerEquippedGearsInventory();
  void OnBackpackDeserialize(List<CategoryInventory> inventories);
  void OnStashDeserialize(List<CategoryInventory> inventories);
  void ResetAllInventory();  // they must be set up again after this

  // Adding answers what found no room. Currencies go to the purse, as far as the buildings can store them, and the
  // backend hears of it. The type is stash, backpack, transform or tradeToSell.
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
  bool BackpackDrop(Item item);
  bool BackpackDestroy(Item item);  // wherever it lies

  static std::optional<ResourceList> GetRecycleCost(const UsableItemInstance& item);  // what recycling gives
  bool ItemRecycle(const Item& item);

  ResponseStatus ValidateBuyMissingResources(const ResourceList& missingResources) const;
  void ApplyBuyMissingResources(const ResourceList& missingResources);  // into the stash, else the inbox
  Engine::Task<ServerResponse> BuyMissingResourcesRequest(Token token, ResourceList missingResources);
  Engine::Task<ServerResponse> BuyMissingResourcesTask(Token token, const ResourceList& missingResources);

  static void ResetAllCurrencies();  // these two on the backend only
  static void ResetStatistics();

  // Weapons and gear: equipment/
  int InitialNumberOfWeaponSlots = 3;
  Engine::Event<std::shared_ptr<IGearItem>> onEquipGear;
  Engine::Event<std::shared_ptr<IGearItem>> onUnequipGear;
  Engine::Event<std::shared_ptr<IWeaponItem>> onEquipWeapon;
  Engine::Event<std::shared_ptr<IWeaponItem>> onUnequipWeapon;
  Engine::Event<std::shared_ptr<IWeaponItem>> onEquipTool;
  Engine::Event<std::shared_ptr<IWeaponItem>> onUnequipTool;
  Engine::Event<std::shared_ptr<IConsumableItem>> onEquipComsumable;
  Engine::Event<std::shared_ptr<IConsumableItem>> onUnequipConsumable;
  Engine::Event<const EquipUsableItemEventArgs&> UsableItemUpdated;

  void CreatePunchWeapon();

  // Equipping first unequips what the item replaces, also when the item is then refused.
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

  // The same by way of the operation ItemAction, which only finds items of the backpack.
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

  // Regions and travel: map/
  CameraViewMode CurrentViewMode = CameraViewMode::unknown;

  std::shared_ptr<MapRegionInstance> GetMapRegion(const std::string& regionId);  // made when first asked for
  int GetWellLevel() const;  // the well is the radar: its level says which regions can be bought
  void CheckForRegionUnlocks();
  void CheckForRegionStateChangeOnBuildingUpgrade(const HomebaseItemInstance* building);
  bool IsPlayerRespawnIntoHomebase() const;  // the player's figure stands there

  // The task doesn't validate: it takes what the player has of the price.
  ResponseStatus ValidateUnlockMapRegion(const std::shared_ptr<MapRegionInstance>& region) const;
  void ApplyUnlockMapRegion(std::shared_ptr<MapRegionInstance> region);
  Engine::Task<ServerResponse> UnlockMapRegionRequest(Token token, std::string regionId, bool validate);
  Engine::Task<ServerResponse> UnlockMapRegionTask(Token token, std::shared_ptr<MapRegionInstance> region);

  ResponseStatus ValidateTravelToDestination(float distance, Engine::Vector3 destination) const;
  void ApplyTravelToDestination(float distance, Engine::Vector3 destination);
  Engine::Task<DateTimeServerResponse> TravelToDestinationRequest(Token, float distance, Engine::Vector3 destination);
  Engine::Task<DateTimeServerResponse> TravelToDestinationTask(Token, float distance, Engine::Vector3 destination);

  // Gives back the price of that distance.
  ResponseStatus ValidateCancelTravel(float, Engine::Vector3) const { return ResponseStatus::Success; }
  void ApplyCancelTravel(float distance, Engine::Vector3 currentPosition);
  Engine::Task<DateTimeServerResponse> CancelTravelRequest(Token, float distance, Engine::Vector3 currentPosition);
  Engine::Task<DateTimeServerResponse> CancelTravelTask(Token, float distance, Engine::Vector3 currentPosition);

  ResponseStatus ValidateSwitchToCameraView(CameraViewMode) const { return ResponseStatus::Success; }
  void ApplySwitchToCameraView(CameraViewMode viewMode);
  Engine::Task<DateTimeServerResponse> SwitchToCameraViewRequest(Token token, CameraViewMode viewMode);
  Engine::Task<DateTimeServerResponse> SwitchToCameraViewTask(Token token, CameraViewMode viewMode);

  // The encounters on the map: map/
  using Encounter = std::shared_ptr<EncounterInstance>;
  Engine::Event<EncounterOperation, Encounter> EncounterUpdated;  // nothing raises it

  // Of a unique row there is only one, which gets the marker. A level below 1 is that of the headquarters.
  Encounter CreateEncounter(EncounterData& data, Engine::GameObject* placement = nullptr,
                            const std::string& regionID = {}, bool forceDataID = false, int level = -1,
                            std::shared_ptr<QuestInstance> questInstance = nullptr);
  bool CreateOrEnableQuestEncounter(std::shared_ptr<QuestInstance> questInstance);
  void EncounterQuestCompleted(const std::string& encounterID);
  void RemoveEncounter(Encounter encounter);  // with its marker
  void RemoveEncounter(const std::string& encounterID);
  void CleanupDeadEncounters();  // whose row is gone
  bool ResetRandomEncounters();  // removes them when their time is over; true when the next period has begun
  std::optional<TimerInstance> CreateCooldownTimer(int durationSec, Engine::DateTime startTime = {}) const;

  // The encounter that is being played: map/. The smallest date stands for now.
  Encounter LastEncounter;  // that was completed
  bool IsGenerateDefaultEncounter = false;
  Engine::Event<> updateMaxHealth;

  bool HasEncounter() const { return currentEncounter_ != nullptr; }
  bool IsInEncounter() const { return HasEncounter(); }
  std::string EncounterID() const;
  Encounter CurrentEncounter();                   // warns when there is none; a test scene gets one made up
  void SetCurrentEncounter(Encounter encounter);  // the run of the one before ends without a result
  void GenerateDefaultEncounter();
  const std::string& CurrentSpecificEncounter() const { return currentSpecificEncounter_; }
  void SetCurrentSpecificEncounter(const std::string& id);
  float PlayerMaxHealthWithPerks() const { return playerMaxHealthWithPerks_; }
  void SetPlayerMaxHealthWithPerks(float health);

  ResponseStatus ValidateInitiateEncounter(const Encounter& encounter);
  Engine::DateTime ApplyInitiateEncounter(Encounter, List<PublicPlayerData> allies, Engine::DateTime startTime = {});
  Engine::Task<DateTimeServerResponse> InitiateEncounterRequest(Token, Encounter, std::vector<std::string> allyIDs);
  Engine::Task<DateTimeServerResponse> InitiateEncounterTask(Token, Encounter, List<PublicPlayerData> allies = {});

  ResponseStatus ValidateCompleteEncounter();
  Engine::DateTime ApplyCompleteEncounter(bool success, Engine::DateTime startTime = {});
  Engine::Task<DateTimeServerResponse> CompleteEncounterRequest(Token token);  // these two as a success
  Engine::Task<DateTimeServerResponse> CompleteEncounterTask(Token token);

  ResponseStatus ValidateReturnToHomebase(bool) const { return ResponseStatus::Success; }
  Engine::DateTime ApplyReturnToHomebase(bool success, Engine::DateTime startTime = {});
  Engine::Task<DateTimeServerResponse> ReturnToHomebaseRequest(Token token, bool success);
  Engine::Task<DateTimeServerResponse> ReturnToHomebaseTask(Token token, bool success);

  // Into an encounter's scene, and back: map/
  std::string EncounterPrefab;  // the template of a visited base's marker

  // Pays, enters the room and loads the scene. False when the player didn't get there, or is on the way to another.
  Engine::Task<bool> StartEncounter(Encounter encounter, EncounterStart start = {});
  bool IsStartingEncounter() const { return isStartingEncounter_; }
  void VisitPlayerBase(const std::string& playerId);
  Encounter CreateBaseEncounter(const PublicPlayerData& data);
  void BackToHome(bool success, bool loadLevel);
  // In the base scene these two only switch the view.
  Engine::Task<> BackToWorldMap(std::function<void()> onLoaded = {}, bool force = false);
  Engine::Task<> BackToWorldMapBecauseOfError();  // the encounter isn't completed
  void ShowBackToWorldScreen(TypeOfScreen typeOfScreen);
  void OpenWorldMap();

  // Other players: map/. Those who are online come first in the ordered lists, then who was so last.
  List<FakePlayerInstance> NetPlayers;  // that are drawn on the map
  std::vector<std::string> ReceivedInvites;

  List<FakePlayerInstance> OrderedPlayers() const;
  List<PublicPlayerData> OrderedPlayerData() const;
  void AddSeenPlayer(std::shared_ptr<PublicPlayerData> data);  // only while the player is logged in
  void RemoveSeenPlayer(const std::string& playerId);
  void CheckPlayerCacheSize();  // 300 stay: the oldest, and the one newest
  std::shared_ptr<FakePlayerInstance> FindAndInitializeNetPlayer(std::shared_ptr<PublicPlayerData> data, bool& added);
  void SetActiveFakePlayers(bool active);
  void AddFriend(const std::string& id);
  void RemoveFriend(std::string id);

 private:
  // Life cycle
  void OnCreated() override;
  void OnStarted() override;
  void OnPhysicsStep() override { UpdateAutoSave(); }
  void OnFrame() override;
  void OnDestroyed() override;
  void OnPaused(bool paused) override;
  void LoadingProfileTask_TaskReady(PriorityTask& task);
  void FindPlaceInTheWorld();
  void BuildingEventHandler_OnUpgradeBuilding(std::shared_ptr<HomebaseItemInstance> building) override;
  void BuildingEventHandler_OnRevealBuilding(std::shared_ptr<HomebaseItemInstance> building) override;
  void HomeWorldEventHandler_OnEnterHomebase() override;
  void HomeWorldEventHandler_OnEnterWorldMap() override;
  void EncounterEventHandler_OnEncounterStarted(std::string id, std::shared_ptr<EncounterInstance>) override;

  Engine::CancellationSource cancellation_;
  GameRandom random_;
  Engine::DateTime pauseTime_ = Engine::DeviceClock::Utc();

  // Saving
  void OnSaveLoaded();
  void RepairWhatWasLoaded();
  void UpgradeToNewestVersion();
  void UpdateAutoSave();

  std::unique_ptr<SaveLoadManager> saveLoadManager_;
  CallBuffer<bool> saveBuffering_{[this] { return SaveToStorage(); }};
  Engine::DateTime nextSaveDate_;  // by the device's clock
  bool autoSave_ = true;
  bool mustKeepFile_ = false;  // it could be neither read nor copied

  // The server's clock
  void RunServerClock(bool isLoggedIn);
  void TakeServerTime(Engine::DateTime time);

  double secondsToNextServerTime_ = 0;
  bool fetchedServerTime_ = false;

  // Experience
  void ApplyLevelUpUpgrade();
  void LogExperience() const;

  int currentLevel_ = 0;
  int maxLevel_ = 0;
  int nextLevelXP_ = 0;

  // Backpack, stash and currencies
  void InitializeInventories();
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
  Items PutInto(const InventoryPointer& inventory, const Item& item);
  bool StoreTogether(Items items, bool forceInbox);
  Items GainCurrency(const Item& item);
  bool SpendCurrency(const UsableItemInstance& item);  // false when the player has never had any

  bool isBackpackInitialized_ = false;
  bool isStashInitialized_ = false;

  // Weapons and gear
  using LocalStep = bool (PlayerProfileComponent::*)(Item);
  Engine::Task<bool> Synchronize(ItemSlotAction action, Item item, LocalStep localStep);
  void ApplyItemEquipAction(const Item& item, bool equip);
  void ApplyItemDropOrDestroyAction(const Item& item, int quantity);

  // Crafting and research
  ResponseStatus ValidatePrice(const CraftableItemData& item, bool instant) const;  // its recipe, or its instant cost
  void ChargePrice(const CraftableItemData& item, bool instant);
  void ChargeCraft(const UsableItemData& item, bool instant, bool craftFromBackpackOnly);

  // The world map
  void SetTellsOfBrokenItems(EncounterInstance& encounter, bool tells);
  void ReportFrameRate();
  void CompleteAndTrack(EncounterInstance& encounter, bool success, Engine::DateTime time);
  Engine::Task<bool> EnterEncounter(Encounter encounter, EncounterStart start);
  Engine::Task<> HostEncounter(Encounter encounter);
  Engine::Task<bool> JoinEncounter(Encounter encounter);
  void TrackStartOf(const EncounterInstance& encounter, bool joining) const;
  void WhenNextSceneIsLoaded(std::function<void()> callback);
  void PlayerManager_VisitPlayerBase(std::shared_ptr<PublicPlayerData> data);
  Engine::Task<> GoHome(bool success, bool loadLevel);
  Engine::Task<> LeaveByBorder(TypeOfScreen typeOfScreen);
  Engine::Task<> LoadMapView(bool force);

  Encounter currentEncounter_;
  bool isStartingEncounter_ = false;
  std::string targetPlayerBase_;  // whose public data is waited for
};

// The profile of the game; none before there is one.
PlayerProfileComponent* FindProfile();
PlayerProfileComponent& Profile();  // for code that only runs once there is one

}  // namespace Game
