/*
 * Takes the declared members of an enumeration apart and finds values by name and names by value.
 * members_ keeps the declared order for NameOf, while byName_ is sorted for the binary search in
 * ValueOf.
 */
#include "engine/base/enumeration.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/text.h"

namespace Engine {

// The names are kept as views, so the texts must outlive this object, as the literals from
// GAME_ENUM do.
EnumerationNames::EnumerationNames(std::string_view name, std::string_view declared) : name_(name) {
  // Counts on as the language does: None, Craft, Repair = 5 gives 0, 1 and 5, and a member after
  // them 6.
  int64_t next = 0;
  for (const std::string_view declaration : Split(declared, ',')) {
    const size_t equals = declaration.find('=');
    const std::string_view member = Trim(declaration.substr(0, equals));
    if (equals != std::string_view::npos) {
      const auto value = Parse<int64_t>(declaration.substr(equals + 1));
      if (!value) throw std::logic_error(Format("The value of {0}::{1} isn't written as a number", name, member));
      next = *value;
    }
    members_.push_back({member, next++});
  }
  byName_ = members_;
  std::ranges::sort(byName_, {}, &Member::name);
  // As unsigned numbers negative values are the largest: of -1, 0 and 2 the smallest is 0.
  const auto asUnsigned = [](const Member& member) { return static_cast<uint64_t>(member.value); };
  smallest_ = std::ranges::min(members_, {}, asUnsigned).value;
}

std::optional<int64_t> EnumerationNames::ValueOf(std::string_view name) const {
  const auto found = std::ranges::lower_bound(byName_, name, {}, &Member::name);
  if (found == byName_.end() || found->name != name) return std::nullopt;
  return found->value;
}

std::optional<std::string_view> EnumerationNames::NameOf(int64_t value) const {
  for (const Member& member : members_) {
    if (member.value == value) return member.name;
  }
  return std::nullopt;
}

}  // namespace Engine
