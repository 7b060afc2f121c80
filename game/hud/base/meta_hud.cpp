/*
 * Runs the main HUD of the base and its map. It labels its buttons when created, announces itself
 * to the hub when pushed, and refreshes badges and building panels whenever it gains focus. Its
 * listeners come in two sets, one for its time in the menu stack and one for its time on top.
 * Showing and hiding go through a fade that OnFrame advances and that can turn round midway.
 */
#include "game/hud/base/meta_hud.h"

#include "engine/input/input.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/canvas/canvas_group.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/services.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/hud/base/meta_hud_collapse_menu.h"
#include "game/hud/buildings/building_ui.h"
#include "game/hud/input/joystick.h"
#include "game/hud/quests/hud_objective_notification.h"
#include "game/hud/quests/quest_notifications.h"
#include "game/input/input_manager_component.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/show_group.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/popups/generic_popup_data.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

MetaHud* FindBaseHud() {
  const Game::UIManager* hub = Game::FindHub();
  // A HUD of another type in the hub's slot counts as none.
  return hub ? dynamic_cast<MetaHud*>(hub->MetaHUD.Get()) : nullptr;
}

MetaHud& BaseHud() {
  return Existing(FindBaseHud());
}

void MetaHud::OnCreated() {
  KeepFtueGoDotVisible = true;
  BottomInputBlockerIsEnable = false;
  ShowVitals = true;
  openMenuSnd = closeMenuSnd = "";

  // Gives a button its localized label and its click sound. Buttons furnished without a sound get
  // the common "SelectItem".
  const auto furnish = [](const Engine::Ref<ActionButton>& button, const char* key, const char* sound = "SelectItem") {
    WritePart(button->ButtonLabel, LocalizationManager::Localize(key));
    button->ButtonClickSnd = sound;
  };
  furnish(btn_map, "UI_HUD_Map", "OpenMap");
  furnish(btn_homebase, "UI_HUD_Homebase", "HomebaseButton");
  furnish(btn_journal, "UI_HUD_Journal", "OpenJournal");
  furnish(btn_shop, "UI_HUD_Shop", "OpenJournal");
  furnish(btn_friends, "UI_HUD_Social", "OpenJournal");
  furnish(btn_news, "UI_HUD_News", "OpenJournal");
  furnish(btn_leaderboard, "UI_HUD_Leaderboard", "OpenJournal");
  furnish(btn_building, "UI_HUD_Build", "OpenBuildingMenu");
  furnish(btn_manage_explore_base, "UI_HUD_Base", "HomebaseButton");
  furnish(btn_armory, "UI_HUD_Weapons", "OpenJournal");
  furnish(btn_backpack, "UI_HUD_Equipment", "OpenBackpack");
  furnish(btn_season, "UI_HUD_Season", "OpenJournal");
  furnish(btn_collapseMenu, "UI_HUD_CollapseButton");
  furnish(btn_crafting, "UI_HUD_Craft");
  furnish(btn_option, "UI_HUD_Options");
  furnish(btn_chat, "UI_Menu_Chat");

  metaHudCollapseMenu->Closed.Subscribe<&MetaHud::CheckSeasonReward>(*this);
  joystickArea->DragStarted.Subscribe<&MetaHud::OnJoystickDrag>(*this);
}

void MetaHud::OnStarted() {
  ShowRunningWork();
  ShowAvailableWorkshops();
  LoadBuildingsUI(nullptr);
}

void MetaHud::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  // Set before the controls are built, so that code calling FindBaseHud from then on finds this
  // HUD.
  UIManager->MetaHUD = *this;
  // The HUD serves both the base and the world map, and the view mode in the profile decides which
  // controls it starts with.
  if (Profile().Map.CurrentViewMode == CameraViewMode::worldMap) {
    ArriveOnMap();
  } else {
    ShowControlsOfView(/*isMap=*/false);
  }
  RedirectionManager::ApplyMetaIdleRedirection();
  FindLocalCharacter();
}

void MetaHud::OnFocusIn() {
  Menu::OnFocusIn();
  // A placement that began below another menu has frozen it out of sight.
  MenuCanvas->SetEnabled(true);
  MenuGraphicRaycaster->SetEnabled(true);
  // The check runs on its own and is not awaited, so the badge may change after this method has
  // returned.
  MoreAsync::FireAndForgetTask(CheckJournalBadge());
  CheckShopBadge();
  CheckMapBadge();
  ShowBuildingUI(true);
  NetManager* net = FindNet();
  // Badges and building panels are already done by now and need no connection. What follows this
  // line runs only with a network manager.
  if (!net) return;
  net->Seasons.FetchSeasonData(/*force=*/false);
  net->Leaderboards.LookForWaitingRewards();
}

void MetaHud::OnFocusOut() {
  UnregisterFocusedListeners();
  for (const Engine::Ref<BuildingUI>& panel : buildingUIList_) {
    // Entries can be null, so each panel is tested. OnFocusIn shows the building UI again.
    if (panel) panel->HideUI();
  }
}

