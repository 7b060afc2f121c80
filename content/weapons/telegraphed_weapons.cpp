// The blows that show their ground first.

#include "content/weapons/armoury.h"
#include "content/weapons/danger_ground.h"
#include "engine/scene/scene.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/projectiles/mouvement_projectile_component.h"
#include "game/weapons/telegraphs/multi_telegraphed_areas_weapon_component.h"
#include "game/weapons/telegraphs/targeted_telegraphed_weapon_component.h"
#include "game/weapons/telegraphs/telegraphed_area_component.h"
#include "game/weapons/zones/damaging_collider_component.h"

namespace Game::Armoury {
namespace {

// Answers the object below which the blow's effect lies.
Engine::GameObject& AddTelegraph(TelegraphedWeaponComponent& weapon, Vector3 middle, float radius, std::string sound) {
  const DangerGround ground = AddDangerGround(weapon.Object(), middle, radius);
  weapon.needToConsidereRange = false;
  weapon.shouldAim = false;  // that would play the blow once more, after the winding up
  weapon.damagingCollider = ground.Harm;
  weapon.TelegraphedArea = ground.Mark;
  weapon.VFX = ground.Blow;
  // The sound's name is captured by value, as the parameter is gone when the blow falls. The
  // object comes from the weapon that strikes, so the sound plays where its effect is.
  weapon.OnActivateDamage.Subscribe(
      weapon, [sound](TelegraphedWeaponComponent& striking) { PlaySound(sound, striking.VFX->Object()); });
  return weapon.VFX->Object();
}

// Callers give the radius here and again to AddTelegraph. Both must change together, or the dust
// shows another ground than the one that is struck. The chips start within half of it: 1.2 for a
// blow of 2.4.
void AddQuake(Engine::GameObject& blow, float radius) {
  AddShockWave(blow, radius, Engine::Rgb(0xFFF0D0));
  AddClouds(blow, radius, dustColor);
  AddChips(blow, 14, 0.3f, {Kit::Palette::bark, Kit::Palette::hemp}).Emitter.Radius = radius / 2;
}

// One straight root stands in the middle and seven bent ones around it, all starting a little
// below the ground.
const Kit::Model graspingRootsModel("GraspingRoots", [](Kit::Shape& shape) {
  shape.Rod({0, -0.1, 0}, {0.05, 1.1, 0}, 0.17, Kit::Palette::wood, {.Tip = 0.01});
  shape.Around(7, [&] {
    const float height = shape.Random(0.6, 1);
    shape.Limb({{0, -0.1, 0.6}, {0.05, 0.5f * height, 0.72}, {0, height, 0.42}}, 0.13, Kit::Palette::bark,
               {.Tip = 0.01});
  });
});

const Kit::Model knotSeedModel("KnotSeed", [](Kit::Shape& shape) {
  shape.Blob({0, 0.3, 0}, {0.32, 0.42, 0.32}, {Kit::Palette::wood, Kit::Palette::gold}, {.Cover = Kit::Palette::bark});
});

const Engine::Template knotFist("Weapons/KnotFist", [](Engine::GameObject& root) {
  auto& fist = AddAbility<TelegraphedWeaponComponent>(root, "KnotFist");
  fist.NeedsStartAttack = true;
  fist.StartAttackDelay = 1.1f;
  AddQuake(AddTelegraph(fist, {0, 0, 0}, 2.4f, "Play_attack_knotfist"), 2.4f);
});

const Engine::Template thornStomp("Weapons/ThornStomp", [](Engine::GameObject& root) {
  auto& stomp = AddAbility<TelegraphedWeaponComponent>(root, "ThornStomp");
  stomp.NeedsStartAttack = true;
  stomp.StartAttackDelay = 1.5f;
  // The ground lies 2 ahead with a radius of 1.7, so it covers 0.3 to 3.7 before the wielder and
  // leaves its own spot free.
  AddQuake(AddTelegraph(stomp, {0, 0, 2}, 1.7f, "Play_attack_stomp"), 1.7f);
});

const Engine::Template rootGrasp("Weapons/RootGrasp", [](Engine::GameObject& root) {
  auto& grasp = AddAbility<TargetedTelegraphedWeaponComponent>(root, "RootGrasp");
  Engine::GameObject& blow = AddTelegraph(grasp, {0, 0, 0}, 1.9f, "Play_attack_rootgrasp");
  AddQuake(blow, 1.9f);
  ParticleSystem& roots = AddBurst(blow, "Roots", 1, 1);
  Draw(roots, Kit::MeshOf("GraspingRoots"), Engine::ParticleFacing::Emitter, "Figure");
  roots.StartSize = 2.1f;
  // Without a colour over life the roots neither fade nor change tint; the size curve alone brings
  // them up and takes them away.
  roots.ColorOverLife.clear();
  // With the start size of 2.1 they shoot from 0.42 to 2.2 within a tenth of their life, settle at
  // 2.1 and shrink to nothing at the end.
  roots.SizeOverLife = Engine::Curve::Through({{0, 0.2f}, {0.1f, 1.05f}, {0.7f, 1}, {1, 0}});
});

const Engine::Template ashSwarm("Weapons/AshSwarm", [](Engine::GameObject& root) {
  auto& swarm = AddAbility<TargetedTelegraphedWeaponComponent>(root, "AshSwarm");
  swarm.StopWhenHit = false;
  Engine::GameObject& blow = AddTelegraph(swarm, {0, 0, 0}, 1.6f, "Play_attack_cinderspit");
  ParticleSystem& embers = AddEmbers(blow, 1.3f, 70);
  ParticleSystem& ash = AddEmbers(blow, 1.2f, 18);
  Draw(ash, Engine::Mesh::Quad(), Engine::ParticleFacing::Camera, "Puff");
  ash.StartSize = {0.9f, 1.4f};
  ash.StartColor = Engine::Rgb(0x403038, 0.6f);
  ash.OtherStartColor = Engine::Rgb(0xA03820, 0.6f);
  // This has to follow AddTelegraph, which sets damagingCollider. The handler holds references to
  // both systems, so neither may go before the swarm does.
  swarm.damagingCollider->OnStopDamage.Subscribe(swarm, [&embers, &ash] {
    embers.StopEmitting();
    ash.StopEmitting();
  });
});

const Engine::Template fallingSeed("Weapons/FallingSeed", [](Engine::GameObject& root) {
  auto& seed = AddAbility<TelegraphedWeaponComponent>(root, "");  // it shares the item of the rain
  AddQuake(AddTelegraph(seed, {0, 0, 0}, 1.3f, "Play_attack_stomp"), 1.3f);
  seed.projectile = Kit::Place(root, "KnotSeed", {}, "Figure").Add<MouvementProjectileComponent>();
  seed.projectile->DestroyAtStop = false;
  // The seed lies ready as a part of the weapon, switched off so that it doesn't show before its
  // launch.
  seed.projectile->Object().SetActive(false);
  seed.projectileStartTransform = Kit::AddPart(root, "Sky", {{0, 9, 2}});
  seed.ProjectileLaunchTime = 0.7f;
  seed.ProjectileHitTime = 0.8f;
});

// The areas form a ring: together they fill the square from -8 to 8 and leave out the middle from
// -2.5 to 2.5. A seed that lands on the inner edge still reaches 1.3 further in, to 1.2 from the
// centre line.
const Engine::Template seedRain("Weapons/SeedRain", [](Engine::GameObject& root) {
  auto& rain = AddAbility<MultiTelegraphedAreasWeaponComponent>(root, "SeedRain");
  rain.needToConsidereRange = false;
  // Each blow is a fallingSeed weapon, named by its address.
  rain.SubWeaponKey = fallingSeed.Address();
  rain.TelegraphedAttacksDelay = 0.8f;
  // The boxes don't turn with the boss, so they lie all around it.
  rain.areas = {{3, {{-8, 0, -8}, {0, 0, -2.5f}}},
                {3, {{0, 0, -8}, {8, 0, -2.5f}}},
                {2, {{-8, 0, -2.5f}, {-2.5f, 0, 2.5f}}},
                {2, {{2.5f, 0, -2.5f}, {8, 0, 2.5f}}},
                {4, {{-8, 0, 2.5f}, {8, 0, 8}}}};
});

}  // namespace
}  // namespace Game::Armoury
