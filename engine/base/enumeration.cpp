#include "engine/base/enumeration.h"

#include "engine/base/text.h"

namespace Engine {

EnumerationNames::EnumerationNames(std::string_view name, std::string_view declared, std::vector<int64_t> values)
    : name_(name) {
  const std::vector<std::string_view> declarations = Split(declared, ',');
  for (size_t i = 0; i < values.size(); ++i) {
    const std::string_view member = Trim(declarations[i].substr(0, declarations[i].find('=')));
    members_.push_back({member, values[i]});
    values_.emplace(member, values[i]);
  }
  smallest_ = values.front();
  for (int64_t value : values) {
    if (static_cast<uint64_t>(value) < static_cast<uint64_t>(smallest_)) smallest_ = value;
  }
}

std::optional<int64_t> EnumerationNames::ValueOf(std::string_view name) const {
  const auto found = values_.find(name);
  if (found == values_.end()) return std::nullopt;
  return found->second;
}

std::optional<std::string_view> EnumerationNames::NameOf(int64_t value) const {
  for (const Member& member : members_) {
    if (member.value == value) return member.name;
  }
  return std::nullopt;
}

}  // namespace Engine
