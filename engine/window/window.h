#pragma once

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

#include "engine/gpu/pixels.h"

namespace Engine {

struct NoDisplay : std::runtime_error {
  NoDisplay() : std::runtime_error("There is no display to open a window on.") {}
};

// The game's one window, with the graphics context. It feeds Input, tells Screen its facts and follows its wishes.
// F11 or Alt-Return lets it fill the screen. While it is minimised, the game is paused.
class Window {
 public:
  // Without a size it takes one that suits the display. Throws NoDisplay, or std::runtime_error with what is amiss.
  Window(const std::string& title, std::optional<PixelSize> size);
  ~Window();

  void TakeEvents();        // before each frame
  void Show();              // after each frame: draws it
  int RefreshRate() const;  // pictures a second that its display can show
  bool IsMinimised() const;
  bool IsClosed() const;

 private:
  class Opened;
  std::unique_ptr<Opened> opened_;
};

}  // namespace Engine
