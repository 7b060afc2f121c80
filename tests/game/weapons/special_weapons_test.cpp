/*
 * Tries the weapons that do more than strike or shoot: zones, marked ground, auras, explosions,
 * chains, thrown things and summoners. Most tests put a holder and a victim at chosen places,
 * attack, let time pass and compare the loss with an exact number, so places and waits belong
 * together. Many go on to kill the holder or move the victim, to see that the weapon stops or
 * misses as it should.
 */
#include "engine/navigation/navigation_agent.h"
#include "engine/render/particles/particle_system.h"
#include "game/weapons/projectiles/mouvement_projectile_component.h"
#include "game/weapons/projectiles/projectile_explosion_component.h"
#include "game/weapons/projectiles/projectile_vfx.h"
#include "game/weapons/special/spawner_weapon_component.h"
#include "game/weapons/telegraphs/damaging_telegraphed_area_component.h"
#include "game/weapons/telegraphs/multi_telegraphed_areas_weapon_component.h"
#include "game/weapons/zones/damaging_collider_component.h"
#include "shooting_range.h"

namespace Game {

class SpecialWeapons : public ShootingRange {
 protected:
  // Reaches 3 units around the origin and hurts only players, but not before ToggleActivation is
  // called.
  static DamagingColliderComponent& PutZone() {
    Engine::GameObject& object = Engine::Scenes::Active().Add("Zone");
    auto& sphere = object.Add<Engine::SphereCollider>();
    sphere.SetTrigger(true);
    sphere.SetRadius(3);
    auto& zone = object.Add<DamagingColliderComponent>();
    zone.targetedClasses = {TargetClass::Player};
    zone.Damage = 10;
    return zone;
  }
  template <class Behaviour>
  static Behaviour& Held(const EntityBaseComponent& holder) {
    // A cast to a reference throws if the weapon is of another kind, so the test ends here and not
    // at some later use.
    return dynamic_cast<Behaviour&>(*holder.HeldWeapon());
  }
};

TEST_F(SpecialWeapons, AZoneHurtsAtOnceAndInStepsUntilItsTimeIsOver) {
  auto& zone = PutZone();
  zone.DamagePerStep = 2;
  zone.DamageStepTime = 0.5f;
  // The first and the doomed take both places, so the third is spared although he stands inside.
  zone.maxTargets = 2;
  auto& first = PutPost(TargetClass::Player, {1, 0, 0});
  auto& enemy = PutPost(TargetClass::Enemy, {0, 0, 1});
  auto& doomed = PutPost(TargetClass::Player, {-1, 0, 0});
  auto& third = PutPost(TargetClass::Player, {0, 0, -1});
  // Survives the first 10 with 1 left and dies of the next step. His place then doesn't pass to
  // the third.
  doomed.Health()->InitializeStat(Stat::Health, 11);
  EXPECT_EQ(Lost(first), 0);

  zone.ToggleActivation(true, 1.8f);
  EXPECT_EQ(Lost(first), 10);
  Pass(3);
  // The 10 at once and three steps of 2, at 0.5, 1 and 1.5 seconds. A fourth would come at 2,
  // after the 1.8 are over.
  EXPECT_EQ(Lost(first), 16);
  EXPECT_FALSE(zone.IsTargetInCollider(AsTarget(doomed)));
  EXPECT_EQ(Lost(enemy) + Lost(third), 0);
}

TEST_F(SpecialWeapons, AZoneForgetsWhoLeftWhileItsWeaponWasPutAway) {
  auto& zone = PutZone();
  auto& gone = PutPost(TargetClass::Player, {1, 0, 0});
  auto& staying = PutPost(TargetClass::Player, {-1, 0, 0});
  // He walks away while the zone is off and can't notice it. Switched on again, it has to find out
  // anew who is inside.
  zone.Object().SetActive(false);
  gone.Object().Transform.SetPosition({9, 0, 0});
  Pass(0.1);
  zone.Object().SetActive(true);
  Pass(0.1);
  zone.ToggleActivation(true);
  EXPECT_EQ(Lost(gone), 0);
  EXPECT_EQ(Lost(staying), 10);
}

TEST_F(SpecialWeapons, AHazardMarksItsGroundAndThenHurtsForAWhile) {
  auto& victim = PutPost(TargetClass::Player, {8, 0, 0});
  const auto hazardTemplate = Engine::Template::Unlisted("Hazard", [](Engine::GameObject& root) {
    root.Add<Engine::SphereCollider>().SetTrigger(true);
    root.Add<DamagingColliderComponent>().targetedClasses = {TargetClass::Player};
    root.Add<Engine::ParticleSystem>();
    root.Add<DamagingTelegraphedAreaComponent>().telegraphedArea = root.Add<TelegraphedAreaComponent>();
  });
  auto& hazard = *Engine::Instantiate(*hazardTemplate).Get<DamagingTelegraphedAreaComponent>();
  // The height is that of the middle of a post's body.
  hazard.Activate({8, 0.8f, 0}, 2, 0.5f);
  // Slightly longer than the 2 seconds asked for, so after exactly 2 the victim is still unhurt
  // and after 2.2 he isn't.
  EXPECT_FLOAT_EQ(hazard.telegraphedArea->Duration(), 2.02f);
  Pass(2);
  EXPECT_EQ(Lost(victim), 0);
  Pass(0.2);
  EXPECT_EQ(Lost(victim), 5);
  Pass(0.5);
  EXPECT_FALSE(hazard.IsUnderWay());
}

TEST_F(SpecialWeapons, ATelegraphedBlowWindsUpShowsItsGroundAndGrowsWithTheLevel) {
  auto& victim = PutPost(TargetClass::Player, {1, 0, 0});
  auto& outside = PutPost(TargetClass::Player, {2.7f, 0, 0});
  auto& boss = PutPost(TargetClass::Enemy, {0, 0, 0}, {"KnotFist"});
  auto& fist = Held<TelegraphedWeaponComponent>(boss);
  boss.WeaponManager->LevelUpWeapons(3);

  // The blow has to wind up first, so the attack isn't done at once. For 88 frames, 1.375 seconds,
  // it must count as attacking without a break.
  EXPECT_FALSE(Attack(boss, victim));
  for (int number = 0; number < 88; ++number) {
    Pass(frame);
    ASSERT_TRUE(fist.IsAttacking()) << number;
  }
  EXPECT_TRUE(fist.TelegraphedArea->IsShowing());
  EXPECT_EQ(Lost(victim), 0);
  Pass(1.5);
  EXPECT_EQ(Lost(victim), 32);
  EXPECT_EQ(Lost(outside), 0);

  Attack(boss, victim);
  Pass(0.5);
  ASSERT_TRUE(fist.TelegraphedArea->IsShowing());
  // He dies while the ground is marked. The mark has to go and the second blow must not fall, so
  // the loss stays at 32.
  boss.Health()->Kill(true);
  Pass(2);
  EXPECT_FALSE(fist.TelegraphedArea->IsShowing());
  EXPECT_EQ(Lost(victim), 32);
}

TEST_F(SpecialWeapons, ATargetedMarkCreepsAfterItsTargetAndCanBeOutrun) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 6});
  auto& boss = PutPost(TargetClass::Enemy, {0, 0, 0}, {"RootGrasp"});
  const Engine::Transform& mark = boss.HeldWeapon()->Object().Transform;
  Attack(boss, victim);
  Pass(0.4);
  EXPECT_EQ(mark.Position(), victim.Position());
  // He is gone to 9 at one bound, and the mark follows only by 1.5 times 1.72, which is 2.58. That
  // is much too far away to hurt him.
  victim.Object().Transform.SetPosition({9, 0, 6});
  Pass(3);
  EXPECT_NEAR(mark.Position().x, 1.5 * 1.72, 0.15);
  EXPECT_EQ(Lost(victim), 0);

  // The same attack on somebody who stands still does hit.
  Attack(boss, victim);
  Pass(2.3);
  EXPECT_EQ(Lost(victim), 14);
}

