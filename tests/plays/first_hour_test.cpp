#include <algorithm>
#include <iostream>
#include <set>

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "plays/played_game.h"

namespace Game {
namespace {

// These plays hold for any seed: GAME_SEED chooses another.
int FirstHourSeed() {
  return NumberInEnvironment("GAME_SEED", 1);
}

bool IsFact(const std::string& line) {
  const std::vector<std::string_view> words = Engine::Split(line, ' ');
  return words.size() == 3 && words[1] == "=";
}

class PlayedFirstHour : public testing::Test {
 protected:
  // Without the time, and of the quests only those of the first hour: a start may bring an event's.
  std::string Facts() {
    PlayedGame::Lines facts = game_.Play("facts");
    std::erase_if(facts, [](const std::string& line) {
      const bool isLaterQuest =
          line.starts_with("quest:") && !line.starts_with("quest:FTUE") && !line.starts_with("quest:Onboarding");
      const bool isTime = line.starts_with("played") || line.starts_with("clock");
      return isLaterQuest || isTime || !IsFact(line);
    });
    return Engine::Join(facts, "\n");
  }

  PlayedGame game_{"newcomer", Engine::Format("--seed {0} --distance 0", FirstHourSeed())};
};

TEST_F(PlayedFirstHour, LeadsToTheFarmAndHomeWhereAllIsFoundAgain) {
  game_.PlayScript("age_gate");
  game_.PlayScript("first_hour");
  game_.Play("follow until objective != none\nfollow until menu = MetaHud\nwait 6");
  const std::string before = Facts();

  game_.End();
  game_.Start();
  game_.Play("follow until place = base\nwait 6");
  EXPECT_EQ(Facts(), before);
}

TEST_F(PlayedFirstHour, WhoFallsInTheClearingGetsUpThere) {
  game_.PlayScript("fall_in_clearing");
}

TEST_F(PlayedFirstHour, WhoStraysIsLedOn) {
  game_.PlayScript("wayward_newcomer");
}

// What a kill must not change: what was so before a save that is over, as conditions of a script, and what the player
// owned at the last save. Nobody knows whether that one is over, so it may also be the last but one.
class SavedFacts {
 public:
  void Read(const PlayedGame::Lines& printed) {
    std::set<std::string> seen, beingSaved;
    for (const std::string& line : printed) {
      if (line.starts_with("# He owns ")) ownedBefore_ = std::exchange(owned_, line);
      if (line == saveBegins) {
        saved_.insert(beingSaved.begin(), beingSaved.end());
        beingSaved = seen;
      }
      if (Lasts(line)) seen.insert(line);
    }
  }
  std::string AsSteps() const {
    std::string steps;
    for (const std::string& fact : saved_) steps += Engine::Format("expect {0}\n", fact);
    return steps;
  }

  void ExpectBelongings(const std::string& present) {
    if (!ownedBefore_.empty()) {
      EXPECT_TRUE(present == owned_ || present == ownedBefore_) << present << "\nor, as it was saved:\n"
                                                                << owned_ << "\nor before:\n"
                                                                << ownedBefore_;
    }
    owned_ = ownedBefore_ = present;
  }

  static constexpr std::string_view saveBegins = "SaveToStorage";

 private:
  static bool Lasts(const std::string& fact) {
    return fact.starts_with("building:") || fact == "name = Wren" ||
           (fact.starts_with("quest:") && fact.ends_with("= Completed"));
  }

  std::set<std::string> saved_;
  std::string owned_, ownedBefore_;
};

// GAME_KILLS=200 plays as many first hours as that takes.
TEST(PlayedKills, TakeNothingThatWasSavedAndLeaveAWayOn) {
  const int kills = NumberInEnvironment("GAME_KILLS", 5);
  std::cout << "GAME_SEED=" << FirstHourSeed() << " GAME_KILLS=" << kills << std::endl;
  Engine::Random chance(static_cast<uint64_t>(FirstHourSeed()));
  std::string wholeHour = "tell saves\n";
  for (const char* quest :
       {"FTUE_01", "FTUE_02", "Onboarding01_Main", "Onboarding01_BuildWorkbench", "Onboarding01_CraftAxe",
        "Onboarding01_GatherWood", "Onboarding01_NavigateWorldMap", "Onboarding01_FirstFight"}) {
    wholeHour += Engine::Format("follow {0}\nfacts\n", quest);
  }
  constexpr std::string_view isOver = "quest:Onboarding01_FirstFight = Completed";

  for (int killed = 0, player = 0; killed < kills; ++player) {
    PlayedGame game(Engine::Format("player{0}", player), Engine::Format("--seed {0}", chance.Range(1, 1'000'000)));
    SavedFacts saved;
    for (PlayedGame::Lines printed; killed < kills && std::ranges::count(printed, isOver) == 0; ++killed) {
      // Every other kill falls into a save, or just behind it.
      int saves = chance.Range(1, std::max(10, 150 / kills));
      const std::chrono::microseconds delay(chance.Range(0, killed % 2 ? 10'000 : 1'000'000));
      printed = game.PlayAndKill(
          wholeHour, [&](const std::string& line) { return line == SavedFacts::saveBegins && --saves == 0; }, delay);
      saved.Read(printed);
      game.Start();
      game.Play("wait until level > 0\n" + saved.AsSteps());
      saved.ExpectBelongings(game.Play("wait 2\nfumble 0 0").back());
    }
    // The backend has paid each reward once. A stillwalker may drop a gem.
    game.Play(wholeHour + "follow until place = base\nwait 3\nexpect item:Gem >= 120\nexpect item:Gem < 125");
    std::cout << killed << " kills" << std::endl;
  }
}

}  // namespace
}  // namespace Game
