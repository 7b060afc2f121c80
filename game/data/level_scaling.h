#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/reflect/described.h"
#include "game/data/enumerations/rarity.h"

namespace Game {

class Database;
class GearData;
class GearDataControl;
class WeaponData;
class WeaponDataControl;
template <class T>
class Table;

// A row of a scaling table: by how much the values of an item grow with that level, for each rarity.
struct ScalingRawData {
  int Level = 0;
  float Common = 0;
  float Uncommon = 0;
  float Rare = 0;
  float Epic = 0;
  float Legendary = 0;

  static void Describe(Engine::ClassDescription<ScalingRawData>& about);
};

// The factors of each rarity, at the index of the level.
using ScalingTable = std::map<Rarity, std::vector<float>>;
ScalingTable LoadScalingTable(Database& database, const std::string& tableName);

// One row for each level of each control row.
Table<WeaponData>* GenerateWeaponData(Database& database, const ScalingTable& weaponScaling,
                                      const Table<WeaponDataControl>& weaponDataControl);
Table<GearData>* GenerateGearData(Database& database, const ScalingTable& gearScaling,
                                  const Table<GearDataControl>& gearDataControl);

}  // namespace Game
