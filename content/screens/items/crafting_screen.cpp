/*
 * Builds the crafting menu and the rows of its recipe list out of theme pieces. Two templates are
 * registered by address: the menu's list is given the address of the row template and makes its
 * rows from it. Each builder first adds its component to the root, then creates the pieces and
 * stores them in the component's fields, through which they can be filled and switched later.
 * Clicks go from the buttons to methods of the menu component.
 */
#include "content/screens/contests/contest_pieces.h"
#include "content/screens/hud/hud_motion.h"
#include "content/screens/items/grid_pieces.h"
#include "content/theme/marker_target.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/scene/scene.h"
#include "game/screens/items/menus/crafting_menu.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/hub/menu_addresses.h"

namespace Game::ItemLook {
namespace {

// A glow that swells and fades, with sparks, whenever it is shown.
Piece CraftFlash(const Piece& parent) {
  // One constant gives both the length of the clip and the time of its last key, so a new value
  // keeps the two in step.
  constexpr float seconds = 0.8f;
  const Piece flash = parent.Area("Flash").Cover().Untouchable().Hidden();
  // The glow gets a group under the name "Glow" because the clip below fades it by that name. The
  // negative margin lets it reach beyond the piece that flashes.
  HudLook::AddGroup(flash.Decoration(Theme::GlowSprite(Tone::Accent), "Glow").Cover(-Space::margin));
  HudLook::AddSparkles(flash.Area("Sparks").Size(Measure::cell).CentreOn(Anchor::centre), 18, 4);

  const auto controller = std::make_shared<Engine::AnimatorController>();
  // The glow has full strength at 0 s and is gone at 0.8 s, when it has one and a half times its
  // size. The clip does not touch the sparks.
  const auto clip = Engine::AnimationClip::Once("Flash", seconds)
                        .Key(0, HudLook::Faded("Glow", 1))
                        .Key(seconds, HudLook::Faded("Glow", 0).Scale("Glow", 1.5f));
  controller->AddLayer("Flash").AddState("Flash", clip);
  flash.Object().Add<Engine::Animator>().SetController(controller);
  return flash;
}

const Engine::Template craftingRow("UI/CraftingListItem", [](Engine::GameObject& root) {
  auto& item = root.Add<CraftingListItem>();
  const Theme::ListRow row(root);
  item.button = row;
  item.selectedState = row.Selection;
  item.TutorialObjectComponent = root.Add<TutorialObjectComponent>();

  const Piece square = row.Area("Thing").Size(Measure::cell).On(Theme::CellSprite(Rarity::Common));
  item.itemIcon = square.Picture().Cover(Space::tight);
  item.QuantitiyTxt = square.Number().Pin(Anchor::bottomRight, {6, 3});
  item.GlowVFX = CraftFlash(square);
  const Piece words = row.Column().Grow().Spaced(2);
  item.titleTxt = words.Label();
  // The lock sign and its note share one hidden line, so the single reference in lockedState shows
  // or hides both.
  const Piece lock = words.Row("Locked").Spaced(Space::tight).Hidden();
  lock.Icon(Symbol::Lock, 16).Toned(Tone::Dim);
  item.lockedState = lock;
  item.unlockLabel = lock.Note().Grow();
  item.WarningIcon = Mark(square, "Lacking", Symbol::Alert, Tone::Bad).CentreOn(Anchor::topRight, {5, 5});
});

void AddCraftRecipe(const Piece& area, CraftingMenu& menu) {
  menu.Invitation = Theme::EmptyNote(area, "2d/Buildings/Workbench_1", "UI_Txt_HintCraft");

  // This panel covers the same area as the note above, so it starts hidden and the menu holds a
  // reference to each of the two.
  const Piece recipe = area.Panel("Recipe").On(Surface::Card).Cover().Padded(Space::gap).Hidden();
  menu.RecipeContainer = recipe;
  // The stage grows, so it takes the height that the name, the text and the costs below it leave
  // over.
  const Piece stage = recipe.Stage().Grow();
  menu.ProductIcon = stage.Picture().Size(Measure::popupStage).CentreOn(Anchor::centre);
  menu.ProductName = recipe.Heading().Aligned(Anchor::centre);
  menu.ProductOverview = recipe.Prose().Aligned(Anchor::centre);
  menu.RecipeList =
      recipe.Row("Costs").Aligned(Anchor::centre).Padded(Space::small).Spaced(Space::usual).Listing("UI/CostCell");
}

const Engine::Template craftingMenu(MenuAddresses::CraftingMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<CraftingMenu>();
  const Theme::ScreenFrame screen(menu, "UI_Menu_Craft");
  Theme::OnKey(screen.BackButton, Engine::KeyCode::C);
  // Two columns of 326 make 652, which leaves 46 of the 698 for the space around and between the
  // cells.
  const Piece choice = screen.NextPanel(698);
  const Piece head = choice.Row();
  VitalsDock(head);
  head.Spacer();
  const Piece weapons = Theme::MarkerTarget(head.Button("WeaponsButton", "UI_Menu_Weapons", Symbol::Sword));
  menu.WeaponsButton = weapons;
  weapons.Get<Engine::Button>().Clicked.Subscribe<&CraftingMenu::weaponsButton_OnClick>(menu);
  menu.AvailableCraftingList = choice.GridList(2, {326, 104}).Aligned(Anchor::top).Listing(craftingRow.Address());
  menu.AvailableCraftingList->ItemSelectSnd.clear();  // the rows have their own

  const Piece work = screen.NextPanel();
  AddCraftRecipe(work.Area("Work").Grow(), menu);
  const Piece buttons = work.Row().Spaced(Space::usual);
  const Piece craft = buttons.MainButton<ActionButton>("CraftButton", "UI_Btn_Craft", Symbol::Repair).Grow();
  menu.CraftButton = Theme::MarkerTarget(craft);
  craft.Get<Engine::Button>().Clicked.Subscribe<&CraftingMenu::craftButton_OnClick>(menu);
  // The button gets no symbol, since the picture of the backpack is laid into it below.
  const Piece backpack = Theme::MarkerTarget(buttons.RoundButton("BackpackButton", Symbol::None, Measure::roundButton));
  menu.backpackVFX = CraftFlash(backpack);
  backpack.Picture("2d/Items/Backpack").Cover(Space::gap);
  backpack.Get<Engine::Button>().Clicked.Subscribe<&CraftingMenu::backpackButton_OnClick>(menu);
});

}  // namespace
}  // namespace Game::ItemLook
