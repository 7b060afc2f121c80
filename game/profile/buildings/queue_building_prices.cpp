// What the work of a building costs, and what it costs not to wait for it.
#include <algorithm>

#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/events/timer_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/price_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/items/wear.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/queue_building_instance.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

// Costs depend on the item's wear, between the smallest and largest quantity of its repair data.
// The lists are matched by place, so each resource needs a quantity at the same place in both.
// Without repair data the cost is empty.
ResourceList QueueBuildingInstance::GetRepairCost(const UsableItemInstance& item) const {
  ResourceList cost;
  const RepairData* repair = MetaData().Recipes.GetRepairData(item);
  for (size_t place = 0; repair && place < repair->RecipeResources().size(); ++place) {
    ResourceData* resource = MetaData().Resources.GetResource(repair->RecipeResources()[place]);
    // A resource that isn't in the table is left out, and the places of the others don't shift.
    if (!resource) continue;
    cost.AddResource(resource,
                     ByWearOf(item, repair->RecipeQuantityMin().at(place), repair->RecipeQuantityMax().at(place)));
  }
  return cost;
}

TimerDuration QueueBuildingInstance::GetRepairTime(const UsableItemInstance& item) const {
  const RepairData* repair = MetaData().Recipes.GetRepairData(item);
  return repair ? ByWearOf(item, repair->RepairTimeMin(), repair->RepairTimeMax()) : 0;
}

// The checks run from left to right and payment comes last, so an item that can't be repaired or
// queued costs nothing. Callers put the item into the queue right after this returns true.
bool QueueBuildingInstance::PayForRepair(const Item& item) {
  return item && item->IsRepairable() && item->CanBeRepair() && CanQueue(*item) &&
         ConsumeResources(GetRepairCost(*item));
}

bool QueueBuildingInstance::CanQueue(const UsableItemInstance& item) const {
  return AnyQueue() && AnyQueue()->CanEnqueue(item);
}

ResponseStatus QueueBuildingInstance::ValidateUpgradeItem(const Item& item, const UpgradeData* upgrade, bool) const {
  // Requirements come first because they rule out a null upgrade, which the next check reads from.
  if (const ResponseStatus status = ValidateUpgradeRequirements(item, upgrade); status != ResponseStatus::Success) {
    return status;
  }
  if (!Profile().Resources.HasEnoughResources(upgrade->RecipeResources())) return ResponseStatus::NotEnoughResources;
  return HasRoomInQueue() ? ResponseStatus::Success : ResponseStatus::QueueFull;
}

ResponseStatus QueueBuildingInstance::ValidateUpgradeRequirements(const Item& item, const UpgradeData* upgrade) const {
  if (!item || !upgrade) return ResponseStatus::InvalidItem;
  const auto building = Profile().Homebase.GetBuildingByInventory(InventoryType::upgradeItem, item->Category());
  // Without a building for the item's category there is no level to compare, and the check passes.
  // A building at level 2 is refused an upgrade that asks for level 3; at level 3 it is accepted.
  if (building && building->Level() < upgrade->BuildingLevel()) return ResponseStatus::HQLevelTooLow;
  return ResponseStatus::Success;
}

bool QueueBuildingInstance::CanStartUpgrade(const Item& item, const UpgradeData* upgrade) const {
  // Success above means that there is an item, so it can be dereferenced here. The queue is asked
  // about this very item too, since free room alone doesn't say that it would take it.
  return ValidateUpgradeItem(item, upgrade) == ResponseStatus::Success && CanQueue(*item);
}

bool QueueBuildingInstance::ConsumeResources(const ResourceList& cost) {
  // When costs are ignored, Spend isn't reached: nothing is removed and no event is raised.
  return AreCostsIgnored() || Spend(cost);
}

// Listeners get single units instead of stacks: 3 of one resource and 2 of another become five
// items of quantity 1. A quantity of zero adds none.
static Items OneItemForEachUnit(const ResourceList& cost) {
  Items units;
  for (const auto& [resource, quantity] : cost) {
    for (int unit = 0; unit < quantity; ++unit) units.push_back(CreateDemand(resource, 1));
  }
  return units;
}

bool QueueBuildingInstance::Spend(const ResourceList& cost) {
  if (!Take(cost)) return false;
  Event::PlayerInventoryEventDispatcher::RaiseItemsSpent(OneItemForEachUnit(cost));
  return true;
}

// The whole cost is checked before anything is removed, so a shortage of one resource doesn't use
// up the others. An empty result from the removal counts as paid.
bool QueueBuildingInstance::Take(const ResourceList& cost) {
  return Profile().Resources.HasEnoughResources(cost) &&
         Profile().Stock.TryRemoveItemFromBackpackAndStash(cost).empty();
}

Engine::Task<DateTimeServerResponse> QueueBuildingInstance::SkipTask(Engine::CancellationToken token, Item item) {
  return PassThroughTask(token, SkipRequest(token, std::move(item)));
}

Engine::Task<DateTimeServerResponse> QueueBuildingInstance::SkipRequest(Engine::CancellationToken, Item item) {
  // The caller's item is looked up in the queue, and from here on the queue's own instance is
  // used. An item that isn't queued, or a building without a queue, ends as InvalidItem.
  const Item queued = AnyQueue() ? AnyQueue()->GetItemByInstance(item.get()) : nullptr;
  const Engine::DateTime time = ServerClock::GetServerTime();
  const ResponseStatus status = co_await ApplyIfValid(ValidateSkip(queued, time), [&] { ApplySkip(queued, time); });
  co_return DateTimeServerResponse{{status}, time};
}

ResponseStatus QueueBuildingInstance::ValidateSkip(const Item& item, Engine::DateTime time) const {
  if (!item || !item->Timer()) return ResponseStatus::InvalidItem;
  return Profile().Crafting.ValidateSkip(item->Timer(), time);
}

// Pays first, then replaces the timer with one of zero length. Its start is the earlier of the old
// start and now, so an item due to begin in 60 seconds is over at once instead of after that
// minute.
void QueueBuildingInstance::ApplySkip(Item item, Engine::DateTime time) {
  if (!item || !item->Timer() || !AnyQueue()) return;
  const TimerInstance timer = *item->Timer();
  const int remaining = timer.RemainingSec(time);
  const int price = MetaData().Prices.SkipTimerHCCost(remaining);
  ResourceList cost;
  cost.AddResource(MetaData().Resources.HardCurrency, price);
  // A price above zero must be paid; at zero, SkipsForNothing decides. Either refusal returns
  // before the item or the queue has changed.
  if (price > 0 ? !PayForSkip(cost) : !SkipsForNothing()) return;

  // The queue finishes the item, for it knows what work was being done.
  item->SetTimer(TimerInstance(timer.Type, std::min(timer.StartTime, ServerClock::GetServerTime()), 0));
  // The remaining seconds were read before the timer was replaced; asking the item now would no
  // longer give the time that was skipped.
  AnyQueue()->UpdateQueuedItemsTimerOnSkip(remaining);
  Profile().MarkProfileAsChanged();
  // A skip that cost nothing raises no event and isn't tracked.
  if (price > 0) {
    Event::TimerEventDispatcher::RaiseSkipTimer(timer.Type, price, item);
    if (item->Data()) TrackSkip(*item->Data(), price);
  }
  if (AnyQueue()->IsEmpty()) Visuals().PlayReadyVFX();
}

}  // namespace Game
