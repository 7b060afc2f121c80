#pragma once

#include "engine/base/vectors.h"

namespace Engine {
class GameObject;
}

namespace Game::Props {

enum class PassageKind { Door, Cave };

// In the parent's coordinates. Who uses it stands a metre and a half in front of it, which must be ground to walk on.
struct PassageEnd {
  Engine::Vector3 Position;
  float Heading = 180;  // degrees; so it faces the camera
};

// Both ends of a way into a house or a cave, where the light is another. The room itself is the caller's to build.
void AddPassage(Engine::GameObject& parent, PassageKind kind, PassageEnd outside, PassageEnd inside);

}  // namespace Game::Props
