/*
 * Plays touches and mouse clicks through the engine's input feed and compares the gestures that
 * come out, in their order. The fixture's subscribers append a word for each event to one string,
 * which each stroke or click takes and clears. Where the press lands decides what can be heard: on
 * the box, beside it or on the UI.
 */
#include "engine/device/screen.h"
#include "engine/render/cameras/camera.h"
#include "game/input/input_manager_component.h"
#include "ui_fixture.h"

namespace Game {
namespace {

struct HeldStick : IJoystick {
  bool IsHeld() const override { return true; }
};

// A box in the middle of the screen, a piece of UI in its lower left corner, and a tap box of 40 pixels.
class Gestures : public UiFixture {
 protected:
  Gestures() {
    Engine::Screen::Set({.DotsPerInch = 280});
    Engine::InputFeed::SetPlatform(Engine::PlatformKind::TouchScreen);
    AddBox(root, "Panel", {{0, 0}, {100, 100}});
    Engine::GameObject& eye = Engine::Scenes::Active().Add("Eye");
    eye.Tag = "MainCamera";
    eye.Add<Engine::Camera>();
    Engine::GameObject& box = Engine::Scenes::Active().Add("Box");
    box.Transform.SetPosition(Engine::forward * 10.f);
    box.Add<Engine::BoxCollider>();

    input.IsInputManagerActive = true;
    input.OnTouchBegin.Subscribe(input, [this](auto&) { heard += "begin "; });
    input.OnTouchEnd.Subscribe(input, [this](auto&) { heard += "end "; });
    input.OnTouchTap.Subscribe(input, [this](auto&) { heard += "tap "; });
    input.OnColliderClick.Subscribe(input, [this](auto& hits) { heard += hits[0].Object->Name + " "; });
    input.OnColliderHoldComplete.Subscribe(input, [this](auto&) { heard += "held "; });
    Frames();
  }

  // Presses, rests and only then moves, so a hold can complete before the drag begins. Returns the
  // events of this stroke alone.
  std::string Stroke(Engine::Vector2 from, Engine::Vector2 by, int restingFrames = 0) {
    Frames(30);  // or it would be a double tap
    Press(from);
    Frames(restingFrames);
    MoveTo(from + by);
    Release();
    return std::exchange(heard, "");
  }

  static constexpr Engine::Vector2 middle{640, 360};
  InputManagerComponent& input = root.Add<InputManagerComponent>();
  std::string heard;
};

TEST_F(Gestures, TellTapsFromDragsAndHolds) {
  // The tap box reaches 20 pixels each way from the press. 19 on both axes is still a tap, though
  // the diagonal is about 27, while 21 on one axis is not.
  EXPECT_EQ(Stroke(middle, {19, -19}), "begin end tap Box ");
  EXPECT_EQ(Stroke({200, 600}, {0, 0}), "begin end tap ");
  EXPECT_EQ(Stroke(middle, {21, 0}), "begin end ");
  // A long rest reports more than one completed hold, and no tap follows the release.
  EXPECT_EQ(Stroke(middle, {0, 0}, 100), "begin held held end ");
  EXPECT_EQ(Stroke({50, 50}, {0, 0}), "") << "on the UI";

  AddBox(root, "Menu", {{600, 300}, {700, 400}});
  EXPECT_EQ(Stroke(middle, {0, 0}, 60), "") << "on the UI, which lies before the box";
  // Left in place, the menu would swallow the next stroke, which presses the same point.
  Engine::Destroy(*root.FindChild("Menu"));

  HeldStick stick;
  input.Joystick = stick;
  // With the stick held, a touch that has begun reports neither hold nor end, and it must not stay
  // in the count.
  EXPECT_EQ(Stroke(middle, {0, 0}, 60), "begin ");
  EXPECT_EQ(input.TouchCount(), 0);
}

TEST_F(Gestures, OfTheMouseAreTapsWhenTheyAreShort) {
  Engine::InputFeed::SetPlatform(Engine::PlatformKind::Desktop);
  // With the mouse the duration decides: 5 frames make a tap, 35 do not.
  for (const auto [point, frames, gestures] :
       {std::tuple(middle, 5, "begin end tap Box "), {middle, 35, "begin end "}, {Engine::Vector2{50, 50}, 5, ""}}) {
    Engine::InputFeed::MoveMouse(point);
    Engine::InputFeed::SetMouseButton(Engine::MouseButton::Primary, true);
    Frames(frames);
    Engine::InputFeed::SetMouseButton(Engine::MouseButton::Primary, false);
    Frames(2);
    EXPECT_EQ(std::exchange(heard, ""), gestures);
  }
}

}  // namespace
}  // namespace Game
