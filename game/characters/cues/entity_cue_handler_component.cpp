/*
 * Finds for a cue handler the entity that it belongs to and the anchors of its visuals, from which
 * it works out where the head is.
 */
#include "game/characters/cues/entity_cue_handler_component.h"

#include "game/characters/entity/entity_base_component.h"
#include "game/weapons/visuals/visual_anchors_component.h"

namespace Game {

Engine::GameObject& EntityCueHandlerComponent::Owner() const {
  const auto* entity = GetOwnerEntity<EntityBaseComponent>();
  return entity ? entity->Object() : Object();
}

VisualAnchorsComponent* EntityCueHandlerComponent::FindVisualAnchors() {
  // Searches below the parent, so siblings are found too. A failed search is repeated on the next
  // call.
  if (!cachedVisualAnchors_ && Object().Parent()) {
    cachedVisualAnchors_ = Object().Parent()->GetBelow<VisualAnchorsComponent>();
  }
  return cachedVisualAnchors_.Get();
}

Engine::Vector3 EntityCueHandlerComponent::HeadSeenFrom(const Engine::GameObject& object) {
  const VisualAnchorsComponent* anchors = FindVisualAnchors();
  if (!anchors || !anchors->Head) return {0, 0, 0};
  // An offset, not a position: a head at height 1.8 seen from an object at 1.0 gives 0.8.
  return anchors->Head->Transform.Position() - object.Transform.Position();
}

}  // namespace Game
