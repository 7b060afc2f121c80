// Getting what something costs: from the workshops, the producers and the wild. What one of them lacks comes first.
#include "game/tutorial/guide/ways_to_pay.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/guide/ways_at_home.h"
#include "game/tutorial/tutorial_manager.h"

namespace Game::Ways {
namespace {

const TransformationData* RecipeFor(ResourceData* product) {
  for (const TransformationData* recipe : MetaData().Recipes.GetTransformationData(nullptr)) {
    if (recipe->Output().Contains(product)) return recipe;
  }
  return nullptr;
}

// With what his workshops make the rest of.
ResourceList RawMaterialsFor(const ResourceList& cost) {
  ResourceList raw;
  for (const auto& [resource, quantity] : cost) {
    const TransformationData* recipe = RecipeFor(resource);
    if (!recipe || !Profile().Homebase.GetFirstFacilityOfSubCategory(recipe->SubCategory())) {
      raw.AddResource(resource, quantity);
      continue;
    }
    const int lacking = Profile().Resources.GetAmountOfMissingResource(resource, quantity);
    const int perLoad = std::max(1, recipe->Output().Quantity(resource));
    for (int made = 0; made < lacking; made += perLoad) raw.AddResources(recipe->Recipe());
  }
  return raw;
}

std::string NeedOf(const ResourceData& resource, const std::string& purpose) {
  return LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_StillNeed", resource.Name(), purpose);
}

// Each level of the hall has its part of the story, which comes before the next level.
const QuestInstance* QuestBeforeUpgradeOf(const Building& building) {
  if (building->SubCategory() != CategoryRoles().HQ()) return nullptr;
  for (const QuestData* row : MetaData().Quests.GetGrimoireQuestData(building->Level())) {
    const QuestInstance* quest = OwnQuest(row->ID());
    if (quest && !quest->IsCompleted()) return quest;
  }
  return nullptr;
}

Waypoint ToTransform(const Building& workshop, const TransformationData& recipe, ResourceData* output) {
  if (IsASite(workshop)) return ToReveal(workshop);
  if (IsAtWork(workshop)) return ToCollectFrom(workshop);
  if (workshop->Level() < recipe.BuildingLevel()) return ToUpgrade(workshop);
  if (!Profile().Resources.HasEnoughResources(recipe.Recipe())) return ToPay(recipe.Recipe(), output->Name());
  const std::string button = "TransformMenu_" + IDOf(workshop->SubCategory()) + "_TransformButton";
  return ToRowAndButton(output->ID(), output->ID(), button)
      .Or(Waypoint::AtControl(button))
      .Or(ToPanelOf(workshop, BuildingOptions::GoInButton));
}

// What tools are made of can also be gathered by hand, as long as he can't pay for them.
Waypoint ToReplaceTools(ResourceData* resource) {
  if (!Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Workbench())) return {};
  for (CategoryData* kind : {CategoryRoles().Axe(), CategoryRoles().Pickaxe()}) {
    const auto owned = Profile().Inventories.GetBackpackTools()->GetAllItemFromSubCategory(kind);
    const UsableItemData* tool = FirstItemOf(kind);
    if (!tool || !std::ranges::all_of(owned, &UsableItemInstance::IsBroken)) continue;
    if (Profile().Resources.HasEnoughResources(tool->Recipe()) || !tool->Recipe().Contains(resource)) {
      return ToCraft(kind);
    }
  }
  return {};
}

// While there is nothing to collect, for one who has what the next level costs.
Waypoint ToEnlarge(const Building& building) {
  const auto* next = MetaData().Buildings.GetBuildingBySubCategory(building->SubCategory(), building->Level() + 1);
  const bool isOpen =
      next && next->HQLevel() <= PlayerFacts().HQLevel() && !Profile().Homebase.GetFirstBuildingInConstruction();
  return isOpen && Profile().Resources.HasEnoughResources(next->Recipe()) ? ToUpgrade(building) : Waypoint();
}

// What it produces is lost while the stores are full, and it is what adds to them.
Waypoint ToProduce(const Building& building, const ResourceData& resource) {
  if (IsASite(building)) return ToReveal(building);
  CategoryData* kind = resource.SubCategory();
  const bool isFull =
      Profile().Resources.GetCurrencyAmountBySubCategory(kind) >= PlayerFacts().GetStorageCapacity(kind);
  return isFull ? ToUpgrade(building) : ToCollectFrom(building).Or(ToEnlarge(building));
}

Building ProducerOf(ResourceData* resource) {
  return Engine::FirstOrNone(Profile().Homebase.Buildings, [resource](const Building& building) {
    return building->ProductionResourcesInstance() && building->Data() &&
           building->Data()->HourlyProductionResources().Contains(resource);
  });
}

}  // namespace

