/*
 * Checks what happens to the slots, the result and the events when items are moved within one
 * inventory by MoveTo or between two by Trade. Two tables list layouts before and after in the
 * notation of the fixture. The later tests follow both sides with InventoryLog, let a listener
 * throw, and move a weapon that is equipped.
 */
#include "inventory_fixture.h"
#include "log_lines.h"

namespace Game {
namespace {

class InventoryMoves : public InventoryFixture {};

TEST_F(InventoryMoves, WithinAnInventory) {
  struct Case {
    const char* before;
    // A slot of -1 leaves the choice of the slot to the inventory. A negative quantity pulls from
    // the target: -4 turns "Wood 8, Wood 15" into "Wood 12, Wood 11".
    int from, to, quantity;
    bool isDone;
    const char* after;
  };
  // Wood stacks up to 20, so of 8 only 5 fit onto 15, and 3 stay behind. Different items change
  // places whole, whatever the quantity. An Axe moves even by 0, but Wood doesn't.
  for (const Case& c : {
           Case{"Wood 8, Wood 15", 0, 1, 8, true, "Wood 3, Wood 20"},
           {"Wood 8, Wood 15", 0, 1, 2, true, "Wood 6, Wood 17"},
           {"Wood 8, Wood 15", 0, 1, -4, true, "Wood 12, Wood 11"},
           {"Wood 8, Wood 5", 0, 1, 99, true, "-, Wood 13"},
           {"Wood 20, Wood 20", 0, 1, 5, true, "Wood 20, Wood 20"},
           {"Wood 8, -", 0, 1, 3, true, "Wood 5, Wood 3"},
           {"Wood 8, -", 0, 1, 99, true, "-, Wood 8"},
           {"Wood 8, -", 1, 0, 3, true, "Wood 5, Wood 3"},
           {"Wood 8, -", 0, 1, 0, false, "Wood 8, -"},
           {"Wood 8, -", 0, 1, -3, false, "Wood 8, -"},
           {"Wood 8, -", 0, 2, 3, false, "Wood 8, -"},
           {"Wood 8, -", 0, -1, 3, true, "Wood 5, Wood 3"},
           {"Wood 8, Axe 1", 0, 1, 3, true, "Axe 1, Wood 8"},
           {"Cap 1, Axe 1", 0, 1, 1, true, "Axe 1, Cap 1"},
           {"Axe 1, -", 0, 1, 0, true, "-, Axe 1"},
           {"Axe 1", 0, 5, 1, false, "Axe 1"},
           {"Axe 1", 0, 0, 1, true, "Axe 1"},
           {"-, -", 0, 1, 1, false, "-, -"},
       }) {
    const auto inventory = With(c.before);
    EXPECT_EQ(inventory->MoveTo(c.from, c.to, c.quantity), c.isDone) << c.before << " by " << c.quantity;
    EXPECT_EQ(SlotsOf(*inventory), c.after) << c.before << " by " << c.quantity;
  }
}

TEST_F(InventoryMoves, BetweenTwo) {
  // The lowest int has no positive counterpart, so simply negating it would overflow. Trade has to
  // take it as "pull as much as fits": 8 and 15 become 20 and 3.
  constexpr int lowest = std::numeric_limits<int>::min();
  struct Case {
    const char *from, *to;
    int fromIndex, toIndex, quantity;
    bool isDone;
    const char *fromAfter, *toAfter;
  };
  // The result tells whether everything arrived, not whether anything moved. With two stacks of 19
  // and no free slot, 2 of 8 Wood go over and 6 stay, which counts as false. With one stack of 19
  // and a free slot, 1 fills the stack, 7 take the slot, and it is true.
  for (const Case& c : {
           Case{"Wood 8", "Wood 15", 0, 0, 8, true, "Wood 3", "Wood 20"},
           {"Wood 8", "Wood 15", 0, 0, lowest, true, "Wood 20", "Wood 3"},
           {"Wood 8", "-", 0, 0, 8, true, "-", "Wood 8"},
           {"Wood 8", "-", 0, 0, 99, true, "-", "Wood 8"},
           {"Wood 8", "-", 0, 0, -3, false, "Wood 8", "-"},
           {"Wood 8", "-", 0, 0, 0, false, "Wood 8", "-"},
           {"Wood 8", "Wood 19, Wood 19", 0, -1, 8, false, "Wood 6", "Wood 20, Wood 20"},
           {"Wood 8", "Wood 19, -", 0, -1, 8, true, "-", "Wood 20, Wood 7"},
           {"Wood 8", "Axe 1", 0, -1, 8, false, "Wood 8", "Axe 1"},
           {"Wood 8", "Wood 20", 0, 0, 8, true, "Wood 20", "Wood 8"},
           {"-", "Wood 8", 0, 0, lowest, true, "Wood 8", "-"},
           {"-", "Axe 1", 0, 0, 1, true, "Axe 1", "-"},
           {"Axe 1", "-, -", 0, 1, 1, true, "-", "-, Axe 1"},
           {"Axe 1", "-", 0, 0, 0, false, "Axe 1", "-"},
           {"Axe 1", "-", 0, 7, 1, false, "Axe 1", "-"},
           {"Axe 1", "Cap 1", 0, -1, 1, false, "Axe 1", "Cap 1"},
           {"Axe 1", "Wood 3", 0, 0, 1, true, "Wood 3", "Axe 1"},
           {"-", "-", 0, 0, 1, false, "-", "-"},
       }) {
    const auto from = With(c.from), to = With(c.to);
    const std::string name = Engine::Format("{0} to {1} by {2}", c.from, c.to, c.quantity);
    EXPECT_EQ(InventoryBase::Trade(from, c.fromIndex, to, c.toIndex, c.quantity), c.isDone) << name;
    EXPECT_EQ(SlotsOf(*from), c.fromAfter) << name;
    EXPECT_EQ(SlotsOf(*to), c.toAfter) << name;
  }
  EXPECT_FALSE(InventoryBase::Trade(nullptr, 0, With("-"), 0, 1));

  const auto from = With("Axe 1"), to = With("-, Cap 1");
  from->GetItemAt(0)->SetIsMovable(false);
  // Both directions are tried: the fixed Axe may neither leave for an empty slot nor be pushed out
  // by the Cap.
  EXPECT_FALSE(InventoryBase::Trade(from, 0, to, 0, 1) || InventoryBase::Trade(to, 1, from, 0, 1));
  EXPECT_EQ(SlotsOf(*from) + "; " + SlotsOf(*to), "Axe 1; -, Cap 1");
}

TEST_F(InventoryMoves, AreToldByBothSides) {
  const auto stash = With("Bat_01 1, Wood 5"), backpack = With("Axe 1, Wood 3, -");
  InventoryLog log;
  // Equipped before the log follows, so that this event isn't among the lines compared below.
  stash->EquipAt(0);
  log.Follow(*stash, "stash");
  log.Follow(*backpack, "backpack");
  // Both slots are taken, so the items are exchanged. Both sides tell what they lost before either
  // tells what it got, and the bat is unequipped first.
  InventoryBase::Trade(stash, 0, backpack, 0, 1);
  EXPECT_EQ(log.Take(),
            "stash unequipped Bat_01\nstash lost Bat_01\nbackpack lost Axe\nstash got Axe from another\n"
            "backpack got Bat_01 from another\n");
  // The whole stack melts into the Wood 3 of the backpack, so that side tells of a filling and not
  // of a new item.
  InventoryBase::Trade(stash, 1, backpack, 1, 5);
  EXPECT_EQ(log.Take(), "backpack filled Wood 5\nstash lost Wood\n");
  InventoryBase::Trade(backpack, 0, stash, 1, 1);
  EXPECT_EQ(log.Take(), "backpack lost Bat_01\nstash got Bat_01 from another\n");
}

// Whoever asked for the move would otherwise hear that it failed, and give the item a second time.
TEST_F(InventoryMoves, AreDoneWhateverAListenerThrows) {
  const auto stash = With("Axe 1"), backpack = With("-");
  InventoryLog log;
  // This event comes before the one of the backpack, so the exception strikes while there is still
  // something to tell. It ends up as a line in the log, and Trade goes on and returns true.
  stash->onItemDestroyed.Subscribe(log, [](const auto&) { throw std::runtime_error("No screen"); });
  log.Follow(*backpack, "backpack");
  LogLines errors;
  EXPECT_TRUE(InventoryBase::Trade(stash, 0, backpack, 0, 1));
  EXPECT_EQ(SlotsOf(*stash) + "; " + SlotsOf(*backpack), "-; Axe 1");
  EXPECT_EQ(log.Take(), "backpack got Axe from another\n");
  EXPECT_EQ(errors.lines, std::vector<std::string>{"Somebody who heard of an item failed: No screen"});
}

// Whoever holds a weapon goes on with it wherever it lies.
TEST_F(InventoryMoves, KeepWhatIsInUse) {
  const auto weapons = With("Bat_01 1, Bat_02 1, -");
  const auto bat = weapons->GetItemAt(0);
  weapons->Equip(bat);
  InventoryLog log;
  log.Follow(*weapons, "weapons");
  // The first move exchanges the two bats, the second goes to the free slot, so both ways of
  // moving are covered.
  EXPECT_TRUE(weapons->MoveTo(0, 1, 1) && weapons->MoveTo(1, 2, 1));
  EXPECT_EQ(SlotsOf(*weapons), "Bat_02 1, -, Bat_01 1");
  // Compares the handles and not the IDs: a copy of the bat in this slot would not do for whoever
  // holds the old one.
  EXPECT_EQ(weapons->GetItemAt(2), bat);
  EXPECT_TRUE(bat->IsEquipped());
  EXPECT_EQ(log.Take(), "");
}

}  // namespace
}  // namespace Game
