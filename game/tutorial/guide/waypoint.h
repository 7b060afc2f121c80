#pragma once

#include <optional>
#include <string>

#include "engine/base/date.h"
#include "engine/scene/game_object.h"
#include "game/core/events/highlight_type.h"

namespace Game {

// What has to be ready before the player can go on.
struct Wait {
  Engine::DateTime End;
  bool IsCountedDown = false;  // over the place itself

  bool operator==(const Wait&) const = default;
};

// The next thing to touch or to walk up to: a control that is on screen, or an object of the world. Where there is
// none, it may tell what the player waits for.
struct Waypoint {
  Engine::Ref<Engine::GameObject> Object;  // none while there is nothing to show
  std::string Control;                     // its name as a marker target; empty for an object of the world
  HighlightType Look = HighlightType::dot;
  float Height = 0;             // of the dot over an object
  std::optional<Wait> Until{};  // there is nothing to touch
  std::string Reason{};         // in the player's words, where the quest's own don't explain it

  static Waypoint AtControl(const std::string& name, HighlightType look = HighlightType::dot);  // if it can be touched
  static Waypoint Over(Engine::GameObject* object, float height) { return {object, {}, HighlightType::dot, height}; }
  static Waypoint WaitAt(Engine::GameObject* place, const Wait& until) { return {place, {}, {}, 0, until}; }

  Waypoint Because(const std::string& reason) const;  // unless it has a reason already

  bool IsAWait() const { return Object && Until; }
  explicit operator bool() const { return Object && !Until; }
  Waypoint Or(const Waypoint& other) const { return *this || (IsAWait() && !other) ? *this : other; }
  bool operator==(const Waypoint&) const = default;
};

}  // namespace Game
