/*
 * Keeps a mail indicator in step with the number of waiting messages and items. Init subscribes to
 * new mail and counts at once, OnFrame counts again after a delay while a check is pending, and a
 * click opens the inbox menu.
 */
#include "game/screens/inbox/inbox_notification_item.h"

#include "engine/scene/frame_loop.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_inbox.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/motion_scaling.h"

namespace Game {

void InboxNotificationItem::Init() {
  // Unsubscribing first keeps a repeated Init from leaving a second subscription.
  Profile().Inbox.OnNewInboxMessage.Unsubscribe<&InboxNotificationItem::OnNewInboxMessage>(*this);
  Profile().Inbox.OnNewInboxMessage.Subscribe<&InboxNotificationItem::OnNewInboxMessage>(*this);
  RefreshNotification();
}

void InboxNotificationItem::RefreshNotification() {
  const NetManager* net = FindNet();
  // Without a network manager the items in the profile still count: 0 messages and 3 items make 3.
  const ptrdiff_t messages = net ? net->Inbox.CountWaiting(InboxMessageType::All) : 0;
  const auto count = static_cast<int>(messages + std::ssize(Profile().Inbox.InboxInventoryMessages));
  CountTxt->SetText(Engine::ToText(count));
  HasMail = count > 0;
  MainContainer->SetActive(HasMail);
  BounceScript->AnimDuration = 0.35f;
  BounceScript->AnimTime = 0;
}

void InboxNotificationItem::OnFrame() {
  if (!checkForMail_) return;
  elapseTime_ += Engine::Time::Delta();
  // Time adds up only while a check is pending, and one recount ends both the check and the timer.
  if (elapseTime_ <= REFRESH_TIME_SEC) return;
  checkForMail_ = false;
  elapseTime_ = 0;
  RefreshNotification();
}

void InboxNotificationItem::InboxNotification_OnClick() {
  Menus().Push(UIManager::InboxMenu);
}

}  // namespace Game
