#pragma once

#include <memory>
#include <optional>
#include <string>

#include "game/data/enumerations/biome_type.h"

namespace Game {

class EncounterData;
struct PublicPlayerData;

std::optional<BiomeType> BiomeOfFaction(const std::string& faction);  // that is called like it, in any case

// The encounter that a visit to that player's base is, in the landscape of his faction. It belongs to no table.
std::shared_ptr<EncounterData> MakeVisitedBaseData(const PublicPlayerData& player);

}  // namespace Game
