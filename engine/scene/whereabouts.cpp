/*
 * Keeps a copy of the position of every added object and, before a query, rereads those whose
 * transforms have reported a move.
 */
#include "engine/scene/whereabouts.h"

namespace Engine {

void Whereabouts::Add(GameObject& object) {
  object.Transform.Watch(entries_.emplace_back(*this, object, places_.size()));
  places_.push_back(object.Transform.Position());
  // OnMoved then needn't allocate in the middle of a change, as hasMoved lets an entry in once.
  moved_.reserve(places_.capacity());
}

std::optional<Whereabouts::Neighbour> Whereabouts::Nearest(Vector3 to, Neighbour last) {
  Update();
  Neighbour nearest{places_.size(), std::numeric_limits<float>::infinity()};
  for (size_t number = 0; number < places_.size(); ++number) {
    const float squared = SquaredDistance(places_[number], to);
    if (squared >= nearest.SquaredDistance) continue;
    const bool isNext = squared > last.SquaredDistance || (squared == last.SquaredDistance && number > last.Number);
    if (isNext) nearest = {number, squared};
  }
  return nearest.Number < places_.size() ? std::optional(nearest) : std::nullopt;
}

void Whereabouts::LookAgain() {
  for (Entry* entry : moved_) {
    entry->hasMoved = false;
    // Reading the position also makes the transform fresh, without which it wouldn't report its
    // next move.
    if (entry->object) places_[entry->number] = entry->object->Transform.Position();
  }
  moved_.clear();
}

}  // namespace Engine
