/*
 * Gives the manifest types their JSON form, and holds the rules for naming, comparing and merging
 * data files. The described fields are what the serializer writes, so they also decide what goes
 * into the hash of a manifest's content. The paths built here tell where a table is stored and
 * which local manifest belongs to it.
 */
#include "game/network/remote/manifest.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/reflect/description.h"

namespace Game::Manifests {

static const Engine::Described<Version> versionClass("Game.Manifests.Version");
static const Engine::Described<ManifestContentElement> elementClass("Game.Manifests.ManifestContentElement");
static const Engine::Described<ManifestContent> contentClass("Game.Manifests.ManifestContent");
static const Engine::Described<Manifest> manifestClass("Game.Manifests.Manifest");

void Version::Describe(Engine::ClassDescription<Version>& about) {
  about.Field<&Version::Major>("Major").Field<&Version::Minor>("Minor").Field<&Version::Revision>("Revision");
}

std::string Version::StringVersion() const {
  return Engine::Format("{0}.{1}.{2}", Major, Minor, Revision);
}

void ManifestContentElement::Describe(Engine::ClassDescription<ManifestContentElement>& about) {
  about.Field<&ManifestContentElement::Name>("Name")
      .Field<&ManifestContentElement::Version>("Version")
      .Field<&ManifestContentElement::URI>("URI")
      .Field<&ManifestContentElement::Hash>("Hash")
      .Field<&ManifestContentElement::Directory>("Directory");
}

// Backslashes are turned first, so that the test for a closing slash holds for both kinds:
// "DB\Items\" with "a.json" gives "DB/Items/a.json". An empty directory gives the bare name,
// without a leading slash.
static std::string JoinedPath(const std::string& directory, const std::string& name) {
  const std::string folder = Engine::Replace(directory, "\\", "/");
  return folder.empty() || folder.ends_with('/') ? folder + name : folder + "/" + name;
}

std::string ManifestContentElement::FullName() const {
  return JoinedPath(Directory, Name);
}

std::string ManifestContentElement::FullNameWithoutExtension() const {
  return JoinedPath(Directory, NameWithoutExtension());
}

std::string ManifestContentElement::Extension() const {
  const std::vector<std::string_view> parts = Engine::Split(Name, '.');
  return std::string(parts.size() > 1 ? parts[1] : "");
}

// Stricter than the ordering, which looks at the version alone: two elements can be level there
// and still differ in their hash.
bool ManifestContentElement::operator==(const ManifestContentElement& other) const {
  return Name == other.Name && Version == other.Version && URI == other.URI && Hash == other.Hash;
}

void ManifestContent::Describe(Engine::ClassDescription<ManifestContent>& about) {
  about.Field<&ManifestContent::ManifestContentElement>("ManifestContentElement");
}

void Manifest::Describe(Engine::ClassDescription<Manifest>& about) {
  about.Field<&Manifest::Version>("Version").Field<&Manifest::Hash>("Hash").Field<&Manifest::Content>("Content");
}

void Manifest::Override(const Manifest& manifest) {
  Version = manifest.Version;
  std::vector<ManifestContentElement>& elements = Content.ManifestContentElement;
  for (const ManifestContentElement& other : manifest.Content.ManifestContentElement) {
    // The search covers what this loop has added, so of two given elements with one name the later
    // wins. Elements that the given manifest doesn't name stay: A and B, overridden with B and C,
    // become A, the new B, and C.
    const auto namesake = std::ranges::find(elements, other.Name, &ManifestContentElement::Name);
    (namesake == elements.end() ? elements.emplace_back() : *namesake).Override(other);
  }
}

}  // namespace Game::Manifests
