#pragma once

#include "engine/json/converter.h"
#include "game/data/records/category_data.h"
#include "game/data/records/resource_data.h"
#include "game/data/values/resource_list.h"
#include "game/data/values/typed_collections.h"

namespace Game {

class MetaDataManagerComponent;

// The cell formats that name records of other tables. They find them through the data component that is alive when the
// converter is made.

// A resource's identifier, once the resources are loaded; an unknown one is no resource.
class StringToResourceConverter : public Engine::ConverterFor<ResourceData*> {
 public:
  StringToResourceConverter();
  bool Accepts(const Engine::Type& type) const override;

 private:
  Reading Read(const Engine::Json& token, ResourceData*& target, Engine::Serializer&) override;
  MetaDataManagerComponent* metaData_;
};

// "Wood:5,Stone:3"
class StringToResourceListConverter : public Engine::ConverterFor<ResourceList> {
  Reading Read(const Engine::Json& token, ResourceList& target, Engine::Serializer&) override;
};

// An item's identifier.
class StringToLootableItemConverter : public Engine::ConverterFor<ILootableItem*> {
 public:
  StringToLootableItemConverter();

 private:
  Reading Read(const Engine::Json& token, ILootableItem*& target, Engine::Serializer&) override;
  MetaDataManagerComponent* metaData_;
};

// A category's identifier; every one that is named exists from then on.
class StringToCategoryConverter : public Engine::ConverterFor<CategoryData*> {
 public:
  StringToCategoryConverter();

 private:
  Reading Read(const Engine::Json& token, CategoryData*& target, Engine::Serializer&) override;
  MetaDataManagerComponent* metaData_;
};

// "Tools:2,Weapons:1"
class StringToCategoryListConverter : public Engine::ConverterFor<CategoryList> {
 public:
  StringToCategoryListConverter();

 private:
  Reading Read(const Engine::Json& token, CategoryList& target, Engine::Serializer&) override;
  MetaDataManagerComponent* metaData_;
};

// "Tools,Weapons"
class StringToListCategoryConverter : public Engine::ConverterFor<ListCategory> {
 public:
  StringToListCategoryConverter();

 private:
  Reading Read(const Engine::Json& token, ListCategory& target, Engine::Serializer&) override;
  MetaDataManagerComponent* metaData_;
};

}  // namespace Game
