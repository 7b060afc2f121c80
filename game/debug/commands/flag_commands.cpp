// The commands that switch CheatFlags, and "help".
#include "engine/base/log.h"
#include "engine/reflect/commands.h"
#include "game/profile/cheat_flags.h"

namespace Game {
namespace {

// Switches the debug flags from the console and prints the list of commands. Toggle builds a
// command from a pointer to a flag and a message, both template arguments, so that one ToggleFlag
// body serves for the flags in the table. Running such a command flips the flag in the object that
// Cheats() returns, then logs the message with the new value. FlagMessage exists because a string
// literal cannot itself be a template argument.
template <size_t Length>
struct FlagMessage {
  // Left implicit so that a literal can stand directly in a template argument list. Length
  // includes the closing zero: "FPS active:" has 11 characters and gives 12, so the copy is a
  // terminated string.
  constexpr FlagMessage(const char (&message)[Length]) { std::copy_n(message, Length, text); }
  // Must stay public, as a class with private members cannot be the type of a template argument.
  char text[Length];
};

template <bool CheatFlags::* Flag, FlagMessage Message>
void ToggleFlag() {
  Cheats().*Flag = !(Cheats().*Flag);
  // An empty message has the closing zero as its first character; the flag is then flipped without
  // a word in the log.
  if (Message.text[0]) Engine::Log::Information("[Debug Cheats] - {0}{1}", std::string(Message.text), Cheats().*Flag);
}

template <bool CheatFlags::* Flag, FlagMessage Message>
Engine::Command Toggle(std::string_view name, std::string_view description) {
  return Engine::CommandFor<&ToggleFlag<Flag, Message>>(name, description);
}

// Sets a value where the other cheats flip one, so running it twice with the same number changes
// nothing more.
void Debug_ChangeMaximunRandomEncounter(int numberOfMaxEncounters) {
  Cheats().DebugNewNumberOfMaxEncounters = numberOfMaxEncounters;
  Engine::Log::Information("[Debug Cheats] - New Number Of Max Encounters:{0}", numberOfMaxEncounters);
}

void HelperCommands() {
  // Goes through the commands of the whole program, not just those in the table below.
  for (const Engine::Command* command : Engine::Commands::All()) {
    if (command->name == "help") continue;
    std::vector<std::string> names;
    for (const Engine::CommandParameter& parameter : command->parameters) names.emplace_back(parameter.name);
    // Parameter names are put in brackets after the command, as in
    // MaximunEncounters(numberOfMaxEncounters); a command without parameters gets no brackets. The
    // colours are rich text, which only a viewer that understands it will show as such.
    Engine::Log::Information("Command: <color=cyan>{0}</color>{1} -- <color=orange>Description: {2}</color> \r\n",
                             command->name, names.empty() ? "" : "(" + Engine::Join(names, ", ") + ")",
                             command->description);
  }
}

std::span<const Engine::Command> FlagCommands() {
  using Flags = CheatFlags;
  // An entry gives the flag and its log message between the angle brackets, and the console name
  // with its description in the call.
  static const Engine::Command commands[] = {
      Engine::CommandFor<&HelperCommands>("help", "display all the commands available"),
      Toggle<&Flags::ShowFPS, "FPS active:">("FPS", "Show the FPS counter"),
      Toggle<&Flags::ShowContainerInfo, "Container Info active:">("ShowChestInfo",
                                                                  "Toggle Show info of the all containers (chest)"),
      Toggle<&Flags::ShowLootInfo, "Loot Info active:">("ShowLootInfo",
                                                        "Toggle Show info of the all the lootcompoents"),
      Toggle<&Flags::ShowBuildingInfo, "Building Info active:">("ShowBuildingInfo",
                                                                "Toggle Show info of the all buildings"),
      Toggle<&Flags::ShowEncounterInfo, "Encounter Info active:">("ShowEncounterInfo",
                                                                  "Toggle Show info of the encounters"),
      Toggle<&Flags::ShowEncounterCompletionInfo, "Encounter Completion Info active:">(
          "ShowEncounterCompletionInfo", "Toggle Show info completion of the current encounter."),
      Toggle<&Flags::IgnoreCost, "IgnoreCost is ">("IgnoreCost", "Toggle Ignore the cost of everything (free stuff)"),
      Toggle<&Flags::ShowOnlineStatus, "Online Status active:">(
          "ShowOnlineStatus", "Toggle Show the online status for backend and room service."),
      Toggle<&Flags::ShowSpawnersInfo, "Spawners Info active:">(
          "ShowSpawnersInfo", "Toggle Show info of the all spawn point of the encounter spawner"),
      Toggle<&Flags::ShowNetDisplay, "">("net.display", ""),
      Toggle<&Flags::DebugUnlockAllBuildableBuildings, "UnlockAllBuildableBuildings active:">(
          "UnlockAllBuildableBuildings", "Toggle Unlock All Buildable Buildings"),
      Toggle<&Flags::ClearRequirementsAndObjectivesOnComplete,
             "ClearRequirementsAndObjectivesOnQuestCompleted active:">(
          "ClearRequirementsAndObjectivesOnQuestCompleted",
          "Toggle clear the requirement and objective on quest completed"),
      Engine::CommandFor<&Debug_ChangeMaximunRandomEncounter>(
          "MaximunEncounters", "Change the max encounter that can be spawn in region", {{"numberOfMaxEncounters"}}),
  };
  return commands;
}

const Engine::CommandList flagCommandList(&FlagCommands);

}  // namespace
}  // namespace Game
