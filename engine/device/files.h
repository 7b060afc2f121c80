#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/new_file.h"

namespace Engine {

// The files below one folder, whole ones at a time. The content is a text or any other bytes.
// A path is relative to the folder, or absolute and inside it; its parts are divided by "/" or "\". What leaves the
// folder is refused, through ".." and links too. All failures are of the kind std::system_error.
class Files {
 public:
  explicit Files(const std::filesystem::path& folder);
  const std::filesystem::path& Folder() const { return folder_; }

  bool Exists(std::string_view path) const;
  std::string Read(std::string_view path) const;
  void Write(std::string_view path, std::string_view content) const;
  void Copy(std::string_view from, std::string_view to) const;
  void Delete(std::string_view path) const;  // there may be none
  // What a game that was killed while it wrote has left below a folder.
  void DeleteUnfinished(std::string_view folder) const;
  // The paths of all files below a folder, sorted. A missing folder has none.
  std::vector<std::string> List(std::string_view folder) const;
  // The same with their contents, faster than one by one.
  std::vector<std::pair<std::string, std::string>> ReadAll(std::string_view folder) const;

  // For content that comes in pieces.
  NewFile Create(std::string_view path) const { return NewFile(Find(path)); }

 private:
  std::filesystem::path Find(std::string_view path) const;

  std::filesystem::path folder_;
};

// What the game keeps on this device. The folder is the one that the program sets, or that the environment variable
// GAME_DATA_FOLDER names, or the usual one of the user.
const Files& DataFiles();
void SetDataFolder(const std::filesystem::path& folder);

}  // namespace Engine
