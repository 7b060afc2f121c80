// Where new buildings are chosen, and walls and floors laid out.
#include "content/screens/buildings/building_pieces.h"
#include "content/theme/marker_target.h"
#include "game/screens/buildings/build_cost_ui_container.h"
#include "game/screens/buildings/build_mode_menu.h"
#include "game/screens/buildings/building_info_container.h"
#include "game/screens/buildings/building_menu.h"
#include "game/tutorial/tutorial_object_component.h"

namespace Game::BuildingLook {

namespace {

// Both menus below take their tabs from here, so they offer the same four kinds of building in the
// same order. Answers the object of the tabs as a piece, for the caller to size.
Piece BuildingTabs(const Piece& parent, Menu& menu) {
  const Theme::Tabs tabs(parent, menu);
  tabs.Tab(TabsType::Building, "UI_Menu_Buildings", Symbol::Home);
  tabs.Tab(TabsType::BuildingStructure, "UI_Menu_Structures", Symbol::Wall);
  tabs.Tab(TabsType::BuildingDefence, "UI_Menu_Defense", Symbol::Armour);
  tabs.Tab(TabsType::BuildingDecoration, "UI_Menu_Decorations", Symbol::Flower);
  return Piece(tabs.Object());
}

// Answers the strip of its title.
Piece FurnishRow(const Theme::ListRow& row, BuildingRow& item) {
  // The fields filled here belong to BuildingRow, so the long row and the short one can share this
  // function.
  item.selectedBorder = row.Selection;
  item.icon = row.Picture().Size(Measure::costCell);
  // Starting at no width and growing, the words take what the picture leaves, and a long text does
  // not widen the row.
  const Piece words = row.Column("Words").Width(0).Grow().Spaced(2);
  const Piece title = words.Row("Title").Padded(Space::tight, 1);
  item.titleTxt = title.Label();
  // The lock and the reason beside it share one container, so that they are shown or hidden
  // together.
  const Piece locked = words.Row("Locked").Spaced(Space::tight);
  locked.Icon(Symbol::Lock, 16).Toned(Tone::Dim);
  item.lockedContainer = locked;
  item.unlockLabel = locked.Prose().Width(0).Grow();
  item.newLabel = row.Badge(Tone::Bad, Measure::tag).Translates("UI_Txt_New").Pin(Anchor::topLeft, {4, 4});
  row.Object().Add<TutorialObjectComponent>().HasMenuPrefix = false;
  ItemLook::AddSelectionBounce(row);
  return title;
}

// A row of the full building menu: the shared parts, and on top of them the backgrounds, title
// colours and marks for its different states.
void LongBuildingRow(Engine::GameObject& root) {
  auto& item = root.Add<BuildingListItemLong>();
  const Theme::ListRow row(root);
  row.Padded(Space::gap, 6);
  item.TitleBg = FurnishRow(row, item).On(Surface::ActiveTab);
  // White with an alpha of 0: in these three states the strip behind the title is not seen, and
  // the colour of the title itself marks the selection.
  item.selectedTitleBgColor = item.BuildableTitleBgColor = item.UnbuildableTitleBgColor = {1, 1, 1, 0};
  item.selectedItemSound = "Play_ui_btn_select";
  item.Bg = row;
  item.BgNormal = Theme::SpriteOf(Surface::Card);
  item.BgLocked = Theme::SpriteOf(Surface::Well);
  item.normalTitleTxtColor = Theme::ColorOf(Tone::Plain);
  item.selectedTitleTxtColor = Theme::ColorOf(Tone::Accent);
  item.EnabledIco = ItemLook::Mark(row, "Affordable", Symbol::Check, Tone::Good);
  item.WarningIco = ItemLook::Mark(row, "TooDear", Symbol::Alert, Tone::Bad);
}

// The short row for build mode. It keeps the shared parts and has no use for the title strip that
// FurnishRow answers.
void StructureRow(Engine::GameObject& root) {
  const Theme::ListRow row(root);
  row.Padded(Space::small, Space::tight);
  FurnishRow(row, root.Add<BuildingListItem>());
}

// The full screen for choosing a building: tabs and list in the first panel, the offer for the
// chosen building in the second.
const Engine::Template buildingMenu(MenuAddresses::BuildingMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<BuildingMenu>();
  const Theme::ScreenFrame frame(menu, "UI_Txt_Building");
  // N is also the key of the build button in the base HUD; here it presses Back.
  Theme::OnKey(frame.BackButton, Engine::KeyCode::N);
  const Piece choice = frame.NextPanel(600);
  menu.MenuTabs = BuildingTabs(choice, menu);
  // Two columns of 279 take 558 of the panel's 600 units, and 42 are left for the space around and
  // between them.
  const Piece list = Theme::WithScrollHints(choice.GridList(2, {279, 78}).Listing(&LongBuildingRow));
  Theme::ScreenFrame::EndBelow(list);
  menu.buildingList = list;
  menu.buildingInfoContainer = BuildingOffer(frame.NextPanel());
});

// Adds the panel with the number of pieces laid out, their total cost and the two buttons that end
// the work. The buttons are known to the menu as well as to the cost container.
void AddTotalCost(const Piece& screen, BuildModeMenu& menu) {
  const Piece panel =
      screen.Panel("Total").Width(Measure::sidePanel).Pin(Anchor::bottomRight, {Space::margin, Space::margin});
  auto& total = panel.Object().Add<BuildCostUiContainer>();
  menu.BuildCostUiContainer = total;
  total.QuantityTxt = panel.Label().Aligned(Anchor::centre);
  panel.Prose("UI_Txt_BuildModeHint").Aligned(Anchor::centre);
  total.CurrencyList = panel.Row("Costs").Aligned(Anchor::centre).Listing("UI/CostCell");

  const Piece confirm = Theme::MarkerTarget(panel.MainButton<ActionButton>("ConfirmButton", {}, Symbol::Check));
  const Piece cancel = Theme::MarkerTarget(panel.Button<ActionButton>("CancelButton", {}));
  // The menu and the container hold the same confirm button, so a change by either is seen by
  // both.
  menu.btn_validate = total.ConfirmButton = confirm;
  menu.btn_cancel = cancel;
  // The clicks go to the cost container and not to the menu; no other subscription is made here,
  // so a second one in the menu would act twice on one press.
  confirm.Get<Engine::Button>().Clicked.Subscribe<&BuildCostUiContainer::ConfirmMultipleBuild_OnClick>(total);
  cancel.Get<Engine::Button>().Clicked.Subscribe<&BuildCostUiContainer::CancelMultipleBuild_OnClick>(total);
}

// Lies over the scene as an overlay instead of filling the screen, so that the ground stays in
// view while walls and floors are laid out. The panels keep to the left edge and the lower right
// corner.
const Engine::Template buildModeMenu(MenuAddresses::BuildModeMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<BuildModeMenu>();
  const Piece screen = Theme::Overlay(menu).SafeArea();
  const Piece header = screen.Row("Header").Spaced(Space::usual).Pin(Anchor::topLeft, {Space::margin, 20});
  const Piece close = Theme::OnEscape(Theme::MarkerTarget(header.RoundButton("CloseButton", Symbol::Back)));
  close.Get<Engine::Button>().Clicked.Subscribe<&BuildModeMenu::CloseBuildModeMenu_OnClick>(menu);
  menu.MenuTabs = BuildingTabs(header, menu).Width(568);

  const Piece choice = screen.Panel("Choice").Width(Measure::hudPanel).Height(470).Padded(12);
  choice.Pin(Anchor::topLeft, {Space::margin, 92});
  menu.listTitleTxt = choice.Caption();
  menu.buildingList = choice.List().Listing(&StructureRow);
  // The recipe under this caption is the cost of a single piece; the sum for the whole layout
  // stands in the panel that AddTotalCost makes.
  choice.Caption("UI_Txt_CostOfOne");
  menu.RecipeList = choice.Row("Recipe").Aligned(Anchor::centre).Listing("UI/CostCell");
  AddTotalCost(screen, menu);
});

}  // namespace

}  // namespace Game::BuildingLook
