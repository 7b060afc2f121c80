#pragma once

#include "game/data/records/overridable_data.h"
#include "game/data/values/timer_duration.h"

namespace Game {

// A point of the curve that prices the end of a timer in hard currency.
class TimeHCCost : public OverridableData {
 public:
  TimerDuration TotalTime() const { return totalTime_; }
  int SkipCost() const { return skipCost_; }

  static void Describe(Engine::ClassDescription<TimeHCCost>& about);

 private:
  TimerDuration totalTime_;
  int skipCost_ = 0;
};

// How much of a resource some hard currency buys.
class ResourceCost : public OverridableData {
 public:
  int Gems() const { return gems_; }
  int Quantity() const { return quantity_; }
  std::string GeneratedID() const override;

  static void Describe(Engine::ClassDescription<ResourceCost>& about);

 private:
  int gems_ = 0;
  int quantity_ = 0;
};

// The traders who stop at the trade post.
class MarketData : public OverridableData {
 public:
  TimerDuration Interval() const { return interval_; }  // from one arrival to the next
  TimerDuration Stay() const { return stay_; }
  int LotSize() const { return lotSize_; }  // they sell materials in lots of so many

  static void Describe(Engine::ClassDescription<MarketData>& about);

 private:
  TimerDuration interval_ = 1;
  TimerDuration stay_;
  int lotSize_ = 0;
};

}  // namespace Game
