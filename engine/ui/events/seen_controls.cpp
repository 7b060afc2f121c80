/*
 * Lists the controls and texts that are on screen and finds points where a pointer would reach
 * them. SeenControls walks the graphics from lowest to topmost, and adds a control at its first
 * visible graphic and each visible text as an entry of its own. Reach is tested with the same
 * HitAmong that real pointers use, so covering graphics and raycast filters count here too.
 */
#include "engine/ui/events/seen_controls.h"

#include <algorithm>
#include <limits>

#include "engine/ui/canvas/shown_graphics.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/events/handlers.h"
#include "engine/ui/events/hits.h"
#include "engine/ui/text/text_block.h"
#include "engine/ui/text/text_label.h"

namespace Engine {
namespace {

GameObject* ControlAbove(GameObject* object) {
  GameObject* nearest = nullptr;
  for (GameObject* handler :
       {HandlerAbove<IPressHandler>(object), HandlerAbove<IClickHandler>(object), HandlerAbove<IDragHandler>(object)}) {
    // The deepest of the three wins: for an icon on a button in a scroll view, that is the button,
    // not the scroll view that handles the drag.
    if (handler && (!nearest || handler->IsBelow(*nearest))) nearest = handler;
  }
  return nearest;
}

bool Answers(const GameObject* object) {
  const auto* control = object ? object->Get<Control>() : nullptr;
  // An object with handlers but no Control component always answers; a Control must also be
  // usable.
  return object && (!control || control->IsUsable());
}

Rect VisiblePart(const GameObject& object, const ShownGraphic& shown) {
  const auto* rectangle = object.Get<RectTransform>();
  return (rectangle ? rectangle->ScreenArea() : shown.Visible).value_or(Rect{}).SharedWith(shown.Visible);
}

Rect VisibleLetters(TextLabel& label, const ShownGraphic& shown) {
  // There must be at least one letter. Starting from the first cell keeps the box from stretching
  // to the origin.
  Rect cells = label.Letters().front().Cell;
  for (const PlacedLetter& letter : label.Letters()) {
    cells = {glm::min(cells.Minimum, letter.Cell.Minimum), glm::max(cells.Maximum, letter.Cell.Maximum)};
  }
  return shown.Plane.ToScreen(cells).value_or(Rect{}).SharedWith(shown.Visible);
}

SeenControl* EntryOf(GameObject& control, const ShownGraphic& shown, std::vector<SeenControl>& seen) {
  const auto isIt = [&](const SeenControl& entry) { return entry.IsControl && entry.Object == &control; };
  // Several graphics can lead to one control, which still gets a single entry. The pointer
  // returned is valid only until the list grows.
  if (const auto known = std::ranges::find_if(seen, isIt); known != seen.end()) return &*known;
  const Rect visible = VisiblePart(control, shown);
  if (visible.IsEmpty()) return nullptr;
  return &seen.emplace_back(SeenControl{control, control.Name, "", visible, true, Answers(&control)});
}

bool IsReachedThrough(GameObject* hit, const GameObject& control) {
  const bool holdsOthers = !control.Get<Control>() && control.Get<IDragHandler>();  // it is dragged by what is in it
  // So a scroll view filled with buttons is reached through them: the hit's nearest control is a
  // button, but a drag there goes to the scroll view.
  return ControlAbove(hit) == &control || (holdsOthers && HandlerAbove<IDragHandler>(hit) == &control);
}

std::optional<Vector2> PointThatReaches(const SeenControl& seen, std::span<const ShownGraphic> shown) {
  const GameObject* control = ControlAbove(seen.Object.Get());
  if (!Answers(control) || !EventSystem::Current()) return std::nullopt;
  // Tries up to 25 points, the middle first and then outwards. The shares 0.04 and 0.96 lie just
  // inside the edges: 8 units in, for a width of 200.
  for (const float y : {0.5f, 0.25f, 0.75f, 0.04f, 0.96f}) {
    for (const float x : {0.5f, 0.25f, 0.75f, 0.04f, 0.96f}) {
      const Vector2 point = seen.ScreenRect.At({x, y});
      if (IsReachedThrough(HitAmong(shown, point), *control)) return point;
    }
  }
  return std::nullopt;
}

}  // namespace

std::vector<SeenControl> SeenControls() {
  Layouts::Update();
  std::vector<SeenControl> seen;
  ShownGraphics graphics;
  for (const ShownGraphic& shown : graphics.OnScreen()) {
    if (shown.Alpha <= 0) continue;
    GameObject& object = shown.Graphic->Object();
    GameObject* control = ControlAbove(&object);
    SeenControl* entry = control ? EntryOf(*control, shown, seen) : nullptr;

    auto* label = dynamic_cast<TextLabel*>(shown.Graphic);
    // Unreadable text is left out, though the control it stands on has been listed by now.
    if (!label || label->Letters().empty() || label->Color.a * label->Opacity <= 0) continue;
    const Rect visible = VisibleLetters(*label, shown);
    if (visible.IsEmpty()) continue;
    // This must come before the push below, which may move the entries. Only a Control takes the
    // words, so a scroll view isn't named after its contents.
    if (entry && entry->Text.empty() && control->Get<Control>()) entry->Text = label->Words();
    seen.push_back({object, object.Name, label->Words(), visible, false, Answers(control)});
  }
  return seen;
}

std::optional<Vector2> CanTap(const SeenControl& control) {
  Layouts::Update();
  return PointThatReaches(control, ShownGraphics().OnScreen());
}

bool IsReachedAt(Vector2 point, GameObject& object) {
  const GameObject* control = ControlAbove(&object);
  // Unlike CanTap, this doesn't ask whether the control is usable.
  return control && IsReachedThrough(EventSystem::HitAt(point), *control);
}

float DistanceToWordsOf(const GameObject& object, Vector2 point) {
  float nearest = std::numeric_limits<float>::infinity();
  for (TextLabel* label : object.GetAllBelow<TextLabel>()) {
    const std::optional<Rect> words = label->WordsOnScreen();
    if (!words || words->IsEmpty()) continue;
    // Clamping gives the nearest point of the words: for a box from (10, 10) to (50, 20) and the
    // point (60, 15) that is (50, 15), so 10. Inside the box the distance is 0.
    nearest = std::min(nearest, glm::distance(point, glm::clamp(point, words->Minimum, words->Maximum)));
  }
  return nearest;
}

std::vector<ReachedControl> ControlsInReach() {
  const std::vector<SeenControl> seen = SeenControls();
  // One list of graphics serves all controls, where CanTap makes a new one at each call.
  // SeenControls has already updated the layouts.
  ShownGraphics graphics;
  const std::span<const ShownGraphic> shown = graphics.OnScreen();
  std::vector<ReachedControl> reached;
  for (const SeenControl& control : seen) {
    const std::optional<Vector2> point = control.IsControl ? PointThatReaches(control, shown) : std::nullopt;
    if (point) reached.push_back({control, *point});
  }
  return reached;
}

}  // namespace Engine
