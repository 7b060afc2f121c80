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
  const size_t place = name.rfind("::", name.find('<'));
  return place == std::string::npos ? name : name.substr(place + 2);
}

}  // namespace Engine
