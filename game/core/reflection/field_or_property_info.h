#pragma once

#include <functional>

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
    return member_->Get(AddressOf(object));
  }
  // False when the member can't be written, or can't have that value.
  template <class T>
  bool SetValue(T& object, const Engine::Value& value) const {
    return member_->Set(AddressOf(object), value);
  }

  friend bool operator==(const FieldOrPropertyInfo& a, const FieldOrPropertyInfo& b) {
    return a.declaringType_ == b.declaringType_ && a.Name() == b.Name();
  }

 protected:
  template <class T>
  void* AddressOf(const T& object) const {
    const T* pointer = &object;
    return AddressOf(Engine::TypeOf<const T*>(), &pointer);
  }

 private:
  void* AddressOf(const Engine::Type& pointerType, const void* pointer) const;

  const Engine::Class* declaringType_;
  const Engine::Member* member_;
};

// Reads and writes by two functions that are built when they are first needed.
// Waiting: for programmers.
class FieldOrPropertyInfo_FieldExpression : public FieldOrPropertyInfo {
 public:
  explicit FieldOrPropertyInfo_FieldExpression(const FieldOrPropertyInfo& member) : FieldOrPropertyInfo(member) {}

  template <class T>
  Engine::Value GetValue(const T& object) {
    Compile();
    return getValue_(AddressOf(object));
  }
  template <class T>
  bool SetValue(T& object, const Engine::Value& value) {
    Compile();
    return setValue_ && setValue_(AddressOf(object), value);
  }

 private:
  void Compile();

  std::function<Engine::Value(const void* object)> getValue_;
  std::function<bool(void* object, const Engine::Value& value)> setValue_;  // none when the member can't be written
};
using FieldOrPropertyInfo_PropertyExpression = FieldOrPropertyInfo_FieldExpression;  // as members of both kinds are one

}  // namespace Game
