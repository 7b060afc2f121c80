/*
 * Drives coroutines through the frame waits alone, without a scene, and looks at how they end: by
 * finishing, by an error, by cancellation or with their owner. Methods of a TaskOwner end with it,
 * while free functions such as OutcomeOf live on and can report what became of the task they
 * watch. Several checks come right after a call with no frame between, because endings have to
 * reach the waiting ones at once.
 */
#include "engine/async/task.h"

#include <gtest/gtest.h>

#include "engine/async/completion_source.h"
#include "engine/async/waits.h"
#include "log_lines.h"

namespace Engine {
namespace {

// Plays one frame in a fixed order: waits that are due, then posted work, then those waiting for
// its end. The same length is passed twice, so game time and real time advance alike.
void StepFrame(double seconds = 0.1) {
  FrameWaits::BeginFrame(seconds, seconds);
  FrameWaits::ResumeDue();
  FrameWaits::RunPosted();
  FrameWaits::ResumeEndOfFrame();
}

struct Counter : TaskOwner {
  int count = 0;
  int woken = 0;

  Task<int> CountTo(int limit) {
    while (count < limit) {
      co_await NextFrame();
      ++count;
    }
    co_return count;
  }
  Task<> WakeAfter(Task<int> other) {
    co_await other;
    ++woken;
  }
  // The wait throws before it suspends, so the body is still running when it ends its own tasks.
  // It goes on to the next wait and is cancelled there, which leaves steps at 1.
  Task<> EndAfterAFailedWait(CancellationToken released, int* steps) {
    try {
      co_await Seconds(1, released);
    } catch (const SourceReleased&) {
      EndTasks();
      ++*steps;
    }
    co_await NextFrame();
    ++*steps;
  }
  Task<> EndWhileRunning(int* steps) {
    EndTasks();
    ++*steps;  // it may finish what it is doing
    co_await NextFrame();
    ++*steps;
  }
};

Task<std::string> OutcomeOf(Task<> task) {
  try {
    co_await task;
  } catch (const std::exception& error) {
    co_return error.what();
  }
  co_return "done";
}

TEST(Task, OfAMemberEndsWithItsOwner) {
  auto counter = std::make_unique<Counter>();
  const Task<int> inner = counter->CountTo(100);
  const Task<> outer = counter->WakeAfter(inner);
  const Task<std::string> watched = OutcomeOf(inner);
  StepFrame();
  EXPECT_EQ(counter->count, 1);

  // Ending inner wakes whoever awaits it. By then outer must count as ended too, or it would run
  // on in an ended owner, whereas watched has no owner and receives the cancellation as an
  // exception.
  counter->EndTasks();
  EXPECT_TRUE(inner.IsCancelled());
  EXPECT_TRUE(outer.IsCancelled());
  EXPECT_EQ(counter->woken, 0) << "a coroutine of the ended owner must not wake up";
  EXPECT_EQ(watched.Result(), "The operation was canceled.");
}

Task<> FreeAtTheEndOf(Task<> task, std::unique_ptr<Counter>* owner) {
  try {
    co_await task;
  } catch (const OperationCanceled&) {
    // This runs inside the EndTasks call of the very object it frees, so EndTasks can't rely on
    // its members once it has resumed somebody.
    owner->reset();
  }
}

TEST(Task, MayFreeTheOwnerThatEndsIt) {
  auto counter = std::make_unique<Counter>();
  (void)FreeAtTheEndOf(counter->CountTo(100), &counter);
  counter->EndTasks();
  EXPECT_EQ(counter, nullptr);
}

TEST(Task, ThatIsRunningEndsAtItsNextWait) {
  Counter counter;
  int steps = 0;
  const Task<> task = counter.EndWhileRunning(&steps);
  StepFrame();
  EXPECT_EQ(steps, 1);
  EXPECT_TRUE(task.IsCancelled());
}

TEST(Task, RunsOnAfterAWaitThatCouldNotBegin) {
  CancellationSource source;
  source.Release();
  Counter counter;
  int steps = 0;
  const Task<> task = counter.EndAfterAFailedWait(source.Token(), &steps);
  EXPECT_EQ(steps, 1);
  EXPECT_TRUE(task.IsCancelled());
}

// This is no TaskOwner. Its coroutine shares ownership of the object until it is finished.
struct Purse : std::enable_shared_from_this<Purse> {
  int gold = 5;
  Task<int> Pay(int price) {
    co_await NextFrame();
    co_return gold -= price;
  }
};

TEST(Task, OfASharedObjectKeepsItAlive) {
  auto purse = std::make_shared<Purse>();
  const std::weak_ptr<Purse> seen = purse;
  const Task<int> paid = purse->Pay(2);
  // Drops the last outside reference while Pay is suspended. The frame then computes 5 - 2 = 3,
  // and the purse dies with the finished coroutine.
  purse.reset();
  StepFrame();
  EXPECT_EQ(paid.Result(), 3);
  EXPECT_TRUE(seen.expired());
}

Task<> Throw() {
  co_await NextFrame();
  throw std::runtime_error("no wood");
}

TEST(Task, ErrorReachesTheLogOnlyWhenNobodySawIt) {
  LogLines log;
  // Both tasks fail in the same frame. The first error is caught by its watcher, the second has
  // none, so exactly one line is logged.
  const Task<std::string> seen = OutcomeOf(Throw());
  (void)Throw();
  StepFrame();
  EXPECT_EQ(seen.Result(), "no wood");
  EXPECT_EQ(log.lines, std::vector<std::string>{"Unhandled error: no wood"});
}

Task<> Note(std::vector<std::string>* notes, Task<> wait, std::string name) {
  co_await wait;
  notes->push_back(name);
}
Task<> Wait(double seconds) {
  co_await Seconds(seconds);
}
Task<> WaitReal(double seconds) {
  co_await RealSeconds(seconds);
}
Task<> WaitForEnd() {
  co_await EndOfFrame();
}

// The waits are started out of order on purpose. With frames of 0.1 s the real wait of 0.05 s and
// the end of the frame come in the first, 0.15 s in the second and 0.25 s in the third.
TEST(Waits, ComeDueInTheirOrder) {
  std::vector<std::string> notes;
  (void)Note(&notes, Wait(0.25), "0.25 s");
  (void)Note(&notes, Wait(0.15), "0.15 s");
  (void)Note(&notes, WaitForEnd(), "end");
  (void)Note(&notes, WaitReal(0.05), "real");
  EXPECT_TRUE(notes.empty());
  StepFrame();
  EXPECT_EQ(notes, (std::vector<std::string>{"real", "end"}));
  StepFrame();
  StepFrame();
  EXPECT_EQ(notes, (std::vector<std::string>{"real", "end", "0.15 s", "0.25 s"}));
}

Task<> WaitWith(CancellationToken token) {
  co_await Seconds(100, token);
}

TEST(Cancellation, EndsAWaitAtOnce) {
  CancellationSource source;
  CancellationSource linked({source.Token()});
  const Task<> waiting = WaitWith(linked.Token());
  source.Cancel();
  EXPECT_TRUE(waiting.IsCancelled());
  EXPECT_TRUE(WaitWith(linked.Token()).IsCancelled());

  CancellationSource later;
  // The delay is counted in frames as well: 0.1 s is too early, 0.2 s is past it.
  later.CancelAfter(0.15);
  const Task<> second = WaitWith(later.Token());
  StepFrame();
  EXPECT_FALSE(second.IsCompleted());
  StepFrame();
  EXPECT_TRUE(second.IsCancelled());
}

TEST(Cancellation, ReachesEverybodyWhateverOneOfThemThrows) {
  CancellationSource source;
  const auto clumsy = source.Token().Register([] { throw MissingReference(); });
  const Task<> waiting = WaitWith(source.Token());
  // The exception of the callback comes out of Cancel, but not before the waiting task has been
  // cancelled too.
  EXPECT_THROW(source.Cancel(), MissingReference);
  EXPECT_TRUE(waiting.IsCancelled());
}

TEST(Cancellation, ToldApartFromARelease) {
  CancellationSource source;
  const CancellationToken token = source.Token();
  source.Release();
  // A released source can never cancel, so registering with it is an error. If it was cancelled
  // before its release, the callback runs within Register instead.
  EXPECT_THROW((void)token.Register([] {}), SourceReleased);

  CancellationSource cancelled;
  cancelled.Cancel();
  cancelled.Release();
  bool ran = false;
  const auto registration = cancelled.Token().Register([&] { ran = true; });
  EXPECT_TRUE(ran);
}

TEST(Task, AllAndAny) {
  CompletionSource<int> one, two;
  const Task<std::vector<int>> all = WhenAll(std::vector{one.Task(), two.Task()});
  const Task<size_t> any = WhenAny({one.Task(), two.Task()});
  // The second source finishes first. WhenAny answers its index, 1, while WhenAll keeps the order
  // of its arguments whatever the order of finishing.
  two.TrySetResult(2);
  EXPECT_EQ(any.Result(), 1u);
  EXPECT_FALSE(all.IsCompleted());
  one.TrySetResult(1);
  EXPECT_FALSE(one.TrySetResult(7));
  EXPECT_EQ(all.Result(), (std::vector{1, 2}));
}

TEST(Waits, OfNoSensibleLengthEndWithTheNextFrame) {
  std::vector<std::string> notes;
  (void)Note(&notes, Wait(std::nan("")), "never");
  (void)Note(&notes, Wait(0.05), "0.05 s");
  StepFrame();
  EXPECT_EQ(notes, (std::vector<std::string>{"never", "0.05 s"}));
}

}  // namespace
}  // namespace Engine
