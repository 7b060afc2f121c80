// What drifts through the picture. Each is a child of the main camera, and fills a box of air above the ground.

#include "content/kit/model.h"
#include "content/kit/palette.h"
#include "engine/render/particles/particle_renderer.h"
#include "engine/render/particles/particle_system.h"
#include "engine/scene/scene.h"

namespace Game::Lighting {
namespace {

using Engine::GameObject;
using Engine::ParticleSystem;
using Engine::Rgb;

// Keeps its object level, at some height above the ground that its parent looks at.
class OverTheView final : public Engine::Component {
 public:
  float Height = 0;

 private:
  void OnCreated() override { OnLateFrame(); }

  // Follows the line of sight down to Height. From 12 m up, with a Height of 4.4 and a forward y
  // of -0.5, that is 7.6 / 0.5 = 15.2 m along it. The bound of 0.2 stops a nearly level view from
  // sending the box off to the horizon.
  void OnLateFrame() override {
    if (!Object().Parent()) return;
    const Engine::Transform& eye = Object().Parent()->Transform;
    const float way = (eye.Position().y - Height) / std::max(-eye.Forward().y, 0.2f);
    Object().Transform.SetPosition(eye.Position() + eye.Forward() * way);
    // As a child it would otherwise tilt with the camera, and the box with it.
    Object().Transform.SetRotation(Engine::noRotation);
  }
};

// The tables below fill this in by position, so the order of the fields counts. The last three may
// be left out, as Snow does.
struct Drift {
  float Rate;
  Engine::RandomRange Size;
  Engine::Color Color;
  Engine::Vector3 Wind;  // metres a second, falling included
  float Seconds = 3.5f;
  float Ceiling = 8;
  // Only a view: the text has to outlive the template, as a literal does.
  std::string_view Material = "Puff";
};

ParticleSystem& AddDrift(GameObject& root, const Drift& drift) {
  constexpr float airResistance = 3;
  // Puts the middle of the box 0.4 m higher than half its height, so a ceiling of 8 fills the air
  // from 0.4 to 8.4 m.
  root.Add<OverTheView>().Height = drift.Ceiling / 2 + 0.4f;
  auto& air = root.Add<ParticleSystem>();
  air.Loops = true;
  air.Rate = drift.Rate;
  air.Emitter = {.Form = Engine::EmitterShape::Kind::Box, .BoxSize = {36, drift.Ceiling, 26}};
  // With the default 3.5 seconds a particle lives 2.45 to 3.5. At Snow's rate of 130 that keeps
  // some 387 in the air.
  air.SetStartLifetime({0.7f * drift.Seconds, drift.Seconds});
  air.StartSpeed = {-1.5f, 1.5f};
  air.StartSize = drift.Size;
  air.StartColor = drift.Color;
  air.Drag = airResistance;
  // Drag and this push balance where the speed equals Wind, so snow settles at 1.5 m/s downwards
  // while its random start speed dies away.
  air.Acceleration = drift.Wind * airResistance;
  // Clear at both ends, so that none pops in or out.
  air.ColorOverLife = {{0, {1, 1, 1, 0}}, {0.2f, {}}, {0.7f, {}}, {1, {1, 1, 1, 0}}};
  air.Renderer().SetSharedMaterial(Engine::Material::Shared(drift.Material));
  air.Renderer().CastsShadows = false;
  return air;
}

Engine::Template Drifting(std::string address, Drift drift) {
  return {std::move(address), [drift](GameObject& root) { AddDrift(root, drift); }};
}

// Drizzle falls at about 13 m/s, so 0.08 seconds of its way make a streak of roughly a metre.
Engine::Template Streaking(std::string address, Drift drift, float streakSeconds) {
  return {std::move(address), [=](GameObject& root) {
            Engine::ParticleRenderer& renderer = AddDrift(root, drift).Renderer();
            renderer.Facing = Engine::ParticleFacing::Streak;
            renderer.StreakSeconds = streakSeconds;
          }};
}

const Kit::Model driftingLeafModel("Leaf", [](Kit::Shape& shape) {
  shape.Plate({{0, -0.6}, {-0.35, 0}, {0, 0.6}, {0.35, 0}}, Kit::Glowing(0xFFFFFF, 0.4f), {.Thickness = 0.08f});
});

const Engine::Template driftingLeaves("Weather/Leaves", [](GameObject& root) {
  ParticleSystem& leaves = AddDrift(root, {4, {0.2f, 0.3f}, Rgb(0xF8B83C), {1.1f, -0.8f, 0.3f}, 6, 7, "Lit"});
  leaves.OtherStartColor = Rgb(0xC8582A);
  leaves.StartRotation = {0, 360};
  leaves.Spin = {-160, 160};
  // Leaves grow and shrink at the ends of their life instead of fading, by the curve below.
  leaves.ColorOverLife.clear();
  leaves.SizeOverLife = Engine::Curve::Through({{0, 0}, {0.1f, 1}, {0.9f, 1}, {1, 0}});
  leaves.Renderer().Mesh = Kit::MeshOf("Leaf");
  leaves.Renderer().Facing = Engine::ParticleFacing::Tumbling;
});

const Engine::Template weatherTemplates[] = {
    Drifting("Weather/Pollen", {10, {0.1f, 0.2f}, Rgb(0xFFF0A0, 0.7f), {0.3f, 0.05f, 0.1f}, 4, 2.5f, "Glow"}),
    Drifting("Weather/Fireflies", {16, {0.16f, 0.3f}, Rgb(0xE0FF80), {0.1f, 0.12f, 0}, 3.5f, 2, "Glow"}),
    Drifting("Weather/Wisps", {6, {0.25f, 0.5f}, Rgb(0x90FFC0, 0.7f), {0, 0.3f, 0}, 4, 1.5f, "Glow"}),
    Drifting("Weather/Motes", {12, {0.07f, 0.14f}, Rgb(0xFFD8A0, 0.5f), {0.08f, -0.05f, 0}, 4, 3, "Glow"}),
    Drifting("Weather/Snow", {130, {0.12f, 0.26f}, Rgb(0xFFFFFF), {0.9f, -1.5f, -0.2f}}),
    Streaking("Weather/Drizzle", {190, {0.05f, 0.07f}, Rgb(0xD8F0F0, 0.55f), {2, -13, 0}, 0.8f, 10}, 0.08f),
    Streaking("Weather/Dust", {40, {0.08f, 0.2f}, Rgb(0xFFF0D0, 0.5f), {7, 0.1f, 1}, 1.8f, 2}, 0.22f),
};

}  // namespace
}  // namespace Game::Lighting
