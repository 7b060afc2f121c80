/*
 * Finds the numbers that a tween changes by their names, and reads and writes them. Canvas names
 * go through a small table of functions on the target's RectTransform; other names go through the
 * description of the target's class. ReadProperty decides between the two once, when the tween is
 * made, and marks a canvas property by leaving pi null. Write relies on that mark in each step.
 */
#include <stdexcept>

#include "engine/base/numbers.h"
#include "engine/reflect/class.h"
#include "engine/ui/graphics/graphic.h"
#include "game/ui/tweens/tween_max.h"

namespace Game {
namespace {

using Engine::RectTransform;

// Plain function pointers, to which lambdas without captures convert, so that the whole table can
// be a constant.
struct CanvasProperty {
  std::string_view Name;
  float (*Read)(RectTransform& rectangle);
  void (*Write)(RectTransform& rectangle, float value);
};

template <Engine::Axis axis>
constexpr CanvasProperty PositionAlong(std::string_view name) {
  return {name, [](RectTransform& rectangle) { return rectangle.AnchoredPosition()[axis]; },
          [](RectTransform& rectangle, float value) {
            // The position is read afresh and only one axis replaced, so that tweens of "X" and
            // "Y" don't undo each other.
            Engine::Vector2 position = rectangle.AnchoredPosition();
            position[axis] = value;
            rectangle.SetAnchoredPosition(position);
          }};
}

template <Engine::Axis axis>
constexpr CanvasProperty ScaleAlong(std::string_view name) {
  return {name, [](RectTransform& rectangle) { return rectangle.Object().Transform.LocalScale()[axis]; },
          [](RectTransform& rectangle, float value) {
            Engine::Vector3 scale = rectangle.Object().Transform.LocalScale();
            scale[axis] = value;
            rectangle.Object().Transform.SetLocalScale(scale);
          }};
}

// The first graphic found speaks for all of them; without one the answer is 1.
float FirstOpacity(RectTransform& rectangle) {
  const auto* graphic = rectangle.Object().GetBelow<Engine::Graphic>();
  return graphic ? graphic->Opacity : 1;
}

// All graphics get the same value, so differences between their opacities are gone after the first
// write.
void SetOpacities(RectTransform& rectangle, float opacity) {
  for (Engine::Graphic* graphic : rectangle.Object().GetAllBelow<Engine::Graphic>()) graphic->Opacity = opacity;
}

const CanvasProperty* FindCanvasProperty(std::string_view name) {
  static constexpr CanvasProperty all[] = {PositionAlong<Engine::Horizontal>("X"),
                                           PositionAlong<Engine::Vertical>("Y"),
                                           ScaleAlong<Engine::Horizontal>("ScaleX"),
                                           ScaleAlong<Engine::Vertical>("ScaleY"),
                                           {"Alpha", &FirstOpacity, &SetOpacities}};
  const auto* found = std::ranges::find(all, name, &CanvasProperty::Name);
  return found == std::end(all) ? nullptr : found;
}

}  // namespace

// Looked up at each call and not kept. Null when the target is gone, is no GameObject or has no
// RectTransform.
Engine::RectTransform* TweenMax::Rectangle() const {
  const auto* object = dynamic_cast<Engine::GameObject*>(Target());
  return object ? object->Get<RectTransform>() : nullptr;
}

TweenMax::TweenPropertyInfo TweenMax::ReadProperty(const std::string& name) const {
  // Without a rectangle even a name such as "X" is looked for in the target's class.
  if (const CanvasProperty* property = FindCanvasProperty(name); property && Rectangle()) {
    return {.name = name, .originalValue = property->Read(*Rectangle())};
  }
  const Engine::Class* described = Engine::ClassOf(*target_);
  const Engine::Member* member = described ? described->FindMember(name) : nullptr;
  // The cast to void* gives the start of the whole object, even if its Referable part lies
  // elsewhere within it.
  const std::optional<double> value = member ? member->Get(dynamic_cast<void*>(Target())).To<double>() : std::nullopt;
  // Covers a class without a description, an unknown member and a value that doesn't convert to a
  // number.
  if (!value) throw std::invalid_argument("The target of a tween has no number " + name);
  return {.name = name, .pi = member, .originalValue = *value};
}

void TweenMax::Write(const TweenPropertyInfo& property) {
  if (!target_) return;
  // From 30 with a factor of -20, a ratio of 0.25 gives 25. Some curves take the ratio outside 0
  // to 1.
  const double value = property.originalValue + property.factor * ratio_;
  const auto single = static_cast<float>(value);
  if (!property.pi) {
    // The search can't fail here: pi is null only if ReadProperty found the name in the table.
    if (RectTransform* rectangle = Rectangle()) FindCanvasProperty(property.name)->Write(*rectangle, single);
  } else if (property.name == "Brightness") {
    // The target's member gave only the start value; it isn't written itself.
    brightness = single;
  } else if (property.name == "Contrast") {
    contrast = single;
  } else if (property.name == "SatuRation") {
    satuRation = single;
  } else {
    // An int member is handed a whole number, any other the double.
    const bool isWhole = &property.pi->type() == &Engine::TypeOf<int>();
    property.pi->Set(dynamic_cast<void*>(Target()), isWhole ? Engine::Value(Engine::ToInteger(value)) : value);
  }
}

}  // namespace Game
