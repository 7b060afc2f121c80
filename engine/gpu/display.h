#pragma once

#include "engine/gpu/render_texture.h"

namespace Engine {

enum class PaintStage { Cameras, Overlays };

// A room's share in the picture on the screen. It finds the screen's texture active.
//
//   static const Engine::Painter canvasPainter(Engine::PaintStage::Overlays, &PaintCanvases, &AreCanvasesStill);
class Painter {
 public:
  // The second function tells whether the first would paint the same as it did last.
  Painter(PaintStage stage, void (*paint)(RenderTexture& screen), bool (*isStill)());
};

// The picture on the screen. Frames don't draw by themselves: a window asks after each one, a game without a window
// only when somebody wants a picture. Drawing changes nothing in the game.
class Display {
 public:
  static PixelSize Size();
  // Clears the screen's texture to black, then lets the cameras paint, then the overlays. False when there was nothing
  // to do: the texture shows that picture already, or there is no context.
  static bool Draw();
  static void Present();  // copies what was drawn to the window, which then swaps its buffers
  // Draws and reads the screen back. Opens a context off screen where none is open; throws when there is none to have.
  static Picture TakePicture();
};

}  // namespace Engine
