#pragma once

#include <cstdint>
#include <optional>

#include "engine/base/vectors.h"

struct SDL_Window;
union SDL_Event;

namespace Engine {

// Hands what the system's devices report to InputFeed. For the window alone.
class SystemInput {
 public:
  explicit SystemInput(SDL_Window& window);

  void FollowWishes();  // for typed text and for the gyroscope
  void Take(const SDL_Event& event);

 private:
  Vector2 MousePoint(int x, int y) const;
  void OpenFirstController();

  SDL_Window& window_;
  std::optional<int32_t> controller_;
  bool hasLookedForGyroscope_ = false;
};

}  // namespace Engine
