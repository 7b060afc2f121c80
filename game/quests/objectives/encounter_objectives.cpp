// Objectives about the encounters of the world map: making one appear, choosing it, entering and leaving it.
#include <algorithm>

#include "engine/reflect/description.h"
#include "engine/scene/scene.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/profile/map/encounter_stars.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/encounter_objective.h"

namespace Game {
namespace {

// Follows a quest through the encounters of the map and counts when one is placed, chosen,
// entered, left or completed with enough stars. The spawning objective does its work at once and
// finishes; the others wait for events, and several first use CountWhatIsThere to catch what has
// already happened. They share the profile's Outing, which tells what is being played, and its
// Places, which hold the encounters on the map. Entering and leaving are one class with two
// operations, and the helper here picks the record's type: anything but encounterEnter is written
// as EncounterCompleted.
EObjectiveType TypeOfObjective(EncounterOperation operation) {
  return operation == EncounterOperation::encounterEnter ? EObjectiveType::EncounterStarted
                                                         : EObjectiveType::EncounterCompleted;
}

// Puts the quest's own encounter on the map, in each run of the graph until that has been played.
class QuestObjectiveSpawnEncounter final : public RequirementDialogue {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveSpawnEncounter>& about) {
    about.Base<RequirementDialogue>().Field<&QuestObjectiveSpawnEncounter::EncounterID>("EncounterID");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::EncounterSpawn;
    record.ObjectiveKeyWordID = {EncounterID.Get()};
    // Set here as well as in Spawn, so writing the record is enough to tie the quest to its
    // encounter.
    Quest().EncounterID = EncounterID.Get();
  }
  void OnObjectiveStarted() override {}  // it leans on no others
  void OnObjectiveOver() override {}     // its node ends when the encounter is there

  // A failed Spawn returns before Finish, so the node logs the error and doesn't report itself as
  // done. If no encounter is needed, Spawn is skipped and the node finishes straight away.
  void Execute() override {
    StartDialogueIfTracked();
    if (IsEncounterNeeded() && !Spawn()) {
      return Engine::Log::Error("[{0}] - Couldn't create encounter for quest id:[{1}]", ClassName(), Quest().QuestID);
    }
    Finish();
  }

  bool IsEncounterNeeded() const {
    const QuestInstance& quest = Quest();
    // A quest that has failed, or only waits to be completed or claimed, gets no new encounter.
    if (quest.IsFailed() || quest.HasAFailedObjective() || quest.IsReadyToClaim() || quest.IsReadyToComplete()) {
      return false;
    }
    // The mere presence of an objective to leave the encounter or to go back to base, whatever its
    // progress, is taken as the sign that the encounter has been played.
    return std::ranges::none_of(quest.Objectives(), [](const auto& objective) {
      return objective->ObjectiveType == EObjectiveType::EncounterCompleted ||
             objective->ObjectiveType == EObjectiveType::BackToBase;
    });
  }

  bool Spawn() {
    // The loop walks a list of its own, so a Reset that changes the quest's objectives can't upset
    // it.
    for (const auto& objective : ObjectiveList(Quest().Objectives())) {
      // Only an entering objective that has started and names this very encounter is set back. It
      // has to be fulfilled again, because the encounter is about to be put on the map anew.
      const bool isEntering = objective->ObjectiveType == EObjectiveType::EncounterStarted && objective->IsStarted();
      if (isEntering && std::ranges::count(objective->ObjectiveKeyWordID, EncounterID.Get()) > 0) {
        objective->Reset(/*autoStart=*/true);
      }
    }
    Quest().EncounterID = EncounterID.Get();
    // Progress is counted and the profile marked before the encounter is requested, so both stand
    // whatever the last call returns.
    Count();
    Profile().MarkProfileAsChanged();
    // shared_from_this needs a quest that is already owned by a shared_ptr; otherwise the standard
    // library throws.
    return Profile().Places.CreateOrEnableQuestEncounter(Quest().shared_from_this());
  }

