/*
 * Walks the tree of objects below or above a given one to set layers, build paths, find names and
 * measure bounds. Most of it is plain recursion over children, so the cost grows with the size of
 * the tree.
 */
#include "game/core/scene/game_object_extentions.h"

#include "engine/physics/colliders.h"
#include "engine/render/renderers/renderer.h"

namespace Game::GameObjectExtentions {

void SetLayerRecursively(Engine::GameObject& object, int layerNumber) {
  object.SetLayer(layerNumber);
  for (const auto& child : object.Children()) SetLayerRecursively(*child, layerNumber);
}

std::string GetGameObjectPath(const Engine::GameObject& object) {
  return object.Parent() ? GetGameObjectPath(*object.Parent()) + "/" + object.Name : object.Name;
}

Engine::GameObject& AddGameObject(Engine::GameObject& parent, std::string name, std::optional<Engine::Vector3> position,
                                  std::optional<Engine::Quaternion> rotation) {
  Engine::GameObject& added = parent.AddChild(std::move(name));
  added.Transform.SetPosition(position.value_or(Engine::Vector3(0)));
  added.Transform.SetRotation(rotation.value_or(Engine::noRotation));
  added.Transform.SetScale(Engine::Vector3(1));
  return added;
}

void RemoveChildren(Engine::GameObject& object) {
  // The children stay in the list until the end of the frame, so the loop may go on over it.
  for (const auto& child : object.Children()) Engine::Destroy(*child);
}

Engine::GameObject* FindRecursive(const Engine::GameObject& object, std::string_view name) {
  if (Engine::GameObject* child = object.FindChild(name)) return child;
  // A match deep below the first child wins over one directly below the second.
  for (const auto& child : object.Children()) {
    if (Engine::GameObject* found = FindRecursive(*child, name)) return found;
  }
  return nullptr;
}

Engine::Box GetObjectBBox(const Engine::GameObject& object, bool useCollider) {
  if (useCollider) {
    if (const auto* collider = object.Get<Engine::BoxCollider>()) return collider->Bounds();
  }
  // Starts with no box instead of an empty one, which would pull the origin in: a lone renderer
  // from 5 to 6 gives 5 to 6, not 0 to 6.
  std::optional<Engine::Box> around;
  for (const Engine::Renderer* renderer : object.GetAllBelow<Engine::Renderer>()) {
    const Engine::Box bounds = renderer->Bounds();
    around = around ? BoxAround(*around, bounds) : bounds;
  }
  return around.value_or(Engine::Box());
}

bool IsEmpty(const Engine::Box& bound) {
  return bound == Engine::Box();
}

bool ContainsEx(const Engine::Box& bound, Engine::Vector3 point) {
  // With a size of 2 on each axis, 0.5 and -0.5 are inside, but 1 is not. One axis outside is
  // enough to fail.
  return glm::all(glm::lessThan(glm::abs(point), bound.Size() * 0.5f));
}

}  // namespace Game::GameObjectExtentions
