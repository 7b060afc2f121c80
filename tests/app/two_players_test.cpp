/*
 * Runs a server and two copies of the real game as processes of their own, and compares what both
 * players see. OtherProcess sends script lines to a game and reads back its list of characters or
 * level objects. A game moves on only when it is given a line, so loops that wait for one player
 * must often play the other as well. PlayUntil bounds such waiting. TwoFriends adds helpers that
 * go through the screens, with each player in a thread of his own.
 */
#include <atomic>
#include <chrono>
#include <fstream>
#include <future>
#include <set>
#include <sys/stat.h>

#include "engine/base/scope_exit.h"
#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "server/programs/serve_process.h"

namespace Game {
namespace {

// The program itself, played line by line. Between two lines it stands still.
class OtherProcess {
 public:
  using Lines = std::set<std::string>;

  // Where he begins, and the command whose lines tell what he sees.
  struct Setting {
    std::string Scene, Command, EachLine, LastLine;
  };

  OtherProcess(const std::string& name, const Engine::ServeProcess& server, Setting setting) : setting_(setting) {
    const std::filesystem::path folder = Engine::DataFiles().Folder() / name;
    std::filesystem::create_directories(folder);
    const std::string pipe = (folder / "output").string();
    EXPECT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    // The script goes in through popen, which opens one direction only, so the output comes back
    // through the named pipe. The shell turns its output there before it becomes the game.
    const std::string command = "exec > '" + pipe + "' 2>&1; GAME_DATA_FOLDER='" + folder.string() +
                                "' exec " GAME_PROGRAM " --headless --script - --scene " + setting.Scene +
                                " --server " + server.Address();
    script_ = popen(command.c_str(), "w");
    // Opening a named pipe waits for the other end. The shell must therefore have been started
    // before this line, or both would wait for ever.
    output_.open(pipe);
  }
  ~OtherProcess() { Leave(); }

  void Leave() {
    // Closing the input ends the script, and pclose waits for the game to end. The exchange lets
    // the destructor follow an explicit Leave without closing twice.
    if (script_) pclose(std::exchange(script_, nullptr));
  }

  // Answers what he sees after that step.
  const Lines& Play(const std::string& step = "wait 0.1") {
    // The step is followed by the listing command, whose last line marks the end of the answer.
    // Without the flush the lines could stay in the buffer while the loop below waits for their
    // answer.
    std::fprintf(script_, "%s\nrun %s\n", step.c_str(), setting_.Command.c_str());
    std::fflush(script_);
    Seen.clear();
    Printed.clear();
    for (std::string line; std::getline(output_, line);) {
      if (line == setting_.LastLine) return Seen;
      // A set ignores order and repetition, so the views of two players can be compared directly.
      // Equal lines count once.
      if (line.starts_with(setting_.EachLine)) Seen.insert(line);
      Printed.insert(line);
      if (line.starts_with("Logged into")) IsLoggedIn = true;
      EXPECT_FALSE(line.starts_with("error: ")) << line;
    }
    // The output has ended before the last line came, so the game is gone. The exception keeps a
    // caller from going on with half an answer.
    throw std::runtime_error("The game has ended at: " + step);
  }
  auto Count(std::string_view words) const {
    return std::ranges::count_if(Seen, [&](const std::string& line) { return line.find(words) != std::string::npos; });
  }

  // Whether that is on his screen, and within reach if it is a control.
  bool Shows(std::string_view words) {
    // This replaces Seen too, as any step does.
    Play("list");
    return std::ranges::any_of(Printed, [&](const std::string& line) {
      return line.find(words) != std::string::npos && !line.ends_with("(covered)") && !line.ends_with("(switched off)");
    });
  }

  Lines Seen, Printed;  // at the last step
  bool IsLoggedIn = false;

