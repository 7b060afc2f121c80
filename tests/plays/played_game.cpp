/*
 * Runs the game as a child process and talks with it over one socket, which carries the steps in
 * and all output back. After each step it sends a "say" of a marker and reads lines until the
 * marker returns, so a step is over before the next is sent. If the stream ends first, the game
 * has ended, and the step throws. A process number other than 0 means that a game is running:
 * Start sets it, Reap clears it, and every way of ending goes through Reap.
 */
#include "plays/played_game.h"

#include <csignal>
#include <cstdlib>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#include <gtest/gtest.h>

#include "engine/base/date.h"
#include "engine/base/text.h"
#include "engine/device/files.h"

namespace Game {

static constexpr std::string_view stepIsOver = "-- step is over";

static std::string LastOf(const PlayedGame::Lines& lines) {
  constexpr size_t enough = 80;
  return Engine::Join(PlayedGame::Lines(lines.end() - std::min(lines.size(), enough), lines.end()), "\n");
}

PlayedGame::PlayedGame(std::string_view device, std::string arguments, std::string_view save, std::chrono::hours later)
    : folder_(Engine::DataFiles().Folder() / device), arguments_(std::move(arguments)) {
  if (const char* size = std::getenv("GAME_PICTURE_SIZE")) arguments_ += Engine::Format(" --size {0}", size);
  if (arguments_.find("--server") == arguments_.npos && arguments_.find("--distance") == arguments_.npos) {
    arguments_ += Engine::Format(" --distance {0}", NumberInEnvironment("GAME_DISTANCE", 150));
  }
  std::filesystem::create_directories(folder_);
  if (!save.empty()) {
    const std::string unpacking =
        Engine::Format("tar xzf tests/plays/saves/{0}.tar.gz -C '{1}'", save, folder_.string());
    if (std::system(unpacking.c_str()) != 0) throw std::runtime_error("The save can't be unpacked");
  }
  Start(later);
}

PlayedGame::~PlayedGame() {
  if (process_) End();
}

// Through a socket, which can be written to without a signal when the game has ended.
void PlayedGame::Start(std::chrono::hours later) {
  int ends[2];
  if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0) throw std::runtime_error("No socket");
  posix_spawn_file_actions_t streams;
  posix_spawn_file_actions_init(&streams);
  // One end serves all three streams, so log and errors arrive in the order they were written. The
  // copies made by dup2 stay open in the game, while the original ends close on exec and don't
  // leak into other games.
  for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) {
    posix_spawn_file_actions_adddup2(&streams, ends[1], stream);
  }
  std::string shell = "sh", option = "-c";
  // Thanks to exec the game takes the place of the shell, so process_ is its own number and a kill
  // hits it, not a shell around it.
  std::string command =
      Engine::Format("LC_ALL=C GAME_DATA_FOLDER='{0}' exec " GAME_PROGRAM " --headless --script - {1}{2}",
                     folder_.string(), arguments_, later.count() > 0 ? " --date " + DateAfter(later) : "");
  char* const words[] = {shell.data(), option.data(), command.data(), nullptr};
  const int error = posix_spawnp(&process_, "sh", &streams, nullptr, words, environ);
  posix_spawn_file_actions_destroy(&streams);
  // If this copy stayed open, reading would never meet the end of the stream after the game is
  // gone.
  close(ends[1]);
  if (error) throw std::runtime_error("The game can't be started");
  input_ = ends[0];
  output_ = fdopen(input_, "r");
  const timeval patience{.tv_sec = 600, .tv_usec = 0};
  // A read that waits ten minutes fails with EAGAIN, by which ReadLine knows a game that hangs.
  setsockopt(input_, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
}

// The game itself has written down how late it had become.
std::string PlayedGame::DateAfter(std::chrono::hours pause) const {
  return Engine::ToText(Engine::ParseDate(Engine::Files(folder_).Read("next_start.txt")).value() + pause);
}

void PlayedGame::End() {
  // Only the writing side is closed: the game finds its script at an end, and what it still prints
  // can be read. No marker was asked for, so this reads until the stream ends.
  shutdown(input_, SHUT_WR);
  Lines printed;
  ReadUntil(stepIsOver, printed);
  EXPECT_EQ(Reap(), 0) << LastOf(printed);
}

void PlayedGame::Kill() {
  kill(process_, SIGKILL);
  Reap();
}

