/*
 * Words the error for a dead reference by cutting the class out of the signature of the member
 * function that was used.
 */
#include "engine/base/handle.h"

#include "engine/base/text.h"

namespace Engine {

// "T &Engine::Ref<Engine::Button>::operator*() const [T = Engine::Button]"
static std::string_view ParameterIn(std::string_view signature) {
  constexpr std::string_view mark = "[T = ";
  const size_t place = signature.rfind(mark);
  if (place == signature.npos) return "something";
  // The last 1 drops the closing bracket, so "[T = int]" gives "int".
  return signature.substr(place + mark.size(), signature.size() - place - mark.size() - 1);
}

MissingReference::MissingReference(const std::source_location& user)
    : std::logic_error(Format("A reference to nothing, or to something destroyed, was used: {0}.",
                              ParameterIn(user.function_name()))) {}

}  // namespace Engine