  Engine::GraphParameter<std::string> EncounterID;
};

// A tap on its marker.
// Waiting: for graph authors.
class QuestObjectiveSelectEncounter final : public EncounterObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveSelectEncounter>& about) {
    about.Base<EncounterObjective>()
        .Field<&QuestObjectiveSelectEncounter::OverrideRandomEncounterSpawnChancePercent>(
            "OverrideRandomEncounterSpawnChancePercent")
        .Field<&QuestObjectiveSelectEncounter::RedirectToWorldMap>("RedirectToWorldMap")
        .Field<&QuestObjectiveSelectEncounter::RedirectionButtonTextID>("RedirectionButtonTextID")
        .Field<&QuestObjectiveSelectEncounter::HighlightWorldMapEncounter>("HighlightWorldMapEncounter")
        .Field<&QuestObjectiveSelectEncounter::HighlightOffset>("HighlightOffset");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::SelectEncounter;
    record.ObjectiveKeyWordID = {EncounterID.Get()};
    // The parentheses matter, as + binds tighter than the conditional. For an encounter "Mine"
    // this gives "MapExploreMenu_Mine" with RedirectToWorldMap and "CreateEncounter_Mine" without.
    record.Redirection = (RedirectToWorldMap.Get() ? "MapExploreMenu_" : "CreateEncounter_") + EncounterID.Get();
    record.RedirectionButtonTextID = RedirectionButtonTextID.Get();
  }
  // Someone who is already inside needs no tap on the marker any more.
  void CountWhatIsThere() override {
    if (IsPlayerInIt()) Count();
  }
  void Listen() override {
    EncounterObjective::Listen();
    // The spawn chance is touched only for random encounters; for a named one the override has no
    // effect.
    if (IsRandomEncounter.Get()) {
      ChangeRandomEncounterSpawnChancePercent(OverrideRandomEncounterSpawnChancePercent.Get());
    }
  }
  void EncounterEventHandler_OnEncounterSelected(Encounter encounter) override {
    if (encounter && encounter->EncounterID() == EncounterID.Get()) Count();
  }
  // Starting the encounter stands in for selecting it, so the node doesn't hang when the player
  // gets in without a tap.
  void EncounterEventHandler_OnEncounterStarted(std::string, Encounter encounter) override {
    if (encounter && Qualifies(*encounter)) Count();
  }
  void ShowHighlight() override {
    if (!HighlightWorldMapEncounter.Get()) return;
    // If the encounter has no marker at the moment, nothing is highlighted.
    if (Engine::GameObject* marker = MarkerOf(FindEncounter())) PointAtObject(*marker, HighlightOffset.Get());
  }

  Engine::GraphParameter<float> OverrideRandomEncounterSpawnChancePercent = -1.0f;
  Engine::GraphParameter<bool> RedirectToWorldMap = false, HighlightWorldMapEncounter = false;
  Engine::GraphParameter<std::string> RedirectionButtonTextID = "Select encounter";
  Engine::GraphParameter<Engine::Vector3> HighlightOffset = Engine::Vector3{0, 0, 0};
};

