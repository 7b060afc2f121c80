#pragma once

#include <memory>
#include <string>

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/events/pointer_event.h"
#include "engine/ui/graphics/image.h"
#include "game/ui/hub/recent_hud_actions.h"

namespace Game {

class ButtonBounce;
class ColorSchemeManager;
class HUD;

// A button that holds one action of the character down for as long as a finger is on it.
class HUDSkillBtn final : public Engine::Component, public Engine::IPressHandler {
 public:
  Engine::Ref<Game::HUD> HUD;
  HUDActionType actionType = HUDActionType::None;
  Engine::Ref<Engine::Image> skillIcon;
  std::shared_ptr<Engine::Sprite> disabledIcon, ToggleIcon;
  bool HasToggle = false;
  Engine::Ref<Game::ButtonBounce> ButtonBounce;
  Engine::Ref<Engine::CanvasGroup> canvas;
  Engine::Ref<ColorSchemeManager> ColorManager;  // 0 released, 1 pressed

  Engine::Event<bool> SkillTriggered;  // a release is told even when it wasn't pressed

  // It takes presses while it is both. One that isn't available pales.
  bool IsSkillEnabled() const { return isSkillEnabled_; }
  void SetIsSkillEnabled(bool enabled);
  bool IsAvailable() const { return isAvailable_; }
  void SetIsAvailable(bool available);
  void SetIcon(std::string address);  // over its own, which an empty address brings back

  void OnPointerDown(const Engine::PointerEvent&) override;
  void OnPointerUp(const Engine::PointerEvent&) override;
  void ReleaseBtn();
  void ResetInput();
  void UpdateLayout();
  void UpdateColors() const;

 private:
  void OnStarted() override { UpdateLayout(); }
  void OnFrame() override;
  void OnLateFrame() override;
  void OnDisabled() override { ReleaseBtn(); }
  Engine::Task<> LoadIcon(std::string address);

  std::string icon_;
  bool isSkillEnabled_ = true, isAvailable_ = true, isToggled_ = false;
  bool isPressed_ = false;  // by a finger
  bool isDown_ = false;     // until the end of the frame in which that lifts, so that no tap is too short
};

}  // namespace Game
