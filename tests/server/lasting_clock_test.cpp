/*
 * Checks a clock that follows the device's but doesn't go back when that is set back, also across
 * restarts. At sets a pretended device time and returns what the clock tells, in hours since
 * begin; StartAgain builds a new clock over the same files.
 */
#include "server/host/lasting_clock.h"

#include <gtest/gtest.h>

namespace Server {
namespace {

using namespace std::chrono_literals;
using std::chrono::days;

class TheClockOfAnOwnServer : public testing::Test {
 protected:
  // What it tells while the device's clock shows this, in hours since the beginning.
  int64_t At(Engine::TimeSpan device) {
    device_ = begin + device;
    return std::chrono::round<std::chrono::hours>(clock_->Now() - begin).count();
  }
  void StartAgain() {
    clock_.emplace(Engine::DataFiles(), [this] { return device_; });
  }

  static inline const Engine::DateTime begin = Engine::DateOf(2026, 5, 1);
  Engine::DateTime device_ = begin;
  // Declared after device_, which its function reads.
  std::optional<LastingClock> clock_{std::in_place, Engine::DataFiles(), [this] { return device_; }};
};

TEST_F(TheClockOfAnOwnServer, GoesOnAfterTheDevicesWasPutRight) {
  EXPECT_EQ(At(1h), 1);
  EXPECT_EQ(At(days(365)), 8760);
  EXPECT_EQ(At(2h), 8760) << "it doesn't go back";
  EXPECT_EQ(At(5h), 8763) << "nor does it stand still";
  StartAgain();
  EXPECT_EQ(At(8h), 8766) << "the time while the game is closed counts too";
  // At 8h it told 8766, a lead of 8758 hours; 720 + 8758 = 9478.
  EXPECT_EQ(At(days(30)), 8760 + 30 * 24 - 2) << "also that of a long absence";
  // 395 days and 1 hour are 9481 hours, just what the device shows, so the old lead isn't added
  // again.
  EXPECT_EQ(At(days(30 + 365) + 1h), 8760 + 30 * 24 + 1)
      << "with the same mistake again, it isn't a year ahead of that";
}

TEST_F(TheClockOfAnOwnServer, PassesOverAnEmptyBattery) {
  EXPECT_EQ(At(1h), 1);
  for (int morning = 1; morning <= 3; ++morning) {
    StartAgain();
    const int64_t before = At(-days(9000));
    EXPECT_EQ(At(-days(9000) + 2h), before + 2);
    StartAgain();
    // Once the device is right again, the wrong mornings leave no trace.
    EXPECT_EQ(At(days(morning)), 24 * morning);
  }
}

TEST_F(TheClockOfAnOwnServer, StandsStillWhereTheDevicesIsCorrectedByLittle) {
  EXPECT_EQ(At(1h), 1);
  const Engine::DateTime told = clock_->Now();
  device_ -= 20s;
  EXPECT_EQ(clock_->Now(), told);
  device_ += 30s;
  // 30s forward after 20s back leaves 10s.
  EXPECT_EQ(clock_->Now(), told + 10s);
}

TEST_F(TheClockOfAnOwnServer, BeginsAnewWhereItsFileTellsNoTime) {
  for (const char* document : {R"({"Told": 5})", R"({"Told": "2030-01-01T00:00:00Z", "Leads": ["soon"]})"}) {
    // The backup gets the same document, so neither copy offers a usable time.
    for (const char* copy : {"clock.json", "clock.json.bak"}) Engine::DataFiles().Write(copy, document);
    StartAgain();
    EXPECT_EQ(At(1h), 1) << document;
  }
}

}  // namespace
}  // namespace Server
