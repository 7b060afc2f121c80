#pragma once

#include "game/items/gacha/backend_draws.h"
#include "game/network/client/net_area.h"

namespace Game {

class GachaData;
class IOverridableData;

// Gacha boxes and loot tables, drawn by the backend. A draw that gives nothing has failed.
class NetDraws : public NetArea {
 public:
  explicit NetDraws(NetConnection& connection) : NetArea(connection) {}

  using Results = IBackendDraws::Results;
  using DrawCallback = std::function<void(const Results&)>;

  void FetchGachaData();
  // Of the boxes that the backend knows, by their own identifier or that of their loot.
  std::shared_ptr<Game::GachaData> GachaData(std::string_view id) const;
  bool IsGacha(std::string_view id) const { return GachaData(id) != nullptr; }
  bool IsGacha(const IOverridableData& item) const;

  void DrawFromGacha(const std::string& gachaId, DrawCallback resultCallback, ErrorCallback errorCallback,
                     int playerLevel, int encounterLevel);
  void DrawFromLootTableGroup(const std::string& tableId, DrawCallback resultCallback, ErrorCallback errorCallback);
  Engine::Task<Results> DrawFromGacha(std::string gachaId, int playerLevel, int encounterLevel);
  Engine::Task<Results> DrawFromLootTableGroup(std::string tableId);

 private:
  Engine::Task<> Tell(Engine::Task<Results> draw, DrawCallback resultCallback, ErrorCallback errorCallback);

  std::vector<std::shared_ptr<Game::GachaData>> gachaData_;
};

}  // namespace Game
