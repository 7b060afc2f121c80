/*
 * Leads components through their lives, from awakening over the start and the frame hooks to the
 * end. Awaken creates what was built and then lets it become active; Activated queues a newcomer
 * until StartComponents starts it and enters it in the hook lists. Destroying calls the last hooks
 * at once, but the owning pointers move to the buried lists. What is still running on a destroyed
 * object therefore keeps its memory until FreeBuried.
 */
#include "engine/scene/world.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"

namespace Engine {

static GameStatic<World> world;
World& World::Get() {
  return *world;
}

GameObject& World::Build(const Template& from, GameObject* parent, const std::function<void(GameObject&)>& place) {
  const std::string name(from.Address().substr(from.Address().rfind('/') + 1));
  GameObject& root = parent ? parent->AddChild(name) : Scenes::Active().Add(name);
  const bool isPartOfOther = root.isBeingBuilt_;  // the template that is building the parent awakens all at once
  root.isBeingBuilt_ = true;
  try {
    from.Build(root);
    place(root);
  } catch (...) {
    Destroy(root);
    throw;
  }
  if (!isPartOfOther) Awaken({&root});
  return root;
}

void World::Awaken(const std::vector<GameObject*>& built) {
  std::vector<Ref<Component>> components;
  for (GameObject* root : built) {
    const std::vector<Ref<Component>> below = root->ComponentsBelow();
    components.insert(components.end(), below.begin(), below.end());
    root->SetBuilt();
  }
  // Two passes, so that whatever becomes active finds the others that were built with it already
  // created. The hooks may destroy some of them, hence the check of each reference.
  for (const Ref<Component>& component : components) {
    if (component) component->Create();
  }
  for (const Ref<Component>& component : components) {
    if (component) component->RefreshActivity();
  }
}

void World::Close(Scene& scene) {
  const auto place = std::find_if(scenes.begin(), scenes.end(), [&](const auto& open) { return open.get() == &scene; });
  if (place == scenes.end()) return;
  scene.EndLife();
  buriedScenes_.push_back(std::move(*place));
  scenes.erase(place);
}

void World::Activated(Component& component) {
  if (component.isStarted_) {
    JoinFrames(component);
  } else {
    // Turned off and on again before its start, a component can be queued twice; StartComponents
    // skips the second entry because isStarted_ is set by then.
    toStart_.emplace_back(component);
  }
}

void World::JoinFrames(Component& component) {
  if (component.hasFrameHook_[Component::PhysicsStep]) physicsStep.Add(component);
  if (component.hasFrameHook_[Component::Frame]) frame.Add(component);
  if (component.hasFrameHook_[Component::LateFrame]) lateFrame.Add(component);
}

void World::Deactivated(Component& component) {
  // Before its start a component is in no hook list, and Remove would clear a place that isn't its
  // own.
  if (!component.isStarted_) return;
  if (component.hasFrameHook_[Component::PhysicsStep]) physicsStep.Remove(component);
  if (component.hasFrameHook_[Component::Frame]) frame.Remove(component);
  if (component.hasFrameHook_[Component::LateFrame]) lateFrame.Remove(component);
}

void World::StartComponents() {
  while (!toStart_.empty()) {  // a start may bring further ones into the scene
    const std::vector<Ref<Component>> starting = std::exchange(toStart_, {});
    for (const Ref<Component>& component : starting) {
      if (!component || !component->isOn_ || component->isStarted_) continue;
      // Set before the hook runs: if OnStarted turns the component off, Deactivated must find it
      // started and take it out of the lists again.
      component->isStarted_ = true;
      JoinFrames(*component);
      CallHook(*component, [&] { component->OnStarted(); });
    }
  }
}

void World::End(GameObject& root) {
  root.isFinished_ = true;
  while (true) {  // the last hooks may still add something
    std::vector<Component*> ending = root.GetAllBelow<Component>(GameObject::Which::All);
    std::erase_if(ending, [](const Component* component) { return component->isFinished_; });
    if (ending.empty()) break;
    // The whole round is marked before the first hook, so a hook that destroys one of these
    // components returns at once instead of ending it twice. Each stage is finished for all of
    // them before the next begins.
    for (Component* component : ending) component->isFinished_ = true;
    for (Component* component : ending) component->TurnOff();
    for (Component* component : ending) component->TellDestroyed();
    for (Component* component : ending) component->EndLife();
  }
  root.EndLives();
}

void World::Destroy(GameObject& object) {
  End(object);
  if (std::unique_ptr<GameObject> taken = object.TakeOut()) buriedObjects_.push_back(std::move(taken));
}

void World::Destroy(Component& component) {
  if (component.isFinished_) return;
  component.isFinished_ = true;
  component.TurnOff();
  component.TellDestroyed();
  component.EndLife();
  auto& siblings = component.object_->components_;
  // Looked up only after the hooks, which may have changed the list of siblings.
  const auto place =
      std::find_if(siblings.begin(), siblings.end(), [&](const auto& sibling) { return sibling.get() == &component; });
  buriedComponents_.push_back(std::move(*place));
  siblings.erase(place);
}

void World::DestroyLater(GameObject* object, Component* component, double due) {
  doomed_.push_back({object, component, due});
}

void World::DestroyDue() {
  for (size_t i = 0; i < doomed_.size(); ++i) {  // an end may bring further ones
    if (doomed_[i].due > now) continue;
    const Doomed doomed = doomed_[i];
    // The slot is emptied and a copy used, because Destroy may append to doomed_ and move its
    // contents. Emptied slots go at the end, together with entries whose target has gone by other
    // means before it was due.
    doomed_[i] = {};
    if (doomed.object) Destroy(*doomed.object);
    if (doomed.component) Destroy(*doomed.component);
  }
  std::erase_if(doomed_, [](const Doomed& doomed) { return !doomed.object && !doomed.component; });
}

void World::FreeBuried() {
  while (!buriedObjects_.empty() || !buriedComponents_.empty() || !buriedScenes_.empty()) {
    // Locals are freed in reverse order: components, then objects, then scenes. The loop goes
    // round again because ending and freeing may bury more.
    const auto buriedScenes = std::exchange(buriedScenes_, {});  // freed last: the others may still ask for them
    const auto objects = std::exchange(buriedObjects_, {});
    const auto components = std::exchange(buriedComponents_, {});
    for (const auto& object : objects) End(*object);  // what was still added to it
  }
}

void HookList::Add(Component& component) {
  component.hookPlace_[hook_] = static_cast<uint32_t>(components_.size());
  components_.push_back(&component);
}

void HookList::Remove(Component& component) {
  // A gap instead of an erase keeps the places that the other components remember valid.
  components_[component.hookPlace_[hook_]] = nullptr;
  ++gaps_;
}

void HookList::Close() {
  // Closes up once more than a quarter are gaps: of 100 places, 25 gaps stay and 26 are removed.
  // The order is kept, and each hookPlace_ must be renewed because Remove relies on it.
  if (gaps_ * 4 <= components_.size()) return;
  std::erase(components_, nullptr);
  for (size_t place = 0; place < components_.size(); ++place) {
    components_[place]->hookPlace_[hook_] = static_cast<uint32_t>(place);
  }
  gaps_ = 0;
}

void ReportHookError(const Component& component) {
  Log::Error("{0}: {1}", component.Object().Name, CaughtErrorText());
}

}  // namespace Engine
