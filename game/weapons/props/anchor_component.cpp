/*
 * Stores the anchor's own rope flag and removes its icon, while the waiting query reads the
 * manager's state and not that flag.
 */
#include "game/weapons/props/anchor_component.h"

#include "game/weapons/consumables/rope_spot.h"

namespace Game {

void AnchorComponent::SetIsRopeDeployed(bool deployed) {
  ropeDeployed_ = deployed;
  DestroyIcon();
}

void AnchorComponent::DestroyIcon() {
  if (Icons) Engine::Destroy(*Icons);
}

bool AnchorComponent::IsWaitingForRope() const {
  return manager && !manager->IsRopeDeployed();
}

}  // namespace Game
