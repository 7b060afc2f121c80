// Objectives that are met when a dialogue has been heard to its end.
#include "engine/async/waits.h"
#include "engine/reflect/description.h"
#include "game/core/async/more_async.h"
#include "game/core/events/dialogue_event_dispatcher.h"
#include "game/quests/dialogue/dialogue_manager.h"
#include "game/quests/tasks/requirement_dialogue.h"
#include "game/ui/hub/unasked_screens.h"

namespace Game {
namespace {

// Turns a finished dialogue into progress on an objective. The shared base subscribes to the
// dialogue dispatcher in Listen and counts when the ID of a completed dialogue equals its own
// DialogueID. The tasks built on it differ in how the dialogue gets started: through a redirection
// button, through an entry left with the dialogue manager, or by the task itself, which raises the
// start event when its turn comes. Listening has to begin before the dialogue ends, since the
// handler hears nothing of earlier completions.
template <class Base>
class WaitingForDialogue : public Base, public Event::IDialogueEventHandler {
 protected:
  void Listen() override { this->template ListenTo<Event::DialogueEventDispatcher>(*this); }

  Engine::GraphParameter<std::string> DialogueID;

 private:
  // The comparison is exact, case included. Completions of other dialogues pass without effect.
  void DialogueEventHandler_OnDialogueCompleted(std::string dialogueID) final {
    if (dialogueID == DialogueID.Get()) this->Count();
  }
};

// The player starts it, with the objective's button.
// Waiting: for graph authors.
class QuestObjectiveSpeakTo final : public WaitingForDialogue<RequirementDialogue> {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveSpeakTo>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveSpeakTo::DialogueID>("DialogueID")
        .Field<&QuestObjectiveSpeakTo::RedirectionButtonTextID>("RedirectionButtonTextID");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::SpeakTo;
    // For a DialogueID of "Intro" this gives "DialogMenu_Intro".
    record.Redirection = "DialogMenu_" + DialogueID.Get();
    record.RedirectionButtonTextID = RedirectionButtonTextID.Get();
  }

  Engine::GraphParameter<std::string> RedirectionButtonTextID = "Speak to";
};

// The player starts it, by walking up to the target.
class QuestObjectiveDialogueCompleted final : public WaitingForDialogue<MainSubObjectivesTask> {
 public:
  // Covers a task that is destroyed without Clear. After a Clear there is nothing left to
  // withdraw.
  ~QuestObjectiveDialogueCompleted() override { Withdraw(); }

  static void Describe(Engine::ClassDescription<QuestObjectiveDialogueCompleted>& about) {
    about.Base<MainSubObjectivesTask>()
        .Field<&QuestObjectiveDialogueCompleted::DialogueID>("DialogueID")
        .Field<&QuestObjectiveDialogueCompleted::Target>("Target");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::DialogueCompleted;
    record.ObjectiveKeyWordID = {Target.Get()};
  }
  void Listen() override {
    // The handler is subscribed before the entry is added, so a dialogue begun through the entry
    // cannot end unheard.
    WaitingForDialogue::Listen();
    dialogues_ = FindDialogues();
    // Kept as plain strings, so that Withdraw removes the very pair that was added, even if the
    // graph's values have changed since.
    pending_ = {Target.Get(), DialogueID.Get()};
    if (dialogues_) dialogues_->AddPendingDialogueObjective(pending_.first, pending_.second);
  }
  void Clear() override {
    WaitingForDialogue::Clear();
    Withdraw();
  }
  void Withdraw() {
    // The exchange empties dialogues_ before the call, so Clear followed by the destructor removes
    // the entry once.
    if (dialogues_) std::exchange(dialogues_, nullptr)->RemovePendingDialogueObjective(pending_.first, pending_.second);
  }

  Engine::GraphParameter<std::string> Target;
  Engine::Ref<DialogueManager> dialogues_;
  std::pair<std::string, std::string> pending_;  // the variables may be gone before the task is
};

// It starts by itself, once. One that waits for its quest to be tracked is left to a later node: see
// RequirementDialogue.
class QuestObjectiveTriggerDialogue final : public WaitingForDialogue<MainSubObjectivesTask> {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveTriggerDialogue>& about) {
    about.Base<MainSubObjectivesTask>()
        .Field<&QuestObjectiveTriggerDialogue::DialogueID>("DialogueID")
        .Field<&QuestObjectiveTriggerDialogue::WaitTime>("WaitTime")
        .Field<&QuestObjectiveTriggerDialogue::TriggerWhenQuestIsTracked>("TriggerWhenQuestIsTracked");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::TriggerDialogue;
    record.ObjectiveKeyWordID = {DialogueID.Get()};
    // The flag is only cleared here; with the parameter off, the record keeps what it had.
    if (TriggerWhenQuestIsTracked.Get()) record.IsOptional = false;
  }
  // Does not start listening; unless the objective is already over, that waits for OnFrame.
  void Execute() override {
    if (IsOver()) Finish();
  }

  void OnFrame() override {
    if (Quest().IsSkipped) return Skip();
    // The flag is touched only once the wait is over. With a WaitTime of 2, a frame at 1.9 returns
    // by the first test; the first frame at 2.0 or later sets the flag and goes on; later frames
    // return by the second test.
    if (ElapsedTime() < WaitTime.Get() || std::exchange(isTrigger_, true)) return;
    // Must come before StartInItsTurn, whose loop ends at once when the task is not listening.
    StartListening();
    if (TriggerWhenQuestIsTracked.Get() && !Quest().IsTracked()) return EndAction();
    MoreAsync::FireAndForgetTask(StartInItsTurn());
    if (!HoldsItsNode()) EndAction();
  }

  // Its turn comes again only when it was cut short, with the UI of a scene that was left.
  Engine::Task<> StartInItsTurn() {
    for (co_await TurnOf(Unasked::Story); IsListening(); co_await TurnOf(Unasked::Story)) {
      Event::DialogueEventDispatcher::RaiseStartDialogue(DialogueID.Get());
      // Keeps the next turn from being asked for in the same frame in which the dialogue was
      // raised.
      co_await Engine::NextFrame{};
    }
  }

  Engine::GraphParameter<float> WaitTime = 0.0f;  // seconds
  Engine::GraphParameter<bool> TriggerWhenQuestIsTracked = false;
  bool isTrigger_ = false;
};

const Engine::Described<QuestObjectiveSpeakTo> speakToClass("Game.QuestObjectiveSpeakTo");
const Engine::Described<QuestObjectiveDialogueCompleted> dialogueCompletedClass("Game.QuestObjectiveDialogueCompleted");
const Engine::Described<QuestObjectiveTriggerDialogue> triggerDialogueClass("Game.QuestObjectiveTriggerDialogue");

}  // namespace
}  // namespace Game
