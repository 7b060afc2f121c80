#include <chrono>
#include <fstream>
#include <set>
#include <sys/stat.h>

#include "engine/device/files.h"
#include "server/programs/serve_process.h"

namespace Game {
namespace {

// The program itself in the shared gym, played line by line. Between two lines it stands still.
class GymPlayer {
 public:
  using Characters = std::set<std::string>;

  GymPlayer(const std::string& name, const Engine::ServeProcess& server) {
    const std::filesystem::path folder = Engine::DataFiles().Folder() / name;
    std::filesystem::create_directories(folder);
    const std::string pipe = (folder / "output").string();
    EXPECT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    const std::string command = "exec > '" + pipe + "' 2>&1; GAME_DATA_FOLDER='" + folder.string() +
                                "' exec " GAME_PROGRAM " --headless --scene SharedGym --script - --server " +
                                server.Address();
    script_ = popen(command.c_str(), "w");
    output_.open(pipe);
  }
  ~GymPlayer() { Leave(); }

  void Leave() {
    if (script_) pclose(std::exchange(script_, nullptr));
  }

  // Answers what he sees after that step.
  const Characters& Play(const std::string& step = "wait 0.1") {
    std::fprintf(script_, "%s\nrun ListCharacters\n", step.c_str());
    std::fflush(script_);
    Seen.clear();
    for (std::string line; std::getline(output_, line);) {
      if (line == "No more characters") return Seen;
      if (line.starts_with("Character ")) Seen.insert(line);
      EXPECT_FALSE(line.starts_with("error: ")) << line;
    }
    throw std::runtime_error("The game has ended at: " + step);
  }
  auto Count(std::string_view words) const {
    return std::ranges::count_if(Seen, [&](const std::string& line) { return line.find(words) != std::string::npos; });
  }

  Characters Seen;

 private:
  std::FILE* script_ = nullptr;
  std::ifstream output_;
};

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
  GymPlayer host("host", server);
  ASSERT_TRUE(PlayUntil([&] { return host.Play().size() == 3; }));
  host.Play("run AddWeapon Billhook 1 Common");
  host.Play("run AddGear Head 1 Common");
  ASSERT_TRUE(PlayUntil([&] { return host.Play(), host.Count("wears [HideCap_01]") == 1; }));
  const GymPlayer::Characters beforeTheBlow = host.Seen;
  ASSERT_TRUE(PlayUntil([&] { return host.Play() != beforeTheBlow; }));

  // The guest comes late, into a fight that has left its marks.
  host.Play("run Invincible true");
  GymPlayer guest("guest", server);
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
  const GymPlayer::Characters unhurt = guest.Play("key W+LeftShift 1.3");
  EXPECT_TRUE(PlayUntil([&] { return guest.Play() != unhurt; }));
}

}  // namespace
}  // namespace Game
