/*
 * Hides the hub's menus when the loader starts and shows them again when it is destroyed; without
 * a hub both steps are left out.
 */
#include "game/screens/start/menu_hiding_loaders.h"

#include "game/ui/hub/ui_manager.h"

namespace Game {

void FactionSelectLoaderManager::OnStarted() {
  LoaderManager::OnStarted();
  if (UIManager* hub = FindHub()) hub->HideAllMenu();
  OnAllLoaded();
}

void FactionSelectLoaderManager::OnDestroyed() {
  if (UIManager* hub = FindHub()) hub->ShowAllMenu();
}

void EnterCharacterNameLoaderManager::LoadingScene_OnSceneLoadedEvent() {
  if (UIManager* hub = FindHub()) hub->HideAllMenu();
}

}  // namespace Game
