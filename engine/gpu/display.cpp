#include "engine/gpu/display.h"

#include <map>
#include <stdexcept>

#include "engine/base/game_static.h"
#include "engine/device/screen.h"

namespace Engine {

static std::multimap<PaintStage, void (*)(RenderTexture&)>& Painters() {
  static std::multimap<PaintStage, void (*)(RenderTexture&)> painters;
  return painters;
}

Painter::Painter(PaintStage stage, void (*paint)(RenderTexture& screen)) {
  Painters().emplace(stage, paint);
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

void Display::Draw() {
  if (!Gpu::IsOpen()) return;
  Gpu::ResetCounts();
  RenderTexture& screen = ScreenTexture();
  screen.Clear({0, 0, 0, 1});
  for (const auto& [stage, paint] : Painters()) {
    screen.Activate();
    paint(screen);
  }
  RenderTexture::DropUnusedTemporaries();
}

void Display::Present() {
  if (Gpu::IsOpen()) ScreenTexture().CopyToWindow(Size());
}

Picture Display::TakePicture() {
  if (!Gpu::OpenOffScreen()) throw std::runtime_error("There is no graphics driver to take a picture with.");
  Draw();
  Picture picture = ScreenTexture().Read();
  for (Pixel& pixel : picture.Pixels()) pixel.a = 255;  // nothing lies behind a screen
  return picture;
}

}  // namespace Engine
