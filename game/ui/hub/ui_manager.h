#pragma once

#include "engine/base/vectors.h"
#include "game/homebase/base_scene.h"
#include "game/loading/loader_manager.h"
#include "game/ui/hub/hub_widgets.h"
#include "game/ui/hub/menu_addresses.h"
#include "game/ui/menus/menu_stack.h"

namespace Game {

class IRunningLevel;

// The centre of a scene's UI: it has the menu stack and the widgets beside it. It is created hidden, and pushes the HUD
// when all scenes are loaded.
//
//   Menus().Push(UIManager::ShopMenu, ShopMenuPushParam{...});
class UIManager final : public Engine::Component, public MenuAddresses, public IRequiresPostAllScenesLoadedInitialize {
 public:
  static UIManager* Instance();  // from its first frame on
  static bool IsInstantiated() { return Instance() != nullptr; }
  static Engine::Event<>& onUIManagerLoaded();  // its listeners go with the hub

  HomebaseType homebaseType = HomebaseType::PlayerBase;
  Engine::Ref<Game::MenuStack> MenuStack;
  Engine::Ref<Engine::GameObject> TopInputBlocker;  // until the menus show, and while one slides out
  Engine::Ref<Engine::GameObject> ServerWaitContainer, emojiList, PlayersInfoParent;
  Engine::Ref<IVitals> Vitals;
  Engine::Ref<IWorldMapUi> MapUIManager;
  Engine::Ref<ITutorialPresenter> TutorialManager;
  Engine::Ref<ISpeechBubbles> SpeechBubbleManager;
  Engine::Ref<IContextMenuOwner> InventoryItemManager, PlayerContextMenuContainer;
  Engine::Ref<IChatWindow> ChatInterface;
  Engine::Ref<IWaterBar> waterBar;
  Engine::Ref<IBaseHud> MetaHUD;  // which puts itself here

  bool IsLoaded = false;  // the push of the HUD is queued: others may follow
  bool IsDialogueOver = false;
  bool LootInventoryActive = false;
  bool DebugCraftWeaponIfAvailable = false;

  Engine::Task<> PostAllScenesLoadedInitialize(LoadingOptions) override;
  IRunningLevel* GameManager() const;  // none outside of action levels
  IBaseScene* HomebaseWorldManagerComponent();

  void HideAllMenu();
  void ShowAllMenu();
  void ShowServerWait();
  void HideServerWait();
  void CloseContextMenus();
  void OpenEmojiList();  // or closes it
  void ClearTargetAction();

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;
  void Init();
  void Load();

  Engine::Ref<IRunningLevel> gameManager_;
  Engine::Ref<IBaseScene> baseScene_;
  std::string defaultMenu_;
};

}  // namespace Game
