#pragma once

#include "engine/scene/scene.h"

namespace Game {

// Makes an object that marks a place for a walker: in his scene and hierarchy, but never carried along by him.
// Without a template it is empty.
Engine::GameObject& MakeMarker(const Engine::Template* look, Engine::GameObject& walker, Engine::Vector3 position);

}  // namespace Game
