#pragma once

#include <map>
#include <memory>
#include <optional>

#include "engine/base/ordered_map.h"
#include "engine/json/json.h"
#include "game/data/item_contracts.h"
#include "game/data/records/shops/custom_store_data.h"

namespace Game {

// An offer of the shop. It comes from the backend's catalogue, not from a table, and is saved with the profile.
class StoreData : public OverridableData {
 public:
  using Goods = std::vector<std::shared_ptr<IInventoryItem>>;
  using Prices = Engine::OrderedMap<std::string, uint32_t>;  // by currency: "HC", "SC"

  const std::string& BundleID() const { return bundleID_; }  // in the catalogue
  std::string Name() const;
  std::string Description() const;
  const ResourcePath& Image() const { return image_; }
  std::string GetExpectedImageName() const;  // the custom data may replace the picture
  TimerDuration Time() const { return time_; }
  const Prices& CurrencyPrices() const { return currencyPrices_; }
  const Goods& GuaranteeItems() const { return guaranteeItems_; }
  const Goods& PossibleItems() const { return possibleItems_; }
  const std::optional<CustomStoreData>& CustomData() const { return customData_; }

  void SetBundleID(const std::string& id) { bundleID_ = id; }
  void SetName(const std::string& key) { name_ = key; }  // a localisation key, like the description
  void SetDescription(const std::string& key) { description_ = key; }
  void SetImage(const ResourcePath& image) { image_ = image; }
  void SetCurrencyPrices(Prices prices) { currencyPrices_ = std::move(prices); }
  void SetGuaranteeItems(Goods items) { guaranteeItems_ = std::move(items); }
  void SetPossibleItems(Goods items) { possibleItems_ = std::move(items); }
  // An object or the text of one; nothing happens without either. Data that can't be read closes the offer: without its
  // conditions it would be open to everybody for ever.
  void SetCustomData(const Engine::Json& data);

  // Without custom data an offer is open to everybody, always.
  bool IsAvailable(Engine::DateTime currentDate) const;
  bool MeetRequirements(const IPlayerFacts& playerProfile) const;
  bool IsAd() const { return customData_ && customData_->IsAd && !customData_->Location.empty(); }
  bool HasTimer() const;
  bool HasCooldown() const { return customData_ && customData_->HasValidCooldownTimer(); }
  bool HasPurchaseLimit() const { return customData_ && customData_->HasPurchaseMaxLimit(); }
  bool HasPurchaseTimeLimit() const { return customData_ && customData_->HasPurchaseTimeLimit(); }
  bool IsPriceOff() const { return customData_ && customData_->HasOldPrices(); }

  // The price in a currency, or the first one when none is named. Without it, no currency and 0.
  Prices::value_type GetMainCurrencyPrice(const std::string& currency = {}) const;
  float GetPromotionPrice(const std::string& currency) const;  // the percentage that is saved; below 0 if it got dearer

  int GetShowCurrencyQuantity() const;  // how much of the currency that the offer shows is in it
  bool HasGacha() const;
  // The share of each rarity in what the offer's gacha boxes may give, perhaps among one type of items alone.
  std::map<Rarity, float> GetCombinedDropRatesByRarity(int playerLevel, std::optional<EItemType> itemType = {}) const;

  static void Describe(Engine::ClassDescription<StoreData>& about);

 private:
  std::string bundleID_;
  std::string name_;
  std::string description_;
  ResourcePath image_;
  Prices currencyPrices_;
  TimerDuration time_;
  Goods guaranteeItems_;
  Goods possibleItems_;
  std::optional<CustomStoreData> customData_;
  std::optional<bool> isClosed_;  // its custom data can't be read; written only then
};

}  // namespace Game
