// The nodes that frame a quest's graph: its first one, the claim of its reward, and its last one.
#include "engine/reflect/description.h"
#include "game/core/async/more_async.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/quests/quest_manager.h"
#include "game/quests/tasks/highlighting_objective.h"

namespace Game {
namespace {

// Tells the nodes after it whose graph this is.
class QuestObjectiveStart final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveStart>& about) {
    about.Base<Engine::ActionTask>().Field<&QuestObjectiveStart::QuestID>("QuestID");
  }

 private:
  std::string OnInitialize() override {
    Blackboard().Set(ActionTaskQuest::questVariable, QuestID.Get());
    return {};
  }
  void OnExecute() override { EndAction(); }

  Engine::GraphParameter<std::string> QuestID;
};

// Offers the reward, and waits until the player has taken it and closed its popup.
class QuestObjectiveClaimReward final : public HighlightingObjective, public Event::IMenuEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveClaimReward>& about) {
    about.Base<HighlightingObjective>()
        .Field<&QuestObjectiveClaimReward::UITargetID>("UITargetID")
        .Field<&QuestObjectiveClaimReward::HighlightUpgradeButton>("HighlightUpgradeButton");
  }

 private:
  // Its own objective of an earlier run would hold the quest back. Where the reward was taken in that run, a quest that
  // comes back has now begun its next round, which has nothing to claim yet.
  void Initialize() override {
    if (const auto earlier = Quest().GetObjective(UID()); earlier && !earlier->IsCompleted()) {
      Quest().RemoveObjective(earlier);
    }
    const bool wasTaken = Quest().IsReadyToComplete();
    if (!Quest().IsFailed()) OfferReward();
    if (!wasTaken || Quest().IsReadyToComplete()) HighlightingObjective::Initialize();
  }

  void OfferReward() const {
    if (!Quest().AreObjectivesCompleted()) {
      Engine::Log::Error("Can not claim quest{1} because all the objectives are not completed: {0}", OpenObjectives(),
                         Quest().QuestID);
      Quest().ForceRequiredObjectives();
    }
    Quest().AutoComplete = Quest().IsReadyToComplete();
    Quest().ReadyToCompleteQuest(Quest().AutoComplete);
  }

  std::string OpenObjectives() const {
    std::string text;
    for (const auto& objective : Quest().Objectives()) {
      if (objective->IsCompleted() || objective->IsOptional) continue;
      const auto& task = objective->ActionTaskObjective;
      text += Engine::Format("--- Objective:\nObjectiveType:{0}\nState:{1}\nObjectiveID:{2}\n{3}\n",
                             objective->ObjectiveType, objective->State, objective->ObjectiveID,
                             task ? task->ClassName() : "");
    }
    return text;
  }

  void WriteObjective(ObjectiveInstanceData& record) override { record.ObjectiveType = EObjectiveType::ClaimReward; }

  void CountWhatIsThere() override {
    const bool hasNothingToClaim = !Quest().HasRewards() || Quest().HasAFailedObjective();
    if (hasNothingToClaim) Engine::Log::Error("No reward to claim or quest failed on quest id:{0}", Quest().QuestID);
    if (hasNothingToClaim || Quest().IsReadyToComplete()) Count();
  }

  void Listen() override { ListenTo<Event::MenuEventDispatcher>(*this); }
  void MenuEventHandler_OnQuestRewardPopupClosed(Game::Quest quest) override {
    if (quest && quest->QuestID == Quest().QuestID && (Quest().IsReadyToComplete() || Quest().IsCompleted())) Count();
  }

  void ShowHighlight() override {
    if (HighlightUpgradeButton.Get()) PointAt(UITargetID.Get());
  }

  Engine::GraphParameter<std::string> UITargetID = "journalmenu_claimbutton";
  Engine::GraphParameter<bool> HighlightUpgradeButton = false;
};

// Closes the quest. The manager destroys the graph for that, with this task.
class QuestObjectiveCompleted final : public ActionTaskQuest {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveCompleted>& about) {
    about.Base<ActionTaskQuest>().Field<&QuestObjectiveCompleted::ShowCompleteNotification>("ShowCompleteNotification");
  }

 private:
  void Execute() override {
    if (Quest().IsSkipped) return MoreAsync::FireAndForgetTask(CloseSkipped());
    if (Quest().AreObjectivesCompleted()) Quest().ShowCompleteNotification = ShowCompleteNotification.Get();
    Close();
  }

  Engine::Task<> CloseSkipped() {
    const Game::Quest quest = Quest().shared_from_this();
    quest->ForceRequiredObjectives();
    if (quest->Objectives().empty()) {  // such a quest never becomes ready to claim
      if (quest->HasRewards()) Profile().Quests.ApplyCompleteQuest(quest, /*forceInbox=*/false);
      quest->ForceQuestComplete(/*force=*/true);
    } else if (quest->IsReadyToClaim()) {
      co_await Profile().Quests.CompleteQuestTask(Profile().CancellationToken(), quest);
    }
    Close();
  }

  void Close() {
    for (const auto& objective : ObjectiveList(Quest().Objectives())) {
      if (objective->ObjectiveType != EObjectiveType::EncounterSpawn || objective->ObjectiveKeyWordID.empty()) continue;
      Profile().Places.EncounterQuestCompleted(objective->ObjectiveKeyWordID.front());
    }
    Quest().AutoComplete = true;
    EndAction();
    Quests().CompletedQuest(Quest().QuestID);
  }

  Engine::GraphParameter<bool> ShowCompleteNotification = false;
};

const Engine::Described<QuestObjectiveStart> startClass("Game.QuestObjectiveStart");
const Engine::Described<QuestObjectiveClaimReward> claimRewardClass("Game.QuestObjectiveClaimReward");
const Engine::Described<QuestObjectiveCompleted> completedClass("Game.QuestObjectiveCompleted");

}  // namespace
}  // namespace Game
