/*
 * Lists either the weapons that can be built or the studies, depending on the selected tab, and
 * shows the chosen row in WeaponInfo. RefreshMenu fills one of two vectors and leaves the other
 * empty; the other methods tell from weapons_.empty() which of them the rows stand for. A row's
 * number is its index in that vector, so the list has to be counted anew whenever the vectors
 * change. Choosing a row leads through the list's event to ShowChosen.
 */
#include "game/screens/items/weapon_info/weapon_crafting_menu.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/available_items.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/screens/items/recipes/transform_list_item.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/screens/items/weapon_info/weapon_info_container.h"
#include "game/ui/hub/building_texts.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

void WeaponCraftingMenu::Open() {
  const auto building = PlayerQueries::GetCraftWeaponAvailableBuilding();
  if (!building) return Menus().Push(UIManager::CraftingMenu);
  Menus().Push(MenuAddresses::WeaponCraftingMenu, WeaponCraftingMenuPushParam{{{}, building}});
}

void WeaponCraftingMenu::OnCreated() {
  QueueMenu::OnCreated();
  // A tab may be selected before the menu has its building; there is nothing to refresh then.
  tabs->TabSelected.Subscribe(*this, [this](TabItem&) {
    if (Building()) RefreshMenu();
  });
  AvailableList->OnItemData.Subscribe<&WeaponCraftingMenu::FillCard>(*this);
  AvailableList->OnItemSelect.Subscribe(*this, [this](const ListEventData& row) {
    row.Cell->Get<TransformListItem>()->SetIsSelected(true);
    ShowChosen();
  });
  // A row that loses the selection may have no cell at that moment, hence the test.
  AvailableList->OnItemDeselect.Subscribe(*this, [](const ListEventData& row) {
    if (row.Cell) row.Cell->Get<TransformListItem>()->SetIsSelected(false);
  });
}

bool WeaponCraftingMenu::Serves(const HomebaseItemInstance& building) const {
  return dynamic_cast<const CraftBuildingInstance*>(&building);
}

std::shared_ptr<InventoryQueueTimer> WeaponCraftingMenu::QueueOf(const HomebaseItemInstance& building) const {
  // The cast of a reference throws std::bad_cast for another kind of building, so Serves must have
  // said yes first.
  return dynamic_cast<const CraftBuildingInstance&>(building).Queue();
}

bool WeaponCraftingMenu::IsStudying() const {
  // While no tab is selected, the menu counts as the one for building.
  return tabs->SelectedTab() && tabs->SelectedTab()->Type == TabsType::Research;
}

void WeaponCraftingMenu::RefreshMenu() {
  // Both are emptied, not just the one that is filled next: a leftover weapon would make every row
  // of the research tab be read as a weapon.
  weapons_.clear();
  studies_.clear();
  if (IsStudying()) {
    for (const ResearchItemData& entry : GetAvailableResearch()) studies_.push_back(entry);
  } else {
    for (const WeaponItemData& entry : GetAvailableWeapons()) {
      // The available records are filtered by category here; the studies above are taken as they
      // come.
      if (IsCategory(CategoryRoles().Weapon(), entry.Weapon()->Category())) weapons_.push_back(entry);
    }
  }
  // One of the two sizes is 0, so the sum is the length of the filled one: 0 weapons and 7 studies
  // make 7 rows.
  AvailableList->SetTotalCount(static_cast<int>(weapons_.size() + studies_.size()));
  ShowPart(WeaponInfo, AvailableList->TotalCount() > 0);
  SelectSoon(*AvailableList, 0);
  RefreshQueue();
}

static std::string NeedsLevel(const HomebaseItemData* building, int level) {
  return TextAboutBuilding("UI_Txt_UpgradeBuildingToLvlShort", building, level);
}

// A study is no weapon: its own identifier keeps the marker for one away.
std::string WeaponCraftingMenu::MarkerNameAt(size_t place) const {
  // Weapons are named by their subcategory, so those of one subcategory share a marker whatever
  // their level.
  return weapons_.empty() ? studies_[place].Research->ID() : IDOf(weapons_[place].Weapon()->SubCategory());
}

void WeaponCraftingMenu::FillCard(const ListEventData& row) {
  auto& card = *row.Cell->Get<TransformListItem>();
  const auto place = static_cast<size_t>(row.ItemIndex);
  if (auto* target = row.Cell->Get<ITutorialTarget>()) {
    target->RegisterForTutorial(MenuName + "_" + MarkerNameAt(place), UIClickCallbackType::SubCategory);
  }
  const UI::MetaDataManager buildings;
  card.Index = row.ItemIndex;
  // The selection may be older than this cell, so the mark is set here as well as in the select
  // event.
  card.SetIsSelected(row.ItemIndex == AvailableList->SelectedIndex());
  if (weapons_.empty()) {
    const ResearchData& study = *studies_[place].Research;
    row.Cell->Name = study.ID();
    // At most one obstacle is named, the armory before the headquarters. If both levels are too
    // low, the card shows only the armory's until that is settled.
    card.SetData(study, !studies_[place].HasArmoryLevel ? NeedsLevel(buildings.BUILDING_ARMORY, study.ArmoryLevel())
                        : !studies_[place].HasHQLevel   ? NeedsLevel(buildings.BUILDING_HQ, study.HQLevel())
                                                        : "");
  } else {
    const WeaponData& weapon = *weapons_[place].Weapon();
    row.Cell->Name = weapon.ID();
    card.SetData(weapon, weapons_[place].IsBuildable() ? "" : NeedsLevel(buildings.BUILDING_HQ, weapon.HQLevel()));
  }
}

void WeaponCraftingMenu::ShowChosen() {
  const int chosen = AvailableList->SelectedIndex();
  // RefreshButtonStates comes here too, even with an empty list or no selection. An index of -1
  // would become a huge number in the cast below.
  if (AvailableList->IsIndexOutOfRange(chosen)) return;
  const auto place = static_cast<size_t>(chosen);
  // This must be the name under which FillCard registered the card, or the tutorial would be
  // narrowed to a target that doesn't exist.
  RestrictTutorialTo(MarkerNameAt(place));
  weapons_.empty() ? WeaponInfo->Setup(studies_[place]) : WeaponInfo->Setup(weapons_[place], Building());
}

}  // namespace Game
