/*
 * Checks what sets the kinds of inventories apart: one that grows with its content, one that sorts
 * and uses up stacks, one that keeps the newest weapon in the hand, and one that gives each piece
 * of gear a fixed place. The tests fill them through the fixture, change them by TryAdd,
 * TryRemoveType or Trade, and compare the layouts. Refused moves are checked as closely as those
 * that work, since they must leave both sides as they were.
 */
#include "game/items/inventories/inventory.h"

#include "game/data/records/buildings/storage_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "inventory_fixture.h"

namespace Game {
namespace {

class KindsOfInventories : public InventoryFixture {
 protected:
  KindsOfInventories() {
    // Helmet and Hat compete for the same place. The Belt has a place of its own but isn't marked
    // as equippable, so it must be refused for that reason alone.
    Ship("Clothes", R"([
        {"ID": "Helmet", "Category": "Gear", "Level": 50, "ItemType": "Gear", "GearSlot": "Head", "IsEquippable": true},
        {"ID": "Hat", "Category": "Gear", "Level": 50, "ItemType": "Gear", "GearSlot": "Head", "IsEquippable": true},
        {"ID": "Vest", "Category": "Gear", "Level": 50, "ItemType": "Gear", "GearSlot": "Chest", "IsEquippable": true},
        {"ID": "Belt", "Category": "Gear", "Level": 50, "ItemType": "Gear", "GearSlot": "Waist"}])");
    Initialized().GetTable<GearData>("Clothes");
  }
};

TEST_F(KindsOfInventories, GrowBySlots) {
  const auto chest = std::make_shared<CategoryInventory>(metaData_->GetCategory("Tool"));
  EXPECT_EQ(chest->IDCategory(), "Tool");
  // Each Axe takes a slot, and all three capacities follow the number held, so after two axes each
  // of them is 2.
  for (int axes = 1; axes <= 3; ++axes) {
    EXPECT_TRUE(chest->TryAdd(ItemOf("Axe 1")).empty());
    EXPECT_EQ(chest->CurrentCapacity(), axes);
    for (const int capacity :
         {chest->MaximumCapacity(), chest->CurrentMaximumCapacity(), chest->DefaultMaximumCapacity()}) {
      EXPECT_EQ(capacity, axes);
    }
  }
  // IsFull is asked in each of its forms, even for nine axes at once, and nothing is added by
  // asking.
  const Items more(9, ItemOf("Axe 1"));
  EXPECT_FALSE(chest->IsFull(true) || chest->IsFull(false) || chest->IsFull(*more[0]) || chest->IsFull(more));
}

TEST_F(KindsOfInventories, UseUpSmallStacksFirst) {
  const auto chest = With<Inventory>("Wood 5, -, Wood 3, Wood 2, Bandage 1");
  EXPECT_TRUE(chest->HasEnoughItemOfType("Wood", 10));
  EXPECT_FALSE(chest->HasEnoughItemOfType(*Record("Wood"), 11));
  // The stack of 2 goes first and then 2 of the stack of 3, which leaves 1; the stack of 5 isn't
  // touched.
  EXPECT_TRUE(chest->TryRemoveType(*Record("Wood"), 4));
  EXPECT_EQ(SlotsOf(*chest), "Wood 5, -, Wood 1, -, Bandage 1");
  EXPECT_FALSE(chest->TryRemoveType(*Record("Axe"), 1));
  // Asking for more than there is takes all that is left, here 6, and still counts as done. Only a
  // kind that isn't there at all gives false, like the Axe above.
  EXPECT_TRUE(chest->TryRemoveType(*Record("Wood"), 99));
  EXPECT_EQ(SlotsOf(*chest), "-, -, -, -, Bandage 1");
}

TEST_F(KindsOfInventories, SortOutWhatTheyHold) {
  const auto chest = With<Inventory>("Axe 1, Bat_01 1, Bandage 2, Cap 1, Arrow 3, Wood 1");
  chest->EquipAt(1);
  EXPECT_EQ(ToText(chest->GetAllWeapons()), "Bat_01 1, Arrow 3");
  EXPECT_EQ(ToText(chest->GetEquippedWeapons()), "Bat_01 1");
  // Joining both lists in one text also proves that the second is empty, because only the bat is
  // equipped.
  EXPECT_EQ(ToText(chest->GetAllTools()) + ToText(chest->GetEquippedTools()), "Axe 1");
  EXPECT_EQ(ToText(chest->GetAllGears()) + ToText(chest->GetEquippedGears()), "Cap 1");
  EXPECT_EQ(ToText(chest->GetAllConsumables()) + ToText(chest->GetEquippedConsumables()), "Bandage 2");
  EXPECT_EQ(ToText(chest->GetItemsByRarity(Rarity::Common)), "Bat_01 1");
  EXPECT_EQ(chest->GetBestRarity(), Rarity::Common);
  EXPECT_EQ(Inventory().GetBestRarity(), Rarity::None);
}

TEST_F(KindsOfInventories, PutTheNewestWeaponIntoTheHand) {
  const auto weapons = With<EquippedWeaponInventory>("Bat_01 1, -, -", metaData_->GetCategory("Weapon"));
  InventoryLog log;
  log.Follow(*weapons, "weapons");
  // Bat_01 was already in the hand from being inserted, so it must be put away before Bat_02 is
  // equipped.
  EXPECT_TRUE(weapons->TryAdd(ItemOf("Bat_02 1")).empty());
  EXPECT_EQ(log.Take(), "weapons unequipped Bat_01\nweapons equipped Bat_02\n");
  EXPECT_EQ(ToText(weapons->GetAllEquippedItems()), "Bat_02 1");

  // An insertion never pushes out what lies in the slot: the refused item is handed back and the
  // layout stays.
  const auto refused = weapons->InsertItemAt(ItemOf("Bat_03 1"), 1);
  EXPECT_EQ(ToText(refused), "Bat_03 1");
  EXPECT_EQ(SlotsOf(*weapons), "Bat_01 1, Bat_02 1, -");

  const auto backpack = With("Bat_03 1");
  // Unlike an insertion, a trade may exchange. The bat that comes in takes over the hand from the
  // one that leaves.
  EXPECT_TRUE(InventoryBase::Trade(backpack, 0, weapons, 1, 1));
  EXPECT_EQ(SlotsOf(*weapons) + "; " + SlotsOf(*backpack), "Bat_01 1, Bat_03 1, -; Bat_02 1");
  EXPECT_EQ(ToText(weapons->GetAllEquippedItems()), "Bat_03 1");
}

TEST_F(KindsOfInventories, WearOnePieceOfGearInEachPlace) {
  const auto worn = With<EquippedGearInventory>("-, -, -", metaData_->GetCategory("Gear"));
  const auto backpack = With("Helmet 1, Vest 1, Hat 1, Belt 1, Bat_01 1, Wood 5");
  const auto wear = [&](int from, int to) { return InventoryBase::Trade(backpack, from, worn, to, 1); };
  EXPECT_FALSE(worn->IsFull(*backpack->GetItemAt(1)));
  // The Helmet is sent to slot 2 but lands in slot 0, and the Vest finds slot 1 by itself: the
  // place comes from the gear and not from the caller.
  EXPECT_TRUE(wear(0, 2) && wear(1, -1));
  EXPECT_EQ(SlotsOf(*worn), "Helmet 1, Vest 1, -") << "each knows its place";
  EXPECT_EQ(ToText(worn->GetEquippedGears()), "Helmet 1, Vest 1");
  EXPECT_EQ(ToText(worn->GetGear(metaData_->GetCategory("Chest"))), "Vest 1");
  // Full is a matter of the place, not of free slots: slot 2 is empty, yet the Hat has no room
  // while the Helmet is worn.
  EXPECT_TRUE(worn->IsFull(*Record("Hat")));
  EXPECT_FALSE(worn->IsFull(*Record("Belt")));

  // Nothing pushes out what is worn, but it can be exchanged.
  const std::string before = SlotsOf(*worn) + "; " + SlotsOf(*backpack);
  for (const int to : {-1, 0, 1, 2}) {
    for (const int from : {3, 4, 5}) EXPECT_FALSE(wear(from, to)) << from << " to " << to;
  }
  // The Hat gets in neither without a named slot nor in the place of the Vest, and worn pieces
  // can't be moved to other places.
  EXPECT_FALSE(wear(2, -1) || wear(2, 1) || worn->MoveTo(0, 1, 1) || worn->MoveTo(0, 2, 1));
  EXPECT_EQ(ToText(worn->TryAdd(ItemOf("Hat 1"))), "Hat 1");
  EXPECT_EQ(SlotsOf(*worn) + "; " + SlotsOf(*backpack), before);
  // Naming the slot of the Helmet makes it an exchange, and the Helmet goes to slot 2 of the
  // backpack, where the Hat was.
  EXPECT_TRUE(wear(2, 0));
  EXPECT_EQ(SlotsOf(*worn) + "; " + SlotsOf(*backpack), "Hat 1, Vest 1, -; -, -, Helmet 1, Belt 1, Bat_01 1, Wood 5");
}

}  // namespace
}  // namespace Game
