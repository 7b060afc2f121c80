/*
 * Tests the cells that show items and the slots that hold them, from the data put into them to the
 * touches they pass on. A witness takes the place of the slot controller and of the tutorial and
 * writes each call it notes as a short text. The subscribers in the tests write into the same
 * list, so one comparison covers the order across all of them. Cells are deliberately used again
 * for other items, because what an earlier item left visible would be wrong for the next.
 */
#include "game/ui/items/currency_list_item.h"
#include "game/ui/items/inventory_slot.h"
#include "widget_fixture.h"

using namespace Engine;
using namespace Game;

namespace {

// Stands for the controller of slots, and for the tutorial.
struct SlotWitness final : ISlotInput, ITutorialTarget {
  explicit SlotWitness(std::vector<std::string>& told) : Told(told) {}

  void CloseContextMenu() override {}
  // The test decides whether a drag is going on; the slots ask here before they let a finger
  // scroll.
  bool IsDragging() const override { return Drags; }
  void SelectInventorySlot(BaseSlot& slot) override { Note("select", slot); }
  void OnPointerDown(BaseSlot& slot, const PointerEvent&) override { Note("down", slot); }
  void OnPointerClick(BaseSlot& slot, const PointerEvent&) override { Note("click", slot); }
  void OnPointerUp(const PointerEvent&) override { Told.push_back("up"); }
  void OnPointerEnter(InventorySlot&, const PointerEvent&) override {}
  void OnPointerExit(InventorySlot&, const PointerEvent&) override {}
  void OnDrop(InventorySlot& slot, const PointerEvent&) override { Note("drop", slot); }
  void RegisterForTutorial(const std::string& id, UIClickCallbackType) override { Told.push_back("target " + id); }
  void RemoveFromPool(UIClickCallbackType) override { Told.push_back("no target"); }
  void Note(const char* what, const BaseSlot& slot) { Told.push_back(Format("{0} {1}", what, slot.Index)); }

  // A reference to the fixture's list and no copy, so the witness and the tests add to one
  // sequence.
  std::vector<std::string>& Told;
  bool Drags = false;
};

}  // namespace

class ItemCells : public WidgetFixture {
 protected:
  InventoryItem& cell = Make<InventoryItem>([](const Theme::Piece& column) { return Theme::ItemCell(column); });
};

TEST_F(ItemCells, OneCellShowsEachKindOfItemWithNothingLeftOfTheLast) {
  struct Case {
    const char* ID;
    int Quantity;
    TabsType Tab;
    std::string Count, Class;
    bool HasLevel, HasWear;
  };
  // The bow comes first, with class, level and wear, so the wood after it shows whether they are
  // hidden again. The axe must then bring back the wear alone.
  for (const Case& item : {Case{"Longbow_02", 1, TabsType::Weapon, "", "Bow", true, true},
                           {"Wood", 2, TabsType::Resource, "x2", "", false, false},
                           {"Axe_01", 1, TabsType::Tools, "", "", false, true},
                           {"HealthPack_01", 3, TabsType::Consumable, "x3", "", false, false},
                           {"SilentRadio", 1, TabsType::QuestItem, "", "", false, false}}) {
    // Names the item in a failure, as the checks below are the same for each round.
    SCOPED_TRACE(item.ID);
    cell.SetupUsableData(MakeItem(item.ID, item.Quantity));
    EXPECT_EQ(cell.TabType, item.Tab);
    EXPECT_EQ(cell.countLabel->Text(), item.Count);
    // Whether Count and Class are empty also decides whether their container and icon must be
    // visible.
    EXPECT_EQ(Shows(cell.QuantityContainer), !item.Count.empty());
    EXPECT_EQ(cell.WeaponType, item.Class);
    EXPECT_EQ(Shows(cell.ClassIcon), !item.Class.empty());
    EXPECT_EQ(Shows(cell.itemLevel), item.HasLevel);
    EXPECT_EQ(Shows(cell.durabilityBar), item.HasWear);
    EXPECT_EQ(cell.IconPath(), Record(item.ID)->Image().stringValue);
  }
}

