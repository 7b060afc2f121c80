/*
 * Pins down how lists of names with amounts or ranges are read from one cell of text, including
 * entries with too many parts, repeated names and numbers that cannot be read. It also checks the
 * arithmetic on such a list.
 */
#include "game/data/values/typed_collections.h"

#include <gtest/gtest.h>

#include "engine/json/json.h"

namespace Game {
namespace {

TEST(NamedQuantityList, ReadsItsCell) {
  const NamedQuantityList modules("Forest:3, Cave:1,Boss,Camp:1:2,Forest:4");
  EXPECT_EQ(modules.List(), (std::vector<std::string>{"Forest", "Cave", "Boss", "Camp"}));
  EXPECT_EQ(modules.ValueOr("Forest", 0), 4) << "the last entry of a name counts";
  EXPECT_EQ(modules.ValueOr("Cave", 0), 1);
  // The fallback of 9 shows that Camp is present with 0, rather than missing.
  EXPECT_EQ(modules.ValueOr("Camp", 9), 0) << "an entry of three parts has no amount";
  EXPECT_TRUE(modules.HasKey("fOREST"));
  EXPECT_FALSE(modules.Contains("forest"));
  EXPECT_EQ(NamedQuantityList("").List(), std::vector<std::string>{""});
  EXPECT_THROW(NamedQuantityList("Forest:many"), Engine::JsonError);
}

TEST(NamedQuantityList, DropsWhatIsUsedUpOnlyWhenAsked) {
  NamedQuantityList modules("Forest:2,Cave:2");
  // Both fall to 2 - 3 = -1. The flag decides whether the entry is dropped or stays with its
  // negative amount.
  modules.SubstractTag("Forest", 3, true);
  modules.SubstractTag("Cave", 3, false);
  EXPECT_EQ(modules.List(), std::vector<std::string>{"Cave"});
  EXPECT_EQ(modules.ValueOr("Cave", 0), -1);
  // The list is added to itself, so it is read while it changes: -1 + -1 gives -2.
  modules.AddQuantity(modules);
  EXPECT_EQ(modules.ValueOr("Cave", 0), -2);
}

TEST(MinMaxIntList, ReadsItsCell) {
  const MinMaxIntList packs("Wolf: 2_5,Bear:1,Deer:2_3_9,Fox,Owl:1:2");
  // A single number is both ends of the range, and a third one is ignored. Fox and Owl yield an
  // empty range instead of the fallback, so they count as present.
  const std::pair<const char*, MinMaxIntData> expected[] = {
      {"Wolf", {{2, 5}}}, {"Bear", {{1, 1}}}, {"Deer", {{2, 3}}}, {"Fox", {}}, {"Owl", {}}};
  for (const auto& [name, data] : expected) EXPECT_EQ(packs.ValueOr(name, {{-1, -1}}), data) << name;
  for (const char* broken : {"Wolf:", "Wolf:2_", "Wolf:few"}) EXPECT_THROW(MinMaxIntList{broken}, Engine::JsonError);
}

}  // namespace
}  // namespace Game
