/*
 * Puts items into backpacks, lets characters die, drop, step on piles or take over a snapshot, and
 * then checks where each item ended up. The tests share one pattern: spawn through the fixture,
 * change the backpack or the profile, let time pass with RunFor or RunFrames, and compare
 * OnTheGround() or Carried() with the expected amounts. What lies on the ground is compared as "id
 * quantity" text. Stack sizes come from MaximumStack(), so expectations follow the item tables.
 * The last test uses the same fixture for a crate that breaks.
 */
#include "game/core/events/entity_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/levels/collectibles/breakable_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/weapons/backpack/sync_backpack_data.h"
#include "supply_fixture.h"

namespace Game {

// Registers itself as soon as it is constructed, so the test adds the dispatcher to the global
// object before it makes one of these.
struct LootHeard : Event::IEntityEventHandler {
  LootHeard() { Event::EntityEventDispatcher::Register(*this); }
  void EntityEventHandler_OnLootItem(CharacterComponent*, std::string id, int quantity) override {
    // Uses the same "id quantity" form as OnTheGround(), so both can be compared with a Lying.
    items.push_back(id + " " + std::to_string(quantity));
  }
  std::vector<std::string> items;
};

using LevelBackpack = SupplyFixture;

TEST_F(LevelBackpack, AnAllyWhoDiesSpillsEachStackOnceAroundHim) {
  CharacterComponent& ally = SpawnCarrier({0, 0, 0});
  const int stack = MakeItem("Wood")->MaximumStack();
  // Three more than one stack holds, so the wood takes two slots and has to come out as two piles:
  // a full stack and a 3.
  EXPECT_TRUE(ally.Backpack->TryAddItem("Wood", stack + 3));
  EXPECT_TRUE(ally.Backpack->TryAddItem("Billhook_01", 2));
  EXPECT_TRUE(ally.Backpack->TryAddItem("Stone", 1));
  EXPECT_FALSE(ally.Backpack->TryAddItem("Moonlight", 1));
  // An item that is not movable stays with the dead ally, which the last check relies on.
  ally.Backpack->GetResourcesInventory()->GetItemByID("Stone")->SetIsMovable(false);

  Hurt(ally, 10'000);
  RunFor(4);
  Lying expected{"Billhook_01 1", "Billhook_01 1", "Wood 3", "Wood " + std::to_string(stack)};
  // The order is that of text, not of numbers: with a stack of 20, "Wood 20" would come before
  // "Wood 3". Sorting keeps the expectation right for whatever stack size the tables give.
  std::ranges::sort(expected);
  EXPECT_EQ(OnTheGround(), expected);
  for (const auto* each : Engine::Scenes::FindAll<CollectibleComponent>()) {
    // The ally stood at the origin, so the length of a position is its distance from him: between
    // 1.55 and 3.35.
    EXPECT_NEAR(glm::length(each->Object().Transform.Position()), 2.45f, 0.9f);
  }
  EXPECT_FALSE(ally.Backpack->HasItem("Wood"));
  EXPECT_TRUE(ally.Backpack->HasItem("Stone"));
}

// Unlike the ally above, the player leaves nothing on the ground. The axe is gone as well but is
// not reported, while the radio stays in the backpack.
TEST_F(LevelBackpack, ThePlayersDeathListsAllButToolsAndLeavesQuestItems) {
  PlayerComponent& player = SpawnPlayer();
  // The cap goes straight onto his free head slot, so the reported list has to cover worn gear as
  // well as carried items.
  for (const char* id : {"Wood", "Axe_01", "SilentRadio", "HideCap_01"}) Give(id);
  RunFrames(5);
  Lying lost;
  auto& backpack = dynamic_cast<PlayerBackpackComponent&>(*player.Backpack);
  backpack.onLostBackpackOnDeath.Subscribe(backpack, [&](const Items& items) {
    for (const auto& item : items) {
      // Weapons are skipped, so the expected list does not depend on which ones he was carrying.
      if (item->ItemType() != EItemType::Weapon) lost.push_back(item->ID());
    }
  });

  Hurt(player, 10'000);
  RunFor(4);
  EXPECT_EQ(lost, (Lying{"Wood", "HideCap_01"}));
  EXPECT_FALSE(backpack.HasItem("Axe_01"));
  EXPECT_TRUE(backpack.HasItem("SilentRadio"));
  EXPECT_TRUE(player.CharacterGearManagerComponent->Gears().empty());
  EXPECT_EQ(OnTheGround(), Lying{});
}

TEST_F(LevelBackpack, WhatThePlayerDropsComesBackButIsNoLoot) {
  PlayerComponent& player = SpawnPlayer();
  global_->Add<Event::EntityEventDispatcher>();
  LootHeard loot;
  Profile().Stock.BackpackDrop(Give("Wood", 7));
  RunFrames(4);
  // After four frames the pile still lies there, so a drop is not swallowed at once by the one who
  // made it.
  EXPECT_EQ(OnTheGround(), Lying{"Wood 7"});
  EXPECT_EQ(Carried("Wood"), 0);

  player.TeleportCharacter(Engine::Scenes::FindFirst<CollectibleComponent>()->Object().Transform);
  Make("Collectibles/Stone", player.Position() + Engine::Vector3(2, 0, 0))
      .Get<CollectibleComponent>()
      ->Fill("Stone", 2);
  RunFor(1.2);
  EXPECT_EQ(Carried("Wood"), 7);
  // Both piles were picked up, but what he had dropped himself raises no loot event.
  EXPECT_EQ(loot.items, Lying{"Stone 2"});
  EXPECT_FALSE(Engine::Scenes::FindFirst<CollectibleComponent>());
}

// With a stack of 20 he starts with 16 and the pile with 44. The first visit takes 4 and leaves
// 40; once the stones are gone, the second takes the rest and he has 60.
TEST_F(LevelBackpack, WhatDoesNotFitStaysOnTheGroundAndIsNotDoubled) {
  PlayerComponent& player = SpawnPlayer();
  const int stack = MakeItem("Wood")->MaximumStack();
  const auto resources = Profile().Inventories.GetBackpackResources();
  // This stack is 4 short, and the loop below fills up the other slots with stone, so there is
  // room for exactly 4 more.
  Give("Wood", stack - 4);
  while (!resources->IsFull(false)) resources->InsertItemAt(MakeItem("Stone"), -1);
  Make("Collectibles/Wood", {5, 0, 0}).Get<CollectibleComponent>()->Fill("Wood", 2 * stack + 4);
  const auto stepOnIt = [&] {
    // He goes away to 0 before he returns to 5, so each call of stepOnIt makes a new contact with
    // the pile.
    for (const float x : {0.f, 5.f}) {
      player.TeleportCharacter({x, 0, 0});
      RunFrames(4);
    }
  };

  stepOnIt();
  EXPECT_EQ(Carried("Wood"), stack);
  EXPECT_EQ(OnTheGround(), Lying{"Wood " + std::to_string(2 * stack)});
  resources->TryRemoveType(*MakeItem("Stone"), 1000);
  stepOnIt();
  EXPECT_EQ(Carried("Wood"), 3 * stack);
  EXPECT_EQ(OnTheGround(), Lying{});
}

TEST_F(LevelBackpack, EveryItemThatCanLieOnTheGroundShowsItsOwnModel) {
  for (UsableItemData* item : Data().Database.GetObjectsOfType<UsableItemData>()) {
    if (item->CollectiblePrefab().empty() || item->Level() > 1) continue;
    Engine::GameObject& lying = Make(item->CollectiblePrefab(), {0, 0, 0});
    lying.Get<CollectibleComponent>()->Fill(item->ID(), 1);
    RunFrames(1);
    // The mesh is named after the last part of the picture's path. Without a slash, rfind gives
    // npos, and npos + 1 wraps to 0, so the whole text is used.
    const std::string picture = item->Image();
    EXPECT_EQ(lying.FindChild("Float/Model")->Get<Engine::MeshRenderer>()->Mesh(),
              Engine::Catalogue::Find<Engine::Mesh>("Meshes/" + picture.substr(picture.rfind('/') + 1)))
        << item->ID();
    Engine::DestroyNow(lying);
  }
}

TEST_F(LevelBackpack, ASnapshotReplacesWhatACopyHeldAndKeepsWhatIsWorn) {
  PlayerComponent& player = SpawnPlayer();
  for (const char* id : {"Wood", "Axe_01", "HideCap_01", "PaddedHood_01"}) Give(id);
  Give("HealthPack_01", 3);
  const std::string text = SyncBackpackData::CreateFromBackpack(*player.Backpack).ToJsonText();

  CharacterBackpackComponent& copy = *SpawnCarrier({9, 0, 0}).Backpack;
  // Applied twice on purpose: if the second snapshot were added to the first, there would be 6
  // health packs and 4 gears instead of 3 and 2.
  for (int time = 0; time < 2; ++time) SyncBackpackData::FromJsonText(text).ApplyTo(copy);
  EXPECT_EQ(copy.GetQuantity("Consumable", "HealthPack_01"), 3);
  EXPECT_EQ(copy.GetQuantity("Tool", "Axe_01"), 1);
  EXPECT_FALSE(copy.HasItem("Wood"));
  EXPECT_EQ(copy.GetGearsInventory()->GetAllItems().size(), 2u);
  const auto worn = copy.GetGearsInventory()->GetEquippedGears();
  // Both gears are for the head. The cap was given first and took the slot, so the hood arrives as
  // carried but not worn.
  ASSERT_EQ(worn.size(), 1u);
  EXPECT_EQ(worn[0]->Image(), Profile().Inventories.EquippedGears->GetAllItems()[0]->Image());
}

TEST_F(LevelBackpack, ASnapshotMakesOnlyItems) {
  EXPECT_THROW(SyncBackpackData::FromJsonText("{"), Engine::JsonError);
  // Well-formed text with entries that are no items: a type that is an inventory, an object
  // without a type, and null. Reading and applying them must not throw, and none may end up in the
  // backpack.
  const auto read = SyncBackpackData::FromJsonText(R"({"Gears": [{"$type": "Game.CategoryInventory"}, {}, null]})");
  CharacterBackpackComponent& copy = *SpawnCarrier({0, 0, 0}).Backpack;
  read.ApplyTo(copy);
  EXPECT_TRUE(copy.GetGearsInventory()->IsEmpty());
}

TEST_F(LevelBackpack, ABreakableGivesWayWhenItsHealthRunsOut) {
  Engine::GameObject& crate = AddWall({5, 0, 5}, {1, 1, 1});
  crate.Add<HealthComponent>();
  auto& breakable = crate.Add<BreakableComponent>();
  breakable.maxHealth = 30;
  breakable.intactGo = crate.AddChild("Intact");
  breakable.baseGo = crate.AddChild("Base");
  RunFrames(1);

  // 29 of 30 leaves it whole; one more point brings health to exactly zero, which is enough to
  // break it. The collider goes off with the intact model, so the remains no longer block the way.
  Hurt(breakable, 29);
  EXPECT_FALSE(breakable.broken || breakable.baseGo->IsActive());
  Hurt(breakable, 1);
  EXPECT_TRUE(breakable.broken && breakable.baseGo->IsActive());
  EXPECT_FALSE(breakable.intactGo->IsActive() || crate.Get<Engine::Collider>()->IsEnabled());
}

}  // namespace Game
