#include "shipped_tables.h"

#include "engine/device/assets.h"
#include "engine/json/json.h"
#include "game/data/records/category_definition_data.h"
#include "game/data/records/encounter_type_data.h"
#include "game/data/records/homebase_item_data.h"

namespace Game {

std::ostream& operator<<(std::ostream& out, const Cell& cell) {
  return out << "Table \"" << cell.Table << "\", row " << cell.Row << " (" << cell.Record.ID() << "), column \""
             << cell.Column << "\": ";
}

std::ostream& operator<<(std::ostream& out, const OverridableData& record) {
  return out << Engine::ClassOf(record)->ShortName() << " \"" << record.ID() << "\": ";
}

std::vector<std::string> PopulationsOf(const EncounterTypeData& module) {
  std::vector<std::string> populations{module.HarvestablePopulation(), module.EnemyPopulation(),
                                       module.ContainerPopulation(), module.RarityContainerPopulation()};
  std::erase(populations, "");
  return populations;
}

void ShippedTables::ForEachCell(const std::function<void(const Cell&)>& visit) const {
  Data().GetTasksTable();  // the one table that the load leaves for later
  for (const Engine::TextAsset& text : Engine::Assets::All("tables")) {
    const TableBase* table = Data().Database.FindCachedTable(text.Name);
    if (!table) {
      EXPECT_TRUE(text.Name.ends_with("Scaling")) << "Nothing reads the table \"" << text.Name << "\".";
      continue;
    }
    const Engine::Json rows = Engine::ParseJson(text.Text);
    const Engine::Class& rowClass = *Engine::FindClass(table->RowClass());
    for (size_t row = 0; row < rows.size(); ++row) {
      for (const auto& [column, value] : rows[row].items()) {
        const std::string content = value.is_string() ? value.get<std::string>() : value.dump();
        visit({text.Name, row + 1, column, content, rowClass, table->RowAt(row)});
      }
    }
  }
}

int ShippedTables::HighestHQLevel() const {
  int highest = 0;
  for (const HomebaseItemData* headquarters : Data().GetBuildingDataBySubCategory(Data().CategoryDefinitions->HQ())) {
    highest = std::max(highest, headquarters->Level());
  }
  return highest;
}

}  // namespace Game
