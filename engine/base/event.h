#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/handle.h"
#include "engine/base/subscriptions.h"

namespace Engine {

// What events of all types have in common, so that it is compiled once: the list of their handlers.
class EventBase {
 public:
  bool HasSubscribers() const;
  void Unsubscribe(Referable& owner);  // takes out one subscription; nothing happens when there is none
  void Clear() { handlers_.reset(); }

 protected:
  using AnyFunction = void (*)();  // each event casts it back to what it was
  struct Handler {
    void* target = nullptr;
    AnyFunction call = nullptr;
    LifeWatch life{};
    LifeWatch time{};
    const Referable* owner = nullptr;
    std::shared_ptr<void> kept{};

    bool IsAlive() const { return (!life.IsSet() || life.IsAlive()) && (!time.IsSet() || time.IsAlive()); }
  };
  using Handlers = std::vector<Handler>;

  EventBase() = default;
  EventBase(const EventBase&) {}  // a copied object starts without listeners
  EventBase& operator=(const EventBase&) { return *this; }
  ~EventBase() = default;

  void Add(Handler handler);
  void Remove(const void* target, AnyFunction call);

  std::shared_ptr<Handlers> handlers_;

 private:
  Handlers& OwnHandlers();
  template <class Matches>
  void RemoveFirst(Matches matches);
};

// A list of handlers that are called one after another, in the order in which they subscribed.
//
//   Died.Subscribe<&CampfireComponent::OnDied>(*this);
//
// A subscription ends with its receiver, or already with the Subscriptions that it is given. A raise walks the list as
// it was when the raise began: handlers may come, go and destroy each other meanwhile, and the event itself may be
// destroyed too.
template <class... Args>
class Event : public EventBase {
 public:
  template <auto Method, class Receiver>
  void Subscribe(Receiver& receiver) {
    Add({.target = TargetOf<Method>(receiver), .call = Erased(&CallMethod<Method>), .life = LifeWatch(&receiver)});
  }
  template <auto Method, class Receiver>
  void Subscribe(Receiver& receiver, Subscriptions& time) {
    Add({.target = TargetOf<Method>(receiver),
         .call = Erased(&CallMethod<Method>),
         .life = LifeWatch(&receiver),
         .time = time.Current()});
  }
  template <auto Function>
  void Subscribe() {
    Add({.call = Erased(&CallFunction<Function>)});
  }
  // For a handler that carries values of its own. It ends with the owner, or with Unsubscribe(owner).
  void Subscribe(Referable& owner, std::function<void(Args...)> handler) { AddKept(owner, {}, std::move(handler)); }
  void Subscribe(Referable& owner, Subscriptions& time, std::function<void(Args...)> handler) {
    AddKept(owner, time.Current(), std::move(handler));
  }

  // Takes out one subscription of that receiver and method; nothing happens when there is none.
  template <auto Method, class Receiver>
  void Unsubscribe(Receiver& receiver) {
    Remove(TargetOf<Method>(receiver), Erased(&CallMethod<Method>));
  }
  template <auto Function>
  void Unsubscribe() {
    Remove(nullptr, Erased(&CallFunction<Function>));
  }
  using EventBase::Unsubscribe;

  void Raise(Args... args) const {
    const std::shared_ptr<const Handlers> walked = handlers_;
    if (!walked) return;
    for (const Handler& handler : *walked) {
      if (handler.IsAlive()) reinterpret_cast<Call>(handler.call)(handler.target, args...);
    }
  }

 private:
  using Call = void (*)(void* target, Args...);

  void AddKept(Referable& owner, LifeWatch time, std::function<void(Args...)> handler) {
    auto kept = std::make_shared<std::function<void(Args...)>>(std::move(handler));
    Add({.target = kept.get(),
         .call = Erased(&CallKept),
         .life = LifeWatch(&owner),
         .time = std::move(time),
         .owner = &owner,
         .kept = kept});
  }

  static AnyFunction Erased(Call call) { return reinterpret_cast<AnyFunction>(call); }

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
};

}  // namespace Engine
