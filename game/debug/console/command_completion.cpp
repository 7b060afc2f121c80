/*
 * Splits a console line into a settled part and the word being typed, and works out what could
 * replace that word. While nothing is settled it offers command names; after that, the suggestions
 * of the parameter the word stands for. The constructor does all of this once, so a changed line
 * needs a new object.
 */
#include "game/debug/console/command_completion.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/reflect/commands.h"

namespace Game {

// A space inside open quotes doesn't end a word: for give "big sw the result is 5, where the quote
// stands.
static size_t StartOfLastWord(std::string_view line) {
  size_t start = 0;
  bool isInQuotes = false;
  for (size_t place = 0; place < line.size(); ++place) {
    if (line[place] == '"') isInQuotes = !isInQuotes;
    if (line[place] == ' ' && !isInQuotes) start = place + 1;
  }
  return start;
}

CommandCompletion::CommandCompletion(std::string_view line) : settled_(line.substr(0, StartOfLastWord(line))) {
  const std::vector<std::string> words = Engine::Commands::Words(settled_);
  const std::string typed = Engine::ToLower(Engine::Replace(std::string(line.substr(settled_.size())), "\"", ""));
  std::vector<std::string> names;
  for (const Engine::Command* command : Engine::Commands::All()) {
    if (words.empty()) {
      names.emplace_back(command->name);
    } else if (help_.empty() && Engine::ToLower(command->name) == Engine::ToLower(words.front())) {
      help_ = Engine::Format("{0}   {1}", Engine::Commands::Usage(*command), command->description);
      // The command's name is itself one of the words, so "OpenMenu " gives 1 - 1 = 0, the first
      // parameter.
      const size_t place = words.size() - 1;
      const auto suggestions = place < command->parameters.size() ? command->parameters[place].suggestions : nullptr;
      if (suggestions) names = suggestions();
    }
  }
  Offer(names, typed);
}

void CommandCompletion::Offer(const std::vector<std::string>& names, const std::string& typed) {
  for (const std::string& name : names) {
    if (Engine::ToLower(name).find(typed) == std::string::npos) continue;
    if (std::ranges::find(candidates_, name) == candidates_.end()) candidates_.push_back(name);
  }
  std::ranges::stable_partition(candidates_, [&](auto& name) { return Engine::ToLower(name).starts_with(typed); });
}

std::string CommandCompletion::LineWith(size_t candidate) const {
  const std::string& word = candidates_.at(candidate);
  // Quotes keep a name with spaces one word when the line is split again.
  return settled_ + (word.find(' ') == std::string::npos ? word : '"' + word + '"');
}

}  // namespace Game
