#pragma once

#include <string>

#include "engine/async/wait_handle.h"

namespace Game {

// The signal behind a room operation, with its result. It is used again by the next operation: read it before.
class FailableEvent {
 public:
  bool Success() const { return success_; }
  bool Failure() const { return !success_; }
  const std::string& ErrorMessage() const { return errorMessage_; }

  Engine::Task<bool> WaitOneAsync(Engine::CancellationToken token = {}) const;  // without a time limit

  // For the room wrapper alone.
  struct Internals {
    static void Reset(FailableEvent& event);
    static void SetSuccess(FailableEvent& event);
    static void SetFailure(FailableEvent& event, std::string reason);
  };

 private:
  Engine::WaitHandle event_;
  bool success_ = false;
  std::string errorMessage_;
};

}  // namespace Game
