#pragma once

#include "game/items/inventories/inventory.h"

namespace Game {

class MetaDataManagerComponent;
class StorageData;

// The inventory for one category of items, such as the weapons in the backpack.
class CategoryInventory : public Inventory {
 public:
  CategoryInventory() = default;                           // for one that is read from a document
  explicit CategoryInventory(CategoryData* category);      // that grows as it is filled
  explicit CategoryInventory(const StorageData& storage);  // as large as the player's data says
  CategoryInventory(CategoryData* category, int maximumCapacity, int defaultCapacity);

  const std::string& IDCategory() const { return idCategory_; }
  CategoryData* Category() const { return category_; }
  void OpenSlots(int capacity);  // up to so many, within its limit; it never loses any

  static void Describe(Engine::ClassDescription<CategoryInventory>& about);

 protected:
  void SetCategory(CategoryData* category);

 private:
  void FindCategory(const Engine::Value& context);

  std::string idCategory_;
  CategoryData* category_ = nullptr;
};

}  // namespace Game
