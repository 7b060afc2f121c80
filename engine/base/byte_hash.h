#pragma once

#include <functional>
#include <string_view>
#include <type_traits>

namespace Engine {

// For an unordered map whose keys are plain numbers side by side.
struct ByteHash {
  template <class Key>
  size_t operator()(const Key& key) const {
    static_assert(std::is_trivially_copyable_v<Key>);
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(&key), sizeof key});
  }
};

}  // namespace Engine
