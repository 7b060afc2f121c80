/*
 * Checks the helpers around tasks: fire and forget with its log, waits that can be cancelled,
 * renewal of cancellation sources, polling for a condition and a delayed call. Frame time moves by
 * FrameLoop::Step. RunUntil without an interval asks on another thread, so its test also lets real
 * time pass between the steps.
 */
#include "game/core/async/more_async.h"

#include <atomic>
#include <thread>

#include <gtest/gtest.h>

#include "engine/async/completion_source.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/async/async_timeout.h"
#include "log_lines.h"

namespace Game {
namespace {

using Engine::CancellationSource;
using Engine::CompletionSource;
using Engine::FrameLoop;

TEST(FireAndForgetTask, TellsTheLogWhatBecameOfItAndNeverTheCaller) {
  LogLines log;
  CompletionSource<> cancelled;
  cancelled.TrySetCancelled();
  // The next line takes __LINE__ - 1 as the line of this call, so the two must stay next to each
  // other.
  MoreAsync::FireAndForgetTask(cancelled.Task());
  const std::string line = std::to_string(__LINE__ - 1);
  MoreAsync::FireAndForgetTask(cancelled.Task(), {});
  const std::string start = "Fire and forget task was cancelled. exception: The operation was canceled., file: ";
  EXPECT_EQ(log.lines, (std::vector<std::string>{start + __FILE__ + ", member: TestBody, line: " + line,
                                                 start + ", member: , line: 0"}));

  log.lines.clear();
  CompletionSource<> failing;
  MoreAsync::FireAndForgetTask(MoreAsync::CompletedTask());
  MoreAsync::FireAndForgetTask(failing.Task());
  // The completed task has nothing to tell, and the other has not ended yet.
  EXPECT_TRUE(log.lines.empty());
  failing.TrySetError(std::make_exception_ptr(std::runtime_error("no wood")));
  EXPECT_EQ(log.lines, std::vector<std::string>{"Unhandled error: no wood"});
}

TEST(WithCancellation, EndsWithWhateverComesFirst) {
  CancellationSource source;
  CompletionSource<int> slow, quick;
  const auto strict = MoreAsync::WithCancellation(slow.Task(), true, source.Token());
  // The flag decides what a cancelled wait becomes: with true a cancelled task, with false one
  // that succeeds with the default value, here 0.
  const auto lenient = MoreAsync::WithCancellation(slow.Task(), false, source.Token());
  const auto untouched = MoreAsync::WithCancellation(quick.Task(), true, source.Token());
  quick.TrySetResult(7);
  EXPECT_EQ(untouched.Result(), 7);
  EXPECT_FALSE(strict.IsCompleted());

  source.Cancel();
  EXPECT_TRUE(strict.IsCancelled());
  EXPECT_EQ(lenient.Result(), 0);
  EXPECT_EQ(MoreAsync::WithCancellation(quick.Task(), false, source.Token()).Result(), 0)
      << "cancelled is cancelled, even when the task has ended";

  // The token of a released source must still be accepted; the wait then ends with the task alone.
  CancellationSource released;
  released.Release();
  const auto deaf = MoreAsync::WithCancellation(slow.Task(), true, released.Token());
  slow.TrySetResult(3);
  EXPECT_EQ(deaf.Result(), 3);
}

TEST(CancelAndRenew, SettlesTheVariableBeforeAnybodyHearsOfIt) {
  auto source = std::make_shared<CancellationSource>();
  bool wasRenewed = false;
  // The callback runs when the old source is cancelled, but reads the variable. It finds a source
  // that is not cancelled only if the new one was stored before the old one was cancelled.
  const auto registration = source->Token().Register([&] { wasRenewed = !source->IsCancelled(); });
  MoreAsync::CancelAndRenew(source, std::chrono::seconds(2));
  EXPECT_TRUE(wasRenewed);

  // The new source cancels itself after two seconds of frame time, so the first step must leave it
  // alone and the second must end it.
  FrameLoop::Step(1);
  EXPECT_FALSE(source->IsCancelled());
  FrameLoop::Step(1);
  EXPECT_TRUE(source->IsCancelled());

  AsyncTimeout::SetTimeoutEnabled(false);
  MoreAsync::CancelAndRenew(source, AsyncTimeout(10));
  FrameLoop::Step(100);
  EXPECT_FALSE(source->IsCancelled()) << "without time-outs nothing runs out";
  MoreAsync::CancelAndDispose(source);
  EXPECT_EQ(source, nullptr);
}

// Each round gives the other thread a millisecond of real time and the frame loop a step. A task
// that does not end would keep the test here for good.
void StepUntilCompleted(const Engine::Task<>& task) {
  MoreAsync::BusyWait(task, [] {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    FrameLoop::Step(0.001);
  });
}

TEST(RunUntil, AsksOnAnotherThreadUntilTheConditionHolds) {
  // Atomic, because another thread asks the condition, and shared, because the copies of the
  // condition must count together.
  const auto asked = std::make_shared<std::atomic<int>>(0);
  const auto holdsFrom = [=](int count) { return [=] { return ++*asked >= count; }; };
  // A condition that holds at the first question ends the task at once, without a frame.
  EXPECT_TRUE(MoreAsync::RunUntil(holdsFrom(1), {}).IsSucceeded());
  EXPECT_EQ(*asked, 1);

  // One question has been counted already, so the condition holds after 99 more.
  const auto later = MoreAsync::RunUntil(holdsFrom(100), {});
  EXPECT_FALSE(later.IsCompleted());
  StepUntilCompleted(later);
  EXPECT_EQ(*asked, 100);

  const auto isOpen = std::make_shared<std::atomic<bool>>(false);
  const auto patient = MoreAsync::RunUntil([=] { return isOpen->load(); }, {});
  for (int frame = 0; frame < 30; ++frame) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    FrameLoop::Step(0.001);
  }
  EXPECT_FALSE(patient.IsCompleted());
  *isOpen = true;
  StepUntilCompleted(patient);

