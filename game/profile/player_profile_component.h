#pragma once

#include <span>

#include "engine/scene/component.h"
#include "game/core/async/call_buffer.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/data/player_facts.h"
#include "game/items/equip_usable_item_event_args.h"
#include "game/items/inventories/storage_limits.h"
#include "game/items/queues/item_work.h"
#include "game/profile/operations/responses.h"
#include "game/profile/save/saved_profile.h"

namespace Engine {
struct Command;
}

namespace Game {

class FactionData;
class FakePlayerInstance;
class IConsumableItem;
class IGearItem;
class IInventoryItem;
class InventoryBase;
class InventoryInstance;
class ItemFactoryManager;
class IWeaponItem;
class PriorityTask;
class SaveLoadManager;
class WeaponInstance;

// Everything that the player owns and has done, and every operation that changes it. What is saved stands in
// SavedProfile; each section below has a file player_profile_….cpp in the folder that its title names.
//
// An operation X comes in four forms. Screens ask ValidateX and await XTask; see docs/profile.md.
class PlayerProfileComponent : public Engine::Component,
                               public SavedProfile,
                               public IPlayerFacts,
                               public IRewardContext,
                               public IItemWork,
                               public Event::IBuildingEventHandler,
                               public Event::IHomeWorldEventHandler,
                               public Event::IEncounterEventHandler {
 public:
  using Item = std::shared_ptr<UsableItemInstance>;
  using Items = std::vector<Item>;
  using Token = Engine::CancellationToken;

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

  // What rewards are drawn with
  int EncounterLevel() const override { return -1; }
  GameRandom& Random() override { return random_; }
  LootCounters& LootTablesGuaranteed() override { return lootTablesGuaranteed_; }
  GachaKinds& Gachas() override { return gachas_; }

  // Quests, rewards and the inbox: quest_book/
  Engine::Event<> OnNewInboxMessage;

  void AddInboxServerMessages(std::shared_ptr<InboxMessageInstance> message);
  void AddInboxInventoryMessages(Item item);

  // The shop and the backend's grants: store/

  // Backpack, stash and currencies: stock/
  std::shared_ptr<InventoryInstance> TransformInventory;
  std::shared_ptr<InventoryInstance> TradeToSell;
  Game::StorageLimits StorageLimits;
  bool UseStashBuilding = true;                                             // without one there is no stash
  Engine::Event<Item, std::shared_ptr<InventoryBase>> onInsertItemInStash;  // with the inventory that it came from
  Engine::Event<Item, std::shared_ptr<InventoryBase>> onBackpackInsertItem;
  Engine::Event<Item> onBackpackDropItem;
  Engine::Event<Item> onBackpackDestroyItem;

  void TryAddItemIntoBackpackAndStash(const LootList&) override {}

  // Weapons and gear: equipment/
  int InitialNumberOfWeaponSlots = 3;
  std::shared_ptr<WeaponInstance> PunchWeapon;
  Engine::Event<std::shared_ptr<IGearItem>> onEquipGear;
  Engine::Event<std::shared_ptr<IGearItem>> onUnequipGear;
  Engine::Event<std::shared_ptr<IWeaponItem>> onEquipWeapon;
  Engine::Event<std::shared_ptr<IWeaponItem>> onUnequipWeapon;
  Engine::Event<std::shared_ptr<IWeaponItem>> onEquipTool;
  Engine::Event<std::shared_ptr<IWeaponItem>> onUnequipTool;
  Engine::Event<std::shared_ptr<IConsumableItem>> onEquipComsumable;
  Engine::Event<std::shared_ptr<IConsumableItem>> onUnequipConsumable;
  Engine::Event<const EquipUsableItemEventArgs&> UsableItemUpdated;

  // Crafting and research: crafting/
  Engine::Event<std::shared_ptr<BlueprintInstance>> ResearchCompleted;

  // Buildings: buildings/
  std::shared_ptr<HomebaseItemInstance> HQ;

  // The world map, its encounters and other players: world/
  List<FakePlayerInstance> NetPlayers;  // that are drawn on the map
  std::vector<std::string> ReceivedInvites;
  std::shared_ptr<EncounterInstance> LastEncounter;  // that was completed
  Engine::Event<> updateMaxHealth;

  const std::string& CurrentSpecificEncounter() const { return currentSpecificEncounter_; }
  void SetCurrentSpecificEncounter(const std::string& id);

 private:
  // Life cycle
  void OnCreated() override;
  void OnStarted() override;
  void OnPhysicsStep() override { UpdateAutoSave(); }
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
  Engine::Ref<ItemFactoryManager> itemFactory_;
  GameRandom random_;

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

  // Experience
  void ApplyLevelUpUpgrade();
  void LogExperience() const;

  int currentLevel_ = 0;
  int maxLevel_ = 0;
  int nextLevelXP_ = 0;

  // Backpack, stash and currencies

  // Weapons and gear

  // Crafting and research

  // Buildings

  // The world map
  std::shared_ptr<EncounterInstance> currentEncounter_;
};

// The profile of the game; none before there is one.
PlayerProfileComponent* FindProfile();
PlayerProfileComponent& Profile();  // for code that only runs once there is one

}  // namespace Game
