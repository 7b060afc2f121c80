/*
 * Follows single items through stacking, wear, repair, upgrade and cloning. Wear depends on the
 * target set before Use, so the tests point an item at a HitTarget first. Upgrades depend on the
 * device clock, which the tests set by hand: an item changes its record when the time is up,
 * without a further call.
 */
#include "game/items/usable_item_instance.h"

#include "game/effects/stats/item_gameplay_stats.h"
#include "item_fixture.h"
#include "log_lines.h"

namespace Game {
namespace {

class ItemStacks : public ItemFixture {};

TEST_F(ItemStacks, HoldNoMoreThanFitsAndGiveNoMoreThanIsThere) {
  const auto wood = Make("Wood", 15);
  // A stack holds 20, and 15 + 7 = 22 is refused as a whole. TryAddQuantity instead fills the five
  // free places and answers with the two left over.
  EXPECT_FALSE(wood->AddQuantity(7));
  EXPECT_EQ(wood->Quantity(), 15);
  EXPECT_EQ(wood->TryAddQuantity(7), 2);
  EXPECT_TRUE(wood->IsStackFull());
  EXPECT_FALSE(wood->RemoveQuantity(21));
  // Removing -17 takes 17 away, 20 - 17 = 3, and adding -3 makes 6.
  EXPECT_TRUE(wood->RemoveQuantity(-17)) << "the sign doesn't count";
  EXPECT_TRUE(wood->AddQuantity(-3));
  EXPECT_EQ(wood->Quantity(), 6);
  EXPECT_EQ(wood->RemainingStack(), 14);
}

TEST_F(ItemStacks, WearUntilTheyAreRepaired) {
  const auto bat = Make<UsableItemInstance>("Bat_01");
  HitTarget enemy(TargetClass::Enemy);
  bat->target = enemy;
  // The blow that breaks the bat still succeeds; the next one is refused.
  for (int hits = 0; hits < 16; ++hits) EXPECT_TRUE(bat->Use());
  EXPECT_TRUE(bat->IsBroken());
  EXPECT_EQ(bat->Quantity(), 1) << "it can be repaired";

  // Opened only now, so it holds nothing but the line of the refused use.
  LogLines log;
  EXPECT_FALSE(bat->Use());
  EXPECT_EQ(log.lines, std::vector<std::string>{"[WeaponInstance] Can NOT use Item:[] with no durability left."});
  EXPECT_TRUE(bat->CanBeRepair());
  EXPECT_TRUE(bat->Repair());
  EXPECT_EQ(bat->Durability(), 100);
  EXPECT_EQ(bat->LastItemOperationExecuted, ItemOperation::Repair);
  EXPECT_FALSE(bat->Repair()) << "it is as good as new";
}

TEST_F(ItemStacks, WearOnlyByWhatTheyAreMadeFor) {
  using enum TargetClass;
  struct Case {
    const char* item;
    TargetClass hit;
    bool isWorn;
  };
  // A quest objective doesn't change the answer for the bat, but a chest does, even together with
  // an enemy. Use succeeds in every case, so only the durability tells whether the hit counted.
  for (const Case& hit : {Case{"Bat_01", Enemy, true},
                          {"Bat_01", Enemy | QuestObjective, true},
                          {"Bat_01", Enemy | Chest, false},
                          {"Bat_01", Stone, false},
                          {"Axe", Stone, true},
                          {"Axe", Wood | QuestObjective, false},
                          {"Axe", Enemy, false}}) {
    const auto item = Make(hit.item);
    const int before = item->Durability();
    HitTarget target(hit.hit);
    item->target = target;
    EXPECT_TRUE(item->Use());
    EXPECT_EQ(item->Durability() < before, hit.isWorn) << hit.item << " on " << ToText(hit.hit);
  }

  const auto bat = Make("Bat_01");
  HitTarget corpse(TargetClass::Enemy);
  corpse.isDead = true;
  bat->target = corpse;
  bat->Use();
  bat->Use();
  // One blow costs 25 of 100. After it the dead target is dropped, so the second blow hits nothing
  // and costs nothing.
  EXPECT_EQ(bat->Durability(), 75) << "a dead one is forgotten after the blow";
}

TEST_F(ItemStacks, AreUsedUpWhenTheyCantBeRepaired) {
  const auto axe = Make("Axe");
  HitTarget tree(TargetClass::Wood);
  axe->target = tree;
  for (int blows = 0; blows < 10; ++blows) axe->Use();
  // Unlike the bat, a worn out axe loses its unit, and an item with quantity 0 can't be equipped.
  EXPECT_EQ(axe->Quantity(), 0);
  EXPECT_FALSE(axe->Equip());

  const auto bandages = Make("Bandage", 3);
  EXPECT_TRUE(bandages->Use());
  EXPECT_EQ(bandages->Quantity(), 2);
}

TEST_F(ItemStacks, CountAsTheOldLevelWhileTheyAreUpgraded) {
  const Engine::DateTime now = Engine::DateOf(2026, 1, 1);
  Engine::DeviceClock::Replace(now);
  const auto bat = Make("Bat_01");
  EXPECT_TRUE(bat->IsUpgradable());
  EXPECT_EQ(bat->NextData(), Record("Bat_02"));

  // While the timer runs, Data() stays with the old record and NextData() with the one to come.
  // Only the durability is raised at once.
  bat->Upgrade(*metaData_, TimerInstance(TimerType::Upgrading, now, 60));
  EXPECT_EQ(bat->Data(), Record("Bat_01"));
  EXPECT_EQ(bat->NextData(), Record("Bat_02"));
  EXPECT_TRUE(bat->IsBuilding(now));
  EXPECT_EQ(bat->Durability(), 200) << "the new level's";

  Engine::DeviceClock::Replace(now + std::chrono::minutes(1));
  EXPECT_EQ(bat->Data(), Record("Bat_02"));
  EXPECT_EQ(bat->NextData(), Record("Bat_03"));

  // Without a timer the upgrade happens at once. The first call reaches Bat_03, and the second
  // changes nothing.
  bat->Upgrade(*metaData_, std::nullopt);
  bat->Upgrade(*metaData_, std::nullopt);
  EXPECT_EQ(bat->ID(), "Bat_03") << "there is no fourth level";
  EXPECT_FALSE(bat->IsUpgradable());
}

TEST_F(ItemStacks, AreClonedInTheirConditionButNotInTheirPlaceInLife) {
  const auto bat = Make("Bat_01");
  bat->ItemInstanceID = "backend-7";
  bat->SetTimer(TimerInstance(TimerType::Repairing, {}, 60));
  EXPECT_TRUE(bat->Equip());
  bat->Break();
  // The id is made on the first call and stays the same from then on.
  const std::string id = bat->InstanceID();
  EXPECT_EQ(id.size(), 36u);
  EXPECT_EQ(bat->InstanceID(), id);

  // -1 keeps the quantity, and any wear goes along, here a durability of 0. The clone makes an id
  // of its own but shares ItemInstanceID, and it starts without a timer and not equipped.
  const auto clone = bat->Clone(-1);
  EXPECT_EQ(clone->Quantity(), 1);
  EXPECT_EQ(clone->Durability(), 0);
  EXPECT_EQ(clone->ItemInstanceID, "backend-7");
  EXPECT_FALSE(clone->IsEquipped());
  EXPECT_EQ(clone->Timer(), std::nullopt);
  EXPECT_NE(clone->InstanceID(), id);
  // 0 is taken as a quantity; it doesn't mean "keep" as -1 does.
  EXPECT_EQ(bat->Clone(0)->Quantity(), 0);
}

}  // namespace
}  // namespace Game
