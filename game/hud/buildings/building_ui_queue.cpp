// The countdown of what a building works on: the first item of its queue, or a recovery.
#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/hud/buildings/building_ui.h"
#include "game/hud/buildings/collect_notification_item.h"
#include "game/items/gacha/reward_popups.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/show_group.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/time/countdowns.h"

namespace Game {

// Null stands both for no queue and for a queue with nothing in process, so callers need a single
// check.
static Item ItemInProcess(const InventoryQueueTimer* queue) {
  if (!queue) return nullptr;
  const auto waiting = queue->GetItemsInProcess();
  return waiting.empty() ? nullptr : waiting.front();
}

void BuildingUI::ListenToQueue() {
  if (const auto queue = building_->GetQueue()) {
    for (auto* change : {&queue->OnItemEnqueue, &queue->OnItemDequeue, &queue->OnItemReadyToCollect}) {
      // The handlers just raise a mark; the work is left to OnQueueUpdated, which lowers it again.
      change->Subscribe(*this, listeners_, [this](auto) { isQueueStale_ = true; });
    }
  }
  auto* recovery = dynamic_cast<RodivBuildingInstance*>(building_.get());
  // SkipQueueTimer asks for a skip of a queued item, which a recovery's timer is not, so a
  // recovery gets no skip part.
  ShowPart(queueTimerSkip, !recovery);
  if (recovery) {
    recovery->TimerUpdated.Subscribe(*this, listeners_, [this](auto) { RefreshQueueTimer(); });
    recovery->ItemRecovered.Subscribe<&BuildingUI::OnItemsRecovered>(*this, listeners_);
  }
  isQueueStale_ = true;  // time has passed on the map
}

void BuildingUI::OnQueueUpdated() {
  InventoryCollectNotification->RefreshQueuedInventoryCollectValidation();
  // Lowered after the badge's refresh, because that refresh checks the queue for completed timers:
  // a change it announces on the way would otherwise ask for another round. The countdown below
  // reads the queue afresh anyway.
  isQueueStale_ = false;
  RefreshQueueTimer();
  if (auto* tutorial = FindTutorial()) tutorial->BuildingUIUpdated();
}

// What is finished, and the options, have the place first.
void BuildingUI::RefreshQueueTimer() {
  const auto queue = building_->GetQueue();
  const auto* recovery = dynamic_cast<RodivBuildingInstance*>(building_.get());
  const auto item = ItemInProcess(queue.get());
  // A recovery's own timer goes before that of a queued item. With neither, the optional stays
  // empty and the countdown is hidden.
  const std::optional<TimerInstance> timer = recovery ? recovery->RecoveryTimer : item ? item->Timer() : std::nullopt;

  // With 1 second left it still counts as running, with 0 it doesn't, so the countdown is never
  // set up with a timer that has run out.
  const bool isRunning = timer && timer->RemainingSec(ServerClock::GetServerTime()) >= 1;
  if (isRunning) queueCountdown->Setup(*timer);
  const bool hasFinishedItem = queue && !queue->GetAllCompletedItems().empty();
  // If one item is finished and the next has 30 seconds left, the countdown stays hidden until the
  // finished one is gone from the queue.
  BuildingTimerEnabled(isRunning && !hasFinishedItem && !isSelected_ && !readyToMove_);
}

// The badge calls this too, to put the countdown out when it finds a recovery complete.
void BuildingUI::BuildingTimerEnabled(bool visible) {
  ShowGroup(*QueueTimerGroup, visible);
}

void BuildingUI::SkipQueueTimer() {
  // Looked up at the moment of the click; if nothing is in process by then, no request goes out.
  if (const auto item = ItemInProcess(building_->GetQueue().get())) {
    GlobalEventManager::SkipTimerRequest(item, building_->Data()->InventoryType(), building_);
  }
}

void BuildingUI::OnItemsRecovered(Items items) {
  InventoryCollectNotification->HideAlreadyCollected();
  // The badge is updated at once, but the countdown waits until the mark is handled.
  isQueueStale_ = true;
  Menus().Push(UIManager::RewardsPopup,
               RewardsLootParam{.Title = LocalizationManager::Localize("UI_Title_RodivCollectItemComplete"),
                                .Description = LocalizationManager::Localize("UI_Txt_RodivCollectItemComplete"),
                                .UsableItemInstanceList = std::move(items),
                                .ShowVfx = false});
}

}  // namespace Game
