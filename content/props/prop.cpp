#include "content/props/prop.h"

#include <algorithm>

#include "content/props/looks/looks.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/colliders.h"
#include "game/characters/health/health_component.h"
#include "game/core/game_layers.h"

namespace Game::Props {

void AddBody(TargetableComponent& target, const Body& body) {
  constexpr float tallestReach = 2.4f;  // of taps and icons: a crown would hide what stands behind it
  Engine::GameObject& root = target.Object();
  root.SetLayer(GameLayers::Targetable);
  root.Add<HealthComponent>();
  const Look look = AddLook(root, body.Look);
  const float height = std::min(look.Height, tallestReach);

  target.ID = body.EntityID;
  target.targetClasses = body.TargetClass;
  target.Radius = std::max(look.Radius, 0.6f);
  target.IconPosition = {0, height + 0.7f, 0};

  auto& collider = root.Add<Engine::CapsuleCollider>();
  collider.SetRadius(target.Radius);
  collider.SetHeight(std::max(height, 2 * target.Radius));
  collider.SetCenter({0, height / 2, 0});
  // Even one that is off keeps the collider out of the mesh itself.
  auto& obstacle = root.Add<Engine::NavigationObstacle>();
  obstacle.SetShape(Engine::NavigationObstacle::Form::Cylinder, {2 * look.Radius, 2, 2 * look.Radius}, {0, 0.5f, 0});
  obstacle.SetEnabled(body.StandsInTheWay);
}

}  // namespace Game::Props
