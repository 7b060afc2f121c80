#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

struct TextAsset {
  std::string Name;  // of its file, without folder and extension
  std::string Text;
};

// The texts that ship with the game: the .json and .txt files of its content folder.
class Assets {
 public:
  // The text under an address, which is its path without the extension: Text("DB/ResourceData"). None when missing.
  static std::optional<std::string> Text(std::string_view address);
  // The one below a folder whose file is called so. The name is only compared: it may come from anybody.
  static std::optional<std::string> Named(std::string_view folder, std::string_view name);
  // All texts below a folder, sorted by their paths.
  static std::vector<TextAsset> All(std::string_view folder);

  // The folder "content" where the program runs, unless the program sets another one.
  static const std::filesystem::path& Folder();
  static void SetFolder(const std::filesystem::path& folder);
};

}  // namespace Engine