 private:
  Setting setting_;
  std::FILE* script_ = nullptr;
  std::ifstream output_;
};

const OtherProcess::Setting inTheGym{"SharedGym", "ListCharacters", "Character ", "No more characters"};
const OtherProcess::Setting inALevel{"Studio", "ListLevel", "Level ", "No more of the level"};

// A minute is far more than a busy machine needs.
bool PlayUntil(const std::function<bool()>& turn) {
  // The steady clock isn't moved when the time of day is set. The time is looked at between turns,
  // so a turn that has begun is finished.
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
  while (std::chrono::steady_clock::now() < end) {
    if (turn()) return true;
  }
  return false;
}

TEST(TwoPlayers, SeeTheSameFightWhichGoesOnWithoutTheMaster) {
  const Engine::ServeProcess server("--port 0");
  OtherProcess host("host", server, inTheGym);
  // The numbers tell the story: 3 are the host and two others, 4 with the guest, 3 again when the
  // killed enemy has vanished, and 2 when the host has left.
  ASSERT_TRUE(PlayUntil([&] { return host.Play().size() == 3; }));
  host.Play("run AddWeapon Billhook 1 Common");
  host.Play("run AddGear Head 1 Common");
  ASSERT_TRUE(PlayUntil([&] { return host.Play(), host.Count("wears [HideCap_01]") == 1; }));
  // A copy, since the next Play fills Seen anew.
  const OtherProcess::Lines beforeTheBlow = host.Seen;
  ASSERT_TRUE(PlayUntil([&] { return host.Play() != beforeTheBlow; }));

  // The guest comes late, into a fight that has left its marks.
  host.Play("run Invincible true");
  OtherProcess guest("guest", server, inTheGym);
  ASSERT_TRUE(PlayUntil([&] { return host.Play(), guest.Play().size() == 4; }));
  guest.Play("run Invincible true");
  const auto agree = [&] { return host.Play() == guest.Play(); };
  ASSERT_TRUE(PlayUntil(agree)) << testing::PrintToString(host.Seen) << testing::PrintToString(guest.Seen);
  EXPECT_EQ(guest.Count("holds [Billhook_01], wears [HideCap_01]"), 1);

  ASSERT_TRUE(
      PlayUntil([&] { return host.Play("key Space 0.1"), guest.Play("key Space 0.1"), host.Count("dead") > 0; }));
  ASSERT_TRUE(PlayUntil([&] { return guest.Play(), guest.Count("dead Enemy with 0") == 1; }));
  ASSERT_TRUE(PlayUntil([&] { return agree() && guest.Seen.size() == 3; }))
      << testing::PrintToString(host.Seen) << testing::PrintToString(guest.Seen);

  host.Leave();
  ASSERT_TRUE(PlayUntil([&] { return guest.Play().size() == 2; }));
  guest.Play("run Invincible false");
  // He walks on without protection. A copy again, so that a later change of his surroundings, such
  // as a wound, can be told from it.
  const OtherProcess::Lines unhurt = guest.Play("key W+LeftShift 1.3");
  EXPECT_TRUE(PlayUntil([&] { return guest.Play() != unhurt; }));
}

TEST(TwoPlayers, ShareALevelAndWhatOnePicksUpIsGoneForTheOther) {
  const Engine::ServeProcess server("--port 0");
  OtherProcess host("host", server, inALevel), guest("guest", server, inALevel);
  const auto enter = [&](OtherProcess& player, const std::string& step) {
    ASSERT_TRUE(PlayUntil([&] { return player.Play(), player.IsLoggedIn; }));
    player.Play("wait 0.5");
    player.Play("run SkipFirstQuests");
    player.Play(step);
    // Both get turns here, because a host that stands still could not let the other one in.
    ASSERT_TRUE(PlayUntil([&] { return host.Play(), guest.Play(), player.Count("Player") > 0; }));
    player.Play("run Invincible true");
  };
  const auto agree = [&] { return host.Play() == guest.Play(); };

  // The guest comes late: one heap has been gathered before he sees the level.
  enter(host, "run StartNewEncounter OldMill 1");
  ASSERT_EQ(host.Count("Level of room"), 1);
  host.Play("run GoTo Deadfall");
  ASSERT_TRUE(PlayUntil([&] { return host.Play("key E 0.1\nwait 0.1"), host.Count("harvest: 0 of") == 0; }));
  host.Play("run GoTo Strongbox");  // beside a friend, the key would hand him a health pack
  const std::string roomLine = "Level of room ";
  // In the sorted set, a line that begins with these words comes directly at or after them, so
  // lower_bound finds it. What follows the words is the room to join.
  enter(guest, "run JoinEncounter OldMill " + host.Seen.lower_bound(roomLine)->substr(roomLine.size()));
  ASSERT_TRUE(PlayUntil(agree)) << testing::PrintToString(host.Seen) << testing::PrintToString(guest.Seen);
  EXPECT_GE(guest.Count(": Module "), 3);
  EXPECT_GE(guest.Count("Enemy"), 1);

  // Counted before the guest gathers; the host must then see fewer, though he has done nothing
  // himself.
  const auto heaps = host.Count("LooseStones");
  guest.Play("run GoTo LooseStones");
  ASSERT_TRUE(PlayUntil([&] {
    return guest.Play("key E 0.1\nwait 0.1"), host.Play(), host.Count("LooseStones") < heaps;
  })) << testing::PrintToString(host.Seen)
      << testing::PrintToString(guest.Seen);
  ASSERT_TRUE(PlayUntil(agree));
  // The gathered stone may lie on the ground or already be in the guest's pack. Only in the first
  // case does he have to walk to it.
  if (guest.Count(": Stone ") > 0) guest.Play("run GoTo Stone");
  ASSERT_TRUE(PlayUntil([&] { return agree() && host.Count(": Stone ") == 0; }));

  // The level goes on without its host.
  host.Play("run GoTo Exit");
  // Out of the level the host's list is empty. The guest is played in the same turn, so that the
  // level goes on meanwhile.
  ASSERT_TRUE(PlayUntil([&] { return guest.Play(), host.Play().empty(); }));
  ASSERT_TRUE(PlayUntil([&] { return guest.Play(), guest.Count("Player") == 1; }));
  EXPECT_GE(guest.Count(": Module "), 3);
  guest.Play("run GoTo Exit");
  EXPECT_TRUE(PlayUntil([&] { return guest.Play().empty(); }));
}

// New players have no water for the road.
std::string ContentWithCheats() {
  // Works on a copy, so the shipped content stays as it is. The configuration is written after the
  // copying, which would otherwise meet the changed file.
  const std::filesystem::path copy = Engine::DataFiles().Folder() / "content";
  std::filesystem::create_directories(copy);
  for (const char* folder : {"server", "tables", "texts"})
    std::filesystem::copy(Engine::Assets::Folder() / folder, copy / folder, std::filesystem::copy_options::recursive);
  std::ofstream(copy / "server/configuration.json")
      << Engine::Replace(*Engine::Assets::Text("server/configuration"), R"("cheats": "false")", R"("cheats": "true")");
  return copy.string();
}

// Two new players, who do all through the screens, each at his own pace.
class TwoFriends : public testing::Test {
 protected:
  using Part = std::function<void(OtherProcess&)>;

