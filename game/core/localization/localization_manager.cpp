/*
 * Turns keys and numbers into what the player reads. Texts come from Languages and are corrected
 * for display. Numbers are first formatted with a comma between groups and a point before
 * decimals, and then these marks are exchanged for those of the current language.
 */
#include "game/core/localization/localization_manager.h"

#include <cmath>

#include "game/core/localization/languages.h"
#include "game/core/localization/right_to_left.h"

namespace Game {

std::string LocalizationManager::Localize(std::string_view locId) {
  const std::string* text = Languages::Find(locId);
  return text ? CorrectedForDisplay(*text) : std::string(locId);
}

// The marks between groups and before decimals are texts of the language.
static std::string WithMarksOfLanguage(std::string_view number) {
  // A language that lacks one of these keys keeps the comma or the point as formatted.
  const std::string* groups = Languages::Find("Number_Groups");
  const std::string* decimals = Languages::Find("Number_Decimals");
  std::string text;
  // Building a new text character by character keeps the two exchanges apart. Where groups take a
  // point and decimals a comma, 1,234.50 becomes 1.234,50; two replacements in a row would mix up
  // the marks.
  for (const char character : number) {
    if (character == ',' && groups) {
      text += *groups;
    } else if (character == '.' && decimals) {
      text += *decimals;
    } else {
      text += character;
    }
  }
  return text;
}

std::string LocalizationManager::LocalizeNumber(int number) {
  return WithMarksOfLanguage(Engine::Format("{0:N0}", number));
}
std::string LocalizationManager::LocalizeNumber(float number) {
  return WithMarksOfLanguage(Engine::Format("{0:N}", number));
}

std::string LocalizationManager::LocalizeShortNumber(float number) {
  // Rounding comes before the test for a whole number, so that the test sees what will be shown:
  // 2.999 becomes 3 and gets no decimals.
  const float rounded = std::round(number * 100) / 100;
  if (rounded == std::trunc(rounded)) return LocalizeNumber(static_cast<int>(rounded));
  std::string text = LocalizeNumber(rounded);
  // One zero is the most there is to drop, as 2.50 becomes 2.5; a number with two zeros was whole
  // and has returned above.
  if (text.ends_with('0')) text.pop_back();
  return text;
}

void LocalizationManager::SetLanguageFromEnvironnement() {
  const std::string current = Languages::Current();
  if (current == "EN" || current == "FR") return;
  const std::vector<std::string> enabled = Languages::Enabled();
  if (!enabled.empty()) Languages::SetCurrent(enabled.front());
}

}  // namespace Game
