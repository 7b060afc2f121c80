/*
 * Reads the XML parts of a zipped workbook and follows the references between them. RelationsOf
 * reads the list of relations that belongs to a part and turns its targets into names that Read
 * takes, so a caller gets from the package to the workbook and on to its sheets. Children and
 * Child then pick elements by name, whatever their prefix.
 */
#include "tools/spreadsheets/package.h"

#include <filesystem>
#include <stdexcept>
#include <zip.h>

#include "engine/base/text.h"

namespace Game::Tools {

Package::Package(const std::string& path) : path_(path) {
  // A shared_ptr runs its deleter for a null pointer too, hence the test for an archive that could
  // not be opened.
  archive_.reset(zip_open(path.c_str(), ZIP_RDONLY, nullptr), [](zip* archive) {
    if (archive) zip_discard(archive);
  });
  if (!archive_) throw std::runtime_error(Engine::Format("{0} can't be read as a workbook.", path));
}

pugi::xml_document Package::Read(const std::string& part) const {
  zip_stat_t about;
  const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen(archive_.get(), part.c_str(), 0),
                                                                &zip_fclose);
  if (!file || zip_stat(archive_.get(), part.c_str(), 0, &about) != 0) {
    throw std::runtime_error(Engine::Format("{0} lacks its part {1}.", path_, part));
  }
  // The size is that of the unpacked part. A read that fails or gives fewer bytes doesn't match it
  // and counts as damage below.
  std::string text(about.size, '\0');
  pugi::xml_document document;
  // The added parse flag keeps a text of nothing but spaces when it is all that an element holds;
  // by default pugixml drops it.
  const bool isRead =
      zip_fread(file.get(), text.data(), text.size()) == static_cast<zip_int64_t>(text.size()) &&
      document.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
  if (!isRead) throw std::runtime_error(Engine::Format("The part {1} of {0} is damaged.", path_, part));
  return document;
}

Package::Relations Package::RelationsOf(const std::string& part) const {
  // The slash in front gives the nameless package a folder too: "" leads to "/_rels/.rels", and
  // "xl/workbook.xml" to "/xl/_rels/workbook.xml.rels". Names in the archive have no such slash,
  // so substr(1) takes it off.
  const std::filesystem::path place = "/" + part;
  const std::filesystem::path file = place.parent_path() / "_rels" / (place.filename().string() + ".rels");
  Relations relations;
  const pugi::xml_document document = Read(file.string().substr(1));
  for (const pugi::xml_node& relation : Children(document.document_element(), "Relationship")) {
    // A relative target starts from the folder of the part: "worksheets/sheet1.xml" in "/xl" gives
    // "xl/worksheets/sheet1.xml". One that begins with a slash replaces that folder.
    const std::filesystem::path target = place.parent_path() / relation.attribute("Target").value();
    const std::string name = target.lexically_normal().string().substr(1);
    const std::string kind = relation.attribute("Type").value();
    // The kind is what follows the last slash of the type. emplace keeps the first part of a kind,
    // so parts that share one, such as sheets, have to be found by identifier.
    relations.byKind.emplace(kind.substr(kind.rfind('/') + 1), name);
    relations.byIdentifier.emplace(relation.attribute("Id").value(), name);
  }
  return relations;
}

static std::string_view WithoutPrefix(std::string_view name) {
  // Without a colon find gives npos, and npos + 1 wraps to 0, so the whole name is kept.
  return name.substr(name.find(':') + 1);
}

std::vector<pugi::xml_node> Children(const pugi::xml_node& node, std::string_view name) {
  std::vector<pugi::xml_node> children;
  for (const pugi::xml_node& child : node.children()) {
    if (WithoutPrefix(child.name()) == name) children.push_back(child);
  }
  return children;
}

pugi::xml_node Child(const pugi::xml_node& node, std::string_view name) {
  return node.find_child([&](const pugi::xml_node& child) { return WithoutPrefix(child.name()) == name; });
}

}  // namespace Game::Tools
