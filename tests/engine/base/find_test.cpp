/*
 * Searches lists and maps, where a miss gives null and not an exception.
 */
#include "engine/base/find.h"

#include <map>
#include <vector>

#include <gtest/gtest.h>

namespace Engine {
namespace {

struct Door {
  int Number;
};

TEST(Find, AnswersPointersAsTheyAreAndElsePointsAtTheElement) {
  std::vector<Door> doors{{1}, {2}, {2}};
  // Two doors match, and the answer points at the first of them inside the vector, not at a copy.
  EXPECT_EQ(FirstOrNone(doors, 2, &Door::Number), &doors[1]);
  EXPECT_EQ(FirstOrNone(doors, [](const Door& door) { return door.Number > 2; }), nullptr);

  const auto shared = std::make_shared<Door>(3);
  // Elements that are pointers are returned themselves, so the shared pointer comes back and not
  // its address.
  EXPECT_EQ(FirstOrNone(std::vector{std::make_shared<Door>(4), shared}, 3, &Door::Number), shared);

  std::map<int, std::unique_ptr<Door>> owned;
  owned[5] = std::make_unique<Door>(5);
  EXPECT_EQ(ValueOrNone(owned, 5), owned[5].get());
  EXPECT_EQ(ValueOrNone(owned, 6), nullptr);
}

}  // namespace
}  // namespace Engine
