#pragma once

#include <source_location>
#include <string>
#include <typeinfo>

namespace Engine {

std::string TypeName(const std::type_info& type);       // "Game::QuestManager"
std::string ShortTypeName(const std::type_info& type);  // "QuestManager"

// The bare name of the function that a place in the code belongs to: "StartLevel", inside of its lambdas too.
std::string MemberName(const std::source_location& place);

}  // namespace Engine
