#pragma once

#include "engine/async/completion_source.h"

namespace Engine {

// A signal that stays up until it is reset. Any number of coroutines may wait for it.
class WaitHandle {
 public:
  bool IsSet() const { return signal_.IsCompleted(); }
  void Set() { signal_.TrySetResult(); }
  void Reset() {
    if (IsSet()) signal_ = {};
  }
  Task<> Signalled() const { return signal_.Task(); }  // completed while the signal is up

 private:
  CompletionSource<> signal_;
};

}  // namespace Engine
