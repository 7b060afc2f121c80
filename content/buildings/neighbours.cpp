/*
 * Places a neighbour figure and adds a component that hides it while the base is being visited.
 */
#include "content/buildings/neighbours.h"

#include "engine/scene/scene.h"
#include "game/homebase/placement/building_placement_component.h"

namespace Game::Buildings {
namespace {

class StaysAtHome final : public Engine::Component {
  // Looks just once, so IsVisiting must be set before this runs. Without a placement component the
  // neighbour stays visible.
  void OnStarted() override {
    const auto* base = Engine::Scenes::FindFirst<BuildingPlacementComponent>();
    if (base && base->IsVisiting) Object().SetActive(false);
  }
};

}  // namespace

Engine::GameObject& SettleNeighbour(Engine::GameObject& place, const std::string& name, const Kit::Placement& where) {
  constexpr float earshot = 2;  // who crosses his yard isn't held up
  Engine::GameObject& neighbour = Figures::AddNeighbour(place, name, where, earshot);
  neighbour.Add<StaysAtHome>();
  return neighbour;
}

}  // namespace Game::Buildings
