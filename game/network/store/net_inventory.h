#pragma once

#include <set>
#include <span>

#include "game/core/owned_things.h"
#include "game/network/client/net_area.h"
#include "game/network/store/currency_reports.h"

namespace Game {

class NetCatalog;

// The player's inventory on the backend is a letter box: what arrives there is taken into the profile, once, and then
// consumed. For the currencies "HC", "SC" and "FC" the backend is the truth, and hears of every change.
class NetInventory : public NetArea {
 public:
  NetInventory(NetConnection& connection, NetCatalog& catalog) : NetArea(connection), catalog_(catalog) {}

  using Instances = std::vector<Backend::ItemInstance>;

  Engine::Event<> OnInventoryLoaded;
  void LoadInventory();  // waits for the profile to be loaded, which would replace whatever it was given before
  void ForceInventoryRefresh() { LoadInventory(); }
  void HandleInventory();
  static Instances Untaken(Instances items);  // what of them the profile hasn't been given yet

  // As of the last load
  const Instances& Inventory() const { return inventory_; }
  const Backend::Amounts& Currencies() const { return currencies_; }
  const Engine::OrderedMap<std::string, Engine::DateTime>& CurrenciesTimer() const { return currenciesTimer_; }

  // For what the profile has just been given. It is saved first, and these uses are never handed to it again.
  void ConsumeItemsOnBackend(std::span<const Backend::ItemInstance> consumedItems);
  void ConsumeItem(const Backend::ItemInstance& item);  // all its uses
  void ConsumeItem(const UsableItemInstance& item);     // one use
  void ConsumeItem(const std::string& itemInstanceId);  // one use
  // The instances of which a use is being consumed
  const std::set<std::string>& WaitingToConsume() const { return waitingToConsume_; }

  // The remainder is the new balance. Changes before the login are sent after it; so are those lost with the line,
  // or with the last run of the game. The profile is saved before the backend hears of one.
  void SpendCurrency(const std::string& currencyName, int amount, int remainder);
  void AccumulateCurrency(const std::string& currencyName, int amount, int remainder);
  void ResetCurrency(const std::string& tag, int amount);
  void RepeatReportsOfLastRun();  // before the loaded purse changes, as that tells which of them it has
  void ResetStatistic(const std::string& statistic, int value);

  void UpgradeItemRequest(const UsableItemInstance& item, int level, CloudCallback successCallback,
                          ErrorCallback errorCallback);
  void ModifyItemUsesRequest(const std::string& itemInstanceId, int numberOfUses);
  void GrantItemsToUserRequest(const std::vector<std::string>& itemsToAdd, const std::vector<int>& itemsLevel,
                               CloudCallback successCallback, ErrorCallback errorCallback);
  void AddItemToInventory(std::span<const Item>, bool) {}  // items stay on the device

 private:
  void FetchInventory();
  void OnInventoryFetched(const Backend::Inventory& inventory);
  void TellUnknownCurrencies();
  void SyncCurrencies();
  void ForgetWhatIsGone();
  void ConsumeAgainWhatFailed();
  Engine::Task<> Consume(Engine::Task<bool> isSaved, std::string itemId, std::string instanceId, int count);
  void OnConsumed(const std::string& instanceId, int count);
  Backend::ItemInstance* FindInstance(const std::string& instanceId);  // of the last load
  void ReportCurrency(const std::string& function, const std::string& currency, int amount);
  Engine::Task<> SaveThenSend(CurrencyReport report);
  void SendReport(const CurrencyReport& report);

  NetCatalog& catalog_;
  Instances inventory_;
  bool isOutdated_ = false;  // nobody knows whether the backend has consumed something
  Engine::DateTime fetchedAt_;
  Backend::Amounts currencies_;
  Engine::OrderedMap<std::string, Engine::DateTime> currenciesTimer_;
  CurrencyReports unanswered_;
  int currencyReports_ = 0;    // balances that were asked for before the last one are out of date
  int reportsBeingSaved_ = 0;  // of which the backend hasn't heard: its balances wait for them
  bool mustFetch_ = false;     // once it has

  std::multiset<std::string> itemsToConsume_;  // that the backend is being told of
  std::set<std::string> waitingToConsume_;
};

}  // namespace Game