TEST_F(ItemCells, GearOfARecordHasARandomClassUntilItIsOwned) {
  UsableItemData* gear = Record("HideCap_01");
  ASSERT_NE(gear, nullptr);
  // A bare record is no owned piece: its class is still open, and it is filed under resources and
  // not under gear.
  cell.SetupData(*gear);
  EXPECT_TRUE(Shows(cell.RandomClass));
  EXPECT_EQ(cell.TabType, TabsType::Resource);
  cell.SetupUsableData(MakeItem(gear->ID()));
  // Gear shows no quantity, so even a count of 2 must leave the container hidden.
  cell.SetQuantity(2);
  EXPECT_FALSE(Shows(cell.RandomClass) || Shows(cell.QuantityContainer));
  EXPECT_EQ(cell.TabType, TabsType::Gear);
}

TEST_F(ItemCells, ALockedOneFollowsOnlyWhetherItIsBroken) {
  cell.SetIsLocked(true);
  cell.SetIsEquipped(true);
  cell.SetIsBroken(true);
  // Unlocking before the checks shows what was kept under the lock: the equipped state was
  // ignored, the broken one was taken over.
  cell.SetIsLocked(false);
  EXPECT_FALSE(Shows(cell.EquipedContainer));
  EXPECT_TRUE(Shows(cell.breakIcon));
}

TEST_F(ItemCells, ASecondTapInTimeIsADoubleOneAndNoneCountsDuringWork) {
  cell.OnClick.Subscribe(cell, [&](InventoryItem&) { told.push_back("tap"); });
  cell.OnDoubleClick.Subscribe(cell, [&](InventoryItem&) { told.push_back("double"); });
  // Each number is the pause after a tap. The second tap follows at once and makes a double; the
  // third starts afresh after it; the fourth comes 30 frames later, too late for a double.
  for (const int pause : {0, 0, 30, 0}) Tap(MiddleOf(cell.Object())), Frames(pause);
  EXPECT_EQ(Told(), "tap, double, tap, tap");

  cell.WeaponInstance = std::dynamic_pointer_cast<WeaponInstance>(MakeItem("Billhook_01"));
  // The weapon is in work for 60 seconds, and in that time a tap on its cell tells nobody
  // anything.
  cell.WeaponInstance->SetTimer(TimerInstance(TimerType::Constructing, ServerClock::GetServerTime(), 60));
  cell.UpdateTimer();
  Tap(MiddleOf(cell.Object()));
  EXPECT_EQ(Told(), "");
  // The work ends exactly now. The cell notices this by itself in the next frame, without another
  // UpdateTimer.
  PassSeconds(60);
  Frames();
  EXPECT_FALSE(cell.IsCrafting() || Shows(cell.countdown));
}

class Slots : public WidgetFixture {
 protected:
  // Members are made before the body of the constructor runs, so the hub is given a witness that
  // is complete.
  Slots() { hub.InventoryItemManager = witness; }

  SlotWitness witness{told};
};

TEST_F(Slots, ACellIsSelectedOnlyWhileItShowsAndLeavesTheTutorialWhenItIsHidden) {
  auto& slot = Make<InventorySlot>([](const Theme::Piece& column) { return Theme::DragSlot(column); });
  // Slot and cell share the one witness, so the targets of both appear in the order of their
  // registration.
  slot.TutorialObjectComponent = slot.Item->TutorialObjectComponent = witness;
  slot.Item->ItemSelected.Subscribe(slot, [&](InventoryItem&) { told.push_back("selected"); });
  slot.Index = 3;
  // The index becomes part of the target's name, stash_slot3, so it has to be set before.
  slot.RegisterForTutorial(stash);
  // The cell isn't displayed yet, so this selection raises no event and makes no sound.
  slot.SetIsSelected(true);
  slot.SetItemIsDisplayed(true);
  slot.Item->SetupUsableData(MakeItem("Wood"));
  slot.SetIsSelected(true);
  // Selecting again what is selected already changes nothing: one event and one sound for both
  // calls.
  slot.SetIsSelected(true);
  // Must be set before the slot is emptied, for that is when the background takes this value.
  slot.EmptyAlpha = 0.15f;
  slot.SetItemIsDisplayed(false);
  EXPECT_EQ(Told(), "target stash_slot3, target RawMaterial, selected, no target");
  EXPECT_EQ(Heard("Play_ui_select_item"), 1);
  EXPECT_EQ(slot.MainBgCanvas->Alpha, 0.15f);
}

