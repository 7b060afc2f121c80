/*
 * Turns the words of a command line into a struct of arguments by way of a table of options.
 * ReadOptions finds each word by name, passes the option's function the word after it if it takes
 * a value, and throws at the first failure. The Take templates are such functions, bound at
 * compile time to one member of the struct. The help comes from the same table.
 */
#pragma once

#include <algorithm>
#include <cstdio>
#include <span>
#include <stdexcept>
#include <string>

#include "engine/base/text.h"

namespace App {

// One thing that a program can be asked for on its command line.
template <class Arguments>
struct Option {
  std::string_view name;
  std::string_view value;  // as the help calls it; empty when it takes none
  std::string_view help;
  bool (*take)(Arguments& arguments, std::string_view value);  // false when the value is no good
};

template <auto Flag, class Arguments>
bool TakeFlag(Arguments& arguments, std::string_view) {
  return arguments.*Flag = true;
}
template <auto Text, class Arguments>
bool TakeText(Arguments& arguments, std::string_view value) {
  arguments.*Text = value;
  return !value.empty();
}

template <auto Port, class Arguments>
bool TakePort(Arguments& arguments, std::string_view value) {
  // An unreadable value becomes -1, which the cast turns into 65535; 70000 turns into 4464.
  // Neither equals the number read, so both are refused.
  const int port = Engine::Parse<int>(value).value_or(-1);
  arguments.*Port = static_cast<uint16_t>(port);
  return port == arguments.*Port;
}

// Throws std::invalid_argument with one line for the user.
template <class Arguments>
Arguments ReadOptions(std::span<const Option<Arguments>> options, std::span<char*> words) {
  Arguments arguments;
  for (size_t place = 0; place < words.size(); ++place) {
    const std::string_view word = words[place];
    const auto option = std::ranges::find(options, word, &Option<Arguments>::name);
    if (option == options.end()) {
      throw std::invalid_argument(Engine::Format("Unknown argument {0}: --help names those there are.", word));
    }
    // Only an option with a value moves place on, and it takes the next word even if that looks
    // like an option. When no word is left, the function gets an empty text and has to refuse it.
    const bool hasValue = !option->value.empty() && ++place < words.size();
    if (!option->take(arguments, hasValue ? words[place] : "")) {
      throw std::invalid_argument(Engine::Format("{0} needs {1}: {2}.", word, option->value, option->help));
    }
  }
  return arguments;
}

inline std::string HelpLine(std::string_view name, std::string_view value, std::string_view help) {
  constexpr size_t helpColumn = 31;
  std::string line = Engine::Format("  {0} {1}", name, value);
  // "  --size WxH" has 12 characters and is filled up to 31; a line of 30 or more still gets one
  // space before its help.
  line.resize(std::max(line.size() + 1, helpColumn), ' ');
  return line.append(help).append("\n");
}

template <class Arguments>
void PrintHelp(const char* usage, std::span<const Option<Arguments>> options) {
  std::puts(usage);
  for (const auto& option : options) std::fputs(HelpLine(option.name, option.value, option.help).c_str(), stdout);
}

}  // namespace App
