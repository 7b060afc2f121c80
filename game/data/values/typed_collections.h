#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ordered_map.h"

namespace Game {

class CategoryData;
class InventorySlotInstance;
class ObjectiveInstance;
class RequirementInstance;

using ListCategory = std::vector<CategoryData*>;
using CategoryList = Engine::OrderedMap<CategoryData*, int>;

// What the profile saves of quests and of the slot inventory.
using RequirementList = std::vector<std::shared_ptr<RequirementInstance>>;
using ObjectiveList = std::vector<std::shared_ptr<ObjectiveInstance>>;
using InventorySlotList = std::vector<std::shared_ptr<InventorySlotInstance>>;

// The text that a placeholder of an objective stands for: "{BuildingName}", "{ValueInt}".
using ObjectiveTextConverter = std::string (*)(const std::string& value, int valueInt);

// Values under names. Names are stored exactly; only HasKey ignores letter case.
template <class T>
class GenericValuedDataDico : public Engine::OrderedMap<std::string, T> {
 public:
  std::vector<std::string> List() const;  // the names
  bool HasKey(std::string_view key) const;
};

// Amounts under names, in a cell written as "Forest:3, Cave:1".
class NamedQuantityList : public GenericValuedDataDico<int> {
 public:
  NamedQuantityList() = default;
  explicit NamedQuantityList(std::string_view cell);

  void AddQuantity(const NamedQuantityList& other);
  void AddQuantity(const std::string& key, int quantity);
  void SubstractTag(const std::string& key, int quantity, bool removeIfNone);
};

template <class T>
struct MinMaxData {
  T Min{};
  T Max{};
  friend bool operator==(const MinMaxData&, const MinMaxData&) = default;
};

struct MinMaxIntData : MinMaxData<int> {
  static MinMaxIntData Parse(std::string_view text);  // "2_5", or "3" for both ends
  friend bool operator==(const MinMaxIntData&, const MinMaxIntData&) = default;
};

// Ranges under names, in a cell written as "Wolf:2_5,Bear:1".
class MinMaxIntList : public GenericValuedDataDico<MinMaxIntData> {
 public:
  MinMaxIntList() = default;
  explicit MinMaxIntList(std::string_view cell);
};

// Such ranges under keys, in a cell written as "Forest=Wolf:2_5||Bear:1,Cave=Bat:3". Entries of one key add up.
class EncounterPopulatingList : public GenericValuedDataDico<MinMaxIntList> {
 public:
  EncounterPopulatingList() = default;
  explicit EncounterPopulatingList(std::string_view cell);
};

}  // namespace Game
