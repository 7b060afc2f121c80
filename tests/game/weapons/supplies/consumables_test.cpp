/*
 * Takes consumables from the backpack through a whole use and checks the effect, the amount spent
 * and the state the user is left in. The fixture's player is given an item and equips it with
 * Ready, then UseToItsEnd starts the use and lets time run until the manager is idle again.
 * finishedUses_ counts the end events next to that, so a test can tell a completed use from one
 * that just stopped. Other tests cut in between start and end, with a hit, a death, a drop or a
 * vanished target. A few cover the traps, digging spots and interactables that these items work
 * on.
 */
#include "engine/sound/sound.h"
#include "game/effects/code_built_effects.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/levels/collectibles/shovel_items_component.h"
#include "game/levels/interaction/interact_icon_component.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/presentation/lighting_data.h"
#include "game/presentation/lighting_manager.h"
#include "game/presentation/sound/sound_data.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/stock/player_stock.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/consumables/torch_consumable.h"
#include "game/weapons/projectiles/mouvement_projectile_component.h"
#include "game/weapons/traps/beartrap_component.h"
#include "supply_fixture.h"

namespace Game {

// player_ has to be declared before manager_, which is bound to one of its components. The
// constructor's body runs after all members are initialised, so it can subscribe at once.
class Consumables : public SupplyFixture {
 protected:
  Consumables() {
    manager_.onEndConsume.Subscribe(manager_, [this] { ++finishedUses_; });
    RunFor(1);  // until he has got up
  }

  // Equips through the profile and not through the manager, then lets a few frames pass so that
  // the figure can follow. The default of 2 leaves one after a single use, which shows that
  // exactly one was spent.
  void Ready(const std::string& id, int quantity = 2) {
    EXPECT_TRUE(Profile().Equipment.EquipConsumable(Give(id, quantity)));
    RunFrames(3);
  }
  // Returns void because ASSERT needs it. A failed ASSERT leaves this helper but not the test that
  // called it.
  void UseToItsEnd() {
    ASSERT_TRUE(manager_.UseConsumable());
    ASSERT_TRUE(ComesTo([&] { return !manager_.IsUsing(); }));
  }
  bool IsWeaponShown() const { return player_.HeldWeapon()->Object().IsActive(); }
  // Lost health, so the tests can state an effect without knowing the character's maximum.
  static float Missing(const CharacterComponent& character) {
    return character.Health()->Max() - character.Health()->Current();
  }

