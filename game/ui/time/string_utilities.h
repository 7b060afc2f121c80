#pragma once

#include <optional>
#include <string>

#include "engine/base/date.h"
#include "engine/base/enumeration.h"
#include "engine/base/handle.h"

namespace Game {

class PlayerProfileComponent;
class StoreData;

// The button with the price of an offer of the shop.
class IShopButton : public virtual Engine::Referable {
 public:
  virtual void SetIsFree(bool isFree) = 0;
  virtual void SetShowHardCurrency(bool shown) = 0;
  virtual void SetCost(float cost) = 0;
  virtual void SetShowOldPrice(bool shown) = 0;
  virtual void SetOldCost(float cost) = 0;
  virtual void SetIsGrayScale(bool isGray) = 0;
};

// How all screens write times that are left, and what an offer costs. For colours there is ToColor, with the data.
class StringUtilities {
 public:
  // Both name the two largest units.
  static std::string GetLongCountdown(double remainingTimeInSec);   // "3 hours 5 minutes"; empty for no time
  static std::string GetShortCountdown(double remainingTimeInSec);  // "3h 5m", "0m 45s"

  static void SetButtonShop(const StoreData& data, IShopButton& button);
  static bool IsLimitedPurchasesAvailable(const PlayerProfileComponent& playerProfile, const StoreData& data);
  static int GetRemainingCooldown(const PlayerProfileComponent& playerProfile, Engine::DateTime curTime,
                                  const StoreData& data);  // seconds
};

GAME_ENUM(TimerFormatType, Days, Hours)

struct TimerFormat {
  static std::optional<std::string> GetTimerFormat(TimerFormatType format);
};

}  // namespace Game
