#include <chrono>
#include <fstream>
#include <set>
#include <sys/stat.h>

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
    const std::string command = "exec > '" + pipe + "' 2>&1; GAME_DATA_FOLDER='" + folder.string() +
                                "' exec " GAME_PROGRAM " --headless --script - --scene " + setting.Scene +
                                " --server " + server.Address();
    script_ = popen(command.c_str(), "w");
    output_.open(pipe);
  }
  ~OtherProcess() { Leave(); }

  void Leave() {
    if (script_) pclose(std::exchange(script_, nullptr));
  }

  // Answers what he sees after that step.
  const Lines& Play(const std::string& step = "wait 0.1") {
    std::fprintf(script_, "%s\nrun %s\n", step.c_str(), setting_.Command.c_str());
    std::fflush(script_);
    Seen.clear();
    for (std::string line; std::getline(output_, line);) {
      if (line == setting_.LastLine) return Seen;
      if (line.starts_with(setting_.EachLine)) Seen.insert(line);
      if (line.starts_with("Logged into")) IsLoggedIn = true;
      EXPECT_FALSE(line.starts_with("error: ")) << line;
    }
    throw std::runtime_error("The game has ended at: " + step);
  }
  auto Count(std::string_view words) const {
    return std::ranges::count_if(Seen, [&](const std::string& line) { return line.find(words) != std::string::npos; });
  }

  Lines Seen;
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
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
  while (std::chrono::steady_clock::now() < end) {
    if (turn()) return true;
  }
  return false;
}

TEST(TwoPlayers, SeeTheSameFightWhichGoesOnWithoutTheMaster) {
  const Engine::ServeProcess server("--port 0");
  OtherProcess host("host", server, inTheGym);
  ASSERT_TRUE(PlayUntil([&] { return host.Play().size() == 3; }));
  host.Play("run AddWeapon Billhook 1 Common");
  host.Play("run AddGear Head 1 Common");
  ASSERT_TRUE(PlayUntil([&] { return host.Play(), host.Count("wears [HideCap_01]") == 1; }));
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
  ASSERT_TRUE(PlayUntil([&] { return agree() && guest.Seen.size() == 3; }));

  host.Leave();
  ASSERT_TRUE(PlayUntil([&] { return guest.Play().size() == 2; }));
  guest.Play("run Invincible false");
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
  enter(guest, "run JoinEncounter OldMill " + host.Seen.lower_bound(roomLine)->substr(roomLine.size()));
  ASSERT_TRUE(PlayUntil(agree)) << testing::PrintToString(host.Seen) << testing::PrintToString(guest.Seen);
  EXPECT_GE(guest.Count(": Module "), 3);
  EXPECT_GE(guest.Count("Enemy"), 1);

  const auto heaps = host.Count("LooseStones");
  guest.Play("run GoTo LooseStones");
  ASSERT_TRUE(PlayUntil([&] {
    return guest.Play("key E 0.1\nwait 0.1"), host.Play(), host.Count("LooseStones") < heaps;
  })) << testing::PrintToString(host.Seen)
      << testing::PrintToString(guest.Seen);
  ASSERT_TRUE(PlayUntil(agree));
  if (guest.Count(": Stone ") > 0) guest.Play("run GoTo Stone");
  ASSERT_TRUE(PlayUntil([&] { return agree() && host.Count(": Stone ") == 0; }));

  // The level goes on without its host.
  host.Play("run GoTo Exit");
  ASSERT_TRUE(PlayUntil([&] { return guest.Play(), host.Play().empty(); }));
  ASSERT_TRUE(PlayUntil([&] { return guest.Play(), guest.Count("Player") == 1; }));
  EXPECT_GE(guest.Count(": Module "), 3);
  guest.Play("run GoTo Exit");
  EXPECT_TRUE(PlayUntil([&] { return guest.Play().empty(); }));
}

}  // namespace
}  // namespace Game
