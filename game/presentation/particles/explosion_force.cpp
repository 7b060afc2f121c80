/*
 * Throws nearby rigid bodies outwards from one centre, where the optional effect also appears,
 * then waits a quarter of a second and switches its own object off.
 */
#include "game/presentation/particles/explosion_force.h"

#include "engine/async/waits.h"
#include "engine/physics/colliders.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigid_body.h"

namespace Game {

Engine::Routine ExplosionForce::Explode() {
  const Engine::Vector3 centre = (explosionCenter ? *explosionCenter : Object()).Transform.Position();
  for (const Engine::Collider* collider : Engine::Physics::OverlapSphere(centre, explosionRadius)) {
    auto* body = collider->Object().Get<Engine::RigidBody>();
    if (!body) continue;
    // A kinematic body does not respond to forces, so it is released first, and it stays released.
    body->SetKinematic(false);
    body->AddExplosionForce(explosionForce, centre, explosionRadius);
  }
  if (exploParticle) Engine::Instantiate(*exploParticle, centre);
  co_await Engine::RealSeconds{0.25};
  Object().SetActive(false);
}

}  // namespace Game