  // Who is through with his part lets his game run until the other is too.
  void Together(const Part& ofMaren, const Part& ofIvo) {
    // Both threads count this down, hence atomic.
    std::atomic<int> playing = 2;
    const auto play = [&playing](const Part& part, OtherProcess& player) {
      {
        // Counts down also when a part throws; otherwise the other player would go on playing for
        // ever.
        const Engine::ScopeExit done([&] { --playing; });
        part(player);
      }
      while (playing > 0) player.Play();
    };
    // Each thread touches its own player only. If the first part throws, the future's destructor
    // still waits for the second, which uses variables of this function.
    auto other = std::async(std::launch::async, [&] { play(ofIvo, ivo); });
    play(ofMaren, maren);
    // Throws here what the other thread has thrown, so that the test fails with it.
    other.get();
  }
  void Together(const Part& ofBoth) { Together(ofBoth, ofBoth); }

  static void Await(OtherProcess& player, const std::string& what, const std::function<bool()>& isThere) {
    if (PlayUntil([&] { return player.Play(), isThere(); })) return;
    // An exception ends the whole part, even from a helper deep within it. A failed ASSERT would
    // leave just the helper.
    throw std::runtime_error("In vain: " + what + testing::PrintToString(player.Printed));
  }
  static void Await(OtherProcess& player, const std::string& words) {
    Await(player, words, [&] { return player.Shows(words); });
  }
  static void Tap(OtherProcess& player, const std::string& control) {
    // The space after the name keeps a longer name with the same beginning from matching.
    Await(player, "control " + control + " ");
    player.Play("wait 0.2");  // it may still be sliding in
    // Looked for once more, as after the wait it may have been covered or switched off.
    Await(player, "control " + control + " ");
    player.Play("tap " + control);
  }
  static void Write(OtherProcess& player, const std::string& field, const std::string& text) {
    Tap(player, field);
    player.Play("type " + text + "\nkey Return");
  }
  static void Confirm(OtherProcess& player, const std::string& popupText) {
    // The button has the same name in other popups, so the text must show first that this is the
    // right one.
    Await(player, popupText);
    Tap(player, "ActionButton");
  }

