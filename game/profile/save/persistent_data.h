#pragma once

#include <string_view>

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(SaveFileExtension, json, binary)

// A described object that is saved whole, in a file of its own.
class IPersistentData {
 public:
  virtual ~IPersistentData() = default;

  virtual std::string_view SaveFolderName() const = 0;
  virtual std::string_view SaveFileName() const = 0;
  virtual Game::SaveFileExtension SaveFileExtension() const { return Game::SaveFileExtension::json; }
};

}  // namespace Game
