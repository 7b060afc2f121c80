#pragma once

#include <functional>
#include <vector>

#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/tasks/action_task_quest.h"

namespace Game {

// A step that feeds one objective of its quest. It makes the objective or finds the saved one, listens while that is
// open, and ends its node when it is over, whoever has ended it. A kind of objective fills in the four hooks below;
// docs/quests.md has an example.
class ActionTaskObjective : public ActionTaskQuest, public IObjectiveTask {
 public:
  Engine::GraphParameter<std::string> DescriptionID;
  Engine::GraphParameter<bool> IsOptional = false;  // the graph goes on at once, and it counts in the background
  Engine::GraphParameter<bool> IsVisible = true;
  Engine::GraphParameter<bool> ShowCompleteNotification = true;

  bool IsInitialized() const override { return isInitialized_; }
  void Skip() final;
  std::string ClassName() const final;

  static void Describe(Engine::ClassDescription<ActionTaskObjective>& about);

 protected:
  virtual void WriteObjective(ObjectiveInstanceData& record) = 0;  // a new one: type, amount (1), keywords, button
  virtual void CountWhatIsThere() {}                               // whenever the graph comes here
  virtual void Listen() {}                                         // with ListenTo
  virtual Engine::Task<> StandInForPlayer() { co_return; }         // when a tester skips it

  // What handlers report
  void Count(int amount = 1);
  void CountUpTo(int total);  // never down
  void Fail();

  // Both last until the objective is over or the graph is destroyed, also when the node has ended before.
  template <class Dispatcher, class Handler>
  void ListenTo(Handler& handler) {
    Dispatcher::Register(handler);
    whenCleared_.emplace_back([&handler] { Dispatcher::Unregister(handler); });
  }
  template <class... Args>
  void ListenTo(Engine::Event<Args...>& event, std::type_identity_t<std::function<void(Args...)>> handler) {
    event.Subscribe(*subscriptions_, [task = Engine::Ref(this), handler](Args... arguments) {
      if (task) handler(arguments...);
    });
  }

  ObjectiveInstance& Objective() const { return *objective_; }
  bool IsOver() const { return objective_->IsCompleted() || objective_->IsFailed(); }
  bool IsListening() const { return isListening_; }

  // For kinds that go their own way. An override calls its base, unless it means to replace it.
  std::string OnInitialize() override;
  virtual void Initialize();  // finds or makes the objective; in a completed quest there is none
  virtual std::shared_ptr<ObjectiveInstance> MakeObjective(const ObjectiveInstanceData& record);
  virtual bool JoinsItsQuest() const { return true; }
  virtual void OnObjectiveStarted() {}
  void Execute() override;  // afterwards it is over, skipped or listening
  void StartListening();
  virtual bool HoldsItsNode() const { return !Objective().IsOptional; }
  virtual void OnObjectiveOver() { Finish(); }
  virtual void OnSkipped() {}
  void Finish();
  virtual void Clear();  // stops listening

 private:
  bool HasWork() const final { return objective_ && !Quest().IsCompleted(); }
  void OnObjectiveUpdated(std::shared_ptr<ObjectiveInstance>);
  Engine::Task<> SkipTask();

  std::shared_ptr<ObjectiveInstance> objective_;
  std::vector<std::function<void()>> whenCleared_;
  std::unique_ptr<Engine::Referable> subscriptions_ = std::make_unique<Engine::Referable>();  // they end with it
  bool isInitialized_ = false, isListening_ = false, isBeingSkipped_ = false;
};

// Some objectives compare kinds bit by bit although those are no flags. The first kind then always counts.
template <class Kind>
bool AreBitsWithin(Kind kind, Kind wanted) {
  return (static_cast<int>(kind) & ~static_cast<int>(wanted)) == 0;
}

}  // namespace Game
