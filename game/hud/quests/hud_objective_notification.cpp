/*
 * Keeps the HUD panel on the quest that comes first by preference, and slides it in or out. Most
 * quest events end in RefreshTrackedQuest, which chooses a quest, fills the item with it and opens
 * or closes the panel, while TrackShownQuest makes the profile track what is shown. A completed
 * objective takes another path: a chain of tweens strikes it out and shows a mark, and only then
 * is the panel refreshed. While isAnimating_ is set, ordinary advances and progress don't touch
 * the item. OnStarted registers for the events and Stop has to end that.
 */
#include "game/hud/quests/hud_objective_notification.h"

#include <algorithm>

#include "engine/animation/tweens.h"
#include "engine/base/find.h"
#include "engine/ui/ui_tweens.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_live_event_instance.h"
#include "game/quests/quest_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/quest_redirection.h"
#include "game/ui/navigation/redirection_manager.h"

namespace Game {

using Engine::Tweens;

void HudObjectiveNotification::OnStarted() {
  Event::QuestEventDispatcher::Register(*this);
  RefreshTrackedQuest();
  // With HasChosenNone the panel may still show a quest, but the profile isn't asked to track it.
  if (!Profile().Quests.HasChosenNone()) TrackShownQuest();
  if (isOpen_) return;
  Tweens::Kill(*ObjectiveItem->Content);  // there is nothing to see leaving
  ObjectiveItem->Content->Alpha = 0;
}

void HudObjectiveNotification::Stop() {
  KillCompleteAnimation();
  Event::QuestEventDispatcher::Unregister(*this);
}

// Each test runs over the whole list before the next one is tried, so a tracked quest at the end
// beats an auto-tracked one at the front. Of two auto-tracked quests, the first in progress and
// the second ready to claim, the second is chosen.
Quest HudObjectiveNotification::ChooseQuest() const {
  using Test = bool (*)(const Quest&);
  constexpr Test preferences[] = {
      [](const Quest& quest) { return quest->IsTracked() && (quest->IsInProgress() || quest->IsReadyToClaim()); },
      [](const Quest& quest) { return quest->AutoTracked() && quest->IsReadyToClaim(); },
      [](const Quest& quest) { return quest->AutoTracked() && quest->IsInProgress(); }};

  if (const QuestManager* manager = FindQuests()) {
    const auto quests = manager->Quests();
    for (const Test isPreferred : preferences) {
      if (const Quest found = Engine::FirstOrNone(quests, isPreferred)) return found;
    }
  }
  // The last resort is the quest of the latest event, and only while it is visible and in
  // progress, so a finished one doesn't linger here.
  const bool isShown = lastUpdatedQuest_ && lastUpdatedQuest_->IsVisible() && lastUpdatedQuest_->IsInProgress();
  return isShown ? lastUpdatedQuest_ : nullptr;
}

void HudObjectiveNotification::RefreshTrackedQuest() {
  trackedQuest_ = ChooseQuest();
  const bool isShown = trackedQuest_ && ObjectiveItem->Setup(trackedQuest_);
  ShowPart(CollapseButton, isShown);
  // Under a forced close the item is filled all the same, but the panel stays away.
  SetOpen(isShown && !forcedClose_);
}

void HudObjectiveNotification::ShowQuest(Quest quest) {
  if (!ObjectiveItem->Setup(std::move(quest))) SetOpen(false);
}

void HudObjectiveNotification::SetOpen(bool open) {
  const Engine::TweenOptions slide{.Seconds = 0.42f, .Ease = Engine::Ease::OutQuart};
  isOpen_ = open;
  // A slide that is still under way would go on writing the same alpha and position as the new
  // one.
  Tweens::Kill(*ObjectiveItem->Content);
  Tweens::Kill(*ObjectiveItemContainer);
  Engine::UiTweens::Fade(*ObjectiveItem->Content, open ? 1 : 0, slide);
  Engine::UiTweens::MoveX(*ObjectiveItemContainer, open ? 0 : -556, slide);
  if (ArrowIco) ArrowIco->Transform.SetLocalScale({open ? 1 : -1, 1, 1});
}

// The flag is set before anything else because RefreshTrackedQuest reads it. For the one quest
// named here the whole item also turns invisible at once instead of being seen sliding out; any
// other call brings its alpha back to 1.
void HudObjectiveNotification::SetForceClose(bool forceClose) {
  forcedClose_ = forceClose;
  auto* whole = ObjectiveItem->Object().Get<Engine::CanvasGroup>();
  if (whole) whole->Alpha = forceClose && trackedQuest_ && trackedQuest_->QuestID == "Onboarding01_Main" ? 0 : 1;
  if (!forceClose) return RefreshTrackedQuest();
  KillCompleteAnimation();
  SetOpen(false);
}

void HudObjectiveNotification::QuestUpdated(Quest quest) {
  // Stored before the refresh, since ChooseQuest falls back on it.
  lastUpdatedQuest_ = std::move(quest);
  RefreshTrackedQuest();
}

void HudObjectiveNotification::QuestEventHandler_QuestStarted(Quest quest) {
  QuestUpdated(std::move(quest));
  TrackShownQuest();
}

void HudObjectiveNotification::QuestEventHandler_OnQuestCompleted(Quest) {
  RefreshTrackedQuest();
  TrackShownQuest();
}

void HudObjectiveNotification::TrackShownQuest() {
  if (!trackedQuest_ || trackedQuest_->IsTracked()) return;
  // TrackQuest can lead back into OnQuestTracked, which returns at once while this flag is set.
  // The refresh below then happens once, after the profile has taken the quest.
  forcedTrack_ = true;
  Profile().Quests.TrackQuest(trackedQuest_);
  forcedTrack_ = false;
  RefreshTrackedQuest();
}

void HudObjectiveNotification::QuestEventHandler_OnQuestTracked(Quest quest) {
  if (forcedTrack_) return;
  KillCompleteAnimation();
  QuestUpdated(std::move(quest));
}

void HudObjectiveNotification::QuestEventHandler_OnQuestAdvance(Quest quest) {
  // One that begins by itself, as it does again and again, isn't told as started.
  if (!trackedQuest_ && quest->AutoTracked()) return QuestEventHandler_QuestStarted(std::move(quest));
  // Remembered even when nothing is redrawn below, so that the refresh at the end of an animation
  // can still choose it.
  lastUpdatedQuest_ = quest;
  if (isAnimating_ || !trackedQuest_) return;
  if (quest->QuestID == trackedQuest_->QuestID) return ShowQuest(std::move(quest));
  // News of another quest doesn't replace the shown one; it is only the occasion to fill an item
  // that has no text yet.
  if (ObjectiveItem->IsEmpty()) ShowQuest(trackedQuest_);
}

void HudObjectiveNotification::QuestEventHandler_QuestObjectiveProgress(std::shared_ptr<ObjectiveInstance> objective) {
  if (!trackedQuest_ || trackedQuest_->QuestID != objective->QuestID || !objective->IsVisible) return;
  // Only a completed objective that asks for it is celebrated. Plain progress doesn't disturb a
  // running strike-out, whereas another celebration starts it over.
  const bool celebrates = objective->IsCompleted() && objective->ShowCompleteNotification;
  if (!celebrates && forcedClose_) {
    KillCompleteAnimation();
    return ShowQuest(trackedQuest_);
  }
  if (!celebrates && isAnimating_) return;

  // A panel that was folded away with the toggle opens again for progress, but not while a forced
  // close holds.
  if (!isOpen_ && !forcedClose_) SetOpen(true);
  ObjectiveItem->UpdateObjectiveData(objective.get());
  if (celebrates) PlayAnimObjectiveComplete();
}

// Runs in three linked steps, each started by the end of the one before: the stroke grows from 0
// to full width in 0.84 s, fades after 0.2 s within 0.52 s, and the mark shrinks from 1.4 to 1 in
// 0.42 s. That makes about 2 s until EndCompleteAnimation.
void HudObjectiveNotification::PlayAnimObjectiveComplete() {
  KillCompleteAnimation();
  isAnimating_ = true;
  Engine::CanvasGroup& stroke = *ObjectiveItem->StrokeContainer;
  stroke.Alpha = 1;
  stroke.Object().Transform.SetLocalScale({0, 1, 1});
  // The captured reference leads to the canvas group itself and not to a local, so it still holds
  // when the tween ends long after this method has returned.
  const auto fade = [this, &stroke] {
    Engine::UiTweens::Fade(
        stroke, 0, {.Seconds = 0.52f, .Delay = 0.2f, .OnComplete = [this] { ShowCompletedMark(); }, .Owner = this});
  };
  Tweens::ScaleX(stroke.Object(), 1,
                 {.Seconds = 0.84f, .Ease = Engine::Ease::OutQuart, .OnComplete = fade, .Owner = this});
}

void HudObjectiveNotification::ShowCompletedMark() {
  Engine::GameObject& mark = *ObjectiveItem->CompletedObjective;
  ShowPart(ObjectiveItem->ObjectiveProgress, false);
  mark.SetActive(true);
  mark.Transform.SetLocalScale({1.4f, 1.4f, 1});
  Tweens::Scale(mark, 1.f, {.Seconds = 0.42f, .OnComplete = [this] { EndCompleteAnimation(); }, .Owner = this});
}

void HudObjectiveNotification::EndCompleteAnimation() {
  KillCompleteAnimation();
  QuestDot->SetActive(true);
  // Stops the timer of an earlier objective. If a second one is done 1 s after the first, the old
  // timer would switch the dot off 0.8 s later instead of after the full 1.8 s.
  Tweens::Kill(*QuestDot);
  Tweens::After(*QuestDot, 1.8f, [&dot = *QuestDot] { dot.SetActive(false); });
  RefreshTrackedQuest();
}

// Puts stroke and mark back to rest, whichever step was playing, and does no harm when none was.
// The stroke needs two kills because its fade runs on the canvas group and its scaling on the
// object.
void HudObjectiveNotification::KillCompleteAnimation() {
  Engine::CanvasGroup& stroke = *ObjectiveItem->StrokeContainer;
  Engine::GameObject& mark = *ObjectiveItem->CompletedObjective;
  isAnimating_ = false;
  Tweens::Kill(stroke);
  Tweens::Kill(stroke.Object());
  Tweens::Kill(mark);
  stroke.Alpha = 0;
  mark.Transform.SetLocalScale({1, 1, 1});
  mark.SetActive(false);
}

void HudObjectiveNotification::ClickObjective() const {
  const Quest& quest = ObjectiveItem->QuestInstance;
  // An FTUE quest or one without data has no journal page to go to from here.
  if (!quest || quest->IsFTUE() || !quest->Data()) return;
  PlayUISound("OpenJournal");
  RedirectionManager::Goto("JournalMenu_" + quest->Data()->ID());
}

void HudObjectiveNotification::OnGoToObjective(Quest quest) {
  GoToObjectiveOf(quest);
}

void HudObjectiveNotification::OpenJournal() {
  Menus().Push(UIManager::JournalMenu);
}

}  // namespace Game