TEST_F(SpecialWeapons, TheSameSeedRainsOnTheSamePlacesEachTime) {
  auto& boss = PutPost(TargetClass::Enemy, {0, 0, 0}, {"SeedRain"});
  auto& victim = PutPost(TargetClass::Player, {0, 0, 11});
  auto& rain = Held<MultiTelegraphedAreasWeaponComponent>(boss);
  // Starts the rain with a seed, reads where one of its marks lies, and puts the victim there
  // before it comes down. The loss is a lower bound, as more than one mark may cover him.
  const auto landing = [&](int seed) {
    rain.SetRandom(seed);
    EXPECT_TRUE(Attack(boss, victim));
    Pass(1);
    const Engine::Vector3 place = rain.areas[0].Weapons[2]->Object().Transform.Position();
    victim.Object().Transform.SetPosition(place);
    const float before = Lost(victim);
    Pass(2.5);
    EXPECT_GE(Lost(victim) - before, 12);
    return place;
  };
  const Engine::Vector3 first = landing(7);
  EXPECT_NE(landing(8), first);
  // By now the victim stands where the last rain fell, so equal places show that the seed decides
  // and not he.
  EXPECT_EQ(landing(7), first);
}

TEST_F(SpecialWeapons, AnAuraBurnsWhileItsHolderLives) {
  auto& holder = PutPost(TargetClass::Enemy, {0, 0, 0}, {"CinderSpit", "EmberSkin"});
  auto& victim = PutPost(TargetClass::Player, {0.8f, 0, 0});
  // Nobody attacks here: the aura works merely by being carried.
  Pass(2.2);
  EXPECT_EQ(Lost(victim), 4);
  holder.Health()->Kill(true);
  Pass(2);
  EXPECT_EQ(Lost(victim), 4);
}

