/*
 * Reads, writes and lists files below one folder, and refuses paths that lead out of it. A
 * caller's path is resolved and checked by Find. List gives paths relative to the object's own
 * folder, so that they can be joined to it again without another check. One shared Files object
 * stands for the game's data folder, which the environment decides until SetDataFolder replaces
 * it.
 */
#include "engine/device/files.h"

#include <cstdlib>
#include <fstream>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/base/text.h"

namespace Engine {

namespace fs = std::filesystem;

// Find compares resolved paths with this one, so it has to be absolute and resolved too. The
// folder need not exist yet.
Files::Files(const fs::path& folder) : folder_(fs::weakly_canonical(fs::absolute(folder))) {}

fs::path Files::Find(std::string_view path) const {
  // Links and ".." are resolved before the check: below "/data", the path "saves/../../x" becomes
  // "/x", which is "../x" seen from the folder and is refused. An absolute path replaces the
  // folder in the joining and meets the same check.
  const fs::path found = fs::weakly_canonical(folder_ / Replace(std::string(path), "\\", "/"));
  const fs::path inside = found.lexically_relative(folder_);
  // A zero character would end the path early for the system.
  if (inside.empty() || *inside.begin() == ".." || path.find('\0') != path.npos) {
    throw fs::filesystem_error("A path leaves its folder", path, std::make_error_code(std::errc::permission_denied));
  }
  return found;
}

bool Files::Exists(std::string_view path) const {
  return fs::is_regular_file(Find(path));
}

static std::string ReadWhole(const fs::path& place) {
  // A missing file throws here already. If the file shrinks before it is read, the read comes up
  // short and throws below.
  std::string content(fs::file_size(place), '\0');
  std::ifstream file(place, std::ios::binary);
  if (!file.read(content.data(), static_cast<std::streamsize>(content.size()))) {
    throw fs::filesystem_error("Can't read", place, std::make_error_code(std::errc::io_error));
  }
  return content;
}

std::string Files::Read(std::string_view path) const {
  return ReadWhole(Find(path));
}

void Files::Write(std::string_view path, std::string_view content) const {
  NewFile file = Create(path);
  file.Write(content);
  file.Finish();
}

void Files::Copy(std::string_view from, std::string_view to) const {
  // The source is read whole before the target is created, so a missing source leaves the target
  // untouched.
  Write(to, Read(from));
}

void Files::Delete(std::string_view path) const {
  // A file that is already gone is no error.
  fs::remove(Find(path));
}

void Files::DeleteUnfinished(std::string_view folder) const {
  for (const std::string& path : List(folder)) {
    std::error_code ignored;  // it does no harm where it is
    if (path.find(NewFile::unfinishedMark) != path.npos) fs::remove(folder_ / path, ignored);
  }
}

std::vector<std::string> Files::List(std::string_view folder) const {
  std::vector<std::string> paths;
  const fs::path place = Find(folder);
  if (std::error_code closed; !fs::is_directory(place, closed)) return paths;
  for (std::vector<fs::path> unread{place}; !unread.empty();) {
    const fs::path current = std::move(unread.back());
    unread.pop_back();
    std::error_code error;  // one folder that can't be read doesn't hide the others
    for (fs::directory_iterator entry(current, error), end; !error && entry != end; entry.increment(error)) {
      std::error_code gone;
      // This looks at a link itself and not at its target, so links are left out: the walk can't
      // leave the folder or run in circles.
      const fs::file_status kind = entry->symlink_status(gone);
      if (fs::is_directory(kind)) unread.push_back(entry->path());
      if (fs::is_regular_file(kind)) paths.push_back(entry->path().lexically_relative(folder_).string());
    }
    if (error) Log::Error("The folder {0} can't be read: {1}", current.string(), error.message());
  }
  // The system gives entries in no particular order; sorting makes the list the same each time.
  std::sort(paths.begin(), paths.end());
  return paths;
}

std::vector<std::pair<std::string, std::string>> Files::ReadAll(std::string_view folder) const {
  std::vector<std::pair<std::string, std::string>> files;
  for (std::string& path : List(folder)) {
    std::string content = ReadWhole(folder_ / path);  // the list leads nowhere else
    files.emplace_back(std::move(path), std::move(content));
  }
  return files;
}

static fs::path UsualDataFolder() {
  const auto setting = [](const char* name) -> std::string_view {
    const char* value = std::getenv(name);
    return value ? value : "";
  };
  // This folder is used as it stands, while the one shared by all programs gets a subfolder for
  // the game.
  if (const auto folder = setting("GAME_DATA_FOLDER"); !folder.empty()) return folder;
  if (const auto ofAllPrograms = setting("XDG_DATA_HOME"); !ofAllPrograms.empty()) {
    return fs::path(ofAllPrograms) / "Rovazoda";
  }
  return fs::path(setting("HOME")) / ".local/share/Rovazoda";
}

struct DataFolder {
  Files files{UsualDataFolder()};
};
static GameStatic<DataFolder> dataFolder;

const Files& DataFiles() {
  return dataFolder->files;
}
void SetDataFolder(const fs::path& folder) {
  dataFolder->files = Files(folder);
}

}  // namespace Engine
