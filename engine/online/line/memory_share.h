#pragma once

#include <atomic>
#include <cstddef>
#include <memory>
#include <string>
#include <utility>

namespace Engine {

// What several shares may hold together. It is a part of the budget that it is within.
class MemoryBudget {
 public:
  explicit MemoryBudget(size_t limit, std::shared_ptr<MemoryBudget> within = OfProcess(), std::string address = {})
      : limit_(limit), within_(std::move(within)), address_(std::move(address)) {}

  static std::shared_ptr<MemoryBudget> OfProcess() {
    static const auto whole = std::make_shared<MemoryBudget>(512 << 20, nullptr);
    return whole;
  }

  const std::string& Address() const { return address_; }  // whose lines share it; empty for this machine

  [[nodiscard]] bool Take(size_t bytes) {
    size_t taken = taken_;
    do {  // others may take at the same time
      if (bytes > limit_ - taken) return false;
    } while (!taken_.compare_exchange_weak(taken, taken + bytes));
    if (!within_ || within_->Take(bytes)) return true;
    taken_ -= bytes;
    return false;
  }
  void GiveBack(size_t bytes) {
    taken_ -= bytes;
    if (within_) within_->GiveBack(bytes);
  }

 private:
  size_t limit_;
  std::shared_ptr<MemoryBudget> within_;
  std::string address_;
  std::atomic<size_t> taken_ = 0;
};

// Accounts for memory that a peer can make this process hold. A little is always granted; all that goes beyond it
// comes from a budget, so that many lines together can't take more than a few.
class MemoryShare {
 public:
  explicit MemoryShare(size_t limit, std::shared_ptr<MemoryBudget> budget = MemoryBudget::OfProcess())
      : limit_(limit), budget_(std::move(budget)) {}
  MemoryShare(const MemoryShare&) = delete;
  ~MemoryShare() { budget_->GiveBack(counted_); }

  const std::shared_ptr<MemoryBudget>& Budget() const { return budget_; }

  // False when so much must not be held; then nothing has changed.
  [[nodiscard]] bool Resize(size_t bytes) {
    const size_t counted = bytes > alwaysGranted ? bytes - alwaysGranted : 0;
    if (bytes > limit_ || (counted > counted_ && !budget_->Take(counted - counted_))) return false;
    if (counted < counted_) budget_->GiveBack(counted_ - counted);
    counted_ = counted;
    return true;
  }
  void Shrink(size_t bytes) { (void)Resize(bytes); }

 private:
  static constexpr size_t alwaysGranted = 64 << 10;

  size_t limit_;
  std::shared_ptr<MemoryBudget> budget_;
  size_t counted_ = 0;
};

}  // namespace Engine
