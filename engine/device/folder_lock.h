#pragma once

#include <filesystem>

namespace Engine {

// Claims a folder for this game, until the lock or the process ends. Two games would overwrite each other's saves.
class FolderLock {
 public:
  // Throws when another one has it. Where the device can't make or lock the folder, the game goes on without.
  explicit FolderLock(const std::filesystem::path& folder);
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;
  ~FolderLock();

 private:
  int descriptor_;
};

}  // namespace Engine
