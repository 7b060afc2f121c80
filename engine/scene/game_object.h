#pragma once

#include <concepts>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/cast.h"
#include "engine/scene/component.h"
#include "engine/scene/contact.h"
#include "engine/scene/transform.h"

namespace Engine {

class Scene;

// A thing in a scene: a name, a place and what its components make of it. Its parent, or its scene, owns it;
// everybody else holds it through a Ref.
class GameObject final : public virtual Referable {
 public:
  std::string Name;
  std::string Tag;
  Engine::Transform Transform{*this};

  int Layer() const { return layer_; }
  void SetLayer(int number);

  bool IsActiveSelf() const { return isActiveSelf_; }
  bool IsActive() const;  // with all its parents
  void SetActive(bool active);

  GameObject* Parent() const { return parent_; }
  Engine::Scene& Scene() const { return *scene_; }
  std::span<const std::unique_ptr<GameObject>> Children() const { return children_; }
  GameObject& AddChild(std::string name);
  // With no parent the object becomes a root of its scene.
  enum class Keep { WorldPlacement, LocalPlacement };
  void SetParent(GameObject* parent, Keep keep = Keep::WorldPlacement);
  void SetPlaceAmongChildren(size_t place);
  bool IsBelow(const GameObject& other) const;  // an object is below itself

  // Runs the new component's OnCreated before it returns, unless the object is still being built by a template.
  template <std::derived_from<Component> T>
  T& Add() {
    auto added = std::make_unique<T>();
    T& component = *added;
    component.hasFrameHook_ = Component::Overridden<T>();
    Join(std::move(added));
    return component;
  }

  std::span<const std::unique_ptr<Component>> Components() const { return components_; }
  // By class, base or interface. Each answers the first one that fits, or none.
  template <class T>
  T* Get() const {
    for (const auto& component : components_) {
      if (T* fitting = Cast<T>(component.get())) return fitting;
    }
    return nullptr;
  }
  enum class Which { Active, All };
  template <class T>
  T* GetBelow(Which which = Which::Active) const {  // here first, then depth first
    return which == Which::All || IsActive() ? FindBelow<T>(which) : nullptr;
  }
  template <class T>
  T* GetAbove() const {  // here first, then upwards
    for (const GameObject* object = this; object; object = object->parent_) {
      if (T* fitting = object->Get<T>()) return fitting;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetAll() const {
    std::vector<T*> fitting;
    CollectHere(fitting);
    return fitting;
  }
  template <class T>
  std::vector<T*> GetAllBelow(Which which = Which::Active) const {
    std::vector<T*> fitting;
    if (which == Which::All || IsActive()) CollectBelow(fitting, which);
    return fitting;
  }
  GameObject* FindChild(std::string_view path) const;  // "Visuals/Door"

  // Calls one of the contact hooks of all components; physics does.
  void TellContact(void (Component::*hook)(const Contact&), const Contact& contact);

 private:
  friend class World;
  friend class Scene;
  friend class Scenes;
  friend class Component;

  GameObject(std::string name, Engine::Scene& scene, GameObject* parent, bool isBeingBuilt);

  template <class T>
  void CollectHere(std::vector<T*>& fitting) const {
    for (const auto& component : components_) {
      if (T* t = Cast<T>(component.get())) fitting.push_back(t);
    }
  }
  // Begin at an object that counts itself, and leave out inactive ones below it.
  template <class T>
  T* FindBelow(Which which) const;
  template <class T>
  void CollectBelow(std::vector<T*>& fitting, Which which) const;

  void Join(std::unique_ptr<Component> component);
  void MoveToScene(Engine::Scene& scene);
  void TellMoved();
  void RefreshActivity();
  void SetBuilt();
  void EndLives();                                      // of the whole tree
  std::vector<Ref<Component>> ComponentsBelow() const;  // parents first
  std::vector<std::unique_ptr<GameObject>>& Siblings();
  std::unique_ptr<GameObject> TakeOut();  // of its parent or scene

  bool IsFinished() const { return isFinished_ || (parent_ && parent_->IsFinished()); }

  Engine::Scene* scene_;
  GameObject* parent_;
  std::vector<std::unique_ptr<Component>> components_;
  std::vector<std::unique_ptr<GameObject>> children_;
  int layer_ = 0;
  bool isActiveSelf_ = true;
  bool isBeingBuilt_;
  bool isFinished_ = false;  // its last hooks have been called, or are being called
};

template <class T>
T* GameObject::FindBelow(Which which) const {
  if (T* fitting = Get<T>()) return fitting;
  for (const auto& child : children_) {
    if (which == Which::Active && !child->isActiveSelf_) continue;
    if (T* fitting = child->FindBelow<T>(which)) return fitting;
  }
  return nullptr;
}

template <class T>
void GameObject::CollectBelow(std::vector<T*>& fitting, Which which) const {
  CollectHere(fitting);
  for (const auto& child : children_) {
    if (which == Which::All || child->isActiveSelf_) child->CollectBelow(fitting, which);
  }
}

std::string ToText(const GameObject& object);    // "Campfire"
std::string ToText(const Component& component);  // "Campfire (CampfireComponent)"

// Takes effect at the end of the frame, or of the one in which the delay (game time) has passed. Asking twice is fine.
void Destroy(GameObject& object, double delaySeconds = 0);
void Destroy(Component& component);
// Takes the object out at once. Its memory stays until the end of the frame, for hooks that are running in it.
void DestroyNow(GameObject& object);

}  // namespace Engine
