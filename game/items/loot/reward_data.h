#pragma once

#include <vector>

#include "game/data/records/loot_table_data.h"

namespace Game {

// An item that the player may get, as previews show it.
struct RewardData {
  RewardData(const LootTableData& loot, float dropChance) : RewardData(loot, loot.Item(), dropChance) {}
  // For a row whose item stands for another one.
  RewardData(const LootTableData& loot, ILootableItem* item, float dropChance)
      : Item(item),
        MinimumQuantity(loot.MinimumQuantity()),
        MaximumQuantity(loot.MaximumQuantity()),
        DropChance(dropChance) {}

  ILootableItem* Item;  // none when the row names one that doesn't exist
  int MinimumQuantity;
  int MaximumQuantity;
  float DropChance;

  // The same item, in whatever quantity.
  friend bool operator==(const RewardData& a, const RewardData& b) { return a.Item == b.Item; }
};

// Rewards in the two lists in which screens show them. Loot tables show what may be drawn before what is always given;
// gachas do it the other way round.
struct RewardPreview {
  std::vector<RewardData> First;
  std::vector<RewardData> Second;

  // Takes over the items that a list doesn't show yet.
  void Merge(const RewardPreview& other);
};

}  // namespace Game
