/*
 * Brings the data tables on the device up to what a database manifest lists. ProcessMetaData first
 * drops damaged tables, then starts ProcessManifest, which chooses manifest_ from the saved or the
 * built-in one, saves a newer one from the server, and has CheckMetaDataFiles compare manifest_
 * with the manifests of the local files. What is missing or different goes through
 * DownloadMetaData. A table counts as present through its own manifest, so the order in which the
 * two are written and deleted matters.
 */
#include "game/network/remote/meta_data_content_component.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/device/assets.h"
#include "engine/device/digest.h"
#include "engine/device/files.h"
#include "engine/online/line/line.h"
#include "game/core/async/more_async.h"
#include "game/network/remote/file_manager.h"

namespace Game::Manifests {

// The file's own manifest lies at the same place below another folder.
static std::string ManifestOf(const std::string& table) {
  // "DB/Items.json" gives "Manifest/DB/Items.manifest", which lies in DATABASE_FOLDER, where
  // LoadLocalFilesManifest looks.
  return Engine::Format("{0}/{1}", MetaDataContent::FILE_MANIFEST_FOLDER, Engine::Replace(table, ".json", ".manifest"));
}

// Without its manifest a table is fetched again, and the shipped one serves until then.
static bool Drop(const std::string& table) {
  Engine::Log::Warning("The downloaded table {0} is dropped", table);
  // The manifest goes first, and the table only if that worked. A manifest left without its table
  // would let CheckMetaDataFiles take the table for present.
  return FileManager::DeleteFile(ManifestOf(table)) && FileManager::DeleteFile(table);
}

static void DropDamagedTables() {
  for (const std::string& table : Engine::DataFiles().List("DB")) {
    if (!Engine::DataFiles().Exists(ManifestOf(table))) continue;
    std::string hash;
    FileManager::ReadFile(table, hash);
    const auto manifest = FileManager::ReadJSONFile<ManifestContentElement>(ManifestOf(table));
    if (!manifest || manifest->Hash != hash) Drop(table);
  }
}

void MetaDataContent::ProcessMetaData() {
  // This has to come before the local manifests are loaded, so that a dropped table is no longer
  // among the saved ones. Should the check itself fail, the update still starts.
  FileManager::Attempt(&DropDamagedTables);
  MoreAsync::FireAndForgetTask(ProcessManifest());
}

bool MetaDataContent::DropTables() {
  const std::vector<std::string> tables = Engine::DataFiles().List("DB");
  // On an empty list all_of would be true, hence the first test. It stops at the first table that
  // can't be dropped.
  return !tables.empty() && std::ranges::all_of(tables, &Drop);
}

static bool IsIntact(const Manifest& manifest) {
  // Content is written out again for this, so the result depends on the described fields and on
  // the serializer's layout, not on the bytes received.
  return Engine::ContentHash(FileManager::Serialize(manifest.Content)) == manifest.Hash;
}

Engine::Task<> MetaDataContent::ProcessManifest() {
  if (!manifest_) manifest_ = LoadDatabaseManifest(DOWNLOADED_DATABASE_MANIFEST_PATH);
  if (manifest_ && !IsIntact(*manifest_)) manifest_.reset();
  if (!manifest_) manifest_ = LoadEmbeddedDatabaseManifestFromResources(EMBEDDED_DATABASE_MANIFEST_PATH);

  if (const auto remote = co_await DownloadDatabaseManifest()) {
    // Without an answer from the server the tables are still checked; a damaged answer ends the
    // run before that.
    if (!IsIntact(*remote)) {
      co_return Engine::Log::Error("Remote manifest corrupted ! The hash does NOT match !");
    }
    // Major counts before Minor, and Minor before Revision: 1.2.0 is newer than 1.1.9. An equal
    // version isn't saved again.
    if (!manifest_ || remote->Version > manifest_->Version) UpdateDatabaseManifest(*remote);
  }
  co_await CheckMetaDataFiles(LoadLocalFilesManifest());
}

std::optional<Manifest> MetaDataContent::LoadDatabaseManifest(const std::string& path) {
  if (!Engine::DataFiles().Exists(path)) return std::nullopt;
  return FileManager::ReadJSONFile<Manifests::Manifest>(path);
}

std::optional<Manifest> MetaDataContent::LoadEmbeddedDatabaseManifestFromResources(const std::string& path) {
  const std::optional<std::string> text = Engine::Assets::Text(path);
  if (!text) Engine::Log::Error("File not found at plath:[{0}]", path);
  return FileManager::Deserialize<Manifests::Manifest>(text.value_or(""));
}

Engine::Task<std::optional<Manifest>> MetaDataContent::DownloadDatabaseManifest() {
  std::string address = REMOTE_DATABASE_MANIFEST_URI;
  if (address.empty() && Engine::PublishedFilesAddress().empty()) co_return std::nullopt;  // there is no server
  if (address.empty()) address = Engine::PublishedFilesAddress() + "/" + DATABASE_MANIFEST_FILE;
  co_return FileManager::Deserialize<Manifests::Manifest>((co_await FileManager::DownloadFile(address)).value_or(""));
}

void MetaDataContent::UpdateDatabaseManifest(const Manifests::Manifest& remoteManifest) {
  FileManager::WriteJSONFile(DOWNLOADED_DATABASE_MANIFEST_PATH, remoteManifest);
}

MetaDataContent::Elements MetaDataContent::LoadLocalFilesManifest() {
  Elements elements;
  const auto add = [&](std::string_view text) {
    if (const auto element = FileManager::Deserialize<ManifestContentElement>(text)) elements.push_back(*element);
  };
  for (const std::string& path : Engine::DataFiles().List(DATABASE_FOLDER)) {
    if (path.ends_with(".manifest")) add(FileManager::ReadFile(path));
  }
  // The two sources are never mixed: one readable saved manifest is enough to leave out the
  // built-in ones.
  if (!elements.empty()) return elements;
  try {
    for (const Engine::TextAsset& asset : Engine::Assets::All(DATABASE_FOLDER)) add(asset.Text);
  } catch (const std::system_error&) {
    Engine::Log::Error("Files not found at plath:[{0}]", DATABASE_FOLDER);
  }
  return elements;
}

Engine::Task<> MetaDataContent::CheckMetaDataFiles(Elements filesManifest) {
  if (!manifest_) co_return;
  std::vector<Engine::Task<>> downloads;
  for (const ManifestContentElement& element : manifest_->Content.ManifestContentElement) {
    const auto local = std::ranges::find(filesManifest, element.FullNameWithoutExtension(),
                                         &ManifestContentElement::FullNameWithoutExtension);
    // A different hash is enough, even at the same or a lower version. With the empty list from
    // DownloadAllMetaData every element counts as missing.
    if (local == filesManifest.end() || element > *local || element.Hash != local->Hash) {
      downloads.push_back(DownloadMetaData(element));
    }
  }
  co_await Engine::WhenAll(downloads);
}

Engine::Task<std::optional<std::string>> MetaDataContent::DownloadMetaData(ManifestContentElement element) {
  const std::string path = element.FullName();
  const auto refuse = [&](std::string_view reason) {
    Engine::Log::Error(reason, path);
    return std::nullopt;
  };
  // The path comes from a manifest, and both files written below take their place from it, so it
  // is checked before anything is fetched.
  if (!FileManager::StaysBelow("DB", path)) co_return refuse("File:[{0}] is not among the tables !");

  const std::string manifestText = (co_await FileManager::DownloadFile(element.URI)).value_or("");
  if (manifestText.empty()) co_return refuse("Manifest file:[{0}] is empty !");
  const auto manifest = FileManager::Deserialize<ManifestContentElement>(manifestText);
  // The hash in the database manifest must equal the one in the file's manifest, and that one must
  // fit the text further down. So the table is tied to the database manifest through both
  // downloads.
  if (!manifest || manifest->Hash != element.Hash) {
    co_return refuse("manifest file:[{0}] is corrupted ! hash does NOT match !");
  }

  const std::string text = (co_await FileManager::DownloadFile(manifest->URI)).value_or("");
  if (text.empty()) co_return refuse("file:[{0}] is empty !");
  if (Engine::ContentHash(text) != manifest->Hash) co_return refuse("File:[{0}] is corrupted ! hash does NOT match !");

  // The manifest comes last: without it the file is only downloaded again.
  if (!FileManager::WriteFile(path, text) || !FileManager::WriteFile(ManifestOf(path), manifestText)) {
    co_return std::nullopt;
  }
  co_return text;
}

}  // namespace Game::Manifests
