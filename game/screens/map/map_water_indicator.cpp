/*
 * Shows the price of an offered travel at its goal on the globe, with buttons to confirm it, and
 * handles the popup for too little water. Setup picks the look and the buttons from caravan mode
 * and from whether the water suffices; OnFrame then fades the indicator by where the goal lies on
 * the globe. A button's handler acts and then hides the indicator.
 */
#include "game/screens/map/map_water_indicator.h"

#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/localization_manager.h"
#include "game/ui/look/ui_binder_component.h"
#include "game/ui/menus/menu_stack.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

void MapWaterIndicator::Setup(WorldMapComponent& worldMapComponent, int waterCost, bool isOverCapacity) {
  worldMap_ = worldMapComponent;
  waterCost_ = waterCost;
  isOverCapacity_ = isOverCapacity;
  waterCostTxt->SetText(Engine::Format("{0}{1}", LocalizationManager::Localize("UI_QuantitySymbol"), waterCost));
  waterCostTxt->Color = Engine::Rgb(isOverCapacity ? 0xD70000 : 0xFFFFFF);
  waterCostTxt->SetBold(isOverCapacity);
  waterCostTxt->Outline = isOverCapacity ? 2 : 0;  // that red is too dark for a panel
  // Caravan mode moves the base and shows no price; otherwise the player travels and pays. So one
  // of the two move buttons is active, not both.
  Price->SetActive(!worldMap_->CaravanMode());
  MoveBaseButton->SetActive(worldMap_->CaravanMode());
  MovePlayerButton->SetActive(!worldMap_->CaravanMode());
  BackToBaseButton->SetActive(isOverCapacity);
  UiBinderComponent->targetObject = worldMap_->Travel().TravelEndPointObject();
}

void MapWaterIndicator::SetPositionOnEncounter(bool onEncounter) {
  MainPosition->SetAnchoredPosition({0, onEncounter ? -52 : -45});
}

float MapWaterIndicator::CurrentAlpha() const {
  return Group->Alpha;
}

void MapWaterIndicator::OnFrame() {
  if (!worldMap_) return;
  const Engine::Vector3 goal = worldMap_->Travel().TravelEndPointObject().Transform.Position();
  Group->Alpha = AlphaOnGlobe(goal, worldMap_->Object().Transform.Position(), FadeRange);
  // At alpha 0 the buttons can't be seen, so they mustn't catch touches either.
  Group->TakesRaycasts = Group->Alpha > 0;
}

void MapWaterIndicator::MovePlayerButton_OnClick() {
  if (worldMap_) worldMap_->ConfirmPlayerTravel();
  CloseButton_OnClick();
}

void MapWaterIndicator::MoveBaseButton_OnClick() {
  if (worldMap_) worldMap_->ConfirmCaravanTravel();
  CloseButton_OnClick();
}

void MapWaterIndicator::BackToBaseButton_OnClick() {
  GlobalEventManager::Events().SwitchToHomebase.Raise();
  CloseButton_OnClick();
}

void MapWaterIndicator::CloseButton_OnClick() {
  // Hidden, not destroyed, so ShowWaterIndicator can bring it back.
  Object().SetActive(false);
}

// However he closes it: the way that was refused is of no more use.
void NotEnoughWaterPopup::OnPop() {
  Popup::OnPop();
  if (auto* map = Engine::Scenes::FindFirst<WorldMapComponent>()) map->ResetPath();
}

void NotEnoughWaterPopup::backToBaseButton_OnClick() {
  GlobalEventManager::Events().SwitchToHomebase.Raise();
  Menus().Pop();
}

void NotEnoughWaterPopup::exploreButton_OnClick() {
  // No reset is needed here, since OnPop does that for both buttons.
  Menus().Pop();
}

}  // namespace Game
