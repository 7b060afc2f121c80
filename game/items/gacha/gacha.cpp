/*
 * Joins a gacha's data with the loot tables of its meta identifier into a group, and lets the
 * group draw or preview. DrawFromGacha and GetRewards both go through LoadGacha, while
 * ExtractGachaFromLootTable sorts loot by IsGacha and opens what passes. The level methods read
 * one range for the player, so that previews and draws agree on it.
 */
#include "game/items/gacha/gacha.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/core/random/game_random.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/tables/draw_tables.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

bool Gacha::IsGacha(std::string_view id) {
  return MetaData().Draws.GetGachaData(id) != nullptr;
}

std::shared_ptr<GachaGroup> Gacha::LoadGacha(std::string_view gachaID) {
  GachaData* gacha = MetaData().Draws.GetGachaData(gachaID);
  if (!gacha) {
    Engine::Log::Error("DATA ERROR -> Gacha with ID:{0} not found !", gachaID);
    return nullptr;
  }
  return std::make_shared<GachaGroup>(*gacha, *MetaData().Loot.LoadLootTable(gacha->MetaID()));
}

std::optional<GachaRewardData> Gacha::DrawFromGacha(std::string_view gachaID, int playerLevel, int encounterLevel) {
  const std::shared_ptr<GachaGroup> group = LoadGacha(gachaID);
  if (!group) {
    Engine::Log::Error("DATA ERROR -> Gacha group is null not found !");
    return {};
  }
  return GachaRewardData{&group->GachaData(), group->GetRewards(playerLevel, encounterLevel)};
}

OpenedLoot Gacha::ExtractGachaFromLootTable(const LootList& drawLoot, int playerLevel, int encounterLevel) {
  OpenedLoot opened;
  for (const auto& [item, quantity] : drawLoot) {
    if (!IsGacha(item->ID())) {
      opened.Reward.AddItem(item, quantity);
      continue;
    }
    // A quantity of 3 is opened three times and gives three entries. The optional holds a value
    // here, as LoadGacha comes back empty only on the lookup that IsGacha has just passed.
    for (int i = 0; i < quantity; ++i) {
      opened.GachaRewards.push_back(*DrawFromGacha(item->ID(), playerLevel, encounterLevel));
    }
  }
  return opened;
}

GachaPreview Gacha::GetRewards(std::string_view gachaID) {
  GachaPreview preview;
  preview.GachaData = MetaData().Draws.GetGachaData(gachaID);
  // The group is that of the first gacha that draws from the same tables.
  const std::shared_ptr<GachaGroup> group = LoadGacha(preview.GachaData ? preview.GachaData->MetaID() : gachaID);
  if (!group) return preview;
  preview.RemainingDraw = group->GetRemainingDraw();
  preview.Rewards = group->GetPreviewRewards(PlayerFacts().HQLevel());
  return preview;
}

// The least and the greatest that items out of boxes have for the player.
static std::pair<int, int> LevelsForPlayer() {
  const int level = PlayerFacts().HQLevel();
  const GachaItemLevelData* row = FindRow(MetaData().Draws.GachaItemLevelDatas, [=](const GachaItemLevelData& levels) {
    return levels.PlayerLevel() == level;
  });
  // Without a row for this level both ends are the level itself, but at least 1: level 0 gives 1
  // to 1.
  if (!row) return {std::max(level, 1), std::max(level, 1)};
  // A greatest level below the least is raised to it, so the range is never reversed: 5 and 3
  // become 5 to 5.
  return {row->MinLevel(), std::max(row->MinLevel(), row->MaxLevel())};
}

int Gacha::MatchPlayerLevel() {
  const auto [least, greatest] = LevelsForPlayer();
  // The upper bound is one past the greatest: 3 to 5 asks for Next(3, 6).
  return GameRandom::NonDeterministic().Next(least, greatest + 1);
}

int Gacha::LeastLevelForPlayer() {
  return LevelsForPlayer().first;
}

}  // namespace Game
