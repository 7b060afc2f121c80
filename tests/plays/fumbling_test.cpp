/*
 * Lets a player fumble through the game by chance and checks that a restart finds what he owned.
 * The tests bring the game to a state, such as a new player or a rich base, and call Fumble. That
 * plays in sessions and compares the Holdings from before End with those after Start. The seed is
 * printed and goes into the game as well as into each fumble, so GAME_SEED can bring a run back.
 */
#include <algorithm>
#include <iostream>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "plays/played_game.h"

namespace Game {
namespace {

// GAME_FUMBLE_SECONDS=3600 plays an hour from each state, and GAME_SEED another one.
class PlayedByChance : public testing::Test {
 protected:
  explicit PlayedByChance(std::string_view arguments = "")
      : game_("fumbler", Engine::Format("--seed {0} --cheats {1}", seed_, arguments)) {
    std::cout << "GAME_SEED=" << seed_ << std::endl;
    game_.AllowErrorsWith("Got a variance of");  // he skips time while the server's is on its way
  }

  void SkipToBase() {
    game_.PlayScript("age_gate");
    game_.Play("follow until place = level");
    game_.PlayScript("straight_to_base");
  }

  void Raise(std::string_view building) {
    game_.Play(Engine::Format("run OpenMenu BuildingMenu_{0}", building));
    game_.PlayScript("raise_building");
    game_.Play(Engine::Format("run UpgradePlayerbuilding {0} 4", building));
  }

  void RunUnlessInALevel(std::string_view command) {
    // A session may begin where the last one has stopped, inside a level. The opening is then
    // skipped and he fumbles on there.
    if (game_.Play("facts place").back() == "place = level") return;
    game_.PlayScript("riches");
    game_.Play(Engine::Format("run {0}", command));
    game_.Play(command.starts_with("OpenMenu") ? "wait until menu != MetaHud" : "wait until place = level");
  }

  // What he has bought may still be on its way, and what a fall takes is settled a moment later. The log may have the
  // last word.
  std::string Holdings() {
    const PlayedGame::Lines health = game_.Play("wait 5\nfacts health");
    if (std::ranges::count(health, "health = 0") > 0) game_.Play("wait 3");
    // A fumble of no length is played just for the line about his books that it prints.
    const PlayedGame::Lines printed = game_.Play("fumble 0 0");
    const auto books = std::ranges::find_if(printed, [](const auto& line) { return line.starts_with("# He owns "); });
    if (books == printed.end()) throw std::runtime_error("He has no books.");
    return *books;
  }

  // In sessions of five minutes, with some hours between them. Each begins where the next of the commands leads.
  void Fumble(const std::vector<std::string_view>& openings = {}) {
    constexpr int session = 300;
    const int seconds = NumberInEnvironment("GAME_FUMBLE_SECONDS", 45);
    for (int played = 0; played < seconds; played += session) {
      // The number of the session picks the opening, in turn: with four of them the fifth session,
      // at 1200 seconds played, has 1200 / 300 % 4 = 0 and takes the first again.
      if (!openings.empty()) RunUnlessInALevel(openings[static_cast<size_t>(played / session) % openings.size()]);
      const int length = std::min(session, seconds - played);
      // Each session gets a seed of its own: with seed 1 they are 10000, 10300, 10600 and so on.
      // The last session is cut to what is left, so 700 seconds make 300, 300 and 100.
      game_.Play(Engine::Format("fumble {0} {1}", length, seed_ * 10'000 + played));
      const std::string owned = Holdings();
      game_.End();
      game_.Start();
      game_.Play("wait for TapToStart");
      EXPECT_EQ(Holdings(), owned);
      game_.Play("run SkipTime hours 5\nfollow until menu != none\nwait until place != loading");
    }
  }

  // Must stay above game_. Members are initialised in the order of their declaration, and game_ is
  // given this seed in its arguments.
  const int seed_ = NumberInEnvironment("GAME_SEED", 1);
  PlayedGame game_;
};

class PlayedByChanceFromAfar : public PlayedByChance {
 protected:
  PlayedByChanceFromAfar() : PlayedByChance("--distance 600") {}
};

TEST_F(PlayedByChance, AsANewPlayer) {
  game_.PlayScript("age_gate");
  Fumble();
}

TEST_F(PlayedByChance, InTheMiddleOfTheFirstHour) {
  game_.PlayScript("age_gate");
  game_.Play("follow Onboarding01_Main");
  Fumble();
}

TEST_F(PlayedByChanceFromAfar, InARichBase) {
  SkipToBase();
  game_.Play("run IgnoreCost");
  Raise("Headquarters");
  game_.Play("follow until StartSeasonButton\nfollow until menu = MetaHud");
  for (const char* building :
       {"Stash", "Well", "Garden", "Workbench", "Sawpit", "Gunsmith", "Armory", "RecoveryStation"}) {
    game_.Play("wait 2\nfollow until menu = MetaHud");
    Raise(building);
  }
  game_.Play("run IgnoreCost\nrun UnlockAllRegions");
  Fumble({"OpenMenu StashMenu", "OpenMenu TransformMenu_Sawpit", "OpenMenu RodivMenu", "OpenMenu RepairMenu_Armory"});
}

TEST_F(PlayedByChance, InALevel) {
  SkipToBase();
  Fumble({"StartNewEncounter MillRuins 1", "StartNewEncounter IceQuarry 1", "StartNewEncounter ReedHamlet 1",
          "StartNewEncounter BuriedTown 1", "StartNewEncounter RavineCamp 1", "StartNewEncounter SaltPans 1"});
}

}  // namespace
}  // namespace Game
