/*
 * Tests the clock that headless runs set for the whole game. One test moves the server's time in
 * the middle of a run, the other plays two runs in a row with one data folder and compares their
 * times and identifiers.
 */
#include "app/play/frame_clock.h"

#include <gtest/gtest.h>

#include "app/play/arguments.h"
#include "app/play/repeatable_run.h"
#include "engine/base/guid.h"
#include "engine/device/files.h"
#include "engine/scene/frame_loop.h"
#include "game/profile/clock/server_clock.h"

namespace App {
namespace {

using Engine::DeviceClock;
using namespace std::chrono_literals;

TEST(FrameClock, KeepsWhatACommandHasSkipped) {
  const Engine::DateTime start = Engine::DateOf(2030, 5, 1);
  FrameClock clock(start);
  clock.Step(0.25);
  Game::ServerClock::SkipServerTime(Game::ServerClock::GetServerTime() + 2h);
  clock.Step(0.25);
  clock.Step(0.25);
  // Three steps of 0.25 s make the 750 ms. A clock that counted from its start alone would lose
  // the 2 h at the next step.
  EXPECT_EQ(DeviceClock::Utc(), start + 2h + 750ms);
}

TEST(FrameClock, ALaterStartIsLaterAndHasOtherIdentifiers) {
  Arguments arguments;
  arguments.IsHeadless = true;
  arguments.Seed = 1;
  std::optional<FrameClock> clock = ChooseClock(arguments);
  MakeRepeatable(arguments);
  const Engine::Guid first = Engine::Guid::New();
  for (int frame = 0; frame < 100; ++frame) clock->Step(0.25);
  const Engine::DateTime end = DeviceClock::Utc();
  // Noted before the game ends and set again below, so that both runs have the same folder. The
  // seed is the same too, and yet the identifiers must differ.
  const std::filesystem::path folder = Engine::DataFiles().Folder();
  Engine::EndGame();

  Engine::SetDataFolder(folder);
  clock = ChooseClock(arguments);
  MakeRepeatable(arguments);
  EXPECT_GT(DeviceClock::Utc(), end);
  EXPECT_LE(DeviceClock::Utc(), end + 10s);
  EXPECT_NE(ToText(Engine::Guid::New()), ToText(first));
}

}  // namespace
}  // namespace App
