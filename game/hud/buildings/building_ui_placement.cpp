// The buttons beside a building that is being placed or moved, and the ring that leads to a move.
#include "engine/ui/canvas/canvas_group.h"
#include "game/core/localization/localization_manager.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/hud/base/base_in_view.h"
#include "game/hud/buildings/building_ui.h"
#include "game/input/input_manager_component.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/generic_popup_data.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

void BuildingUI::ConnectPlacementButtons() {
  btn_confirmBuilding->ButtonComponent()->Clicked.Subscribe<&BuildingUI::btn_confirmBuilding_OnClick>(*this);
  btn_cancelBuilding->ButtonComponent()->Clicked.Subscribe<&BuildingUI::btn_cancelBuliding_OnClick>(*this);
  btn_rotateBuilding->ButtonComponent()->Clicked.Subscribe<&BuildingUI::Btn_rotateBuilding_OnClick>(*this);
}

// Both subscriptions belong to listeners_, which Listen empties before it calls this, so they
// don't pile up. A scene without a placement or an input component just has no ring.
void BuildingUI::ListenToHolds() {
  if (BaseBuildingPlacement* placement = FindBuildingPlacement()) {
    placement->OnBuildingTouchDown.Subscribe(*this, listeners_,
                                             [this](float held, float needed, BuildingComponent& object) {
                                               // The event tells of touches on other buildings too,
                                               // and each panel picks out its own.
                                               if (object.Instance() != building_) return;
                                               // A short tap shouldn't make the ring flash up. With
                                               // 0.6 needed, 0.1 held shows nothing, and 0.3 held
                                               // shows the ring half full.
                                               const bool isMoreThanTap = held > 0.15f;
                                               ShowPart(HoldNotificationContainer, isMoreThanTap);
                                               HoldNotification->SetFillAmount(isMoreThanTap ? held / needed : 0);
                                             });
  }
  if (auto* input = FindWorldInput()) {
    // Any touch that ends hides the ring, whichever building it was on.
    input->OnTouchEnd.Subscribe(*this, listeners_,
                                [this](const TouchInfo&) { ShowPart(HoldNotificationContainer, false); });
  }
}

void BuildingUI::UpdateLayout(BuildingUIArgs args) {
  const auto show = [](const Engine::Ref<ActionButton>& button, bool shown) {
    ShowPart(button, shown);
    button->ForceRelease();
  };
  show(btn_confirmBuilding, args.Confirm);
  show(btn_cancelBuilding, args.Cancel);
  show(btn_rotateBuilding, args.Rotate);
  // The title gives way as soon as one of the three buttons shows, even if that is rotate alone.
  ShowPart(TitleContainer, !args.Confirm && !args.Cancel && !args.Rotate);
}

// Puts the panel into placement mode until EndPlacement. The scene must have a placement object,
// as it is dereferenced without a test.
void BuildingUI::StartPlacement() {
  PlayUISound("SelectItem");
  BaseBuildingPlacement& placement = *FindBuildingPlacement();
  // A second start would otherwise leave two sets of handlers, and confirming would run twice.
  placementListeners_.End();
  placement.OnBuildingMoved.Subscribe(*this, placementListeners_,
                                      [this](ResponseStatus status) { AllowConfirming(IsAcceptablePlace(status)); });
  // The flag that comes with the event makes no difference: a cancelled placement takes the panel
  // with it.
  placement.PlacementCanceled.Subscribe(*this, placementListeners_, [this](bool) {
    Engine::Destroy(Object());
    EndPlacement();
  });
  placement.PlacementConfirmed.Subscribe<&BuildingUI::OnPlacementConfirmed>(*this, placementListeners_);
  placement.PlacementFailed.Subscribe<&BuildingUI::OnPlacementFailed>(*this, placementListeners_);

  // Set before the refresh, which shows the placement buttons and hides the timer's skip button
  // because of it.
  readyToMove_ = true;
  // The starting place counts as good until the first move reports otherwise.
  AllowConfirming(true);
  RefreshDisplay();
}

// It still stops the finger, which would move the building otherwise.
void BuildingUI::AllowConfirming(bool allowed) {
  btn_confirmBuilding->SetIsEnable(allowed);
  btn_confirmBuilding->Object().Get<Engine::CanvasGroup>()->TakesRaycasts = true;
}

void BuildingUI::btn_confirmBuilding_OnClick() {
  // The guard matters for late calls. The popup about missing resources can call this again after
  // the placement has ended, and then nothing happens.
  if (readyToMove_) FindBuildingPlacement()->ConfirmPlacement(*building_->Data());
}

void BuildingUI::btn_cancelBuliding_OnClick() {
  // A building without an object has nothing left to cancel, so the click is ignored.
  if (auto* object = BuildingComponent::Of(building_.get())) FindBuildingPlacement()->CancelPlacement(*object);
}

void BuildingUI::Btn_rotateBuilding_OnClick() {
  if (auto* object = BuildingComponent::Of(building_.get())) FindBuildingPlacement()->RotateBuilding(*object);
}

// A new building has got a panel of its own by now.
void BuildingUI::OnPlacementConfirmed(Engine::GameObject& placed, bool editMode) {
  // Anything placed that isn't a building leaves this panel's placement running.
  if (!placed.Get<BuildingComponent>()) return;
  // Clears readyToMove_ first, so that the refresh after an edit already draws the resting state.
  EndPlacement();
  editMode ? RefreshDisplay() : Engine::Destroy(Object());
}

// Shared by confirming and cancelling. A failure doesn't come here, so the player can try another
// place or confirm again.
void BuildingUI::EndPlacement() {
  placementListeners_.End();
  readyToMove_ = false;
  ShowPart(buildingPlacementContainer, false);
  // Tells the rest of the interface that placing is over, after this panel's own state is settled.
  GlobalEventManager::Events().BuildingPlacementMode.Raise(false);
}

void BuildingUI::OnPlacementFailed(ResponseStatus status) {
  if (status == ResponseStatus::NotEnoughResources) {
    // The popup may outlive the panel, so the callback holds a reference that it tests, and not a
    // bare this. When it is called, the same confirmation is tried once more.
    return GlobalEventManager::NotEnoughResources(building_->Data()->Recipe(), [panel = Engine::Ref(this)] {
      if (panel) panel->btn_confirmBuilding_OnClick();
    });
  }
  // Other failures are only reported, with no second attempt offered from here.
  GlobalEventManager::BuildStructureRequestFailedEvent(status);
}

}  // namespace Game
