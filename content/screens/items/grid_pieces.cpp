/*
 * Supplies the parts from which the inventory screens are put together: a scrolling grid of slots,
 * a gauge of the room left, category tabs and a dock for the player's vitals. The functions create
 * the pieces and store references to them in the grid component that the caller has already added.
 * Three small components then keep the picture current by comparing or copying values in each late
 * frame, so nobody has to tell them of a change. AddBackpack joins tabs, slots and gauge into one
 * panel.
 */
#include "content/screens/items/grid_pieces.h"

#include "content/screens/hud/hub_parts.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "engine/ui/layout/grid_layout.h"
#include "game/hud/vitals/vitals.h"
#include "game/items/inventories/inventory_base.h"
#include "game/screens/items/grids/tabbed_grids.h"

namespace Game::ItemLook {
namespace {

// A grid without an inventory counts as having no places. The gauge then waits, and no place shows
// a lock.
int CapacityOf(const UIInventoryInstance& grid) {
  return grid.Inventory ? grid.Inventory->CurrentMaximumCapacity() : 0;
}

// Its children lie where the grid's slots do, and show where one can still be opened.
class LockedPlaces final : public Engine::Component {
 public:
  Engine::Ref<UIInventoryInstance> Grid;

 private:
  void OnLateFrame() override {
    // The places lie beside the scrolled content, not in it, so its position is copied here.
    // Giving both offsets the same value shifts the rectangle without changing its size.
    const Engine::Vector2 scrolled = Grid->ScrollView->Content().AnchoredPosition();
    Engine::RectTransform::Of(Object()).SetOffsets(scrolled, scrolled);
    // First the places open now, then the most there can be. With 20 and 30, the locks from place
    // 20 up to 29 show; if only 24 places were built, those are 20 to 23.
    const std::pair places(CapacityOf(*Grid), Grid->Inventory ? Grid->Inventory->MaximumCapacity() : 0);
    // The exchange stores the new pair and hands back the old one, so the loop runs only after a
    // change. The initial -1, -1 differs from the 0, 0 of a grid without an inventory.
    if (std::exchange(shown_, places) == places) return;
    for (int place = 0; const auto& child : Object().Children()) {
      // The lock inside the place is switched, not the place itself, so the number of active cells
      // in the grid stays the same and each lock keeps its position.
      child->Children().front()->SetActive(place >= places.first && place < places.second);
      ++place;
    }
  }

  std::pair<int, int> shown_{-1, -1};
};

class RoomGauge final : public Engine::Component {
 public:
  Engine::Ref<UIInventoryInstance> Grid;
  Engine::Ref<Engine::TextLabel> Count;
  Engine::Ref<Engine::Image> Fill;

 private:
  void OnLateFrame() override {
    const int used = static_cast<int>(Grid->InventoryItemList.size()), capacity = CapacityOf(*Grid);
    // The test for zero comes first: it prevents a division by zero below and leaves shown_
    // untouched. As shown_ starts with capacity 0, the first real capacity always gets through.
    // With 12 of 30 used, the label reads "12 / 30" and the bar is filled to 0.4.
    if (capacity == 0 || std::exchange(shown_, {used, capacity}) == std::pair(used, capacity)) return;
    Count->SetText(Engine::Format("{0} / {1}", used, capacity));
    Fill->SetFillAmount(static_cast<float>(used) / static_cast<float>(capacity));
  }

  std::pair<int, int> shown_{0, 0};
};

// Moves the existing vitals onto its own position instead of making a second set. The vitals keep
// their parent; just their position is set, in each late frame, so they follow the dock when it
// moves.
class VitalsHolder final : public Engine::Component {
  void OnLateFrame() override {
    // The search is repeated until it succeeds, as the vitals may not be there in the first frame.
    if (!vitals_) vitals_ = FindPlayerVitals();
    if (vitals_) vitals_->Object().Transform.SetPosition(Object().Transform.Position());
  }
  // Without this the vitals would stay where the dock was after the screen closes.
  void OnDisabled() override {
    if (vitals_) HudLook::PutInItsCorner(Piece(vitals_->Object()));
  }

