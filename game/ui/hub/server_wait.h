#pragma once

#include <functional>

#include "engine/base/handle.h"

namespace Game {

// One screen's use of the hub's overlay. Requests are held for as long as the server is gone, so it gives up by itself.
class ServerWait final : public Engine::Referable {
 public:
  static constexpr float patienceSeconds = 20;

  void Begin(std::function<void()> onGivenUp);  // that runs once the overlay has gone
  void BeginWithoutLimit();  // for what ends by itself before the server is asked; Begin or End follows
  void End();                // leaves the overlay alone unless this wait shows it
  bool IsWaiting() const { return isWaiting_; }

 private:
  bool isWaiting_ = false;
};

// The two messages for an answer that is none.
void ShowNetworkError();
void ShowPurchaseFailed();

}  // namespace Game
