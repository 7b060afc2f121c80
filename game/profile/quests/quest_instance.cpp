/*
 * Holds one quest's requirements, objectives, cooldown and rewards, and ties them to its data row.
 * Create() and InstanceLoaded() both end in Initialize(), which copies the row's identity, brings
 * the requirements into line with it and checks where the quest stands. After that, events reach
 * it by two ways: UpdateRequirementQuest() feeds the requirements, and each followed objective
 * reports to OnObjectiveUpdated(). Both lead to a new check of the quest's state. The instance
 * must be owned by a std::shared_ptr, because its events pass shared_from_this().
 */
#include "game/profile/quests/quest_instance.h"

#include <algorithm>
#include <ranges>

#include "engine/base/find.h"
#include "engine/reflect/description.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/data/cells/value_cells.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/tables/quest_tables.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_tables.h"
#include "game/items/timer_manager.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_live_event_instance.h"
#include "game/profile/quests/requirement_instance.h"

namespace Game {

static const Engine::Described<QuestInstance> questInstanceClass("Game.QuestInstance");

void QuestInstance::Describe(Engine::ClassDescription<QuestInstance>& about) {
  about.Base<RemoteDataInstanceBase>();
  about.Field<&QuestInstance::isTracked_>("isTracked").Saved();
  about.Field<&QuestInstance::requirements_>("requirements").Saved();
  about.Field<&QuestInstance::objectives_>("objectives").Saved();
  about.Field<&QuestInstance::State>("State").Saved();
  about.Field<&QuestInstance::Category>("Category").Saved();
  about.Field<&QuestInstance::SubCategory>("SubCategory").Saved();
  about.Field<&QuestInstance::CompletedOn>("CompletedOn").Saved();
  about.Field<&QuestInstance::QuestID>("QuestID").Saved();
  about.Field<&QuestInstance::CooldownTimer>("CooldownTimer").Saved();
  about.Field<&QuestInstance::ExpireTimer>("ExpireTimer").Saved();
  about.Field<&QuestInstance::EncounterID>("EncounterID").Saved();
  about.Field<&QuestInstance::Version>("Version").Saved();
  about.Field<&QuestInstance::RewardOverride>("RewardOverride").Saved();
}

Quest QuestInstance::Create(QuestData& data) {
  const Quest quest = data.Category() == EQuestCategory::Event ? std::make_shared<QuestLiveEventInstance>()
                                                               : std::make_shared<QuestInstance>();
  // The version is written here and not in Initialize(), which also runs after a load: a loaded
  // quest keeps the version it was saved with.
  quest->Version = data.Version();
  quest->Initialize(&data);
  return quest;
}

OverridableData* QuestInstance::GetData(const MetaDataManagerComponent& metaData) const {
  return metaData.Quests.GetQuestData(QuestID);
}

// The claim of a round that is over would hide what the present one asks for.
void QuestInstance::DropOldClaim() {
  // In these two states the claim belongs to the present round and has to stay.
  if (IsReadyToClaim() || IsReadyToComplete()) return;
  std::erase_if(objectives_, [](const auto& objective) {
    return objective->ObjectiveType == EObjectiveType::ClaimReward && !objective->IsCompleted();
  });
}

void QuestInstance::InstanceLoaded(MetaDataManagerComponent& metaData) {
  // Empty entries go first, because the steps below dereference every one that is left.
  std::erase(requirements_, nullptr);
  std::erase(objectives_, nullptr);
  DropOldClaim();
  // Subscriptions aren't part of the saved fields, so each loaded objective is followed anew.
  // Without this its progress would never reach the quest.
  for (const auto& objective : objectives_) Follow(*objective);
  RemoteDataInstance::InstanceLoaded(metaData);
  Initialize(nullptr);
}

void QuestInstance::Initialize(QuestData* data) {
  // A row that is already assigned wins over the argument. If none is found either, the quest
  // keeps its saved fields and nothing else is set up.
  if (IsInvalid()) AssignData(data ? data : MetaData().Quests.GetQuestData(QuestID));
  if (IsInvalid()) return;
  QuestID = Data()->ID();
  Category = Data()->Category();
  SubCategory = Data()->SubCategory();
  // This has to come before the cooldown is looked at: a QuestTimerElapsed requirement writes its
  // duration into the row, and HasCooldown() reads it from there.
  LoadQuestRequirement();
  if (!CooldownTimer && HasCooldown()) {
    // With a cooldown of 3600 seconds, a row with CooldownAtStart gets a timer of 3600, any other
    // a timer of 0. A timer that was loaded is left running.
    const int seconds = Data()->CooldownAtStart() ? Data()->CooldownTimer().Value : 0;
    CooldownTimer = TimerManager::CreateTimer(TimerType::QuestCooldown, seconds);
  }
}

std::shared_ptr<RequirementInstance> QuestInstance::Requirement() const {
  return requirements_.empty() ? nullptr : requirements_.front();
}

void QuestInstance::InitalizeRequirements() {
  // Requirements that have lost their row go, those with a row keep their progress, and only
  // missing ones are added. So this can run again on a loaded quest without doubling anything.
  std::erase_if(requirements_, [](const auto& requirement) { return requirement->IsInvalid(); });
  for (RequirementData* row : FromData(&QuestData::RequirementData)) {
    // This stands before the check for duplicates, so the cooldown is also taken when the
    // requirement itself was loaded.
    if (row->RequirementType() == EObjectiveType::QuestTimerElapsed) TakeCooldownFrom(*row);
    if (std::ranges::count(requirements_, row->ID(), &RequirementInstance::DataID) > 0) continue;
    requirements_.push_back(std::make_shared<RequirementInstance>(
        QuestID, row, MetaData().Quests.GetRequirementType(row->RequirementType())));
  }
}

// The rows themselves change, so the text is read once a run.
void QuestInstance::TakeCooldownFrom(RequirementData& requirement) {
  if (!requirement.ValueString().empty()) {
    requirement.SetValueInt(StringToTimerDurationConverter::ConvertDurationToSec(requirement.ValueString()));
  }
  requirement.SetValueString("");
  // This runs even when the text is gone already: a text worth 3600 seconds leaves 3600 in
  // ValueInt, and later calls pass on that number.
  Data()->SetCooldownTimer(requirement.ValueInt());
}

bool QuestInstance::LoadQuestRequirement() {
  InitalizeRequirements();
  return CheckQuestProgress();
}

void QuestInstance::UpdateRequirementQuest(EObjectiveType requirementType, std::string_view currentEncounterID,
                                           std::string_view id, int valueInt, bool canComplete) {
  for (const auto& requirement : requirements_) {
    // IsInvalid() is asked first, since a requirement without a row has no type to compare.
    if (requirement->IsInvalid() || requirement->Data()->RequirementType() != requirementType) continue;
    requirement->UpdateRequirement(id, currentEncounterID, valueInt, canComplete);
  }
  // Asked once after the loop, so that every requirement that matches the event has counted before
  // the quest decides.
  ReadyToStart(/*force=*/false);
}

bool QuestInstance::AreRequirementsFufilled() const {
  // A quest without requirements passes, as all_of is true for an empty list. A requirement
  // without its row passes only if it is completed.
  return std::ranges::all_of(requirements_, [](const auto& requirement) {
    return requirement->IsCompleted() || (requirement->Data() && requirement->Data()->Optional());
  });
}

std::shared_ptr<ObjectiveInstance> QuestInstance::Objective() const {
  // A single objective is returned even if it is hidden or not started. Among several, the first
  // that is visible and started wins, then the last visible one. With a completed visible one, a
  // started hidden one and a waiting visible one, that is the third. Callers must expect null when
  // all of several are hidden, or there are none.
  if (objectives_.size() == 1) return objectives_.front();
  for (const auto& objective : objectives_) {
    if (objective->IsVisible && objective->IsStarted()) return objective;
  }
  return GetLastVisibleObjective();
}

std::shared_ptr<ObjectiveInstance> QuestInstance::GetLastVisibleObjective() const {
  for (auto objective = objectives_.rbegin(); objective != objectives_.rend(); ++objective) {
    if ((*objective)->IsVisible) return *objective;
  }
  return nullptr;
}

std::shared_ptr<ObjectiveInstance> QuestInstance::GetObjective(std::string_view objectiveID) const {
  return Engine::FirstOrNone(objectives_, objectiveID, &ObjectiveInstance::ObjectiveID);
}

void QuestInstance::AddObjective(std::shared_ptr<ObjectiveInstance> objective) {
  // Followed before anybody is told, so an update that a listener causes isn't missed.
  Follow(*objective);
  objectives_.push_back(std::move(objective));
  TellAdvance();
}

// The pointer is taken by value on purpose: a reference to an element of objectives_ would change
// under std::erase while it moves the others.
void QuestInstance::RemoveObjective(std::shared_ptr<ObjectiveInstance> objective) {
  std::erase(objectives_, objective);
}

void QuestInstance::ForceRequiredObjectives() {
  // The loop runs over a copy, because each completion reports back to the quest, which may change
  // objectives_ meanwhile. The copy also keeps the objectives alive.
  for (const auto& objective : ObjectiveList(objectives_)) {
    if (!objective->IsOptional) objective->DebugForceComplete();
  }
}

void QuestInstance::Follow(ObjectiveInstance& objective) {
  objective.onObjectiveUpdated.Subscribe<&QuestInstance::OnObjectiveUpdated>(*this);
}

void QuestInstance::OnObjectiveUpdated(std::shared_ptr<ObjectiveInstance> objective) {
  // Moving on can make the book's owner let go of this quest while the method still runs.
  const auto self = shared_from_this();
  if (!CheckQuestProgress()) TellAdvance();
  // Raised last, so its listeners find the quest after its own check.
  Event::QuestEventDispatcher::RaiseQuestObjectiveProgress(objective);
}

bool QuestInstance::HasAFailedObjective() const {
  return std::ranges::any_of(objectives_,
                             [](const auto& objective) { return objective->IsFailed() && !objective->IsOptional; });
}

bool QuestInstance::AreObjectivesCompleted() const {
  // The check for an empty list is needed, as all_of would call it completed. If all objectives
  // are optional, the answer is true even with none of them done.
  return !objectives_.empty() && std::ranges::all_of(objectives_, [](const auto& objective) {
    return objective->IsCompleted() || objective->IsOptional;
  });
}

// Adds up one number of every objective, given as a member or a method; std::invoke takes both,
// and a virtual method still reaches the subclass. The sum is a double, so many large counts can't
// overflow an int on the way.
template <class Amount>
static int SumOver(const ObjectiveList& objectives, Amount amount) {
  double sum = 0;
  for (const auto& objective : objectives) sum += std::invoke(amount, objective);
  return Engine::ToInteger(sum);
}

QuestProgress QuestInstance::Progress() const {
  const int required = SumOver(objectives_, &ObjectiveInstance::AmountRequired);
  // The default of 0 out of 1 keeps Required above 0, as the comparison of fractions demands.
  // Otherwise optional and hidden objectives count too: 2 of 3 and 1 of 1 give 3 of 4.
  if (required <= 0) return {};
  return {SumOver(objectives_, &ObjectiveInstance::ProgressCount), required};
}

bool QuestInstance::IsProgressionStarted() const {
  return SumOver(objectives_, &ObjectiveInstance::ProgressCount) > 0;
}

bool QuestInstance::IsInCooldown() const {
  // Measured by the server's time. A quest without a timer is never in cooldown.
  return CooldownTimer && !CooldownTimer->IsElapsed(PlayerFacts().GetServerTime());
}

std::string QuestInstance::GetRewards() const {
  return RewardOverride.empty() ? FromData(&QuestData::RewardOnComplete) : RewardOverride;
}

std::shared_ptr<LootTableGroup> QuestInstance::LoadRewards() const {
  // An empty group stands in for missing rewards, so the callers can use the pointer unchecked.
  return HasRewards() ? MetaData().Loot.LoadTable(GetRewards()) : std::make_shared<LootTableGroup>();
}

LootList QuestInstance::GetRewards(int level, std::shared_ptr<LootTableGroup>& group) const {
  // The group is handed out as well, so the caller has the tables that the loot was drawn from.
  group = LoadRewards();
  return HasRewards() ? group->GetRewards(level, -1) : LootList();
}

RewardPreview QuestInstance::GetPreviewRewards(int level, std::shared_ptr<LootTableGroup>& group) const {
  group = LoadRewards();
  return group->GetPreviewRewards(level);
}

void QuestInstance::SetIsVisible(bool visible) {
  if (visible == isVisible_) return;
  // The listeners run before the value is written, so the quest must outlive whatever they
  // release.
  const auto self = shared_from_this();
  Event::QuestEventDispatcher::RaiseQuestVisibilityChanged(self);
  isVisible_ = visible;
}

void QuestInstance::SetIsTracked(bool tracked) {
  // Unlike the visibility, this is written before the event, and the event is raised even when the
  // value stays the same.
  isTracked_ = tracked;
  Event::QuestEventDispatcher::RaiseQuestTracked(shared_from_this());
}

std::string ToText(const QuestInstance& quest) {
  return Engine::Format("[QuestID={0}, IsCompleted={1}, IsReadyToComplete={2}, IsReadyToStart={3}, IsFailed={4}]",
                        quest.QuestID, quest.IsCompleted(), quest.IsReadyToComplete(), quest.IsReadyToStart(),
                        quest.IsFailed());
}

}  // namespace Game
