/*
 * Shows one text for a time that grows with its length and then raises OnComplete once; each
 * SetMessage starts the count anew.
 */
#include "game/ui/toasts/notification_message.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/text/text_label.h"

namespace Game {

const std::string& NotificationMessage::Message() const {
  return notificationTxt->Text();
}

void NotificationMessage::SetMessage(const std::string& message) {
  constexpr float charactersASecond = 24, shortest = 0.75f, longest = 2.5f;
  notificationTxt->SetText(message);
  // 36 units last 36 / 24 = 1.5 seconds; 12 would give 0.5 and are held at 0.75.
  timeOnScreen_ = std::clamp(static_cast<float>(Engine::Utf16Length(message)) / charactersASecond, shortest, longest);
  elapseTime_ = 0;
  messageIsDisplayed_ = true;
}

void NotificationMessage::OnFrame() {
  if (!messageIsDisplayed_) return;
  elapseTime_ += Engine::Time::Delta();
  if (elapseTime_ <= timeOnScreen_) return;
  // Cleared before the event, so that a listener can set the next text from within it.
  messageIsDisplayed_ = false;
  OnComplete.Raise();
}

}  // namespace Game