  Engine::Ref<Vitals> vitals_;
};

void AddLockedPlaces(const Piece& list, UIInventoryInstance& grid, float cellSize, int count) {
  const Piece places = Piece(list.Content()).Grid(0, {cellSize, cellSize}).Named("LockedPlaces");
  // The grid was created inside the list's content and now becomes its sibling, so the content is
  // left to the slots alone.
  places.Object().SetParent(list.Content().Parent(), Engine::GameObject::Keep::LocalPlacement);
  places.Object().SetPlaceAmongChildren(0);
  // Cell size, padding and alignment must match those in AddSlots, or the locks would no longer
  // lie over their slots.
  places.Cover().Untouchable().Padded(Space::small).Aligned(Anchor::top).Object().Add<LockedPlaces>().Grid = grid;
  for (int place = 0; place < count; ++place) {
    const Piece lock = places.Area("Place").Area("Lock").Cover().On(Theme::CellSprite(Rarity::None)).Hidden();
    lock.Object().Add<Engine::CanvasGroup>().Alpha = 0.35f;
    lock.Icon(Symbol::Lock, Measure::largeSymbol).Toned(Tone::Faint).CentreOn(Anchor::centre);
  }
}

Engine::RectTransform& AddScrollZone(const Piece& frame, float edge) {
  constexpr float share = 0.14f;
  auto& zone = frame.Area("ScrollZone").Cover().Get<Engine::RectTransform>();
  // The zone is a strip of 14% of the frame's height: edge 0 gives 0 to 0.14, edge 1 gives 0.86 to
  // 1. It hangs on the frame and not on the content, so it stays put while the slots scroll.
  zone.SetAnchors({0, edge * (1 - share)}, {1, edge * (1 - share) + share});
  zone.SetOffsets({0, 0}, {0, 0});
  return zone;
}

}  // namespace

std::shared_ptr<Engine::Template> Prefab(std::string_view address) {
  return Engine::Catalogue::Find<Engine::Template>(address);
}

Piece AddSlots(const Piece& parent, UIInventoryInstance& grid, int columns, float cellSize, int leastPlaces) {
  const Piece list = parent.GridList(columns, {cellSize, cellSize}).Padded(Space::small).Aligned(Anchor::top);
  list.Get<Engine::GridLayout>().SetColumns(0);  // a wide screen has more
  const Piece frame(list.Object());
  // A caller that wants other slots has to set its prefab after this call, since this line
  // replaces an earlier one.
  grid.InventorySlotPrefab = Prefab("UI/InventorySlot");
  grid.content = list.Content();
  // The scroll view has to be set before the locked places are added, as they read it in each late
  // frame without a check.
  grid.ScrollView = frame;
  grid.BottomZone = AddScrollZone(frame, 0);
  grid.TopZone = AddScrollZone(frame, 1);
  if (leastPlaces > 0) AddLockedPlaces(list, grid, cellSize, leastPlaces);
  return list;
}

void AddRoomGauge(const Piece& parent, UIInventoryInstance& grid) {
  const Piece column = parent.Column("Room").Padded(Space::small, 0).Spaced(Space::small);
  const Piece words = column.Row();
  grid.title = words.Heading().Grow();
  auto& gauge = column.Object().Add<RoomGauge>();
  gauge.Grid = grid;
  gauge.Count = words.Label().Toned(Tone::Dim);
  gauge.Fill = column.Bar(Tone::Cool).Filled(0);
}

void AddCategoryTabs(const Piece& parent, UIInventoryInstance& grid) {
  struct Category {
    TabsType Type;
    const char* NameKey;
    const char* Picture;
  };
  constexpr Category categories[] = {{TabsType::Resource, "UI_Menu_Resources", "2d/Items/Wood"},
                                     {TabsType::Weapon, "UI_Menu_Weapons", "2d/Items/Revolver"},
                                     {TabsType::Gear, "UI_Menu_Gear", "2d/Items/PaddedCoatBlue"},
                                     {TabsType::Tools, "UI_Menu_Tools", "2d/Items/Pickaxe"},
                                     {TabsType::Consumable, "UI_Menu_Consumables", "2d/Items/HealthPack"},
                                     {TabsType::QuestItem, "UI_Menu_QuestItems", "2d/Items/Chest"}};
  const auto tabs = Theme::Tabs::Of<InventoryTabs>(parent);
  for (const Category& category : categories) {
    // The tab gets no name of its own, because picture and caption are stacked by hand below.
    const Piece tab = tabs.Tab(category.Type, {}).Height(Measure::roundButton).Grow();
    tab.Picture(category.Picture).Size(Measure::tab).Pin(Anchor::top, {0, Space::tight});
    const Piece name = tab.Note(category.NameKey).Aligned(Anchor::centre).Cover();
    // The caption keeps 2 from either side. Its box is 46 lower than the tab whatever Space::tight
    // is, since that value is added to both edges; this leaves the top to the picture.
    name.Get<Engine::RectTransform>().SetOffsets({2, Space::tight}, {-2, Space::tight - 46});
    tab.Get<MenuTabItem>().TabText = name;
  }
  // Tabs and grid refer to each other, so both links are set here.
  tabs.Get<InventoryTabs>().inventoryInstance = grid;
  grid.Tabs = tabs;
}

BackpackInventory& AddBackpack(const Piece& panel, float cellSize, int leastPlaces) {
  auto& backpack = panel.Object().Add<BackpackInventory>();
  AddCategoryTabs(panel, backpack);
  AddSlots(panel, backpack, 6, cellSize, leastPlaces);
  AddRoomGauge(panel, backpack);
  return backpack;
}

Piece Hint(const Piece& parent, std::string_view key) {
  return parent.Note(key).Aligned(Anchor::centre);
}

Piece VitalsDock(const Piece& parent) {
  const Piece dock = parent.Area("VitalsDock").Width(HudLook::vitalsWidth).Height(Measure::portrait);
  // The marker has no size, so its position is exactly the top left corner of the dock, which is
  // where the holder puts the vitals.
  dock.Area("Corner").Size(0).Pin(Anchor::topLeft).Object().Add<VitalsHolder>();
  return dock;
}

}  // namespace Game::ItemLook
