/*
 * Checks two ways to await: a wait handle, whose task tells a signal (true) from a time-out
 * (false), and a stream, whose awaiter takes the first value or error. The tests move time by
 * stepping the frame loop, so time-outs end at known steps.
 */
#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"
#include "game/core/async/stream_await_extensions.h"
#include "game/core/async/wait_handle_extensions.h"

namespace Game::Utils {
namespace {

using Engine::FrameLoop;

TEST(WaitOneAsync, TellsASignalFromATimeout) {
  Engine::WaitHandle handle;
  Engine::CancellationSource source;
  const auto wait = [&](auto timeout) { return WaitHandleExtensions::WaitOneAsync(handle, timeout, source.Token()); };
  const auto atOnce = wait(0), briefly = wait(std::chrono::microseconds(1900)), long_ = wait(1000);
  const auto forever = WaitHandleExtensions::WaitOneAsync(handle, source.Token());
  // A tenth of a millisecond is enough for the time-out of 0 and too short for the others.
  FrameLoop::Step(0.0001);
  EXPECT_FALSE(atOnce.Result());
  EXPECT_FALSE(briefly.IsCompleted());
  // Now 1.1 ms have passed: more than 1 but less than 1.9, so a time-out that kept its fraction
  // would still be waiting.
  FrameLoop::Step(0.001);
  EXPECT_FALSE(briefly.Result()) << "1.9 ms count as one";

  handle.Set();
  EXPECT_TRUE(long_.Result());
  EXPECT_TRUE(forever.Result());
  EXPECT_TRUE(wait(0).Result()) << "the signal stays up";
  handle.Reset();
  // -1 stands for no time-out: 100 seconds change nothing, and only the token ends the wait.
  const auto cancelled = wait(-1);
  FrameLoop::Step(100);
  EXPECT_FALSE(cancelled.IsCompleted());
  source.Cancel();
  EXPECT_TRUE(cancelled.IsCancelled());
}

// Gives the values that it has to whoever comes, then whatever Send gets, to the last who came.
struct Stream : IStream<int> {
  struct Subscription {
    std::function<void(int)> onValue;
    std::function<void(std::exception_ptr)> onError;
  };
  std::vector<int> stored;
  // Weak, so that only the holder of what Subscribe returned keeps the subscription alive;
  // expired() then shows that the awaiter has let go.
  std::weak_ptr<Subscription> subscription;

  std::shared_ptr<void> Subscribe(std::function<void(int)> onValue,
                                  std::function<void(std::exception_ptr)> onError) override {
    const auto subscribed = std::make_shared<Subscription>(onValue, onError);
    // Stored values go out before the caller has its handle, so an awaiter must cope with values
    // that arrive inside Subscribe.
    for (int value : stored) subscribed->onValue(value);
    subscription = subscribed;
    return subscribed;
  }
};

TEST(StreamAwaiting, TakesTheFirstValueAndGoes) {
  Stream stream;
  const auto value = StreamAwaitExtensions::GetAwaiter(stream);
  stream.subscription.lock()->onValue(1);
  EXPECT_EQ(value.Result(), 1);
  EXPECT_TRUE(stream.subscription.expired());

  const auto failed = StreamAwaitExtensions::GetAwaiter(stream);
  stream.subscription.lock()->onError(std::make_exception_ptr(std::runtime_error("closed")));
  EXPECT_THROW(failed.Result(), std::runtime_error);

  stream.stored = {4, 5};
  EXPECT_EQ(StreamAwaitExtensions::GetAwaiter(stream).Result(), 4);
}

}  // namespace
}  // namespace Game::Utils
