// What the feet of a player leave behind in each land, and what surrounds him at a new level.

#include "content/weapons/bursts.h"
#include "engine/render/particles/particle_renderer.h"
#include "engine/scene/scene.h"

namespace Game::Characters {
namespace {

using Engine::GameObject;
using Engine::ParticleSystem;
using Engine::Rgb;

// The effect is made at the foot, however high and turned that is.
class OnTheGround final : public Engine::Component {
  void OnCreated() override {
    // Keeps x and z and sets the height to 0: a foot at (2, 0.3, 5) leaves its mark at (2, 0, 5).
    // This takes for granted that the ground lies at 0.
    Object().Transform.SetPosition(Object().Transform.Position() * Engine::Vector3(1, 0, 1));
    Object().Transform.SetRotation(Engine::noRotation);
  }
};

// Shared by steps and sprints, which differ in size. 0.4 gives puffs of 0.28 to 0.4 that start at
// half of that, grow to 1.3 times and fade while they rise.
void MakeDust(ParticleSystem& dust, Engine::Color color, float size) {
  dust.Emitter.Form = Engine::EmitterShape::Kind::Sphere;
  dust.StartSpeed = {0.2f, 0.6f};
  dust.StartSize = {0.7f * size, size};
  dust.StartColor = color;
  dust.Acceleration = {0, 0.9f, 0};
  dust.SizeOverLife = Engine::Curve::Linear({0, 0.5f}, {1, 1.3f});
  dust.ColorOverLife = {{0, {}}, {1, {1, 1, 1, 0}}};
}

// The land's name completes both template names, so "Swamp" gives VFX_Footsteps_Swamp and
// VFX_Sprint_Swamp. The colours are copied, as the functions run later.
void AddFooting(const std::string& land, Engine::Color dust, Engine::Color print) {
  Engine::Template("VFX_Footsteps_" + land, [=](GameObject& root) {
    Armoury::PlayOnce(root).Add<OnTheGround>();
    MakeDust(Armoury::AddBurst(root, "Dust", 2, {0.3f, 0.45f}, {{0, 0.15f, 0}}), dust, 0.4f);
    // A print colour without alpha means ground that takes no prints, as in the forest. Dust is
    // still raised.
    if (print.a == 0) return;
    ParticleSystem& mark = Armoury::AddBurst(root, "Print", 1, 1.6f, Armoury::flatOnGround);
    mark.Renderer().Facing = Engine::ParticleFacing::Ground;
    mark.StartSize = 0.42f;
    mark.StartColor = print;
  });
  Engine::Template("VFX_Sprint_" + land, [=](GameObject& root) {
    root.Transform.SetLocalPosition({0, 0.25f, -0.2f});
    auto& trail = root.Add<ParticleSystem>();
    trail.PlaysOnStart = false;
    trail.Loops = true;
    // Counts by the way covered, not by time, so a runner who stops leaves no more dust though the
    // effect loops.
    trail.RateByWay = 3;
    trail.SetStartLifetime({0.4f, 0.6f});
    MakeDust(trail, dust, 0.8f);
  });
}

// The value is of no use in itself. Initialising it runs the calls at the start of the program.
[[maybe_unused]] const bool areFootingsAdded = [] {
  AddFooting("Forest", Rgb(0xD8C098, 0.55f), Rgb(0, 0));
  AddFooting("Tundra", Rgb(0xFFFFFF, 0.8f), Rgb(0x5874A8, 0.6f));
  AddFooting("Swamp", Rgb(0x98B898, 0.5f), Rgb(0x1C3028, 0.5f));
  AddFooting("Desert", Rgb(0xF0D8A8, 0.7f), Rgb(0x8C5838, 0.5f));
  return true;
}();

const Engine::Template levelUpEffect("VFX_LevelUp", [](GameObject& root) {
  constexpr Engine::Color gold = Rgb(0xFFD25E);
  root.Add<ParticleSystem>().SetDuration(0.05f);
  Armoury::AddFlash(root, 1.6f, gold);
  // One below the root, so the effect has to be placed about a metre above the ground.
  GameObject& feet = Kit::AddPart(root, "Feet", {{0, -1, 0}});
  ParticleSystem& waves = Armoury::AddShockWave(feet, 2.6f, gold);
  waves.SetDuration(0.5f);
  waves.SetStartLifetime(0.7f);
  // Three rings, 0.2 seconds apart. The duration of 0.5 has to reach past the last of them, which
  // is gone after 1.1 seconds.
  waves.Bursts = {{0, 1}, {0.2f, 1}, {0.4f, 1}};

  ParticleSystem& rays = Armoury::AddEmbers(feet, 0.9f, 70);
  rays.Loops = false;
  rays.SetDuration(0.9f);
  rays.StartSpeed = {3, 6};
  rays.StartColor = gold;
  rays.Renderer().Facing = Engine::ParticleFacing::Streak;
  rays.Renderer().StreakSeconds = 0.18f;
  // Comes last, so that it reaches the parts added above. They then wait until somebody plays the
  // effect.
  for (ParticleSystem* part : root.GetAllBelow<ParticleSystem>(GameObject::Which::All)) part->PlaysOnStart = false;
});

}  // namespace
}  // namespace Game::Characters
