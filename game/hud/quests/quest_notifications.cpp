/*
 * Shows banners about quests, either queued or at once. ShowNotif puts a request on hold, ShowNext
 * takes the oldest and builds its banner, and the end of that banner calls ShowNext again until
 * the list is empty. The two Instantiate methods go past the queue and leave isPlayingAnim_ alone.
 */
#include "game/hud/quests/quest_notifications.h"

#include "engine/animation/tweens.h"
#include "engine/ui/ui_tweens.h"
#include "game/core/localization/localization_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {

static std::string TitleOfQuest(const QuestInstance* quest) {
  return quest && quest->Data() ? quest->Data()->TitleLocalized() : "";
}

void QuestNotification::Show(std::string subTitleText) {
  subTitle->SetText(std::move(subTitleText));
  auto& group = *Object().Get<Engine::CanvasGroup>();
  group.Alpha = 0;
  Object().Transform.SetLocalScale({0, 0, 1});
  Engine::UiTweens::Fade(group, 1, {.Seconds = 0.7f});
  Engine::Tweens::Scale(Object(), 1.f, {.Seconds = 0.5f, .Ease = bounceCurve});
  // The time counts from the start of the pop-in. With 6 s the fade begins at 6 s and the banner
  // is gone at about 7.25 s.
  Engine::Tweens::After(*this, activeDuration, [this] { Hide(); });
}

void QuestNotification::Hide() {
  const auto leave = [this] {
    Object().SetActive(false);
    Engine::Destroy(Object());
    NotificationDestroyed.Raise();
  };
  Engine::UiTweens::Fade(*Object().Get<Engine::CanvasGroup>(), 0, {.Seconds = 1.25f, .OnComplete = leave});
}

void QuestNotificationManager::ShowNotif(Quest quest, bool completed, std::function<void()> callback) {
  onHoldList_.push_back({std::move(quest), completed, std::move(callback)});
  if (!isPlayingAnim_) ShowNext();
}

void QuestNotificationManager::ShowNext() {
  // The flag stays set from one banner to the next and falls only when nothing waits, which is
  // also when OnAnimationDone is raised.
  isPlayingAnim_ = !onHoldList_.empty();
  if (!isPlayingAnim_) return OnAnimationDone.Raise();
  const Request request = std::move(onHoldList_.front());
  onHoldList_.pop_front();

  PlayUISound("OpenPopup");
  QuestNotification& banner = AddBanner(*questCompletedPrefab);
  banner.title->SetText(LocalizationManager::Localize(request.completed ? "UI_Txt_QuestCompleteNotification"
                                                                        : "UI_Txt_QuestStartedNotification"));
  banner.Show(TitleOfQuest(request.quest.get()));
  // The callback runs while isPlayingAnim_ is still set, so a notice it asks for joins the queue
  // and doesn't overlap; ShowNext then picks it up.
  banner.NotificationDestroyed.Subscribe(*this, [this, callback = request.callback] {
    if (callback) callback();
    ShowNext();
  });
}

QuestNotification& QuestNotificationManager::AddBanner(const Engine::Template& prefab) const {
  return *Engine::Instantiate(prefab, content.Get()).Get<QuestNotification>();
}

void QuestNotificationManager::InstantiateObjectiveComplete(const ObjectiveInstance& objective) const {
  // Only the subtitle is written; the title stays as the prefab has it.
  AddBanner(*objectiveCompletedPrefab).Show(objective.LocalizedDescription());
}

void QuestNotificationManager::InstantiateQuestComplete(const QuestInstance& quest) const {
  AddBanner(*questCompletedPrefab).Show(TitleOfQuest(&quest));
}

}  // namespace Game
