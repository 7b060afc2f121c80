/*
 * Casts a ray each frame from half a unit above its position, along its own down axis, and keeps
 * the last normal when nothing is hit.
 */
#include "game/characters/enemies/ai_arbitrary_surface.h"

#include "engine/physics/physics.h"

namespace Game {

void AIArbitrarySurface::OnFrame() {
  PathFollower::OnFrame();
  const Engine::Transform& transform = Object().Transform;
  const Engine::Ray downwards{transform.Position() + transform.Up() * 0.5f, -transform.Up()};
  if (const auto ground = Engine::Physics::Raycast(downwards, 2, groundMask)) interpolatedUp_ = ground->Normal;
}

}  // namespace Game
