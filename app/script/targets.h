#pragma once

#include <optional>
#include <string>

#include "engine/base/vectors.h"

namespace Engine {
class GameObject;
}

namespace App {

// What a script points at: a control or a text, a point, or an object of the world. A point that can't be had is a
// std::runtime_error that says why.
class Targets {
 public:
  static bool IsShown(const std::string& target);
  static Engine::Vector2 PointToPress(const std::string& target);
  // Where a drag may end: the target need only be seen, and may be an offset from that other point.
  static Engine::Vector2 PointToReach(const std::string& target, Engine::Vector2 from);
  static std::optional<Engine::Vector2> PointOfControl(const std::string& target);  // none unless it can be tapped
  static Engine::GameObject& ObjectNearPlayer(const std::string& target);  // on the screen or not; none that is dead

  static std::string List();  // a line for each control and text
};

}  // namespace App
