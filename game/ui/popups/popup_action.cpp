#include "game/ui/popups/popup_action.h"

#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {
namespace {

ResponseStatus ValidatePopupSkip(ActionType action, const PopupSubject& subject) {
  const Engine::DateTime now = Profile().GetServerTime();
  switch (action) {
    case ActionType::SkipBuildingTimer:
    case ActionType::BuildError:
      return Profile().ValidateSkipBuildingUpgrade(subject.Building, now);
    case ActionType::SkipRecoveryTimer: {
      const auto* recovery = dynamic_cast<RodivBuildingInstance*>(subject.Building.get());
      return recovery ? Profile().ValidateSkipRevoveryCost(*recovery, now) : ResponseStatus::InvalidBuilding;
    }
    case ActionType::SkipResearchTimer:
      return Profile().ValidateSkipUpgradeItem(subject.Blueprint, now);
    default:
      return Profile().ValidateSkipCraftItem(subject.Item, now);
  }
}

Engine::Task<ResponseStatus> RequestPopupSkip(ActionType action, PopupSubject subject,
                                              Engine::CancellationToken token) {
  using enum ActionType;
  const auto workshop = std::dynamic_pointer_cast<RepairUpgradeBuildingInstance>(subject.Building);
  const auto transformer = std::dynamic_pointer_cast<TransformBuildingInstance>(subject.Building);
  PlayerProfileComponent& profile = Profile();
  ServerResponse response{ResponseStatus::Exception};  // for a building that can't do such work
  if (action == SkipBuildingTimer || action == BuildError) {
    response = co_await profile.SkipBuildingUpgradeTask(token, subject.Building);
  } else if (action == SkipRecoveryTimer) {
    response = co_await profile.SkipRecoveryTask(token, subject.Building);
  } else if (action == SkipResearchTimer) {
    response = co_await profile.SkipUpgradeItemTask(token, subject.Blueprint);
  } else if (action == SkipCraftItemTimer) {
    response = co_await profile.SkipCraftItemTask(token, subject.Item);
  } else if (action == SkipRepairItemTimer && workshop) {
    response = co_await workshop->SkipRepairItemTask(token, subject.Item);
  } else if (action == SkipUpgradeItemTimer && workshop) {
    response = co_await workshop->SkipUpgradeItemTask(token, subject.Item);
  } else if (action == SkipTransformItemTimer && transformer) {
    response = co_await transformer->SkipTransformItemTask(token, subject.Item);
  }
  co_return response.Status;
}

Engine::Task<> SkipWorkOnBuilding(GenericPopupData data, Engine::CancellationToken token, std::function<void()> close) {
  const auto isOverAnyway = [&](ResponseStatus status) {
    return status == ResponseStatus::SkipWithoutTimer && data.actionType != ActionType::BuildError;
  };
  ResponseStatus status = ValidatePopupSkip(data.actionType, data.param);
  if (isOverAnyway(status)) co_return close();
  if (status == ResponseStatus::Success) status = co_await RequestPopupSkip(data.actionType, data.param, token);
  if (isOverAnyway(status) || !UIManager::IsInstantiated()) co_return;
  if (status != ResponseStatus::Success) co_return GlobalEventManager::BuildStructureRequestFailedEvent(status);

  close();
  GlobalEventManager::Events().BuildingUpgradeTimerSkipped.Raise(data.param.Building);
}

Engine::Task<> SkipWorkOnItem(GenericPopupData data, Engine::CancellationToken token, std::function<void()> close) {
  ResponseStatus status = ValidatePopupSkip(data.actionType, data.param);
  if (status == ResponseStatus::Success) status = co_await RequestPopupSkip(data.actionType, data.param, token);
  if (!UIManager::IsInstantiated()) co_return;
  if (status != ResponseStatus::Success) co_return GlobalEventManager::UpgradeWeaponFailedEvent(status);

  close();
  if (data.actionType == ActionType::SkipResearchTimer) {
    GlobalEventManager::Events().ResearchTimerSkipped.Raise(data.param.Blueprint);
  } else {
    GlobalEventManager::Events().CraftItemTimerSkipped.Raise(data.param.Item);
  }
}

void GoToBuilding(const HomebaseItemInstance* building) {
  Menus().PopAllAbove(UIManager::MetaHud);
  IBaseScene* base = UIManager::Instance()->HomebaseWorldManagerComponent();
  if (base && building) base->MoveToBuilding(*building);
}

}  // namespace

Engine::Task<> RunPopupAction(GenericPopupData data, Engine::CancellationToken token, std::function<void()> close) {
  switch (data.actionType) {
    case ActionType::BuildError:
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
