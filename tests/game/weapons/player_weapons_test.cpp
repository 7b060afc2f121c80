/*
 * Plays a character through getting, switching, using and losing weapons and tools, and checks
 * what is in the hand and what is carried. Tests put items into the profile's equipped inventory
 * or the player's backpack; the weapon manager loads a template for them and puts the weapon into
 * the hand, which takes time, so tests pass some before they look. Enter() creates the player and
 * has to come before anything that reads the manager, while items equipped earlier are what the
 * player begins with.
 */
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/player/player_component.h"
#include "game/core/game_layers.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_levels.h"
#include "game/profile/stock/player_inventories.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/previews/preview_weapon_manager_component.h"
#include "game/weapons/visuals/visual_anchors_component.h"
#include "online_fixture.h"
#include "shooting_range.h"
#include "sound_calls.h"

namespace Game {

class PlayerWeapons : public ShootingRange {
 protected:
  // The inventory belongs to the profile and not to the player, so it is emptied before one is
  // spawned.
  PlayerWeapons() { Equipped().Empty(); }

  void Enter() { player_ = SpawnPlayer(); }
  static CategoryInventory& Equipped() { return *Profile().Inventories.GetPlayerEquippedInventoryWeapons(); }
  EntityWeaponManagerComponent& Manager() const { return *player_->WeaponManager; }
  std::string InHand() const { return player_->HeldWeapon() ? player_->HeldWeapon()->WeaponID() : ""; }
  Names Carried() const {
    Names ids;
    for (const auto& weapon : Manager().Weapons()) ids.push_back(weapon->WeaponID());
    return ids;
  }
  // Takes the way through the backpack, then gives the weapon's template time to load.
  void Find(const std::string& id) const {
    player_->Backpack->TryAddItem(MakeItem(id));
    Pass(0.1);
  }
  // Uses the item until one point of durability is left, so that the next real use breaks it.
  static void WearDown(UsableItemInstance& item, const EntityBaseComponent& on) {
    item.target = AsTarget(on);
    while (item.Durability() > 1) item.Use();
  }

