#pragma once

#include "engine/reflect/class.h"

namespace Game {

// A member of a described class, be it a data member or a property. Descriptions know only members that can be read.
class FieldOrPropertyInfo {
 public:
  FieldOrPropertyInfo(const Engine::Class& declaringType, const Engine::Member& member)
      : declaringType_(&declaringType), member_(&member) {}

  std::string_view Name() const { return member_->name; }
  const Engine::Class& DeclaringType() const { return *declaringType_; }
  const Engine::Member& MemberInfo() const { return *member_; }
  const Engine::Type& FieldOrPropertyType() const { return member_->type(); }
  bool IsField() const { return member_->IsField(); }
  bool IsProperty() const { return !IsField(); }
  bool Settable() const { return member_->CanWrite(); }
  bool IsSetPublic() const { return Settable() && !member_->isWriterProtected; }

  // The values of the member's attributes of that name, and the first of them.
  std::vector<std::string_view> GetCustomAttributes(std::string_view name) const;
  std::optional<std::string_view> GetCustomAttribute(std::string_view name) const;
  bool HasAttributeOfType(std::string_view name) const { return GetCustomAttribute(name).has_value(); }
  bool HasAttribute(std::string_view value) const;  // one of any name with that value

  // Of an object of the declaring class or of one derived from it; throws std::invalid_argument for any other.
  template <class T>
  Engine::Value GetValue(const T& object) const {
    const T* pointer = &object;
    return member_->Get(AddressOf(Engine::TypeOf<const T*>(), &pointer));
  }
  // False when the member can't be written, or can't have that value.
  template <class T>
  bool SetValue(T& object, const Engine::Value& value) const {
    T* pointer = &object;
    return member_->Set(AddressOf(Engine::TypeOf<T*>(), &pointer), value);
  }

  friend bool operator==(const FieldOrPropertyInfo& a, const FieldOrPropertyInfo& b) {
    return a.declaringType_ == b.declaringType_ && a.Name() == b.Name();
  }

 private:
  void* AddressOf(const Engine::Type& pointerType, const void* pointer) const;

  const Engine::Class* declaringType_;
  const Engine::Member* member_;
};

}  // namespace Game
