#pragma once

#include <functional>

#include "engine/scene/game_object.h"

namespace Engine {

// A set of objects that come and go together. Several can be loaded at a time.
class Scene final : public virtual Referable {
 public:
  const std::string& Name() const { return name_; }
  std::span<const std::unique_ptr<GameObject>> Roots() const { return roots_; }
  GameObject& Add(std::string name);

 private:
  friend class World;
  friend class GameObject;
  friend class Scenes;
  explicit Scene(std::string name) : name_(std::move(name)) {}

  std::string name_;
  std::vector<std::unique_ptr<GameObject>> roots_;
  bool isBeingBuilt_ = false;
};

// Scenes and templates are functions that build a fresh tree and set its public values. Each is known under its
// address; nothing else is ever brought to life, so nothing is cloned.
//
//   static const Engine::SceneContent mainScene("Main", [](Engine::Scene& scene) { ... });
//   static const Engine::Template campfire("Props/Campfire", [](Engine::GameObject& root) { ... });
class SceneContent {
 public:
  SceneContent(std::string_view address, void (*build)(Scene& scene));
};

// Making one enters it into the catalogue for good, so a loop can register many that carry values of their own.
class Template {
 public:
  using Builder = std::function<void(GameObject& root)>;

  Template(std::string address, Builder build);
  // One that gets no entry of its own, as an AssetFamily answers it.
  static std::shared_ptr<Template> Unlisted(std::string address, Builder build);

  const std::string& Address() const { return address_; }
  void Build(GameObject& root) const { build_(root); }

 private:
  Template() = default;

  std::string address_;
  Builder build_;
};

// The whole tree is built with its values; then OnCreated runs, parents first, before this returns.
// OnStarted comes later, so that the caller can still set fields.
GameObject& Instantiate(const Template& from, GameObject* parent = nullptr);
GameObject& Instantiate(const Template& from, Vector3 position, Quaternion rotation = noRotation,
                        GameObject* parent = nullptr);

class Scenes {
 public:
  // Beside those that are loaded already. Throws std::invalid_argument for an unknown address.
  static Scene& Load(std::string_view address);
  static void Unload(Scene& scene);  // its objects go at once

  static std::vector<Scene*> Loaded();  // in the order in which they came
  static Scene* Find(std::string_view name);
  static Scene& Active();  // new roots go there; while a scene loads, it is that one
  static void SetActive(Scene& scene);
  // The object, with all below it, outlives its scene.
  static void KeepAcrossUnloads(GameObject& object);

  // In all loaded scenes: scene by scene, root by root, depth first.
  template <class T>
  static std::vector<T*> FindAll(GameObject::Which which = GameObject::Which::Active) {
    std::vector<T*> found;
    for (Scene* scene : Loaded()) {
      for (const auto& root : scene->Roots()) {
        const std::vector<T*> below = root->template GetAllBelow<T>(which);
        found.insert(found.end(), below.begin(), below.end());
      }
    }
    return found;
  }
  template <class T>
  static T* FindFirst(GameObject::Which which = GameObject::Which::Active) {
    for (Scene* scene : Loaded()) {
      for (const auto& root : scene->Roots()) {
        if (T* found = root->template GetBelow<T>(which)) return found;
      }
    }
    return nullptr;
  }
  // Active objects only.
  static GameObject* FindObject(std::string_view name);
  static GameObject* FindTagged(std::string_view tag);
  static std::vector<GameObject*> FindAllTagged(std::string_view tag);
};

// Layers sort objects for physics and rendering; content gives the numbers 0 to 31 their names.
class Layers {
 public:
  static void Name(int number, std::string name);
  static int Number(std::string_view name);  // -1 when there is none
};

}  // namespace Engine
