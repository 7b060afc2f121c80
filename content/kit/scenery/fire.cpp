/*
 * Builds glowing scenery and soot out of child objects. Fire, halo and fireflies share one
 * particle recipe and then set their own rate, size and lifetime. A fire also gets a point light
 * and a flame, and from then on one noise value a frame drives both, so that flame and light keep
 * time.
 */
#include "content/kit/scenery/fire.h"

#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "engine/render/lights/light.h"
#include "engine/render/particles/particle_renderer.h"
#include "engine/render/particles/particle_system.h"
#include "engine/scene/frame_loop.h"

namespace Game::Kit {
namespace {

// Light must be set before the first frame, as OnFrame uses it unchecked; AddFire does so in the
// statement that adds this.
class Flicker final : public Engine::Component {
 public:
  Engine::Ref<Engine::Light> Light;

 private:
  void OnFrame() override {
    seconds_ += Engine::Time::Delta();
    // The position is part of the noise, so that fires at different x don't flicker in step.
    const float flare = Noise({seconds_, Object().Transform.Position().x}, 5);
    // It narrows as it grows and so keeps its volume: a flare of 1 gives 0.93 * 1.16 * 0.93, about
    // 1.
    Object().Transform.SetLocalScale({1 - 0.07f * flare, 1 + 0.16f * flare, 1 - 0.07f * flare});
    Object().Transform.SetLocalRotation(Engine::FromAngles({5 * Noise({seconds_, 9}, 3), 70 * seconds_, 0}));
    Light->Intensity = 2.5f + 0.3f * flare;
  }

  float seconds_ = 0;
};

// Soft dots of light that rise, swell and fade.
Engine::ParticleSystem& AddGlimmer(Engine::GameObject& parent, std::string name, Vector3 position,
                                   Engine::Color color) {
  auto& glimmer = AddPart(parent, std::move(name), {position, {-90, 0, 0}}).Add<Engine::ParticleSystem>();
  glimmer.Loops = true;
  glimmer.StartColor = color;
  // Alpha is 0 at both ends, so that no dot pops up or vanishes at once.
  glimmer.ColorOverLife = {{0, {1, 1, 1, 0}}, {0.2f, {}}, {0.6f, {}}, {1, {1, 1, 1, 0}}};
  glimmer.Renderer().SetSharedMaterial(Engine::Material::Shared("Glow"));
  return glimmer;
}

}  // namespace

Engine::GameObject& AddFire(Engine::GameObject& parent, Vector3 foot, float size) {
  Engine::GameObject& fire = AddPart(parent, "Fire", {foot});
  auto& light = AddPart(fire, "Light", {{0, 0.85f * size, 0}}).Add<Engine::Light>();
  light.Kind = Engine::LightKind::Point;
  light.Color = {1, 0.33f, 0.06f};
  light.Range = 2 + 2.6f * size;
  Place(AddPart(fire, "Blaze", {.Scale = size}), "Flame").Add<Flicker>().Light = light;

  AddHalo(fire, {0, 0.9f * size, 0}, 1.5f * size, Engine::Rgb(0xFF6018, 0.22f));
  Engine::ParticleSystem& sparks = AddGlimmer(fire, "Sparks", {0, 0.6f * size, 0}, Engine::Rgb(0xFFC060));
  sparks.Rate = 8 * size;
  sparks.Emitter.Radius = 0.2f * size;
  sparks.StartSpeed = {0.8f * size, 1.6f * size};
  sparks.StartSize = {0.08f, 0.16f};
  sparks.SetStartLifetime({0.8f, 1.5f});
  return fire;
}

Engine::GameObject& AddHalo(Engine::GameObject& parent, Vector3 middle, float radius, Engine::Color color) {
  // Three a second that live for a second lie about three deep, so each gets half the alpha: 0.22
  // becomes 0.11.
  Engine::ParticleSystem& halo = AddGlimmer(parent, "Halo", middle, Engine::WithAlpha(color, color.a / 2));
  halo.IsInWorldSpace = false;
  halo.Rate = 3;
  halo.StartSpeed = 0;
  halo.StartSize = {1.8f * radius, 2.2f * radius};
  halo.SetStartLifetime(1);
  return halo.Object();
}

// The ground's own colours are as coarse as its facets.
Engine::GameObject& AddSoot(Engine::GameObject& parent, Vector3 middle, float radius) {
  constexpr float clearOfTheGround = 0.06f;
  // Lifted so that it doesn't fight with the ground for the same depth, and laid flat; the scale
  // is a diameter.
  Engine::GameObject& soot = AddPart(parent, "Soot", {middle + Engine::up * clearOfTheGround, {90, 0, 0}, 2 * radius});
  auto& smudge = soot.Add<Engine::MeshRenderer>();
  smudge.SetMesh(Engine::Mesh::Quad());
  smudge.SetSharedMaterial(Engine::Material::Shared("Puff"));
  smudge.Tint = Engine::Rgb(0x241C1C, 0.85f);
  smudge.CastsShadows = smudge.ReceivesShadows = false;
  return soot;
}

Engine::GameObject& AddFireflies(Engine::GameObject& parent, Vector3 middle, Vector2 area) {
  Engine::ParticleSystem& flies = AddGlimmer(parent, "Fireflies", middle, Engine::Rgb(0xFFF0A0));
  // 20 by 10 metres give 4 a second, which is about 13 at a time.
  flies.Rate = area.x * area.y / 50;
  // AddGlimmer's turn about x makes the box's third side its height.
  flies.Emitter = {.Form = Engine::EmitterShape::Kind::Box, .BoxSize = {area, 1.4f}};
  flies.StartSpeed = {0.05f, 0.2f};
  flies.StartSize = {0.12f, 0.22f};
  flies.Acceleration = {0.08f, 0, 0.03f};
  flies.SetStartLifetime({2.5f, 4});
  return flies.Object();
}

}  // namespace Game::Kit
