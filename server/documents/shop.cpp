/*
 * Builds the catalogue, the stores and the starting balances from two documents, refuses what
 * doesn't fit together, and answers lookups in them. The constructor works in passes, each of
 * which needs what the ones before have filled: currencies, items, the contents of bundles and
 * containers, and offers at last. After that nothing in the shop changes. OffersAt works on a copy
 * of a store, in which it sets the dates of seasonal offers for the time it is asked about.
 */
#include "server/documents/shop.h"

#include "engine/base/find.h"
#include "engine/base/text.h"

namespace Server {

static constexpr int mostLevels = 99;
static constexpr int mostUnitsInBundle = 1000;

Shop::Shop(const CheckedJson& catalogue, const CheckedJson& stores) {
  for (const auto& [code, amount] : catalogue["Currencies"].Members()) startingBalances_[code] = amount.Integer(0);
  const std::vector<CheckedJson> entries = catalogue["Items"].Elements();
  for (const CheckedJson& entry : entries) {
    const std::string id = entry["ItemId"].Name();
    const int levels = entry["Levels"] ? entry["Levels"].Integer(1, mostLevels) : 0;
    if (levels == 0) AddItem(entry, id);
    // An item "axe" with 3 levels becomes axe_01, axe_02 and axe_03, and the bare "axe" isn't in
    // the catalogue then. Two digits suffice because of mostLevels.
    for (int level = 1; level <= levels; ++level) AddItem(entry, Engine::Format("{0}_{1:00}", id, level));
  }
  // A pass of its own, so that a bundle may hold an item that stands further down in the document.
  for (const CheckedJson& entry : entries) AddContents(entry);
  for (const auto& [storeId, offers] : stores.Members()) {
    // Makes the store even if it offers nothing, so that FindStore can tell an empty store from an
    // unknown one.
    stores_[storeId];
    for (const CheckedJson& id : offers.Elements()) AddOffer(storeId, id);
  }
}

const Shop::Store* Shop::FindStore(const std::string& storeId) const {
  return Engine::ValueOrNone(stores_, storeId);
}

const Backend::StoreItem* Shop::FindOffer(const std::string& storeId, const std::string& itemId) const {
  const Store* store = FindStore(storeId);
  if (!store) return nullptr;
  return Engine::FirstOrNone(*store, itemId, &Backend::StoreItem::ItemId);
}

Shop::Store Shop::OffersAt(Engine::DateTime now, const Store& store) const {
  Store offers = store;
  for (Backend::StoreItem& offer : offers) {
    const Seasonal* seasonal = Engine::ValueOrNone(seasonal_, offer.ItemId);
    if (!seasonal) continue;
    Engine::Json customData = seasonal->CustomData;
    Engine::Json& periods = customData["EnablePeriods"] = Engine::Json::array();
    // In its third round a period gives the third and the fourth, and one that doesn't repeat
    // gives just itself.
    for (const auto& round : RoundsAround(seasonal->Periods, now, 0, 1)) periods.push_back(round.Entry());
    offer.CustomData = Engine::PrintJson(customData);
  }
  return offers;
}

std::string Shop::KnownItem(const CheckedJson& id) const {
  if (!catalogue_.Contains(id.Name())) id.Refuse(id.Name() + " isn't in the catalogue");
  return id.Name();
}

std::string Shop::KnownReward(const CheckedJson& id) const {
  if (!FindOffer(rewards, id.Name())) id.Refuse(id.Name() + " isn't in the store \"rewards\"");
  return id.Name();
}

void Shop::AddItem(const CheckedJson& entry, const std::string& id) {
  // Levels make ids too, so an item "axe_01" clashes with an "axe" that has levels.
  if (catalogue_.Contains(id)) entry["ItemId"].Refuse(id + " is there twice");
  catalogue_[id] = {.ItemId = id,
                    .ItemClass = entry["ItemClass"].TextOr(""),
                    .DisplayName = entry["DisplayName"].TextOr(""),
                    .Description = entry["Description"].TextOr(""),
                    .ImageUrl = entry["Image"].TextOr(""),
                    .Prices = ReadAmounts(entry["Prices"]),
                    .IsConsumable = !entry["IsConsumable"] || entry["IsConsumable"].Flag(),
                    .CustomData = entry["CustomData"] ? Engine::PrintJson(entry["CustomData"].Token()) : ""};
  if (!entry["CustomData"]) return;
  for (const CheckedJson& period : entry["CustomData"]["EnablePeriods"].Elements()) {
    // Made only for an item that has a period; for the others OffersAt leaves the custom data as
    // it was printed above.
    Seasonal& seasonal = seasonal_[id];
    seasonal.CustomData = entry["CustomData"].Token();
    seasonal.Periods.emplace_back(period, "From", "To");
  }
}

void Shop::AddContents(const CheckedJson& entry) {
  if (!entry["Bundle"] && !entry["Container"]) return;
  // With levels the bare id isn't in the catalogue, and the lookup below would add an empty item
  // under it.
  if (entry["Levels"]) entry["Levels"].Refuse("what has contents has no levels");
  Backend::CatalogItem& item = catalogue_[entry["ItemId"].Name()];
  if (entry["Bundle"]) item.Bundle = ReadContents(entry["Bundle"]);
  if (entry["Container"]) item.Container = ReadContents(entry["Container"]);
}

// Items and currencies stand side by side, each with its amount.
Backend::Contents Shop::ReadContents(const CheckedJson& contents) const {
  Backend::Contents read;
  for (const auto& [id, amount] : contents.Members()) {
    // An id that is both a currency and an item counts as the currency.
    if (startingBalances_.Contains(id)) {
      read.Currencies[id] = amount.Integer(1);
    } else if (catalogue_.Contains(id)) {
      // An amount of 3 puts the id into the list three times, hence the upper bound.
      read.ItemIds.insert(read.ItemIds.end(), static_cast<size_t>(amount.Integer(1, mostUnitsInBundle)), id);
    } else {
      amount.Refuse("this is neither an item of the catalogue nor a currency");
    }
  }
  return read;
}

Backend::Amounts Shop::ReadAmounts(const CheckedJson& amounts) const {
  Backend::Amounts read;
  for (const auto& [code, amount] : amounts.Members()) {
    if (!startingBalances_.Contains(code)) amount.Refuse("there is no such currency");
    read[code] = amount.Integer(0);
  }
  return read;
}

void Shop::AddOffer(const std::string& storeId, const CheckedJson& id) {
  // KnownItem refuses an unknown id first, so Find has an item to point at.
  const Backend::CatalogItem& item = *catalogue_.Find(KnownItem(id));
  if (item.Prices.empty()) id.Refuse(item.ItemId + " has no price");
  const Backend::StoreItem offer{item.ItemId, item.Prices, item.CustomData};
  stores_[storeId].push_back(offer);
  // An item of several stores stands here once, where it came first. If the document itself fills
  // the store allOffers, the line above has added the offer already, and it is found and not added
  // again.
  if (storeId != rewards && !FindOffer(allOffers, item.ItemId)) stores_[allOffers].push_back(offer);
}

}  // namespace Server
