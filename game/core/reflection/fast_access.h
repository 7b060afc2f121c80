#pragma once

#include "game/core/reflection/field_or_property_info.h"

namespace Game {

// An object that reads and writes its members by number.
// Waiting: for programmers.
class IFastAccess {
 public:
  struct FastTokenKey {
    std::string_view TypeName;  // of the class that declares the member
    std::string_view MemberName;
  };

  virtual ~IFastAccess() = default;
  // The member's number in the low 24 bits, its class's level in the top 8. The same for all objects of one class.
  virtual int32_t GetFastToken(const FastTokenKey& key) const = 0;
  virtual Engine::Value GetFastValue(int32_t token, int32_t level) const = 0;
  virtual void SetFastValue(int32_t token, int32_t level, const Engine::Value& value) = 0;
};

namespace FastAccess {

int32_t GetFastToken(const IFastAccess& object, const FieldOrPropertyInfo& member);  // asked once for each class
Engine::Value GetFastValue(const IFastAccess& object, int32_t fastToken);
void SetFastValue(IFastAccess& object, int32_t fastToken, const Engine::Value& value);

}  // namespace FastAccess

// Reads and writes by the member's number. An object without fast access has nothing to read, and stays as it is.
class FieldOrPropertyInfo_FastField : public FieldOrPropertyInfo {
 public:
  FieldOrPropertyInfo_FastField(const FieldOrPropertyInfo& member, int32_t fastToken)
      : FieldOrPropertyInfo(member), fastToken_(fastToken) {}

  template <class T>
  Engine::Value GetValue(const T& object) const {
    const auto* fast = dynamic_cast<const IFastAccess*>(&object);
    return fast ? FastAccess::GetFastValue(*fast, fastToken_) : Engine::Value();
  }
  template <class T>
  void SetValue(T& object, const Engine::Value& value) const {
    if (auto* fast = dynamic_cast<IFastAccess*>(&object)) FastAccess::SetFastValue(*fast, fastToken_, value);
  }

 private:
  int32_t fastToken_;
};
using FieldOrPropertyInfo_FastProperty = FieldOrPropertyInfo_FastField;

}  // namespace Game
