#include <limits>

#include "game/data/player_facts.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/values/loot_list.h"
#include "game/items/kinds/resource_instance.h"
#include "table_fixture.h"

namespace Game {
namespace {

class Storage : public Engine::Component, public IPlayerFacts {
 public:
  int GetStorageCapacity(CategoryData*) const override { return 100; }
};

class ResourceListTest : public TableFixture {
 protected:
  void SetUp() override {
    Ship("ResourceData", R"([{"ID": "Wood"}, {"ID": "Stone"}])");
    const Table<ResourceData>& resources = *Initialized().GetTable<ResourceData>("ResourceData");
    wood_ = resources[0];
    stone_ = resources[1];
    purse_.onResourcesAdded.Subscribe(*metaData_, [this](ResourceData*, int quantity, int total) {
      news_ += Engine::Format("+{0}={1} ", quantity, total);
    });
    purse_.onResourcesRemoved.Subscribe(*metaData_, [this](ResourceData*, int quantity, int total) {
      news_ += Engine::Format("-{0}={1} ", quantity, total);
    });
  }
  std::string News() { return std::exchange(news_, ""); }

  ResourceData* wood_ = nullptr;
  ResourceData* stone_ = nullptr;
  CurrencyList purse_;

 private:
  std::string news_;
};

TEST_F(ResourceListTest, TellsOfEveryChange) {
  constexpr int most = std::numeric_limits<int>::max();
  EXPECT_FALSE(purse_.RemoveResource(wood_, 1)) << "there is no entry";
  EXPECT_EQ(News(), "");
  purse_.AddResource(wood_, 3);
  EXPECT_TRUE(purse_.RemoveResource(wood_, 10));
  EXPECT_TRUE(purse_.Contains(wood_)) << "the entry stays with 0";
  EXPECT_EQ(News(), "+3=3 -10=0 ");
  purse_.AddResource(wood_, most);
  purse_.AddResource(wood_, 1);
  EXPECT_EQ(News(), "+2147483647=2147483647 +1=2147483647 ");

  for (const int reported : {5, 8, 2, -4, 0}) purse_.SyncResource(stone_, reported);
  EXPECT_EQ(News(), "+5=5 +3=8 -6=2 -6=0 ") << "the last report is what it has";
}

TEST_F(ResourceListTest, CountsStacksOfThePlayer) {
  const auto stack = UsableItemInstance::Make<ResourceInstance>(*wood_, 1);
  purse_.AddResource(*stack, 5);
  purse_.RemoveResource(*stack);
  EXPECT_EQ(purse_.Quantity(wood_), 4);
  EXPECT_THROW(purse_.AddResource(ResourceInstance()), std::invalid_argument) << "its record is gone";
  EXPECT_EQ(purse_.size(), 1u);
}

TEST_F(ResourceListTest, APurseTakesWhatTheStorageHolds) {
  metaData_->Object().Add<Storage>();
  int added = 0;
  purse_.SetQuantity(wood_, 90);
  EXPECT_EQ(purse_.AddResource(wood_, 25, added), 15);
  EXPECT_EQ(added, 10);
  EXPECT_EQ(purse_.AddResource(wood_, 5, added), 5);
  EXPECT_EQ(added, 0);
  EXPECT_EQ(News(), "+10=100 ");
  purse_.SetQuantity(stone_, -50);
  EXPECT_EQ(purse_.AddResource(stone_, 120, added), 20) << "debts make no room";
}

TEST_F(ResourceListTest, ComparesAmountsInAnyOrder) {
  ResourceList one;
  one.SetQuantity(wood_, 1);
  one.SetQuantity(stone_, 2);
  ResourceList other;
  other.SetQuantity(stone_, 2);
  EXPECT_FALSE(one == other);
  other.SetQuantity(wood_, 1);
  EXPECT_TRUE(one == other);
  other.AddResources(other);
  EXPECT_EQ(other.Quantity(stone_), 4);
}

TEST_F(ResourceListTest, LootMayOweButNeverTurnsOver) {
  LootList loot;
  loot.AddItem(nullptr, 1);
  EXPECT_TRUE(loot.empty());
  loot.SubstractItem(wood_, 2);
  EXPECT_EQ(loot.Quantity(wood_), -2);
  loot.AddItem(stone_, std::numeric_limits<int>::max());
  loot.AddItems(loot);
  EXPECT_EQ(loot.Quantity(stone_), std::numeric_limits<int>::max());
  EXPECT_EQ(loot.Quantity(wood_), -4);
}

}  // namespace
}  // namespace Game
