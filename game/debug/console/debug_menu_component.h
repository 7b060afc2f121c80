#pragma once

#include "engine/scene/component.h"
#include "game/core/events/cheat_event_dispatcher.h"
#include "game/core/owned_things.h"

namespace Engine {
class Button;
class TextLabel;
}  // namespace Engine

namespace Game {

class DebugConsole;

// The testers' way into the console, by its button or by F1, and the counter of frames. Its object follows the
// configuration's "cheats". The commands stand beside it, in a file for each subject.
class DebugMenuComponent : public Engine::Component, public Event::ICheatsEventHandler {
 public:
  Engine::Ref<DebugConsole> Console;
  Engine::Ref<Engine::Button> DebugButton;
  Engine::Ref<Engine::TextLabel> FpsText;

  static std::weak_ptr<HomebaseItemInstance>& SelectedBuilding();  // the last that was selected while cheats were on

  void OnClick();

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override;
  void CheatsEventHandler_OnEnableDebugger(bool enable) override;
  void CheatsEventHandler_OnBuildingSelected(Building building) override;

  void ShowFrameRate();
};

}  // namespace Game
