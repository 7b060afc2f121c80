/*
 * Keeps handlers in the order of their subscription, each with a weak hold on its receiver and a
 * mark to find it by. Raise calls those whose receiver still lives, each under its own guard.
 */
#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/base/handle.h"
#include "engine/base/subscriptions.h"
#include "engine/online/line/guarded.h"

namespace Game {

// Used like an Engine::Event. A handler that throws is logged, and the next one is still called.
template <class... Args>
class GuardedEvent {
 public:
  template <auto Method, class Receiver>
  void Subscribe(Receiver& receiver) {
    handlers_.push_back({receiver, &key<Method>, std::bind_front(Method, &receiver)});
  }
  void Subscribe(Engine::Referable& owner, std::function<void(Args...)> handler) {
    handlers_.push_back({owner, nullptr, std::move(handler)});
  }
  // When the period ends the handler falls silent but stays in the list until it is unsubscribed.
  void Subscribe(Engine::Referable& owner, Engine::Subscriptions& time, std::function<void(Args...)> handler) {
    Subscribe(owner, [watch = time.Current(), handler = std::move(handler)](Args... args) {
      if (watch.IsAlive()) handler(args...);
    });
  }

  template <auto Method>
  void Unsubscribe(Engine::Referable& receiver) {
    Remove(receiver, &key<Method>);
  }
  void Unsubscribe(Engine::Referable& owner) { Remove(owner, nullptr); }

  void Raise(Args... args) const {
    // Works on a copy, so a handler may subscribe or unsubscribe meanwhile. One removed during the
    // call is still called this time if its receiver lives.
    for (const Handler& handler : std::vector(handlers_)) {
      if (handler.receiver) Engine::Guarded("A handler of an event", [&] { handler.call(args...); });
    }
  }

 private:
  struct Handler {
    Engine::Ref<Engine::Referable> receiver;
    const void* method;
    std::function<void(Args...)> call;
  };

  // Needed because a std::function cannot be compared with another.
  template <auto Method>
  inline static char key;  // its address stands for the method

  // Takes out the first match only, so whoever subscribed twice must unsubscribe twice.
  void Remove(Engine::Referable& receiver, const void* method) {
    const auto place = std::ranges::find_if(
        handlers_, [&](const Handler& handler) { return handler.receiver == &receiver && handler.method == method; });
    if (place != handlers_.end()) handlers_.erase(place);
  }

  std::vector<Handler> handlers_;
};

}  // namespace Game
