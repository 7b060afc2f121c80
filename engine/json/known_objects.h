#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/json/place.h"
#include "engine/reflect/class.h"

namespace Engine {

// The objects of a document by their "$id", and the pointers that a "$ref" leads to one of them.
class KnownObjects {
 public:
  void Add(const std::string& id, std::shared_ptr<void> object, const Class& about) {
    objects_[id] = {std::move(object), &about};
  }
  void Remove(const std::string& id) { objects_.erase(id); }

  // An object that comes later in the document is linked by LinkLate, when all has been read.
  // Throws LostObject when the pointer can't hold that object.
  void Link(const std::string& id, const PointerType& type, void* pointer, const Place& place);
  void LinkLate();
  size_t LateCount() const { return late_.size(); }
  void ForgetLateAfter(size_t count) { late_.erase(late_.begin() + static_cast<std::ptrdiff_t>(count), late_.end()); }

  // Of the given class, as the whole. False when the pointer can't hold it.
  static bool Point(const PointerType& type, void* pointer, const std::shared_ptr<void>& object, const Class& about);

 private:
  struct Known {
    std::shared_ptr<void> object;
    const Class* about = nullptr;
  };
  struct LateReference {
    std::string id;
    const PointerType* type;
    Way way;
    std::string place;
  };

  std::unordered_map<std::string, Known> objects_;
  std::vector<LateReference> late_;
};

}  // namespace Engine
