#pragma once

#include <optional>

#include "engine/base/handle.h"

namespace Engine {

// A time of listening that ends before its owner does, and with it all that was subscribed for that time.
//
//   door.Opened.Subscribe<&Guard::OnOpened>(*this, onDuty_);
//   door.Closed.Subscribe(*this, onDuty_, [this] { Rest(); });
//   …
//   onDuty_.End();  // the next subscription begins a new time
class Subscriptions {
 public:
  void End() { time_.reset(); }
  LifeWatch Current() { return LifeWatch(time_ ? &*time_ : &time_.emplace()); }

 private:
  struct Time final : Referable {};

  std::optional<Time> time_;
};

}  // namespace Engine
