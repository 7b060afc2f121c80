/*
 * Drives games by short scripts, reads what they print, and runs several of them side by side.
 * Most waits repeat a check through PlayUntil; the check plays a short step itself, and so keeps
 * its game going while it waits. What a game tells of characters or the level is gathered in
 * sorted sets, so two players' views can be compared whatever the order of the lines.
 */
#include "plays/company.h"

#include <atomic>
#include <chrono>
#include <future>

#include "engine/base/scope_exit.h"
#include "engine/base/text.h"

namespace Game {

Companion::Companion(std::string_view name, const std::string& serverAddress, std::string_view arguments)
    : PlayedGame(name, Engine::Format("--server {0} {1}", serverAddress, arguments)) {}

Companion::Sight Companion::Characters(std::string_view step) {
  return LinesOf(Engine::Format("{0}\nrun ListCharacters", step), "Character ");
}

Companion::Sight Companion::Level(std::string_view step) {
  return LinesOf(Engine::Format("{0}\nrun ListLevel", step), "Level ");
}

// Equal lines fall together in the set, so CountOf counts different lines, not how often one was
// printed.
Companion::Sight Companion::LinesOf(std::string_view steps, std::string_view beginning) {
  Sight sight;
  for (const std::string& line : Play(steps)) {
    if (line.starts_with(beginning)) sight.insert(line);
  }
  return sight;
}

void Companion::AwaitLogin() {
  if (!PlayUntil([&] { return !LinesOf("wait 0.1", "Logged into").empty(); })) {
    throw std::runtime_error(Name() + " doesn't get logged in.");
  }
}

// Gives the first line with these words that is neither covered nor switched off, or an empty
// string. The whole list stays in screen_, from which Await builds its message when it gives up.
std::string Companion::LineOnScreen(std::string_view words) {
  Play("wait 0.2");
  screen_ = Play("list");
  const auto found = std::ranges::find_if(screen_, [&](const std::string& line) {
    return line.find(words) != std::string::npos && !line.ends_with("(covered)") && !line.ends_with("(switched off)");
  });
  return found == screen_.end() ? "" : *found;
}

bool Companion::Shows(std::string_view words) {
  return !LineOnScreen(words).empty();
}

void Companion::Await(std::string_view words) {
  std::string before;
  const auto isAtRest = [&] {
    const std::string line = LineOnScreen(words);
    // Compares this look with the last one and keeps it for the next. As a line ends with its
    // place, a control that still moves differs each time. The first look never suffices, because
    // before is still empty.
    return std::exchange(before, line) == line && !line.empty();
  };
  if (PlayUntil(isAtRest)) return;
  throw std::runtime_error(
      Engine::Format("{0} waits in vain for {1}\n{2}", Name(), words, Engine::Join(screen_, "\n")));
}

void Companion::Tap(const std::string& control) {
  // The space after the name keeps "Home" from matching "HomeButton".
  Await("control " + control + " ");
  Play("tap " + control);
}

void Companion::TapOn(std::string_view words) {
  Await(words);
  const std::string line = LineOnScreen(words);  // it ends with its place
  Play("tap " + line.substr(line.rfind(' ') + 1));
}

void Companion::Write(const std::string& field, const std::string& text) {
  Tap(field);
  Play("type " + text + "\nkey Return");
}

int CountOf(const Companion::Sight& sight, std::string_view words) {
  return static_cast<int>(
      std::ranges::count_if(sight, [&](const std::string& line) { return line.find(words) != std::string::npos; }));
}

// The clock is read only between turns, so a long turn is finished even when it goes beyond the
// four minutes.
bool PlayUntil(const std::function<bool()>& turn) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(4);
  while (std::chrono::steady_clock::now() < end) {
    if (turn()) return true;
  }
  return false;
}

void PlayTogether(const std::vector<Role>& roles) {
  // Declared before the futures, so it outlives them: if get throws below, their destructors still
  // wait for the threads, which use this counter.
  std::atomic<size_t> playing = roles.size();
  std::vector<std::future<void>> players;
  for (const Role& role : roles) {
    players.push_back(std::async(std::launch::async, [&] {
      {
        // The inner block counts a player out as soon as his part ends, by an exception too.
        // Otherwise the others would play on without end.
        const Engine::ScopeExit done([&] { --playing; });
        role.Plays(role.Player);
      }
      while (playing > 0) role.Player.Play("wait 0.1");
    }));
  }
  for (std::future<void>& player : players) player.get();
}

// Waits within a single step of the script, such as "wait until place = level 300", where
// PlayUntil would play many.
void AwaitThat(Companion& player, std::string_view condition) {
  constexpr int patience = 300;  // seconds, for what another process has a hand in
  player.Play(Engine::Format("wait until {0} {1}", condition, patience));
}

// The part runs later on another thread, so it holds its own copy of the name.
Part Gathers(std::string resource) {
  return [=](Companion& player) { player.Play("gather " + resource + " 2 120"); };
}

void GoesHome(Companion& player) {
  player.Play("leave level");
  BringsHisLootHome(player);
}

// Needs the result to be on its way to the screen; each Tap waits for its control, so the order of
// the taps is the order of the menus.
void BringsHisLootHome(Companion& player) {
  player.Tap("TapToSkip");
  player.Tap("ActionButton");
  player.Play("wait 1\npicture loot_" + player.Name() + "\nfollow until menu = MetaHud");
  player.Tap("HomeButton");
  AwaitThat(player, "place = base");
}

}  // namespace Game
