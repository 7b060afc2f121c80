#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "engine/reflect/type.h"

namespace Engine {

// One member of a described class: a data member, or a property with a reader and perhaps a writer.
struct Member {
  std::string_view name;
  const Type& (*type)() = nullptr;
  ptrdiff_t offset = -1;                                   // of a data member
  void (*read)(const void* object, void* into) = nullptr;  // of a property
  void (*write)(void* object, const void* value) = nullptr;
  bool isSaved = false;  // written and read where the class saves only what it marks
  bool isRead = true;    // taken from rows and documents
  bool isWriterProtected = false;
  bool isReplaced = false;   // a list or map that documents replace instead of adding to it
  bool keepsPlaces = false;  // a list in which an entry that can't be read leaves an empty one
  std::vector<std::pair<std::string_view, std::string_view>> attributes{};  // each a name and a value

  bool IsField() const { return offset >= 0; }
  bool CanWrite() const { return IsField() || write; }

  // The object's own storage of a data member; none for a property.
  void* Address(void* object) const { return IsField() ? static_cast<char*>(object) + offset : nullptr; }
  const void* Address(const void* object) const { return Address(const_cast<void*>(object)); }

  Value Get(const void* object) const;
  // Converts the value to the member's type; false when it can't be that or the member can't be written.
  bool Set(void* object, const Value& value) const;
  // Hands the value to a function that changes it where it is. A property's writer is called when the function says
  // that there is something to write.
  template <class Function>
  void Change(void* object, const Function& change) const {
    if (IsField()) {
      change(Address(object));
      return;
    }
    const std::shared_ptr<void> value = type().Make();
    read(object, value.get());
    if (change(value.get())) write(object, value.get());
  }
};

// What a class is called and which members it has. Objects are passed by the address of the whole object of exactly
// this class.
class Class {
 public:
  std::string_view Name() const { return name_; }  // "Game.ResourceData"
  std::string_view ShortName() const;              // "ResourceData"
  const std::type_info& Info() const { return *info_; }
  const Type& ValueType() const { return *valueType_; }  // of an object of this class
  const Class* Outer() const { return outer_ ? FindClass(*outer_) : nullptr; }
  const Class* Base() const { return base_; }
  bool IsA(const std::type_info& base) const;
  template <class T>
  bool IsA() const {
    return IsA(typeid(T));
  }
  std::string_view Attribute(std::string_view name) const;  // empty when it has none of that name

  // Inherited ones first, else in the order in which they were described.
  std::span<const Member> Members() const { return members_; }
  const Member* FindMember(std::string_view name) const;
  bool SavesOnlyMarked() const { return savesOnlyMarked_; }

  bool CanMake() const { return make_ != nullptr; }
  std::shared_ptr<void> Make() const { return make_(); }
  template <class T>
  std::shared_ptr<T> MakeAs() const {  // none when it is no T or can't be made
    if (!CanMake() || !IsA<T>()) return nullptr;
    return std::static_pointer_cast<T>(CastTo(Make(), typeid(T)));
  }
  // The address of the base, or interface, within the object; none when the class isn't derived from it.
  void* CastTo(void* object, const std::type_info& base) const;
  std::shared_ptr<void> CastTo(const std::shared_ptr<void>& object, const std::type_info& base) const {
    return std::shared_ptr<void>(object, CastTo(object.get(), base));
  }

  // Runs once the object has been filled from a document; the context is whatever the reader was given.
  void AfterLoad(void* object, const Value& context) const;
  bool HasAfterLoad() const { return !afterLoad_.empty(); }

 private:
  template <class T>
  friend class ClassDescription;
  friend class ClassRegistry;
  using Cast = std::function<void*(void*)>;
  using LoadStep = std::function<void(void*, const Value&)>;

  void Inherit(const Class& base, const Cast& cast, ptrdiff_t offset);
  void AddCast(const std::type_info& base, Cast cast);
  void IndexMembers();

  std::string_view name_;
  const std::type_info* info_ = nullptr;
  std::unique_ptr<Type> valueType_;
  const std::type_info* outer_ = nullptr;  // looked up when asked for: the two may describe each other
  const Class* base_ = nullptr;
  std::vector<std::pair<const std::type_info*, Cast>> casts_;  // to every base and interface, near and far
  std::vector<std::pair<std::string_view, std::string_view>> attributes_;
  std::vector<Member> members_;
  std::unordered_map<std::string_view, size_t> memberPlaces_;
  std::shared_ptr<void> (*make_)() = nullptr;
  std::vector<LoadStep> afterLoad_;
  bool savesOnlyMarked_ = false;
};

// Look-ups by name come from data, so they name what they expect: anything else doesn't exist for them.
const Class* FindClass(std::string_view name, const std::type_info& expectedBase);  // with or without namespace
template <class T>
const Class* FindClass(std::string_view name) {
  return FindClass(name, typeid(T));
}
template <class T>
const Class* ClassOf() {
  static const Class* found = FindClass(typeid(T));
  return found;
}
// Of the object as it really is.
template <class T>
const Class* ClassOf(const T& object) {
  return FindClass(typeid(object));
}
std::vector<const Class*> AllClasses();  // by name
std::vector<const Class*> ClassesDerivedFrom(const std::type_info& base);

}  // namespace Engine
