/*
 * Keeps the events that screens share, and turns waits and refusals into popups. Offers to skip a
 * wait all pass through OfferSkip, which adds the price. Refusals are sorted by their status into
 * a fitting popup, with ShowGenericError for the rest. The records carry an action type and its
 * subject, by which the generic popup knows what its button does; only missing resources go to a
 * popup of their own.
 */
#include "game/ui/popups/global_event_manager.h"

#include "engine/base/game_static.h"
#include "game/items/blueprint_instance.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/screen_params.h"

namespace Game {
namespace {

using Texts = LocalizationManager;

Engine::GameStatic<GlobalEventManager::AllEvents> globalEvents;

void ShowGenericPopup(GenericPopupData data) {
  Menus().Push(UIManager::GenericPopup, std::move(data));
}

// The price is worked out once, from the server's time when the offer opens, and is stored in the
// record as a plain number. The subject must hold what the action works on.
void OfferSkip(ActionType action, PopupSubject subject, const std::optional<TimerInstance>& timer, std::string text) {
  ShowGenericPopup({.title = Texts::Localize("UI_Btn_SkipTimer"),
                    .dialogText = std::move(text),
                    .buttonLabel = Texts::Localize("UI_Btn_Skip"),
                    .buttonCost = SkipPrice(timer, ServerClock::GetServerTime()),
                    .actionType = action,
                    .param = std::move(subject)});
}

std::pair<ActionType, const char*> SkipInQueue(InventoryType queueType, const UsableItemInstance& item) {
  // This queue holds both kinds of work, so the item's timer decides: Repairing leads to the
  // repair texts and action, any other type or no timer at all to those of an upgrade.
  if (queueType == InventoryType::repairUpgradeItem) {
    const bool isRepair = item.Timer() && item.Timer()->Type == TimerType::Repairing;
    queueType = isRepair ? InventoryType::repair : InventoryType::upgradeItem;
  }
  switch (queueType) {
    case InventoryType::transform:
      return {ActionType::SkipTransformItemTimer, "UI_Txt_InstantTransform"};
    case InventoryType::repair:
      return {ActionType::SkipRepairItemTimer, "UI_Txt_InstantRepair"};
    case InventoryType::upgradeItem:
      return {ActionType::SkipUpgradeItemTimer, "UI_Txt_InstantUpgrade"};
    // All other queues count as crafting, InventoryType::craft among them.
    default:
      return {ActionType::SkipCraftItemTimer, "UI_Txt_InstantCraft"};
  }
}

}  // namespace

GlobalEventManager::AllEvents& GlobalEventManager::Events() {
  return *globalEvents;
}

// The item is read unchecked and must not be null. The building may be: SkipCraftTimerRequest
// passes none.
void GlobalEventManager::SkipTimerRequest(const Item& item, InventoryType queueType, const Building& building) {
  const auto [action, textKey] = SkipInQueue(queueType, *item);
  OfferSkip(action, {.Item = item, .Building = building}, item->Timer(), Texts::LocalizeWithVar(textKey, item->Name()));
}

void GlobalEventManager::SkipTimerRequest(const Building& building) {
  const auto text = [&](const char* key) {
    return Texts::LocalizeWithVar(key, building->Data()->Name(), Texts::LocalizeWithVar("UI_Lvl_x", building->Level()));
  };
  // Checked first, because such a building has a recovery timer beside the one every building has,
  // and it is the recovery that is offered here.
  if (const auto* recovery = dynamic_cast<RodivBuildingInstance*>(building.get())) {
    return OfferSkip(ActionType::SkipRecoveryTimer, {.Building = building}, recovery->RecoveryTimer,
                     text("UI_Txt_InstantRodivRecover"));
  }
  OfferSkip(ActionType::SkipBuildingTimer, {.Building = building}, building->Timer(),
            text("UI_Txt_InstantBuildingUpgrade"));
}

void GlobalEventManager::SkipCraftTimerRequest(const Item& item) {
  SkipTimerRequest(item, InventoryType::craft, nullptr);
}

// Opens the offer only; the research goes on until the player presses the button.
void GlobalEventManager::SkipResearchTimerSkipped(const Blueprint& blueprint) {
  OfferSkip(ActionType::SkipResearchTimer, {.Blueprint = blueprint}, blueprint->Timer(),
            Texts::LocalizeWithVar("UI_Txt_InstantUpgrade", blueprint->Data()->Name()));
}

// Adjusts the status to the state of the builders before choosing a popup. For example,
// BuildingNotRevealed with a timer still running becomes BuildersAreBusy and offers a skip, while
// with an elapsed timer it stays and sends the player to the building.
void GlobalEventManager::BuildStructureRequestFailedEvent(ResponseStatus status) {
  const Building busy = Profile().Homebase.GetFirstBuildingInConstruction();
  const bool isUnfinished = busy && busy->Timer() && !busy->Timer()->IsElapsed(ServerClock::GetServerTime());
  // Must come before the next step: a SkipWithoutTimer that becomes BuildingNotRevealed there
  // would otherwise be turned into BuildersAreBusy here, and could offer a skip once more.
  if (status == ResponseStatus::BuildingNotRevealed && isUnfinished) status = ResponseStatus::BuildersAreBusy;
  // They have ended their work while the player was asked whether to finish it.
  if (status == ResponseStatus::SkipWithoutTimer) status = ResponseStatus::BuildingNotRevealed;
  switch (status) {
    case ResponseStatus::NotEnoughHardCurrency:
      return NotEnoughHardCurrency();
    case ResponseStatus::CellInUse:
    case ResponseStatus::InvalidPlacement:
      return ShowGenericPopup({.title = Texts::Localize("UI_Txt_Error"),
                               .dialogText = Texts::Localize("UI_Txt_BuildingPlacementError"),
                               .responseStatus = status});
    case ResponseStatus::BuildingLimitReached:
      return ShowGenericPopup({.dialogText = Texts::Localize("UI_Txt_BuildingLimitReached"), .responseStatus = status});
    case ResponseStatus::BuildersAreBusy:
      // Without a building there is neither a name for the text nor a timer for the price.
      if (!busy || !busy->Data()) return ShowGenericError(status);
      return ShowGenericPopup({.title = Texts::Localize("UI_Txt_BuildingsAreBusy"),
                               .dialogText = Texts::LocalizeWithVar("UI_Txt_SkipConstruction", busy->Data()->Name()),
                               .buttonLabel = Texts::Localize("UI_Btn_Skip"),
                               .buttonCost = SkipPrice(busy->Timer(), ServerClock::GetServerTime()),
                               .actionType = ActionType::BuildError,
                               .param = {.Building = busy},
                               .responseStatus = status});
    case ResponseStatus::BuildingNotRevealed:
      return ShowGenericPopup({.title = Texts::Localize("UI_Txt_Warning"),
                               .dialogText = Texts::Localize("UI_Txt_BeforeYouStart"),
                               .buttonLabel = Texts::Localize("UI_Btn_GoToBuilding"),
                               .actionType = ActionType::BuildingNotRevealed,
                               .param = {.Building = busy},
                               .responseStatus = status});
    default:
      return ShowGenericError(status);
  }
}

void GlobalEventManager::UpgradeWeaponFailedEvent(ResponseStatus status) {
  if (status == ResponseStatus::NotEnoughHardCurrency) return NotEnoughHardCurrency();
  const Blueprint running = Profile().Crafting.GetFirstWeaponUpgrading();
  // The offer needs the running upgrade as its subject, so a busy status without one ends as a
  // general error too.
  if (status != ResponseStatus::BuildersAreBusy || !running) return ShowGenericError(status);
  SkipResearchTimerSkipped(running);  // there is never more than one
}

void GlobalEventManager::ShowGenericError(ResponseStatus status) {
  ShowGenericPopup({.dialogText = Texts::LocalizeWithVar("UI_Txt_GenError", status), .responseStatus = status});
}

void GlobalEventManager::NotEnoughHardCurrency() {
  // Closes an open generic popup first, so that the way to the shop opens as a popup of its own
  // and not as a new record in the old one.
  if (Menus().IsTopKey(UIManager::GenericPopup)) Menus().Pop();
  ShowGenericPopup({.title = Texts::Localize("UI_Store_NotEnoughHardCurrency"),
                    .dialogText = Texts::Localize("UI_Store_BuyGemsNow"),
                    .buttonLabel = Texts::Localize("UI_Store_GoToShop"),
                    .actionType = ActionType::NotEnoughtHardCurrency});
}

void GlobalEventManager::NotEnoughResources(const ResourceList& resourcesCost,
                                            std::function<void()> callBackOnSuccess) {
  // The generic record has room for a single price in hard currency, not for a list of resources.
  Menus().Push(UIManager::ResourcesListPopup,
               BuyMissingResourcesPushParam{resourcesCost, std::move(callBackOnSuccess)});
}

}  // namespace Game
