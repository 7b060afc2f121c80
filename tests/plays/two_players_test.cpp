// Two devices of a room see the same. They take turns: while one plays a step, the other stands still.
#include "plays/company.h"
#include "server/programs/serve_process.h"

namespace Game {
namespace {

using Sight = Companion::Sight;

class PlayedInARoom : public testing::Test {
 protected:
  // Plays until both see the same, and that is as wished.
  testing::AssertionResult ComeToAgree(Sight (Companion::*look)(std::string_view), Companion& host, Companion& guest,
                                       const std::function<bool()>& isAsWished) {
    Sight ofGuest;
    const auto turn = [&] {
      seen_ = (host.*look)("wait 0.1");
      ofGuest = (guest.*look)("wait 0.1");
      return seen_ == ofGuest && isAsWished();
    };
    if (PlayUntil(turn)) return testing::AssertionSuccess();
    return testing::AssertionFailure() << testing::PrintToString(seen_) << "\n" << testing::PrintToString(ofGuest);
  }

  // Past his lessons, into an encounter. The other one plays on meanwhile.
  static void Enter(Companion& player, const std::string& step, Companion& other) {
    player.AwaitLogin();
    player.Play("wait 0.5\nrun SkipFirstQuests\n" + step);
    ASSERT_TRUE(PlayUntil([&] { return other.Level(), CountOf(player.Level(), "Player") > 0; }));
    player.Play("run Invincible true");
  }
  static void Join(std::string_view encounter, Companion& guest, Companion& host) {
    constexpr std::string_view roomLine = "Level of room ";
    const Sight level = host.Level();
    ASSERT_EQ(CountOf(level, roomLine), 1);
    const std::string room = level.lower_bound(std::string(roomLine))->substr(roomLine.size());
    Enter(guest, Engine::Format("run JoinEncounter {0} {1}", encounter, room), host);
  }

  // Of what the level lists by that name: "10039:"
  std::string IdentifierOf(std::string_view name) const {
    constexpr std::string_view beginning = "Level object ";
    const auto line = std::ranges::find_if(seen_, [&](const std::string& each) { return each.ends_with(name); });
    return line->substr(beginning.size(), line->find(':') + 1 - beginning.size());
  }

