#pragma once

#include <atomic>
#include <cstddef>

namespace Engine {

// Accounts for memory that a peer can make this process hold. A little is always granted; all that goes beyond it
// shares one budget, so that many peers together can't take more than a few.
class MemoryShare {
 public:
  explicit MemoryShare(size_t limit) : limit_(limit) {}
  MemoryShare(const MemoryShare&) = delete;
  ~MemoryShare() { taken -= counted_; }

  // False when so much must not be held; then nothing has changed.
  [[nodiscard]] bool Resize(size_t bytes) {
    if (bytes > limit_) return false;
    const size_t counted = bytes > alwaysGranted ? bytes - alwaysGranted : 0;
    if (counted == counted_) return true;
    if (counted > counted_ && taken + (counted - counted_) > budget) return false;
    taken += counted - counted_;  // wraps around when it shrinks
    counted_ = counted;
    return true;
  }
  void Shrink(size_t bytes) { (void)Resize(bytes); }

 private:
  static constexpr size_t alwaysGranted = 64 << 10;
  static constexpr size_t budget = 512 << 20;
  static inline std::atomic<size_t> taken = 0;

  size_t limit_;
  size_t counted_ = 0;
};

}  // namespace Engine
