/*
 * Leads each player through a row of evenings with days of absence between them, and expects every
 * evening to leave a gain. The seed settles the calendar, the length of the evenings and the
 * manner of play, and is printed with each evening. The printed diary goes two ways: Chronicle
 * reports milestones by the minute, and HasGained judges the summary.
 */
#include <iostream>
#include <regex>

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "plays/played_game.h"

namespace Game {
namespace {

// New players with ten to twenty minutes an evening. Every second one dawdles. GAME_EVENINGS=15 leads them through the
// story, GAME_PLAYERS=8 is how many there are, and GAME_SEED the first of them.
struct Calendar {
  const char* Name;
  int DaysBetween, DaysAway;  // the second once, after his third evening
};
constexpr Calendar calendars[] = {{"EveryDay", 1, 1}, {"EveryThirdDay", 3, 3}, {"TwoWeeksAway", 1, 14}};

// Seeds take the calendars in turn: 1 gives EveryThirdDay, 2 TwoWeeksAway, 3 EveryDay.
const Calendar& CalendarOf(int seed) {
  return calendars[static_cast<size_t>(seed) % std::size(calendars)];
}

// What the diary of his evenings tells of him.
class Chronicle {
 public:
  void Add(const PlayedGame::Lines& printed, int seconds) {
    static const std::regex stay(R"((\d+) s, .*?, (\d+) s.*)");
    for (const std::string& line : printed) {
      if (std::smatch times; std::regex_match(line, times, stay)) {
        // Counts from the first evening on. After 900 s of earlier evenings, a line that starts
        // with 120 s and names 60 s as its second time gives (900 + 120 + 60) / 60 = minute 18.
        const int minute = (seconds_ + std::stoi(times[1]) + std::stoi(times[2])) / 60;
        if (line.find("building:Headquarters +") != line.npos) Note(Engine::Format("hall {0}", ++hall_), minute);
        if (line.find("quest:Story04_OldKnot Completed") != line.npos) Note("the Old Knot", minute);
      }
      if (line.starts_with("In all")) std::cout << "  " << line << std::endl;
    }
    // Added after the loop, as the times in the lines count from the start of this evening.
    seconds_ += seconds;
  }

 private:
  static void Note(const std::string& what, int minute) {
    std::cout << "  " << what << " in minute " << minute << std::endl;
  }

  int seconds_ = 0, hall_ = 0;
};

// Looks only at the summary line. Either the worth begins with a digit from 1 to 9, or the line
// names a building, a level gained or a completed quest; so a worth of 0 passes if there is "level
// +" behind it.
bool HasGained(const PlayedGame::Lines& printed) {
  static const std::regex gain(
      R"(In all, belongings worth ([1-9]|.*(building:\w+ \+|level \+|quest:\w+ Completed)).*)");
  return std::ranges::any_of(printed, [](const std::string& line) { return std::regex_match(line, gain); });
}

class PlayedEvenings : public testing::TestWithParam<int> {};

TEST_P(PlayedEvenings, BringEachPlayerFurther) {
  const int seed = GetParam(), evenings = NumberInEnvironment("GAME_EVENINGS", 2);
  const Calendar& calendar = CalendarOf(seed);
  Engine::Random chance(static_cast<uint64_t>(seed));
  PlayedGame game("player", Engine::Format("--seed {0}", seed));
  Chronicle chronicle;
  for (int evening = 1; evening <= evenings; ++evening) {
    // The first evening plays on the game as it was constructed. The long absence comes before the
    // fourth, so TwoWeeksAway has pauses of 1, 1, 14 and then 1 day again.
    if (evening > 1) game.Start(std::chrono::days(evening == 4 ? calendar.DaysAway : calendar.DaysBetween));
    const int seconds = chance.Range(600, 1201);
    std::cout << calendar.Name << ", GAME_SEED=" << seed << ", evening " << evening << ": " << seconds << " s"
              << std::endl;
    const char* steps = seed % 2 == 0 ? "dawdle {0} {1}" : "sit {0}";
    // "sit" has no place for the second argument; only "dawdle" takes it. It changes with the
    // evening: player 2 gets 203 on his third.
    const PlayedGame::Lines printed = game.Play(Engine::Format(steps, seconds, 100 * seed + evening));
    chronicle.Add(printed, seconds);
    EXPECT_TRUE(HasGained(printed));
    game.End();
  }
}

// Seeds follow one another, so the default two players are 1, who sits, and 2, who dawdles.
std::vector<int> Players() {
  std::vector<int> seeds(static_cast<size_t>(NumberInEnvironment("GAME_PLAYERS", 2)));
  std::iota(seeds.begin(), seeds.end(), NumberInEnvironment("GAME_SEED", 1));
  return seeds;
}

// Yields names such as TwoWeeksAway2. The seed keeps them unique, which googletest requires, when
// several players share a calendar.
INSTANTIATE_TEST_SUITE_P(, PlayedEvenings, testing::ValuesIn(Players()), [](const auto& player) {
  return Engine::Format("{0}{1}", CalendarOf(player.param).Name, player.param);
});

}  // namespace
}  // namespace Game
