#pragma once

#include <deque>
#include <optional>

#include "plays/bad_line.h"
#include "plays/company.h"
#include "plays/first_hours.h"
#include "server/programs/serve_process.h"

namespace Game {

// What friends do through the screens to find each other. The first of them, Maren, leads.
void Confirm(Companion& player, std::string_view popupText);
void ComesInByTheTitle(Companion& player);
void OpensTheFriends(Companion& player);
Part Befriends(std::string name);  // and stays on his page
void TeamsUp(Companion& leader);   // with whose page is open
void ClosesTheFriends(Companion& player);
void JoinsTheTeam(Companion& invited);
void SeesPlayers(Companion& player, int count);

// Two to four players past their first hour, on one ./serve. Each has a line of his own to it: 100 ms there and back,
// or a bit more.
class FriendsOnAServer : public testing::Test {
 protected:
  explicit FriendsOnAServer(size_t count);

  void Together(const Part& ofLeader, const Part& ofOthers);
  void Together(const Part& ofAll) { Together(ofAll, ofAll); }
  void TeamUp();  // from the title on
  void StartServerAgain();

  std::optional<Engine::ServeProcess> server_{"--port 0"};
  const std::string address_ = server_->Address();
  std::deque<BadLine> lines_;
  std::optional<FirstHours> past_;
  std::deque<Companion> players_;
};

}  // namespace Game
