#pragma once

#include <cstdint>

namespace Engine {

struct DrawCounts {
  int64_t DrawCalls = 0;
  int64_t Triangles = 0;
};

// The graphics context, OpenGL ES 3.0. Textures, programs and geometry can be made, changed and dropped without one:
// they reach the device when they are first drawn with. Only what draws needs it.
class Gpu {
 public:
  static bool IsOpen();
  // Takes up the context that a window has made current. The window calls Close before it destroys that context.
  static void OpenInWindow();
  // Makes a context that needs no display, unless one is open. False when this machine has none to give.
  static bool OpenOffScreen();
  static void Close();  // the end of the game does it too

  static DrawCounts Counts();  // since the screen's last drawing began, or since ResetCounts
  static void ResetCounts();
  // Follows each draw call: it counts, and now and then sends the driver to work.
  static void AfterDraw(int64_t triangles);
  static void Finish();  // waits until all is drawn; for measurements

  // Textures with smaller copies leave out so many of the largest: 0 is full size, 1 half, 2 a quarter.
  static int TextureLimit();
  static void SetTextureLimit(int limit);
};

// The name of something that lives in a context. It is forgotten when that context closes.
class GpuName {
 public:
  enum class Kind { Texture, Renderbuffer, Framebuffer, Buffer, VertexArray, Program };

  explicit GpuName(Kind kind) : kind_(kind) {}
  GpuName(const GpuName&) = delete;
  GpuName& operator=(const GpuName&) = delete;
  ~GpuName() { Release(); }

  bool Exists() const;
  uint32_t Get();  // makes it where it doesn't exist. Throws std::logic_error without a context.
  void Release();

 private:
  Kind kind_;
  uint32_t name_ = 0;
  uint32_t context_ = 0;
};

}  // namespace Engine
