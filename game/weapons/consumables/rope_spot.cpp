/*
 * Treats a group of anchors as one: a rope on one of them deploys them all and turns their rope
 * spots into things to interact with.
 */
#include "game/weapons/consumables/rope_spot.h"

#include "game/levels/interaction/interactable_component.h"

namespace Game {

bool RopeManager::IsRopeDeployed() {
  const bool isDeployed =
      std::ranges::any_of(anchors, [](const auto& anchor) { return anchor && anchor->isRopeDeployed(); });
  // The question also acts: the first time it finds a rope, it passes the state on to the other
  // anchors, and justDeployed_ stops repeats.
  if (isDeployed && !std::exchange(justDeployed_, true)) PutIsDeployed();
  return isDeployed;
}

void RopeManager::PutIsDeployed() {
  for (const auto& anchor : anchors) {
    if (!anchor) continue;
    anchor->SetIsRopeDeployed(true);
    auto* spot = anchor->Object().Get<InteractableComponent>();
    if (!spot || !spot->IsAnyOf(TargetClass::RopeSpot)) continue;
    spot->DeleteTarget(TargetClass::RopeSpot);
    spot->AddNewTarget(TargetClass::Interactable);
  }
}

Engine::Routine RopeComponent::DelayRope() {
  co_await Engine::Seconds(delay);
  if (RopeVisual) RopeVisual->SetActive(true);
}

}  // namespace Game
