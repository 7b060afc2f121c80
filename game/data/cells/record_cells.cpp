/*
 * Turns identifiers in table cells into pointers to records, or into lists built from them, mostly
 * by looking them up in the shared metadata while the cell is read. The converters for a single
 * record assign their target only after the lookup has succeeded, so an unknown identifier leaves
 * it as it was. The category converters are bound to their types here, while the others take
 * effect on a serialiser they are registered with.
 */
#include "game/data/cells/record_cells.h"

#include "engine/base/log.h"
#include "game/data/cells/cell_text.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"

namespace Game {

using Reading = Engine::Converter::Reading;

static const Engine::BoundConverter<CategoryData*, StringToCategoryConverter> category;
static const Engine::BoundConverter<CategoryList, StringToCategoryListConverter> categoryList;
static const Engine::BoundConverter<ListCategory, StringToListCategoryConverter> listCategory;

bool StringToResourceConverter::Accepts(const Engine::Type& type) const {
  // Until the resources are loaded this converter doesn't accept the type at all, so the answer
  // for one and the same type can change between two calls.
  return ConverterFor::Accepts(type) && MetaData().IsResourceLoaded();
}

Reading StringToResourceConverter::Read(const Engine::Json& token, ResourceData*& target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  ResourceData* resource = MetaData().Resources.GetResource(token.get_ref<const std::string&>());
  if (!resource) return Reading::NoValue;
  target = resource;
  return Reading::Converted;
}

Reading StringToResourceListConverter::Read(const Engine::Json& token, ResourceList& target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  target = ResourceList(token.get_ref<const std::string&>());
  return Reading::Converted;
}

Reading StringToLootableItemConverter::Read(const Engine::Json& token, ILootableItem*& target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  const std::string& id = token.get_ref<const std::string&>();
  auto* item = MetaData().Database.GetObjectAs<ILootableItem>(id);
  if (!item) {
    Engine::Log::Error("[LOOT] Cannot convert {0} to LootableItem", id);
    return Reading::NoValue;
  }
  target = item;
  return Reading::Converted;
}

Reading StringToCategoryConverter::Read(const Engine::Json& token, CategoryData*& target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  CategoryData* category = FindMetaData()->GetCategory(token.get_ref<const std::string&>());
  if (!category) return Reading::NoValue;
  target = category;
  return Reading::Converted;
}

Reading StringToCategoryListConverter::Read(const Engine::Json& token, CategoryList& target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  target.Clear();
  for (const std::string_view entry : Engine::Split(token.get_ref<const std::string&>(), ',')) {
    const std::vector<std::string_view> parts = Engine::Split(entry, ':');
    // Skips entries that aren't one name and one value: "Tools:2,,Weapons" keeps only Tools with
    // 2. A value that is there but is no number throws instead, by way of ReadCellNumber.
    if (parts.size() != 2 || parts[0].empty()) continue;
    target.Set(FindMetaData()->GetCategory(parts[0]), ReadCellNumber<int>(parts[1]));
  }
  return Reading::Converted;
}

Reading StringToListCategoryConverter::Read(const Engine::Json& token, ListCategory& target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  target.clear();
  for (const std::string_view id : Engine::Split(token.get_ref<const std::string&>(), ',')) {
    // Passes over empty pieces, such as the one between two commas; an identifier that comes twice
    // is added twice, since nothing compares the entries.
    if (!id.empty()) target.push_back(FindMetaData()->GetCategory(id));
  }
  return Reading::Converted;
}

}  // namespace Game
