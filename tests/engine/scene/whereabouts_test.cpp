/*
 * Checks that objects are listed by distance as they move and after they are destroyed. Handing
 * each result back to Nearest gives the next one, until nothing is left.
 */
#include "engine/scene/whereabouts.h"

#include <gtest/gtest.h>

#include "engine/scene/scene.h"

namespace Engine {

TEST(Whereabouts, NameTheNearestFirstAlsoOfThoseThatMove) {
  Whereabouts flock;
  std::vector<GameObject*> sheep;
  for (const float x : {5, 2, 2, 9}) {
    sheep.push_back(&Scenes::Active().Add("Sheep"));
    sheep.back()->Transform.SetPosition({x, 0, 0});
    flock.Add(*sheep.back());
  }
  const auto order = [&] {
    std::vector<size_t> numbers;
    for (auto next = flock.Nearest({0, 0, 0}); next; next = flock.Nearest({0, 0, 0}, *next)) {
      numbers.push_back(next->Number);
    }
    return numbers;
  };
  EXPECT_EQ(order(), (std::vector<size_t>{1, 2, 0, 3})) << "equally near ones come as they were added";

  sheep[3]->Transform.SetPosition({1, 0, 0});
  EXPECT_EQ(flock[3], Vector3(1, 0, 0));
  sheep[3]->Transform.SetPosition({3, 0, 0});
  sheep[0]->Transform.SetPosition({0, 0, 0});
  DestroyNow(*sheep[0]);
  // The distances are now 2, 2, 3 and 5. Sheep 0 moved to 0 and was destroyed before the flock
  // looked again, so it still counts at 5.
  EXPECT_EQ(order(), (std::vector<size_t>{1, 2, 3, 0})) << "who is gone stays where he was seen";
}

}  // namespace Engine
