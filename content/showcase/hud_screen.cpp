/*
 * Registers the template "Showcase/Hud" and builds it from pieces of the theme. The builder at the
 * end lays an overlay over the root, then hands a corner, a row or the whole overlay to the
 * helpers, which hang their pieces below what they are given and keep no state of their own.
 * Numbers are literals, and names are literals or localization keys. Two parts lead outside: the
 * "Plates" area, which AddPlate looks up by name, and the backpack button, which swaps the HUD for
 * "Showcase/Backpack".
 */
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "game/core/localization/localization_manager.h"

// A HUD with made-up numbers: it shows the theme, and knows nothing of the player.
namespace Game::Showcase {
namespace {

namespace Anchor = Engine::Anchor;
namespace Measure = Theme::Measure;
namespace Space = Theme::Space;
using Theme::Piece;
using Theme::Symbol;
using Theme::Tone;

// The panel is pinned to the right of a fixed area and the portrait to its left. The empty
// "BehindPortrait" area at the head of the row keeps the text and the bar clear of the portrait.
void AddVitals(const Piece& corner) {
  const Piece vitals = corner.Area("Vitals").Width(294).Height(Measure::portrait);
  const Piece panel = vitals.Row().On(Theme::Surface::Panel).Padded(12, 8).Width(Measure::hudPanel).Pin(Anchor::right);
  panel.Area("BehindPortrait").Width(Space::margin);
  const Piece column = panel.Column().Grow().Spaced(Space::tight);
  const Piece who = column.Row().Spaced(Space::tight);
  who.Label().Says("Drovask").Grow();
  who.Icon(Symbol::Armour, 16).Toned(Tone::Dim);
  who.Text().Says("24").Toned(Tone::Dim);
  // The fill and the text are set apart from each other, so change them together: 128 / 160 is
  // 0.8.
  column.Bar(Tone::Good, Measure::thickBar).Filled(0.8f).Number().Says("128 / 160").Cover();

  const Theme::Portrait portrait(vitals, "2d/Portraits/Drovask");
  portrait.Pin(Anchor::left);
  portrait.Progress.Filled(0.68f);
  portrait.Level.Says("7");
}

// A goal is met only when both numbers are equal, so pass a count no higher than wanted. 10 of 10
// gets a check mark and dim words, and no bar; 3 of 5 gets an empty circle and a bar.
void AddGoal(const Piece& panel, std::string_view key, int done, int wanted) {
  const bool isMet = done == wanted;
  const Piece row = panel.Row().Spaced(Space::small);
  const Piece mark = row.Area("Mark").Size(18);
  if (isMet) {
    mark.On(Theme::BarSprite(Tone::Good)).Icon(Symbol::Check, 14).Toned(Tone::Dark).CentreOn(Anchor::centre);
  } else {
    mark.On(Theme::Surface::Circle).Toned(Tone::Dim);
  }
  row.Text(key).Toned(isMet ? Tone::Dim : Tone::Plain).Grow();
  row.Text().Says(Engine::Format("{0}/{1}", done, wanted)).Toned(isMet ? Tone::Good : Tone::Plain);
  // The casts keep the fraction: 3 of 5 fills 0.6, where whole numbers would give 0. A goal of 0
  // of 0 counts as met and never reaches the division.
  if (!isMet) panel.Bar(Tone::Accent, Measure::thinBar).Filled(static_cast<float>(done) / static_cast<float>(wanted));
}

void AddQuest(const Piece& corner) {
  const Piece panel = corner.Panel("Quest").Width(Measure::hudPanel).Padded(12, Space::gap).Spaced(6);
  const Piece title = panel.Row().Spaced(6);
  title.Icon(Symbol::Bookmark).Toned(Tone::Accent);
  title.Label("Showcase_Quest").Toned(Tone::Accent).Grow();
  title.Icon(Symbol::Left).Toned(Tone::Dim);
  panel.Line();
  AddGoal(panel, "Showcase_GatherWood", 10, 10);
  AddGoal(panel, "Showcase_DefeatStillwalkers", 3, 5);
}

// Both groups hang directly in the corner's row, so the order of the calls is their order there:
// first the purses with the menu button, then the map.
void AddBearings(const Piece& corner) {
  const Piece purses = corner.Row().Spaced(Space::margin);
  Theme::Purse(purses, "2d/Items/Water").Amount.Says("36");
  const Theme::Purse gems(purses, "2d/Items/Gem");
  gems.Amount.Says("250");
  gems.AddButton();
  purses.RoundButton("MenuButton", Symbol::Menu);

  const Theme::Minimap map(corner, "2d/Maps/Showcase");
  map.Mark({0.35f, 0.67f}, Symbol::Home);
  map.Mark({0.52f, 0.61f}, Tone::Accent);
  // Only the first point spells out its type. The type of the list is deduced from it, and the
  // bare pairs after it convert to that.
  for (const Engine::Vector2 foe : {Engine::Vector2(0.58f, 0.44f), {0.65f, 0.6f}, {0.71f, 0.43f}, {0.74f, 0.56f}}) {
    map.Mark(foe, Tone::Bad);
  }
  map.Map.Icon(Symbol::Heading, 18).CentreOn({0.49f, 0.42f});
  const Piece place =
      map.Row("Place").On(Theme::Surface::Pill).Padded(12, 4).Spaced(6).CentreOn(Anchor::bottom, {0, -6});
  place.Icon(Symbol::Sunset, 17).Toned(Tone::Accent);
  place.Text("Alderfold_Name");
}

// The weapon in hand gets a wider cell and a column with its name, level and a bar; the other two
// are cells alone.
void AddWeapons(const Piece& row) {
  Theme::Cell(row, Measure::smallCell).Show("2d/Items/Axe", Rarity::Rare).Width(76).Named("HeldWeapon").Pressable();
  const Piece held = row.Column().Width(96).Padded(Space::tight).Spaced(Space::tight);
  const Piece words = held.Row().Spaced(Space::tight);
  words.Label("Axe_Name").Grow();
  words.Note().Says(LocalizationManager::LocalizeWithVar("UI_Lvl_x", 3)).Toned(Tone::Cool);
  held.Bar(Tone::Accent).Filled(0.72f);
  Theme::Cell(row, Measure::smallCell).Show("2d/Items/Longbow", Rarity::None).Named("Bow").Pressable();
  // This cell has a name because its Count is still needed after the chain that starts at Show.
  const Theme::Cell revolver(row, Measure::smallCell);
  revolver.Show("2d/Items/Revolver", Rarity::None).Named("Revolver").Pressable();
  revolver.Count.Says("12");
}

// They lie on arcs around the thumb, by their distances from the corner.
Piece AddAction(const Piece& hud, std::string name, std::string_view picture, float size, Engine::Vector2 place) {
  // The place is that of the button's centre, so another size leaves it on its arc.
  const Piece button = hud.RoundButton(std::move(name), Symbol::None, size).CentreOn(Anchor::bottomRight, place);
  // The value for Cover grows with the button, so the picture keeps its proportions: 14 for a size
  // of 100.
  button.Picture(picture).Cover(size * 0.14f);
  return button;
}

// The template must be registered under this address, as the result of Find is dereferenced at
// once. The HUD is only switched off, not destroyed, so the handler can switch the same object on
// again.
void OpenBackpack(Engine::GameObject& hud) {
  Engine::GameObject& backpack = Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>("Showcase/Backpack"));
  hud.SetActive(false);
  backpack.GetBelow<Engine::Button>()->Clicked.Subscribe(hud, [&hud] { hud.SetActive(true); });  // the way back
}

// Distances from the corner, by the root of the squares: attack {120, 116} is about 167 away, run
// and backpack about 254, flask and heal about 288. To move a button along its arc, change both
// numbers and keep that distance.
void AddActions(const Piece& hud) {
  AddAction(hud, "AttackButton", "2d/Items/Axe", Measure::attackButton, {120, 116}).On(Theme::Surface::MainRoundButton);
  hud.RoundButton("RunButton", Symbol::Run, Measure::largeRoundButton).CentreOn(Anchor::bottomRight, {246, 66});

  const Piece flask = AddAction(hud, "FlaskButton", "2d/Items/FireFlask", Measure::largeRoundButton, {230, 172});
  flask.Ring(Tone::Accent).Filled(0.7f);
  flask.Heading().Says("3s").Outlined().CentreOn(Anchor::centre);

  const Piece heal = AddAction(hud, "HealButton", "2d/Items/HealthPack", Measure::roundButton, {150, 246});
  heal.Badge(Tone::Faint).Says("4").CentreOn(Anchor::bottomRight, {Space::small, Space::small});

  const Piece bag = AddAction(hud, "BackpackButton", "2d/Items/Backpack", Measure::roundButton, {58, 246});
  bag.Badge(Tone::Bad).Says("2").CentreOn(Anchor::topRight, {Space::gap, Space::gap});
  // The handler runs long after this function and its pieces are gone, so it captures the HUD's
  // object by reference and not the local Piece.
  bag.Get<Engine::Button>().Clicked.Subscribe(bag.Object(), [&covered = hud.Object()] { OpenBackpack(covered); });
}

// This is constructed at program start and only registers the builder; the lambda runs when
// somebody instantiates the template.
const Engine::Template hudScreen("Showcase/Hud", [](Engine::GameObject& root) {
  const Piece hud = Theme::Overlay(root);
  // AddPlate finds this area by its name, so rename it in both places.
  hud.Area("Plates").Cover();
  const Piece left = hud.Column().Aligned(Anchor::topLeft).Spaced(20).Pin(Anchor::topLeft, {22, Space::usual});
  AddVitals(left);
  AddQuest(left);
  AddBearings(hud.Row().Aligned(Anchor::topRight).Spaced(Space::margin).Pin(Anchor::topRight, {22, 20}));
  Theme::Joystick(hud).Pin(Anchor::bottomLeft, {60, 50});
  AddWeapons(hud.Row("Weapons").On(Theme::Surface::Panel).Padded(Space::small).Spaced(6).Pin(Anchor::bottom, {0, 18}));
  AddActions(hud);
});

}  // namespace
}  // namespace Game::Showcase
