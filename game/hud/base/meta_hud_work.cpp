// The notifications of what is being crafted or researched.
#include "engine/scene/scene.h"
#include "game/hud/base/meta_hud.h"
#include "game/items/blueprint_instance.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/screens/items/recipes/craft_notification_item.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

// Removes one entry at most, the first that fits, and takes its object off the screen with it.
// With no match the list stays as it was, so a completion for work that has no entry here does no
// harm.
template <class Matches>
static void RemoveFirstNotification(std::vector<Engine::Ref<CraftNotificationItem>>& entries, Matches matches) {
  // Empty references are passed over before matches sees them, because it gets the dereferenced
  // entry.
  const auto entry = std::ranges::find_if(entries, [&](const auto& each) { return each && matches(*each); });
  if (entry == entries.end()) return;
  // The object has to be destroyed first: erase invalidates the iterator that leads to it.
  Engine::Destroy((*entry)->Object());
  entries.erase(entry);
}

// Skipped timers run through the same handlers as those that expire in ShowRunningWork's entries,
// so both ways remove the entry and raise the completion event.
void MetaHud::ListenToWork() {
  GlobalEventManager::AllEvents& events = GlobalEventManager::Events();
  events.CraftItemTimerSkipped.Subscribe<&MetaHud::OnCraftCompleted>(*this, WhileStacked);
  events.ResearchTimerSkipped.Subscribe<&MetaHud::OnResearchCompleted>(*this, WhileStacked);
  events.WeaponResearchStarted.Subscribe<&MetaHud::AddResearchNotification>(*this, WhileStacked);
}

void MetaHud::ShowRunningWork() {
  // Read once, so that all items and blueprints are judged by the same moment.
  const Engine::DateTime now = ServerClock::GetServerTime();
  const PlayerInventories& inventories = Profile().Inventories;
  for (const auto& inventory :
       {inventories.GetBackpackWeapons(), inventories.GetBackpackTools(), inventories.GetBackpackConsumbles()}) {
    if (!inventory) continue;
    for (const Item& item : inventory->GetAllItems()) {
      if (!item->IsBuilding(now)) continue;
      CraftNotificationItem& entry = AddNotification();
      entry.SetData(item);
      // The handler keeps its own copy of the item, since it runs long after the loop's reference
      // has gone.
      entry.TimerComplete.Subscribe(*this, [this, item](auto) { OnCraftCompleted(item); });
    }
  }
  for (const Blueprint& blueprint : Profile().Crafting.Blueprints) {
    if (blueprint->IsUpgrading(now)) AddResearchNotification(blueprint);
  }
}

CraftNotificationItem& MetaHud::AddNotification() {
  Engine::GameObject& made = Engine::Instantiate(*CraftNotificationPrefab, notificationContainerContent.Get());
  // What goes back is the component itself and not its slot in the list, so the reference outlasts
  // a later growth of the list.
  return *craftNotificationHudList_.emplace_back(made.Get<CraftNotificationItem>());
}

void MetaHud::AddResearchNotification(const Blueprint& blueprint) {
  CraftNotificationItem& entry = AddNotification();
  entry.SetData(blueprint);
  entry.TimerComplete.Subscribe(*this, [this, blueprint](auto) { OnResearchCompleted(blueprint); });
}

// The item comes by value on purpose of lifetime: removing the entry may free the handler that
// held the other copy, and the event below still needs it.
void MetaHud::OnCraftCompleted(Item item) {
  RemoveFirstNotification(craftNotificationHudList_, [&](auto& entry) { return entry.EquipableItemInstance == item; });
  GlobalEventManager::Events().CraftItemTimerComplete.Raise(item);
}

void MetaHud::OnResearchCompleted(Blueprint blueprint) {
  RemoveFirstNotification(craftNotificationHudList_, [&](auto& entry) { return entry.BlueprintInstance == blueprint; });
  GlobalEventManager::Events().ResearchItemTimerComplete.Raise(blueprint);
}

}  // namespace Game
