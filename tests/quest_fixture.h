#pragma once

#include <map>

#include "engine/assets/catalogue.h"
#include "engine/graph/behaviour_graph.h"
#include "engine/json/serializer.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/data/cells/table_converters.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/dialogue/dialogue_manager.h"
#include "game/quests/quest_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "menu_fixture.h"

namespace Game {

inline Engine::GameStatic<std::map<std::string, std::string, std::less<>>> graphsOfTests;
inline const Engine::AssetFamily<Engine::BehaviourGraph> graphsOfTestsFamily(
    "Test_", [](std::string_view name) -> std::shared_ptr<Engine::BehaviourGraph> {
      const auto graph = graphsOfTests->find(name);
      return graph == graphsOfTests->end() ? nullptr : std::make_shared<Engine::BehaviourGraph>(graph->second);
    });

// Makes the graph "Test_<name>": it names its quest, runs those nodes one after the other, and completes the quest.
inline void WriteQuestGraph(const std::string& name, std::string_view nodes, std::string_view questID = {}) {
  (*graphsOfTests)[name] = Engine::Format(
      R"({{"tree": {{"sequence": [{{"action": "QuestObjectiveStart", "UID": "start", "QuestID": {0}}}, {1},
                                  {{"action": "QuestObjectiveCompleted", "UID": "done"}}]}}}})",
      questID.empty() ? "\"Test_" + name + "\"" : std::string(questID), nodes);
}

// A player before the UI hub, with a quest manager and the shipped quests.
class QuestManagerFixture : public MenuFixture {
 protected:
  using Quest = std::shared_ptr<QuestInstance>;

  QuestManagerFixture() {
    global_->Add<DialogueManager>();
    global_->AddChild("Quests").Add<QuestManager>();
    hub.TutorialManager->Init();
    hub.IsLoaded = true;
    Event::DialogueEventDispatcher::Register(hub);
    Event::MenuEventDispatcher::Register(hub);
  }
};

// The same without any quest but those that the test defines.
//
//   const auto quest = Begin(R"({"action": "QuestObjectiveUIClicked", "UID": "tap", "UITargetID": "Go"})");
class QuestFixture : public QuestManagerFixture {
 protected:
  QuestFixture() { Data().questData->Rows().clear(); }

  // The row and the graph of quest "Test_<name>". It starts by itself, unless the cells say otherwise.
  QuestData& Define(const std::string& name, std::string_view nodes, std::string_view cells = "{}") {
    WriteQuestGraph(name, nodes);
    Engine::Json row{{"AutoStart", true}};
    row.update(Engine::ParseJson(cells));
    rows_.push_back(ReadRow<QuestData>(row));
    rows_.back()->SetID("Test_" + name);
    Data().questData->Append(rows_.back().get());
    return *rows_.back();
  }
  template <class Row>
  static std::shared_ptr<Row> ReadRow(const Engine::Json& cells) {
    Engine::Serializer serializer;
    RegisterTableConverters(serializer);
    return serializer.Read<std::shared_ptr<Row>>(cells);
  }
  static void StartQuests() {
    Quests().PrepareQuests();
    Quests().StartQuestFSM();
    RunGraphs();
  }
  // One quest, running.
  Quest Begin(std::string_view nodes, std::string_view cells = "{}") {
    Define("Quest", nodes, cells);
    StartQuests();
    return Named("Quest");
  }

  static Quest Named(const std::string& name) { return Quests().GetQuest("Test_" + name); }
  static void RunGraphs() { Frames(4); }
  static void PauseAndResume() {
    Quests().StopAllFSM(/*destroy=*/true);
    Frames();
    Quests().StartQuestFSM();
    RunGraphs();
  }
  static void Click(const std::string& target, const std::string& category = {}) {
    Event::MenuEventDispatcher::RaiseUIClickled(target, category);
    RunGraphs();
  }
  // A node that waits for Click(target). Its UID is that name too.
  static std::string WaitFor(const std::string& target, std::string_view more = {}) {
    return Engine::Format(R"({{"action": "QuestObjectiveUIClicked", "UID": "{0}", "UITargetID": "{0}"{1}{2}}})", target,
                          more.empty() ? "" : ", ", more);
  }

 private:
  std::vector<std::shared_ptr<QuestData>> rows_;
};

// For one kind of objective after another, each in a quest of its own.
//
//   const auto objective = Open("ItemSpent", R"("ItemID": "Stone")");
class ObjectiveFixture : public QuestFixture {
 protected:
  std::shared_ptr<ObjectiveInstance> Open(std::string_view kind, std::string_view parameters) {
    if (opened_ == 0) StartQuests();
    QuestData& row = Define(Engine::ToText(++opened_),
                            Engine::Format(R"({{"action": "QuestObjective{0}", "UID": "it", {1}}})", kind, parameters) +
                                "," + WaitFor("Never"));
    Profile().Quests.CreateGrimoire(row);
    Quests().ForceStartQuest(row.ID());
    RunGraphs();
    return Named(Engine::ToText(opened_))->GetObjective("it");
  }

 private:
  int opened_ = 0;
};

}  // namespace Game
