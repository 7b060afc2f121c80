#include "game/network/seasons/season_views.h"

#include "game/network/net_manager.h"

namespace Game::UI {

SeasonState SeasonData::SeasonState() const {
  return NetManager::Instance()->GetSeasonState();
}

const StoreData::Items* SeasonData::WinningFactionRewards() const {
  return SeasonFactionRewards.Find(NetManager::Instance()->GetWinningFaction());
}

}  // namespace Game::UI
