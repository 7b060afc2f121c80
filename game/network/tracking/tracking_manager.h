/*
 * Declares the one component that game code calls to report events, and the two functions by which
 * it is found. The named Track methods take typed arguments for one kind of event each, while
 * TrackEvent takes any name with a Json object. Products are built first with the static Create
 * functions, gathered in lists and then handed to TrackTransaction. Consumers are handed over
 * through AddConsumer and owned here.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/json/json.h"
#include "engine/scene/component.h"

namespace Game {

// Only declared here, so a source file that adds a consumer has to include the full type as well.
class TrackingConsumer;

// Reports what the player does to the analytics services. Each event goes to every consumer in turn, with one object of
// parameters: what a consumer adds reaches the next.
class TrackingManager : public Engine::Component {
 public:
  TrackingManager();
  // Defined out of line because consumers_ holds unique_ptrs to a type that is incomplete here. An
  // inline destructor would fail to compile wherever TrackingConsumer isn't defined.
  ~TrackingManager() override;

  // The parameters come by value, so a caller that still needs its object passes a copy and one
  // that doesn't can move it in.
  void TrackEvent(const std::string& eventName, Engine::Json parameters);
  void AddConsumer(std::unique_ptr<TrackingConsumer> consumer);
  static Engine::Json& Superparameters(Engine::Json& payload);  // adds who the player is

  // What changes hands
  using Products = std::vector<Engine::Json>;
  // This and the next two are static, so products can be made without a manager. Each returns one
  // entry for a Products list, and a list may mix items, currencies and seasons.
  static Engine::Json CreateTransactionProduct(const std::string& itemId, const std::string& itemClass, int amount);
  static Engine::Json CreateTransactionVirtualCurrency(const std::string& currency, uint32_t price);
  static Engine::Json CreateTransactionSeason(const std::string& seasonID, const std::string& seasonTrack,
                                              int seasonTier, int seasonPointBalance);
  // The spent and received lists have the same type, as do the three strings before them, so the
  // compiler won't notice if two are swapped.
  void TrackTransaction(const std::string& type, const std::string& transactorId, const std::string& productId,
                        const Products& productsSpent, const Products& productsReceived,
                        const Engine::Json& transactionValidationData = {},
                        const Engine::Json& transactionCustomData = {});
  void TrackSpendCurrency(const std::string& currencyName, int amountSpent, int amountLeft);
  void TrackAccumulateCurrency(const std::string& currencyName, int amountGained, int amountLeft,
                               const std::string& itemPurchased);

  // Encounters
  void TrackGenerateEncounter(const std::string& encounter);
  void TrackStartEncounter(const std::string& encounterID, bool invite, const std::string& weapon1,
                           const std::string& weapon2, const std::string& gear1, const std::string& gear2,
                           const std::string& gear3, int waterPrice);
  void TrackEncounter(const std::string& encounterIds, const std::string& encounterDificulty, uint32_t enemiesKilled,
                      uint32_t containersOpened, const std::string& weapon, const std::string& positionDeathTime,
                      double loadingTime, uint32_t minFps);
  void TrackTimeInEncounter(double accumulatedSeconds, const std::string& encounterID, bool success);
  void TrackInvitePlayer(const std::string& backendID, const std::string& encounterID);
  void TrackAcceptInvite(const std::string& backendID);
  void TrackLoot(const std::string& itemID, int quantity);
  void TrackDeath(const std::string& backpack);  // in its text form

  // The player's way through the game
  void TrackAgeInput(int birthYear);
  void TrackHouseFtue(const std::string& action);
  void TrackCraftConsumable(const std::string& consumable);
  void TrackLevelUp(int level);
  void TrackCompleteQuest(const std::string& questID, const std::string& stepIndex, const std::string& objectiveType,
                          const std::string& objectiveUID);

  void TrackScopeReport(const std::string& scopeName, float fps, int64_t memory, int64_t peakMemory, float scenes);

 private:
  void OnStarted() override;

  // The order matters, since a later consumer sees what the earlier ones added to the parameters.
  std::vector<std::unique_ptr<TrackingConsumer>> consumers_;
};

TrackingManager* FindTracking();  // none before the first one has started
TrackingManager& Tracking();

}  // namespace Game
