/*
 * Turns game events into progress of quests and works out what follows: which pending quests
 * start, whether the first-time line is done and which quest is tracked. The handlers reduce an
 * event to an objective type, an identifier and a number, which UpdateQuest offers to the book.
 * When a quest advances or ends, its own handlers check the pending quests again and choose the
 * tracked one anew.
 */
#include <algorithm>

#include "engine/base/find.h"
#include "game/core/async/more_async.h"
#include "game/core/owned_things.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/usable_item_instance.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/quests/requirement_instance.h"
#include "game/quests/quest_manager.h"
#include "game/quests/quest_node.h"
#include "game/quests/requirement_checks.h"

namespace Game {

void QuestManager::UpdateQuest(EObjectiveType requirementType, const std::string& id, int valueInt) {
  // Offers the news to the whole book, not just to started quests. A completion can lead back in
  // here through QuestEventHandler_OnQuestCompleted, hence the copy.
  for (const Quest& quest : QuestList(Profile().Quests.Grimoire)) {
    quest->UpdateRequirementQuest(requirementType, Profile().Outing.EncounterID(), id, valueInt, /*canComplete=*/true);
  }
}

// Its graph puts the encounter on the map, where the player sees the cooldown run.
static bool OnlyItsEncounterCoolsDown(const QuestInstance& quest) {
  if (!quest.IsUnavailable() || !quest.IsBeingRepeatable() || !quest.HasEncounterToSpawn()) return false;
  // A running timer beside completed requirements passes; beside an open one that is neither
  // optional nor a timer it doesn't. A requirement without a row must be completed.
  return std::ranges::all_of(quest.Requirements(), [](const auto& requirement) {
    const RequirementData* row = requirement->Data();
    return requirement->IsCompleted() ||
           (row && (row->Optional() || row->RequirementType() == EObjectiveType::QuestTimerElapsed));
  });
}

void QuestManager::CheckForQuestRequirement() {
  QuestList toStart;
  for (const Quest& quest : GetPendingQuest()) {
    // The list is a copy, so an earlier check may have moved this quest out of pending_ meanwhile.
    // Quests of events are started by FollowTier.
    if (quest->IsEvent() || !IsQuestPending(quest->QuestID)) continue;
    CheckQuestRequirement(*quest, *this);
    quest->CheckQuestProgress();
    if (quest->IsInProgress() || OnlyItsEncounterCoolsDown(*quest)) toStart.push_back(quest);
  }
  // Starting waits until the walk is over. For an ID that has left both pending_ and started_
  // since, StartQuest does nothing.
  for (const Quest& quest : toStart) StartQuest(quest->QuestID, /*startFSM=*/true);
}

bool QuestManager::IsFTUECompleted() const {
  return Profile().Quests.IsFTUECompleted;
}

bool QuestManager::IsOnboardingCompleted() const {
  return Profile().Quests.IsOnboardingCompleted;
}

bool QuestManager::HasOpenQuest(EQuestCategory category) const {
  const auto isOfCategory = [&](const auto& entry) { return entry.second->QuestInstance->Category == category; };
  return std::ranges::any_of(started_, isOfCategory) || std::ranges::any_of(pending_, isOfCategory);
}

// Never lowers the flag. When a completion is announced, the quest may still be in started_ and
// hold the flag back; CompletedQuest asks again after moving it to completed_.
void QuestManager::UpdateFTUE() {
  if (!HasOpenQuest(EQuestCategory::FTUE)) Profile().Quests.IsFTUECompleted = true;
}

void QuestManager::UpdateOnboarding() {
  if (!HasOpenQuest(EQuestCategory::Onboarding)) Profile().Quests.IsOnboardingCompleted = true;
}

void QuestManager::SkipFTUEOnboarding() {
  // Forgetting comes before the forced completion, so that these quests no longer count as open
  // when the handler below updates the flags.
  for (const Quest& quest : GetStartedQuest()) {
    if (quest->IsFTUE()) Forget(quest->QuestID);
  }
  for (const Quest& quest : GetPendingQuest()) {
    if (quest->IsOnboarding()) Forget(quest->QuestID);
  }
  for (const Quest& quest : QuestList(Profile().Quests.Grimoire)) {
    if (!quest->IsFTUE() && !quest->IsOnboarding()) continue;
    quest->ForceQuestComplete(/*force=*/false);
    QuestEventHandler_OnQuestCompleted(quest);
  }
}

// Gone with its event, failed, or resting until it comes back. Another one follows on its own where it was completed,
// and who has chosen to track none is left alone.
static bool IsTrackedQuestOver() {
  const std::string& id = Profile().Quests.lastTrackedQuestID;
  // The saved ID is matched with DataID, not QuestID. Being unavailable isn't enough to be over: a
  // cooldown must be running too.
  const auto tracked = Engine::FirstOrNone(Profile().Quests.Grimoire, id, &QuestInstance::DataID);
  return !id.empty() && (!tracked || tracked->IsFailed() || (tracked->IsUnavailable() && tracked->IsInCooldown()));
}

void QuestManager::UpdateTrackedQuests() {
  // This is the member, which hides the free function of that name. Its list is sorted, so the
  // first match is the most important one.
  const QuestList quests = Quests();
  const auto firstThat = [&](bool (QuestInstance::*isWanted)() const) -> Quest {
    for (const Quest& quest : quests) {
      const bool hasStepToShow = (quest->IsInProgress() || quest->IsReadyToClaim()) && quest->Objective();
      if (hasStepToShow && std::invoke(isWanted, quest)) return quest;
    }
    return nullptr;
  };
  UserTrackedQuest = firstThat(&QuestInstance::IsTracked);
  firstAutoTrackedQuest_ = UserTrackedQuest ? nullptr : firstThat(&QuestInstance::AutoTracked);
  // TrackQuest can raise OnQuestTracked, which runs this method again and assigns
  // firstAutoTrackedQuest_; the temporary copy keeps the argument from changing under the call.
  if (firstAutoTrackedQuest_ && IsTrackedQuestOver()) Profile().Quests.TrackQuest(Quest(firstAutoTrackedQuest_));
}

bool QuestManager::IsSought(const Engine::GameObject& object) const {
  const Quest& tracked = UserTrackedQuest ? UserTrackedQuest : firstAutoTrackedQuest_;
  return tracked && std::ranges::any_of(tracked->Objectives(), [&](const auto& objective) {
           return objective->ActionTaskObjective && objective->ActionTaskObjective->Seeks(object);
         });
}

void QuestManager::QuestEventHandler_OnQuestCompleted(Quest quest) {
  if (const Node node = started_.ValueOr(quest->QuestID, nullptr); node && quest->IsBeingRepeatable()) {
    // Only begins the closing: CloseRound marks the round as over, then waits for the end of the
    // frame.
    MoreAsync::FireAndForgetTask(CloseRound(node));
  }
  if (!quest->IsFailed()) {
    // Comes before CheckForQuestRequirement, so that a quest waiting for this one can start in the
    // same call.
    UpdateQuest(EObjectiveType::QuestCompleted, quest->QuestID, 0);
    UpdateFTUE();
    UpdateOnboarding();
  }
  UpdateTrackedQuests();
  CheckForQuestRequirement();
  CheckForDailyRepeatable();
  Profile().MarkProfileAsChanged(/*maxInterval=*/-1);
}

void QuestManager::QuestEventHandler_OnQuestAdvance(Quest quest) {
  if (!quest->IsFailed()) CheckForQuestRequirement();
  UpdateTrackedQuests();
  Profile().MarkProfileAsChanged(/*maxInterval=*/-1);
}

void QuestManager::PlayerProfileEventHandler_OnPlayerLevelChanged(int level) {
  UpdateQuest(EObjectiveType::PlayerReachLevel, {}, level);
  if (auto* tracking = FindTracking()) tracking->TrackLevelUp(level);
}

void QuestManager::PlayerInventoryEventHandler_OnCraftItem(Item item) {
  if (item) UpdateQuest(EObjectiveType::CraftItem, item->ID(), 0);
}

void QuestManager::PlayerInventoryEventHandler_OnUpgradeItem(Item item) {
  // Goes by subcategory, with the level the item has now, not the levels gained.
  if (item) UpdateQuest(EObjectiveType::ItemAtLevel, IDOf(item->SubCategory()), item->Level());
}

void QuestManager::PlayerInventoryEventHandler_OnCollectResources(const ResourceList& resources) {
  for (const auto& [resource, amount] : resources) {
    // Of 30 of one resource and -5 of another, only the 30 are reported; a loss takes no progress
    // back.
    if (resource && amount > 0) UpdateQuest(EObjectiveType::ResourceCollected, IDOf(resource->SubCategory()), amount);
  }
}

void QuestManager::EncounterEventHandler_OnSpawnEncounter(std::string encounterID, Quest) {
  UpdateQuest(EObjectiveType::EncounterSpawn, encounterID, 0);
}

void QuestManager::EncounterEventHandler_OnEncounterStarted(std::string encounterID, Encounter) {
  UpdateQuest(EObjectiveType::EncounterStarted, encounterID, 0);
}

void QuestManager::EncounterEventHandler_OnEncounterCompleted(Encounter encounter) {
  // An encounter that ended without completion is reported too, with 0 as its number.
  if (encounter) UpdateQuest(EObjectiveType::EncounterCompleted, encounter->EncounterID(), encounter->IsCompleted());
}

void QuestManager::BuildingEventHandler_OnConstructBuilding(Building building) {
  if (building) UpdateQuest(EObjectiveType::ConstructBuilding, building->ID(), 0);
}

// An upgrade counts as construction under the same ID; the null check is made there.
void QuestManager::BuildingEventHandler_OnUpgradeBuilding(Building building) {
  BuildingEventHandler_OnConstructBuilding(std::move(building));
}

void QuestManager::BuildingEventHandler_OnRevealBuilding(Building building) {
  BuildingEventHandler_OnConstructBuilding(std::move(building));
}

}  // namespace Game
