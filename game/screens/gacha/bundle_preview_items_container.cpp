/*
 * Previews what a shop offer or a gacha group contains. Both SetData overloads turn their source
 * into BundleContents and end in Show, which fills the guaranteed row and then the details of the
 * first roll. The leading cells of that row stand for rolls, and tapping one refills the potential
 * row with that roll's rewards. The contents and the selected index are shared by the tap handler
 * and both cell handlers. Init has to run first, as it subscribes those handlers.
 */
#include "game/screens/gacha/bundle_preview_items_container.h"

#include "game/core/log/slog.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/items/gacha/gacha_group.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/shop_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/slots.h"
#include "game/ui/rewards/reward_cells.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

static void ShowPossibleReward(DisplaySlot& slot, const RewardData& reward) {
  // A range such as 2 to 5 has no single number, so the item's own quantity is passed instead; 3
  // to 3 passes 3.
  const bool isFixed = reward.MinimumQuantity == reward.MaximumQuantity;
  ShowRecord(slot, *reward.Item, isFixed ? reward.MinimumQuantity : reward.Item->Quantity());
}

void BundlePreviewItemsContainer::Init(std::string_view okButtonLocId) {
  WriteTitles();
  DropRateButton->ButtonLabel->SetText(LocalizationManager::Localize("UI_Store_DropRateButton"));
  OkButton->ButtonLabel->SetText(LocalizationManager::Localize(okButtonLocId));
  // exchange returns the old flag, so later calls rewrite the labels above, perhaps with another
  // OK text, but don't subscribe the handlers again.
  if (std::exchange(isInitialized_, true)) return;

  using Self = BundlePreviewItemsContainer;
  const UIManager* hub = FindHub();
  if (hub && hub->InventoryItemManager) {
    hub->InventoryItemManager->OnClickGeneric.Subscribe<&Self::OnGuaranteedItemTap>(*this);
  }
  Guaranteed.List->OnItemData.Subscribe<&Self::GuaranteedList_ItemData>(*this);
  Potential.List->OnItemData.Subscribe<&Self::PotentialList_ItemData>(*this);
  DropRateButton->ButtonComponent()->Clicked.Subscribe<&Self::dropRateButton_OnClick>(*this);
}

void BundlePreviewItemsContainer::SetData(std::shared_ptr<StoreData> data, bool showButton) {
  shopItemData_ = std::move(data);
  if (showButton) StringUtilities::SetButtonShop(*shopItemData_, *ShopButton);
  ShopButton->Object().SetActive(showButton);
  titleTxt->SetText(shopItemData_->Name());
  descriptionTxt->SetText(shopItemData_->Description());
  Show(BundleContents(*shopItemData_));
}

void BundlePreviewItemsContainer::SetData(const GachaGroup& data) {
  // Without store data the drop rate button stays hidden and its click does nothing, since the
  // popup it opens needs that data.
  shopItemData_ = nullptr;
  ShopButton->Object().SetActive(false);
  titleTxt->SetText(LocalizationManager::Localize("UI_Title_Rewards"));
  descriptionTxt->SetText(data.GachaData().Description());
  Show(BundleContents(data));
}

void BundlePreviewItemsContainer::Show(BundleContents contents) {
  contents_ = std::move(contents);
  // An index left from earlier contents could lie past the new rolls, so it is reset before the
  // cells and ShowSelectedRoll read it.
  selectedRollIndex_ = 0;
  // The row holds rolls, then guaranteed items, then items guaranteed by boxes: 2, 3 and 1 of them
  // make 6 cells. GuaranteedList_ItemData splits the index in this same order, so the two must
  // change together.
  Guaranteed.Fill(contents_.Rolls.size() + contents_.GuaranteedItems.size() + contents_.GuaranteedOfBoxes.size());
  ShowSelectedRoll();
}

void BundlePreviewItemsContainer::OnGuaranteedItemTap(int index) {
  const auto roll = static_cast<size_t>(index);
  // The tap handler gets a plain index. A negative one becomes a huge size_t and fails the range
  // test too.
  if (roll == selectedRollIndex_ || roll >= contents_.Rolls.size()) return;
  selectedRollIndex_ = roll;
  ShowSelectedRoll();
}

void BundlePreviewItemsContainer::ShowSelectedRoll() {
  const bool hasRolls = !contents_.Rolls.empty();
  DropRateButton->Object().SetActive(hasRolls && shopItemData_);
  DropRateContainer->SetActive(hasRolls);
  const size_t possible = hasRolls ? contents_.Rolls[selectedRollIndex_].Rewards.size() : 0;
  // Filling with 0 hides the potential row, so this has to come before the return for contents
  // without rolls.
  Potential.Fill(possible);
  if (!hasRolls) return;
  SLog::Verbose(LogCat::Store, "_filteredPotentialGachaItemsInstance.Count :: {0}", possible);

  for (size_t roll = 0; roll < contents_.Rolls.size(); ++roll) {
    // Rolls lead the guaranteed row, so a roll's index is also its data index there.
    Engine::GameObject& cell = *Guaranteed.List->GetItemByDataIndex(static_cast<int>(roll));
    cell.Get<DisplaySlot>()->Item->SetSelected(roll == selectedRollIndex_);
  }
  SubTitleTxt->SetText(LocalizationManager::Localize("UI_Store_DropRateButton"));
  RarityBars.Show(contents_.Rolls[selectedRollIndex_].Shares);
}

void BundlePreviewItemsContainer::GuaranteedList_ItemData(const ListEventData& cell) {
  DisplaySlot& slot = PreviewRow::ShownSlot(cell);
  auto place = static_cast<size_t>(cell.ItemIndex);
  if (place < contents_.Rolls.size()) return slot.Item->SetGeneric(contents_.Rolls[place].ItemType, cell.ItemIndex);

  // Undoes what SetGeneric and a selection would have left on this slot if it had shown a roll
  // before.
  slot.Item->IsGeneric = false;
  slot.Item->IsPotentialLoot = true;
  slot.Item->SetSelected(false);
  // With 2 rolls and 3 guaranteed items, cell 3 becomes place 1, the second item. Cell 5 becomes
  // place 3, which is past the items and so means box reward 0.
  place -= contents_.Rolls.size();
  if (place >= contents_.GuaranteedItems.size()) {
    return ShowPossibleReward(slot, contents_.GuaranteedOfBoxes.at(place - contents_.GuaranteedItems.size()));
  }
  IInventoryItem& item = *contents_.GuaranteedItems[place];
  ShowRecord(slot, item, item.Quantity());
}

void BundlePreviewItemsContainer::PotentialList_ItemData(const ListEventData& cell) {
  DisplaySlot& slot = PreviewRow::ShownSlot(cell);
  slot.Item->IsPotentialLoot = true;
  ShowPossibleReward(slot, contents_.Rolls.at(selectedRollIndex_).Rewards.at(static_cast<size_t>(cell.ItemIndex)));
}

void BundlePreviewItemsContainer::dropRateButton_OnClick() {
  if (shopItemData_) Menus().Push(UIManager::DropRatePopup, DropRatePopupPushParam{shopItemData_});
}

}  // namespace Game
