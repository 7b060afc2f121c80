/*
 * Checks small display components one by one: sprite loading, scaling motions, filling bars,
 * fitting to the display, size limits, banners and name tags. Each test sets up a component under
 * the fixture's root, runs some frames and reads the resulting sprite, scale, size or alpha.
 * Loading and motion need frames to pass, so the number of frames before a check is part of what
 * is tested.
 */
#include "engine/device/screen.h"
#include "engine/gpu/sprite.h"
#include "engine/ui/canvas/canvas_scaler.h"
#include "game/ui/bars/filling_bars.h"
#include "game/ui/look/content_size.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/menu_header.h"
#include "game/ui/look/motion_scaling.h"
#include "game/ui/look/screen_fit.h"
#include "log_lines.h"
#include "widget_fixture.h"

using namespace Engine;
using namespace Game;

class LookWidgets : public UiFixture {
 protected:
  // Builds the component inside a template, so that setUp has filled its fields before the object
  // is created. Adding it straight to a live object would let it start with its defaults.
  template <class T>
  T& AddSetUp(std::function<void(T&)> setUp) {
    const auto build = [&](GameObject& object) {
      RectTransform::Of(object);
      setUp(object.Add<T>());
    };
    return *Instantiate(*Template::Unlisted("Widget", build), &root).template Get<T>();
  }

  const Theme::Piece screen{root};
};

TEST_F(LookWidgets, TheLastSpriteThatWasAskedForWinsEvenWhenItLoadsFirst) {
  const Ref<Image> image = screen.Picture(), other = screen.Picture();
  // Loads the gear icon beforehand, so that below it is ready at once while the weapon icon is
  // still on its way. The late weapon icon must not replace it.
  ImageUtil::Show(other, "generic_gear_icon");
  Frames();
  ImageUtil::Show(image, "generic_weapon_icon");
  ImageUtil::Show(image, "generic_gear_icon");  // that one is at hand
  Frames(2);
  ASSERT_NE(other->ShownSprite(), nullptr);
  EXPECT_EQ(image->ShownSprite(), other->ShownSprite());
  // Showing a sprite leaves the size of the image as it was.
  EXPECT_EQ(image->Rectangle().Width(), 100);
}

TEST_F(LookWidgets, AMissingSpriteClearsItsImageAndOneThatIsGoneIsLeftAlone) {
  const Ref<Image> image = screen.Icon(Theme::Symbol::Add), gone = screen.Picture();
  LogLines log;
  const Task<> missing = ImageUtil::UpdateSprite(image, "2d/Nothing");
  const Task<> late = ImageUtil::UpdateOverrideSprite(gone, "generic_gear_icon", /*doNativeSize=*/true);
  // The image goes while its sprite is still loading; the task must still end without an error.
  DestroyNow(gone->Object());
  // The old sprite stays until the load has failed, and only then is it cleared.
  EXPECT_NE(image->ShownSprite(), nullptr);
  Frames(2);
  EXPECT_TRUE(missing.IsSucceeded() && late.IsSucceeded());
  EXPECT_EQ(image->ShownSprite(), nullptr);
  EXPECT_EQ(log.lines.back(), "Failed to update sprite for assetName: 2d/Nothing");
}

TEST_F(LookWidgets, ScalingGoesThroughItsKeysAndDisappearsWithTheFirstOfTheOthers) {
  const Ref<MotionScaling> motion = AddSetUp<MotionScaling>([](MotionScaling& keys) {
    // A key holds the scale it starts from, the scale it ends at and its seconds. These two grow
    // from 0 to 1 and then on to 1.2.
    keys.motionScaleListWhenAppear = {{0, 1, 0.2f}, {1, 1.2f, 0.1f}};
    // The object is gone once the first key has run its 0.2 seconds; the second, of 5 seconds,
    // would keep it alive far beyond the frames below.
    keys.motionScaleListWhenDisappear = {{1, 0, 0.2f}, {0, 1, 5}};
  });
  const Transform& transform = motion->Object().Transform;
  Frames(7);
  // About halfway through the first key, so half of the way from 0 to 1.
  EXPECT_NEAR(transform.LocalScale().x, 0.5f, 0.01f);
  Frames(30);
  EXPECT_EQ(transform.LocalScale(), Vector3(1.2f, 1.2f, 1));
  motion->Disappear();
  Frames(10);
  EXPECT_TRUE(motion);
  Frames(5);
  EXPECT_FALSE(motion);
}

TEST_F(LookWidgets, ABarFillsFromWhereItsTimeStands) {
  auto& motion = root.Add<MotionFillingBar>();
  motion.bar = Theme::Progress(screen, Theme::Tone::Good);
  // 3 of 10 seconds have gone, so the bar starts at 0.3. The 7.2 seconds below carry it past its
  // end, where it must stop at exactly 1.
  motion.StartAt(3, 10);
  EXPECT_FLOAT_EQ(motion.bar->Amount(), 0.3f);
  FrameLoop::StepThrough(7.2);
  EXPECT_EQ(motion.bar->Amount(), 1);
  motion.StartFromTop(0);
  EXPECT_EQ(motion.bar->Amount(), 1);
}

