#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "engine/scene/component.h"

namespace Game::Event {

class IGlobalEventDispatcher {
 public:
  virtual ~IGlobalEventDispatcher() = default;
};

// One family of typed events. Whoever announces something calls a Raise... of the family's dispatcher; whoever wants to
// hear it implements the family's handler interface and registers:
//
//   QuestEventDispatcher::RaiseQuestTracked(quest);
//   QuestEventDispatcher::Register(*this);
//
// The dispatcher is a component; the first one of a family to come alive serves it. Handlers are called at once, in
// the order in which they registered, over a copy of the list: they may register and unregister each other meanwhile.
template <class TDerived, class THandler>
class GlobalEventDispatcherBase : public Engine::Component, public IGlobalEventDispatcher {
 public:
  static void Register(THandler& handler) {
    if (TDerived* dispatcher = GetDispatcher()) {
      dispatcher->DoRegister(handler);
    } else {
      Engine::Log::Information("Could not register {0} with {1}.", Engine::ShortTypeName(typeid(handler)),
                               Engine::ShortTypeName(typeid(TDerived)));
    }
  }
  static void Unregister(THandler& handler) {
    if (TDerived* dispatcher = GetDispatcher()) dispatcher->DoUnregister(handler);
  }
  static bool Exists() { return GetDispatcher() != nullptr; }

  std::vector<Engine::Ref<THandler>> GetHandlers() const { return handlers_; }

 protected:
  static TDerived* GetDispatcher() { return cachedDispatcher_->Get(); }

  // One event of the family. Called like a function with what the handler method takes:
  //
  //   static constexpr Raise RaiseQuestTracked{&IQuestEventHandler::QuestEventHandler_OnQuestTracked};
  template <class... Params>
  class Raise {
   public:
    constexpr explicit Raise(void (THandler::*method)(Params...)) : method_(method) {}
    void operator()(Params... arguments) const {
      ForEachHandler([&](THandler& handler) { (handler.*method_)(arguments...); });
    }

   private:
    void (THandler::*method_)(Params...);
  };

  // A handler that was freed meanwhile is skipped; one that only unregistered is not.
  template <class Call>
  static void ForEachHandler(Call call) {
    const TDerived* dispatcher = GetDispatcher();
    if (!dispatcher) return;
    for (const Engine::Ref<THandler>& handler : dispatcher->GetHandlers()) {
      if (handler) call(*handler);
    }
  }

 private:
  void OnCreated() override {
    if (!*cachedDispatcher_) *cachedDispatcher_ = static_cast<TDerived*>(this);
  }
  void OnDestroyed() override {
    if (*cachedDispatcher_ == static_cast<TDerived*>(this)) *cachedDispatcher_ = nullptr;
  }

  void DoRegister(THandler& handler) {
    std::erase_if(handlers_, [](const Engine::Ref<THandler>& known) { return !known; });
    if (std::find(handlers_.begin(), handlers_.end(), &handler) == handlers_.end()) handlers_.emplace_back(handler);
  }
  void DoUnregister(THandler& handler) { std::erase(handlers_, Engine::Ref<THandler>(handler)); }

  std::vector<Engine::Ref<THandler>> handlers_;
  inline static Engine::GameStatic<Engine::Ref<TDerived>> cachedDispatcher_;
};

}  // namespace Game::Event
