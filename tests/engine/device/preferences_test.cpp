/*
 * Checks that preferences reach the disk with Save and that a damaged file still yields its
 * readable entries. Changes are visible at once, but the end of the game drops whatever was not
 * saved.
 */
#include "engine/device/preferences.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/scene/frame_loop.h"

namespace Engine {
namespace {

TEST(Preferences, OutlastTheGameOnceSaved) {
  Preferences::SetText("Log.Store", "Verbose");
  Preferences::SetInteger("FocusLog.Store", INT32_MIN);
  Preferences::SetInteger("Log.Quest", 1);
  Preferences::Delete("Log.Quest");
  Preferences::Delete("never set");
  Preferences::Save();
  // This comes after Save, so it holds until the game ends, and then Verbose is back.
  Preferences::SetText("Log.Store", "Error");
  EXPECT_EQ(Preferences::Text("Log.Store"), "Error");

  EndGame();
  EXPECT_EQ(Preferences::Text("Log.Store"), "Verbose");
  EXPECT_EQ(Preferences::Integer("FocusLog.Store"), INT32_MIN);
  EXPECT_FALSE(Preferences::Has("Log.Quest"));
  EXPECT_EQ(Preferences::Text("Log.Quest", "Log"), "Log");
  EXPECT_EQ(Preferences::Integer("Log.Store", 7), 7) << "a text is no integer";
}

TEST(Preferences, KeepWhatABrokenFileStillHas) {
  // The text breaks off inside the second value, so Account is the only complete entry.
  const std::string broken = R"({"Account": "key", "Log.Store": "Verb)";
  for (const std::string& copy : {"preferences.json", "preferences.json.bak"}) DataFiles().Write(copy, broken);
  EXPECT_EQ(Preferences::Text("Account"), "key");
  EXPECT_FALSE(Preferences::Has("Log.Store"));
  Preferences::Save();
  // Saving replaces the broken file, but its content stays under another name.
  EXPECT_EQ(DataFiles().Read("preferences.json.damaged-1"), broken);
}

}  // namespace
}  // namespace Engine
