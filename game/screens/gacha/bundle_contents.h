#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/data/enumerations/item_type.h"
#include "game/data/enumerations/rarity.h"
#include "game/items/loot/reward_data.h"

namespace Game {

class GachaGroup;
class IInventoryItem;
class LootTable;
class StoreData;

// What an offer or a box holds for the player as he is, sorted as its preview shows it.
struct BundleContents {
  // One draw from one loot table.
  struct Roll {
    EItemType ItemType;
    std::vector<RewardData> Rewards;  // each item once
    std::map<Rarity, float> Shares;   // they add up to 1
  };

  BundleContents() = default;
  explicit BundleContents(const StoreData& offer);
  explicit BundleContents(const GachaGroup& box);

  std::vector<Roll> Rolls;
  std::vector<std::shared_ptr<IInventoryItem>> GuaranteedItems;  // that are no boxes
  std::vector<RewardData> GuaranteedOfBoxes;

 private:
  void AddRolls(const GachaGroup& box);
  void AddRolls(const LootTable& table, const std::vector<RewardData>& possible);
  void AddGuaranteedOf(const std::string& boxID);
};

}  // namespace Game
