/*
 * Reorders stored text so that a renderer that only draws left to right shows Hebrew or Arabic
 * properly. CorrectedForDisplay lets text without such letters through early and hands the rest to
 * CorrectedLine, one line at a time. There FriBidi does the work on code points, between two
 * conversions from and to UTF-8.
 */
#include "game/core/localization/right_to_left.h"

#include <fribidi/fribidi.h>

namespace Game {

static std::string CorrectedLine(std::string_view line) {
  std::vector<FriBidiChar> written(line.size() + 1), seen(line.size() + 1);
  int length =
      fribidi_charset_to_unicode(FRIBIDI_CHAR_SET_UTF8, line.data(), static_cast<int>(line.size()), written.data());
  const auto runsLeft = [](FriBidiChar letter) { return FRIBIDI_IS_RTL(fribidi_get_bidi_type(letter)) != 0; };
  // Neutral, so FriBidi takes the direction from the line's own letters.
  FriBidiParType direction = FRIBIDI_PAR_ON;
  if (std::ranges::none_of(written, runsLeft) ||
      !fribidi_log2vis(written.data(), length, &direction, seen.data(), nullptr, nullptr, nullptr)) {
    return std::string(line);
  }
  length = fribidi_remove_bidi_marks(seen.data(), length, nullptr, nullptr, nullptr);
  // A code point takes at most 4 bytes in UTF-8.
  std::string corrected(4 * seen.size(), '\0');
  corrected.resize(
      static_cast<size_t>(fribidi_unicode_to_charset(FRIBIDI_CHAR_SET_UTF8, seen.data(), length, corrected.data())));
  return corrected;
}

std::string CorrectedForDisplay(const std::string& text) {
  constexpr unsigned char firstByteOfHebrew = 0xD6;  // all that runs left comes from there on
  // U+0590 is stored as D6 90, while Cyrillic starts with D0 to D4 and returns here. Chinese
  // passes this test, but CorrectedLine gives it back unchanged.
  if (std::ranges::none_of(text, [](unsigned char byte) { return byte >= firstByteOfHebrew; })) return text;
  std::string corrected;
  for (const auto line : std::views::split(text, '\n')) {
    corrected += CorrectedLine(std::string_view(line.begin(), line.end())) + '\n';
  }
  // Each line got a line break, so "a\nb" has become "a\nb\n". The text isn't empty here, as the
  // test above found a byte.
  corrected.pop_back();
  return corrected;
}

}  // namespace Game
