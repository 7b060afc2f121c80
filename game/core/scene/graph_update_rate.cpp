/*
 * Copies its interval to the graph owners on its object whenever it is applied.
 */
#include "game/core/scene/graph_update_rate.h"

#include "engine/graph/graph_owner.h"

namespace Game {

void GraphUpdateRate::Apply() {
  for (Engine::GraphOwner* owner : Object().GetAll<Engine::GraphOwner>()) owner->UpdateInterval = UpdateInterval;
}

}  // namespace Game
