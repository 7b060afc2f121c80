/*
 * Fixes the hash values of texts, numbers and lists, since other code may compare them across runs
 * and builds. ComputeHash handles single values, FromObjects and FromEnumerable combine several,
 * and FromObject asks the generator registered for the type.
 */
#include "game/core/reflection/hash_sum.h"

#include <stdexcept>

#include <gtest/gtest.h>

#include "engine/reflect/type.h"
#include "game/data/enumerations/rarity.h"

namespace Game {
namespace {

struct Stone {};

TEST(HashSum, IsTheSameEverywhere) {
  // Text starts at 0 and takes hash * 31 + unit for each 16-bit unit: "abc" is (97 * 31 + 98) * 31
  // + 99 = 96354. A 64-bit value folds its halves with exclusive or, so 2^32 + 5 gives 1 ^ 5 = 4.
  // Negative zero equals zero and must therefore hash like it.
  const std::pair<HashSum, int> cases[] = {
      {HashSum::ComputeHash("abc"), 96354},
      {HashSum::ComputeHash(""), 0},
      {HashSum::ComputeHash("\U0001F600"), 0xD83D * 31 + 0xDE00},  // two units outside the basic plane
      {HashSum::ComputeHash("ResourceData"), -220543752},
      {HashSum::ComputeHash(true), 1},
      {HashSum::ComputeHash(4294967295u), -1},
      {HashSum::ComputeHash((int64_t{1} << 32) + 5), 4},
      {HashSum::ComputeHash(-0.0f), 0},
      {HashSum::ComputeHash(-0.0), 0},
      {HashSum::ComputeHash(1.0f), 0x3F800000},
      {HashSum::ComputeHash(1.0), 0x3FF00000},
  };
  for (const auto& [hash, value] : cases) EXPECT_EQ(hash.Value(), value) << &hash - &cases[0].first;
}

TEST(HashSum, CombinesInOrderAndWrapsAround) {
  EXPECT_EQ(HashSum::FromObjects().Value(), 17);
  EXPECT_EQ(HashSum::FromObjects(5).Value(), 532);
  // The start is 17 and each step is sum * 31 + hash: 17 * 31 + 1 = 528, then 528 * 31 + 2 =
  // 16370.
  EXPECT_EQ(HashSum::FromEnumerable(std::vector{1, 2}).Value(), 16370);
  EXPECT_EQ(HashSum::FromObjects("abc", true).Value(), (17 * 31 + 96354) * 31 + 1);
  // The product exceeds 32 bits and wraps: (2^31 - 1) * 31 leaves 2^31 - 31 = 2147483617.
  HashSum sum(2147483647);
  sum.Append(HashSum(0));
  EXPECT_EQ(sum.Value(), 2147483617);
}

TEST(HashSum, AsksTheGeneratorOfTheType) {
  EXPECT_EQ(HashSum::FromObject(Rarity::Rare), HashSum::FromObject(3));
  try {
    HashSum::FromObject(Stone());
    ADD_FAILURE();
  } catch (const std::out_of_range& error) {
    EXPECT_EQ(std::string(error.what()).find("No hash generator was registered for type : "), 0u) << error.what();
  }
  const Engine::Type& stone = Engine::TypeOf<Stone>();
  HashSum::RegisterGenerator(stone, [](const Engine::Value&) { return HashSum(8); });
  // A second generator for the same type is refused and the first stays in force, as the 8 below
  // shows.
  EXPECT_THROW(HashSum::RegisterGenerator(stone, [](const Engine::Value&) { return HashSum(9); }),
               std::invalid_argument);
  EXPECT_EQ(HashSum::FromObject(Stone()).Value(), 8);
}

}  // namespace
}  // namespace Game
