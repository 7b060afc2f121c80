/*
 * Answers questions about described classes and types by walking their descriptions. Member lists
 * are built along the chain of bases, and GetFieldOrProperty searches such a list. Type names are
 * put together recursively: GetGenericArguments yields the parts of a list, map or optional value,
 * and each part is named the same way as the whole. Nothing is stored between calls.
 */
#include "game/core/reflection/more_reflection.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_name.h"

namespace Game::MoreReflection {

Sequence<const Engine::Class*> GetInheritance(const Engine::Class& type) {
  return Sequence(
      [](const Engine::Class* type) -> Walk<const Engine::Class*> {
        for (; type; type = type->Base()) co_yield type;
      },
      &type);
}

// Descriptions take over the members of their base.
static bool IsInherited(const Engine::Class& type, const Engine::Member& member) {
  // The same name isn't enough: a member that differs from the base's in type, place, reader or
  // writer counts as described anew, and is listed as the class's own.
  const Engine::Member* inherited = type.Base() ? type.Base()->FindMember(member.name) : nullptr;
  return inherited && inherited->type == member.type && inherited->offset == member.offset &&
         inherited->read == member.read && inherited->write == member.write;
}

std::vector<FieldOrPropertyInfo> GetFieldsOrProperties(const Engine::Class& type, Members which) {
  std::vector<FieldOrPropertyInfo> members;
  // The base's members are already in order. Only those from inheritedCount on are sorted below,
  // so that they stay behind the inherited ones.
  if (which == Members::All && type.Base()) members = GetFieldsOrProperties(*type.Base());
  const auto inheritedCount = static_cast<std::ptrdiff_t>(members.size());
  for (const Engine::Member& member : type.Members()) {
    if (!IsInherited(type, member)) members.emplace_back(type, member);
  }
  std::stable_sort(members.begin() + inheritedCount, members.end(),
                   [](const auto& a, const auto& b) { return Engine::CompareForPeople(a.Name(), b.Name()) < 0; });
  return members;
}

std::optional<FieldOrPropertyInfo> GetFieldOrProperty(const Engine::Class& type, std::string_view name, Members which) {
  for (const FieldOrPropertyInfo& member : GetFieldsOrProperties(type, which)) {
    // The first match wins, and with Members::All the base's members come first. The member is
    // copied, as the list ends with the loop.
    if (member.Name() == name) return member;
  }
  return std::nullopt;
}

bool IsFloatingPoint(const Engine::Type& type) {
  // The kind has to be checked first, because the cast holds only for numbers.
  return IsNumeric(type) && static_cast<const Engine::NumberType&>(type).IsReal();
}
bool IsIntegral(const Engine::Type& type) {
  return IsNumeric(type) && !IsFloatingPoint(type);
}
bool IsNumeric(const Engine::Type& type) {
  return type.Kind() == Engine::TypeKind::Number;
}

std::vector<const Engine::Type*> GetGenericArguments(const Engine::Type& type) {
  switch (type.Kind()) {
    case Engine::TypeKind::Optional:
      return {&static_cast<const Engine::OptionalType&>(type).Element()};
    case Engine::TypeKind::List:
      return {&static_cast<const Engine::ListType&>(type).Element()};
    case Engine::TypeKind::Map:
      // The key goes first. This order ends up in the type's name, and so must not change.
      return {&static_cast<const Engine::MapType&>(type).Key(), &static_cast<const Engine::MapType&>(type).Element()};
    default:
      return {};
  }
}

static std::string NameWithNamespace(std::string name) {
  // "int" becomes ".int", while "Game.ResourceData" stays as it is.
  return name.find('.') == std::string::npos ? "." + name : name;
}

static std::string NameOf(const Engine::Class& type) {
  // Outer classes are named first, however deep the nesting, and only the outermost gets the
  // namespace or the dot.
  if (type.Outer()) return Engine::Format("{0}+{1}", NameOf(*type.Outer()), type.ShortName());
  return NameWithNamespace(std::string(type.Name()));
}

// Without the arguments, but with their number: "std.vector`1". Two names are ours, as the library's own ones vary.
static std::string NameOfDefinition(const Engine::Type& type, size_t argumentCount) {
  if (type.Kind() == Engine::TypeKind::Text) return "std.string";
  if (type.Kind() == Engine::TypeKind::Date) return "Engine.DateTime";
  std::string name = Engine::Replace(Engine::TypeName(type.Info()), "::", ".");
  // Everything from the first '<' on is cut off, since the arguments are written by our own rules
  // afterwards.
  if (argumentCount > 0) name = Engine::Format("{0}`{1}", name.substr(0, name.find('<')), argumentCount);
  return NameWithNamespace(std::move(name));
}

std::string GetShortAssemblyQualifiedName(const Engine::Type& type) {
  if (type.Kind() == Engine::TypeKind::Object) return NameOf(*type.Target());
  std::vector<std::string> arguments;
  for (const Engine::Type* argument : GetGenericArguments(type)) {
    arguments.push_back("[" + GetShortAssemblyQualifiedName(*argument) + "]");
  }
  const std::string definition = NameOfDefinition(type, arguments.size());
  // Each argument has its own brackets within a common pair: a map from texts to int ends in
  // "[[std.string],[.int]]".
  return arguments.empty() ? definition : definition + "[" + Engine::Join(arguments, ",") + "]";
}

}  // namespace Game::MoreReflection
