/*
 * Turns requests from the rules into menus on the current hub, events of GlobalEventManager or
 * calls to the hub's widgets. The hub is looked up at each request and never stored, because it
 * changes with the scene. Requests for a menu that come without a hub are dropped, not kept for
 * the next one. The wait for the server is left to serverWait_, which has its own timer.
 */
#include "game/ui/hub/screen_requests.h"

#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/rewards/rewards_popup_container_param.h"

namespace Game {

static void PushOnAnyHub(const char* menu, MenuArgument param = {}) {
  if (FindHub()) Menus().Push(menu, std::move(param));
}

void ScreenRequests::ShowRewards(const RewardsLootParam& rewards) {
  PushOnAnyHub(UIManager::RewardsPopup, rewards);
}

void ScreenRequests::ShowGachaReward(const GachaRewardData& reward) {
  GachaPopupContainerParam content;
  content.LootList = reward.LootList;
  // A reward may come without a record; title and message then keep their defaults, and the loot
  // is shown all the same.
  if (reward.Data) {
    content.Title = reward.Data->TitleLocalized();
    content.LootMessage = reward.Data->MessageLocalized();
  }
  PushOnAnyHub(UIManager::GachaRewardPopup, content);
}

void ScreenRequests::ShowServerWait() {
  // The callback runs only if the wait isn't ended in time.
  serverWait_.Begin(&ShowNetworkError);
}

void ScreenRequests::HideServerWait() {
  serverWait_.End();
}

void ScreenRequests::ShowBuildingRevealed(const Building& building) {
  // Raised without asking for a hub: whoever has subscribed decides what to show.
  GlobalEventManager::Events().BuildingRevealed.Raise(building);
}

void ScreenRequests::ShowBuildingCreated(const Building& building) {
  GlobalEventManager::Events().BuildingCreated.Raise(building);
}

void ScreenRequests::ShowBuildingUpgradeStarted(const Building& building) {
  GlobalEventManager::Events().StartBuildingUpgrade.Raise(building);
}

void ScreenRequests::ShowMetaHUD(bool show) {
  GlobalEventManager::Events().ShowMetaHUD.Raise(show);
}

void ScreenRequests::CloseRecoveryMenu() {
  if (FindHub() && Menus().GetMenu("RodivMenu")) Menus().Pop();
}

int ScreenRequests::ShownWaterCost() const {
  const UIManager* hub = FindHub();
  // Hub and water bar may each be missing, and the cost then counts as 0.
  return hub && hub->waterBar ? hub->waterBar->ShownCost() : 0;
}

bool ScreenRequests::SwitchToWorld() {
  UIManager* hub = FindHub();
  // A hub may have no base scene. Nothing is started then, but the result is still true, as it
  // tells only whether there is a hub.
  if (IBaseScene* base = hub ? hub->HomebaseWorldManagerComponent() : nullptr) base->StartSwitchToWorld({0, 0, 0});
  return hub != nullptr;
}

void ScreenRequests::ShowEncountersOnMap() {
  const UIManager* hub = FindHub();
  if (hub && hub->MapUIManager) hub->MapUIManager->ShowEncounters();
}

void ScreenRequests::ShowEncounterCompletion() {
  PushOnAnyHub(UIManager::EncounterCompletionMenu);
}

void ScreenRequests::ShowBaseDefenseLost() {
  PushOnAnyHub(UIManager::BaseDefenceResultScreenPopup, BaseDefenseResultPopupPushParam{.HasLeft = true});
}

void ScreenRequests::ShowMessage(const std::string& title, const std::string& text) {
  PushOnAnyHub(UIManager::GenericPopup, GenericPopupData{.title = title, .dialogText = text});
}

void ScreenRequests::OfferMissingResources(const ResourceList& cost, std::function<void()> onBought) {
  // Without a hub onBought is dropped uncalled, so a caller can't rely on hearing back.
  if (FindHub()) GlobalEventManager::NotEnoughResources(cost, std::move(onBought));
}

}  // namespace Game
