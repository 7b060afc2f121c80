/*
 * Keeps a badge over a building in step with what there is to collect, and collects it on a click.
 * SetProductionData or SetQueueData has to bind a building first; from then on the timer in
 * OnFrame, the queue's events and outside calls lead to one of two refresh methods, which end in
 * Offer or HideAlreadyCollected. Two flags steer this: readyToCollect_ says that something waits,
 * collectNotificationIsRunning_ that the collect animation still plays and the badge has to stay
 * up. ShowCollected starts that animation; its event, or the disabling of the component, ends it.
 */
#include "game/hud/buildings/collect_notification_item.h"

#include "engine/animation/animation_event.h"
#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/text/text_label.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/buildings/building_component.h"
#include "game/hud/base/meta_hud.h"
#include "game/hud/buildings/building_ui.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/buttons/button_behaviour.h"
#include "game/ui/look/image_util.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

// The string is the name by which the animation's event finds the method, so both have to change
// together. Without that event the running flag would stay set until the component is disabled,
// and Offer would bring up no badge.
static const Engine::AnimationEventReceiver<&CollectNotificationItem::CollectAnimationCompleted> collectedHasFaded(
    "CollectAnimationCompleted");

// The badge starts hidden, until a refresh finds something. The animator may be missing; later
// uses check for it.
void CollectNotificationItem::OnCreated() {
  SetClickable(false);
  myAnimator_ = Object().Get<Engine::Animator>();
}

// The panel of a repair building refreshes its badge by itself.
void CollectNotificationItem::OnFrame() {
  elapseTime_ += Engine::Time::Delta();
  if (elapseTime_ <= PRODUCTION_REFRESH_TIME_SEC) return;
  // Starts again from zero instead of keeping the surplus, so a long frame leads to one refresh
  // and not to several in a row.
  elapseTime_ = 0;
  if (!buildingInstance_) return;
  // A building with production is refreshed as such and doesn't get to the queue check below.
  if (buildingInstance_->ProductionResourcesInstance()) return RefreshCollectValidation();
  if (buildingInstance_->Data()->InventoryType() != InventoryType::repair) RefreshQueuedInventoryCollectValidation();
}

// Being clickable and being visible are one state here. Offer relies on it when it takes an active
// Container for a badge that is already up.
void CollectNotificationItem::SetClickable(bool isClickable) {
  if (auto* group = Object().Get<Engine::CanvasGroup>()) group->TakesRaycasts = isClickable;
  Container->SetActive(isClickable);
}

void CollectNotificationItem::HideAlreadyCollected() {
  // Dropped at once, even while the badge still fades, so that ReadyToCollect doesn't report goods
  // that are gone.
  readyToCollect_ = false;
  if (!collectNotificationIsRunning_) SetClickable(false);
}

void CollectNotificationItem::CollectAnimationCompleted() {
  // The exchange makes a second call harmless: when the animation's event and OnDisabled both
  // arrive, the later one finds false and can't hide a badge that was offered in between.
  if (std::exchange(collectNotificationIsRunning_, false)) SetClickable(false);
}

void CollectNotificationItem::OpenBuildingOption() {
  if (MetaHud* hud = FindBaseHud()) hud->selectBuilding(*ParentBuildingUI);
}

// A badge that is there already doesn't come up again; one that is bursting waits for the next refresh.
void CollectNotificationItem::Offer(const char* state) {
  // Set before the early return, so ReadyToCollect tells the truth even when ForceHide or a
  // running animation keeps the badge from coming up.
  readyToCollect_ = true;
  if (ForceHide || collectNotificationIsRunning_ || Container->IsActiveSelf()) return;
  SetClickable(true);
  if (myAnimator_) myAnimator_->Play("ShowCollectNotification");
  // Sent just when the badge comes up, not again with each refresh that finds it there.
  SendState(state);
}

void CollectNotificationItem::SendState(const char* state) const {
  if (BuildingComponent* building = BuildingComponent::Of(buildingInstance_.get())) building->SendState(state);
}

