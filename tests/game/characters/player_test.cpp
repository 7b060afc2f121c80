/*
 * Puts a player character through movement, fights, autoplay, gear wear, notifications, death and
 * spawning. The tests press keys through the input feed, tap levers through the registry or set
 * flags directly, then let game time pass and read the character's state and the events recorded
 * meanwhile. What the character brings along from the profile, such as a cap or a bow, has to be
 * there before it is spawned, so those tests destroy the fixture's character and spawn another.
 */
#include "engine/input/input_feed.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "fight_fixture.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/characters/player/player_status_notifications_component.h"
#include "game/characters/states/character_state_machine.h"
#include "game/characters/states/life_states.h"
#include "game/core/owned_things.h"
#include "game/data/records/characters/character_data.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/code_built_effects.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/effects/tags/drovask_tags.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/stock/player_inventories.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "online_fixture.h"

namespace Game {

using Engine::KeyCode;

class PlayerCharacter : public FightFixture {
 protected:
  // Counts finished interactions. It subscribes only after the base class has had its own start.
  struct Lever : InteractableComponent {
    int Pulls = 0;
    void OnStarted() override {
      InteractableComponent::OnStarted();
      Interaction.Subscribe(*this, [this](CharacterComponent&, const Item&) { ++Pulls; });
    }
  };

  // A key stays down until it is set up again, so a test that goes on after a walk has to release
  // it.
  static void Hold(KeyCode key, bool isDown = true) { Engine::InputFeed::SetKey(key, isDown); }
  Lever& AddLever(Engine::Vector3 position) {
    Engine::GameObject& object = Engine::Scenes::Active().Add("Lever");
    object.Transform.SetPosition(position);
    object.Add<HealthComponent>();
    // The class and the radius are set before the frames below run, so the registry and the player
    // meet a finished lever.
    auto& lever = object.Add<Lever>();
    lever.targetClasses = TargetClass::Interactable;
    lever.Radius = 1;
    RunFrames(3);
    return lever;
  }
  Item ComeInACap() {
    // The first character goes before the cap is equipped, and the new one is spawned after it, so
    // that it comes in wearing the cap. The cap is read back from the inventory, since its
    // durability is what the tests watch.
    Engine::DestroyNow(player_->Object());
    Profile().Inventories.EquippedGears->TryAdd(MakeItem("HideCap_01"));
    const auto cap = Profile().Inventories.EquippedGears->GetAllItems().at(0);
    cap->Equip();
    player_ = SpawnPlayer();
    return cap;
  }
  // Measures the straight line between start and end, which equals the speed only while the
  // character doesn't turn.
  float WayInASecond() {
    const Engine::Vector3 before = player_->Position();
    RunFor(1);
    return distance(player_->Position(), before);
  }

