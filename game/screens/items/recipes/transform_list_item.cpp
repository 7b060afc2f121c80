/*
 * Fills a list card from a resource, a building, a recipe or a craftable record, and ends in one
 * of two looks: open, with an optional mark of affordability, or locked, with a reason. The
 * building and recipe overloads keep a plain pointer to their record, which the CanAfford methods
 * read. It must be stored before they are asked, and the record must live as long as the card may
 * use it.
 */
#include "game/screens/items/recipes/transform_list_item.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/log/slog.h"
#include "game/data/records/buildings/building_item_data.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/ui/hub/building_texts.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

static bool IsNewToPlayer(const std::string& id) {
  return std::ranges::count(Profile().Crafting.NewCraftingItemsIDs, id) > 0;
}

// With 2 built of 2 allowed, the text names the headquarters level that allows more. With 0 built
// and 0 allowed the count also equals the limit, but the test for 0 leads to the level that first
// unlocks the building.
static std::string WhyItCannotBeBuilt(const BuildingItemData& item) {
  const bool hasEnough = item.CurrentCount() != 0 && item.CurrentCount() >= item.LimitForLevel();
  return hasEnough ? TextAboutHeadquarters("UI_Txt_LimitReachedLevelUp", item.NextLevel())
                   : TextAboutHeadquarters("UI_Txt_UpgradeBuildingToLvlShort", item.Building()->HQLevel());
}

void TransformListItem::SetData(const ResourceData& resource, std::string note) {
  titleTxt->SetText(resource.Name());
  // Must come before the move on the next line, or the test would read an emptied note.
  LevelLabel->SetEnabled(!note.empty());
  LevelLabel->SetText(std::move(note));
  ImageUtil::Show(itemIcon, resource.Image());
  ShowOpen(std::nullopt, /*isNew=*/false);
}

void TransformListItem::SetData(const BuildingItemData& buildingItem, bool isDisplay) {
  building_ = buildingItem.Building();
  // A limit of 0 is not a limit reached, or 0 built of 0 would pass; 3 of 3 does.
  LimitReach = buildingItem.LimitForLevel() > 0 && buildingItem.CurrentCount() >= buildingItem.LimitForLevel();
  NextLevel = buildingItem.NextLevel();
  SLog::Verbose(
      LogCat::Inventory,
      "SetData(): Setting {0} with curCount of {1} and limitCount of {2}. IsBuilding: {3} and next level is {4}",
      buildingItem.ID(), buildingItem.CurrentCount(), buildingItem.LimitForLevel(), buildingItem.IsBuildable(),
      NextLevel);

  titleTxt->SetText(building_->Name());
  LevelLabel->SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", building_->Level()));
  LevelLabel->SetEnabled(isDisplay || buildingItem.IsBuildable());
  ImageUtil::Show(itemIcon, building_->Image());
  // Leaves before the lock and the cost are looked at, so even a building that cannot be built
  // appears open.
  if (isDisplay) return ShowOpen(std::nullopt, /*isNew=*/false);
  if (!buildingItem.IsBuildable()) return ShowLocked(WhyItCannotBeBuilt(buildingItem));
  ShowOpen(CanAffordBuilding(), IsNewToPlayer(building_->ID()));
}

void TransformListItem::SetData(const TransformationData& recipe, int buildingLevel) {
  transformData_ = &recipe;
  if (buildingLevel < recipe.BuildingLevel()) {
    ShowLocked(LocalizationManager::LocalizeWithVar("UI_Txt_UpgradeBuildingToLevel", recipe.BuildingLevel()));
    // ShowLocked has just cleared the mark through ShowOpen, so it is set again afterwards. A
    // locked recipe can thus still be marked new.
    SetIsNew(IsNewToPlayer(recipe.ID()));
  } else {
    ShowOpen(CanAffordTransform(), IsNewToPlayer(recipe.ID()));
  }
  LevelLabel->SetEnabled(false);
  // Guards the read of begin() below, which needs at least one entry. Of several products only the
  // first is shown.
  if (recipe.Output().empty()) return;
  const auto& [product, quantity] = *recipe.Output().begin();
  titleTxt->SetText(product->Name());
  QuantitiyTxt->SetText(Engine::ToText(quantity));
  ImageUtil::Show(itemIcon, product->Image());
}

void TransformListItem::SetData(const CraftableItemData& record, std::string lockedBecause) {
  titleTxt->SetText(record.Name());
  LevelLabel->SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", record.Level()));
  LevelLabel->SetEnabled(lockedBecause.empty());
  ImageUtil::Show(itemIcon, record.Image());
  lockedBecause.empty() ? ShowOpen(OwnsAllOf(record.Recipe()), /*isNew=*/false) : ShowLocked(std::move(lockedBecause));
}

// Without a stored building nothing is missing, so the answer is true.
bool TransformListItem::CanAffordBuilding() const {
  return !building_ || OwnsAllOf(building_->Recipe());
}

bool TransformListItem::CanAffordTransform() const {
  return !transformData_ || OwnsAllOf(transformData_->Recipe());
}

void TransformListItem::ShowOpen(std::optional<bool> isAffordable, bool isNew) {
  Bg->OverrideSprite = BgNormal;
  ShowPart(lockedContainer, false);
  // Three cases: true lights the one icon, false the other, and no value equals neither, so both
  // go dark.
  EnabledIco->SetActive(isAffordable == true);
  WarningIco->SetActive(isAffordable == false);
  SetIsNew(isNew);
}

void TransformListItem::ShowLocked(std::string reason) {
  // Starting from the open look clears the icons and the new mark. It has to run first, as it also
  // restores the normal background and hides the lock that the next lines set.
  ShowOpen(std::nullopt, /*isNew=*/false);
  Bg->OverrideSprite = BgLocked;
  ShowPart(lockedContainer, true);
  WritePart(unlockLabel, std::move(reason));
}

void TransformListItem::SetIsSelected(bool selected) {
  isSelected_ = selected;
  selectedBorder->SetEnabled(selected);
  // Sound and animation follow every call with true, even if the card was already selected.
  if (selected) CelebrateSelection(Object(), selectedItemSound);
}

void TransformListItem::SetIsNew(bool isNew) {
  isNew_ = isNew;
  ShowPart(newLabel, isNew);
}

void CelebrateSelection(Engine::GameObject& row, const std::string& sound) {
  PlaySound(sound, row);
  // A row without an animator still plays its sound.
  if (auto* animator = row.Get<Engine::Animator>()) animator->Play("ListItemSelect");
}

}  // namespace Game
