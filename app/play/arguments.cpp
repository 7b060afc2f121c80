/*
 * Defines what ./play understands on its command line and which requests go together. Each row of
 * the table carries a name, a help text and a function that stores the value in Arguments and
 * tells whether it was any good. Read lets ReadOptions fill the struct, then checks the
 * combinations and adds the default length of a headless run. Help prints the same rows, followed
 * by the help for scripts.
 */
#include "app/play/arguments.h"

#include <algorithm>
#include <stdexcept>

#include "app/command_line/options.h"
#include "app/script/script.h"
#include "engine/base/text.h"

namespace App {
namespace {

// At the 1/60 s of a headless frame, this is five seconds of the game.
constexpr int64_t usualHeadlessFrames = 300;
constexpr int longestScreenEdge = 8192;

// Takes exactly two edges from 1 to 8192. An edge that is no number counts as 0 and fails the
// lower limit. "1280" alone would give the same number for both edges, so the count of parts is
// checked as well.
std::optional<Engine::PixelSize> ParseSize(std::string_view text) {
  const std::vector<std::string_view> edges = Engine::Split(text, 'x');
  const int width = Engine::Parse<int>(edges.front()).value_or(0),
            height = Engine::Parse<int>(edges.back()).value_or(0);
  if (edges.size() != 2 || std::min(width, height) < 1 || std::max(width, height) > longestScreenEdge) {
    return std::nullopt;
  }
  return Engine::PixelSize{width, height};
}

// The help lists the rows in this order. An option given twice keeps its last value, except
// --scene, which collects them. The lambdas capture nothing, as the table holds plain function
// pointers.
const Option<Arguments> options[] = {
    {"--headless", "", "without display and sound, as fast as it can: 300 frames, or the script",
     &TakeFlag<&Arguments::IsHeadless>},
    {"--script", "FILE", "play the steps of that file, then end; with - those of the standard input",
     [](Arguments& arguments, std::string_view file) { return !arguments.Script.emplace(file).empty(); }},
    {"--scene", "NAME", "load that scene beside \"Main\", in place of the title; may be given again",
     [](Arguments& arguments, std::string_view name) { return !arguments.Scenes.emplace_back(name).empty(); }},
    {"--size", "WxH", "of the window or the pictures, as in 1280x720",
     [](Arguments& arguments, std::string_view size) { return (arguments.Size = ParseSize(size)).has_value(); }},
    {"--seed", "N", "make chance repeatable; headless, the whole run",
     [](Arguments& arguments, std::string_view seed) {
       return (arguments.Seed = Engine::Parse<uint64_t>(seed)).has_value();
     }},
    {"--date", "DATE", "when a headless game begins, as in 2026-01-07T09:00",
     [](Arguments& arguments, std::string_view date) {
       return (arguments.Date = Engine::ParseDate(date)).has_value();
     }},
    {"--frames", "N", "end after so many frames",
     [](Arguments& arguments, std::string_view count) {
       // An empty optional compares as less than 0, so unreadable text is refused together with
       // negative numbers; 0 is accepted.
       return (arguments.Frames = Engine::Parse<int64_t>(count)) >= 0;
     }},
    {"--server", "ADDRESS", "join a ./serve, as host:port; without it the game runs its own",
     &TakeText<&Arguments::ServerAddress>},
    {"--trust", "FILE", "the server's certificate, when no known authority has signed it",
     &TakeText<&Arguments::TrustedCertificate>},
    {"--cheats", "", "switch the testers' functions on, in the game's own server", &TakeFlag<&Arguments::AllowsCheats>},
    {"--distance", "MS", "let the game's own server take so many milliseconds longer to answer, as one far away",
     [](Arguments& arguments, std::string_view distance) {
       // Unreadable text becomes -1 and is refused like any negative number.
       return (arguments.Distance = Engine::Parse<int>(distance).value_or(-1)) >= 0;
     }},
    {"--help", "", "print this", &TakeFlag<&Arguments::WantsHelp>},
};

}  // namespace

Arguments Arguments::Read(std::span<char*> words) {
  // The combinations are checked after all words are read, so the order of the options makes no
  // difference. They are checked even when --help is among them.
  Arguments arguments = ReadOptions<Arguments>(options, words);
  if (arguments.AllowsCheats && !arguments.ServerAddress.empty()) {
    throw std::invalid_argument("--cheats is for the game's own server: another one decides for itself.");
  }
  // An explicit --distance 0 equals the default and so passes beside --server.
  if (arguments.Distance && !arguments.ServerAddress.empty()) {
    throw std::invalid_argument("--distance is for the game's own server: another one is as far away as it is.");
  }
  if (arguments.Date && !arguments.HasOwnTime()) {
    throw std::invalid_argument("--date is for a headless game with its own server: others go by the real time.");
  }
  // A script ends the run by itself and --frames sets its own end; only a headless run with
  // neither needs this one.
  if (arguments.IsHeadless && !arguments.Frames && !arguments.Script) arguments.Frames = usualHeadlessFrames;
  return arguments;
}

std::string Arguments::Help() {
  std::string help = "./play [ARGUMENTS]   F11 fills the screen; closing the window or Ctrl-C ends the game\n";
  for (const auto& option : options) help += HelpLine(option.name, option.value, option.help);
  return help + "\n" + Script::Help();
}

}  // namespace App
