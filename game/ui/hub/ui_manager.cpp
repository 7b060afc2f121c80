#include "game/ui/hub/ui_manager.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/ui_tweens.h"
#include "game/levels/running_level.h"
#include "game/profile/cheat_flags.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<UIManager>> currentHub;
static Engine::GameStatic<Engine::Event<>> hubLoaded;

UIManager* UIManager::Instance() {
  return currentHub->Get();
}

Engine::Event<>& UIManager::onUIManagerLoaded() {
  return *hubLoaded;
}

void UIManager::OnCreated() {
  TopInputBlocker->SetActive(true);
}

void UIManager::OnStarted() {
  *currentHub = this;
  HideAllMenu();
  HideServerWait();
}

// The change of scene goes on whatever happens here.
Engine::Task<> UIManager::PostAllScenesLoadedInitialize(LoadingOptions) {
  try {
    Init();
  } catch (...) {
    Engine::Log::Error("The UI can't be set up: {0}", Engine::CaughtErrorText());
  }
  co_return;
}

void UIManager::Init() {
  Cheats().ShowButton = true;
  if (HomebaseWorldManagerComponent() && MapUIManager) MapUIManager->InitMapManager();
  if (TutorialManager) TutorialManager->Init();
  if (SpeechBubbleManager) SpeechBubbleManager->Init();
  gameManager_ = Engine::Scenes::FindFirst<IRunningLevel>();

  const bool isAtHome = Engine::Scenes::Find("Homebase") || Engine::Scenes::Find("World") ||
                        (Engine::Scenes::Find("BaseDefense") && homebaseType == HomebaseType::PlayerBase);
  defaultMenu_ = isAtHome ? MetaHud : ActionHUD;
  if (!gameManager_) return Load();
  gameManager_->RegisterForGameReadyEvent([hub = Engine::Ref(this)] {
    if (hub) hub->Load();
  });
}

void UIManager::Load() {
  ShowAllMenu();
  if (waterBar) waterBar->Setup(0, 1, true);
  MenuStack->Push(defaultMenu_, homebaseType);
  if (ChatInterface) {
    ChatInterface->Connect();
    ChatInterface->HideChatPanel();
  }
  IsLoaded = true;
  hubLoaded->Raise();
}

void UIManager::OnDestroyed() {
  if (*currentHub != this) return;
  *currentHub = nullptr;
  hubLoaded->Clear();
}

IRunningLevel* UIManager::GameManager() const {
  return gameManager_.Get();
}

IBaseScene* UIManager::HomebaseWorldManagerComponent() {
  if (!baseScene_) baseScene_ = Engine::Scenes::FindFirst<IBaseScene>();
  return baseScene_.Get();
}

void UIManager::HideAllMenu() {
  MenuStack->Object().SetActive(false);
  if (Vitals) Vitals->Hide();
}

void UIManager::ShowAllMenu() {
  MenuStack->Object().SetActive(true);
  TopInputBlocker->SetActive(false);
  if (Vitals) Vitals->Show();
}

void UIManager::ShowServerWait() {
  HideServerWait();
  ServerWaitContainer->SetActive(true);
  if (auto* group = ServerWaitContainer->Get<Engine::CanvasGroup>())
    Engine::UiTweens::Fade(*group, 1, {.Seconds = 0.25f});
}

void UIManager::HideServerWait() {
  if (auto* group = ServerWaitContainer->Get<Engine::CanvasGroup>()) {
    group->Alpha = 0;
    Engine::Tweens::Kill(*group);
  }
  ServerWaitContainer->SetActive(false);
}

void UIManager::CloseContextMenus() {
  if (InventoryItemManager) InventoryItemManager->CloseContextMenu();
  if (PlayerContextMenuContainer) PlayerContextMenuContainer->CloseContextMenu();
}

void UIManager::OpenEmojiList() {
  if (emojiList) emojiList->SetActive(!emojiList->IsActiveSelf() && gameManager_);
}

void UIManager::ClearTargetAction() {
  if (gameManager_) gameManager_->ClearTargetPlayer();
}

}  // namespace Game
