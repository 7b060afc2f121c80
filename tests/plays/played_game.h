#pragma once

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Game {

// The program itself in a process of its own, played by the lines of a script (docs/scripts.md). It stands still
// between two lines. A line of error in its log fails the test; a step that fails, or prints nothing for ten minutes,
// throws with what was printed last.
//
// Its own server is as far away as a friend's, unless the arguments say otherwise: --distance 0 is for who plays alone.
// GAME_DISTANCE=600 moves all the others.
//
// Lines "picture NAME" are passed over, unless GAME_PICTURES names a folder for them. GAME_PICTURE_SIZE is their size.
class PlayedGame {
 public:
  using Lines = std::vector<std::string>;
  using Change = std::function<std::string(std::string_view line)>;  // what is played for a line of a script

  // Each device has a data folder of its own, which lasts until the test ends. A new one may hold one of the saves of
  // tests/plays/saves, and begin some time after that.
  explicit PlayedGame(std::string_view device, std::string arguments = "--seed 1", std::string_view save = "",
                      std::chrono::hours later = {});
  PlayedGame(const PlayedGame&) = delete;
  ~PlayedGame();

  // Both answer what the game printed meanwhile.
  Lines Play(std::string_view steps);
  Lines PlayScript(std::string_view name, const Change& change = nullptr);  // tests/plays/scripts/NAME.txt

  void Start(std::chrono::hours later = {});  // again, after End or Kill
  void End();                                 // as a player does
  void Kill();
  // Kills it in the middle of these steps, that long after it has printed the line at which it is time; at their end
  // if there is none. Answers all that it printed.
  Lines PlayAndKill(std::string_view steps, const std::function<bool(const std::string& line)>& isTime,
                    std::chrono::microseconds delay);

  // From now on, for a play that does the game a harm of which its log rightly tells.
  void AllowErrorsWith(std::string words) { allowedErrors_.push_back(std::move(words)); }

  const std::filesystem::path& Folder() const { return folder_; }

 private:
  std::string DateAfter(std::chrono::hours pause) const;
  void PlayStep(std::string step, Lines& printed);
  bool ReadUntil(std::string_view last, Lines& printed);
  bool ReadLine(Lines& printed);
  int Reap();

  std::filesystem::path folder_;
  std::string arguments_;
  Lines allowedErrors_;
  int process_ = 0;
  int input_ = -1;
  std::FILE* output_ = nullptr;
};

// For a longer run, or one with another seed.
int NumberInEnvironment(const char* name, int otherwise);

}  // namespace Game
