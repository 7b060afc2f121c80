/*
 * Lets coroutines compete for the slots of a semaphore and writes down who got in. A baker keeps
 * its slot until its bread is set, so a test decides when slots come free, and frame steps let the
 * waiting ones in.
 */
#include "engine/async/semaphore.h"

#include <gtest/gtest.h>

#include "engine/async/completion_source.h"
#include "engine/scene/frame_loop.h"

namespace Engine {
namespace {

// People who want to use the same oven.
struct Baker : TaskOwner {
  Baker(Semaphore& oven, std::string& log) : oven(oven), log(log) {}

  Task<> Bake(char name, CancellationToken token = {}) {
    // The slot is a local of the coroutine, so it goes back when the coroutine finishes or is
    // ended with its owner.
    const Semaphore::Slot slot = co_await oven.Wait(token);
    log += name;
    co_await bread.Task();
  }
  Semaphore& oven;
  std::string& log;
  CompletionSource<> bread;
};

TEST(Semaphore, GrantsItsSlotsInOrder) {
  Semaphore oven(2);
  std::string log;
  Baker first(oven, log), second(oven, log);
  (void)first.Bake('a');
  (void)second.Bake('b');
  (void)second.Bake('c');
  (void)second.Bake('d');
  EXPECT_EQ(log, "ab");

  // This frees the slot of a, which belongs to c as the first in the queue although c wakes only
  // in the next frame.
  first.bread.TrySetResult();
  (void)second.Bake('e');  // a free slot isn't for who comes last
  EXPECT_EQ(log, "ab");
  FrameLoop::Step(0.1);
  EXPECT_EQ(log, "abc");
  second.bread.TrySetResult();
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Step(0.1);
  EXPECT_EQ(log, "abcde");
}

TEST(Semaphore, LosesNoSlotToTheCancelledAndTheDead) {
  Semaphore oven(1);
  std::string log;
  Baker patient(oven, log);
  CancellationSource source;
  {
    // When this baker dies, a gives back its slot and b leaves the queue. With c cancelled as
    // well, d is next.
    Baker dying(oven, log);
    (void)dying.Bake('a');
    (void)dying.Bake('b');
    const Task<> cancelled = patient.Bake('c', source.Token());
    (void)patient.Bake('d');
    source.Cancel();
    EXPECT_TRUE(cancelled.IsCancelled());
    EXPECT_TRUE(patient.Bake('e', source.Token()).IsCancelled());
  }
  FrameLoop::Step(0.1);
  EXPECT_EQ(log, "ad");
}

TEST(Semaphore, MayEndBeforeItsSlots) {
  std::string log;
  auto oven = std::make_unique<Semaphore>(1);
  Baker baker(*oven, log);
  (void)baker.Bake('a');
  (void)baker.Bake('b');
  // Now a still holds a slot and b still waits, and both have to get through without the
  // semaphore.
  oven.reset();
  baker.bread.TrySetResult();
  FrameLoop::Step(0.1);
  EXPECT_EQ(log, "ab");
}

}  // namespace
}  // namespace Engine
