#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/reflect/class.h"

namespace Game {

// A short name for a type that is the same in every run: a number, and for a type made of others, theirs. A type has
// to be enabled once before it can be found by it.
struct TypeID {
  static const TypeID Null;

  int32_t Value = 0;
  std::optional<std::vector<TypeID>> Arguments;

  static TypeID FromValue(int32_t value, std::optional<std::vector<TypeID>> arguments = {});
  friend bool operator==(const TypeID&, const TypeID&) = default;

  bool IsConstructedGenericType() const { return Arguments && !Arguments->empty(); }
  bool IsGenericType() const;  // of the type that it stands for
  TypeID GetGenericTypeDefinition() const { return FromValue(Value); }
  TypeID MakeGenericType(std::vector<TypeID> arguments) const;  // refuses one that has arguments already

  // Null, or none, for what wasn't enabled; or std::logic_error where that is asked for.
  static TypeID FromType(const Engine::Type& type, bool throwOnFail);
  static const Engine::Type* GetType(const TypeID& typeID, bool throwOnFail);

  // The dependencies are its base, its interfaces and the classes nested in it, as far as they are described.
  static void EnableType(const Engine::Type& type, bool dependencies = false);
  static void EnableAssembly();  // all described classes
};

inline const TypeID TypeID::Null;

}  // namespace Game
