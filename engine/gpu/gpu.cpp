/*
 * Keeps track of the open graphics context, be it a window's or one made here without a window,
 * and makes and deletes the names of things that live in it. Opening gives a context a fresh
 * number. A GpuName remembers the number it was made under and exists only while that one is open.
 * Draw calls report to AfterDraw, which counts them and flushes from time to time.
 */
#include "engine/gpu/gpu.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <stdexcept>

#include "engine/base/game_static.h"
#include "engine/device/device_facts.h"
#include "engine/gpu/off_screen_context.h"

namespace Engine {

// Names outlive a game, in statics that register before main; so contexts are numbered through the whole run.
static uint32_t contextsOpened = 0;
static uint32_t openContext = 0;

namespace {
struct GpuState {
  // This body runs before the members are destroyed, so names already count as gone when the
  // off-screen context goes.
  ~GpuState() { openContext = 0; }

  std::unique_ptr<OffScreenContext> offScreen;
  DrawCounts counts;
  int64_t trianglesSinceFlush = 0;
  int textureLimit = 0;
};
}  // namespace
static GameStatic<GpuState> gpuState;

static void TellGraphicsFacts() {
  const auto text = [](GLenum name) { return std::string(reinterpret_cast<const char*>(glGetString(name))); };
  DeviceFacts facts = DeviceFacts::Get();
  facts.GraphicsName = text(GL_RENDERER);  // what draws may be the processor, whatever card there is
  facts.GraphicsVersion = text(GL_VERSION);
  facts.GraphicsInterface = "OpenGLES3";
  facts.GraphicsShaderLevel = 35;
  DeviceFacts::Replace(std::move(facts));
}

static void TakeUpCurrentContext(std::unique_ptr<OffScreenContext> owned) {
  // Null for a window's context, which the window itself destroys.
  gpuState->offScreen = std::move(owned);
  openContext = ++contextsOpened;
  // OpenGL takes counterclockwise corners for the front unless told otherwise. This belongs to the
  // context, so each new one is told.
  glFrontFace(GL_CW);
  glDisable(GL_DITHER);
  TellGraphicsFacts();
}

bool Gpu::IsOpen() {
  return openContext != 0;
}

void Gpu::OpenInWindow() {
  if (IsOpen()) throw std::logic_error("A graphics context is open already.");
  TakeUpCurrentContext(nullptr);
}

bool Gpu::OpenOffScreen() {
  if (IsOpen()) return true;
  if (auto context = OffScreenContext::Make()) TakeUpCurrentContext(std::move(context));
  return IsOpen();
}

void Gpu::Close() {
  if (!IsOpen()) return;
  // From here on names no longer exist, and releasing them calls nothing in OpenGL. What they
  // stood for goes with the context.
  openContext = 0;
  gpuState->offScreen.reset();
}

DrawCounts Gpu::Counts() {
  return gpuState->counts;
}

void Gpu::ResetCounts() {
  gpuState->counts = {};
}

// Without a graphics card, the driver's other threads fill no pixel before a flush. With one now and then, they do so
// while this thread goes on to the next triangles.
static void FlushNowAndThen(int64_t triangles) {
  constexpr int64_t enough = 10'000;
  gpuState->trianglesSinceFlush += triangles;
  if (gpuState->trianglesSinceFlush < enough) return;
  // What exceeds the limit isn't carried over: draws of 6000 and 5000 triangles flush at 11000,
  // and the count starts from 0 again.
  gpuState->trianglesSinceFlush = 0;
  glFlush();
}

void Gpu::AfterDraw(int64_t triangles) {
  ++gpuState->counts.DrawCalls;
  gpuState->counts.Triangles += triangles;
  FlushNowAndThen(triangles);
}

void Gpu::Finish() {
  if (IsOpen()) glFinish();
}

int Gpu::TextureLimit() {
  return gpuState->textureLimit;
}

void Gpu::SetTextureLimit(int limit) {
  gpuState->textureLimit = std::max(limit, 0);
}

bool GpuName::Exists() const {
  // The same number may mean something else in another context: name 5 made in context 1 doesn't
  // exist in context 2, even if that has a 5 of its own.
  return name_ != 0 && context_ == openContext;
}

uint32_t GpuName::Get() {
  if (Exists()) return name_;
  if (!Gpu::IsOpen()) throw std::logic_error("Something was drawn without a graphics context.");
  // A name left from a closed context is simply overwritten below; nothing is deleted for it.
  context_ = openContext;
  switch (kind_) {
    case Kind::Texture:
      glGenTextures(1, &name_);
      break;
    case Kind::Renderbuffer:
      glGenRenderbuffers(1, &name_);
      break;
    case Kind::Framebuffer:
      glGenFramebuffers(1, &name_);
      break;
    case Kind::Buffer:
      glGenBuffers(1, &name_);
      break;
    case Kind::VertexArray:
      glGenVertexArrays(1, &name_);
      break;
    case Kind::Program:
      name_ = glCreateProgram();
      break;
  }
  return name_;
}

void GpuName::Release() {
  // Deleting a name from a closed context could hit a stranger with the same number in the open
  // one.
  if (!Exists()) return;
  switch (kind_) {
    case Kind::Texture:
      glDeleteTextures(1, &name_);
      break;
    case Kind::Renderbuffer:
      glDeleteRenderbuffers(1, &name_);
      break;
    case Kind::Framebuffer:
      glDeleteFramebuffers(1, &name_);
      break;
    case Kind::Buffer:
      glDeleteBuffers(1, &name_);
      break;
    case Kind::VertexArray:
      glDeleteVertexArrays(1, &name_);
      break;
    case Kind::Program:
      glDeleteProgram(name_);
      break;
  }
  name_ = 0;
}

}  // namespace Engine
