/*
 * Gives the table tests their shared helpers: a prefix that names the faulty row in a message, the
 * populations of a module, and the levels found in the headquarters and difficulty tables. Nothing
 * is cached, so each call reads the tables again.
 */
#include "shipped_tables.h"

#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/encounter_tables.h"

namespace Game {

std::ostream& operator<<(std::ostream& out, const OverridableData& record) {
  return out << Engine::ClassOf(record)->ShortName() << " \"" << record.ID() << "\": ";
}

std::vector<std::string> PopulationsOf(const EncounterTypeData& module) {
  std::vector<std::string> populations{module.HarvestablePopulation(), module.EnemyPopulation(),
                                       module.ContainerPopulation(), module.RarityContainerPopulation()};
  std::erase(populations, "");
  return populations;
}

// Compares all rows and so doesn't depend on their order: levels 1, 3, 2 give 3. Without any row
// the result is 0.
int ShippedTables::HighestHQLevel() const {
  int highest = 0;
  for (const HomebaseItemData* headquarters :
       Data().Buildings.GetBuildingDataBySubCategory(Data().CategoryDefinitions->HQ())) {
    highest = std::max(highest, headquarters->Level());
  }
  return highest;
}

// Gives one entry per row in table order, so a level that occurs in several rows is repeated.
std::vector<int> ShippedTables::EncounterLevels() const {
  std::vector<int> levels;
  for (const EncounterDifficultyRarity* row : *Data().Encounters.encounterDifficultyRaritiesData) {
    levels.push_back(row->EncounterLevel());
  }
  return levels;
}

}  // namespace Game
