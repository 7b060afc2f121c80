/*
 * Checks the performance reports that are sent when one scope gives way to the next. A tracking
 * consumer stores the reports, and each test changes the scope and looks at the one that this has
 * closed. The scope therefore has to be entered before the frames to be measured are stepped.
 */
#include "game/debug/performance/performance_monitor.h"

#include "game/network/tracking/tracking_consumers.h"
#include "game/network/tracking/tracking_manager.h"
#include "online_fixture.h"

namespace Game {
namespace {

struct ScopeReports : TrackingConsumer, std::vector<Engine::Json> {
  ScopeReports() : TrackingConsumer("Test", {"TrackScopeReport"}) {}
  void TrackEvent(const std::string&, Engine::Json& parameters) override { push_back(parameters); }
};

class PerformanceScopes : public OnlineFixture {
 protected:
  PerformanceScopes() {
    LogIn();
    auto consumer = std::make_unique<ScopeReports>();
    // Kept before the move: the tracking manager owns the consumer from then on, and the fixture
    // merely looks at it.
    reports_ = consumer.get();
    Tracking().AddConsumer(std::move(consumer));
  }
  Engine::Json ReportAtChangeTo(const std::string& scope) {
    SetPerformanceScope(scope);
    // The latest report describes the scope that was left, not the one just entered. If none has
    // come, at() throws.
    return reports_->at(reports_->size() - 1);
  }

  ScopeReports* reports_;
};

TEST_F(PerformanceScopes, ReportTheMeansOfSamplesTakenAtIntervals) {
  EXPECT_EQ(ReportAtChangeTo("Level")["scopeName"], "Init");
  Engine::FrameLoop::Step(0);  // has no frame rate
  Engine::FrameLoop::Step(0.0625);
  // The first sample is 1 / 0.0625 = 16 frames a second. These 30 frames last 7.5 seconds, enough
  // for one more sample of 1 / 0.25 = 4, so the mean is 10. A mean over all frames would lie close
  // to 4.
  for (int frame = 0; frame < 30; ++frame) Engine::FrameLoop::Step(0.25);  // one more sample, after five seconds

  const Engine::Json report = ReportAtChangeTo("Level");
  EXPECT_EQ(report["scopeName"], "Level");
  EXPECT_EQ(report["fps"], (16 + 4) / 2);
  EXPECT_EQ(report["scenes"], Engine::Scenes::Loaded().size());
  EXPECT_GT(report["memory"].get<int64_t>(), 1'000'000);
  EXPECT_GE(report["peakMemory"].get<int64_t>(), report["memory"].get<int64_t>());
  EXPECT_EQ(ReportAtChangeTo("Next")["peakMemory"], 0);  // the same name has begun anew
}

TEST_F(PerformanceScopes, GoOnAfterAnEmptyName) {
  Engine::Scenes::Active().Add("Marker").Add<PerformanceMarker>().Scope = "Marked";
  Settle();
  // An empty name closes a report but keeps the scope's name, so the next report is called Marked
  // again.
  EXPECT_EQ(ReportAtChangeTo("")["scopeName"], "Marked");
  EXPECT_EQ(ReportAtChangeTo("Next")["scopeName"], "Marked");
}

TEST_F(PerformanceScopes, MeasureNothingOnAnotherPlatform) {
  PerformanceConfiguration elsewhere;
  elsewhere.EnabledPlatforms = {"Toaster"};
  Engine::Scenes::FindFirst<PerformanceMonitor>()->ReceiveConfiguration(elsewhere);
  SetPerformanceScope("Level");
  Settle();
  // Frames have passed since the scope began, yet no sample was taken, so the mean stays 0.
  EXPECT_EQ(ReportAtChangeTo("Next")["fps"], 0);
}

}  // namespace
}  // namespace Game
