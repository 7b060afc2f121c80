/*
 * Checks how text with tags becomes placed letters: which tags are read, how lines break and
 * shrink, which font supplies a glyph and which link lies under a point. Write puts a new label
 * into the tree and returns it, and the tests read its words, letters or measured size. Widths are
 * taken from the font by measuring a first label, so that no test depends on the size of a certain
 * glyph. The last two tests need no label and check web addresses and written colors.
 */
#include "engine/base/colors.h"
#include "engine/device/browser.h"
#include "engine/ui/text/text_block.h"
#include "engine/ui/text/text_label.h"
#include "ui_fixture.h"

using namespace Engine;

class UiText : public UiFixture {
 protected:
  TextLabel& Write(std::string text, TextStyle style, Vector2 size) {
    auto& label = root.AddChild("Text").Add<TextLabel>();
    label.Rectangle().Pin(Anchor::bottomLeft);
    label.Rectangle().SetSize(size);
    label.SetStyle(style);
    label.SetText(std::move(text));
    return label;
  }
  static std::vector<int> LettersInEachLine(TextLabel& label) {
    // Sorted from the highest baseline down, which is the order of reading. Blank letters add
    // nothing but still make an entry, so an empty line counts as 0 instead of vanishing.
    std::map<float, int, std::greater<>> lines;
    for (const PlacedLetter& letter : label.Letters()) lines[letter.Baseline] += !letter.IsBlank;
    std::vector<int> counts;
    for (const auto& [baseline, count] : lines) counts.push_back(count);
    return counts;
  }
};

TEST_F(UiText, ShowsWhatIsNoTagAsItStands) {
  // Known tags go, in either case of letters, and a BR becomes a line break. Comparison signs and
  // tags with an unreadable value stay, while a closing tag without its opening one is dropped.
  const std::pair<const char*, const char*> cases[] = {{"<b>a</b><color=#f00>b</color><BR>c", "ab\nc"},
                                                       {"1 < 2 > 0 <3", "1 < 2 > 0 <3"},
                                                       {"<color=nothing>a<size=x>", "<color=nothing>a<size=x>"},
                                                       {"</color></b>a<<i>", "a<"},
                                                       {"<noparse><b></noparse><b>é😀", "<b>é😀"}};
  for (const auto& [text, words] : cases) EXPECT_EQ(Write(text, {}, {500, 50}).Words(), words);
  EXPECT_EQ(Write("<b>a", {.IsRich = false}, {500, 50}).Words(), "<b>a");
}

// The replacement takes effect when this object is made, before the first test runs.
const ColorInPlace harshYellow(Rgb(0xFEFE01), Rgb(0xFFC24A));

TEST_F(UiText, ShowsTheColorThatTakesTheNamedOnesPlace) {
  EXPECT_EQ(RichText::Read("<color=#fefe01>a", {}).Letters[0].Style.Color, Rgb(0xFFC24A));
}

TEST_F(UiText, TagsNestAndSizesAreBounded) {
  const RichText text = RichText::Read("<color=orange>a<color=#00000080>b</color>c</color><size=9999>d", {.Size = 10});
  EXPECT_EQ(text.Letters[0].Style.Color, Rgb(0xFFA500));
  EXPECT_EQ(text.Letters[1].Style.Color, Rgb(0, 128 / 255.f));
  // Closing the inner color brings back the outer one; after the outer one closes, the letter has
  // no color of its own.
  EXPECT_EQ(text.Letters[2].Style.Color, Rgb(0xFFA500));
  EXPECT_FALSE(text.Letters[3].Style.Color);
  EXPECT_EQ(text.Letters[3].Style.Size, 40);
}

TEST_F(UiText, WrapsBetweenWordsAndInsideThoseThatAreTooLong) {
  // Measured without wrapping, so the size of zero does not matter.
  const float sixDigits = Write("000000", {}, {0, 0}).RenderedSize().x;
  const auto lines = [&](const char* text) { return LettersInEachLine(Write(text, {.Wraps = true}, {sixDigits, 99})); };
  // A third word would need seven digits and two spaces, so it starts the second line. In the next
  // case the word of eight moves to a line of its own and is then split after six.
  EXPECT_EQ(lines("00 00 000 0"), (std::vector{4, 4}));
  EXPECT_EQ(lines("0 00000000"), (std::vector{1, 6, 2}));
  // Six digits fill the line exactly, and the space behind them must not start another.
  EXPECT_EQ(lines("000000 0\n\n0"), (std::vector{6, 1, 0, 1}));
}

