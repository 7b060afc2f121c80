#pragma once

#include <string>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game::Event {

class ILocalizationEventHandler : public virtual Engine::Referable {
 public:
  virtual void LocalizationEventHandler_OnLanguageChanged(std::string /*language*/) {}
};

// For whatever keeps translated texts and has to make them anew.
class LocalizationEventDispatcher
    : public GlobalEventDispatcherBase<LocalizationEventDispatcher, ILocalizationEventHandler> {
 public:
  static constexpr Raise RaiseLanguageChanged{&ILocalizationEventHandler::LocalizationEventHandler_OnLanguageChanged};
};

}  // namespace Game::Event
