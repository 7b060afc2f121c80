/*
 * Tests how loot leaves props, trees, enemies and containers, and what the encounter's counters
 * and LootedItems make of it. LevelLoot spawns a player and works in two ways: Strike hurts a
 * victim with the held weapon and OnTheGround reads the piles, or the player opens a container and
 * Trade moves its items. Frames are run between acting and reading, because loot, icons and chests
 * settle over frames. Things placed 1.5 to 2 away on the z axis are within the player's reach,
 * while those at 12 are out of it.
 */
#include "engine/navigation/navigation.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/inventories/inventory.h"
#include "game/levels/collectibles/breakable_component.h"
#include "game/levels/interaction/interact_icon_component.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "level_fixture.h"

namespace Game {
namespace {

// Holds a fixed list in place of a drawn one, so that amounts can be compared exactly. Given has
// to be filled before GenerateLoot runs; PutHolder does so before it lets a frame pass.
class GivenLoot : public LootComponent {
 public:
  LootList Given;
  void GenerateLoot() override { Hold({Given, {}}); }
};

class LevelLoot : public LevelFixture {
 protected:
  // Strike dereferences HeldWeapon right after this call, so the ten frames must suffice for the
  // item to get from the backpack into the hand.
  void Arm(const char* id) {
    Profile().Stock.TryAddItem(InventoryType::backpack, MakeItem(id));
    RunFrames(10);
  }

  // Far from the player, who would pick its loot up. It has 100 health.
  GivenLoot& PutHolder(std::vector<std::pair<const char*, int>> loot, bool lootOnDamage) {
    Engine::GameObject& object = Engine::Scenes::Active().Add("Holder");
    object.Transform.SetPosition({12, 0, 12});
    object.Add<HealthComponent>();
    object.Add<BreakableComponent>();
    auto& holder = object.Add<GivenLoot>();
    holder.LootOnDamage = lootOnDamage;
    for (const auto& [id, quantity] : loot) holder.Given.AddItem(Data().GetItemByID(id), quantity);
    RunFrames(1);
    return holder;
  }

  // Names the held weapon as the source of the damage, which a bare Hurt leaves out. A weapon that
  // a test has armed beforehand is kept; the billhook comes only into an empty hand.
  void Strike(const Engine::Component& victim, float amount) {
    if (!player_.HeldWeapon()) Arm("Billhook_01");
    Hurt(victim, amount, &player_.HeldWeapon()->Object());
    RunFrames(3);
  }

