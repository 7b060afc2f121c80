/*
 * Fires a hitscan gun while the primary button is held. RailGun does the timing and aiming, and
 * needs a RailGunLogic on the same object to fire at all. That one emits a casting particle for
 * each shot and, when a target was found, draws rays to it and puts an impact effect at their end.
 * RailGunBeam separately animates a line's width and destroys its object when the animation is
 * over.
 */
#include "game/presentation/particles/rail_gun.h"

#include "engine/input/input.h"
#include "engine/physics/colliders.h"
#include "engine/physics/physics.h"
#include "engine/render/particles/particle_system.h"
#include "engine/render/renderers/line_renderer.h"
#include "engine/scene/frame_loop.h"
#include "game/presentation/objects/objects_finder.h"

namespace Game {

void RailGun::OnFrame() {
  sinceShot_ += Engine::Time::Delta();
  auto* logic = Object().Get<RailGunLogic>();
  // FireRate is the least number of seconds between shots: 0.25 allows at most four a second.
  if (!logic || !Engine::Input::Mouse().IsHeld || sinceShot_ < FireRate) return;

  const Engine::Ray ahead{Object().Transform.Position(), Object().Transform.Forward()};
  if (const auto hit = Engine::Physics::Raycast(ahead, MaxDistance, LayerMask)) {
    const Engine::GameObject* target = ObjectsFinderUtils::FindObjectInsideTransform(*hit->Object, Name);
    // Something was hit, but the search for Name found nothing in it. The timer is not reset, so
    // the next frame tries again.
    if (!target) return;
    logic->Fire(*target);
  } else {
    // Hitting nothing still counts as a shot and resets the timer.
    logic->FakeFire();
  }
  sinceShot_ = 0;
}

void RailGunLogic::OnStarted() {
  if (!CastingFx) return;
  castingFx_ = Engine::Instantiate(*CastingFx, &Object());
  castingFx_->Transform.SetLocalPosition({0, 0, 0});
}

void RailGunLogic::Fire(const Engine::GameObject& target) {
  FakeFire();
  CreateRay(target);
}

void RailGunLogic::FakeFire() {
  if (auto* particles = castingFx_ ? castingFx_->Get<Engine::ParticleSystem>() : nullptr) particles->Emit(1);
}

void RailGunLogic::CreateRay(const Engine::GameObject& target) {
  const auto* collider = target.Get<Engine::Collider>();
  // Aims at the middle of the collider's bounds, since an object's position may lie at its edge,
  // such as at its feet.
  const Engine::Vector3 end = collider ? collider->Bounds().Center() : target.Transform.Position();
  for (const auto& from : RailGunRays) {
    Engine::GameObject& ray = Engine::Instantiate(*from, Engine::Vector3(0));
    ray.Name = "Ray";
    ray.Transform.SetLocalScale(Engine::Vector3(1));
    ray.SetParent(&Object());
    // Both ends are fixed at the moment of the shot.
    if (auto* line = ray.Get<Engine::LineRenderer>()) line->Points = {Object().Transform.Position(), end};
  }
  if (ImpactFx) Engine::Instantiate(*ImpactFx, end);
}

void RailGunBeam::OnEnabled() {
  startTime_ = Engine::Time::Now();
}

void RailGunBeam::OnFrame() {
  const float width = WidthAnimation.Evaluate(static_cast<float>(Engine::Time::Now() - startTime_));
  if (auto* line = Object().Get<Engine::LineRenderer>()) line->Width = width;
  // Checked after Evaluate, so the line still gets its last width in this frame.
  if (WidthAnimation.IsAnimationFinished) Engine::Destroy(Object());
}

}  // namespace Game
