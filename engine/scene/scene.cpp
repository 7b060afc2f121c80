/*
 * Registers the functions that build scenes and templates, and loads, unloads and searches scenes.
 * Load looks up a function by its address, runs it on an empty scene whose objects are held in the
 * building state, and only then has the World awaken the roots. Unload destroys root after root
 * and then closes the scene. The loaded scenes, the active one and the one being loaded are kept
 * in the World, where the searches and Active read them afresh at each call.
 */
#include "engine/scene/scene.h"

#include <map>
#include <stdexcept>

#include "engine/assets/catalogue.h"
#include "engine/base/temporarily.h"
#include "engine/base/text.h"
#include "engine/scene/unloading.h"
#include "engine/scene/world.h"

namespace Engine {

static std::map<std::string_view, void (*)(Scene&)>& Contents() {
  // Made at the first call, since scenes register from static objects whose order across files is
  // open. The keys are views, so the text of an address must live as long as the program, as a
  // literal does.
  static std::map<std::string_view, void (*)(Scene&)> contents;
  return contents;
}

SceneContent::SceneContent(std::string_view address, void (*build)(Scene&)) {
  if (!Contents().emplace(address, build).second) throw std::logic_error(Format("There are two scenes {0}", address));
}

Template::Template(std::string address, Builder build) : address_(std::move(address)), build_(std::move(build)) {
  // The function captures a copy and not this, so it still works when the template made here is
  // gone.
  const Asset<Template> entry(address_, [copy = *this] { return std::make_shared<Template>(copy); });
}

std::shared_ptr<Template> Template::Unlisted(std::string address, Builder build) {
  const std::shared_ptr<Template> made(new Template);
  made->address_ = std::move(address);
  made->build_ = std::move(build);
  return made;
}

GameObject& Scene::Add(std::string name) {
  // A root added while the scene is being built waits for Load to awaken it; one added later is
  // alive at once.
  roots_.push_back(std::unique_ptr<GameObject>(new GameObject(std::move(name), *this, nullptr, isBeingBuilt_)));
  return *roots_.back();
}

GameObject& Instantiate(const Template& from, GameObject* parent) {
  return World::Get().Build(from, parent, [](GameObject&) {});
}

GameObject& Instantiate(const Template& from, Vector3 position, Quaternion rotation, GameObject* parent) {
  return World::Get().Build(from, parent, [&](GameObject& root) {
    root.Transform.SetPosition(position);
    root.Transform.SetRotation(rotation);
  });
}

Scene& Scenes::Load(std::string_view address) {
  const auto content = Contents().find(address);
  if (content == Contents().end()) throw std::invalid_argument(Format("There is no scene called {0}", address));
  World& world = World::Get();
  world.scenes.push_back(std::unique_ptr<Scene>(new Scene(std::string(address))));
  // Scenes are held by pointer, so this reference stays good when the build function or a hook
  // loads another scene and the list grows.
  Scene& scene = *world.scenes.back();
  const Temporarily loading(world.loadingScene, Ref<Scene>(scene));
  scene.isBeingBuilt_ = true;
  try {
    content->second(scene);
  } catch (...) {
    // What was built so far goes with the scene, so a failed load leaves no half-built one in the
    // list.
    Unload(scene);
    throw;
  }
  // Cleared before the roots awaken, so that what their hooks add to the scene comes to life at
  // once.
  scene.isBeingBuilt_ = false;
  if (!world.activeScene) world.activeScene = scene;
  // A list of its own, since hooks may add or remove roots while the World goes through it.
  std::vector<GameObject*> roots;
  for (const auto& root : scene.Roots()) roots.push_back(root.get());
  world.Awaken(roots);
  return scene;
}

static const Scene* unloadingScene = nullptr;  // set through Temporarily

bool IsBeingUnloaded(const Scene& scene) {
  return &scene == unloadingScene;
}

void Scenes::Unload(Scene& scene) {
  const Temporarily<const Scene*> unloading(unloadingScene, &scene);
  std::ranges::reverse(scene.roots_);  // the first goes first, and from the end of the list that is cheap
  while (!scene.roots_.empty()) DestroyNow(*scene.roots_.back());
  World::Get().Close(scene);
}

std::vector<Scene*> Scenes::Loaded() {
  std::vector<Scene*> loaded;
  for (const auto& scene : World::Get().scenes) loaded.push_back(scene.get());
  return loaded;
}

// What outlives its scene moves to one of this name. New objects never join it.
static constexpr std::string_view keptName = "Kept across unloads";

Scene* Scenes::Find(std::string_view name) {
  for (Scene* scene : Loaded()) {
    if (scene->Name() == name) return scene;
  }
  return nullptr;
}

Scene& Scenes::Active() {
  World& world = World::Get();
  if (world.loadingScene) return *world.loadingScene;
  if (!world.activeScene) {
    const auto isOpen = [](const auto& scene) { return scene->Name() != keptName; };
    auto open = std::find_if(world.scenes.begin(), world.scenes.end(), isOpen);
    // With no scene but the kept one, a new one is made, so a caller always gets a scene. The
    // insertion makes the old iterator invalid, hence its answer is taken.
    if (open == world.scenes.end()) open = world.scenes.insert(open, std::unique_ptr<Scene>(new Scene("")));
    world.activeScene = **open;
  }
  return *world.activeScene;
}
void Scenes::SetActive(Scene& scene) {
  World::Get().activeScene = scene;
}

void Scenes::KeepAcrossUnloads(GameObject& object) {
  if (object.isBeingBuilt_) throw std::logic_error("Only an object that is alive can be kept across unloads.");
  Scene* kept = Find(keptName);
  if (!kept) {
    World::Get().scenes.push_back(std::unique_ptr<Scene>(new Scene(std::string(keptName))));
    kept = World::Get().scenes.back().get();
  }
  // Does nothing for an object that is a root already. For any other, the world placement stays
  // and the hooks for a move run.
  object.SetParent(nullptr);
  // Those hooks may have destroyed the object, and then it must not be put into a list again.
  if (object.IsFinished()) return;
  // TakeOut looks in the roots of the scene that the object names, so it has to come before
  // MoveToScene.
  std::unique_ptr<GameObject> taken = object.TakeOut();
  object.MoveToScene(*kept);
  kept->roots_.push_back(std::move(taken));
}

template <class Fits>
static void CollectActive(const GameObject& object, std::vector<GameObject*>& found, Fits fits) {
  for (const auto& child : object.Children()) {
    // Asking for the object's own switch is enough, as the walk only gets here through active
    // parents. An inactive object hides all below it.
    if (!child->IsActiveSelf()) continue;
    if (fits(*child)) found.push_back(child.get());
    CollectActive(*child, found, fits);
  }
}
template <class Fits>
static std::vector<GameObject*> FindActive(Fits fits) {
  std::vector<GameObject*> found;
  for (Scene* scene : Scenes::Loaded()) {
    for (const auto& root : scene->Roots()) {
      if (!root->IsActiveSelf()) continue;
      if (fits(*root)) found.push_back(root.get());
      CollectActive(*root, found, fits);
    }
  }
  return found;
}

std::vector<GameObject*> Scenes::FindAllTagged(std::string_view tag) {
  return FindActive([&](const GameObject& object) { return object.Tag == tag; });
}
GameObject* Scenes::FindTagged(std::string_view tag) {
  // Walks through all loaded scenes even when the first object fits, so it costs as much as
  // FindAllTagged.
  const std::vector<GameObject*> found = FindAllTagged(tag);
  return found.empty() ? nullptr : found.front();
}
GameObject* Scenes::FindObject(std::string_view name) {
  const std::vector<GameObject*> found = FindActive([&](const GameObject& object) { return object.Name == name; });
  return found.empty() ? nullptr : found.front();
}

void Layers::Name(int number, std::string name) {
  // A number outside the range throws std::out_of_range; the cast turns a negative one into a huge
  // one, which at refuses as well.
  World::Get().layerNames.at(static_cast<size_t>(number)) = std::move(name);
}
int Layers::Number(std::string_view name) {
  const auto& names = World::Get().layerNames;
  // Searched from 0 upwards, so if two layers share a name, the lower number is the answer.
  const auto found = std::find(names.begin(), names.end(), name);
  return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

}  // namespace Engine