// Entering it, or leaving it. Any arrival at the base or on the map counts as leaving, so that node follows one that
// has seen the player enter. What must be won isn't left as long as it is still open. Leaving ends a quest's own
// encounter.
class QuestObjectiveEncounter final : public EncounterObjective, public Event::IHomeWorldEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveEncounter>& about) {
    about.Base<EncounterObjective>()
        .Field<&QuestObjectiveEncounter::EncounterOperation>("EncounterOperation")
        .Field<&QuestObjectiveEncounter::OverrideRateSpawn>("OverrideRateSpawn")
        .Field<&QuestObjectiveEncounter::OverrideRandomEncounterSpawnChancePercent>(
            "OverrideRandomEncounterSpawnChancePercent")
        .Field<&QuestObjectiveEncounter::CompleteWithSuccess>("CompleteWithSuccess")
        .Field<&QuestObjectiveEncounter::RedirectToWorldMap>("RedirectToWorldMap")
        .Field<&QuestObjectiveEncounter::RedirectionButtonTextID>("RedirectionButtonTextID")
        .Field<&QuestObjectiveEncounter::HighlightButton>("HighlightButton")
        .Field<&QuestObjectiveEncounter::HighlightOffset>("HighlightOffset");
  }

 private:
  bool IsEntering() const { return EncounterOperation.Get() == Game::EncounterOperation::encounterEnter; }
  // Listen and Clear both ask this, so a chance that was changed is also given back. Let the two
  // conditions drift apart and an override could outlast its objective.
  bool OverridesSpawnChance() const { return IsRandomEncounter.Get() || OverrideRateSpawn.Get(); }
  bool IsBegun() { return FindEncounter() && FindEncounter()->State == EncounterState::inProgress; }
  // Thrown out of a fight, or called to a friend's, he hasn't used up his one try.
  bool IsStillOpen() { return FindEncounter() && FindEncounter()->AwaitsItsTry(); }
  // Compares the instances, not their IDs: a friend's encounter can bear the same name as the
  // player's own. It is taken for a friend's only while his own still awaits its try; if he has
  // none, the answer is false.
  bool IsOfAFriend(const Encounter& played) { return IsStillOpen() && FindEncounter() != played; }

  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = TypeOfObjective(EncounterOperation.Get());
    record.ObjectiveKeyWordID = {EncounterID.Get()};
    record.Redirection = "CreateEncounter_" + EncounterID.Get();
    record.RedirectionButtonTextID = RedirectionButtonTextID.Get();
  }

  void CountWhatIsThere() override {
    // IsPlayerInIt stands first, so the current encounter is fetched only when there is one.
    const bool isThere = IsPlayerInIt() && !IsOfAFriend(Profile().Outing.CurrentEncounter());
    if (IsEntering() && (IsBegun() || isThere)) Count();
    // From here on only leaving is dealt with. A named encounter must have begun and the player
    // must be out of it; a random one goes on to the next test regardless.
    if (IsEntering() || (!IsRandomEncounter.Get() && (IsPlayerInIt() || !IsBegun()))) return;
    // The homebase manager in the scene shows that the player has already arrived, so the arrival
    // event may have passed before this node began to listen. Without this check the node would
    // wait for the next arrival.
    if (Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>()) Leave(FindEncounter());
  }
  void Listen() override {
    EncounterObjective::Listen();
    // Only the leaving node cares about arrivals; an entering node would otherwise run into Leave
    // on its way through the base.
    if (!IsEntering()) ListenTo<Event::HomeWorldEventDispatcher>(*this);
    if (OverridesSpawnChance()) {
      ChangeRandomEncounterSpawnChancePercent(OverrideRandomEncounterSpawnChancePercent.Get());
    }
  }
  void Clear() override {
    EncounterObjective::Clear();
    // Passing -1 withdraws the override that Listen has set.
    if (OverridesSpawnChance()) ChangeRandomEncounterSpawnChancePercent(-1);
  }

  void EncounterEventHandler_OnEncounterStarted(std::string encounterID, Encounter encounter) override {
    // The name alone isn't enough: a friend's encounter with the same name doesn't count as
    // entering while the player's own is still to be tried.
    if (IsEntering() && IsNamed(encounterID) && !IsOfAFriend(encounter)) Count();
  }
  void EncounterEventHandler_OnEncounterCompleted(Encounter encounter) override {
    if (IsEntering() || !encounter || !IsNamed(encounter->EncounterID())) return;
    // If success is demanded, an encounter that ended without being completed is passed over here,
    // and the node waits for the arrival or a reported win.
    if (!CompleteWithSuccess.Get() || encounter->IsCompleted()) Leave(encounter);
  }
  // This event brings only an ID, so the instance is looked up among the places and handed to the
  // handler above. An ID that isn't on the map is ignored.
  void EncounterEventHandler_OnEncounterQuestCompleted(std::string encounterID) override {
    const auto found = std::ranges::find(Profile().Places.Encounters, encounterID, &EncounterInstance::EncounterID);
    if (found != Profile().Places.Encounters.end()) EncounterEventHandler_OnEncounterCompleted(*found);
  }
  void EncounterEventHandler_OnEncounterQuestStatusUpdate(Encounter encounter, bool success) override {
    if (!encounter || !IsNamed(encounter->EncounterID())) return;
    // A win is noted from any encounter of that name, a loss only from the quest's own or if no
    // encounter is named. So a defeat in another instance can't wipe out an earlier win. This must
    // come before the call to Leave below, which reads the value.
    if (success || encounter == FindEncounter() || EncounterID.Get().empty()) reportedWin_ = success;
    if (IsEntering() && IsBegun()) Count();                                                    // won beside a friend
    if (!IsEntering() && success && !Profile().Outing.HasEncounter()) Leave(FindEncounter());  // without him
  }
  void HomeWorldEventHandler_OnEnterHomebase() override { Arrive(); }
  void HomeWorldEventHandler_OnEnterWorldMap() override { Arrive(); }
  void Arrive() {
    if (!CompleteWithSuccess.Get() || !IsStillOpen()) Leave(FindEncounter());
  }

  // Only defences report their wins. Any other encounter is won when it was played to its end without a loss.
  void Leave(Encounter left) {
    // A report outranks the state of the encounter: a reported loss stays one even if Success is
    // set. With neither report nor encounter it isn't won. The result is fixed before the calls
    // below, so the completion that this method itself brings about can't pass for a win.
    const bool isWon = reportedWin_.value_or(left && (left->IsCompleted() || left->Success));
    Clear();
    // The encounter is closed after a loss as well as after a win, unless it is completed already.
    if (left && !left->IsCompleted()) Profile().Places.EncounterQuestCompleted(left->EncounterID());
    // Without CompleteWithSuccess a loss counts like a win; with it, the objective fails.
    isWon || !CompleteWithSuccess.Get() ? Count() : Fail();
  }

  void ShowHighlight() override {
    if (HighlightButton.Get() && FindEncounter()) {
      PointAt(IsEntering() ? "ExploreButton" : "MapExploreMenu_ExploreButton");
    }
  }

  // The field has the same name as its enumeration and hides it inside the class, hence the Game::
  // in front of the type.
  Engine::GraphParameter<Game::EncounterOperation> EncounterOperation = Game::EncounterOperation::encounterEnter;
  Engine::GraphParameter<bool> OverrideRateSpawn = false, CompleteWithSuccess = false, HighlightButton = false;
  Engine::GraphParameter<float> OverrideRandomEncounterSpawnChancePercent = -1.0f;
  Engine::GraphParameter<std::string> RedirectionButtonTextID = "Go to encounter";
  // Graphs may set them; they change nothing.
  Engine::GraphParameter<bool> RedirectToWorldMap = false;
  Engine::GraphParameter<Engine::Vector3> HighlightOffset = Engine::Vector3{0, 0, 0};

  // Empty means that nothing has been reported, which isn't the same as a reported loss: only then
  // does Leave judge by the encounter itself.
  std::optional<bool> reportedWin_;
};

