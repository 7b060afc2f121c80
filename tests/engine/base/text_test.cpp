/*
 * Covers conversion between UTF-8, UTF-16 and whole letters, filling in of formats, change of case
 * and sorting for display. Broken input to a conversion becomes U+FFFD instead of an error, while
 * a broken format throws FormatError. The tables feed both directions where a way back exists.
 */
#include "engine/base/text.h"

#include <algorithm>

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Text, GoesToUtf16AndBack) {
  const std::string text = "A\xC3\xA9\xE2\x82\xAC\xF0\x9F\x94\xA5";  // one to four bytes
  EXPECT_EQ(ToUtf16(text), u"A\u00E9\u20AC\U0001F525");
  EXPECT_EQ(ToUtf8(ToUtf16(text)), text);
  // The first three letters take one unit each and the last takes a pair, which makes 5, though
  // there are only four letters.
  EXPECT_EQ(Utf16Length(text), 5);
}

TEST(Text, GoesToLettersAndBack) {
  const std::string text = "A\xC3\xA9\xE2\x82\xAC\xF0\x9F\x94\xA5";
  EXPECT_EQ(ToLetters(text), U"A\u00E9\u20AC\U0001F525");
  EXPECT_EQ(ToUtf8(ToLetters(text)), text);
}

TEST(Text, ReplacesWhatIsBroken) {
  const struct {
    std::string_view broken;
    std::u16string_view expected;
  } cases[] = {
      {"a\x80z", u"a\uFFFDz"},                            // in the middle of nowhere
      {"a\xC3", u"a\uFFFD"},                              // cut off
      {"\xE2\x82z", u"\uFFFD\uFFFDz"},                    // cut off, and something follows
      {"\xC0\xAF", u"\uFFFD\uFFFD"},                      // a slash in disguise
      {"\xE0\x80\xAF", u"\uFFFD\uFFFD\uFFFD"},            // the same, longer
      {"\xED\xA0\x80", u"\uFFFD\uFFFD\uFFFD"},            // half of a pair
      {"\xF4\x90\x80\x80", u"\uFFFD\uFFFD\uFFFD\uFFFD"},  // beyond the last character
      {"\xFF", u"\uFFFD"},
  };
  // Each byte that belongs to no valid letter gives its own U+FFFD, so \xE2\x82 gives two. The
  // length must be counted by the same rule, or it would differ from the converted text.
  for (const auto& [broken, expected] : cases) {
    EXPECT_EQ(ToUtf16(broken), expected);
    EXPECT_EQ(Utf16Length(broken), static_cast<int>(expected.size()));
  }
  EXPECT_EQ(ToUtf8(u"a\xD83D"), "a\xEF\xBF\xBD");
  // Two halves in the wrong order make no pair, so each is replaced on its own.
  EXPECT_EQ(ToUtf8(u"\xDD25\xD83Dz"), "\xEF\xBF\xBD\xEF\xBF\xBDz");
}

TEST(Format, FillsInNumberedArguments) {
  // Doubled braces stand for one. In {{{0}}} the outer two on each side become a brace and the
  // inner {0} becomes 12.
  EXPECT_EQ(Format("{1} of {0}, {{0}} {{{0}}}", 12, "Wood"), "Wood of 12, {0} {12}");
  EXPECT_EQ(Format("{0:F1} {0:0.##} {1:D3} {2:N0} {3}", 2.5, 7, 1234567, true), "2.5 2.5 007 1,234,567 True");
  // A picture meant for numbers is ignored for a text, not refused.
  EXPECT_EQ(Format("{0:F1}", "a text has no decimals"), "a text has no decimals");
}

TEST(Format, ThrowsWhatACallerCanCatch) {
  // There is one argument, so {0} is the only valid number. The long one is too big for 32 bits
  // and must not wrap around to a valid place.
  for (const char* format : {"{1}", "{0", "0}", "{", "{}", "{-1}", "{wood}", "{99999999999}", "{0:Q2}", "{0:F100}"}) {
    EXPECT_THROW(Format(format, 1), FormatError) << format;
  }
}

TEST(Text, ChangesItsCaseAlsoWithAccentsAndInOtherAlphabets) {
  // ÷ and × lie among the accented letters, as far apart as a small letter and its capital, but
  // must stay. So must ß, which has no single common capital, and the stray last byte.
  const std::string small = "forêt, cœur, ÿ, łódź, δρυ, ёлка: 2÷×ß語\xFF",
                    large = "FORÊT, CŒUR, Ÿ, ŁÓDŹ, ΔΡΥ, ЁЛКА: 2÷×ß語\xFF";
  for (const std::string& text : {small, large}) {
    EXPECT_EQ(ToUpper(text), large);
    EXPECT_EQ(ToLower(text), small);
  }
}

TEST(Text, IsSortedAsPeopleExpect) {
  // Digits are compared one by one, so 10 precedes 2. An accent counts as its plain letter, which
  // puts the word with accents before Epice.
  const std::vector<std::string> expected{"_",
                                          "10",
                                          "2",
                                          "arme",
                                          "\xC3\xA9p\xC3\xA9"
                                          "e",
                                          "Epice",
                                          "Wood",
                                          "wool"};
  std::vector<std::string> sorted = expected;
  // Sorting by bytes first puts capitals before small letters and accents last, so the second sort
  // has work to do.
  std::sort(sorted.begin(), sorted.end());
  std::sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) { return CompareForPeople(a, b) < 0; });
  EXPECT_EQ(sorted, expected);
  // Case only breaks a tie: wood precedes Wood, but both precede the longer woods.
  EXPECT_LT(CompareForPeople("wood", "Wood"), 0);
  EXPECT_LT(CompareForPeople("Wood", "woods"), 0);
  EXPECT_EQ(CompareForPeople("Wood", "Wood"), 0);
}

}  // namespace
}  // namespace Engine
