#pragma once

#include "engine/scene/component.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class CanvasGroup;
class RectTransform;
class TextLabel;
}  // namespace Engine

namespace Game {

class UiBinderComponent;
class WorldMapComponent;

// Hangs below the end of the path on offer, with its price and the buttons that take or leave it. Each hides it.
class MapWaterIndicator final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Price;  // around the next
  Engine::Ref<Engine::TextLabel> waterCostTxt;
  Engine::Ref<Engine::GameObject> MovePlayerButton, MoveBaseButton;
  Engine::Ref<Engine::GameObject> BackToBaseButton;  // for when the water won't do
  Engine::Ref<Engine::RectTransform> MainPosition;
  Engine::Ref<Engine::CanvasGroup> Group;
  Engine::Ref<Game::UiBinderComponent> UiBinderComponent;
  float FadeRange = 0.86f;

  void Setup(WorldMapComponent& worldMapComponent, int waterCost, bool isOverCapacity);
  void SetPositionOnEncounter(bool onEncounter);
  int WaterCost() const { return waterCost_; }
  bool IsOverCapacity() const { return isOverCapacity_; }
  float CurrentAlpha() const;

  void MovePlayerButton_OnClick();
  void MoveBaseButton_OnClick();
  void BackToBaseButton_OnClick();
  void CloseButton_OnClick();

 private:
  void OnFrame() override;

  Engine::Ref<WorldMapComponent> worldMap_;
  int waterCost_ = 0;
  bool isOverCapacity_ = false;
};

// The answer to a travel that the player can't pay: go home, or choose another.
class NotEnoughWaterPopup final : public Popup {
 public:
  void OnPop() override;
  void backToBaseButton_OnClick();
  void exploreButton_OnClick();
};

}  // namespace Game
