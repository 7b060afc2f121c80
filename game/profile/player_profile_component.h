#pragma once

#include <span>

#include "engine/online/backend/records.h"
#include "game/core/async/call_buffer.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/profile/map/encounter_start.h"
#include "game/profile/map/map_enumerations.h"
#include "game/profile/profile_work.h"
#include "game/profile/quests/complete_quest_response.h"

namespace Game {

class EncounterData;
class FactionData;
class FakePlayerInstance;
class IInventoryItem;
class PriorityTask;
class QuestData;
class SaveLoadManager;

// The player: his life cycle and save, his quests and shops, and his way through the world. What he owns, and what he
// has done with it, stands in the classes below this one; docs/profile.md lists them. Each section has its files
// player_profile_….cpp in the folder that its title names.
class PlayerProfileComponent : public ProfileWork,
                               public Event::IBuildingEventHandler,
                               public Event::IHomeWorldEventHandler,
                               public Event::IEncounterEventHandler {
 public:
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

  void InitProfile();
  void ResetProfile();               // keeps the faction, the quests, the experience and what the shop remembers
  static void ResetAllCurrencies();  // these two on the backend only
  static void ResetStatistics();

  // Saving: save/
  int AutoSaveInterval = 180;  // seconds
  bool ProfileChanged = true;
  bool Debug_DisableAllSaving = false;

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

  // Quests: quest_book/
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
  void OnPaused(bool paused) override;
  void LoadingProfileTask_TaskReady(PriorityTask& task);
  void FindPlaceInTheWorld();
  void BuildingEventHandler_OnUpgradeBuilding(std::shared_ptr<HomebaseItemInstance> building) override;
  void BuildingEventHandler_OnRevealBuilding(std::shared_ptr<HomebaseItemInstance> building) override;
  void HomeWorldEventHandler_OnEnterHomebase() override;
  void HomeWorldEventHandler_OnEnterWorldMap() override;
  void EncounterEventHandler_OnEncounterStarted(std::string id, std::shared_ptr<EncounterInstance>) override;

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
