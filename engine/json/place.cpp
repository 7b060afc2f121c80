/*
 * Names a place in the document for error messages and records the way to it, so that it can be
 * reached again later. A Way is gathered from the place outwards to the nearest object; Change
 * walks it inwards from there. No address of a part is kept, since parts can move when their
 * container grows.
 */
#include "engine/json/place.h"

#include <algorithm>

#include "engine/base/text.h"

namespace Engine {

// The outer places come first: item 2 of a list "units" and then its member "name" give
// units[2].name.
std::string Place::ToText() const {
  std::string text = outer ? outer->ToText() : std::string();
  if (container && container->Kind() == TypeKind::List) return text + Format("[{0}]", index);
  const std::string_view step = member ? member->name : name;
  if (step.empty()) return text;
  if (!text.empty()) text += '.';
  return text.append(step);
}

Way::Way(const Place& place) {
  const Place* step = &place;
  for (; !step->object; step = step->outer) {
    // With no step to record here, start_ stays unset and no way leads to the place.
    if (!step->member && !step->container) return;
    steps_.push_back({step->member, step->container, step->position, step->key ? *step->key : nullptr});
  }
  std::reverse(steps_.begin(), steps_.end());
  start_ = *step->object;
}

void Way::Change(const std::function<void(void*)>& change) const {
  Follow(steps_, start_.get(), change);
}

void Way::Follow(std::span<const Step> steps, void* value, const std::function<void(void*)>& change) {
  if (steps.empty()) return change(value);
  const auto goOn = [&](void* part) {
    Follow(steps.subspan(1), part, change);
    return true;
  };
  const Step& step = steps.front();
  if (step.member) {
    step.member->Change(value, goOn);
  } else if (void* part = PartOf(value, step)) {
    goOn(part);
  }
}

void* Way::PartOf(void* value, const Step& step) {
  switch (step.container->Kind()) {
    case TypeKind::List: {
      const auto& list = static_cast<const ListType&>(*step.container);
      // The list may have become shorter since. Null ends the walk without calling the change,
      // which LinkPointer notices by isLinked.
      return step.position < list.Size(value) ? const_cast<void*>(list.At(value, step.position)) : nullptr;
    }
    case TypeKind::Map:
      return static_cast<const MapType&>(*step.container).Find(value, step.key.get());
    default:
      // What is neither list nor map is taken for an optional, so a further kind of container
      // needs a case of its own.
      return const_cast<void*>(static_cast<const OptionalType&>(*step.container).Get(value));
  }
}

PlacedError::PlacedError(const Place& place, const std::string& problem)
    : JsonError(place.ToText().empty() ? problem : place.ToText() + ": " + problem) {}

}  // namespace Engine
