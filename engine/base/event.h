#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/handle.h"

namespace Engine {

// A list of handlers that are called one after another, in the order in which they subscribed.
//
//   Died.Subscribe<&CampfireComponent::OnDied>(*this);
//
// A subscription ends with its receiver. A raise walks the list as it was when the raise began: handlers may come,
// go and destroy each other meanwhile, and the event itself may be destroyed too.
template <class... Args>
class Event {
 public:
  Event() = default;
  Event(const Event&) {}  // a copied object starts without listeners
  Event& operator=(const Event&) { return *this; }

  template <auto Method, class Receiver>
  void Subscribe(Receiver& receiver) {
    Add({.target = TargetOf<Method>(receiver), .call = &CallMethod<Method>, .life = LifeWatch(&receiver)});
  }
  template <auto Function>
  void Subscribe() {
    Add({.call = &CallFunction<Function>});
  }
  // For a handler that carries values of its own. It ends with the owner, or with Unsubscribe(owner).
  void Subscribe(Referable& owner, std::function<void(Args...)> handler) {
    auto kept = std::make_shared<std::function<void(Args...)>>(std::move(handler));
    Add({.target = kept.get(), .call = &CallKept, .life = LifeWatch(&owner), .owner = &owner, .kept = kept});
  }

  // Takes out one subscription of that receiver and method; nothing happens when there is none.
  template <auto Method, class Receiver>
  void Unsubscribe(Receiver& receiver) {
    Remove([target = TargetOf<Method>(receiver)](const Handler& h) {
      return h.target == target && h.call == &CallMethod<Method> && h.IsAlive();
    });
  }
  template <auto Function>
  void Unsubscribe() {
    Remove([](const Handler& h) { return h.call == &CallFunction<Function>; });
  }
  void Unsubscribe(Referable& owner) {
    Remove([&](const Handler& h) { return h.owner == &owner && h.IsAlive(); });
  }
  void Clear() { handlers_.reset(); }

  bool HasSubscribers() const {
    if (handlers_) {
      for (const Handler& handler : *handlers_) {
        if (handler.IsAlive()) return true;
      }
    }
    return false;
  }

  void Raise(Args... args) const {
    const std::shared_ptr<const Handlers> walked = handlers_;
    if (!walked) return;
    for (const Handler& handler : *walked) {
      if (handler.IsAlive()) handler.call(handler.target, args...);
    }
  }

 private:
  struct Handler {
    void* target = nullptr;
    void (*call)(void*, Args...) = nullptr;
    LifeWatch life{};
    const Referable* owner = nullptr;
    std::shared_ptr<void> kept{};

    bool IsAlive() const { return !life.IsSet() || life.IsAlive(); }
  };
  using Handlers = std::vector<Handler>;

  // The class that has the method, so that a receiver is the same one whichever of its bases names it.
  template <class Function, class Class>
  static Class* Owning(Function Class::*, std::type_identity_t<Class>* receiver) {
    return receiver;
  }
  template <auto Method, class Receiver>
  static void* TargetOf(Receiver& receiver) {
    return Owning(Method, &receiver);
  }
  template <auto Method>
  static void CallMethod(void* receiver, Args... args) {
    using Owner = std::remove_pointer_t<decltype(Owning(Method, nullptr))>;
    (static_cast<Owner*>(receiver)->*Method)(static_cast<Args&&>(args)...);
  }
  template <auto Function>
  static void CallFunction(void*, Args... args) {
    Function(static_cast<Args&&>(args)...);
  }
  static void CallKept(void* handler, Args... args) {
    (*static_cast<std::function<void(Args...)>*>(handler))(static_cast<Args&&>(args)...);
  }

  // A list that a raise is walking must not change: the event goes on with a copy.
  Handlers& OwnHandlers() {
    if (!handlers_) {
      handlers_ = std::make_shared<Handlers>();
    } else if (handlers_.use_count() > 1) {
      handlers_ = std::make_shared<Handlers>(*handlers_);
    }
    return *handlers_;
  }
  void Add(Handler handler) {
    Handlers& handlers = OwnHandlers();
    if (handlers.size() == handlers.capacity()) {  // sweeping at each subscription would cost the square of them
      std::erase_if(handlers, [](const Handler& h) { return !h.IsAlive(); });
      handlers.reserve(2 * handlers.size());
    }
    handlers.push_back(std::move(handler));
  }
  template <class Matches>
  void Remove(Matches matches) {
    if (!handlers_) return;
    Handlers& handlers = OwnHandlers();
    auto place = std::find_if(handlers.begin(), handlers.end(), matches);
    if (place != handlers.end()) handlers.erase(place);
  }

  std::shared_ptr<Handlers> handlers_;
};

}  // namespace Engine
