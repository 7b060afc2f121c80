#include "game/screens/buildings/building_recipes.h"

#include "game/data/available_items.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/presentation/animation/animator_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/screens/items/recipes/transform_list_item.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/items/slots.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

std::vector<WeaponData*> ToolsOfLevels(const LevelFilter& isAsked) {
  std::vector<WeaponData*> tools;
  for (const WeaponItemData& entry : GetAvailableTools()) {
    if (isAsked(entry.Weapon()->HQLevel())) tools.push_back(entry.Weapon());
  }
  return tools;
}

BuildingRows BuildingsOfLevels(const LevelFilter& isAsked) {
  BuildingRows rows = AvailableBuildings(BuildingKind::Furnishing);
  std::erase_if(rows, [&](const BuildingItemData& row) { return !isAsked(row.Building()->HQLevel()); });
  return rows;
}

std::vector<ResourceData*> ProductsOfLevels(const HomebaseItemInstance& building, const LevelFilter& isAsked) {
  std::vector<ResourceData*> products;
  for (const TransformationData* recipe : MetaData().GetTransformationData(&building)) {
    if (!recipe->Output().empty() && isAsked(recipe->BuildingLevel())) {
      products.push_back(recipe->Output().begin()->first);
    }
  }
  return products;
}

void RevealBlock(Engine::GameObject& block, AnimatorManager* animManager) {
  animManager ? animManager->AddHiddenObjects(block) : block.SetActive(true);
}

void BuildingRecipes::OnCreated() {
  RecipeList->OnItemSelect.Subscribe(*this,
                                     [](auto& tool) { tool.Cell->template Get<DisplaySlot>()->SetIsSelected(true); });
  RecipeList->OnItemDeselect.Subscribe(
      *this, [](auto& tool) { tool.Cell->template Get<DisplaySlot>()->SetIsSelected(false); });
}

void BuildingRecipes::Setup(const std::vector<WeaponData*>& tools, AnimatorManager* animManager) {
  Show(*RecipeList, tools.size(), animManager);
  for (int index = 0; WeaponData * tool : tools) {
    auto& slot = *RecipeList->GetItemByDataIndex(index)->Get<DisplaySlot>();
    slot.Index = index++;
    slot.SetItemIsDisplayed(true);
    slot.Item->SetupData(static_cast<IInventoryItem&>(*tool));
    slot.SetIsSelected(false);
  }
}

void BuildingRecipes::Setup(const std::vector<ResourceData*>& products, AnimatorManager* animManager) {
  Show(*LongRecipeList, products.size(), animManager);
  for (int index = 0; const ResourceData* product : products) {
    LongRecipeList->GetItemByDataIndex(index++)->Get<TransformListItem>()->SetData(*product);
  }
}

void BuildingRecipes::Setup(const BuildingRows& buildings, AnimatorManager* animManager) {
  Show(*LongRecipeList, buildings.size(), animManager);
  for (int index = 0; const BuildingItemData& building : buildings) {
    LongRecipeList->GetItemByDataIndex(index++)->Get<TransformListItem>()->SetData(building, /*isDisplay=*/true);
  }
}

void BuildingRecipes::Show(ListBase& list, size_t count, AnimatorManager* animManager) {
  Object().SetActive(false);
  for (const auto& each : {RecipeList, LongRecipeList}) ShowPart(each, each == &list);
  list.SetTotalCount(static_cast<int>(count));
  hasData_ = count > 0;
  if (hasData_) RevealBlock(Object(), animManager);
}

}  // namespace Game
