/*
 * Turns the words by which a script names something into a point on the screen, an object of the
 * world, or a yes or no. The form of the target decides where it is sought: "object:" searches the
 * loaded scenes, "menu:", which IsShown alone understands, asks the stack of menus, and anything
 * else is matched against the controls and texts on the screen and also read as a pair of numbers.
 * Showing, pressing and dragging share one list of candidate points. Nothing is remembered between
 * calls, so a point may be out of date a frame later.
 */
#include "app/script/targets.h"

#include <algorithm>
#include <set>

#include "engine/base/text.h"
#include "engine/device/screen.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/renderer.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/events/seen_controls.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/ui/hub/ui_manager.h"

namespace App {
namespace {

using Engine::SeenControl;
using Engine::Vector2;

constexpr std::string_view objectPrefix = "object:", menuPrefix = "menu:";

// Callers may end on this without a return value, as PointToPress does, because it never comes
// back.
[[noreturn]] void Refuse(std::string_view why, std::string_view target) {
  throw std::runtime_error(Engine::Format(why, target));
}

std::optional<Vector2> ParsePair(std::string_view text) {
  const std::vector<std::string_view> numbers = Engine::Split(text, ',');
  const auto x = Engine::Parse<float>(numbers.front()), y = Engine::Parse<float>(numbers.back());
  // The count has to be checked: "5" is a single piece, which is front and back at once and would
  // pass as 5,5, and "1,2,3" would pass as 1,3.
  return numbers.size() == 2 && x && y ? std::optional(Vector2(*x, *y)) : std::nullopt;
}

// Between the screen's points and those of a picture, either way.
Vector2 Flipped(Vector2 point) {
  // It is its own inverse: on a screen 1080 high, 100 becomes 980 and 980 becomes 100 again.
  return {point.x, Engine::Screen::Size().y - point.y};
}

bool IsOnScreen(Vector2 point) {
  return Engine::Rect{{0, 0}, Engine::Screen::Size()}.Contains(point);
}

std::string OnOneLine(const std::string& text) {
  return Engine::Replace(text, "\n", " ");
}

// The topmost first. A text is read in any case, since themes write some in capitals.
std::vector<SeenControl> ControlsCalled(const std::string& target) {
  std::vector<SeenControl> seen = Engine::SeenControls();
  std::erase_if(seen, [&](const SeenControl& control) {
    // A name has to match exactly, capitals included; only the text is compared in lower case and
    // with its line breaks as spaces.
    return control.Name != target && Engine::ToLower(OnOneLine(control.Text)) != Engine::ToLower(target);
  });
  std::ranges::reverse(seen);
  return seen;
}

// The middle of what is drawn of it: its own place is mostly the ground that it stands on.
Engine::Vector3 MiddleOf(const Engine::GameObject& object) {
  const auto* renderer = object.GetBelow<Engine::Renderer>();
  return renderer ? renderer->Bounds().Center() : object.Transform.Position();
}

// What follows a name in brackets, as the cell of a building does, may be left out.
void CollectCalled(Engine::GameObject& object, std::string_view name, std::vector<Engine::GameObject*>& objects) {
  // The walk starts at the roots, so a switched-off parent ends it for all that is below, and
  // asking each object for its own state is enough.
  if (!object.IsActiveSelf()) return;
  // "Crate" finds "Crate" and "Crate(2,5)", but neither "Crate2" nor "Crate (1)". The search goes
  // on below a match, so an object and its child may both be in the list.
  if (object.Name == name || object.Name.starts_with(std::string(name) + "(")) objects.push_back(&object);
  for (const auto& child : object.Children()) CollectCalled(*child, name, objects);
}

std::vector<Engine::GameObject*> ObjectsCalled(std::string_view target) {
  std::vector<Engine::GameObject*> objects;
  for (const Engine::Scene* scene : Engine::Scenes::Loaded()) {
    // The target must begin with the prefix, since its length is cut off unchecked.
    for (const auto& root : scene->Roots()) CollectCalled(*root, target.substr(objectPrefix.size()), objects);
  }
  return objects;
}

std::string NamesOfTargetables() {
  std::set<std::string> names;
  for (const auto* any : Engine::Scenes::FindAll<Game::TargetableComponent>()) names.insert(any->Object().Name);
  return Engine::Join(std::vector(names.begin(), names.end()), ", ");
}

// Of those that the camera sees; the nearest to the middle of the screen first.
std::vector<Vector2> PointsOfObjects(std::string_view target) {
  std::vector<Vector2> points;
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera) return points;
  for (const Engine::GameObject* object : ObjectsCalled(target)) {
    const Engine::Vector3 point = camera->WorldToScreen(MiddleOf(*object));
    // What lies behind the camera can still be projected into the screen's rectangle, so the depth
    // is tested as well.
    if (point.z > 0 && IsOnScreen(point)) points.emplace_back(point);
  }
  std::ranges::stable_sort(points, {},
                           [](Vector2 point) { return glm::distance(point, Engine::Screen::Size() / 2.0f); });
  return points;
}

std::vector<Vector2> PointsShowing(const std::string& target) {
  if (target.starts_with(objectPrefix)) return PointsOfObjects(target);
  std::vector<Vector2> points;
  for (const SeenControl& control : ControlsCalled(target)) points.push_back(control.ScreenRect.At({0.5f, 0.5f}));
  // The pair is counted as in a picture and goes in last, behind the controls: PointToPress takes
  // it from the back. One that lies off the screen is dropped.
  if (const auto pair = ParsePair(target); pair && IsOnScreen(Flipped(*pair))) points.push_back(Flipped(*pair));
  return points;
}

bool IsInFront(std::string_view menu) {
  const char* address = Game::MenuAddresses::AddressOfMenu(menu);
  // A wrong name throws instead of counting as not shown, or a script would wait for it in vain.
  if (!address) Refuse("There is no menu {0}.", menu);
  const Game::UIManager* hub = Game::FindHub();
  if (!hub || !hub->MenuStack->IsTopKey(address) || hub->MenuStack->GetActionCount() > 0) return false;
  // Whatever is hit in the middle of the screen and doesn't belong to the hub counts as a loading
  // screen that lies over the menu. Hitting nothing there is fine.
  const Engine::GameObject* hit = Engine::EventSystem::HitAt(Engine::Screen::Size() / 2.0f);
  const bool isLoading = hit && !hit->IsBelow(hub->Object());
  return !isLoading && !hub->TopInputBlocker->IsActive() && !hub->ServerWaitContainer->IsActive();
}

}  // namespace