TEST_F(UiText, ShrinksFirstAndThenEndsInDots) {
  const TextStyle style{.Size = 20, .ShrinksTo = 10, .EndsInDots = true};
  const float whole = Write("Storehouse", {.Size = 20}, {0, 0}).RenderedSize().x;
  // 76 percent of the width asks for a size of 15.2, and 15 is what the letters get, with none cut
  // off.
  TextLabel& shrunk = Write("Storehouse", style, {whole * 0.76f, 30});
  EXPECT_EQ(shrunk.Letters().size(), 10u);
  EXPECT_EQ(shrunk.Letters()[0].Style.Size, 15);

  // The smallest size, 10, still needs half the width, so at 30 percent letters must go and the
  // dots end the text.
  TextLabel& cut = Write("Storehouse", style, {whole * 0.3f, 30});
  EXPECT_EQ(cut.Letters().back().Glyph, Fonts::Find(U'…', false));
  EXPECT_LE(cut.RenderedSize().x, whole * 0.3f);
  EXPECT_GT(cut.Letters().size(), 2u);
}

TEST_F(UiText, FallsBackForLettersThatTheFontLacks) {
  const Glyph letter = Fonts::Find(U'a', false), knight = Fonts::Find(U'♞', false), heart = Fonts::Find(0xF2D1, false);
  // Index 0 is a font's mark for a missing glyph, so another index means that some font has the
  // letter.
  EXPECT_NE(knight.Index, 0u);
  EXPECT_NE(knight.Face, letter.Face);
  EXPECT_NE(heart.Index, 0u);
  EXPECT_EQ(Fonts::Find(0x10FFFD, false).Index, 0u);
}

TEST_F(UiText, CapitalsKeepTheirAccents) {
  // The division sign has no capital. It sits among the small Latin letters, 32 places after the
  // multiplication sign, so merely subtracting 32 would turn it into that.
  TextLabel &shown = Write("Tête œŒ łž дё ÷", {.IsCapitals = true}, {0, 0}),
            &written = Write("TÊTE ŒŒ ŁŽ ДЁ ÷", {}, {0, 0});
  EXPECT_TRUE(std::ranges::equal(shown.Letters(), written.Letters(), {}, &PlacedLetter::Glyph, &PlacedLetter::Glyph));
}

TEST_F(UiText, FindsTheLinkUnderAPoint) {
  TextLabel& label = Write("See <link=\"https://example.org/?a=b\">the rules</link>.", {}, {400, 40});
  const auto linkAt = [&](size_t letter) { return label.LinkAt(label.Letters()[letter].Cell.Centre()); };
  EXPECT_EQ(linkAt(2), std::nullopt);
  // Letters are counted without the tags: 4 is the t of "the", 7 the space inside the link and 13
  // the full stop behind it.
  EXPECT_EQ(linkAt(4), "https://example.org/?a=b");
  EXPECT_EQ(linkAt(7), "https://example.org/?a=b");
  EXPECT_EQ(linkAt(13), std::nullopt);
}

TEST(Browser, OpensOnlyAddressesOfTheWeb) {
  std::vector<std::string> opened;
  // The comma makes the function return true after it has stored the address.
  Browser::Connect([&](const std::string& address) { return opened.push_back(address), true; });
  for (const char* address : {"file:///etc/passwd", "--help", "", " http://a", "http://a\nb", "HTTPS://a/b c;d"}) {
    Browser::Open(address);
  }
  // The scheme may be in capitals, and a space inside the address is encoded; a space in front or
  // a line break gets it refused.
  EXPECT_EQ(opened, std::vector<std::string>{"HTTPS://a/b%20c;d"});
}

TEST(Colors, AreReadAsTheWebWritesThem) {
  // Three digits are doubled one by one, fc0 to FFCC00. With eight, the last two are the opacity,
  // here 0.
  EXPECT_EQ(ParseColor("#fc0"), Rgb(0xFFCC00));
  EXPECT_EQ(ParseColor("#FFC60000"), Rgb(0xFFC600, 0));
  EXPECT_EQ(ParseColor("Cyan"), Rgb(0x00FFFF));
  for (const char* broken : {"", "#", "#12345", "#12345G", "#-1234567", "ffc600"}) EXPECT_FALSE(ParseColor(broken));
}
