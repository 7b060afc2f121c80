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
  // For an object that holds such a pointer: LinkLate runs its after-load steps. False when no way leads to it.
  bool PutOffAfterLoad(const Class& about, const Place& place);
  void LinkLate(const Value& context);
  size_t LateCount() const { return late_.size(); }
  void ForgetLateAfter(size_t count) { late_.erase(late_.begin() + static_cast<std::ptrdiff_t>(count), late_.end()); }

  // A flat document can chain its objects by references, and a writer would nest them all.
  bool MayLieTooDeep() const { return !late_.empty() || chain_ > 3; }
  // While an object is read: notes the longest chain of references that begins inside it.
  class Reading {
   public:
    Reading(KnownObjects& known, const std::string* id)
        : known_(known), id_(id), outerChain_(std::exchange(known.chain_, 0)) {}
    ~Reading();

   private:
    KnownObjects& known_;
    const std::string* id_;
    int outerChain_;
  };

  // Of the given class, as the whole. False when the pointer can't hold it.
  static bool Point(const PointerType& type, void* pointer, const std::shared_ptr<void>& object, const Class& about);

 private:
  struct Known {
    std::shared_ptr<void> object;
    const Class* about = nullptr;
    int chain = -1;  // until it has been read
  };
  // A pointer to link, or an object to finish.
  struct Late {
    Way way;
    std::string place;
    std::string id{};
    const PointerType* pointer = nullptr;
    const Class* object = nullptr;
  };
  void LinkPointer(const Late& late) const;

  std::unordered_map<std::string, Known> objects_;
  std::vector<Late> late_;
  int chain_ = 0;
};

}  // namespace Engine
