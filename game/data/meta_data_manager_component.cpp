/*
 * Builds the table parts behind the component's public references, empties them for a second load,
 * and owns the categories. The parts and the loot tables are each handed the component when they
 * are made. Categories live apart from the database and are added as they are named.
 */
#include "game/data/meta_data_manager_component.h"

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "engine/reflect/value.h"
#include "game/core/services.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/item_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/character_tables.h"
#include "game/data/tables/draw_tables.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/presentation_tables.h"
#include "game/data/tables/price_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

struct MetaDataManagerComponent::Parts {
  explicit Parts(MetaDataManagerComponent& all)
      : Items(all),
        Resources(all),
        Buildings(all),
        Recipes(all),
        Prices(all),
        Draws(all),
        Effects(all),
        Encounters(all),
        WorldMap(all),
        Characters(all),
        Quests(all),
        Presentation(all) {}

  ItemTables Items;
  ResourceTables Resources;
  BuildingTables Buildings;
  RecipeTables Recipes;
  PriceTables Prices;
  DrawTables Draws;
  EffectTables Effects;
  EncounterTables Encounters;
  WorldMapTables WorldMap;
  CharacterTables Characters;
  QuestTables Quests;
  PresentationTables Presentation;
};

// The references bind to what parts_ and loot_ own, which works because both are declared, and so
// built, before them. Database and the categories aren't constructed yet at that moment, so a
// part's constructor may keep the component but not use them.
MetaDataManagerComponent::MetaDataManagerComponent()
    : parts_(std::make_unique<Parts>(*this)),
      loot_(std::make_unique<LootTables>(*this)),
      Items(parts_->Items),
      Resources(parts_->Resources),
      Buildings(parts_->Buildings),
      Recipes(parts_->Recipes),
      Prices(parts_->Prices),
      Draws(parts_->Draws),
      Effects(parts_->Effects),
      Encounters(parts_->Encounters),
      WorldMap(parts_->WorldMap),
      Characters(parts_->Characters),
      Quests(parts_->Quests),
      Presentation(parts_->Presentation),
      Loot(*loot_) {}
// Stands here because the header only declares Parts and LootTables, and unique_ptr needs the
// whole type to delete it.
MetaDataManagerComponent::~MetaDataManagerComponent() = default;

bool MetaDataManagerComponent::IsResourceLoaded() const {
  return Resources.resourceData != nullptr;
}

UsableItemData* MetaDataManagerComponent::GetItemByID(const std::string& id) const {
  return Database.GetObjectAs<UsableItemData>(id);
}

// Assigns new parts into the old object instead of replacing the pointer, so Items, Resources and
// the other references stay valid. The parts let go of their tables first, and the database that
// the tables came from is reset last.
void MetaDataManagerComponent::Forget() {
  *parts_ = Parts(*this);
  CategoryDefinitions = nullptr;
  MissingTables.clear();
  Database.Reset();
}

CategoryData* MetaDataManagerComponent::GetCategory(std::string_view id) {
  if (id.empty()) return nullptr;
  if (_debugDataLogs) Engine::Log::Information("GetCategory: Checking category for {0}", id);
  if (CategoryData* existing = GetExistingCategory(id)) return existing;
  auto category = std::make_unique<CategoryData>();
  category->SetID(std::string(id));
  // The list keeps a plain pointer and the dictionary the ownership. Moving the unique_ptr leaves
  // the record where it is, so both name the same one.
  categoryData.push_back(category.get());
  return (categoryDataDictionary_[std::string(id)] = std::move(category)).get();
}

CategoryData* MetaDataManagerComponent::GetExistingCategory(std::string_view id) const {
  return Engine::ValueOrNone(categoryDataDictionary_, std::string(id));
}

MetaDataManagerComponent* FindMetaData() {
  return GlobalService<MetaDataManagerComponent>();
}

const MetaDataManagerComponent& MetaData() {
  return Existing(FindMetaData());
}

MetaDataManagerComponent* MetaDataIn(const Engine::Value& context) {
  MetaDataManagerComponent* const* metaData = context.As<MetaDataManagerComponent*>();
  return metaData ? *metaData : nullptr;
}

}  // namespace Game
