#pragma once

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/text/text_label.h"
#include "game/core/owned_things.h"
#include "game/ui/bars/progress_bar.h"

namespace Game {

class ObjectiveInstance;

// A quest with the objective that is to be done next, and how far that is.
class HudObjectiveItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, ObjectiveTxt, ObjectiveProgress;
  Engine::Ref<ProgressBar> progressBar;
  Engine::Ref<Engine::GameObject> separator;   // in place of the bar
  Engine::Ref<Engine::GameObject> readyTag;    // with an animator
  Engine::Ref<Engine::GameObject> GotoButton;  // for as long as it leads somewhere
  Engine::Ref<Engine::CanvasGroup> Content;
  Engine::Ref<Engine::CanvasGroup> StrokeContainer;  // strikes out what is done
  Engine::Ref<Engine::GameObject> CompletedObjective;
  Engine::Ref<Engine::GameObject> Line;  // all but the title: hidden until the quest has something to ask
  bool playReadyTagAnimationOnStart = false;

  Quest QuestInstance;
  bool IsReadyToComplete = false;
  bool IsEmpty() const { return ObjectiveTxt->Text().empty(); }

  bool Setup(Quest quest);  // false for one without a title, which it can't show
  void UpdateObjectiveData(const ObjectiveInstance* objective);
  void UpdateObjectiveProgress(const ObjectiveInstance* objective);
  void ShowQuestUpdate();

 private:
  void OnCreated() override;
  void OnFrame() override;
};

}  // namespace Game
