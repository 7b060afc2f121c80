/*
 * Lists the available tools, shows the recipe of the selected one and crafts it. OnPush copies the
 * tools into toolListData_, from which craftingList_ItemData fills each row that the list asks
 * for. Selecting a row stores it in selectedItem_, which the recipe panel, the craft button and
 * the craft itself all read. A craft is validated, then awaited, and on success the rows and the
 * recipe are drawn again, because resources have been spent. isInEncounter_ is read once on each
 * push and decides which stock counts until the next.
 */
#include "game/screens/items/menus/crafting_menu.h"

#include <algorithm>

#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/available_items.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/screens/items/weapon_info/weapon_crafting_menu.h"
#include "game/ui/hub/building_texts.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

// Setting an effect active does nothing while it is still active from the last time; switching it
// off first makes it start over.
static void RestartEffect(Engine::GameObject& effect) {
  effect.SetActive(false);
  effect.SetActive(true);
}

void CraftingListItem::SetData(const Game::WeaponItemData& data) {
  data_ = data;
  const WeaponData& item = *data.Weapon();
  // Hides a warning left from earlier data. RefreshAvailResource therefore has to be called after
  // SetData, or its warning would be lost.
  WarningIcon->SetActive(false);
  lockedState->SetActive(!data.IsBuildable());
  button->SetInteractable(data.IsBuildable());
  if (!data.IsBuildable()) {
    unlockLabel->SetText(
        TextAboutBuilding("UI_Txt_UpgradeBuildingToLvlShort", UI::MetaDataManager().BUILDING_TOOLSHED, item.HQLevel()));
  }
  titleTxt->SetText(item.Name());
  QuantitiyTxt->SetText("x1");
  ImageUtil::Show(itemIcon, item.Image());
  if (TutorialObjectComponent) {
    TutorialObjectComponent->RegisterForTutorial(IDOf(item.SubCategory()), UIClickCallbackType::Predefined);
  }
}

void CraftingListItem::RefreshAvailResource(bool hasEnoughResources) {
  hasEnoughResources_ = hasEnoughResources;
  WarningIcon->SetActive(!hasEnoughResources);
}

void CraftingListItem::SetIsSelected(bool selected) {
  selectedState->SetActive(selected);
  // exchange returns the former state, so the sound plays only on the step from unselected to
  // selected. Filling a selected row again stays silent.
  if (!std::exchange(isSelected_, selected) && selected) PlaySound(selectedItemSound, Object());
}

void CraftingListItem::PlayGlowVFX() {
  RestartEffect(*GlowVFX);
}

// Null for an operation other than crafting, for a row that has no data yet and for an item that
// can't be crafted.
const IBaseItemData* CraftingListItem::ItemReadyFor(ItemOperation operation) const {
  return operation == ItemOperation::Craft && data_ && data_->Weapon()->IsCraftable() ? data_->Weapon() : nullptr;
}

void CraftingMenu::OnCreated() {
  BottomInputBlockerIsVisible = false;
  ShowVitals = true;
  CraftButton->ButtonClickSnd = "BuildButton";
  AvailableCraftingList->OnItemData.Subscribe<&CraftingMenu::craftingList_ItemData>(*this);
  AvailableCraftingList->OnItemSelect.Subscribe<&CraftingMenu::craftingList_ItemSelect>(*this);
  AvailableCraftingList->OnItemDeselect.Subscribe<&CraftingMenu::craftingList_ItemDeselect>(*this);
}

void CraftingMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush({});
  toolListData_.clear();
  for (const WeaponItemData& entry : GetAvailableTools()) toolListData_.push_back(entry);
  isInEncounter_ = Profile().Outing.HasEncounter();
  WeaponsButton->SetActive(!isInEncounter_ && PlayerQueries::GetCraftWeaponAvailableBuilding());
  // Forgets the row of the last visit, since its data belongs to the list that has just been
  // replaced.
  selectedItem_ = nullptr;
  // toolListData_ must be complete by now: the list's callbacks index it without a check.
  AvailableCraftingList->SetTotalCount(static_cast<int>(toolListData_.size()));
  ShowSelectedRecipe();
  if (auto* tutorial = FindTutorial()) tutorial->RetryDisplayHightlight();
  ApplyRedirectionParam(param);
}

void CraftingMenu::ApplyRedirectionParam(const MenuArgument& param) {
  const std::string* subCategory = param.RedirectedTo();
  if (!subCategory) return;
  // The first row of the subcategory wins. With no match the menu stays open with nothing
  // selected; a match in the third row gives index 2.
  const auto entry = std::ranges::find(toolListData_, *subCategory,
                                       [](const WeaponItemData& row) { return IDOf(row.Weapon()->SubCategory()); });
  if (entry == toolListData_.end()) return;
  MoreAsync::FireAndForgetTask(SelectAtEndOfFrame(static_cast<int>(entry - toolListData_.begin())));
}

// Waiting for the end of the frame puts the selection after the rest of OnPush, not in the middle
// of it.
Engine::Task<> CraftingMenu::SelectAtEndOfFrame(int index) {
  co_await Engine::EndOfFrame{};
  AvailableCraftingList->SetSelectedIndex(index);
}

