/*
 * Declares the HUD that ties the profile, the game's events and the changes of view to buttons,
 * badges and the panels over buildings. Events reach its private handlers, which find the panel,
 * badge or control concerned and bring it up to date. The handlers share a few fields, such as the
 * placement mode, the view from above and the selected panel, so a change to one of them shows in
 * several places. Order matters: the placement mode begins before a preview does, and the
 * listeners of the map and of the avatar are ended before new ones are subscribed.
 */
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/base/curve.h"
#include "engine/base/subscriptions.h"
#include "game/core/owned_things.h"
#include "game/homebase/placement/placement_events.h"
#include "game/network/seasons/season_state.h"
#include "game/tutorial/quest_notices.h"
#include "game/ui/hub/hub_widgets.h"
#include "game/ui/hub/menu_addresses.h"
#include "game/ui/menus/menu_stack.h"

namespace Engine {
class CanvasGroup;
class Template;
struct Sprite;
}  // namespace Engine

namespace Game {

class ActionButton;
class BuildingUI;
class CharacterComponent;
class ColorSchemeManager;
class CraftNotificationItem;
class HUDInputManager;
class HudObjectiveNotification;
class Joystick;
class MapFilterToggleGroup;
class MetaHudCollapseMenu;
class PlayerPartySpawnerComponent;
class QuestNotificationManager;
class RegionInfo;

namespace UI {
struct SeasonData;
}

// The menu at the bottom of the stack in the base and on the world map. The sections name its files, meta_hud_….cpp.
class MetaHud final : public Menu, public IBaseHud, public IQuestNotices {
 public:
  Engine::Ref<Engine::CanvasGroup> HUDView;  // all but the panels of the buildings
  Engine::Curve alphaCurve = Engine::Curve::Linear();
  Engine::Ref<Engine::GameObject> BaseControls, MapControls;  // what belongs to one view only
  Engine::Ref<Game::HudObjectiveNotification> HudObjectiveNotification;
  Engine::Ref<Game::QuestNotificationManager> QuestNotificationManager;

  // The panels of the buildings are made under the first of these, so hiding it on the map hides
  // them together.
  Engine::Ref<Engine::GameObject> BuildNodeContainer, notificationContainerContent;
  std::shared_ptr<const Engine::Template> BuildingUIPrefab, CraftNotificationPrefab;

  Engine::Ref<ActionButton> btn_map, btn_homebase, btn_journal, btn_shop, btn_friends, btn_news, btn_leaderboard;
  Engine::Ref<ActionButton> btn_building, btn_manage_explore_base, btn_armory, btn_backpack, btn_season;
  Engine::Ref<ActionButton> btn_collapseMenu, btn_crafting, btn_option, btn_chat;
  Engine::Ref<Engine::GameObject> ArmoryBtn, ToolShedAvailContainer, SeasonContainer, btn_manage_explore_base_Container;
  Engine::Ref<MetaHudCollapseMenu> metaHudCollapseMenu;
  // The button shows where it leads: the first icon is for the view from above, the second for
  // walking.
  std::shared_ptr<Engine::Sprite> ExploreIcon, ManageIcon;

  Engine::Ref<Joystick> joystickArea;
  Engine::Ref<Engine::GameObject> JoystickTopContainer;
  Engine::Ref<ColorSchemeManager> JoystickHandleColorScheme;

  Engine::Ref<RegionInfo> regionInfo;
  Engine::Ref<MapFilterToggleGroup> mapFiltersToggleGroup;

  void OnPush(const MenuArgument& param) override;
  void OnFocusIn() override;
  void OnFocusOut() override;
  // Does nothing when the menu is folded already, so callers needn't ask first.
  void FoldMenu() const;
  void ShowQuestNotification(Quest quest, bool completed) override;
  void ShowHideHUD(bool show);  // fades, while it is on top
  void TriggerChat();

  static void OpenBuildMode() { Menus().Push(MenuAddresses::BuildingMenu); }
  static void OpenBackpack() { Menus().Push(MenuAddresses::BackpackMenu); }
  static void OpenUpgradeMenu() { Menus().Push(MenuAddresses::UpgradeMenu); }
  static void OpenNewsMenu() { Menus().Push(MenuAddresses::newsMenu); }
  static void OpenShopMenu() { Menus().Push(MenuAddresses::ShopMenu); }
  static void OpenCraftingMenu() { Menus().Push(MenuAddresses::CraftingMenu); }
  static void OpenSocialMenu() { Menus().Push(MenuAddresses::SocialMenu); }
  static void OpenLeaderboardMenu() { Menus().Push(MenuAddresses::LeaderboardMenu); }
  static void OpenSeasonMenu() { Menus().Push(MenuAddresses::SeasonProgressMenu); }
  static void OpenAboutPopup() { Menus().Push(MenuAddresses::AboutPopup); }
  static void OpenPopup();                     // for testers
  static void ClosePopup() { Menus().Pop(); }  // for testers

