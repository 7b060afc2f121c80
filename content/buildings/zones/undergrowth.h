#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "content/kit/paint.h"
#include "engine/scene/game_object.h"

// What lies on the grid of a base until something is built there.
namespace Game::Buildings {

// Grass in the colour that is answered for a point, where one is, and flowers. A growth of 1 is a meadow.
void AddUndergrowth(Engine::GameObject& zone, const std::function<std::optional<Kit::Paint>(Engine::Vector2)>& colorAt,
                    float growth);
// Adds a child for what gives way already to a building that is so many metres off.
Engine::GameObject& AddThicket(Engine::GameObject& zone, std::string name, float margin);

// While a building takes his place he stands at the next of those, which are the parent's as his own is.
void LetStepAside(Engine::GameObject& person, std::vector<Engine::Vector3> places);

// Cuts a placed model out of the ground that can be walked, for as long as it is there.
Engine::GameObject& MakeSolid(Engine::GameObject& thing);

// Lets all that give way within a square around the object, for as long as it is active and stays there.
void ClearUndergrowth(Engine::GameObject& plot, float width);

}  // namespace Game::Buildings
