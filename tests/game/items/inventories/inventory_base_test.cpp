/*
 * Checks an inventory of numbered slots: adding and removing stacks, using and wearing items,
 * asking for room, searching and changing the number of slots. Inventories are written as text,
 * one entry per slot with a dash for a free one, and read back the same way after each step. A log
 * that follows the inventory's events shows what was reported and in which order. Within a test
 * the steps mostly build on each other, so the expected slots depend on all steps before.
 */
#include "game/items/inventories/inventory_base.h"

#include "game/data/tables/effect_tables.h"
#include "game/effects/events/gameplay_event_data.h"
#include "game/effects/events/gameplay_event_handler.h"
#include "game/effects/tags/gameplay_tags.h"
#include "inventory_fixture.h"
#include "log_lines.h"

namespace Game {
namespace {

class Inventories : public InventoryFixture {};

TEST_F(Inventories, FillStacksBeforeSlots) {
  struct Case {
    const char *before, *added, *after, *leftovers;
  };
  // A stack of Wood holds 20, so 45 become 20, 20 and 5. What finds no slot comes back split into
  // stacks as well: with one slot, 25 are left as 5 and 20. A begun stack is filled before a free
  // slot is taken, 18 + 4 giving 20 and 2. Axes do not stack, and a quantity of 0 takes no slot.
  for (const Case& c : {
           Case{"-, -, -", "Wood 45", "Wood 20, Wood 20, Wood 5", ""},
           {"-, -", "Wood 45", "Wood 20, Wood 20", "Wood 5"},
           {"-", "Wood 45", "Wood 20", "Wood 5, Wood 20"},
           {"Wood 18, -, -", "Wood 4", "Wood 20, Wood 2, -", ""},
           {"Wood 20, Bandage 1, Wood 3", "Wood 10", "Wood 20, Bandage 1, Wood 13", ""},
           {"Wood 15", "Wood 10", "Wood 20", "Wood 5"},
           {"-, -", "Wood 0", "-, -", ""},
           {"Axe 1, -", "Axe 1", "Axe 1, Axe 1", ""},
           {"Axe 1", "Axe 1", "Axe 1", "Axe 1"},
       }) {
    const auto inventory = With(c.before);
    const auto leftovers = inventory->TryAdd(ItemOf(c.added));
    EXPECT_EQ(SlotsOf(*inventory), c.after) << c.before << " with " << c.added;
    EXPECT_EQ(ToText(leftovers), c.leftovers) << c.before << " with " << c.added;
    // Leftovers must have no slot and no inventory, even if part of the same item was stored.
    for (const auto& item : leftovers) EXPECT_TRUE(item->Index() == -1 && !item->Inventory());
  }

  const auto separate = With("-, -, -");
  separate->IsStackable = false;
  const Items items{ItemOf("Wood 5"), ItemOf("Wood 7"), ItemOf("Cap 1"), ItemOf("Wood 9")};
  // Without stacking each item needs a slot of its own, so Wood 7 is not added to Wood 5 and the
  // fourth item finds no room.
  EXPECT_EQ(ToText(separate->TryAddRange(items)), "Wood 9");
  EXPECT_EQ(SlotsOf(*separate), "Wood 5, Wood 7, Cap 1");
  EXPECT_FALSE(separate->HasItem(items[0].get())) << "it stores copies";
}

TEST_F(Inventories, TakeFromTheStackThatIsMeantThenFromOthers) {
  const auto backpack = With("Wood 5, Axe 1, Wood 5, Wood 5");
  EXPECT_TRUE(backpack->TryRemoveItem(*backpack->GetItemAt(2), 2));
  EXPECT_EQ(SlotsOf(*backpack), "Wood 5, Axe 1, Wood 3, Wood 5");
  EXPECT_TRUE(backpack->TryRemoveItem(*backpack->GetItemAt(2)->Clone(-1), 1)) << "a copy does as well";
  EXPECT_EQ(SlotsOf(*backpack), "Wood 5, Axe 1, Wood 2, Wood 5");
  // A bare record points to no slot, so the search starts at the front: 5 from slot 0, which
  // becomes free, and 1 from slot 2.
  EXPECT_TRUE(backpack->TryRemoveItem(*Record("Wood"), 6));
  EXPECT_EQ(SlotsOf(*backpack), "-, Axe 1, Wood 1, Wood 5");

  // The stash has wood where the backpack has an axe.
  const auto stash = With("-, Wood 2");
  // -1 asks for the item's whole quantity, here 2, taken as 1 from slot 2 and 1 from slot 3. The
  // stash's wood has index 1, where the backpack keeps its axe, so the index alone must not
  // decide.
  EXPECT_TRUE(backpack->TryRemoveItem(*stash->GetItemAt(1), -1));
  EXPECT_EQ(SlotsOf(*backpack), "-, Axe 1, -, Wood 4");
  // Unlike removing, dropping and destroying do not look for similar items. An item of another
  // inventory is refused, and both inventories stay as they are.
  EXPECT_FALSE(backpack->DropItem(stash->GetItemAt(1)));
  EXPECT_FALSE(backpack->DestroyItem(stash->GetItemAt(1)));
  EXPECT_FALSE(backpack->TryRemoveItem(*Record("Cap"), 1));
  EXPECT_EQ(SlotsOf(*backpack), "-, Axe 1, -, Wood 4");
  EXPECT_EQ(SlotsOf(*stash), "-, Wood 2");
}

TEST_F(Inventories, TellWhatBecameOfTheItems) {
  const auto backpack = With("Bat_01 1, Wood 18, -, -");
  InventoryLog log;
  log.Follow(*backpack, "backpack");
  backpack->TryAdd(ItemOf("Wood 5"));
  // Of the 5 Wood, 2 complete the stack of 18 and are reported; the other 3 go to a new slot
  // without a report.
  EXPECT_EQ(log.Take(), "backpack filled Wood 2\n") << "the rest of a stack is no news";
  // The temporary inventory lives until the call is over, so the cap still belongs to another one
  // when it is added.
  backpack->TryAdd(With("Cap 1")->GetItemAt(0));
  EXPECT_EQ(log.Take(), "backpack got Cap from another\n");
  backpack->TryRemoveItem(*Record("Wood"), 21);
  // 21 Wood empty the stack of 20, reported as lost, and take 1 from the stack of 3, reported as
  // given.
  EXPECT_EQ(log.Take(), "backpack lost Wood\nbackpack gave Wood 1\n");

  // Equipping an item twice succeeds both times but is reported once.
  EXPECT_TRUE(backpack->EquipAt(0) && backpack->EquipAt(0));
  EXPECT_EQ(log.Take(), "backpack equipped Bat_01\n");
  EXPECT_TRUE(backpack->RepairAt(0));
  EXPECT_FALSE(backpack->RepairAt(0));
  EXPECT_EQ(log.Take(), "backpack repaired Bat_01\n");
  const auto bat = backpack->DropAt(0);
  // An equipped item is taken off before it is dropped, and it leaves without slot, owner or
  // equipped state.
  EXPECT_EQ(log.Take(), "backpack unequipped Bat_01\nbackpack dropped Bat_01\n");
  EXPECT_TRUE(bat->Index() == -1 && !bat->Inventory() && !bat->IsEquipped());

  EXPECT_EQ(SlotsOf(*backpack), "-, -, Wood 2, Cap 1");
  // Takes the items out and reports each, but keeps the four slots.
  backpack->Empty();
  EXPECT_EQ(log.Take(), "backpack lost Wood\nbackpack lost Cap\n");
  EXPECT_EQ(SlotsOf(*backpack), "-, -, -, -");

  LogLines errors;
  // Each call has to return false for the next to run, and the four logged lines show that all of
  // them did.
  EXPECT_FALSE(backpack->UseAt(0) || backpack->EquipAt(9) || backpack->UnequipAt(-1) || backpack->RepairAt(0));
  EXPECT_EQ(errors.lines, std::vector<std::string>(4, "[Inventory.Use] Can NOT find the item"));
  EXPECT_FALSE(backpack->DropAt(0) || backpack->DestroyAt(0));
}

TEST_F(Inventories, WearAndUseItemsUp) {
  struct Handler : Engine::Component, GameplayEffects::IGameplayEventHandler {
    std::string event;
    void OnGameplayEvent(Engine::GameObject*, const GameplayEventData& data) override { event = data.ID(); }
  };
  GameplayEffects::GameplayTags::RegisterTag("Event.Item.Status.Broken");
  Ship("GameplayEvents", R"([{"ID": "Event.Item.Status.Broken"}, {"ID": "Event.Item.Status.Broken.Tool.Axe"}])");
  Ship("Tools", R"([
      {"ID": "Pick", "Category": "Tool", "SubCategory": "Axe", "Level": 50, "ItemType": "Tool", "IsEquippable": true,
       "IsBreakable": true, "MaximumDurability": 10, "Durability": 10, "DurabilityLostByHit": 5}])");
  metaData_->Effects.gameplayEventData = Initialized().GetTable<GameplayEventData>("GameplayEvents");
  metaData_->Database.GetTable<WeaponData>("Tools");

