/*
 * Answers damage with sound, debris and movement. At its start a look subscribes to the health
 * above it; a hit then throws chips and makes it shudder, and a death leaves remains and hides it.
 * Debris is an object of its own, placed where the look stands and turned along the blow, so it
 * stays when the look goes. The material decides the manner: with a crown the prop leans and falls
 * as a tree, without one it is squashed and crumbles.
 */
#include "content/props/looks/stuff.h"

#include "content/weapons/bursts.h"
#include "engine/animation/simple_animation.h"
#include "engine/async/waits.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/health/health_component.h"
#include "game/presentation/objects/destroyers.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/behaviours/directions.h"

namespace Game::Props {

using Engine::GameObject;
using Engine::Pose;
using Engine::Vector3;

static GameObject& LeaveBehind(const GameObject& look, Vector3 heading, Engine::Template::Builder build) {
  return Engine::Instantiate(*Engine::Template::Unlisted("Debris", std::move(build)), look.Transform.Position(),
                             Engine::LookAlong(heading));
}

// AddChips sets up the burst, and the lines after it replace its mesh, emitter and lifetime, so
// they have to follow it.
static Engine::ParticleSystem& AddFoliage(GameObject& parent, Vector3 middle, int count, Kit::Shades shades) {
  Engine::ParticleSystem& leaves = Armoury::AddChips(Kit::AddPart(parent, "Foliage", {middle}), count, 0.36f, shades);
  Armoury::Draw(leaves, Kit::MeshOf("Leaf"), Engine::ParticleFacing::Tumbling, "Lit");
  leaves.Emitter = {.Form = Engine::EmitterShape::Kind::Sphere, .Radius = 1};
  leaves.Drag = 5;
  leaves.Acceleration = {0, -9, 0};
  leaves.SetStartLifetime({0.8f, 1.3f});
  return leaves;
}

void StruckLook::OnStarted() {
  // Kept from before the first shudder, so that each one swings about the same pose and returns to
  // it, however quickly the hits follow each other.
  atRest_ = Object().Transform.LocalRotation();
  auto* health = Object().GetAbove<HealthComponent>();
  if (!health) return;
  health->DamageReceivedEvent.Subscribe(*this, [this](DamageReceivedEventArgs& hit) { OnHit(hit); });
  health->DeathEvent.Subscribe(*this, [this](HealthComponent&, const DamageReceivedEventArgs& hit) { OnDeath(hit); });
}

Vector3 StruckLook::PushOf(const DamageReceivedEventArgs& hit) const {
  if (!hit.Inflictor) return Engine::forward;
  const Vector3 away = OnGround(Object().Transform.Position() - hit.Inflictor->Transform.Position());
  // Normalizing a vector of no length would give NaN, so an inflictor within 0.01 on the ground
  // counts as pushing forward, as does a hit without an inflictor.
  return glm::length(away) > 0.01f ? glm::normalize(away) : Engine::forward;
}

void StruckLook::OnHit(const DamageReceivedEventArgs& hit) {
  if (!IsActive()) return;
  PlaySound(std::string("Play_hit_") + Stuff.Sound, Object());
  LeaveBehind(Object(), PushOf(hit), [this](GameObject& root) {
    Armoury::PlayOnce(root);
    Armoury::AddChips(Kit::AddPart(root, "Cut", {{0, 0.6f, -0.3f}, {-25, 0, 0}}), 8, 0.17f, Stuff.Chips);
    if (Stuff.Crown) AddFoliage(root, {0, 0.65f * Height, 0}, 9, *Stuff.Crown);
  });
  // Two shudders at once would overwrite each other's pose. The one that is stopped never gets to
  // its last lines, but the new one sets rotation and scale from the rest pose, so no lean adds
  // up.
  StopRoutines();
  (void)StartRoutine(Shudder(PushOf(hit)));
}

// Tall things lean from the blow and swing back; low ones are squashed.
Engine::Routine StruckLook::Shudder(Vector3 push) {
  constexpr float seconds = 0.5f;
  Engine::Transform& placement = Object().Transform;
  // The push is in world space and the rotation is local, hence the inverse of the parent's. A
  // push along z gives the axis x, about which the top tips towards z, away from the blow.
  const Vector3 axis = glm::inverse(Object().Parent()->Transform.Rotation()) * glm::cross(Engine::up, push);
  for (float elapsed = 0; elapsed < seconds; elapsed += Engine::Time::Delta()) {
    // The offset of 0.6 makes the blow show at once: the swing starts at about 0.56, a lean of
    // some 3 degrees. It fades with the square of the time left, to a quarter of its width after
    // 0.25 s.
    const float swing = std::sin(30 * elapsed + 0.6f) * std::pow(1 - elapsed / seconds, 2.f);
    placement.SetLocalRotation(glm::angleAxis(0.09f * swing, axis) * atRest_);
    if (!Stuff.Crown) placement.SetLocalScale(Vector3(1) + Vector3(0.06f, -0.12f, 0.06f) * swing);
    co_await Engine::NextFrame{};
  }
  // The loop ends on a frame just short of the full time, which would leave a trace of the last
  // swing.
  placement.SetLocalRotation(atRest_);
  placement.SetLocalScale(Vector3(1));
}

void StruckLook::OnDeath(const DamageReceivedEventArgs& hit) {
  GameObject& remains = LeaveBehind(Object(), PushOf(hit), [this](GameObject& root) {
    // Longer than the fall of a tree, whose clip ends at 2.6 s.
    root.Add<SelfDestroyer>().LifeTime = 3;
    if (Stuff.Crown) return AddFall(root);
    Armoury::AddChips(Kit::AddPart(root, "Heart", {{0, 0.3f, 0}}), 22, 0.34f, Stuff.Chips).Emitter.Radius = 0.45f;
    Armoury::AddClouds(root, 0.9f, Armoury::dustColor);
  });
  // Played on the remains, since the look itself is hidden right after.
  PlaySound(Stuff.Crown ? "Play_tree_fall" : std::string("Play_break_") + Stuff.Sound, remains);
  Object().SetActive(false);
}

// It falls along z, bounces, and is gone in a cloud.
void StruckLook::AddFall(GameObject& remains) const {
  constexpr float landing = 0.8f;
  GameObject& trunk = Kit::AddPart(remains, "Trunk").AddChild("Tree");
  // The falling tree borrows the mesh of the look, so a prop with a crown must have a mesh
  // renderer below its look.
  trunk.Add<Engine::MeshRenderer>().SetMesh(Object().GetBelow<Engine::MeshRenderer>(GameObject::Which::All)->Mesh());
  Kit::Place(remains, "Stump", {.Scale = 0.7f});

  // Where the crown comes down once the tree lies along z: 2.22 away for an alder 3.7 high.
  GameObject& crash = Kit::AddPart(remains, "Crash", {{0, 0, 0.6f * Height}});
  Armoury::AddClouds(crash, 1.4f, Armoury::dustColor);
  AddFoliage(crash, {0, 1, 0}, 26, *Stuff.Crown);
  // Off until the clip shows it at the landing, so that dust and leaves do not burst out while the
  // tree still stands.
  crash.SetActive(false);

  const auto leaning = [](float degrees) { return Pose().Turn("Trunk", {degrees, 0, 0}).Move("Trunk", {0, 0.25f, 0}); };
  auto& animation = remains.Add<Engine::SimpleAnimation>();
  animation.PlaysAtStart = true;
  // Down at 0.8 s, up again to 75 degrees at 0.93 and down at 1.08. The trunk has thinned to
  // nothing by 1.35, and the stump shrinks away last, by 2.6.
  animation.AddClip(Engine::AnimationClip::Once("Fall", 2.6f)
                        .Key(0, {})
                        .Key(landing, leaning(82), Engine::Ease::InQuad)
                        .Key(landing + 0.13f, leaning(75))
                        .Key(landing + 0.28f, leaning(82))
                        .Key(landing + 0.55f, leaning(84).Scale("Trunk", {0, 0.8f, 0}))
                        .Key(2.2f, leaning(84).Scale("Trunk", 0))
                        .Key(2.6f, leaning(84).Scale("Trunk", 0).Scale("Stump", 0))
                        .Detail(0, Pose().Show("Crash", false))
                        .Detail(landing, Pose().Show("Crash", true)));
}

}  // namespace Game::Props
