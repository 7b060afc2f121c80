/*
 * Keeps references to objects that are then destroyed. A reference can tell a target that is gone
 * from one never set, though both compare as null and throw when used.
 */
#include "engine/base/handle.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

// Virtual, so that a chest has one Referable in common for both interfaces.
struct IOpenable : virtual Referable {
  bool isOpen = false;
};
struct IBreakable : virtual Referable {};
struct Chest : IBreakable, IOpenable {};

TEST(Ref, KnowsWhetherItsTargetNeverWasOrIsGone) {
  auto chest = std::make_unique<Chest>();
  const Ref<Chest> never;
  const Ref<Chest> seen(*chest);
  const Ref<IOpenable> asOpenable = seen;
  const Ref<IBreakable> asBreakable(chest.get());
  seen->isOpen = true;
  EXPECT_TRUE(asOpenable->isOpen);

  chest.reset();
  EXPECT_FALSE(seen);
  EXPECT_EQ(asOpenable, nullptr);
  EXPECT_TRUE(seen.IsDestroyed());
  EXPECT_TRUE(asBreakable.IsDestroyed());
  // Converts after the death, so it has to manage without looking into the object.
  const Ref<IOpenable> takenLate = seen;
  EXPECT_TRUE(takenLate.IsDestroyed()) << "the other interface must not turn gone into never set";
  EXPECT_FALSE(never.IsDestroyed());
  EXPECT_THROW(seen->isOpen = false, MissingReference);
  EXPECT_THROW(*never, MissingReference);
}

TEST(Ref, FollowsItsTargetNotItsCopies) {
  auto original = std::make_unique<Chest>();
  const Ref<Chest> seen(*original);
  Chest copy(*original);
  const Ref<Chest> other(copy);
  // Assignment copies the contents but not the identity: references to either chest stay with the
  // one they were made for.
  copy = *original;
  original.reset();
  EXPECT_TRUE(seen.IsDestroyed());
  EXPECT_EQ(other, &copy);
}

}  // namespace
}  // namespace Engine
