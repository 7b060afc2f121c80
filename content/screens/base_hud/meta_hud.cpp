// The HUD of the base and the world map.
#include "game/hud/base/meta_hud.h"

#include "content/screens/chat/chat_window.h"
#include "content/screens/hud/hud_motion.h"
#include "content/screens/hud/shared_widgets.h"
#include "content/theme/marker_target.h"
#include "engine/assets/catalogue.h"
#include "game/hud/base/map_filters.h"
#include "game/hud/base/meta_hud_collapse_menu.h"
#include "game/hud/base/region_info.h"
#include "game/hud/input/joystick.h"
#include "game/hud/input/key_shortcut.h"
#include "game/hud/quests/hud_objective_notification.h"
#include "game/hud/quests/quest_notifications.h"
#include "game/screens/items/weapon_info/weapon_crafting_menu.h"
#include "game/ui/menus/menu_stack.h"

namespace Game::HudLook {

namespace {

using Engine::AnimationClip;
using Engine::KeyCode;
using Engine::Pose;

constexpr Engine::Vector2 travelPlace{92, 92};  // from the lower right corner
constexpr float menuGap = 26;                   // leaves room for the names below the buttons

// Subscribes a plain function to the click, with the button's own object as the subscriber, and
// answers the same button, so that it can be wrapped around the call that makes it.
Piece Opening(const Piece& button, void (*open)()) {
  button.Get<Engine::Button>().Clicked.Subscribe(button.Object(), open);
  return button;
}

// Like Opening, but for a member function that is called on the hud. The operation is a template
// argument, so it is fixed when the code is built.
template <auto Operation>
Piece Calling(const Piece& button, MetaHud& hud) {
  button.Get<Engine::Button>().Clicked.Subscribe<Operation>(hud);
  return button;
}

Piece PictureButton(const Piece& parent, std::string name, std::string_view picture, KeyCode key) {
  const Piece button = MenuButton(parent, std::move(name), Symbol::None, key, Measure::largeRoundButton);
  // The picture is added last but moved to the front of the children, so that it is drawn first
  // and the button's other parts lie over it.
  button.Picture(picture).Cover(Space::gap).Object().SetPlaceAmongChildren(0);
  return button;
}

// The one amber action of a view: to the other one.
Piece TravelButton(const Piece& view, std::string name, Symbol symbol) {
  const Piece button = Theme::MarkerTarget(view.MainRoundButton<ActionButton>(std::move(name), symbol, 112));
  // Both views have such a button at the same place and with the same key, M, so that one press
  // leads there and the next one back. The views must therefore not be shown together.
  CoveringLabels(button).CentreOn(Anchor::bottomRight, travelPlace).Object().Add<KeyShortcut>().Key = KeyCode::M;
  const Piece label = button.Label().Outlined().CentreOn(Anchor::bottom, {0, -12});
  button.Get<ActionButton>().ButtonLabel = label;
  // The name below the circle can be pressed too.
  label.Get<Engine::TextLabel>().TakesRaycasts = true;
  return button;
}

// Builds the panel that unfolds from the menu button, and the component that opens and closes it.
// It reads hud.btn_collapseMenu, so that button must exist before the call.
void AddFoldedButtons(const Piece& screen, MetaHud& hud) {
  const Piece place = screen.Area("CollapseMenu").Size(0).Pin(Anchor::topRight, {Space::margin, 168});
  const Piece panel = place.Row("Folded").On(Surface::Panel).Padded(30, 28).Spaced(38).Pin(Anchor::topRight);
  CoveringLabels(panel);
  // Makes a button without a shortcut key and subscribes what it opens. The lambdas passed in
  // below capture nothing, which lets them pass as plain functions.
  const auto add = [&](const Piece& parent, std::string name, Symbol symbol, void (*open)()) {
    return Opening(MenuButton(parent, std::move(name), symbol, KeyCode::None), open);
  };
  // These two get hidden rows of their own, so that the hud can show either one with its button
  // without touching the rest of the panel.
  const Piece armory = panel.Row("Armory").Hidden(), season = panel.Row("Season").Hidden();
  hud.ArmoryBtn = armory;
  hud.SeasonContainer = season;
  hud.btn_armory = add(armory, "ArmoryButton", Symbol::Sword, &WeaponCraftingMenu::Open);
  hud.btn_season = add(season, "SeasonButton", Symbol::Calendar, &MetaHud::OpenSeasonMenu);
  hud.btn_leaderboard = add(panel, "LeaderboardButton", Symbol::Trophy, &MetaHud::OpenLeaderboardMenu);
  hud.btn_friends = add(panel, "FriendsButton", Symbol::People, &MetaHud::OpenSocialMenu);
  const Piece trade = add(panel, "TradeButton", Symbol::Box, [] { Menus().Push(MenuAddresses::TradeMenu); });
  // Trade and mail are not handed to the hud, so their captions are given their text here.
  Piece(trade.Get<ActionButton>().ButtonLabel->Object()).Translates("UI_HUD_Trade");
  const Piece mail = add(panel, "MailButton", Symbol::Mail, [] { Menus().Push(MenuAddresses::InboxMenu); });
  Piece(mail.Get<ActionButton>().ButtonLabel->Object()).Translates("UI_Menu_inbox");
  hud.btn_news = add(panel, "NewsButton", Symbol::News, &MetaHud::OpenNewsMenu);
  hud.btn_option = add(panel, "OptionsButton", Symbol::Information, &MetaHud::OpenAboutPopup);

  auto& menu = place.Object().Add<MetaHudCollapseMenu>();
  hud.metaHudCollapseMenu = menu;
  menu.btn_collapseMenu = hud.btn_collapseMenu;
  menu.ContentCanvasGroup = AddGroup(panel);
  menu.ContentCanvasGroup->Alpha = 0;
  // A panel with an alpha of 0 would still catch presses meant for what lies under it, so it also
  // starts without input. The clips below fade and scale the panel but do not set these two flags.
  menu.ContentCanvasGroup->IsInteractable = menu.ContentCanvasGroup->TakesRaycasts = false;
  // Opening ends in the pose where closing begins, and the other way round, so neither clip starts
  // with a jump.
  const Pose open = Faded("Folded", 1).Scale("Folded", 1), folded = Faded("Folded", 0).Scale("Folded", 0.6f);
  menu.CollapseAnimator = AddClips(
      place, {AnimationClip::Once("OpenCollapseMenu", 0.2f).Key(0, folded).Key(0.2f, open, Engine::Ease::OutQuart),
              AnimationClip::Once("CloseCollapseMenu", 0.12f).Key(0, open).Key(0.12f, folded)});
  hud.btn_collapseMenu->ButtonComponent()->Clicked.Subscribe<&MetaHudCollapseMenu::TriggerOpenCloseCollapseMenu>(menu);
}

void AddMenuButtons(const Piece& screen, MetaHud& hud) {
  const Piece row = CoveringLabels(screen.Row("Menus").Spaced(menuGap).Pin(Anchor::topRight, {30, 88}));
  hud.btn_chat = Calling<&MetaHud::TriggerChat>(ChatButton(row), hud);
  hud.btn_journal = MenuButton(row, "JournalButton", Symbol::Book, KeyCode::J);
  // OpenJournal is subscribed without an object, unlike the member functions given to Calling.
  hud.btn_journal->ButtonComponent()->Clicked.Subscribe<&HudObjectiveNotification::OpenJournal>();
  hud.btn_shop = Opening(MenuButton(row, "ShopButton", Symbol::Shop, KeyCode::None), &MetaHud::OpenShopMenu);
  hud.btn_collapseMenu = MenuButton(row, "MenuButton", Symbol::Menu, KeyCode::None);
  // Comes last, as the folded panel takes the menu button made on the line before.
  AddFoldedButtons(screen, hud);
}

void AddBelongings(const Piece& screen, MetaHud& hud) {
  const Piece row = CoveringLabels(screen.Row("Belongings").Spaced(menuGap).Pin(Anchor::bottomRight, {176, 34}));
  // The crafting button has a hidden row of its own inside the row, so that it can appear beside
  // the backpack without the hud having to rebuild anything.
  const Piece toolShed = row.Row("ToolShedAvailable").Hidden();
  hud.ToolShedAvailContainer = toolShed;
  hud.btn_crafting =
      Opening(PictureButton(toolShed, "CraftButton", "2d/Items/Axe", KeyCode::C), &MetaHud::OpenCraftingMenu);
  hud.btn_backpack =
      Opening(PictureButton(row, "BackpackButton", "2d/Items/Backpack", KeyCode::B), &MetaHud::OpenBackpack);
}

// Fills the view of the base: the way to the map, build mode, the switch between exploring and
// managing, and the joystick. The last two lie in areas that start hidden and are handed to the
// hud, which can show them separately.
void AddBaseControls(const Piece& view, MetaHud& hud) {
  hud.BaseControls = view;
  hud.btn_map = Calling<&MetaHud::OpenWorldMap>(TravelButton(view, "MapButton", Symbol::Map), hud);
  const Piece build = PictureButton(view, "BuildButton", "2d/Buildings/Headquarters_2", KeyCode::N);
  hud.btn_building = Opening(build.CentreOn(Anchor::bottomRight, {74, 222}), &MetaHud::OpenBuildMode);

  const Piece exploring = view.Area("Exploring").Cover().Hidden();
  hud.btn_manage_explore_base_Container = exploring;
  const Piece explore = MenuButton(exploring, "ExploreButton", Symbol::Walk, KeyCode::V);
  hud.btn_manage_explore_base =
      Calling<&MetaHud::ToggleExploreManageBase>(explore.CentreOn(Anchor::bottomRight, {74, 318}), hud);
  // One button serves both ways, so the hud gets a picture for each: the button starts with the
  // walker, and the house is the other.
  hud.ExploreIcon = Theme::SpriteOf(Symbol::Walk);
  hud.ManageIcon = Theme::SpriteOf(Symbol::Home);

  const Piece walking = view.Area("Walking").Cover().Hidden(), stick = StickArea(walking);
  hud.JoystickTopContainer = walking;
  // The same stick piece is given to two fields of different types; each takes from it the
  // component it needs.
  hud.joystickArea = stick;
  hud.JoystickHandleColorScheme = stick;
  Theme::AddChatStrip(view);
}

// Adds one filter to the column and to the group's list. The filter gets sprites and label colours
// for both its states, and a click tells the group which filter was pressed by its number.
void AddMapFilter(const Piece& row, MapFilterToggleGroup& group, std::string name, Symbol symbol, std::string key) {
  const Piece button = row.Button<MapFilterButton>(std::move(name), {}, symbol).Height(Measure::tab);
  auto& filter = button.Get<MapFilterButton>();
  filter.StringID = std::move(key);
  filter.MainBg = button;
  filter.BgActive = Theme::SpriteOf(Surface::ActiveTab);
  filter.BgInactive = Theme::SpriteOf(Surface::Pill);
  filter.LabelActiveColor = Theme::ColorOf(Tone::Dark);
  filter.LabelInactiveColor = Theme::ColorOf(Tone::Plain);
  // The number is the size of the list before this filter joins it, so the first gets 0, the
  // second 1 and the third 2. It is captured by value; taken after the line that adds the filter,
  // it would be one too high.
  button.Get<Engine::Button>().Clicked.Subscribe(
      group, [&group, index = group.ButtonList.size()] { group.OnClickButton(index); });
  group.ButtonList.emplace_back(filter);
}

void AddMapControls(const Piece& view, MetaHud& hud) {
  hud.MapControls = view;
  hud.btn_homebase = Calling<&MetaHud::BackToBase>(TravelButton(view, "HomeButton", Symbol::Home), hud);

  const Piece filters = view.Column("Filters").Spaced(Space::small).Pin(Anchor::bottomLeft, {Space::margin, 72});
  auto& group = CoveringLabels(filters).Object().Add<MapFilterToggleGroup>();
  hud.mapFiltersToggleGroup = group;
  // The order of these calls fixes both the place in the column and the number passed to the
  // group: story 0, events 1, tasks 2.
  AddMapFilter(filters, group, "StoryFilter", Symbol::Bookmark, "UI_HUD_FilterStory");
  AddMapFilter(filters, group, "EventFilter", Symbol::Star, "UI_HUD_FilterEvents");
  AddMapFilter(filters, group, "RepeatableFilter", Symbol::Refresh, "UI_HUD_FilterTasks");

  const Piece region = view.Area("Region").On(Surface::Pill).Width(300).Height(Measure::field);
  auto& info = CoveringLabels(region).Pin(Anchor::bottom, {0, Space::margin}).Object().Add<RegionInfo>();
  hud.regionInfo = info;
  // The name takes 16 to 248 of the pill's 300 units, which leaves 52 at the right for the round
  // button.
  const Piece name =
      region.Heading().Aligned(Anchor::centre).Width(232).Height(Measure::tab).Pin(Anchor::left, {16, 0});
  AddGroup(name);
  info.label = name;
  info.InfoButton = region.RoundButton<ActionButton>("RegionInfoButton", Symbol::Information, Measure::tab)
                        .Pin(Anchor::right, {4, 0});
}

// Between the two views the controls leave over the edges of the screen.
void AddSwitchClips(const Piece& overlay) {
  // Controls is the area that the hud's template makes below the overlay; the clips find it by
  // that name.
  const Pose there = Faded("Controls", 1).Scale("Controls", 1), away = Faded("Controls", 0).Scale("Controls", 1.2f);
  const auto leave = [&](const char* name) { return AnimationClip::Once(name, 0.3f).Key(0, there).Key(0.3f, away); };
  const auto come = [&](const char* name) {
    return AnimationClip::Once(name, 0.45f).Key(0, away).Key(0.45f, there, Engine::Ease::OutQuart);
  };
  // The two directions look alike and differ in name. Leaving takes 0.3 seconds and coming 0.45,
  // and the second starts from the pose in which the first ends, so the views can be swapped
  // between them.
  AddClips(overlay,
           {leave("SwitchToMapStart"), come("SwitchToMapEnd"), leave("SwitchToBaseStart"), come("SwitchToBaseEnd")});
}

// Builds the hud from its parts. Belongings, quests and menus hang on the shared screen and not in
// the base or map view, so they stay when the views change.
const Engine::Template metaHud(MenuAddresses::MetaHud, [](Engine::GameObject& root) {
  auto& hud = root.Add<MetaHud>();
  const Piece overlay = Theme::Overlay(hud);
  hud.BuildNodeContainer = overlay.Area("BuildNodeContainer").Cover();
  // Found in the catalogue by name; this is the template that building_panel.cpp registers.
  hud.BuildingUIPrefab = Engine::Catalogue::Find<Engine::Template>("UI/BuildingUI");
  hud.CraftNotificationPrefab = Engine::Catalogue::Find<Engine::Template>("UI/CraftNotification");

  const Piece view = overlay.SafeArea(), screen = view.Area("Controls").Cover();
  hud.HUDView = AddGroup(view);
  // A second group inside the hud's own, so that the switch clips can fade the controls without
  // changing the alpha the hud sets for the whole view.
  AddGroup(screen);
  AddBaseControls(screen.Area("Base").Cover(), hud);
  // The base is the view shown at first; the map's controls start hidden.
  AddMapControls(screen.Area("Map").Cover().Hidden(), hud);
  AddBelongings(screen, hud);
  hud.notificationContainerContent = screen.Column("Work").Spaced(Space::small).Pin(Anchor::topLeft, {22, 270});
  hud.HudObjectiveNotification = ObjectivePanel(screen);
  AddMenuButtons(screen, hud);
  hud.QuestNotificationManager = QuestBanners(screen).Pin(Anchor::top, {0, 140});
  AddSwitchClips(overlay);
});

}  // namespace

}  // namespace Game::HudLook
