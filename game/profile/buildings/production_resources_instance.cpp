/*
 * Turns elapsed time into amounts of resources for one building, and amounts back into timers.
 * CalculateResourceProduction goes the first way and refreshes the AmountProduced of the entries;
 * the queries and the collecting call it before they read. RestartFrom goes the other way and sets
 * a timer's start back so far that a given amount follows from it. An upgrade needs both in order:
 * ApplyUpgrade works out the amounts and stops the timers, then InitializeResources matches the
 * entries to the new record and starts them again. Collecting moves amounts into the player's
 * stock and restarts each entry from what didn't fit.
 */
#include "game/profile/buildings/production_resources_instance.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/reflect/description.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/timer_manager.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

static const Engine::Described<ProductionResourcesInstance> productionClass("Game.ProductionResourcesInstance");
static const Engine::Described<ProductionResourcesInstance::ProductionResource> productionResourceClass(
    "Game.ProductionResource");

void ProductionResourcesInstance::Describe(Engine::ClassDescription<ProductionResourcesInstance>& about) {
  about.Base<CraftableItemInstanceBase>().Field<&ProductionResourcesInstance::Resources>("Resources").Saved();
}

// Resource and AmountProduced are left out because both can be recovered: InstanceLoaded finds the
// record by ResourceID, and the amount follows from the timer.
void ProductionResourcesInstance::ProductionResource::Describe(Engine::ClassDescription<ProductionResource>& about) {
  about.SavesOnlyMarked();
  about.Field<&ProductionResource::Timer>("Timer").Saved();
  about.Field<&ProductionResource::ResourceID>("ResourceID").Saved();
}

static constexpr float secondsOfAnHour = 3600;

// The added half rounds to the nearest second: one unit at 7 an hour takes 514.29 seconds and is
// stored as 514. A rate of zero or less gives 0, which also keeps the division from running on
// zero.
static int SecondsToProduce(int amount, int hourly) {
  if (hourly <= 0) return 0;
  return Engine::ToInteger(static_cast<float>(amount) / static_cast<float>(hourly) * secondsOfAnHour + 0.5f);
}

// Timers count whole seconds. A unit is there when its rounded time is over: else a store could stay one short of full
// for good, and a timer that starts from an amount could read one less.
static int AmountProducedIn(int seconds, int hourly, int capacity) {
  if (seconds <= 0 || hourly <= 0) return 0;
  const int amount = Engine::ToInteger(static_cast<float>(seconds) / secondsOfAnHour * static_cast<float>(hourly));
  // Full is tested by time as well as by amount, so the store counts as full in the very second
  // its timer ends.
  if (amount >= capacity || seconds >= SecondsToProduce(capacity, hourly)) return capacity;
  // At 7 an hour, 514 seconds work out to 0.9994 units, which is cut to 0. The rounded time of one
  // unit is also 514 seconds, so that unit is granted here.
  return seconds >= SecondsToProduce(amount + 1, hourly) ? amount + 1 : amount;
}

// The clock of a player who never met the server stands at the smallest date, and no earlier one can be saved.
static Engine::DateTime StartForAmount(int amount, int hourly) {
  // For 30 units at 60 an hour the start lies 1800 seconds before now.
  const Engine::DateTime start = PlayerFacts().GetServerTime() - std::chrono::seconds(SecondsToProduce(amount, hourly));
  return std::max(start, Engine::DateTime());
}

TimerInstance ProductionResourcesInstance::CreateProductionTimer(int capacity, int hourly) {
  return CreateProductionTimer(capacity, hourly, PlayerFacts().GetServerTime());
}

TimerInstance ProductionResourcesInstance::CreateProductionTimer(int capacity, int hourly, Engine::DateTime start) {
  return {TimerType::Producing, start, SecondsToProduce(capacity, hourly)};
}

// Start and length come from the same capacity and rate, so they cancel out: 60 units at 120 an
// hour give a timer of 1800 seconds that began 1800 seconds ago.
TimerInstance ProductionResourcesInstance::RefillTimer(int capacity, int hourly) {
  return CreateProductionTimer(capacity, hourly, StartForAmount(capacity, hourly));
}

