/*
 * Fills the shared popup body from one parameter object and answers its action button. Setup keeps
 * a copy in data_, which the text, marking and click steps read later. Both Fill overloads empty
 * the row, add a cell for each entry that InCells returns and pass the cells to ShowRow. That
 * marks new items and starts a task which places the row one frame later.
 */
#include "game/ui/rewards/main_popup_container.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/text/text_label.h"
#include "game/core/async/more_async.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/items/kinds/bundle_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_stock.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/items/slots.h"
#include "game/ui/menus/menu_stack.h"
#include "game/ui/rewards/reward_cells.h"

namespace Game {

void MainPopupContainer::OnCreated() {
  actionButton->ButtonComponent()->Clicked.Subscribe<&MainPopupContainer::ActionButtonOnClick>(*this);
}

// The lists are alternatives: Fill clears the row first, so if several are set, the last in this
// order is the one that shows.
void MainPopupContainer::Setup(const RewardsPopupContainerParam& data) {
  data_ = data;
  ShowTexts();
  if (data_.LootList) Fill(*data_.LootList);
  if (data_.resultScreenInventoryList) Fill(*data_.resultScreenInventoryList);
  if (data_.UsableItemInstanceList) Fill(*data_.UsableItemInstanceList);
  closeButton->SetActive(data_.CanBeCancelled);
}

void MainPopupContainer::ShowTexts() {
  // An empty title or loot message leaves the label's present text, whereas an empty description
  // hides its label and an empty button label falls back to the localized OK.
  if (!data_.Title.empty()) titleTxt->SetText(data_.Title);
  if (!data_.Description.empty()) descriptionTxt->SetText(data_.Description);
  descriptionTxt->Object().SetActive(!data_.Description.empty());
  if (data_.ShowTargetInventoryMessage) descriptionTxt->SetText(TargetInventoryMessage(data_.AddedToStashSuccess));
  if (!data_.LootMessage.empty()) lootTxt->SetText(data_.LootMessage);
  actionButton->ButtonLabel->SetText(data_.ButtonLabel.empty() ? LocalizationManager::Localize("UI_Btn_OK")
                                                               : data_.ButtonLabel);
}

Engine::GameObject& MainPopupContainer::Row() const {
  return rewardListScrollRect->Content().Object();
}

void MainPopupContainer::Fill(const LootList& loot) {
  GameObjectExtentions::RemoveChildren(Row());
  std::vector<DisplaySlot*> slots;
  for (const auto& [item, quantity] : InCells(loot)) {
    ShowReward(*slots.emplace_back(&AddRewardSlot(*CellTemplate, Row())), *item, quantity);
  }
  ShowRow(slots);
}

void MainPopupContainer::Fill(const Items& items) {
  GameObjectExtentions::RemoveChildren(Row());
  // Bundles are replaced by their contents before InCells runs, so that equal stackables merge
  // across them: 3 pieces from a bundle and 2 loose ones give one cell of 5. Only one level is
  // opened; a bundle inside a bundle stays an item.
  Items unpacked;
  for (const auto& item : items) {
    const auto* bundle = dynamic_cast<BundleInstance*>(item.get());
    std::ranges::copy(bundle ? bundle->BundledItems : std::vector{item}, std::back_inserter(unpacked));
  }
  std::vector<DisplaySlot*> slots;
  for (const auto& [item, quantity] : InCells(unpacked)) {
    InventoryItem& cell = *slots.emplace_back(&AddRewardSlot(*CellTemplate, Row()))->Item;
    cell.SetupUsableData(item);
    cell.SetQuantity(quantity);
  }
  ShowRow(slots);
}

void MainPopupContainer::ShowRow(const std::vector<DisplaySlot*>& slots) {
  MarkWhatIsNew(slots);
  rewardListScrollRect->Object().SetActive(!slots.empty());
  // The row is placed in a task that nobody awaits, because its width isn't known yet. Without
  // cells there is nothing to place.
  if (!slots.empty()) MoreAsync::FireAndForgetTask(CentreOrScroll());
}

void MainPopupContainer::MarkWhatIsNew(const std::vector<DisplaySlot*>& slots) const {
  if (!data_.displayNewLabel) return;
  std::vector<std::string> firstSeen;
  for (const DisplaySlot* slot : slots) {
    const bool isNew = !Profile().Stock.HasItemBeenCollected(slot->Item->ID);
    slot->Item->SetShowNewLabel(isNew);
    if (isNew) firstSeen.push_back(slot->Item->ID);
  }
  // Recorded only after the loop, so that two cells with the same ID both get the label. Recording
  // inside the loop would leave the second one unmarked.
  Profile().Stock.AddCollectedItems(firstSeen);
}

// By then the cells of before are gone, and the row has its width.
Engine::Task<> MainPopupContainer::CentreOrScroll() {
  co_await Engine::NextFrame{};
  Engine::Layouts::Update();
  Engine::RectTransform& row = rewardListScrollRect->Content();
  const bool scrolls = row.Width() > rewardListScrollRect->Rectangle().Width();
  // A row 900 wide in a view of 600 scrolls and starts at the left edge with anchor 0. One of 400
  // is centred with anchor 0.5, and scrolling is switched off.
  const float anchor = scrolls ? 0 : 0.5f;
  rewardListScrollRect->SetEnabled(scrolls);
  row.SetAnchors({anchor, 0}, {anchor, 1});
  // The pivot shares its horizontal value with the anchors, so position 0 lines up the row's left
  // edge, or its middle, with that of the view.
  row.SetPivot({anchor, 1});
  row.SetAnchoredPosition({0, 0});
}

void MainPopupContainer::ActionButtonOnClick() {
  // Copied first because the pop may end this component or lead to another Setup. After the pop no
  // member is read.
  const std::function<void()> callBack = data_.ActionButtonCallBackClick;
  Menus().Pop();
  if (callBack) callBack();
}

}  // namespace Game
