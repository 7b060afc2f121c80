#pragma once

#include <cmath>

#include "engine/ui/events/pointer_event.h"
#include "engine/ui/rectangles/rect_transform.h"
#include "game/input/input_manager_component.h"

namespace Game {

enum class AxisOptions { Both, Horizontal, Vertical };

// The stick on the screen. Its object is the area that takes the finger.
class Joystick : public Engine::UiComponent,
                 public IJoystick,
                 public Engine::IPressHandler,
                 public Engine::IDragHandler {
 public:
  Engine::Ref<Engine::RectTransform> background, handle;  // the ring, and the knob in it
  Game::AxisOptions AxisOptions = Game::AxisOptions::Both;
  bool SnapX = false, SnapY = false;  // to one of eight directions

  Engine::Event<Engine::Vector2> DragStarted;  // at each step of a drag, and with zero when it is let go

  // In radii of the ring.
  float HandleRange() const { return handleRange_; }
  void SetHandleRange(float range) { handleRange_ = std::abs(range); }
  float DeadZone() const { return deadZone_; }
  void SetDeadZone(float radius) { deadZone_ = std::abs(radius); }

  float Horizontal() const { return SnapX ? Snapped(Engine::Horizontal) : input_.x; }
  float Vertical() const { return SnapY ? Snapped(Engine::Vertical) : input_.y; }
  Engine::Vector2 Direction() const { return {Horizontal(), Vertical()}; }
  bool HasInput() const { return isClicked_; }
  bool IsHeld() const override { return HasInput(); }

  void OnPointerDown(const Engine::PointerEvent& event) override { OnDrag(event); }
  void OnDrag(const Engine::PointerEvent& event) override;
  void OnPointerUp(const Engine::PointerEvent&) override { ResetInput(); }
  void ResetInput();

  Engine::Vector2 inputAreaOffset() const { return handle->Size() / 2.f; }
  Engine::Vector2 ScreenPointToAnchoredPosition(Engine::Vector2 screenPoint) const;  // for the ring

 protected:
  void OnStarted() override;
  virtual void HandleInput(float magnitude, Engine::Vector2 normalised);
  virtual void ResizeInputArea(Engine::Vector2 /*offset*/) {}
  virtual Engine::Vector2 InputAreaPointToDisplayAreaPoint(Engine::Vector2 point, Engine::Vector2 /*offset*/) const {
    return point;
  }

 private:
  void OnDisabled() override { ResetInput(); }
  bool WaitsForDragThreshold() const override { return false; }
  float Snapped(Engine::Axis axis) const;

  float handleRange_ = 1, deadZone_ = 0;
  Engine::Vector2 input_{0, 0};
  bool isClicked_ = false;
};

// Waiting: for screen designers.
class FixedJoystick final : public Joystick {};

// Its ring goes to where the finger comes down.
class FloatingJoystick final : public Joystick {
 public:
  void OnPointerDown(const Engine::PointerEvent& event) override;

 private:
  void ResizeInputArea(Engine::Vector2 offset) override;
  Engine::Vector2 InputAreaPointToDisplayAreaPoint(Engine::Vector2 point, Engine::Vector2 offset) const override;
};

}  // namespace Game
