#pragma once

#include "engine/base/numbers.h"
#include "engine/ui/text/text_label.h"

namespace Game {

// The badge on a button or a tab that says how much is new behind it.
class NotificationCount final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> CountTxt;

  int Amount() const { return amount_; }
  void SetAmount(int amount) {
    amount_ = amount;
    CountTxt->SetText(Engine::ToText(amount));
  }

 private:
  int amount_ = 0;
};

}  // namespace Game
