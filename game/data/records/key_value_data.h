/*
 * Holds rows that carry little more than one value. A key-value row takes its identifier from its
 * key, while the resource and colour rows rely on the ID cell of OverridableData.
 */
#pragma once

#include <string>
#include <vector>

#include "game/data/records/overridable_data.h"

namespace Game {

class ResourceData;

// Rows that pair a name with a value. The name is the row's identifier too.
template <class T>
class KeyValuePairData : public OverridableData {
 public:
  const std::string& Key() const { return key_; }
  const T& Value() const { return value_; }
  // ID() asks for this while no identifier is set; an empty key leaves the row without one.
  std::string GeneratedID() const override { return key_; }

  static void Describe(Engine::ClassDescription<KeyValuePairData>& about);

 private:
  std::string key_;
  // The braces make numbers start at 0 and strings empty.
  T value_{};
};
using KeyValueFloatPairData = KeyValuePairData<float>;
using KeyValueIntPairData = KeyValuePairData<int>;
using KeyValueStringPairData = KeyValuePairData<std::string>;

class ResourceListData : public OverridableData {
 public:
  ResourceData* Resource() const { return resource_; }
  int Quantity() const { return quantity_; }

  static void Describe(Engine::ClassDescription<ResourceListData>& about);

 private:
  // Points at a resource row that this row does not own.
  ResourceData* resource_ = nullptr;
  int quantity_ = 0;
};

class ColorDataList : public OverridableData {
 public:
  const std::vector<float>& Color() const { return color_; }

  static void Describe(Engine::ClassDescription<ColorDataList>& about);

 private:
  std::vector<float> color_;
};

}  // namespace Game