TEST_F(SpecialWeapons, AnExplosionHurtsOnlyEnemiesInItsRadiusAndBurnsFourTimes) {
  auto& inside = PutPost(TargetClass::Enemy, {2.9f, 0, 0});
  auto& outside = PutPost(TargetClass::Enemy, {3.1f, 0, 0});
  auto& player = PutPost(TargetClass::Player, {1, 0, 0});
  const auto blast = Await(ProjectileExplosionComponent::Create("AOEPrefab", {0, 0, 0}));
  // All numbers have to be set before Explosion, which uses them.
  blast->radius = 3;
  blast->Impactdamage = 100;
  blast->zoneDamage = 5;
  blast->Explosion();
  Pass(5);
  // 100 at once and four times 5 from the ground. The one at 3.1 is just outside the radius, and
  // the player is inside but no enemy of the blast.
  EXPECT_EQ(Lost(inside), 120);
  EXPECT_EQ(Lost(outside) + Lost(player), 0);
  EXPECT_FALSE(blast);
}

TEST_F(SpecialWeapons, ABursterGoesOffOnceAndIsGone) {
  auto& victim = PutPost(TargetClass::Player, {1, 0, 0});
  // A Ref can still be asked after its entity is destroyed, which the last line needs; a plain
  // reference could not.
  const Engine::Ref<EntityBaseComponent> burster = PutPost(TargetClass::Enemy, {0, 0, 0}, {"CinderBurst"});
  EXPECT_TRUE(burster->WeaponManager->UseWeapon()) << "without a target it stays armed";
  EXPECT_TRUE(Attack(*burster, victim));
  // It has gone off already, so a second attack is refused.
  EXPECT_FALSE(Attack(*burster, victim));
  Pass(5);
  EXPECT_EQ(Lost(victim), 20);
  EXPECT_FALSE(burster);
}

TEST_F(SpecialWeapons, AWispChasesUntilItsHolderDies) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 3});
  auto& holder = PutPost(TargetClass::Enemy, {0, 0, 0}, {"CinderWisp"});
  Attack(holder, victim);
  Pass(2.6);
  EXPECT_EQ(Lost(victim), 8);
  EXPECT_FALSE(holder.HeldWeapon()->IsReady());
  holder.Health()->Kill(true);
  // Once the holder is dead the wisp does no more harm, and its object hangs below him.
  Pass(1);
  EXPECT_EQ(Lost(victim), 8);
  EXPECT_EQ(holder.HeldWeapon()->Object().Parent(), &holder.Object());
}

TEST_F(SpecialWeapons, AHookJerksAndAChainDragsItsVictimNear) {
  // The two pairs stand 10 units apart, so that neither gets into the other's way. Each victim
  // starts 5 units from his holder and has to end up at about 2.
  for (const auto& [weapon, x] : {std::pair{"TollHook", -5}, {"TollChain", 5}}) {
    auto& victim = PutCharacter(TargetClass::Player, {x, 0, 5});
    Pass(2);
    Attack(PutPost(TargetClass::Enemy, {x, 0, 0}, {weapon}), victim);
    Pass(2.3);
    EXPECT_NEAR(victim.Position().z, 2, 0.35) << weapon;
  }
}

TEST_F(SpecialWeapons, WhoeverFallsBeforeHisChainHoldsPullsNobody) {
  for (const auto& [weapon, x] : {std::pair{"TollHook", -5}, {"TollChain", 5}}) {
    auto& victim = PutCharacter(TargetClass::Player, {x, 0, 5});
    auto& holder = PutPost(TargetClass::Enemy, {x, 0, 0}, {weapon});
    Pass(2);
    ASSERT_TRUE(Attack(holder, victim));
    Pass(0.1);
    // A tenth of a second after the attack is too early for the chain to hold, so the victim stays
    // at 5.
    holder.Health()->Kill(true);
    Pass(2.3);
    EXPECT_NEAR(victim.Position().z, 5, 0.1) << weapon;
  }
}

