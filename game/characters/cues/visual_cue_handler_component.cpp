/*
 * Spawns an object for each configured cue that an applied tag matches, and destroys it when that
 * tag is removed. OnCreated resolves the tag names once, so later changes to VisualCues have no
 * effect.
 */
#include "game/characters/cues/visual_cue_handler_component.h"

#include "game/effects/tags/gameplay_tags.h"

namespace Game {

void VisualCueHandlerComponent::OnCreated() {
  for (const VisualCueHandler& cue : VisualCues) {
    runtimeVisualCues_.push_back({GameplayEffects::GameplayTags::RequestTag(cue.GameplayTag), cue.Spawn, cue.Offset});
  }
}

void VisualCueHandlerComponent::OnTagApplied(const Tag& tag, float, float) {
  Engine::GameObject& bearer = Object().Parent() ? *Object().Parent() : Object();
  for (const RuntimeVisualCueHandler& cue : runtimeVisualCues_) {
    if (!tag.Matches(cue.tag) || !cue.objectToSpawn) continue;
    Engine::GameObject& visual = Engine::Instantiate(*cue.objectToSpawn, &bearer);
    visual.Transform.SetPosition(bearer.Transform.Position() + HeadSeenFrom(bearer) + cue.offset);
    visualsActive_.push_back({tag, visual});
  }
}

// Compares for equality, since the list holds the applied tag and not the cue's: what A.B spawned
// through a cue for A goes only when A.B is removed.
void VisualCueHandlerComponent::OnTagRemoved(const Tag& tag) {
  for (const ActiveVisual& visual : visualsActive_) {
    if (visual.tag == tag && visual.spawnedObject) Engine::Destroy(*visual.spawnedObject);
  }
  std::erase_if(visualsActive_, [&](const ActiveVisual& visual) { return visual.tag == tag; });
}

}  // namespace Game