  PlayerComponent& player_ = SpawnPlayer();
};

TEST_F(LevelLoot, EachBlowGivesAShareAndTheLastTheRest) {
  // The share is not simply the fraction of health lost: 25 of 100 health frees 1 of 10 Wood, and
  // half the health frees nothing from 1 Wood and 2 Stone. A blow of 0 must free nothing either.
  const struct {
    std::vector<std::pair<const char*, int>> loot;
    float blow;
    Amounts afterOneBlow;
  } cases[] = {
      {{{"Wood", 10}}, 25, {{"Wood", 1}}},
      {{{"Wood", 2}, {"Stone", 10}}, 50, {{"Wood", 2}, {"Stone", 1}}},
      {{{"Wood", 3}, {"Stone", 9}}, 50, {{"Wood", 2}}},
      {{{"Wood", 1}, {"Stone", 2}}, 50, {}},
      {{{"Wood", 10}}, 0, {}},
  };
  for (const auto& [loot, blow, afterOneBlow] : cases) {
    GivenLoot& holder = PutHolder(loot, /*lootOnDamage=*/true);
    const int harvested = Counters().HarvestableLooted;
    Strike(holder, blow);
    EXPECT_EQ(OnTheGround(), afterOneBlow);
    // The first of these blows takes whatever health is left, even after a blow of 0, and must
    // free the rest. The second meets a holder that is already broken and may add neither loot nor
    // another harvest.
    Strike(holder, 100);
    Strike(holder, 100);
    EXPECT_EQ(OnTheGround(), Amounts(loot.begin(), loot.end()));
    EXPECT_EQ(Counters().HarvestableLooted, harvested + 1);
    // The next case sums all piles in the scene, so those of this one have to be gone at once.
    for (auto* pile : Engine::Scenes::FindAll<CollectibleComponent>()) Engine::DestroyNow(pile->Object());
  }
}

TEST_F(LevelLoot, ABrokenPropDropsAllAtItsPlaceButOnlyForAWeapon) {
  // No weapon is passed here, so the prop must keep its loot although the damage equals its whole
  // health.
  Hurt(PutHolder({{"Wood", 4}}, /*lootOnDamage=*/false), 100);
  RunFrames(3);
  EXPECT_EQ(OnTheGround(), Amounts{});

  Strike(PutHolder({{"Wood", 4}}, /*lootOnDamage=*/false), 100);
  EXPECT_EQ(OnTheGround(), (Amounts{{"Wood", 4}}));
  EXPECT_EQ(Engine::Scenes::FindFirst<CollectibleComponent>()->Object().Transform.Position(),
            Engine::Vector3(12, 1, 12));
}

TEST_F(LevelLoot, AnAxeFellsATreeIntoWoodAndItsPlaceIsFree) {
  Arm("Axe_01");
  auto& tree = *Put("Harvestables/Alder", {0, 0, 2}).Get<LootComponent>();
  RunFrames(2);
  const int wood = tree.LootItems()->Quantity(Data().GetItemByID("Wood"));
  ASSERT_GE(wood, 3);

  // The comma repeats the interaction at every check and returns only whether the tree is looted,
  // as one swing need not fell it.
  ASSERT_TRUE(ComesTo([&] { return player_.UseInteract(true), tree.IsLooted(); }));
  RunFor(1.5);
  // The player stands near enough to pick up some of the wood, so what lies on the ground and what
  // was already collected are added together.
  EXPECT_EQ(OnTheGround()["Wood"] + encounter_->LootedItems.ValueOr("Wood", 0), wood);
  EXPECT_TRUE(Counters().IsHarvestableGoalCompleted());
  // A path point within 0.3 of the trunk's place shows that the felled tree no longer blocks
  // navigation.
  EXPECT_TRUE(Engine::Navigation::NearestPoint({0, 0, 2}, 0.3f));
}

TEST_F(LevelLoot, DeadfallIsGatheredByHandOnce) {
  Engine::GameObject& deadfall = Put("Harvestables/Deadfall", {0, 0, 1.5f});
  RunFrames(3);
  const int wood = deadfall.Get<LootComponent>()->LootItems()->Quantity(Data().GetItemByID("Wood"));
  player_.UseInteract(true);
  // A second interaction, sent straight to the component, must neither double the wood nor count
  // as another harvest.
  deadfall.Get<InteractableComponent>()->Interact(player_, true);
  RunFor(1.5);
  EXPECT_EQ(OnTheGround()["Wood"] + encounter_->LootedItems.ValueOr("Wood", 0), wood);
  EXPECT_EQ(Counters().HarvestableLooted, 1);
  EXPECT_FALSE(deadfall.IsActive());
}

TEST_F(LevelLoot, AnEnemyScattersItsLootAndIsNoHarvest) {
  auto& enemy = Spawn("Enemies/Thornback", {12, 0, 12});
  auto& loot = *enemy.Object().Get<LootComponent>();
  loot.SetLoot("RockLoot");
  // Read before the blow, since this is the amount that the ground is compared with afterwards.
  const int stone = loot.LootItems()->Quantity(Data().GetItemByID("Stone"));
  Strike(enemy, 10'000);
  EXPECT_EQ(OnTheGround(), (Amounts{{"Stone", stone}}));
  EXPECT_GT(
      distance(Engine::Scenes::FindFirst<CollectibleComponent>()->Object().Transform.Position(), enemy.Position()), 2);
  EXPECT_EQ(Counters().TotalHarvestables, 0);
}

TEST_F(LevelLoot, TheOldKnotDropsItsLootBeforeItWhereItsCrownHidesNothing) {
  auto& boss = Spawn("Enemies/OldKnot", {12, 0, 8});
  Strike(boss, 100'000);
  const auto piles = Engine::Scenes::FindAll<CollectibleComponent>();
  EXPECT_GE(piles.size(), 2u);
  // Each pile has to lie more than 1.5 further along z than the boss, not merely somewhere around
  // it.
  for (const auto* pile : piles) EXPECT_GT(pile->Object().Transform.Position().z, boss.Position().z + 1.5f);
  EXPECT_TRUE(encounter_->Success);
}

TEST_F(LevelLoot, ALostBackpackGivesThingsBackAsTheyWereAndTheRestStaysThePlayers) {
  const auto worn = MakeItem("Longbow_01");
  worn->Weather();
  Profile().Inventories.LoseByFall({worn, MakeItem("Stone", 2)});
  auto& pack = *Put("Containers/LostBackpack", {0, 0, 1.5f}).Get<ChestComponent>();
  RunFrames(3);
  player_.UseInteract(true);
  ASSERT_TRUE(pack.IsChestOpened());
  // The arguments are source, slot, target, slot and amount; -1 names no slot in the target. Slot
  // 0 holds the bow because it came first in the list given to LoseByFall.
  ASSERT_TRUE(InventoryBase::Trade(pack.Inventory(), 0, Profile().Inventories.GetBackpackWeapons(), -1, 1));
  const auto back = Profile().Inventories.GetBackpackItemByID("Longbow_01");
  EXPECT_TRUE(back && back->Durability() == worn->Durability());
  // Taking the bow leaves the two Stone in the profile's own lostInventory, so they are not lost
  // with the placed pack.
  EXPECT_EQ(Profile().Inventories.lostInventory->GetQuantityByItemID("Stone"), 2);
  EXPECT_EQ(Profile().Inventories.lostInventory->CurrentCapacity(), 1);
  EXPECT_EQ(Counters().TotalContainers + encounter_->LootedItems.ValueOr("Longbow_01", 0), 0) << "it is no loot";
}

TEST_F(LevelLoot, AnEmptiedChestCallsNobody) {
  auto& chest = *Put("Containers/Crate", {0, 0, 1.5f}).Get<ChestComponent>();
  // A chest without an icon counts as not calling, just like one whose icon is switched off.
  const auto calls = [&] {
    const auto* icon = chest.Object().GetBelow<InteractIconComponent>(Engine::GameObject::Which::All);
    return icon && icon->IsActive();
  };
  EXPECT_TRUE(ComesTo(calls));
  player_.UseInteract(true);
  ASSERT_TRUE(chest.IsChestOpened());
  chest.CloseChest();
  RunFrames(3);
  EXPECT_TRUE(calls()) << "there is something left";
  chest.SimulateEmptyChest();
  RunFrames(3);
  EXPECT_FALSE(calls());
}

TEST_F(LevelLoot, AChestCountsOnceAndTakingBackADepositIsNoLoot) {
  auto& chest = *Put("Containers/Crate", {0, 0, 1.5f}).Get<ChestComponent>();
  RunFrames(3);
  EXPECT_FALSE(chest.IsEmpty()) << "it has found its loot by its identifier";
  // An ally is refused, and the refusal must not show in the counters checked below.
  EXPECT_FALSE(chest.InteractWithChest(SpawnDummy({9, 0, 9}, TargetClass::Ally), nullptr));
  player_.UseInteract(true);
  ASSERT_TRUE(chest.IsChestOpened());
  chest.CloseChest();
  const auto box = chest.Inventory();
  chest.SimulateEmptyChest();
  // These two Stone go in without the player, so they count as the chest's own content and become
  // loot once he takes them.
  box->TryAdd(MakeItem("Stone", 2));
  player_.UseInteract(true);
  // Opening the same chest twice raises ContainersOpenned to 2 but ContainerLooted only to 1.
  EXPECT_EQ(Counters().ContainerLooted, 1);
  EXPECT_EQ(encounter_->ContainersOpenned, 2u);

  Profile().Stock.TryAddItem(InventoryType::backpack, MakeItem("Stone", 5));
  const auto backpack = Profile().Inventories.GetBackpackResources();
  // The deposit of 5 goes to slot 3, apart from the chest's own 2 in slot 0. Taking back 3 and
  // then 2 from slot 3 adds nothing to LootedItems; the 2 from slot 0 do, although they join the
  // Stone already in the backpack.
  ASSERT_TRUE(InventoryBase::Trade(backpack, backpack->GetItemByID("Stone")->Index(), box, 3, 5));
  ASSERT_TRUE(InventoryBase::Trade(box, 3, backpack, -1, 3));
  EXPECT_EQ(encounter_->LootedItems.ValueOr("Stone", 0), 0);
  ASSERT_TRUE(InventoryBase::Trade(box, 3, backpack, -1, 2));
  ASSERT_TRUE(InventoryBase::Trade(box, 0, backpack, -1, 2));
  EXPECT_EQ(encounter_->LootedItems.ValueOr("Stone", 0), 2) << "also what joins a stack of the backpack";
}

TEST_F(LevelLoot, AStrongboxShinesByItsBestItemUntilItIsOpened) {
  auto& box = *Put("Containers/StrongboxCommon", {0, 0, 1.5f}).Get<RarityContainerComponent>();
  // The table has to be named before the frames in which the box draws its loot and takes its
  // rarity from the best item.
  box.SetLootTableName("StrongboxLootLegendary");
  RunFrames(3);
  ASSERT_EQ(box.Rarity(), box.Inventory()->GetBestRarity());
  // Effects are indexed from zero and rarities from one, so rarity 1 lights element 0. A rarity of
  // 0 would wrap round to a huge index.
  const auto place = static_cast<size_t>(box.Rarity()) - 1;
  for (size_t each = 0; each < box.RarityVFX.size(); ++each) EXPECT_EQ(box.RarityVFX[each]->IsActive(), each == place);
  EXPECT_FALSE(Counters().IsRarityLootGoalCompleted());

  player_.UseInteract(true);
  EXPECT_FALSE(box.RarityVFX[place]->IsActive());
  EXPECT_TRUE(box.RarityOpenedVFX[place]->IsActive());
  EXPECT_TRUE(Counters().IsRarityLootGoalCompleted());
  // A strongbox fulfils the rarity goal and stays out of the count of ordinary containers.
  EXPECT_EQ(Counters().TotalContainers, 0);
}

TEST_F(LevelLoot, WhatWasTakenOutAtTheOpenPlaceOfAnEventStaysTaken) {
  encounter_->EventID = "Fair";
  const auto put = [&]() -> ChestComponent& {
    auto& chest = *Put("Containers/StrongboxRare", {0, 0, 1.5f}).Get<ChestComponent>();
    RunFrames(3);
    return chest;
  };
  ChestComponent& chest = put();
  player_.UseInteract(true);
  chest.SimulateEmptyChest();
  // The next chest is a new object at the same spot, so if it is empty, that can only come from
  // what was remembered about the place.
  Engine::DestroyNow(chest.Object());

  encounter_->Complete(/*success=*/true, ServerClock::GetServerTime());
  encounter_->Initiate(ServerClock::GetServerTime(), {});
  EXPECT_TRUE(put().IsEmpty());
  EXPECT_EQ(Counters().StarsToEarn(), 0);

  BeginRun(/*level=*/1);  // with a friend, as his own was broken off
  encounter_->EventID = "Fair";
  EXPECT_TRUE(put().IsEmpty());
  // One second ahead of now makes the earlier emptying older than the refill, so the chest is
  // filled again.
  Profile().Places.EventChests.FillAnewSince("Fair", ServerClock::GetServerTime() + std::chrono::seconds(1));
  EXPECT_FALSE(put().IsEmpty()) << "it has come round again";
}

}  // namespace
}  // namespace Game
