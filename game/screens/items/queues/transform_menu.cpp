/*
 * Shows the recipes of a building that turns resources into others, and starts the chosen one.
 * RefreshMenu reduces recipes that differ in amount and level to one, fills the cards and selects
 * one at the end of the frame; selecting a card sets up the info panel. The panel asks the
 * building to validate the recipe, both to draw its button and again on a click. A successful
 * start refreshes the menu, which selects the same index again while it still fits.
 */
#include "game/screens/items/queues/transform_menu.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/profile/buildings/building_visuals.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/screens/items/recipes/transform_list_item.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

static bool MakesTheSame(const TransformationData& one, const TransformationData& other) {
  // Compares the products in order and ignores amounts, so 2 of something matches 5 of it.
  const auto products = [](const TransformationData& recipe) { return recipe.Output() | std::views::keys; };
  return std::ranges::equal(products(one), products(other));
}

// A higher level may make more of the same, and faster. Of such recipes the best that is unlocked stands for all; else
// the next.
static std::vector<const TransformationData*> RecipesWorthListing(const HomebaseItemInstance& building) {
  std::vector<const TransformationData*> recipes;
  for (const TransformationData* recipe : MetaData().Recipes.GetTransformationData(&building)) {
    const auto twin = std::ranges::find_if(recipes, [recipe](const TransformationData* listed) {
      return listed->Recipe() == recipe->Recipe() && MakesTheSame(*listed, *recipe);
    });
    if (twin == recipes.end()) {
      recipes.push_back(recipe);
      continue;
    }
    // With building level 3 and twins of levels 1, 3 and 5, level 3 replaces 1, then 5 is too high
    // and 3 stays. With levels 4 and 6 neither is unlocked, so 4 stands. The order in which they
    // come does not change this.
    const auto [lower, higher] = std::ranges::minmax({*twin, recipe}, {}, &TransformationData::BuildingLevel);
    *twin = higher->BuildingLevel() <= building.Level() ? higher : lower;
  }
  return recipes;
}

void TransformMenu::OnCreated() {
  QueueMenu::OnCreated();
  AvailableResourcesList->OnItemData.Subscribe<&TransformMenu::FillCard>(*this);
  AvailableResourcesList->OnItemSelect.Subscribe<&TransformMenu::SelectCard>(*this);
  AvailableResourcesList->OnItemDeselect.Subscribe(*this, [](const ListEventData& row) {
    if (row.Cell) row.Cell->Get<TransformListItem>()->SetIsSelected(false);
  });
}

bool TransformMenu::Serves(const HomebaseItemInstance& building) const {
  return dynamic_cast<const TransformBuildingInstance*>(&building);
}

void TransformMenu::OnFocusIn() {
  Menu::OnFocusIn();
  // The delayed refresh tests queue_ first; RefreshMenu itself dereferences Building() and must
  // not run without one.
  RefreshMenuAfter(0.05);
}

void TransformMenu::RefreshMenu() {
  // Set before SetTotalCount, as FillCard indexes into it.
  availableResourcesData_ = RecipesWorthListing(*Building());
  AvailableResourcesList->SetTotalCount(static_cast<int>(availableResourcesData_.size()));
  ShowPart(TransformInfoContainer, !availableResourcesData_.empty());
  // Falls back to the first card if the remembered index no longer fits, such as 4 with three
  // cards. With no cards at all, Select drops index 0.
  SelectSoon(*AvailableResourcesList, AvailableResourcesList->IsIndexOutOfRange(itemToSelect_) ? 0 : itemToSelect_);
  RefreshQueue();
  InventoryItemManager::CloseAnyContextMenu();
}

