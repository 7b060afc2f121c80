/*
 * Finds the context that rewards are drawn for, with an empty player standing in when there is no
 * global component.
 */
#include "game/items/loot/reward_context.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "game/core/global_components_accessor.h"
#include "game/data/player_facts.h"
#include "game/items/gacha/gacha_kinds.h"

namespace Game {

namespace {
class EmptyPlayer final : public IRewardContext {
 public:
  int EncounterLevel() const override { return -1; }
  GameRandom& Random() override { return random_; }
  LootCounters& LootTablesGuaranteed() override { return counters_; }
  GachaKinds& Gachas() override { return gachas_; }
  // Stores nothing, and the empty answer tells the caller that nothing was left over.
  Items TryAddItemIntoBackpackAndStash(const LootList&) override { return {}; }

 private:
  GameRandom random_;
  LootCounters counters_;
  GachaKinds gachas_;
};
}  // namespace

// Shared by all callers of RewardContext, so counters changed in it last between calls.
// NewEmptyRewardContext gives a fresh one instead.
static Engine::GameStatic<EmptyPlayer> emptyPlayer;

IRewardContext& RewardContext() {
  return GlobalComponentsAccessor::GetGlobalComponentOr<IRewardContext>(*emptyPlayer);
}

std::unique_ptr<IRewardContext> NewEmptyRewardContext() {
  return std::make_unique<EmptyPlayer>();
}

RewardLevels LevelsOrDefaults(int playerLevel, int encounterLevel) {
  if (playerLevel < 1) playerLevel = std::max(1, PlayerFacts().HQLevel());
  // Outside of an encounter this is still -1, which callers must expect.
  if (encounterLevel < 0) encounterLevel = RewardContext().EncounterLevel();
  return {playerLevel, encounterLevel};
}

}  // namespace Game
