// What crafting, research and building share: requirements, prices, timers, and paying to skip them.
#include "game/core/events/timer_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

// The player's level that the headquarters ask for is their own, too.
ResponseStatus PlayerCrafting::ValidateCraftingRequirements(const CraftableItemData& item) const {
  if (homebase_.HQLevel() < item.HQLevel()) return ResponseStatus::HQLevelTooLow;
  if (IsCategory(CategoryRoles().HQ(), item.SubCategory()) && homebase_.HQLevel() < item.PlayerLevel()) {
    return ResponseStatus::XPLevelTooLow;
  }
  return ResponseStatus::Success;
}

ResponseStatus PlayerCrafting::ValidatePrice(const CraftableItemData& item, bool instant) const {
  return instant ? resources_.ValidateHardCurrency(item.InstantCost()) : resources_.ValidateCost(item.Recipe());
}

void PlayerCrafting::ChargePrice(const CraftableItemData& item, bool instant) {
  if (instant) {
    stock_.PayHardCurrency(item.InstantCost());
  } else {
    stock_.TryRemoveItemFromBackpackAndStash(item.Recipe());
  }
}

ResponseStatus PlayerCrafting::ValidateSkip(const std::optional<TimerInstance>& timer,
                                            Engine::DateTime currentTime) const {
  return resources_.ValidateHardCurrency(SkipPrice(timer, currentTime));
}

int PlayerCrafting::PayForSkip(std::optional<TimerInstance> timer, Engine::DateTime currentTime,
                               const Engine::Value& subject, const BaseItemData* record) {
  const int price = SkipPrice(timer, currentTime);
  if (!timer || price == 0) return 0;
  stock_.PayHardCurrency(price);
  Event::TimerEventDispatcher::RaiseSkipTimer(timer->Type, price, subject);
  if (record) TrackSkip(*record, price);
  return price;
}

}  // namespace Game
