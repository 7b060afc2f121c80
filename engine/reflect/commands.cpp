/*
 * Gathers commands from the functions that CommandList objects register, and runs one by the words
 * it is given. Words divides a line into such words; Run takes the first as the name and tries the
 * commands of that name in the order of All. When none takes the rest, it throws a message built
 * from Usage and Objection. All asks the registered functions again at each call, so it sees what
 * was registered before that call.
 */
#include "engine/reflect/commands.h"

#include <algorithm>
#include <cctype>

#include "engine/base/text.h"

namespace Engine {

// Made at the first call, so a CommandList that is a static object in another .cpp can register
// whatever the order in which statics are set up.
static std::vector<std::span<const Command> (*)()>& CommandLists() {
  static std::vector<std::span<const Command> (*)()> lists;
  return lists;
}

CommandList::CommandList(std::span<const Command> (*commands)()) {
  CommandLists().push_back(commands);
}

std::vector<const Command*> Commands::All() {
  std::vector<const Command*> all;
  for (const auto list : CommandLists()) {
    for (const Command& command : list()) all.push_back(&command);
  }
  // Stable, so commands of one name stay in the order they were gathered, which decides the one
  // that Run tries first.
  std::ranges::stable_sort(all, {}, &Command::name);
  return all;
}

static std::string WhatIsExpectedFor(const Type& type) {
  if (type.Kind() == TypeKind::Flag) return "true or false";
  if (const auto* number = dynamic_cast<const NumberType*>(&type)) {
    return number->IsReal() ? "a number" : "a whole number";
  }
  const auto* enumeration = dynamic_cast<const EnumerationType*>(&type);
  if (!enumeration) return type.Name();
  std::vector<std::string> names;
  for (const auto& member : enumeration->Names().Members()) names.emplace_back(member.name);
  return "one of " + Join(names, ", ");
}

// Its usage, and what is wrong with the first argument that it can't take.
static std::string Objection(const Command& command, std::span<const std::string> arguments) {
  const std::string usage = Commands::Usage(command);
  for (size_t place = 0; place < std::min(arguments.size(), command.parameters.size()); ++place) {
    const CommandParameter& parameter = command.parameters[place];
    // The converted value is thrown away. When all of them convert, the number of arguments was
    // wrong, and the bare usage is the answer.
    if (Value(arguments[place]).ConvertTo(*parameter.type, parameter.type->Make().get())) continue;
    return Format("{0}, where <{1}> is {2}", usage, parameter.name, WhatIsExpectedFor(*parameter.type));
  }
  return usage;
}

void Commands::Run(std::span<const std::string> words) {
  if (words.empty()) return;
  std::vector<std::string> usages;
  for (const Command* command : All()) {
    if (ToLower(command->name) != ToLower(words.front())) continue;
    // False means that the function wasn't called, so the next command of that name may still be
    // tried.
    if (command->run(words.subspan(1))) return;
    usages.push_back(Objection(*command, words.subspan(1)));
  }
  throw std::invalid_argument(usages.empty() ? Format("There is no command {0}.", words.front())
                                             : Format("The command is called so: {0}", Join(usages, ", or ")));
}

std::string Commands::Usage(const Command& command) {
  std::string usage(command.name);
  for (const CommandParameter& parameter : command.parameters) usage += Format(" <{0}>", parameter.name);
  return usage;
}

std::vector<std::string> Commands::Words(std::string_view line) {
  std::vector<std::string> words;
  bool isInWord = false, isInQuotes = false;
  for (const char letter : line) {
    if (!isInQuotes && std::isspace(static_cast<unsigned char>(letter))) {
      isInWord = false;
      continue;
    }
    // A quote begins a word too: "" gives an empty word, and ab"c d"e gives the single word abc
    // de.
    if (!std::exchange(isInWord, true)) words.emplace_back();
    if (letter == '"') {
      isInQuotes = !isInQuotes;
    } else {
      words.back() += letter;
    }
  }
  if (isInQuotes) throw std::invalid_argument("A quote is never closed.");
  return words;
}

}  // namespace Engine
