// The templates of the panels at the side of the world map.
#include "content/screens/hud/hud_motion.h"
#include "content/theme/marker_target.h"
#include "content/theme/menu_motion.h"
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "engine/ui/canvas/clip.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "game/presentation/sound/sound_ui_data.h"
#include "game/screens/map/encounter_panel.h"
#include "game/screens/map/map_explore_menu.h"
#include "game/screens/map/map_unlock_menu.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/bars/progress_bar.h"
#include "game/ui/items/currency_list_item.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/time/countdowns.h"

namespace Game::Theme {
namespace {

// The inside width is what remains between paddings of Space::usual at both sides. The loot cells
// and the encounter sections are sized from it, so a change of the panel width carries through to
// them, while the picture layers follow mapPanelPicture alone.
constexpr float mapPanelWidth = 380, mapPanelInside = mapPanelWidth - 2 * Space::usual, mapPanelPicture = 150;

// It hangs below the purses, and is as high as what is put on it.
Piece MapPanel(MapPanelMenu& menu) {
  // The menu passes itself to both the overlay and the motion, so each panel built on this one
  // arrives from the side in the same way.
  const Piece panel = Sliding(menu, Overlay(menu).SafeArea(), Arrival::FromTheSide).Panel().On(Surface::Popup);
  return HudLook::CoveringLabels(panel).Width(mapPanelWidth).Pin(Engine::Anchor::topRight, {Space::margin, 76});
}

// Both templates call this last, after the body is filled. The button is centred near the top left
// corner instead of being laid out in the column, so it takes no room from the content. Escape
// works it too.
void AddMapPanelCloser(const Piece& panel, MapPanelMenu& menu) {
  const Piece close = OnEscape(MarkerTarget(panel.RoundButton("CloseButton", Symbol::Close, Measure::tab)));
  close.CentreOn(Engine::Anchor::topLeft, {6, 6}).Get<Engine::Button>().Clicked.Subscribe<&MapPanelMenu::Close>(menu);
}

// The layers in it are wider than it is, so that they can drift.
Piece PictureWindow(const Piece& column) {
  // The height is fixed here because the layers are pinned or stretched inside the window and do
  // not give it one. A caller may still set another, as the unlock menu does with 120.
  const Piece window = column.Area("Pictures").Height(mapPanelPicture);
  window.Object().Add<Engine::Clip>();
  return window;
}

// Over all its layers, which are clipped at right angles.
void RoundCorners(const Piece& window) {
  // The sprite spreads 6 beyond the window and its border is 6 thick, so the border's inner edge
  // falls on the window's edge. Its outer radius of 18 less the border leaves an inner radius of
  // 12, and the border in the panel's own colours hides the square corners. Call it after the
  // layers are added, or they would lie over the border.
  constexpr float radius = 12, width = 6;
  const Engine::Color ground = Engine::Mix(Palette::panel.Top, Palette::panel.Bottom, 0.2f);
  window.Decoration(
      Engine::ShapeSprite::Of({{.Corners = radius + width, .Border = width, .BorderColor = ground, .Spread = width}}));
}

Piece AsLandscape(const Piece& picture) {
  // That makes 450 by 150, wider than the whole panel of 380. Pinned at the left, it sticks out at
  // the right, where the window clips it.
  return picture.Width(3 * mapPanelPicture).Height(mapPanelPicture).Pin(Engine::Anchor::left);
}

Piece AsSight(const Piece& picture) {
  // At 180 by 150 it takes only part of the window, so the landscape added before it stays visible
  // beside it.
  return picture.Width(1.2f * mapPanelPicture).Height(mapPanelPicture).Pin(Engine::Anchor::right, {Space::usual, 0});
}

// Returns the parts instead of a component, so that the explore menu and both encounter sections
// can keep the same heading in their own field. The title grows and thereby pushes the level to
// the end of the row. The level's box is handed over next to its label, so that the box can be
// switched together with the text.
EncounterHeading AddEncounterHeading(const Piece& column) {
  const Piece stripe = column.Area("Stripe").On(BarSprite(Tone::Plain)).Height(4);
  const Piece row = column.Row("Heading");
  const Piece title = row.Heading().Verbatim().Grow();
  const Piece level = row.Row("Level").On(Surface::Well).Padded(Space::gap, Space::tight);
  return {.TitleTxt = title, .LevelTxt = level.Label(), .LevelContainer = level, .Stripe = stripe};
}

// Loots and required items both ask for this name, so a change to that template shows in both
// grids.
std::shared_ptr<Engine::Template> SmallLootSlot() {
  return Engine::Catalogue::Find<Engine::Template>("UI/DisplaySlot");
}

Piece SmallLootGrid(const Piece& column) {
  // Five cells and the four gaps between them fill the inside width exactly. With an inside of 348
  // and a gap of 8, for instance, a cell would be (348 - 32) / 5 = 63.2 wide. The 5 in the
  // division and the 5 columns below must change together.
  constexpr float side = (mapPanelInside - 4 * Space::gap) / 5;
  return column.Grid(5, {side, side}).Aligned(Engine::Anchor::topLeft);
}

// The component sits on the section that also holds the caption, so switching its object takes the
// caption along with the grid.
PotentialLoots& AddPotentialLoots(const Piece& column) {
  const Piece section = column.Column("PotentialLoots").Spaced(6);
  section.Caption("UI_Txt_PotentialResources");
  auto& loots = section.Object().Add<PotentialLoots>();
  loots.List = SmallLootGrid(section);
  loots.LootItemPrefab = SmallLootSlot();
  return loots;
}

// Untouchable, so that the icon does not catch touches meant for what lies beneath it.
const Engine::Template classIcon("UI/WeaponClassIcon", [](Engine::GameObject& root) {
  Piece(root).Size(Measure::largeSymbol).Untouchable();
  root.Add<Engine::Image>().IsPicture = true;
});

RecommendedClasses& AddRecommendedClasses(const Piece& column) {
  // Hidden until there are classes to recommend; the whole row goes, caption included.
  const Piece row = column.Row("RecommendedClasses").Hidden();
  row.Caption("UI_Txt_RecommendedClass").Grow();
  auto& classes = row.Object().Add<RecommendedClasses>();
  classes.List = row.Row("Classes");
  // The field shares ownership, which a static object cannot give, so it receives a copy of the
  // template.
  classes.ClassIconPrefab = std::make_shared<Engine::Template>(classIcon);
  return classes;
}

// The explore menu and the boss section both use this. It starts hidden, so whoever fills in the
// progress must also show the section.
BossProgress& AddBossProgress(const Piece& column) {
  const Piece section = column.Column("BossProgress").Spaced(6).Hidden();
  section.Caption("UI_Txt_EncounterBossProgressTitle");
  auto& progress = section.Object().Add<BossProgress>();
  const Piece bar = Progress(section, Tone::Bad, Measure::thickBar);
  progress.ScoreProgressBar = bar;
  progress.ScoreProgressBar->animated = true;
  // The number becomes a child of the bar and is stretched over it, so it follows the bar's size
  // and takes no line of its own.
  progress.ScoreTxt = Piece(bar.Object()).Number().Cover();
  return progress;
}

// Each warning starts hidden and takes its place in the column only when its row is shown. The row
// is returned so that the caller can switch icon and text as one.
Piece MapWarning(const Piece& column, Symbol symbol, std::string_view key) {
  const Piece row = column.Row("Warning").On(Surface::Well).Padded(Space::gap, 6).Hidden();
  row.Icon(symbol).Toned(Tone::Bad);
  row.Prose(key).Toned(Tone::Bad).Grow();
  return row;
}

// The two contents are siblings in one column and stand for the two tabs, so just one should be
// active at a time. Details starts visible and Requirements hidden. The tab bar itself also starts
// hidden, which leaves the details standing alone until the panel shows it.
void AddEncounterDetails(const Piece& column, EncounterPanel& panel) {
  const Tabs tabs(column);
  tabs.Tab(TabsType::EncounterPanelDetails, "UI_Btn_EncounterDetailsTab");
  const Piece requirementsTab = tabs.Tab(TabsType::EncounterPanelRequirements, "UI_Btn_EncounterRequirementTab");
  // The dot hangs on the requirements tab, so it can be seen while the details are open.
  panel.TabWarningIcon = requirementsTab.Dot(Tone::Bad).Pin(Engine::Anchor::topRight, {4, 4});
  panel.TabsContainer = tabs.Hidden();

  const Piece details = column.Column("Details");
  panel.DetailsTabContent = details;
  panel.Classes = AddRecommendedClasses(details);
  panel.Progress = AddBossProgress(details);
  panel.Loots = AddPotentialLoots(details);

  const Piece requirements = column.Column("Requirements").Spaced(6).Hidden();
  panel.RequirementTabContent = requirements;
  panel.RequiredItemsTitleTxt = requirements.Prose("UI_Txt_RequieredToEnter");
  panel.RequiredItemsList = SmallLootGrid(requirements);
  panel.RequiredItemsPrefab = SmallLootSlot();
}

// The button is made without a symbol because its face changes: an icon of people by default, and
// the picture of the chosen ally, which lies over it and starts hidden.
void AddAlliesSlot(const Piece& row, EncounterPanel& panel) {
  const Piece slot = row.RoundButton("InviteAlliesButton", Symbol::None).Hidden();
  slot.Get<Engine::Button>().Clicked.Subscribe<&EncounterPanel::InviteAlliesButton_OnClick>(panel);
  panel.AddFriendButton = slot;
  panel.defaultAlliesPortrait = slot.Icon(Symbol::People, Measure::largeSymbol).CentreOn(Engine::Anchor::centre);
  panel.selectedAlliesPortraitImg = slot.Picture().Cover(Space::tight).Hidden();
  // Both discs are pinned to the same corner, so only one of them may show at a time. The one for
  // adding starts visible, to match the default portrait.
  const auto corner = [&](Symbol symbol, Tone tone) {
    const Piece disc = slot.Area("Corner").On(BadgeSprite(tone)).Size(Measure::tag).Pin(Engine::Anchor::bottomRight);
    disc.Icon(symbol, 16).Toned(Tone::Dark).CentreOn(Engine::Anchor::centre);
    return disc;
  };
  panel.AddFriendPlusIcon = corner(Symbol::Add, Tone::Good);
  panel.RemoveFriendIcon = corner(Symbol::Remove, Tone::Bad).Hidden();
}

// The order of the calls is the order on screen: warnings, then the cost, then the buttons. The
// warnings are four separate rows, so more than one reason can be shown at once.
void AddWayIn(const Piece& column, EncounterPanel& panel) {
  panel.WarningOutOfRange = MapWarning(column, Symbol::Place, "UI_Txt_EncounterOutOfRange");
  panel.WarningRegion = MapWarning(column, Symbol::Lock, "UI_Txt_EncounterRegionLocked");
  panel.WarningWater = MapWarning(column, Symbol::Water, "UI_Txt_NotEnoughWater");
  panel.WarningRequirement = MapWarning(column, Symbol::Alert, "UI_Txt_NotMetRequirement");

  panel.Cost = CostLine(column, "UI_Txt_RequieredToEnter");

  const Piece buttons = column.Row("Buttons");
  AddAlliesSlot(buttons, panel);
  // Quests know this one by two names.
  const Piece explore =
      PlainMarkerTarget(MarkerTarget(buttons.MainButton<CurrencyButton>("ExploreButton", "UI_Btn_Explore")));
  const Piece visit = buttons.MainButton<CurrencyButton>("VisitButton", "UI_Btn_Visit").Hidden();
  // Both buttons grow, so whichever shows alone takes the width that the allies' button leaves
  // free. They also share one click sound.
  for (const Piece& button : {explore, visit}) {
    button.Grow().Get<ButtonBehaviour>().ButtonClickSnd = SoundUIData::EXPLORE_BUTTON_CLICK_SND;
  }
  explore.Get<Engine::Button>().Clicked.Subscribe<&EncounterPanel::ExploreButton_OnClick>(panel);
  visit.Get<Engine::Button>().Clicked.Subscribe<&EncounterPanel::OutpostButton_OnClick>(panel);
  panel.explore_btn = explore;
  panel.outpost_btn = PlainMarkerTarget(visit);
}

// The menu handles opening and closing, while the EncounterPanel on its body holds the content and
// receives the clicks. The body is built from three revealed parts, and the closer is added over
// them.
const Engine::Template exploreMenu(MenuAddresses::MapExploreMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<MapExploreMenu>();
  const Piece body = MapPanel(menu);
  auto& panel = body.Object().Add<EncounterPanel>();
  menu.EncounterPanel = panel;
  // Each part gets a group of its own and is appended to AnimatedContent, so the list runs Header,
  // Content, WayIn, as the parts stand from top to bottom. Build a new part at its place in this
  // order, or list and layout will disagree.
  const auto revealed = [&](std::string name) {
    const Piece part = body.Column(std::move(name)).Spaced(Space::small);
    panel.AnimatedContent.emplace_back(HudLook::AddGroup(part));
    return part;
  };

  const Piece header = revealed("Header");
  const Piece window = PictureWindow(header);
  // The biome goes in first and the enemy second, since later children are drawn over earlier
  // ones.
  panel.BiomeImage = AsLandscape(PublishedPicture(window));
  panel.EnnemyImage = AsSight(PublishedPicture(window));
  RoundCorners(window);
  panel.Heading = AddEncounterHeading(header);
  const Piece facts = header.Row("Facts");
  panel.RarityTxt = facts.Text().Grow();
  panel.TimeLeftUI = RemainingTime(facts);

  panel.RaidTxt = header.Prose().Toned(Tone::Plain).Hidden();

  AddEncounterDetails(revealed("Content"), panel);
  AddWayIn(revealed("WayIn"), panel);
  AddMapPanelCloser(body, menu);
});

const Engine::Template unlockMenu(MenuAddresses::MapUnlockMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<MapUnlockMenu>();
  const Piece body = MapPanel(menu);
  menu.RegionImage = PictureWindow(body).Height(120).Stage().Cover().Picture().Cover(Space::tight);
  const Piece heading = body.Row("Heading");
  menu.TxtTitle = heading.Heading().Grow();
  menu.TxtLevel = heading.Row("Level").On(Surface::Well).Padded(Space::gap, Space::tight).Label();
  menu.TxtDescription = body.Prose();
  menu.Loots = AddPotentialLoots(body);

  const Piece condition = MapWarning(body, Symbol::Lock, {});
  // One row fills both fields: its object is what gets shown or hidden, and its text takes the
  // condition.
  menu.UnlockConditionContainer = condition;
  menu.UnlockConditionTxt = condition;
  const Piece deal = body.Column("Deal");
  deal.Line();
  const Piece price = deal.Row("Price").Aligned(Engine::Anchor::centre);
  // The cells are taken by reference, so the menu's own array is filled, and its length decides
  // how many are made.
  for (auto& cell : menu.CostItems) cell = CostCell(price);
  const Piece unlock = MarkerTarget(deal.MainButton("StartButton", "UI_Btn_UnlockRegion"));
  unlock.Get<Engine::Button>().Clicked.Subscribe<&MapUnlockMenu::UnlockButton_OnClick>(menu);
  // The field gets the whole column, not just the button, so hiding it also takes away the line
  // and the price.
  menu.UnlockButton = deal;
  AddMapPanelCloser(body, menu);
});

