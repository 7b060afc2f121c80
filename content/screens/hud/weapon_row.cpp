/*
 * Builds the row of weapon slots, with a label for the name of the chosen weapon. A slot is put
 * together from an item cell, a shade for reloading, a badge for bullets and the warnings for worn
 * and broken weapons, all wired to the slot's own components. The row makes its slots ahead of
 * time and keeps them hidden, giving each a digit key. The same slot builder also serves a
 * template, so slots made elsewhere look and work alike.
 */
#include "content/screens/hud/weapon_row.h"

#include "content/theme/item_cells.h"
#include "game/hud/input/key_shortcut.h"
#include "game/hud/weapons/weapon_box.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/ui/buttons/button_behaviour.h"

namespace Game::HudLook {

namespace {

constexpr float weaponSlotSize = 72;
constexpr int mostWeapons = 5;

// Call it last: it reads the slot's item icon and the bullet text of its clip, so both have to be
// set before.
void AddSlotWarnings(const Piece& place, const Piece& cell, UI::WeaponSlot& slot) {
  const Piece worn = cell.Decoration(Theme::SpriteOf(Surface::CellFrame), "Worn").Toned(Tone::Bad).Hidden();
  slot.flash = worn.Object().Add<UI::FlashSlot>();
  slot.flash->item = slot.Item->ItemIcon->Object();
  // One flash rises from nothing to full at half time and falls back to nothing, so flashes can
  // follow each other without a jump.
  slot.flash->curve = Engine::Curve::Through({{0, 0}, {0.5f, 1}, {1, 0}});

  const Piece broken = place.Decoration(Theme::SpriteOf(Surface::CellWarning), "Break").Hidden();
  slot.slotBreak = broken.Object().Add<UI::SlotBreak>();
  slot.slotBreak->item = cell;
  slot.slotBreak->icon = broken.Icon(Symbol::Close, Measure::tab).CentreOn(Anchor::centre).Hidden();
  slot.slotBreak->bullets = slot.clip->BulletCountTxt->Object();
  slot.slotBreak->bg = broken;
  slot.slotBreak->bgColor = Engine::WithAlpha(Theme::Palette::white, 0.5f);
}

UI::WeaponSlot& MakeWeaponSlot(const Piece& place) {
  auto& slot = place.Size(weaponSlotSize).Object().Add<UI::WeaponSlot>();
  AddGroup(place);
  // The slot itself takes the touches. The cell that covers it is made untouchable below so that
  // it does not catch them first.
  place.Object().Add<Engine::TouchArea>();
  const Piece cell = Theme::ItemCell(place, weaponSlotSize).CentreOn(Anchor::centre).Untouchable();
  slot.Item = cell;
  slot.Item->ShowEquippedBackground = false;

  // Starts empty, so no shade lies on the weapon until a reload fills it, and the fill runs
  // vertically.
  slot.reloadBg = cell.Decoration(Theme::SpriteOf(Surface::CellShade), "Reload").Filled(0);
  slot.reloadBg->Fill = Engine::FillMethod::Vertical;
  const Piece rounds = place.Badge(Tone::Accent).Named("Clip").CentreOn(Anchor::topRight, {6, 4}).Hidden();
  slot.clip = rounds.Object().Add<UI::Clip>();
  slot.clip->BulletCountTxt = rounds;
  AddSlotWarnings(place, cell, slot);
  return slot;
}

const Engine::Template weaponSlotTemplate("UI/WeaponSlot",
                                          [](Engine::GameObject& root) { MakeWeaponSlot(Piece(root)); });

}  // namespace

Piece WeaponRow(const Piece& parent) {
  const Piece row = parent.Row("WeaponBox").On(Surface::Panel).Padded(Space::gap, Space::small).Spaced(2);
  auto& box = row.Object().Add<UI::WeaponBox>();
  box.canvasGroup = AddGroup(row);
  for (int index = 0; index < mostWeapons; ++index) {
    const Piece place = row.Area(Engine::Format("WeaponSlot{0}", index + 1)).Hidden();
    box.WeaponSlots.emplace_back(MakeWeaponSlot(place));
    // The key is counted on from Digit1, so index 0 answers to 1 and index 4 to 5. This needs the
    // digits to follow each other in KeyCode, and more than nine slots would run past Digit9.
    place.Object().Add<KeyShortcut>().Key =
        static_cast<Engine::KeyCode>(static_cast<int>(Engine::KeyCode::Digit1) + index);
  }

  const Piece name = row.Label().Named("WeaponName").Outlined().CentreOn(Anchor::top, {0, -14});
  // The label follows the box by its event, and the text is taken from the slot passed along. The
  // function holds its own copy of the piece, as the local one is gone when this method returns.
  box.SelectionChanged.Subscribe(name.Object(), [name](const UI::WeaponSlot& slot) { name.Says(slot.Item->ItemName); });
  return row;
}

}  // namespace Game::HudLook
