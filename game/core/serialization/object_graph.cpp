/*
 * Collects the objects that can be reached from one pointer through shared ownership, and
 * remembers the place of each by its address. The constructor walks objects_ as a queue while it
 * grows: AddOwnedBy searches a value for shared pointers, and AddTarget appends each target not
 * seen before. Circles come to an end because a known address isn't added again.
 */
#include "game/core/serialization/object_graph.h"

#include "engine/base/text.h"
#include "engine/base/type_name.h"

namespace Game {

bool IsSerializable(const Engine::Class& about) {
  return !about.Attribute("Serializable").empty();
}

void ForEachStoredValue(const Engine::Class& about, const void* object,
                        const std::function<void(const Engine::Member&, const void*)>& visit) {
  for (const Engine::Member& member : about.Members()) {
    if (member.IsField()) {
      visit(member, member.Address(object));
    } else if (member.CanWrite()) {
      // A property has no address to hand out, so it is read into a fresh value. That value is
      // gone after the visit unless the visitor copies what it needs.
      const std::shared_ptr<void> value = member.type().Make();
      member.read(object, value.get());
      visit(member, value.get());
    }
  }
}

ObjectGraph::ObjectGraph(const Engine::PointerType& type, const void* pointer) {
  AddTarget(type, pointer);
  for (size_t place = 0; place < objects_.size(); ++place) {
    // A copy, because AddTarget may grow objects_ meanwhile, and a reference into it would dangle.
    const Object object = objects_[place];
    AddOwnedBy(*object.about, object.address.get());
  }
}

void ObjectGraph::AddTarget(const Engine::PointerType& type, const void* pointer) {
  const std::shared_ptr<const void> target = type.Get(pointer);
  // The place noted is the one that push_back fills below, so nothing may be appended in between.
  // Empty pointers are never entered, which is why PlaceOfTarget finds none for them.
  if (!target || !places_.emplace(target.get(), objects_.size()).second) return;
  const std::type_info& info = type.ClassOfTarget(pointer);
  const Engine::Class* about = Engine::FindClass(info);
  if (!about) throw SerializationError(Engine::Format("{0} is not described", Engine::TypeName(info)));
  // Holding the target keeps it alive, so that no other object can take its address while places_
  // knows it.
  objects_.push_back({target, about});
}

void ObjectGraph::AddOwnedBy(const Engine::Class& about, const void* object) {
  if (!IsSerializable(about)) throw SerializationError(Engine::Format("{0} is not serializable", about.Name()));
  ForEachStoredValue(about, object,
                     [this](const Engine::Member& member, const void* value) { AddOwnedBy(member.type(), value); });
}

void ObjectGraph::AddOwnedBy(const Engine::Type& type, const void* value) {
  switch (type.Kind()) {
    case Engine::TypeKind::Shared:
      return AddTarget(static_cast<const Engine::PointerType&>(type), value);
    case Engine::TypeKind::Object:
      return AddOwnedBy(*type.Target(), value);
    case Engine::TypeKind::Optional: {
      const auto& optional = static_cast<const Engine::OptionalType&>(type);
      if (const void* held = optional.Get(value)) AddOwnedBy(optional.Element(), held);
      return;
    }
    case Engine::TypeKind::List: {
      const auto& list = static_cast<const Engine::ListType&>(type);
      for (size_t i = 0; i < list.Size(value); ++i) AddOwnedBy(list.Element(), list.At(value, i));
      return;
    }
    case Engine::TypeKind::Map: {
      const auto& map = static_cast<const Engine::MapType&>(type);
      return map.ForEach(value, [&](const void*, const void* element) { AddOwnedBy(map.Element(), element); });
    }
    // Weak pointers end here too: they own nothing and so add nothing to the graph.
    default:
      return;
  }
}

std::optional<size_t> ObjectGraph::PlaceOfTarget(const Engine::PointerType& type, const void* pointer) const {
  const auto found = places_.find(type.Get(pointer).get());
  return found == places_.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace Game