// The sections are roots of their own, without a panel around them to give a width, so they take
// the inside width of the map panel themselves.
Piece AsSection(Engine::GameObject& root) {
  return Piece(root).Arranging(Engine::Vertical).Spaced(Space::small).Width(mapPanelInside);
}

const Engine::Template regularSection("UI/RegularEncounterSection", [](Engine::GameObject& root) {
  auto& section = root.Add<RegularEncounterUiContainer>();
  const Piece column = AsSection(root);
  const Piece window = PictureWindow(column);
  section.RegionImage = AsLandscape(window.Picture());
  section.CharacterImage = AsSight(window.Picture());
  RoundCorners(window);
  section.Heading = AddEncounterHeading(column);
  section.TxtDescription = column.Prose();
  column.Caption("UI_Txt_PotentialResources");
});

// The three layers are added from back to front, which is also the order of drawing: a wide
// landscape, a picture that covers the window, and a narrower sight at the right. The rounded
// corners must come after them.
const Engine::Template bossSection("UI/BossEncounterSection", [](Engine::GameObject& root) {
  auto& section = root.Add<BossEncounterUiContainer>();
  const Piece column = AsSection(root);
  const Piece window = PictureWindow(column);
  section.BackImage = AsLandscape(window.Picture());
  section.MiddleImage = window.Picture().Cover();
  section.FrontImage = AsSight(window.Picture());
  RoundCorners(window);
  section.Heading = AddEncounterHeading(column);
  section.RemainingTime = RemainingTime(column);
  section.Progress = AddBossProgress(column);
});

}  // namespace
}  // namespace Game::Theme
