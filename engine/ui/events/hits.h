#pragma once

#include <span>

#include "engine/ui/canvas/shown_graphics.h"

namespace Engine {

// The object of the topmost of these graphics that takes a pointer there. What a finger holds counts as there wherever
// it has moved: a button that shrinks doesn't slip from under a finger at its edge.
GameObject* HitAmong(std::span<const ShownGraphic> graphics, Vector2 screenPoint, const GameObject* held = nullptr);

}  // namespace Engine
