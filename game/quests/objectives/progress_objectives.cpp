// Objectives about how far the player has come: the level, and other quests.
// Waiting: for graph authors.
#include <algorithm>

#include "engine/reflect/description.h"
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/player_facts.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/highlighting_objective.h"

namespace Game {
namespace {

// The level is that of the headquarters.
class QuestObjectivePlayerReachLevel final : public RequirementDialogue, public Event::IPlayerProfileEventHandler {
 public:
  // Describe is a static member because it names a private field, which a function outside the
  // class could not reach.
  static void Describe(Engine::ClassDescription<QuestObjectivePlayerReachLevel>& about) {
    about.Base<RequirementDialogue>().Field<&QuestObjectivePlayerReachLevel::LevelRequired>("LevelRequired");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::PlayerReachLevel;
    record.AmountRequired = LevelRequired.Get();
  }
  // The level is handed over as a total, not as a step: a player who is at 4 when this starts is
  // counted up to 4, so with LevelRequired at 6 two levels are still open.
  void CountWhatIsThere() override { CountUpTo(PlayerFacts().HQLevel()); }
  void Listen() override { ListenTo<Event::PlayerProfileEventDispatcher>(*this); }
  // The new level is again a total, so a jump from 4 to 6 in one event needs no steps in between.
  void PlayerProfileEventHandler_OnPlayerLevelChanged(int level) override { CountUpTo(level); }
  Engine::Task<> StandInForPlayer() override {
    // Only ever raises the level. With LevelRequired at 5, a player at 3 is set to 5, while one at
    // 8 stays at 8; without the test that player would lose three levels.
    if (PlayerFacts().HQLevel() < LevelRequired.Get()) Profile().Identity.Player.SetLevel(LevelRequired.Get());
    co_return;
  }

  Engine::GraphParameter<int> LevelRequired = 1;
};

// Waits for the listed quests. One that fails makes it fail.
class QuestObjectiveQuestCompleteRequired final : public RequirementDialogue {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveQuestCompleteRequired>& about) {
    about.Base<RequirementDialogue>().Field<&QuestObjectiveQuestCompleteRequired::QuestIDsToComplete>(
        "QuestIDsToComplete");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    // QuestObjectiveStartEncounter looks through the quest's objectives for the first of type
    // BackToBase or EncounterCompleted, and goes by whether that one is completed. Another type
    // here would take this objective out of that search.
    record.ObjectiveType = EObjectiveType::BackToBase;  // so an encounter before it counts as played
    record.ObjectiveKeyWordID = QuestIDsToComplete.Get();
    // The amount is taken from the list just stored, so the two agree: three IDs ask for a count
    // of 3.
    record.AmountRequired = static_cast<int>(record.ObjectiveKeyWordID.size());
  }
  // Catches up on quests that were completed before this objective began, as no event will come
  // for those. With two of three done it counts up to 2 and leaves the last to OnQuestCompleted.
  // An ID for which FindQuest has nothing adds nothing.
  void CountWhatIsThere() override {
    CountUpTo(static_cast<int>(std::ranges::count_if(QuestIDsToComplete.Get(), [](const std::string& id) {
      const auto quest = FindQuest(id);
      return quest && quest->IsCompleted();
    })));
  }
  // The event also comes for a quest that ended in failure, so IsFailed has to be asked before
  // counting. Quests outside the list change nothing.
  void QuestEventHandler_OnQuestCompleted(Game::Quest quest) override {
    if (std::ranges::count(QuestIDsToComplete.Get(), quest->QuestID) > 0) quest->IsFailed() ? Fail() : Count();
  }
  // This empty body and the next replace what the base would do, so neither an advance nor a
  // change of tracking has an effect here.
  void QuestEventHandler_OnQuestAdvance(Game::Quest) override {}
  void QuestEventHandler_OnQuestTracked(Game::Quest) override {}

  Engine::GraphParameter<std::vector<std::string>> QuestIDsToComplete;
};

// Waits for so many quests of a kind. Those of no pool always fit.
class QuestObjectiveCompleteQuest final : public RequirementDialogue {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveCompleteQuest>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveCompleteQuest::QuestCategory>("QuestCategory")
        .Field<&QuestObjectiveCompleteQuest::QuestSubCategory>("QuestSubCategory")
        .Field<&QuestObjectiveCompleteQuest::AmountRequired>("AmountRequired");
  }

 private:
  // The key words are the category first and the subcategory second, both as text. A reader of the
  // record can tell them apart only by that order.
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::QuestCompleted;
    record.AmountRequired = AmountRequired.Get();
    record.ObjectiveKeyWordID = {ToText(QuestCategory.Get()), ToText(QuestSubCategory.Get())};
  }
  // Counts one for each fitting quest as it completes. This class has no CountWhatIsThere of its
  // own that would look up quests completed earlier.
  void QuestEventHandler_OnQuestCompleted(Game::Quest quest) override {
    // The quest's own pools are held against the wanted ones, so the order of the arguments
    // matters. The category, in contrast, has to be equal.
    const bool isOfWantedPool = AreBitsWithin(quest->SubCategory, QuestSubCategory.Get());
    // A failed quest is merely passed over here, whereas in QuestObjectiveQuestCompleteRequired a
    // listed one makes the objective fail.
    if (!quest->IsFailed() && quest->Category == QuestCategory.Get() && isOfWantedPool) Count();
  }

  Engine::GraphParameter<EQuestCategory> QuestCategory = EQuestCategory::Main;
  Engine::GraphParameter<EQuestSubCategory> QuestSubCategory = EQuestSubCategory::None;
  Engine::GraphParameter<int> AmountRequired = 1;
};

