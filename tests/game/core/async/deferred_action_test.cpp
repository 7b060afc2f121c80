/*
 * Checks a gate that queues actions while a scope is open and runs them one after another once the
 * last scope has closed. Equipment notes each action as it begins and gives back a task that the
 * test ends by name, so both the order and the waiting can be seen.
 */
#include "game/core/async/deferred_action.h"

#include <gtest/gtest.h>

#include "engine/async/completion_source.h"

namespace Game {
namespace {

using Engine::CompletionSource;

// Actions that a test ends by hand.
struct Equipment {
  std::vector<std::string> begun;
  std::map<std::string, CompletionSource<>> ends;
  DeferredAction::Action Put(std::string what) {
    return [this, what] {
      // Noted when the gate calls the action, not when Put makes it, so begun holds only what has
      // started.
      begun.push_back(what);
      return ends[what].Task();
    };
  }
};
using Names = std::vector<std::string>;

TEST(DeferredAction, RunsWhatWaitedInOrderWhenTheLastScopeCloses) {
  Equipment equipment;
  DeferredAction gate("SyncEquip");
  gate.BeginDefer();
  gate.BeginDefer();
  for (const char* what : {"helmet", "boots", "gloves"}) {
    EXPECT_TRUE(gate.Execute(equipment.Put(what)).IsCompleted()) << "nobody waits for what is queued";
  }
  // Two scopes were opened, so this close leaves one and runs nothing.
  EXPECT_TRUE(gate.EndDeferAndExecute().IsCompleted());
  EXPECT_EQ(equipment.begun, Names{});

  const auto flush = gate.EndDeferAndExecute();
  EXPECT_EQ(equipment.begun, Names{"helmet"});
  const auto direct = gate.Execute(equipment.Put("axe"));
  EXPECT_EQ(equipment.begun, (Names{"helmet", "axe"})) << "the gate is open, even while the queue is run";
  EXPECT_FALSE(direct.IsCompleted());

  // The next action starts within this call; no frame has to pass.
  equipment.ends["helmet"].TrySetResult();
  EXPECT_EQ(equipment.begun, (Names{"helmet", "axe", "boots"}));
  equipment.ends["boots"].TrySetError(std::make_exception_ptr(std::runtime_error("lost")));
  EXPECT_THROW(flush.Result(), std::runtime_error);
  EXPECT_EQ(equipment.begun.size(), 3u) << "what stood behind a failure is dropped";
}

TEST(DeferredAction, RemembersACloseTooMany) {
  Equipment equipment;
  DeferredAction gate("SyncEquip");
  (void)gate.EndDeferAndExecute();
  // The early close cancels out this Begin, so the gate is still open and the helmet starts at
  // once. Only the second Begin shuts it, and the boots wait.
  gate.BeginDefer();
  (void)gate.Execute(equipment.Put("helmet"));
  gate.BeginDefer();
  (void)gate.Execute(equipment.Put("boots"));
  EXPECT_EQ(equipment.begun, Names{"helmet"});
}

TEST(DeferredAction, EndsWithItsOwner) {
  Equipment equipment;
  auto gate = std::make_unique<DeferredAction>("SyncEquip");
  gate->BeginDefer();
  (void)gate->Execute(equipment.Put("helmet"));
  (void)gate->Execute(equipment.Put("boots"));
  const auto flush = gate->EndDeferAndExecute();
  // The helmet is still under way and the boots are queued. The flush ends as cancelled, and
  // ending the helmet afterwards must not reach into the gate that is gone.
  gate.reset();
  EXPECT_TRUE(flush.IsCancelled());
  equipment.ends["helmet"].TrySetResult();
  EXPECT_EQ(equipment.begun, Names{"helmet"}) << "nobody is there any more to wear the boots";
}

}  // namespace
}  // namespace Game
