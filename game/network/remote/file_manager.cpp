/*
 * Downloads from the web and reads, writes and deletes data files, with failures logged and
 * answered by an empty or false result. Both forms of DownloadFile go through Download, and the
 * file methods through Attempt. StaysBelow stands apart: it judges a path by its text and touches
 * no file.
 */
#include "game/network/remote/file_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/device/digest.h"
#include "engine/device/files.h"
#include "engine/device/web_request.h"
#include "game/core/log/slog.h"

namespace Game::Manifests {

static Engine::Task<std::optional<std::string>> Download(Engine::WebRequest request) {
  // No value means failure; a download with an empty body still has one.
  if (request.Address.empty()) {
    Engine::Log::Error("[DownloadContent.DownloadFile] - The URL is empty !");
    co_return std::nullopt;
  }
  try {
    const std::string body = co_await request.Send();
    SLog::Log(LogCat::Database, "Download saved to: {0}", request.File.empty() ? request.Address : request.File);
    co_return body;
  } catch (const Engine::WebError& error) {
    Engine::Log::Error("{0}", error.what());
    co_return std::nullopt;
  }
}

Engine::Task<std::optional<std::string>> FileManager::DownloadFile(std::string url) {
  return Download({.Address = std::move(url)});
}

Engine::Task<bool> FileManager::DownloadFile(std::string url, std::string savePath) {
  if (savePath.empty()) {
    Engine::Log::Error("[DownloadContent.DownloadFile] - The savePath is empty !");
    co_return false;
  }
  co_return (co_await Download({.Address = url, .File = savePath})).has_value();
}

bool FileManager::StaysBelow(std::string_view folder, std::string_view path) {
  const std::string slashed = Engine::Replace(std::string(path), "\\", "/");
  // The parts are views into slashed, which must live as long as they do.
  const std::vector<std::string_view> parts = Engine::Split(slashed, '/');
  const auto isName = [](std::string_view part) {
    return !part.empty() && part != "." && part != ".." && part.find('\0') == std::string_view::npos;
  };
  // For the folder "data", "data/a/b.txt" and "data\a.txt" pass. "data" alone, "/data/a",
  // "data//a" and "data/../a" don't.
  return parts.size() > 1 && parts.front() == folder && std::ranges::all_of(parts, isName);
}

// A failed read gives an empty text, just as an empty file does.
std::string FileManager::ReadFile(const std::string& path) {
  std::string text;
  Attempt([&] { text = Engine::DataFiles().Read(path); });
  return text;
}

std::string FileManager::ReadFile(const std::string& path, std::string& hash) {
  std::string text = ReadFile(path);
  // After a failed read this is the hash of the empty text.
  hash = Engine::ContentHash(text);
  return text;
}

bool FileManager::WriteFile(const std::string& path, std::string_view content) {
  return Attempt([&] { Engine::DataFiles().Write(path, content); });
}

bool FileManager::DeleteFile(const std::string& path) {
  return Attempt([&] { Engine::DataFiles().Delete(path); });
}

// Catches what derives from std::exception; anything else passes through to the caller.
bool FileManager::Attempt(const std::function<void()>& work) {
  try {
    work();
    return true;
  } catch (const std::exception& error) {
    Engine::Log::Error("{0}", error.what());
    return false;
  }
}

}  // namespace Game::Manifests
