/*
 * Writes items to JSON and reads them back, to see what survives the trip and what the reader
 * makes of incomplete or impossible data. The fixture's serializer has the game data as its
 * context, where items find their records while they are read. It also writes references, so an
 * object met twice comes back as one. Some tests compare whole round trips or the exact text,
 * others feed in handmade JSON, and the last saves items with and without the inventory that holds
 * them.
 */
#include "engine/json/serializer.h"
#include "engine/reflect/description.h"
#include "game/core/owned_things.h"
#include "game/items/blueprint_instance.h"
#include "game/items/inventories/inventory_base.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "item_fixture.h"
#include "log_lines.h"

namespace Game {
namespace {

class SavedItems : public ItemFixture {
 protected:
  SavedItems() { serializer_.SetContext(metaData_); }
  Engine::Serializer serializer_{{.writesReferences = true}};
};

TEST_F(SavedItems, ComeBackAsTheyWere) {
  Items items;
  for (const char* id : {"Bat_01", "Arrow", "Bow", "Axe", "Bandage", "Cap", "Wood", "Letter", "Box"}) {
    const auto item = Make(id, 4);
    item->SetPriority(3);
    // Called for its effect: an item makes its id when it is first asked, and would otherwise be
    // saved with an empty one.
    item->InstanceID();
    item->SetTimer(TimerInstance(TimerType::Repairing, Engine::DateOf(2026, 1, 1), 60));
    items.push_back(item);
  }
  items.push_back(nullptr);
  items.push_back(items.front());

  const Engine::Json saved = serializer_.Write(items);
  const auto read = serializer_.Read<Items>(saved);
  ASSERT_EQ(read.size(), items.size());
  EXPECT_EQ(read[9], nullptr) << "an empty slot stays one";
  EXPECT_EQ(read[10], read[0]) << "one object, not two";
  for (size_t i = 0; i < 9; ++i) {
    const UsableItemInstance &before = *items[i], &after = *read[i];
    EXPECT_EQ(typeid(after), typeid(before));
    EXPECT_EQ(after.Data(), before.Data());
  }
  // Compares whatever else is saved in one go, so a new saved member is covered without a line of
  // its own.
  EXPECT_EQ(serializer_.Write(read), saved);
  // Index 2 is the Bow.
  EXPECT_FALSE(std::dynamic_pointer_cast<AmmoWeaponInstance>(read[2])->CanReload()) << "its magazine is full";
}

TEST_F(SavedItems, AreWrittenUnderTheNamesThatOlderFilesHave) {
  const auto cap = Make("Cap");
  // The text is compared letter by letter, so a saved member that is renamed, added or moved fails
  // here. The instanceID is empty because nobody has asked the cap for it yet.
  EXPECT_EQ(Engine::PrintJson(serializer_.Write(Items{cap})),
            R"([{"$id":"1","$type":"Game.GearInstance, Game","instanceID":"","Priority":0,"IsEquipped":false,)"
            R"("Quantity":1,"Durability":1,"IsMovable":false,"IsNew":false,"Index":-1,)"
            R"("LastItemOperationExecuted":"None","ItemInstanceID":"","m_EffectIds":["Brave"],"instanceTags":"",)"
            R"("Variant":"Look.Red","ID":"Cap","Level":50,"UpgradeNeedClientConfirmation":false}])");
}

// The record may come back with the next update.
TEST_F(SavedItems, OutliveTheirRecord) {
  const Engine::Json saved = Engine::ParseJson(
      R"({"$type": "Game.WeaponInstance, Game", "ID": "Harpoon_02", "Level": 2, "Quantity": 1, "Durability": 7})");
  LogLines log;
  const auto harpoon = serializer_.Read<Item>(saved);
  // A missing record costs a line in the log, not the item. Everything that would come from the
  // record is then empty, null, false or 0.
  EXPECT_EQ(log.lines, std::vector<std::string>{"Skipping initialization of data for Harpoon_02"});
  EXPECT_EQ(harpoon->Name() + harpoon->Description(), "");
  EXPECT_EQ(harpoon->Category(), nullptr);
  EXPECT_FALSE(harpoon->IsEquippable() || harpoon->IsUpgradable() || harpoon->CanBeRepair());
  EXPECT_EQ(harpoon->MaximumDurability(), 0);

  // The second clone is made from a clone, so ID, level and durability must pass on without any
  // record. The durability of 7 isn't cut down to the maximum, which is 0 here.
  const auto moved = harpoon->Clone(-1)->Clone(-1);
  EXPECT_EQ(moved->ID(), "Harpoon_02");
  EXPECT_EQ(moved->Level(), 2);
  EXPECT_EQ(moved->Durability(), 7);
}

TEST_F(SavedItems, FindTheirRecordWhenItIsFirstAskedFor) {
  Engine::Serializer withoutData;
  const auto bat = withoutData.Read<Item>(
      Engine::ParseJson(R"({"$type": "Game.WeaponInstance, Game", "ID": "Bat_02", "Level": 2, "Quantity": 1})"));
  // This must come before Data(), which looks the record up when it is first called. Asking for
  // the stats doesn't start that search.
  EXPECT_EQ(bat->GetGameplayStats(), nullptr);
  EXPECT_EQ(bat->Data(), Record("Bat_02"));
  EXPECT_EQ(bat->MaximumDurability(), 200);
}

// What comes from other players can say anything.
TEST_F(SavedItems, StandRecordsOfAnotherKindAndImpossibleNumbers) {
  for (const char* type : {"Game.AmmoWeaponInstance", "Game.GearInstance", "Game.ConsumableInstance"}) {
    // The record of Wood fits none of these classes, and none of the three numbers can be true of
    // a real item.
    const Engine::Json forged{{"$type", type}, {"ID", "Wood"}, {"Quantity", -5}, {"Durability", -1}, {"Index", -9}};
    const auto item = serializer_.Read<Item>(forged);
    item->Use();
    // Clone(-1) keeps the quantity, so the 0 shows that -5 was corrected. An index of -1 means
    // that the item lies in no slot.
    EXPECT_EQ(item->Clone(-1)->Quantity(), 0) << type;
    EXPECT_EQ(item->Durability(), 0);
    EXPECT_EQ(item->Index(), -1);
  }
}

// A save begins with the inventory, another player's item with the item.
TEST_F(SavedItems, KnowWhereTheyLie) {
  const auto chest = std::make_shared<InventoryBase>(3, 3);
  const auto wood = Make("Wood", 4);
  chest->InsertItemAt(wood, 1);

  const auto read = serializer_.Read<std::shared_ptr<InventoryBase>>(serializer_.Write(chest));
  const Item stack = read->GetItemAt(1);
  EXPECT_EQ(stack->Inventory(), read);
  EXPECT_EQ(stack->Index(), 1);

  struct Snapshot {
    Items Weapons;
    std::shared_ptr<InventoryBase> Chest;
    static void Describe(Engine::ClassDescription<Snapshot>& about) {
      // Weapons comes first, so the item is met before the chest that holds it. The check above
      // had them the other way round, and both must end with the same links.
      about.Field<&Snapshot::Weapons>("Weapons").Field<&Snapshot::Chest>("Chest");
    }
  };
  // The serializer knows Snapshot by this description, so it has to exist before the write below.
  static const Engine::Described<Snapshot> snapshotClass("Test.Snapshot");
  const auto received = serializer_.Read<Snapshot>(serializer_.Write(Snapshot{{wood}, chest}));
  ASSERT_TRUE(received.Chest);
  EXPECT_EQ(received.Chest->GetItemAt(1), received.Weapons.front());
  EXPECT_EQ(received.Weapons.front()->Inventory(), received.Chest);

  chest->InsertItemAt(Make("Axe"), 0);
  // This list is saved without the chest, so the items come back belonging to nobody and another
  // inventory can take them. TryAddRange gives back what found no room.
  const auto alone = serializer_.Read<Items>(serializer_.Write(Items{wood, chest->GetItemAt(0)}));
  const auto backpack = std::make_shared<InventoryBase>(2, 2);
  EXPECT_TRUE(backpack->TryAddRange(alone).empty()) << "their own inventory stayed behind";
  EXPECT_EQ(backpack->GetItemAt(0)->Quantity(), 4);
  EXPECT_TRUE(backpack->HasItem("Axe"));
}

}  // namespace
}  // namespace Game
