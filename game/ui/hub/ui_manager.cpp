/*
 * Takes a scene's UI from hidden to usable. OnStarted publishes this hub and hides the menus,
 * PostAllScenesLoadedInitialize runs Init, and Init leads to Load, at once or when the action
 * level reports that it is ready. Load needs the level and the default menu that Init has chosen;
 * it subscribes the handlers, pushes the HUD and announces the hub. The remaining methods switch
 * overlays and widgets on and off, and many of those widgets may be absent.
 */
#include "game/ui/hub/ui_manager.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/ui_tweens.h"
#include "game/core/services.h"
#include "game/input/input_manager_component.h"
#include "game/levels/game_manager.h"
#include "game/levels/interaction/trade_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/loading/darkness.h"
#include "game/loading/loading_scene.h"
#include "game/profile/cheat_flags.h"
#include "game/ui/popups/no_connection_popup.h"
#include "game/ui/toasts/notification_manager.h"

namespace Game {

// Empty until a hub's OnStarted, so FindHub can return null. Hub() is for callers who know that
// there is one.
static Engine::GameStatic<Engine::Ref<UIManager>> currentHub;
static Engine::GameStatic<Engine::Event<>> hubLoaded;

static void SetWorldTakesInput(bool active) {
  if (auto* input = FindWorldInput()) input->IsInputManagerActive = active;
}

UIManager* FindHub() {
  return currentHub->Get();
}

UIManager& Hub() {
  return Existing(FindHub());
}

Engine::Event<>& UIManager::onUIManagerLoaded() {
  return *hubLoaded;
}

void UIManager::OnCreated() {
  // Blocks input from creation on; ShowAllMenu lifts it.
  TopInputBlocker->SetActive(true);
}

void UIManager::OnStarted() {
  *currentHub = this;
  // The world gets its input back in Init, before the menus show.
  SetWorldTakesInput(false);
  HideAllMenu();
  HideServerWait();
}

void UIManager::OnFrame() {
  AgeHudActions(Engine::Time::Delta());
}

// The change of scene goes on whatever happens here.
Engine::Task<> UIManager::PostAllScenesLoadedInitialize(LoadingOptions) {
  // Covers Load as well when Init calls it directly; a Load run later by the game-ready event is
  // outside. A throw before Load sets IsLoaded leaves it false, and whoever polls it goes on
  // waiting.
  try {
    Init();
  } catch (...) {
    Engine::Log::Error("The UI can't be set up: {0}", Engine::CaughtErrorText());
  }
  co_return;
}

void UIManager::Init() {
  MetaDataManager.emplace();
  SetWorldTakesInput(true);
  Cheats().ShowButton = true;
  if (HomebaseWorldManagerComponent() && MapUIManager) MapUIManager->InitMapManager();
  if (TutorialManager) TutorialManager->Init();
  if (SpeechBubbleManager) SpeechBubbleManager->Init();
  notificationManager->RegisterListener(HomebaseWorldManagerComponent());
  gameManager_ = Game::FindActionLevel();

  // A base defence counts as home only with homebaseType PlayerBase; with another type it gets the
  // ActionHUD, as other levels do.
  const bool isAtHome =
      Engine::Scenes::Find(LoadingScene::HomebaseScene) || Engine::Scenes::Find(LoadingScene::WorldScene) ||
      (Engine::Scenes::Find(LoadingScene::BaseDefenseScene) && homebaseType == HomebaseType::PlayerBase);
  defaultMenu_ = isAtHome ? MetaHud : ActionHUD;
  if (!gameManager_) return Load();
  // The level may be ready only after this hub is gone, so the callback holds a Ref and tests it.
  gameManager_->RegisterForGameReadyEvent([hub = Engine::Ref(this)] {
    if (hub) hub->Load();
  });
}

void UIManager::Load() {
  // While the character's name is being entered, the menus stay hidden and the input blocker stays
  // on, though the HUD is pushed all the same.
  if (!Engine::Scenes::Find(LoadingScene::EnterCharacterNameScene)) ShowAllMenu();
  if (waterBar) waterBar->Setup(0, 1, /*instantFill=*/true);
  // Not earlier: a chest opened before this point would push the backpack ahead of the HUD.
  AddListeners();
  MenuStack->Push(defaultMenu_, homebaseType);
  if (ChatInterface) {
    ChatInterface->Connect();
    ChatInterface->HideChatPanel();
  }
  // Set before the event, so that listeners who check it find it true.
  IsLoaded = true;
  hubLoaded->Raise();
}

// They all end with the hub.
void UIManager::AddListeners() {
  if (gameManager_) {
    gameManager_->ChestOpened.Subscribe<&UIManager::OnChestOpened>(*this);
    gameManager_->TradePostOpened.Subscribe<&UIManager::OnTradePostOpened>(*this);
    gameManager_->ScreenFadeInRequested.Subscribe(*this, [this](float seconds) { ScreenFadeIn(seconds); });
    gameManager_->ScreenFadeOutRequested.Subscribe(*this, [this](float seconds) { ScreenFadeOut(seconds); });
  }
  Event::QuestEventDispatcher::Register(*this);
  Event::DialogueEventDispatcher::Register(*this);
  Event::MenuEventDispatcher::Register(*this);
}

void UIManager::OnDestroyed() {
  // If another hub has already taken this one's place, its pointer and its listeners must survive
  // the end of the old one.
  if (*currentHub != this) return;
  *currentHub = nullptr;
  hubLoaded->Clear();
}

GameManager* UIManager::GameManager() const {
  return gameManager_.Get();
}

IBaseScene* UIManager::HomebaseWorldManagerComponent() {
  // Searched again on each call until a base scene is found, then kept. The result can be null.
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
  // Resets alpha to 0 and ends a running fade, so that each showing fades in from nothing. Without
  // a canvas group the overlay appears at once.
  HideServerWait();
  ServerWaitContainer->SetActive(true);
  if (auto* group = ServerWaitContainer->Get<Engine::CanvasGroup>()) {
    Engine::UiTweens::Fade(*group, 1, {.Seconds = 0.25f});
  }
}

void UIManager::HideServerWait() {
  if (auto* group = ServerWaitContainer->Get<Engine::CanvasGroup>()) {
    group->Alpha = 0;
    // A fade still under way would raise the alpha again after it was set to 0.
    Engine::Tweens::Kill(*group);
  }
  ServerWaitContainer->SetActive(false);
}

void UIManager::ShowNoConnection(std::function<void()> callBack) {
  NoConnectionPopup->Setup(std::move(callBack));
  NoConnectionPopup->Object().SetActive(true);
}

void UIManager::HideNoConnection() {
  NoConnectionPopup->Object().SetActive(false);
}

void UIManager::ScreenFadeIn(float duration, std::function<void()> onCompleted) {
  darkness->PlayFadeIn(duration, std::move(onCompleted));
}

void UIManager::ScreenFadeOut(float duration, std::function<void()> onCompleted) {
  darkness->PlayFadeOut(duration, std::move(onCompleted));
}

void UIManager::CloseContextMenus() {
  if (InventoryItemManager) InventoryItemManager->CloseContextMenu();
  if (PlayerContextMenuContainer) PlayerContextMenuContainer->CloseContextMenu();
}

void UIManager::OpenEmojiList() {
  // Outside of an action level the condition is false, so the list can only be closed there.
  if (emojiList) emojiList->SetActive(!emojiList->IsActiveSelf() && gameManager_);
}

void UIManager::ClearTargetAction() {
  if (gameManager_) gameManager_->ClearTargetPlayer();
}

}  // namespace Game
