#pragma once

#include <memory>

namespace Game {

class EncounterData;
struct PublicPlayerData;

// The encounter that a visit to that player's base is, in the landscape of his faction. It belongs to no table.
std::shared_ptr<EncounterData> MakeVisitedBaseData(const PublicPlayerData& player);

}  // namespace Game
