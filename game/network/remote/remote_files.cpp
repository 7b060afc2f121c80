/*
 * Fetches files by name from the web server and stores them below "RemoteContent". StoredPath
 * decides where a name leads, and Download relies on it: it must be given a name for which
 * StoredPath has a path. Only the address is escaped; the file keeps its plain name on the device.
 */
#include "game/network/remote/remote_files.h"

#include <cctype>

#include "engine/base/log.h"
#include "engine/device/web_request.h"
#include "game/core/localization/languages.h"
#include "game/core/log/slog.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/network/remote/file_manager.h"

namespace Game::RemoteFiles {

static const std::string remoteContentDirectory = "RemoteContent";

std::string LocalizedName(std::string fileName) {
  const std::string language = Languages::Current();
  return Engine::Replace(Engine::Replace(std::move(fileName), "_EN", "_" + language), "/EN", "/" + language);
}

std::optional<std::string> StoredPath(const std::string& fileName) {
  const std::string path = remoteContentDirectory + "/" + fileName;
  // The joined path is tested, not the name alone, so a name like "../a.png" gives none.
  if (!Manifests::FileManager::StaysBelow(remoteContentDirectory, path)) return std::nullopt;
  return path;
}

std::string ServerAddress() {
  // Empty as long as there is no net manager.
  return FindNet() ? Net().Configuration.ServerAddress : "";
}

static std::string EscapedForAddress(std::string_view path) {
  constexpr std::string_view plainSigns = "-._~/", digits = "0123456789ABCDEF";
  std::string escaped;
  for (const char letter : path) {
    // A plain char may be negative, which would spoil both isalnum and the index into digits.
    const auto byte = static_cast<unsigned char>(letter);
    if ((byte < 128 && std::isalnum(byte)) || plainSigns.find(letter) != std::string_view::npos) {
      escaped += letter;
    } else {
      // A space is 32, so 32 / 16 = 2 and 32 % 16 = 0 give "%20". A letter of several bytes is
      // escaped byte by byte.
      escaped += {'%', digits[byte / 16], digits[byte % 16]};
    }
  }
  return escaped;
}

Engine::Task<bool> Download(std::string endPoint, std::string fileName) {
  const Engine::WebRequest request{.Address = endPoint + "/" + EscapedForAddress(fileName)};
  SLog::Log(LogCat::Network, "Getting {0}", fileName);
  SLog::Log(LogCat::Network, "Sending request to endpoint: {0}", request.Address);
  try {
    const std::string bytes = co_await request.Send();
    const std::string path = StoredPath(fileName).value();
    SLog::Log(LogCat::Network, "Received result from endpoint {0}", endPoint);
    SLog::Log(LogCat::Network, "saving {0} to {1} with a size of {2}", fileName, path, bytes.size());
    if (!Manifests::FileManager::WriteFile(path, bytes)) co_return false;
    SLog::Log(LogCat::Network, "Wrote the file to {0}", fileName);
    co_return true;
  } catch (const Engine::WebError& error) {
    Engine::Log::Warning("Error: {0}", error.what());
    co_return false;
  }
}

}  // namespace Game::RemoteFiles
