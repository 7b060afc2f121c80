/*
 * Finds the game's texts through one shared Files object, which holds the content folder. Text
 * goes straight to a path, while Named and All go through the sorted files below a folder.
 * SetFolder replaces the shared object, so later lookups use the new folder.
 */
#include "engine/device/assets.h"

#include "engine/base/game_static.h"
#include "engine/device/files.h"

namespace Engine {

static constexpr std::string_view extensions[] = {".json", ".txt"};

struct ContentFolder {
  Files files{"content"};
};
static GameStatic<ContentFolder> content;

const std::filesystem::path& Assets::Folder() {
  return content->files.Folder();
}

void Assets::SetFolder(const std::filesystem::path& folder) {
  content->files = Files(folder);
}

std::optional<std::string> Assets::Text(std::string_view address) {
  // The order matters: with both files there, "DB/ResourceData.json" wins over
  // "DB/ResourceData.txt".
  for (const std::string_view extension : extensions) {
    const std::string path = std::string(address).append(extension);
    if (content->files.Exists(path)) return content->files.Read(path);
  }
  return std::nullopt;
}

std::optional<std::string> Assets::Named(std::string_view folder, std::string_view name) {
  for (const std::string& path : content->files.List(folder)) {
    // Of several files with this stem the first path in the sorted list wins, whatever its
    // extension.
    if (std::filesystem::path(path).stem() == name) return content->files.Read(path);
  }
  return std::nullopt;
}

std::vector<TextAsset> Assets::All(std::string_view folder) {
  std::vector<TextAsset> assets;
  for (auto& [path, text] : content->files.ReadAll(folder)) {
    const std::filesystem::path file(path);
    if (std::ranges::find(extensions, file.extension().string()) == std::end(extensions)) continue;
    assets.push_back({file.stem().string(), std::move(text)});
  }
  return assets;
}

}  // namespace Engine
