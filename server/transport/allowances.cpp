#include "server/transport/allowances.h"

#include <algorithm>

namespace Server {

// The clock may have been set back, as by a test that starts another game.
bool Allowances::Take(const std::string& name, double amount) {
  if (name.empty()) return true;
  const std::lock_guard lock(mutex_);
  const double now = clock_();
  ForgetTheFull(now);
  double& fullAt = fullAt_.try_emplace(name, now).first->second;
  const double wouldBeFullAt = std::clamp(fullAt, now, now + secondsToFill_) + amount / perSecond_;
  if (wouldBeFullAt > now + secondsToFill_) return false;
  fullAt = wouldBeFullAt;
  return true;
}

void Allowances::ForgetTheFull(double now) {
  if (fullAt_.size() < mostNames_) return;
  std::erase_if(fullAt_, [now](const auto& each) { return each.second <= now; });
  mostNames_ = std::max<size_t>(1024, 2 * fullAt_.size());
}

}  // namespace Server
