// What crafting, research and building share: requirements, prices, timers, and paying to skip them.
#include "game/core/events/timer_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/profile_work.h"

namespace Game {

// The player's level that the headquarters ask for is their own, too.
ResponseStatus ProfileWork::ValidateCraftingRequirements(const CraftableItemData& item) const {
  if (HQLevel() < item.HQLevel()) return ResponseStatus::HQLevelTooLow;
  if (IsCategory(CategoryRoles().HQ(), item.SubCategory()) && HQLevel() < item.PlayerLevel()) {
    return ResponseStatus::XPLevelTooLow;
  }
  return ResponseStatus::Success;
}

ResponseStatus ProfileWork::ValidatePrice(const CraftableItemData& item, bool instant) const {
  return instant ? ValidateHardCurrency(item.InstantCost()) : ValidateCost(item.Recipe());
}

void ProfileWork::ChargePrice(const CraftableItemData& item, bool instant) {
  if (instant) {
    PayHardCurrency(item.InstantCost());
  } else {
    TryRemoveItemFromBackpackAndStash(item.Recipe());
  }
}

std::optional<TimerInstance> ProfileWork::CreateTimer(TimerType type, int seconds, bool instant,
                                                      Engine::DateTime startTime) {
  if (instant || seconds < 1) return std::nullopt;
  return TimerInstance(type, startTime == Engine::DateTime() ? ServerClock::GetServerTime() : startTime, seconds);
}

std::optional<TimerInstance> ProfileWork::CreateTimer(TimerType type, const CraftableItemData& item, bool instant,
                                                      Engine::DateTime startTime) {
  return CreateTimer(type, item.CraftingTime(), instant, startTime);
}

ResponseStatus ProfileWork::ValidateSkip(const std::optional<TimerInstance>& timer,
                                         Engine::DateTime currentTime) const {
  return ValidateHardCurrency(SkipPrice(timer, currentTime));
}

int ProfileWork::PayForSkip(std::optional<TimerInstance> timer, Engine::DateTime currentTime,
                            const Engine::Value& subject, const BaseItemData* record) {
  const int price = SkipPrice(timer, currentTime);
  if (!timer || price == 0) return 0;
  PayHardCurrency(price);
  Event::TimerEventDispatcher::RaiseSkipTimer(timer->Type, price, subject);
  if (record) TrackSkip(*record, price);
  return price;
}

}  // namespace Game