void TransformMenu::FillCard(const ListEventData& row) {
  auto& card = *row.Cell->Get<TransformListItem>();
  const TransformationData& recipe = *availableResourcesData_[static_cast<size_t>(row.ItemIndex)];
  card.Index = row.ItemIndex;
  card.SetIsSelected(row.ItemIndex == AvailableResourcesList->SelectedIndex());
  card.SetData(recipe, Building()->Level());
  row.Cell->Name = recipe.ID();
  auto* target = row.Cell->Get<ITutorialTarget>();
  // Locked recipes are not registered. The name is the first product's ID, the same one SelectCard
  // restricts the tutorial to.
  if (target && !recipe.Output().empty() && recipe.BuildingLevel() <= Building()->Level()) {
    target->RegisterForTutorial(recipe.Output().begin()->first->ID(), UIClickCallbackType::Predefined);
  }
}

void TransformMenu::SelectCard(const ListEventData& row) {
  itemToSelect_ = row.ItemIndex;
  row.Cell->Get<TransformListItem>()->SetIsSelected(true);
  const TransformationData& recipe = *availableResourcesData_[static_cast<size_t>(row.ItemIndex)];
  TransformInfoContainer->Setup(*this, recipe, std::static_pointer_cast<TransformBuildingInstance>(Building()));
  InventoryItemManager::CloseAnyContextMenu();
  if (!recipe.Output().empty()) RestrictTutorialTo(recipe.Output().begin()->first->ID());
}

void TransformInfoContainer::Setup(TransformMenu& menu, const TransformationData& recipe,
                                   std::shared_ptr<TransformBuildingInstance> building) {
  transformMenu_ = menu;
  building_ = std::move(building);
  // Compares addresses: a refresh that selects the same recipe does not replay the animation. The
  // pointer is kept, so the recipe must outlive the panel's use of it.
  const bool isAnother = std::exchange(transformationData_, &recipe) != &recipe;
  if (!recipe.Output().empty()) {
    const auto& [product, quantity] = *recipe.Output().begin();
    titleTxt->SetText(product->Name());
    QuantityTxt->SetText(LocalizationManager::Localize("UI_QuantitySymbol") + Engine::ToText(quantity));
    ImageUtil::Show(itemImage, product->Image());
  }
  RefreshButtonState();
  RefreshCost();
  if (myAnimator && isAnother) myAnimator->Play("CraftingRecipesIn");
}

void TransformInfoContainer::RefreshButtonState() {
  if (!transformationData_) return Transform.ShowState(false);
  const ResponseStatus status = building_->ValidateTransformItem(transformationData_);
  SLog::Verbose(LogCat::Inventory, "ResponseStatus:: {0}", status);
  // Two refusals are explained; others, NotEnoughResources among them, pass false with an empty
  // warning.
  std::string warning;
  if (status == ResponseStatus::QueueFull) warning = LocalizationManager::Localize("UI_Text_Queue_Full");
  if (status == ResponseStatus::BuildingLevelTooLow) {
    warning = LocalizationManager::LocalizeWithVar("UI_Txt_UpgradeToTransform", building_->Data()->Name(),
                                                   transformationData_->BuildingLevel());
  }
  Transform.ShowState(status == ResponseStatus::Success, std::move(warning));
}

void TransformInfoContainer::RefreshCost() {
  Transform.ShowCost(transformationData_->Recipe(), transformationData_->TransformationTime());
}

void TransformInfoContainer::TransformButton_OnClick() {
  if (transformationData_) MoreAsync::FireAndForgetTask(TryTransform());
}

Engine::Task<> TransformInfoContainer::TryTransform() {
  const auto building = building_;
  // Asked again because the queue or stock may have changed since the button was drawn.
  const ResponseStatus status = building->ValidateTransformItem(transformationData_);
  if (status == ResponseStatus::NotEnoughResources) {
    // The callback holds a reference it can test, since the panel may be gone when it is called;
    // it then starts over with a new validation.
    GlobalEventManager::NotEnoughResources(transformationData_->Recipe(), [panel = Engine::Ref(this)] {
      if (panel) panel->TransformButton_OnClick();
    });
  }
  if (status != ResponseStatus::Success || !co_await building->AttemptTransform(transformationData_)) co_return;
  transformMenu_->RefreshMenu();
  if (IBuildingVisuals* visuals = building->BuidlingObject()) visuals->StartBuildingInActionVFX();
}

}  // namespace Game
