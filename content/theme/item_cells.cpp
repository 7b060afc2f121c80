/*
 * Furnishes the cells that show items, slots and costs, and connects their parts to the fields of
 * the game's components. Public functions and templates end in the same Furnish functions; they
 * differ in whether the object is made here or handed in. FurnishCell builds the item itself, for
 * lone cells as well as for both kinds of slot, while cost cells and cost lines share just their
 * amounts. Parts that depend on an item's state start hidden. The order in which parts are added
 * is also the order in which they are drawn, so it matters throughout.
 */
#include "content/theme/item_cells.h"

#include "content/theme/item_pieces.h"
#include "content/theme/widgets.h"
#include "engine/scene/scene.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/items/currency_list_item.h"
#include "game/ui/items/inventory_slot.h"

namespace Game::Theme {
namespace {

namespace Anchor = Engine::Anchor;

// Shared by the marks, the class disc, the level badges and the countdown, so that they line up in
// the corners.
constexpr float markSize = 20, markMargin = 4;

// A symbol on a small disc.
Piece CellMark(const Piece& cell, std::string name, Symbol symbol, Tone tone) {
  const Piece disc = cell.Area(std::move(name)).On(BadgeSprite(tone)).Size(markSize).Hidden();
  disc.Icon(symbol, 14).Toned(tone == Tone::Bad ? Tone::Plain : Tone::Dark).CentreOn(Anchor::centre);
  return disc;
}

// The ground comes first and the picture last, so the frame and the picture lie on top of it.
void AddThing(InventoryItem& item, const Piece& face, float size) {
  const Piece ground = face.Area("Ground").Cover().On(CellSprite(Rarity::Common));
  // Rarities below Common still get the Common ground, because the None sprite is what empty wells
  // and locked cells use. The piece is captured by value, as the local one is gone when the event
  // comes.
  item.RarityChanged.Subscribe(ground.Object(),
                               [ground](Rarity rarity) { ground.On(CellSprite(std::max(rarity, Rarity::Common))); });
  item.RarityOutline = face.Decoration(SpriteOf(Surface::CellFrame), "Rarity").Hidden();
  item.RarityOutline->Opacity = 0.15f;  // the ground has a border of its own
  // The margin grows with the cell: a size of 80 leaves 6 on each side.
  const Piece picture = face.Picture().Cover(size * 0.075f).Untouchable();
  item.ItemIcon = picture;
  item.ItemIconAlpha = picture;
}

void AddKind(InventoryItem& item, const Piece& face) {
  const Piece corner = face.Row("Kind").Spaced(3).Height(markSize).Pin(Anchor::topLeft, {markMargin, markMargin});
  const Piece disc = corner.Area("Class").On(BadgeSprite(Tone::Dim)).Size(markSize).Hidden();
  item.ClassContainer = disc;
  item.ClassIcon = disc.Picture().Cover(2.5f);
  // The badge with the question mark hangs inside the piece that RandomClass refers to, so showing
  // or hiding that one takes the badge along.
  const Piece unknown = corner.Number().Named("RandomClass").Size(markSize).Hidden();
  unknown.Badge(Tone::Dim, markSize).Says("?").CentreOn(Anchor::centre);
  item.RandomClass = unknown;
  // The count is pinned to the same corner at a height of 4, so the level sits at 15 to stay above
  // it.
  const Piece level =
      face.Badge(Tone::Dark, markSize).Named("Level").Pin(Anchor::bottomRight, {markMargin, 15}).Hidden();
  // One badge serves as both container and text: the piece turns into whichever reference the
  // field asks for.
  item.levelContainer = level;
  item.itemLevel = level;
}

void AddAmounts(InventoryItem& item, const Piece& face, float size) {
  const Piece count = face.Number().Named("Count").Pin(Anchor::bottomRight, {7, 4}).Hidden();
  item.QuantityContainer = count;
  item.countLabel = count;

  const Piece wear = Progress(face, Tone::Plain, Measure::thinBar).Named("Wear").Width(size * 0.75f);
  item.equipableLayout = wear.Pin(Anchor::bottom, {0, 5}).Hidden();
  item.durabilityBar = wear;
  // The bar is tinted anew whenever its amount changes. The subscription belongs to the bar's
  // object, and the lambda holds a copy of the piece.
  item.durabilityBar->AmountChanged.Subscribe(wear.Object(), [wear](float left) { TintWear(wear, left); });

  const Piece mods = face.Column("Mods").Spaced(0).Pin(Anchor::left, {7, 5}).Hidden();
  item.ModsContainer = mods;
  // The list gets three pictures from top to bottom, which is as many mods as a cell can show.
  for (int place = 0; place < 3; ++place) item.ModListImage.push_back(mods.Picture().Size(14));
}

// The shades are added after the picture and the amounts, so they darken those when they are
// shown.
void AddStates(InventoryItem& item, const Piece& face, float size) {
  item.EquipedContainer = CellMark(face, "Equipped", Symbol::Check, Tone::Good).Pin(Anchor::topRight, {4, 4});

  const Piece broken = face.Decoration(SpriteOf(Surface::CellShade), "Broken").Hidden();
  broken.Icon(Symbol::Repair, size * 0.4f).Toned(Tone::Bad).CentreOn(Anchor::centre);
  item.breakIcon = broken;

  const Piece crafting = face.Decoration(SpriteOf(Surface::CellShade), "Crafting").Hidden();
  // The clock is moved off the centre by 6 because the countdown takes up the lower edge.
  crafting.Icon(Symbol::Clock, size * 0.35f).Toned(Tone::Cool).CentreOn(Anchor::centre, {0, 6});
  item.isCraftingState = crafting;
  // Leaves the mark's margin free on both sides: a cell of 80 gets a countdown 72 wide.
  item.countdown = Countdown(face).Width(size - 2 * markMargin).Pin(Anchor::bottom, {0, markMargin}).Hidden();
}

// The lock goes on the cell and not on the face. The face is the item's unlocked state, so a lock
// within it would vanish together with it.
void AddLock(InventoryItem& item, const Piece& cell) {
  const Piece lock = cell.Column("Locked").Cover().On(CellSprite(Rarity::None)).Hidden();
  lock.Aligned(Anchor::centre).Padded(Space::tight).Spaced(0);
  lock.Icon(Symbol::Lock, Measure::largeSymbol).Toned(Tone::Faint);
  item.lockedState = lock;
  item.lockedLabel = lock.Note();
}

// Selection lies at the back, then the face, then the lock, and the word for new items comes last
// so that nothing covers it. The component is added to the cell's own object, so a cell may be
// furnished just once.
InventoryItem& FurnishCell(const Piece& cell, float size) {
  auto& item = cell.Object().Add<InventoryItem>();
  item.TutorialObjectComponent = cell.Object().Add<TutorialObjectComponent>();
  const Piece selection = cell.Decoration(SpriteOf(Surface::Selection), "Selection").Hidden();
  item.selectedState = selection;
  item.SelectedImage = selection;
  const Piece face = cell.Area("Unlocked").Cover();
  item.unlockedState = face;
  AddThing(item, face, size);
  if (size > Measure::smallCell) AddKind(item, face);  // a small picture would lie below it
  AddAmounts(item, face, size);
  AddStates(item, face, size);
  AddLock(item, cell);
  item.newLabel = CornerWord(cell).Named("New").Translates("UI_Txt_New");
  return item;
}

Piece FurnishLoneCell(const Piece& cell, float size) {
  InventoryItem& item = FurnishCell(cell.Size(size), size);
  // Taps are connected here and not in FurnishCell, so the item cells within slots don't get this
  // handler.
  cell.Pressable().Get<Engine::Button>().Clicked.Subscribe<&InventoryItem::OnPointerClick>(item);
  return cell;
}

// The well with its placeholder lies below the item's cell. That cell starts hidden, so a new slot
// looks empty until an item is shown in it.
void FurnishSlot(BaseSlot& slot, const Piece& place, Symbol placeholder, float size) {
  const Piece well = place.Size(size).Area("Well").Cover().On(CellSprite(Rarity::None));
  slot.MainBgCanvas = well.Object().Add<Engine::CanvasGroup>();
  slot.EmptyAlpha = 1;  // the well is faint by itself
  slot.Icon = well.Icon(placeholder, size * 0.5f).Toned(Tone::Faint).CentreOn(Anchor::centre);
  slot.Item = FurnishCell(place.Area("Item").Cover().Hidden(), size);
}

Piece FurnishDisplaySlot(const Piece& place, float size) {
  auto& slot = place.Object().Add<DisplaySlot>();
  // Added before FurnishSlot so that the effects lie behind the well and the item; the two marks
  // come after it and lie in front.
  slot.BgContainer = place.Area("Effects").Cover();
  FurnishSlot(slot, place, Symbol::None, size);
  slot.WarningContainer = CellMark(place, "Warning", Symbol::Alert, Tone::Bad).CentreOn(Anchor::topRight, {5, 5});
  slot.CheckContainer = CellMark(place, "Check", Symbol::Check, Tone::Good).CentreOn(Anchor::topRight, {5, 5});
  return place;
}

Piece FurnishDragSlot(const Piece& place, Symbol placeholder, float size) {
  auto* own = place.Object().Get<InventorySlot>();  // a template may have added one of a derived class
  auto& slot = own ? *own : place.Object().Add<InventorySlot>();
  place.Object().Add<Engine::CanvasGroup>();
  FurnishSlot(slot, place, placeholder, size);
  // The item needs its way back to the slot, and this has to wait for FurnishSlot, which sets
  // slot.Item.
  slot.Item->Slot = slot;
  slot.TutorialObjectComponent = place.Object().Add<TutorialObjectComponent>();
  // The zone is added last and covers the whole place, so its touch area lies over the item and
  // the well.
  slot.ItemDragZone = place.Area("DragZone").Cover();
  slot.ItemDragZone->Add<Engine::TouchArea>();
  return place;
}

// Divider and needed amount share one container, so both can be hidden together and leave the
// owned amount alone. With 3 owned and 5 needed the row reads 3/5.
void AddCostAmounts(CurrencyListItem& cost, const Piece& row) {
  cost.quantityText = row.Text().Named("Owned");
  const Piece needed = row.Row("Cost").Spaced(2);
  cost.costContainer = needed;
  cost.Divider = needed.Text().Named("Divider").Says("/");
  cost.costText = needed.Label().Named("Needed");
  // Both colours are handed over here so that the component takes its tints from the theme.
  cost.quantityTxt_RegularColor = ColorOf(Tone::Plain);
  cost.quantityTxt_NotEnoughColor = ColorOf(Tone::Bad);
}

Piece FurnishCostCell(const Piece& column, float size) {
  auto& cost = column.Object().Add<CurrencyListItem>();
  column.Arranging(Engine::Vertical).Spaced(Space::tight).Aligned(Anchor::top);
  const Piece square = column.Area("Item").Size(size).On(CellSprite(Rarity::Common));
  cost.notEnoughResourceBg = square.Decoration(SpriteOf(Surface::CellWarning), "NotEnough").Hidden();
  cost.RarityOutline = square.Decoration(SpriteOf(Surface::CellFrame), "Rarity");
  // The outline starts in the same colour that is stored as the default border.
  cost.RarityOutline->Color = cost.BorderDefaultColor = ColorOf(Rarity::Common);
  cost.ResourceIcon = square.Picture().Cover(size * 0.075f);
  cost.Item = square.Object().Add<InventoryItem>();  // the context menu wants one to stand beside
  // The item shares the picture of the cost and gets no other parts, unlike one from FurnishCell.
  cost.Item->ItemIcon = cost.ResourceIcon;

  const Piece level = square.Badge(Tone::Dark, markSize).Pin(Anchor::topLeft, {markMargin, markMargin}).Hidden();
  cost.levelContainer = level;
  cost.levelTxt = level;
  cost.CanAffordIcon = CellMark(square, "CanAfford", Symbol::Check, Tone::Good).CentreOn(Anchor::topRight, {5, 5});
  AddCostAmounts(cost, column.Row("Amounts").Spaced(2));
  return column;
}

// Nothing refers to these constants by their C++ names. Constructing them when the program starts
// is what makes the templates available, and they are asked for by the string, so neither the
// constants nor the strings can be dropped or renamed alone.
const Engine::Template itemCellTemplate("UI/ItemCell",
                                        [](Engine::GameObject& root) { FurnishLoneCell(Piece(root), Measure::cell); });
const Engine::Template displaySlotTemplate("UI/DisplaySlot", [](Engine::GameObject& root) {
  FurnishDisplaySlot(Piece(root), Measure::cell);
});
const Engine::Template inventorySlotTemplate("UI/InventorySlot", [](Engine::GameObject& root) {
  FurnishDragSlot(Piece(root), Symbol::None, Measure::cell);
});
const Engine::Template costCellTemplate("UI/CostCell", [](Engine::GameObject& root) {
  FurnishCostCell(Piece(root), Measure::costCell);
});
const Engine::Template dragItemTemplate("UI/DragItem", [](Engine::GameObject& root) {
  // The picture is a fifth larger than a cell, and untouchable so that it doesn't catch the
  // pointer it follows while something is dragged.
  root.Add<DragItemPrefab>().ItemIcon = Piece(root).Size(Measure::cell * 1.2f).Untouchable().Picture().Cover();
});

}  // namespace

Piece ItemCell(const Piece& parent, float size) {
  return FurnishLoneCell(parent.Area("ItemCell"), size);
}

Piece ItemSlot(const Piece& parent, float size) {
  return FurnishDisplaySlot(parent.Area("ItemSlot"), size);
}

// Takes the place as it is, where ItemSlot would first add an area of its own below it.
Piece FurnishItemSlot(const Piece& place, float size) {
  return FurnishDisplaySlot(place, size);
}

Piece DragSlot(const Piece& parent, Symbol placeholder, float size) {
  return FurnishDragSlot(parent.Area("InventorySlot"), placeholder, size);
}

Piece CostCell(const Piece& parent, float size) {
  return FurnishCostCell(parent.Area("CostCell"), size);
}

// Starts hidden, so whoever fills it also has to show it. It sets just the icon and the amounts;
// the fields for rarity, level and marks that CostCell fills keep their defaults.
Piece CostLine(const Piece& parent, std::string_view key) {
  const Piece line = parent.Row("CostLine").On(Surface::Well).Padded(Space::gap, 6).Hidden();
  auto& cost = line.Object().Add<CurrencyListItem>();
  line.Caption(key).Grow();
  cost.ResourceIcon = line.Area("Item").Size(Measure::largeSymbol).Picture().Cover();
  AddCostAmounts(cost, line.Row("Amounts").Spaced(2));
  return line;
}

// The arrows lead to what is made, below the middle of the row.
Piece RecipeCell(const Piece& parent) {
  const Piece column = parent.Column("RecipeCell").Spaced(Space::none).Aligned(Anchor::top);
  CostCell(column);
  const Piece place = column.Area("Arrows").Width(Measure::symbol).Height(16);
  const auto arrow = [&](Symbol symbol) {
    Engine::Ref<Engine::Image> image = place.Icon(symbol, 16).CentreOn(Anchor::centre);
    // The four arrows lie on the same spot, so each starts with its image switched off. The object
    // itself stays active, and enabling the image is enough to show it.
    image->SetEnabled(false);
    return image;
  };
  // The entries have no names, so their position in the list tells them apart: twice down, then
  // down to the right, then down to the left. Keep that order.
  column.Object().Add<CurrencyListItemContainer>().ArrowList = {
      arrow(Symbol::ArrowDown), arrow(Symbol::ArrowDown), arrow(Symbol::ArrowDownRight), arrow(Symbol::ArrowDownLeft)};
  return column;
}

}  // namespace Game::Theme
