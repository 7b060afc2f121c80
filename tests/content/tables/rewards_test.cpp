/*
 * Opens loot tables and gachas for a player at each headquarters level and compares what they give
 * with what their previews show. A PlayerStandIn replaces the profile, and the tests set its
 * Headquarters, which serves as their loop variable, before they load anything. Items are compared
 * by name through sets, so order and repetition don't matter there.
 */
#include <algorithm>
#include <set>

#include "engine/base/random.h"
#include "game/data/rows.h"
#include "game/data/tables/draw_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/loot/loot_tables.h"
#include "game/items/loot/player_stand_in.h"
#include "game/profile/player_profile_component.h"
#include "shipped_tables.h"

namespace Game {
namespace {

// Rewards as players of every level see and open them.
class ShippedRewards : public ShippedTables {
 protected:
  ShippedRewards() : player_(Data().Object().Add<PlayerStandIn>()) {
    Engine::Destroy(Profile());  // the stand-in takes its place
    Engine::FrameLoop::Step(0.02);
    // A fixed seed lets a failure among the random openings be repeated.
    Engine::Random::SeedNext(7);
  }

  static std::vector<RewardData> All(const RewardPreview& preview) {
    std::vector<RewardData> rewards = preview.First;
    rewards.insert(rewards.end(), preview.Second.begin(), preview.Second.end());
    return rewards;
  }
  // A reward without an item gets a name of its own, so it takes part in the comparison of sets
  // and isn't read through a null pointer.
  static std::string NameOf(const ILootableItem* item) { return item ? item->Name() : "nothing"; }
  static std::set<std::string> NamesOf(const std::vector<RewardData>& rewards) {
    std::set<std::string> names;
    for (const RewardData& reward : rewards) names.insert(NameOf(reward.Item));
    return names;
  }
  // Collects the items of all rows in the group, whatever their chance of being drawn.
  static std::set<std::string> NamesOf(const LootTableGroup& group) {
    std::set<std::string> names;
    for (const LootTable& lootTable : group.LootTables()) {
      for (const LootTableData* row : lootTable.Loots()) names.insert(NameOf(row->Item()));
    }
    return names;
  }

  PlayerStandIn& player_;
};

TEST_F(ShippedRewards, GiveSomethingOfWhatTheyShow) {
  // A set, because several rows can share one MetaID and each table needs to be opened only once
  // per round.
  std::set<std::string> ids;
  for (const GachaData* gacha : *Data().Draws.GachaData) ids.insert(gacha->ID());
  for (const MetaLootTableData* row : *Data().Draws.MetaLootTableDatas) ids.insert(row->MetaID());
  for (player_.Headquarters = 1; player_.Headquarters <= HighestHQLevel(); ++player_.Headquarters) {
    for (const std::string& id : ids) {
      // Rewards are drawn at random, so one opening proves little. The group is loaded afresh each
      // time, and its preview is taken from the same object that then gives the rewards.
      for (int opening = 0; opening < 20; ++opening) {
        const std::shared_ptr<LootTableGroup> group = Data().Loot.LoadTable(id);
        const std::set<std::string> shown = NamesOf(All(group->GetPreviewRewards(player_.Headquarters)));
        const LootList loot = group->GetRewards(-1, -1);
        ASSERT_FALSE(loot.empty()) << id << " is empty for a player of level " << player_.Headquarters;
        for (const auto& [item, quantity] : loot) {
          ASSERT_TRUE(shown.contains(item->Name())) << id << " gives " << item->ID() << " without showing it";
        }
      }
    }
  }
}

TEST_F(ShippedRewards, OfGachasSuitThePlayer) {
  for (player_.Headquarters = 1; player_.Headquarters <= HighestHQLevel(); ++player_.Headquarters) {
    const GachaItemLevelData* levels = FindRow(Data().Draws.GachaItemLevelDatas, [&](const GachaItemLevelData& row) {
      return row.PlayerLevel() == player_.Headquarters;
    });
    // Ends the test if the row is missing, because the level limits are read from it below.
    ASSERT_TRUE(levels) << "GachaItemLevel has no row for headquarters of level " << player_.Headquarters;
    for (const GachaData* gacha : *Data().Draws.GachaData) {
      const RewardPreview preview = Gacha::GetRewards(gacha->ID()).Rewards;
      float chance = 0;
      for (const RewardData& reward : preview.Second) chance += reward.DropChance;
      // The chances in Second must add up to 1. An item with a chance of 0.2 that is listed twice
      // would bring the sum to 1.2.
      EXPECT_NEAR(chance, 1, 0.001f) << gacha->ID() << " has an item twice";
      EXPECT_EQ(NamesOf(All(preview)), NamesOf(*Gacha::LoadGacha(gacha->ID())))
          << gacha->ID() << " gives other items at another level";
      for (const RewardData& reward : All(preview)) {
        const auto* item = dynamic_cast<const UsableItemData*>(reward.Item);
        // The limits apply only to equippable items of gachas that follow the player's level.
        if (!gacha->MatchPlayerLevel() || !item || !item->IsEquippable()) continue;
        // An item that can't reach the lower limit has to be at its own maximum instead: with a
        // MinLevel of 8 and a MaxItemLevel of 5, level 5 is enough.
        EXPECT_GE(item->Level(), std::min(levels->MinLevel(), item->MaxItemLevel())) << gacha->ID() << item->ID();
        EXPECT_LE(item->Level(), levels->MaxLevel()) << gacha->ID() << item->ID();
      }
    }
  }
}

}  // namespace
}  // namespace Game