// Holds the graph until the player enters or leaves any encounter of a kind. Its quest knows nothing of it, so it is
// neither shown nor saved.
// Waiting: for graph authors.
class QuestObjectiveRandomEncounter final : public RequirementDialogue, public Event::IEncounterEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveRandomEncounter>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveRandomEncounter::EncounterOperation>("EncounterOperation")
        .Field<&QuestObjectiveRandomEncounter::EncounterGeneration>("EncounterGeneration");
  }

 private:
  bool JoinsItsQuest() const override { return false; }
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = TypeOfObjective(EncounterOperation.Get());
    record.ObjectiveKeyWordID = {EncounterGeneration.Get()};
  }
  // An empty kind takes every encounter that has data; one without data is refused even then. The
  // kind is compared by the text of the enumeration, so the graph has to spell it as ToText does.
  bool IsOfKind(const Encounter& encounter) const {
    if (!encounter || !encounter->Data()) return false;
    return EncounterGeneration.Get().empty() ||
           EncounterGeneration.Get() == ToText(encounter->Data()->EncounterGeneration());
  }

  void CountWhatIsThere() override {
    const auto first = std::ranges::find_if(Profile().Places.Encounters, [&](const Encounter& encounter) {
      return encounter->UIPlacement && IsOfKind(encounter);
    });
    if (first != Profile().Places.Encounters.end() && (*first)->State == EncounterState::inProgress) Count();
  }
  void Listen() override { ListenTo<Event::EncounterEventDispatcher>(*this); }
  // Both handlers are subscribed whatever the operation is, so each must check that it is the one
  // being waited for.
  void EncounterEventHandler_OnEncounterStarted(std::string, Encounter encounter) override {
    if (EncounterOperation.Get() == Game::EncounterOperation::encounterEnter && IsOfKind(encounter)) Count();
  }
  void EncounterEventHandler_OnEncounterCompleted(Encounter encounter) override {
    if (EncounterOperation.Get() == Game::EncounterOperation::encounterLeave && IsOfKind(encounter)) Count();
  }

  Engine::GraphParameter<Game::EncounterOperation> EncounterOperation = Game::EncounterOperation::encounterEnter;
  Engine::GraphParameter<std::string> EncounterGeneration;
};

