/*
 * Hands tracked events to the analytics service, the backend and the engine's analytics, each in
 * the form it takes. A consumer first decides whether it is ready and wants the event, then
 * reshapes the parameters and sends them. The analytics consumer starts in steps: the connection
 * leads to the request for the test group, and that answer to the start of the service. The
 * parameters come by reference, so what one consumer writes into them is seen by those called
 * after it.
 */
#include "game/network/tracking/tracking_consumers.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/online/services/reports.h"
#include "game/core/json/json_token_extentions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/resource_tables.h"
#include "game/network/client/app_version.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/network/players/net_accounts.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/network/tracking/tracking_settings.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"

namespace Game {

// Names are compared exactly, upper and lower case included.
bool TrackingConsumer::ShouldTrack(const std::string& eventName) const {
  return observedEvents_.empty() || std::ranges::count(observedEvents_, eventName) > 0;
}

DeltaDNATrackingConsumer::DeltaDNATrackingConsumer(NetManager& client)
    : TrackingConsumer("Analytics"), client_(client) {
  client.OnBackendConnected.Subscribe<&DeltaDNATrackingConsumer::OnBackendConnected>(*this);
}

void DeltaDNATrackingConsumer::OnBackendConnected(bool isConnected) {
  if (!isConnected) return;
  // One connection is enough. If this stayed subscribed, a later one would ask for the group and
  // start the service again.
  client_->OnBackendConnected.Unsubscribe<&DeltaDNATrackingConsumer::OnBackendConnected>(*this);
  // Subscribing comes before the request, so the answer can't be missed however soon it comes.
  client_->Accounts.OnBackendABGroupFetched.Subscribe<&DeltaDNATrackingConsumer::OnBackendABGroupFetched>(*this);
  client_->Accounts.GetABGroup();
}

void DeltaDNATrackingConsumer::OnBackendABGroupFetched() {
  client_->Accounts.OnBackendABGroupFetched.Unsubscribe<&DeltaDNATrackingConsumer::OnBackendABGroupFetched>(*this);
  Engine::Analytics::Start(
      {.EnvironmentKey = TrackingSetting(client_->Configuration.DeltaLive() ? "liveKey" : "developmentKey"),
       .CollectEndpoint = TrackingSetting("collectEndpoint") + "/collect/api",
       .EngageEndpoint = TrackingSetting("engageEndpoint"),
       .ClientVersion = AppVersion::GetVersion(),
       .UserId = client_->Connection.BackendID()});
  // Until this is set TrackEvent drops its events; they aren't kept for later.
  isInitialized_ = true;
}

Engine::Json DeltaDNATrackingConsumer::CommonParameters() const {
  const PlayerProfileComponent& profile = Profile();
  return {{"clientVersion", Engine::Analytics::ClientVersion()},
          {"isDeveloper", client_->Accounts.IsDeveloper() ? 1 : 0},
          {"hardCurrencyBalance", profile.Resources.Currencies.Quantity(MetaData().Resources.HardCurrency)},
          {"waterBalance", profile.Resources.Currencies.Quantity(MetaData().Resources.WaterCurrency)},
          {"userLevel", profile.Experience.PlayerLevel()},
          {"abGroupID", client_->Accounts.ABGroup()}};
}

// The service wants items and currencies apart.
static Engine::Json SortProducts(const Engine::Json& entries) {
  // An entry goes by the key that it carries, "item" or "virtualCurrency". One item and two
  // currencies give a list of one under "items" and a list of two under "virtualCurrencies". A
  // kind that doesn't occur gets no list, and null gives an empty object.
  Engine::Json products = Engine::Json::object();
  for (const Engine::Json& entry : entries) {
    if (entry.contains("item")) products["items"].push_back(entry);
    if (entry.contains("virtualCurrency")) products["virtualCurrencies"].push_back(entry);
  }
  return products;
}

// passedOn arrives with the common parameters, and only the names listed here are added to it. A
// new field of a transaction doesn't reach this service until it is named here.
static void RecordTransactionEvent(const Engine::Json& parameters, Engine::Json passedOn) {
  for (const char* name :
       {"transactorId", "productId", "seasonID", "seasonTrack", "seasonTier", "seasonPointBalance", "paymentCountry"}) {
    if (parameters.contains(name)) passedOn[name] = parameters[name];
  }
  Engine::Analytics::RecordTransaction(
      {.Name = JsonTokenExtentions::SafeGetString(parameters, "transactorId", "transaction"),
       .Type = JsonTokenExtentions::SafeGetString(parameters, "type", ""),
       .ProductsReceived = SortProducts(parameters.value("productsReceived", Engine::Json())),
       .ProductsSpent = SortProducts(parameters.value("productsSpent", Engine::Json())),
       .Parameters = std::move(passedOn)});
}

void DeltaDNATrackingConsumer::TrackEvent(const std::string& eventName, Engine::Json& parameters) {
  if (!isInitialized_ || !ShouldTrack(eventName)) return;
  const Engine::Json common = CommonParameters();
  // This writes into the caller's object: a common parameter replaces one of the same name, and
  // the consumers that follow receive them too.
  parameters.update(common);
  if (eventName == "transaction") {
    RecordTransactionEvent(parameters, common);
  } else if (eventName == "TrackSpendCurrency") {
    // Spending is recorded as a "transaction" with the currency as product and the amount as
    // quantity; amountLeft isn't passed on. A missing field makes at() throw, which
    // TrackingManager catches and logs.
    Engine::Json spent = common;
    spent.update({{"product", parameters.at("currencyName")}, {"quantity", parameters.at("amountSpent")}});
    Engine::Analytics::RecordEvent("transaction", spent);
  } else {
    // Names go out in lower case, so "LevelUp" is recorded as "levelup".
    Engine::Analytics::RecordEvent(Engine::ToLower(eventName), parameters);
  }
}

BackendAnalyticsTrackingConsumer::BackendAnalyticsTrackingConsumer(NetManager& client)
    : TrackingConsumer("Backend analytics"), client_(client) {}

void BackendAnalyticsTrackingConsumer::TrackEvent(const std::string& eventName, Engine::Json& parameters) {
  // What happens before the login isn't written later; it is dropped here.
  if (!client_->Connection.ConnectedToBackend() || !ShouldTrack(eventName)) return;
  client_->Connection.Send(Backend::WritePlayerEvent{eventName, parameters}, {},
                           [eventName](const Backend::Error& error) {
                             Engine::Log::Error("The player event {0} wasn't written: {1}", eventName, error.Report());
                           });
}

void EngineAnalyticTrackingConsumer::TrackEvent(const std::string& eventName, Engine::Json& parameters) {
  if (eventName == "transaction" || eventName == "trackencounter" || !ShouldTrack(eventName)) return;
  // Superparameters writes into what it is given, so it gets a copy and the user ID stays out of
  // the shared parameters.
  Engine::Json payload = parameters;
  Engine::EngineAnalytics::CustomEvent(eventName, TrackingManager::Superparameters(payload));
}

}  // namespace Game
