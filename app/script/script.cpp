/*
 * Reads a script line by line and plays each step through a table. Play trims and numbers the line
 * and splits it into words; PlayStep finds the row whose name they begin with, checks how many
 * values follow and calls the method of that row. Whatever fails throws, and Play adds the line to
 * the message. Try and Fumble send steps back the same way, Fumble through a copy of the script
 * that counts its own lines.
 */
#include "app/script/script.h"

#include <algorithm>
#include <ostream>

#include "app/command_line/options.h"
#include "app/script/fumbling/bookkeeper.h"
#include "app/script/fumbling/fumbler.h"
#include "app/script/step_values.h"
#include "engine/base/text.h"
#include "engine/reflect/commands.h"
#include "engine/scene/frame_loop.h"

namespace App {

// The limits fewest and most count the words after the name, and SIZE_MAX sets no upper one. The
// text in values is only shown to the reader and never parsed, so whoever changes the limits must
// change it too.
struct Script::Step {
  std::string_view name;
  std::string_view values;
  size_t fewest, most;
  void (Script::*play)(Words words);
  std::string_view help;
};

// A name stands before a shorter one with which it begins.
std::span<const Script::Step> Script::Steps() {
  // Were "wait" above "wait for", the line "wait for Shop 5" would match it with three values and
  // fail, as it takes one. A condition is one word or three, as in item:Wood >= 10, so with its
  // seconds a step takes up to four.
  static constexpr Step steps[] = {
      {"wait for", "TARGET [SECONDS]", 1, 2, &Script::WaitFor,
       "until it shows; fails after 30 seconds, or those given"},
      {"wait while", "TARGET [SECONDS]", 1, 2, &Script::WaitWhile, "until it is gone"},
      {"wait until", "CONDITION [SECONDS]", 1, 4, &Script::WaitUntil, "until it holds"},
      {"wait", "SECONDS", 1, 1, &Script::Wait, "let the game run"},
      {"expect", "CONDITION", 1, 3, &Script::Expect, "fails unless it holds now"},
      {"tap", "TARGET", 1, 1, &Script::Tap, "fails when a player couldn't: hidden, covered, switched off"},
      {"hold", "TARGET SECONDS", 2, 2, &Script::Hold, "press it for so long"},
      {"drag", "TARGET TO [SECONDS]", 2, 3, &Script::Drag,
       "to a target, or by an offset like +0,-80; rests there for so long"},
      {"wheel", "TARGET NOTCHES", 2, 2, &Script::Wheel,
       "turn the mouse's wheel there; above 0 is away from the player"},
      {"key", "KEYS [SECONDS]", 1, 2, &Script::HoldKeys, "press or hold keys: Escape, W+LeftShift"},
      {"type", "TEXT", 1, SIZE_MAX, &Script::Type, "into the field that was tapped"},
      {"use", "mouse|finger", 1, 1, &Script::Use, "what taps from here on; at first the mouse"},
      {"walk to", "object:NAME [SECONDS]", 1, 2, &Script::WalkTo, "with the stick, to the nearest of that name"},
      {"fight", "[all|nearest|object:NAME] [SECONDS]", 0, 2, &Script::Fight, "those near, the whole level, or one"},
      {"gather", "RESOURCE COUNT [SECONDS]", 2, 3, &Script::Gather, "harvest and pick up so many more"},
      {"leave level", "[SECONDS]", 0, 1, &Script::Leave, "walk to the nearest way out, and stand there"},
      {"follow until", "CONDITION [SECONDS]", 1, 4, &Script::FollowUntil, "do what the marker and dialogues ask"},
      {"follow", "QUEST [SECONDS]", 1, 2, &Script::Follow, "the same, until that quest is completed"},
      {"sit", "SECONDS [auto]", 1, 2, &Script::Sit,
       "follow the marker for so long and skip no time, with \"Auto\" in each level; fails when he is lost"},
      {"dawdle", "SECONDS SEED", 2, 2, &Script::Dawdle,
       "the same as people do it: they read, rest, look round and go other ways; logs an error when that is held "
       "against them"},
      {"fall", "[SECONDS]", 0, 1, &Script::Fall,
       "be felled in a level, and follow the marker home and to a weapon; fails if that pays or takes five minutes"},
      {"run", "[COMMAND ARGUMENTS]", 0, SIZE_MAX, &Script::Run, "a command of the console; alone it lists them"},
      {"try", "STEP", 1, SIZE_MAX, &Script::Try, "play it; when it fails, let go of the stick and go on"},
      {"fumble", "SECONDS SEED", 2, 2, &Script::Fumble,
       "random steps, which it prints; fails at a dead end, or when the books don't balance"},
      {"list", "", 0, 0, &Script::List, "print the controls and texts that can be seen"},
      {"facts", "[BEGINNING]", 0, 1, &Script::ListFacts, "print where the player is, and what he has and has done"},
      {"tell saves", "", 0, 0, &Script::TellSaves,
       "from now on, print what the player owns whenever the game saves it"},
      {"memory", "", 0, 0, &Script::TellMemory, "print the bytes in use, and the most that the process has held"},
      {"proofread", "", 0, 0, &Script::Proofread,
       "log an error for each key, cut text, mute button or misplaced marker"},
      {"say", "TEXT", 1, SIZE_MAX, &Script::Say, "print it: whoever sends the lines knows that those before are over"},
      {"picture", "FILE", 1, 1, &Script::Picture, "write the screen to a PNG file"},
  };
  return steps;
}

std::string Script::Help() {
  std::string help = "A script has one step a line; # begins a comment line. The game stands still between lines.\n";
  // Made from the same table that PlayStep searches, so a new row shows up here by itself.
  for (const Step& step : Steps()) help += HelpLine(step.name, step.values, step.help);
  return help +
         "A TARGET is the name or the text of a control (in \"quotes\" if it has blanks), a point as in a picture, "
         "from the\n"
         "upper left (640,360), or an object of the world (object:Campfire).\n"
         "menu:ShopMenu shows while that menu is on top and takes input.\n"
         "A CONDITION is a TARGET that shows, or a fact, one of = != < <= > >=, and a value (item:Wood >= 10).\n";
}

void Script::Play(std::string_view line) {
  // Blank lines and comments count as well, so that the number is that of the line in the script.
  ++lineNumber_;
  line = Engine::Trim(line);
  if (line.empty() || line.starts_with('#')) return;
  try {
    PlayStep(Engine::Commands::Words(line));
  } catch (const std::exception& error) {
    // Every standard exception leaves as a std::runtime_error. A step that fails inside "fumble"
    // is wrapped twice: the message names the line of the script first, then that of the random
    // step.
    throw std::runtime_error(Engine::Format("Line {0} ({1}): {2}", lineNumber_, line, error.what()));
  }
}

void Script::PlayStep(Words words) {
  for (const Step& step : Steps()) {
    const std::vector<std::string_view> name = Engine::Split(step.name, ' ');
    // The search stops at the first word that differs, or where either side ends. Only when it
    // came to the end of the name do all its words stand at the start of the line: "wait" alone
    // stops before "for" and goes on to the next row.
    if (std::ranges::mismatch(name, words).in1 != name.end()) continue;
    const Words values = words.subspan(name.size());
    if (values.size() < step.fewest || values.size() > step.most) {
      throw std::invalid_argument(Engine::Format("It is written so: {0} {1}", step.name, step.values));
    }
    // The first row that fits decides. A wrong number of values has thrown above and doesn't lead
    // on to later rows.
    return (this->*step.play)(values);
  }
  throw std::invalid_argument("There is no such step: --help names those there are.");
}

void Script::Run(Words words) {
  if (!words.empty()) {
    Engine::Commands::Run(words);
    // The game stands still between lines, so the command gets a frame of its own before the next
    // step looks at the screen.
    return hand_.RunFrame();
  }
  for (const Engine::Command* command : Engine::Commands::All()) {
    output_ << HelpLine(Engine::Commands::Usage(*command), "", command->description) << std::flush;
  }
}

// Only a std::runtime_error is forgiven. A step that is unknown or badly written throws
// std::invalid_argument, which goes on to Play and fails the line, so a typing error doesn't pass
// unseen.
void Script::Try(Words words) {
  try {
    PlayStep(words);
  } catch (const std::runtime_error&) {
    // The step may have failed between press and release, and what it held would spoil the next
    // one.
    hand_.LetGo();
  }
}

void Script::Fumble(Words words) {
  const double end = Engine::Time::UnscaledNow() + SecondsAt(words, 0);
  // A negative seed wraps round to a large number, which is as good as another.
  Fumbler fumbler(static_cast<uint64_t>(WholeNumber(words[1])));
  // The copy numbers the random steps from 1 and leaves the count of the outer script alone. Its
  // output is the same stream.
  Script steps = *this;
  steps.lineNumber_ = 0;
  Bookkeeper bookkeeper;
  // Time is looked at only between steps, so the last one may run past the end.
  while (Engine::Time::UnscaledNow() < end) {
    const Fumbler::Step step = fumbler.Next();
    if (!step.Aim.empty()) output_ << "# " << step.Aim << "\n";
    // Printed and flushed before it is played, so that the step is on record even if it never
    // comes back.
    output_ << step.Line << std::endl;
    steps.Play(step.Line);
    // After each step, so that an error comes right behind the step that caused it.
    bookkeeper.Check();
  }
  TellHoldings();
}

}  // namespace App