  const auto backpack = With("Bandage 2, Pick 1");
  Handler& hero = Engine::Scenes::Active().Add("Hero").Add<Handler>();
  backpack->Owner = hero;
  InventoryLog log;
  log.Follow(*backpack, "backpack");
  // The copy's quantity of 1 is what gets used up, leaving 1 of the 2 bandages in the slot.
  EXPECT_TRUE(backpack->Use(backpack->GetItemAt(0)->Clone(1))) << "a copy stands for the stack";
  EXPECT_EQ(log.Take(), "backpack used Bandage\n");
  EXPECT_EQ(SlotsOf(*backpack), "Bandage 1, Pick 1");
  EXPECT_TRUE(backpack->UseAt(0));
  EXPECT_EQ(log.Take(), "backpack used Bandage\nbackpack lost Bandage\n");

  HitTarget stone(TargetClass::Stone);
  // This pointer keeps the pick alive after it has broken and left the inventory; it is used once
  // more at the end.
  const auto pick = backpack->GetItemAt(1);
  pick->target = stone;
  backpack->EquipAt(1);
  log.Take();
  EXPECT_TRUE(backpack->UseAt(1));
  EXPECT_EQ(log.Take(), "backpack used Pick\nbackpack wore Pick\n");
  HitTarget iron(TargetClass::Iron);
  pick->target = iron;
  EXPECT_TRUE(backpack->UseAt(1));
  // Breaking is reported first, then the pick is unequipped and lost, which frees its slot.
  EXPECT_EQ(log.Take(), "backpack used Pick\nbackpack broke Pick\nbackpack unequipped Pick\nbackpack lost Pick\n");
  // The more specific of the two shipped events arrives. Its id ends in the pick's category and
  // subcategory, Tool and Axe.
  EXPECT_EQ(hero.event, "Event.Item.Status.Broken.Tool.Axe");
  EXPECT_EQ(SlotsOf(*backpack), "-, -");