  // views
  void OpenWorldMap() override;
  void BackToBase();
  void ToggleExploreManageBase();
  void ToggleToExploreBase();
  void ToggleToManageBase();

  // badges
  void UnlockNews();
  void UnlockSeasons();

  // buildings
  void LoadBuildingsUI(BuildingComponent* building);  // without one, of all
  // Gives back the panel the building has or makes one, and null for a null building. Arguments
  // for a known panel change its layout, those for a new one go into its setup.
  BuildingUI* GetOrAddBuildingUI(BuildingComponent* building, std::optional<BuildingUIArgs> args = {});
  Engine::Component* BuildingUIOf(const HomebaseItemInstance& building) const override;
  // The argument counts only while the HUD is shown; otherwise a panel is seen if it is ready to
  // move.
  void ShowBuildingUI(bool show);
  void selectBuilding(BuildingUI& panel);
  void deselectBuilding();

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;
  void RegisterBaseListeners() override;
  void RegisterFocusedListeners() override;
  void PutAway();
  bool IsChatOpen() const;
  void OnBuildingRevealed(const Building& building);
  void ShowAvailableWorkshops();
  void ShowHudAtOnce(bool show);
  void AdvanceFade();

  // views
  void ListenToViews();
  void ShowControlsOfView(bool isMap);
  void OnSwitchToWorldStart();
  void ArriveOnMap();
  void OnSwitchToBaseStart();
  void OnSwitchToBaseEnd();
  void ReturnHome();
  void CloseMapPanels();
  void PlaySwitch(const char* state, bool isOver);
  void FindLocalCharacter();
  void OnMCInstantiated(CharacterComponent* character);
  void OnJoystickDrag(Engine::Vector2 direction);
  void RefreshWalking();

  // badges
  Engine::Task<> CheckJournalBadge();
  void CheckMapBadge();
  void CheckShopBadge();
  void ShowSeason(std::shared_ptr<UI::SeasonData> season);
  Engine::Task<> OfferSeason(SeasonState state);
  void CheckSeasonReward();
  void CheckNews();
  Engine::Task<> ShowNews();

  // buildings
  void ListenToBuildings();
  // Null when the building has no panel yet, which is normal for walls and floors.
  BuildingUI* PanelOf(const HomebaseItemInstance* building) const;
  void OnBuildingTapped(BuildingComponent& building);
  void OnStartBuildingCreation(HomebaseItemData& data);
  void OnPreviewStarted(Engine::GameObject& preview, std::optional<BuildingUIArgs> args);
  Engine::Task<> BringIntoView(Engine::Ref<Engine::GameObject> preview);
  void SetPlacementMode(bool isPlacing);
  void OnUpgradeTimerSkipped(const Building& building);
  void RefreshUpgradeStates(const Building& finished);

  // work
  void ListenToWork();
  void ShowRunningWork();
  CraftNotificationItem& AddNotification();
  void AddResearchNotification(const Blueprint& blueprint);
  void OnCraftCompleted(Item item);
  void OnResearchCompleted(Blueprint blueprint);

  // Kept apart from what is subscribed for the whole time on the stack, because the map and the
  // avatar can be replaced meanwhile and their listeners with them.
  Engine::Subscriptions mapListeners_, characterListeners_;

  bool isHudShown_ = true;             // or on its way there
  std::optional<float> fadeProgress_;  // from 0 to 1

  Engine::Ref<PlayerPartySpawnerComponent> playerSpawner_;
  Engine::Ref<HUDInputManager> mcInputManager_;
  // The joystick shows only with an avatar and without the chat. The avatar counts as missing from
  // the start of each search until it is found.
  bool chatIsVisible_ = false, localPlayerIsAvailable_ = false;
  bool tycoonTopViewIsActiv_ = false;  // as the controls show it

  std::shared_ptr<UI::SeasonData> seasonData_;
  // Empty until the first offer. A later fetch that tells the same state finds it here and offers
  // nothing.
  std::optional<SeasonState> offeredSeason_;  // whose screen has opened by itself
  // True from the request until the news get their turn, so that further requests meanwhile don't
  // queue the screen twice.
  bool newsAreDue_ = false;

  // An entry can become empty, so each use tests it first, and GetOrAddBuildingUI drops the empty
  // ones.
  std::vector<Engine::Ref<BuildingUI>> buildingUIList_;
  // At most one panel is selected; selectBuilding lets go of the old one before it takes the new
  // one.
  Engine::Ref<BuildingUI> selectedBuildingUI_;
  // While it is true, taps on buildings are ignored and new panels begin hidden.
  bool previewMode_ = false;
  bool savedTycoonTopViewIsActiv_ = false;  // when the placement began

  std::vector<Engine::Ref<CraftNotificationItem>> craftNotificationHudList_;
};

MetaHud* FindBaseHud();
MetaHud& BaseHud();

}  // namespace Game
