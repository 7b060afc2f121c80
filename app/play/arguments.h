#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/gpu/pixels.h"

namespace App {

// What ./play was asked for.
struct Arguments {
  bool WantsHelp = false;
  bool IsHeadless = false;
  std::optional<int64_t> Frames;
  std::optional<uint64_t> Seed;
  std::optional<Engine::DateTime> Date;
  std::optional<Engine::PixelSize> Size;
  std::optional<std::string> Script;
  std::vector<std::string> Scenes;
  std::string ServerAddress;
  std::string TrustedCertificate;
  bool AllowsCheats = false;
  int Distance = 0;  // of the game's own server, in milliseconds

  // Nobody watches and no other process takes part, so nothing needs the real time.
  bool HasOwnTime() const { return IsHeadless && ServerAddress.empty(); }

  // Throws std::invalid_argument with one line for the player.
  static Arguments Read(std::span<char*> words);
  static std::string Help();
};

}  // namespace App
