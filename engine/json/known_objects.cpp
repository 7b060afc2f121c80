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
  type.Set(pointer, std::shared_ptr<void>(object, target));
  return true;
}

void KnownObjects::Link(const std::string& id, const PointerType& type, void* pointer, const Place& place) {
  if (const auto known = objects_.find(id); known != objects_.end()) {
    const auto& [object, about] = known->second;
    if (Point(type, pointer, object, *about)) return;
    throw LostObject(place, Format("\"$ref\" {0} is a {1}, which doesn't fit here", id, about->Name()));
  }
  Way way(place);
  if (!way.LeadsThere()) throw LostObject(place, Format("\"$ref\" {0} comes too late for this converter", id));
  late_.push_back({id, &type, std::move(way), place.ToText()});
}

void KnownObjects::LinkLate() {
  for (const LateReference& late : late_) {
    const auto known = objects_.find(late.id);
    bool isLinked = false;
    if (known != objects_.end()) {
      late.way.Change(
          [&](void* pointer) { isLinked = Point(*late.type, pointer, known->second.object, *known->second.about); });
    }
    if (!isLinked) Log::Error("{0}: no fitting object has the \"$id\" {1}", late.place, late.id);
  }
  late_.clear();
}

}  // namespace Engine
