/*
 * Drives a projectile by setting its velocity in each physics step, until a contact freezes it,
 * places it at the hit and gives it a new time to live.
 */
#include "game/presentation/particles/flare_gun_projectile.h"

#include "engine/physics/rigid_body.h"
#include "engine/scene/contact.h"
#include "game/presentation/particles/particle_reactions.h"
#include "game/weapons/behaviours/directions.h"

namespace Game {

static void PlayForItsDuration(const Engine::Template* effect, Engine::Vector3 position, Engine::Quaternion rotation) {
  if (!effect) return;
  Engine::GameObject& playing = Engine::Instantiate(*effect, position, rotation);
  const auto* particles = playing.GetBelow<Engine::ParticleSystem>();
  // An effect without a particle system gets a delay of 0.
  Engine::Destroy(playing, particles ? particles->Duration() : 0);
}

void FlareGunProjectile::OnStarted() {
  constexpr double longestLife = 5;
  PlayForItsDuration(FlashFx.get(), Object().Transform.Position(), Engine::LookAlong(Object().Transform.Forward()));
  Engine::Destroy(Object(), longestLife);
}

void FlareGunProjectile::OnPhysicsStep() {
  auto* body = Object().Get<Engine::RigidBody>();
  // Speeds within 0.01 of zero leave the body's velocity untouched, while a negative one flies
  // backwards.
  if (body && canMove_ && std::abs(Speed) > 0.01f) body->Velocity = Object().Transform.Forward() * Speed;
}

void FlareGunProjectile::OnContactBegan(const Engine::Contact& contact) {
  // Without a point there is no place to stop at, so the projectile flies on.
  if (contact.Points.empty()) return;
  // Keeps later physics steps from writing the velocity again.
  canMove_ = false;
  if (auto* body = Object().Get<Engine::RigidBody>()) body->FreezeAll();

  const Engine::Vector3 touched = contact.Points.front().Position;
  // With HitOffset 0.5 and the emitter straight above, the projectile and its hit effect end up
  // 0.5 above the touched point.
  const Engine::Vector3 place = touched + DirectionOf(EmitterPosition - touched) * HitOffset;
  PlayForItsDuration(HitFx.get(), place, Engine::noRotation);
  Object().Transform.SetPosition(place);
  if (AttachToCollider) Object().SetParent(&RootOf(contact.Other));
  Engine::Destroy(Object(), LifeTimeAfterCollision);
}

}  // namespace Game
