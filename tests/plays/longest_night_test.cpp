// The longest night has one try a week, and whatever breaks off while friends hold the gate, it pays all of them.
// GAME_MOMENTS=20 GAME_SEED=7 strikes at so many moments, and GAME_PLAYERS=4 sends more players out.
#include <atomic>
#include <future>
#include <random>
#include <thread>

#include "engine/base/text.h"
#include "plays/friends.h"

namespace Game {
namespace {

using namespace std::chrono_literals;

std::string FactOf(Companion& player, std::string_view name) {
  const PlayedGame::Lines facts = player.Play(Engine::Format("facts {0}", name));
  // The answer is what follows the last space of the last line; a line without a space is taken
  // whole, since npos + 1 wraps to 0. A game that prints nothing gives "none", which matches no
  // place and no state.
  return facts.empty() ? "none" : facts.back().substr(facts.back().rfind(' ') + 1);
}

std::string StateOfQuest(Companion& player) {
  return FactOf(player, "quest:Weekly_LongNight");
}

// It lies so near that he can enter it from home.
void SetsOut(Companion& player) {
  player.Play("try follow until menu = MetaHud 20\ntry tap MapButton\nwait 3\ntry tap object:LongNight\nwait 1");
  player.Play("try tap ExploreButton\nwait 2");
}

// The next thing that whoever wants to win the night does, wherever he finds himself.
void PlaysOn(Companion& player) {
  // At most one button is tapped in a call, as the tap may lead to another screen; the next call
  // looks again.
  for (const char* button : {"ActionButton", "ReconnectedButton", "TapToStart"}) {
    if (player.Shows(Engine::Format("control {0} ", button))) {
      player.Play(Engine::Format("try tap {0}\nwait 1", button));
      return;
    }
  }
  const std::string place = FactOf(player, "place");
  if (place == "level") player.Play("run Invincible true\nrun KillEnemies\ntry tap SkipWaveButton\nwait 1");
  if (place == "base" || place == "map") SetsOut(player);
}

enum class Harm { KilledGame, CutLine, KilledServer };

void PrintTo(Harm harm, std::ostream* text) {
  *text << (harm == Harm::KilledGame ? "KilledGame" : harm == Harm::CutLine ? "CutLine" : "KilledServer");
}

class PlayedLongestNight : public FriendsOnAServer, public testing::WithParamInterface<Harm> {
 protected:
  PlayedLongestNight() : FriendsOnAServer(static_cast<size_t>(NumberInEnvironment("GAME_PLAYERS", 2))) {
    for (Companion& player : players_) {
      for (const char* words : {"NetManager: ", "ConnectionError", "Disconnected", "The season", "can't spawn"}) {
        player.AllowErrorsWith(words);
      }
    }
  }

  static void GetsReady(Companion& player) {
    player.Play("run AddResources Food 50\nrun ForceQuestToStart Weekly_LongNight\nwait 2");
  }

  // Who is beaten by the raiders has lost his try, and gets another one here.
  void HoldsTheGate(Companion& player) {
    bool isBeaten = false, isPaid = false;
    const auto isOver = [&] {
      // He kills his game on the thread that plays it, between two steps, as Kill from another
      // thread would close the stream he is reading. The exchange succeeds once for a request and
      // puts null back. When it fails it overwrites victim, so each call needs a fresh one.
      if (Companion* victim = &player; killed_.compare_exchange_strong(victim, nullptr)) {
        player.Kill();
        player.Start();
      }
      // Defeat may have left the screen by the time he is home, so it is remembered from call to
      // call.
      isBeaten |= player.Shows("Defeat");
      const std::string place = FactOf(player, "place"), state = StateOfQuest(player);
      const bool isBack = place == "base" || place == "map";
      if (!isBack || state == "InProgress") return PlaysOn(player), false;
      isPaid = state == "ReadyToClaimReward";
      // Home and unpaid ends it only if he was not beaten, and then the test fails. The exchange
      // forgets the defeat, so that the next try is judged by itself.
      if (isPaid || !std::exchange(isBeaten, false)) return true;
      GetsReady(player);
      return false;
    };
    // When PlayUntil answers false it is called again, four times at most.
    for (int patience = 0; patience < 4 && !PlayUntil(isOver); ++patience) continue;
    EXPECT_TRUE(isPaid) << player.Name();
  }

  void Strike(size_t victim) {
    if (GetParam() == Harm::KilledGame) killed_ = &players_[victim];
    if (GetParam() == Harm::CutLine) lines_[victim].Cut(55s);
    if (GetParam() != Harm::KilledServer) return;
    server_->End(SIGKILL);
    StartServerAgain();
  }

  std::atomic<Companion*> killed_ = nullptr;
};

TEST_P(PlayedLongestNight, PaysAllWhoHoldTheGate) {
  constexpr int secondsOfTheNight = 60;
  TeamUp();
  std::mt19937 dice(static_cast<unsigned>(NumberInEnvironment("GAME_SEED", 2)));
  for (int moments = NumberInEnvironment("GAME_MOMENTS", 1); moments > 0; --moments) {
    const size_t victim = dice() % players_.size();
    // From 0 to 59 seconds. Victim and moment are drawn in a fixed order from one generator, so
    // the same seed and number of players give the same strikes.
    const std::chrono::seconds moment(dice() % secondsOfTheNight);
    SCOPED_TRACE(Engine::Format("{0} after {1} s", players_[victim].Name(), moment.count()));
    Together(&GetsReady);
    // The future's destructor waits at the end of each round, so a late strike is over before the
    // next victim is drawn, and what it captures by reference still lives.
    const auto strike = std::async(std::launch::async, [&] {
      std::this_thread::sleep_for(moment);
      Strike(victim);
    });
    Together([this](Companion& player) { HoldsTheGate(player); });
  }
}

INSTANTIATE_TEST_SUITE_P(, PlayedLongestNight, testing::Values(Harm::KilledGame, Harm::CutLine, Harm::KilledServer),
                         testing::PrintToStringParamName());

}  // namespace
}  // namespace Game
