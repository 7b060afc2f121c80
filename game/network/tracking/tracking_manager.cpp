/*
 * Gathers what happens in the game into named events with JSON parameters and passes each to every
 * consumer in turn. The Track methods only fill in a name and fields; all of them end in
 * TrackEvent. Transactions are put together from the Create helpers, whose keys the consumers look
 * for, so names here and in the consumers have to change together. OnStarted sets up the consumers
 * and makes the first manager the one that FindTracking returns; events go nowhere before there
 * are consumers.
 */
#include "game/network/tracking/tracking_manager.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/device/device_facts.h"
#include "game/core/services.h"
#include "game/network/client/app_version.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/tracking/tracking_consumers.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<TrackingManager>> firstTrackingManager;

// Null until a manager has started, so callers that may run earlier have to check, as the store
// does before it reports a purchase.
TrackingManager* FindTracking() {
  return firstTrackingManager->Get();
}

// For callers that rely on a manager being there; the others use FindTracking.
TrackingManager& Tracking() {
  return Existing(FindTracking());
}

// Both are defined here, where TrackingConsumer is a complete type, because the unique pointers in
// consumers_ have to be able to delete it.
TrackingManager::TrackingManager() = default;
TrackingManager::~TrackingManager() = default;

// The order of adding is the order of calling. The analytics consumer comes before the backend's,
// so the backend also receives the common parameters that the first one writes. Without a
// NetManager only the attribution consumer is added, and that one does nothing with an event.
void TrackingManager::OnStarted() {
  if (NetManager* client = FindNet()) {
    AddConsumer(std::make_unique<DeltaDNATrackingConsumer>(*client));
    AddConsumer(std::make_unique<BackendAnalyticsTrackingConsumer>(*client));
  }
  AddConsumer(std::make_unique<AttributionTrackingConsumer>());
  // A manager that starts while another is registered still gets its consumers, but FindTracking
  // goes on returning the earlier one.
  if (!FindTracking()) *firstTrackingManager = this;
}

void TrackingManager::AddConsumer(std::unique_ptr<TrackingConsumer> consumer) {
  consumers_.push_back(std::move(consumer));
}

// The parameters are taken by value, so consumers may change them without touching the caller's.
// All consumers share this one copy.
void TrackingManager::TrackEvent(const std::string& eventName, Engine::Json parameters) {
  for (const std::unique_ptr<TrackingConsumer>& consumer : consumers_) {
    // The try block is inside the loop, so when one consumer throws the next ones still get the
    // event.
    try {
      consumer->TrackEvent(eventName, parameters);
    } catch (const std::exception& error) {  // what the player did must not fail because it is reported
      Engine::Log::Error("{0} couldn't track {1}: {2}", consumer->Name, eventName, error.what());
    }
  }
}

// Adds the user to the payload it is given and returns that same object, not a copy. The ID is the
// backend's where there is a NetManager, and the device's otherwise; an earlier "UserID" is
// overwritten.
Engine::Json& TrackingManager::Superparameters(Engine::Json& payload) {
  const NetManager* client = FindNet();
  payload["UserID"] = client ? client->Connection.BackendID() : Engine::DeviceFacts::Get().UniqueIdentifier;
  return payload;
}

// The outer key "item" is what SortProducts goes by to list the entry among the items. An empty
// class becomes "Pack", so five of an item without a category are reported with type "Pack" and
// amount 5.
Engine::Json TrackingManager::CreateTransactionProduct(const std::string& itemId, const std::string& itemClass,
                                                       int amount) {
  return {
      {"item", {{"itemName", itemId}, {"itemType", itemClass.empty() ? "Pack" : itemClass}, {"itemAmount", amount}}}};
}

// The counterpart for currencies, which SortProducts finds by "virtualCurrency". The code of the
// currency serves as both name and type.
Engine::Json TrackingManager::CreateTransactionVirtualCurrency(const std::string& currency, uint32_t price) {
  return {{"virtualCurrency",
           {{"virtualCurrencyName", currency}, {"virtualCurrencyType", currency}, {"virtualCurrencyAmount", price}}}};
}

// Unlike the two above this is no product but a flat set of fields, fit for the custom data of
// TrackTransaction. There each becomes a parameter of its own, such as "seasonTier" with 3, under
// the names that RecordTransactionEvent passes on.
Engine::Json TrackingManager::CreateTransactionSeason(const std::string& seasonID, const std::string& seasonTrack,
                                                      int seasonTier, int seasonPointBalance) {
  return {{"seasonID", seasonID},
          {"seasonTrack", seasonTrack},
          {"seasonTier", seasonTier},
          {"seasonPointBalance", seasonPointBalance}};
}

void TrackingManager::TrackTransaction(const std::string& type, const std::string& transactorId,
                                       const std::string& productId, const Products& productsSpent,
                                       const Products& productsReceived, const Engine::Json& transactionValidationData,
                                       const Engine::Json& transactionCustomData) {
  Engine::Json parameters = {{"type", type},
                             {"transactorId", transactorId},
                             {"productId", productId},
                             {"productsReceived", productsReceived},
                             {"productsSpent", productsSpent}};
  // Validation data is left out altogether when null, so no empty field is sent.
  if (!transactionValidationData.is_null()) parameters["transactionValidationData"] = transactionValidationData;
  // Custom fields are merged in last and on the top level, so one named like a field above, "type"
  // for example, replaces it. Null custom data has no items and adds nothing.
  for (const auto& [name, value] : transactionCustomData.items()) parameters[name] = value;
  TrackEvent("transaction", std::move(parameters));
}

