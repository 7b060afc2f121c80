/*
 * Turns type information and places in the code into readable names, by demangling the first and
 * cutting the bare function name out of the signature of the second.
 */
#include "engine/base/type_name.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace Engine {

std::string TypeName(const std::type_info& type) {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> readable(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
  return status == 0 ? readable.get() : type.name();
}

std::string ShortTypeName(const std::type_info& type) {
  const std::string name = TypeName(type);
  // The search runs backwards from the first '<', so a "::" within template arguments doesn't
  // count: "Game::List<Game::Item>" gives "List<Game::Item>".
  const size_t place = name.rfind("::", name.find('<'));
  return place == std::string::npos ? name : name.substr(place + 2);
}

// Where the parameters of the outermost function begin in a whole signature.
static size_t ParametersOf(std::string_view signature) {
  int open = 0;
  for (size_t i = 0; i < signature.size(); ++i) {
    if (signature[i] == '<') ++open;
    if (signature[i] == '>') --open;
    if (signature[i] != '(' || open > 0) continue;
    if (!signature.substr(i).starts_with("(anonymous ")) return i;
    // This bracket is part of a name, so the scan goes on behind its closing one.
    i = signature.find(')', i);
  }
  return signature.size();
}

std::string MemberName(const std::source_location& place) {
  std::string_view name = place.function_name();
  name = name.substr(0, ParametersOf(name));
  // With none of these characters the search gives npos, and npos + 1 is 0: the whole name stays.
  return std::string(name.substr(name.find_last_of(" :*&") + 1));
}

}  // namespace Engine
