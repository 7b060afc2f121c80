/*
 * Checks which kind of item the factory makes for a record, how it fills a new one, and what it
 * logs when it makes nothing. The tests use the tables and the ready factory of ItemFixture. The
 * last one adds a second factory, because the fixture's own is ready from the start.
 */
#include "game/items/item_factory_manager.h"

#include "game/data/records/items/bundle_data.h"
#include "game/items/kinds/bundle_instance.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gacha_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/resource_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "item_fixture.h"
#include "log_lines.h"

namespace Game {
namespace {

class ItemFactory : public ItemFixture {
 protected:
  // Matches the exact type through typeid, so an item of a derived kind doesn't pass for its base
  // as it would with a dynamic cast.
  template <class Kind>
  bool IsA(UsableItemData* record) const {
    // Keeps the item alive while the bare pointer below is in use. The null check has to come
    // first, since typeid throws on a dereferenced null pointer.
    const auto made = factory_->CreateItemInstance(record);
    const UsableItemInstance* item = made.get();
    return item && typeid(*item) == typeid(Kind);
  }
};

TEST_F(ItemFactory, MakesTheKindThatSuitsTheCategory) {
  EXPECT_TRUE(IsA<WeaponInstance>(Record("Bat_01")));
  EXPECT_TRUE(IsA<AmmoInstance>(Record("Arrow")));
  EXPECT_TRUE(IsA<AmmoWeaponInstance>(Record("Bow"))) << "characters have weapons of all kinds too";
  EXPECT_TRUE(IsA<ToolInstance>(Record("Axe")));
  EXPECT_TRUE(IsA<ConsumableInstance>(Record("Bandage")));
  EXPECT_TRUE(IsA<GearInstance>(Record("Cap")));
  EXPECT_TRUE(IsA<ResourceInstance>(Record("Wood")));
  EXPECT_TRUE(IsA<ResourceInstance>(Record("Letter"))) << "what quests ask for is a resource";
  EXPECT_TRUE(IsA<GachaInstance>(Record("Box")));
  // No table of the fixture has a bundle, so the record is built by hand.
  BundleData bundle;
  bundle.SetID("Starter");
  bundle.SetCategory(metaData_->GetCategory("Bundle"));
  EXPECT_TRUE(IsA<BundleInstance>(&bundle));

  EXPECT_EQ(factory_->CreateItemInstance<GearInstance>(Record("Bat_01")), nullptr);
  EXPECT_TRUE(factory_->CreateItemInstance<WeaponInstance>(Record("Axe"))) << "a tool is a weapon";
}

TEST_F(ItemFactory, FillsStacksThatHoldMoreThanOne) {
  EXPECT_EQ(Make("Wood", 5)->Quantity(), 5);
  // Bat_01 names no MaximumStack, so the five asked for shrink to one, while Wood stacks up to 20.
  EXPECT_EQ(Make("Bat_01", 5)->Quantity(), 1);
  const auto item = factory_->CreateItemInstance(Record("Bat_01"), 1, std::nullopt, "backend-7");
  EXPECT_EQ(item->ItemInstanceID, "backend-7");
  EXPECT_EQ(item->Durability(), 80) << "the record says how worn a new one is";
}

TEST_F(ItemFactory, SaysWhyItMakesNothing) {
  LogLines log;
  EXPECT_EQ(factory_->CreateItemInstance(nullptr), nullptr);
  // News is a real record, but its category Message is missing from the category definitions.
  EXPECT_EQ(factory_->CreateItemInstance(Record("News")), nullptr);
  EXPECT_EQ(log.lines, (std::vector<std::string>{"[ItemFactoryManager] Try to create an item without UsableItemData",
                                                 "No Category found to create item with id:News category:Message"}));
}

TEST_F(ItemFactory, WaitsForTheData) {
  metaData_->IsInitialized = false;
  // Has to be added while the flag is down, or it would be ready at once.
  auto& early = metaData_->Object().Add<ItemFactoryManager>();
  LogLines log;
  EXPECT_EQ(early.CreateItemInstance(Record("Wood")), nullptr);
  EXPECT_EQ(log.lines, std::vector<std::string>{"[ItemFactoryManager] not initialized !"});

  metaData_->IsInitialized = true;
  // Raised after the flag is set, so that a listener which looks at the flag finds it true.
  metaData_->onReady.Raise();
  EXPECT_TRUE(early.CreateItemInstance(Record("Wood")));
}

}  // namespace
}  // namespace Game