bool Targets::IsShown(const std::string& target) {
  if (target.starts_with(menuPrefix)) return IsInFront(target.substr(menuPrefix.size()));
  // Being seen is enough here: a control that is covered or switched off is shown too, though
  // PointToPress would refuse it.
  return !PointsShowing(target).empty();
}

Vector2 Targets::PointToPress(const std::string& target) {
  const std::vector<Vector2> points = PointsShowing(target);
  if (points.empty()) Refuse("{0} can't be seen.", target);
  // A control that can be tapped wins over the other readings, even if its text looks like a pair.
  if (const std::optional<Vector2> point = PointOfControl(target)) return *point;
  const std::vector<SeenControl> controls = ControlsCalled(target);
  if (ParsePair(target)) return points.back();
  if (controls.empty()) {
    // Only objects of the world get here. One can be pressed where nothing of the interface is hit
    // above it, so the points are tried from the middle of the screen outwards.
    const auto free = std::ranges::find(points, nullptr, &Engine::EventSystem::HitAt);
    if (free != points.end()) return *free;
  } else if (std::ranges::none_of(controls, &SeenControl::IsInteractable)) {
    Refuse("{0} is switched off, or is no control.", target);
  }
  const Engine::GameObject* cover = Engine::EventSystem::HitAt(points.front());
  Refuse(cover ? "It is covered by {0}." : "{0} takes no taps.", cover ? cover->Name : target);
}

Vector2 Targets::PointToReach(const std::string& target, Vector2 from) {
  const std::optional<Vector2> pair = ParsePair(target);
  // A leading sign makes it an offset in the picture's direction: from 300,500 on a screen 1080
  // high, "-50,20" goes by 300,580 and 250,600 to 250,480. The result isn't held to the screen.
  if (pair && (target.starts_with('+') || target.starts_with('-'))) return Flipped(Flipped(from) + *pair);
  const std::vector<Vector2> points = PointsShowing(target);
  if (points.empty()) Refuse("{0} can't be seen.", target);
  return points.front();
}

std::optional<Vector2> Targets::PointOfControl(const std::string& target) {
  for (const SeenControl& control : ControlsCalled(target)) {
    if (const std::optional<Vector2> point = Engine::CanTap(control)) return point;
  }
  return std::nullopt;
}

Engine::GameObject& Targets::ObjectNearPlayer(const std::string& target) {
  if (!target.starts_with(objectPrefix)) Refuse("It is written so: object:{0}", target);
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  if (!player) Refuse("There is no player who could go to {0}.", target);
  std::vector<Engine::GameObject*> objects = ObjectsCalled(target);
  constexpr auto friends = Game::TargetClass::Player | Game::TargetClass::Ally;  // whom a fallen one waits for
  const auto isOver = [&](const Game::ITargetable& target) {
    // What has no health is never over, and fallen friends stay in the choice.
    return target.Health() && target.IsDead() && !target.IsAnyOf(friends);
  };
  // The place where an enemy or a crate was put is called like it.
  const bool areAimedAt =
      std::ranges::any_of(objects, [](auto* any) { return any->template Get<Game::ITargetable>(); });
  std::erase_if(objects, [&](const Engine::GameObject* object) {
    const auto* targetable = object->Get<Game::ITargetable>();
    // Whether any can be aimed at was settled before this removal, so when all enemies of that
    // name are dead, the place where they were put doesn't step in for them, and the list ends up
    // empty.
    return object == &player->Object() || (targetable ? isOver(*targetable) : areAimedAt);
  });
  if (objects.empty()) Refuse("There is none. To be aimed at, there are: {0}", NamesOfTargetables());
  return *std::ranges::min(objects, {}, [player](const Engine::GameObject* object) {
    return glm::distance(object->Transform.Position(), player->Position());
  });
}

std::string Targets::List() {
  std::string list;
  for (const SeenControl& seen : Engine::SeenControls()) {
    // Given as a picture counts, so that a script can use these numbers as a target just as they
    // are printed.
    const Vector2 middle = Flipped(seen.ScreenRect.At({0.5f, 0.5f}));
    list += Engine::Format("{0} {1}", seen.IsControl ? "control" : "text", seen.Name);
    if (!seen.Text.empty()) list += Engine::Format(" \"{0}\"", OnOneLine(seen.Text));
    list += Engine::Format(" at {0:0},{1:0}", middle.x, middle.y);
    if (seen.IsControl && !Engine::CanTap(seen)) list += seen.IsInteractable ? " (covered)" : " (switched off)";
    list += "\n";
  }
  return list;
}

}  // namespace App
