#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/reflect/class.h"
#include "game/core/reflection/field_or_property_info.h"
#include "game/core/sequences/sequence.h"

// Questions about types at run time that a description doesn't answer by itself.
namespace Game::MoreReflection {

Sequence<const Engine::Class*> GetInheritance(const Engine::Class& type);  // itself, its base, and so on

// Those of the base first, then the class's own by name. A member that a class describes anew is there twice, and its
// name finds the inherited one.
enum class Members { All, DeclaredOnly };
std::vector<FieldOrPropertyInfo> GetFieldsOrProperties(const Engine::Class& type, Members which = Members::All);
std::optional<FieldOrPropertyInfo> GetFieldOrProperty(const Engine::Class& type, std::string_view name,
                                                      Members which = Members::All);

bool IsIntegral(const Engine::Type& type);  // flags are no numbers
bool IsFloatingPoint(const Engine::Type& type);
bool IsNumeric(const Engine::Type& type);

// Lists, maps and optional values are made of other types: these.
std::vector<const Engine::Type*> GetGenericArguments(const Engine::Type& type);
// Lasts from run to run, so that it can stand for the type: "Game.ResourceData", "Game.Outer+Inner", ".int",
// "std.vector`1[[.int]]".
std::string GetShortAssemblyQualifiedName(const Engine::Type& type);

}  // namespace Game::MoreReflection
