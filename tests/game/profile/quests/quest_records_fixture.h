/*
 * Gives quest tests a quest, running objectives and a log of quest events. The fixture registers
 * itself with the dispatcher when it is built, and its handlers append one line per event to a
 * shared list. A test acts on a quest and then compares what Heard returns.
 */
#pragma once

#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/tables/quest_tables.h"
#include "game/profile/player_state_fixture.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {

// Notes what the game hears of quests.
class QuestRecordsFixture : public PlayerStateFixture, public Event::IQuestEventHandler {
 protected:
  QuestRecordsFixture() { Event::QuestEventDispatcher::Register(*this); }

  // Of the first quest of the game, which asks for nothing, starts by itself and has no reward.
  static Quest MakeQuest(std::string_view changedCells = "{}") {
    // Change works on the row in place, so the changed cells stay on it after the quest has been
    // made.
    return QuestInstance::Create(Change(*Data().Quests.GetQuestData("FTUE_01"), changedCells));
  }
  // The amount replaces whatever the record says, and the objective joins the quest before it
  // starts.
  template <class Objective = ObjectiveInstance>
  static std::shared_ptr<Objective> StartObjective(const Quest& quest, int amount, ObjectiveInstanceData record = {}) {
    record.AmountRequired = amount;
    const auto objective = std::make_shared<Objective>(record);
    quest->AddObjective(objective);
    objective->StartObjective(0);
    return objective;
  }
  // Empties the log as it hands it over, so a test sees just what came since its last call.
  Lines Heard() { return std::exchange(heard_, {}); }

 private:
  // The state is turned into text at once, so later changes to the quest do not alter the note.
  void QuestEventHandler_OnQuestAdvance(Quest quest) override { heard_.push_back("advance " + ToText(quest->State)); }
  void QuestEventHandler_OnQuestCompleted(Quest quest) override { heard_.push_back("end " + ToText(quest->State)); }
  void QuestEventHandler_QuestStarted(Quest) override { heard_.push_back("started"); }
  void QuestEventHandler_QuestObjectiveProgress(std::shared_ptr<ObjectiveInstance> objective) override {
    heard_.push_back(objective->ProgressText());
  }
  void QuestEventHandler_OnQuestTracked(Quest) override { heard_.push_back("tracked"); }
  void QuestEventHandler_OnQuestVisibilityChanged(Quest quest) override {
    heard_.push_back(quest->IsVisible() ? "was visible" : "was hidden");
  }

  Lines heard_;
};

}  // namespace Game
