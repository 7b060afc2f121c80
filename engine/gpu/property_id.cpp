/*
 * Gives each distinct property name a number, in the order of first use, and finds the name again
 * by that number.
 */
#include "engine/gpu/property_id.h"

#include <deque>
#include <unordered_map>

namespace Engine {

namespace {
struct PropertyNames {
  // The keys below are views of these strings. A deque leaves its elements in place when it grows
  // at the end, so the views stay valid.
  std::deque<std::string> byNumber;
  std::unordered_map<std::string_view, uint32_t> numbers;
};
}  // namespace

static PropertyNames& KnownPropertyNames() {
  static PropertyNames names;
  return names;
}

PropertyId::PropertyId(std::string_view name) {
  PropertyNames& known = KnownPropertyNames();
  auto place = known.numbers.find(name);
  if (place == known.numbers.end()) {
    const auto number = static_cast<uint32_t>(known.byNumber.size());
    place = known.numbers.emplace(known.byNumber.emplace_back(name), number).first;
  }
  number_ = place->second;
}

const std::string& PropertyId::Name() const {
  return KnownPropertyNames().byNumber[number_];
}

}  // namespace Engine
