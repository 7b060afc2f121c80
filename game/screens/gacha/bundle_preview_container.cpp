/*
 * Fills two preview rows from item lists that the caller hands over. SetData stores both lists
 * before it asks the rows for cells, because a list event brings only an index and the handlers
 * look the item up in the stored list.
 */
#include "game/screens/gacha/bundle_preview_container.h"

#include "game/data/item_contracts.h"
#include "game/ui/items/slots.h"
#include "game/ui/rewards/reward_cells.h"

namespace Game {

void BundlePreviewContainer::OnCreated() {
  WriteTitles();
  Guaranteed.List->OnItemData.Subscribe<&BundlePreviewContainer::GuaranteedList_ItemData>(*this);
  Potential.List->OnItemData.Subscribe<&BundlePreviewContainer::PotentialList_ItemData>(*this);
}

void BundlePreviewContainer::SetData(Goods guarantiedData, Goods potentialdData, int displayedItems) {
  guarantiedItemsInstanceList_ = std::move(guarantiedData);
  potentialItemsInstanceList_ = std::move(potentialdData);
  Guaranteed.Fill(guarantiedItemsInstanceList_.size(), displayedItems);
  Potential.Fill(potentialItemsInstanceList_.size(), displayedItems);
}

void BundlePreviewContainer::GuaranteedList_ItemData(const ListEventData& cell) {
  // at() throws for an index past the end, so the row's count must come from this same list.
  IInventoryItem& item = *guarantiedItemsInstanceList_.at(static_cast<size_t>(cell.ItemIndex));
  ShowReward(PreviewRow::ShownSlot(cell), item, item.Quantity());
}

void BundlePreviewContainer::PotentialList_ItemData(const ListEventData& cell) {
  DisplaySlot& slot = PreviewRow::ShownSlot(cell);
  slot.Item->IsPotentialLoot = true;
  // The quantity passed is 0 here, while a guaranteed item passes its own.
  ShowReward(slot, *potentialItemsInstanceList_.at(static_cast<size_t>(cell.ItemIndex)), 0);
}

}  // namespace Game
