/*
 * Gives types lasting IDs and finds types by them. The ID's number is a hash of the type's name,
 * and one shared registry keeps both directions. Enabling a type fills the registry. FromType and
 * GetType look things up there, though FromType may also add a list, map or optional type whose
 * kind and parts are enabled already.
 */
#include "game/core/reflection/type_id.h"

#include <algorithm>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>
#include <unordered_set>

#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/base/text.h"
#include "game/core/reflection/hash_sum.h"
#include "game/core/reflection/more_reflection.h"

namespace Game {
namespace {

struct Hash {
  // Arguments count in their order, so maps with key and element swapped usually land apart.
  // Equality still decides in the end.
  size_t operator()(const TypeID& typeID) const { return static_cast<uint32_t>(HashOf(typeID).Value()); }

 private:
  static HashSum HashOf(const TypeID& typeID) {
    HashSum sum = HashSum::ComputeHash(typeID.Value);
    if (typeID.Arguments) {
      for (const TypeID& argument : *typeID.Arguments) sum.Append(HashOf(argument));
    }
    return sum;
  }
};

class Registry {
 public:
  const Engine::Type* Find(const TypeID& typeID) const { return Engine::ValueOrNone(types_, typeID); }

  // Null for a type that nobody enabled, unless it may be enabled now. One that is made of enabled types is enabled as
  // soon as somebody has enabled another of its kind.
  TypeID Find(const Engine::Type& type, bool create) {
    if (const auto known = typeIDs_.find(type.Info()); known != typeIDs_.end()) return known->second;

    const std::string name = MoreReflection::GetShortAssemblyQualifiedName(type);
    // Only the name up to the first '[' is hashed: "std.vector`1[[.int]]" counts as
    // "std.vector`1". All lists therefore share one Value and differ by their Arguments.
    const int32_t value = HashSum::ComputeHash(std::string_view(name).substr(0, name.find('['))).Value();
    const std::vector<const Engine::Type*> parts = MoreReflection::GetGenericArguments(type);
    if (parts.empty()) return create ? Add(type, TypeID::FromValue(value)) : TypeID::Null;

    // Once a list of int is enabled, a list of float gets its ID on the first question, provided
    // float itself is enabled.
    if (create) definitions_.insert(value);
    if (!definitions_.contains(value)) return TypeID::Null;
    std::vector<TypeID> arguments;
    for (const Engine::Type* part : parts) {
      arguments.push_back(Find(*part, create));
      if (arguments.back() == TypeID::Null) return TypeID::Null;
    }
    return Add(type, TypeID::FromValue(value, std::move(arguments)));
  }

 private:
  TypeID Add(const Engine::Type& type, const TypeID& typeID) {
    // A known type never gets here, so a match means that two types share an ID. Throwing keeps
    // one from standing for the other in saved IDs.
    if (const Engine::Type* other = Find(typeID)) {
      throw std::logic_error(Engine::Format("{0} has the TypeID of {1}", type.Name(), other->Name()));
    }
    // The address is kept, so the type must live as long as the registry.
    types_.emplace(typeID, &type);
    typeIDs_.emplace(type.Info(), typeID);
    return typeID;
  }

  std::unordered_map<std::type_index, TypeID> typeIDs_;
  std::unordered_map<TypeID, const Engine::Type*, Hash> types_;
  std::unordered_set<int32_t> definitions_;  // of lists, of maps and of optional values
};

}  // namespace

static Engine::GameStatic<Registry> registry;

TypeID TypeID::FromValue(int32_t value, std::optional<std::vector<TypeID>> arguments) {
  return {value, std::move(arguments)};
}

bool TypeID::IsGenericType() const {
  const Engine::Type* type = GetType(*this, /*throwOnFail=*/false);
  return type && !MoreReflection::GetGenericArguments(*type).empty();
}

TypeID TypeID::MakeGenericType(std::vector<TypeID> arguments) const {
  if (IsConstructedGenericType()) throw std::logic_error("This TypeID has arguments already.");
  // Registers nothing: GetType finds the result only if the type made of these arguments is
  // registered.
  return FromValue(Value, std::move(arguments));
}

TypeID TypeID::FromType(const Engine::Type& type, bool throwOnFail) {
  const TypeID typeID = registry->Find(type, /*create=*/false);
  if (typeID == Null && throwOnFail) {
    throw std::logic_error(
        "Can't find TypeID for this Type. To fix this, enable this Type via EnableType or EnableAssembly.");
  }
  return typeID;
}

const Engine::Type* TypeID::GetType(const TypeID& typeID, bool throwOnFail) {
  const Engine::Type* type = registry->Find(typeID);
  // Null stands for no type on purpose, so it gives none without throwing, even with throwOnFail.
  if (!type && throwOnFail && typeID != Null) {
    throw std::logic_error(
        "Can't find Type for this TypeID. To fix this, enable the Type via EnableType or EnableAssembly.");
  }
  return type;
}

static bool IsInterfaceOf(const Engine::Class& type, const Engine::Class& other) {
  const auto isOther = [&](const Engine::Class* base) { return base == &other; };
  // IsA holds for base classes and the class itself too. What remains after taking out the chain
  // of bases are the interfaces.
  return type.IsA(other.Info()) && std::ranges::none_of(MoreReflection::GetInheritance(type), isOther);
}

void TypeID::EnableType(const Engine::Type& type, bool dependencies) {
  // Enabling a type again changes nothing, as Find returns the known ID. The parts of a list, map
  // or optional type are enabled along with it.
  registry->Find(type, /*create=*/true);
  if (!dependencies || type.Kind() != Engine::TypeKind::Object) return;
  const Engine::Class& about = *type.Target();
  // Dependencies are enabled without their own: the base's base, for one, stays as it was.
  if (about.Base()) EnableType(about.Base()->ValueType());
  for (const Engine::Class* other : Engine::AllClasses()) {
    if (other->Outer() == &about || IsInterfaceOf(about, *other)) EnableType(other->ValueType());
  }
}

void TypeID::EnableAssembly() {
  for (const Engine::Class* about : Engine::AllClasses()) EnableType(about->ValueType());
}

}  // namespace Game
