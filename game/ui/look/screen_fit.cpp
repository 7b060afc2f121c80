/*
 * Adapts a canvas and the drag threshold to the display. The canvas is adjusted at the start and
 * whenever the screen size differs from the one remembered; the threshold is set once, on
 * creation.
 */
#include "game/ui/look/screen_fit.h"

#include "engine/base/numbers.h"
#include "engine/device/screen.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas_scaler.h"
#include "engine/ui/events/event_system.h"

namespace Game {

void CanvasScaleAdjuster::OnFrame() {
  if (Engine::Screen::Size() != screenSize_) Adjust();
}

void CanvasScaleAdjuster::Adjust() {
  constexpr float wide = 1.5f;
  screenSize_ = Engine::Screen::Size();
  if (auto* scaler = Object().Get<Engine::CanvasScaler>()) {
    // 1920 x 1080 has a ratio of 1.78 and gives 1; 1024 x 768 has 1.33 and gives 0.
    scaler->Match = screenSize_.x / screenSize_.y >= wide ? 1.f : 0.f;
  }
  FitSafeArea();
}

void CanvasScaleAdjuster::FitSafeArea() const {
  const auto* canvas = Object().GetAbove<Engine::Canvas>();
  if (!SafeAreaTransform || !canvas) return;
  const Engine::Screen::Area safe = Engine::Screen::SafeArea();
  const float width = canvas->PixelRect().Width();
  // On a canvas 2000 pixels wide, a safe area from 100 to 1900 gives anchors at 0.05 and 0.95. The
  // full height is kept.
  SafeAreaTransform->SetAnchors({safe.Minimum.x / width, 0}, {safe.Maximum.x / width, 1});
}

// The event system may be created with it, and not be at work yet.
void PixelDragLimiter::OnCreated() {
  constexpr float usualDensity = 140;
  auto* events = Engine::EventSystem::Current();
  if (!events) events = Engine::Scenes::FindFirst<Engine::EventSystem>();
  if (!events) return;
  // A threshold of 10 becomes 20 at 280 dots per inch.
  events->DragThreshold =
      Engine::ToInteger(Engine::Screen::DotsPerInch() * static_cast<float>(events->DragThreshold) / usualDensity);
}

}  // namespace Game
