/*
 * Declares a component with two preview rows, each backed by a list of items whose ownership it
 * shares.
 */
#pragma once

#include <memory>
#include <vector>

#include "game/screens/gacha/preview_row.h"

namespace Game {

class IInventoryItem;

// A preview of two lists that are known beforehand.
class BundlePreviewContainer final : public Engine::Component, public PreviewRows {
 public:
  using Goods = std::vector<std::shared_ptr<IInventoryItem>>;

  void SetData(Goods guarantiedData, Goods potentialdData, int displayedItems = PreviewRow::usualLength);

 private:
  void OnCreated() override;
  void GuaranteedList_ItemData(const ListEventData& cell);
  void PotentialList_ItemData(const ListEventData& cell);

  // Cell indexes point into these lists, so replacing one calls for a new Fill of its row.
  Goods guarantiedItemsInstanceList_, potentialItemsInstanceList_;
};

}  // namespace Game
