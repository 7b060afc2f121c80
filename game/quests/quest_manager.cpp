/*
 * Sorts the quests of the profile's book by state into three maps of nodes and looks them up
 * there. A loading task leads, once the clock is in step with the server, to PrepareQuests, which
 * fills the book from the table rows, and on to Initialize, which sorts it. InitializeQuest picks
 * the map; ResetQuest takes a quest out of all maps and, unless it erases it, sends it through
 * InitializeQuest again. The two call each other, as an outdated quest is reset on its way in.
 */
#include "game/quests/quest_manager.h"

#include <algorithm>
#include <limits>

#include "engine/base/scope_exit.h"
#include "game/core/async/more_async.h"
#include "game/core/services.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/quest_tables.h"
#include "game/loading/known_tasks.h"
#include "game/loading/task_manager_component.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/profile/clock/player_clock.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/save/player_save.h"
#include "game/quests/quest_node.h"

namespace Game {

QuestManager* FindQuests() {
  return GlobalService<QuestManager>();
}

QuestManager& Quests() {
  return Existing(FindQuests());
}

// Quest events are left out here: Initialize registers for them at its end. The listeners go in
// before the loading task, so that they are in place when it gets ready.
void QuestManager::OnStarted() {
  Event::PlayerProfileEventDispatcher::Register(*this);
  Event::PlayerInventoryEventDispatcher::Register(*this);
  Event::EncounterEventDispatcher::Register(*this);
  Event::BuildingEventDispatcher::Register(*this);
  Event::SceneEventDispatcher::Register(*this);
  auto* tasks = FindTasks();
  if (!tasks) return;
  tasks->RegisterTaskListener<LoadingQuestsTask, &QuestManager::LoadingQuestsTask_TaskReady>(*this);
  tasks->RegisterTaskListener<PrepareWorldTask, &QuestManager::PrepareWorldTask_TaskReady>(*this);
  tasks->RegisterPriorityTask(std::make_shared<LoadingQuestsTask>());
}

// Cooldowns and pools begin by the server's clock.
void QuestManager::LoadingQuestsTask_TaskReady(PriorityTask&) {
  if (Profile().Clock.IsTimerSyncWithServer) return PrepareQuests();
  Profile().Clock.onServerTimeUpdated.Subscribe<&QuestManager::PrepareQuests>(*this);
}

void QuestManager::PrepareQuests() {
  Profile().Clock.onServerTimeUpdated.Unsubscribe<&QuestManager::PrepareQuests>(*this);
  for (QuestData* row : MetaData().Quests.GetGrimoire()) Profile().Quests.CreateGrimoire(*row);
  Initialize();
}

void QuestManager::Initialize() {
  {
    Profile().Save.BeginSaveBuffering();
    const Engine::ScopeExit saveAgain([] { Profile().Save.EndSaveBuffering(); });
    ClearLegacyQuest();
    for (const Quest& quest : QuestList(Profile().Quests.Grimoire)) {
      // Quests of events enter pending_ in FollowTier, once their events are fetched.
      if (!quest->IsEvent()) InitializeQuest(quest);
    }
    InitializeDailyPool();
    InitializeBasicRepeatable();
    InitializeWeeklyPool();
    // Needs the sorted maps: a category without pending or started quests is taken as finished, so
    // on empty maps this and UpdateOnboarding would raise their flags at once.
    UpdateFTUE();
    UpdateOnboarding();
    UpdateTrackedQuests();
  }
  if (auto* net = FindNet()) {
    net->LiveContent.OnEventsFetched.Subscribe<&QuestManager::NetManager_OnEventsFetched>(*this);
  }
  // Comes last, so that events raised by the sorting don't reach handlers that walk half-filled
  // maps.
  Event::QuestEventDispatcher::Register(*this);
  isInitialized_ = true;
}

void QuestManager::ClearLegacyQuest() {
  for (const Quest& quest : QuestList(Profile().Quests.Grimoire)) {
    // Invalid quests of events stay for now; FollowEvents erases those that are still invalid
    // after it has followed the tiers.
    if (!quest->IsInvalid() || quest->IsEvent()) continue;
    std::erase(Profile().Quests.Grimoire, quest);
    Profile().Places.RemoveEncounter(quest->EncounterID);
  }
}

// The first branch that fits decides. A completed quest that is repeatable passes the first one
// and, if neither active nor ready with AutoStart, belongs in pending_. On a second call an active
// quest in started_ keeps its node unless it is FTUE, while a pending one that can't repeat is
// reset.
void QuestManager::InitializeQuest(Quest quest) {
  const std::string& id = quest->QuestID;
  if ((quest->IsCompleted() || quest->IsFailed()) && !quest->IsRepeatable()) {
    completed_.Set(id, std::make_shared<QuestNode>(quest));
  } else if (quest->IsActive()) {
    if (!IsQuestStarted(id)) return InitAddStartedQuest(quest);
    if (quest->IsFTUE()) ResetByForce(quest);
  } else if (!quest->IsRepeatable()) {
    IsQuestPending(id) ? ResetByForce(quest) : InitAddPendingQuest(quest);
  } else if (quest->IsReadyToStart() && quest->Data() && quest->Data()->AutoStart()) {
    if (!IsQuestStarted(id)) InitAddStartedQuest(quest);
  } else if (!IsQuestPending(id)) {
    InitAddPendingQuest(quest);
  }
}

void QuestManager::InitAddPendingQuest(Quest quest) {
  // A reset has already sorted the quest through InitializeQuest; setting a node here as well
  // would replace the one just made.
  if (!ResetIfOutdated(quest)) pending_.Set(quest->QuestID, std::make_shared<QuestNode>(quest));
}

void QuestManager::InitAddStartedQuest(Quest quest) {
  if (ResetIfOutdated(quest)) return;
  pending_.Remove(quest->QuestID);
  started_.Set(quest->QuestID, std::make_shared<QuestNode>(quest));
}

bool QuestManager::ResetIfOutdated(const Quest& quest) {
  // Version 2 against a row at 3 is outdated; an equal or higher one is not, nor is a quest
  // without a row.
  const bool isOutdated = quest->Data() && quest->Version < quest->Data()->Version();
  if (isOutdated) ResetByForce(quest);
  return isOutdated;
}

// Such a reset claims nothing, and so is done when the call returns.
void QuestManager::ResetByForce(const Quest& quest) {
  MoreAsync::FireAndForgetTask(ResetQuest(quest, /*force=*/true));
}

Engine::Task<Quest> QuestManager::ResetQuest(Quest quest, bool force) {
  const bool isCurrent = quest->Data() && quest->Version == quest->Data()->Version();
  // Only a quest at its row's version is owed a reward. Unforced and without auto-claim it stays
  // in its map untouched; by force no claim is made.
  const bool owesReward = isCurrent && !force && quest->IsReadyToClaim();
  if (owesReward && !quest->IsAutoClaimOnTimerExpire()) co_return quest;

  const std::string encounterID = quest->EncounterID;  // a claim makes it forget that
  // Comes before the claim, which may suspend: a node found for this ID afterwards is then a newer
  // one, and this reset leaves it alone.
  Forget(quest->QuestID);
  if (owesReward) {
    co_await Profile().Quests.CompleteQuestTask(Profile().CancellationToken(), quest, /*forceInbox=*/true);
  }
  const bool isDone = isCurrent && !force && quest->IsReadyToComplete();
  if (isDone) quest->CompleteQuest(quest->CompletedOn, /*autoComplete=*/true);  // in place of its graph
  if (FindNode(quest->QuestID)) co_return quest;  // another check has reset it during the claim
  Profile().Places.RemoveEncounter(encounterID);
  if (force || !quest->RemoveFromDataOnTimerExpire()) {
    quest->Reset();
    InitializeQuest(quest);
  } else {
    std::erase(Profile().Quests.Grimoire, quest);
    Profile().MarkProfileAsChanged();
  }
  co_return quest;
}

void QuestManager::Forget(const std::string& questID) {
  // Fetched before the removal, since the maps may hold the last share of the node and
  // DestroyOwner still needs it.
  const Node node = FindNode(questID);
  for (NodeMap* set : {&completed_, &pending_, &started_}) set->Remove(questID);
  if (node) node->DestroyOwner();
}

void QuestManager::Reset() {
  Event::QuestEventDispatcher::Unregister(*this);
  isInitialized_ = false;
  // Lowered here because UpdateFTUE and UpdateOnboarding only raise them.
  Profile().Quests.IsFTUECompleted = Profile().Quests.IsOnboardingCompleted = false;
  if (auto* net = FindNet()) {
    net->LiveContent.OnEventsFetched.Unsubscribe<&QuestManager::NetManager_OnEventsFetched>(*this);
  }
  for (NodeMap* set : {&started_, &pending_, &completed_}) {
    for (const auto& [id, node] : NodeMap(*set)) ResetByForce(node->QuestInstance);
  }
  for (NodeMap* set : {&started_, &pending_, &completed_}) set->Clear();  // the resets have sorted them in again
}

QuestManager::Node QuestManager::FindNode(const std::string& questID) const {
  // A quest held by both started_ and pending_ is answered from started_.
  for (const NodeMap* set : {&started_, &pending_, &completed_}) {
    if (const Node* node = set->Find(questID)) return *node;
  }
  return nullptr;
}

static Quest QuestOfNode(const QuestManager::Node& node) {
  return node ? node->QuestInstance : nullptr;
}

static QuestManager::QuestList QuestsOfSet(const QuestManager::NodeMap& set) {
  QuestManager::QuestList quests;
  for (const auto& [id, node] : set) quests.push_back(node->QuestInstance);
  return quests;
}

Quest QuestManager::GetQuest(const std::string& questID) const {
  return QuestOfNode(FindNode(questID));
}
Quest QuestManager::GetStartedQuest(const std::string& questID) const {
  return QuestOfNode(started_.ValueOr(questID, nullptr));
}
Quest QuestManager::GetPendingQuest(const std::string& questID) const {
  return QuestOfNode(pending_.ValueOr(questID, nullptr));
}
Quest QuestManager::GetCompletedQuest(const std::string& questID) const {
  return QuestOfNode(completed_.ValueOr(questID, nullptr));
}
QuestManager::QuestList QuestManager::GetStartedQuest() const {
  return QuestsOfSet(started_);
}
QuestManager::QuestList QuestManager::GetPendingQuest() const {
  return QuestsOfSet(pending_);
}
QuestManager::QuestList QuestManager::GetCompletedQuest() const {
  return QuestsOfSet(completed_);
}

bool QuestManager::IsQuestObjectiveCompleted(const std::string& questID,
                                             const std::string& uniqueObjectiveTaskID) const {
  const Quest quest = GetQuest(questID);
  if (!quest || uniqueObjectiveTaskID.empty()) return false;
  const auto objective = quest->GetObjective(uniqueObjectiveTaskID);
  // A completed quest counts for whatever non-empty objective ID is asked, even one it doesn't
  // have. Otherwise the objective has to exist and be completed itself.
  return quest->IsCompleted() || (objective && objective->IsCompleted());
}

QuestManager::QuestList QuestManager::GetQuests(std::span<const EQuestCategory> categories) const {
  QuestList quests = Profile().Quests.Grimoire;
  // A quest without a row passes only when no categories are given; one whose row has a QuestLevel
  // is dropped in either case.
  std::erase_if(quests, [&](const Quest& quest) {
    const QuestData* row = quest->Data();
    if (!row) return !categories.empty();
    return !row->QuestLevel().empty() || (!categories.empty() && std::ranges::count(categories, row->Category()) == 0);
  });
  // Descending by priority, then by progress: 9 comes before 5 however far the latter is, and of
  // two at 5 the further one leads. A quest without a row takes the lowest int as its priority;
  // equals keep the book's order.
  std::ranges::stable_sort(quests, std::greater(), [](const Quest& quest) {
    return std::pair(quest->Data() ? quest->Data()->Priority() : std::numeric_limits<int>::min(), quest->Progress());
  });
  return quests;
}

}  // namespace Game
