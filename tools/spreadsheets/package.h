#pragma once

#include <map>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

struct zip;

namespace Game::Tools {

// The parts of a workbook file: XML documents in a zip archive that refer to each other.
class Package {
 public:
  explicit Package(const std::string& path);

  pugi::xml_document Read(const std::string& part) const;  // throws when it isn't there, or damaged

  // What a part refers to; the package itself is the part without a name.
  struct Relations {
    std::map<std::string, std::string> byKind;  // "sharedStrings" to the name of a part
    std::map<std::string, std::string> byIdentifier;
  };
  Relations RelationsOf(const std::string& part) const;

 private:
  std::string path_;
  std::shared_ptr<zip> archive_;
};

// Some programs write the elements with a prefix ("x:row"), others without: only the rest counts.
std::vector<pugi::xml_node> Children(const pugi::xml_node& node, std::string_view name);
pugi::xml_node Child(const pugi::xml_node& node, std::string_view name);  // an empty one when there is none

}  // namespace Game::Tools
