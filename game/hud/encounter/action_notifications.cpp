/*
 * Queues banners for met goals and new levels, and shows them one at a time. Events of the profile
 * and of the encounter's goals add requests, and the foremost becomes a banner as soon as none is
 * displayed. From then on the banner's clip drives the flow: its events turn the level, set off
 * the sparks and at last raise ActionComplete, whereupon the manager destroys the banner, waits
 * and shows the next. displayed_ is the lock of this cycle, so a clip that never reaches
 * EndNotification holds back the banners behind it.
 */
#include "game/hud/encounter/action_notifications.h"

#include "engine/animation/animation_event.h"
#include "engine/animation/animator.h"
#include "engine/animation/tweens.h"
#include "engine/base/text.h"
#include "engine/render/particles/particle_system.h"
#include "game/core/localization/localization_manager.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_instance.h"
#include "game/profile/player/player_levels.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// These strings are the names by which clips call the methods. They must match the events in the
// clips, whatever the methods are called here.
static const Engine::AnimationEventReceiver<&ActionNotification::EndNotification> bannerEnd("EndNotification");
static const Engine::AnimationEventReceiver<&StarActionNotification::PlayVFX> bannerSparks("PlayVFX");
static const Engine::AnimationEventReceiver<&LevelUpActionNotification::ShowActualLevel> bannerLevel("ShowActualLevel");

void ActionNotification::StartNotification() {
  ActionStarted.Raise();
  if (myAnimator) myAnimator->Play("AnimationIn");
}

void StarActionNotification::Init(const std::string& title) {
  GoalTxt->SetText(LocalizationManager::Localize(title));
  StartNotification();
}

void StarActionNotification::PlayVFX() {
  if (starVFX) starVFX->Play();
}

void LevelUpActionNotification::Init(const std::string& title, int newLevel, int hpGain) {
  newLevel_ = newLevel;
  GoalTxt->SetText(LocalizationManager::Localize(title));
  HpGainTxt->SetText(Engine::Format("+{0} HP GAIN", hpGain));
  // The level before, until the clip calls ShowActualLevel: on reaching level 5 the label reads 4
  // first.
  levelTxt->SetText(Engine::ToText(newLevel - 1));
  StartNotification();
}

void LevelUpActionNotification::ShowActualLevel() {
  levelTxt->SetText(Engine::ToText(newLevel_));
}

void ActionNotificationManager::OnStarted() {
  const auto encounter =
      FindProfile() && Profile().Outing.HasEncounter() ? Profile().Outing.CurrentEncounter() : nullptr;
  // Without an encounter that has goals nothing is subscribed, so levels aren't announced either.
  if (!encounter || !encounter->EncounterCompletion) return;
  Profile().Experience.OnPlayerLevelUp.Subscribe<&ActionNotificationManager::OnPlayerLevelUp>(*this);
  if (encounter->IsOfType(EncounterType::baseDefense)) return;  // it has no stars, and most of its enemies come later
  EncounterCompletion& goals = *encounter->EncounterCompletion;
  AnnounceOnce(goals, goals.OnEnemyKillChange, &EncounterCompletion::IsEnnemiesGoalCompleted,
               "UI_EncounterStarGoalComplete_Ennemy");
  AnnounceOnce(goals, goals.OnHarvestableColletedChange, &EncounterCompletion::IsHarvestableGoalCompleted,
               "UI_EncounterStarGoalComplete_Harvestable");
  AnnounceOnce(goals, goals.OnRarityContainerColletedChange, &EncounterCompletion::IsRarityLootGoalCompleted,
               "UI_EncounterStarGoalComplete_SpecialLoot");
}

void ActionNotificationManager::AnnounceOnce(EncounterCompletion& completion, Engine::Event<>& changed,
                                             bool (EncounterCompletion::*isMet)() const, std::string title) {
  // The handler owns its title and its flag, so each goal is told apart from the others. The flag
  // is touched only once the goal is met, thanks to the order of the two conditions; later changes
  // find it set and add nothing.
  changed.Subscribe(*this, [this, &completion, isMet, title = std::move(title), isAnnounced = false]() mutable {
    if ((completion.*isMet)() && !std::exchange(isAnnounced, true)) Add({.titleStringID = title});
  });
}

void ActionNotificationManager::OnPlayerLevelUp(const PlayerLevelupEventArgs& levelUp) {
  // What this one level adds: with 100 HP at level 4 and 120 at level 5, reaching 5 shows "+20 HP
  // GAIN".
  const int gainedHealth = levelUp.LevelHP - PlayerLevels::GetLevelHP(levelUp.PlayerLevel - 1);
  Add({ActionNotificationType::LevelUpNotification, "LevelUp", levelUp.PlayerLevel, gainedHealth});
}

void ActionNotificationManager::Add(ActionNotificationParam request) {
  upcommingNotificationList_.push_back(std::move(request));
  showNextNotification();
}

void ActionNotificationManager::showNextNotification() {
  // Add and the delayed call both come here, at any time. During the delay displayed_ is already
  // empty, so a request added then is shown at once.
  if (displayed_ || upcommingNotificationList_.empty()) return;
  // Moved out first, since pop_front destroys the element.
  const ActionNotificationParam request = std::move(upcommingNotificationList_.front());
  upcommingNotificationList_.pop_front();
  showNotification(request);
}

void ActionNotificationManager::showNotification(const ActionNotificationParam& request) {
  const bool isLevelUp = request.ActionNotificationType == ActionNotificationType::LevelUpNotification;
  const auto& prefab = isLevelUp ? LevelUpActionNotifPrefab : StarActionNotifPrefab;
  // The request has left the queue by now, so it is dropped; displayed_ stays empty and the next
  // one isn't blocked.
  if (!prefab) return;
  const Engine::GameObject& banner = Engine::Instantiate(*prefab, NotificationContainer.Get());
  displayed_ = banner.Get<ActionNotification>();
  // Subscribed before Init, which starts the clip, so that its end can't be missed.
  displayed_->ActionComplete.Subscribe<&ActionNotificationManager::OnActionComplete>(*this);
  if (!isLevelUp) return banner.Get<StarActionNotification>()->Init(request.titleStringID);
  banner.Get<LevelUpActionNotification>()->Init(request.titleStringID, request.newLevel, request.levelHP);
}

void ActionNotificationManager::OnActionComplete() {
  if (displayed_) Engine::Destroy(displayed_->Object());
  displayed_ = nullptr;
  Engine::Tweens::After(*this, DelayBetweenNotification, [this] { showNextNotification(); });
}

}  // namespace Game
