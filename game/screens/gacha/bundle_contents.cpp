/*
 * Sorts what an offer or a box can give into random draws, guaranteed plain items and guaranteed
 * rewards of boxes. Both constructors use the same two steps for a box: AddRolls goes through its
 * loot tables, and AddGuaranteedOf looks up its certain rewards by identifier. The lists are only
 * added to, so a box that comes twice in an offer counts twice.
 */
#include "game/screens/gacha/bundle_contents.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/items/gacha/gacha.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

// Divides by the sum of the chances, so they may have any scale: common 30 and 10 with rare 10
// give 0.8 and 0.2.
static std::map<Rarity, float> SharesByRarity(const std::vector<RewardData>& rewards) {
  std::map<Rarity, float> shares;
  float total = 0;
  for (const RewardData& reward : rewards) {
    shares[reward.Item->Rarity()] += reward.DropChance;
    total += reward.DropChance;
  }
  for (auto& [rarity, share] : shares) share /= total;
  return shares;
}

BundleContents::BundleContents(const StoreData& offer) {
  for (const std::shared_ptr<IInventoryItem>& item : offer.GuaranteeItems()) {
    if (!Gacha::IsGacha(item->ID())) {
      GuaranteedItems.push_back(item);
      continue;
    }
    if (const auto box = Gacha::LoadGacha(item->ID())) AddRolls(*box);
    AddGuaranteedOf(item->ID());
  }
}

BundleContents::BundleContents(const GachaGroup& box) {
  AddRolls(box);
  AddGuaranteedOf(box.GachaData().ID());
}

void BundleContents::AddRolls(const GachaGroup& box) {
  for (const LootTable& table : box.LootTables()) AddRolls(table, box.GetPreviewRewards(table).Second);
}

void BundleContents::AddRolls(const LootTable& table, const std::vector<RewardData>& possible) {
  std::vector<RewardData> rewards;
  for (const RewardData& reward : possible) {
    // Rewards without an item go, because SharesByRarity reads the item's rarity; repeated ones
    // would weigh twice in the shares.
    if (reward.Item && std::ranges::count(rewards, reward) == 0) rewards.push_back(reward);
  }
  if (rewards.empty() || table.NumberOfDraws() < 1) return;

  // The table's first loot decides the type, and the first possible reward steps in when that loot
  // has no item.
  const ILootableItem* first = table.Loots().front()->Item();
  const EItemType type = (first ? first : rewards.front().Item)->ItemType();
  if (type == EItemType::SoftCurrency || type == EItemType::HardCurrency) return;
  // A table with three draws adds three equal rolls.
  Rolls.insert(Rolls.end(), static_cast<size_t>(table.NumberOfDraws()),
               {KindOf(rewards), rewards, SharesByRarity(rewards)});
}

void BundleContents::AddGuaranteedOf(const std::string& boxID) {
  const std::shared_ptr<LootTableGroup> tables = MetaData().Loot.LoadTable(boxID);
  if (!tables) return;
  // What is guaranteed depends on the player's HQ level at this moment.
  std::ranges::copy_if(tables->GetPreviewRewards(PlayerFacts().HQLevel()).First, std::back_inserter(GuaranteedOfBoxes),
                       [](const RewardData& reward) { return reward.Item != nullptr; });
}

}  // namespace Game
