#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/reflect/class.h"
#include "game/core/serialization/serialization_error.h"

namespace Game {

// Whether objects of a class may be copied and sent. Its description says so: .Attribute("Serializable").
bool IsSerializable(const Engine::Class& about);

// What of an object is copied and sent: its data members, and the properties that can be read and written.
void ForEachStoredValue(const Engine::Class& about, const void* object,
                        const std::function<void(const Engine::Member& member, const void* value)>& visit);

// An object with all those that it owns, directly or through each other. Each is there once, the first one first.
// Throws SerializationError when a class among them isn't serializable.
class ObjectGraph {
 public:
  struct Object {
    std::shared_ptr<const void> address;
    const Engine::Class* about;
  };
  ObjectGraph(const Engine::PointerType& type, const void* pointer);

  const std::vector<Object>& Objects() const { return objects_; }
  // The place of what a pointer points at; none for nothing, and for an object that nobody in the graph owns.
  std::optional<size_t> PlaceOfTarget(const Engine::PointerType& type, const void* pointer) const;

 private:
  void AddTarget(const Engine::PointerType& type, const void* pointer);
  void AddOwnedBy(const Engine::Class& about, const void* object);
  void AddOwnedBy(const Engine::Type& type, const void* value);

  std::vector<Object> objects_;
  std::unordered_map<const void*, size_t> places_;
};

}  // namespace Game