  const Engine::ServeProcess server_{"--port 0"};
  Sight seen_;
};

TEST_F(PlayedInARoom, SeeTheSameFightWhichGoesOnWithoutTheMaster) {
  Companion host("host", server_.Address(), "--scene SharedGym");
  const auto awaitABlow = [](Companion& player) {
    const Sight before = player.Characters();
    return PlayUntil([&] { return player.Characters() != before; });
  };
  ASSERT_TRUE(PlayUntil([&] { return host.Characters().size() == 3; }));
  ASSERT_TRUE(awaitABlow(host));  // so that the cap makes his health an odd number
  host.Play("run AddWeapon Billhook 1 Common\nrun AddGear Head 1 Common");
  ASSERT_TRUE(PlayUntil([&] { return CountOf(host.Characters(), "wears [HideCap_01]") == 1; }));
  ASSERT_TRUE(awaitABlow(host));

  // The guest comes late, into a fight that has left its marks. Only the master can be invincible: the cheat holds on
  // one device, and it is the master's on which the enemies strike.
  host.Play("run Invincible true");
  Companion guest("guest", server_.Address(), "--scene SharedGym");
  const auto agreeOn = [&](size_t characters) {
    return ComeToAgree(&Companion::Characters, host, guest, [&] { return seen_.size() == characters; });
  };
  ASSERT_TRUE(agreeOn(4));
  EXPECT_EQ(CountOf(seen_, "holds [Billhook_01], wears [HideCap_01]"), 1);

  ASSERT_TRUE(
      PlayUntil([&] { return guest.Play("key Space 0.1"), CountOf(host.Characters("key Space 0.1"), "dead") > 0; }));
  ASSERT_TRUE(PlayUntil([&] { return CountOf(guest.Characters(), "dead Enemy with 0") == 1; }));
  host.Play("wait 4");  // after which he tells the newcomer once more what he carries
  ASSERT_TRUE(agreeOn(3));

  host.End();
  ASSERT_TRUE(PlayUntil([&] { return guest.Characters().size() == 2; }));
  guest.Play("key W+LeftShift 1.3");
  EXPECT_TRUE(awaitABlow(guest));
}

TEST_F(PlayedInARoom, ShareALevelAndWhatOnePicksUpIsGoneForTheOther) {
  Companion host("host", server_.Address(), "--scene Studio"), guest("guest", server_.Address(), "--scene Studio");
  const auto agreeThat = [&](const std::function<bool()>& holds) {
    return ComeToAgree(&Companion::Level, host, guest, holds);
  };

  // The guest comes late: one heap has been gathered before he sees the level.
  Enter(host, "run StartNewEncounter OldMill 1", host);
  host.Play("run GoTo Deadfall");
  ASSERT_TRUE(PlayUntil([&] { return CountOf(host.Level("key E 0.1\nwait 0.1"), "harvest: 0 of") == 0; }));
  host.Play("run GoTo Strongbox");  // out of the guest's way
  Join("OldMill", guest, host);
  ASSERT_TRUE(agreeThat([&] { return CountOf(seen_, "Player") == 2; }));
  EXPECT_GE(CountOf(seen_, ": Module "), 3);
  EXPECT_GE(CountOf(seen_, "Enemy"), 1);

  const int heaps = CountOf(seen_, "LooseStones");
  guest.Play("run GoTo LooseStones");
  ASSERT_TRUE(
      PlayUntil([&] { return guest.Play("key E 0.1\nwait 0.1"), CountOf(host.Level(), "LooseStones") < heaps; }));
  ASSERT_TRUE(agreeThat([] { return true; }));
  if (CountOf(guest.Level(), ": Stone ") > 0) guest.Play("run GoTo Stone");
  ASSERT_TRUE(agreeThat([&] { return CountOf(seen_, ": Stone ") == 0; }));

  // The level goes on without its host.
  host.Play("run GoTo Exit");
  ASSERT_TRUE(PlayUntil([&] { return guest.Level(), host.Level().empty(); }));
  ASSERT_TRUE(PlayUntil([&] { return CountOf(guest.Level(), "Player") == 1; }));
  EXPECT_GE(CountOf(guest.Level(), ": Module "), 3);
  guest.Play("run GoTo Exit");
  EXPECT_TRUE(PlayUntil([&] { return guest.Level().empty(); }));
}

TEST_F(PlayedInARoom, HoldTheGateTogetherThroughTheLongestNight) {
  Companion host("host", server_.Address(), "--scene Studio"), guest("guest", server_.Address(), "--scene Studio");
  Enter(host, "run StartNewEncounter LongNight 5", host);
  Join("LongNight", guest, host);

  host.Await("0/5");
  guest.Await("0/5");
  host.Tap("SkipWaveButton");
  guest.Play("picture longest_night_prepares");
  EXPECT_TRUE(PlayUntil([&] { return host.Shows("1/5") && guest.Shows("1/5"); }));
  EXPECT_TRUE(ComeToAgree(&Companion::Characters, host, guest, [&] { return CountOf(seen_, "Enemy") > 0; }));
  host.Play("picture longest_night_host");
  guest.Play("picture longest_night_guest");
}

TEST_F(PlayedInARoom, MeetTheSameChiefWhomTheSameBellHurts) {
  Companion host("host", server_.Address(), "--scene Studio"), guest("guest", server_.Address(), "--scene Studio");
  Enter(host, "run UnlockRegion Sunkenmere\nrun StartNewEncounter DrownedChapel 1", host);
  Join("DrownedChapel", guest, host);

  // The guest alone has gone to the lake.
  guest.Play("run GoTo Crate\nwait 0.5\nkey A 0.5");
  ASSERT_TRUE(ComeToAgree(&Companion::Level, host, guest, [&] { return CountOf(seen_, "Enemy Sexton") == 1; }));
  const std::string chief = "Character " + IdentifierOf("Enemy Sexton");
  const auto health = [&] {
    const auto line = seen_.lower_bound(chief);
    const size_t start = line->find(" with ");
    return line->substr(start, line->find(',') - start);
  };
  ASSERT_TRUE(ComeToAgree(&Companion::Characters, host, guest, [] { return true; }));
  const std::string unhurt = health();
  EXPECT_TRUE(ComeToAgree(&Companion::Characters, host, guest, [&] { return health() != unhurt; }));
  host.Play("picture chief_host");
  guest.Play("picture chief_guest");
}

}  // namespace
}  // namespace Game
