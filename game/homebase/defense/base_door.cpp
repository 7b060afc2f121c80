/*
 * Starts loading the base defence when the world input reports a tap on this object.
 */
#include "game/homebase/defense/base_door.h"

#include "engine/physics/physics.h"
#include "game/core/async/more_async.h"
#include "game/input/input_manager_component.h"
#include "game/loading/scene_changer.h"

namespace Game {

void BaseDoor::OnCreated() {
  if (auto* input = FindWorldInput()) input->OnColliderClick.Subscribe<&BaseDoor::OnTapped>(*this);
}

void BaseDoor::OnTapped(const std::vector<Engine::RayHit>& hits) {
  // Only the first hit counts, and taps during a load are ignored, so a double tap doesn't start
  // two.
  if (hits.empty() || hits.front().Object != &Object() || SceneChanger().IsLoading()) return;
  MoreAsync::FireAndForgetTask(SceneChanger().LoadActionTask({}, "BaseDefenseAction"));
}

}  // namespace Game
