#pragma once

#include "engine/ui/text/text_label.h"

namespace Game {

class BounceIn;

// The badge over the mailbox: how much waits in the inbox. Its own object stays active, to count the time.
class InboxNotificationItem final : public Engine::Component {
 public:
  static constexpr float REFRESH_TIME_SEC = 10;  // until new mail shows

  Engine::Ref<Engine::GameObject> MainContainer;
  Engine::Ref<Engine::TextLabel> CountTxt;
  Engine::Ref<BounceIn> BounceScript;
  bool HasMail = false;

  void Init();
  void RefreshNotification();
  void InboxNotification_OnClick();

 private:
  void OnCreated() override { MainContainer->SetActive(false); }
  void OnFrame() override;
  void OnNewInboxMessage() { checkForMail_ = true; }

  bool checkForMail_ = false;
  float elapseTime_ = 0;
};

}  // namespace Game