TEST_F(LookWidgets, TheCanvasFollowsTheDisplayAndKeepsClearOfNotchesAtItsSides) {
  const auto& scaler = root.Add<CanvasScaler>();
  root.Add<CanvasScaleAdjuster>();
  const Theme::Piece safe = screen.SafeArea();
  // The first two displays have ratios of about 1.33 and 1.5 and match by 0; the third, at about
  // 2.17, matches by 1.
  for (const auto& [width, height, match] : {std::tuple(1024, 768, 0.f), {1600, 1067, 0.f}, {2340, 1080, 1.f}}) {
    Screen::Set({.Width = width, .Height = height, .DotsPerInch = 420, .Unsafe = {.Left = 90, .Bottom = 40}});
    Frames();
    EXPECT_EQ(scaler.Match, match);
    // The 90 at the left are kept clear, but the 40 at the bottom are not: the area still begins
    // at height 0.
    EXPECT_EQ(OnScreen(safe.Object()), (Rect{{90, 0}, {width, height}}));
  }
  root.Add<PixelDragLimiter>();
  EXPECT_EQ(events.DragThreshold, 30);
}

TEST_F(LookWidgets, WidthsAreLimitedAndTakenOver) {
  auto& limit = AddSetUp<ContentSizeLimit>([](ContentSizeLimit& bounds) {
    bounds.UseMinWitdh = bounds.UseMaxWitdh = true;
    bounds.MinWidth = 100;
    bounds.MaxWidth = 300;
  });
  auto& match = AddSetUp<ContentSizeMatch>([&](ContentSizeMatch& copy) {
    copy.TargetRectTransform = limit.Rectangle();
    copy.MatchWidth = true;
  });
  // Widths are held between 100 and 300: 400 becomes 300, 50 becomes 100 and 200 stays. One frame
  // is enough for the limit and for the copy of it.
  for (const auto& [asked, given] : {std::pair(400.f, 300.f), {50.f, 100.f}, {200.f, 200.f}}) {
    limit.Rectangle().SetSize({asked, 7});
    Frames();
    // Only the width is taken over, so the height stays 100 and does not become 7.
    EXPECT_EQ(match.Rectangle().Size(), Vector2(given, 100));
  }
}

TEST_F(LookWidgets, ABannerStaysOnItsDiscWhateverTheSizeOfItsPicture) {
  const Theme::ScreenFrame frame(root.AddChild("Screen"), "");
  auto& header = Theme::Banner(frame.Header, frame.TitleText).Get<MenuHeader>();
  header.SetBannerPath("generic_gear_icon");
  Frames(3);
  // The size comes from the theme's measure, not from the sprite that was loaded.
  EXPECT_EQ(header.BannerImg->Rectangle().Size(), Vector2(Theme::Measure::smallRoundButton));
}

TEST_F(LookWidgets, ANameTagCountsCharactersAndNotBytes) {
  auto& tag = root.Add<BackgroundSizeUpdate>();
  // Six characters, but eight bytes in UTF-8, as two of the letters take two bytes each. Counting
  // bytes would change the scale expected below.
  tag.namePlayerCurrent = screen.Label().Says("Éloïse");
  tag.guildName = screen.Label().Says("Ivy");
  tag.backgroundName = screen.Area("Background");
  Frames();
  EXPECT_FLOAT_EQ(tag.backgroundName->Transform.LocalScale().x, 0.15f);
  // An empty player name hides the background even though the guild name is still there.
  tag.namePlayerCurrent->SetText("");
  Frames();
  EXPECT_FALSE(tag.backgroundName->IsActive());
}

TEST_F(LookWidgets, AFillJumpsWithoutADurationAndGlidesWithOne) {
  auto& fill = root.Add<FillBar>();
  fill.FillBar = screen.Picture();
  fill.SetAmount(0.2f);
  Frames();
  EXPECT_FLOAT_EQ(fill.FillBar->FillAmount(), 0.2f);
  fill.FillDuration = 1;
  fill.SetAmount(1);
  Frames(15);
  EXPECT_TRUE(fill.FillBar->FillAmount() > 0.2f && fill.FillBar->FillAmount() < 1);
  // The one-second glide is still running here. The jump to 0 has to end it, or it would lift the
  // fill again within the 60 frames that follow.
  fill.FillDuration = 0;
  fill.SetAmount(0);
  Frames(60);
  EXPECT_EQ(fill.FillBar->FillAmount(), 0) << "the glide before must not go on";
}

TEST_F(LookWidgets, ABounceEndsAtItsCurvesEndAndPlaysAgainWhenItIsShownAgain) {
  const Ref<BounceIn> bounce = AddSetUp<BounceIn>([](BounceIn&) {});
  // The second round begins after the object was switched off and on, and must start small again
  // instead of staying at 1.
  for (int showing = 0; showing < 2; ++showing) {
    Frames(15);
    EXPECT_NEAR(bounce->Object().Transform.LocalScale().x, 0.5f, 0.05f);
    Frames(30);
    EXPECT_FLOAT_EQ(bounce->Object().Transform.LocalScale().x, 1);
    bounce->Object().SetActive(false);
    bounce->Object().SetActive(true);
  }
}
