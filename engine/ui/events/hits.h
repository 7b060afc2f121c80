#pragma once

#include <span>

#include "engine/ui/canvas/shown_graphics.h"

namespace Engine {

// The object of the topmost of these graphics that takes a pointer there.
GameObject* HitAmong(std::span<const ShownGraphic> graphics, Vector2 screenPoint);

}  // namespace Engine
