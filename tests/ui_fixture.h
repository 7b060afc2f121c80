#pragma once

#include <gtest/gtest.h>

#include "engine/input/input_feed.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/events/seen_controls.h"
#include "engine/ui/graphics/image.h"

namespace Engine {

inline void PrintTo(const Rect& rect, std::ostream* out) {
  *out << ToText(rect.Minimum) << " to " << ToText(rect.Maximum);
}

}  // namespace Engine

// What a player does, for any fixture whose scene has an event system.
struct Finger {
  static void Frames(int count = 1) {
    for (int frame = 0; frame < count; ++frame) Engine::FrameLoop::Step(1 / 60.0);
  }
  static void Press(Engine::Vector2 point, int finger = 0) {
    Engine::InputFeed::BeginTouch(finger, point);
    Frames();
  }
  static void MoveTo(Engine::Vector2 point, int finger = 0) {
    Engine::InputFeed::MoveTouch(finger, point);
    Frames();
  }
  static void Release(int finger = 0) {
    Engine::InputFeed::EndTouch(finger);
    Frames();
  }
  static void Tap(Engine::Vector2 point) {
    Press(point);
    Release();
  }
  // By its name or its text. False when a player couldn't.
  static bool TapControl(std::string_view called) {
    for (const Engine::SeenControl& control : Engine::SeenControls()) {
      if (control.Name != called && control.Text != called) continue;
      if (const std::optional<Engine::Vector2> point = Engine::CanTap(control)) {
        Tap(*point);
        return true;
      }
    }
    return false;
  }
};

// A canvas over a screen of 1280 by 720, an event system, and a finger.
class UiFixture : public testing::Test, public Finger {
 protected:
  UiFixture() {
    root.Add<Engine::Raycaster>();
    Engine::Layouts::Update();
  }

  // An image whose corners count from the lower left one of its parent.
  static Engine::GameObject& AddBox(Engine::GameObject& parent, std::string name, Engine::Rect area) {
    Engine::GameObject& box = parent.AddChild(std::move(name));
    Engine::RectTransform& rectangle = box.Add<Engine::Image>().Rectangle();
    rectangle.SetAnchors(Engine::Anchor::bottomLeft, Engine::Anchor::bottomLeft);
    rectangle.SetOffsets(area.Minimum, area.Maximum);
    return box;
  }
  // In whole pixels.
  static Engine::Rect OnScreen(Engine::GameObject& object) {
    Engine::Layouts::Update();
    const Engine::Rect area = Engine::RectTransform::Of(object).ScreenArea().value();
    return {glm::round(area.Minimum), glm::round(area.Maximum)};
  }

  Engine::EventSystem& events = Engine::Scenes::Active().Add("Events").Add<Engine::EventSystem>();
  Engine::GameObject& root = Engine::Scenes::Active().Add("Canvas");
  Engine::Canvas& canvas = root.Add<Engine::Canvas>();
};
