/*
 * Answers a path with the bytes of a file or with a manifest made on the spot. The constructor
 * hashes the tables once, and the manifests draw on these hashes. "database.manifest" lists the
 * tables with the addresses of their own manifests, and "DB/a.json.manifest" leads to the table
 * itself.
 */
#include "server/documents/published_files.h"

#include <filesystem>

#include "engine/device/digest.h"

namespace Server {

static const std::string manifestEnding = ".manifest";

PublishedFiles::PublishedFiles(Contents files, const CheckedJson& tablesVersion) : files_(std::move(files)) {
  for (const char* part : {"Major", "Minor", "Revision"}) version_[part] = tablesVersion[part].Integer(0);
  // Goes over the member, since the parameter has been moved from.
  for (const auto& [path, content] : files_) {
    if (path.starts_with("DB/") && path.ends_with(".json")) tableHashes_[path] = Engine::ContentHash(content);
  }
}

std::optional<std::string> PublishedFiles::Find(const std::string& path, const std::string& filesAddress) const {
  // A file that exists goes before a made manifest of the same path.
  if (const auto file = files_.find(path); file != files_.end()) return file->second;
  if (!path.ends_with(manifestEnding)) return {};
  const std::string subject = path.substr(0, path.size() - manifestEnding.size());
  if (subject == "database") return Engine::PrintJsonIndented(DatabaseManifest(filesAddress));
  // Keeps at() in ManifestElement from throwing for an unknown table.
  if (!tableHashes_.contains(subject)) return {};
  return Engine::PrintJsonIndented(ManifestElement(subject, filesAddress + "/" + subject));
}

Engine::Json PublishedFiles::DatabaseManifest(const std::string& filesAddress) const {
  Engine::Json elements = Engine::Json::array();
  for (const auto& [table, hash] : tableHashes_) {
    elements.push_back(ManifestElement(table, filesAddress + "/" + table + manifestEnding));
  }
  // Hashed apart from the outer fields. The addresses are part of it, so another filesAddress
  // gives another hash.
  const Engine::Json content{{"ManifestContentElement", elements}};
  return {
      {"Version", version_}, {"Hash", Engine::ContentHash(Engine::PrintJsonIndented(content))}, {"Content", content}};
}

Engine::Json PublishedFiles::ManifestElement(const std::string& table, const std::string& address) const {
  const std::filesystem::path path = table;
  // "DB/shops/a.json" gives the name "a.json" and the directory "DB/shops".
  return {{"Name", path.filename().string()},
          {"Version", version_},
          {"URI", address},
          {"Hash", tableHashes_.at(table)},
          {"Directory", path.parent_path().string()}};
}

}  // namespace Server
