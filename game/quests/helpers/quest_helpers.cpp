// What graphs do to quests, and ask about them.
#include "engine/reflect/description.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/quest_manager.h"
#include "game/quests/tasks/action_task_quest.h"

namespace Game {
namespace {

// In place of the one that was tracked. With KeepChosen, an open quest that the player tracks by his own choice stays.
class TrackQuest final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<TrackQuest>& about) {
    about.Base<Engine::ActionTask>().Field<&TrackQuest::QuestID>("QuestID").Field<&TrackQuest::KeepChosen>(
        "KeepChosen");
  }

 private:
  // There are three outcomes. An unknown quest is logged, a known one is tracked, and with
  // KeepChosen set nothing changes while IsChosenQuestOpen() holds. With KeepChosen false that
  // question isn't asked at all, so the quest replaces even one the player chose. The action ends
  // in each case.
  void OnExecute() override {
    const auto quest = FindQuest(QuestID.Get());
    if (!quest) {
      Engine::Log::Error("TrackQuest: there is no quest \"{0}\".", QuestID.Get());
    } else if (!KeepChosen || !Profile().Quests.IsChosenQuestOpen()) {
      Profile().Quests.TrackQuest(quest);
    }
    EndAction();
  }

  Engine::GraphParameter<std::string> QuestID;
  bool KeepChosen = false;
};

// Shows or hides a quest by its ID. An unknown quest is passed over without a message.
class SetQuestVisibility final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<SetQuestVisibility>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&SetQuestVisibility::QuestID>("QuestID")
        .Field<&SetQuestVisibility::IsVisible>("IsVisible");
  }

 private:
  void OnExecute() override {
    if (const auto quest = FindQuest(QuestID.Get())) quest->SetIsVisible(IsVisible.Get());
    EndAction();
  }

  Engine::GraphParameter<std::string> QuestID;
  // A node that leaves this unset hides the quest.
  Engine::GraphParameter<bool> IsVisible = false;
};

// Waits until the objective of another node is over, or its quest is.
// Waiting: for graph authors.
class GetCurrentQuestTask final : public Engine::ActionTask, public Event::IQuestEventHandler {
 public:
  static void Describe(Engine::ClassDescription<GetCurrentQuestTask>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&GetCurrentQuestTask::questID>("questID")
        .Field<&GetCurrentQuestTask::uniqueTaskID>("uniqueTaskID");
  }

 private:
  // Registers first and then looks at the state, because the objective may be over already.
  // Without the check here such a task would sit until some later quest event.
  void OnExecute() override {
    Event::QuestEventDispatcher::Register(*this);
    EndIfOver();
  }
  void OnStop() override { Event::QuestEventDispatcher::Unregister(*this); }
  // The quest that comes with the event is ignored. Both handlers use the event as a signal to
  // look again, and EndIfOver reads the state of the quest named by questID.
  void QuestEventHandler_OnQuestAdvance(Quest) override { EndIfOver(); }
  void QuestEventHandler_OnQuestCompleted(Quest) override { EndIfOver(); }

  // Decides from the present state, so it may be called any number of times while the wait lasts.
  // A quest that is unknown, completed or failed ends the wait. An objective that isn't found
  // doesn't: with the quest open and no such objective, the task goes on waiting. A failed
  // objective ends it just as a completed one does.
  void EndIfOver() {
    const auto quest = FindQuest(questID.Get());
    if (!quest || quest->IsCompleted() || quest->IsFailed()) return EndAction();
    const auto objective = quest->GetObjective(uniqueTaskID.Get());
    if (objective && (objective->IsCompleted() || objective->IsFailed())) EndAction();
  }

  Engine::GraphParameter<std::string> questID, uniqueTaskID;
};

// Asks the quest manager about one objective of one quest. The answer is false while there is no
// manager.
class IsObjectiveCompleted final : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<IsObjectiveCompleted>& about) {
    about.Base<Engine::ConditionTask>()
        .Field<&IsObjectiveCompleted::questID>("questID")
        .Field<&IsObjectiveCompleted::uniqueTaskID>("uniqueTaskID");
  }

 private:
  bool OnCheck() override {
    const QuestManager* quests = FindQuests();
    return quests && quests->IsQuestObjectiveCompleted(questID.Get(), uniqueTaskID.Get());
  }

  Engine::GraphParameter<std::string> questID, uniqueTaskID;
};

// False for an unknown quest.
template <bool (QuestInstance::*Holds)() const>
class QuestCondition final : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<QuestCondition>& about) {
    // The template keywords are needed because the type of about depends on Holds. Without them
    // the compiler would read the angle brackets as comparisons.
    about.template Base<Engine::ConditionTask>().template Field<&QuestCondition::QuestID>("QuestID");
  }

 private:
  // The null test has to come first, since std::invoke would call the member function through the
  // missing quest. Holds is fixed at compile time, so each question makes a class of its own,
  // which can be registered under its own name.
  bool OnCheck() override {
    const auto quest = FindQuest(QuestID);
    return quest && std::invoke(Holds, quest);
  }

  std::string QuestID;
};
// Waiting: for graph authors.
using IsQuestTracked = QuestCondition<&QuestInstance::IsTracked>;
using IsQuestAutoTracked = QuestCondition<&QuestInstance::AutoTracked>;

// About the graph's own quest.
// Waiting: for graph authors.
class IsQuestSkipped final : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<IsQuestSkipped>& about) {
    about.Base<Engine::ConditionTask>().Field<&IsQuestSkipped::IsNotSkipped>("IsNotSkipped");
  }

 private:
  // The quest's ID comes from the graph's blackboard, under the variable name that ActionTaskQuest
  // defines. The comparison turns the answer round when IsNotSkipped is set: a skipped quest gives
  // true with the flag off and false with it on, and one that wasn't skipped gives the reverse. If
  // no started quest is found the answer is false in both modes, so the two settings aren't strict
  // opposites.
  bool OnCheck() override {
    const auto quest = FindStartedQuest(Blackboard().Get<std::string>(ActionTaskQuest::questVariable));
    return quest && quest->IsSkipped != IsNotSkipped;
  }

  bool IsNotSkipped = false;
};

// The two QuestCondition aliases are registered like ordinary classes, each with its own name
// string.
const Engine::Described<TrackQuest> trackQuestClass("Game.TrackQuest");
const Engine::Described<SetQuestVisibility> setQuestVisibilityClass("Game.SetQuestVisibility");
const Engine::Described<GetCurrentQuestTask> getCurrentQuestTaskClass("Game.GetCurrentQuestTask");
const Engine::Described<IsObjectiveCompleted> isObjectiveCompletedClass("Game.IsObjectiveCompleted");
const Engine::Described<IsQuestTracked> isQuestTrackedClass("Game.IsQuestTracked");
const Engine::Described<IsQuestAutoTracked> isQuestAutoTrackedClass("Game.IsQuestAutoTracked");
const Engine::Described<IsQuestSkipped> isQuestSkippedClass("Game.IsQuestSkipped");

}  // namespace
}  // namespace Game
