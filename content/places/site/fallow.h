#pragma once

#include "content/places/site/site.h"

namespace Game::Places {

// What grows in a slot of a shell unless a module comes, so that no level has a bald square.
void AddFallow(Engine::GameObject& parent, const Region& region, Vector2 middle, float reach, uint32_t seed);

// Lets a module clear away the fallows that it stands on. It goes by place, since in a room only the master's
// modules know their slots.
void ClearFallowsBelow(Engine::GameObject& module, float reach);

}  // namespace Game::Places
