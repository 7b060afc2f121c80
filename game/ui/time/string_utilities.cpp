/*
 * Writes times as text and sets a shop button to what its offer allows. Both countdown texts split
 * the seconds with the same helper and differ in their words and in how they treat zeros. For the
 * button, the purchase limit is applied first, and a timer or cooldown then overrides it.
 */
#include "game/ui/time/string_utilities.h"

#include <algorithm>
#include <array>

#include "engine/base/numbers.h"
#include "game/core/dates/date_time_extentions.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/shops/store_data.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/store/player_shop.h"
#include "game/ui/buttons/shop_button.h"

namespace Game {
namespace {

// One unit of a time with its translation keys. The long key gets the ending "_One" for a count of
// 1; the short one is used as it is.
struct TimePart {
  int64_t Count;
  const char *LongKey, *ShortKey;
};

// The largest unit of which there is a whole one, minutes at least, and the unit after it.
std::array<TimePart, 2> LargestTimeParts(double seconds) {
  // Goes through milliseconds so that a tiny shortfall doesn't cost a second: 59.9996 becomes 60,
  // while 59.9 stays 59. Negative times become 0.
  const int64_t whole = std::max<int64_t>(Engine::ToLongInteger(seconds * 1000 + 0.5) / 1000, 0);
  const TimePart days{whole / 86'400, "UI_Txt_LongTimeDays", "UI_Txt_ShortTimeDays"};
  const TimePart hours{whole / 3600 % 24, "UI_Txt_LongTimeHours", "UI_Txt_ShortTimeHours"};
  const TimePart minutes{whole / 60 % 60, "UI_Txt_LongTimeMins", "UI_Txt_ShortTimeMins"};
  // 90,061 seconds are 1 day, 1 hour, 1 minute and 1 second, and give the day and the hour; the
  // rest is dropped. 3,900 seconds give 1 hour and 5 minutes.
  if (days.Count > 0) return {days, hours};
  if (hours.Count > 0) return {hours, minutes};
  return {minutes, {whole % 60, "UI_Txt_LongTimeSecs", "UI_Txt_ShortTimeSecs"}};
}

std::string LongTextOf(const TimePart& part) {
  // A zero part is left out of the long text.
  if (part.Count < 1) return "";
  const std::string key = std::string(part.LongKey) + (part.Count == 1 ? "_One" : "");
  return Engine::Format("{0} {1}", part.Count, LocalizationManager::Localize(key));
}

}  // namespace

std::string StringUtilities::GetLongCountdown(double remainingTimeInSec) {
  const auto [large, small] = LargestTimeParts(remainingTimeInSec);
  // The larger count is 0 only below one minute, so 45 seconds give the seconds alone.
  return large.Count > 0 ? LongTextOf(large) + " " + LongTextOf(small) : LongTextOf(small);
}

std::string StringUtilities::GetShortCountdown(double remainingTimeInSec) {
  const auto [large, small] = LargestTimeParts(remainingTimeInSec);
  // Zeros are kept here, so a full hour reads "1h 0m".
  return Engine::Format("{0}{1} {2}{3}", large.Count, LocalizationManager::Localize(large.ShortKey), small.Count,
                        LocalizationManager::Localize(small.ShortKey));
}

void StringUtilities::SetButtonShop(const StoreData& data, ShopButton& button) {
  button.ShowPrice(data);
  button.ShowOldPriceOf(data);
  if (data.HasPurchaseLimit()) button.SetIsGrayScale(!IsLimitedPurchasesAvailable(Profile().Shop, data));
  if (!data.HasTimer() && !data.HasCooldown()) return;

  // This has the last word, also over a limit that is reached.
  const Engine::DateTime now = ServerClock::GetServerTime();
  // If an offer has both, the timer's remaining time is used and the cooldown's is not.
  const int secondsLeft = data.HasTimer() ? data.CustomData()->GetRemainingTimeInSeconds(now)
                                          : GetRemainingCooldown(Profile().Shop, now, data);
  // Grey needs a cooldown as well as time left, so an offer with only a timer ends up in colour.
  button.SetIsGrayScale(secondsLeft > 0 && data.HasCooldown());
}

bool StringUtilities::IsLimitedPurchasesAvailable(const PlayerShop& shop, const StoreData& data) {
  const int limit = data.CustomData() ? data.CustomData()->PurchaseMaxLimit : 0;
  // With a limit of 2, one purchase still leaves 1 < 2, and the second closes the offer. Without
  // custom data the limit is 0, which means none may be bought, not that there is no limit;
  // SetButtonShop therefore asks HasPurchaseLimit first.
  return shop.LimitedPurchaseCount.ValueOr(data.BundleID(), 0) < limit;
}

int StringUtilities::GetRemainingCooldown(const PlayerShop& shop, Engine::DateTime curTime, const StoreData& data) {
  if (!data.CustomData()) return 0;
  const auto secondsUntil = [curTime](Engine::DateTime last, int minutes) {
    // With 30 minutes, a last time of 12:00 and a current time of 12:10, 1,200 seconds remain.
    return DateTimeExtentions::RemainingTimeInSeconds(last + std::chrono::minutes(minutes), curTime);
  };
  if (data.IsAd()) {
    // All ad offers share one last time, so watching any ad starts the wait for each of them.
    // Other offers have their own time by bundle id.
    const Engine::DateTime watched = shop.LastTimeWatchedAd;
    // A default date means that no ad has been watched yet, so there is nothing to wait for.
    return watched == Engine::DateTime() ? 0 : secondsUntil(watched, data.CustomData()->AdsCooldown);
  }
  const Engine::DateTime* got = shop.LastTimeGotFreePack.Find(data.BundleID());
  return got ? secondsUntil(*got, data.CustomData()->Cooldown) : 0;
}

// The raw strings keep the backslash before each colon as part of the pattern. Any other value has
// no pattern.
std::optional<std::string> TimerFormat::GetTimerFormat(TimerFormatType format) {
  if (format == TimerFormatType::Days) return R"(dd\:hh\:mm\:ss)";
  if (format == TimerFormatType::Hours) return R"(hh\:mm\:ss)";
  return std::nullopt;
}

}  // namespace Game
