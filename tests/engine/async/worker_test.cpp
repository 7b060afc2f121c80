/*
 * Sends work to other threads and checks where it runs, when its results arrive and what becomes
 * of it at the end of the game. Results and errors cross over in a frame step, so the tests sleep
 * to let work proceed and step to receive it. RunElsewhere may drop work that hasn't begun,
 * whereas WorkInTurn finishes all it was given, in order.
 */
#include "engine/async/worker.h"

#include <atomic>
#include <thread>

#include <gtest/gtest.h>

#include "engine/async/waits.h"
#include "engine/scene/frame_loop.h"

namespace Engine {
namespace {

// Both parts of the loop are needed: the sleep gives the other thread time, and the step completes
// the task on this one.
void StepUntilDone(const TaskBase& task) {
  while (!task.IsCompleted()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    FrameLoop::Step(0.001);
  }
}

// What a piece of work carries along; it may be freed by the main thread only.
struct Baggage {
  explicit Baggage(std::atomic<int>& freedElsewhere) : freedElsewhere(freedElsewhere) {}
  // Counts the deaths on a thread other than the one that made the object. The counter is atomic
  // because several threads could get here at once.
  ~Baggage() {
    if (std::this_thread::get_id() != home) ++freedElsewhere;
  }
  std::atomic<int>& freedElsewhere;
  std::thread::id home = std::this_thread::get_id();
};

Task<bool> ResumesOnItsThread() {
  const auto home = std::this_thread::get_id();
  const auto elsewhere = co_await RunElsewhere([] { return std::this_thread::get_id(); });
  co_return elsewhere != home&& std::this_thread::get_id() == home;
}

TEST(RunElsewhere, BringsResultsAndErrorsToTheMainThread) {
  const Task<bool> resumed = ResumesOnItsThread();
  const Task<std::unique_ptr<int>> result = RunElsewhere([] { return std::make_unique<int>(7); });
  const Task<> error = RunElsewhere([] { throw std::runtime_error("no path"); });
  // Ample time for such small work, so a task that is still open is waiting for a frame, not for
  // its thread.
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_FALSE(result.IsCompleted()) << "only a frame step brings it";

  StepUntilDone(resumed);
  StepUntilDone(result);
  StepUntilDone(error);
  EXPECT_TRUE(resumed.Result());
  EXPECT_EQ(*result.Result(), 7);
  EXPECT_THROW(error.Result(), std::runtime_error);
}

TEST(RunElsewhere, EndsWithTheGame) {
  std::atomic<int> begun = 0, finished = 0, freedElsewhere = 0;
  std::vector<std::weak_ptr<Baggage>> carried;
  constexpr int pieces = 1000;  // more than a second of work, so that some is left however busy the machine is
  for (int i = 0; i < pieces; ++i) {
    auto baggage = std::make_shared<Baggage>(freedElsewhere);
    carried.push_back(baggage);
    (void)RunElsewhere([&, baggage = std::move(baggage)] {
      ++begun;
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
      ++finished;
    });
  }
  while (begun == 0) std::this_thread::yield();
  // Must wait for the pieces that have begun, since they use locals of this test. The others are
  // dropped, and all closures are freed on this thread.
  EndGame();
  EXPECT_EQ(finished, begun);
  EXPECT_LT(begun, pieces);
  EXPECT_TRUE(std::all_of(carried.begin(), carried.end(), [](const auto& baggage) { return baggage.expired(); }));
  EXPECT_EQ(freedElsewhere, 0);
}

TEST(WorkInTurn, HappensInTheCallOrOnOneThreadAndIsNeverDropped) {
  std::string done;
  (void)WorkInTurn::Run([&] { done += 'a'; });
  EXPECT_EQ(done, "a");

  WorkInTurn::UseThread();
  // Holds up the worker thread until the test sets it. Its future is shared because a plain one
  // can't be copied, nor could a closure that holds it.
  std::promise<void> slowDisk;
  (void)WorkInTurn::Run([&, isReady = slowDisk.get_future().share()] {
    isReady.wait();
    done += 'b';
  });
  const Task<> refused = WorkInTurn::Run([&] {
    done += 'c';
    throw std::runtime_error("The disk is full");
  });
  FrameLoop::Step(0.1);
  EXPECT_EQ(done, "a") << "no frame waits";
  slowDisk.set_value();
  // Blocks until b and c are through, after which done can be read without a race. The error of c
  // waits in its task for a frame.
  WorkInTurn::Finish();
  EXPECT_EQ(done, "abc");
  StepUntilDone(refused);
  EXPECT_THROW(refused.Result(), std::runtime_error);

  // At least 10 ms of work in all, so much of it is normally still queued when the game ends, and
  // none may be lost.
  for (int i = 0; i < 100; ++i) {
    (void)WorkInTurn::Run([&] {
      std::this_thread::sleep_for(std::chrono::microseconds(100));
      done += 'd';
    });
  }
  EndGame();
  EXPECT_EQ(done, "abc" + std::string(100, 'd'));
}

TEST(Post, IsForgottenWhenTheGameEnds) {
  bool ran = false;
  Post([&] { ran = true; });
  EndGame();
  FrameLoop::Step(0.1);
  EXPECT_FALSE(ran);
}

}  // namespace
}  // namespace Engine
