#pragma once

#include "content/kit/paint.h"
#include "engine/scene/game_object.h"

// What shines, and what that leaves behind. Each adds a child and answers it: deactivate that to put it out.
namespace Game::Kit {

// A dancing flame with its light, halo and sparks. Size 1 is a campfire.
Engine::GameObject& AddFire(Engine::GameObject& parent, Vector3 foot = {0, 0, 0}, float size = 1);
Engine::GameObject& AddHalo(Engine::GameObject& parent, Vector3 middle, float radius, Engine::Color color);
Engine::GameObject& AddSoot(Engine::GameObject& parent, Vector3 middle, float radius);  // a smudge on level ground
Engine::GameObject& AddFireflies(Engine::GameObject& parent, Vector3 middle, Vector2 area);

}  // namespace Game::Kit
