#pragma once

#include <map>

#include "engine/online/backend/records.h"
#include "server/documents/scheduled.h"

namespace Server {

namespace Backend = Engine::Backend;

// What catalogue.json and stores.json say.
class Shop {
 public:
  using Store = std::vector<Backend::StoreItem>;
  static constexpr const char* allOffers = "store";  // where the game buys; made of all other stores but the next
  static constexpr const char* rewards = "rewards";  // sells only to who has a claim

  Shop(const CheckedJson& catalogue, const CheckedJson& stores);

  const Backend::Amounts& StartingBalances() const { return startingBalances_; }  // of all currencies there are
  const Engine::OrderedMap<std::string, Backend::CatalogItem>& Catalogue() const { return catalogue_; }
  const Store* FindStore(const std::string& storeId) const;
  const Backend::StoreItem* FindOffer(const std::string& storeId, const std::string& itemId) const;
  // As the game gets them at that time: periods that come round again have the dates of this round and the next.
  Store OffersAt(Engine::DateTime now, const Store& store) const;

  // For other documents: each answers the id that stands there, or refuses it.
  std::string KnownItem(const CheckedJson& id) const;
  std::string KnownReward(const CheckedJson& id) const;

 private:
  void AddItem(const CheckedJson& entry, const std::string& id);
  void AddContents(const CheckedJson& entry);
  Backend::Contents ReadContents(const CheckedJson& contents) const;
  Backend::Amounts ReadAmounts(const CheckedJson& amounts) const;
  void AddOffer(const std::string& storeId, const CheckedJson& id);

  struct Seasonal {
    Engine::Json CustomData;
    std::vector<Timetable> Periods;
  };

  Backend::Amounts startingBalances_;
  Engine::OrderedMap<std::string, Backend::CatalogItem> catalogue_;
  std::map<std::string, Seasonal> seasonal_;  // by the item's id
  std::map<std::string, Store> stores_{{allOffers, {}}, {rewards, {}}};
};

}  // namespace Server
