#pragma once

#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/base/enumeration.h"
#include "game/data/values/key_value_text.h"
#include "game/data/values/resource_path.h"

namespace Game {

class IPlayerFacts;

// The document in which the backend says when, how often and to whom an offer is made. Its keys are the names of the
// members. The smallest date is no date.

GAME_ENUM(StorePromotionalTag, MostValued, MostPopular)

struct PriceData {
  std::string Currency;
  float Count = 0;

  static void Describe(Engine::ClassDescription<PriceData>& about);
};

struct EnablePeriod {
  Engine::DateTime From;
  Engine::DateTime To;

  bool IsValid() const { return To != Engine::DateTime(); }

  static void Describe(Engine::ClassDescription<EnablePeriod>& about);
};

struct CustomStoreData {
  std::vector<PriceData> OldPrices;  // shown beside the present one
  Engine::DateTime From;             // the window; without To there is none
  Engine::DateTime To;
  std::vector<EnablePeriod> EnablePeriods;  // count when there is no window
  int ExtraQuantity = 0;                    // shown on the sale tag
  ResourcePath ImageOverridePath;
  bool IsAd = false;     // the reward for watching an advert
  std::string Location;  // of the advert
  int AdsCooldown = 0;   // in minutes, like the one after a purchase
  int Cooldown = 0;
  int PurchaseMaxLimit = 0;  // 0 is no limit
  std::string TimeLimit;     // "2d", from the first time that the offer is made
  std::vector<StorePromotionalTag> Tags;
  bool NeedBattlePass = false;
  std::string ShowCurrencyQuantity;  // "HC", "SC" or "FC": the amount of it that the offer shows
  std::vector<KeyValueText> Requirements;

  bool HasValidTimer() const { return To != Engine::DateTime(); }
  bool HasValidEnablePeriod() const;
  bool HasValidCooldownTimer() const { return AdsCooldown > 0 || Cooldown > 0; }
  bool HasPurchaseMaxLimit() const { return PurchaseMaxLimit > 0; }
  bool HasOldPrices() const { return !OldPrices.empty(); }
  bool HasPurchaseTimeLimit() const { return !TimeLimit.empty(); }

  bool IsAvailable(Engine::DateTime currentTime) const;
  int GetRemainingTimeInSeconds(Engine::DateTime currentTime) const;
  bool MeetRequierments(const IPlayerFacts& playerProfile) const;

  static void Describe(Engine::ClassDescription<CustomStoreData>& about);
};

}  // namespace Game
