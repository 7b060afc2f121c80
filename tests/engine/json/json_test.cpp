/*
 * Parses and prints small documents to pin down the order of members, the place that errors name
 * and the treatment of invalid UTF-8.
 */
#include "engine/json/json.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Json, KeepsTheOrderOfMembersAndTheLastOfRepeatedOnes) {
  const Json json = ParseJson(R"({"b": 1, "a": [true, null, "ö"], "b": 2.5})");
  EXPECT_EQ(PrintJson(json), R"({"b":2.5,"a":[true,null,"ö"]})");
  EXPECT_EQ(PrintJsonIndented(json["a"]), "[\n  true,\n  null,\n  \"ö\"\n]");
}

TEST(Json, FindsMembersOfLargeObjects) {
  Json json = Json::object();
  for (int i = 0; i < 1000; ++i) json[std::to_string(i)] = i;
  // Erasing from the middle must leave the later entries in order and findable, hence the look at
  // 999 afterwards.
  json.erase("500");
  EXPECT_EQ(json.size(), 999u);
  EXPECT_FALSE(json.contains("500"));
  EXPECT_EQ(json["999"], 999);
  EXPECT_EQ(std::prev(json.end()).key(), "999");
}

TEST(Json, NamesThePlaceOfWhatIsWrong) {
  // Columns count from 1, and a text that ends too early is blamed one past its end: "[1, 2" has
  // five characters and gives column 6. In the last case 512 brackets pass and the 513th is
  // refused.
  const struct {
    std::string text, place;
  } cases[] = {
      {"", "line 1, column 1:"},
      {"{\n  \"a\": 1,\n  \"b\": x\n}", "line 3, column 8:"},
      {"[1, 2", "line 1, column 6:"},
      {"{\"a\": \"cut off", "line 1, column 15:"},
      {"[0,\n 1e999]", "line 2, column 7:"},
      {"[1] x", "line 1, column 5:"},
      {std::string(1, '\n') + std::string(600, '['), "line 2, column 513:"},
  };
  for (const auto& [text, place] : cases) {
    try {
      ParseJson(text);
      ADD_FAILURE() << text << " must not be read";
    } catch (const JsonError& error) {
      EXPECT_TRUE(std::string_view(error.what()).starts_with(place)) << error.what() << " for " << text;
    }
  }
}

TEST(Json, WritesBrokenTextAllTheSame) {
  // The byte ff never occurs in UTF-8, so U+FFFD is written in its place, as the bytes EF BF BD.
  EXPECT_EQ(PrintJson("a\xff"), "\"a\xEF\xBF\xBD\"");
}

}  // namespace
}  // namespace Engine
