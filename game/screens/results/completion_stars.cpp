/*
 * Holds what the result screens share about stars, and a strip that shows the last encounter's
 * completion with them. For the strip, ComputeCompletion sets the fills, PrepForAnim hides
 * everything, and AnimateIn fades in the container before DropStars lets the stars fall. The fills
 * have to be set before the drop, because they decide which stars sound.
 */
#include "game/screens/results/completion_stars.h"

#include "engine/scene/game_object.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "engine/ui/ui_tweens.h"
#include "game/core/localization/localization_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/presentation/sound/sound_ui_data.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/quest_manager.h"

namespace Game {

bool AlwaysEarnsAllStars(const EncounterInstance& encounter) {
  return encounter.EncounterID() == QuestManager::FTUE_QUEST_ID;
}

// Counts from 0; an index of 3 or more makes at() throw.
void PlayStarSound(size_t star) {
  constexpr std::array<const char*, starsOfAnEncounter> sounds{
      SoundUIData::PLAY_FIRST_STAR_PANEL, SoundUIData::PLAY_SECOND_STAR_PANEL, SoundUIData::PLAY_THIRD_STAR_PANEL};
  PlayUISound(sounds.at(star));
}

void StarInfoListItem::SetStringID(std::string key) {
  title_ = std::move(key);
  GoalTxt->SetText(LocalizationManager::Localize(title_));
}

void StarInfoListItem::IsCompleted(bool goalCompleted) {
  GoalCompletedIcon->SetActive(goalCompleted);
  GoalFailedIcon->SetActive(!goalCompleted);
}

void UIEncounterCompletionProgress::ComputeCompletion() {
  const auto& encounter = Profile().Outing.LastEncounter;
  if (!encounter) return;
  const float ratio = AlwaysEarnsAllStars(*encounter) ? 1 : encounter->Completion;
  for (size_t star = 0; star < Stars.size(); ++star) {
    // The thresholds are 0.25, 0.5 and 0.75, and each must be exceeded: 0.6 fills two stars,
    // exactly 0.5 just one.
    Stars[star]->SetFillAmount(ratio > 0.25f * static_cast<float>(star + 1) ? 1 : 0);
  }
}

void UIEncounterCompletionProgress::PrepForAnim() {
  StarContainerCanvasGroup->Alpha = 0;
  for (const auto& star : Stars) star->Color.a = 0;
}

void UIEncounterCompletionProgress::AnimateIn() {
  Engine::UiTweens::Fade(
      *StarContainerCanvasGroup, 1,
      {.Seconds = 0.5f, .Delay = 0.5f, .Ease = Engine::Ease::OutQuart, .OnComplete = [this] { DropStars(); }});
}

// The stars start 0.1 seconds apart and shrink from 1.3 to their normal size. The last has the
// longest delay, so its end is the end of the whole animation.
void UIEncounterCompletionProgress::DropStars() {
  for (size_t star = 0; star < Stars.size(); ++star) {
    Engine::TweenOptions drop{
        .Seconds = 0.5f, .Delay = 0.3f + 0.1f * static_cast<float>(star), .Ease = Engine::Ease::OutBack, .Owner = this};
    drop.OnStart = [this, star] {
      Stars[star]->Color.a = 1;
      // Empty stars fall too, but silently.
      if (Stars[star]->FillAmount() == 1) PlayStarSound(star);
    };
    if (star + 1 == Stars.size()) drop.OnComplete = [this] { AnimComplete.Raise(); };
    Stars[star]->Object().Transform.SetLocalScale(Engine::Vector3(1.3f));
    Engine::Tweens::Scale(Stars[star]->Object(), 1.f, std::move(drop));
  }
}

void UIEncounterCompletionProgress::KillAnimation() {
  Engine::Tweens::Kill(*StarContainerCanvasGroup);
  for (const auto& star : Stars) Engine::Tweens::Kill(star->Object());
}

// Sets the values at which the animations end. Call KillAnimation first, or running tweens would
// go on changing them. AnimComplete isn't raised here.
void UIEncounterCompletionProgress::GotoFinishedState() {
  StarContainerCanvasGroup->Alpha = 1;
  for (const auto& star : Stars) {
    star->Color.a = 1;
    star->Object().Transform.SetLocalScale({1, 1, 1});
  }
}

}  // namespace Game
