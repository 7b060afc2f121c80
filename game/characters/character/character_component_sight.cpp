/*
 * Decides whether a character has a clear view of a target. The ray starts at eye height and runs
 * parallel to the line between the two positions. A target whose classes aren't exactly Player,
 * Ally or Enemy counts as seen without a ray.
 */
#include "engine/physics/physics.h"
#include "game/characters/character/character_component.h"
#include "game/core/game_layers.h"

namespace Game {

// The icon over a bush takes taps, but hides nobody.
static constexpr Engine::LayerMask opaqueLayers =
    ~(Engine::LayerBit(GameLayers::SeeThrough) | Engine::LayerBit(GameLayers::TouchInteract));

static bool IsPartOf(const Engine::RayHit& hit, const ITargetable& target) {
  return hit.Object->GetAbove<ITargetable>() == &target;
}

// Other entities are looked past, but the first hit that is neither the target nor an entity ends
// the search.
static bool IsSeenPastEntities(const ITargetable& target, const Engine::Ray& look, float range) {
  for (const Engine::RayHit& hit : Engine::Physics::RaycastAll(look, range, opaqueLayers)) {
    if (IsPartOf(hit, target)) return true;
    if (!hit.Object->Get<EntityBaseComponent>()) return false;
  }
  return false;
}

bool CharacterComponent::CanSee(ITargetable* target, bool any, float distance) {
  if (!target) return false;
  const Game::TargetClass seen = target->TargetClasses();
  if (seen != TargetClass::Player && seen != TargetClass::Ally && seen != TargetClass::Enemy) return true;
  if (glm::distance(Position(), target->Position()) <= target->GetRadius()) return true;  // no ray hits it from within

  const Engine::Ray look{Position() + Engine::up * EyeHeight, target->Position() - Position()};
  // Players and allies look as far as their own sightRange, and the distance passed in is ignored.
  const float range = TargetClass == TargetClass::Player || TargetClass == TargetClass::Ally ? sightRange : distance;
  if (any) return IsSeenPastEntities(*target, look, range);
  // Here the first hit must belong to the target, so another character in between blocks the view.
  const auto hit = Engine::Physics::Raycast(look, range, opaqueLayers);
  return hit && IsPartOf(*hit, *target);
}

}  // namespace Game
