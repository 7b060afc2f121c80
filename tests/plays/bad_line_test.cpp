/*
 * Brings two players into one level over a delayed line, cuts the line for a while, and checks
 * that both agree on the characters again and get home with what they gathered. Server, line and
 * games are members in that order because each needs the address of the one before. Each Together
 * returns only when both parts are done, which makes it a barrier between the stages.
 */
#include "plays/bad_line.h"

#include "engine/base/text.h"
#include "plays/company.h"
#include "server/programs/serve_process.h"

namespace Game {
namespace {

using namespace std::chrono_literals;

constexpr std::string_view broken = "The line is broken.";

class PlayedOnABadLine : public testing::Test {
 protected:
  void Together(const Part& ofHost, const Part& ofGuest) { PlayTogether({{host_, ofHost}, {guest_, ofGuest}}); }
  void Together(const Part& ofBoth) { Together(ofBoth, ofBoth); }

  void MeetAtTheMill() {
    Together([](Companion& player) {
      player.AwaitLogin();
      player.Play("wait 3\nrun SkipFirstQuests");  // once they have begun
    });
    Together(
        [](Companion& host) {
          host.Play("run StartNewEncounter OldMill 1");
          AwaitThat(host, "place = level");
        },
        [](Companion&) {});
    // The set is sorted, so lower_bound finds the first line that isn't before the prefix; "Level
    // of room 12" leaves "12". The host must be in the level by then, and the guest can join only
    // with this name.
    const std::string roomLine = "Level of room ", room = host_.Level().lower_bound(roomLine)->substr(roomLine.size());
    Together([](Companion&) {},
             [&](Companion& guest) {
               guest.Play("run JoinEncounter OldMill " + room);
               AwaitThat(guest, "place = level");
             });
    Together([](Companion& player) { player.Play("run AddWeapon Billhook 3 Rare\nwait 1"); });
  }

  const Engine::ServeProcess server_{"--port 0"};
  BadLine line_{server_.Address()};
  Companion host_{"host", line_.Address(), "--scene Studio"}, guest_{"guest", line_.Address(), "--scene Studio"};
};

void IsToldOfTheCut(Companion& player) {
  player.Await(broken);
  player.Play("picture bad_line_" + player.Name());
}

void SeesItMended(Companion& player) {
  EXPECT_TRUE(PlayUntil([&] { return !player.Shows(broken); }));
}

TEST_F(PlayedOnABadLine, FriendsFinishALevelAndBringTheirLootHome) {
  MeetAtTheMill();
  Together(Gathers("Wood"), Gathers("Stone"));
  line_.Cut(35s);  // after 40 the players would lose it
  Together(&IsToldOfTheCut);
  // Moves the end of the cut to now, so that the pieces whose time has passed meanwhile go out in
  // the next round.
  line_.Cut(0s);
  Together(&SeesItMended);
  Together([](Companion& player) { player.Play("fight all 300\nexpect enemies = 0"); });
  // Both lists are taken anew at each try, since a change on one side reaches the other only after
  // the delay of the line.
  EXPECT_TRUE(PlayUntil([&] { return host_.Characters() == guest_.Characters(); })) << "of health and equipment";
  Together(&GoesHome);
  host_.Play("expect item:Wood >= 2");
  guest_.Play("expect item:Stone >= 2");
}

}  // namespace
}  // namespace Game
