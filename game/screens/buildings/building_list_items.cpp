/*
 * Picks out the available buildings of one kind and draws them as rows for the two building lists.
 * Both SetData methods go through BuildingRow::Show, which stores the building and its limit
 * state, and then add the looks of their own list. SetData has to come before a selection, since
 * SetIsSelected reads the stored building, the mark for new ones and, in the long row, whether it
 * can be built.
 */
#include "game/screens/buildings/building_list_items.h"

#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/sequences/more_sequences.h"
#include "game/data/available_items.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/screens/items/recipes/transform_list_item.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/hub/building_texts.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

BuildingRows AvailableBuildings(BuildingKind kind) {
  BuildingRows rows;
  for (const BuildingItemData& row : GetAvailableRecipes()) {
    if (KindOf(row.Building()) == kind) rows.push_back(row);
  }
  return rows;
}

int IndexOfTrade(const BuildingRows& rows, std::string_view subCategory) {
  return MoreSequences::FindIndex(rows,
                                  [=](const auto& row) { return SubCategoryName(*row.Building()) == subCategory; });
}

// A limit of 0 or less counts as no limit here. With a limit of 2, a count of 1 gives false and a
// count of 2 gives true.
bool HasReachedLimit(const BuildingItemData& row) {
  return row.LimitForLevel() > 0 && row.CurrentCount() >= row.LimitForLevel();
}

void BuildingRow::Show(const BuildingItemData& row, bool isDisplay, std::string tooEarlyText) {
  building_ = row.Building();
  LimitReach = HasReachedLimit(row);
  NextLevel = row.NextLevel();
  WritePart(titleTxt, building_->Name());
  ImageUtil::Show(icon, building_->Image());
  SetIsNew(!isDisplay && row.IsBuildable() &&
           std::ranges::count(Profile().Crafting.NewCraftingItemsIDs, building_->ID()) > 0);

  ShowPart(lockedContainer, !isDisplay && !row.IsBuildable());
  // With none standing this is false even if the limit is 0, so the row shows tooEarlyText. With 2
  // of 2 it names the headquarters level in NextLevel instead.
  const bool hasEnough = row.CurrentCount() != 0 && row.CurrentCount() >= row.LimitForLevel();
  WritePart(unlockLabel,
            hasEnough ? TextAboutHeadquarters("UI_Txt_LimitReachedLevelUp", NextLevel) : std::move(tooEarlyText));
  if (auto* target = Object().Get<TutorialObjectComponent>()) {
    target->RegisterForTutorial(SubCategoryName(*building_), UIClickCallbackType::SubCategory);
  }
}

void BuildingRow::SetIsNew(bool isNew) {
  isNew_ = isNew;
  ShowPart(newLabel, isNew);
}

void BuildingRow::SetIsSelected(bool selected) {
  isSelected_ = selected;
  ShowPart(selectedBorder, selected);
  if (!selected) return;
  CelebrateSelection(Object(), selectedItemSound);
  if (!isNew_) return;
  // The mark goes away without waiting for this task. Clearing it also keeps a second selection
  // from starting the task again.
  MoreAsync::FireAndForgetTask(
      Profile().Crafting.ConfirmNewCraftItemSeenTask(Profile().CancellationToken(), building_->ID()));
  SetIsNew(false);
}

void BuildingListItem::SetData(const BuildingItemData& row) {
  Show(row, /*isDisplay=*/false, TextAboutHeadquarters("UI_Txt_UpgradeBuildingToLvlShort", row.Building()->HQLevel()));
  icon->Color.a = row.IsBuildable() ? 1 : 0.5f;
  ShowPart(baseBorder, row.IsBuildable());
}

void BuildingListItemLong::SetData(const BuildingItemData& row, bool isDisplay) {
  Show(row, isDisplay, LocalizationManager::LocalizeWithVar("UI_Txt_EventUnlockAt", row.Building()->HQLevel()));
  // Kept for SetIsSelected, which picks the title's background by it while the row is not
  // selected.
  isBuildable_ = row.IsBuildable();
  const bool isOffered = !isDisplay && row.IsBuildable();
  // On display the normal background is used even for a building that can't be built, and both
  // icons stay hidden.
  Bg->Sprite = isDisplay || isOffered ? BgNormal : BgLocked;
  ShowPart(EnabledIco, isOffered && CanAffordBuilding());
  ShowPart(WarningIco, isOffered && !CanAffordBuilding());
}

// A row without a building counts as affordable, so this can be asked before SetData.
bool BuildingListItemLong::CanAffordBuilding() const {
  return !building_ || OwnsAllOf(building_->Recipe());
}

void BuildingListItemLong::SetIsSelected(bool selected) {
  BuildingRow::SetIsSelected(selected);
  TintPart(titleTxt, selected ? selectedTitleTxtColor : normalTitleTxtColor);
  const Engine::Color unselected = isBuildable_ ? BuildableTitleBgColor : UnbuildableTitleBgColor;
  TintPart(TitleBg, selected ? selectedTitleBgColor : unselected);
}

}  // namespace Game
