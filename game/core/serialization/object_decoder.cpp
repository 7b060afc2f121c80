/*
 * Builds objects from a flat list of records that refer to each other by number. Decoding runs
 * twice: a trial finds records that don't fit and circles of owners, then the real run fills the
 * caller's pointer. In each run a pointer makes its object at once but leaves the filling to a
 * stack that Decode works off, while lists, maps and objects held by value are filled on the spot
 * by recursion. Only classes that can be reached from the expected type are let in.
 */
#include "game/core/serialization/object_decoder.h"

#include <map>

#include "engine/base/text.h"

namespace Game {
namespace {

using AllowedClasses = std::map<std::string_view, const Engine::Class*>;

// Gathers the classes that the declared types lead to. A class that is already in the map ends the
// descent, so classes that refer to themselves or each other don't recurse forever.
void Allow(const Engine::Type& type, AllowedClasses& allowed) {
  switch (type.Kind()) {
    case Engine::TypeKind::Optional:
      return Allow(static_cast<const Engine::OptionalType&>(type).Element(), allowed);
    case Engine::TypeKind::List:
      return Allow(static_cast<const Engine::ListType&>(type).Element(), allowed);
    case Engine::TypeKind::Map:
      Allow(static_cast<const Engine::MapType&>(type).Key(), allowed);
      return Allow(static_cast<const Engine::MapType&>(type).Element(), allowed);
    case Engine::TypeKind::Object:
    case Engine::TypeKind::Shared:
    case Engine::TypeKind::Weak: {
      const Engine::Class* about = type.Target();
      if (!about || !IsSerializable(*about) || !allowed.emplace(about->Name(), about).second) return;
      for (const Engine::Member& member : about->Members()) Allow(member.type(), allowed);
      return;
    }
    default:
      return;
  }
}

class Decoder {
 public:
  // Objects that own each other would never be freed. A trial gives each one owner only, and notes who wanted more.
  enum class Run { Trial, Real };

  Decoder(const std::vector<ObjectRecord>& records, const Engine::Type& root, Run run)
      : records_(records), run_(run), objects_(records_.size()), isUsed_(records_.size()), owned_(records_.size()) {
    Expect(records_.size() <= mostRecords);
    Allow(root, allowed_);
    for (const ObjectRecord& record : records_) {
      // An empty name belongs to the record of a list or map, as FillPart demands. Every other
      // name is checked here, before any object is made.
      if (!record.ClassName.empty() && !allowed_.contains(record.ClassName)) {
        throw SerializationError(Engine::Format("A {0} is not expected here", record.ClassName));
      }
    }
  }

  void Decode(const Engine::PointerType& type, void* pointer) {
    // The root is record 1, which is records_[0]. filling_ is still empty now, so the caller's
    // pointer isn't counted as an owner.
    FillPointer(type, ObjectReference{1}, pointer);
    // Working from a stack keeps long chains of pointers from nesting calls: each object is filled
    // after the one that pointed to it has returned.
    while (!unfilled_.empty()) {
      const size_t place = unfilled_.back();
      unfilled_.pop_back();
      filling_ = place;
      FillObject(*allowed_.at(records_[place].ClassName), records_[place], objects_[place].get());
    }
  }

  // Frees the objects in thought, owners first: all must get their turn.
  void RefuseOwningCircles() const {
    std::vector<size_t> owners(owned_.size()), freed;
    for (const std::vector<size_t>& ofOne : owned_) {
      for (const size_t place : ofOne) ++owners[place];
    }
    // Records that no shared pointer owns start here, also those held by value or never reached.
    // That is why the result can be compared with the number of all records.
    for (size_t place = 0; place < owners.size(); ++place) {
      if (owners[place] == 0) freed.push_back(place);
    }
    // The list grows while it is walked. If 1 owns 2, and 2 and 3 own each other, the counts are
    // 0, 2 and 1: freeing 1 leaves 2 with one owner, the walk ends after one of three, and the
    // records are refused.
    for (size_t turn = 0; turn < freed.size(); ++turn) {
      for (const size_t place : owned_[freed[turn]]) {
        if (--owners[place] == 0) freed.push_back(place);
      }
    }
    Expect(freed.size() == owners.size());
  }

 private:
  // Both limits keep a hostile graph from using up the stack when it is read or freed.
  static constexpr size_t mostRecords = 10'000;
  static constexpr int deepestNesting = 50;

  static void Expect(bool fits) {
    if (!fits) throw SerializationError("The records make no object of the expected class");
  }

  size_t PlaceOf(const Engine::Value& value) const {
    const auto* reference = value.As<ObjectReference>();
    // Numbers start at 1: with three records, 3 means records_[2], while 0 and 4 throw.
    Expect(reference && reference->id > 0 && static_cast<size_t>(reference->id) <= records_.size());
    return static_cast<size_t>(reference->id) - 1;
  }
  // What is held by value belongs to one holder. That also rules out a list that contains itself.
  const ObjectRecord& TakeRecord(const Engine::Value& value) {
    const size_t place = PlaceOf(value);
    Expect(!isUsed_[place]);
    isUsed_[place] = true;
    return records_[place];
  }

