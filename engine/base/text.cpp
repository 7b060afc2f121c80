/*
 * Converts between UTF-8, UTF-16 and whole characters, fills numbered formats, and splits, joins,
 * trims, replaces, recases and compares texts. UTF-8 is decoded by NextCharacter alone, which
 * answers a broken byte with a replacement instead of failing, so its callers walk any text to the
 * end. Letter case comes from one table of alphabets, and the order for people builds on it.
 */
#include "engine/base/text.h"

#include <algorithm>
#include <cctype>

namespace Engine {

// Unicode's replacement character. A correctly encoded U+FFFD in the text reads the same as a
// broken byte.
static constexpr char32_t broken = 0xFFFD;

// Reads one character and moves on; a broken byte counts as one character.
static char32_t NextCharacter(std::string_view text, size_t& place) {
  // Past the end it gives 0, which continues no character, so one that is cut off reads as broken.
  const auto byte = [&](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
  const unsigned first = byte(place++);
  // How many bytes follow the first. -1 marks those that can't begin a character: continuation
  // bytes, 0xC0 and 0xC1, and everything from 0xF5 on.
  const int more = first < 0x80 ? 0 : first < 0xC2 ? -1 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : first < 0xF5 ? 3 : -1;
  if (more <= 0) return more == 0 ? first : broken;
  // Keeps the payload of the first byte: for "é", 0xC3 0xA9, that is 3, and 3 << 6 | 0x29 makes
  // 0xE9.
  char32_t character = first & (0x3Fu >> more);
  for (int i = 0; i < more; ++i) {
    const unsigned next = byte(place + static_cast<size_t>(i));
    // Only the first byte has been passed by now, so a good character right behind it is still
    // read.
    if ((next & 0xC0) != 0x80) return broken;
    character = character << 6 | (next & 0x3F);
  }
  const char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
  // Refuses characters written with more bytes than they need, those beyond Unicode, and the
  // halves of UTF-16 pairs.
  if (character < smallest[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) return broken;
  place += static_cast<size_t>(more);
  return character;
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string units;
  units.reserve(text.size());
  for (size_t place = 0; place < text.size();) {
    const char32_t character = NextCharacter(text, place);
    if (character < 0x10000) {
      units += static_cast<char16_t>(character);
    } else {
      // U+1F600 leaves 0xF600, whose high bits give 0xD83D and whose low ten bits give 0xDE00.
      units += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
      units += static_cast<char16_t>(0xDC00 + ((character - 0x10000) & 0x3FF));
    }
  }
  return units;
}

std::u32string ToLetters(std::string_view text) {
  std::u32string letters;
  letters.reserve(text.size());
  for (size_t place = 0; place < text.size();) letters += NextCharacter(text, place);
  return letters;
}

static void AppendUtf8(std::string& text, char32_t character) {
  if (character < 0x80) {
    text += static_cast<char>(character);
    return;
  }
  const int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
  const unsigned marks[] = {0, 0xC0, 0xE0, 0xF0};
  text += static_cast<char>(marks[more] | character >> (6 * more));
  for (int i = more - 1; i >= 0; --i) text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
}

std::string ToUtf8(std::u16string_view units) {
  std::string text;
  text.reserve(units.size());
  for (size_t i = 0; i < units.size(); ++i) {
    char32_t character = units[i];
    const bool opens = character >= 0xD800 && character < 0xDC00;
    // A pair makes one character and uses up both units; a half without its partner becomes the
    // replacement.
    if (opens && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000) {
      character = 0x10000 + ((character - 0xD800) << 10) + (units[++i] - 0xDC00);
    } else if (character >= 0xD800 && character < 0xE000) {
      character = broken;
    }
    AppendUtf8(text, character);
  }
  return text;
}

std::string ToUtf8(std::u32string_view letters) {
  std::string text;
  for (const char32_t letter : letters) AppendUtf8(text, letter);
  return text;
}

// The size that ToUtf16 would give, without building the text.
int Utf16Length(std::string_view text) {
  int length = 0;
  for (size_t place = 0; place < text.size();) length += NextCharacter(text, place) < 0x10000 ? 1 : 2;
  return length;
}

static std::string ArgumentText(std::span<const FormatArgument> arguments, std::string_view field) {
  const size_t colon = field.find(':');
  const auto index = Parse<uint32_t>(field.substr(0, colon));
  if (!index || *index >= arguments.size()) throw FormatError("The format text asks for an argument that isn't there.");
  const FormatArgument& argument = arguments[*index];
  // An argument without a number ignores the picture and gives its ready text.
  if (colon == std::string_view::npos || !argument.number) return argument.text;
  return ToText(*argument.number, field.substr(colon + 1));
}

std::string FormatArguments(std::string_view format, std::span<const FormatArgument> arguments) {
  std::string text;
  for (size_t i = 0; i < format.size(); ++i) {
    const char character = format[i];
    // A doubled brace stands for itself: "{{{0}}}" with 5 gives "{5}".
    const bool isDouble = i + 1 < format.size() && format[i + 1] == character;
    if (character != '{' && character != '}') {
      text += character;
    } else if (isDouble) {
      text += character;
      ++i;
    } else {
      const size_t end = format.find('}', i);
      // A field ends at the first closing brace, so a picture can't contain one.
      if (character == '}' || end == std::string_view::npos) throw FormatError("The format text has a lone brace.");
      text += ArgumentText(arguments, format.substr(i + 1, end - i - 1));
      i = end;
    }
  }
  return text;
}

// Empty pieces are kept: "a,,b" gives three, and an empty text gives one. The pieces are views, so
// the text must outlive them.
std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  for (size_t end; (end = text.find(separator)) != std::string_view::npos; text.remove_prefix(end + 1)) {
    pieces.push_back(text.substr(0, end));
  }
  pieces.push_back(text);
  return pieces;
}

std::string Join(std::span<const std::string> pieces, std::string_view separator) {
  std::string text;
  for (const std::string& piece : pieces) {
    if (&piece != pieces.data()) text += separator;
    text += piece;
  }
  return text;
}

std::string_view Trim(std::string_view text) {
  constexpr std::string_view white = " \t\r\n\v\f";
  const size_t first = text.find_first_not_of(white);
  // Without this, a text of nothing but white space would make substr throw.
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(white) - first + 1);
}

// Capitals of the Latin, Greek and Cyrillic alphabets. Each small letter stands so far after its capital; where that is
// 1, the two take turns.
struct CapitalRange {
  char32_t first, last;
  int distance;

