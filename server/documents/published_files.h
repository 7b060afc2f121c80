#pragma once

#include <map>
#include <optional>
#include <string>

#include "server/documents/checked_json.h"

namespace Server {

// What the game downloads: the files of the folder "published", and the manifests of the tables in its folder "DB".
// All of it is in memory, so that no path that a client names ever reaches the disk.
class PublishedFiles {
 public:
  using Contents = std::map<std::string, std::string>;  // by path

  PublishedFiles(Contents files, const CheckedJson& tablesVersion);
  // Manifests name the addresses of files, and these begin with `filesAddress`.
  std::optional<std::string> Find(const std::string& path, const std::string& filesAddress) const;

 private:
  Engine::Json DatabaseManifest(const std::string& filesAddress) const;
  Engine::Json ManifestElement(const std::string& table, const std::string& address) const;

  Contents files_;
  Contents tableHashes_;
  Engine::Json version_;
};

}  // namespace Server
