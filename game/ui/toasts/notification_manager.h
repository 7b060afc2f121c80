#pragma once

#include <deque>
#include <string>

#include "engine/scene/component.h"
#include "game/core/events/quest_event_dispatcher.h"

namespace Game {

class IBaseScene;
class NotificationMessage;
class UsableItemInstance;

// Tells in one line what has happened out of the player's sight: one toast after the other. The animator of its object
// has the states "NotificationMessageIn" and "NotificationMessageOut".
class NotificationManager final : public Engine::Component, public Event::IQuestEventHandler {
 public:
  Engine::Ref<NotificationMessage> notificationMessage;

  void RegisterListener(IBaseScene* base);  // which may be none

  // The text is translated. One that is shown or waiting already is dropped.
  void addNotificationMessage(std::string messageString);
  void OnCallToAction(std::string message);  // likewise, unless it is empty
  void OnWeaponCreated(const UsableItemInstance& item);

  void NotificationMessage_AnimationComplete();  // the toast has slid out

 private:
  void OnCreated() override;
  void ListenToCollecting();
  void ListenToFinishedWork();
  void ListenToFullStorages();
  void ListenToBase(IBaseScene& base);
  void TellOfDisk();
  void QuestEventHandler_OnNewPool(bool isWeekly) override;
  template <class... Args>
  void Tell(std::string_view key, const Args&... values);

  void ShowNext();
  void Play(std::string_view state) const;

  std::deque<std::string> messageQueue_;  // the first is shown, until it has slid out
  bool messageIsDisplayed_ = false;
};

}  // namespace Game
