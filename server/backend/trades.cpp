// A trade puts items on show. The game has no way to accept or cancel one, so all stay open.

#include "server/backend/trades.h"

#include "engine/base/text.h"
#include "server/backend/inventory.h"
#include "server/backend/operation.h"

namespace Server {

static constexpr size_t mostItemsInTrade = 10;
static constexpr int mostOpenTrades = 100;

// Documents fills Keeper just when there are offers, and in upper case. Without the first test an
// empty id would equal the empty Keeper.
bool IsKeeper(const Call& call, const std::string& playerId) {
  return !call.Documents.KeepersOffers.empty() && Engine::ToUpper(playerId) == call.Documents.Keeper;
}

// Made anew from the configuration at each call, with no rows behind them. The place in the list,
// from 1, is the id of both the trade and its instance, so two offers give the trades "1" and "2".
// Reordering the offers changes what an id stands for.
static std::vector<Backend::Trade> KeepersTrades(const Call& call) {
  std::vector<Backend::Trade> trades;
  for (const std::string& item : call.Documents.KeepersOffers) {
    const std::string id = Engine::ToText(std::ssize(trades) + 1);
    trades.push_back({id, call.Documents.Keeper, {id}, {item}, "Open", call.Now});
  }
  return trades;
}

// Three offers give "1,2,3", the ids under which GetTradeStatus finds the same trades.
Backend::Texts KeepersRecords(const Call& call) {
  std::vector<std::string> ids;
  for (const Backend::Trade& trade : KeepersTrades(call)) ids.push_back(trade.TradeId);
  return {{"Trades", Engine::Join(ids, ",")}};
}

// Both queries read through here, so the keeper's trades and stored ones look alike to them. The
// rows are compared with the id as it is spelled, which is why GetTradeStatus puts the client's
// spelling in upper case first.
static std::vector<Backend::Trade> TradesOf(Call& call, const std::string& player) {
  if (IsKeeper(call, player)) return KeepersTrades(call);
  std::vector<Backend::Trade> trades;
  for (const Row& row : call.Database.Run(
           "SELECT id, instances, items, opened_at FROM trades WHERE player = $1 ORDER BY place", player)) {
    trades.push_back({row.Text(0), player, Engine::ParseJson(row.Text(1)), Engine::ParseJson(row.Text(2)), "Open",
                      Engine::FromUnixMilliseconds(row.Number(3))});
  }
  return trades;
}

static Backend::Trade GetTradeStatus(Call& call, const Backend::GetTradeStatus& request) {
  for (const Backend::Trade& trade : TradesOf(call, Engine::ToUpper(request.OfferingPlayerId))) {
    if (trade.TradeId == request.TradeId) return trade;
  }
  throw Refusal(ErrorCode::NotFound, "There is no such trade.");
}
static const Operation getTradeStatusOperation(&GetTradeStatus);

static Backend::Trade OpenTrade(Call& call, const Backend::OpenTrade& request) {
  if (request.OfferedInstanceIds.empty() || request.OfferedInstanceIds.size() > mostItemsInTrade) {
    throw Refusal(ErrorCode::InvalidRequest, Engine::Format("A trade offers 1 to {0} items.", mostItemsInTrade));
  }
  // Has to come before the count. Otherwise two openings at once could both read 99 and both add a
  // trade, with the same place.
  call.Database.Lock("trades " + call.Player);
  const int64_t open = call.Database.Number("SELECT COUNT(*) FROM trades WHERE player = $1", call.Player);
  if (open >= mostOpenTrades) throw Refusal(ErrorCode::LimitExceeded, "The player has too many open trades.");
  Engine::Json items;
  // Keeps the order of the request, so that the two lists in the row match by position.
  for (const std::string& instance : request.OfferedInstanceIds) items.push_back(TakeAway(call, instance));
  const std::string id = call.NewId();
  // The count serves as the place: with trades at 0, 1 and 2, the next one gets 3. This holds as
  // long as no single trade is removed.
  call.Database.Run("INSERT INTO trades VALUES ($1, $2, $3, $4, $5, $6)", id, call.Player, open,
                    Engine::PrintJson(request.OfferedInstanceIds), Engine::PrintJson(items), call.Milliseconds());
  // Reads the row back, so the answer has the same form as later queries. The id is put in upper
  // case on the way, so call.Player must be spelled that way already.
  return GetTradeStatus(call, {id, call.Player});
}
static const Operation openTradeOperation(&OpenTrade);

static Backend::GetPlayerTrades::Answer GetPlayerTrades(Call& call, const Backend::GetPlayerTrades&) {
  return {.Opened = TradesOf(call, call.Player)};
}
static const Operation getPlayerTradesOperation(&GetPlayerTrades);

}  // namespace Server
