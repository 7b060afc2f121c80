/*
 * Opens an SDL window with an OpenGL ES context and passes news between the system and the engine.
 * Opened owns it all, and its members are built in the order they need one another: SDL, window,
 * context, input. TakeEvents applies what Screen wishes and then empties SDL's event queue into
 * InputFeed, Screen and FrameLoop. Show draws, and swaps buffers only if there is something to
 * show. Gpu, Clipboard and Browser are connected once the context exists and let go before it is
 * destroyed.
 */
#include "engine/window/window.h"

#include <SDL2/SDL.h>
#include <dlfcn.h>
#include <link.h>

#include "engine/base/text.h"
#include "engine/device/browser.h"
#include "engine/device/screen.h"
#include "engine/gpu/display.h"
#include "engine/gpu/gpu.h"
#include "engine/input/clipboard.h"
#include "engine/input/input_feed.h"
#include "engine/scene/frame_loop.h"
#include "engine/window/system_input.h"

namespace Engine {
namespace {

constexpr PixelSize smallestWindow{480, 270};

// SDL, for as long as this lives.
class VideoSystem {
 public:
  // The order matters: SDL_Init reads the hints, and the GL attributes count only for windows and
  // contexts created after they are set.
  VideoSystem() {
    // Left to itself it would fall back to drivers that show nothing. Wayland comes first: there alone a window gets
    // all pixels of a dense display.
    if (!SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
      // Reached only if neither a hint nor the environment variable SDL_VIDEODRIVER names a
      // driver. SDL tries the list from left to right, so X11 remains as the second choice.
      SDL_SetHint(SDL_HINT_VIDEODRIVER, std::getenv("WAYLAND_DISPLAY") ? "wayland,x11" : "x11");
    }
    // Otherwise SDL would catch SIGINT and SIGTERM and turn them into SDL_QUIT events.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // Input does that itself
    // The click that gives the window the focus also counts as a click in the game.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    // SDL 2 holds the screen saver off by default; here that happens only when Screen asks for it,
    // in FollowWishes.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    if (SDL_Init(SDL_INIT_VIDEO) != 0) {
      // A constructor that throws never gets its destructor run, so SDL is shut down by hand here.
      SDL_Quit();
      throw NoDisplay();
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // the window only gets the finished picture
    for (const SDL_GLattr colour : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) {
      SDL_GL_SetAttribute(colour, 8);
    }
  }
  VideoSystem(const VideoSystem&) = delete;
  ~VideoSystem() { SDL_Quit(); }
};

// Must directly follow the SDL call that made the object, as SDL_GetError tells only of the latest
// error. The pointer passes through unchanged, and the caller owns it.
template <class T>
T* MadeBySystem(T* made, const char* what) {
  if (!made) throw std::runtime_error(Format("The system gives no {0}: {1}", what, SDL_GetError()));
  return made;
}

// The usual size, or as much of it as fits; more on a large or dense display.
PixelSize SuitableWindowSize() {
  SDL_Rect room{};
  if (SDL_GetDisplayUsableBounds(0, &room) != 0) return Display::Size();
  const Vector2 usual = Screen::Size();
  const Vector2 fitting = Vector2(room.w, room.h) / usual;
  // The smaller ratio keeps the proportions and lets both sides fit.
  const float most = std::min(fitting.x, fitting.y);
  // Were the usual size 1280 by 720, a room of 1920 by 1080 would give most = 1.5 and a factor of
  // 1, so the usual size. A room of 3840 by 2160 gives 3 and a factor of 2, so 2560 by 1440; one
  // of 640 by 360 gives 0.5, and the window shrinks to fill it.
  const Vector2 size = usual * std::min(most, std::max(1.0f, most * 2 / 3));
  return {RoundToInteger(size.x), RoundToInteger(size.y)};
}

SDL_Window* OpenSystemWindow(const std::string& title, PixelSize size) {
  constexpr Uint32 kind = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  return MadeBySystem(
      SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.Width, size.Height, kind),
      "window with OpenGL ES 3.0");
}

// Mesa's drivers don't give back all their memory when they are unloaded, which the leak sanitizer would hold against
// us.
void KeepGraphicsDriverLoaded() {
  // The names are gathered first and opened afterwards, so that dlopen isn't called while the
  // loader's list is being walked.
  std::vector<std::string> libraries;
  const auto note = [](dl_phdr_info* library, size_t, void* list) {
    static_cast<std::vector<std::string>*>(list)->emplace_back(library->dlpi_name);
    return 0;
  };
  dl_iterate_phdr(note, &libraries);
  for (const std::string& path : libraries) {
    // RTLD_NOLOAD finds only what is loaded already, and RTLD_NODELETE then pins it until the
    // process ends, so the handle needn't be kept.
    if (path.ends_with("_dri.so")) dlopen(path.c_str(), RTLD_LAZY | RTLD_NOLOAD | RTLD_NODELETE);
  }
}

std::string ReadSystemClipboard() {
  // SDL hands over a buffer that must go back through SDL_free; the returned string is copied from
  // it before that happens.
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
  return text ? text.get() : "";
}

bool AsksForFullScreen(const SDL_Event& event) {
  if (event.type != SDL_KEYDOWN) return false;
  const SDL_Keysym& key = event.key.keysym;
  return key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && (key.mod & KMOD_ALT));
}

}  // namespace

