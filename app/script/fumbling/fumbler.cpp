/*
 * Invents the next step of a script by chance and returns it as text, such as "tap 120,340", with
 * the name of the thing it is aimed at; it doesn't carry it out. Next first gets rid of an open
 * console, then lists the controls in reach, checks that they still change, and draws what to do.
 * Touches favour things that have seldom been touched, and now and then a purposeful errand leads
 * out of a place that chance wouldn't leave. Everything that belongs to the testers' menu is kept
 * out.
 */
#include "app/script/fumbling/fumbler.h"

#include <cmath>
#include <stdexcept>

#include "engine/base/text.h"
#include "engine/device/screen.h"
#include "engine/input/input.h"
#include "engine/physics/colliders.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/events/hits.h"
#include "engine/ui/events/seen_controls.h"
#include "game/debug/console/debug_console.h"
#include "game/debug/console/debug_menu_component.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"

namespace App {

static constexpr double longestSecondsWithoutControls = 60, longestSecondsWithTheSameControls = 180;

static std::string AsInAPicture(Engine::Vector2 point) {
  // Counts down from the top: on a screen 1080 high, y = 1000 becomes 80.
  const int down = std::max(1, static_cast<int>(Engine::Screen::Size().y - point.y));  // 0 is the edge, and outside
  return Engine::Format("{0},{1}", static_cast<int>(point.x), down);
}

// Amounts, times and places don't make a thing a new one.
static std::string WithoutNumbers(std::string name) {
  // "Wood 12" and "Wood 7" both become "Wood ", so they share one count of touches, and a running
  // timer doesn't pass for a change.
  std::erase_if(name, [](char letter) { return (letter >= '0' && letter <= '9') || letter == '\n'; });
  return name;
}

static std::string NameOf(const Engine::SeenControl& control) {
  const Engine::GameObject* parent = control.Object->Parent();
  // The parent tells apart buttons of the same name, and GetOn relies on the slash before the
  // control's name.
  return WithoutNumbers(Engine::Format("{0}/{1} {2}", parent ? parent->Name : "", control.Name, control.Text));
}

static bool IsConsoleOpen() {
  const auto* testers = Engine::Scenes::FindFirst<Game::DebugMenuComponent>();
  return testers && testers->Console->IsShown();
}

// A tester's buttons are none of a player's.
static bool IsForTesters(const Engine::GameObject* object) {
  return object && object->GetAbove<Game::DebugMenuComponent>();
}

Fumbler::Things Fumbler::ControlsInReach() {
  Things controls;
  for (const Engine::ReachedControl& control : Engine::ControlsInReach()) {
    if (!IsForTesters(control.Object.Get())) controls.push_back({NameOf(control), control.Point});
  }
  return controls;
}

Fumbler::Things Fumbler::ObjectsInReach() {
  Things objects;
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera) return objects;
  Engine::ShownGraphics graphics;
  const std::span<const Engine::ShownGraphic> covers = graphics.OnScreen();
  const Engine::Rect screen{{1, 1}, Engine::Screen::Size() - 1.0f};
  for (const Engine::Collider* collider : Engine::Scenes::FindAll<Engine::Collider>()) {
    const Engine::Vector3 point = camera->WorldToScreen(collider->Bounds().Center());
    // A point behind the camera has coordinates on the screen too, so its depth is tested first.
    // What a graphic covers would catch the touch itself, and is left out.
    if (point.z <= 0 || !screen.Contains(point) || Engine::HitAmong(covers, point)) continue;
    objects.push_back({WithoutNumbers(collider->Object().Name), point});
  }
  return objects;
}

Fumbler::Step Fumbler::Next() {
  constexpr std::string_view words[] = {"30", "Maren", "<b>x</b>", "{0}", "a_b;c", "Ünïcödé"};

  if (IsConsoleOpen()) return {"key Escape"};  // it lies over all that he could touch
  const Things controls = ControlsInReach();
  WatchForDeadEnd(controls);
  const int chance = random_.Range(0, 100);
  // While he types, draws below 50 enter text, so errands and changes of device wait until the
  // field is left; higher draws still touch, press keys or wait.
  if (Engine::Input::IsTyping() && chance < 50) return {Engine::Format("type {0}", OneOf(words))};
  if (chance < 1) return {random_.Range(0, 2) == 0 ? "use mouse" : "use finger"};
  if (chance < 4) return GetOn(controls);
  if (chance < 62) return Touch(controls);
  // One draw is held against rising limits: 2 is an errand, 40 a touch, and 70 presses keys in an
  // encounter but waits elsewhere.
  if (chance < (Game::Profile().Map.IsIntoAnEncounter ? 80 : 66)) return PressKeys();
  return {Engine::Format("wait {0}", random_.Range(1, 10) / 10.0)};
}

