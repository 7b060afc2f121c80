#pragma once

#include <string>
#include <vector>

#include "engine/reflect/class.h"
#include "shipped_game.h"

namespace Game {

class EncounterTypeData;

// Begins the message of a fault with the row where it is mended.
std::ostream& operator<<(std::ostream& out, const OverridableData& record);

// What fills the spawners of a module.
std::vector<std::string> PopulationsOf(const EncounterTypeData& module);

class ShippedTables : public ShippedGame {
 protected:
  int HighestHQLevel() const;
  std::vector<int> EncounterLevels() const;  // that there can be
};

}  // namespace Game
