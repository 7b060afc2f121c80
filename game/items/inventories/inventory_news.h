#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/base/temporarily.h"

namespace Game {

// What inventories have to tell their listeners.
//
// Listeners move items on at once: a weapon that comes into the backpack goes straight into the hand. In the middle of
// a trade they would lose or double the item that is on its way. So an operation does all of its work first.
class InventoryNews {
 public:
  // Runs an operation, then tells what it reported, in that order. Within another operation it is a part of that one.
  template <class Operation>
  static auto TellAfter(Operation operation) {
    if (*reported_) return operation();
    std::vector<std::function<void()>> news;
    auto result = [&] {
      const Engine::Temporarily reported(*reported_, &news);
      return operation();
    }();
    for (const auto& tell : news) Tell(tell);
    return result;
  }

  // At once when no operation is running.
  static void Report(std::function<void()> tell) {
    if (*reported_) {
      (*reported_)->push_back(std::move(tell));
    } else {
      Tell(tell);
    }
  }

 private:
  // The operation is done, whatever a listener throws: whoever asked for it must not take it for refused.
  static void Tell(const std::function<void()>& tell) {
    try {
      tell();
    } catch (...) {
      Engine::Log::Error("Somebody who heard of an item failed: {0}", Engine::CaughtErrorText());
    }
  }

  inline static Engine::GameStatic<std::vector<std::function<void()>>*> reported_;
};

}  // namespace Game
