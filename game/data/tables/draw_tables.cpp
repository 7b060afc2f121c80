/*
 * Looks a draw up by ID or MetaID in one pass, so the earlier row wins.
 */
#include "game/data/tables/draw_tables.h"

#include "game/data/records/shops/gacha_data.h"

namespace Game {

Game::GachaData* DrawTables::GetGachaData(std::string_view gachaID) const {
  return FindRow(GachaData,
                 [&](const Game::GachaData& gacha) { return gacha.ID() == gachaID || gacha.MetaID() == gachaID; });
}

}  // namespace Game
