/*
 * Runs quests that speak and taps through what they say, to check that each dialogue is heard the
 * right number of times and completes its objective. Quests are written as JSON, begun through the
 * quest fixture and heard through the dialog menu. The speakers' initials make a short string such
 * as "TTTMM", which shows both the order and the number of lines.
 */
#include "engine/ui/text/text_label.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/tutorial/dialog_menu.h"
#include "game/ui/navigation/redirection_manager.h"
#include "quest_fixture.h"

namespace Game {
namespace {

class Dialogue : public QuestFixture {
 protected:
  // What is said until the screen has gone: the first letter of the speaker for each line.
  static std::string TapThrough() {
    std::string speakers;
    // Ten taps are the limit, so a dialogue that starts over and over fails the comparison instead
    // of hanging the test.
    for (int tap = 0; tap < 10; ++tap) {
      // A frame passes before each look, so that the next line or menu can come up and the
      // previous one can go.
      Engine::FrameLoop::StepThrough(1);
      const auto* menu = dynamic_cast<DialogMenu*>(Menus().Top());
      if (!menu) break;
      speakers += menu->NpcNameText->Text().front();
      EXPECT_TRUE(TapControl("DialogTap"));
    }
    return speakers;
  }
  // Extra fields go in just before the closing brace, so a text that isn't empty must bring its
  // own leading comma.
  static std::string Trigger(const std::string& dialogue, std::string_view more = {}) {
    return R"({"action": "QuestObjectiveTriggerDialogue", "UID": "talk", "DialogueID": ")" + dialogue + "\"" +
           std::string(more) + "}";
  }
};

TEST_F(Dialogue, TwoQuestsThatSpeakAtOnceAreBothHeard) {
  // Defined before the other quest begins, so that both want to speak at once. Three lines by T
  // are followed by the two by M that belong to the hearth.
  Define("Other", Trigger("Dialog_Waking"));
  const Quest quest = Begin(Trigger("Dialog_Hearth"));
  EXPECT_EQ(TapThrough(), "TTTMM");
  EXPECT_TRUE(quest->IsCompleted() && Named("Other")->IsCompleted() && hub.IsDialogueOver);
}

TEST_F(Dialogue, OneThatAPauseStartsAgainIsHeardOnce) {
  const Quest quest = Begin(Trigger("Dialog_Hearth"));
  // Resuming starts the objective again while its dialogue is still open. Heard twice it would
  // give "MMMM".
  PauseAndResume();
  EXPECT_EQ(TapThrough(), "MM");
  EXPECT_TRUE(quest->IsCompleted());
}

TEST_F(Dialogue, OneThatIsCutShortByAChangeOfSceneBeginsAnew) {
  const Quest quest = Begin(Trigger("Dialog_Hearth"));
  // Waits for the menu but taps nothing, so after the change of scene both lines are still to
  // come.
  Shown<DialogMenu>();
  LeaveScene();
  EXPECT_EQ(TapThrough(), "MM");
  EXPECT_TRUE(quest->IsCompleted());
}

TEST_F(Dialogue, OneThatWasNeverPublishedHoldsNobodyUp) {
  // Handed over by address, so it has to outlive the quests that look it up. It stands for a
  // dialogue with an empty table, while the quest below names one that isn't there at all.
  Table<DialogLineData> noLines;
  Data().Quests.Dialogs.Set("Dialog_WithoutTable", &noLines);
  Define("Other", Trigger("Dialog_WithoutTable"));
  const Quest quest = Begin(Trigger("Dialog_Unknown"));
  EXPECT_EQ(TapThrough(), "");
  EXPECT_TRUE(quest->IsCompleted() && Named("Other")->IsCompleted());
}

TEST_F(Dialogue, OneCanWaitUntilItsQuestIsTracked) {
  const Quest quest = Begin(Trigger("Dialog_Hearth", R"(, "TriggerWhenQuestIsTracked": true)") + "," +
                            WaitFor("A", R"("DialogueIDToAutoComplete": "Dialog_Hearth")"));
  EXPECT_EQ(TapThrough(), "");
  // Nothing was heard before this: tracking the quest is what sets the dialogue off.
  Profile().Quests.TrackQuest(quest);
  EXPECT_EQ(TapThrough(), "MM");
  EXPECT_TRUE(quest->GetObjective("talk")->IsCompleted());
}

TEST_F(Dialogue, TheButtonOfAnObjectiveCompletesIt) {
  const Quest quest = Begin(R"({"action": "QuestObjectiveSpeakTo", "UID": "ask", "DialogueID": "Dialog_IvosMap"})");
  RedirectionManager::Goto(quest->Objective()->Redirection);
  EXPECT_EQ(TapThrough(), "II");
  EXPECT_TRUE(quest->IsCompleted());
}

TEST_F(Dialogue, WaitsAtItsTargetForAsLongAsItsGraphLives) {
  Begin(
      R"({"action": "QuestObjectiveDialogueCompleted", "UID": "visit", "DialogueID": "Dialog_Hearth", "Target": "Maren"})");
  const DialogueManager& dialogues = Dialogues();
  // Destroying the graphs must also take the dialogue away from its target. Resuming puts it back,
  // exactly once, and completing it removes it for good.
  Quests().StopAllFSM(/*destroy=*/true);
  Frames();
  EXPECT_TRUE(dialogues.GetDialogue("Maren").empty());
  PauseAndResume();
  EXPECT_EQ(dialogues.GetDialogue("Maren"), std::vector<std::string>{"Dialog_Hearth"});
  Event::DialogueEventDispatcher::RaiseDialogueCompleted("Dialog_Hearth");
  EXPECT_TRUE(dialogues.GetDialogue("Maren").empty());
}

}  // namespace
}  // namespace Game
