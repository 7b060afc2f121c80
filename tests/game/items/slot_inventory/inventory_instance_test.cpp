/*
 * Checks an inventory made of slots, each with a record or an item instance and a quantity.
 * Initialize sets the number of slots; currencies need none, as they lie in a purse beside them.
 * The tests lay out a start with Put or AddItem, then add, take, swap or save, and compare the
 * answers and the text that Content makes of the slots.
 */
#include "game/items/slot_inventory/inventory_instance.h"

#include "engine/json/serializer.h"
#include "game/data/cells/saved_forms.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/item_fixture.h"
#include "game/items/kinds/weapon_instance.h"
#include "log_lines.h"

namespace Game {
namespace {

class SlotInventories : public ItemFixture {
 protected:
  // What lies in the slots, as "Wood x 3, -, Bat_01 x 1".
  static std::string Content(const InventoryInstance& inventory) {
    std::string content;
    for (const auto& slot : inventory.Slots()) {
      if (!content.empty()) content += ", ";
      content += slot->Item() ? Engine::Format("{0} x {1}", slot->Item().ID(), slot->Quantity) : "-";
    }
    return content;
  }
  // Writes straight into the slot, without AddItem's search for a stack or a free slot, so a test
  // can begin from any layout.
  static void Put(InventoryInstance& inventory, int index, const SlotItem& item, int quantity) {
    inventory.Item(index)->SetItem(item);
    inventory.Item(index)->Quantity = quantity;
  }
};

TEST_F(SlotInventories, FillStacksBeforeEmptySlots) {
  struct Case {
    std::vector<int> wood;
    int added;
    int answer;
    const char* content;
  };
  // A stack holds 20, and the answer is the new total: 15 + 8 = 23, spread as 20 and 3. With no
  // Wood there yet, 30 go into one slot together. An answer of -1 doesn't prove that nothing
  // changed: in the last case one of the five units still fills the 19 up to 20.
  for (const Case& add : {Case{{15}, 8, 23, "Wood x 20, Wood x 3, -"},
                          {{20}, 1, -1, "Wood x 20, -, -"},
                          {{20, 19}, 1, 40, "Wood x 20, Wood x 20, -"},
                          {{}, 30, 30, "Wood x 30, -, -"},
                          {{20, 19, 20}, 5, -1, "Wood x 20, Wood x 20, Wood x 20"}}) {
    InventoryInstance inventory;
    inventory.Initialize(3);
    for (size_t i = 0; i < add.wood.size(); ++i) Put(inventory, static_cast<int>(i), Record("Wood"), add.wood[i]);
    EXPECT_EQ(inventory.AddItem(Record("Wood"), add.added), add.answer);
    EXPECT_EQ(Content(inventory), add.content);
  }

  InventoryInstance inventory;
  inventory.Initialize(2);
  // An instance takes one slot with its whole quantity. The second bat is another instance and
  // gets its own slot, but the answer counts both: 3 + 1 = 4.
  EXPECT_EQ(inventory.AddItem(Make("Bat_01"), 3), 3);
  EXPECT_EQ(inventory.AddItem(Make("Bat_01"), 1), 4) << "it doesn't stack";
  EXPECT_EQ(Content(inventory), "Bat_01 x 3, Bat_01 x 1");
  EXPECT_EQ(inventory.AddItem({}, 1), -1);
}

TEST_F(SlotInventories, GiveAllThatIsAskedForOrNothing) {
  InventoryInstance inventory;
  inventory.Initialize(2);
  Put(inventory, 0, Record("Wood"), 3);
  Put(inventory, 1, Make("Wood"), 5);
  // A record and an instance of Wood count together, 3 + 5 = 8. That is less than 9, so the slots
  // stay as they are.
  EXPECT_EQ(inventory.SubstractItem(Record("Wood"), 9), 0);
  EXPECT_EQ(Content(inventory), "Wood x 3, Wood x 5");
  // Slots are emptied from the front: three units come from the first and one from the second.
  EXPECT_EQ(inventory.SubstractItem(Record("Wood"), 4), 4);
  EXPECT_EQ(Content(inventory), "-, Wood x 4");

  const std::vector<std::pair<UsableItemData*, int>> goods{{Record("Wood"), 2}, {Record("Letter"), 1}};
  // Wood joins its stack in the second slot, 4 + 2 = 6, though the first is free. The Letter then
  // takes the first.
  inventory.AddItems(goods);
  EXPECT_EQ(Content(inventory), "Letter x 1, Wood x 6");
  inventory.SubstractItems(goods);
  EXPECT_EQ(Content(inventory), "-, Wood x 4");
}

TEST_F(SlotInventories, KeepCurrenciesInAPurse) {
  auto* gold = static_cast<ResourceData*>(Record("Gold"));
  InventoryInstance inventory;
  EXPECT_EQ(inventory.AddItem(gold, 50), 50);
  EXPECT_EQ(inventory.AddItem(Make("Gold"), 50), 50) << "what was added, not the total";
  EXPECT_EQ(inventory.GetQuantity("Gold"), 100);
  EXPECT_TRUE(inventory.HasEnoughItem(*gold, 100));
  // The answer is 0, as it is for slots that hold too little, but the purse is empty afterwards
  // instead of keeping its 100.
  EXPECT_EQ(inventory.SubstractItem(Make("Gold"), 120), 0);
  EXPECT_EQ(inventory.GetQuantity("Gold"), 0);
}

// Remembers what it was given.
struct Fighter : IWeaponHolder {
  // Keeps the last weapon it was handed. As long as it is null, no weapon has arrived.
  void UpdateWeapon(std::shared_ptr<WeaponInstance> newWeapon, bool) override { weapon = newWeapon; }
  std::shared_ptr<WeaponInstance> weapon;
};

TEST_F(SlotInventories, SwapWithoutLosingAnything) {
  InventoryInstance chest(InventoryType::chest), backpack(InventoryType::backpack);
  chest.Initialize(3);
  backpack.Initialize(2);
  Fighter fighter;
  backpack.OwningCharacter = fighter;
  const auto bat = Make("Bat_01"), otherBat = Make("Bat_01");
  Put(chest, 0, bat, 1);
  Put(chest, 1, Record("Wood"), 6);
  Put(backpack, 0, otherBat, 1);
  Put(backpack, 1, Record("Wood"), 10);

  // A slot can't be swapped with itself, and without a target slot the other inventory needs a
  // free one. Neither refusal may reach the fighter.
  EXPECT_FALSE(chest.Swap(chest.Item(0), nullptr, chest.Item(0)));
  EXPECT_FALSE(chest.Swap(chest.Item(0), &backpack, nullptr)) << "there is no empty slot";
  EXPECT_EQ(fighter.weapon, nullptr);

  // The instances themselves change places, and the backpack passes its new bat on to the
  // character that owns it.
  EXPECT_TRUE(chest.Swap(chest.Item(0), &backpack, backpack.Item(0)));
  EXPECT_EQ(backpack.Item(0)->ItemInstance(), bat);
  EXPECT_EQ(chest.Item(0)->ItemInstance(), otherBat) << "each bat has its own wear";
  EXPECT_EQ(fighter.weapon, bat);

  // The slot aimed at holds a bat, so the Wood joins the stack next to it: 10 + 6 = 16. The
  // chest's slot is left empty.
  EXPECT_TRUE(chest.Swap(chest.Item(1), &backpack, backpack.Item(0))) << "it goes where it fits";
  EXPECT_EQ(Content(chest), "Bat_01 x 1, -, -");
  EXPECT_EQ(Content(backpack), "Bat_01 x 1, Wood x 16");

  // The chest's content replaces that of the backpack instead of joining it: otherBat comes first,
  // and the 16 Wood are no longer there.
  chest.TransferTo(backpack);
  EXPECT_EQ(Content(backpack), "Bat_01 x 1, -");
  EXPECT_EQ(backpack.Item(0)->ItemInstance(), otherBat);
}

TEST_F(SlotInventories, FindWhatTheyHeldWhenTheyAreLoaded) {
  InventoryInstance inventory(InventoryType::transform);
  inventory.Initialize(3);
  inventory.SetCategory(Record("Wood")->Category());
  inventory.AddItem(Record("Wood"), 7);
  const auto bat = Make("Bat_01");
  // Asking for the id gives the bat one before it is saved, and by that id it is found after
  // loading.
  const std::string batID = bat->InstanceID();
  inventory.AddItem(bat, 1);
  inventory.AddItem(Record("Gold"), 5);

  metaData_->Resources.resourceDataDictionary.Add("Gold", static_cast<ResourceData*>(Record("Gold")));
  Engine::Serializer serializer({.writesReferences = true});
  serializer.SetContext(metaData_);
  serializer.Register(std::make_unique<ResourceDictionaryConverter>());
  Engine::Json saved = serializer.Write(inventory);
  // The third slot is empty and now names a record that doesn't exist. It has to read as empty but
  // keep the name, or the last comparison would fail.
  saved["slots"][2]["id"] = "Amber";
  // Not initialized, since the slots come from the saved text.
  InventoryInstance read;
  serializer.Fill(saved, read);
  EXPECT_EQ(Content(read), "Wood x 7, Bat_01 x 1, -");
  EXPECT_EQ(read.Item(0)->Item().get(), Record("Wood"));
  EXPECT_TRUE(read.FindItemInstance(batID));
  EXPECT_EQ(read.Category(), inventory.Category());
  EXPECT_EQ(read.GetQuantity("Gold"), 5);
  EXPECT_EQ(serializer.Write(read), saved) << "a record that the data lacks may come back";
}

}  // namespace
}  // namespace Game