  LogLines errors;
  EXPECT_TRUE(backpack->Use(pick)) << "the answer says that there was an item";
  EXPECT_EQ(log.Take(), "backpack broke Pick\n");
}

TEST_F(Inventories, AreCarefulAboutTheRoomThatTheyHave) {
  struct Case {
    const char *slots, *items;
    bool isFull;
  };
  // True does not mean that adding would leave something over. Three free slots can hold 60 Wood,
  // yet 60 counts as full and 59 does not, and for two slots 20 is already too much. Room in a
  // begun stack is counted exactly: 15 takes 5 more, but not 6.
  for (const Case& c : {
           Case{"-, -", "Wood 19", false},
           {"-, -", "Wood 20", true},
           {"-, -, -", "Wood 20", false},
           {"-, -, -", "Wood 59", false},
           {"-, -, -", "Wood 60", true},
           {"Wood 15", "Wood 5", false},
           {"Wood 15", "Wood 6", true},
           {"-", "Axe 1", false},
           {"Wood 1", "Axe 1", true},
           {"-, -", "Axe 1, Axe 1", false},
           {"-, -", "Axe 1, Axe 1, Cap 1", true},
           {"-", "Wood 1, Bandage 1", true},
           {"Wood 19, -", "Wood 1, Bandage 1", false},
           {"-, -, -", "Wood 15, Wood 15", false},
       }) {
    const auto inventory = With(c.slots);
    const auto items = With(c.items)->GetAllItems();
    EXPECT_EQ(inventory->IsFull(items), c.isFull) << c.slots << " for " << c.items;
    // For a single item the other overload must give the same answer as the list.
    if (items.size() == 1) EXPECT_EQ(inventory->IsFull(*items[0]), c.isFull) << c.slots << " for " << c.items;
  }
  EXPECT_TRUE(With("Wood 20, Axe 1")->IsFull(true));
  // With true, room in a begun stack counts, so 19 Wood leave a place. With false only free slots
  // do. An inventory without slots is full.
  EXPECT_FALSE(With("Wood 19, Axe 1")->IsFull(true));
  EXPECT_TRUE(With("Wood 19, Axe 1")->IsFull(false));
  EXPECT_TRUE(std::make_shared<InventoryBase>()->IsFull(false));
}

TEST_F(Inventories, FindWhatTheyHold) {
  const auto chest = With("Axe 1, Wood 3, -, Bat_01 1, Wood 4, Letter 1, Cap 1");
  EXPECT_EQ(ToText(chest->GetAllItemFromCategory("Resource")), "Wood 3, Wood 4");
  EXPECT_EQ(ToText(chest->GetAllItemFromCategory(metaData_->GetCategory("Tool"))), "Axe 1");
  // Searches by category and subcategory answer in the order of the slots, whatever the order
  // asked for.
  EXPECT_EQ(ToText(chest->GetAllItemFromSubCategories({"Paper", "Club", "None"})), "Bat_01 1, Letter 1");
  EXPECT_EQ(chest->GetQuantityFromSubCategory("Raw"), 7);
  // By ids the order of the question counts instead. A repeated id gives the first matching stack
  // again, and an id that is not held is left out.
  EXPECT_EQ(ToText(chest->GetItemByIDs({"Wood", "Nail", "Wood", "Axe"})), "Wood 3, Wood 3, Axe 1");
  EXPECT_EQ(chest->GetItemByID(""), nullptr);
  const auto cap = chest->GetItemAt(6);
  EXPECT_EQ(chest->GetItemByIntanceID(cap->InstanceID()), cap);
  EXPECT_EQ(chest->GetItemByInstance(cap.get()), cap);
  EXPECT_EQ(chest->GetItemByInstance(nullptr), nullptr);
  EXPECT_TRUE(chest->HasItemBySubCategory("Hat"));
  EXPECT_FALSE(chest->HasItem("Hat"));

  const auto workshop = With("Bat_01 1, Wood 1, Bat_02 1, Bat_03 1");
  workshop->GetItemAt(0)->SetPriority(2);
  for (const int slot : {2, 3}) workshop->GetItemAt(slot)->SetPriority(5);
  // The highest priority comes first, and the two bats with 5 keep the order of their slots. Wood
  // does not belong in the list.
  EXPECT_EQ(ToText(workshop->GetAllDamagedOrUpgradable()), "Bat_02 1, Bat_03 1, Bat_01 1");
}

TEST_F(Inventories, GrowOnlyWithinTheirLimit) {
  const auto chest = std::make_shared<InventoryBase>(4, 2);
  // Starts with 2 slots and a limit of 4. 2 + 3 would pass the limit, and the request is refused
  // as a whole. Likewise, 4 - 3 would fall below the starting 2.
  EXPECT_FALSE(chest->ExtendCapacity(3));
  EXPECT_TRUE(chest->ExtendCapacity(2));
  EXPECT_EQ(chest->CurrentMaximumCapacity(), 4);
  EXPECT_FALSE(chest->ReduceCapacity(3));
  EXPECT_TRUE(chest->ReduceCapacity(2));

  // Each insertion makes a new slot, though slots 0 and 1 are free, and the third pushes the limit
  // from 4 to 5. CurrentCapacity then gives 3, the number of occupied slots.
  for (int slots = 3; slots <= 5; ++slots) EXPECT_TRUE(chest->InsertItemWithNewSlot(ItemOf("Axe 1")));
  EXPECT_EQ(chest->MaximumCapacity(), 5);
  EXPECT_EQ(chest->CurrentCapacity(), 3);
  EXPECT_EQ(chest->GetItemAt(4)->Index(), 4);
  const auto axe = chest->GetItemAt(4);
  // Unlike Empty, Clear removes the slots too, which is why the chest is empty and full at once.
  chest->Clear();
  EXPECT_TRUE(chest->IsEmpty() && chest->IsFull(false) && !axe->Inventory());
}

}  // namespace
}  // namespace Game
