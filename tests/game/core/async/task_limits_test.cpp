/*
 * Checks three limits on starting work. SharedTask gives callers the run already under way,
 * NonConcurrentTask lets in a fixed number and keeps the others waiting, and UniqueTask cancels
 * the run before when a new one starts. The tests count the runs that were started and mostly end
 * them by hand, in the order they need.
 */
#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"
#include "game/core/async/non_concurrent_task.h"
#include "game/core/async/shared_task.h"
#include "game/core/async/unique_task.h"

namespace Game {
namespace {

using Engine::CancellationSource;
using Engine::CancellationToken;
using Engine::CompletionSource;
using Engine::Task;

// Work that a test ends by hand, run by run.
struct Work {
  std::vector<CompletionSource<int>> runs;
  // Start holds this, so a Work must stay where it is: the Start of a copy would add its runs to
  // the first.
  std::function<Task<int>()> Start = [this] { return runs.emplace_back().Task(); };
};

std::exception_ptr Error(const char* text) {
  return std::make_exception_ptr(std::runtime_error(text));
}

TEST(SharedTask, GivesAllCallersTheOutcomeOfOneRun) {
  Work work;
  SharedTask<int> shared(false);
  const auto first = shared.RunTask(work.Start), second = shared.RunTask(work.Start);
  EXPECT_EQ(work.runs.size(), 1u);
  work.runs[0].TrySetResult(5);
  EXPECT_EQ(first.Result() + second.Result(), 10);
  (void)shared.RunTask(work.Start);
  // The shared run has ended and its result is not kept, so the next call starts another.
  EXPECT_EQ(work.runs.size(), 2u);
}

TEST(SharedTask, ThatRunsOnlyOnceKeepsItsResultAndRetriesForOne) {
  Work work;
  SharedTask<int> once(true);
  const auto failed = once.RunTask(work.Start);
  work.runs[0].TrySetError(Error("no wood"));
  EXPECT_THROW(failed.Result(), std::runtime_error);
  // A failure is not kept here: this call starts a second run. The 5 that it gives is kept, and
  // the call after it starts nothing.
  const auto retried = once.RunTask(work.Start);
  work.runs[1].TrySetResult(5);
  EXPECT_EQ(once.RunTask(work.Start).Result(), 5);
  // Built with a result, the task does not start the work at all, so the count of runs stays at 2.
  EXPECT_EQ(SharedTask<int>(9, true).RunTask(work.Start).Result(), 9);
  EXPECT_EQ(work.runs.size(), 2u);

  EXPECT_TRUE(SharedTask<>(false).RunTask([] { return Task<>::Completed(); }).IsSucceeded());
  SharedTask<> withoutResult(true);  // keeps a failure as well
  int runs = 0;
  for (int call = 0; call < 2; ++call) {
    const auto task = withoutResult.RunTask([&]() -> Task<> {
      ++runs;
      // Thrown before there is a task to give back; RunTask must still return a failed task and
      // not throw itself.
      throw std::runtime_error("no wood");
    });
    EXPECT_THROW(task.Result(), std::runtime_error);
  }
  EXPECT_EQ(runs, 1);
}

TEST(NonConcurrentTask, NeverLetsInMoreThanItsNumber) {
  Work work;
  NonConcurrentTask<int> limited(2);
  CancellationSource impatience;
  const auto first = limited.RunTask(work.Start);
  const auto second = limited.RunTask(work.Start);
  // Both places are taken, so this caller and the next have to wait.
  const auto impatient = limited.RunTask(work.Start, impatience.Token());
  const auto patient = limited.RunTask(work.Start);
  EXPECT_EQ(work.runs.size(), 2u);

  impatience.Cancel();
  // Giving up the wait yields the default value, not a cancelled task.
  EXPECT_EQ(impatient.Result(), 0);
  Engine::FrameLoop::Step(0.01);
  EXPECT_EQ(work.runs.size(), 2u) << "the one who left had no place to give";

  work.runs[0].TrySetError(Error("no wood"));
  EXPECT_THROW(first.Result(), std::runtime_error);
  // A failed run must give its place back too, or the patient caller would wait for good.
  Engine::FrameLoop::Step(0.01);
  ASSERT_EQ(work.runs.size(), 3u);
  work.runs[2].TrySetResult(4);
  EXPECT_EQ(patient.Result(), 4);

  NonConcurrentTask<> closed(0);
  // With no places nothing can start, and as the token is cancelled already, the call ends instead
  // of waiting.
  const auto refused = closed.RunTask([] { return Task<>::Completed(); }, impatience.Token());
  EXPECT_TRUE(refused.IsCancelled());
}

TEST(UniqueTask, CancelsTheRunBeforeAndOnlyThat) {
  std::vector<CancellationToken> tokens;
  std::vector<CompletionSource<>> runs;
  const auto work = [&](CancellationToken token) {
    tokens.push_back(token);
    return runs.emplace_back().Task();
  };
  CancellationSource outside;
  UniqueTask unique;
  const auto first = unique.RunTask(work);
  const auto second = unique.RunTask(work, outside.Token());
  EXPECT_TRUE(tokens[0].IsCancelled());
  // The first run ends after the second has begun, which is when its clean-up could hit the wrong
  // token.
  runs[0].TrySetResult();
  EXPECT_TRUE(first.IsSucceeded());
  EXPECT_FALSE(tokens[1].IsCancelled()) << "the end of the first run is no concern of the second";
  outside.Cancel();
  // The token given to the work is the run's own, yet it follows the caller's token as well.
  EXPECT_TRUE(tokens[1].IsCancelled());

  const auto third = unique.RunTask(work);
  unique.Cancel();
  EXPECT_TRUE(tokens[2].IsCancelled());
}

}  // namespace
}  // namespace Game