  CancellationSource source;
  const auto never = [] { return false; };
  const auto cancelledOnTheWay = MoreAsync::RunUntil(never, source.Token());
  source.Cancel();
  StepUntilCompleted(cancelledOnTheWay);
  // Cancelled on the way, the run ends as succeeded, while a token that was cancelled beforehand
  // gives a cancelled task. A caller therefore can't take success as proof that the condition
  // holds.
  EXPECT_TRUE(cancelledOnTheWay.IsSucceeded());
  EXPECT_TRUE(MoreAsync::RunUntil(never, source.Token()).IsCancelled());

  (void)MoreAsync::RunUntil(never, {});  // the end of the game must not wait for it
}

TEST(RunUntil, AsksAtIntervals) {
  int asked = 0;
  CancellationSource source;
  const auto third = MoreAsync::RunUntil([&] { return ++asked == 3; }, std::chrono::seconds(2), source.Token());
  // Questions come at 0, 2 and 4 seconds: after three steps of one second two have been asked, and
  // the fourth step brings the third.
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Step(1);
  EXPECT_EQ(asked, 2);
  FrameLoop::Step(1);
  EXPECT_TRUE(third.IsSucceeded());

  const auto never = MoreAsync::RunUntil([] { return false; }, std::chrono::seconds(2), source.Token());
  source.Cancel();
  // Unlike the run without an interval, this one ends as cancelled when the token comes on the
  // way.
  EXPECT_TRUE(never.IsCancelled());
}

TEST(DelayFunctionCall, WaitsForGameTimeOnceItIsStarted) {
  struct Starter : Engine::Component {};
  Starter& starter = Engine::Scenes::Active().Add("Starter").Add<Starter>();
  int calls = 0;
  Engine::Routine delayed = MoreAsync::DelayFunctionCall(2, [&] { ++calls; });
  // These two seconds must not count, because the delay begins only when the routine is started.
  FrameLoop::StepThrough(2);
  const auto call = starter.StartRoutine(std::move(delayed));
  const auto nothing = starter.StartRoutine(MoreAsync::DelayFunctionCall(2, nullptr));
  FrameLoop::StepThrough(1);
  EXPECT_EQ(calls, 0);
  FrameLoop::StepThrough(1);
  EXPECT_EQ(calls, 1);
  // Without a function the routine still waits out its delay and ends well.
  EXPECT_TRUE(nothing.IsSucceeded());
}

}  // namespace
}  // namespace Game
