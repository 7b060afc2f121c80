/*
 * Tests that the black screen fades with time, stays after a fade-out until a fade-in, and shows
 * its ring only when the wait drags on.
 */
#include "game/presentation/fade_out_screen_component.h"
#include "ui_fixture.h"

namespace Game {
namespace {

using BlackScreen = UiFixture;

TEST_F(BlackScreen, StaysAfterAFadeOutAndGoesAfterAFadeIn) {
  auto& fade = root.Add<FadeOutScreenComponent>();
  Engine::Image& black = root.AddChild("Black").Add<Engine::Image>();
  black.Color.a = 0;
  fade.blackScreenImage = black;
  fade.Ring = root.AddChild("Ring");
  fade.Ring->SetActive(false);
  Frames();
  EXPECT_FALSE(black.IsActive());

  const Engine::Task<> darkening = fade.FadeOut(1);
  // Thirty frames are half of the one-second fade; the next 32 carry it past the end.
  Frames(30);
  EXPECT_NEAR(black.Color.a, 0.5, 0.02);
  Frames(32);
  EXPECT_TRUE(darkening.IsSucceeded() && black.IsActive() && black.Color.a == 1);
  EXPECT_FALSE(fade.Ring->IsActive());
  Frames(40);
  EXPECT_TRUE(fade.Ring->IsActive()) << "It takes long.";

  // A duration of zero finishes within the call, so no frame is needed before the checks.
  fade.StartFadeIn(0);
  EXPECT_FALSE(fade.Ring->IsActive());
  EXPECT_TRUE(!black.IsActive() && black.Color.a == 0);
}

}  // namespace
}  // namespace Game
