/*
 * Turns the backend's draws into loot and gacha rewards. The two loot table methods and
 * DrawFromGachaAsync start a draw and pass it to LootOf, which asks the token, awaits the answer
 * and looks up the items. The extract methods await one gacha after another, and the Remote ones
 * go the same way with an empty token.
 */
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/rows.h"
#include "game/data/tables/draw_tables.h"
#include "game/items/gacha/backend_draws.h"
#include "game/items/gacha/gacha.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

// The draw has begun when the token is asked: it goes on without us.
static Engine::Task<LootList> LootOf(Engine::CancellationToken token, Engine::Task<IBackendDraws::Results> draw) {
  // The token is asked before the wait and not after it, so a cancellation during the wait doesn't
  // throw the answer away.
  token.ThrowIfCancelled();
  LootList loot;
  for (const GachaDrawResult& result : co_await draw) {
    // Entries with a quantity of 0 or less are dropped before their item is looked up.
    if (result.Quantity > 0) loot.AddItem(MetaData().GetItemByID(result.Item), result.Quantity);
  }
  co_return loot;
}

Engine::Task<LootList> LootTables::DrawFromLootTablesAsync(Engine::CancellationToken token, std::string tableId) const {
  return LootOf(std::move(token), BackendDraws().DrawFromLootTableGroup(std::move(tableId)));
}

Engine::Task<LootList> LootTables::DrawFromGachaAsync(Engine::CancellationToken token, std::string tableId) const {
  return LootOf(std::move(token), BackendDraws().DrawFromGacha(std::move(tableId), -1, -1));
}

Engine::Task<GachaRewardData> Gacha::DrawFromGachaAsync(Engine::CancellationToken token, std::string gachaID,
                                                        int playerLevel, int encounterLevel) {
  // The identifier is copied into the call because it is needed again after the wait.
  LootList loot = co_await LootOf(token, BackendDraws().DrawFromGacha(gachaID, playerLevel, encounterLevel));
  co_return GachaRewardData{FindByID(MetaData().Draws.GachaData, gachaID), std::move(loot)};
}

Engine::Task<std::vector<GachaRewardData>> Gacha::ExtractGachaFromLootTableAsync(Engine::CancellationToken token,
                                                                                 LootList drawLoot) {
  std::vector<GachaRewardData> rewards;
  for (const auto& [item, quantity] : drawLoot) {
    if (!IsGacha(item->ID())) continue;
    // Each unit is a draw of its own: 3 of a gacha make three requests, each awaited before the
    // next.
    for (int i = 0; i < quantity; ++i) rewards.push_back(co_await DrawFromGachaAsync(token, item->ID()));
  }
  co_return rewards;
}

Engine::Task<GachaRewardData> Gacha::DrawFromGachaRemote(std::string gachaID, int playerLevel, int encounterLevel) {
  return DrawFromGachaAsync({}, std::move(gachaID), playerLevel, encounterLevel);
}

Engine::Task<std::vector<GachaRewardData>> Gacha::ExtractGachaFromLootTableRemote(LootList drawLoot) {
  std::vector<GachaRewardData> rewards;
  for (const auto& [item, quantity] : drawLoot) rewards.push_back(co_await DrawFromGachaRemote(item->ID()));
  co_return rewards;
}

}  // namespace Game