  static Part BeginsAs(std::string name) {
    // Captures by value, because the part is run after this function has returned.
    return [=](OtherProcess& player) {
      Await(player, "the login", [&] { return player.IsLoggedIn; });
      player.Play("wait 0.5\nrun SkipFirstQuests\nrun LoadScene EnterCharacterName false");
      Write(player, "NameField", name);
      // Once the name is accepted, the heading of that scene is gone.
      Await(player, "the name's acceptance", [&] { return !player.Shows("text Heading"); });
      player.Play("wait 0.5\nrun SkipFTUEOnboarding\nrun IgnoreCost");
      Tap(player, "MenuButton");
      Tap(player, "FriendsButton");
    };
  }
  static Part Befriends(std::string name) {
    return [=](OtherProcess& player) {
      Write(player, "SearchField", name);
      Tap(player, "FriendsListItem");
      Tap(player, "AddFriendButton");
      // This control shows instead of a message that the other is now a friend.
      Await(player, "control RemoveFriendButton");
    };
  }
  static Part Chats(std::string says, std::string reads) {
    return [=](OtherProcess& player) {
      Tap(player, "PrivateChatButton");
      Write(player, "ChatField", says);
      Await(player, reads);
      Tap(player, "CloseChatButton");
    };
  }
  static void MeetsTheOther(OtherProcess& player) {
    Await(player, "the level", [&] { return player.Count("Player") > 0; });
    // Before the waiting, in which enemies could otherwise kill him.
    player.Play("run Invincible true");
    Await(player, "the other", [&] { return player.Count("Player") == 2; });
  }
  static void GoesHome(OtherProcess& player) {
    player.Play("run GoTo Exit");
    Tap(player, "TapToSkip");
    Tap(player, "ActionButton");
    Tap(player, "HomeButton");
    Await(player, "control BuildButton");
  }

  // Declared before the players, so it is there when they connect and still runs while they leave.
  const Engine::ServeProcess server{"--port 0 --content '" + ContentWithCheats() + "'"};
  OtherProcess maren{"maren", server, inALevel}, ivo{"ivo", server, inALevel};
};

TEST_F(TwoFriends, FindEachOtherTeamUpChatShareALevelAndComeHome) {
  // Each Together ends when both are through. So both names exist before either player searches
  // for the other.
  Together(BeginsAs("Maren"), BeginsAs("Ivo"));
  // Written in other letters than the names were, since the search must not depend on capitals.
  Together(Befriends("ivo"), Befriends("MAREN"));
  Together(
      [](OtherProcess& leader) {
        Tap(leader, "TeamUpButton");
        Confirm(leader, "Ivo has joined the team");
        Await(leader, "control RemoveFromTeamButton");
      },
      [](OtherProcess& invited) { Confirm(invited, "Maren has invited you"); });
  // The bold tags must arrive as they were typed, as plain letters of the message.
  Together(Chats("To the <b>mill</b>?", "Ivo : Lead on"), Chats("Lead on", "Maren : To the <b>mill</b>?"));

  Together(
      [](OtherProcess& leader) {
        leader.Play("run OpenMenu MapExploreMenu_OldMill");
        Tap(leader, "ConfirmTravelButton");
        Tap(leader, "ExploreButton");
        MeetsTheOther(leader);
      },
      [](OtherProcess& invited) {
        Confirm(invited, "Maren is calling you");
        MeetsTheOther(invited);
      });
  // Both threads are done here, so one loop can play the two in turn and compare them.
  ASSERT_TRUE(PlayUntil([&] { return maren.Play() == ivo.Play(); }))
      << testing::PrintToString(maren.Seen) << testing::PrintToString(ivo.Seen);
  Together(GoesHome);
}

}  // namespace
}  // namespace Game
