#pragma once

#include <functional>
#include <optional>
#include <string>

#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/profile/operations/responses.h"

namespace Game {

// What the button of the generic popup does.
GAME_ENUM(ActionType, SkipBuildingTimer, SkipCraftItemTimer, SkipRepairItemTimer, SkipResearchTimer, SkipRecoveryTimer,
          SkipTransformItemTimer, SkipUpgradeItemTimer, BuildError, UnlockMapRegion, BuildingNotRevealed,
          NotEnoughtHardCurrency = 11, Undefined)

// What it does that to: each action needs one or two of these.
struct PopupSubject {
  Game::Item Item = {};
  Game::Building Building = {};
  Game::Blueprint Blueprint = {};
};

// A question, an offer, a warning or an error. The texts are translated.
//
//   Menus().Push(UIManager::GenericPopup, GenericPopupData{.title = title, .dialogText = text});
struct GenericPopupData {
  std::string title = {};
  std::string dialogText = {};
  std::optional<std::string> buttonLabel = LocalizationManager::Localize("UI_Btn_OK");
  int buttonCost = 0;                         // in hard currency
  std::function<void()> callBackAction = {};  // runs in place of the action, and closes the popup if it wants to
  std::function<void()> cancelAction = {};
  ActionType actionType = ActionType::Undefined;  // that one closes it
  PopupSubject param = {};
  ResponseStatus responseStatus = ResponseStatus::Success;
  bool isAskedByPlayer = false;  // no marker tells him what to answer
};

}  // namespace Game
