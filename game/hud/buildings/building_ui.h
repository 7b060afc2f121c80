#pragma once

#include <functional>
#include <optional>

#include "engine/async/routine.h"
#include "engine/base/subscriptions.h"
#include "game/core/owned_things.h"
#include "game/homebase/placement/placement_events.h"

namespace Engine {
class CanvasGroup;
class Image;
class TextLabel;
}  // namespace Engine

namespace Game {

class ActionButton;
class CollectNotificationItem;
class CountdownUI;
class InboxNotificationItem;
class TimerInstance;
class UiBinderComponent;

// Floats over one building of the base, and goes when that has no object any more. The HUD makes and selects it. The
// sections name its files, building_ui_….cpp.
class BuildingUI final : public Engine::Component {
 public:
  Engine::Ref<Engine::CanvasGroup> canvasGroup;
  Engine::Ref<UiBinderComponent> TopUiBinderComponent, BottomUiBinderComponent;
  Engine::Ref<UiBinderComponent> TimerBinder;  // above the building too, but clear of its neighbours' timers
  Engine::Ref<Engine::GameObject> TitleContainer;
  Engine::Ref<Engine::TextLabel> titleTxt;

  Engine::Ref<Engine::GameObject> buildingPlacementContainer;
  Engine::Ref<ActionButton> btn_confirmBuilding, btn_cancelBuilding, btn_rotateBuilding;
  Engine::Ref<Engine::GameObject> BuildingOptionsContainer;
  Engine::Ref<ActionButton> btn_infoBuilding, btn_upgradeBuilding, btn_functionBuilding;
  Engine::Ref<ActionButton> btn_moveBuilding, btn_destroyBuilding;  // never shown: a hold does that
  Engine::Ref<ActionButton> btn_reveal;

  Engine::Ref<Engine::GameObject> timerContainer;  // of a construction or an upgrade
  Engine::Ref<CountdownUI> countdownUI;
  Engine::Ref<ActionButton> timerSkip_btn;
  Engine::Ref<Engine::CanvasGroup> QueueTimerGroup;  // around queueCountdown and its skip button, which count on unseen
  Engine::Ref<CountdownUI> queueCountdown;
  Engine::Ref<ActionButton> queueTimerSkip;

  Engine::Ref<Game::CollectNotificationItem> CollectNotificationItem;       // of the production
  Engine::Ref<Game::CollectNotificationItem> InventoryCollectNotification;  // of the queue
  Engine::Ref<Game::InboxNotificationItem> InboxNotificationItem;
  Engine::Ref<Engine::GameObject> HoldNotificationContainer;
  Engine::Ref<Engine::Image> HoldNotification;

  const Building& BuildingInstance() const { return building_; }
  void Setup(BuildingComponent& building, std::optional<BuildingUIArgs> args);
  void SetupUpdate(Building building);  // its upgrade has begun, or was skipped
  void ShowUI();
  void HideUI();
  void RefreshUpgradeState() const;
  void Btn_reveal_OnClick();
  void TimerSkip_btn_OnClick();

  // placement
  bool ReadyToMove() const { return readyToMove_; }
  void StartPlacement();
  void UpdateLayout(BuildingUIArgs args);
  void btn_confirmBuilding_OnClick();
  void btn_cancelBuliding_OnClick();
  void Btn_rotateBuilding_OnClick();

  // options
  void ShowBuildingOption(std::function<void()> onOptionChosen);
  void HideBuildingOption();
  void btn_info_OnClick();
  void btn_upgrade_OnClick();
  void btn_function_OnClick();
  void btn_move_OnClick() { TellOptionChosen(); }
  void btn_destroy_OnClick() { TellOptionChosen(); }

  // queue
  void BuildingTimerEnabled(bool visible);

 private:
  void OnCreated() override;
  void OnEnabled() override { Listen(); }
  void OnDisabled() override { listeners_.End(); }
  void OnFrame() override;
  void Listen();
  void SetBuildingInstance(Building building);
  bool FollowBuilding();
  void InitResourceProduction();
  void RegisterTutorialNames() const;
  bool IsUnderConstruction() const;
  void RefreshDisplay();
  void RefreshRevealState();
  void RefreshTitle();
  void RefreshBadges(bool forceHide);
  Engine::Routine ShowUnlocksAfter(float delay);
  Engine::Task<> OnConstructionComplete();

  // placement
  void ConnectPlacementButtons();
  void ListenToHolds();
  void AllowConfirming(bool allowed);
  void OnPlacementConfirmed(Engine::GameObject& placed, bool editMode);
  void OnPlacementFailed(ResponseStatus status);
  void EndPlacement();

  // options
  void ConnectOptionButtons();
  bool HasFunction() const;
  void TellOptionChosen() const;

  // queue
  void ListenToQueue();
  void OnQueueUpdated();
  void RefreshQueueTimer();
  void SkipQueueTimer();
  void OnItemsRecovered(Items items);

  Building building_;
  bool readyToMove_ = false;
  bool isSelected_ = false;
  bool isQueueStale_ = false;  // a queue tells of a change while it is still making it
  std::function<void()> callBackOptionClick_;
  Engine::Subscriptions listeners_, placementListeners_;
};

}  // namespace Game
