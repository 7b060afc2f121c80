/*
 * Gathers what a building makes available at the levels a filter accepts, and shows the result in
 * one of two lists. The free functions build plain vectors of tools, buildings, products or gains;
 * a Setup overload then takes such a vector, has Show size the list, and fills its cells by index.
 * The Setup overloads share one object and hasData_, so a later call replaces what an earlier one
 * showed. With an AnimatorManager the block is handed to it instead of being switched on at once.
 */
#include "game/screens/buildings/building_recipes.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/data/available_items.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/presentation/animation/animator_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/screens/items/recipes/transform_list_item.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/items/slots.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

std::vector<WeaponData*> ToolsOfLevels(const LevelFilter& isAsked) {
  std::vector<WeaponData*> tools;
  for (const WeaponItemData& entry : GetAvailableTools()) {
    if (isAsked(entry.Weapon()->HQLevel())) tools.push_back(entry.Weapon());
  }
  return tools;
}

// The level asked about is that of the headquarters which the building needs, not the building's
// own. Order stays that of AvailableBuildings.
BuildingRows BuildingsOfLevels(const LevelFilter& isAsked) {
  BuildingRows rows = AvailableBuildings(BuildingKind::Furnishing);
  std::erase_if(rows, [&](const BuildingItemData& row) { return !isAsked(row.Building()->HQLevel()); });
  return rows;
}

static std::vector<const TransformationData*> RecipesOfLevels(const HomebaseItemInstance& building,
                                                              const LevelFilter& isAsked) {
  std::vector<const TransformationData*> recipes;
  for (const TransformationData* recipe : MetaData().Recipes.GetTransformationData(&building)) {
    // Recipes without output are dropped here. ProductOf and ChangeBetween rely on that, since
    // they read the first output without a check.
    if (!recipe->Output().empty() && isAsked(recipe->BuildingLevel())) recipes.push_back(recipe);
  }
  return recipes;
}

static ResourceData* ProductOf(const TransformationData* recipe) {
  return recipe->Output().begin()->first;
}

std::vector<ResourceData*> ProductsOfLevels(const HomebaseItemInstance& building, const LevelFilter& isAsked) {
  std::vector<ResourceData*> products;
  for (const TransformationData* recipe : RecipesOfLevels(building, isAsked)) {
    // Several levels may make the same product; it is listed once, at the place where it first
    // came up.
    if (std::ranges::count(products, ProductOf(recipe)) == 0) products.push_back(ProductOf(recipe));
  }
  return products;
}

// Names improvements alone: a larger amount, a shorter time, or both joined by a comma. If the
// amount stays at 2 and the time falls, just the time is given. If neither gets better the text is
// empty, which GainsOfLevels takes as no gain.
static std::string ChangeBetween(const TransformationData& now, const TransformationData& next) {
  std::vector<std::string> changes;
  const int amount = now.Output().begin()->second, nextAmount = next.Output().begin()->second;
  if (nextAmount > amount) changes.push_back(Engine::Format("{0} → {1}", amount, nextAmount));
  if (next.TransformationTime() < now.TransformationTime()) {
    changes.push_back(Engine::Format("{0} → {1}", StringUtilities::GetShortCountdown(now.TransformationTime()),
                                     StringUtilities::GetShortCountdown(next.TransformationTime())));
  }
  return Engine::Join(changes, ", ");
}

