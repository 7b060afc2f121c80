#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A parameter by its name, or by the hash of its name for those who ask often.
struct AnimatorParameterId {
  constexpr AnimatorParameterId(int32_t hash) : Hash(hash) {}
  constexpr AnimatorParameterId(std::string_view name) : Hash(HashOf(name)) {}
  constexpr AnimatorParameterId(const char* name) : Hash(HashOf(name)) {}
  AnimatorParameterId(const std::string& name) : Hash(HashOf(name)) {}

  static constexpr int32_t HashOf(std::string_view name) {
    uint32_t hash = 2166136261;  // FNV-1a
    for (const char letter : name) hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619;
    return static_cast<int32_t>(hash);
  }

  int32_t Hash;
};

struct AnimatorParameter {
  enum class Kind { Float, Integer, Bool, Trigger };

  std::string Name;
  int32_t NameHash = 0;
  Kind Type = Kind::Float;
  double Default = 0;
};

// The values of an animator's parameters, at the places of their declarations. Flags are 0 or 1.
using AnimatorValues = std::span<const double>;

}  // namespace Engine
