/*
 * Checks helpers that add up, pick, filter and cast the elements of a range. Two points recur:
 * what an empty or odd input gives, and how random numbers are spent, which is measured with a
 * twin generator that starts from the same seed. The cast list at the end is a view, so its tests
 * change the list through the view and the other way round.
 */
#include "game/core/sequences/sequence_extensions.h"

#include <gtest/gtest.h>

#include "game/core/sequences/sequence_ext.h"

namespace Game {
namespace {

using namespace SequenceExtensions;
using namespace SequenceExt;
using Engine::Vector2;
using Engine::Vector3;
using Numbers = std::vector<int>;

template <class Range>
Numbers ToNumbers(Range&& range) {
  Numbers numbers;
  for (int number : range) numbers.push_back(number);
  return numbers;
}

TEST(SequenceExtensions, AddUpAndAverageVectors) {
  EXPECT_EQ(Average(std::vector<Vector2>{{1, 2}, {3, 4}}), Vector2(2, 3));
  struct Enemy {
    Vector3 position;
  };
  const std::vector<Enemy> enemies{{{1, 2, 3}}, {{0, 2, 0}}};
  EXPECT_EQ(Sum(enemies, &Enemy::position), Vector3(1, 4, 3));
  EXPECT_EQ(Sum(std::vector<Vector3>()), Vector3(0));
  // The sum of nothing is zero, but its average divides zero by zero and is NaN in both parts,
  // which == could not detect.
  EXPECT_TRUE(glm::all(glm::isnan(Average(std::vector<Vector2>()))));
}

TEST(SequenceExtensions, PickElementsByChance) {
  FastRandom fast(1), fastTwin(1);
  GameRandom random(1), twin(1);
  EXPECT_EQ(RandomElementUsing(std::vector<std::string>(), fast), "");
  // The default element comes back for an empty list, yet one number is drawn. Without this call
  // the twin would be one step behind.
  fastTwin.Next(0);
  EXPECT_EQ(fast.Next(1000), fastTwin.Next(1000)) << "an empty list costs a number too";
  EXPECT_EQ(RandomElement(Numbers{7}), 7);
  EXPECT_EQ(RandomElement(DistinctBy(Numbers{7, 7}, std::identity())), 7);
  const Numbers numbers{10, 11, 12, 13};
  std::set<int> picked;
  for (int i = 0; i < 100; ++i) {
    picked.insert(RandomElementUsing(numbers, fast));
    // One draw from 0 to 3 gives the index, so callers can foretell the choice from the seed.
    EXPECT_EQ(RandomElementUsing(numbers, random), numbers[static_cast<size_t>(twin.Next(0, 4))]);
  }
  EXPECT_EQ(picked.size(), 4u);
}

TEST(FastRandom, FollowsItsSeed) {
  FastRandom random(123456789);  // the published example of this generator begins with 3701687786
  // The number is scaled down, not taken as a remainder: 3701687786 / 2^32 is about 0.8619, which
  // makes 861 out of 1000, while the remainder would be 786.
  EXPECT_EQ(random.Next(1000), 861);
  EXPECT_EQ(random.Next(1), 0);
  EXPECT_THROW(random.Next(-1), std::out_of_range);
}

// A single list comes back as it is, with its repeated 2. With several lists a common element
// appears once, and {3, 2} as the last list doesn't change the order 2, 3.
TEST(SequenceExtensions, IntersectInTheOrderOfTheFirstList) {
  const std::pair<std::vector<Numbers>, Numbers> cases[] = {
      {{}, {}}, {{{2, 1, 2}}, {2, 1, 2}}, {{{1, 2, 2, 3}, {2, 3, 4}, {3, 2}}, {2, 3}}, {{{1}, {2}}, {}}};
  for (const auto& [lists, common] : cases) EXPECT_EQ(ToNumbers(Intersect(lists)), common);
}

TEST(SequenceExtensions, KeepTheFirstOfEachKey) {
  std::vector<std::string> kept;
  const std::vector<std::string> words{"apple", "avocado", "banana"};
  for (const std::string& word : DistinctBy(words, [](const std::string& word) { return word[0]; })) {
    kept.push_back(word);
  }
  EXPECT_EQ(kept, (std::vector<std::string>{"apple", "banana"}));
}

TEST(SequenceExtensions, MeasureASample) {
  // The divisor is the count less one: the mean is 5, the squares add up to 32, and the root of 32
  // / 7 is 2.138; dividing by 8 would give 2. A single element gives 0 instead of dividing by
  // zero.
  EXPECT_NEAR(StandardDeviation(Numbers{2, 4, 4, 4, 5, 5, 7, 9}, std::identity()), 2.138, 0.001);
  EXPECT_EQ(StandardDeviation(Numbers{2}, std::identity()), 0);
  const Numbers numbers{1, 2, 3};
  EXPECT_EQ(AggregateCount(std::vector<std::span<const int>>{numbers, std::span(numbers).first(1)}), 4);
}

// Both sums are formed first: (1 + 2) / (3 + 1) = 0.75. The result is a fraction and not a number
// up to 100, and a second sum of zero gives 0.
TEST(SequenceExt, GivesTheShareOfTwoSums) {
  using Progress = std::pair<int, int>;
  const auto percent = [](const std::vector<Progress>& progress) {
    return Percent(progress, &Progress::first, &Progress::second);
  };
  EXPECT_EQ(percent({{1, 3}, {2, 1}}), 0.75);
  EXPECT_EQ(percent({{5, 0}}), 0);
}

// A count beyond the length gives the whole list; zero and less give nothing.
TEST(SequenceExt, TakesTheLastElements) {
  const Numbers numbers{1, 2, 3, 4, 5};
  const std::pair<int, Numbers> cases[] = {{2, {4, 5}}, {9, numbers}, {0, {}}, {-1, {}}};
  for (const auto& [count, last] : cases) EXPECT_EQ(ToNumbers(TakeLast(numbers, count)), last) << count;
}

TEST(SequenceExt, CastsElementsWhenTheyAreRead) {
  struct Animal {
    virtual ~Animal() = default;
  };
  struct Dog : Animal {};
  std::vector<std::shared_ptr<Animal>> animals{std::make_shared<Dog>(), std::make_shared<Animal>(), nullptr};
  const auto dogs = CastList<std::shared_ptr<Dog>>(animals);
  EXPECT_EQ(dogs[0], animals[0]);
  // The wrong class shows when the element is read, not when the view is made. A null pointer
  // passes as null.
  EXPECT_THROW(dogs[1], std::bad_cast);
  EXPECT_EQ(dogs[2], nullptr);
  animals.push_back(animals[0]);
  EXPECT_EQ(dogs[3], animals[0]);

  const auto puppy = std::make_shared<Dog>();
  // The view writes through to animals: Insert makes it dog, puppy, animal, null, dog. Remove
  // takes out the first match alone and leaves four elements, so index 4 is just past the end.
  dogs.Insert(1, puppy);
  EXPECT_TRUE(dogs.Remove(dogs[0]));
  EXPECT_EQ(animals.front(), puppy);
  // Elements casts step by step too; reading the plain Animal behind the puppy would throw.
  EXPECT_EQ(*dogs.Elements().begin(), puppy);
  EXPECT_THROW(dogs.RemoveAt(4), std::out_of_range);
}

}  // namespace
}  // namespace Game
