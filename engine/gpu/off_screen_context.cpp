/*
 * Makes an OpenGL ES context through EGL without any surface, for drawing into textures alone.
 * Make leaves the context current on the calling thread, and the destructor lets go of it before
 * destroying it.
 */
#include "engine/gpu/off_screen_context.h"

#define EGL_NO_X11
#include <EGL/egl.h>
#include <EGL/eglext.h>

namespace Engine {

// It stays for the whole run: the driver doesn't give back all its memory when it is unloaded.
static EGLDisplay DisplayWithoutSurfaces() {
  static const EGLDisplay display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
  return display;
}

std::unique_ptr<OffScreenContext> OffScreenContext::Make() {
  const EGLDisplay display = DisplayWithoutSurfaces();
  // Initializing a display again is allowed and changes nothing, so Make may run repeatedly in one
  // run.
  if (!eglInitialize(display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API)) return nullptr;

  const EGLint wishes[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
  const EGLContext context = eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, wishes);
  if (context == EGL_NO_CONTEXT) return nullptr;
  // Owned from here on, so that the context is destroyed if it can't be made current.
  std::unique_ptr<OffScreenContext> made(new OffScreenContext(context));
  if (!eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context)) return nullptr;
  return made;
}

OffScreenContext::~OffScreenContext() {
  eglMakeCurrent(DisplayWithoutSurfaces(), EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
  eglDestroyContext(DisplayWithoutSurfaces(), context_);
}

}  // namespace Engine
