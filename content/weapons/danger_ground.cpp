#include "content/weapons/danger_ground.h"

#include "content/weapons/flat_shapes.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/core/game_layers.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/telegraphs/damaging_telegraphed_area_component.h"
#include "game/weapons/zones/damaging_collider_component.h"

namespace Game::Armoury {

static TelegraphedAreaComponent& AddMark(Engine::GameObject& parent, float radius) {
  ParticleSystem& disc = AddBurst(parent, "Mark", 1, 1, flatOnGround);
  Draw(disc, DangerDisc(), Engine::ParticleFacing::Ground);
  disc.SizeOverLife = Engine::Curve::Through({{0, 0.6f}, {0.08f, 1}, {1, 1}});
  ParticleSystem& fill = AddBurst(disc.Object(), "Fill", 1, 1, {{0, 0, -0.02f}});
  Draw(fill, DangerFill(), Engine::ParticleFacing::Ground);
  fill.SizeOverLife = Engine::Curve::Linear();
  for (ParticleSystem* each : {&disc, &fill}) {
    each->IsInWorldSpace = false;
    each->StartSize = radius;
    each->ColorOverLife = {{0, {1, 1, 1, 0}}, {0.08f, {}}};
  }
  auto& mark = disc.Object().Add<TelegraphedAreaComponent>();
  mark.Type = TelegraphedAreaType::CIRCLE;
  return mark;
}

DangerGround AddDangerGround(Engine::GameObject& parent, Vector3 middle, float radius) {
  constexpr float halfOfABody = 0.35f;  // who stands on the rim is spared
  Engine::GameObject& ground = Kit::AddPart(parent, "Ground", {middle});
  auto& sphere = ground.Add<Engine::SphereCollider>();
  sphere.SetTrigger(true);
  sphere.SetCenter({0, 0.8f, 0});
  sphere.SetRadius(radius - halfOfABody);

  auto& harm = ground.Add<DamagingColliderComponent>();
  TelegraphedAreaComponent& mark = AddMark(ground, radius);
  ParticleSystem& blow = AddBurst(ground, "Blow", 0, 1);
  blow.Object().SetActive(false);
  return {ground, harm, mark, blow};
}

DamagingTelegraphedAreaComponent& AddHazard(Engine::GameObject& parent, Vector3 middle, const Hazard& hazard) {
  const DangerGround ground = AddDangerGround(parent, middle, hazard.Radius);
  ground.Object.SetLayer(GameLayers::IgnoreRaycast);
  ground.Harm.targetedClasses = {TargetClass::Player, TargetClass::Ally, TargetClass::Enemy};
  ground.Harm.Damage = hazard.Damage;
  hazard.Draw(ground.Blow.Object(), hazard.Radius);

  auto& area = ground.Object.Add<DamagingTelegraphedAreaComponent>();
  area.telegraphedArea = ground.Mark;
  area.DamageVFX = ground.Blow;
  area.telegraphedDuration = hazard.Warning;
  area.damagingDuration = 0.3f;
  area.OnStartDamaging.Subscribe(area, [&area, sound = hazard.Sound] { PlaySound(sound, area.Object()); });
  return area;
}

void DrawIcefall(Engine::GameObject& blow, float radius) {
  ParticleSystem& block = AddBurst(blow, "Block", 1, 2.2f);
  Draw(block, Kit::MeshOf("CutBlocks"), Engine::ParticleFacing::Tumbling, "Lit");
  block.ColorOverLife.clear();
  block.StartSize = radius / 1.6f;
  block.SizeOverLife = Engine::Curve::Through({{0, 1}, {0.8f, 1}, {1, 0}});
  AddChips(blow, 16, 0.35f, {0x68A8D8, 0xE0F4FF}).Emitter.Radius = radius / 2;
  AddClouds(blow, radius, Engine::Rgb(0xE8F4FF, 0.8f));
  AddShockWave(blow, radius, Engine::Rgb(0xE0F4FF));
}

}  // namespace Game::Armoury
