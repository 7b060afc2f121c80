#pragma once

#include "engine/scene/component.h"
#include "game/core/events/menu_event_dispatcher.h"

namespace Engine {
class Camera;
}

namespace Game {

// A menu that shows the player's figure: the backpack, the friends.
class ICharacterPreviewMenu : public virtual Engine::Referable {
 public:
  virtual bool ShowsCharacter() const = 0;
};

// Lets the camera that films the player's figure run only while a menu shows its picture.
class EnableCustomizableCharacterCamera final : public Engine::Component, public Event::IMenuEventHandler {
 public:
  Engine::Ref<Engine::Camera> RenderCamera;  // unless it is set, the first below

  void ActivateRenderCamera(bool toggle);
  void MenuEventHandler_OnMenuChanged(MenuStack*, const MenuStackChangeParams& change) override;

 private:
  void OnEnabled() override { ActivateRenderCamera(false); }
  void OnStarted() override { Event::MenuEventDispatcher::Register(*this); }
};

}  // namespace Game
