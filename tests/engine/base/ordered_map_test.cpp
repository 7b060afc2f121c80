/*
 * Holds the map against a plain vector of keys that lists the expected order. Iteration follows
 * insertion, setting a known key keeps its place, and removal closes the gap without disturbing
 * the rest.
 */
#include "engine/base/ordered_map.h"

#include <string>

#include <gtest/gtest.h>

namespace Engine {
namespace {

// Small maps are searched and larger ones keep an index, so both must agree on the way up and down.
TEST(OrderedMap, KeepsItsOrderWhileItGrowsAndShrinks) {
  OrderedMap<std::string, int> map;
  std::vector<std::string> expected;
  const auto check = [&] {
    // A wrong size leaves the lambda here, before the loop could read past the end of expected.
    ASSERT_EQ(map.size(), expected.size());
    size_t place = 0;
    for (const auto& [key, value] : map) {
      EXPECT_EQ(key, expected[place++]);
      EXPECT_EQ(map.Find(key), &value);
    }
    EXPECT_FALSE(map.Contains("none"));
  };
  for (int i = 0; i < 20; ++i) {
    // 7 and 20 have no common factor, so the keys 0, 7, 14, 1 and so on come once each, out of
    // numeric order.
    map[std::to_string(i * 7 % 20)] = i;
    expected.push_back(std::to_string(i * 7 % 20));
    check();
  }
  map.Set("7", 100);
  EXPECT_EQ(map.ValueOr("7", 0), 100);
  check();
  while (!expected.empty()) {
    const size_t place = expected.size() / 2;
    EXPECT_TRUE(map.Remove(expected[place]));
    EXPECT_FALSE(map.Remove(expected[place]));
    expected.erase(expected.begin() + static_cast<std::ptrdiff_t>(place));
    check();
  }
}

TEST(OrderedMap, TakesAKeyThatLiesInOneOfItsValues) {
  OrderedMap<std::string, std::string> nextOf{{"0", "1"}};
  // The key is a reference into the map's own storage, which may move while the map grows to take
  // that key.
  for (int i = 1; i < 100; ++i) nextOf[nextOf.begin()[i - 1].second] = std::to_string(i + 1);
  EXPECT_EQ(nextOf.ValueOr("99", ""), "100");
}

TEST(OrderedMap, RefusesToAddAKeyTwice) {
  // The second Wood replaces the value but keeps the first place, whereas Add throws and changes
  // nothing.
  OrderedMap<std::string, int> map{{"Wood", 1}, {"Stone", 2}, {"Wood", 3}};
  EXPECT_EQ(map, (OrderedMap<std::string, int>{{"Wood", 3}, {"Stone", 2}}));
  EXPECT_NE(map, (OrderedMap<std::string, int>{{"Stone", 2}, {"Wood", 3}}));
  EXPECT_THROW(map.Add("Wood", 4), std::invalid_argument);
  EXPECT_EQ(map.ValueOr("Wood", 0), 3);
}

}  // namespace
}  // namespace Engine
