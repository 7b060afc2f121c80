#pragma once

#include <vector>

#include "engine/base/vectors.h"

namespace Engine {
class GameObject;
}

namespace Game::Props {

// A patch of ground at the edge of a level, in the shell's own coordinates.
struct Exit {
  Engine::Vector3 Center;  // on the ground
  Engine::Vector3 Size;    // of the box in which the player waits
};

// All ways out of a shell, for the player and for the computer's characters.
void AddExits(Engine::GameObject& shell, const std::vector<Exit>& exits);

}  // namespace Game::Props
