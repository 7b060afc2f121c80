/*
 * Produces random script lines, one at each call of NextLine, weighted towards controls that can
 * be tapped at that moment. Points are written as a script reads them, in whole pixels from the
 * top left. All choices come from one seeded generator, so adding, removing or reordering a draw
 * changes every line after it for a given seed.
 */
#include "app/play/fumbler.h"

#include "engine/base/text.h"
#include "engine/gpu/display.h"
#include "engine/input/input.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/events/seen_controls.h"
#include "game/debug/console/debug_menu_component.h"

namespace App {

static constexpr double longestSecondsWithoutAWayOn = 60;

static std::string AsInAPicture(Engine::Vector2 point) {
  // The engine counts y from the bottom: at a height of 720, y = 700 becomes 20.
  const float fromTheTop = static_cast<float>(Engine::Display::Size().Height) - point.y;
  return Engine::Format("{0},{1}", static_cast<int>(point.x), static_cast<int>(fromTheTop));
}

std::string Fumbler::AnyPoint() {
  const auto [width, height] = Engine::Display::Size();
  return AsInAPicture({random_.Range(1, width - 1), random_.Range(1, height - 1)});
}

// A tester's buttons are none of a player's.
std::string Fumbler::AnyControl() {
  std::vector<Engine::Vector2> points;
  for (const Engine::SeenControl& control : Engine::SeenControls()) {
    const bool isForPlayers = control.IsControl && !control.Object->GetAbove<Game::DebugMenuComponent>();
    // A control that can't be tapped gives no point and drops out here.
    if (const auto point = isForPlayers ? Engine::CanTap(control) : std::nullopt) points.push_back(*point);
  }
  return points.empty() ? "" : AsInAPicture(OneOf(points));
}

std::string Fumbler::NextLine() {
  constexpr std::string_view keys[] = {"W", "A", "S", "D", "W+LeftShift", "S+A", "Space", "E", "Q", "R", "B", "Escape"};
  // Beside plain input, texts that look like markup or a format placeholder, and letters outside
  // ASCII.
  constexpr std::string_view words[] = {"30", "Maren", "<b>x</b>", "{0}", "a_b;c", "Ünïcödé"};

  const std::string control = AnyControl();
  const double now = Engine::Time::UnscaledNow();
  // The first call starts the minute even when nothing can be tapped, so the optional below is
  // always set.
  if (!control.empty() || !lastWayOn_) lastWayOn_ = now;
  if (now - *lastWayOn_ > longestSecondsWithoutAWayOn) throw std::runtime_error("There is no way on.");

  // With no control in reach it goes on at random points until the minute is over.
  const std::string target = control.empty() ? AnyPoint() : control;
  // From 0 to 99, as the upper end is excluded; each line below takes the share between its limit
  // and the one before.
  const int chance = random_.Range(0, 100);
  // While typing, rolls from 50 on fall through to the lines below, so the tap below 42 can't come
  // up then.
  if (Engine::Input::IsTyping() && chance < 50) return Engine::Format("type {0}", OneOf(words));
  if (chance < 42) return "tap " + target;
  if (chance < 52) return "tap " + AnyPoint();
  if (chance < 56) return "hold " + target + " 0.7";
  if (chance < 64) return "drag " + target + " " + AnyPoint() + " 0.3";
  if (chance < 68) return "drag " + AnyPoint() + " " + AnyPoint();
  if (chance < 70) return Engine::Format("wheel {0} {1}", AnyPoint(), random_.Range(-4, 5));
  // Held for 0, 0.5 or 1 second.
  if (chance < 80) return Engine::Format("key {0} {1}", OneOf(keys), random_.Range(0, 3) / 2.0);
  return Engine::Format("wait {0}", random_.Range(1, 12) / 10.0);
}

}  // namespace App
