/*
 * Keeps a maker of converters for each bound type, found by the exact type; a converter without a
 * written form of its own falls back on plain writing.
 */
#include "engine/json/converter.h"

#include <typeindex>
#include <unordered_map>

#include "engine/base/find.h"
#include "engine/base/type_name.h"
#include "engine/json/serializer.h"

namespace Engine {

Json Converter::Write(const void* value, const Type& type, Serializer& serializer) {
  return serializer.WritePlainly(value, type);
}

// Converters are bound before main begins.
static std::unordered_map<std::type_index, Detail::MakeConverter>& Bindings() {
  // Made on first use, so that binders running before main find it whatever their order.
  static std::unordered_map<std::type_index, Detail::MakeConverter> bindings;
  return bindings;
}

void Detail::BindConverter(const std::type_info& type, MakeConverter make) {
  if (!Bindings().emplace(type, make).second) throw std::logic_error(TypeName(type) + " has two converters");
}

Detail::MakeConverter Detail::FindBoundConverter(const std::type_info& type) {
  return ValueOrNone(Bindings(), type);
}

}  // namespace Engine
