#pragma once

#include "engine/base/subscriptions.h"
#include "engine/ui/text/text_label.h"
#include "game/homebase/placement/placement_events.h"

namespace Game {

class ActionButton;
class BuildModeMenu;
class BuildingPlacementComponent;
class ListBase;
class ResourceList;

// What all the pieces cost that are laid out in the build mode, with the buttons that build or drop them.
class BuildCostUiContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> QuantityTxt;
  Engine::Ref<ListBase> CurrencyList;
  Engine::Ref<ActionButton> ConfirmButton;

  void Setup(const FreeFormBuildingEventArgs& freeForm, BuildModeMenu& parentMenu);
  void ClearRecipe();
  int Quantity() const { return quantity_; }
  void SetQuantity(int quantity);

  void ConfirmMultipleBuild_OnClick();
  void CancelMultipleBuild_OnClick();

 private:
  void OnCreated() override { CanValidateFreeForm(false); }
  void CanValidateFreeForm(bool can);  // switches the button
  void FreeFormUIUpdate(const ResourceList& totalRecipe);
  void FreeFormPlacementFailed(ResponseStatus status, const ResourceList& recipe);

  FreeFormBuildingEventArgs freeForm_;
  Engine::Ref<BuildModeMenu> parentMenu_;
  Engine::Ref<BuildingPlacementComponent> placement_;
  Engine::Subscriptions listeners_;
  int quantity_ = 0;
};

}  // namespace Game
