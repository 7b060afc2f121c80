/*
 * Builds preview entries from loot rows, finds their common kind and merges previews.
 */
#include "game/items/loot/reward_data.h"

#include <algorithm>

#include "game/data/records/world/loot_table_data.h"

namespace Game {

RewardData::RewardData(const LootTableData& loot, float dropChance)
    : Item(loot.Item()),
      MinimumQuantity(loot.MinimumQuantity()),
      MaximumQuantity(loot.MaximumQuantity()),
      DropChance(dropChance) {}

// The list must not be empty, and its rewards need items, since both are used unchecked.
EItemType KindOf(const std::vector<RewardData>& rewards) {
  const EItemType first = rewards.front().Item->ItemType();
  const auto isAnother = [first](const RewardData& reward) { return reward.Item->ItemType() != first; };
  return std::ranges::any_of(rewards, isAnother) ? EItemType::Generic : first;
}

static void MergeList(std::vector<RewardData>& shown, const std::vector<RewardData>& added) {
  for (const RewardData& reward : added) {
    // Compares IDs, not pointers as operator== does. Entries without an item never match, so each
    // is added. For a match, the quantities and chance already shown stay.
    const auto isSame = [&](const RewardData& other) {
      return other.Item && reward.Item && other.Item->ID() == reward.Item->ID();
    };
    if (std::ranges::none_of(shown, isSame)) shown.push_back(reward);
  }
}

void RewardPreview::Merge(const RewardPreview& other) {
  MergeList(First, other.First);
  MergeList(Second, other.Second);
}

}  // namespace Game