  // Null until Enter() has run.
  Engine::Ref<PlayerComponent> player_;
};

TEST_F(PlayerWeapons, HeBeginsWithWhatIsEquippedAndLoadingAgainDoublesNothing) {
  Equipped().TryAdd(MakeItem("Revolver_01"));
  Equipped().TryAdd(MakeItem("Billhook_01"));
  Enter();
  const WeaponComponent* held = player_->HeldWeapon();
  EXPECT_EQ(InHand(), "Billhook_01");
  EXPECT_EQ(held->Object().Parent()->Name, "WeaponHand");

  Heard changes(Manager().UpdateListTriggered);
  // Two loads at the same time must neither add a weapon twice nor replace the one in the hand.
  Await(Engine::WhenAll({Manager().LoadWeapons(), Manager().LoadWeapons()}));
  EXPECT_EQ(Carried(), (Names{"Punch_01", "Revolver_01", "Billhook_01"}));
  EXPECT_EQ(player_->HeldWeapon(), held);
  // Forgets what loading has reported, so that only the drop is counted.
  changes.clear();
  Equipped().DropAt(0);
  // One event: the weapon in the hand stays, so no change is told along with the destruction.
  EXPECT_EQ(changes.Firsts(), std::vector{WeaponState::Destroyed});
}

TEST_F(PlayerWeapons, HeDoesNotBeginWithABrokenOneInHisHand) {
  for (const char* id : {"Revolver_01", "Billhook_01"}) Equipped().TryAdd(MakeItem(id));
  // Broken before the player exists. The billhook was equipped last and would otherwise be in the
  // hand, as the test before shows.
  Equipped().GetItemByID("Billhook_01")->Break();
  Enter();
  EXPECT_EQ(InHand(), "Revolver_01");
}

TEST_F(PlayerWeapons, HisFistsStopGrowingWhereTheirTableEnds) {
  Profile().Experience.AddXP(PlayerLevels::GetMaxLevelXP());
  Enter();
  // The highest level must still find an entry, the last one, instead of looking beyond the table.
  EXPECT_EQ(InHand(), "Punch_05");
  Find("Billhook_01");
  EXPECT_EQ(InHand(), "Billhook_01");
}

TEST_F(PlayerWeapons, WhatHeFindsGoesIntoHisHandOnceAndWhatHeLosesIsReplaced) {
  Enter();
  EXPECT_EQ(InHand(), "Punch_01");
  Find("Billhook_01");
  Find("Longbow_01");
  EXPECT_EQ(Carried(), (Names{"Punch_01", "Billhook_01", "Longbow_01"}));
  EXPECT_EQ(InHand(), "Longbow_01");
  EXPECT_EQ(player_->Object().GetAllBelow<WeaponComponent>().size(), 1u) << "only one is shown";

  Equipped().DropItem(player_->HeldWeapon()->WeaponInstance());
  // The weapon found before the lost one takes its place, not the bare fists.
  EXPECT_EQ(InHand(), "Billhook_01");
  Equipped().TryAdd(MakeItem("Shotgun_01"));
  // No time passes between adding and dropping, so the template arrives for an item that has gone.
  // It must not turn into a carried weapon.
  Equipped().DropItem(Equipped().GetItemByID("Shotgun_01"));  // before its template has come
  Pass(0.1);
  EXPECT_EQ(Carried(), (Names{"Punch_01", "Billhook_01"}));
}

TEST_F(PlayerWeapons, WhatHeTakesInTheMiddleOfABlowIsInHisHandAtItsEnd) {
  Enter();
  Find("Revolver_01");
  Find("Billhook_01");
  ASSERT_TRUE(Attack(*player_, PutPost(TargetClass::Enemy, {0, 0, 1})));
  Pass(frame);
  Heard changes(Manager().UpdateListTriggered);
  // Asks for the fists and then for the revolver while the blow is still running. Both requests
  // wait, and the later one replaces the earlier.
  for (const int index : {0, 1})
    Manager().SwitchWeapon(Manager().GetAvailableWeaponAt(index), WeaponSlot::Primary, true);
  EXPECT_EQ(InHand(), "Billhook_01");
  EXPECT_FALSE(player_->CanShoot()) << "he could strike on for ever";
  Pass(2);
  EXPECT_EQ(InHand(), "Revolver_01");
  // Only one change is told, so the fists were never in the hand in between.
  EXPECT_EQ(changes.Firsts(), std::vector{WeaponState::Changed});
}

TEST_F(PlayerWeapons, AWeaponThatBreaksGivesWayToBareHands) {
  Enter();
  Find("Billhook_01");
  auto& enemy = PutPost(TargetClass::Enemy, {0, 0, 1});
  WeaponComponent* billhook = player_->HeldWeapon();
  // One point is left, so the blow below both lands and breaks the billhook.
  WearDown(*billhook->WeaponInstance(), enemy);
  ASSERT_TRUE(Attack(*player_, enemy));
  Pass(1.5);
  EXPECT_GT(Lost(enemy), 0);
  EXPECT_EQ(InHand(), "Punch_01");
  EXPECT_EQ(Manager().GetNumAvailableWeapon(), 1);
}

TEST_F(PlayerWeapons, AnAxeFellsAndTheWeaponComesBackWhenItBreaks) {
  Enter();
  Find("Billhook_01");
  // Makes sure that there is an axe without adding a second, which would still be there after the
  // first breaks.
  if (!Manager().HasAxe()) Find("Axe_01");
  auto& tree = PutPost(TargetClass::Wood, {0, 0, 1});
  // Tools are chosen by the kind of target: an axe is no use on stone.
  EXPECT_FALSE(Manager().GetInteractTools(AsTarget(PutPost(TargetClass::Stone, {-9, 0, 0}))));
  WeaponComponent* axe = Manager().GetInteractTools(AsTarget(tree));
  ASSERT_TRUE(axe);
  // Leaves the axe a single swing, so it breaks on the tree and the billhook has to come back by
  // itself.
  WearDown(*axe->WeaponInstance(), tree);

  player_->SetCurrentInteractTarget(AsTarget(tree));
  ASSERT_TRUE(Manager().UseTool(axe));
  EXPECT_EQ(InHand(), "Axe_01");
  // The tree is 1 away and he starts at 0, so half a step back makes the distance 1.5.
  EXPECT_NEAR(player_->Position().z, -0.5, 0.01) << "he steps back to swing";
  Pass(1.3);
  EXPECT_EQ(Lost(tree), 10);
  EXPECT_FALSE(Manager().HasAxe());
  EXPECT_EQ(InHand(), "Billhook_01");

  // A broken axe from the backpack does not count as having one.
  const auto broken = MakeItem("Axe_01");
  broken->Break();
  player_->Backpack->TryAddItem(broken);
  Pass(0.1);
  EXPECT_FALSE(Manager().HasAxe());
  Find("Axe_01");
  WeaponComponent* another = Manager().GetInteractTools(AsTarget(PutPost(TargetClass::Wood, {0, 0, 1})));
  ASSERT_TRUE(another);
  // The axe that broke in mid-use must not leave the manager busy, or a new one could not be used.
  EXPECT_TRUE(Manager().UseTool(another));
}

TEST_F(PlayerWeapons, AShotIsSeenAndHeardOnceAlsoAfterABurstOfAnotherGun) {
  global_->Add<SoundManager>();
  Enter();
  Find("Stuttergun_01");
  PutPost(TargetClass::Enemy, {0, 0, 4});
  // Holds the trigger through bursts and then lets them run out, so that anything left over from
  // them would add to the counts of the revolver.
  for (int number = 0; number < 80; ++number) {
    player_->UseWeapon();
    Pass(frame);
  }
  Pass(0.5);
  Find("Revolver_01");
  // Subscribed after the bursts, so it counts the revolver's shots alone.
  Heard shown(player_->CharacterAnimator()->OnAnimationAttack);
  for (size_t shot = 1; shot <= 2; ++shot) {
    // A new recorder for each shot, so one sound is expected each time, while the animation count
    // grows from 1 to 2.
    SoundCalls sounds;
    player_->UseWeapon();
    Pass(3 * frame);
    // Looked for after three frames, while the trail is still there.
    EXPECT_TRUE(Engine::Scenes::FindObject("Trail"));
    Pass(1);
    EXPECT_EQ(shown.size(), shot);
    EXPECT_EQ(std::ranges::count(sounds.lines, "Play_attack_revolver on Revolver"), 1);
  }
}

TEST_F(PlayerWeapons, EachShotOfABurstHitsAndCostsOneRound) {
  Enter();
  Find("Stuttergun_01");
  auto& enemy = PutPost(TargetClass::Enemy, {0, 0, 4});
  WeaponComponent& gun = *player_->HeldWeapon();
  Heard shots(gun.OnWeaponTriggered), hits(gun.OnHitTriggered);
  // The trigger is held for different lengths, so that it is let go at different moments of a
  // burst.
  for (const int frames : {1, 35, 50, 90}) {
    for (int number = 0; number < frames; ++number) {
      Attack(*player_, enemy);
      Pass(frame);
    }
    player_->StopWeapon();
    // Lets the rest of the burst and the shots on their way arrive before hits are compared with
    // shots.
    Pass(0.8);
    EXPECT_EQ(hits.size(), shots.size()) << frames;
    // The shots add up over all four rounds and the gun is not refilled, so the count is always
    // taken from the first 24.
    EXPECT_EQ(gun.AmmoWeapon()->AmmoQuantity(), 24 - std::ssize(shots)) << frames;
  }
  // Without this the comparisons would also hold for a gun that never fires.
  EXPECT_GT(shots.size(), 10u);
}

TEST_F(PlayerWeapons, SwitchesOfAPeerWaitAtTheGateAndNonsenseChangesNothing) {
  Enter();
  Find("Billhook_01");
  Manager().DeferredSynchSwitchWeapon.BeginDefer();
  // Returns although the switch is held back, so waiting for it does not block; the hand changes
  // only when the gate opens.
  Await(Manager().SynchSwitchWeapon(0, "Punch_01", true));
  EXPECT_EQ(InHand(), "Billhook_01");
  Await(Manager().DeferredSynchSwitchWeapon.EndDeferAndExecute());
  // Here the id is known but the position is not; in the next call it is the other way round.
  Await(Manager().SynchSwitchWeapon(7, "Billhook_01", true));
  Await(Manager().SynchSwitchWeapon(0, "Nothing", true));
  EXPECT_EQ(InHand(), "Punch_01");
}

TEST_F(PlayerWeapons, APreviewHoldsOnlyTheLastThatItWasAskedFor) {
  Engine::GameObject& figure = Engine::Scenes::Active().Add("Preview");
  figure.Add<CharacterAnimatorComponent>();
  figure.Add<VisualAnchorsComponent>().WeaponHand = figure;
  auto& preview = figure.Add<PreviewWeaponManagerComponent>();
  const auto shown = [&] {
    Pass(0.1);
    const auto weapons = figure.GetAllBelow<WeaponComponent>();
    // Gives the count unless there is exactly one weapon, so a failure shows how many there were.
    return weapons.size() == 1 ? weapons[0]->WeaponID() : std::to_string(weapons.size());
  };
  preview.OnEquip(MakeItem("Shotgun_01"));
  // Comes before the shotgun has had time to load. Of the three weapons asked for, only the last
  // may remain.
  preview.SetEquipedWeap({MakeItem("Revolver_01"), MakeItem("Longbow_01")});
  EXPECT_EQ(shown(), "Longbow_01");
  // The preview listens to the inventory as well, without being called.
  Equipped().TryAdd(MakeItem("Billhook_01"));
  EXPECT_EQ(shown(), "Billhook_01");
  EXPECT_EQ(preview.Weapons()[0]->Object().Layer(), GameLayers::CustomizableCharacter);
  Equipped().UnequipAt(0);
  // With nothing equipped the preview holds no weapon at all, not even fists.
  EXPECT_EQ(shown(), "0");
}

TEST_F(PlayerWeapons, EveryWeaponAndToolOfTheTablesHasItsTemplate) {
  std::set<std::string> addresses;
  for (const auto& record : Data().Items.GetWeaponsData()) {
    // Records may share a template, so each address is tried once; consumables are passed over
    // before they can enter the set.
    if (record->ItemType() == EItemType::Consumable || !addresses.insert(record->SpawnPrefab()).second) continue;
    const auto found = Engine::Catalogue::Find<Engine::Template>(record->SpawnPrefab());
    ASSERT_TRUE(found) << record->SpawnPrefab();
    const auto* weapon = Engine::Instantiate(*found).Get<WeaponComponent>();
    // Holds in both directions: tools go into the secondary slot, and nothing else does.
    EXPECT_EQ(weapon->WeaponSlot == WeaponSlot::Secondary, record->ItemType() == EItemType::Tool) << record->ID();
  }
  // Guards against a table that is empty or barely loaded, for which the loop would check next to
  // nothing.
  EXPECT_GT(addresses.size(), 30u);
}

}  // namespace Game