TEST_F(Slots, AFingerScrollsTheGridUnlessItDragsAnItem) {
  auto& view = Make<ScrollView>([](const Theme::Piece& column) {
    const Theme::Piece grid = column.GridList(1);
    // The slots are numbered from the top, so the texts of the witness tell which one was touched.
    for (int index = 0; index < 9; ++index) Theme::DragSlot(grid).Get<BaseSlot>().Index = index;
    return grid;
  });
  const auto middleOf = [&](size_t index) { return MiddleOf(*view.Content().Object().Children()[index]); };
  // The order matters: the slot is released and selected before the click is reported.
  Tap(middleOf(1));
  EXPECT_EQ(Told(), "down 1, up, select 1, click 1");

  Press(middleOf(2));
  // The drag begins after the press, so slot 2 has told of it already. On release the slot under
  // the finger, 0, gets the drop; there is no click, and the grid hasn't moved.
  witness.Drags = true;
  MoveTo(middleOf(1));
  MoveTo(middleOf(0));
  Release();
  EXPECT_EQ(Told(), "down 2, up, drop 0");
  EXPECT_EQ(view.Content().AnchoredPosition().y, 0);

  witness.Drags = false;
  // The same way of the finger as before, but without a dragged item it now moves the content by
  // more than 80.
  Press(middleOf(2));
  MoveTo(middleOf(1));
  MoveTo(middleOf(0));
  EXPECT_GT(view.Content().AnchoredPosition().y, 80);
}

TEST_F(Slots, ACostIsMetByAnEqualAmountAndItsTapsReachTheController) {
  auto& cost = Make<CurrencyListItem>([](const Theme::Piece& column) { return Theme::CostCell(column); });
  cost.SetCost(5);
  // The cost is 5: owning exactly 5 is enough, while 4 brings the warning background and the other
  // text colour.
  for (const int owned : {5, 4}) {
    cost.SetCurrent(owned);
    EXPECT_EQ(Shows(cost.CanAffordIcon), owned == 5);
    EXPECT_EQ(Shows(cost.notEnoughResourceBg), owned == 4);
    EXPECT_EQ(cost.costText->Color, owned == 5 ? cost.quantityTxt_RegularColor : cost.quantityTxt_NotEnoughColor);
  }
  cost.SetResourceData(Resource("IronOre"));
  EXPECT_EQ(cost.RarityOutline->Color, Rgb(0x74D060));
  // Back to the default, so the outline doesn't keep the colour of the resource before.
  cost.SetResourceData(Resource("Wood"));
  EXPECT_EQ(cost.RarityOutline->Color, cost.BorderDefaultColor);
  // The tap lands on the cell inside the cost, and the controller still hears of it. Unlike a slot
  // of the grid, it reports neither a release nor a selection.
  Tap(MiddleOf(cost.Item->Object()));
  EXPECT_EQ(Told(), "down 0, click 0");
}

TEST(CostArrows, FitTheirPlaceInTheRow) {
  // Each text is one row of costs: its length is the number of costs, and each digit is the arrow
  // image at that place. With four costs, "2003" means image 2 at index 0, none but 0 in the
  // middle, and 3 at the end.
  for (const std::string shapes : {"1", "00", "010", "2003", "20103", "000000"}) {
    std::string found;
    const int count = static_cast<int>(shapes.size());
    for (int index = 0; index < count; ++index) found += ToText(CurrencyListItemContainer::GetArrowImage(index, count));
    EXPECT_EQ(found, shapes);
  }
}
