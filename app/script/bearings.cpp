/*
 * Compares one view after another and names the first sign that the player gets nowhere: too long
 * in one level, too long without a change in his lasting facts, or the same step between two
 * screens or two marked things too often. Each call relies on what the last one kept, so views
 * have to come in order of time.
 */
#include "app/script/bearings.h"

#include "engine/base/text.h"

namespace App {

static constexpr double longestWithoutGain = 300;                        // seconds
static constexpr double longestOuting = 360, longestOutingByAuto = 480;  // which takes all that a level has
static constexpr int mostRoundsOfScreens = 8, mostRoundsOfMarks = 20;    // without any gain

// Counts the step from the last thing to this one. For A, B, A, B the second step from A to B
// gives 2, and staying at B gives 0.
int Bearings::Rounds::After(const std::string& next) {
  if (next == last_) return 0;
  return ++counts_[{std::exchange(last_, next), next}];
}

void Bearings::LeaveOut(double seconds) {
  inLevelSince_ += seconds;
  lastGain_ += seconds;
}

std::string Bearings::WhyHeIsLost(const View& view) {
  constexpr double longestDeed = 10;  // seconds
  const double pause = view.Now - std::exchange(lastLook_, view.Now);
  // Both clocks move on by the pause: 100 s in the level before 40 s elsewhere still count as 100.
  if (pause > longestDeed) LeaveOut(pause);
  if (std::exchange(level_, view.Level) != view.Level) {
    inLevelSince_ = view.Now;
    isByAuto_ = false;
  }
  isByAuto_ = isByAuto_ || view.IsByAuto;
  if (std::exchange(lasting_, view.Lasting) != view.Lasting || view.IsWaiting) {
    lastGain_ = view.Now;
    screens_.Forget();
    marks_.Forget();
  }
  if (!level_.empty() && view.Now > inLevelSince_ + (isByAuto_ ? longestOutingByAuto : longestOuting)) {
    return Engine::Format("he has been in {0} for {1:0} s", level_, view.Now - inLevelSince_);
  }
  if (view.Now > lastGain_ + longestWithoutGain) {
    return Engine::Format("nothing of his has changed for {0:0} s", view.Now - lastGain_);
  }
  if (screens_.After(view.Screen) > mostRoundsOfScreens) {
    return Engine::Format("{0} opens again and again", view.Screen);
  }
  // Who fights is shown now this enemy, now that one.
  if (!view.Marked.empty() && !view.IsFighting && marks_.After(view.Marked) > mostRoundsOfMarks) {
    return Engine::Format("the marker goes to and fro between {0} and other things", view.Marked);
  }
  return "";
}

}  // namespace App
