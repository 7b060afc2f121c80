#include "game/screens/start/menu_hiding_loaders.h"

#include "game/ui/hub/ui_manager.h"

namespace Game {

void FactionSelectLoaderManager::OnStarted() {
  LoaderManager::OnStarted();
  if (UIManager* hub = UIManager::Instance()) hub->HideAllMenu();
  OnAllLoaded();
}

void FactionSelectLoaderManager::OnDestroyed() {
  if (UIManager* hub = UIManager::Instance()) hub->ShowAllMenu();
}

void EnterCharacterNameLoaderManager::LoadingScene_OnSceneLoadedEvent() {
  if (UIManager* hub = UIManager::Instance()) hub->HideAllMenu();
}

}  // namespace Game
