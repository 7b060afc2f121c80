#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/events/scene_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/profile/quest_book/tutorial_skipper.h"

namespace Game {

class ILootableItem;
class PriorityTask;
struct EventTier;
struct LiveEvent;
struct QuestNode;
struct QuestPool;

// Runs the quests of the profile's book: it sorts them into pending, started and completed ones, feeds their
// requirements, and gives each started one its graph, on an object below its own. See docs/quests.md.
//
// Whatever moves a quest raises events that come back here, so all walks go over copies.
class QuestManager final : public Engine::Component,
                           public ITutorialSkipper,
                           public Event::IQuestEventHandler,
                           public Event::IPlayerProfileEventHandler,
                           public Event::IPlayerInventoryEventHandler,
                           public Event::IEncounterEventHandler,
                           public Event::IBuildingEventHandler,
                           public Event::ISceneEventHandler {
 public:
  using QuestList = std::vector<Quest>;
  using Node = std::shared_ptr<QuestNode>;
  using NodeMap = Engine::OrderedMap<std::string, Node>;

  static constexpr char FTUE_QUEST_ID[] = "OnboardingStartLevel";  // the encounter of the first level

  // The book and its three sets: quest_manager.cpp
  bool IsInitialized() const { return isInitialized_; }
  void PrepareQuests();

  Quest GetQuest(const std::string& questID) const;  // of any set
  Quest GetStartedQuest(const std::string& questID) const;
  Quest GetPendingQuest(const std::string& questID) const;
  Quest GetCompletedQuest(const std::string& questID) const;
  bool IsQuestStarted(const std::string& questID) const { return started_.Contains(questID); }
  bool IsQuestPending(const std::string& questID) const { return pending_.Contains(questID); }
  bool IsQuestCompleted(const std::string& questID) const { return completed_.Contains(questID); }
  QuestList GetStartedQuest() const;
  QuestList GetPendingQuest() const;
  QuestList GetCompletedQuest() const;
  const NodeMap& Debug_GetStartedQuest() const { return started_; }
  const NodeMap& Debug_GetPendingQuest() const { return pending_; }
  const NodeMap& Debug_GetCompletedQuest() const { return completed_; }
  bool IsQuestObjectiveCompleted(const std::string& questID, const std::string& uniqueObjectiveTaskID) const;

  // The book as the player sees it: the most important first, then the furthest. Without categories, all of it.
  QuestList GetQuests(std::span<const EQuestCategory> categories) const;
  QuestList Quests() const { return GetQuests({}); }
  // What chests add for quests, with the chance in percent and the quantity. No objective asks for any.
  Engine::OrderedMap<ILootableItem*, std::vector<int>> GetQuestItemsNeeded() const { return {}; }

  // Only force resets a quest that waits for its claim, unless its row claims by itself.
  Engine::Task<Quest> ResetQuest(Quest quest, bool force);
  void Reset();  // all of them; PrepareQuests begins anew

  // Graphs: quest_manager_graphs.cpp
  bool IsReady() const { return isReady_; }  // they may run, and the checks count down
  void StartQuestFSM();
  void StartQuestWithFSM();
  void StopAllFSM(bool destroy);
  Engine::Task<> StartAllFSM(bool force);  // the UI takes no touches for a second
  void StartQuest(const std::string& questID, bool startFSM);
  void ForceStartQuest(const std::string& questID);  // for testers
  void QuestReadyToComplete(const std::string& questID);
  void CompletedQuest(std::string questID);  // the last node of its graph says so

  // Requirements, the first-time line and tracking: quest_manager_progress.cpp
  Quest UserTrackedQuest;
  Quest FirstAutoTrackedQuest() const { return firstAutoTrackedQuest_; }  // none while the player tracks one
  void UpdateTrackedQuests();
  bool IsSought(const Engine::GameObject& object) const;  // by the tracked quest
  void UpdateQuest(EObjectiveType requirementType, const std::string& id, int valueInt);
  void CheckForQuestRequirement();  // and starts what has become available
  bool IsFTUECompleted() const;
  bool IsOnboardingCompleted() const;
  bool IsFTUEOnboardingCompleted() const { return IsFTUECompleted() && IsOnboardingCompleted(); }
  void SkipFTUEOnboarding() override;

  // Timers and pools: quest_manager_schedule.cpp
  Engine::Task<> CheckForQuestCooldown();
  Engine::Task<> CheckForQuestExpire();
  Engine::Task<> CheckForDailyPool(bool force);
  Engine::Task<> CheckForWeeklyPool(bool force);
  void CheckForDailyRepeatable();
  void Debug_ResetDailyQuests();
  void Debug_ResetWeeklyQuests();

 private:
  // The book and its three sets
  void OnStarted() override;
  void LoadingQuestsTask_TaskReady(PriorityTask& task);
  void Initialize();
  void ClearLegacyQuest();
  void InitializeQuest(Quest quest);
  void InitAddPendingQuest(Quest quest);
  void InitAddStartedQuest(Quest quest);
  bool ResetIfOutdated(const Quest& quest);
  void ResetByForce(const Quest& quest);
  Node FindNode(const std::string& questID) const;
  void Forget(const std::string& questID);

  NodeMap started_;    // whose graph runs, or may run
  NodeMap pending_;    // a quest of a pool is in both until it gets its graph
  NodeMap completed_;  // or failed, and never coming back
  bool isInitialized_ = false;

  // Graphs
  void OnPaused(bool paused) override;
  void SceneEventHandler_OnSceneLoaded(std::string sceneName) override;
  Engine::Task<> LoadGraph(Node node);
  Engine::Task<> CloseRound(Node node);

  bool isReady_ = false;

  // Requirements, the first-time line and tracking
  void UpdateFTUE();
  void UpdateOnboarding();
  bool HasOpenQuest(EQuestCategory category) const;
  void QuestEventHandler_OnQuestCompleted(Quest quest) override;
  void QuestEventHandler_OnQuestAdvance(Quest quest) override;
  void QuestEventHandler_OnQuestTracked(Quest) override { UpdateTrackedQuests(); }
  void PlayerProfileEventHandler_OnPlayerLevelChanged(int level) override;
  void PlayerInventoryEventHandler_OnCraftItem(Item item) override;
  void PlayerInventoryEventHandler_OnUpgradeItem(Item item) override;
  void PlayerInventoryEventHandler_OnCollectResources(const ResourceList& resources) override;
  void EncounterEventHandler_OnSpawnEncounter(std::string encounterID, Quest) override;
  void EncounterEventHandler_OnEncounterStarted(std::string encounterID, Encounter) override;
  void EncounterEventHandler_OnEncounterCompleted(Encounter encounter) override;
  void BuildingEventHandler_OnConstructBuilding(Building building) override;
  void BuildingEventHandler_OnUpgradeBuilding(Building building) override;
  void BuildingEventHandler_OnRevealBuilding(Building building) override;

  Quest firstAutoTrackedQuest_;

  // Timers and pools
  static constexpr float checkQuestsInterval = 5;  // seconds
  void OnFrame() override;
  void PrepareWorldTask_TaskReady(PriorityTask&) { checkQuestTime_ = checkQuestsInterval; }
  void InitializeDailyPool();
  void InitializeWeeklyPool();
  void InitializePool(const QuestPool& pool);
  Engine::Task<> CheckForPool(const QuestPool* pool, bool force);
  QuestList CreatePool(const QuestPool& pool);
  QuestList InitializeBasicRepeatable();

  float checkQuestTime_ = 0;

  // Live events: quest_manager_events.cpp
  void NetManager_OnEventsFetched();
  Engine::Task<> FollowEvents(std::vector<std::shared_ptr<LiveEvent>> events);
  Engine::Task<> FollowTier(const LiveEvent* event, const EventTier* tier);
};

QuestManager* FindQuests();
QuestManager& Quests();

}  // namespace Game
