#pragma once

#include <string>
#include <typeinfo>

namespace Engine {

std::string TypeName(const std::type_info& type);       // "Game::QuestManager"
std::string ShortTypeName(const std::type_info& type);  // "QuestManager"

}  // namespace Engine
