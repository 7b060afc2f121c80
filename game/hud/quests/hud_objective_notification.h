#pragma once

#include <memory>

#include "game/core/events/quest_event_dispatcher.h"
#include "game/hud/quests/hud_objective_item.h"

namespace Game {

// The panel of both HUDs that shows the tracked quest. Without one it finds a quest to track, or slides away.
class HudObjectiveNotification final : public Engine::Component, public Event::IQuestEventHandler {
 public:
  Engine::Ref<Engine::RectTransform> ObjectiveItemContainer;  // what slides
  Engine::Ref<HudObjectiveItem> ObjectiveItem;
  Engine::Ref<Engine::GameObject> QuestDot;  // pulses for a moment when an objective is done
  Engine::Ref<Engine::GameObject> CollapseButton, ArrowIco;

  const Quest& TrackedQuest() const { return trackedQuest_; }
  bool IsOpen() const { return isOpen_; }

  void SetForceClose(bool forceClose);  // while a banner shows
  void ToggleObjectiveContainer() { SetOpen(!isOpen_); }
  void QuestUpdated(Quest quest);
  void Stop();

  void ClickObjective() const;
  static void OnGoToObjective(Quest quest);
  static void OpenJournal();

 private:
  void OnStarted() override;
  void RefreshTrackedQuest();
  Quest ChooseQuest() const;
  void ShowQuest(Quest quest);
  void TrackShownQuest();
  void SetOpen(bool open);

  void QuestEventHandler_QuestStarted(Quest quest) override;
  void QuestEventHandler_OnQuestCompleted(Quest) override;
  void QuestEventHandler_OnQuestTracked(Quest quest) override;
  void QuestEventHandler_OnQuestAdvance(Quest quest) override;
  void QuestEventHandler_QuestObjectiveProgress(std::shared_ptr<ObjectiveInstance> objective) override;

  void PlayAnimObjectiveComplete();
  void ShowCompletedMark();
  void EndCompleteAnimation();
  void KillCompleteAnimation();

  Quest trackedQuest_, lastUpdatedQuest_;
  bool isOpen_ = true, forcedClose_ = false;
  bool isAnimating_ = false;  // an objective is being struck out
  bool forcedTrack_ = false;  // the panel itself is asking the profile to track a quest
};

}  // namespace Game