// These subscriptions carry WhileStacked, so badges and buildings stay current even under another
// menu. Those in RegisterFocusedListeners carry WhileOnTop and are for what matters only while
// this HUD is in front.
void MetaHud::RegisterBaseListeners() {
  QuestNotificationManager->OnAnimationDone.Subscribe(*this, WhileStacked, [this] {
    // Lifts the forced close that ShowQuestNotification put on the objective panel.
    HudObjectiveNotification->SetForceClose(false);
    MoreAsync::FireAndForgetTask(CheckJournalBadge());
  });
  if (NetManager* net = FindNet()) {
    net->Leaderboards.OnWaitingRewardsChanged.Subscribe(*this, WhileStacked,
                                                        [this] { MoreAsync::FireAndForgetTask(CheckJournalBadge()); });
  }
  WorldMapComponent::EncounterFound().Subscribe(*this, WhileStacked, [this](const auto&) { CheckMapBadge(); });
  GlobalEventManager::Events().BuildingRevealed.Subscribe<&MetaHud::OnBuildingRevealed>(*this, WhileStacked);
  GlobalEventManager::Events().ShowMetaHUD.Subscribe<&MetaHud::ShowHideHUD>(*this, WhileStacked);
  ListenToViews();
  ListenToBuildings();
  ListenToWork();
}

void MetaHud::RegisterFocusedListeners() {
  if (auto* input = FindWorldInput()) {
    // A touch in the world closes what is open over the base, the same as Escape does in OnFrame.
    input->OnTouchBegin.Subscribe(*this, WhileOnTop, [this](const TouchInfo&) { PutAway(); });
  }
  if (NetManager* net = FindNet()) {
    net->Seasons.OnSeasonDataFetched.Subscribe(*this, WhileOnTop, [this](auto season, auto) { ShowSeason(season); });
  }
}

// What has opened over the base.
void MetaHud::PutAway() {
  FoldMenu();
  deselectBuilding();
}

void MetaHud::OnBuildingRevealed(const Building& building) {
  // Only a well changes the water bar, but any revealed building may unlock a workshop, so those
  // buttons are checked each time.
  if (IsCategory(CategoryRoles().Well(), building->SubCategory()) && UIManager->waterBar) {
    UIManager->waterBar->RefreshBar(/*showAnimation=*/true);
  }
  ShowAvailableWorkshops();
}

void MetaHud::ShowAvailableWorkshops() {
  ShowPart(ToolShedAvailContainer, PlayerQueries::IsToolShedAvailble());
  ShowPart(ArmoryBtn, PlayerQueries::IsArmoryAvailble());
}

void MetaHud::ShowQuestNotification(Quest quest, bool completed) {
  // The objective panel is closed for both kinds of notification, before a completed quest is
  // shown and after a new one. It stays so until the notification's animation is done.
  if (completed) HudObjectiveNotification->SetForceClose(true);
  QuestNotificationManager->ShowNotif(std::move(quest), completed);
  if (!completed) HudObjectiveNotification->SetForceClose(true);
}

bool MetaHud::IsChatOpen() const {
  return UIManager->ChatInterface && UIManager->ChatInterface->InFullChat();
}

void MetaHud::TriggerChat() {
  IChatWindow* chat = UIManager->ChatInterface.Get();
  // The chat window may be absent, and then the button has no effect. The test comes first because
  // IsChatOpen answers false both for a closed chat and for none.
  if (chat) IsChatOpen() ? chat->HideChatPanel() : chat->ShowChatPanel();
}

void MetaHud::OpenPopup() {
  Menus().Push(MenuAddresses::GenericPopup, GenericPopupData{.title = "bla, bla", .callBackAction = &ClosePopup});
}

void MetaHud::ShowHideHUD(bool show) {
  // Ignored while another menu is on top, and when nothing would change. Without the second test a
  // repeated call would turn a running fade the wrong way.
  if (Menus().Top() != this || show == isHudShown_) return;
  isHudShown_ = show;
  // Input changes at once and only the picture fades, so a HUD on its way out no longer takes
  // touches.
  HUDView->IsInteractable = HUDView->TakesRaycasts = show;
  // With no fade running the value counts as 1, so a new one starts at 0. One that is 0.3 done
  // goes on from 0.7: with a straight curve the opacity is 0.7 on both sides of the turn, so there
  // is no jump.
  fadeProgress_ = 1 - fadeProgress_.value_or(1);  // one that is under way turns round
  ShowBuildingUI(show);
}

// Sets the end state without a fade and drops one under way, which would otherwise overwrite the
// opacity in the next frame.
void MetaHud::ShowHudAtOnce(bool show) {
  isHudShown_ = show;
  fadeProgress_.reset();
  ShowGroup(*HUDView, show);
}

void MetaHud::OnFrame() {
  if (fadeProgress_) AdvanceFade();
  // Escape belongs to the menu on top, and an open chat keeps the base as it is.
  if (Engine::Input::Key(Engine::KeyCode::Escape).WasPressed && Menus().Top() == this && !IsChatOpen()) PutAway();
  RefreshWalking();  // quests and the scene switch cameras too, and tell nobody
}

void MetaHud::AdvanceFade() {
  // Progress grows by the frame's share of half a second: a frame of 0.05 seconds adds 0.1, so ten
  // of them complete the fade.
  constexpr float seconds = 0.5f;
  *fadeProgress_ += Engine::Time::Delta() / seconds;
  // The last step goes through ShowHudAtOnce, so the HUD ends fully shown or hidden even if the
  // curve does not end exactly at 1, and the progress is cleared.
  if (*fadeProgress_ >= 1) return ShowHudAtOnce(isHudShown_);
  const float done = alphaCurve.Evaluate(*fadeProgress_);
  // Hiding uses the same curve turned upside down, so one curve serves both directions.
  HUDView->Alpha = isHudShown_ ? done : 1 - done;
}

}  // namespace Game
