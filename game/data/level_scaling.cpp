/*
 * Makes weapon and gear records for whole ranges of levels from control rows and factors.
 * LoadScalingTable turns the rows of a raw table into one vector for each rarity, with the level
 * as index. GenerateRows then walks every control row from its first level to its last and gives
 * each record the control, the level, the factors of its rarity and the record before it. The
 * database takes ownership of the records, and the returned table only points to them.
 */
#include "game/data/level_scaling.h"

#include "engine/reflect/description.h"
#include "game/data/database.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/gear_data_control.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/weapons/weapon_data_control.h"

namespace Game {

static const Engine::Described<ScalingRawData> scalingRawDataClass("Game.ScalingRawData");

void ScalingRawData::Describe(Engine::ClassDescription<ScalingRawData>& about) {
  about.Field<&ScalingRawData::Level>("Level")
      .Field<&ScalingRawData::Common>("Common")
      .Field<&ScalingRawData::Uncommon>("Uncommon")
      .Field<&ScalingRawData::Rare>("Rare")
      .Field<&ScalingRawData::Epic>("Epic")
      .Field<&ScalingRawData::Legendary>("Legendary");
}

ScalingTable LoadScalingTable(Database& database, const std::string& tableName) {
  const std::vector<ScalingRawData> rows = database.GetRawTable<ScalingRawData>(tableName);
  // One slot more than there are rows, so levels may count from 0 or from 1: three rows allow the
  // indexes 0 to 3. A slot that no row names stays 0.
  const std::vector<float> noFactors(rows.size() + 1);
  ScalingTable scaling;
  for (const auto& [rarity, column] :
       {std::pair(Rarity::Common, &ScalingRawData::Common), std::pair(Rarity::Uncommon, &ScalingRawData::Uncommon),
        std::pair(Rarity::Rare, &ScalingRawData::Rare), std::pair(Rarity::Epic, &ScalingRawData::Epic),
        std::pair(Rarity::Legendary, &ScalingRawData::Legendary)}) {
    std::vector<float>& factors = scaling[rarity] = noFactors;
    for (const ScalingRawData& row : rows) {
      // This keeps the write below inside the vector. It also catches some gaps: levels 1, 2 and 4
      // are three rows, and 4 is greater than 3.
      if (row.Level < 0 || static_cast<size_t>(row.Level) > rows.size()) {
        throw DataError(
            Engine::Format("Table \"{0}\": with {1} rows there is no Level {2}", tableName, rows.size(), row.Level));
      }
      // Of two rows with the same level, the later one wins.
      factors[static_cast<size_t>(row.Level)] = row.*column;
    }
  }
  return scaling;
}

static const std::vector<float>& FactorsOf(Rarity rarity, const ScalingTable& scaling) {
  const auto factors = scaling.find(rarity);
  // Rarity::None has no factors and ends up here; GenerateRows turns the exception into a
  // DataError that names the control row and the level.
  if (factors == scaling.end()) throw std::out_of_range(Engine::Format("Rarity is {0}", rarity));
  return factors->second;
}

// Every control row begins a series of its own.
template <class Record, class Control>
static Table<Record>* GenerateRows(Database& database, const ScalingTable& scaling, const Table<Control>& controls) {
  Table<Record>* table = database.MakeTable<Record>();
  std::vector<std::unique_ptr<OverridableData>> records;
  for (const Control* control : controls) {
    // Null tells GenerateFrom that the record is the first of its series, whatever StartLevel is.
    const Record* previous = nullptr;
    // Both ends are included: 3 to 5 gives three records, and a start above the end gives none.
    for (int level = control->StartLevel; level <= control->EndLevel; ++level) {
      auto record = std::make_unique<Record>();
      try {
        record->GenerateFrom(*control, level, FactorsOf(control->Upgradable.Rarity, scaling), previous);
      } catch (const std::exception& error) {
        throw DataError(Engine::Format("Table \"{0}\", {1}, level {2}: {3}", Engine::ClassOf(*control)->ShortName(),
                                       control->ID(), level, error.what()));
      }
      // The pointer stays valid after the move below, since moving a unique_ptr doesn't move the
      // record itself.
      previous = record.get();
      table->Append(record.get());
      records.push_back(std::move(record));
    }
  }
  // Registered only after all control rows have succeeded, so a failure leaves none of these
  // records in the indexes.
  database.RegisterItems(std::move(records));
  return table;
}

Table<WeaponData>* GenerateWeaponData(Database& database, const ScalingTable& weaponScaling,
                                      const Table<WeaponDataControl>& weaponDataControl) {
  return GenerateRows<WeaponData>(database, weaponScaling, weaponDataControl);
}

Table<GearData>* GenerateGearData(Database& database, const ScalingTable& gearScaling,
                                  const Table<GearDataControl>& gearDataControl) {
  return GenerateRows<GearData>(database, gearScaling, gearDataControl);
}

}  // namespace Game
