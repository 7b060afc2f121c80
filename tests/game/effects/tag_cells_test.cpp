/*
 * Checks how table cells turn into tags, tag lists and requirements, and how tags are written back
 * as text. The fixture registers the list converter and the tags P.Q and R, which makes P known as
 * well.
 */
#include "game/effects/tags/tag_cells.h"

#include <gtest/gtest.h>

#include "engine/json/serializer.h"
#include "game/effects/tags/gameplay_tags.h"
#include "log_lines.h"

namespace Game {
namespace {

using namespace GameplayEffects;

struct TagCells : testing::Test {
  Engine::Serializer serializer;
  TagCells() {
    serializer.Register(std::make_unique<StringToGameplayTagListConverter>());
    for (const char* name : {"P.Q", "R"}) GameplayTags::RegisterTag(name);
  }
};

TEST_F(TagCells, ReadTagsByName) {
  EXPECT_EQ(serializer.Read<GameplayTag>(" P.Q "), GameplayTag("P.Q"));
  EXPECT_FALSE(serializer.Read<GameplayTag>("  "));
  // A collection skips the blank entry and the second P. The vector below keeps the blank as a tag
  // with an empty name, so positions are preserved.
  EXPECT_EQ(serializer.Read<GameplayTagCollection>("P, ,R,P").Length(), 2);
  const auto list = serializer.Read<std::vector<GameplayTag>>("P, ,R");
  EXPECT_EQ(list, (std::vector{GameplayTag("P"), GameplayTag(""), GameplayTag("R")}));
  EXPECT_THROW(serializer.Read<GameplayTag>(5), Engine::JsonError);
}

TEST_F(TagCells, ReadRequirements) {
  const auto read = [&](const Engine::Json& cell) {
    const auto requirements = serializer.Read<GameplayTagRequirements>(cell);
    return std::pair(requirements.RequireTags.Length(), requirements.IgnoreTags.Length());
  };
  EXPECT_EQ(read("require:P,ignore:R"), std::pair(1, 1));
  // Case and spaces don't matter, and a repeated keyword adds to its list. An unknown keyword is
  // passed over.
  EXPECT_EQ(read(" REQUIRE : P , Ignore: R,require:P.Q"), std::pair(2, 1));
  EXPECT_EQ(read("needs:P"), std::pair(0, 0));
  EXPECT_EQ(read(""), std::pair(0, 0));
  EXPECT_EQ(read(false), std::pair(0, 0));

  LogLines log;
  // An entry without a colon is logged, twice for this cell, but doesn't stop the rest from being
  // read.
  EXPECT_EQ(read("P,require:R"), std::pair(1, 0));
  EXPECT_EQ(log.lines, std::vector<std::string>(2, "Found an unexpected number of tokens in 'P'"));
}

TEST_F(TagCells, WriteNames) {
  EXPECT_EQ(serializer.Write(GameplayTag("P.Q")), "P.Q");
  // A missing tag becomes an empty cell, not null.
  EXPECT_EQ(serializer.Write(GameplayTag()), "");
  EXPECT_EQ(serializer.Write(GameplayTagCollection{GameplayTag("P.Q"), GameplayTag("R")}), "P.Q,R");
  EXPECT_EQ(serializer.Write(std::vector{GameplayTag("P.Q"), GameplayTag("R")}), "P.Q,R");
}

}  // namespace
}  // namespace Game
