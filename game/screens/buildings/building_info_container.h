#pragma once

#include <optional>

#include "engine/ui/text/text_label.h"
#include "game/core/events/building_event_dispatcher.h"
#include "game/core/owned_things.h"

namespace Engine {
class Animator;
}

namespace Game {

class ButtonWithTime;
class CraftingContainer;
class CurrencyButton;
class HomebaseItemData;
class TimerBox;

// What a new building, or the next level of one that stands, costs and needs; and the button that begins the work.
class BuildingInfoContainer final : public Engine::Component, public Event::IBuildingEventHandler {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, descriptionTxt, levelTxt, warningTxt;
  Engine::Ref<Engine::GameObject> messageContainer;  // around the warning
  Engine::Ref<CraftingContainer> currencyContainer;
  Engine::Ref<TimerBox> UpgradeTime;
  Engine::Ref<ButtonWithTime> buildButton;
  Engine::Ref<CurrencyButton> instantUpgradeButton;  // each set-up hides it
  Engine::Ref<Engine::Animator> myAnimator;

  // The building menu says these before a set-up.
  bool LimitReach = false;
  int NextLevel = 0;  // of the headquarters, that allows more of the building

  void Setup(HomebaseItemData& data);  // to build
  void Setup(Building building);       // to upgrade
  void RefreshCost();

  bool HqLevelConditionMet() const;
  bool PlayerLevelConditionMet() const;

  void BuildButton_onClick();
  void InstantUpgradeButton_onClick();

 private:
  void Show();
  bool IsAtMaxLevel() const;
  bool AreQuestsCompleted() const;
  bool NeedsQuestItem() const;
  std::optional<std::string> Obstacle() const;
  void StartConstruction();
  void StartUpgrade(bool instant);
  void BuildingEventHandler_OnUpgradeBuilding(Building building) override;
  void BuildingEventHandler_OnRevealBuilding(Building building) override;

  Building buildingInstance_;                     // none for a new one
  HomebaseItemData* buildingData_ = nullptr;      // that is shown
  HomebaseItemData* nextBuildingData_ = nullptr;  // that is paid for
};

}  // namespace Game
