/*
 * Keeps the counter and state of one quest step and raises onObjectiveUpdated after they change.
 * StartObjective() opens it, UpdateObjective() counts or fails it, and Complete() is the shared
 * ending that fills the counter. Progress goes through the virtual ProgressCount() and
 * SetProgressCount(), so a subclass can keep its number somewhere other than Count. A
 * std::shared_ptr must own the object before it is started, updated or reset, because raising the
 * event calls shared_from_this(). The localised keywords aren't saved: they are rebuilt after a
 * load and when the language changes.
 */
#include "game/profile/quests/objective_instance.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "game/core/localization/languages.h"
#include "game/core/localization/localization_manager.h"
#include "game/network/tracking/tracking_manager.h"

namespace Game {

static const Engine::Described<ObjectiveInstance> objectiveInstanceClass("Game.ObjectiveInstance");

void ObjectiveInstance::Describe(Engine::ClassDescription<ObjectiveInstance>& about) {
  using Objective = ObjectiveInstance;
  // ActionTaskObjective isn't among the saved fields, so a loaded objective has no task until one
  // is set again. StartObjective() allows for that and sends an empty class name.
  about.SavesOnlyMarked().AfterLoad<&Objective::InstanceDeserialized>();
  about.Field<&Objective::ObjectiveID>("ObjectiveID").Saved();
  about.Field<&Objective::ObjectiveType>("ObjectiveType").Saved();
  about.Field<&Objective::Count>("Count").Saved();
  about.Field<&Objective::AmountRequired>("AmountRequired").Saved();
  about.Field<&Objective::State>("State").Saved();
  about.Field<&Objective::DescriptionID>("DescriptionID").Saved();
  about.Field<&Objective::QuestID>("QuestID").Saved();
  about.Field<&Objective::IsOptional>("IsOptional").Saved();
  about.Field<&Objective::ObjectiveKeyWordID>("ObjectiveKeyWordID").Saved();
  about.Field<&Objective::Redirection>("Redirection").Saved();
  about.Field<&Objective::IsVisible>("IsVisible").Saved();
  about.Field<&Objective::ShowCompleteNotification>("ShowCompleteNotification").Saved();
  about.Field<&Objective::RedirectionButtonTextID>("RedirectionButtonTextID").Saved();
  about.Field<&Objective::Timer>("Timer").Saved();
}

ObjectiveInstance::ObjectiveInstance() {
  Event::LocalizationEventDispatcher::Register(*this);
}

ObjectiveInstance::ObjectiveInstance(const ObjectiveInstanceData& record) : ObjectiveInstance() {
  ObjectiveID = record.ObjectiveID;
  ObjectiveType = record.ObjectiveType;
  QuestID = record.QuestID;
  ActionTaskObjective = record.ActionTaskObjective;
  IsOptional = record.IsOptional;
  Timer = record.Timer;
  Count = record.Count;
  AmountRequired = record.AmountRequired;
  IsVisible = record.IsVisible;
  ShowCompleteNotification = record.ShowCompleteNotification;
  DescriptionID = record.DescriptionID;
  Redirection = record.Redirection;
  RedirectionButtonTextID = record.RedirectionButtonTextID;
  // Empty and repeated keywords are dropped, so the places of the description count the distinct
  // ones: "a", "", "a", "b" becomes "a", "b".
  for (const std::string& keyword : record.ObjectiveKeyWordID) {
    if (!keyword.empty() && std::ranges::count(ObjectiveKeyWordID, keyword) == 0) ObjectiveKeyWordID.push_back(keyword);
  }
  LocalizeKeywords();
}

float ObjectiveInstance::Progress() const {
  // The divisor is at least 1, so a required amount of 0 can't divide by zero. The result isn't
  // capped: 4 of 3 gives 1.33.
  return static_cast<float>(ProgressCount()) / static_cast<float>(std::max(1, AmountRequired));
}

std::string ObjectiveInstance::ProgressText() const {
  return Engine::Format("{0} / {1}", ProgressCount(), AmountRequired);
}

bool ObjectiveInstance::StartObjective(int count) {
  if (State != EObjectiveState::NotStarted) return false;
  const auto self = shared_from_this();  // the update may end the quest, which lets go of its objectives
  // The state must change first, because UpdateObjective() ignores an objective that isn't
  // started. The base class adds the count to what the record brought: 1 there and 1 here make 2.
  State = EObjectiveState::Started;
  UpdateObjective(count, /*success=*/true, /*autoComplete=*/true);
  if (auto* tracking = FindTracking()) {
    tracking->TrackCompleteQuest(QuestID, "started", ActionTaskObjective ? ActionTaskObjective->ClassName() : "",
                                 ObjectiveID);
  }
  return true;
}

void ObjectiveInstance::UpdateObjective(int amount, bool success, bool autoComplete) {
  if (!IsStarted()) return;
  if (success) {
    // The sum is made in double, so adding two large counts can't overflow an int. With 2 of 3
    // counted, an amount of 1 reaches 3 and completes the objective.
    SetProgressCount(Engine::ToInteger(static_cast<double>(ProgressCount()) + amount));
    if (autoComplete && ProgressCount() >= AmountRequired) Complete();
  } else {
    State = EObjectiveState::Failed;
  }
  TellUpdated();
}

void ObjectiveInstance::Complete() {
  SetProgressCount(AmountRequired);
  // Count is what gets saved, and an overriding SetProgressCount() may not write it, so it is set
  // here as well. Telling the listeners is left to the caller.
  Count = AmountRequired;
  State = EObjectiveState::Completed;
}

void ObjectiveInstance::Reset(bool autoStart) {
  Count = 0;
  State = autoStart ? EObjectiveState::Started : EObjectiveState::NotStarted;
  TellUpdated();
}

void ObjectiveInstance::DebugForceComplete() {
  if (IsCompleted()) return;
  // Listeners may let go of the last other reference, and ActionTaskObjective is still written
  // after they return.
  const auto self = shared_from_this();
  Complete();
  TellUpdated();
  ActionTaskObjective = nullptr;
}

void ObjectiveInstance::LocalizeKeywords() {
  LocalizedObjectiveKeyWord.clear();
  for (const std::string& keyword : ObjectiveKeyWordID) {
    const std::string* nameOfItem = Languages::Find(keyword + "_Name");  // an offering's keyword is an identifier
    LocalizedObjectiveKeyWord.push_back(nameOfItem ? *nameOfItem : LocalizationManager::Localize(keyword));
  }
}

std::string ObjectiveInstance::LocalizedDescription() const {
  std::vector<Engine::FormatArgument> keywords;
  for (const std::string& keyword : LocalizedObjectiveKeyWord) keywords.push_back({keyword, std::nullopt});
  // A translation whose places don't match the keywords throws here. The player then sees no text,
  // and the screen goes on.
  try {
    return Engine::FormatArguments(LocalizationManager::Localize(DescriptionID), keywords);
  } catch (const Engine::FormatError&) {
    return {};
  }
}

std::string ObjectiveInstance::RedirectionButtonTextLocalized() const {
  return LocalizationManager::Localize(RedirectionButtonTextID);
}

}  // namespace Game
