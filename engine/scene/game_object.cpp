/*
 * Shapes the tree of objects and tells components what has changed. An object is owned by one
 * list, its parent's children or its scene's roots, and a move takes it out of one list and puts
 * it into another. Activity isn't stored as a whole but asked upwards through the parents, so
 * whatever can change it, a switch or a new parent, ends in RefreshActivity for the whole tree
 * below. While a tree is being built, layers and activity are only set, and components are only
 * added; creating them waits.
 */
#include "engine/scene/game_object.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "engine/scene/world.h"

namespace Engine {

GameObject::GameObject(std::string name, Engine::Scene& scene, GameObject* parent, bool isBeingBuilt)
    : Name(std::move(name)), scene_(&scene), parent_(parent), isBeingBuilt_(isBeingBuilt) {}

void GameObject::SetLayer(int number) {
  // The new number is stored before the comparison, so hooks already see it. Only this object's
  // components are told, since children have layers of their own.
  if (std::exchange(layer_, number) == number || isBeingBuilt_) return;
  CallHooks(GetAll<Component>(), [](Component& component) { component.OnLayerChanged(); });
}

bool GameObject::IsActive() const {
  return isActiveSelf_ && (!parent_ || parent_->IsActive());
}

void GameObject::SetActive(bool active) {
  if (isActiveSelf_ == active) return;
  isActiveSelf_ = active;
  if (!isBeingBuilt_) RefreshActivity();
}

void GameObject::RefreshActivity() {
  // Inactive objects are included, as they may be the ones that change. The hooks can end
  // components further down the list, so it holds Refs, and each is checked again after its own
  // refresh.
  for (const Ref<Component>& component : ComponentsBelow()) {
    if (component) component->RefreshActivity();
    if (component && !component->Object().IsActive()) component->StopRoutines();
  }
}

std::vector<Ref<Component>> GameObject::ComponentsBelow() const {
  std::vector<Ref<Component>> below;
  for (Component* component : GetAllBelow<Component>(Which::All)) below.emplace_back(component);
  return below;
}

GameObject& GameObject::AddChild(std::string name) {
  // The child takes over the building state, so a tree under construction stays quiet at every
  // depth. make_unique can't reach the private constructor.
  children_.push_back(std::unique_ptr<GameObject>(new GameObject(std::move(name), *scene_, this, isBeingBuilt_)));
  return *children_.back();
}

void GameObject::Join(std::unique_ptr<Component> added) {
  Component& component = *added;
  // The component has its object and its owner before its first hook runs, so OnAdded can already
  // use both.
  component.object_ = this;
  components_.push_back(std::move(added));
  component.OnAdded();
  if (isBeingBuilt_) return;
  component.Create();
  component.RefreshActivity();
}

void GameObject::SetBuilt() {
  isBeingBuilt_ = false;
  for (const auto& child : children_) child->SetBuilt();
}

void GameObject::EndLives() {
  EndLife();
  for (const auto& child : children_) child->EndLives();
}

std::vector<std::unique_ptr<GameObject>>& GameObject::Siblings() {
  return parent_ ? parent_->children_ : scene_->roots_;
}

std::unique_ptr<GameObject> GameObject::TakeOut() {
  auto& siblings = Siblings();
  // Searched from the back, which finds the last one at once; Scenes::Unload counts on that. In a
  // list of A, B, C the search for C stops at the first step.
  const auto place =
      std::find_if(siblings.rbegin(), siblings.rend(), [this](const auto& s) { return s.get() == this; });
  if (place == siblings.rend()) return nullptr;
  std::unique_ptr<GameObject> taken = std::move(*place);
  // The base of a reverse iterator lies one place behind its element, so the next one's base is
  // the element itself.
  siblings.erase(std::next(place).base());
  return taken;
}

void GameObject::SetParent(GameObject* parent, Keep keep) {
  if (parent == parent_ || IsFinished()) return;
  // An object counts as below itself, so this also refuses the object as its own parent. A ring
  // would make the walks up through the parents endless.
  if (parent && parent->IsBelow(*this)) throw std::invalid_argument("An object can't be put below itself.");
  // Read before the parent changes, for afterwards the same local values would give another place
  // in the world.
  const Vector3 position = Transform.Position();
  const Quaternion rotation = Transform.Rotation();
  const Vector3 scale = Transform.Scale();

  // TakeOut and Siblings both go by parent_ and scene_: the first must run while they still name
  // the old owner, the second once they name the new one. With no parent the scene stays the same,
  // and the object joins its roots.
  std::unique_ptr<GameObject> taken = TakeOut();
  parent_ = parent;
  if (parent) MoveToScene(*parent->scene_);
  Siblings().push_back(std::move(taken));
  Transform.MarkStale();

  if (keep == Keep::WorldPlacement) {
    Transform.SetPosition(position);
    Transform.SetRotation(rotation);
    Transform.SetScale(scale);
  }
  TellMoved();
  // The new parents may be active where the old ones weren't, or the other way round.
  if (!isBeingBuilt_) RefreshActivity();
}

void GameObject::MoveToScene(Engine::Scene& scene) {
  scene_ = &scene;
  for (const auto& child : children_) child->MoveToScene(scene);
}

void GameObject::SetPlaceAmongChildren(size_t place) {
  if (IsFinished()) return;
  std::unique_ptr<GameObject> taken = TakeOut();
  auto& siblings = Siblings();
  // The place counts without the object itself: in A, B, C, moving A to 1 gives B, A, C. Anything
  // past the end means last.
  siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(std::min(place, siblings.size())), std::move(taken));
  TellMoved();
}

