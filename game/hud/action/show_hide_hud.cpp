/*
 * Registers a graph action that does its work in one step. It either shows the listed UI objects
 * and then enables input, or disables input and then hides everything. Both go through the
 * tutorial manager, and without one that part is skipped.
 */
#include "game/hud/action/show_hide_hud.h"

#include "engine/reflect/described.h"
#include "game/levels/game_manager.h"
#include "game/tutorial/tutorial_manager.h"

namespace Game {

static const Engine::Described<ShowHideHUD> showHideHudClass("Game.ShowHideHUD");

void ShowHideHUD::Describe(Engine::ClassDescription<ShowHideHUD>& about) {
  about.Base<Engine::ActionTask>()
      .Field<&ShowHideHUD::activateHUD>("activateHUD")
      .Field<&ShowHideHUD::objectsToShow>("objectsToShow");
}

void ShowHideHUD::OnExecute() {
  TutorialManager* presenter = FindTutorial();
  if (presenter && activateHUD) {
    presenter->ShowUI(objectsToShow);
    presenter->EnableAllUiInput();
  } else if (presenter) {
    presenter->DisableAllUiInput();
    presenter->HideAllUI();
  }
  // Does not depend on the tutorial manager: hiding resets the level's input wherever there is an
  // action level.
  if (!activateHUD && FindActionLevel()) ActionLevel().ResetInput();
  EndAction(true);
}

}  // namespace Game
