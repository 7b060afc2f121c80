/*
 * Checks how text is reordered for display, line by line, with Hebrew, Arabic and French samples.
 */
#include "game/core/localization/right_to_left.h"

#include <gtest/gtest.h>

namespace Game {
namespace {

TEST(RightToLeft, TurnsEachLineButNotItsDigitsAndPlaceholders) {
  EXPECT_EQ(CorrectedForDisplay("\u05D0\u05D1 120 \u05D2\n\u05D0 {0}"), "\u05D2 120 \u05D1\u05D0\n{0} \u05D0");
  // On screen the second letter stands first, in its final form FE90, followed by the first letter
  // in its initial form FE91.
  EXPECT_EQ(CorrectedForDisplay("\u0628\u0628"), "\uFE90\uFE91") << "Arabic letters join";
  EXPECT_EQ(CorrectedForDisplay("L’épée\n"), "L’épée\n");
}

}  // namespace
}  // namespace Game