// The lookup must come before the removal, since Resource isn't saved and is null in entries just
// read. What then still has no record is an identifier the tables don't know, and its entry is
// dropped.
void ProductionResourcesInstance::InstanceLoaded(MetaDataManagerComponent& metaData) {
  CraftableItemInstanceBase::InstanceLoaded(metaData);
  for (ProductionResource& entry : Resources) entry.Resource = metaData.Resources.GetResource(entry.ResourceID);
  std::erase_if(Resources, [](const ProductionResource& entry) { return !entry.Resource; });
}

// The timer handed in is ignored and the base gets none. The record has to be in place before the
// calculation, which reads the rates from it. When the constructor calls this, Resources is still
// empty, so no amounts are worked out and InitializeResources creates the entries.
void ProductionResourcesInstance::ApplyUpgrade(HomebaseItemData* record, const std::optional<TimerInstance>&) {
  CraftableItemInstance<HomebaseItemData>::ApplyUpgrade(record, std::nullopt);
  CalculateResourceProduction(/*stopTimer=*/true);
}

// Null when there is no such entry. The pointer leads into the vector, so adding or removing
// entries can invalidate it.
ProductionResourcesInstance::ProductionResource* ProductionResourcesInstance::Find(const ResourceData* resource) {
  return Engine::FirstOrNone(Resources, [&](const ProductionResource& known) {
    return known.Resource && SameRecord(known.Resource, resource);
  });
}

// Entries without a timer, or whose resource the record doesn't produce, keep their last amount.
// Without a record nothing changes.
void ProductionResourcesInstance::CalculateResourceProduction(bool stopTimer) {
  const HomebaseItemData* data = Data();
  if (!data) return;
  for (const auto& [resource, hourly] : data->HourlyProductionResources()) {
    ProductionResource* entry = Find(resource);
    if (!entry || !entry->Timer) continue;
    // A start that lies ahead of the clock counts as no time passed.
    const int seconds = std::max(0, TimerManager::TimerElapsingSec(entry->Timer));
    entry->AmountProduced = AmountProducedIn(seconds, hourly, data->ProductionResourcesCapacity().Quantity(resource));
    // Keeps the start but cuts the length to the time already passed: a one-hour timer stopped
    // after ten minutes becomes one of 600 seconds, which is over.
    if (stopTimer) entry->Timer = TimerInstance(TimerType::Producing, entry->Timer->StartTime, seconds);
  }
}

void ProductionResourcesInstance::InitializeResources() {
  if (!Data()) return;
  const ResourceList& produced = Data()->HourlyProductionResources();
  std::erase_if(Resources, [&](const ProductionResource& entry) { return !produced.Contains(entry.Resource); });
  // Must run before the loop, because RestartFrom replaces the timers these amounts are read from.
  CalculateResourceProduction(/*stopTimer=*/false);
  for (const auto& [resource, hourly] : produced) {
    // A new entry has no timer until RestartFrom gives it one. The entry is looked up again
    // afterwards because push_back may move the vector's elements.
    if (!Find(resource)) Resources.push_back({resource, 0, std::nullopt, resource->ID()});
    ProductionResource& entry = *Find(resource);
    RestartFrom(entry, entry.AmountProduced);
  }
}

// Needs a record; both callers have made sure of one. 30 units at 120 an hour put the start 15
// minutes back. Only whole units carry over, so time spent on an unfinished one is lost.
void ProductionResourcesInstance::RestartFrom(ProductionResource& entry, int amount) {
  const int hourly = Data()->HourlyProductionResources().Quantity(entry.Resource);
  const int capacity = Data()->ProductionResourcesCapacity().Quantity(entry.Resource);
  entry.AmountProduced = amount;
  entry.Timer = CreateProductionTimer(capacity, hourly, StartForAmount(amount, hourly));
}

