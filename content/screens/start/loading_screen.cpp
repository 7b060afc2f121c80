/*
 * Builds the loading screen on a canvas of its own: a cover, a spinner, the game's title and a
 * failure popup with a way out. AddLoadingScreen stores each piece in the UILoadingScreen
 * component, which shows them when needed. Canvas, spinner, title and failure start hidden one by
 * one, so showing the canvas alone does not bring up the rest.
 */
#include "content/screens/start/loading_screen.h"

#include "content/screens/start/start_pieces.h"
#include "content/theme/theme.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/shape_sprite.h"

namespace Game {
namespace {

constexpr int loadingScreenOrder = 29'000;

void AddFailure(UILoadingScreen& screen, const Theme::Piece& failure) {
  const auto column =
      Theme::PopupFrame(failure.Object(), "UI_Title_LoadingFailed").Column().Spaced(Theme::Space::margin);
  column.Prose("UI_Txt_LoadingFailed").Aligned(Engine::Anchor::centre);
  screen.WayOutButton = column.MainButton("BackToTitleButton", "UI_Btn_BackToTitle");
  // Hidden after it has been filled; the popup's frame is built on this same object.
  screen.Failure = failure.Hidden();
}

}  // namespace

UILoadingScreen& AddLoadingScreen(Engine::GameObject& root) {
  auto& screen = root.Add<UILoadingScreen>();
  const auto canvas = Theme::Overlay(root.AddChild("Canvas"));
  canvas.Get<Engine::Canvas>().SortingOrder = loadingScreenOrder;
  const auto night =
      Engine::ShapeSprite::Of({{.Top = Theme::Palette::panel.Bottom, .Bottom = Theme::Palette::night, .Spread = 2}});

  screen.Canvas = canvas.Hidden();
  screen.image = canvas.Area("Cover").Cover().On(night);
  // The cover starts fully transparent, so it stays unseen on a shown canvas until its alpha is
  // raised.
  screen.image->Color.a = 0;
  screen.Ring = canvas.Spinner().CentreOn(Engine::Anchor::centre, {0, -80}).Hidden();
  const auto title = Theme::GameTitle(canvas, 72).CentreOn(Engine::Anchor::centre, {0, 70}).Hidden();
  Theme::BlurWorldBehind(title);  // it shows while nothing of the world can be seen
  screen.Title = title;
  AddFailure(screen, canvas.Area("Failure"));
  return screen;
}

}  // namespace Game
