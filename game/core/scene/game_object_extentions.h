#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/scene.h"

// Questions and chores around objects in scenes, beyond what the objects do themselves.
namespace Game::GameObjectExtentions {

void SetLayerRecursively(Engine::GameObject& object, int layerNumber);
std::string GetGameObjectPath(const Engine::GameObject& object);  // "Base/Walls/Door", from the root on

// An empty object, placed in the world before it becomes a child: without a position it stays at the world's origin.
Engine::GameObject& AddGameObject(Engine::GameObject& parent, std::string name,
                                  std::optional<Engine::Vector3> position = {},
                                  std::optional<Engine::Quaternion> rotation = {});
void RemoveChildren(Engine::GameObject& object);  // they go at the end of the frame

// A direct child of that name or path; else the first one further down, depth first.
Engine::GameObject* FindRecursive(const Engine::GameObject& object, std::string_view name);

// The room in the world that the object takes with everything active below it: the boxes of its renderers together, or
// that of its own collider, if it has one and is asked for it. Empty for an object that can't be seen.
Engine::Box GetObjectBBox(const Engine::GameObject& object, bool useCollider);
bool IsEmpty(const Engine::Box& bound);  // at the world's origin and without size
// Looks only at the size: the box counts as if it stood around the origin. Its sides are outside.
bool ContainsEx(const Engine::Box& bound, Engine::Vector3 point);

// Components of a class, or of an interface, on the active objects of the scene in which the object is.
template <class T>
std::vector<T*> FindObjectsOfTypeInScene(const Engine::GameObject& object) {
  std::vector<T*> found;
  for (const auto& root : object.Scene().Roots()) {
    const std::vector<T*> below = root->template GetAllBelow<T>();
    found.insert(found.end(), below.begin(), below.end());
  }
  return found;
}
template <class T>
std::vector<T*> FindObjectsOfTypeInScene(const Engine::Component& component) {
  return FindObjectsOfTypeInScene<T>(component.Object());
}

}  // namespace Game::GameObjectExtentions