// Members are destroyed in reverse order: the context goes before its window, and SDL shuts down
// last. If one fails to open, those already made are released the same way.
class Window::Opened {
 public:
  // SuitableWindowSize is worked out even when a size is given, and it asks SDL for the display,
  // so video_ has to be declared before window_.
  Opened(const std::string& title, std::optional<PixelSize> size)
      : window_(OpenSystemWindow(title, size.value_or(SuitableWindowSize())), &SDL_DestroyWindow),
        context_(MadeBySystem(SDL_GL_CreateContext(window_.get()), "OpenGL ES 3.0"), &SDL_GL_DeleteContext),
        input_(*window_) {
    if (!size) SDL_SetWindowMinimumSize(window_.get(), smallestWindow.Width, smallestWindow.Height);
    // Only works after the context is created, because that is what loads the driver.
    KeepGraphicsDriverLoaded();
    Gpu::OpenInWindow();
    Clipboard::Connect({&ReadSystemClipboard, [](const std::string& text) { SDL_SetClipboardText(text.c_str()); }});
    Browser::Connect([](const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; });
    TellScreenFacts();
  }
  // This body runs before any member is destroyed, so Gpu::Close still has its context and nothing
  // can reach SDL through Clipboard or Browser later.
  ~Opened() {
    Browser::Connect(nullptr);
    Clipboard::Connect({});
    Gpu::Close();
  }

  void TakeEvents() {
    FollowWishes();
    input_.FollowWishes();
    for (SDL_Event event; SDL_PollEvent(&event);) Take(event);
  }

  void Show() {
    // The flag is cleared whether or not Draw has something new. An uncovered window thus gets one
    // extra swap, even of an unchanged picture.
    const bool mustShow = std::exchange(wasUncovered_, false);
    if (!Display::Draw() && !mustShow) return;
    Display::Present();
    SDL_GL_SwapWindow(window_.get());
  }

  int RefreshRate() const {
    constexpr int usual = 60;  // not every system tells
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window_.get()), &mode);
    return mode.refresh_rate > 0 ? mode.refresh_rate : usual;
  }

  bool IsMinimised = false;
  bool IsClosed = false;

 private:
  // A key press that asks for full screen never reaches input_, its repeats included; holding F11
  // therefore toggles once. The toggle only changes Screen's wish, and the window follows at the
  // next TakeEvents.
  void Take(const SDL_Event& event) {
    if (event.type == SDL_QUIT) {
      IsClosed = true;
    } else if (event.type == SDL_WINDOWEVENT) {
      Take(event.window);
    } else if (!AsksForFullScreen(event)) {
      input_.Take(event);
    } else if (!event.key.repeat) {
      Screen::SetFull(!Screen::IsFull());
    }
  }

  void Take(const SDL_WindowEvent& event) {
    switch (event.event) {
      case SDL_WINDOWEVENT_EXPOSED:
        wasUncovered_ = true;
        return;
      case SDL_WINDOWEVENT_SIZE_CHANGED:
      case SDL_WINDOWEVENT_DISPLAY_CHANGED:
        return TellScreenFacts();
      case SDL_WINDOWEVENT_FOCUS_LOST:
        // Keys let go while another window has the focus send no event here and would stay
        // pressed.
        return InputFeed::ReleaseAll();
      case SDL_WINDOWEVENT_HIDDEN:
      case SDL_WINDOWEVENT_MINIMIZED:
        return SetMinimised(true);
      case SDL_WINDOWEVENT_SHOWN:
      case SDL_WINDOWEVENT_MAXIMIZED:
      case SDL_WINDOWEVENT_RESTORED:
        return SetMinimised(false);
      default:
        return;
    }
  }

  void SetMinimised(bool minimised) {
    IsMinimised = minimised;
    FrameLoop::SetPaused(minimised);
  }

  void TellScreenFacts() {
    Screen::Facts facts;
    SDL_GL_GetDrawableSize(window_.get(), &facts.Width, &facts.Height);
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window_.get()), nullptr, &facts.DotsPerInch, nullptr) != 0) {
      // Zero stands for an unknown density.
      facts.DotsPerInch = 0;
    }
    Screen::Set(facts);
  }

  void FollowWishes() {
    // exchange stores the new wish and returns the old one, so SDL is called only on a change.
    if (std::exchange(isFull_, Screen::IsFull()) != Screen::IsFull()) {
      SDL_SetWindowFullscreen(window_.get(), isFull_ ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    }
    // The optional starts empty and so differs from both true and false: the first call always
    // sets the swap interval.
    if (std::exchange(hasVerticalSync_, Screen::HasVerticalSync()) != Screen::HasVerticalSync()) {
      SDL_GL_SetSwapInterval(Screen::HasVerticalSync() ? 1 : 0);
    }
    if (Screen::IsKeptAwake()) SDL_DisableScreenSaver();
  }

  VideoSystem video_;
  std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> window_;
  std::unique_ptr<void, decltype(&SDL_GL_DeleteContext)> context_;
  SystemInput input_;
  bool isFull_ = false;
  bool wasUncovered_ = false;  // the system may have forgotten what the window showed
  std::optional<bool> hasVerticalSync_;
};

Window::Window(const std::string& title, std::optional<PixelSize> size)
    : opened_(std::make_unique<Opened>(title, size)) {}
// Defined here because unique_ptr can delete Opened only where its definition is known.
Window::~Window() = default;

void Window::TakeEvents() {
  opened_->TakeEvents();
}
void Window::Show() {
  opened_->Show();
}
int Window::RefreshRate() const {
  return opened_->RefreshRate();
}

bool Window::IsMinimised() const {
  return opened_->IsMinimised;
}
bool Window::IsClosed() const {
  return opened_->IsClosed;
}

}  // namespace Engine
