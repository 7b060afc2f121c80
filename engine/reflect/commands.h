#pragma once

#include "engine/base/enumeration.h"
#include "engine/reflect/command.h"

namespace Engine {

// Makes a list of commands known to the console and to scripts.
//
//   static const Engine::CommandList lootCommandList(&LootCommands::All);
class CommandList {
 public:
  explicit CommandList(std::span<const Command> (*commands)());
};

// The suggestions for a parameter that is an enumeration.
template <Enumeration E>
std::vector<std::string> SuggestMembers() {
  std::vector<std::string> names;
  for (const auto& member : NamesOf<E>().Members()) names.emplace_back(member.name);
  return names;
}

class Commands {
 public:
  static std::vector<const Command*> All();  // sorted by name
  // The name, in any case, then the arguments. Of several commands with that name, the first that takes them runs.
  // Throws std::invalid_argument, which says how it is called, when there is none.
  static void Run(std::span<const std::string> words);
  static std::string Usage(const Command& command);  // "SkipTime <unit> <amount>"

  // Divided by blanks, except between double quotes. Throws std::invalid_argument when a quote stays open.
  static std::vector<std::string> Words(std::string_view line);
};

}  // namespace Engine
