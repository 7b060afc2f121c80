/*
 * Checks that inventories survive being written as JSON and read again, and that odd or hostile
 * documents are read into something usable. The first test writes a list of different kinds and
 * compares all that comes back with the originals. The others read handwritten documents with
 * unknown items, wrong positions, shared stacks and extreme numbers, and look at the resulting
 * slots.
 */
#include "engine/json/serializer.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/queues/building_queues.h"
#include "game/items/slot_inventory/inventory_instance.h"
#include "inventory_fixture.h"

namespace Game {
namespace {

class SavedInventories : public InventoryFixture {
 protected:
  using Saved = std::vector<std::shared_ptr<InventoryBase>>;

  SavedInventories() { serializer_.SetContext(metaData_); }
  Engine::Serializer serializer_{{.writesReferences = true}};
};

TEST_F(SavedInventories, ComeBackWithAllThatTheyHold) {
  const auto chest =
      With<Inventory>("Bat_01 1, Arrow 9, Bow 1, Axe 1, -, Bandage 2, Cap 1, Wood 20, Letter 1, Box 1, -, Wood 3");
  chest->Type = InventoryType::chest;
  chest->AutoResize = true;
  const auto queue = With<TransformQueue>("Axe 1, -", metaData_->GetCategory("Tool"));
  queue->IsStackable = false;
  queue->GetItemAt(0)->SetTimer(TimerInstance(TimerType::Transforming, Engine::DateOf(2026, 1, 1), 60));
  const auto weapons = With<EquippedWeaponInventory>("Bat_01 1, Bat_03 1, -", metaData_->GetCategory("Weapon"));
  const auto gear = With<EquippedGearInventory>("Cap 1, -, -", metaData_->GetCategory("Gear"));
  // The chest is listed twice, so that the writer has to use a reference and the reader has to
  // give one object for both.
  const Saved inventories{chest, queue, weapons, gear, chest};

  const Engine::Json document = serializer_.Write(inventories);
  const auto read = serializer_.Read<Saved>(document);
  // Writing again must give the same document, which also covers the fields that aren't compared
  // one by one below.
  EXPECT_EQ(serializer_.Write(read), document);
  ASSERT_EQ(read.size(), inventories.size());
  EXPECT_EQ(read[0], read[4]) << "one inventory, not two";
  for (size_t i = 0; i < read.size(); ++i) {
    const InventoryBase &before = *inventories[i], &after = *read[i];
    EXPECT_EQ(typeid(after), typeid(before));
    EXPECT_EQ(SlotsOf(after), SlotsOf(before));
    for (const auto& item : after.GetAllItems()) {
      // The slots compared above show only ID and quantity. The class of the item and its record
      // have to come back as well.
      const UsableItemInstance &now = *item, &then = *before.GetItemAt(item->Index());
      EXPECT_EQ(typeid(now), typeid(then));
      EXPECT_EQ(now.Data(), then.Data());
    }
  }
  EXPECT_EQ(dynamic_cast<CategoryInventory&>(*read[2]).Category(), metaData_->GetCategory("Weapon"));
  // Bat_03 was inserted last and was therefore in the hand when the inventory was written.
  EXPECT_EQ(ToText(read[2]->GetAllEquippedItems()), "Bat_03 1");
  // Of 99 Wood, 17 fit onto the stack of 3 and 40 into the two gaps, so the other 42 need slots
  // that don't exist yet.
  EXPECT_TRUE(read[0]->TryAdd(ItemOf("Wood 99")).empty()) << "it goes on growing";
}

// Older versions of the game don't know every item, and other players may send anything.
TEST_F(SavedInventories, PutItemsWhereTheyFindThem) {
  // The place in the list decides and not the Index: the Axe claims 700 but is the fourth entry
  // and so lies in slot 3.
  const auto read = serializer_.Read<std::shared_ptr<Inventory>>(Engine::ParseJson(R"({
      "CurrentMaximumCapacity": 4,
      "m_Items": [{"$type": "Game.JetpackInstance, Game", "ID": "Jetpack", "Quantity": 1, "Index": 0},
                  {"$type": "Game.ResourceInstance, Game", "ID": "Wood", "Quantity": 4, "Index": 1}, null,
                  {"$type": "Game.WeaponInstance, Game", "ID": "Axe", "Level": 50, "Quantity": 1, "Index": 700}]})"));
  EXPECT_EQ(SlotsOf(*read), "-, Wood 4, -, Axe 1") << "an unknown item leaves its slot empty";
  // Works only if the Axe was given its real slot on reading.
  EXPECT_TRUE(read->MoveTo(3, 2, 1));
  EXPECT_EQ(SlotsOf(*read), "-, Wood 4, Axe 1, -");

  // All three entries are the same object. It can have only one slot, and the last entry wins, so
  // 20 Wood don't become 60.
  const auto forged = serializer_.Read<std::shared_ptr<Inventory>>(Engine::ParseJson(R"({
      "CurrentMaximumCapacity": 3,
      "m_Items": [{"$id": "1", "$type": "Game.ResourceInstance, Game", "ID": "Wood", "Quantity": 20}, {"$ref": "1"},
                  {"$ref": "1"}]})"));
  EXPECT_EQ(SlotsOf(*forged), "-, -, Wood 20") << "a stack lies in one slot";

  // The first inventory refers to a stack that only the second one defines. The references keep
  // it, and the place of the definition stays empty.
  const auto early = serializer_.Read<std::vector<std::shared_ptr<Inventory>>>(Engine::ParseJson(R"([
      {"CurrentMaximumCapacity": 2, "m_Items": [{"$ref": "1"}, {"$ref": "1"}]},
      {"CurrentMaximumCapacity": 1,
       "m_Items": [{"$id": "1", "$type": "Game.ResourceInstance, Game", "ID": "Wood", "Quantity": 20}]}])"));
  EXPECT_EQ(SlotsOf(*early[0]) + "; " + SlotsOf(*early[1]), "-, Wood 20; -") << "also when it is named before it comes";
  EXPECT_EQ(early[0]->GetItemAt(1)->Inventory(), early[0]);
}

TEST_F(SavedInventories, BoundWhatOthersSend) {
  // Both ends of int are sent. The quantity is cut to 100 full stacks, and the negative capacity
  // leaves no room to extend.
  const auto read = serializer_.Read<std::shared_ptr<Inventory>>(Engine::ParseJson(R"({
      "MaximumCapacity": -2147483648, "CurrentMaximumCapacity": 1,
      "m_Items": [{"$type": "Game.ResourceInstance, Game", "ID": "Wood", "Quantity": 2147483647}]})"));
  EXPECT_EQ(read->GetItemAt(0)->Quantity(), 100 * read->GetItemAt(0)->MaximumStack());
  EXPECT_FALSE(read->ExtendCapacity(1));

  const auto older = serializer_.Read<std::shared_ptr<InventoryInstance>>(Engine::ParseJson(R"({"slots": [null]})"));
  EXPECT_TRUE(older->Item(0));
}

}  // namespace
}  // namespace Game
