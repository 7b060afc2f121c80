#pragma once

#include <deque>
#include <memory>
#include <string>

#include "engine/scene/scene.h"
#include "engine/ui/text/text_label.h"

namespace Engine {
class Animator;
class ParticleSystem;
}  // namespace Engine

namespace Game {

class EncounterCompletion;
class PlayerProfileComponent;
struct PlayerLevelupEventArgs;

enum class ActionNotificationType { StarNotification, LevelUpNotification };

struct ActionNotificationParam {
  Game::ActionNotificationType ActionNotificationType = Game::ActionNotificationType::StarNotification;
  std::string titleStringID{};
  int newLevel = 0, levelHP = 0;
};

// A banner for a great moment. Its clip "AnimationIn" must end it.
class ActionNotification : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> GoalTxt;
  Engine::Ref<Engine::Animator> myAnimator;
  Engine::Event<> ActionStarted, ActionComplete;

  virtual void StartNotification();
  virtual void EndNotification() { ActionComplete.Raise(); }
};

class StarActionNotification final : public ActionNotification {
 public:
  Engine::Ref<Engine::ParticleSystem> starVFX;

  void Init(const std::string& title);
  void PlayVFX();
};

// It begins with the level before; its clip turns that to the new one.
class LevelUpActionNotification final : public ActionNotification {
 public:
  Engine::Ref<Engine::TextLabel> HpGainTxt, levelTxt;

  void Init(const std::string& title, int newLevel, int hpGain);
  void ShowActualLevel();

 private:
  int newLevel_ = 0;
};

// Announces the goals that are met in an encounter, each once, and the levels that are reached: one after the other.
class ActionNotificationManager final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> NotificationContainer;
  std::shared_ptr<const Engine::Template> StarActionNotifPrefab, LevelUpActionNotifPrefab;
  float DelayBetweenNotification = 1;

 private:
  void OnStarted() override;
  void AnnounceOnce(EncounterCompletion& completion, Engine::Event<>& changed,
                    bool (EncounterCompletion::*isMet)() const, std::string title);
  void OnPlayerLevelUp(const PlayerLevelupEventArgs& levelUp);
  void Add(ActionNotificationParam request);
  void showNextNotification();
  void showNotification(const ActionNotificationParam& request);
  void OnActionComplete();

  std::deque<ActionNotificationParam> upcommingNotificationList_;
  Engine::Ref<ActionNotification> displayed_;
};

}  // namespace Game
