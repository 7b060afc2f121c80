#pragma once

#include <string_view>

#include "engine/async/task.h"
#include "engine/ui/text/text_label.h"
#include "game/core/owned_things.h"
#include "game/homebase/base_defense.h"

namespace Engine {
class Animator;
}  // namespace Engine

namespace Game {

class ActionButton;

// The waves of a battle for the base, the time until the next and the enemies that are left. Hidden without a battle.
class BaseDefenceUiContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> waveCountContainer, ennemyCountContainer, initTimeContainer, bigTitle;
  Engine::Ref<Engine::TextLabel> remainingWaveTxt, waveRemainingTimeTxt, ennemyCountTxt, initTimeTxt;
  Engine::Ref<Engine::TextLabel> bigTitleTxt, bigCountDownTxt, skipWaveLabelTxt;
  Engine::Ref<ActionButton> skipWaveButton;
  Engine::Ref<Engine::Animator> myAnimator;  // "HUDbigTitleAnim", "HUDcountDownNumberAnim"
  Items LostItems;                           // by the player who fell

  IBaseDefense* BaseDefenceManager() const { return battle_.Get(); }
  int CurrentWave() const { return wave_.CurrentWave; }
  int TotalWaves() const { return wave_.TotalWaves; }
  int RemainingTime() const { return remainingTime_; }
  int RemainingEnnemy() const { return remainingEnnemy_; }

  void SkipWaveButton_OnClick() const { battle_->SkipCurrentWaveTimer(); }

 private:
  static constexpr double secondsBetweenAlarms = 6;

  void OnStarted() override;
  void OnWave(const WaveEventArgs& wave);
  void Announce(const std::string& news) const;
  void UpdateButtons() const;
  void OnWaveTime(float seconds);
  void OnEnemyCount(int count);
  void OnGateStruck(Engine::Vector3 gate, float health);
  void OnBattleOver(const BaseDefenseEventArgs& outcome);

  Engine::Ref<IBaseDefense> battle_;
  WaveEventArgs wave_;
  double lastAlarm_ = -secondsBetweenAlarms;
  int remainingTime_ = 0, remainingEnnemy_ = 0;
};

}  // namespace Game