// The analytics consumer treats this event apart by its name, and reads "currencyName" and
// "amountSpent" with at(). With either renamed here, it would throw and the spending would go
// unrecorded there.
void TrackingManager::TrackSpendCurrency(const std::string& currencyName, int amountSpent, int amountLeft) {
  TrackEvent("TrackSpendCurrency",
             {{"currencyName", currencyName}, {"amountSpent", amountSpent}, {"amountLeft", amountLeft}});
}

void TrackingManager::TrackAccumulateCurrency(const std::string& currencyName, int amountGained, int amountLeft,
                                              const std::string& itemPurchased) {
  TrackEvent("TrackAccumulateCurrency", {{"currencyName", currencyName},
                                         {"amountGained", amountGained},
                                         {"amountLeft", amountLeft},
                                         {"itemPurchased", itemPurchased}});
}

void TrackingManager::TrackGenerateEncounter(const std::string& encounter) {
  TrackEvent("TrackGenerateEncounter", {{"encounter", encounter}});
}

void TrackingManager::TrackStartEncounter(const std::string& encounterID, bool invite, const std::string& weapon1,
                                          const std::string& weapon2, const std::string& gear1,
                                          const std::string& gear2, const std::string& gear3, int waterPrice) {
  TrackEvent("TrackStartEncounter", {{"encounterID", encounterID},
                                     {"invite", invite},
                                     {"weapon1", weapon1},
                                     {"weapon2", weapon2},
                                     {"gear1", gear1},
                                     {"gear2", gear2},
                                     {"gear3", gear3},
                                     {"waterPrice", waterPrice}});
}

// This name is in lower case, and EngineAnalyticTrackingConsumer compares it exactly to leave the
// event out. Written like the others it would pass that test.
void TrackingManager::TrackEncounter(const std::string& encounterIds, const std::string& encounterDificulty,
                                     uint32_t enemiesKilled, uint32_t containersOpened, const std::string& weapon,
                                     const std::string& positionDeathTime, double loadingTime, uint32_t minFps) {
  TrackEvent("trackencounter", {{"encounterIds", encounterIds},
                                {"encounterDificulty", encounterDificulty},
                                {"enemiesKilled", enemiesKilled},
                                {"containersOpened", containersOpened},
                                {"weapon", weapon},
                                {"positionDeathTime", positionDeathTime},
                                {"loadingTime", loadingTime},
                                {"minFps", minFps}});
}

void TrackingManager::TrackTimeInEncounter(double accumulatedSeconds, const std::string& encounterID, bool success) {
  TrackEvent("TrackTimeInEncounter",
             {{"accumulatedSeconds", accumulatedSeconds}, {"encounterID", encounterID}, {"success", success}});
}

void TrackingManager::TrackInvitePlayer(const std::string& backendID, const std::string& encounterID) {
  TrackEvent("TrackInvitePlayer", {{"backendID", backendID}, {"encounterID", encounterID}});
}

void TrackingManager::TrackAcceptInvite(const std::string& backendID) {
  TrackEvent("TrackAcceptInvite", {{"backendID", backendID}});
}

// The quantity is sent as text, 3 as "3", while the amounts in transactions are numbers.
void TrackingManager::TrackLoot(const std::string& itemID, int quantity) {
  TrackEvent("TrackLoot", {{"lootname", itemID}, {"quantity", Engine::ToText(quantity)}});
}

void TrackingManager::TrackDeath(const std::string& backpack) {
  TrackEvent("TrackDeath", {{"backpack", backpack}});
}

void TrackingManager::TrackAgeInput(int birthYear) {
  TrackEvent("TrackAgeInput", {{"birthYear", birthYear}});
}

void TrackingManager::TrackHouseFtue(const std::string& action) {
  TrackEvent("TrackHouseFtue", {{"action", action}});
}

void TrackingManager::TrackCraftConsumable(const std::string& consumable) {
  TrackEvent("TrackCraftConsumable", {{"consumable", consumable}});
}

// The level goes out as text under "levelUpName", and the event has no "Track" in front of its
// name.
void TrackingManager::TrackLevelUp(int level) {
  TrackEvent("LevelUp", {{"levelUpName", Engine::ToText(level)}});
}

void TrackingManager::TrackCompleteQuest(const std::string& questID, const std::string& stepIndex,
                                         const std::string& objectiveType, const std::string& objectiveUID) {
  TrackEvent("TrackCompleteQuest", {{"questID", questID},
                                    {"stepIndex", stepIndex},
                                    {"objectiveType", objectiveType},
                                    {"objectiveUID", objectiveUID}});
}

// The caller gives only what was measured. The device and the version are added here, so reports
// from different devices and builds can be told apart.
void TrackingManager::TrackScopeReport(const std::string& scopeName, float fps, int64_t memory, int64_t peakMemory,
                                       float scenes) {
  const Engine::DeviceFacts& device = Engine::DeviceFacts::Get();
  TrackEvent("TrackScopeReport", {{"scopeName", scopeName},
                                  {"fps", Engine::AsWritten(fps)},
                                  {"memory", memory},
                                  {"peakMemory", peakMemory},
                                  {"scenes", Engine::AsWritten(scenes)},
                                  {"deviceModel", device.Model},
                                  {"deviceName", device.Name},
                                  {"graphicsDeviceName", device.GraphicsName},
                                  {"graphicsDeviceID", device.GraphicsIdentifier},
                                  {"graphicsDeviceVendorID", device.GraphicsVendorIdentifier},
                                  {"version", AppVersion::GetVersion()},
                                  {"build", AppVersion::BuildNumber()}});
}

}  // namespace Game
