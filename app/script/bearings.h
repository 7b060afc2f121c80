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
  // Asked often enough to see each screen; between two questions that lie far apart he has done something else. Empty
  // while he isn't.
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

  void LeaveOut(double seconds);

  std::string level_;
  bool isByAuto_ = false;  // this level, or a part of it
  double lastLook_ = 0, inLevelSince_ = 0, lastGain_ = 0;
  Facts lasting_;
  Rounds screens_, marks_;
};

}  // namespace App