void ProductionResourcesInstance::Refill() {
  const HomebaseItemData* data = Data();
  if (!data) return;
  for (const auto& [resource, hourly] : data->HourlyProductionResources()) {
    ProductionResource* entry = Find(resource);
    if (!entry) continue;
    const int capacity = data->ProductionResourcesCapacity().Quantity(resource);
    // AmountProduced isn't touched here; the full amount shows once the next calculation reads
    // this timer.
    entry->Timer = RefillTimer(capacity, hourly);
    const CategoryData* water = CategoryRoles().WaterCurrency();
    if (IsCategory(water, resource->Category()) || IsCategory(water, resource->SubCategory())) {
      RefillWater(*resource, capacity);
    }
  }
}

// The player's own water fills up too, where the building is one that stores it.
void ProductionResourcesInstance::RefillWater(ResourceData& water, int amount) {
  const CategoryList& stored = Data()->ResourceCapacity();
  if (stored.Contains(water.Category()) || stored.Contains(water.SubCategory())) {
    Profile().Stock.TryAddItemIntoBackpackAndStash(&water, amount);
  } else {
    Engine::Log::Error("Failed to refill water");
  }
}

// At least one unit is needed even where the record's threshold is 0; with a threshold of 25, 24
// units aren't ready. It reads the amount as it stands, so the calculation must have run before.
bool ProductionResourcesInstance::IsReady(const ProductionResource& entry) const {
  return Data() && entry.AmountProduced >= std::max(1, Data()->ProductionEarlyCollect());
}

bool ProductionResourcesInstance::HasResourcesReadyToCollect() {
  CalculateResourceProduction(/*stopTimer=*/false);
  return std::ranges::any_of(Resources, [this](const ProductionResource& entry) { return IsReady(entry); });
}

int ProductionResourcesInstance::GetAmountOfResourceProduced(const ResourceData* resource) {
  CalculateResourceProduction(/*stopTimer=*/false);
  const ProductionResource* entry = Find(resource);
  return entry ? entry->AmountProduced : 0;
}

// The list is a copy, so CollectAvailableResources can restart entries while it walks it. Amounts
// below the threshold for collecting are included.
ResourceList ProductionResourcesInstance::GetResourcesProduced() {
  CalculateResourceProduction(/*stopTimer=*/false);
  ResourceList produced;
  for (const ProductionResource& entry : Resources) {
    if (entry.Resource) produced.SetQuantity(entry.Resource, entry.AmountProduced);
  }
  return produced;
}

ResponseStatus ProductionResourcesInstance::CollectAvailableResources(ResourceList& collected) {
  // Cleared first, so that an early return leaves nothing of the caller's earlier content.
  collected = ResourceList();
  if (!HasResourcesReadyToCollect()) return ResponseStatus::NothingToCollect;
  ResponseStatus status = ResponseStatus::Success;
  for (const auto& [resource, amount] : GetResourcesProduced()) {
    if (!IsReady(*Find(resource))) continue;
    int left = 0;
    // The call returns the items that found no room, and their quantities add up to what stays in
    // the building.
    for (const auto& item : Profile().Stock.TryAddItemIntoBackpackAndStash(resource, amount)) left += item->Quantity();
    // Nothing fitted, so the entry keeps its timer and the progress towards its next unit. The
    // status stays StorageFull even if other resources are collected; a partial fit doesn't set
    // it.
    if (left >= amount) {
      status = ResponseStatus::StorageFull;
      continue;
    }
    // With 100 produced and 30 left over, 70 are collected and the timer restarts as if 30 had
    // just been made.
    RestartFrom(*Find(resource), left);
    collected.AddResource(resource, amount - left);
  }
  // With nothing moved, the profile isn't marked as changed and no gain is announced.
  if (collected.empty()) return status;
  Profile().MarkProfileAsChanged();
  Profile().Inventories.TellGain(CreateItems(collected));
  Event::PlayerInventoryEventDispatcher::RaiseCollectResources(collected);
  return status;
}

}  // namespace Game
