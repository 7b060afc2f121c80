#pragma once

#include <cstdint>
#include <functional>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/online/line/line.h"
#include "engine/online/line/memory_share.h"

namespace Engine {

// How much may wait for a peer, which is also the most that comes in one frame.
inline constexpr size_t largestFrameToGame = 8 << 20;
constexpr size_t LargestFrameTo(OnlineService service) {
  return service == OnlineService::Backend ? 4 << 20 : service == OnlineService::Rooms ? 1 << 20 : 64 << 10;
}

// Messages on their way from any threads to one that takes them. All that wait are taken together as one frame, each
// behind its length. A taker who lets too much pile up loses the line.
class Outbox {
 public:
  struct Taken {
    std::vector<uint8_t> Frame;
    std::optional<std::string> End;
  };

  explicit Outbox(size_t limit, std::shared_ptr<MemoryBudget> budget = MemoryBudget::OfProcess())
      : share_(limit, std::move(budget)) {}

  const std::shared_ptr<MemoryBudget>& Budget() const { return share_.Budget(); }  // for all that its taker causes

  void Push(std::span<const uint8_t> message);
  void PushUnlessBehind(std::span<const uint8_t> message);  // for what the next message makes up for
  void Close(std::string reason);                           // what was pushed before still goes out
  bool IsClosed() const;

  Taken Take();
  ILine::Arrivals TakeMessages();
  // Called, on the thread that causes it, when there is something to take again or the outbox closes. It must not call
  // back in. An empty function ends that.
  void SetAlarm(std::function<void()> alarm);

 private:
  void Append(std::span<const uint8_t> message);

  mutable std::mutex mutex_;
  std::vector<uint8_t> frame_;
  std::optional<std::string> end_;
  MemoryShare share_;
  std::function<void()> alarm_;
};

// The frame may come from anybody. Throws Wire::Malformed where it stops making sense.
void ForEachMessage(std::span<const uint8_t> frame, const std::function<void(std::span<const uint8_t>)>& take);

}  // namespace Engine
