#pragma once

#include "engine/scene/component.h"
#include "game/core/events/cheat_event_dispatcher.h"

namespace Engine {
class TextLabel;
}

namespace Game {

// Shows testers which build this is, as long as cheats are on.
class VersionFetcher : public Engine::Component, public Event::ICheatsEventHandler {
 public:
  Engine::Ref<Engine::TextLabel> Text;

 private:
  void OnCreated() override { Event::CheatEventDispatcher::Register(*this); }
  void OnStarted() override;
  void CheatsEventHandler_OnEnableDebugger(bool enable) override { Show(enable); }
  void Show(bool isShown);
};

}  // namespace Game