  bool Holds(char32_t letter) const {
    // Where the two take turns, capitals stand at even distances from the first: Ĺ at 0 is one, ĺ
    // at 1 isn't.
    return letter >= first && letter <= last && (distance != 1 || (letter - first) % 2 == 0);
  }
};
// Must stay in ascending order, because SmallOf stops at the first range that begins after its
// letter.
static constexpr CapitalRange capitalRanges[] = {{U'A', U'Z', 0x20}, {U'À', U'Ö', 0x20}, {U'Ø', U'Þ', 0x20},
                                                 {U'Ā', U'Į', 1},    {U'Ĺ', U'Ň', 1},    {U'Ŋ', U'Ŷ', 1},
                                                 {U'Ÿ', U'Ÿ', -121}, {U'Ź', U'Ž', 1},    {U'Α', U'Ρ', 0x20},
                                                 {U'Σ', U'Ϋ', 0x20}, {U'Ѐ', U'Џ', 0x50}, {U'А', U'Я', 0x20}};

static char32_t SmallOf(char32_t letter) {
  for (const CapitalRange& range : capitalRanges) {
    if (letter < range.first) break;
    if (range.Holds(letter)) return letter + static_cast<char32_t>(range.distance);
  }
  return letter;
}

static char32_t CapitalOf(char32_t letter) {
  for (const CapitalRange& range : capitalRanges) {
    // Every range is tried, since small letters don't ascend with the table. The unsigned
    // subtraction wraps around as needed for a negative distance: ÿ, 0xFF, gives 0x178, Ÿ.
    const char32_t capital = letter - static_cast<char32_t>(range.distance);
    if (range.Holds(capital)) return capital;
  }
  return letter;
}

// Letter for letter. Broken bytes stay as they are.
static std::string Mapped(std::string_view text, char32_t (*map)(char32_t)) {
  std::string mapped;
  mapped.reserve(text.size());
  for (size_t place = 0; place < text.size();) {
    const size_t start = place;
    const char32_t letter = NextCharacter(text, place);
    if (letter == broken) {
      mapped += text.substr(start, place - start);
    } else {
      AppendUtf8(mapped, map(letter));
    }
  }
  return mapped;
}
std::string ToLower(std::string_view text) {
  return Mapped(text, SmallOf);
}
std::string ToUpper(std::string_view text) {
  return Mapped(text, CapitalOf);
}

std::string Replace(std::string text, std::string_view what, std::string_view with) {
  // An empty text is found at every place, and the loop would never end.
  if (what.empty()) return text;
  // Goes on behind what was put in, so that replacing "a" with "aa" ends.
  for (size_t place = 0; (place = text.find(what, place)) != std::string::npos; place += with.size()) {
    text.replace(place, what.size(), with);
  }
  return text;
}

// Signs come before digits, and these before letters, whose case and accents don't count.
static std::u16string SortedBy(std::string_view text) {
  // One entry for each code from 0xC0 to 0xFF. × and ÷ become a slash, so that they count as signs
  // below.
  static constexpr std::string_view withoutAccents = "aaaaaaaceeeeiiiidnooooo/ouuuuytsaaaaaaaceeeeiiiidnooooo/ouuuuyty";
  std::u16string places = ToUtf16(ToLower(text));
  for (char16_t& place : places) {
    if (place >= u'\u00C0' && place <= u'\u00FF') place = static_cast<char16_t>(withoutAccents[place - u'\u00C0']);
    const bool isSign = place < 0x80 && !std::isalnum(place);
    // Lifts "0" to 0xB0, above the ASCII signs, which stay below 0x80.
    if (!isSign) place = static_cast<char16_t>(place + 0x80);
  }
  return places;
}

// Each step decides only what the one before left equal: "Zoe" and "Zoë" tie at first, then the
// accent puts "Zoe" in front. Only identical texts give 0.
int CompareForPeople(std::string_view a, std::string_view b) {
  if (const int places = SortedBy(a).compare(SortedBy(b))) return places;
  if (const int accents = ToLower(a).compare(ToLower(b))) return accents;
  return b.compare(a);  // the small letter before the capital one
}

}  // namespace Engine
