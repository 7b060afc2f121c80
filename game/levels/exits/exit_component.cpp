/*
 * Lays out the points of an exit once the map's borders stand. OnStarted either runs Init at once
 * or leaves it to the border manager's event, so the two may start in either order; without a
 * manager no points are made. Init works out the row from the box collider and AddPoint creates
 * and keeps each point.
 */
#include "game/levels/exits/exit_component.h"

#include "engine/base/numbers.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/levels/exits/map_border_manager.h"

namespace Game {

void ExitComponent::OnStarted() {
  auto* borders = Engine::Scenes::FindFirst<MapBorderManager>();
  if (!borders) return;
  if (borders->initOver()) return Init();
  borders->onInitEnd.Subscribe<&ExitComponent::Init>(*this);
}

void ExitComponent::Init() {
  constexpr float aboveGround = 0.1f;
  const Engine::Vector3 size = Object().Get<Engine::BoxCollider>()->Size();
  const bool runsAlongX = size.x > size.z;
  const Engine::Vector3 length = runsAlongX ? size.x * Engine::right : size.z * Engine::forward;
  const Engine::Vector3 aside =
      (runsAlongX ? Engine::forward : Engine::right) * (axePositive ? distanceToBorder : -distanceToBorder);
  // The row starts at the far end and runs back. With a length of 40 and 20 points, "edge" lies at
  // +20 from the middle, "exit 0" at +18 and "exit 19" at -20.
  const Engine::Vector3 edge = Object().Transform.Position() + length / 2.f + aside + aboveGround * Engine::up;
  AddPoint("edge", edge);
  for (int index = 0; static_cast<float>(index) < nbOfPointPerBorder; ++index) {
    AddPoint("exit " + Engine::ToText(index), edge - length * (static_cast<float>(index + 1) / nbOfPointPerBorder));
  }
}

void ExitComponent::AddPoint(std::string name, Engine::Vector3 position) {
  // Points become siblings of the exit if it has a parent, else its children.
  Engine::GameObject& parent = Object().Parent() ? *Object().Parent() : Object();
  Engine::GameObject& point = prefab ? Engine::Instantiate(*prefab, &parent) : parent.AddChild({});
  point.Name = std::move(name);
  point.Transform.SetPosition(position);
  possibleExits_.emplace_back(point);
}

}  // namespace Game
