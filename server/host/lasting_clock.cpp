#include "server/host/lasting_clock.h"

#include <algorithm>
#include <system_error>

namespace Server {

using Engine::DateTime;
using Engine::TimeSpan;

static constexpr std::chrono::minutes standstill{1};  // at most, where the device's clock is set back by less
static constexpr std::chrono::days longAbsence{7};
static constexpr std::chrono::minutes saveInterval{1};

DateTime SystemTime() {
  const auto now = std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now());
  return Engine::FromUnixMilliseconds(now.time_since_epoch().count());
}

LastingClock::LastingClock(const Engine::Files& folder, Clock device)
    : file_(folder, "clock.json"), device_(std::move(device)) {
  Load();
}

DateTime LastingClock::Now() {
  const std::lock_guard lock(mutex_);
  const DateTime device = device_();
  const DateTime expected = device + leads_.back();
  const bool isSetBack = expected < told_ - standstill;
  const bool isFarAhead = expected > told_ + longAbsence;
  if (isSetBack || isFarAhead) ChooseLead(device);
  told_ = std::max(told_, device + leads_.back());
  if (isSetBack || told_ > saved_ + saveInterval) Save();
  return told_;
}

// The smallest with which time doesn't go back. So a battery that is empty now and then, which takes the device back by
// years, moves the time only once: with the right date, an earlier lead is enough again.
void LastingClock::ChooseLead(DateTime device) {
  const auto enough = std::ranges::find_if(leads_, [&](TimeSpan lead) { return device + lead >= told_ - standstill; });
  if (enough == leads_.end()) {
    leads_.push_back(told_ - device);
  } else {
    leads_.erase(enough + 1, leads_.end());
  }
}

void LastingClock::Load() {
  try {
    file_.Read(std::bind_front(&LastingClock::Take, this));
  } catch (const std::system_error&) {
    // It begins anew, as on a device that has never played.
  }
}

bool LastingClock::Take(const Engine::Json& document) {
  try {
    const auto told = Engine::ParseDate(document.value("Told", ""));
    if (!told) return false;
    std::vector<TimeSpan> leads{TimeSpan()};
    for (const Engine::Json& lead : document.value("Leads", Engine::Json::array())) {
      leads.push_back(std::chrono::milliseconds(lead.get<int64_t>()));
    }
    told_ = saved_ = *told;
    leads_ = std::move(leads);
    return true;
  } catch (const Engine::Json::exception&) {  // a member is of another type
    return false;
  }
}

void LastingClock::Save() {
  saved_ = told_;
  Engine::Json leads = Engine::Json::array();
  for (size_t index = 1; index < leads_.size(); ++index) {
    leads.push_back(std::chrono::floor<std::chrono::milliseconds>(leads_[index]).count());
  }
  try {
    file_.Write({{"Told", Engine::ToText(told_)}, {"Leads", leads}});
  } catch (const std::system_error&) {
    // On a full disk nothing of this run stays.
  }
}

}  // namespace Server
