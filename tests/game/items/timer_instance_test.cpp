/*
 * Checks how a timer turns its start and length into whole seconds, for clocks that are early,
 * late or centuries off. The timer has no clock of its own: the caller passes the time in, or
 * TimerManager takes it from the device clock. The last tests settle when two timers are equal and
 * how one is saved.
 */
#include "game/items/timer_instance.h"

#include <limits>

#include <gtest/gtest.h>

#include "engine/json/serializer.h"
#include "game/data/player_facts.h"
#include "game/items/timer_manager.h"

namespace Game {
namespace {

const Engine::DateTime noon = Engine::DateOf(2026, 3, 1, 12);
Engine::DateTime After(double seconds) {
  return noon + Engine::TimeSpanFromSeconds(seconds);
}

TEST(Timers, RoundTheSecondsThatHavePassed) {
  const TimerInstance timer(TimerType::Producing, noon, 60);
  struct Case {
    double after;
    bool isElapsed;
    int elapsing, remaining;
  };
  // Half a second is added and the fraction dropped towards zero: 59.4 gives 59, 59.5 gives 60 and
  // ends the timer. Before the start, -2 becomes -1.5 and then -1, which leaves 60 + 1 = 61.
  // Elapsed seconds stop at the length, so 300 gives 60.
  for (const Case& at : {Case{-2, false, -1, 61},
                         {-1.7, false, -1, 61},
                         {-0.7, false, 0, 60},
                         {0, false, 0, 60},
                         {59.4, false, 59, 1},
                         {59.5, true, 60, 0},
                         {300, true, 60, 0}}) {
    EXPECT_EQ(timer.IsElapsed(After(at.after)), at.isElapsed) << at.after;
    EXPECT_EQ(timer.ElapsingSec(After(at.after)), at.elapsing) << at.after;
    EXPECT_EQ(timer.RemainingSec(After(at.after)), at.remaining) << at.after;
  }
  EXPECT_EQ(timer.EndTime(), After(60));
}

// The clock of a profile that never met the server stands at the smallest date.
TEST(Timers, StandClocksThatAreCenturiesApart) {
  const TimerInstance late(TimerType::Constructing, noon, std::numeric_limits<int>::max());
  EXPECT_FALSE(late.IsElapsed({}));
  // Two thousand years of seconds don't fit into an int, so the results stop at its limits instead
  // of wrapping round. Otherwise a timer far in the future could look finished.
  EXPECT_EQ(late.ElapsingSec({}), std::numeric_limits<int>::min());
  EXPECT_EQ(late.RemainingSec({}), std::numeric_limits<int>::max());

  const TimerInstance early(TimerType::Constructing, {}, 60);
  EXPECT_TRUE(early.IsElapsed(noon));
  EXPECT_EQ(early.ElapsingSec(noon), 60);
  EXPECT_EQ(early.RemainingSec(noon), 0);
}

TEST(Timers, AreEqualWhenTheyMeasureTheSameWait) {
  std::optional<TimerInstance> timer = TimerInstance(TimerType::Upgrading, noon, 60);
  timer->ID = "forge";
  // Clone leaves the ID behind, and the two are still equal, because equality goes by type, start
  // and length.
  const std::optional<TimerInstance> clone = timer->Clone();
  EXPECT_EQ(timer, clone);
  EXPECT_EQ(clone->ID, "");
  EXPECT_NE(timer, std::nullopt);
  EXPECT_NE(timer, TimerInstance(TimerType::Upgrading, noon, 61));
  EXPECT_NE(timer, TimerInstance(TimerType::Upgrading, After(1), 60));
  EXPECT_NE(timer, TimerInstance(TimerType::Producing, noon, 60));
}

TEST(Timers, BeginByTheServersClockUnlessThereIsNothingToWaitFor) {
  Engine::DeviceClock::Replace(noon);
  EXPECT_EQ(TimerManager::CreateTimer(TimerType::Producing, 5), TimerInstance(TimerType::Producing, noon, 5));
  // A length of 0 still makes a timer, one that has ended as it begins. A negative length makes
  // none.
  EXPECT_TRUE(TimerManager::CreateTimer(TimerType::Producing, 0)->IsElapsed(noon));
  EXPECT_EQ(TimerManager::CreateTimer(TimerType::Producing, -5), std::nullopt);
  EXPECT_EQ(TimerManager::TimerElapsingSec(std::nullopt), 0);
  // The clock still stands at noon, three seconds after this start.
  EXPECT_EQ(TimerManager::TimerElapsingSec(TimerInstance(TimerType::Producing, After(-3), 60)), 3);
}

TEST(Timers, AreSavedByTheNamesOfTheirMembers) {
  TimerInstance timer(TimerType::Repairing, noon, 60);
  timer.ID = "sword";
  Engine::Serializer serializer;
  const Engine::Json saved = serializer.Write(timer);
  EXPECT_EQ(Engine::PrintJson(saved),
            R"({"Type":"Repairing","StartTime":"2026-03-01T12:00:00Z","DurationSec":60,"ID":"sword"})");
  const auto read = serializer.Read<TimerInstance>(saved);
  EXPECT_EQ(read, timer);
  // Needs its own check, since equal timers may differ in their IDs.
  EXPECT_EQ(read.ID, "sword");
}

}  // namespace
}  // namespace Game
