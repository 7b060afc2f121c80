#pragma once

namespace Engine {

// The screen as the game wants it. The window follows this.
class Screen {
 public:
  // One that is kept awake never goes dark by itself, however long the player only watches.
  static bool IsKeptAwake();
  static void KeepAwake();
};

}  // namespace Engine
