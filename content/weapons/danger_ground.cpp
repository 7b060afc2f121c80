/*
 * Makes ground that is marked first and struck afterwards. AddDangerGround puts a trigger, a mark
 * and an empty blow on one new object, and leaves damage and timing to its caller. AddHazard is
 * such a caller: it chooses who is hurt, has the hazard's Draw function fill the blow, and hands
 * mark and blow to the component that runs the warning and the strike. The Draw functions at the
 * end are meant for that place, and only add effects below the object they get.
 */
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
  // The disc lies turned by 90 degrees about x, so its local -z points up: the fill floats 0.02
  // above it.
  ParticleSystem& fill = AddBurst(disc.Object(), "Fill", 1, 1, {{0, 0, -0.02f}});
  Draw(fill, DangerFill(), Engine::ParticleFacing::Ground);
  // Disc and fill have the same size and life. Only this curve differs, and the growth of the fill
  // is what shows the time running out.
  fill.SizeOverLife = Engine::Curve::Linear();
  for (ParticleSystem* each : {&disc, &fill}) {
    // The mark goes along when its ground moves.
    each->IsInWorldSpace = false;
    each->StartSize = radius;
    // This replaces the burst's fade, which would dim the mark in the second half of the warning.
    // It only fades in, over the first 8%.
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
  // The trigger is smaller than the picture: a mark of 1.9 hurts within 1.55. The radius has to be
  // more than 0.35.
  sphere.SetRadius(radius - halfOfABody);

  auto& harm = ground.Add<DamagingColliderComponent>();
  TelegraphedAreaComponent& mark = AddMark(ground, radius);
  // It emits nothing itself, and is there so that all effects below it can be handled as one
  // system.
  ParticleSystem& blow = AddBurst(ground, "Blow", 0, 1);
  blow.Object().SetActive(false);
  return {ground, harm, mark, blow};
}

static constexpr Engine::Color tollColor = Engine::Rgb(0x70F0D0);

static void MarkAsFriendly(TelegraphedAreaComponent& mark) {
  for (ParticleSystem* ring : mark.Object().GetAllBelow<ParticleSystem>()) {
    // The danger meshes have red in their corners, which a tint cannot turn into another colour.
    // The wave is white and takes the tint as it is. Size and growth stay, so the mark still tells
    // the time.
    Draw(*ring, Wave(), Engine::ParticleFacing::Ground);
    ring->StartColor = tollColor;
  }
}

DamagingTelegraphedAreaComponent& AddHazard(Engine::GameObject& parent, Vector3 middle, const Hazard& hazard) {
  const DangerGround ground = AddDangerGround(parent, middle, hazard.Radius);
  ground.Object.SetLayer(GameLayers::IgnoreRaycast);
  ground.Harm.targetedClasses = {TargetClass::Enemy};
  if (hazard.SparesPlayers) {
    MarkAsFriendly(ground.Mark);
  } else {
    ground.Harm.targetedClasses.insert(ground.Harm.targetedClasses.end(), {TargetClass::Player, TargetClass::Ally});
  }
  ground.Harm.Damage = hazard.Damage;
  // Draw has no default, so every hazard has to name one. It is called while the blow is switched
  // off, so nothing shows yet.
  hazard.Draw(ground.Blow.Object(), hazard.Radius);

  auto& area = ground.Object.Add<DamagingTelegraphedAreaComponent>();
  area.telegraphedArea = ground.Mark;
  area.DamageVFX = ground.Blow;
  area.telegraphedDuration = hazard.Warning;
  area.damagingDuration = 0.3f;
  // The sound is copied into the handler, because the hazard may be gone by the time the ground is
  // struck.
  area.OnStartDamaging.Subscribe(area, [&area, sound = hazard.Sound] { PlaySound(sound, area.Object()); });
  return area;
}

void DrawIcefall(Engine::GameObject& blow, float radius) {
  ParticleSystem& block = AddBurst(blow, "Block", 1, 2.2f);
  Draw(block, Kit::MeshOf("CutBlocks"), Engine::ParticleFacing::Tumbling, "Lit");
  block.ColorOverLife.clear();
  block.StartSize = radius / 1.6f;
  // The block stands for 1.76 of its 2.2 seconds and shrinks away in the rest.
  block.SizeOverLife = Engine::Curve::Through({{0, 1}, {0.8f, 1}, {1, 0}});
  AddChips(blow, 16, 0.35f, {0x68A8D8, 0xE0F4FF}).Emitter.Radius = radius / 2;
  AddClouds(blow, radius, Engine::Rgb(0xE8F4FF, 0.8f));
  AddShockWave(blow, radius, Engine::Rgb(0xE0F4FF));
}

static const Kit::Model brineSpoutModel("BrineSpout", [](Kit::Shape& shape) {
  constexpr Kit::Paint water = Kit::Glowing(0x50C8CC, 0.3f), foam = Kit::Glowing(0xF0FFFC, 0.5f);
  // Each point is a radius, a height and a paint: the column narrows to 0.3, flares to 0.62 in
  // foam, and is closed by the last radius of 0.
  shape.Lathe({0, -0.2, 0}, {{0.55, 0, water}, {0.3, 0.7, water}, {0.34, 1.5, foam}, {0.62, 1.9, foam}, {0, 2.1, foam}},
              {.Sides = 9, .Jitter = 0.08});
  shape.Around(7, [&] { shape.Blob({0, shape.Random(1, 1.9), 0.6}, shape.Random(0.12, 0.24), {water, foam}); });
});

void DrawBrine(Engine::GameObject& blow, float radius) {
  ParticleSystem& spout = AddBurst(blow, "Spout", 1, 0.9f);
  Draw(spout, Kit::MeshOf("BrineSpout"), Engine::ParticleFacing::Emitter, "Lit");
  spout.ColorOverLife.clear();
  spout.StartSize = radius;
  spout.SizeOverLife = Engine::Curve::Through({{0, 0.2f}, {0.15f, 1.1f}, {0.6f, 0.95f}, {1, 0}});
  AddChips(blow, 18, 0.24f, {0x58C8CC, 0xFFFFFF}).Emitter.Radius = radius / 2;
  AddClouds(blow, radius, Engine::Rgb(0xE8FFFC, 0.7f));
  AddShockWave(blow, radius, Engine::Rgb(0xC0F8F0));
}

void DrawToll(Engine::GameObject& blow, float radius) {
  for (const float delay : {0.f, 0.18f, 0.36f}) {
    ParticleSystem& ring = AddShockWave(blow, radius, tollColor);
    ring.Bursts = {{delay, 1}};
    // The last ring comes at 0.36 seconds, which the burst's own duration of 0.05 would never
    // reach.
    ring.SetDuration(0.5f);
    ring.SetStartLifetime(0.8f);
    ring.SizeOverLife = Engine::Curve::Through({{0, 0.05f}, {0.7f, 0.95f}, {1, 1.05f}});
  }
}

}  // namespace Game::Armoury
