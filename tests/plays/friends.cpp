/*
 * Drives the friends and team screens for several players on one server. Each step is a function
 * over a Companion, and FriendsOnAServer hands such steps to PlayTogether as one role for each
 * player, the first of them leading. The steps build on the screen that the one before has left
 * open: Befriends stays on the friend's page, TeamsUp needs that page, and ClosesTheFriends leaves
 * it.
 */
#include "plays/friends.h"

#include "engine/base/text.h"

namespace Game {

using namespace std::chrono_literals;

void Confirm(Companion& player, std::string_view popupText) {
  player.Await(popupText);
  player.Tap("ActionButton");
}

// He may be spoken to at home.
void ComesInByTheTitle(Companion& player) {
  player.Tap("TapToStart");
  player.Play("follow until menu = MetaHud\nwait 3\nfollow until menu = MetaHud");
  player.Await("control MenuButton ");
}

// The menu stays open behind them.
void OpensTheFriends(Companion& player) {
  player.Await("control MenuButton ");
  if (!player.Shows("control FriendsButton ")) player.Tap("MenuButton");
  player.Tap("FriendsButton");
}

// The name is captured by value, since the part runs after this call has returned.
Part Befriends(std::string name) {
  return [=](Companion& player) {
    OpensTheFriends(player);
    player.Write("SearchField", name);
    player.Tap("FriendsListItem");
    player.Tap("AddFriendButton");
    player.Await("control RemoveFriendButton");
  };
}

void ClosesTheFriends(Companion& player) {
  player.Tap("BackButton");
  player.Play("wait for menu:MetaHud");  // what it has covered can be seen again only then
}

// On his friend's page.
void TeamsUp(Companion& leader) {
  leader.Tap("TeamUpButton");
  Confirm(leader, "has joined the team");
  leader.Await("control RemoveFromTeamButton");
  leader.Play("picture friends_team");
}

void JoinsTheTeam(Companion& invited) {
  invited.Await("Maren has invited you");
  invited.Play("wait 0.5\npicture friends_team_invitation");
  invited.Tap("ActionButton");
}

// Waits for exactly this number, so one player too many fails as well.
void SeesPlayers(Companion& player, int count) {
  EXPECT_TRUE(PlayUntil([&] { return CountOf(player.Level(), "Player") == count; })) << player.Name();
}

// The count may not exceed the four names, or first() reaches past them. Players connect to the
// address of their line, not to the server's.
FriendsOnAServer::FriendsOnAServer(size_t count) {
  constexpr const char* names[] = {"Maren", "Ivo", "Tamsin", "Osk"};
  std::vector<FirstHours::Player> players;
  for (const char* name : std::span(names).first(count)) {
    players.push_back({name, lines_.emplace_back(address_, 50ms).Address()});
  }
  past_.emplace(players);
  for (const auto& [name, line] : players) players_.emplace_back(Engine::ToLower(name), line);
}

void FriendsOnAServer::Together(const Part& ofLeader, const Part& ofOthers) {
  std::vector<Role> roles;
  // The list is still empty for the first player alone, so he gets the leader's part.
  for (Companion& player : players_) roles.push_back({player, roles.empty() ? ofLeader : ofOthers});
  PlayTogether(roles);
}

void FriendsOnAServer::TeamUp() {
  Together(&ComesInByTheTitle);
  Together(
      [this](Companion& leader) {
        for (size_t guest = 1; guest < players_.size(); ++guest) {
          Befriends(players_[guest].Name())(leader);
          TeamsUp(leader);
          ClosesTheFriends(leader);
        }
      },
      &JoinsTheTeam);
}

// Another process may hold the port for a moment.
void FriendsOnAServer::StartServerAgain() {
  // The lines were made for address_, so the new server must get the very same port.
  const std::string port = address_.substr(address_.rfind(':') + 1);
  ASSERT_TRUE(PlayUntil([&] { return server_.emplace("--port " + port).Address() == address_; }));
}

}  // namespace Game
