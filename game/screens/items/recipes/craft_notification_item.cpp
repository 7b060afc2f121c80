/*
 * Shows one piece of running work with its name, picture and countdown. Each SetData fills one of
 * two fields and clears the other, and the display, the skip button and the completion event read
 * those fields to tell the two kinds apart. Clearing matters because the item is looked at first
 * and would hide a blueprint set later.
 */
#include "game/screens/items/recipes/craft_notification_item.h"

#include "engine/animation/animator.h"
#include "game/items/blueprint_instance.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/ui/look/image_util.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

void CraftNotificationItem::OnCreated() {
  if (animator) animator->Play("CraftNotificationBegin");
  notificationCountdown->TimerComplete.Subscribe<&CraftNotificationItem::notificationCountdownOnTimerComplete>(*this);
}

// The item must not be null, since its name and image are read at once.
void CraftNotificationItem::SetData(Item item) {
  EquipableItemInstance = std::move(item);
  BlueprintInstance = nullptr;
  titleTxt->SetText(EquipableItemInstance->Name());
  ImageUtil::Show(iconImg, EquipableItemInstance->Image());
  RefreshDisplay();
}

void CraftNotificationItem::SetData(Blueprint blueprint) {
  BlueprintInstance = std::move(blueprint);
  EquipableItemInstance = nullptr;
  titleTxt->SetText("Upgrading " + BlueprintInstance->Data()->Name());
  ImageUtil::Show(iconImg, BlueprintInstance->Data()->Image());
  RefreshDisplay();
}

void CraftNotificationItem::RefreshDisplay() {
  const bool isCrafting = EquipableItemInstance && EquipableItemInstance->IsBuilding(ServerClock::GetServerTime());
  // An item counts only while it is being built by the server's clock. Once that is over, the
  // blueprint is null too, so no timer remains and the countdown is hidden.
  const std::optional<TimerInstance> timer = isCrafting          ? EquipableItemInstance->Timer()
                                             : BlueprintInstance ? BlueprintInstance->Timer()
                                                                 : std::nullopt;
  notificationCountdown->Object().SetActive(timer.has_value());
  if (timer) notificationCountdown->Setup(*timer);
}

void CraftNotificationItem::SkipButton_OnClick() {
  // The return keeps an item from also reaching the blueprint's request; with neither set, a tap
  // does nothing.
  if (EquipableItemInstance) return GlobalEventManager::SkipCraftTimerRequest(EquipableItemInstance);
  if (BlueprintInstance) GlobalEventManager::SkipResearchTimerSkipped(BlueprintInstance);
}

}  // namespace Game
