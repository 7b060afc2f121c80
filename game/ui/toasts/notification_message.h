#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Engine {
class TextLabel;
}

namespace Game {

// The one toast. It knows how long its text takes to read.
class NotificationMessage final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> notificationTxt;
  Engine::Event<> OnComplete;  // that time is over

  const std::string& Message() const;
  void SetMessage(const std::string& message);

 private:
  void OnFrame() override;

  bool messageIsDisplayed_ = false;
  float elapseTime_ = 0;
  float timeOnScreen_ = 0;
};

}  // namespace Game
