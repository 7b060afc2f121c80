#pragma once

#include <span>

#include "engine/reflect/command.h"

namespace Game {

// What testers open in the debug console. The player keeps what comes out.
class LootCommands {
 public:
  static std::span<const Engine::Command> All();

  static void Debug_OpenLootTable(std::string tableID, int playerLevel, int encounterLevel);
  static void Debug_OpenGacha(std::string gachaID, int playerLevel, int encounterLevel);
  // These let the backend draw.
  static void Debug_OpenLootTableOnline(std::string tableID);
  static void Debug_OpenGachaOnline(std::string gachaID, int playerLevel, int encounterLevel);

  static std::vector<std::string> LootTableAutoComplete();
  static std::vector<std::string> GachaAutoComplete();
};

}  // namespace Game
