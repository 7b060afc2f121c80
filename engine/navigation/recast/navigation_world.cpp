/*
 * Holds the current mesh, the crowd that moves agents on it and the holes that obstacles cut.
 * Obstacles are queued by CutLater and cut together in Settled, so many changes cost one rebuild.
 * Step settles the mesh first, then lets the agents prepare, moves the crowd and has the agents
 * take over the result.
 */
#include "engine/navigation/recast/navigation_world.h"

#include "engine/base/game_static.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/frame_system.h"

namespace Engine {

static GameStatic<NavigationWorld> navigationWorld;
static const FrameSystem navigationSystem(FramePhase::Navigation, [] { NavigationWorld::Get().Step(); });

NavigationWorld& NavigationWorld::Get() {
  return *navigationWorld;
}

void NavigationWorld::SetMesh(std::unique_ptr<NavigationMesh> mesh, const NavigationSurface* builder) {
  for (NavigationAgent* agent : agents) agent->StepOffMesh();
  // The crowd works on the old mesh and has to go before it.
  crowd_.reset();
  mesh_ = std::move(mesh);
  builder_ = builder;
  if (!mesh_) {
    for (NavigationAgent* agent : agents) agent->ResetPath();
    return;
  }
  // The tiles keep pointers to these prisms, which stay valid because an unordered_map doesn't
  // move its elements when it grows.
  for (const auto& [obstacle, hole] : holes_) mesh_->AddHole(hole);
  crowd_ = std::make_unique<dtCrowd>();
  if (!crowd_->init(mostAgents, largestAgentRadius, &mesh_->Tiles())) throw std::bad_alloc();
  Settled();
}

const NavigationMesh* NavigationWorld::Settled() {
  for (const Ref<NavigationObstacle>& obstacle : toCut_) {
    if (obstacle) Cut(*obstacle);
  }
  toCut_.clear();
  if (mesh_ && mesh_->BuildChangedTiles()) {
    for (NavigationAgent* agent : agents) agent->ReplanIfOutdated();
  }
  return mesh_.get();
}

void NavigationWorld::CutLater(NavigationObstacle& obstacle) {
  toCut_.emplace_back(obstacle);
}

void NavigationWorld::Cut(NavigationObstacle& obstacle) {
  obstacle.isWaitingToCut_ = false;
  if (!obstacle.isCutting_) return;
  Prism hole = obstacle.Hole();
  // An unchanged hole is left alone, which spares its tiles a rebuild.
  if (const auto known = holes_.find(&obstacle); known != holes_.end() && known->second == hole) return;
  // The old hole must go first: emplace would keep the old prism under the same key.
  Mend(obstacle);
  const Prism& kept = holes_.emplace(&obstacle, std::move(hole)).first->second;
  if (mesh_) mesh_->AddHole(kept);
}

void NavigationWorld::Mend(NavigationObstacle& obstacle) {
  const auto known = holes_.find(&obstacle);
  if (known == holes_.end()) return;
  // Before the erase, as the tiles still point to this prism and its bounds are needed to find
  // them.
  if (mesh_) mesh_->RemoveHole(known->second);
  holes_.erase(known);
}

void NavigationWorld::Step() {
  if (!Settled()) return;
  for (NavigationAgent* agent : agents) agent->BeforeStep();
  // In a long step agents would overshoot their corners.
  constexpr float longestStep = 0.05f;
  const float seconds = Time::Delta();
  // A frame of 0.12 seconds gives 3 steps of 0.04. When no time passes there are none, and
  // AfterStep is left out.
  const int steps = static_cast<int>(std::ceil(seconds / longestStep));
  for (int step = 0; step < steps; ++step) crowd_->update(seconds / static_cast<float>(steps), nullptr);
  if (steps == 0) return;
  for (NavigationAgent* agent : agents) agent->AfterStep(seconds);
}

}  // namespace Engine
