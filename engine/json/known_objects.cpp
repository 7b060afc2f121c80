/*
 * Gives each "$ref" the object whose "$id" it names: at once when Link knows it already, otherwise
 * through a Way kept in late_. LinkLate, called when all has been read, links those pointers first
 * and then runs the after-load steps that were put off. Meanwhile Reading measures how far
 * references chain, for MayLieTooDeep.
 */
#include "engine/json/known_objects.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"

namespace Engine {

// Plain pointers are for records that live for the whole run; so do those that a document brings along.
static GameStatic<std::vector<std::shared_ptr<void>>> keptRecords;

bool KnownObjects::Point(const PointerType& type, void* pointer, const std::shared_ptr<void>& object,
                         const Class& about) {
  void* target = about.CastTo(object.get(), type.TargetInfo());
  if (!target) return false;
  if (type.Kind() == TypeKind::Pointer) keptRecords->push_back(object);
  // Shares ownership of the whole object while pointing at the part that fits the pointer's type.
  type.Set(pointer, std::shared_ptr<void>(object, target));
  return true;
}

void KnownObjects::Link(const std::string& id, const PointerType& type, void* pointer, const Place& place) {
  if (const auto known = objects_.find(id); known != objects_.end()) {
    const auto& [object, about, chain] = known->second;
    // An object that is still being read has chain -1, so a reference back to it adds nothing.
    chain_ = std::max(chain_, chain + 1);
    if (Point(type, pointer, object, *about)) return;
    throw LostObject(place, Format("\"$ref\" {0} is a {1}, which doesn't fit here", id, about->Name()));
  }
  Way way(place);
  if (!way.LeadsThere()) throw LostObject(place, Format("\"$ref\" {0} comes too late for this converter", id));
  late_.push_back({.way = std::move(way), .place = place.ToText(), .id = id, .pointer = &type});
}

bool KnownObjects::PutOffAfterLoad(const Class& about, const Place& place) {
  Way way(place);
  if (!about.HasAfterLoad() || !way.LeadsThere()) return false;
  late_.push_back({.way = std::move(way), .place = place.ToText(), .object = &about});
  return true;
}

void KnownObjects::LinkLate(const Value& context) {
  for (const Late& late : late_) {
    if (late.pointer) LinkPointer(late);
  }
  // Comes after the links, so that these steps can follow them. One that throws is logged, and the
  // rest still run.
  for (const Late& late : late_) {
    try {
      if (late.object) late.way.Change([&](void* object) { late.object->AfterLoad(object, context); });
    } catch (const std::exception& error) {
      Log::Error("{0}: {1}", late.place, error.what());
    }
  }
}

void KnownObjects::LinkPointer(const Late& late) const {
  const auto known = objects_.find(late.id);
  bool isLinked = false;
  if (known != objects_.end()) {
    late.way.Change(
        [&](void* pointer) { isLinked = Point(*late.pointer, pointer, known->second.object, *known->second.about); });
  }
  if (!isLinked) Log::Error("{0}: no fitting object has the \"$id\" {1}", late.place, late.id);
}

KnownObjects::Reading::~Reading() {
  // An object without references gets 0, one that refers to it 1, and so on: the fifth in such a
  // row gets 4, which is too deep for MayLieTooDeep. The object around it then goes on with the
  // longer of its own chain and this one.
  const auto read = id_ ? known_.objects_.find(*id_) : known_.objects_.end();
  if (read != known_.objects_.end()) read->second.chain = known_.chain_;
  known_.chain_ = std::max(known_.chain_, outerChain_);
}

}  // namespace Engine
