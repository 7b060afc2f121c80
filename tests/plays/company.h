#pragma once

#include <functional>
#include <set>

#include "plays/played_game.h"

namespace Game {

// One of several players on a server. What he waits for is up to other processes, so he plays on until it is there.
class Companion : public PlayedGame {
 public:
  using Sight = std::set<std::string>;

  Companion(std::string_view name, const std::string& serverAddress, std::string_view arguments = "");

  std::string Name() const { return Folder().filename().string(); }

  // What all devices of a room must agree on, after that step.
  Sight Characters(std::string_view step = "wait 0.1");
  Sight Level(std::string_view step = "wait 0.1");

  void AwaitLogin();                   // the next one
  bool Shows(std::string_view words);  // on his screen, and within reach if it is a control
  void Await(std::string_view words);
  void Tap(const std::string& control);  // once it is there, and has come to rest
  void TapOn(std::string_view words);    // what isn't a control: a place's name on the map
  void Write(const std::string& field, const std::string& text);

 private:
  Sight LinesOf(std::string_view steps, std::string_view beginning);
  std::string LineOnScreen(std::string_view words);

  Lines screen_;  // when he looked last
};

int CountOf(const Companion::Sight& sight, std::string_view words);

// False when a time has passed that is far more than a busy machine needs.
bool PlayUntil(const std::function<bool()>& turn);

// Each at his own pace. Who is through with his part lets his game run until all are.
using Part = std::function<void(Companion&)>;
struct Role {
  Companion& Player;
  Part Plays;
};
void PlayTogether(const std::vector<Role>& roles);

void AwaitThat(Companion& player, std::string_view condition);  // as a step takes it
Part Gathers(std::string resource);
void GoesHome(Companion& player);           // out of a level, with his loot
void BringsHisLootHome(Companion& player);  // the second part of that, from his result on

}  // namespace Game