// The building must not be null and must have production, as both are used here unchecked.
void CollectNotificationItem::SetProductionData(Building building) {
  buildingInstance_ = std::move(building);
  const HomebaseItemData& data = *buildingInstance_->Data();
  if (!data.SFX_Collect().empty()) collectBtn->ButtonClickSnd = data.SFX_Collect();
  const ResourceList produced = buildingInstance_->ProductionResourcesInstance()->GetResourcesProduced();
  // What has been produced gives the icon. If that is nothing, the portrait does, and without a
  // portrait the hourly production: with an empty list and a portrait set, shown stays empty and
  // the next line falls back to the portrait.
  const ResourceList& shown =
      produced.empty() && data.ScavengerPortrait().stringValue.empty() ? data.HourlyProductionResources() : produced;
  ImageUtil::Show(iconImg, shown.empty() ? data.ScavengerPortrait() : shown.begin()->first->Image());
  RefreshCollectValidation();
}

// Callers make sure first that a building is bound.
bool CollectNotificationItem::HasProduce() const {
  ProductionResourcesInstance* production = buildingInstance_->ProductionResourcesInstance();
  return buildingInstance_->Revealed() && production && production->HasResourcesReadyToCollect();
}

void CollectNotificationItem::RefreshCollectValidation() {
  if (!buildingInstance_) return;
  // Produce is held back as long as the building is being built by the server's clock, and the
  // badge is then treated as if there were none.
  if (HasProduce() && !buildingInstance_->IsBuilding(ServerClock::GetServerTime())) return Offer("State05");
  HideAlreadyCollected();
  SendState("State04");
}

void CollectNotificationItem::tryCollectAsync() {
  // Asked again at the click, because the badge may be some seconds older than the state of the
  // building.
  if (!buildingInstance_ || !HasProduce()) return HideAlreadyCollected();
  try {
    ResourceList collected;
    const ResponseStatus status =
        buildingInstance_->ProductionResourcesInstance()->CollectAvailableResources(collected);
    if (status == ResponseStatus::Success) {
      // Has to come before the refresh: it sets the running flag, which keeps HideAlreadyCollected
      // from switching the badge off in the middle of its fade.
      ShowCollected(collected);
      return RefreshCollectValidation();  // the building shows at once that it is empty
    }
    if (status == ResponseStatus::StorageFull) TellOfFullStorage();
    // The goods are still there when the storage is full, so a later refresh offers them again.
    // Any other failure leaves the badge as it is, ready for another try.
    if (status == ResponseStatus::StorageFull || status == ResponseStatus::NothingToCollect) HideAlreadyCollected();
  } catch (const std::exception& error) {
    Engine::Log::Error("{0}", error.what());
  }
}

void CollectNotificationItem::TellOfFullStorage() const {
  // Judged by what the building makes per hour, not by what was to be collected; one that makes
  // water among other things counts as water.
  const bool isWater =
      buildingInstance_->Data()->HourlyProductionResources().Contains(MetaData().Resources.WaterCurrency);
  GlobalEventManager::AllEvents& events = GlobalEventManager::Events();
  (isWater ? events.WaterStorageIsFull : events.StorageIsFull).Raise();
}

void CollectNotificationItem::ShowCollected(const ResourceList& collected) {
  // Takes away the lines of the previous collection, or they would be listed again with the new
  // ones.
  GameObjectExtentions::RemoveChildren(*resourcesListContainer);
  for (const auto& [resource, amount] : collected) {
    Engine::GameObject& line = Engine::Instantiate(*ResourceLinePrefab, resourcesListContainer.Get());
    line.GetBelow<Engine::TextLabel>()->SetText(Engine::Format("{0} {1}", amount, resource->Name()));
    GlobalEventManager::Events().ResourceCollected.Raise(*resource, amount);
    // Water is announced twice, by the general event above and by its own.
    if (resource == MetaData().Resources.WaterCurrency)
      GlobalEventManager::Events().WaterColleted.Raise({{resource->ID(), amount}});
  }
  readyToCollect_ = false;
  // Stays false without an animator or when the animation doesn't start, since no event would come
  // to clear it.
  collectNotificationIsRunning_ = myAnimator_ && myAnimator_->Play("CollectResourcesFadeOut");
  GlobalEventManager::Events().ResourceCollectedFromScavenger.Raise(buildingInstance_);
}

