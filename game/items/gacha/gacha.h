#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/async/task.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/items/loot/reward_data.h"

namespace Game {

class GachaGroup;

// What a gacha may give, as the store and the item's own screen show it.
struct GachaPreview {
  Game::GachaData* GachaData = nullptr;  // none when there is no such gacha
  int RemainingDraw = 0;                 // see GachaGroup
  RewardPreview Rewards;                 // what it always gives, then what may be drawn
};

// Loot in which the gachas were opened.
struct OpenedLoot {
  LootList Reward;  // without the gachas
  std::vector<GachaRewardData> GachaRewards;
};

// Opens gachas: boxes whose contents are drawn. A gacha is found by its own identifier or that of its meta loot table.
// Levels that aren't given are the player's own and those of the encounter that is being played.
class Gacha {
 public:
  static bool IsGacha(std::string_view id);
  static std::shared_ptr<GachaGroup> LoadGacha(std::string_view gachaID);  // none when there is no such gacha
  static std::optional<GachaRewardData> DrawFromGacha(std::string_view gachaID, int playerLevel = -1,
                                                      int encounterLevel = -1);
  static OpenedLoot ExtractGachaFromLootTable(const LootList& drawLoot, int playerLevel = -1, int encounterLevel = -1);
  static GachaPreview GetRewards(std::string_view gachaID);
  static int MatchPlayerLevel();     // a level for items that suits the player, by chance
  static int LeastLevelForPlayer();  // of those: what previews promise

  // The same by the backend's draws, which change nothing here. A draw that fails throws. The token counts only when a
  // draw begins: once the backend has drawn, its answer is awaited.
  static Engine::Task<GachaRewardData> DrawFromGachaAsync(Engine::CancellationToken token, std::string gachaID,
                                                          int playerLevel = -1, int encounterLevel = -1);
  static Engine::Task<std::vector<GachaRewardData>> ExtractGachaFromLootTableAsync(Engine::CancellationToken token,
                                                                                   LootList drawLoot);
  static Engine::Task<GachaRewardData> DrawFromGachaRemote(std::string gachaID, int playerLevel = -1,
                                                           int encounterLevel = -1);  // which nothing calls off
  // Asks for each entry once, whatever its quantity. One that is no gacha makes it fail.
  static Engine::Task<std::vector<GachaRewardData>> ExtractGachaFromLootTableRemote(LootList drawLoot);
};

}  // namespace Game
