#pragma once

#include <optional>
#include <string>

#include "engine/base/date.h"
#include "engine/base/enumeration.h"
#include "engine/base/handle.h"

namespace Game {

class PlayerShop;
class ShopButton;
class StoreData;

// How all screens write times that are left, and what an offer costs. For colours there is ToColor, with the data.
class StringUtilities {
 public:
  // Both name the two largest units.
  static std::string GetLongCountdown(double remainingTimeInSec);   // "3 hours 5 minutes"; empty for no time
  static std::string GetShortCountdown(double remainingTimeInSec);  // "3h 5m", "0m 45s"

  static void SetButtonShop(const StoreData& data, ShopButton& button);
  static bool IsLimitedPurchasesAvailable(const PlayerShop& shop, const StoreData& data);
  static int GetRemainingCooldown(const PlayerShop& shop, Engine::DateTime curTime,
                                  const StoreData& data);  // seconds
};

GAME_ENUM(TimerFormatType, Days, Hours)

struct TimerFormat {
  static std::optional<std::string> GetTimerFormat(TimerFormatType format);
};

}  // namespace Game