void CollectNotificationItem::ShowCollected(std::span<const std::pair<std::string, int>> amountsByID) {
  ResourceList collected;
  for (const auto& [id, amount] : amountsByID) {
    ResourceData* resource = MetaData().Resources.GetResource(id);
    // Of three entries, one with an unknown ID and one with amount 0, a single line is shown.
    if (resource && amount != 0) collected.SetQuantity(resource, amount);
  }
  ShowCollected(collected);
}

void CollectNotificationItem::SetQueueData(Building building) {
  buildingInstance_ = std::move(building);
  // Ends the subscriptions to the queue of an earlier building, whose events would otherwise go on
  // reaching this badge.
  queueListeners_.End();
  const auto* workshop = dynamic_cast<CraftBuildingInstance*>(buildingInstance_.get());
  // May be null; FirstFinishedItem then looks for a recovery instead.
  queue_ = workshop ? workshop->Queue() : buildingInstance_->GetQueue();
  if (queue_) {
    queue_->OnItemDequeue.Subscribe<&CollectNotificationItem::OnItemDequeue>(*this, queueListeners_);
    queue_->OnItemEnqueue.Subscribe<&CollectNotificationItem::OnItemEnqueue>(*this, queueListeners_);
  }
  if (buildingInstance_->Data()->InventoryType() == InventoryType::repair) collectBtn->ButtonClickSnd = "CollectWeapon";
  RefreshQueuedInventoryCollectValidation();
}

// Leaving the queue counts as being collected, whatever took the item out.
void CollectNotificationItem::OnItemDequeue(Item item) {
  GlobalEventManager::Events().ItemCollected.Raise(*item);
}

// Some work is done at once.
void CollectNotificationItem::OnItemEnqueue(Item) {
  RefreshQueuedInventoryCollectValidation();
}

void CollectNotificationItem::RefreshQueuedInventoryCollectValidation() {
  if (!buildingInstance_) return;
  if (const Item finished = FirstFinishedItem()) {
    // Set on each refresh, also when Offer finds the badge up already, so that the icon follows
    // when another item becomes the first finished one.
    ImageUtil::Show(iconImg, finished->Image());
    return Offer("State03");
  }
  HideAlreadyCollected();  // also when it was collected in the building's menu
  // Without a queue, as with a recovery, the building itself says whether it is at work. If
  // nothing is in work, no state is sent.
  if (queue_ ? !queue_->IsEmpty() : buildingInstance_->buildingIsInUse()) SendState("State02");
}

// More than a question: it first brings the timers up to date, so that work whose time has just
// run out is counted, and for a complete recovery it also puts out the countdown of the building's
// panel.
Item CollectNotificationItem::FirstFinishedItem() {
  Items finished;
  if (queue_) {
    queue_->CheckForCompletedTimer();
    finished = queue_->GetAllCompletedItems();
  } else if (auto* recovery = dynamic_cast<RodivBuildingInstance*>(buildingInstance_.get())) {
    recovery->UpdateTimer();
    if (recovery->IsRecoveryComplete() && recovery->rodivInventory) {
      finished = recovery->rodivInventory->GetAllItems();
      ParentBuildingUI->BuildingTimerEnabled(false);
    }
  }
  return finished.empty() ? nullptr : finished.front();
}

bool CollectNotificationItem::tryCollectAllQueuedInventoryItem() {
  auto* workshop = dynamic_cast<QueueBuildingInstance*>(buildingInstance_.get());
  auto* recovery = dynamic_cast<RodivBuildingInstance*>(buildingInstance_.get());
  // A building that is neither of the two counts as not collected.
  const bool isCollected = workshop ? workshop->CollectAll() : recovery && recovery->TimerComplete(/*skipCost=*/0);
  if (!isCollected) GlobalEventManager::Events().StorageIsFull.Raise();
  // Hidden even after a failure; what is still waiting is offered again by a later refresh.
  HideAlreadyCollected();
  return isCollected;
}

}  // namespace Game
