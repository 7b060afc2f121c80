#include "game/loading/start_fsm_manually.h"

#include "engine/assets/catalogue.h"
#include "engine/graph/graph_owner.h"
#include "engine/scene/scene.h"

namespace Game {

void StartFSMManually::StartFSM() {
  const Engine::Ref owner = Object().Get<Engine::GraphOwner>();
  if (owner->IsRunning()) return;
  const auto graph = Engine::Catalogue::Find<Engine::BehaviourGraph>(Graph);
  if (!graph) throw std::invalid_argument("There is no graph " + Graph);
  owner->Start(*graph);
  wasStarted_ = true;
}

void StartFSMManually::StopFSM() {
  Engine::Ref(Object().Get<Engine::GraphOwner>())->Stop();
}

// A graph may end in the very frame in which it sets the variable, so it need not be running any more.
void StartFSMManually::OnFrame() {
  if (IsCompleted || !wasStarted_) return;
  if (!Object().Get<Engine::GraphOwner>()->Blackboard().Get("Completed", true)) return;
  IsCompleted = true;
  onCompleted.Raise();
}

}  // namespace Game
