#pragma once

#include <memory>
#include <vector>

#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace Engine {
struct Touch;
}

namespace Game {

// One finger on the world, or the mouse. Points are pixels of the screen.
struct TouchInfo {
  int TouchID = 0;  // the finger's number; 1 for the mouse
  Engine::Vector2 StartPosition{0, 0};
  Engine::Vector2 CurrentPosition{0, 0};
  Engine::Vector2 DeltaSinceLastMove{0, 0};  // from where it is to where it was
};

// The stick on the screen. While it is held, no touch ends, taps or completes a hold.
class IJoystick : public virtual Engine::Referable {
 public:
  virtual bool IsHeld() const = 0;
};

// Makes gestures of the touches that don't begin on the UI; on a desktop, of the primary mouse button.
class InputManagerComponent : public Engine::Component {
 public:
  using Hits = std::vector<Engine::RayHit>;  // nearest first, and never none

  Engine::Event<const TouchInfo&> OnTouchBegin, OnTouchMove, OnTouchEnd, OnTouchTap;
  Engine::Event<> OnTouchReset;  // the device has cancelled a touch
  Engine::Event<const Hits&> OnColliderClick;
  Engine::Event<float, float, const Hits&> OnColliderHold;  // with the seconds held and those that complete it
  Engine::Event<const Hits&> OnColliderHoldComplete;        // again and again while it rests; it is no tap then

  bool IsInputManagerActive = false;
  Engine::Ref<IJoystick> Joystick;
  Engine::Vector2 TapTreshold{8, 8};      // the box around its start in which a tap must end
  float ClickDelay = 0.5f;                // a press of the mouse that is shorter is a tap
  bool MouseDebugTouchActivated = false;  // the mouse drives the second touch

  const std::vector<TouchInfo>& Touches() const { return touches_; }  // in the order in which they began
  int TouchCount() const { return static_cast<int>(touches_.size()); }
  bool IsSingleTouch() const { return touches_.size() == 1; }
  bool IsMultiTouch() const { return touches_.size() > 1; }
  bool IsDragging() const;  // a touch has strayed too far to be a tap
  const TouchInfo& GetTouch(int index) const { return touches_.at(index); }
  TouchInfo* GetTouchByID(int id);
  void ResetInputs() { touches_.clear(); }
  void SetUpThreshold();

  // Those of the scene, found once. Their class belongs to a floor above.
  template <class Controls>
  Controls* CharacterControls() {
    if (!characterControls_) characterControls_ = Engine::Scenes::FindFirst<Controls>();
    return dynamic_cast<Controls*>(characterControls_.Get());
  }

 private:
  void OnStarted() override;
  void OnFrame() override;

  void ReadTouch(const Engine::Touch& touch);
  void ReadMouse();
  void TouchBegin(int id, int pointer, Engine::Vector2 position);
  void TouchMove(TouchInfo* touch, Engine::Vector2 position);
  void Hold(Engine::Vector2 position);
  void TouchEnd(int id, const TouchInfo* touch, Engine::Vector2 position, bool isTap);
  void Tap(const TouchInfo& touch, Engine::Vector2 position);
  void TouchReset();
  bool IsJoystickHeld() const { return Joystick && Joystick->IsHeld(); }

  std::vector<TouchInfo> touches_;
  Engine::Ref<Engine::Component> characterControls_;
  double startMouseDown_ = 0;
  float touchDownTime_ = 0;  // one for all touches
  bool tapCancelled_ = false;
};

InputManagerComponent* FindWorldInput();
InputManagerComponent& WorldInput();

}  // namespace Game
