/*
 * Compares Cast with dynamic_cast for siblings, for a missing base and for null.
 */
#include "engine/base/cast.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

struct Animal {
  virtual ~Animal() = default;
};
struct Swimmer {
  virtual ~Swimmer() = default;
};
// Pushes the Swimmer of a crocodile further back than that of a duck, so one fixed offset can't
// serve both.
struct Jaws {
  int teeth[60];
};
struct Cat : Animal {};
struct Duck : Animal, Swimmer {};
struct Crocodile : Animal, Jaws, Swimmer {};

TEST(Cast, AnswersAsADynamicCastDoesAndTheSecondTimeToo) {
  Cat cat;
  Duck duck;
  Crocodile crocodile;
  for (int time = 0; time < 2; ++time) {
    for (Animal* animal : std::initializer_list<Animal*>{&cat, &duck, &crocodile, nullptr}) {
      EXPECT_EQ(Cast<Swimmer>(animal), dynamic_cast<Swimmer*>(animal));
    }
  }
}

}  // namespace
}  // namespace Engine