void CraftingMenu::craftingList_ItemData(const ListEventData& row) {
  auto& item = *row.Cell->Get<CraftingListItem>();
  const WeaponItemData& entry = toolListData_[static_cast<size_t>(row.ItemIndex)];
  item.Index = row.ItemIndex;
  // The list's index decides, not what the cell showed before, as a cell can be filled again for
  // another row.
  item.SetIsSelected(row.ItemIndex == AvailableCraftingList->SelectedIndex());
  item.SetData(entry);
  row.Cell->Name = entry.Weapon()->ID();
  item.RefreshAvailResource(CanAfford(*entry.Weapon()));
}

void CraftingMenu::craftingList_ItemSelect(const ListEventData& row) {
  // An event without a cell changes nothing here, whereas a deselect without one still clears the
  // selection.
  if (!row.Cell) return;
  selectedItem_ = row.Cell->Get<CraftingListItem>();
  selectedItem_->SetIsSelected(true);
  InventoryItemManager::CloseAnyContextMenu();
  ShowSelectedRecipe();
  RestrictTutorialTo(IDOf(selectedItem_->WeaponItemData()->Weapon()->SubCategory()));
}

void CraftingMenu::craftingList_ItemDeselect(const ListEventData& row) {
  if (row.Cell) row.Cell->Get<CraftingListItem>()->SetIsSelected(false);
  selectedItem_ = nullptr;
  ShowSelectedRecipe();
}

// Has to split the stocks just as ShowSelectedRecipe does for the owned amounts, or a row could
// warn of a cost that the recipe shows as met. With 3 in the backpack and 5 in the stash, a cost
// of 6 is met at home but not in an encounter.
bool CraftingMenu::CanAfford(const WeaponData& item) const {
  return isInEncounter_ ? Profile().Resources.HasBackpackEnoughResources(item.Recipe())
                        : Profile().Resources.HasEnoughResources(item.Recipe());
}

// Safe to call at any time after the selection changes: with none, the button is off and the
// invitation stands in for the recipe.
void CraftingMenu::ShowSelectedRecipe() {
  CraftButton->SetIsEnable(selectedItem_ && selectedItem_->HasEnoughResources());
  RecipeContainer->SetActive(selectedItem_ != nullptr);
  ShowPart(Invitation, !selectedItem_);
  if (!selectedItem_) return;

  const WeaponData& item = *selectedItem_->WeaponItemData()->Weapon();
  ImageUtil::Show(ProductIcon, item.Image());
  ProductName->SetText(item.Name());
  ProductOverview->SetText(item.Description());
  // The count comes before the loop, which fetches the cells by index. A recipe of three resources
  // fills cells 0, 1 and 2 in the recipe's own order.
  RecipeList->SetTotalCount(static_cast<int>(item.Recipe().size()));
  int place = 0;
  for (const auto& [resource, cost] : item.Recipe()) {
    const int owned = isInEncounter_ ? Profile().Resources.GetBackpackResourceQuantity(resource)
                                     : Profile().Resources.GetResourceQuantityFromBackpackAndStash(resource);
    ShowCost(*RecipeList->GetItemByDataIndex(place++)->Get<CurrencyListItem>(), *resource, cost, owned);
  }
}

void CraftingMenu::craftButton_OnClick() {
  MoreAsync::FireAndForgetTask(TryStartCraftItem());
}

Engine::Task<> CraftingMenu::TryStartCraftItem() {
  // A local copy, because the player may select another row while the craft is awaited; the glow
  // belongs to the row that was crafted.
  const Engine::Ref<CraftingListItem> row = selectedItem_;
  if (!row) co_return;
  WeaponData* item = row->WeaponItemData()->Weapon();
  const ResponseStatus status = Profile().Crafting.ValidateCraftItem(item, /*instant=*/false, isInEncounter_);
  if (status == ResponseStatus::WeaponSlotsFull) GlobalEventManager::Events().WeaponSlotIsFull.Raise();
  if (status == ResponseStatus::BackbackFull) GlobalEventManager::Events().BackPackIsFull.Raise();
  // Only full weapon slots and a full backpack raise an event. Any other refusal ends here without
  // one, and nothing is crafted.
  if (status != ResponseStatus::Success) co_return;

  const auto response = co_await Profile().Crafting.CraftItemTask(Profile().CancellationToken(), item, "",
                                                                  /*instant=*/false, isInEncounter_);
  if (response.Status != ResponseStatus::Success) co_return;
  PlayBackpackVFX();
  // Tested again because the row may have gone during the wait.
  if (row) row->PlayGlowVFX();
  AvailableCraftingList->RefreshCells();  // other rows may have needed what is spent
  // Comes after the refresh, since the craft button reads the flag stored in the selected row,
  // which craftingList_ItemData renews.
  ShowSelectedRecipe();
}

void CraftingMenu::backpackButton_OnClick() {
  // Popping first makes the backpack take this menu's place in the stack instead of lying on top
  // of it.
  Menus().Pop();
  Menus().Push(Game::UIManager::BackpackMenu);
}

void CraftingMenu::weaponsButton_OnClick() {
  Menus().Pop();
  WeaponCraftingMenu::Open();
}

void CraftingMenu::PlayBackpackVFX() {
  RestartEffect(*backpackVFX);
}

}  // namespace Game
