#pragma once

#include <string>

#include "engine/scene/game_object.h"
#include "game/core/events/highlight_type.h"

namespace Game {

// What the player is to touch or to walk up to: a control that is on screen, or an object of the world.
struct Waypoint {
  Engine::Ref<Engine::GameObject> Object;  // none while there is nothing to show
  std::string Control;                     // its name as a marker target; empty for an object of the world
  HighlightType Look = HighlightType::dot;
  Engine::Vector3 Offset{0, 0, 0};  // of the dot from an object, along its own axes

  static Waypoint AtControl(const std::string& name, HighlightType look = HighlightType::dot);  // if it can be touched
  static Waypoint OnRow(Engine::GameObject* control);  // one of several with the same name; if it can be touched
  static Waypoint Over(Engine::GameObject* object, float height) {
    return {object, {}, HighlightType::dot, {0, height, 0}};
  }

  explicit operator bool() const { return static_cast<bool>(Object); }
  Waypoint Or(const Waypoint& other) const { return *this ? *this : other; }
  bool operator==(const Waypoint&) const = default;
};

}  // namespace Game
