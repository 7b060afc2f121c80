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
}  // namespace Game
