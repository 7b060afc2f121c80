#include "game/profile/crafting/timed_work.h"

#include <algorithm>

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/tables/price_tables.h"
#include "game/items/upgradable_instance.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/clock/server_clock.h"

namespace Game {

std::optional<TimerInstance> CreateTimer(TimerType type, int seconds, bool instant, Engine::DateTime startTime) {
  if (instant || seconds < 1) return std::nullopt;
  return TimerInstance(type, startTime == Engine::DateTime() ? ServerClock::GetServerTime() : startTime, seconds);
}

std::optional<TimerInstance> CreateTimer(TimerType type, const CraftableItemData& item, bool instant,
                                         Engine::DateTime startTime) {
  return CreateTimer(type, item.CraftingTime(), instant, startTime);
}

int SkipPrice(const std::optional<TimerInstance>& timer, Engine::DateTime currentTime) {
  return timer ? std::max(0, MetaData().Prices.SkipTimerHCCost(timer->RemainingSec(currentTime))) : 0;
}

void TrackSkip(const BaseItemData& record, int price) {
  TrackingManager* tracking = FindTracking();
  if (!tracking) return;
  const std::string category = record.Category() ? record.Category()->Name() : "";
  tracking->TrackTransaction("TRADE", "skipTimer", record.ID(),
                             {TrackingManager::CreateTransactionVirtualCurrency("HC", static_cast<uint32_t>(price))},
                             {TrackingManager::CreateTransactionProduct(record.ID(), category, 1)});
}

bool AreBuildersDone(const CraftableItemInstanceBase& subject, Engine::DateTime currentTime) {
  const std::optional<TimerInstance>& timer = subject.Timer();
  return timer && timer->IsUsingBuilders() && timer->IsElapsed(currentTime);
}

std::string InstanceIDOf(const BaseProfileInstance* subject) {
  return subject ? subject->InstanceID() : "";
}

Engine::DateTime StartOfWork(const CraftableItemInstanceBase* subject) {
  return subject && subject->Timer() ? subject->Timer()->StartTime : Engine::DateTime();
}

}  // namespace Game
