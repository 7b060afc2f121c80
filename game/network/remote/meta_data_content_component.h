#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "game/data/meta_data_content.h"
#include "game/network/remote/manifest.h"

namespace Game::Manifests {

// Downloads the data tables that are newer than those on the device. Each step takes effect with the next start: a
// newer manifest is used then, and a table is read then.
class MetaDataContent : public Engine::Component, public IMetaDataContent {
 public:
  using Elements = std::vector<ManifestContentElement>;
  static constexpr const char* FILE_MANIFEST_FOLDER = "Manifest";
  static constexpr const char* DATABASE_FOLDER = "Manifest/DB";  // of the files' manifests, saved or built in
  static constexpr const char* DATABASE_MANIFEST_FILE = "database.manifest";
  static constexpr const char* DOWNLOADED_DATABASE_MANIFEST_PATH = "Manifest/database.manifest";
  static constexpr const char* EMBEDDED_DATABASE_MANIFEST_PATH = "Manifest/database";

  std::string REMOTE_DATABASE_MANIFEST_URI;  // without one, that of the game's own server

  void ProcessMetaData() override;
  bool DropTables() override;
  Engine::Task<> ProcessManifest();
  const std::optional<Manifests::Manifest>& Manifest() const { return manifest_; }  // in use for this run

  static std::optional<Manifests::Manifest> LoadDatabaseManifest(const std::string& path);
  static std::optional<Manifests::Manifest> LoadEmbeddedDatabaseManifestFromResources(const std::string& path);
  Engine::Task<std::optional<Manifests::Manifest>> DownloadDatabaseManifest();
  static void UpdateDatabaseManifest(const Manifests::Manifest& remoteManifest);

  static Elements LoadLocalFilesManifest();  // the saved ones, or else the built-in ones
  Engine::Task<> CheckMetaDataFiles(Elements filesManifest);
  Engine::Task<> DownloadAllMetaData() { return CheckMetaDataFiles({}); }
  // Answers the file's text; none when it isn't what the manifests say, or would lie outside the folder of the tables.
  Engine::Task<std::optional<std::string>> DownloadMetaData(ManifestContentElement element);

 private:
  std::optional<Manifests::Manifest> manifest_;
};

}  // namespace Game::Manifests
