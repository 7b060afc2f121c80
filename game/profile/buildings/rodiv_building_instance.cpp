/*
 * Takes gathered items through a timed recovery by handing one inventory object back and forth
 * between two pointers. StartRecovery puts timers on the items in PreRecoveryInventory and passes
 * the inventory to rodivInventory; once the time is over, TimerComplete gives the items back one
 * by one, and EndRecovery returns the emptied inventory for the next gathering. Items that find no
 * room stay in rodivInventory, while recovered_ and paidForSkip_ add up over the tries until the
 * last item is through.
 */
#include "game/profile/buildings/rodiv_building_instance.h"

#include "engine/reflect/description.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/tables/building_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/timer_manager.h"
#include "game/items/usable_item_instance.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/buildings/collecting.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static const Engine::Described<RodivBuildingInstance> rodivBuildingClass("Game.RodivBuildingInstance");

void RodivBuildingInstance::Describe(Engine::ClassDescription<RodivBuildingInstance>& about) {
  about.Base<HomebaseItemInstance>();
  // A running recovery is saved as its timer and its items. The tallies recovered_ and
  // paidForSkip_ are not described here and begin empty after a load.
  about.Field<&RodivBuildingInstance::RecoveryTimer>("RecoveryTimer").Saved();
  about.Field<&RodivBuildingInstance::rodivInventory>("rodivInventory").Saved();
}

void RodivBuildingInstance::InitializeData(MetaDataManagerComponent& metaData) {
  HomebaseItemInstance::InitializeData(metaData);
  // Without bound data the inventory type is unknown, and nothing below can be set up.
  if (!BoundData()) return;
  const InventoryType type = BoundData()->InventoryType();
  if (rodivInventory && !rodivInventory->IsEmpty()) {
    // Both pointers share one inventory from here on, whereas StartRecovery leaves
    // PreRecoveryInventory null. No second recovery can begin on it, because RecoveryTimer is set
    // as well.
    PreRecoveryInventory = rodivInventory;
    PreRecoveryInventory->Type = type;
    if (!RecoveryTimer) RecoveryTimer = TimerInstance(TimerType::RecoverItem, {}, 0);  // or they would never come out
    return;
  }
  // An empty inventory is no recovery. If it or the timer stayed, StartRecovery would refuse, and
  // a leftover timer would keep the building in use.
  rodivInventory = nullptr;
  RecoveryTimer.reset();
  // What the player has gathered stays when the building gets another level.
  if (!PreRecoveryInventory || PreRecoveryInventory->IsEmpty()) MakePreRecoveryInventory(metaData, type);
}

void RodivBuildingInstance::MakePreRecoveryInventory(const MetaDataManagerComponent& metaData, InventoryType type) {
  const StorageData* storage =
      FindRow(metaData.Buildings.StorageData, [&](const StorageData& row) { return row.Type() == type; });
  // Without a row PreRecoveryInventory stays null or empty, and StartRecovery returns false for
  // either.
  if (!storage) {
    Engine::Log::Error("No StorageData found for RodivBuildingInstance of type: {0}!", type);
    return;
  }
  PreRecoveryInventory = std::make_shared<Inventory>(storage->MaximumCapacity(), storage->DefaultCapacity());
  PreRecoveryInventory->Type = type;
}

bool RodivBuildingInstance::StartRecovery() {
  if (!PreRecoveryInventory || PreRecoveryInventory->IsEmpty() || RecoveryTimer || rodivInventory) return false;
  Items copies;
  double seconds = 0;
  for (const Item& item : PreRecoveryInventory->GetAllItems()) {
    // Copied before the item gets its timer and is weathered, so listeners hear of it as it was
    // gathered.
    copies.push_back(item->Clone(-1));
    item->SetTimer(GetTimer(*item));
    item->LastItemOperationExecuted = ItemOperation::Recover;
    item->Weather();
    if (item->Timer()) seconds += item->Timer()->DurationSec;
  }
  // One timer covers the whole recovery: stacks of 60 and 90 seconds ask for 150.
  // OverrideGlobalTimer, when set, replaces that sum altogether.
  RecoveryTimer =
      TimerManager::CreateTimer(TimerType::RecoverItem, OverrideGlobalTimer.value_or(Engine::ToInteger(seconds)));
  const bool hasStarted = RecoveryTimer.has_value();
  // The inventory itself changes hands, so no item has to be moved. Without a timer it stays on
  // the gathering side and the method returns false.
  if (hasStarted) rodivInventory = std::exchange(PreRecoveryInventory, nullptr);

  // Raised only after the inventory has changed hands, so a listener finds the recovery already
  // under way.
  for (const Item& copy : copies) {
    Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Recover, copy);
  }
  Profile().MarkProfileAsChanged();
  UpdateTimer();
  UpdateCharacterStatus(!hasStarted);
  Visuals().StartBuildingInActionVFX();
  return hasStarted;
}

