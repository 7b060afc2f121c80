#pragma once

#include <map>
#include <string>
#include <utility>

#include "app/script/view.h"

namespace App {

// Notices when a player who does what he is told gets nowhere, for longer than an honest outing, fight or wait may
// take.
class Bearings {
 public:
  // "Auto" takes all that a level has.
  explicit Bearings(bool usesAuto = false) : longestOuting_(usesAuto ? 480 : 360) {}

  // Asked often enough to see each screen. Empty while he isn't.
  std::string WhyHeIsLost(const View& view);

 private:
  // How often something has followed the same other thing.
  class Rounds {
   public:
    int After(const std::string& next);
    void Forget() { counts_.clear(); }

   private:
    std::string last_;
    std::map<std::pair<std::string, std::string>, int> counts_;
  };

  const double longestOuting_;  // in seconds
  std::string level_;
  double inLevelSince_ = 0, lastGain_ = 0;
  Facts lasting_;
  Rounds screens_, marks_;
};

}  // namespace App
