#include "game/hud/encounter/base_defence_ui_container.h"

#include "engine/animation/animator.h"
#include "engine/animation/tweens.h"
#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "game/core/localization/localization_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

void BaseDefenceUiContainer::OnStarted() {
  battle_ = Engine::Scenes::FindFirst<IBaseDefense>();
  if (!battle_) return Object().SetActive(false);
  battle_->BaseDefenseEvent.Subscribe<&BaseDefenceUiContainer::OnBattleOver>(*this);
  battle_->WaveEvent.Subscribe<&BaseDefenceUiContainer::OnWave>(*this);
  battle_->WaveComplete.Subscribe<&BaseDefenceUiContainer::OnWaveComplete>(*this);
  battle_->UpdateEnemyCount.Subscribe<&BaseDefenceUiContainer::OnEnemyCount>(*this);
  battle_->UpdateWaveTime.Subscribe<&BaseDefenceUiContainer::OnWaveTime>(*this);
  ShowPart(bigTitle, false);
  ShowPart(bigCountDownTxt, false);
  ShowPart(waveCountContainer, false);
  battle_->UIReady.Raise();
}

void BaseDefenceUiContainer::OnWave(const WaveEventArgs& wave) {
  const bool isPreparation = wave.CurrentWave == 0;
  wave_ = wave;
  if (isPreparation) totalWaveCompleted_ = 0;
  if (!isPreparation) PlayUISound("WaveStarted");

  ShowPart(waveCountContainer, true);
  ShowPart(initTimeContainer, isPreparation);
  remainingWaveTxt->SetText(Engine::Format("{0}/{1}", wave.CurrentWave, wave.TotalWaves));
  if (wave.CurrentWave == wave.TotalWaves) {
    waveRemainingTimeTxt->SetText(LocalizationManager::Localize("UI_Text_FinalWave"));
  }
  skipWaveLabelTxt->SetText(LocalizationManager::Localize(isPreparation ? "UI_Text_StartWave" : "UI_Text_NextWave"));
  UpdateButtons();

  ShowPart(bigTitle, true);
  bigTitleTxt->SetText(isPreparation ? LocalizationManager::Localize("UI_Text_PrepareYourself")
                                     : LocalizationManager::LocalizeWithVar("UI_Text_WaveStarted", wave.CurrentWave));
  if (myAnimator) myAnimator->Play("HUDbigTitleAnim");
}

void BaseDefenceUiContainer::OnWaveComplete() {
  ++totalWaveCompleted_;
  UpdateButtons();
}

void BaseDefenceUiContainer::UpdateButtons() const {
  const bool canSkip = CurrentWave() < TotalWaves() && totalWaveCompleted_ >= CurrentWave();
  ShowPart(skipWaveButton, canSkip);
  ShowPart(ennemyCountContainer, !canSkip);
}

void BaseDefenceUiContainer::OnWaveTime(float seconds) {
  const auto whole = static_cast<int>(seconds);
  if (std::exchange(remainingTime_, whole) == whole) return;
  waveRemainingTimeTxt->SetText(StringUtilities::GetShortCountdown(whole));
  WritePart(initTimeTxt, waveRemainingTimeTxt->Text());
  if (whole < 1 || whole > 5) return;

  bigCountDownTxt->SetText(Engine::ToText(whole));
  ShowPart(bigCountDownTxt, true);
  PlayUISound("TimerCount");
  if (myAnimator) myAnimator->Play("HUDcountDownNumberAnim");
}

void BaseDefenceUiContainer::OnEnemyCount(int count) {
  remainingEnnemy_ = count;
  ennemyCountTxt->SetText(Engine::ToText(count));
}

void BaseDefenceUiContainer::OnBattleOver(const BaseDefenseEventArgs& outcome) {
  Engine::Tweens::After(*this, outcome.BattleWon ? 2 : 3, [this, outcome] {
    Menus().Push(UIManager::BaseDefenceResultScreenPopup,
                 BaseDefenseResultPopupPushParam{.BattleWon = outcome.BattleWon,
                                                 .Items = LostItems.empty() ? outcome.Items : LostItems});
  });
}

}  // namespace Game
