/*
 * Checks conversions, text searches and buffered streams whose results follow fixed conventions.
 * The first test gathers plain answers in a table, and the second watches when bytes really move
 * between a stream and its buffer.
 */
#include "game/core/reflection/platform_wrappers.h"

#include <sstream>

#include <gtest/gtest.h>

namespace Game::MoreReflection {
namespace {

TEST(PlatformWrappers, AnswerAsToolsExpect) {
  const std::vector<std::string> pair{"a", "b"};
  // "axe" is found at 11, inside "saxe", because whole words are not required. In the text with
  // the emoji, the emoji takes two units, so the last letter is at 4, and it matches although it
  // is a small one.
  const std::pair<bool, std::string_view> cases[] = {
      {ToInt32({}) == 0 && ToInt32(true) == 1 && ToInt32(" -12 ") == -12, "no number, a flag, a text"},
      {ToInt32(2.5) == 2 && ToInt32(3.5) == 4, "halves go to the even neighbour"},
      {Equals("ÉTÉ", "été") && Equals("", "") && !Equals("summer", "summers"), "capitals are the same letters"},
      {LastIndexOf("Axe, AXE, saxe!", "axe") == 11 && LastIndexOf("Axe", "bow") == -1, "the last of three"},
      {LastIndexOf("\U0001F600Été", "É") == 4, "places count 16-bit units"},
      {CloneStringList(pair) == pair, "a list of its own"},
      {std::regex_match("Well_12", CreateRegexNewInstance("[A-Z][a-z]+_\\d+")), "a pattern"},
  };
  for (const auto& [holds, what] : cases) EXPECT_TRUE(holds) << what;
  // The number 2.5 converts but the text "2.5" does not, and 3e9 is above 2147483647, the largest
  // int.
  for (const Engine::Value& wrong : {Engine::Value("axe"), Engine::Value("2.5"), Engine::Value(3e9)}) {
    EXPECT_THROW(ToInt32(wrong), std::invalid_argument);
  }
  EXPECT_THROW(CreateRegexNewInstance("("), std::regex_error);
}

TEST(PlatformWrappers, ABufferedStreamReadsAheadAndWritesLater) {
  std::stringstream file("12 34 56");
  const auto buffered = BufferStream(file, /*bufferSize=*/4);
  int first = 0, second = 0, third = 0;
  *buffered >> first;
  // Reading "12" fetched a full buffer of four characters, "12 3", so the file is further on than
  // the reader.
  EXPECT_EQ(file.tellg(), 4);
  *buffered >> second >> third;
  EXPECT_EQ(first + second + third, 102);

  std::ostringstream written;
  {
    const auto target = BufferStream(written, 4);
    *target << "abc";
    EXPECT_EQ(written.str(), "");
    *target << "de";
    // The fourth character fills the buffer and sends "abcd" on. The "e" waits until the buffered
    // stream is destroyed at the end of the block.
    EXPECT_EQ(written.str(), "abcd");
  }
  EXPECT_EQ(written.str(), "abcde");
  EXPECT_THROW(BufferStream(written, 0), std::invalid_argument);
}

}  // namespace
}  // namespace Game::MoreReflection
