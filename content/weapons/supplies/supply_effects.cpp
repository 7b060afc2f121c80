// What shows while consumables do their work.
#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "engine/render/particles/particle_renderer.h"
#include "engine/scene/scene.h"
#include "game/presentation/sound/sound_manager.h"

namespace Game::Supplies {
namespace {

using Engine::GameObject;
using Engine::ParticleSystem;

// The upright bar is 0.11 deep and the other 0.1, so their front faces don't share a plane and
// flicker where the bars cross.
const Kit::Model healingCrossModel("HealingCross", [](Kit::Shape& shape) {
  constexpr Kit::Paint green = Kit::Glowing(0x58F08C);
  shape.Box({0, 0, 0}, {1, 0.34, 0.1}, green, {.Bevel = 0});
  shape.Box({0, 0, 0}, {0.34, 1, 0.11}, green, {.Bevel = 0});
});
const Kit::Model clodModel("Clod", [](Kit::Shape& shape) { shape.Blob({0, 0, 0}, 0.5, {0x4A3020, 0x8C6240}); });

// It goes upwards however its parent is turned, and takes its object along when it ends.
class Upright final : public Engine::Component {
  // A turn of -90 degrees about x lays the object's z axis along +y. It is set once, at creation.
  void OnCreated() override { Object().Transform.SetRotation(Engine::FromAngles({-90, 0, 0})); }
};

// Plays its sound when the object starts and not while the template builds it, so Event can be
// filled in after Add.
class Audible final : public Engine::Component {
 public:
  std::string Event;

 private:
  void OnStarted() override { PlaySound(Event, Object()); }
};

// Callers set the rest on the system that this returns. Without a model the particles take the
// "Glow" material and keep the renderer's own mesh. The stop action removes the whole object, so
// nothing that should outlast the puff belongs on it.
ParticleSystem& AddPuff(GameObject& object, int count, std::string_view model = {}) {
  auto& puff = object.Add<ParticleSystem>();
  object.Add<Upright>();
  puff.Bursts = {{.Count = count}};
  puff.StopAction = Engine::ParticleStopAction::Destroy;
  puff.SizeOverLife = Engine::Curve::Through({{0, 0.4}, {0.2, 1}, {0.7, 0.9}, {1, 0}});
  puff.Renderer().SetSharedMaterial(Engine::Material::Shared(model.empty() ? "Glow" : "Lit"));
  if (!model.empty()) puff.Renderer().Mesh = Kit::MeshOf(model);
  return puff;
}

void ThrowDirt(GameObject& root, int clods, float radius) {
  root.Add<Audible>().Event = "Play_use_shovel";
  ParticleSystem& dirt = AddPuff(root, clods, "Clod");
  dirt.Renderer().Facing = Engine::ParticleFacing::Tumbling;
  dirt.Emitter = {.Radius = radius, .ConeAngle = 32};
  dirt.StartSpeed = {3, 5.5f};
  dirt.StartSize = {0.12f, 0.28f};
  dirt.Spin = {-300, 300};
  // A clod thrown straight up at 5.5 rises for 5.5 / 14 = 0.39 s and is back at its height after
  // 0.79 s, just within the longest lifetime of 0.8 s.
  dirt.Acceleration = {0, -14, 0};
  dirt.SetStartLifetime({0.55f, 0.8f});
}

const Engine::Template healEffect("VFX_Heal", [](GameObject& root) {
  root.Add<Audible>().Event = "Play_use_bandages";
  ParticleSystem& crosses = AddPuff(root, 4, "HealingCross");
  // Four crosses burst out at once, and 14 a second over 0.6 s add about eight more.
  crosses.Rate = 14;
  crosses.SetDuration(0.6f);
  crosses.Emitter = {.Radius = 0.75f, .ConeAngle = 4};
  crosses.StartSpeed = {1.8f, 2.8f};
  crosses.StartSize = {0.25f, 0.42f};
  crosses.SetStartLifetime({0.8f, 1.1f});
});

const Engine::Template digEffect("VFX_Shovel_Dig", [](GameObject& root) { ThrowDirt(root, 9, 0.1f); });
const Engine::Template unburyEffect("VFX_Shovel_Unbury", [](GameObject& root) { ThrowDirt(root, 26, 0.6f); });
const Engine::Template trapLaidEffect("VFX_Trap_Laid", [](GameObject& root) { ThrowDirt(root, 6, 0.4f); });

const Engine::Template trapSnapEffect("VFX_Trap_Snap", [](GameObject& root) {
  root.Add<Audible>().Event = "Play_use_jawtrap";
  ParticleSystem& sparks = AddPuff(root, 16);
  sparks.Renderer().Facing = Engine::ParticleFacing::Streak;
  sparks.Emitter = {.Radius = 0.2f, .ConeAngle = 65};
  sparks.StartColor = Engine::Rgb(0xFFD890);
  sparks.StartSpeed = {4, 7};
  sparks.StartSize = 0.14f;
  sparks.Drag = 4;
  sparks.SetStartLifetime({0.2f, 0.4f});
});

// This one doesn't go through AddPuff, so it gets no sound, no Upright and no stop action here.
const Engine::Template torchFlameEffect("VFX_Torch_Flame",
                                        [](GameObject& root) { Kit::AddFire(root, {0, 0, 0}, 0.45f); });

}  // namespace
}  // namespace Game::Supplies
