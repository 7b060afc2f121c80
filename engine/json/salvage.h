#pragma once

#include "engine/base/log.h"

namespace Engine {

// For documents that nobody can write anew. While one lives, a value that doesn't fit only costs itself, and whatever
// the game would not have written is logged as an error: values of another kind, names that nobody knows, and objects
// that can't be had.
class Salvage : public Referable {
 public:
  Salvage();
  ~Salvage();
  static bool IsUnderWay();

  bool HasFoundDamage() const { return hasFoundDamage_; }

 private:
  void Hear(LogLevel level, const std::string&) { hasFoundDamage_ |= level == LogLevel::Error; }

  bool hasFoundDamage_ = false;
};

}  // namespace Engine
