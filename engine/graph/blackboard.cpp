/*
 * Throws the error with which Get answers a value that doesn't convert to the type asked for.
 */
#include "engine/graph/blackboard.h"

#include <stdexcept>

#include "engine/base/text.h"

namespace Engine {

void Blackboard::Refuse(const std::string& name, const Value& value, const Type& type) {
  throw std::invalid_argument(Format("The variable {0} is {1}, not a {2}.", name, value, type.Name()));
}

}  // namespace Engine
