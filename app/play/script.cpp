/*
 * Plays a script line by line: Play counts and trims a line, PlayStep finds its first words in the
 * table of Steps and calls the member that belongs to them with the words that are left. The steps
 * give input and let frames pass through hand_, which the walker, fighter and follower borrow for
 * longer errands. Failure travels as an exception: std::invalid_argument for a line that is
 * written wrongly, std::runtime_error for a game that isn't as the line wants it. Try depends on
 * that difference, and Play ends it by turning both into a std::runtime_error with the line's
 * number.
 */
#include "app/play/script.h"

#include <algorithm>
#include <ostream>

#include "app/command_line/options.h"
#include "app/play/follower.h"
#include "app/play/fumbling/bookkeeper.h"
#include "app/play/fumbling/fumbler.h"
#include "app/play/proofreader.h"
#include "app/play/targets.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/allocator.h"
#include "engine/device/new_file.h"
#include "engine/device/process_memory.h"
#include "engine/gpu/display.h"
#include "engine/input/input_feed.h"
#include "engine/reflect/commands.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/enemies/enemy_component.h"

namespace App {

using Engine::InputFeed;

// These three hold when a line names no seconds of its own. Proofread also takes the first as its
// number of rounds.
static constexpr double usualPatienceSeconds = 30;
static constexpr double errandPatienceSeconds = 180;
static constexpr double questPatienceSeconds = 600;
static constexpr double dragSeconds = 0.3;

// The name may have several words. The fewest and the most count the words after it, and PlayStep
// checks them before it calls the member.
struct Script::Step {
  std::string_view name;
  std::string_view values;
  size_t fewest, most;
  void (Script::*play)(Words words);
  std::string_view help;
};

// A name stands before a shorter one with which it begins.
std::span<const Script::Step> Script::Steps() {
  // PlayStep takes the first entry that fits, so the order decides. Were "wait" above "wait for",
  // the line "wait for Shop" would reach it with the two values "for" and "Shop", and be refused
  // because it takes one. The array is static because the span that is returned only points to it.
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
      {"sit", "SECONDS", 1, 1, &Script::Sit,
       "follow the marker for so long and skip no time; prints how much of it was waiting"},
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
      {"proofread", "", 0, 0, &Script::Proofread, "log an error for each key, cut text or mute button on the screen"},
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
         "upper left (640,360), or an object of the world (object:Campfire).\n"
         "menu:ShopMenu shows while that menu is on top and takes input.\n"
         "A CONDITION is a TARGET that shows, or a fact, one of = != < <= > >=, and a value (item:Wood >= 10).\n";
}

void Script::Play(std::string_view line) {
  ++lineNumber_;
  line = Engine::Trim(line);
  if (line.empty() || line.starts_with('#')) return;
  try {
    PlayStep(Engine::Commands::Words(line));
  } catch (const std::exception& error) {
    throw std::runtime_error(Engine::Format("Line {0} ({1}): {2}", lineNumber_, line, error.what()));
  }
}

// Throws without the line's number and leaves the kind of the exception as it was, which is why
// Try calls this and not Play.
void Script::PlayStep(Words words) {
  for (const Step& step : Steps()) {
    const std::vector<std::string_view> name = Engine::Split(step.name, ' ');
    // The mismatch is at the name's end only if all its words match. A line that is shorter than
    // the name stops before that and doesn't fit: "wait" alone passes by "wait for" and gets to
    // the plain "wait".
    if (std::ranges::mismatch(name, words).in1 != name.end()) continue;
    const Words values = words.subspan(name.size());
    // After this a member may read as many words as its fewest without asking. Those beyond may be
    // missing, and SecondsAt has a value for that.
    if (values.size() < step.fewest || values.size() > step.most) {
      throw std::invalid_argument(Engine::Format("It is written so: {0} {1}", step.name, step.values));
    }
    return (this->*step.play)(values);
  }
  throw std::invalid_argument("There is no such step: --help names those there are.");
}

// A missing word gives the value for otherwise, but a word that is there must be right: one that
// can't be read becomes -1 and is refused together with the negative ones. Zero is allowed.
static double SecondsAt(std::span<const std::string> words, size_t place, double otherwise = 0) {
  if (place >= words.size()) return otherwise;
  const double seconds = Engine::Parse<double>(words[place]).value_or(-1);
  if (seconds < 0) throw std::invalid_argument(Engine::Format("{0} is no number of seconds.", words[place]));
  return seconds;
}

static int WholeNumber(const std::string& word) {
  const std::optional<int> number = Engine::Parse<int>(word);
  if (!number) throw std::invalid_argument(Engine::Format("{0} is no whole number.", word));
  return *number;
}

void Script::Wait(Words words) {
  hand_.Pass(SecondsAt(words, 0));
}
void Script::WaitFor(Words words) {
  WaitUntilShown(words, true);
}
void Script::WaitWhile(Words words) {
  WaitUntilShown(words, false);
}

// Looks at the target before the patience, so what is already as wanted costs no frame, and what
// changes in the very last frame still counts.
void Script::WaitUntilShown(Words words, bool isShown) {
  for (const Patience patience(SecondsAt(words, 1, usualPatienceSeconds)); Targets::IsShown(words[0]) != isShown;) {
    if (patience.IsOver()) {
      throw std::runtime_error(
          Engine::Format("After {0} s it {1}.", patience.Seconds(), isShown ? "doesn't show" : "still shows"));
    }
    // Without a frame here the game would stand still, and what is waited for could never come.
    hand_.RunFrame();
  }
}

// TakeFrom removes the condition's words from the front, so the seconds are then at place 0. Of
// "item:Wood >= 10 60" only "60" is left. The continue leads to the loop's last part, which runs
// the next frame.
void Script::WaitUntil(Words words) {
  const Condition condition = Condition::TakeFrom(words);
  for (const Patience patience(SecondsAt(words, 0, usualPatienceSeconds)); !condition.Holds(); hand_.RunFrame()) {
    if (!patience.IsOver()) continue;
    throw std::runtime_error(Engine::Format("After {0} s {1}", patience.Seconds(), condition.HowItIs()));
  }
}

// Runs no frame: it judges the moment. Words left over make it an error of writing, which Try lets
// through; a condition that doesn't hold is a failure that Try swallows.
void Script::Expect(Words words) {
  const Condition condition = Condition::TakeFrom(words);
  if (!words.empty()) throw std::invalid_argument("That is no condition.");
  if (!condition.Holds()) throw std::runtime_error(condition.HowItIs());
}

void Script::Tap(Words words) {
  hand_.Hold(Targets::PointToPress(words[0]), 0);
}

void Script::Hold(Words words) {
  hand_.Hold(Targets::PointToPress(words[0]), SecondsAt(words, 1));
}

// The seconds and both points are worked out before the press, so a wrong word or a hidden target
// throws while nothing is held down.
void Script::Drag(Words words) {
  const double rest = SecondsAt(words, 2);
  const Engine::Vector2 from = Targets::PointToPress(words[0]);
  const Engine::Vector2 to = Targets::PointToReach(words[1], from);
  hand_.Press(from);
  const double start = Engine::Time::UnscaledNow();
  for (double part = 0; part < 1;) {
    // The place follows from the time that has passed, not from a number of frames: 0.06 s after
    // the press it is a fifth of the way. Slow frames make the moves longer, not the drag. The
    // limit of 1 puts the last move exactly on the goal and ends the loop.
    part = std::min(1.0, (Engine::Time::UnscaledNow() - start) / dragSeconds);
    hand_.MoveTo(glm::mix(from, to, static_cast<float>(part)));
  }
  // Still pressed: the rest comes before the release, so that whatever reacts to a pointer held
  // over it has its time.
  hand_.Pass(rest);
  hand_.Release();
}

// The number is read first, so a wrong one leaves the mouse where it was. The mouse is moved
// before the wheel turns, because the turn is meant for what lies under it. An offset counts from
// where the mouse is now.
void Script::Wheel(Words words) {
  const std::optional<float> notches = Engine::Parse<float>(words[1]);
  if (!notches) throw std::invalid_argument(Engine::Format("{0} is no number of notches.", words[1]));
  InputFeed::MoveMouse(Targets::PointToReach(words[0], Engine::Input::MousePosition()));
  InputFeed::TurnWheel({0, *notches});
  hand_.LetInputArrive();
}

// Capitals don't matter on either side: "escape" finds Escape. The first name that fits is taken.
static Engine::KeyCode KeyCalled(std::string_view name) {
  for (const auto& key : Engine::NamesOf<Engine::KeyCode>().Members()) {
    if (Engine::ToLower(key.name) == Engine::ToLower(name)) return Engine::KeyCode(key.value);
  }
  throw std::invalid_argument(Engine::Format("There is no key {0}.", name));
}

// All names are looked up before a key goes down, so an unknown one in "W+Foo" throws with W still
// up. Without seconds the keys are held for 0.
void Script::HoldKeys(Words words) {
  std::vector<Engine::KeyCode> keys;
  for (const std::string_view name : Engine::Split(words[0], '+')) keys.push_back(KeyCalled(name));
  hand_.HoldKeys(keys, SecondsAt(words, 1));
}

// The words are joined again with one blank between them. Without a field being edited the step
// fails rather than send its text nowhere.
void Script::Type(Words words) {
  if (!Engine::Input::IsTyping()) throw std::runtime_error("No field is being edited: tap one first.");
  InputFeed::Type({.Text = Engine::Join(words, " ")});
  hand_.LetInputArrive();
}

void Script::Use(Words words) {
  if (words[0] != "mouse" && words[0] != "finger") throw std::invalid_argument("There are the mouse and a finger.");
  hand_.UseFinger(words[0] == "finger");
}

void Script::WalkTo(Words words) {
  Walker(hand_).WalkTo(Targets::ObjectNearPlayer(words[0]), Patience(SecondsAt(words, 1, errandPatienceSeconds)));
}

// Both values may be missing, so the first word tells by its form what it is: in "fight 60" it is
// a number and thus the patience, in "fight all 60" it names whom and the seconds come second.
// With neither, he fights those near for up to 180 seconds.
void Script::Fight(Words words) {
  const bool saysWhom = !words.empty() && !Engine::Parse<double>(words[0]);
  const Patience patience(SecondsAt(words, saysWhom ? 1 : 0, errandPatienceSeconds));
  // Before the fighter, which is given it: locals are destroyed in reverse order, so the walker
  // outlasts him.
  Walker walker(hand_);
  Fighter fighter(hand_, walker);
  if (!saysWhom) return fighter.FightThoseNear(patience);
  if (words[0] == "all") return fighter.FightAll(patience);
  if (words[0] == "nearest") return fighter.FightNearest(patience);
  auto* enemy = Targets::ObjectNearPlayer(words[0]).Get<Game::EnemyComponent>();
  if (!enemy) throw std::runtime_error("That is no enemy.");
  fighter.FightDown(enemy, patience);
}

void Script::Gather(Words words) {
  Follower(hand_).Gather(words[0], WholeNumber(words[1]), Patience(SecondsAt(words, 2, errandPatienceSeconds)));
}

void Script::Leave(Words words) {
  Follower(hand_).LeaveLevel(Patience(SecondsAt(words, 0, errandPatienceSeconds)));
}

void Script::Follow(Words words) {
  Follower(hand_).FollowUntil(Condition::QuestIsCompleted(words[0]),
                              Patience(SecondsAt(words, 1, questPatienceSeconds)));
}

void Script::FollowUntil(Words words) {
  // A statement of its own, because the seconds are at place 0 only once the condition's words are
  // gone. Within one call the order of the arguments isn't fixed.
  const Condition goal = Condition::TakeFrom(words);
  Follower(hand_).FollowUntil(goal, Patience(SecondsAt(words, 0, questPatienceSeconds)));
}

// The share is that of the seconds asked for: 45 idle ones of 300 print 15 %.
void Script::Sit(Words words) {
  const double seconds = SecondsAt(words, 0), idle = Follower(hand_).FollowFor(seconds);
  output_ << Engine::Format("Of {0} s he has waited {1:0} %.", seconds, 100 * idle / seconds) << std::endl;
}

// Two limits are at work. The patience, 600 seconds unless given, ends the attempt itself; the 300
// judge one that has succeeded. After 400 seconds the result is still printed, and then the step
// fails. Printing comes before both checks so that the numbers are known in that case too.
void Script::Fall(Words words) {
  constexpr double longest = 300;
  const auto [before, after, seconds] = Follower(hand_).Fall(Patience(SecondsAt(words, 0, questPatienceSeconds)));
  output_ << Engine::Format("A fall: belongings worth {0:0} gems before, {1:0} after. Armed again in {2:0} s.", before,
                            after, seconds)
          << std::endl;
  if (after >= before) throw std::runtime_error("It has cost him nothing.");
  if (seconds > longest) throw std::runtime_error("It has taken him out of the game.");
}

// A command is followed by one frame, so that the next line meets a game that has moved on since.
// The mere list runs none.
void Script::Run(Words words) {
  if (!words.empty()) {
    Engine::Commands::Run(words);
    return hand_.RunFrame();
  }
  for (const Engine::Command* command : Engine::Commands::All()) {
    output_ << HelpLine(Engine::Commands::Usage(*command), "", command->description) << std::flush;
  }
}

// Only a std::runtime_error is swallowed. A misspelt step or a wrong number of values still ends
// the script, as it would fail on each run.
void Script::Try(Words words) {
  try {
    PlayStep(words);
  } catch (const std::runtime_error&) {
    // The step may have thrown between a press and its release, and what it held would disturb the
    // steps that follow.
    hand_.LetGo();
  }
}

// The "#" makes it a comment line, so that what a fumble prints can be played as a script.
static void TellHoldings(std::ostream& output) {
  output << "# He owns " << Holdings::Count().ToText() << std::endl;
}

// Plays its steps on a copy with a line number of its own, which starts at 0 and counts the
// fumbled steps; this script's number stays that of the fumble line. The time is looked at between
// steps, so the last one may run past the end.
void Script::Fumble(Words words) {
  const double end = Engine::Time::UnscaledNow() + SecondsAt(words, 0);
  Fumbler fumbler(static_cast<uint64_t>(WholeNumber(words[1])));
  Script steps = *this;
  steps.lineNumber_ = 0;
  Bookkeeper bookkeeper;
  while (Engine::Time::UnscaledNow() < end) {
    const Fumbler::Step step = fumbler.Next();
    if (!step.Aim.empty()) output_ << "# " << step.Aim << "\n";
    // Printed and flushed before it is played: when the step or the check after it throws, the
    // last step in the output is the one that led there.
    output_ << step.Line << std::endl;
    steps.Play(step.Line);
    bookkeeper.Check();
  }
  TellHoldings(output_);
}

void Script::List(Words) {
  output_ << Targets::List() << std::flush;
}

// The word is compared with the beginning of the name, so "item:" lists the facts whose names
// begin so. Without a word all are listed.
void Script::ListFacts(Words words) {
  for (const auto& [name, value] : PresentFacts()) {
    if (words.empty() || name.starts_with(words[0])) output_ << name << " = " << value << std::endl;
  }
}

// Hangs on the exact text of a line in the log: if the game worded it otherwise, this would print
// nothing and report no error. A second call puts a new listener in the place of the first.
void Script::TellSaves(Words) {
  saveListener_ = std::make_shared<Engine::Referable>();
  Engine::Log::Written().Subscribe(*saveListener_, [this](Engine::LogLevel, const std::string& line) {
    if (line == "SaveToStorage") TellHoldings(output_);
  });
}

void Script::TellMemory(Words) {
  output_ << Engine::AllocatedBytes() << " bytes are in use; the process has held "
          << Engine::ProcessMemory::Now().PeakWorkingSet << " at most" << std::endl;
}

// Pictures may still be on their way.
void Script::Proofread(Words) {
  // Looks once a second, up to 30 times, and stops early when no flaw is left. What remains after
  // that is logged and not thrown, so the script goes on.
  for (int second = 0; second < usualPatienceSeconds && !FlawsOfScreen().empty(); ++second) hand_.Pass(1);
  for (const std::string& flaw : FlawsOfScreen()) Engine::Log::Write(Engine::LogLevel::Error, flaw);
}

void Script::Say(Words words) {
  // The flush matters: whoever waits at the other end of a pipe for this line gets it at once.
  output_ << Engine::Join(words, " ") << std::endl;
}

// A relative name counts from the working directory of the process. Finish is reached only once
// the picture has been taken, encoded and written; an exception before that skips it.
void Script::Picture(Words words) {
  Engine::NewFile file(std::filesystem::absolute(words[0]));
  file.Write(Engine::EncodePng(Engine::Display::TakePicture()));
  file.Finish();
}

}  // namespace App
