/*
 * Keeps the player's own open trades and looks up those of others. A new trade passes through
 * CreateTrade, OpenTrade and GetOpenTrades, each started by the answer to the one before, and ends
 * in OnOwnTradesFetched, which refreshes trades_, the public record and tradeInventory_. For
 * another player, GetTrades reads that record and FetchTradesOf asks for each trade in it, then
 * raises one event for them all. The two paths share no list, and lastTradeFetch_ belongs to the
 * second alone.
 */
#include "game/network/store/net_trades.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/usable_item_instance.h"
#include "game/network/client/cloud_answers.h"
#include "game/network/players/player_details_request.h"
#include "game/network/players/public_player_data.h"
#include "game/network/store/net_catalog.h"

namespace Game {

void NetTrades::CreateTrade(const UsableItemInstance& item, int quantity) {
  const auto offersIt = [&](const Backend::Trade& trade) {
    return !trade.OfferedInstanceIds.empty() && trade.OfferedInstanceIds.front() == item.InstanceID();
  };
  if (std::ranges::any_of(trades_, offersIt)) return;
  connection_.StartCloudFunctionRequest(
      "createItem", {{"catalogID", item.ID()}, {"quantity", quantity}},
      [this](const Backend::FunctionResult& answer) {
        // The trade offers the instance that the cloud function has just granted, so it can be
        // opened only once this answer is there.
        OpenTrade(CloudAnswers::Member(answer.Result, "ItemGrantResults").at(0).at("ItemInstanceId"));
      },
      connection_.Logging("TRADE>> Couldn't create trade item: "));
}

void NetTrades::OpenTrade(const std::string& instanceId) {
  // The trade in the answer isn't used. The whole list is fetched again instead, which also renews
  // the public record.
  connection_.Send(
      Backend::OpenTrade{{instanceId}},
      [this](const Backend::Trade&) {
        SLog::Log(LogCat::Store, "TRADE>> Created a new trade!");
        GetOpenTrades();
      },
      connection_.Logging("TRADE> Error creating trade! "));
}

void NetTrades::GetOpenTrades() {
  SLog::Log(LogCat::Store, "TRADE>> Checking trades...");
  // The list is empty from here until the answer comes, and stays so if the request fails.
  // tradeInventory_ keeps its items until it is built again.
  trades_.clear();
  connection_.Send(Backend::GetPlayerTrades{}, std::bind_front(&NetTrades::OnOwnTradesFetched, this),
                   [this](const Backend::Error& error) {
                     Engine::Log::Error("TRADE>> Error getting open trades: {0}", error.Report());
                     OnTradeFetchFailed.Raise();
                   });
}

void NetTrades::OnOwnTradesFetched(const Backend::GetPlayerTrades::Answer& answer) {
  for (const Backend::Trade& trade : answer.Opened) {
    SLog::Log(LogCat::Store, "TRADE>> Open trade: {0} selling {1} items.", trade.OfferingPlayerId,
              trade.OfferedInstanceIds.size());
  }
  for (const Backend::Trade& trade : answer.Accepted) {
    SLog::Log(LogCat::Store, "TRADE>> Accepted trade: {0} selling {1}", trade.OfferingPlayerId,
              Engine::Join(trade.OfferedInstanceIds, ","));
  }
  // This comes first because both of the next calls read trades_. Accepted trades are only logged
  // and not kept.
  trades_ = answer.Opened;
  PublishTrades();
  BuildTradeInventory();
  // Listeners get the answer's own list and a copy of the items, so one that calls GetOpenTrades
  // or BuildTradeInventory doesn't change them under the others.
  OnTradesFetched.Raise(answer.Opened, std::vector(tradeInventory_));
}

// Writes the IDs with commas between them, as FetchTradesOf splits them: trades a1 and b2 become
// "a1,b2". With no open trade the text is empty, which replaces the earlier record.
void NetTrades::PublishTrades() {
  std::vector<std::string> ids;
  for (const Backend::Trade& trade : trades_) ids.push_back(trade.TradeId);
  connection_.Send(
      Backend::UpdateUserData{{{"Trades", Engine::Join(ids, ",")}}, Backend::Permission::Public},
      [](Backend::Done) { SLog::Log(LogCat::Store, "TRADE>> Updated trades successfully!"); },
      connection_.Logging("TRADE>> Error updating trades: "));
}

// Trades without a catalogue item, or with one that the game or the catalogue doesn't know, are
// skipped. So the list can be shorter than trades_, and an index in one doesn't fit the other.
void NetTrades::BuildTradeInventory() {
  tradeInventory_.clear();
  for (const Backend::Trade& trade : trades_) {
    if (trade.OfferedCatalogItemIds.empty()) continue;
    const std::string& itemId = trade.OfferedCatalogItemIds.front();
    UsableItemData* data = MetaData().GetItemByID(itemId);
    if (data && catalog_.CatalogItems().Contains(itemId)) tradeInventory_.push_back(data);
  }
}

void NetTrades::GetTrades(const std::string& backendID) {
  const auto request = std::make_shared<PlayerDetailsRequest>(backendID);
  // Each call takes the next number. If calls 1 and 2 are both waiting and the answer to 1
  // arrives, 1 no longer equals lastTradeFetch_ and the answer is dropped. The reference is tested
  // first, as this object may be gone by then.
  request->OnSuccess = [self = Engine::Ref(this), fetch = ++lastTradeFetch_](PlayerDetailsRequest& answered) {
    if (self && answered.PlayerData && fetch == self->lastTradeFetch_) self->FetchTradesOf(*answered.PlayerData, fetch);
  };
  request->ExecuteRequest();
}

static constexpr size_t mostTrades = 100;  // that the backend lets one player have

// A trade that can't be had, perhaps because it was closed, is left out.
void NetTrades::FetchTradesOf(const PublicPlayerData& player, int fetch) {
  // These views point into player.Trades, so they serve only within this call; each request below
  // gets a string of its own.
  std::vector<std::string_view> ids = Engine::Split(player.Trades, ',');
  // An empty piece would count as a trade and cost a request.
  std::erase(ids, "");
  ids.resize(std::min(ids.size(), mostTrades));
  // With no request there would be no answer to count down, so the event is raised here.
  if (ids.empty()) return OnOtherPlayerTradesFetched.Raise({});

  const auto trades = std::make_shared<Trades>();
  // The count starts at the full number before anything is sent. With three IDs it goes 3, 2, 1,
  // 0, and the last answer raises the event, unless GetTrades was called again meanwhile.
  const auto countDown = [this, fetch, trades, pendingChecks = std::make_shared<size_t>(ids.size())] {
    if (--*pendingChecks == 0 && fetch == lastTradeFetch_) OnOtherPlayerTradesFetched.Raise(*trades);
  };
  for (const std::string_view id : ids) {
    connection_.Send(
        Backend::GetTradeStatus{std::string(id), player.BackendID},
        [=](const Backend::Trade& trade) {
          // The trade is added before the countdown, which may raise the event with the list at
          // once. The list is in the order of the answers, not of the IDs.
          trades->push_back(trade);
          // Failures count down too, or a single one would keep the event from ever coming.
          countDown();
        },
        [=](const Backend::Error&) { countDown(); });
  }
}

}  // namespace Game
