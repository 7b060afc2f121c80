/*
 * Arranges labels over world objects so that they cover neither each other nor those objects, and
 * hides what lies under the HUD. Each frame, things project their size onto the screen, and each
 * label works out its undisturbed place, rises above lower labels, may drop below its thing, and
 * is moved in from the screen's edge. The result goes into the binder's offsets, which take effect
 * when the binder next places the label. Labels and things read each other's stored areas, which
 * may be from this frame or the one before.
 */
#include "game/ui/look/world_label.h"

#include <algorithm>

#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/canvas/canvas.h"
#include "game/ui/look/show_group.h"
#include "game/ui/look/ui_binder_component.h"

namespace Game {

namespace {

constexpr float gap = 4;        // between labels
constexpr float margin = 12;    // to the edge of the screen
constexpr float furthest = 72;  // from its place
constexpr float haste = 10;     // the share of its way that it makes in a second, at first

bool Overlap(const Engine::Rect& one, const Engine::Rect& other) {
  return !one.SharedWith(other).IsEmpty();
}

// None for what is faded out, apart from that group.
std::optional<Engine::Rect> SeenAreaOf(const Engine::GameObject& object, const Engine::CanvasGroup* except = nullptr) {
  const auto* rectangle = object.Get<Engine::RectTransform>();
  // One transparent group anywhere up the hierarchy is enough to make the object unseen.
  for (const auto* above = rectangle; above; above = above->Parent()) {
    const Engine::CanvasGroup* group = Engine::IfEnabled(above->With.Group);
    if (group && group != except && group->Alpha <= 0) return {};
  }
  const std::optional<Engine::Rect> area = rectangle ? rectangle->ScreenArea() : std::nullopt;
  return area && !area->IsEmpty() ? area : std::nullopt;
}

Engine::Rect MovedInto(const Engine::Rect& screen, const Engine::Rect& area) {
  return area.Moved(glm::max(screen.Minimum - area.Minimum, Engine::Vector2(0)) +
                    glm::min(screen.Maximum - area.Maximum, Engine::Vector2(0)));
}

}  // namespace

bool CoversWorldLabels::AnyOver(const Engine::Rect& screenArea) {
  return std::ranges::any_of(AllActive(), [&](const CoversWorldLabels* cover) {
    const std::optional<Engine::Rect> covered = SeenAreaOf(cover->Object());
    return covered && Overlap(*covered, screenArea);
  });
}

void StaysInSight::OnDisabled() {
  // The area is dropped too, so that no outdated one is left when the thing is enabled again.
  Listed::OnDisabled();
  area_.reset();
}

std::optional<Engine::Rect> StaysInSight::SeenArea() const {
  const Engine::Camera* camera = Engine::Camera::Main();
  const Engine::Transform& place = Object().Transform;
  if (!camera) return {};
  const Engine::Transform& eye = camera->Object().Transform;
  // The eye must be above the ground plane at the thing's place; from below it, the globe lies
  // between them.
  if (glm::dot(eye.Position() - place.Position(), place.Up()) <= 0) return {};
  const auto seen = [&](Engine::Vector3 point) { return Engine::Vector2(camera->WorldToScreen(point)); };
  const Engine::Vector3 right = eye.Right() * (Size.x / 2), back = glm::cross(right, place.Up());  // looks higher
  const Engine::Vector2 foot = seen(place.Position()), head = seen(place.Position() + place.Up() * Size.y + back);
  // Half the width in pixels, measured at the foot. Foot and head are then sorted by min and max,
  // so the rectangle stays valid whichever is higher on the screen.
  const Engine::Vector2 aside(glm::distance(foot, seen(place.Position() + right)), 0);
  return Engine::Rect{glm::min(foot, head) - aside, glm::max(foot, head) + aside};
}

// It goes by where the binder has put it in the frame before.
void WorldLabel::OnLateFrame() {
  const bool wasSeen = area_.has_value();
  // Its own group is left out of the test. Otherwise a label that had faded itself out would count
  // as unseen, and be set back to full alpha below.
  area_ = SeenAreaOf(Object(), Group.Get());
  if (!area_) {
    if (Group) Group->Alpha = 1;  // what floats beside an empty label, as damage does, is seen
    return;
  }

  const Engine::Vector2 offset(Binder->OffsetX, Binder->OffsetY);
  // Takes out the offset applied last time, so that the new one is reckoned from the bound place
  // and doesn't build on itself.
  const Engine::Rect bound = area_->Moved(-offset);
  const StaysInSight* thing = Thing();
  // With the thing's top at 340 and the label's bottom at 300, it moves up by 44, to 344.
  home_ = thing ? bound.Moved({0, thing->ScreenArea()->Maximum.y + gap - bound.Minimum.y}) : bound;
  const Engine::Rect screen = Engine::RectTransform::Of(Object()).RootCanvas()->PixelRect();
  const std::vector<const WorldLabel*> lower = LowerLabels();
  const Engine::Rect raised = thing ? Beside(*thing, Above(lower), lower) : Above(lower);
  const bool isInSight = screen.Contains(Engine::Vector2(Binder->Object().Transform.Position()) - offset);
  // Only a label whose place is on the screen is held back at the edge; the others slide out with
  // it.
  const Engine::Rect free = isInSight ? MovedInto(screen.Grown(-margin), raised) : raised;
  const auto isOver = [&](const WorldLabel* other) { return Overlap(*other->area_, free); };
  // A vertical push from the edge could undo the dodging. It is accepted only for a label that
  // hadn't dodged and that lands on no lower label.
  const bool hasRoom = free.Minimum.y == raised.Minimum.y || (raised == home_ && std::ranges::none_of(lower, isOver));
  const bool isLegible = hasRoom && isInSight && !CoversWorldLabels::AnyOver(free);

  // A frame of 0.016 s covers 0.16 of the remaining way, so the movement slows towards its end. A
  // label just come into view jumps straight there, and the cap at 1 keeps a long frame from
  // overshooting.
  const float share = wasSeen ? std::min(haste * Engine::Time::UnscaledDelta(), 1.f) : 1;
  const Engine::Vector2 moved = glm::mix(offset, free.Minimum - bound.Minimum, share);
  Binder->OffsetX = moved.x;
  Binder->OffsetY = moved.y;
  // Fades at the same pace: at 0.16 a frame, full alpha is gone in seven frames.
  if (Group) Group->Alpha = std::clamp(Group->Alpha + (isLegible ? share : -share), 0.f, 1.f);
}

const StaysInSight* WorldLabel::Thing() const {
  for (const StaysInSight* thing : StaysInSight::AllActive()) {
    const bool isIts = Binder->targetObject && thing->Object().IsBelow(*Binder->targetObject);
    // A thing without an area counts as none, so callers may read ScreenArea() of the result
    // unchecked.
    if (isIts) return thing->ScreenArea() ? thing : nullptr;
  }
  return nullptr;
}

// Below it only where that covers neither another thing nor a label.
Engine::Rect WorldLabel::Beside(const StaysInSight& thing, const Engine::Rect& raised,
                                const std::vector<const WorldLabel*>& lower) const {
  const auto coversAnother = [&](const Engine::Rect& area) {
    return std::ranges::any_of(StaysInSight::AllActive(), [&](const StaysInSight* other) {
      return other != &thing && other->ScreenArea() && Overlap(*other->ScreenArea(), area);
    });
  };
  // Raised is the first choice and also the last resort, when hanging would cover something too.
  if (!coversAnother(raised)) return raised;
  // With the thing's lowest edge at 200, the label's top comes to 196.
  const Engine::Rect hanging = raised.Moved({0, thing.ScreenArea()->Minimum.y - gap - raised.Maximum.y});
  const auto isOver = [&](const WorldLabel* other) { return Overlap(*other->area_, hanging); };
  return coversAnother(hanging) || std::ranges::any_of(lower, isOver) ? raised : hanging;
}

std::vector<const WorldLabel*> WorldLabel::LowerLabels() const {
  // Compares undisturbed places, not current ones, so the order doesn't flip as labels dodge. Of
  // two labels only the higher gives way; x decides between equal heights.
  const auto height = [](const WorldLabel* label) { return std::pair(label->home_.Minimum.y, label->home_.Minimum.x); };
  std::vector<const WorldLabel*> lower;
  for (const WorldLabel* other : AllActive()) {
    // A label more than half faded out no longer pushes others away.
    const bool isFading = other->Group && other->Group->Alpha < 0.5f;
    if (other->area_ && !isFading && height(other) < height(this)) lower.push_back(other);
  }
  std::ranges::sort(lower, {}, height);
  return lower;
}

Engine::Rect WorldLabel::Above(const std::vector<const WorldLabel*>& lower) const {
  Engine::Rect area = home_;
  for (const WorldLabel* other : lower) {
    // The order from the lowest up lets one pass do. A label at 100 to 120 that meets one at 90 to
    // 110 moves its bottom to 114; if the next spans 118 to 138, it moves on to 142.
    if (Overlap(*other->area_, area)) area = area.Moved({0, other->area_->Maximum.y + gap - area.Minimum.y});
  }
  // Caps the climb, even if it then overlaps a lower label: from a home at 100, a bottom at 190
  // comes back to 172.
  return area.Moved({0, std::min(home_.Minimum.y + furthest - area.Minimum.y, 0.f)});
}

void HidesBehindHud::OnLateFrame() {
  const std::optional<Engine::Rect> area = SeenAreaOf(Object(), Group.Get());
  // Without a visible area the group stays shown. Group must be set here, as it is used unchecked.
  ShowGroup(*Group, !area || !CoversWorldLabels::AnyOver(*area));
}

}  // namespace Game
