#pragma once

#include "engine/base/event.h"

namespace Game {

// Whether saves reach the disk, which may be full or only let itself be read. The player is told when that ends, and
// when it is so again: once each time, by whoever can reach him.
class DiskNews {
 public:
  Engine::Event<> Changed;

  bool TakesSaves() const { return takesSaves_; }
  bool IsUntold() const { return takesSaves_ != knownToTakeSaves_; }
  void MarkAsTold() { knownToTakeSaves_ = takesSaves_; }

  void Note(bool takesSaves) {  // after each attempt
    if (std::exchange(takesSaves_, takesSaves) != takesSaves) Changed.Raise();
  }

 private:
  bool takesSaves_ = true;
  bool knownToTakeSaves_ = true;
};

}  // namespace Game
