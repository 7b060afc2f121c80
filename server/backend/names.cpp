/*
 * Reduces a display name to a look, a text that is equal for names that people would confuse, and
 * fills it in for accounts that lack it. LookOf first turns away names with invisible characters,
 * then replaces lookalikes, and last drops spaces and symbols. Stored looks are compared as plain
 * text, so a change to these steps makes new looks disagree with those already kept.
 */
#include "server/backend/names.h"

#include <stdexcept>
#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/uspoof.h>

namespace Server {

static void CheckUnicode(UErrorCode error) {
  if (U_FAILURE(error)) throw std::runtime_error(std::string("Unicode: ") + u_errorName(error));
}

// Being graphic isn't enough: the Hangul filler, for one, is a letter by category but shows as
// blank. The ignorable property catches such characters.
static bool CanBeSeen(UChar32 character) {
  return u_isgraph(character) && u_charType(character) != U_PRIVATE_USE_CHAR &&
         !u_hasBinaryProperty(character, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

// Some symbols are blank, and those that a device has no picture for all look the same on it.
static icu::UnicodeString WithoutSymbols(const icu::UnicodeString& text) {
  icu::UnicodeString writing;
  for (int32_t place = 0; place < text.length(); place = text.moveIndex32(place, 1)) {
    if (u_charType(text.char32At(place)) != U_OTHER_SYMBOL) writing.append(text.char32At(place));
  }
  return writing;
}

static icu::UnicodeString WithoutLookalikes(const icu::UnicodeString& text) {
  UErrorCode error = U_ZERO_ERROR;
  static USpoofChecker* const lookalikes = uspoof_open(&error);
  static const icu::Normalizer2* const folding = icu::Normalizer2::getNFKCCasefoldInstance(error);
  CheckUnicode(error);
  icu::UnicodeString skeleton;
  uspoof_getSkeletonUnicodeString(lookalikes, 0, text, skeleton, &error);
  // Both ICU calls do nothing once the error is set, so one check after them covers both.
  icu::UnicodeString folded = folding->normalize(skeleton, error);
  CheckUnicode(error);
  return folded;
}

std::optional<std::string> LookOf(const std::string& name) {
  const icu::UnicodeString text = icu::UnicodeString::fromUTF8(name);
  for (int32_t place = 0; place < text.length(); place = text.moveIndex32(place, 1)) {
    if (text.char32At(place) != ' ' && !CanBeSeen(text.char32At(place))) return {};
  }
  // Small letters have lookalikes of their own. The capital I has become a small l already.
  icu::UnicodeString look = WithoutLookalikes(WithoutLookalikes(text)).findAndReplace("i", "l").findAndReplace(" ", "");
  // "Ivo", "ivo" and "lvo" have all become "lvo" by now. A name of nothing but spaces and symbols
  // ends up empty and has no look.
  look = WithoutSymbols(look);
  if (look.isEmpty()) return {};
  std::string bytes;
  return look.toUTF8String(bytes);
}

void NoteMissingLooks(Database& database) {
  database.Lock("names");
  for (const Row& row :
       database.Run("SELECT id, display_name FROM accounts WHERE look IS NULL AND display_name <> ''")) {
    const std::optional<std::string> look = LookOf(row.Text(1));
    if (!look) continue;
    // The condition also sees looks written earlier in this loop, so the first of two alike
    // accounts gets the look and the second keeps null.
    database.Run(R"(UPDATE accounts SET look = $2
                    WHERE id = $1 AND NOT EXISTS (SELECT id FROM accounts WHERE look = $2))",
                 row.Text(0), *look);
  }
}

}  // namespace Server
