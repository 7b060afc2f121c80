#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// The name of a value that shaders read, looked up once. Code that runs every frame keeps it in a static.
class PropertyId {
 public:
  PropertyId(std::string_view name);
  PropertyId(const char* name) : PropertyId(std::string_view(name)) {}
  PropertyId(const std::string& name) : PropertyId(std::string_view(name)) {}

  const std::string& Name() const;
  uint32_t Number() const { return number_; }  // counted from 0 without gaps
  friend auto operator<=>(const PropertyId&, const PropertyId&) = default;

 private:
  uint32_t number_;
};

}  // namespace Engine
