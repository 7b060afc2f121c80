#pragma once

#include "content/places/site/region.h"
#include "engine/scene/game_object.h"

namespace Game {
struct TerrainData;
}

namespace Game::Places {

// The ground tool's settings for a region: tall grass on ground of type 0, and nothing on type 1.
std::shared_ptr<TerrainData> TerrainDataOf(const Region& region);

// Tells the tall scenery and the tall grass where the survivor is.
void AddSurvivorWatch(Engine::GameObject& parent, const TerrainData& terrain);

}  // namespace Game::Places