// Encounters that are completed with so many stars, as the player has just seen them.
class QuestObjectiveEncounterCompletion final : public RequirementDialogue, public Event::IEncounterEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveEncounterCompletion>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveEncounterCompletion::EncounterID>("EncounterID")
        .Field<&QuestObjectiveEncounterCompletion::Any>("Any")
        .Field<&QuestObjectiveEncounterCompletion::NbrOfEncounterToComplete>("NbrOfEncounterToComplete")
        .Field<&QuestObjectiveEncounterCompletion::StarsRequired>("StarsRequired");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::EncounterStarsCompletion;
    record.AmountRequired = NbrOfEncounterToComplete.Get();
    // Reads the amount back from the record, so it has to follow the line that sets it.
    record.ObjectiveKeyWordID = {EncounterID.Get(), Engine::ToText(StarsRequired.Get()),
                                 Engine::ToText(record.AmountRequired)};
  }
  void Listen() override { ListenTo<Event::EncounterEventDispatcher>(*this); }
  void EncounterEventHandler_OnEncounterCompleted(Encounter encounter) override {
    // With StarsRequired at 2, a completion with 1 star is passed over and one with 2 or 3 goes on
    // to the next test.
    if (!encounter || StarsEarned(*encounter) < StarsRequired.Get()) return;
    // Any overrides a given EncounterID. No IDs are remembered, so completing the same encounter
    // twice calls Count twice.
    if (Any.Get() || EncounterID.Get().empty() || EncounterID.Get() == encounter->EncounterID()) Count();
  }

  Engine::GraphParameter<std::string> EncounterID;
  Engine::GraphParameter<bool> Any = false;
  Engine::GraphParameter<int> NbrOfEncounterToComplete = 1, StarsRequired = 0;
};

// The classes sit in an unnamed namespace, so code elsewhere can't name them in C++; these
// constants tie them to a text name instead.
const Engine::Described<QuestObjectiveSpawnEncounter> spawnEncounterClass("Game.QuestObjectiveSpawnEncounter");
const Engine::Described<QuestObjectiveSelectEncounter> selectEncounterClass("Game.QuestObjectiveSelectEncounter");
const Engine::Described<QuestObjectiveEncounter> encounterClass("Game.QuestObjectiveEncounter");
const Engine::Described<QuestObjectiveRandomEncounter> randomEncounterClass("Game.QuestObjectiveRandomEncounter");
const Engine::Described<QuestObjectiveEncounterCompletion> encounterCompletionClass(
    "Game.QuestObjectiveEncounterCompletion");

}  // namespace
}  // namespace Game
