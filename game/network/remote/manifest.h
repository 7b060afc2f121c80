#pragma once

#include <compare>
#include <string>
#include <vector>

#include "engine/reflect/described.h"

// The documents that say which data tables are published, and which of them the device holds. Their keys are the names
// of the members.
namespace Game::Manifests {

struct Version {
  int Major = 0;
  int Minor = 0;
  int Revision = 0;

  std::string StringVersion() const;
  auto operator<=>(const Version&) const = default;

  static void Describe(Engine::ClassDescription<Version>& about);
};

// One data file. On its own it is that file's manifest.
struct ManifestContentElement {
  std::string Name;
  Manifests::Version Version;
  std::string URI;  // in the database's manifest that of the file's manifest; there, that of the file
  std::string Hash;
  std::string Directory;  // below the data folder

  std::string FullName() const;
  std::string NameWithoutExtension() const { return Name.substr(0, Name.find('.')); }
  std::string FullNameWithoutExtension() const;
  std::string Extension() const;
  void Override(const ManifestContentElement& other) { *this = other; }

  bool operator==(const ManifestContentElement& other) const;  // wherever they lie
  std::weak_ordering operator<=>(const ManifestContentElement& other) const { return Version <=> other.Version; }

  static void Describe(Engine::ClassDescription<ManifestContentElement>& about);
};

struct ManifestContent {
  std::vector<Manifests::ManifestContentElement> ManifestContentElement;

  static void Describe(Engine::ClassDescription<ManifestContent>& about);
};

// Of the whole database.
struct Manifest {
  Manifests::Version Version;
  std::string Hash;  // of Content as indented JSON
  ManifestContent Content;

  void Override(const Manifest& manifest);  // takes its version, and its elements in place of their namesakes

  static void Describe(Engine::ClassDescription<Manifest>& about);
};

}  // namespace Game::Manifests
