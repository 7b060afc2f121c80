/*
 * Checks that MemberName takes the bare name of a member out of a source location, even when
 * return types, templates or lambdas surround it.
 */
#include "engine/base/type_name.h"

#include <functional>
#include <map>

#include <gtest/gtest.h>

namespace Engine {
namespace {

// The default argument is evaluated at the call, so it names the member that calls Here, not Here
// itself.
std::string Here(std::source_location place = std::source_location::current()) {
  return MemberName(place);
}

struct Level {
  // This initializer runs as part of the constructor, so the expected name is Level.
  std::string name = Here();
  Level() = default;
  virtual ~Level() = default;
  virtual std::map<int, std::function<void(int)>> StartLevel(std::string& name, const std::function<void()>&) const {
    name = Here();
    return {};
  }
  template <class T>
  static std::string Find(T) {
    return [](auto) { return Here(); }(1);
  }
};

TEST(TypeName, NamesTheMemberThatAPlaceBelongsTo) {
  std::string name;
  Level().StartLevel(name, {});
  EXPECT_EQ(name, "StartLevel");
  EXPECT_EQ(Level::Find(std::vector<int>()), "Find");
  EXPECT_EQ(Level().name, "Level");
}

}  // namespace
}  // namespace Engine
