#pragma once

#include <functional>
#include <memory>

#include "engine/async/completion_source.h"

namespace Game {

// Values that come over time, until an error ends them.
// Waiting: for programmers.
template <class T>
class IStream {
 public:
  virtual ~IStream() = default;
  // The subscription ends when the answer is dropped, which may happen inside a handler.
  virtual std::shared_ptr<void> Subscribe(std::function<void(T)> onValue,
                                          std::function<void(std::exception_ptr)> onError) = 0;
};

class StreamAwaitExtensions {
 public:
  // Ends with the first value or error of the stream.
  template <class T>
  static Engine::Task<T> GetAwaiter(IStream<T>& stream) {
    Engine::CompletionSource<T> first;
    const std::shared_ptr<void> subscription =
        stream.Subscribe([first](T value) mutable { first.TrySetResult(std::move(value)); },
                         [first](std::exception_ptr error) mutable { first.TrySetError(error); });
    return Await(first, subscription);
  }

 private:
  template <class T>
  static Engine::Task<T> Await(Engine::CompletionSource<T> first, std::shared_ptr<void> /*subscription*/) {
    co_return co_await first.Task();
  }
};

}  // namespace Game
