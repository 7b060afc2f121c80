#pragma once

#include "game/network/client/net_area.h"

namespace Game {

class NetCatalog;
struct PublicPlayerData;
class UsableItemData;
class UsableItemInstance;

// What players offer at their trade posts. The public record "Trades" tells others which offers there are.
class NetTrades : public NetArea {
 public:
  NetTrades(NetConnection& connection, NetCatalog& catalog) : NetArea(connection), catalog_(catalog) {}

  using Trades = std::vector<Backend::Trade>;

  Engine::Event<const Trades&, const std::vector<UsableItemData*>&> OnTradesFetched;  // with the items that are known
  Engine::Event<> OnTradeFetchFailed;
  void CreateTrade(const UsableItemInstance& item, int quantity);
  void GetOpenTrades();
  void BuildTradeInventory();

  Engine::Event<const Trades&> OnOtherPlayerTradesFetched;
  void GetTrades(const std::string& backendID);  // the answer to an earlier call is dropped

 private:
  void OpenTrade(const std::string& instanceId);
  void OnOwnTradesFetched(const Backend::GetPlayerTrades::Answer& answer);
  void PublishTrades();
  void FetchTradesOf(const PublicPlayerData& player, int fetch);

  NetCatalog& catalog_;
  Trades trades_;
  std::vector<UsableItemData*> tradeInventory_;
  int lastTradeFetch_ = 0;
};

}  // namespace Game