TEST_F(SpecialWeapons, AFlaskFliesToItsTargetOrIsNotThrownAtAll) {
  auto& victim = PutPost(TargetClass::Player, {0, 0, 6});
  auto& thrower = PutCharacter(TargetClass::Enemy, {0, 0, 0}, {"TollFlask"});
  WeaponComponent& flask = *thrower.HeldWeapon();
  // Without a target it is accepted, but nothing flies.
  EXPECT_TRUE(flask.WeaponTriggered({}));
  Pass(1.5);
  EXPECT_FALSE(Engine::Scenes::FindFirst<MouvementProjectileComponent>());
  EXPECT_FALSE(flask.IsAttacking());
  // The attack is over, yet the next one is still refused. Only after another 0.55 seconds is the
  // flask ready again.
  EXPECT_FALSE(flask.WeaponTriggered({}));

  Pass(0.55);
  EXPECT_TRUE(Attack(thrower, victim));
  Pass(1.2);
  EXPECT_EQ(Lost(victim), 11);
  EXPECT_TRUE(Engine::Scenes::FindFirst<ProjectileExplosionComponent>());
}

TEST_F(SpecialWeapons, ASummonerCallsMinionsUpToItsLimit) {
  static const Engine::Template minion("Tests/Minion", [](Engine::GameObject& root) {
    Characters::AddCharacter<CharacterComponent>(root, {"Tollman", "Tollman"});
  });
  auto& victim = PutPost(TargetClass::Player, {0, 0, 9});
  auto& boss = PutPost(TargetClass::Enemy, {0, 0, 0}, {"StillCall"});
  auto& call = Held<SpawnerWeaponComponent>(boss);
  call.MinionKey = minion.Address();
  SetStats(call, {{Stat::AttackSpeed, 4}});
  // Three uses bring two minions each, and the fourth is refused because all six places are taken.
  for (int use = 0; use < 4; ++use) {
    EXPECT_EQ(Attack(boss, victim), use < 3);
    Pass(0.4);
  }
  ASSERT_EQ(call.SpawnedObjects().size(), 6u);
  EXPECT_TRUE(call.SpawnedObjects()[0]->Alerted);
  call.SpawnedObjects()[0]->Health()->Kill(true);
  EXPECT_TRUE(Attack(boss, victim));
  Pass(0.4);
  // Only one place was free, so there are six again and not seven.
  EXPECT_EQ(call.SpawnedObjects().size(), 6u);
}

TEST_F(SpecialWeapons, TheBadlyHurtStepBackToWhereTheyCameFromAndFightOn) {
  auto& stepper = PutCharacter(TargetClass::Enemy, {4, 0, 4}, {"CinderSpit", "AshStep"});
  // He came into the world at 4, so that is where he has to return to from here.
  stepper.NavMeshAgent->Warp({-4, 0, 0});
  Pass(2);
  stepper.Health()->InitializeStat(Stat::Health, 10);
  Pass(0.5);
  EXPECT_NEAR(stepper.Position().x, -4, 0.1);
  // Half a second after the wound he hasn't moved yet; 1.6 seconds later he is back and holds his
  // first weapon again.
  Pass(1.6);
  EXPECT_NEAR(stepper.Position().x, 4, 0.1);
  EXPECT_EQ(stepper.HeldWeapon()->WeaponID(), "CinderSpit_01");
}

TEST_F(SpecialWeapons, AThrownThingFliesInAnArcAndABulletStraight) {
  const Engine::Ref<Engine::GameObject> thrown = Engine::Scenes::Active().Add("Thrown");
  const Engine::Ref<Engine::GameObject> bullet = Engine::Scenes::Active().Add("Bullet");
  thrown->Add<MouvementProjectileComponent>().move({0, 0, 0}, {6, 0, 0}, 0.5f);
  bullet->Add<VFXBullet>().Init(8, 0, {0, 0, 4});
  Pass(17 * frame);
  // Half of the way at half of the 0.5 seconds, which are 16 frames, with the top of the arc 1
  // above the ground. The first of the 17 frames doesn't move it yet.
  EXPECT_EQ(thrown->Transform.Position(), Engine::Vector3(3, 1, 0));
  // The bullet flies 8 units a second and has moved in 15 of the 17 frames, which makes 1.875.
  EXPECT_NEAR(bullet->Transform.Position().z, 8 * 15 * frame, 1e-4);
  Pass(1.9);
  EXPECT_FALSE(thrown || bullet);
}

}  // namespace Game
