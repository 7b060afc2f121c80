#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/reflect/class.h"

namespace Game {

class MetaDataManagerComponent;

// A kind of thing that cells name.
struct Names {
  std::string_view What;
  std::function<bool(const MetaDataManagerComponent&, const std::string&)> Exist;
};

// What the names in a column stand for; none for addresses, numbers in words and the like.
const Names* FindNames(const Engine::Class& rowClass, const Engine::Member& column);

bool IsTranslated(const MetaDataManagerComponent& data, const std::string& key);  // into every language

}  // namespace Game
