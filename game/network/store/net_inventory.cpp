/*
 * Fetches the player's inventory and balances from the backend, hands new instances to the profile
 * and tells the backend what was used up. LoadInventory leads to OnInventoryFetched, which fills
 * the lists; HandleInventory later gives the untaken part to the profile and has it consumed.
 * UntakenUses in the profile remembers how many uses of an instance are still to be given, so a
 * lost answer doesn't give them twice. Currency changes go the other way, as reports sent after a
 * save. Fetches and reports are kept apart by counters, so that an old balance can't overwrite a
 * newer one.
 */
#include "game/network/store/net_inventory.h"

#include <algorithm>

#include "engine/async/waits.h"
#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/items/usable_item_instance.h"
#include "game/network/players/net_records.h"
#include "game/network/store/currency_codes.h"
#include "game/network/store/net_catalog.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/store/player_shop.h"

namespace Game {

// An instance without a count of uses is treated as having one.
static int UsesOf(const Backend::ItemInstance& item) {
  return item.RemainingUses.value_or(1);
}

// An instance without an entry is wholly untaken. The clamp covers an entry that exceeds the
// backend's count: an entry of 5 with 3 uses left gives 3.
static int UntakenUsesOf(const Backend::ItemInstance& item) {
  const int* untaken = Profile().Shop.UntakenUses.Find(item.ItemInstanceId);
  return untaken ? std::clamp(*untaken, 0, UsesOf(item)) : UsesOf(item);
}

// Its end finds the save on the disk, or answers that it isn't.
static Engine::Task<bool> SaveWhatWasTaken() {
  if (!Profile().Save.SaveToStorage()) co_return false;
  try {
    co_await Profile().Save.Stored();
    co_return true;
  } catch (const std::system_error&) {  // the log has it
    co_return false;
  }
}

// Stands in for a save, so that Consume can await the same kind of task either way.
static Engine::Task<bool> NothingToSave() {
  co_return true;
}

void NetInventory::LoadInventory() {
  PlayerProfileComponent& profile = Profile();
  if (profile.IsLoaded) return FetchInventory();
  // Unsubscribing first leaves a single subscription, however often this is called before the
  // profile is loaded.
  profile.ProfileLoaded.Unsubscribe<&NetInventory::FetchInventory>(*this);
  profile.ProfileLoaded.Subscribe<&NetInventory::FetchInventory>(*this);
}

void NetInventory::FetchInventory() {
  // Makes the subscription fire once: later loads of the profile don't fetch through it again.
  Profile().ProfileLoaded.Unsubscribe<&NetInventory::FetchInventory>(*this);
  // While a report is being saved the backend's balance lacks it, so the fetch is put off.
  // SaveThenSend makes up for it when the last report is out.
  mustFetch_ = reportsBeingSaved_ > 0;
  if (mustFetch_) return;
  SLog::Log(LogCat::Store, "LoadInventory");
  const auto onAnswer = [this, reportsBefore = currencyReports_](const Backend::Inventory& inventory) {
    // A report since the request makes the balances in this answer doubtful. If the counter was 4
    // at the request and is 5 now, the answer is dropped and a new one is asked for.
    if (currencyReports_ != reportsBefore) return FetchInventory();
    OnInventoryFetched(inventory);
  };
  connection_.Send(Backend::GetUserInventory{}, onAnswer, connection_.Logging("Failed to load inventory! "));
}

void NetInventory::OnInventoryFetched(const Backend::Inventory& inventory) {
  inventory_ = inventory.Items;
  isOutdated_ = false;
  fetchedAt_ = ServerClock::GetServerTime();
  // Looks up instances in inventory_, so the new list must be in place already.
  ForgetWhatIsGone();
  currencies_ = inventory.Balances;
  currenciesTimer_ = inventory.RechargeTimes;
  for (const Backend::ItemInstance& item : inventory_) {
    SLog::Log(LogCat::Store, "Inventory: {0}, uses: {1}, custom data: {2}", item.ItemId, UsesOf(item),
              !item.CustomData.empty());
  }
  TellUnknownCurrencies();
  SyncCurrencies();
  // Started before the event is raised, so listeners of OnInventoryLoaded find the loading of the
  // catalogue already requested.
  catalog_.LoadCatalog();
  OnInventoryLoaded.Raise();
}

void NetInventory::ForgetWhatIsGone() {
  // Loops over a copy, because Remove changes the map. An entry whose instance the backend no
  // longer lists has nothing left to guard.
  for (const auto& [instanceId, uses] : Engine::OrderedMap(Profile().Shop.UntakenUses)) {
    if (!FindInstance(instanceId)) Profile().Shop.UntakenUses.Remove(instanceId);
  }
}

// The player's own server may have lost its database. What he has then is what his profile says.
void NetInventory::TellUnknownCurrencies() {
  // A code that is missing from the answer is not a balance of 0. It is reported with the
  // profile's amount, while a 0 that is present is left for SyncCurrencies to apply.
  for (const char* code : {"HC", "SC", "FC"}) {
    if (!currencies_.Contains(code))
      ResetCurrency(code, Profile().Resources.GetCurrencyAmount(ResourceOfCurrency(code)));
  }
}

// Goes through the codes of the answer alone, so a currency that the backend doesn't know keeps
// its amount in the profile.
void NetInventory::SyncCurrencies() {
  PlayerProfileComponent& profile = Profile();
  for (const auto& [code, balance] : currencies_) {
    ResourceData* resource = ResourceOfCurrency(code);
    if (resource && profile.Resources.Currencies.SyncResource(resource, balance)) {
      profile.MarkProfileAsChanged(NetRecords::maxSaveInterval);
    }
  }
}

// The profile passes over boxes that stand alone. They get here when the answer to their purchase was lost.
static void OpenBoxesAmong(NetInventory::Instances items) {
  std::erase_if(items, [](const auto& item) {
    const bool isGift = item.CustomData.Contains("Message"), wasOpenedWithItsBundle = !item.BundleParent.empty();
    return isGift || wasOpenedWithItsBundle;
  });
  const LootList drawn = NetCatalog::OpenBoxes(items);
  if (!drawn.empty()) Profile().Shop.HandleStoreBundlePopUp(drawn);
}

// A week may have ended meanwhile, and brought its gifts.
void NetInventory::HandleInventory() {
  const bool isOld = ServerClock::GetServerTime() - fetchedAt_ > std::chrono::hours(1);
  // Only starts the fetch. Nothing is taken in this call; that needs another one once the new list
  // is there.
  if (isOutdated_ || isOld) return FetchInventory();
  ConsumeAgainWhatFailed();
  // LoadItems answers with the instances it took, and only these are opened and consumed. The
  // boxes are opened before ConsumeItemsOnBackend starts its save.
  const Instances taken = Profile().Shop.LoadItems(Untaken(inventory_));
  OpenBoxesAmong(taken);
  ConsumeItemsOnBackend(taken);
}

// Works on its own copy, so inventory_ keeps the backend's counts. An instance with 5 uses and an
// entry of 2 comes out with 2, and one with an entry of 0 is left out. RemainingUses that are
// unset stay unset, as ConsumeItemsOnBackend tells lasting items by that.
NetInventory::Instances NetInventory::Untaken(Instances items) {
  Instances untaken;
  for (Backend::ItemInstance& item : items) {
    const int uses = UntakenUsesOf(item);
    if (uses == 0) continue;
    if (item.RemainingUses) item.RemainingUses = uses;
    untaken.push_back(std::move(item));
  }
  return untaken;
}

void NetInventory::ConsumeAgainWhatFailed() {
  for (const Backend::ItemInstance& item : Instances(inventory_)) {
    // The uses that the profile has but the backend still lists: with 5 uses and 2 untaken, 3 are
    // consumed again. An instance in itemsToConsume_ is skipped, since its request is still under
    // way and a second one would consume too much.
    const int taken = UsesOf(item) - UntakenUsesOf(item);
    if (taken == 0 || !item.RemainingUses || itemsToConsume_.contains(item.ItemInstanceId)) continue;
    MoreAsync::FireAndForgetTask(Consume(SaveWhatWasTaken(), item.ItemId, item.ItemInstanceId, taken));
  }
}

// What the profile couldn't save stays on the backend: in the next run it is given again.
void NetInventory::ConsumeItemsOnBackend(std::span<const Backend::ItemInstance> consumedItems) {
  if (consumedItems.empty()) return;
  // All entries are set before the save starts, so that one save holds both the gain and the note
  // that it was taken.
  for (const Backend::ItemInstance& item : consumedItems) Profile().Shop.UntakenUses.Set(item.ItemInstanceId, 0);
  // One save serves all the instances; each Consume awaits the same task.
  const Engine::Task<bool> isSaved = SaveWhatWasTaken();
  for (const Backend::ItemInstance& item : consumedItems) {
    if (!item.RemainingUses) continue;  // it stays on the backend, and stays taken
    MoreAsync::FireAndForgetTask(Consume(isSaved, item.ItemId, item.ItemInstanceId, UsesOf(item)));
  }
}

// Neither saves the profile nor touches UntakenUses, unlike ConsumeItemsOnBackend.
void NetInventory::ConsumeItem(const Backend::ItemInstance& item) {
  MoreAsync::FireAndForgetTask(Consume(NothingToSave(), item.ItemId, item.ItemInstanceId, UsesOf(item)));
}

void NetInventory::ConsumeItem(const UsableItemInstance& item) {
  // Without an instance identifier there is nothing that the backend could consume.
  if (item.ItemInstanceID.empty()) return;
  MoreAsync::FireAndForgetTask(Consume(NothingToSave(), item.ID(), item.ItemInstanceID, 1));
}

// A second call for the same instance does nothing while the first is under way. Otherwise the
// entry drops by one, say from 3 to 2, and is saved before the backend is told. An instance that
// the last load didn't have gets 0.
void NetInventory::ConsumeItem(const std::string& itemInstanceId) {
  if (waitingToConsume_.contains(itemInstanceId)) return;
  const Backend::ItemInstance* item = FindInstance(itemInstanceId);
  Profile().Shop.UntakenUses.Set(itemInstanceId, item ? std::max(0, UntakenUsesOf(*item) - 1) : 0);
  waitingToConsume_.insert(itemInstanceId);
  MoreAsync::FireAndForgetTask(Consume(SaveWhatWasTaken(), "", itemInstanceId, 1));
}

Engine::Task<> NetInventory::Consume(Engine::Task<bool> isSaved, std::string itemId, std::string instanceId,
                                     int count) {
  const std::string subject = Engine::Format("itemID:[{0}] with instanceID: [{1}]", itemId, instanceId);
  // Every way out has to call this, or the instance would count as under way for good and never be
  // consumed again. The iterator removes this call's own entry from the multiset, so that others
  // for the same instance stay.
  const auto end = [this, instanceId, underWay = itemsToConsume_.insert(instanceId)] {
    itemsToConsume_.erase(underWay);
    waitingToConsume_.erase(instanceId);
  };
  // Without a save the backend keeps the uses, and so can give them again if the game ends now.
  if (!co_await isSaved) co_return end();
  if (!connection_.ConnectedToBackend()) {
    Engine::Log::Warning("Can't consume {0}: the backend is not connected.", subject);
    co_return end();
  }
  connection_.Send(
      Backend::ConsumeItem{instanceId, count},
      [=, this](Backend::Done) {
        end();
        SLog::Log(LogCat::Store, "Consumed {0}", subject);
        OnConsumed(instanceId, count);
      },
      [=, this](const Backend::Error& error) {
        end();
        isOutdated_ = true;  // it may be only the answer that was lost
        Engine::Log::Error("Couldn't consume {0}: {1}", subject, error.Report());
      });
}

// The list of the last load is handed to the profile after every change of scene, so it must hear of this too.
void NetInventory::OnConsumed(const std::string& instanceId, int count) {
  // Keeps the list in step with UntakenUses. After consuming 3 of 5 uses it says 2, which equals
  // the entry, so ConsumeAgainWhatFailed finds nothing to repeat. The instance may be missing if a
  // newer list has come in.
  if (Backend::ItemInstance* item = FindInstance(instanceId)) item->RemainingUses = std::max(0, UsesOf(*item) - count);
}

// The pointer leads into inventory_ and is good only until the next load replaces that list.
Backend::ItemInstance* NetInventory::FindInstance(const std::string& instanceId) {
  return Engine::FirstOrNone(inventory_, instanceId, &Backend::ItemInstance::ItemInstanceId);
}

void NetInventory::SpendCurrency(const std::string& currencyName, int amount, int /*remainder*/) {
  ReportCurrency("spendCurrency", currencyName, amount);
}

// The tracking is skipped while there is no connection, but the report is made in any case.
void NetInventory::AccumulateCurrency(const std::string& currencyName, int amount, int remainder) {
  TrackingManager* tracking = FindTracking();
  if (tracking && connection_.ConnectedToBackend()) {
    tracking->TrackAccumulateCurrency(currencyName, amount, remainder, "TBD");
  }
  ReportCurrency("accumulateCurrency", currencyName, amount);
}

// The amount is the whole balance, not a change to it.
void NetInventory::ResetCurrency(const std::string& tag, int amount) {
  ReportCurrency("resetCurrency", tag, amount);
}

void NetInventory::ReportCurrency(const std::string& function, const std::string& currency, int amount) {
  // Counted at once, not when the report is sent, so that an answer already on its way is
  // recognised as out of date.
  ++currencyReports_;
  MoreAsync::FireAndForgetTask(SaveThenSend(unanswered_.Add(function, currency, amount)));
}

// A game that is killed in between must not have paid for what it hasn't saved, or be paid twice for one reward.
Engine::Task<> NetInventory::SaveThenSend(CurrencyReport report) {
  ++reportsBeingSaved_;
  co_await Engine::EndOfFrame{};  // the operation that pays is over by then
  co_await SaveWhatWasTaken();
  SendReport(report);
  // With two reports under way, the first brings the count from 2 to 1 and leaves the fetch
  // waiting; the second brings it to 0 and makes it.
  if (--reportsBeingSaved_ == 0 && mustFetch_) FetchInventory();
}

// These go out directly, without a new save and without passing through ReportCurrency.
void NetInventory::RepeatReportsOfLastRun() {
  for (const CurrencyReport& report : unanswered_.TakeThoseOfLastRun()) SendReport(report);
}

void NetInventory::SendReport(const CurrencyReport& report) {
  // Counted here too, since reports of the last run get here without ReportCurrency and must
  // outdate a running fetch as well.
  ++currencyReports_;
  const auto onSuccess = [this, report](const Backend::FunctionResult&) {
    unanswered_.Remove(report);
    // Cuts the name before "Currency", so "spendCurrency" is logged as "spend".
    const std::string_view verb = std::string_view(report.Function).substr(0, report.Function.find("Currency"));
    SLog::Log(LogCat::Store, "Was able to {0} {1} of {2}", verb, report.Amount, report.Currency);
  };
  const auto onError = [this, report](const Backend::Error& error) {
    // A refusal is an answer, so the report is done with. After other errors it stays in
    // unanswered_.
    if (error.Code == Backend::ErrorCode::FunctionRefused) unanswered_.Remove(report);
    connection_.Logging(report.Function == "spendCurrency" ? "SpendCurrency: " : report.Function + ": ")(error);
  };
  connection_.SendUntilAnswered(
      {report.Function, {{"Currency", report.Currency}, {"Amount", report.Amount}}, report.Receipt}, onSuccess,
      onError);
}

void NetInventory::ResetStatistic(const std::string& statistic, int value) {
  connection_.StartCloudFunctionRequest("resetStatistic", {{"Statistic", statistic}, {"Value", value}});
}

void NetInventory::UpgradeItemRequest(const UsableItemInstance& item, int level, CloudCallback successCallback,
                                      ErrorCallback errorCallback) {
  connection_.StartCloudFunctionRequest("upgradeWeaponInstance",
                                        {{"Level", level}, {"ItemInstanceID", item.ItemInstanceID}}, successCallback,
                                        errorCallback);
}

// The number is sent as an addition, not as a new total. The list here keeps its old count until
// the next load.
void NetInventory::ModifyItemUsesRequest(const std::string& itemInstanceId, int numberOfUses) {
  connection_.StartCloudFunctionRequest("ModifyItemUses",
                                        {{"ItemInstanceID", itemInstanceId}, {"UsesToAdd", numberOfUses}});
}

void NetInventory::GrantItemsToUserRequest(const std::vector<std::string>& itemsToAdd,
                                           const std::vector<int>& itemsLevel, CloudCallback successCallback,
                                           ErrorCallback errorCallback) {
  connection_.StartCloudFunctionRequest("craftItem",
                                        {{"ItemIds", itemsToAdd}, {"Levels", itemsLevel}, {"Annotation", "TEST"}},
                                        successCallback, errorCallback);
}

}  // namespace Game
