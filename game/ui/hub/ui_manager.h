#pragma once

#include <optional>

#include "engine/base/vectors.h"
#include "game/core/events/dialogue_event_dispatcher.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/homebase/base_scene.h"
#include "game/loading/loader_manager.h"
#include "game/ui/hub/hub_widgets.h"
#include "game/ui/hub/menu_addresses.h"
#include "game/ui/hub/meta_data_manager.h"
#include "game/ui/hub/player_queries.h"
#include "game/ui/hub/recent_hud_actions.h"
#include "game/ui/items/slot_partners.h"
#include "game/ui/menus/menu_stack.h"

namespace Game {

class Darkness;
class GameManager;
class NoConnectionPopup;
class NotificationManager;

// The centre of a scene's UI: it has the menu stack and the widgets beside it. It is created hidden, and pushes the HUD
// when all scenes are loaded.
//
//   Menus().Push(UIManager::ShopMenu, ShopMenuPushParam{...});
class UIManager final : public Engine::Component,
                        public MenuAddresses,
                        public PlayerQueries,
                        public RecentHudActions,
                        public IRequiresPostAllScenesLoadedInitialize,
                        public Event::IQuestEventHandler,
                        public Event::IDialogueEventHandler,
                        public Event::IMenuEventHandler {
 public:
  static Engine::Event<>& onUIManagerLoaded();  // its listeners go with the hub

  HomebaseType homebaseType = HomebaseType::PlayerBase;
  Engine::Ref<Game::MenuStack> MenuStack;
  Engine::Ref<Engine::GameObject> TopInputBlocker;  // until the menus show, and while one slides out
  Engine::Ref<Engine::GameObject> ServerWaitContainer, emojiList, PlayersInfoParent;
  Engine::Ref<NotificationManager> notificationManager;
  Engine::Ref<Game::NoConnectionPopup> NoConnectionPopup;
  Engine::Ref<Darkness> darkness;
  Engine::Ref<IVitals> Vitals;
  Engine::Ref<IWorldMapUi> MapUIManager;
  Engine::Ref<ITutorialPresenter> TutorialManager;
  Engine::Ref<ISpeechBubbles> SpeechBubbleManager;
  Engine::Ref<ISlotInput> InventoryItemManager;
  Engine::Ref<IPlayerContextMenu> PlayerContextMenuContainer;
  Engine::Ref<IChatWindow> ChatInterface;
  Engine::Ref<IWaterBar> waterBar;
  Engine::Ref<IBaseHud> MetaHUD;  // which puts itself here

  // What screens and widgets tell each other
  bool IsDialogueOver = false;
  bool LootInventoryActive = false;
  bool DebugCraftWeaponIfAvailable = false;
  Engine::Event<float> OnWeaponDestroyed;

  // Setting up
  bool IsLoaded = false;  // the push of the HUD is queued: others may follow
  std::optional<UI::MetaDataManager> MetaDataManager;
  Engine::Task<> PostAllScenesLoadedInitialize(LoadingOptions) override;
  Game::GameManager* GameManager() const;  // none outside of action levels
  IBaseScene* HomebaseWorldManagerComponent();

  // Showing and hiding
  void HideAllMenu();
  void ShowAllMenu();
  void ShowServerWait();
  void HideServerWait();
  void ShowNoConnection(std::function<void()> callBack);
  void HideNoConnection();
  void ScreenFadeIn(float duration, std::function<void()> onCompleted = {});  // darkens
  void ScreenFadeOut(float duration, std::function<void()> onCompleted = {});
  void CloseContextMenus();
  void OpenEmojiList();  // or closes it
  void ClearTargetAction();

  // What is said: ui_manager_speech.cpp. A dialogue that has no lines is over at once.
  void ShowDialog(const std::string& dialogID, std::function<void()> callBackOnSuccess = {});
  void ShowDialog(const std::vector<std::string>& parameters,
                  std::function<void()> callBackOnSuccess = {});  // the first
  void ShowDialogForQuests(const std::string& dialogueID);        // they hear of its end
  void ChangeDialogInfo(bool info) { IsDialogueOver = info; }

  Engine::Event<const std::string&, const std::string&, float> OnTriggerSpeechBubble;  // player, text, seconds
  Engine::Event<Engine::GameObject&, const std::string&, float, Engine::Vector3> OnTriggerSpeechBubbleOnObject;
  Engine::Event<const std::string&> OnRemoveSpeechBubble;
  Engine::Event<Engine::GameObject&> OnRemoveSpeechBubbleOnObject;
  void TriggerSpeechBubble(const std::string& playerName, std::string_view stringID, float duration);
  void TriggerSpeechBubble(Engine::GameObject& target, const std::string& message, float duration,
                           Engine::Vector3 offset);  // this one isn't translated
  void RemoveSpeechBubble(const std::string& playerName) { OnRemoveSpeechBubble.Raise(playerName); }
  void RemoveSpeechBubble(Engine::GameObject& target) { OnRemoveSpeechBubbleOnObject.Raise(target); }

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;
  void OnDestroyed() override;
  void Init();
  void Load();
  void AddListeners();
  void OnChestOpened(Engine::Component& chest) { MenuStack->Push(BackpackMenu, &chest); }
  void OnTradePostOpened(Engine::Component& tradePost) { MenuStack->Push(BackpackMenu, &tradePost); }

  void QuestEventHandler_OnUICommand(std::string command, std::vector<std::string> parameters) override;
  void DialogueEventHandler_OnStartDialogue(std::string dialogueID) override { ShowDialogForQuests(dialogueID); }
  void MenuEventHandler_OnOpenChapter(std::string title, std::string description) override;

  Engine::Ref<Game::GameManager> gameManager_;
  Engine::Ref<IBaseScene> baseScene_;
  std::string defaultMenu_;
};

UIManager* FindHub();  // from its first frame on
UIManager& Hub();

}  // namespace Game