// In a level he gathers for all of it, or he would have to go out again for each load. Then he goes home, where he also
// waits for what is being made.
Waypoint ToPay(const ResourceList& cost, const std::string& purpose) {
  const Waypoint home = Home();
  Waypoint wait;
  for (const auto& [resource, missing] :
       Profile().Resources.GetMissingResources(IsInLevel() ? RawMaterialsFor(cost) : cost)) {
    const Waypoint way = ToGet(resource);
    if (way && !(IsInLevel() && way == home)) return way.Because(NeedOf(*resource, purpose));
    wait = wait.Or(way);
  }
  return home.Or(wait);
}

Waypoint ToBuild(const std::string& subCategoryID) {
  const HomebaseItemData* record = MetaData().Buildings.GetBuildingBySubCategory(subCategoryID, 1);
  if (!record) return {};
  if (!Profile().Resources.HasEnoughResources(record->Recipe())) return ToPay(record->Recipe(), record->Name());
  if (const Building site = Profile().Homebase.GetFirstBuildingInConstruction()) return ToReveal(site);
  return ToPlace(subCategoryID);
}

Waypoint ToUpgrade(const Building& building) {
  const auto* next = building
                         ? MetaData().Buildings.GetBuildingBySubCategory(building->SubCategory(), building->Level() + 1)
                         : nullptr;
  if (!next) return {};
  if (const QuestInstance* first = QuestBeforeUpgradeOf(building)) return ToObjectiveOf(*first);
  if (!Profile().Resources.HasEnoughResources(next->Recipe())) return ToPay(next->Recipe(), next->Name());
  if (const Building site = Profile().Homebase.GetFirstBuildingInConstruction()) return ToReveal(site);
  return Waypoint::AtControl("UpgradeMenu_" + IDOf(building->SubCategory()) + "_UpgradeButton")
      .Or(ToPanelOf(building, BuildingOptions::UpgradeButton));
}

Waypoint ToCraft(CategoryData* subCategory) {
  const UsableItemData* item = FirstItemOf(subCategory);
  if (!item) return {};
  if (!Profile().Resources.HasEnoughResources(item->Recipe())) return ToPay(item->Recipe(), item->Name());
  return ToCraftingOf(*subCategory);
}

// From a building that produces it or makes it out of others; else from the wild.
Waypoint ToGet(ResourceData* resource) {
  if (const Building producer = ProducerOf(resource)) return ToProduce(producer, *resource);
  if (const TransformationData* recipe = RecipeFor(resource)) {
    const Building workshop = Profile().Homebase.GetFirstFacilityOfSubCategory(recipe->SubCategory());
    return workshop ? ToTransform(workshop, *recipe, resource) : ToBuild(IDOf(recipe->SubCategory()));
  }
  const Waypoint toTools = ToReplaceTools(resource);
  if (!IsInLevel()) return toTools ? PreparedFor(toTools) : ToLevelWith({.Resource = resource});
  const Waypoint source = ToHarvest(resource);
  return source == OutOfLevel() ? toTools.Or(source) : source;
}

bool GrowsWild(ResourceData* resource) {
  return std::ranges::any_of(Profile().Map.Regions, [resource](const auto& land) {
    return land->State() == RegionState::unlocked && land->PotentialLoots().Contains(resource);
  });
}

// Not what lies only in lockers: he would look for it for ever.
bool CanBeHad(ResourceData* resource) {
  return ProducerOf(resource) || RecipeFor(resource) || GrowsWild(resource);
}

// While a place rests from the last visit, others of its land will do. Who can't grow the food for one looks for an
// easier one: he would have to go out for it too.
Waypoint ToEnter(const std::shared_ptr<EncounterInstance>& place) {
  if (!place || IsInLevel()) return PreparedFor(Into(place));
  if (!place->IsActive()) return ToLevelWith({.RegionID = place->RegionID});
  const ResourceList missing = Profile().Resources.GetMissingResources(place->GetExplorationCost());
  if (missing.empty()) return PreparedFor(Into(place), !IsNearby(*place));
  const bool canGrowIt =
      std::ranges::all_of(missing, [](const auto& part) { return ProducerOf(part.first) != nullptr; });
  return canGrowIt ? ToPay(place->GetExplorationCost(), place->Name()) : PreparedFor(ToLookFor({}));
}

// Where a land has no room for new places, he makes some by going to any of them.
Waypoint ToLevelWith(const LevelWish& wish) {
  if (const auto place = PlaceWith(wish)) return ToEnter(place);
  const Waypoint search = ToLookFor(wish);
  const auto other = search ? nullptr : PlaceWith({.RegionID = wish.RegionID});
  return other ? ToEnter(other) : PreparedFor(search);
}

}  // namespace Game::Ways
