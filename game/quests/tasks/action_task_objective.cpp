/*
 * Carries one objective from the start of its graph step to its end. OnInitialize finds or makes
 * the objective and subscribes to its updates; Execute counts what is already there, then
 * finishes, skips or listens. Handlers report through Count, CountUpTo and Fail, the objective
 * answers with an update, and once it is over the listeners are cleared and the node ends.
 */
#include "game/quests/tasks/action_task_objective.h"

#include "engine/base/type_name.h"
#include "engine/reflect/description.h"
#include "game/core/async/more_async.h"

namespace Game {

static const Engine::Described<ActionTaskObjective> actionTaskObjectiveClass("Game.ActionTaskObjective");

void ActionTaskObjective::Describe(Engine::ClassDescription<ActionTaskObjective>& about) {
  about.Base<ActionTaskQuest>()
      .Field<&ActionTaskObjective::DescriptionID>("DescriptionID")
      .Field<&ActionTaskObjective::IsOptional>("IsOptional")
      .Field<&ActionTaskObjective::IsVisible>("IsVisible")
      .Field<&ActionTaskObjective::ShowCompleteNotification>("ShowCompleteNotification");
}

std::string ActionTaskObjective::ClassName() const {
  return "Game." + Engine::ShortTypeName(typeid(*this));
}

std::string ActionTaskObjective::OnInitialize() {
  ActionTaskQuest::OnInitialize();
  if (HasQuest() && !Quest().IsCompleted()) Initialize();
  // Without an objective HasWork() is false, so the node ends at once and Execute may rely on
  // objective_.
  if (!objective_) return {};
  // Set for a saved objective too, which was made without this task.
  objective_->ActionTaskObjective = this;
  objective_->StartObjective(0);
  OnObjectiveStarted();
  // Subscribed last, so updates raised while the objective starts don't end the node. Execute asks
  // IsOver() itself.
  objective_->onObjectiveUpdated.Subscribe<&ActionTaskObjective::OnObjectiveUpdated>(*this);
  isInitialized_ = true;
  return {};
}

void ActionTaskObjective::Initialize() {
  // The UID is the key under which a saved objective is found again; only if there is none is a
  // new one made.
  objective_ = Quest().GetObjective(UID());
  if (objective_ || Quest().IsCompleted()) return;
  ObjectiveInstanceData record;
  record.ObjectiveID = UID();
  record.QuestID = Quest().QuestID;
  record.ActionTaskObjective = this;
  record.AmountRequired = 1;
  record.DescriptionID = DescriptionID.Get();
  record.IsOptional = IsOptional.Get();
  record.IsVisible = IsVisible.Get();
  record.ShowCompleteNotification = ShowCompleteNotification.Get();
  // Comes after the defaults, so a kind can overwrite them, such as the amount of 1.
  WriteObjective(record);
  objective_ = MakeObjective(record);
  if (JoinsItsQuest()) Quest().AddObjective(objective_);
}

std::shared_ptr<ObjectiveInstance> ActionTaskObjective::MakeObjective(const ObjectiveInstanceData& record) {
  return std::make_shared<ObjectiveInstance>(record);
}

void ActionTaskObjective::Execute() {
  if (!IsOver()) CountWhatIsThere();
  // Asked again, because the counting above may have completed the objective. It also comes before
  // the skip, so an objective that is over just finishes.
  if (IsOver()) return Finish();
  if (Quest().IsSkipped) return Skip();
  StartListening();
  // An optional objective lets the graph go on here, while its listeners stay.
  if (!HoldsItsNode()) EndAction();
}

void ActionTaskObjective::StartListening() {
  // The graph may come here more than once; the flag keeps handlers from being registered twice
  // until Clear takes it back.
  if (!std::exchange(isListening_, true)) Listen();
}

void ActionTaskObjective::Count(int amount) {
  objective_->UpdateObjective(amount, /*success=*/true, /*autoComplete=*/true);
}

void ActionTaskObjective::CountUpTo(int total) {
  // Turns a total into a step: with a progress of 3, a total of 5 counts 2 and a total of 2 counts
  // nothing.
  if (total > objective_->ProgressCount()) Count(total - objective_->ProgressCount());
}

void ActionTaskObjective::Fail() {
  objective_->UpdateObjective(0, /*success=*/false, /*autoComplete=*/true);
}

void ActionTaskObjective::OnObjectiveUpdated(std::shared_ptr<ObjectiveInstance>) {
  if (IsOver()) OnObjectiveOver();
}

void ActionTaskObjective::Finish() {
  Clear();
  EndAction();
}

void ActionTaskObjective::Clear() {
  isListening_ = false;
  // Destroying the old object ends the subscriptions made on it; the new one is ready for the next
  // Listen.
  subscriptions_ = std::make_unique<Engine::Referable>();
  // The list is emptied before its entries run, so a Clear called from one of them doesn't
  // unregister twice.
  for (const auto& leave : std::exchange(whenCleared_, {})) leave();
}

void ActionTaskObjective::Skip() {
  // The flag is not taken back, so a task is skipped once at most.
  if (!std::exchange(isBeingSkipped_, true)) MoreAsync::FireAndForgetTask(SkipTask());
}

// It stops listening first: what it does in the player's place must not end the node half way.
Engine::Task<> ActionTaskObjective::SkipTask() {
  Clear();
  co_await StandInForPlayer();
  objective_->DebugForceComplete();
  EndAction();
  OnSkipped();
}

}  // namespace Game