PlayedGame::Lines PlayedGame::PlayAndKill(std::string_view steps,
                                          const std::function<bool(const std::string& line)>& isTime,
                                          std::chrono::microseconds delay) {
  const std::string lines = Engine::Format("{0}\nsay {1}\n", steps, stepIsOver);
  send(input_, lines.data(), lines.size(), MSG_NOSIGNAL);
  Lines printed;
  while (ReadLine(printed) && printed.back() != stepIsOver && !isTime(printed.back())) continue;
  std::this_thread::sleep_for(delay);
  kill(process_, SIGKILL);
  while (ReadLine(printed)) continue;
  // This is the raw status of waitpid: death by SIGKILL gives 9, while an exit with code 1 gives
  // 256. Anything else means that the game was gone before the kill.
  if (Reap() != SIGKILL) throw std::runtime_error("The game has ended by itself:\n" + LastOf(printed));
  return printed;
}

int PlayedGame::Reap() {
  int status = 0;
  // The 0 keeps the destructor from ending the game twice and makes PlayStep refuse further steps.
  // Closing output_ closes input_ too, as both are the same descriptor.
  waitpid(std::exchange(process_, 0), &status, 0);
  std::fclose(output_);
  return status;
}

PlayedGame::Lines PlayedGame::Play(std::string_view steps) {
  Lines printed;
  for (const std::string_view step : Engine::Split(steps, '\n')) PlayStep(std::string(Engine::Trim(step)), printed);
  return printed;
}

PlayedGame::Lines PlayedGame::PlayScript(std::string_view name, const Change& change) {
  const std::string path = Engine::Format("tests/plays/scripts/{0}.txt", name);
  const std::string script = Engine::Files(".").Read(path);
  Lines printed;
  int number = 0;
  for (const std::string_view line : Engine::Split(script, '\n')) {
    const testing::ScopedTrace place(path.c_str(), ++number, line);
    try {
      // A change may answer several lines for one, as Play splits them again; a failure in any of
      // them is told with the number of the script's line.
      std::ranges::move(Play(change ? change(line) : std::string(line)), std::back_inserter(printed));
    } catch (const std::exception& error) {  // it leaves the scope of the trace
      throw std::runtime_error(Engine::Format("{0}:{1}: {2}", path, number, error.what()));
    }
  }
  return printed;
}

void PlayedGame::PlayStep(std::string step, Lines& printed) {
  if (!process_) throw std::runtime_error("The game isn't running at: " + step);
  if (constexpr std::string_view picture = "picture "; step.starts_with(picture)) {
    const char* folder = std::getenv("GAME_PICTURES");
    if (!folder) return;
    step = Engine::Format("picture \"{0}/{1}.png\"", folder, step.substr(picture.size()));
  }
  const std::string lines = Engine::Format("{0}\nsay {1}\n", step, stepIsOver);
  // If the game is gone, this fails without a SIGPIPE that would end the test. The result can be
  // ignored, since the read below then finds the end.
  send(input_, lines.data(), lines.size(), MSG_NOSIGNAL);
  if (ReadUntil(stepIsOver, printed)) return;
  // This doesn't wait forever for a game that hangs, as ReadLine has killed it already.
  Reap();
  throw std::runtime_error(Engine::Format("The game has ended at: {0}\n{1}", step, LastOf(printed)));
}

bool PlayedGame::ReadUntil(std::string_view last, Lines& printed) {
  while (ReadLine(printed)) {
    if (printed.back() == last) return printed.pop_back(), true;
  }
  return false;
}

bool PlayedGame::ReadLine(Lines& printed) {
  std::string line;
  for (int letter; (letter = std::fgetc(output_)) != '\n'; line += static_cast<char>(letter)) {
    // A last line without a line break is dropped.
    if (letter != EOF) continue;
    if (std::ferror(output_) && errno == EAGAIN) {
      printed.emplace_back("-- and nothing more: it hangs");
      kill(process_, SIGKILL);
    }
    return false;
  }
  const auto isInLine = [&](const std::string& words) { return line.find(words) != std::string::npos; };
  // An unexpected error fails the test but lets the play go on. It is allowed if it contains one
  // of the allowed texts anywhere.
  EXPECT_FALSE(line.starts_with("error: ") && std::ranges::none_of(allowedErrors_, isInLine)) << line;
  printed.push_back(std::move(line));
  return true;
}

int NumberInEnvironment(const char* name, int otherwise) {
  return Engine::Parse<int>(Engine::ToText(std::getenv(name))).value_or(otherwise);
}

}  // namespace Game
