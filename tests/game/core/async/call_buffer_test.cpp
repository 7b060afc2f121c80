/*
 * Checks that nested scopes hold calls back and that closing the outermost makes one call, if any
 * was asked for.
 */
#include "game/core/async/call_buffer.h"

#include <gtest/gtest.h>

namespace Game {
namespace {

struct Profile {
  CallBuffer<bool> buffer{[this] { return Save(); }};
  int saves = 0;
  bool Save() {
    // Asking IsBuffering is also what notes the call for End. When End makes that call the answer
    // is false, so it gets through and saves.
    if (buffer.IsBuffering()) return false;
    ++saves;
    return true;
  }
};

TEST(CallBuffer, FoldsTheCallsOfNestedScopesIntoOne) {
  Profile profile;
  EXPECT_FALSE(profile.buffer.End()) << "a close too many changes nothing";
  profile.buffer.Begin();
  profile.buffer.Begin();
  for (int call = 0; call < 3; ++call) EXPECT_FALSE(profile.Save());
  EXPECT_FALSE(profile.buffer.End());
  EXPECT_EQ(profile.saves, 0);
  EXPECT_TRUE(profile.buffer.End());
  EXPECT_EQ(profile.saves, 1);

  profile.buffer.Begin();
  EXPECT_FALSE(profile.buffer.End()) << "nobody asked for a save";
  EXPECT_EQ(profile.saves, 1);
}

}  // namespace
}  // namespace Game
