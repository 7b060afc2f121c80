#pragma once

#include "engine/json/converter.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/values/resource_list.h"
#include "game/data/values/typed_collections.h"

namespace Game {

// The cell formats that name records of other tables.

// A resource's identifier, once the resources are loaded; an unknown one is no resource.
class StringToResourceConverter : public Engine::ConverterFor<ResourceData*> {
 public:
  bool Accepts(const Engine::Type& type) const override;

 private:
  Reading Read(const Engine::Json& token, ResourceData*& target, Engine::Serializer&) override;
};

// "Wood:5,Stone:3"
class StringToResourceListConverter : public Engine::ConverterFor<ResourceList> {
  Reading Read(const Engine::Json& token, ResourceList& target, Engine::Serializer&) override;
};

// An item's identifier.
class StringToLootableItemConverter : public Engine::ConverterFor<ILootableItem*> {
  Reading Read(const Engine::Json& token, ILootableItem*& target, Engine::Serializer&) override;
};

// A category's identifier; every one that is named exists from then on.
class StringToCategoryConverter : public Engine::ConverterFor<CategoryData*> {
  Reading Read(const Engine::Json& token, CategoryData*& target, Engine::Serializer&) override;
};

// "Tools:2,Weapons:1"
class StringToCategoryListConverter : public Engine::ConverterFor<CategoryList> {
  Reading Read(const Engine::Json& token, CategoryList& target, Engine::Serializer&) override;
};

// "Tools,Weapons"
class StringToListCategoryConverter : public Engine::ConverterFor<ListCategory> {
  Reading Read(const Engine::Json& token, ListCategory& target, Engine::Serializer&) override;
};

}  // namespace Game
