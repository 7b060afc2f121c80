/*
 * Gives tests the paths of the profile's file, its backup and its first damaged copy, with short
 * ways to save, read back and count log lines.
 */
#pragma once

#include "engine/device/files.h"
#include "engine/json/json.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/save/player_save.h"
#include "log_lines.h"
#include "profile_fixture.h"

namespace Game {

// For tests that look at the files of the profile, and tamper with them.
class SaveFixture : public ProfileFixture {
 protected:
  static constexpr const char* file = "Data/Meta/profile.json";
  static constexpr const char* backup = "Data/Meta/profile.json.bak";
  static constexpr const char* damagedCopy = "Data/Meta/profile.json.damaged-1";

  static const Engine::Files& Files() { return Engine::DataFiles(); }
  // Reads the disk, so a change in memory shows up after a save and not before.
  static Engine::Json Saved() { return Engine::ParseJson(Files().Read(file)); }
  // The answer of the save is dropped; a test that needs it calls SaveToStorage itself.
  static void SaveAs(const std::string& name) {
    Profile().Identity.ApplyChangePlayerName(name);
    Profile().Save.SaveToStorage();
  }
  // Counts lines, not hits: a line with the text twice counts once.
  int CountInLog(std::string_view text) const {
    return static_cast<int>(
        std::ranges::count_if(log_.lines, [&](auto& line) { return line.find(text) != line.npos; }));
  }

  LogLines log_;
};

}  // namespace Game
