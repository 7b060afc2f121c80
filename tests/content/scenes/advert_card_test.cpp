/*
 * Shows the advert card twice, skips it once and finishes it once, and reads each outcome from the
 * handle that was returned.
 */
#include "content/scenes/advert_card.h"

#include "ui_fixture.h"

namespace Game {
namespace {

using AdvertCardTest = UiFixture;

TEST_F(AdvertCardTest, CanBeSkippedAtOnceButFinishedOnlyAfterAWhile) {
  const auto skipped = ShowAdvertCard("shop");
  Frames(30);
  // The tap must fail this early, while the skip button already works.
  EXPECT_FALSE(TapControl("FinishAdvertButton"));
  ASSERT_TRUE(TapControl("SkipAdvertButton"));
  EXPECT_EQ(skipped.Result(), Engine::ShowResult::Skipped);

  const auto finished = ShowAdvertCard("shop");
  Engine::FrameLoop::StepThrough(6);
  ASSERT_TRUE(TapControl("FinishAdvertButton"));
  EXPECT_EQ(finished.Result(), Engine::ShowResult::Finished);
  EXPECT_EQ(Engine::Scenes::FindObject("FinishAdvertButton"), nullptr);
}

}  // namespace
}  // namespace Game
