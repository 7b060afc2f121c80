#pragma once

#include <span>

#include "engine/reflect/command.h"

namespace Game {

// What testers do to the profile in the debug console.
class ProfileCommands {
 public:
  static std::span<const Engine::Command> All();

  static void Debug_SelectFaction(std::string id);
  static void Debug_AddWater(int amount);  // the sign doesn't count
  static void Debug_AddHardCurrency(int amount);
  static void Debug_ResetProfile();  // nothing is saved after it, until the game is started again
  static std::vector<std::string> FactionAutoComplete();

  // Goes through saving, loading and deleting. It costs the player the profile.
  static void RunTest();
  static void TestSetFaction();
};

}  // namespace Game
