/*
 * Builds the particle effects of weapons out of one another. AddBurst makes a child with a single
 * short emission that fades, and the other Add functions start from it and override what differs,
 * so whatever they leave alone is still as AddBurst set it. Draw, Glow and KeepComing change a
 * system that exists already. Each Add function returns its system, so that a caller can go on
 * altering it or hang more below it.
 */
#include "content/weapons/bursts.h"

#include "content/weapons/flat_shapes.h"

namespace Game::Armoury {

using Emitter = Engine::EmitterShape::Kind;
using Engine::ParticleFacing;

// Degrees about x, which turn a part's z axis to y: what is thrown along z then goes upwards.
static constexpr Vector3 facingUp{-90, 0, 0};

// Painted pale, because the fireball lays its own colours over it as it burns.
static const Kit::Model billowModel("Billow", [](Kit::Shape& shape) {
  shape.Blob({0, 0, 0}, 1, {Kit::Glowing(0xD0A898), Kit::Glowing(0xFFFFFF)});
});

Engine::GameObject& PlayOnce(Engine::GameObject& root) {
  auto& whole = root.Add<ParticleSystem>();
  // Kept this short so that the effects below, and not the root, decide how long the whole lasts.
  whole.SetDuration(0.05f);
  whole.StopAction = Engine::ParticleStopAction::Destroy;
  return root;
}

// A count of 0 gives a system that emits nothing by itself: AddEmbers makes a steady stream of it,
// and AddDangerGround a parent for other effects.
ParticleSystem& AddBurst(Engine::GameObject& parent, std::string name, int count, Engine::RandomRange seconds,
                         const Kit::Placement& placement) {
  auto& burst = Kit::AddPart(parent, std::move(name), placement).Add<ParticleSystem>();
  burst.Bursts = {{0, count}};
  burst.SetDuration(0.05f);
  burst.SetStartLifetime(seconds);
  burst.StartSpeed = 0;
  // Full colour for the first half of the life, then a fade to nothing: a flash of 0.14 seconds
  // begins to fade at 0.07.
  burst.ColorOverLife = {{0.5f, {}}, {1, {1, 1, 1, 0}}};
  return burst;
}

void Draw(ParticleSystem& system, std::shared_ptr<Engine::Mesh> mesh, ParticleFacing facing,
          std::string_view material) {
  Engine::ParticleRenderer& renderer = system.Renderer();
  renderer.Mesh = std::move(mesh);
  renderer.Facing = facing;
  renderer.SetSharedMaterial(Engine::Material::Shared(material));
}

void Glow(ParticleSystem& system) {
  system.Renderer().SetSharedMaterial(Engine::Material::Shared("Glow"));
}

void KeepComing(ParticleSystem& system, float rate) {
  // The burst has to go, or the loop of 0.05 seconds would repeat it 20 times a second.
  system.Bursts.clear();
  system.Loops = true;
  system.Rate = rate;
}

ParticleSystem& AddFlash(Engine::GameObject& parent, float radius, Engine::Color glow) {
  ParticleSystem& star = AddBurst(parent, "Flash", 1, 0.14f);
  Draw(star, Star(), ParticleFacing::Camera);
  // The star's mesh reaches 1 from its middle, so the size is the radius of the flash.
  star.StartSize = radius;
  star.StartRotation = {0, 360};
  star.SizeOverLife = Engine::Curve::Through({{0, 0.6f}, {0.3f, 1}, {1, 0.7f}});

  // The halo hangs below the star, so the one reference returned stands for both.
  ParticleSystem& halo = AddBurst(star.Object(), "Halo", 1, 0.16f);
  halo.Renderer().SetSharedMaterial(Engine::Material::Shared("Flare"));
  halo.StartSize = 3 * radius;
  halo.StartColor = Engine::WithAlpha(glow, 0.6f);
  return star;
}

ParticleSystem& AddSparks(Engine::GameObject& parent, int count, float speed) {
  ParticleSystem& sparks = AddBurst(parent, "Sparks", count, {0.2f, 0.4f});
  Draw(sparks, Engine::Mesh::Quad(), ParticleFacing::Streak, "Glow");
  sparks.Emitter.Form = Emitter::Sphere;
  sparks.StartSpeed = {speed / 2, speed};
  sparks.StartSize = {0.1f, 0.16f};
  sparks.StartColor = Engine::Rgb(0xFFE090);
  sparks.Drag = 4;
  return sparks;
}

ParticleSystem& AddChips(Engine::GameObject& parent, int count, float size, Kit::Shades shades) {
  ParticleSystem& chips = AddBurst(parent, "Chips", count, {0.5f, 0.75f}, {.Turn = facingUp});
  Draw(chips, Engine::Mesh::Cube(), ParticleFacing::Tumbling, "Lit");
  chips.Emitter.ConeAngle = 55;
  chips.StartSpeed = {3.5f, 6.5f};
  chips.StartSize = {size / 2, size};
  chips.StartRotation = {0, 360};
  chips.Spin = {-400, 400};
  chips.StartColor = shades.Dark.Color;
  chips.OtherStartColor = shades.Light.Color;
  chips.Acceleration = {0, -18, 0};
  // Chips go by shrinking over the last 30% of their life, so the burst's fade is taken off.
  chips.ColorOverLife.clear();
  chips.SizeOverLife = Engine::Curve::Through({{0, 1}, {0.7f, 1}, {1, 0}});
  return chips;
}

ParticleSystem& AddClouds(Engine::GameObject& parent, float radius, Engine::Color color) {
  ParticleSystem& clouds = AddBurst(parent, "Clouds", 16, {0.5f, 0.8f}, {{0, 0.45f, 0}, facingUp});
  // Sizes and speeds grow with the radius but the life does not, so a large cloud spreads in the
  // same time as a small one. A radius of 2 starts on a ring of 0.8 with speeds of 4 to 6.
  clouds.Emitter = {.Form = Emitter::Ring, .Radius = radius * 0.4f};
  clouds.StartSpeed = {2 * radius, 3 * radius};
  clouds.Drag = 4;
  clouds.Acceleration = {0, 2, 0};
  clouds.StartSize = {0.55f * radius, 0.85f * radius};
  clouds.SizeOverLife = Engine::Curve::Linear({0, 0.6f}, {1, 1.2f});
  clouds.StartColor = color;
  return clouds;
}

ParticleSystem& AddShockWave(Engine::GameObject& parent, float radius, Engine::Color color) {
  ParticleSystem& wave = AddBurst(parent, "ShockWave", 1, 0.35f, flatOnGround);
  Draw(wave, Wave(), ParticleFacing::Ground);
  wave.StartSize = radius;
  wave.StartColor = color;
  // The mesh has a radius of 1, so for a radius of 2 the ring starts at 0.6, is at 1.9 after about
  // 0.12 seconds, and ends at 2.3.
  wave.SizeOverLife = Engine::Curve::Through({{0, 0.3f}, {0.35f, 0.95f}, {1, 1.15f}});
  return wave;
}

ParticleSystem& AddEmbers(Engine::GameObject& parent, float radius, float rate) {
  ParticleSystem& embers = AddBurst(parent, "Embers", 0, {0.5f, 1}, {{0, 0.2f, 0}, facingUp});
  // The rate also sets how many are seen at once: at 40 a second and lives of 0.5 to 1 second,
  // about 30.
  KeepComing(embers, rate);
  Glow(embers);
  embers.Emitter = {.Radius = radius, .ConeAngle = 10};
  embers.StartSpeed = {0.8f, 2};
  embers.StartSize = {0.14f, 0.3f};
  embers.StartColor = Engine::Rgb(0xFF6018);
  embers.OtherStartColor = Engine::Rgb(0xFFD070);
  return embers;
}

ParticleSystem& AddFireball(Engine::GameObject& parent, float radius) {
  ParticleSystem& fire = AddBurst(parent, "Fireball", 22, {0.3f, 0.75f}, {{0, 0.8f, 0}});
  fire.Emitter = {.Form = Emitter::Sphere, .Radius = 0.2f * radius};
  fire.StartSpeed = {1.5f * radius, 3 * radius};
  fire.Drag = 5;
  fire.Acceleration = {0, 6, 0};
  Draw(fire, Kit::MeshOf("Billow"), ParticleFacing::Tumbling, "Lit");
  fire.StartSize = {0.16f * radius, 0.3f * radius};
  fire.StartRotation = {0, 360};
  fire.SizeOverLife = Engine::Curve::Through({{0, 0.5f}, {0.25f, 1}, {0.6f, 0.8f}, {1, 0}});
  fire.ColorOverLife = {{0, Engine::Rgb(0xFFF8C8)},
                        {0.2f, Engine::Rgb(0xFFC840)},
                        {0.5f, Engine::Rgb(0xF05820)},
                        {0.85f, Engine::Rgb(0x483840)}};
  AddFlash(fire.Object(), 0.7f * radius);
  AddSparks(fire.Object(), 20, 6 * radius);
  // The fireball's middle is 0.8 above its parent. The part between takes the wave down again by
  // as much, since AddShockWave brings a placement of its own.
  AddShockWave(Kit::AddPart(fire.Object(), "Ground", {{0, -0.8f, 0}}), radius, Engine::Rgb(0xFFC070));
  return fire;
}

}  // namespace Game::Armoury