void GameObject::TellMoved() {
  // Every component below hears of it, in inactive objects too, and is given the object that was
  // moved, not its own.
  CallHooks(GetAllBelow<Component>(Which::All), [this](Component& component) { component.OnMovedInTree(*this); });
}

bool GameObject::IsBelow(const GameObject& other) const {
  const GameObject* object = this;
  while (object && object != &other) object = object->parent_;
  return object != nullptr;
}

GameObject* GameObject::FindChild(std::string_view path) const {
  const size_t end = path.find('/');
  for (const auto& child : children_) {
    if (child->Name != path.substr(0, end)) continue;
    if (end == std::string_view::npos) return child.get();
    // When the rest of the path isn't found here, the search goes on with the next child of the
    // same name. With two children called Visuals, "Visuals/Door" finds the door in the second if
    // the first has none.
    if (GameObject* found = child->FindChild(path.substr(end + 1))) return found;
  }
  return nullptr;
}

// By place and without a copy, since this runs in every step: components leave the list only at the end of the frame.
void GameObject::TellContact(void (Component::*hook)(const Contact&), const Contact& contact) {
  // The count is taken once, so a component that a hook adds doesn't hear of this contact.
  for (size_t place = 0, count = components_.size(); place < count; ++place) {
    Component& component = *components_[place];
    if (!component.isFinished_) CallHook(component, [&] { (component.*hook)(contact); });
  }
}

std::string ToText(const GameObject& object) {
  return object.Name;
}
std::string ToText(const Component& component) {
  return Format("{0} ({1})", component.Object().Name, ShortTypeName(typeid(component)));
}

void Destroy(GameObject& object, double delaySeconds) {
  World& world = World::Get();
  // A time of 0 stands for the end of this frame, and a negative delay counts as none. At 10
  // seconds of game time, a delay of 2.5 gives 12.5.
  world.DestroyLater(&object, nullptr, delaySeconds > 0 ? world.now + delaySeconds : 0);
}
void Destroy(Component& component) {
  World::Get().DestroyLater(nullptr, &component, 0);
}
void DestroyNow(GameObject& object) {
  World::Get().Destroy(object);
}

}  // namespace Engine
