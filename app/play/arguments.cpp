#include "app/play/arguments.h"

#include <algorithm>
#include <stdexcept>

#include "app/play/script.h"
#include "engine/base/text.h"

namespace App {
namespace {

constexpr int64_t usualHeadlessFrames = 300;
constexpr int longestScreenEdge = 8192;

struct Option {
  std::string_view name;
  std::string_view value;  // as the help calls it; empty when it takes none
  std::string_view help;
  bool (*take)(Arguments& arguments, std::string_view value);  // false when the value is no good
};

std::optional<Engine::PixelSize> ParseSize(std::string_view text) {
  const std::vector<std::string_view> edges = Engine::Split(text, 'x');
  const int width = Engine::Parse<int>(edges.front()).value_or(0),
            height = Engine::Parse<int>(edges.back()).value_or(0);
  if (edges.size() != 2 || std::min(width, height) < 1 || std::max(width, height) > longestScreenEdge)
    return std::nullopt;
  return Engine::PixelSize{width, height};
}

template <bool Arguments::* Flag>
bool TakeFlag(Arguments& arguments, std::string_view) {
  return arguments.*Flag = true;
}

const Option options[] = {
    {"--headless", "", "without display and sound, as fast as it can: 300 frames, or the script",
     &TakeFlag<&Arguments::IsHeadless>},
    {"--script", "FILE", "play the steps of that file, then end; with - those of the standard input",
     [](Arguments& arguments, std::string_view file) { return !arguments.Script.emplace(file).empty(); }},
    {"--scene", "NAME", "load that scene beside \"Main\"; may be given more than once",
     [](Arguments& arguments, std::string_view name) { return !arguments.Scenes.emplace_back(name).empty(); }},
    {"--size", "WxH", "of the window or the pictures, as in 1280x720",
     [](Arguments& arguments, std::string_view size) { return (arguments.Size = ParseSize(size)).has_value(); }},
    {"--seed", "N", "make chance repeatable",
     [](Arguments& arguments, std::string_view seed) {
       return (arguments.Seed = Engine::Parse<uint64_t>(seed)).has_value();
     }},
    {"--frames", "N", "end after so many frames",
     [](Arguments& arguments, std::string_view count) {
       return (arguments.Frames = Engine::Parse<int64_t>(count)) >= 0;
     }},
    {"--help", "", "print this", &TakeFlag<&Arguments::WantsHelp>},
};

}  // namespace

Arguments Arguments::Read(std::span<char*> words) {
  Arguments arguments;
  for (size_t place = 0; place < words.size(); ++place) {
    const std::string_view word = words[place];
    const Option* option = std::ranges::find(options, word, &Option::name);
    if (option == std::end(options)) {
      throw std::invalid_argument(Engine::Format("Unknown argument {0}: --help names those there are.", word));
    }
    const bool hasValue = !option->value.empty() && ++place < words.size();
    if (!option->take(arguments, hasValue ? words[place] : "")) {
      throw std::invalid_argument(Engine::Format("{0} needs {1}: {2}.", word, option->value, option->help));
    }
  }
  if (arguments.IsHeadless && !arguments.Frames && !arguments.Script) arguments.Frames = usualHeadlessFrames;
  return arguments;
}

std::string Arguments::Help() {
  std::string help = "./play [ARGUMENTS]   F11 fills the screen; closing the window or Ctrl-C ends the game\n";
  for (const Option& option : options) help += HelpLine(option.name, option.value, option.help);
  return help + "\n" + Script::Help();
}

}  // namespace App