// Compares each recipe of the levels asked for with what the building makes now. With the building
// at level 2 and the same product at levels 1, 2 and 3, asking for level 3 compares it with level
// 2. Products are not merged here: if the filter accepts levels 3 and 4, both are measured against
// level 2 and may give two entries.
std::vector<ProductGain> GainsOfLevels(const HomebaseItemInstance& building, const LevelFilter& isAsked) {
  const auto reached = RecipesOfLevels(
      building, [&](int level) { return level <= building.Data()->Level(); });  // the fastest comes last
  std::vector<ProductGain> gains;
  for (const TransformationData* recipe : RecipesOfLevels(building, isAsked)) {
    // Searched from the back to find the latest reached recipe for the product. This depends on
    // the table listing a building's recipes from lower to higher levels.
    const auto present = std::ranges::find(reached.rbegin(), reached.rend(), ProductOf(recipe),
                                           [](auto* each) { return ProductOf(each); });
    // An empty change stands for a new product, so a known product without improvement must be
    // left out below and not added with an empty text.
    if (present == reached.rend()) {
      gains.push_back({ProductOf(recipe), ""});
    } else if (std::string change = ChangeBetween(**present, *recipe); !change.empty()) {
      gains.push_back({ProductOf(recipe), std::move(change)});
    }
  }
  return gains;
}

void RevealBlock(Engine::GameObject& block, AnimatorManager* animManager) {
  animManager ? animManager->AddHiddenObjects(block) : block.SetActive(true);
}

// Selection marks are wired for the tool cells alone; the rows of LongRecipeList get no such
// handlers.
void BuildingRecipes::OnCreated() {
  RecipeList->OnItemSelect.Subscribe(*this,
                                     [](auto& tool) { tool.Cell->template Get<DisplaySlot>()->SetIsSelected(true); });
  RecipeList->OnItemDeselect.Subscribe(
      *this, [](auto& tool) { tool.Cell->template Get<DisplaySlot>()->SetIsSelected(false); });
}

void BuildingRecipes::Setup(const std::vector<WeaponData*>& tools, AnimatorManager* animManager) {
  // Has to come first: it sets the list's count, and the cells fetched below are looked up by
  // index within that count.
  Show(*RecipeList, tools.size(), animManager);
  for (int index = 0; WeaponData * tool : tools) {
    auto& slot = *RecipeList->GetItemByDataIndex(index)->Get<DisplaySlot>();
    slot.Index = index++;
    slot.SetItemIsDisplayed(true);
    slot.Item->SetupData(static_cast<IInventoryItem&>(*tool));
    // Clears a mark that the cell may still have from an earlier filling.
    slot.SetIsSelected(false);
  }
}

void BuildingRecipes::Setup(const std::vector<ResourceData*>& products, AnimatorManager* animManager) {
  Show(*LongRecipeList, products.size(), animManager);
  for (int index = 0; const ResourceData* product : products) {
    LongRecipeList->GetItemByDataIndex(index++)->Get<TransformListItem>()->SetData(*product);
  }
}

void BuildingRecipes::Setup(const std::vector<ProductGain>& gains, AnimatorManager* animManager) {
  Show(*LongRecipeList, gains.size(), animManager);
  for (int index = 0; const ProductGain& gain : gains) {
    LongRecipeList->GetItemByDataIndex(index++)->Get<TransformListItem>()->SetData(*gain.Product, gain.Change);
  }
}

void BuildingRecipes::Setup(const BuildingRows& buildings, AnimatorManager* animManager) {
  Show(*LongRecipeList, buildings.size(), animManager);
  for (int index = 0; const BuildingItemData& building : buildings) {
    // As display rows these show no lock, no mark for new ones and no icons about the cost.
    LongRecipeList->GetItemByDataIndex(index++)->Get<TransformListItem>()->SetData(building, /*isDisplay=*/true);
  }
}

void BuildingRecipes::Show(ListBase& list, size_t count, AnimatorManager* animManager) {
  // Hidden first, so that an empty list leaves the block hidden and a manager gets to reveal it in
  // its own time. Callers can ask HasData afterwards.
  Object().SetActive(false);
  for (const auto& each : {RecipeList, LongRecipeList}) ShowPart(each, each == &list);
  list.SetTotalCount(static_cast<int>(count));
  hasData_ = count > 0;
  if (hasData_) RevealBlock(Object(), animManager);
}

}  // namespace Game