void Fumbler::WatchForDeadEnd(const Things& controls) {
  std::set<std::string> names;
  for (const Thing& control : controls) names.insert(control.Name);
  const double now = Engine::Time::UnscaledNow();
  // Compares the names alone, so controls that only move or swap places don't count as a change.
  // The first call starts the clock even if nothing is in reach.
  if (std::exchange(lastControls_, names) != names || !lastChange_) lastChange_ = now;
  if (now - *lastChange_ > (names.empty() ? longestSecondsWithoutControls : longestSecondsWithTheSameControls)) {
    throw std::runtime_error("There is no way on.");
  }
}

Fumbler::Step Fumbler::Touch(const Things& controls) {
  const int aim = random_.Range(0, 100);
  const Things objects = aim < 25 ? ObjectsInReach() : Things();
  // Below 5 he aims anywhere, below 25 at an object of the world, otherwise at a control. Without
  // objects he falls back on the controls, and without those Choose takes any point.
  const Thing thing = aim < 5 ? AnyPoint() : Choose(objects.empty() ? controls : objects);
  const std::string point = AsInAPicture(thing.Point);

  const int chance = random_.Range(0, 100);
  if (chance < 78) return {"tap " + point, thing.Name};
  if (chance < 83) return {"hold " + point + " 0.7", thing.Name};
  if (chance < 85) return {Engine::Format("wheel {0} {1}", point, random_.Range(-4, 5)), thing.Name};
  // From 85 to 92 a drag ends on a control, as when an item is put into a slot; above that it ends
  // anywhere.
  const Thing goal = chance < 93 && !controls.empty() ? OneOf(controls) : AnyPoint();
  return {Engine::Format("drag {0} {1} {2}", point, AsInAPicture(goal.Point), random_.Range(0, 2) * 0.3), thing.Name};
}

// Chance alone seldom leaves a full screen, wins a fight or finishes a quest.
Fumbler::Step Fumbler::GetOn(const Things& controls) {
  // A way back is taken whenever there is one; an errand is tried only without it.
  for (const Thing& control : controls) {
    if (control.Name.find("/BackButton") != std::string::npos) {
      return {"tap " + AsInAPicture(control.Point), control.Name};
    }
  }
  constexpr std::string_view inLevel[] = {"fight all", "gather Wood 3", "leave level", "follow until place = title"};
  const std::string_view errand = Game::Profile().Map.IsIntoAnEncounter ? OneOf(inLevel) : "follow until place = level";
  const int seconds = random_.Range(1, 12);
  // The last number is how many seconds the errand may take, as in "try leave level 7".
  return {Engine::Format("try {0} {1}", errand, seconds)};
}

Fumbler::Step Fumbler::PressKeys() {
  constexpr std::string_view keys[] = {"W", "A", "S", "D", "W+LeftShift", "S+A", "Space", "E", "Q", "R", "B", "Escape"};
  const std::string_view key = OneOf(keys);
  return {Engine::Format("key {0} {1}", key, random_.Range(0, 3) / 2.0)};
}

Fumbler::Thing Fumbler::Choose(const Things& things) {
  if (things.empty()) return AnyPoint();
  std::map<std::string, int> namesakes;
  for (const Thing& thing : things) ++namesakes[thing.Name];
  const Thing* chosen = nullptr;
  double weights = 0;
  for (const Thing& thing : things) {
    // A thing touched three times that has four namesakes on the screen weighs 1 / (4 * 2) =
    // 0.125, an untouched single one 1. Four untouched namesakes weigh 2 together instead of 4, so
    // a long list doesn't crowd out the rest.
    const double weight = 1 / ((1 + touches_[thing.Name]) * std::sqrt(namesakes[thing.Name]));
    weights += weight;
    // Each thing replaces the choice with the chance of its weight among all so far, which gives
    // fair odds in one pass. The first is always taken as long as Fraction() stays below 1, and
    // the lines below need that.
    if (random_.Fraction() * weights < weight) chosen = &thing;
  }
  ++touches_[chosen->Name];
  return *chosen;
}

Fumbler::Thing Fumbler::AnyPoint() {
  const Engine::Vector2 corner = Engine::Screen::Size() - 1.0f;
  const Engine::Vector2 point{random_.Fraction(1, corner.x), random_.Fraction(1, corner.y)};
  // Draws again until the point is off the testers' menu.
  return IsForTesters(Engine::EventSystem::HitAt(point)) ? AnyPoint() : Thing{"", point};
}

}  // namespace App