  void FillPointer(const Engine::PointerType& type, const Engine::Value& value, void* pointer) {
    if (value.IsNone()) return type.Set(pointer, nullptr);
    const size_t place = PlaceOf(value);
    const auto about = allowed_.find(records_[place].ClassName);
    // The record of a list or map has no class name and isn't found, so a pointer can't lead to
    // one.
    Expect(about != allowed_.end() && about->second->CanMake() && about->second->IsA(type.TargetInfo()));
    const bool owns = type.Kind() == Engine::TypeKind::Shared;
    // Weak pointers aren't noted, so a child may point weakly back to its owner. An owner is noted
    // even if the trial then leaves its pointer empty.
    if (owns && filling_) owned_[*filling_].push_back(place);
    if (objects_[place] && owns && run_ == Run::Trial) return;
    if (!objects_[place]) {
      TakeRecord(value);
      // Kept before it is filled, so later references, even from inside the object itself, find
      // this one and make no second. objects_ also keeps it alive when a weak pointer comes before
      // the owner.
      objects_[place] = about->second->Make();
      unfilled_.push_back(place);
    }
    type.Set(pointer, about->second->CastTo(objects_[place], type.TargetInfo()));
  }

  // Members that the record doesn't name keep what they had when the object was made.
  void FillObject(const Engine::Class& about, const ObjectRecord& record, void* object) {
    Expect(record.ClassName == about.Name());
    for (size_t i = 0; i < record.Values.size(); ++i) {
      const Engine::Member* member = about.FindMember(record.MemberNames[i]);
      Expect(member && member->CanWrite());
      member->Change(object, [&](void* value) {
        FillValue(member->type(), record.Values[i], value);
        return true;
      });
    }
  }

  void FillValue(const Engine::Type& type, const Engine::Value& value, void* target) {
    switch (type.Kind()) {
      case Engine::TypeKind::Optional: {
        const auto& optional = static_cast<const Engine::OptionalType&>(type);
        optional.Clear(target);
        if (!value.IsNone()) FillValue(optional.Element(), value, optional.Fill(target));
        return;
      }
      case Engine::TypeKind::List:
      case Engine::TypeKind::Map:
      case Engine::TypeKind::Object:
        return FillPart(type, TakeRecord(value), target);
      case Engine::TypeKind::Shared:
      case Engine::TypeKind::Weak:
        return FillPointer(static_cast<const Engine::PointerType&>(type), value, target);
      case Engine::TypeKind::Pointer:
        return Expect(value.IsNone());
      default:
        // The kind is compared first, so ConvertTo isn't asked to turn one kind into another,
        // except a number into an enumeration.
        Expect(IsPlainValueFor(type, value) && value.ConvertTo(type, target));
    }
  }

  static bool IsPlainValueFor(const Engine::Type& type, const Engine::Value& value) {
    if (value.IsNone()) return false;
    const Engine::TypeKind kind = value.GetType()->Kind();
    return kind == type.Kind() || (type.Kind() == Engine::TypeKind::Enumeration && kind == Engine::TypeKind::Number);
  }

  void FillPart(const Engine::Type& type, const ObjectRecord& record, void* target) {
    // Counts only parts held inside parts: the 50th level passes, the 51st throws. An object
    // behind a pointer starts again at 0, since Decode fills it later.
    Expect(++nesting_ <= deepestNesting);
    if (type.Kind() == Engine::TypeKind::Object) {
      FillObject(*type.Target(), record, target);
    } else {
      Expect(record.ClassName.empty());
      type.Assign(target, type.Make().get());  // the constructor may have left something in it
      if (type.Kind() == Engine::TypeKind::List) {
        FillList(static_cast<const Engine::ListType&>(type), record.Values, target);
      } else {
        FillMap(static_cast<const Engine::MapType&>(type), record.Values, target);
      }
    }
    --nesting_;
  }

  void FillList(const Engine::ListType& type, const std::vector<Engine::Value>& values, void* list) {
    for (const Engine::Value& value : values) {
      type.Append(list, [&](void* element) {
        FillValue(type.Element(), value, element);
        return true;
      });
    }
  }

  void FillMap(const Engine::MapType& type, const std::vector<Engine::Value>& values, void* map) {
    Expect(values.size() % 2 == 0);
    for (size_t i = 0; i < values.size(); i += 2) {
      // Keys and elements alternate, so four values make two entries. The key is finished on its
      // own first, because Set needs it to find the place of the element.
      const std::shared_ptr<void> key = type.Key().Make();
      FillValue(type.Key(), values[i], key.get());
      type.Set(map, key.get(), [&](void* element) {
        FillValue(type.Element(), values[i + 1], element);
        return true;
      });
    }
  }

  AllowedClasses allowed_;
  const std::vector<ObjectRecord>& records_;
  Run run_;
  std::vector<std::shared_ptr<void>> objects_;
  std::vector<bool> isUsed_;
  std::vector<std::vector<size_t>> owned_;
  std::optional<size_t> filling_;
  std::vector<size_t> unfilled_;
  int nesting_ = 0;
};

}  // namespace

void DecodeObjects(std::vector<ObjectRecord> records, const Engine::PointerType& type, void* pointer) {
  Decoder trial(records, type, Decoder::Run::Trial);
  // The trial writes to a pointer of its own, so records refused here leave the caller's pointer
  // untouched. The owners are complete only after Decode, so the search for circles has to follow
  // it.
  trial.Decode(type, type.Make().get());
  trial.RefuseOwningCircles();
  Decoder(records, type, Decoder::Run::Real).Decode(type, pointer);
}

}  // namespace Game
