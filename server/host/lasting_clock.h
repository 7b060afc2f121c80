#pragma once

#include <functional>
#include <mutex>
#include <vector>

#include "engine/base/date.h"
#include "engine/device/safe_document.h"

namespace Server {

Engine::DateTime SystemTime();  // any thread may ask

// The time of a server that has only the player's own device. Its clock may be wrong for a while, and then be put
// right. What has a timer would wait for as long as it was wrong, so this never goes back: it goes on from the latest
// time that it has told, ahead of the device from then on. It remembers that in a file.
class LastingClock {
 public:
  using Clock = std::function<Engine::DateTime()>;

  LastingClock(const Engine::Files& folder, Clock device);
  Engine::DateTime Now();  // any thread may ask

 private:
  void ChooseLead(Engine::DateTime device);
  void Load();
  bool Take(const Engine::Json& document);  // false when it is none of a clock
  void Save();

  std::mutex mutex_;
  Engine::SafeDocument file_;
  Clock device_;
  Engine::DateTime told_, saved_;
  std::vector<Engine::TimeSpan> leads_{Engine::TimeSpan()};  // ascending; the last one counts
};

}  // namespace Server