// Waits until the player tracks a quest, or stops to. Without a name, any will do.
class TrackingObjective : public HighlightingObjective {
 public:
  static void Describe(Engine::ClassDescription<TrackingObjective>& about) {
    about.Base<HighlightingObjective>().Field<&TrackingObjective::QuestIDToTrack>("QuestIDToTrack");
  }

 protected:
  // Protected, since both derived classes look the quest up by it themselves.
  Engine::GraphParameter<std::string> QuestIDToTrack;

 private:
  // Final, as are the tracked handler and StandInForPlayer: the derived classes differ in when
  // they count at the start and hold the graph, not in what they record or react to.
  void WriteObjective(ObjectiveInstanceData& record) final {
    record.ObjectiveType = EObjectiveType::TrackQuest;
    record.ObjectiveKeyWordID = {QuestIDToTrack.Get()};
  }
  void QuestEventHandler_OnQuestTracked(Game::Quest quest) final {
    // The base gets the event first, and also when there is no quest in it; this override would
    // otherwise cut it off from changes of tracking.
    HighlightingObjective::QuestEventHandler_OnQuestTracked(quest);
    // Does not ask whether the quest is tracked now, so a change either way counts. An event
    // without a quest never does, even when no name is set.
    if (quest && (QuestIDToTrack.Get().empty() || QuestIDToTrack.Get() == quest->QuestID)) Count();
  }
  // Does nothing when no started quest is found. It sets the tracking and leaves the counting to
  // the handler above.
  Engine::Task<> StandInForPlayer() final {
    if (const auto quest = FindStartedQuest(QuestIDToTrack.Get())) quest->SetIsTracked(true);
    co_return;
  }
};

// Done at once when that quest is tracked already, or when it is optional.
class FirstQuestObjective final : public TrackingObjective {
 public:
  static void Describe(Engine::ClassDescription<FirstQuestObjective>& about) { about.Base<TrackingObjective>(); }

 private:
  void OnObjectiveStarted() override {}  // it leans on no others
  // Holds the graph even when the quest is tracked already, unlike QuestObjectiveTrackQuest.
  bool HoldsItsNode() const override { return true; }
  void CountWhatIsThere() override {
    const auto quest = FindQuest(QuestIDToTrack.Get());
    // A skipped quest gets no count here, whatever else holds. Otherwise being optional is enough,
    // even if the named quest isn't found; a required objective needs the quest to exist and be
    // tracked.
    if (!Quest().IsSkipped && (Objective().IsOptional || (quest && quest->IsTracked()))) Count();
  }
  void Listen() override { ListenTo<Event::QuestEventDispatcher>(*this); }
};

// Lets the graph go on when that quest is tracked already, and then waits for the next change.
class QuestObjectiveTrackQuest final : public TrackingObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveTrackQuest>& about) {
    about.Base<TrackingObjective>().Field<&QuestObjectiveTrackQuest::HighlightTrackQuestButton>(
        "HighlightTrackQuestButton");
  }

 private:
  // A quest that isn't found among the started ones reads as not tracked.
  bool IsTrackedAlready() const {
    const auto quest = FindStartedQuest(QuestIDToTrack.Get());
    return quest && quest->IsTracked();
  }
  // Can only loosen what the base decides: if the base doesn't hold the node, this doesn't either.
  // Letting go is not counting, so the objective itself stays open until OnQuestTracked counts.
  bool HoldsItsNode() const override { return TrackingObjective::HoldsItsNode() && !IsTrackedAlready(); }
  // A quest tracked already gets no highlight, as pressing the button then would stop the
  // tracking.
  void ShowHighlight() override {
    if (!HighlightTrackQuestButton.Get() || IsTrackedAlready()) return;
    const std::string questID = QuestIDToTrack.Get();
    // A quest named q7 gives JournalMenu_q7_TrackQuestButton; without a name the general button is
    // meant. These IDs have to match those in the journal menu.
    PointAt(questID.empty() ? "JournalMenu_TrackQuestButton" : "JournalMenu_" + questID + "_TrackQuestButton");
  }

  Engine::GraphParameter<bool> HighlightTrackQuestButton = false;
};

// The names are plain text and don't follow when a class is renamed in the code.
const Engine::Described<QuestObjectivePlayerReachLevel> playerReachLevelClass("Game.QuestObjectivePlayerReachLevel");
const Engine::Described<QuestObjectiveQuestCompleteRequired> questCompleteRequiredClass(
    "Game.QuestObjectiveQuestCompleteRequired");
const Engine::Described<QuestObjectiveCompleteQuest> completeQuestClass("Game.QuestObjectiveCompleteQuest");
// The base is described as well, for the derived classes get QuestIDToTrack through it.
const Engine::Described<TrackingObjective> trackingObjectiveClass("Game.TrackingObjective");
const Engine::Described<FirstQuestObjective> firstQuestObjectiveClass("Game.FirstQuestObjective");
const Engine::Described<QuestObjectiveTrackQuest> trackQuestObjectiveClass("Game.QuestObjectiveTrackQuest");

}  // namespace
}  // namespace Game
