#pragma once

#include <string>

#include "engine/reflect/described.h"

namespace Game {

// The address of an asset. Its saved form is an object with the one member "stringValue".
class ResourcePath {
 public:
  ResourcePath() = default;
  ResourcePath(std::string path) : stringValue(std::move(path)) {}
  ResourcePath(const char* path) : stringValue(path) {}

  std::string stringValue;

  operator const std::string&() const { return stringValue; }
  friend bool operator==(const ResourcePath&, const ResourcePath&) = default;

  static void Describe(Engine::ClassDescription<ResourcePath>& about);
};

inline std::string ToText(const ResourcePath& path) {
  return path.stringValue;
}

}  // namespace Game
