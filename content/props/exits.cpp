/*
 * Lays out the exits of a level under one "Borders" object. For each exit it places a marker with
 * the points for characters who leave, and gives the manager a template of the waiting box
 * together with that marker and the size. The box itself is not built here, which is why its
 * builder keeps its own copy of the size.
 */
#include "content/props/exits.h"

#include "content/props/looks/looks.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/core/game_layers.h"
#include "game/levels/exits/exit_component.h"
#include "game/levels/exits/map_border_manager.h"
#include "game/levels/exits/teleport_box.h"

namespace Game::Props {

static void BuildExitBox(Engine::GameObject& root, Engine::Vector3 size) {
  root.SetLayer(GameLayers::IgnoreRaycast);
  auto& box = root.Add<TeleportBox>();
  box.Box = root.Add<Engine::BoxCollider>();
  box.Box->SetTrigger(true);
  // Raised by half its height, so that the box stands on the ground.
  box.Box->SetCenter({0, size.y / 2, 0});
  const ExitLook look = AddExitLook(root, size);
  box.stayVFX = look.Stay;
  box.FillVFX = look.Fill;
}

// Its collider only gives the measures of the row, which ends within the box: who leaves stops a metre before his
// point.
static void AddExitPoints(Engine::GameObject& place, Engine::Vector3 size) {
  constexpr float fromEnd = 1;
  auto& measures = place.Add<Engine::BoxCollider>();
  // Shortens the longer side by a metre at both ends: a box 8 wide and 2 deep gets a row 6 wide.
  measures.SetSize(size - 2 * fromEnd * (size.x > size.z ? Engine::right : Engine::forward));
  measures.SetEnabled(false);
  place.Add<ExitComponent>().nbOfPointPerBorder = 4;
}

void AddExits(Engine::GameObject& shell, const std::vector<Exit>& exits) {
  Engine::GameObject& borders = shell.AddChild("Borders");
  auto& manager = borders.Add<MapBorderManager>();
  for (const auto [center, size] : exits) {
    Engine::GameObject& place = borders.AddChild("Border");
    place.Transform.SetLocalPosition(center);
    AddExitPoints(place, size);
    const auto box = Engine::Template::Unlisted("Exit", [size](Engine::GameObject& root) { BuildExitBox(root, size); });
    manager.Borders.push_back({box, place, size});
  }
}

}  // namespace Game::Props