// Stricter than buildingIsInUse: it wants items as well as a timer.
bool RodivBuildingInstance::RecoveryStarted() const {
  return RecoveryTimer && rodivInventory && !rodivInventory->IsEmpty();
}

bool RodivBuildingInstance::IsRecoveryComplete() const {
  return RecoveryTimer && RecoveryTimer->IsElapsed(PlayerFacts().GetServerTime());
}

std::optional<TimerInstance> RodivBuildingInstance::GetTimer(const UsableItemInstance& item) const {
  // The quest's override goes first, then the item's own data. The time grows with the stack: at
  // 30 seconds a unit, 4 units ask for 120.
  const double ofAUnit = OverrideTimerByItem.value_or(item.Data() ? item.Data()->RecoveryTime() : TimerDuration());
  return TimerManager::CreateTimer(TimerType::RecoverItem, Engine::ToInteger(ofAUnit * item.Quantity()));
}

void RodivBuildingInstance::UpdateTimer() {
  if (RecoveryTimer) TimerUpdated.Raise(*RecoveryTimer);
}

void RodivBuildingInstance::FinishTimer() {
  // The timer is shortened, not dropped: IsRecoveryComplete needs one to answer true, and without
  // that TimerComplete gives nothing back.
  if (RecoveryTimer) RecoveryTimer->DurationSec = 0;
  UpdateTimer();
}

bool RodivBuildingInstance::TimerComplete(int skipCost) {
  // Sound and effect wait for the try that ends the recovery; a partial return stays silent.
  if (!IsRecoveryComplete() || !RecoverItems(skipCost)) return false;
  PlayCollectSound();
  Visuals().PlayRevealInUseVFX();
  return true;
}

bool RodivBuildingInstance::RecoverItems(int skipCost) {
  if (!rodivInventory || rodivInventory->IsEmpty()) return false;
  // Added up before anything moves, since EndRecovery reports the sum. If a try that cost 5 leaves
  // items behind and the next costs 0, the report says 5.
  paidForSkip_ += skipCost;
  // Giving back raises events, and a listener may finish the recovery meanwhile. This pointer
  // keeps the inventory alive and lets the comparison below notice it.
  const std::shared_ptr<Inventory> waiting = rodivInventory;
  for (const Item& item : waiting->GetAllItems()) GiveBack(item);
  if (rodivInventory != waiting) return true;  // a listener has collected the rest
  const bool isDone = waiting->IsEmpty();
  UpdateCharacterStatus(isDone);
  if (isDone) EndRecovery();
  return isDone;
}

void RodivBuildingInstance::GiveBack(const Item& item) {
  const std::shared_ptr<CategoryInventory> destination = BackpackOrStashWithRoomFor(*item);
  // With no room the item keeps its timer and waits; one that lies in no inventory any more is
  // passed over.
  if (!destination || !item->Inventory()) return;
  const Item copy = item->Clone(-1);
  item->SetTimer(std::nullopt);
  item->LastItemOperationExecuted = ItemOperation::None;
  if (!Trade(item, item->Inventory(), destination)) return;
  recovered_.push_back(copy);
  Profile().MarkProfileAsChanged();
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Collect, copy);
}

// A cost above zero decides both the currency entry and the reason: 5 gives "skipTimer" with 5
// spent, 0 gives "itemRecoveryComplete" with nothing spent.
static void TrackRecovery(const Items& items, int skipCost) {
  auto* tracking = FindTracking();
  if (!tracking) return;
  TrackingManager::Products spent, received;
  if (skipCost > 0) {
    spent.push_back(TrackingManager::CreateTransactionVirtualCurrency("HC", static_cast<uint32_t>(skipCost)));
  }
  for (const auto& item : items) {
    received.push_back(
        TrackingManager::CreateTransactionProduct(item->ID(), item->Category()->Name(), item->Quantity()));
  }
  tracking->TrackTransaction("TRADE", skipCost > 0 ? "skipTimer" : "itemRecoveryComplete", "rodiv", spent, received);
}

void RodivBuildingInstance::EndRecovery() {
  // All state is put back before ItemRecovered is raised, so a listener can begin the next
  // recovery at once; StartRecovery refuses while RecoveryTimer or rodivInventory is set.
  const Items items = std::exchange(recovered_, {});
  PreRecoveryInventory = std::exchange(rodivInventory, nullptr);
  RecoveryTimer.reset();
  TrackRecovery(items, std::exchange(paidForSkip_, 0));
  ItemRecovered.Raise(items);
}

bool RodivBuildingInstance::Trade(const Item& item, std::shared_ptr<InventoryBase> fromInventory,
                                  std::shared_ptr<InventoryBase> toInventory) {
  // The item has to lie in fromInventory, as its own index is used as the slot to take from.
  return InventoryBase::Trade(std::move(fromInventory), item->Index(), std::move(toInventory), -1, item->Quantity());
}

}  // namespace Game
