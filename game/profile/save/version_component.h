#pragma once

#include <utility>

#include "engine/reflect/described.h"
#include "game/profile/save/persistent_data.h"

namespace Game {

// Which version of the game has written the profile. It has a file of its own beside that one's.
struct VersionComponent : IPersistentData {
  static constexpr int CodeMajorVersion = 0;
  static constexpr int CodeMinorVersion = 12;

  int MajorVersion = 0;
  int MinorVersion = 0;

  bool IsOfCode() const { return MajorVersion == CodeMajorVersion && MinorVersion == CodeMinorVersion; }
  bool IsNewerThanCode() const {
    return std::pair(MajorVersion, MinorVersion) > std::pair(CodeMajorVersion, CodeMinorVersion);
  }

  std::string_view SaveFolderName() const final { return "Meta"; }
  std::string_view SaveFileName() const final { return "version"; }

  static void Describe(Engine::ClassDescription<VersionComponent>& about);
};

}  // namespace Game
