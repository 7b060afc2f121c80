/*
 * Shows the player's level and his progress to the next, as a number in a ring and as a bar. The
 * ring's number is set from outside, while the bar listens to the profile: it takes its first
 * value at once and moves to later ones.
 */
#include "game/hud/vitals/experience.h"

#include "engine/animation/tweens.h"
#include "engine/base/text.h"
#include "engine/ui/ui_tweens.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player/player_instance.h"
#include "game/profile/player_profile_component.h"

namespace Game {

void XpCircle::SetLevelValue(int level) {
  level_ = level;
  Level->SetText(Engine::ToText(level));
}

void XPBar::OnStarted() {
  Profile().Experience.OnXPChanged.Subscribe(*this, [this](int) { displayProgressXp(/*instant=*/false); });
  ShowLevel();
  displayProgressXp(/*instant=*/true);
}

void XPBar::ShowLevel() const {
  levelTxt->SetText(Engine::ToText(Profile().Experience.PlayerLevel()));
}

void XPBar::displayProgressXp(bool instant) {
  const PlayerInstance& player = Profile().Identity.Player;
  // With no next level to reach there is nothing to divide by, and the bar stays empty.
  if (player.NextXP() == 0) return xpProgressBar->SetFillAmount(0);
  const float ratio = static_cast<float>(player.CurrentXP()) / static_cast<float>(player.NextXP());
  instant ? xpProgressBar->SetFillAmount(ratio) : SetProgressXpRatio(ratio);
}

// Each full level is one run of the bar. A ratio of 2.3 fills it, empties it, goes on with 1.3,
// fills it again and ends at 0.3, in three runs of 0.35 seconds. A ratio of exactly 1 fills it and
// leaves it empty.
void XPBar::SetProgressXpRatio(float ratio) {
  constexpr float seconds = 0.35f;
  progressXpRatio_ = ratio;
  if (ratio < 1) return Engine::UiTweens::Fill(*xpProgressBar, ratio, {.Seconds = seconds});

  const auto beginAgain = [this, remainingXpRatio = ratio - 1] {
    xpProgressBar->SetFillAmount(0);
    if (remainingXpRatio > 0) SetProgressXpRatio(remainingXpRatio);
    ShowLevel();
  };
  Engine::UiTweens::Fill(*xpProgressBar, 1, {.Seconds = seconds, .OnComplete = beginAgain, .Owner = this});
}

}  // namespace Game
