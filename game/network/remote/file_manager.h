#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/async/task.h"
#include "engine/json/serializer.h"

namespace Game::Manifests {

// Downloads, and files below the data folder. Whatever fails is logged, and answers none, false or an empty text.
class FileManager {
 public:
  static Engine::Task<std::optional<std::string>> DownloadFile(std::string url);
  static Engine::Task<bool> DownloadFile(std::string url, std::string savePath);

  // For a path that others have chosen: whether it names a file below that folder, without any way out.
  static bool StaysBelow(std::string_view folder, std::string_view path);

  static std::string ReadFile(const std::string& path);
  static std::string ReadFile(const std::string& path, std::string& hash);
  static bool WriteFile(const std::string& path, std::string_view content);  // whole, or not at all
  static bool DeleteFile(const std::string& path);                           // there may be none

  template <class T>
  static std::string Serialize(const T& object) {  // indented
    std::string text;
    Attempt([&] { text = Engine::PrintJsonIndented(Engine::Serializer({.writesNull = true}).Write(object)); });
    return text;
  }
  template <class T>
  static std::optional<T> Deserialize(std::string_view text) {
    std::optional<T> object;
    if (!text.empty()) Attempt([&] { object = Engine::Serializer().Read<T>(Engine::ParseJson(text)); });
    return object;
  }

  template <class T>
  static bool WriteJSONFile(const std::string& path, const T& object) {
    return WriteFile(path, Serialize(object));
  }
  template <class T>
  static std::optional<T> ReadJSONFile(const std::string& path) {
    return Deserialize<T>(ReadFile(path));
  }
  template <class T>
  static std::optional<T> ReadJSONFileWithHash(const std::string& path, std::string& hash) {
    return Deserialize<T>(ReadFile(path, hash));
  }

  static bool Attempt(const std::function<void()>& work);
};

}  // namespace Game::Manifests
