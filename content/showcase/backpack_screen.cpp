#include "content/theme/theme.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "game/core/localization/localization_manager.h"

// A backpack with made-up contents: it shows the theme, and knows nothing of the player.
namespace Game::Showcase {
namespace {

namespace Anchor = Engine::Anchor;
namespace Space = Theme::Space;
using Theme::Piece;
using Theme::Symbol;
using Theme::Tone;

struct ShownItem {
  std::string Picture;
  Game::Rarity Rarity = Game::Rarity::None;
  int Count = 0;
  float Wear = 0;
  bool IsNew = false;
};

const ShownItem carriedItems[] = {{"Revolver", Rarity::Legendary, 0, 0.95f},
                                  {"BillhookRare", Rarity::Rare, 0, 0.86f},
                                  {"WardenHelmRime", Rarity::Epic, 0, 1, true},
                                  {"Pickaxe", Rarity::Uncommon, 0, 0.55f},
                                  {"WardenGreavesAlder", Rarity::Common, 0, 0.25f},
                                  {"FireFlask", Rarity::Uncommon, 3},
                                  {"HealthPack", Rarity::Common, 4},
                                  {"Torch", Rarity::Uncommon},
                                  {"Chest", Rarity::Epic, 1, 0, true},
                                  {"Food", Rarity::Common, 12},
                                  {"Wood", Rarity::Common, 40},
                                  {"Stone", Rarity::Common, 28},
                                  {"Fibre", Rarity::Common, 16},
                                  {"Hide", Rarity::Common, 7},
                                  {"IronOre", Rarity::Uncommon, 9},
                                  {"Plank", Rarity::Common, 20},
                                  {"Rope", Rarity::Common, 5},
                                  {"IronBar", Rarity::Uncommon, 6},
                                  {"Resin", Rarity::Rare, 2},
                                  {"Brick", Rarity::Common, 14}};

Theme::Cell AddItem(const Piece& parent, const ShownItem& item) {
  const Theme::Cell cell(parent);
  cell.Show("2d/Items/" + item.Picture, item.Rarity).Named(item.Picture).Pressable();
  if (item.Count > 0) cell.Count.Says(Engine::ToText(item.Count));
  if (item.Wear > 0) cell.ShowWear(item.Wear);
  if (item.IsNew) cell.Badge(Tone::Bad, Theme::Measure::tag).Translates("UI_Txt_New").Pin(Anchor::topRight, {-4, -7});
  return cell;
}

Theme::Cell AddWorn(const Piece& column, std::string_view key, const ShownItem& item) {
  const Piece slot = column.Column().Spaced(Space::small).Aligned(Anchor::top);
  const Theme::Cell cell = AddItem(slot, item);
  slot.Caption(key);
  return cell;
}

void AddFigure(const Piece& area) {
  area.Decoration(Theme::GlowSprite(Tone::Cool));
  area.Picture("2d/Figures/Survivor").Cover(-Space::usual);

  const Piece left = area.Column().Spaced(Space::gap).Pin(Anchor::topLeft, {0, Space::gap});
  const Theme::Cell head = AddWorn(left, "Head", {"HideCapBrown"});
  head.Thing.Toned(Tone::Faint);
  head.Badge(Tone::Good).Says("+").Pin(Anchor::bottomRight, {Space::tight, Space::tight});
  AddWorn(left, "UI_Txt_SlotBody", {"PaddedCoatBlue", Rarity::Rare, 0, 0.84f});
  AddWorn(left, "Legs", {"HideBreechesGrey", Rarity::Uncommon, 0, 0.22f});

  const Piece right = area.Column().Spaced(Space::gap).Pin(Anchor::topRight, {0, Space::gap});
  AddWorn(right, "UI_Txt_SlotHand", {"Axe", Rarity::Rare, 0, 0.72f});
  AddWorn(right, "UI_Txt_SlotBack", {"Longbow", Rarity::Uncommon, 0, 0.66f});
  AddWorn(right, "UI_Txt_SlotBag", {"Backpack", Rarity::Common});
}

void AddSurvivor(const Piece& panel) {
  const Piece who = panel.Column().Spaced(Space::tight).Aligned(Anchor::top);
  who.Heading().Says("Drovask");
  const Piece level = who.Row();
  level.Caption().Says(LocalizationManager::LocalizeWithVar("UI_Lvl_x", 7)).Toned(Tone::Accent);
  level.Bar(Tone::Accent).Width(140).Filled(0.68f);

  AddFigure(panel.Area("Figure").Grow());

  const Piece figures = panel.Row();
  Theme::KeyFigure(figures, Symbol::Health, Tone::Bad, "UI_Txt_Health").Value.Says("160");
  Theme::KeyFigure(figures, Symbol::Armour, Tone::Cool, "UI_Txt_Armour").Value.Says("24");
  Theme::KeyFigure(figures, Symbol::Sword, Tone::Accent, "UI_Txt_statsDamage").Value.Says("31");
}

void AddContents(const Piece& panel) {
  const Theme::Tabs tabs(panel);
  tabs.Tab(TabsType::Unavailable, "UI_Menu_NoFilter", Symbol::Everything);
  tabs.Tab(TabsType::Weapon, "UI_Menu_Weapons", Symbol::Sword);
  tabs.Tab(TabsType::Gear, "UI_Menu_Gear", Symbol::Clothes).Dot(Tone::Bad).Pin(Anchor::topRight);
  tabs.Tab(TabsType::Resource, "UI_Menu_Goods", Symbol::Tree);

  const Piece grid = panel.GridList(5);
  for (const ShownItem& item : carriedItems) {
    AddItem(grid, item).Selection.Object().SetActive(item.Picture == "BillhookRare");
  }
  for (int free = 0; free < 4; ++free) Theme::Cell{grid};
  Theme::Cell(grid).Icon(Symbol::Lock, Theme::Measure::largeSymbol).Toned(Tone::Faint).CentreOn(Anchor::centre);

  const Piece footer = panel.Row().Spaced(Space::margin);
  const Piece room = footer.Column().Grow().Spaced(Space::small);
  const Piece words = room.Row();
  words.Text("UI_Txt_Slots").Toned(Tone::Dim).Grow();
  words.Label().Says("20 / 24");
  room.Bar(Tone::Cool).Filled(20 / 24.f);
  footer.Button("SortButton", "UI_Btn_Sort", Symbol::Sort);
}

void Compare(const Theme::Stat& stat, std::string value, std::string change, float worn, float offered) {
  const Tone tone = offered > worn ? Tone::Good : Tone::Bad;
  stat.Value.Says(std::move(value));
  stat.Change.Says(std::move(change)).Toned(tone);
  stat.Gauge.Filled(std::min(worn, offered)).Trailing(std::max(worn, offered), tone);
}

void AddDetails(const Piece& panel) {
  const Theme::Stage stage(panel.Padded(Space::small).Spaced(Space::none));
  stage.Show("2d/Items/BillhookRare", Rarity::Rare, "RarityTier_Rare");
  stage.Level.Says(LocalizationManager::LocalizeWithVar("UI_Lvl_x", 4));
  const Piece stars = stage.Row().Spaced(Space::none).Pin(Anchor::bottomRight, {Space::small, Space::small});
  for (int star = 0; star < 5; ++star) stars.Icon(Symbol::Star).Toned(star < 3 ? Tone::Accent : Tone::Dim);

  const Piece details = panel.Column().Grow().Padded(Space::small, Space::gap).Spaced(Space::usual);
  const Piece words = details.Column().Grow().Spaced(Space::tight);
  words.Heading("Billhook_Name");
  words.Prose("Billhook_Description");

  const Piece stats = details.Column();
  Compare(Theme::Stat(stats, Symbol::Sword, "UI_Txt_statsDamage"), "42", "+11", 0.53f, 0.72f);
  Compare(Theme::Stat(stats, Symbol::Speed, "UI_Txt_statsAttackSpeed"), "12", "−2", 0.58f, 0.48f);
  Compare(Theme::Stat(stats, Symbol::Repair, "UI_Txt_Durability"), "86", "+14", 0.72f, 0.86f);

  const Piece buttons = details.Row().Spaced(Space::small);
  buttons.Button("RepairButton", "UI_Btn_Repair", Symbol::Repair).Grow();
  buttons.Button("DropButton", "UI_Btn_Drop", Symbol::Discard).Grow();
  details.MainButton("EquipButton", "UI_Btn_Equip", Symbol::Check);
}

const Engine::Template backpackScreen("Showcase/Backpack", [](Engine::GameObject& root) {
  const Theme::ScreenFrame screen(root, "UI_HUD_Equipment");
  screen.BackButton.Get<Engine::Button>().Clicked.Subscribe(root, [&root] { Engine::Destroy(root); });
  Theme::Purse(screen.Header, "2d/Items/Food").Amount.Says("480");
  Theme::Purse(screen.Header, "2d/Items/Water").Amount.Says("36");
  const Theme::Purse gems(screen.Header, "2d/Items/Gem");
  gems.Amount.Says("250");
  gems.AddButton();

  AddSurvivor(screen.Panel("Survivor").Grow());
  AddContents(screen.Panel("Contents").Spaced(Space::usual).Width(472));
  AddDetails(screen.Panel("Details").Width(Theme::Measure::sidePanel));
});

}  // namespace
}  // namespace Game::Showcase
