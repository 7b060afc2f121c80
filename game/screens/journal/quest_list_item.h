#pragma once

#include "game/screens/journal/quest_view.h"

namespace Game {

class ColorSchemeManager;
class ITutorialTarget;
class ProgressBar;
class RemainingTimeUI;
class RewardGachaContainer;

// A quest's card in the journal. It shows different quests over time, so each set-up writes all of it.
class QuestListItem final : public QuestView {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, ObjectiveTxt, GoBackMessage;
  Engine::Ref<Engine::GameObject> LoadingWheel, ObjectiveContainer, GoBackMessageContainer, RewardItemsContainer;
  Engine::Ref<ProgressBar> ObjectiveProgressBar;
  Engine::Ref<Game::RewardGachaContainer> RewardGachaContainer;
  Engine::Ref<RemainingTimeUI> RemainingTime;
  Engine::Ref<ColorSchemeManager> ColorManager;  // 0 plain, 1 tracked, 2 ready to claim
  Engine::Ref<ITutorialTarget> ClaimTarget, TrackTarget;
  Engine::Ref<ITutorialTarget> CardTarget, OwnTrackTarget, OfferingTarget;  // named after its quest

  void SetData(Quest data, JournalMenu* journalMenu);
  void RefreshTrakingStatus();
  void RegisterMarkerTargets() const;  // of the buttons that can be used

 private:
  void ShowPicture();
  void OnPictureAnswered(bool) const { LoadingWheel->SetActive(false); }
  void ShowOffering() const;
  bool CanHandOver() const;
  void ShowObjective() const;
  void ShowCountdown() const;
  void ShowWhetherAtHome() const;
  void populateRewardList();

  bool isSettingUp_ = false;
};

}  // namespace Game
