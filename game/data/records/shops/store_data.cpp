/*
 * Answers the shop's questions about an offer: its texts and picture, whether it is open, what it
 * costs and saves, and what its gacha boxes may give. SetCustomData turns the backend's document
 * into the optional custom data, to which the questions about time and requirements are passed on.
 * If that reading fails, a flag closes the offer, and the flag goes before the custom data in
 * IsAvailable. Prices and goods are set separately and are looked up afresh at each question.
 */
#include "game/data/records/shops/store_data.h"

#include <algorithm>
#include <ranges>

#include "engine/base/log.h"
#include "engine/json/serializer.h"
#include "engine/reflect/description.h"
#include "game/core/json/json.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

static const Engine::Described<StoreData> storeDataClass("Game.StoreData");

void StoreData::Describe(Engine::ClassDescription<StoreData>& about) {
  // CustomData and IsClosed are both described, so an offer that was closed by unreadable data
  // stays closed after it has been saved and loaded.
  about.Base<OverridableData>()
      .Field<&StoreData::bundleID_>("BundleID")
      .Field<&StoreData::name_>("Name")
      .Field<&StoreData::image_>("Image")
      .Field<&StoreData::currencyPrices_>("CurrencyPrices")
      .Field<&StoreData::time_>("Time")
      .Field<&StoreData::description_>("Description")
      .Field<&StoreData::guaranteeItems_>("GuaranteeItems")
      .Field<&StoreData::possibleItems_>("PossibleItems")
      .Field<&StoreData::customData_>("CustomData")
      .Field<&StoreData::isClosed_>("IsClosed");
}

std::string StoreData::Name() const {
  return LocalizationManager::Localize(name_);
}
std::string StoreData::Description() const {
  return LocalizationManager::Localize(description_);
}

std::string StoreData::GetExpectedImageName() const {
  // A replacement with an empty path doesn't count, and the offer's own picture stays.
  const bool isReplaced = customData_ && !customData_->ImageOverridePath.stringValue.empty();
  return isReplaced ? customData_->ImageOverridePath : image_;
}

void StoreData::SetCustomData(const Engine::Json& data) {
  // Leaves earlier custom data and the closed flag as they are; it doesn't clear them.
  if (data.is_null() || data == "") return;
  try {
    const Engine::Json document = data.is_string() ? Json::LoadObject(data.get_ref<const std::string&>()) : data;
    // If Read throws, the assignment doesn't happen and the earlier custom data stays. The flag is
    // cleared only after a successful read, so good data opens an offer again that bad data had
    // closed.
    customData_ = Engine::Serializer().Read<CustomStoreData>(document);
    isClosed_.reset();
  } catch (const Engine::JsonError& error) {
    Engine::Log::Error("Offer {0} is closed, its custom data can't be read: {1}", bundleID_, error.what());
    isClosed_ = true;
  }
}

bool StoreData::IsAvailable(Engine::DateTime currentDate) const {
  return !isClosed_.value_or(false) && (!customData_ || customData_->IsAvailable(currentDate));
}

bool StoreData::MeetRequirements(const IPlayerFacts& playerProfile) const {
  return !customData_ || customData_->MeetRequierments(playerProfile);
}

bool StoreData::HasTimer() const {
  // True as soon as there is an end to count down to, even if no period is on at the moment.
  return customData_ && (customData_->HasValidTimer() || customData_->HasValidEnablePeriod());
}

StoreData::Prices::value_type StoreData::GetMainCurrencyPrice(const std::string& currency) const {
  for (const Prices::value_type& price : currencyPrices_) {
    // With HC 100 before SC 5000, no currency gives HC 100 and "SC" gives 5000. The order of the
    // prices thus decides which one is the main price.
    if (currency.empty() || price.first == currency) return price;
  }
  // The empty currency tells a missing price from one of 0; GetPromotionPrice relies on that.
  return {};
}

float StoreData::GetPromotionPrice(const std::string& currency) const {
  if (!customData_) return 0;
  const auto old = std::ranges::find(customData_->OldPrices, currency, &PriceData::Currency);
  const auto [code, price] = GetMainCurrencyPrice(currency);
  // An old price of 0 would divide by zero, and a missing present price would count as 0 and show
  // a saving of 100 percent.
  if (old == customData_->OldPrices.end() || old->Count == 0 || code.empty()) return 0;
  // From 200 down to 150 is (200 - 150) / 200 * 100 = 25; from 200 up to 250 is -25.
  return (old->Count - static_cast<float>(price)) / old->Count * 100;
}

int StoreData::GetShowCurrencyQuantity() const {
  const std::string currency = customData_ ? customData_->ShowCurrencyQuantity : "";
  const auto found = std::ranges::find_if(guaranteeItems_, [&](const std::shared_ptr<IInventoryItem>& item) {
    if (currency == "HC") return item->ItemType() == EItemType::HardCurrency;
    if (currency == "SC") return item->ItemType() == EItemType::SoftCurrency;
    // Faction currency is known by its sub-category, the other two by their item type. Any other
    // code, the empty one included, matches nothing and gives 0.
    return currency == "FC" && IsCategory(CategoryRoles().FactionCurrency(), item->SubCategory());
  });
  // Just the first matching item counts; quantities of several are not added up.
  return found == guaranteeItems_.end() ? 0 : (*found)->Quantity();
}

static bool IsGacha(const std::shared_ptr<IInventoryItem>& item) {
  return IsCategory(CategoryRoles().Gacha(), item->Category());
}

bool StoreData::HasGacha() const {
  return std::ranges::any_of(guaranteeItems_, &IsGacha);
}

std::map<Rarity, float> StoreData::GetCombinedDropRatesByRarity(int playerLevel,
                                                                std::optional<EItemType> itemType) const {
  std::map<Rarity, float> rates;
  float total = 0;
  // Boxes are looked for among the guaranteed items, not the possible ones, and the quantity of a
  // box has no influence.
  for (const std::shared_ptr<IInventoryItem>& box : guaranteeItems_ | std::views::filter(&IsGacha)) {
    const RewardPreview preview = MetaData().Loot.LoadTable(box->ID())->GetPreviewRewards(playerLevel);
    for (const RewardData& reward : preview.Second) {  // of a gacha, what may be drawn
      // What is skipped here doesn't enter the total either, so the shares relate to the chosen
      // item type alone.
      if (!reward.Item || (itemType && reward.Item->ItemType() != *itemType)) continue;
      rates[reward.Item->Rarity()] += reward.DropChance;
      total += reward.DropChance;
    }
  }
  // Makes fractions of the sums over all boxes. If one box has chances of 60 and 40 for two
  // rarities and another 20 and 80, the total is 200 and the shares are 0.4 and 0.6. Without a
  // counted reward the map is empty and nothing is divided.
  for (auto& [rarity, rate] : rates) rate /= total;
  return rates;
}

}  // namespace Game
