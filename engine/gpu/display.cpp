/*
 * Gathers paint functions that register through Painter and runs them, sorted by stage, into one
 * texture of the screen's size. Draw skips the work while that texture has a picture and each part
 * reports that it is still. Present copies the same texture to the window, and TakePicture reads
 * it back.
 */
#include "engine/gpu/display.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/base/game_static.h"
#include "engine/device/screen.h"

namespace Engine {

namespace {
struct PaintedPart {
  void (*paint)(RenderTexture& screen);
  bool (*isStill)();
};
}  // namespace

// A static inside a function is made on first use, so Painters that are statics in other files can
// register before main in whatever order they start up.
static std::multimap<PaintStage, PaintedPart>& PaintedParts() {
  static std::multimap<PaintStage, PaintedPart> parts;
  return parts;
}

Painter::Painter(PaintStage stage, void (*paint)(RenderTexture& screen), bool (*isStill)()) {
  PaintedParts().emplace(stage, PaintedPart{paint, isStill});
}

static GameStatic<std::unique_ptr<RenderTexture>> screenTexture;

PixelSize Display::Size() {
  return {Screen::Width(), Screen::Height()};
}

static RenderTexture& ScreenTexture() {
  std::unique_ptr<RenderTexture>& texture = *screenTexture;
  if (!texture || texture->Size() != Display::Size()) texture = std::make_unique<RenderTexture>(Display::Size());
  return *texture;
}

bool Display::Draw() {
  if (!Gpu::IsOpen()) return false;
  RenderTexture& screen = ScreenTexture();
  const auto isStill = [](const auto& part) { return part.second.isStill(); };
  if (screen.HasPicture() && std::ranges::all_of(PaintedParts(), isStill)) return false;

  Gpu::ResetCounts();
  screen.Clear({0, 0, 0, 1});
  for (const auto& [stage, part] : PaintedParts()) {
    // A part may have left another target active, so the screen is made active again before the
    // next one paints.
    screen.Activate();
    part.paint(screen);
  }
  RenderTexture::DropUnusedTemporaries();
  return true;
}

void Display::Present() {
  if (Gpu::IsOpen()) ScreenTexture().CopyToWindow(Size());
}

Picture Display::TakePicture() {
  if (!Gpu::OpenOffScreen()) throw std::runtime_error("There is no graphics driver to take a picture with.");
  // Whether this paints or finds nothing new, the texture holds the current picture afterwards.
  Draw();
  Picture picture = ScreenTexture().Read();
  for (Pixel& pixel : picture.Pixels()) pixel.a = 255;  // nothing lies behind a screen
  return picture;
}

}  // namespace Engine
