/*
 * Shows the course of a battle for the base, driven by the battle's own events. OnStarted finds
 * the battle, subscribes to it and reports itself ready; from then on waves, enemies and seconds
 * are written as they come. The big title is shared by new waves and struck gates, so the later
 * news replaces the earlier. The button to skip and the count of enemies take turns, as the battle
 * allows. Its end leads, after a pause, to the result popup, unless the player is on his feet
 * while friends fight on.
 */
#include "game/hud/encounter/base_defence_ui_container.h"

#include "engine/animation/animator.h"
#include "engine/animation/tweens.h"
#include "engine/base/text.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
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
  // The handlers use battle_ without a check, which holds because they are subscribed only past
  // this point.
  if (!battle_) return Object().SetActive(false);
  battle_->BaseDefenseEvent.Subscribe<&BaseDefenceUiContainer::OnBattleOver>(*this);
  battle_->WaveEvent.Subscribe<&BaseDefenceUiContainer::OnWave>(*this);
  battle_->WaveComplete.Subscribe<&BaseDefenceUiContainer::UpdateButtons>(*this);
  battle_->UpdateEnemyCount.Subscribe<&BaseDefenceUiContainer::OnEnemyCount>(*this);
  battle_->UpdateWaveTime.Subscribe<&BaseDefenceUiContainer::OnWaveTime>(*this);
  battle_->GateStruck.Subscribe<&BaseDefenceUiContainer::OnGateStruck>(*this);
  ShowPart(bigTitle, false);
  ShowPart(bigCountDownTxt, false);
  ShowPart(waveCountContainer, false);
  // Last, because the answer may be a first wave: were the parts hidden after it, they would
  // vanish again.
  battle_->UIReady.Raise();
}

void BaseDefenceUiContainer::OnWave(const WaveEventArgs& wave) {
  // Wave 0 is the time to prepare, so a battle of 5 waves counts from "0/5" to "5/5".
  const bool isPreparation = wave.CurrentWave == 0;
  wave_ = wave;
  if (!isPreparation) PlayUISound("WaveStarted");

  ShowPart(waveCountContainer, true);
  ShowPart(initTimeContainer, isPreparation);
  remainingWaveTxt->SetText(Engine::Format("{0}/{1}", wave.CurrentWave, wave.TotalWaves));
  if (wave.CurrentWave == wave.TotalWaves) {
    waveRemainingTimeTxt->SetText(LocalizationManager::Localize("UI_Text_FinalWave"));
  }
  skipWaveLabelTxt->SetText(LocalizationManager::Localize(isPreparation ? "UI_Text_StartWave" : "UI_Text_NextWave"));
  UpdateButtons();

  Announce(isPreparation ? LocalizationManager::Localize("UI_Text_PrepareYourself")
                         : LocalizationManager::LocalizeWithVar("UI_Text_WaveStarted", wave.CurrentWave));
}

void BaseDefenceUiContainer::Announce(const std::string& news) const {
  ShowPart(bigTitle, true);
  bigTitleTxt->SetText(news);
  if (myAnimator) myAnimator->Play("HUDbigTitleAnim");
}

void BaseDefenceUiContainer::UpdateButtons() const {
  const bool canSkip = battle_->CanSkipWaveTimer();
  ShowPart(skipWaveButton, canSkip);
  ShowPart(ennemyCountContainer, !canSkip);
}

void BaseDefenceUiContainer::OnWaveTime(float seconds) {
  const auto whole = static_cast<int>(seconds);
  // Goes on only when the whole second changes: 4.9 and 4.1 both give 4, so the sound and the
  // animation come once for it, however often the time is reported.
  if (std::exchange(remainingTime_, whole) == whole) return;
  UpdateButtons();  // the player may have become his room's master
  waveRemainingTimeTxt->SetText(StringUtilities::GetShortCountdown(whole));
  WritePart(initTimeTxt, waveRemainingTimeTxt->Text());
  // Only 5 down to 1 are counted in big digits: 5.9 shows a 5, while 0.8 becomes 0 and ends here.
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

static bool IsInSight(Engine::Vector3 place) {
  constexpr Engine::Rect clearOfTheHud{{0, 0.22f}, {1, 1}};  // his weapons cover the lower edge
  const Engine::Camera* camera = Engine::Camera::Main();
  return camera && clearOfTheHud.Contains(Engine::Vector2(camera->WorldToViewport(place)));
}

// Raiders walk past who waits for them a few steps before it.
void BaseDefenceUiContainer::OnGateStruck(Engine::Vector3 gate, float health) {
  const double now = Engine::Time::Now();
  // A blow that is passed over doesn't move lastAlarm_. Of unseen blows at 10, 12 and 17 seconds,
  // the first and the last are announced.
  if (now - lastAlarm_ < secondsBetweenAlarms || health <= 0 || IsInSight(gate)) return;
  lastAlarm_ = now;
  PlayUISound("GateStruck");
  // A share becomes a rounded percentage: 0.456 is told as 46.
  Announce(LocalizationManager::LocalizeWithVar("UI_Text_GateStruck", std::lround(health * 100)));
}

// Of a fall and the end of the battle soon after it, only the end is told.
void BaseDefenceUiContainer::OnBattleOver(const BaseDefenseEventArgs& outcome) {
  // The wait of an earlier call runs under the same owner, so this drops its popup and the pause
  // begins anew.
  Engine::Tweens::Kill(*this);
  // The outcome is captured by value, as the reference needn't outlive the event.
  Engine::Tweens::After(*this, outcome.BattleWon ? 2 : 3, [this, outcome] {
    // Asked only after the pause, since the player may fall or rise during it.
    const CharacterComponent* player = FindMainCharacter();
    if (!player || !player->IsDead()) {  // or a friend has helped him up again
      LostItems.clear();
      if (outcome.FriendsFightOn) return;
    }
    Menus().Push(UIManager::BaseDefenceResultScreenPopup,
                 BaseDefenseResultPopupPushParam{.BattleWon = outcome.BattleWon,
                                                 .FriendsFightOn = outcome.FriendsFightOn,
                                                 .Items = LostItems.empty() ? outcome.Items : LostItems});
  });
}

}  // namespace Game
