#pragma once

#include "game/screens/journal/quest_view.h"

namespace Game {

class ObjectiveInstance;
class ProgressBar;

// One step of a quest, and how far it has come.
class JournalQuestObjectiveListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> firstObjectiveTxt, objectiveProgressTxt;
  Engine::Ref<ProgressBar> progressBar;
  Engine::Ref<Engine::GameObject> readyTag;

  void SetData(const ObjectiveInstance& data);
};

// A quest in full, with all its steps so far: the latest on top. It is for screens that show one quest alone.
// Waiting: for screen designers.
class ObjectiveInfoContainer final : public QuestView {
 public:
  Engine::Ref<Engine::GameObject> QuestBriefContainer, QuestMainContainer;  // before the quest starts, and from then on
  Engine::Ref<Engine::TextLabel> QuestTitle, questDescriptionTxt, RewardTitle;
  Engine::Ref<Engine::GameObject> ObjectivesList;
  std::shared_ptr<const Engine::Template> ObjectiveTemplate;

  void Setup(Quest data, JournalMenu* parentMenu);
  void RefreshTrakingStatus() { questTracker->RefreshTrakingStatus(); }
  void RefreshObjectiveLayout();

 private:
  void ListObjectives() const;
};

}  // namespace Game
