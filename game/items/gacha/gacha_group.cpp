/*
 * Runs the previews, remaining counts and draws of a gacha through the object that the reward
 * context has for its type, and joins what its tables give into one result. A type without such an
 * object throws when it is looked up.
 */
#include "game/items/gacha/gacha_group.h"

#include <stdexcept>

#include "engine/base/text.h"
#include "game/data/player_facts.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/items/gacha/gacha_kinds.h"

namespace Game {

static GachaBase& KindOf(const GachaData& gacha, const char* error) {
  GachaBase* kind = RewardContext().Gachas().Find(gacha.Type());
  if (!kind) throw std::out_of_range(Engine::Format(error, gacha.Type()));
  return *kind;
}
static GachaBase& ShownKindOf(const GachaData& gacha) {
  return KindOf(gacha, "Gacha key:[{0}] not found or not implemented !");
}

// As for loot tables, but a player without headquarters is at level 0.
static RewardLevels GachaLevelsOrDefaults(int playerLevel, int encounterLevel) {
  RewardLevels levels = LevelsOrDefaults(playerLevel, encounterLevel);
  // Any level below 1 counts as not given and is replaced by that of the headquarters, which can
  // be 0.
  if (playerLevel < 1) levels.player = PlayerFacts().HQLevel();
  return levels;
}

// The level goes unused: the kind asks for the player's own.
RewardPreview GachaGroup::GetPreviewRewards(int /*level*/) const {
  RewardPreview preview;
  for (const LootTable& lootTable : LootTables()) preview.Merge(GetPreviewRewards(lootTable));
  return preview;
}

RewardPreview GachaGroup::GetPreviewRewards(const LootTable& lootTable) const {
  return ShownKindOf(*data_).GetRewards(*data_, lootTable);
}

int GachaGroup::GetRemainingDraw() const {
  return ShownKindOf(*data_).GetRemainingDraw(*this, GachaLevelsOrDefaults(-1, -1));
}

LootList GachaGroup::GetRewards(int level, int encounterLevel) const {
  GachaBase& kind = KindOf(*data_, "Gacha key:[{0}] not found or implemented !");
  const RewardLevels levels = GachaLevelsOrDefaults(level, encounterLevel);
  LootList loot;
  // The method is const, but drawing from a table can change what the kind remembers, also for the
  // next table.
  for (const LootTable& lootTable : LootTables()) loot.AddItems(kind.DrawFromGachaTable(*data_, lootTable, levels));
  return loot;
}

}  // namespace Game
