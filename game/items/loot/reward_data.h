#pragma once

#include <vector>

#include "game/data/enumerations/item_type.h"

namespace Game {

class ILootableItem;
class LootTableData;

// An item that the player may get, as previews show it.
struct RewardData {
  RewardData(const LootTableData& loot, float dropChance);

  ILootableItem* Item;  // none when the row has none: nothing is got then
  int MinimumQuantity;
  int MaximumQuantity;
  float DropChance;

  // The same item, in whatever quantity.
  friend bool operator==(const RewardData& a, const RewardData& b) { return a.Item == b.Item; }
};

// What all that may be drawn is. Generic where it is of several kinds: nobody is promised a weapon then.
EItemType KindOf(const std::vector<RewardData>& rewards);

// Rewards in the two lists in which screens show them. Loot tables show what may be drawn before what is always given;
// gachas do it the other way round.
struct RewardPreview {
  std::vector<RewardData> First;
  std::vector<RewardData> Second;

  // Takes over the items that a list doesn't show yet. What has no item is the chance of getting nothing.
  void Merge(const RewardPreview& other);
};

}  // namespace Game
