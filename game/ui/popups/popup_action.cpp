/*
 * Carries out the action behind the generic popup's button. RunPopupAction picks a path by the
 * action type: skips go to one coroutine for buildings or another for items, while the other
 * actions finish within the call. Both coroutines first validate against server time, send the
 * request only if that succeeds, and then look at the status again. A successful skip closes the
 * popup and then raises the matching event.
 */
#include "game/ui/popups/popup_action.h"

#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/queue_building_instance.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {
namespace {

// Uses one reading of server time for whichever check is chosen. The default takes the craft,
// repair, transform and upgrade skips together, although RequestPopupSkip later sends the last
// three through the workshop's queue.
ResponseStatus ValidatePopupSkip(ActionType action, const PopupSubject& subject) {
  const Engine::DateTime now = ServerClock::GetServerTime();
  switch (action) {
    case ActionType::SkipBuildingTimer:
    case ActionType::BuildError:
      return Profile().Construction.ValidateSkipBuildingUpgrade(subject.Building, now);
    case ActionType::SkipRecoveryTimer: {
      // The cast gives null both for an empty building and for one of another kind, so both end as
      // InvalidBuilding.
      const auto* recovery = dynamic_cast<RodivBuildingInstance*>(subject.Building.get());
      return recovery ? Profile().Construction.ValidateSkipRevoveryCost(*recovery, now)
                      : ResponseStatus::InvalidBuilding;
    }
    case ActionType::SkipResearchTimer:
      return Profile().Crafting.ValidateSkipUpgradeItem(subject.Blueprint, now);
    default:
      return Profile().Crafting.ValidateSkipCraftItem(subject.Item, now);
  }
}

// Takes the subject by value because a coroutine keeps reference parameters as mere references.
// The copy lives in this frame for as long as SkipTask runs.
Engine::Task<DateTimeServerResponse> SkipInQueue(Engine::CancellationToken token, PopupSubject subject) {
  auto* workshop = dynamic_cast<QueueBuildingInstance*>(subject.Building.get());
  // A building without a queue gives the status Exception, which SkipWorkOnItem reports like other
  // failures.
  if (!workshop) co_return DateTimeServerResponse{{ResponseStatus::Exception}};
  co_return co_await workshop->SkipTask(token, subject.Item);
}

// Not a coroutine itself: it hands back the task of the chosen request. The default serves
// SkipBuildingTimer and also BuildError, which RunPopupAction lets through when the builders are
// busy.
Engine::Task<DateTimeServerResponse> RequestPopupSkip(ActionType action, const PopupSubject& subject,
                                                      const Engine::CancellationToken& token) {
  switch (action) {
    case ActionType::SkipRecoveryTimer:
      return Profile().Construction.SkipRecoveryTask(token, subject.Building);
    case ActionType::SkipResearchTimer:
      return Profile().Crafting.SkipUpgradeItemTask(token, subject.Blueprint);
    case ActionType::SkipCraftItemTimer:
      return Profile().Crafting.SkipCraftItemTask(token, subject.Item);
    case ActionType::SkipRepairItemTimer:
    case ActionType::SkipUpgradeItemTimer:
    case ActionType::SkipTransformItemTimer:
      return SkipInQueue(token, subject);
    default:
      return Profile().Construction.SkipBuildingUpgradeTask(token, subject.Building);
  }
}

// Data, token and close are held by value in the coroutine's frame, so the references passed on to
// RequestPopupSkip stay valid while the request is awaited.
Engine::Task<> SkipWorkOnBuilding(GenericPopupData data, Engine::CancellationToken token, std::function<void()> close) {
  // SkipWithoutTimer means that there is nothing left to skip, so it isn't reported as a failure.
  // For BuildError it is, since there the player wanted a free builder.
  const auto isOverAnyway = [&](ResponseStatus status) {
    return status == ResponseStatus::SkipWithoutTimer && data.actionType != ActionType::BuildError;
  };
  ResponseStatus status = ValidatePopupSkip(data.actionType, data.param);
  if (isOverAnyway(status)) co_return close();
  if (status == ResponseStatus::Success) {
    status = (co_await RequestPopupSkip(data.actionType, data.param, token)).Status;
  }
  if (isOverAnyway(status)) co_return;
  // A failure leaves without calling close, so the popup is still there to show the status.
  if (status != ResponseStatus::Success) co_return GlobalEventManager::BuildStructureRequestFailedEvent(status);

  close();
  GlobalEventManager::Events().BuildingUpgradeTimerSkipped.Raise(data.param.Building);
}

// The local check and the server's answer share one status here, so InvalidItem closes the popup
// without an event whichever of them gave it.
Engine::Task<> SkipWorkOnItem(GenericPopupData data, Engine::CancellationToken token, std::function<void()> close) {
  ResponseStatus status = ValidatePopupSkip(data.actionType, data.param);
  if (status == ResponseStatus::Success) {
    status = (co_await RequestPopupSkip(data.actionType, data.param, token)).Status;
  }
  if (status == ResponseStatus::InvalidItem) co_return close();  // the work has ended while he was asked
  if (status != ResponseStatus::Success) co_return GlobalEventManager::UpgradeWeaponFailedEvent(status);

  close();
  // A research skip is about the blueprint of the subject, the other item skips about its item, so
  // each event carries the field that was validated and requested.
  if (data.actionType == ActionType::SkipResearchTimer) {
    GlobalEventManager::Events().ResearchTimerSkipped.Raise(data.param.Blueprint);
  } else {
    GlobalEventManager::Events().CraftItemTimerSkipped.Raise(data.param.Item);
  }
}

// The menus are popped even if there is no base scene or no building; only the camera move depends
// on both.
void GoToBuilding(const HomebaseItemInstance* building) {
  Menus().PopAllAbove(UIManager::MetaHud);
  IBaseScene* base = Hub().HomebaseWorldManagerComponent();
  if (base && building) base->MoveToBuilding(*building);
}

}  // namespace

// This is a plain function, so the actions without a request have run by the time it returns, and
// the caller gets a completed task. The skips move data into a coroutine, so nothing here may read
// it after that.
Engine::Task<> RunPopupAction(GenericPopupData data, Engine::CancellationToken token, std::function<void()> close) {
  switch (data.actionType) {
    case ActionType::BuildError:
      // Only busy builders can be helped by a skip. With another status the button does nothing
      // here and the popup stays open.
      if (data.responseStatus != ResponseStatus::BuildersAreBusy) break;
      [[fallthrough]];
    case ActionType::SkipBuildingTimer:
    case ActionType::SkipRecoveryTimer:
      return SkipWorkOnBuilding(std::move(data), std::move(token), std::move(close));
    case ActionType::SkipCraftItemTimer:
    case ActionType::SkipRepairItemTimer:
    case ActionType::SkipResearchTimer:
    case ActionType::SkipTransformItemTimer:
    case ActionType::SkipUpgradeItemTimer:
      return SkipWorkOnItem(std::move(data), std::move(token), std::move(close));
    case ActionType::UnlockMapRegion:
      if (data.responseStatus == ResponseStatus::NotEnoughResources) close();
      break;
    case ActionType::BuildingNotRevealed:
      GoToBuilding(data.param.Building.get());
      break;
    case ActionType::NotEnoughtHardCurrency:
      // Closes before the push: if close pops the topmost menu, the other order would take the
      // shop away again.
      close();
      Menus().Push(UIManager::ShopMenu, ShopMenuPushParam{.TabsShopTypeRedirection = ShopType::HCStore});
      break;
    case ActionType::Undefined:
      close();
      break;
  }
  return Engine::Task<>::Completed();
}

}  // namespace Game
