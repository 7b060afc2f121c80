/*
 * Turns game events into short messages that appear one at a time. The handlers translate their
 * news through Tell, which queues the text, and ShowNext puts the front one on screen. When the
 * message reports that it is complete the closing animation plays, and an animation event then
 * removes the text and shows the next. The shown text stays at the front of the queue until it is
 * gone.
 */
#include "game/ui/toasts/notification_manager.h"

#include <algorithm>

#include "engine/animation/animation_event.h"
#include "engine/animation/animator.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/base_scene.h"
#include "game/items/blueprint_instance.h"
#include "game/items/usable_item_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/save/player_save.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/toasts/notification_message.h"

namespace Game {

// Ties the animation event of this name to the method. If the two names differed, the end of a
// message would go unnoticed, messageIsDisplayed_ would stay true and later messages would wait
// for good.
static const Engine::AnimationEventReceiver<&NotificationManager::NotificationMessage_AnimationComplete> toastHasGone(
    "NotificationMessage_AnimationComplete");

// The values fill the places in the translated text. The body stands in this source file, so other
// source files can't instantiate the template from its declaration.
template <class... Args>
void NotificationManager::Tell(std::string_view key, const Args&... values) {
  addNotificationMessage(LocalizationManager::LocalizeWithVar(key, values...));
}

void NotificationManager::OnCreated() {
  notificationMessage->Object().SetActive(false);
  // The message itself decides how long it stays; this only starts its way out.
  notificationMessage->OnComplete.Subscribe(*this, [this] { Play("NotificationMessageOut"); });
}

// Needs a loaded profile. The base may be null, and then its events are left out.
void NotificationManager::RegisterListener(IBaseScene* base) {
  ListenToCollecting();
  ListenToFinishedWork();
  ListenToFullStorages();
  if (base) ListenToBase(*base);
  Event::QuestEventDispatcher::Register(*this);
  Profile().Save.Disk.Changed.Subscribe<&NotificationManager::TellOfDisk>(*this);
  // The subscription hears only later changes, so news that is already there is told here.
  TellOfDisk();
}

void NotificationManager::ListenToCollecting() {
  auto& events = GlobalEventManager::Events();
  events.ResourceCollected.Subscribe(*this, [this](const ResourceData& resource, int quantity) {
    // Compares addresses: it must be the very record that the resource table holds. Without this,
    // collected water could be announced twice.
    if (&resource == MetaData().Resources.WaterCurrency) return;  // which has news of its own
    Tell("UI_Txt_xResourcesCollected", quantity, resource.Name());
  });
  events.ItemCollected.Subscribe(*this,
                                 [this](const IInventoryItem& item) { Tell("UI_Txt_itemCollected", item.Name()); });
  events.WaterColleted.Subscribe(*this, [this](const Engine::OrderedMap<std::string, int>& collected) {
    // The amount is that of the first entry; an empty collection counts as 0 and says nothing.
    const int quantity = collected.empty() ? 0 : collected.begin()->second;
    if (quantity > 0) Tell("UI_Txt_WaterCollected", quantity);
  });
}

void NotificationManager::ListenToFinishedWork() {
  auto& events = GlobalEventManager::Events();
  events.BuildingBuildTimerComplete.Subscribe(*this, [this](const Building& building) {
    // Both texts are given the name and the level, in this order.
    Tell(building->Revealed() ? "UI_Txt_UpgradedToLvl" : "UI_Txt_ReadyToReveal", building->Data()->Name(),
         building->Level());
  });
  events.CraftItemTimerComplete.Subscribe(*this, [this](const Item& item) {
    // The sound plays at the event itself, though its message may have to wait in the queue or be
    // dropped as a repetition.
    PlayUISound(SoundUIData::CRAFT_OVER_POPUP_SND);
    Tell("UI_Txt_ItemCraftedNote", item->Name());
  });
  events.ResearchItemTimerComplete.Subscribe(*this, [this](const Blueprint& blueprint) {
    PlayUISound(SoundUIData::CRAFT_OVER_POPUP_SND);
    Tell("UI_Txt_ResearchComplete", blueprint->Data()->Name(), blueprint->Data()->Level());
  });
}

// These events can fire over and over while the player keeps trying. Their texts carry no values,
// so a repetition is dropped as long as the first is queued or on screen.
void NotificationManager::ListenToFullStorages() {
  auto& events = GlobalEventManager::Events();
  events.StorageIsFull.Subscribe(*this, [this] { Tell("UI_Txt_StorageFull"); });
  events.StorageIsMissing.Subscribe(*this, [this] { Tell("UI_Txt_StorageMissing"); });
  events.WaterStorageIsFull.Subscribe(*this, [this] { Tell("UI_Txt_WaterFull"); });
  events.WeaponSlotIsFull.Subscribe(*this, [this] { Tell("UI_Txt_NoWeaponSlotAvailable"); });
  events.BackPackIsFull.Subscribe(*this, [this] { Tell("UI_Txt_BackpackFull"); });
  events.InventoryIsFull.Subscribe(*this, [this](const auto&) { Tell("UI_Txt_InventoryFull"); });
}

void NotificationManager::ListenToBase(IBaseScene& base) {
  base.ReturnedToBase.Subscribe(*this, [this](const auto&) {
    // The flag is read at the moment of return, so a return without transferred loot stays silent.
    if (Profile().Map.IsBackpackTransfered) Tell("UI_Txt_LootTransfered");
  });
  base.NoCellAvailable.Subscribe(*this, [this] { Tell("UI_Txt_NoSpaceToBuild"); });
  base.WallRefused.Subscribe(*this, [this] { Tell("UI_Txt_BuildingPlacementError"); });
}

void NotificationManager::TellOfDisk() {
  DiskNews& disk = Profile().Save.Disk;
  // Called both at registration and at each change, so the untold mark is what keeps one piece of
  // news from being announced twice.
  if (disk.IsUntold()) Tell(disk.TakesSaves() ? "UI_Txt_SavesAgain" : "UI_Txt_SavesNothing");
  disk.MarkAsTold();
}

void NotificationManager::QuestEventHandler_OnNewPool(bool isWeekly) {
  Tell(isWeekly ? "UI_Txt_NewWeek" : "UI_Txt_NewDay");
}

void NotificationManager::OnCallToAction(std::string message) {
  // The text arrives ready to show and isn't translated here. An empty one would appear as a blank
  // message.
  if (!message.empty()) addNotificationMessage(std::move(message));
}

void NotificationManager::OnWeaponCreated(const UsableItemInstance& item) {
  Tell("UI_Txt_CraftingStarted", item.Name());
}

void NotificationManager::addNotificationMessage(std::string messageString) {
  // The message on screen counts too, since it is still in the queue. Whole texts are compared, so
  // the same resource with the quantities 5 and 6 gives two messages, while two equal ones give
  // one. Once a text has gone it can be queued again.
  if (std::ranges::count(messageQueue_, messageString) > 0) return;
  messageQueue_.push_back(std::move(messageString));
  ShowNext();
}

void NotificationManager::ShowNext() {
  // The test for an empty queue must come first: the exchange sets the flag, and set with nothing
  // to show it would block the messages after it. If a message is already up, the flag stays true
  // and the new one waits.
  if (messageQueue_.empty() || std::exchange(messageIsDisplayed_, true)) return;
  // The text is set while the object is still hidden, so the previous one doesn't flash up.
  notificationMessage->SetMessage(messageQueue_.front());
  notificationMessage->Object().SetActive(true);
  Play("NotificationMessageIn");
}

void NotificationManager::NotificationMessage_AnimationComplete() {
  notificationMessage->Object().SetActive(false);
  // Must be cleared before ShowNext, which otherwise returns at once.
  messageIsDisplayed_ = false;
  // Removes the text that was just shown; the test covers an event that comes while nothing is
  // queued.
  if (!messageQueue_.empty()) messageQueue_.pop_front();
  ShowNext();
}

void NotificationManager::Play(std::string_view state) const {
  // The animator is looked up on this object, not on the message. Without one, nothing plays.
  if (auto* animator = Object().Get<Engine::Animator>()) animator->Play(state);
}

}  // namespace Game