  PlayerComponent& player_ = SpawnPlayer();
  CharacterConsumableManagerComponent& manager_ = *player_.ConsumableManager;
  int finishedUses_ = 0;
};

TEST_F(Consumables, AHealthPackHealsItsUserAndTheNextOneIsTakenAfterTheLast) {
  const auto torch = Give("Torch_01");
  Ready("HealthPack_01");
  // With nothing to heal, the use is refused and no pack is spent.
  EXPECT_FALSE(manager_.UseConsumable());

  Hurt(player_, 70);
  ASSERT_TRUE(manager_.UseConsumable());
  // While a use is running, the item cannot be exchanged for another.
  EXPECT_FALSE(manager_.EquipConsumable(torch));
  ASSERT_TRUE(ComesTo([&] { return !manager_.IsUsing(); }));
  // 70 lost less 20 still missing: a pack restores 50. The second one has just 20 to fill and
  // stops at the maximum.
  EXPECT_EQ(Missing(player_), 20);
  EXPECT_EQ(Profile().Outing.PlayerHealthPercent, player_.Health()->HealthRatio());
  EXPECT_EQ(Carried("HealthPack_01"), 1);

  UseToItsEnd();
  EXPECT_EQ(Missing(player_), 0);
  EXPECT_EQ(finishedUses_, 2);
  // When the last pack is gone, the manager moves on to the torch by itself; a newly found pack
  // then takes its place again.
  EXPECT_EQ(manager_.ConsumableItem(), torch);
  const auto found = Give("HealthPack_01");
  EXPECT_EQ(manager_.ConsumableItem(), found);
}

TEST_F(Consumables, WhoHasUsedUpAllHasTheNextThatHeFindsAtHand) {
  Ready("HealthPack_01", 1);
  Hurt(player_, 70);
  UseToItsEnd();
  EXPECT_FALSE(manager_.ConsumableItem());
  Give("HealthPack_01");
  // Works without another Ready, since the found pack was equipped by itself. He still lacks 20
  // after the first pack, so the use is not refused for full health.
  UseToItsEnd();
}

TEST_F(Consumables, AHealthPackGoesToTheFallenThenToWhomHasTheSmallestShareOfHisHealth) {
  CharacterComponent &near = SpawnCarrier({1, 0, 0}), &far = SpawnCarrier({2, 0, 0});
  Ready("HealthPack_01");
  const auto leave = [](const CharacterComponent& character, float share) {
    // Sets health to a share of the maximum instead of taking damage off, so that shares can be
    // compared whatever each one's maximum is.
    character.Health()->ApplyOwnEffect(GameplayEffects::ForceHealth(share * character.Health()->Max()));
  };
  const auto patient = [&] { return manager_.GetConsumableTarget(); };
  leave(near, 0.9f);
  leave(far, 0.5f);
  // The far one gets it with 50% against 90%: need counts before distance.
  EXPECT_EQ(patient(), AsTarget(far));
  leave(player_, 0.4f);
  // No target stands for the user himself, who is now lowest at 40%.
  EXPECT_EQ(patient(), nullptr) << "he needs it most himself";
  Hurt(near, 10'000);
  // A fallen friend comes first, even before the user's own 40%.
  EXPECT_EQ(patient(), AsTarget(near));
}

TEST_F(Consumables, AHealthPackHelpsAFriendInRangeAndRaisesAFallenOne) {
  CharacterComponent& ally = SpawnCarrier({2, 0, 0});
  Hurt(player_, 10);
  Hurt(ally, 10);
  Ready("HealthPack_01", 3);
  UseToItsEnd();
  // Both lack 10, and the friend is served first. Once he is full, the next pack goes to the user.
  EXPECT_EQ(Missing(ally), 0);
  EXPECT_EQ(Missing(player_), 10);
  RunFrames(3);
  UseToItsEnd();
  EXPECT_EQ(Missing(player_), 0) << "a friend who lacks nothing is not in the way";

  Hurt(ally, 10'000);
  RunFor(1);
  ASSERT_TRUE(manager_.UseConsumable());
  RunFor(3);
  // The ally stands at x = 2, so facing him means a forward vector close to +x. Three seconds in,
  // the turn is done but the ally is not yet raised.
  EXPECT_GT(player_.Object().Transform.Forward().x, 0.9f) << "he turns to his friend";
  EXPECT_TRUE(ally.IsDead());
  ASSERT_TRUE(ComesTo([&] { return !manager_.IsUsing(); }));
  EXPECT_FALSE(ally.IsDead());
  // He comes back with 50 health, or with his maximum if that is lower, and can move only some
  // time later.
  EXPECT_EQ(ally.Health()->Current(), std::min(50.f, ally.Health()->Max()));
  EXPECT_TRUE(ComesTo([&] { return ally.CanMove(); }));
}

// The backpack is not lost at the moment of death but somewhat later, and a revival before that
// prevents the loss.
TEST_F(Consumables, WhomAFriendHelpsUpInTimeKeepsHisBackpack) {
  CharacterComponent& ally = SpawnCarrier({2, 0, 0});
  ally.Backpack->TryAddItem("HealthPack_01", 1);
  ASSERT_TRUE(ally.ConsumableManager->EquipFirstAvailableConsumable());
  Give("Wood", 5);
  Hurt(player_, 10'000);
  RunFor(1);
  // The test hands the ally his target before the use, which then works on the fallen player.
  ally.SetCurrentConsumableTarget(ally.ConsumableManager->GetConsumableTarget());
  ASSERT_TRUE(ally.ConsumableManager->UseConsumable());
  ASSERT_TRUE(ComesTo([&] { return !player_.IsDead(); }));
  // Lets the moment pass at which the backpack would otherwise be gone; in the next test it is
  // empty after 4 seconds.
  RunFor(3);
  EXPECT_EQ(Carried("Wood"), 5);
}

// Here the loss has already happened when he is revived. All that was lost has to return to the
// same slot, with the same wear and equipped as before, while an older lost item stays where it
// is.
TEST_F(Consumables, WhomAFriendHelpsUpLateHasAllBackAsItWas) {
  const auto belt = Profile().Inventories.EquippedWeapons;
  for (const char* id : {"Billhook_01", "Revolver_02"}) belt->TryAdd(MakeItem(id));
  Profile().Equipment.EquipWeapon(belt->GetItemByID("Billhook_01"));
  Profile().Stock.TryAddToEquippedGears("HideCap_01", 1);
  // The cap is already on his head, so this second one goes into the backpack and two items with
  // the same ID have to be kept apart.
  for (const char* id : {"HideCap_01", "Axe_01", "Wood"}) Give(id, 1);
  Ready("Rope_01", 3);
  // A worse one, from an earlier death
  const auto worn = MakeItem("Billhook_01");
  // The qualified name calls the base version and passes by any override. The wear tells this
  // billhook from the one on the belt, so a mix-up shows in the lines below.
  worn->UsableItemInstance::Use();
  Profile().Inventories.lostInventory->TryAdd(worn);
  // One line per item with slot, quantity, durability and equipped state, so a changed slot or a
  // swapped twin shows as well as a missing item.
  const auto belongings = [&] {
    Lying all;
    const auto note = [&](const InventoryContents& inventory) {
      for (const auto& item : inventory.GetAllItems()) {
        all.push_back(Engine::Format("{0} {1}: {2}, {3}, {4}", item->Index(), item->ID(), item->Quantity(),
                                     item->Durability(), item->IsEquipped()));
      }
    };
    for (const auto& inventory : Profile().Inventories.Backpack) note(*inventory);
    note(*belt);
    note(*Profile().Inventories.EquippedGears);
    note(*Profile().Inventories.lostInventory);
    return all;
  };

  // The second round shows whether the first recovery left anything behind or doubled it.
  for (int death = 0; death < 2; ++death) {
    Hurt(player_, 10'000);
    // Noted after the deadly hit but before any time passes, while everything is still in place.
    const Lying before = belongings();
    RunFor(4);
    EXPECT_EQ(Carried("Wood"), 0);
    player_.Revive(/*reviveHealth=*/50);
    RunFor(1);
    EXPECT_EQ(belongings(), before);
    EXPECT_TRUE(player_.HeldWeapon()->WeaponInstance()->IsEquipped());
  }
}

TEST_F(Consumables, OnlyHisOwnDeathSilencesTheMusicUntilHeIsUpAgain) {
  auto& sun = Engine::Scenes::Active().Add("Sun").Add<LightingManager>();
  sun.lightingData = std::make_shared<LightingData>();
  sun.SetSoundData(std::make_shared<SoundData>());
  global_->Add<SoundManager>().UpdateSound(&sun);
  const auto isSilent = [] { return Engine::Sound::IsState("Game", "Death"); };

  // An ally's death must not switch the sound state.
  Hurt(SpawnCarrier({2, 0, 0}), 10'000);
  RunFor(1);
  EXPECT_FALSE(isSilent());
  Hurt(player_, 10'000);
  RunFor(1);
  EXPECT_TRUE(isSilent());
  player_.Revive(/*reviveHealth=*/50);
  RunFor(1);
  EXPECT_FALSE(isSilent());
}

TEST_F(Consumables, OnlyWhatIsStillCarriedCanBeUsed) {
  Hurt(player_, 90);
  Ready("HealthPack_01", 3);
  Profile().Stock.BackpackDrop(Give("JawTrap_01"));
  ASSERT_TRUE(manager_.UseConsumable());

  Profile().Stock.BackpackDrop(manager_.ConsumableItem());
  ASSERT_TRUE(ComesTo([&] { return !manager_.IsUsing(); }));
  // One of the 3 packs belongs to the running use, so dropping the stack puts 2 on the ground. The
  // trap dropped earlier is a different item and did not hinder the use.
  EXPECT_EQ(OnTheGround(), (Lying{"HealthPack_01 2", "JawTrap_01 1"}));
  EXPECT_FALSE(manager_.ConsumableItem());

  Ready("HealthPack_01");
  Profile().Stock.BackpackDestroy(manager_.ConsumableItem());
  // He lost 90 and a pack gives 50, so he still needs healing; the refusal comes from the
  // destroyed pack.
  EXPECT_FALSE(manager_.UseConsumable());
}

TEST_F(Consumables, DeathEndsAUseAndAHitDoesNot) {
  Ready("JawTrap_01");
  ASSERT_TRUE(manager_.UseConsumable());
  RunFor(0.3);
  Hurt(player_, 5);
  // The second trap is needed for the next part, so this use has to be over first.
  EXPECT_TRUE(ComesTo([&] { return !manager_.IsUsing(); }));

  ASSERT_TRUE(manager_.UseConsumable());
  RunFor(0.3);
  Hurt(player_, 10'000);
  RunFrames(2);
  EXPECT_FALSE(manager_.IsUsing());
}

TEST_F(Consumables, AFireFlaskHurtsWhereItLands) {
  Ready("FireFlask_01");
  // Refused as long as there is no enemy to throw at.
  EXPECT_FALSE(manager_.UseConsumable());
  CharacterComponent &enemy = SpawnDummy({6, 0, 0}), &bystander = SpawnDummy({8, 0, 0});
  ASSERT_TRUE(manager_.UseConsumable());
  RunFor(0.9);
  // After 0.9 seconds the flask has not landed yet, and the weapon stays hidden while the use
  // lasts.
  EXPECT_EQ(Missing(enemy), 0);
  EXPECT_FALSE(IsWeaponShown());

  ASSERT_TRUE(ComesTo([&] { return finishedUses_ == 1 && !manager_.IsUsing(); }));
  EXPECT_GE(Missing(enemy), 25);
  EXPECT_TRUE(IsWeaponShown());
  EXPECT_EQ(Carried("FireFlask_01"), 1);
  // Taken right after the use, so that a later rise can come only from the fire and not from the
  // blast.
  const float ofBlast = Missing(bystander);
  RunFor(1);
  EXPECT_GT(Missing(bystander), ofBlast) << "the fire burns on";
}

// The enemy vanishes 0.2 seconds into the use. It must still come to an end, leave no projectile
// behind and give the weapon back.
TEST_F(Consumables, AFireFlaskWhoseTargetIsGoneDoesNotHangInTheAir) {
  CharacterComponent& enemy = SpawnDummy({6, 0, 0});
  Ready("FireFlask_01");
  ASSERT_TRUE(manager_.UseConsumable());
  RunFor(0.2);
  Engine::Destroy(enemy.Object());
  ASSERT_TRUE(ComesTo([&] { return !manager_.IsUsing(); }));
  EXPECT_FALSE(Engine::Scenes::FindFirst<MouvementProjectileComponent>());
  EXPECT_TRUE(IsWeaponShown());
}

TEST_F(Consumables, ATrapHoldsOneEnemyForAWhile) {
  Ready("JawTrap_01");
  UseToItsEnd();
  const Engine::Ref<TimedTrapComponent> trap = Engine::Scenes::FindFirst<TimedTrapComponent>();
  ASSERT_TRUE(trap);
  // Set before anyone steps in, so that the wait below can be short.
  trap->TrapDuration = 2;
  CharacterComponent &first = SpawnDummy({8, 0, 0}), &second = SpawnDummy({8, 0, 4});
  // The trap does damage as well, up to 60 as seen below; this keeps him alive so that his release
  // can be observed.
  first.Health()->SetInvulnerable(true);
  player_.TeleportCharacter(trap->Object().Transform);
  RunFrames(3);
  // He set the trap himself, so it does not close on him. He then moves away before the enemies
  // arrive.
  EXPECT_FALSE(player_.isTrapped);

  player_.TeleportCharacter({-9, 0, 0});
  for (CharacterComponent* enemy : {&first, &second}) {
    enemy->TeleportCharacter(trap->Object().Transform);
    RunFrames(3);
  }
  EXPECT_TRUE(first.isTrapped);
  // The trap is already taken by the first, so the second stands on it unharmed.
  EXPECT_FALSE(second.isTrapped);
  RunFor(2);
  EXPECT_FALSE(first.isTrapped || trap->IsActive());
  EXPECT_EQ(Missing(second), 0);

  second.TeleportCharacter({8, 0, 4});
  Make("Consumables/JawTrap", second.Position());
  RunFrames(3);
  // A fresh trap closes on him, for 60 damage or for all he has if that is less.
  EXPECT_EQ(Missing(second), std::min(60.f, second.Health()->Max()));
}

TEST_F(Consumables, ALinkedTrapLetsGoWhenItsSetterIsHurt) {
  CharacterComponent& enemy = SpawnDummy({8, 0, 0});
  const auto snare = Engine::Template::Unlisted("Snare", [&](Engine::GameObject& root) {
    root.Add<Engine::SphereCollider>().SetTrigger(true);
    root.Add<BeartrapComponent>().targetedClasses = {TargetClass::Player};
    // The enemy is the one the trap is tied to, and the player is the one it catches. One point of
    // damage to the enemy is enough to open it, without a frame in between.
    root.Add<CharacterLinkedTrapComponent>().character = enemy;
  });
  Engine::Instantiate(*snare, player_.Position());
  RunFor(1);
  EXPECT_TRUE(player_.isTrapped);
  Hurt(enemy, 1);
  EXPECT_FALSE(player_.isTrapped);
}

// With no position to put the trap at, the use must still reach its end event, or he would stay
// busy.
TEST_F(Consumables, ATrapWithoutAPlaceStillEndsItsUse) {
  player_.TrapPositions.clear();
  Ready("JawTrap_01");
  UseToItsEnd();
  EXPECT_EQ(finishedUses_, 1);
}

TEST_F(Consumables, AShovelDigsASpotOnce) {
  auto& spot = *Make("Spots/BuriedLoot", {1.9f, 0, 0}).Get<ShovelItemsComponent>();
  spot.LootItems.emplace().AddItem(Data().GetItemByID("Hide"), 3);
  Ready("Shovel_01");
  UseToItsEnd();
  // The hides arrive some time after the use is over, so the test waits for them.
  EXPECT_TRUE(ComesTo([] { return Carried("Hide") == 3; }));
  EXPECT_TRUE(spot.Open->IsActive() && IsWeaponShown());
  // The spot is open now, so there is nothing left to dig and the shovel is refused.
  EXPECT_FALSE(manager_.UseConsumable());

  Hurt(player_, 5);
  EXPECT_TRUE(player_.DamageReceived);
}

TEST_F(Consumables, WhoTapsWhatHeHasNoToolForUsesNothingBesideIt) {
  auto& spot = *Make("Spots/BuriedLoot", {1.2f, 0, 0}).Get<ShovelItemsComponent>();
  // Nearer than the spot, 0.5 against 1.2, so turning to the closest interactable instead of the
  // tapped one would open it and be counted.
  auto& door = *Make("Props/CampFire", {0.5f, 0, 0}).Get<InteractableComponent>();
  int openings = 0;
  door.Interaction.Subscribe(door, [&](CharacterComponent&, auto) { ++openings; });
  RunFrames(5);
  for (const bool hasShovel : {false, true}) {
    if (hasShovel) Ready("Shovel_01");
    player_.TargetableManager_InteractionTriggered(spot.Object());
    RunFor(1);
    EXPECT_EQ(openings, 0);
  }
}

TEST_F(Consumables, WhatGrowsOutOfTheGroundIsOpenedAtOnce) {
  // Static because the template is static too and its lambdas capture nothing. It is set to zero
  // below, so a repeated run in the same process starts afresh.
  static int openings;
  static const Engine::Template buriedBox("Tests/BuriedBox", [](Engine::GameObject& root) {
    root.Add<HealthComponent>();
    auto& box = root.Add<InteractableComponent>();
    box.targetClasses = TargetClass::Lootable;
    box.Interaction.Subscribe(box, [](CharacterComponent&, auto) { ++openings; });
  });
  openings = 0;
  auto& spot = *Make("Spots/BuriedLoot", {1.5f, 0, 0}).Get<ShovelItemsComponent>();
  spot.shouldUseItemBurried = true;
  // The spot gets the box by its template name; once dug up, it is opened without a further tap,
  // and just once.
  spot.ItemBurried = {"Tests/BuriedBox"};
  Ready("Shovel_01");
  UseToItsEnd();
  RunFor(0.5);
  EXPECT_EQ(openings, 1);
}

TEST_F(Consumables, ATorchLightsAFireAndStaysThere) {
  Engine::GameObject& pit = Make("Spots/ColdFire", {1.5f, 0, 0});
  Ready("Torch_01");
  EXPECT_FALSE(pit.FindChild("Fire")->IsActive());
  UseToItsEnd();
  EXPECT_TRUE(pit.FindChild("Fire")->IsActive());
  const auto* torch = Engine::Scenes::FindFirst<TorchComponent>();
  ASSERT_TRUE(torch);
  // The torch stays in the scene with its master bone at the height of his feet, within a
  // hundredth.
  EXPECT_NEAR(torch->masterBone->Transform.Position().y, player_.Position().y, 0.01f);
  EXPECT_TRUE(IsWeaponShown());
  EXPECT_EQ(Carried("Torch_01"), 1);

  UseToItsEnd();
  // Unlike the shovel, the torch can be used again, but with the fire already burning none is
  // spent.
  EXPECT_EQ(Carried("Torch_01"), 1) << "nothing is left to light";
}

TEST_F(Consumables, ARopeOpensAClimbBothWays) {
  Make("Spots/RopeClimb", {0, 0, 2.5f});
  AddWall({19, 0, 19}, {1, 1, 1});
  RunFrames(5);
  player_.UseInteract(true);
  RunFor(3);
  EXPECT_LT(player_.Position().y, 1);
  // Searches inactive objects too, so the icon is found whether it is shown or not. Without the
  // rope he stays below and it signals that there is no access.
  EXPECT_TRUE(Engine::Scenes::FindFirst<InteractIconComponent>(Engine::GameObject::Which::All)->ShowsNoAccess());

  Ready("Rope_01");
  UseToItsEnd();
  ASSERT_TRUE(ComesTo([&] { return finishedUses_ == 1; }));
  // Using the rope also takes him up. The way down is a plain interaction and costs no second
  // rope, so one of two is left.
  EXPECT_GT(player_.Position().y, 2);
  EXPECT_TRUE(IsWeaponShown());

  player_.UseInteract(true);
  EXPECT_TRUE(ComesTo([&] { return player_.Position().y < 1; }));
  EXPECT_EQ(Carried("Rope_01"), 1);
}

TEST_F(Consumables, AnInteractableReachesAsFarAsItsRadiusAndItsSquare) {
  auto& door = *Make("Spots/ColdFire", player_.Position()).Get<InteractableComponent>();
  int interactions = 0;
  door.Interaction.Subscribe(door, [&](CharacterComponent&, auto) { ++interactions; });
  RunFrames(1);
  // A forced interaction works at 1.99 and fails at 2.01, so the limit lies at 2. Without force,
  // even a distance of 1 is not enough here.
  for (const auto& [distance, isForced, expected] : {std::tuple(1.99f, true, 1), {2.01f, true, 0}, {1.f, false, 0}}) {
    interactions = 0;
    door.Object().Transform.SetPosition(player_.Position() + Engine::right * distance);
    door.Interact(player_, isForced);
    EXPECT_EQ(interactions, expected) << distance;
  }
}

}  // namespace Game
