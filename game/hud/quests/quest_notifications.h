#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "engine/animation/ease.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/text/text_label.h"
#include "game/core/owned_things.h"

namespace Game {

class ObjectiveInstance;

// A banner that pops in, stays for a while and fades. It has a canvas group.
class QuestNotification final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> title, subTitle;
  Engine::EaseOrCurve bounceCurve = Engine::usualEase;
  float activeDuration = 6;

  Engine::Event<> NotificationDestroyed;  // it has faded

  void Show(std::string subTitleText);

 private:
  void Hide();
};

// Tells of quests that begin and end, one at a time.
class QuestNotificationManager final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> questCompletedPrefab;  // also for those that begin
  std::shared_ptr<const Engine::Template> objectiveCompletedPrefab;
  Engine::Ref<Engine::GameObject> content;

  Engine::Event<> OnAnimationDone;  // the last one has gone

  void ShowNotif(Quest quest, bool completed, std::function<void()> callback = {});

  // The notices of a completed step or quest show at once, and silently.
  void InstantiateObjectiveComplete(const ObjectiveInstance& objective) const;
  void InstantiateQuestComplete(const QuestInstance& quest) const;

 private:
  struct Request {
    Quest quest;
    bool completed = false;
    std::function<void()> callback;
  };

  QuestNotification& AddBanner(const Engine::Template& prefab) const;
  void ShowNext();

  std::deque<Request> onHoldList_;
  bool isPlayingAnim_ = false;
};

}  // namespace Game
