/*
 * Checks the eager helpers for lists and maps: searching, picking by key, shuffling in place,
 * comparing and printing. Besides the results, the tests fix what callers may rely on without
 * seeing it, such as which of several equal elements wins, how often a key is asked for and how
 * many random numbers a shuffle uses up.
 */
#include "game/core/sequences/more_sequences.h"

#include <limits>
#include <numeric>

#include <gtest/gtest.h>

#include "engine/base/ordered_map.h"

namespace Game::MoreSequences {
namespace {

TEST(MoreSequences, FindsPlacesFromBothEnds) {
  const std::vector<int> numbers{5, 7, 7};
  const auto isSeven = [](int number) { return number == 7; };
  const auto isEight = [](int number) { return number == 8; };
  EXPECT_EQ(FindIndex(numbers, isSeven), 1);
  EXPECT_EQ(FindLastIndex(numbers, isSeven), 2);
  EXPECT_EQ(FindIndex(numbers, isEight), -1);
  EXPECT_EQ(FindLastIndex(numbers, isEight), -1);
  EXPECT_EQ(IndexOf(numbers, 5), 0);
}

// The elements are places and the keys are looked up, so the result tells which of two equal keys
// won. NaN ranks below the numbers: for {1, nan, nan} the smallest is place 1, the first NaN, and
// the largest is place 0.
TEST(MoreSequences, PrefersTheFirstOfTheBest) {
  constexpr float nan = std::numeric_limits<float>::quiet_NaN();
  struct Case {
    std::vector<float> keys;
    size_t smallest, largest;
  };
  const Case cases[] = {
      {{3, 9, 9, 1}, 3, 1}, {{4, 2, 2}, 1, 0}, {{nan, 1}, 0, 1}, {{1, nan, nan}, 1, 0}, {{nan, nan}, 0, 0},
  };
  for (const Case& c : cases) {
    std::vector<size_t> places(c.keys.size());
    std::iota(places.begin(), places.end(), 0);
    int asked = 0;
    const auto keyOf = [&](size_t place) { return ++asked, c.keys[place]; };
    EXPECT_EQ(MinBy(places, keyOf), c.smallest);
    EXPECT_EQ(MaxBy(places, keyOf), c.largest);
    // One call of the key function per element for each of the two searches; a function with side
    // effects or a high cost depends on this.
    EXPECT_EQ(asked, static_cast<int>(c.keys.size()) * 2);
  }
  const std::vector<int> nothing;
  // An empty list throws, unless the OrDefault form is used, which returns the given value or else
  // a zero.
  EXPECT_THROW(MaxBy(nothing, std::identity()), std::logic_error);
  EXPECT_EQ(MaxByOrDefault(nothing, std::identity(), 4), 4);
  EXPECT_EQ(MinByOrDefault(nothing, std::identity()), 0);
}

TEST(MoreSequences, ShufflesThePartThatIsAskedFor) {
  std::vector<int> numbers(20);
  std::iota(numbers.begin(), numbers.end(), 0);
  const std::vector<int> sorted = numbers;

  GameRandom random(5);
  Shuffle(numbers, random, 10);
  EXPECT_NE(numbers, sorted);
  // The first ten are mixed among themselves and the other ten keep their places. A part larger
  // than the list throws.
  EXPECT_TRUE(std::is_permutation(numbers.begin(), numbers.begin() + 10, sorted.begin()));
  EXPECT_TRUE(std::equal(numbers.begin() + 10, numbers.end(), sorted.begin() + 10));
  EXPECT_THROW(Shuffle(numbers, random, 21), std::out_of_range);

  Shuffle(numbers);
  EXPECT_TRUE(std::is_permutation(numbers.begin(), numbers.end(), sorted.begin()));
}

// Whatever is drawn after a shuffle depends on how many numbers it took, so these counts have to
// stay if a seed is to give the same results. For three elements, -1 costs four numbers and an
// explicit 3 costs three. The empty list costs none, even with -1: the row {0, 0} would fail
// otherwise.
TEST(MoreSequences, DrawsAsManyNumbersAsASeedIsKnownFor) {
  const std::pair<int, int> drawsForPart[] = {{-1, 4}, {3, 3}, {2, 2}, {0, 0}};
  for (const auto& [part, draws] : drawsForPart) {
    GameRandom random(5), twin(5);
    std::vector<int> numbers{1, 2, 3}, nothing;
    Shuffle(numbers, random, part);
    Shuffle(nothing, random, -1);
    for (int i = 0; i < draws; ++i) twin.Next();
    EXPECT_EQ(random.Next(), twin.Next()) << part;
  }
}

// The count is an upper bound. {1, 2} and {1, 2, 3} are equal within 2 elements but not within 5,
// because then the lengths matter too. With 0 nothing is compared and the answer is true.
TEST(MoreSequences, ComparesNoMoreThanAsked) {
  using Numbers = std::vector<int>;
  struct Case {
    Numbers first, second;
    int count;
    bool isEqual;
  };
  const Case cases[] = {
      {{1, 2, 3}, {1, 2, 4}, 2, true},
      {{1, 2, 3}, {1, 2, 4}, 3, false},
      {{1, 2}, {1, 2, 3}, 5, false},
      {{1, 2}, {1, 2}, 5, true},
      {{1, 2}, {1, 2, 3}, 2, true},
      {{1}, {}, 0, true},
      {{}, {1}, 1, false},
  };
  // The pointer difference prints the index of the failing case.
  for (const Case& c : cases) EXPECT_EQ(SequenceEqual(c.first, c.second, c.count), c.isEqual) << &c - cases;
}

TEST(MoreSequences, WritesMapsInTheirOrder) {
  using Costs = Engine::OrderedMap<std::string, std::optional<int>>;
  // The order is that of insertion, so b stays ahead of a. An empty optional leaves the place
  // after the colon blank.
  EXPECT_EQ(ToStyledString(Costs{{"b", 2}, {"a", 1}}), "{b:2}, {a:1}");
  EXPECT_EQ(ToStyledString(Costs{{"a", std::nullopt}}), "{a:}");
  EXPECT_EQ(ToStyledString(Costs()), "");
}

}  // namespace
}  // namespace Game::MoreSequences
