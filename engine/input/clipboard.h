#pragma once

#include <functional>
#include <string>

namespace Engine {

// The text that the player has copied. Without a window it stays within the game.
class Clipboard {
 public:
  static std::string Text();
  static void SetText(std::string text);

  // The window puts the system's own in its place, and takes it away again with an empty one.
  struct System {
    std::function<std::string()> Read;
    std::function<void(const std::string&)> Write;
  };
  static void Connect(System system);
};

}  // namespace Engine