  // Spawned before the test's body runs, so later changes to the equipped items need a fresh
  // spawn.
  Engine::Ref<PlayerComponent> player_ = SpawnPlayer({0, 0, -18});
};

TEST_F(PlayerCharacter, WalksSprintsRunsWhenOutOfBreathAndRecovers) {
  const CharacterData& data = *player_->Data();
  Heard sprints(player_->OnSprintEvent);
  Hold(KeyCode::W);
  // Two frames let the new pace take hold before the second that is measured.
  RunFrames(2);
  EXPECT_NEAR(WayInASecond(), data.WalkSpeed(), 0.05);
  EXPECT_GT(player_->Position().z, -17);

  Hold(KeyCode::LeftShift);
  RunFrames(2);
  EXPECT_NEAR(WayInASecond(), data.SprintSpeed(), 0.05);
  EXPECT_FALSE(player_->CanShoot());
  // Shift is still down here: the sprint ends because the stamina is used up, and the character
  // falls back to running instead of walking.
  ASSERT_TRUE(ComesTo([&] { return !player_->IsSprinting(); }));
  RunFrames(2);
  EXPECT_NEAR(WayInASecond(), data.RunSpeed(), 0.05);
  EXPECT_EQ(sprints.Firsts(), (std::vector{true, false}));

  Hold(KeyCode::W, false);
  Hold(KeyCode::LeftShift, false);
  // Stops 0.2 seconds short of the recharge delay, when there is no stamina yet. The 1.2 seconds
  // after that end one second past the delay, so the stamina should be about one second's worth of
  // recharge.
  RunFor(data.StaminaFullRechargeDelay() - 0.2);
  EXPECT_FALSE(player_->CanSprint() || player_->IsMoving);
  RunFor(1.2);
  EXPECT_NEAR(player_->Stamina(), data.StaminaRechargeSpeed(), 0.1);
}

TEST_F(PlayerCharacter, StrikesTheNearestEnemyInReachUntilItFalls) {
  // This one stands 18 units away, out of reach, and must come out of the fight unhurt.
  CharacterComponent& far = SpawnDummy({0, 0, 0});
  EXPECT_EQ(player_->CurrentTarget(), nullptr);
  CharacterComponent& near = SpawnDummy({1, 0, -18});
  EXPECT_EQ(player_->CurrentTarget(), AsTarget(near));

  Hold(KeyCode::Space);
  ASSERT_TRUE(ComesTo([&] { return near.DamageReceived; }));
  EXPECT_EQ(near.LastDamageInflictor, &player_->HeldWeapon()->Object());
  // The foe lies toward +x, so the character has turned from its way along z to face it.
  EXPECT_GT(player_->Object().Transform.Forward().x, 0.9f);
  ASSERT_TRUE(ComesTo([&] { return near.IsDead(); }, 30));
  ASSERT_TRUE(ComesTo([&] { return !player_->CurrentTarget(); }));
  // Space was never released, yet the action is no longer pressed once the target has fallen.
  EXPECT_FALSE(player_->Controls->WeaponAction.IsPressed() || far.DamageReceived);
}

TEST_F(PlayerCharacter, GainsTheHealthOfANewLevelAtOnce) {
  const float before = player_->Health()->Max();
  Profile().Experience.InitializeXP();
  // Adds exactly what the next level needs. No frame runs before the check, so the new maximum
  // must be set within this call.
  Profile().Experience.AddXP(Profile().Experience.XPNeededToLevelUp());
  EXPECT_GT(player_->Health()->Max(), before);
  EXPECT_EQ(player_->Health()->Max(), Profile().Identity.Player.Data()->Health());
}

TEST_F(PlayerCharacter, ItsWeaponStunsForItsTimeAndAnotherHitBeginsThatAnew) {
  CharacterComponent& foe = SpawnDummy({5, 0, 0});
  player_->HeldWeapon()->WeaponStats()->InitializeStat(GameplayEffects::GameplayStat::StunnedTime, 1);
  // The hit has to name the player, as the stun time was set on the weapon that player holds.
  Hurt(foe, 1, &player_->Object());
  foe.IsReceivingDamage = true;
  RunFor(0.8);
  // The second hit comes at 0.8 seconds and its stun of 1 second lasts until 1.8. At 1.7 the foe
  // is therefore still stunned, though the first stun would have ended at 1.0, and at 1.9 it is
  // free.
  foe.shouldReceiveDamage = true;
  RunFor(0.9);
  EXPECT_TRUE(foe.StateMachine()->IsCurrent<ReceiveDamageState>());
  RunFor(0.2);
  EXPECT_FALSE(foe.IsReceivingDamage);
}

TEST_F(PlayerCharacter, RunsToWhatIsTappedAndUsesItOnce) {
  Lever& lever = AddLever({6, 0, -18});
  Heard runs(player_->SprintUpdate);
  // Does what a tap on the lever does, without going through the screen.
  Registry().interactionTriggered(lever.Object());
  RunFrames(3);
  ASSERT_TRUE(lever.Icon);
  EXPECT_TRUE(lever.Icon->IsActiveSelf() && player_->IsSprinting());
  ASSERT_TRUE(ComesTo([&] { return !player_->IsMoving; }));
  EXPECT_EQ(lever.Pulls, 1);
  EXPECT_EQ(runs.Firsts(), (std::vector{true, false}));

  // The character already stands at the lever, so the pull comes at once, with no frame in
  // between.
  Registry().interactionTriggered(lever.Object());
  EXPECT_EQ(lever.Pulls, 2);
  // A walk to a bare position must not use the lever from the last tap again, although it is
  // within reach.
  player_->MoveTowardGameObject(player_->Position());
  RunFrames(3);
  EXPECT_EQ(lever.Pulls, 2);
}

TEST_F(PlayerCharacter, HasItsHandsFreeAgainBelowWhatItCannotReach) {
  // At 2.2 units up with a radius of 1 the lever is out of reach even from right below. The
  // character still has to stop there and drop its sprint, or it would go on running at a goal it
  // can't get to.
  Lever& lever = AddLever({6, 2.2f, -18});
  Registry().interactionTriggered(lever.Object());
  RunFrames(3);
  EXPECT_TRUE(player_->IsSprinting());
  ASSERT_TRUE(ComesTo([&] { return !player_->IsMoving; }));
  EXPECT_NEAR(player_->Position().x, 6, 1);
  EXPECT_FALSE(player_->IsSprinting());
  EXPECT_EQ(lever.Pulls, 0);
}

TEST_F(PlayerCharacter, ShowsTheIconOfWhatIsAtHandOnly) {
  Lever &near = AddLever({1, 0, -18}), &far = AddLever({9, 0, -18});
  RunFrames(3);
  ASSERT_TRUE(near.Icon);
  EXPECT_TRUE(near.Icon->IsActiveSelf());

  // From 5.5 the levers at 1 and 9 are 4.5 and 3.5 units away, so neither shows its icon.
  player_->TeleportCharacter({5.5, 0, -18});
  RunFrames(5);
  ASSERT_TRUE(far.Icon);
  EXPECT_FALSE(near.Icon->IsActiveSelf() || far.Icon->IsActiveSelf());
  Hurt(far, 100);
  // A broken lever has lost its icon altogether, where a distant one merely hides it.
  EXPECT_FALSE(far.Icon);
}

TEST_F(PlayerCharacter, OnlyThePlayersOwnHandEndsTheAutoplay) {
  player_->autoplayCmp->SetIsAutoplay(true);
  TargetableComponent& chest = AddTarget(TargetClass::Chest, {4, 0, 0});
  chest.Object().Add<Engine::NavigationObstacle>();
  // Running set by code leaves the autoplay on; the Shift key pressed below ends it together with
  // its target.
  player_->Controls->Run(true);
  RunFrames(2);
  EXPECT_EQ(player_->CurrentMoveTarget(), &chest);
  // The ray from x = 2 to x = 6 is stopped by the chest at 4, so the obstacle does cut a hole in
  // the walkable ground.
  EXPECT_TRUE(Engine::Navigation::Raycast({2, 0, 0}, {6, 0, 0})) << "Who walks into it can't be struck there.";

  player_->Controls->Run(false);
  Hold(KeyCode::LeftShift);
  RunFrames(2);
  EXPECT_FALSE(player_->IsAutoplay() || player_->HasMovableTarget());
}

TEST_F(PlayerCharacter, TheAutoplayLeavesAloneWhatItDoesNotGetAt) {
  TargetableComponent &sealed = AddTarget(TargetClass::Chest, {3, 0, -18}),
                      &other = AddTarget(TargetClass::Chest, {18, 0, 0});
  player_->autoplayCmp->SetIsAutoplay(true);
  RunFrames(2);
  EXPECT_EQ(player_->CurrentMoveTarget(), &sealed);
  // The nearer chest is chosen first and given up within 15 seconds. The 5 seconds after that show
  // that it isn't picked again, which would send the character to and fro between the two.
  EXPECT_TRUE(ComesTo([&] { return player_->CurrentMoveTarget() == &other; }, 15));
  RunFor(5);
  EXPECT_EQ(player_->CurrentMoveTarget(), &other);
}

TEST_F(PlayerCharacter, TheAutoplayGoesNearerToWhomItStrikesInVain) {
  Engine::DestroyNow(player_->Object());
  Profile().Inventories.GetPlayerEquippedInventoryWeapons()->TryAdd(MakeItem("Longbow_01"));
  player_ = SpawnPlayer({0, 0, -18});
  CharacterComponent& target = SpawnDummy({9, 0, -18});
  // The target can't be harmed, so the strikes bring nothing and the autoplay has a reason to
  // change its distance.
  target.Health()->SetInvulnerable(true);
  player_->autoplayCmp->SetIsAutoplay(true);
  RunFor(4);
  EXPECT_NEAR(distance(player_->Position(), target.Position()), 9, 0.5) << "He strikes from where he stands.";
  // After holding its place 9 units away for 4 seconds, the character has another 20 to come
  // nearer than 6.
  EXPECT_TRUE(ComesTo([&] { return distance(player_->Position(), target.Position()) < 6; }, 20));
}

TEST_F(PlayerCharacter, HitsWearItsGearAndItNoticesWhatIsAmiss) {
  const auto cap = ComeInACap();
  const auto& status = *player_->Object().Get<PlayerStatusNotificationsComponent>();
  const int whole = cap->Durability();
  // A loss of 60 percent is not yet low health; the 10 points that follow make it so.
  Hurt(*player_, std::floor(player_->Health()->Max() * 0.6f));
  EXPECT_LT(cap->Durability(), whole);
  EXPECT_FALSE(status.Check_LowHealth() || status.Check_NearlyBrokenEquipped());

  // The loop wears the cap down to a tenth, rounded down: one of 55 stops at 5. The qualified call
  // runs that class's own Use and passes by an override in the cap's class.
  Hurt(*player_, 10);
  while (cap->Durability() > whole / 10) cap->UsableItemInstance::Use();
  EXPECT_TRUE(status.Check_LowHealth() && status.Check_NearlyBrokenEquipped());
  EXPECT_FALSE(status.Check_BrokenEquipped());

  AddTarget(TargetClass::Stone, {4, 0, 0});
  EXPECT_TRUE(status.Check_Pickaxe() && !status.Check_Axe()) << "He has neither, and there is no tree.";
}

TEST_F(PlayerCharacter, AShotThatMissesLeavesNoTrace) {
  const auto cap = ComeInACap();
  const int whole = cap->Durability();
  Heard<DamageReceivedEventArgs&> hits(player_->Health()->DamageReceivedEvent);
  const auto shot =
      GameplayEffects::EffectContext::Create(GameplayEffects::GenericApplyDamageEffect(0), &player_->Object());
  // The tag must be on the effect before it is applied, as it marks the shot as a miss. The event
  // is still raised, but without visual effects, blinking or wear.
  shot->ContextTags.AddTag(DrovaskTags::DamageResult::Miss);
  player_->ActiveEffects()->ApplyEffect(shot);
  RunFor(0.1);
  EXPECT_TRUE(player_->Object().GetBelow<Engine::SkinnedRenderer>()->Overrides().IsEmpty()) << "It blinks.";
  EXPECT_EQ(cap->Durability(), whole);
  ASSERT_EQ(hits.size(), 1u);
  EXPECT_FALSE(hits.Firsts()[0].ShouldDisplayVFX);
}

TEST_F(PlayerCharacter, SaysWhichToolItLacksOnceNobodyIsAfterIt) {
  auto& status = *player_->Object().Get<PlayerStatusNotificationsComponent>();
  int cues = 0;
  player_->ActiveEffects()->OnCueApplied.Subscribe(*player_, [&](const auto&) { ++cues; });
  const auto checkAll = [&] {
    for (int check = 0; check < 5; ++check) status.CheckStatus();
    // Hands back the cues counted so far and sets the counter to zero for the next round.
    return std::exchange(cues, 0);
  };
  AddTarget(TargetClass::Stone, {4, 0, -18});
  CharacterComponent& hunter = SpawnDummy({0, 0, 18});
  hunter.HasAggro = true;
  EXPECT_EQ(checkAll(), 0);
  hunter.HasAggro = false;
  // Five checks give one cue, so the same lack isn't announced over and over.
  EXPECT_EQ(checkAll(), 1);
}

TEST_F(PlayerCharacter, LosesItsBackpackAWhileAfterItsDeath) {
  const auto wood = MakeItem("Wood", 3);
  Profile().Inventories.GetBackpackByCategory(wood->Category())->TryAdd(wood);
  player_->Health()->Kill(/*forceKill=*/true);
  Hold(KeyCode::W);
  // This also lets the first second after death pass, in which the backpack is still whole. Three
  // more seconds bring the loss.
  EXPECT_EQ(WayInASecond(), 0);
  EXPECT_EQ(Profile().Inventories.lostInventory->GetQuantityByItemID("Wood"), 0);
  RunFor(3);
  EXPECT_EQ(Profile().Inventories.lostInventory->GetQuantityByItemID("Wood"), 3);
}

TEST_F(PlayerCharacter, IsSpawnedAtTheHoldersFirstPointAndAnnouncedWhenReady) {
  // The blank at the end is part of the holder's name.
  Engine::GameObject& point = Engine::Scenes::Active().Add("PlayerPartySpawner ").AddChild("Point");
  point.Transform.SetPosition({7, 0, 7});
  auto& spawner = Engine::Scenes::Active().Add("Spawner").Add<PlayerPartySpawnerComponent>();
  spawner.mainCharacterAssetName = "Characters/Drovask";
  // The list names another object, yet the character must appear at x = 7, the point below the
  // holder.
  spawner.SpawnPositions = {global_};
  std::string news;
  spawner.OnMCInstantiated.Subscribe(spawner,
                                     [&](CharacterComponent* main) { news += main->IsReady() ? "ready " : ""; });
  spawner.OnPartyInstantiated.Subscribe(spawner, [&](CharacterComponent* main) { news += main ? "party" : "nobody"; });
  Await(spawner.SpawnCharacters());
  // The order counts: the main character is announced first and is ready by then, and the party
  // follows.
  EXPECT_EQ(news, "ready party");
  EXPECT_NEAR(spawner.LocalPlayer()->Transform.Position().x, 7, 0.1);
  // One position was listed and one character has been spawned, so no place is left.
  EXPECT_EQ(spawner.GetAvailableSpawnPosition(spawner.SpawnedCharacters(), spawner.SpawnPositions), nullptr);
}

}  // namespace Game
