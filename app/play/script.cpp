#include "app/play/script.h"

#include <algorithm>
#include <ostream>

#include "app/command_line/options.h"
#include "app/play/fumbler.h"
#include "app/play/targets.h"
#include "engine/base/text.h"
#include "engine/device/new_file.h"
#include "engine/gpu/display.h"
#include "engine/input/input_feed.h"
#include "engine/reflect/commands.h"
#include "engine/scene/frame_loop.h"

namespace App {

using Engine::InputFeed;

static constexpr double usualPatienceSeconds = 30;
static constexpr double dragSeconds = 0.3;
static constexpr int64_t scriptFinger = -1;

struct Script::Step {
  std::string_view name;
  std::string_view values;
  size_t fewest, most;
  void (Script::*play)(Words words);
  std::string_view help;
};

// A name stands before a shorter one with which it begins.
std::span<const Script::Step> Script::Steps() {
  static constexpr Step steps[] = {
      {"wait for", "TARGET [SECONDS]", 1, 2, &Script::WaitFor,
       "until it shows; fails after 30 seconds, or those given"},
      {"wait while", "TARGET [SECONDS]", 1, 2, &Script::WaitWhile, "until it is gone"},
      {"wait", "SECONDS", 1, 1, &Script::Wait, "let the game run"},
      {"tap", "TARGET", 1, 1, &Script::Tap, "fails when a player couldn't: hidden, covered, switched off"},
      {"hold", "TARGET SECONDS", 2, 2, &Script::Hold, "press it for so long"},
      {"drag", "TARGET TO [SECONDS]", 2, 3, &Script::Drag,
       "to a target, or by an offset like +0,-80; rests there for so long"},
      {"wheel", "TARGET NOTCHES", 2, 2, &Script::Wheel,
       "turn the mouse's wheel there; above 0 is away from the player"},
      {"key", "KEYS [SECONDS]", 1, 2, &Script::HoldKeys, "press or hold keys: Escape, W+LeftShift"},
      {"type", "TEXT", 1, SIZE_MAX, &Script::Type, "into the field that was tapped"},
      {"use", "mouse|finger", 1, 1, &Script::Use, "what taps from here on; at first the mouse"},
      {"run", "[COMMAND ARGUMENTS]", 0, SIZE_MAX, &Script::Run, "a command of the console; alone it lists them"},
      {"fumble", "SECONDS SEED", 2, 2, &Script::Fumble,
       "random steps, which it prints; fails where there is no way on"},
      {"list", "", 0, 0, &Script::List, "print the controls and texts that can be seen"},
      {"say", "TEXT", 1, SIZE_MAX, &Script::Say, "print it: whoever sends the lines knows that those before are over"},
      {"picture", "FILE", 1, 1, &Script::Picture, "write the screen to a PNG file"},
  };
  return steps;
}

std::string Script::Help() {
  std::string help = "A script has one step a line; # begins a comment line. The game stands still between lines.\n";
  for (const Step& step : Steps()) help += HelpLine(step.name, step.values, step.help);
  return help +
         "A TARGET is the name or the text of a control (in \"quotes\" if it has blanks), a point as in a picture, "
         "from the\n"
         "upper left (640,360), or an object of the world (object:Campfire).\n";
}

void Script::Play(std::string_view line) {
  ++lineNumber_;
  line = Engine::Trim(line);
  if (line.empty() || line.starts_with('#')) return;
  try {
    const std::vector<std::string> words = Engine::Commands::Words(line);
    for (const Step& step : Steps()) {
      const std::vector<std::string_view> name = Engine::Split(step.name, ' ');
      if (std::ranges::mismatch(name, words).in1 != name.end()) continue;
      const Words values = Words(words).subspan(name.size());
      if (values.size() < step.fewest || values.size() > step.most) {
        throw std::invalid_argument(Engine::Format("It is written so: {0} {1}", step.name, step.values));
      }
      return (this->*step.play)(values);
    }
    throw std::invalid_argument("There is no such step: --help names those there are.");
  } catch (const std::exception& error) {
    throw std::runtime_error(Engine::Format("Line {0} ({1}): {2}", lineNumber_, line, error.what()));
  }
}

static double SecondsAt(std::span<const std::string> words, size_t place, double otherwise = 0) {
  if (place >= words.size()) return otherwise;
  const double seconds = Engine::Parse<double>(words[place]).value_or(-1);
  if (seconds < 0) throw std::invalid_argument(Engine::Format("{0} is no number of seconds.", words[place]));
  return seconds;
}

void Script::Wait(Words words) {
  Pass(SecondsAt(words, 0));
}
void Script::WaitFor(Words words) {
  WaitUntilShown(words, true);
}
void Script::WaitWhile(Words words) {
  WaitUntilShown(words, false);
}

void Script::WaitUntilShown(Words words, bool isShown) {
  const double patience = SecondsAt(words, 1, usualPatienceSeconds);
  const double end = Engine::Time::UnscaledNow() + patience;
  while (Targets::IsShown(words[0]) != isShown) {
    if (Engine::Time::UnscaledNow() >= end) {
      throw std::runtime_error(
          Engine::Format("After {0} s it {1}.", patience, isShown ? "doesn't show" : "still shows"));
    }
    runFrame_();
  }
}

void Script::Tap(Words words) {
  Press(Targets::PointToPress(words[0]));
  Release();
}

void Script::Hold(Words words) {
  const double seconds = SecondsAt(words, 1);
  Press(Targets::PointToPress(words[0]));
  Pass(seconds);
  Release();
}

void Script::Drag(Words words) {
  const double rest = SecondsAt(words, 2);
  const Engine::Vector2 from = Targets::PointToPress(words[0]);
  const Engine::Vector2 to = Targets::PointToReach(words[1], from);
  Press(from);
  const double start = Engine::Time::UnscaledNow();
  for (double part = 0; part < 1;) {
    part = std::min(1.0, (Engine::Time::UnscaledNow() - start) / dragSeconds);
    MoveTo(glm::mix(from, to, static_cast<float>(part)));
  }
  Pass(rest);
  Release();
}

void Script::Wheel(Words words) {
  const std::optional<float> notches = Engine::Parse<float>(words[1]);
  if (!notches) throw std::invalid_argument(Engine::Format("{0} is no number of notches.", words[1]));
  InputFeed::MoveMouse(Targets::PointToReach(words[0], Engine::Input::MousePosition()));
  InputFeed::TurnWheel({0, *notches});
  LetInputArrive();
}

static Engine::KeyCode KeyCalled(std::string_view name) {
  for (const auto& key : Engine::NamesOf<Engine::KeyCode>().Members()) {
    if (Engine::ToLower(key.name) == Engine::ToLower(name)) return Engine::KeyCode(key.value);
  }
  throw std::invalid_argument(Engine::Format("There is no key {0}.", name));
}

void Script::HoldKeys(Words words) {
  using enum Engine::KeyCode;
  const double seconds = SecondsAt(words, 1);
  std::vector<Engine::KeyCode> keys;
  for (const std::string_view name : Engine::Split(words[0], '+')) keys.push_back(KeyCalled(name));
  const auto has = [&keys](Engine::KeyCode key) { return std::ranges::count(keys, key) > 0; };
  for (const Engine::KeyCode key : keys) {
    InputFeed::SetKey(key, true);
    InputFeed::Type({.Key = key,
                     .WithShift = has(LeftShift) || has(RightShift),
                     .WithControl = has(LeftControl) || has(RightControl)});
  }
  LetInputArrive();
  Pass(seconds);
  for (const Engine::KeyCode key : keys) InputFeed::SetKey(key, false);
  LetInputArrive();
}

void Script::Type(Words words) {
  if (!Engine::Input::IsTyping()) throw std::runtime_error("No field is being edited: tap one first.");
  InputFeed::Type({.Text = Engine::Join(words, " ")});
  LetInputArrive();
}

void Script::Use(Words words) {
  if (words[0] != "mouse" && words[0] != "finger") throw std::invalid_argument("There are the mouse and a finger.");
  usesFinger_ = words[0] == "finger";
  InputFeed::SetPlatform(usesFinger_ ? Engine::PlatformKind::TouchScreen : Engine::PlatformKind::Desktop);
}

void Script::Run(Words words) {
  if (!words.empty()) {
    Engine::Commands::Run(words);
    return runFrame_();
  }
  for (const Engine::Command* command : Engine::Commands::All()) {
    output_ << HelpLine(Engine::Commands::Usage(*command), "", command->description) << std::flush;
  }
}

void Script::Fumble(Words words) {
  const double end = Engine::Time::UnscaledNow() + SecondsAt(words, 0);
  const std::optional<int> seed = Engine::Parse<int>(words[1]);
  if (!seed) throw std::invalid_argument(Engine::Format("{0} is no whole number.", words[1]));
  Fumbler fumbler(static_cast<uint64_t>(*seed));
  Script steps(runFrame_, output_);
  steps.usesFinger_ = usesFinger_;
  while (Engine::Time::UnscaledNow() < end) {
    const std::string line = fumbler.NextLine();
    output_ << line << std::endl;
    steps.Play(line);
  }
}

void Script::List(Words) {
  output_ << Targets::List() << std::flush;
}

void Script::Say(Words words) {
  output_ << Engine::Join(words, " ") << std::endl;
}

void Script::Picture(Words words) {
  Engine::NewFile file(std::filesystem::absolute(words[0]));
  file.Write(Engine::EncodePng(Engine::Display::TakePicture()));
  file.Finish();
}

void Script::Press(Engine::Vector2 point) {
  if (usesFinger_) {
    InputFeed::BeginTouch(scriptFinger, point);
  } else {
    InputFeed::MoveMouse(point);
    InputFeed::SetMouseButton(Engine::MouseButton::Primary, true);
  }
  LetInputArrive();
}

void Script::MoveTo(Engine::Vector2 point) {
  usesFinger_ ? InputFeed::MoveTouch(scriptFinger, point) : InputFeed::MoveMouse(point);
  LetInputArrive();
}

void Script::Release() {
  usesFinger_ ? InputFeed::EndTouch(scriptFinger) : InputFeed::SetMouseButton(Engine::MouseButton::Primary, false);
  LetInputArrive();
}

void Script::LetInputArrive() {
  while (InputFeed::IsWaiting()) runFrame_();
}

void Script::Pass(double seconds) {
  constexpr double rounding = 1e-6;  // sixty frames are a second, however their times add up
  const double end = Engine::Time::UnscaledNow() + seconds - rounding;
  while (Engine::Time::UnscaledNow() < end) runFrame_();
}

}  // namespace App
