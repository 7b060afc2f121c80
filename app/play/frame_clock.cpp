#include "app/play/frame_clock.h"

#include <algorithm>
#include <system_error>

#include "engine/device/files.h"
#include "engine/scene/frame_loop.h"
#include "game/profile/clock/server_clock.h"

namespace App {

using Engine::DateTime;
using Engine::DeviceClock;

static constexpr std::string_view nextStartFile = "next_start.txt";
static constexpr std::chrono::seconds longestRestart{10};

static DateTime StoredNextStart() {
  if (!Engine::DataFiles().Exists(nextStartFile)) return {};
  return Engine::ParseDate(Engine::DataFiles().Read(nextStartFile)).value_or(DateTime());
}

FrameClock::FrameClock(DateTime earliestStart) {
  MoveTo(std::max(earliestStart, StoredNextStart()));
}

// What a command has skipped between two frames passes for the server too, whose next answer would take it back.
void FrameClock::Step(double seconds) {
  const DateTime gameTime = Game::ServerClock::GetServerTime();
  const Engine::TimeSpan skipped = std::max(gameTime - gameTimeAfterFrame_.value_or(gameTime), {});
  MoveTo(DeviceClock::Utc() + skipped + Engine::TimeSpanFromSeconds(seconds));
  Engine::FrameLoop::Step(seconds);
  gameTimeAfterFrame_ = Game::ServerClock::GetServerTime();
}

// The file is ahead of the clock, for the game may be killed at any moment.
void FrameClock::MoveTo(DateTime date) {
  DeviceClock::Replace(date);
  if (date < nextStart_) return;
  nextStart_ = date + longestRestart;
  try {
    Engine::DataFiles().Write(nextStartFile, Engine::ToText(nextStart_));
  } catch (const std::system_error&) {
    // A folder that can't be written keeps no other date either.
  }
}

}  // namespace App
