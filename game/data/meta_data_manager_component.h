#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/data/database.h"
#include "game/data/enumerations/rarity.h"

namespace Engine {
class Value;
}

namespace Game {

class BuildingTables;
class CategoryDefinitionData;
class CharacterTables;
class DrawTables;
class EffectTables;
class EncounterTables;
class ItemTables;
class LootTables;
class PresentationTables;
class PriceTables;
class QuestTables;
class RecipeTables;
class ResourceTables;
class UsableItemData;
class WorldMapTables;

// Loads the static data over the first frames. Its parts answer every question that is asked about it: whoever uses one
// includes that part's header. Before IsInitialized only the tables that have been read can be asked for.
class MetaDataManagerComponent : public Engine::Component {
  struct Parts;
  const std::unique_ptr<Parts> parts_;
  const std::unique_ptr<LootTables> loot_;

 public:
  // tables/
  ItemTables& Items;  // weapons and gear
  ResourceTables& Resources;
  BuildingTables& Buildings;
  RecipeTables& Recipes;
  PriceTables& Prices;
  DrawTables& Draws;
  EffectTables& Effects;
  EncounterTables& Encounters;
  WorldMapTables& WorldMap;  // regions, factions, and those who live there
  CharacterTables& Characters;
  QuestTables& Quests;
  PresentationTables& Presentation;
  LootTables& Loot;  // game/items/loot/loot_tables.h

  MetaDataManagerComponent();
  ~MetaDataManagerComponent() override;

  bool IsInitialized = false;
  Engine::Event<> onReady;                 // once, when the load is complete
  std::vector<std::string> MissingTables;  // the load took them for empty
  bool _debugDataLogs = false;
  Game::Database Database;

  bool IsCategoryLoaded() const { return true; }  // categories are made as they are named, from the start on
  bool IsResourceLoaded() const;
  static void KeepDeviceAwake();

  // Categories
  CategoryDefinitionData* CategoryDefinitions = nullptr;  // their roles, see IsCategory
  std::vector<CategoryData*> categoryData;                // in the order in which they were made
  // The one of that identifier, made when it is first asked for. None for an empty identifier.
  CategoryData* GetCategory(std::string_view id);
  CategoryData* GetExistingCategory(std::string_view id) const;

  // Items of any kind, the enabled ones only
  UsableItemData* GetItemByID(const std::string& id) const;
  UsableItemData* GetItemData(const std::string& itemID) const { return GetItemByID(itemID); }

  // Of the items of a category and subcategory, the first one when it is a T; and the first T of a level and rarity.
  template <class T>
  T* GetAnyObject(CategoryData* category, CategoryData* subCategory) const {
    const std::vector<BaseItemData*>* items = Database.GetBaseItemData(category, subCategory);
    return items ? dynamic_cast<T*>(items->front()) : nullptr;
  }
  template <class T, class Test = bool (*)(const T&)>
  T* GetObjectAtLevel(
      CategoryData* category, CategoryData* subCategory, int level, Rarity rarity,
      Test isWanted = [](const T&) { return true; }) const {
    const std::vector<BaseItemData*>* items = Database.GetBaseItemData(category, subCategory);
    if (!items) return nullptr;
    for (BaseItemData* item : *items) {
      T* object = dynamic_cast<T*>(item);
      if (object && object->Level() == level && object->Rarity() == rarity && isWanted(*object)) return object;
    }
    return nullptr;
  }

  TableBase* FindTableInLibrary(const std::string& tableName) const { return Database.FindCachedTable(tableName); }

 private:
  void OnCreated() override;
  void OnStarted() override;
  Engine::Task<> LoadDatabaseAsync();
  bool DropDownloads();
  void Forget();  // all tables; categories stay

  std::unordered_map<std::string, std::unique_ptr<CategoryData>> categoryDataDictionary_;
};

// The data component of the game; none before there is one.
MetaDataManagerComponent* FindMetaData();
const MetaDataManagerComponent& MetaData();                          // for code that only runs once there is one
MetaDataManagerComponent* MetaDataIn(const Engine::Value& context);  // that a document is read with; may be none

}  // namespace Game
