/*
 * Hands lines to a Script one at a time, and while the next isn't there yet keeps the window
 * answering through the driver. The steps get their frames from runFrame, which asks the driver
 * first. So a game that ends in the middle of a step makes it fail, while one that ends between
 * two lines just ends the reading.
 */
#include "app/play/script_file.h"

#include <cstring>
#include <fcntl.h>
#include <iostream>
#include <poll.h>
#include <unistd.h>

#include "app/play/game_driver.h"
#include "app/script/script.h"
#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"

namespace App {
namespace {

// Without a stream's buffer, so that it can tell whether a line is coming.
class LineSource {
 public:
  // The standard input is duplicated, so that the destructor closes the copy and not the process's
  // own.
  explicit LineSource(const std::string& path)
      : path_(path), file_(path == "-" ? dup(STDIN_FILENO) : open(path.c_str(), O_RDONLY | O_CLOEXEC)) {
    if (file_ < 0) Fail();
  }
  LineSource(const LineSource&) = delete;
  ~LineSource() { close(file_); }

  // None after the last, or when the game is ended while it stands still.
  std::optional<std::string> Next(GameDriver& driver) const {
    std::string line;
    for (char letter = 0;; line += letter) {
      while (!IsReadySoon()) {
        driver.StandStill();
        if (!driver.GoesOn()) return std::nullopt;
      }
      // One byte at a time: nothing behind the line's end is taken, so poll still sees the next
      // line.
      const ssize_t count = read(file_, &letter, 1);
      if (count < 0) Fail();
      // A last line without a line break is still played: "a\nb" gives "a", then "b", then none.
      if (count == 0 && line.empty()) return std::nullopt;
      if (count == 0 || letter == '\n') return line;
    }
  }

 private:
  // Waits up to 50 ms, which also sets how often the game stands still for a moment between lines.
  bool IsReadySoon() const {
    constexpr int milliseconds = 50;
    pollfd wish{.fd = file_, .events = POLLIN, .revents = 0};
    return poll(&wish, 1, milliseconds) > 0;
  }
  [[noreturn]] void Fail() const {
    throw std::runtime_error(Engine::Format("The script {0} can't be read: {1}", path_, std::strerror(errno)));
  }

  std::string path_;
  int file_;
};

}  // namespace

void PlayScriptFile(const std::string& path, GameDriver& driver) {
  const LineSource lines(path);
  const auto runFrame = [&driver] {
    if (driver.GoesOn()) return driver.RunFrame();
    Engine::FrameLoop::SetPaused(true);  // the player has left
    throw std::runtime_error("The game has ended.");
  };
  Script script(runFrame, std::cout);
  while (const std::optional<std::string> line = lines.Next(driver)) script.Play(*line);
}

}  // namespace App
