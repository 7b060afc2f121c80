#include "engine/reflect/class.h"
#include "game/profile/player/player_levels.h"
#include "profile_fixture.h"

namespace Game {
namespace {

// The shipped levels 2, 3 and 4 take 60, 180 and 350 points.
using Experience = ProfileFixture;

TEST_F(Experience, LevelsFollowFromTheSumOfTheirRows) {
  for (const auto& [xp, level] : {std::pair(0, 1), {59, 1}, {60, 2}, {239, 2}, {240, 3}, {8020, 10}, {8021, 10}}) {
    EXPECT_EQ(PlayerLevels::GetLevelFromXP(xp), level) << xp;
  }
  for (const auto& [level, total, own] : {std::tuple(-1, 0, 0), {1, 0, 0}, {3, 240, 180}, {99, 8020, 2020}}) {
    EXPECT_EQ(PlayerLevels::GetTotalXPRequiredFromLevel(level), total) << level;
    EXPECT_EQ(PlayerLevels::GetRequiredXPFromLevel(level), own) << level;
  }
  EXPECT_EQ(PlayerLevels::GetLevelHP(1), 100);
  EXPECT_EQ(PlayerLevels::GetLevelHP(11), 0);
}

TEST_F(Experience, CarriesOverSeveralLevelsAndSurvivesASave) {
  Profile().AddXP(50);
  Engine::Referable bar;
  std::vector<std::string> heard;
  Profile().OnXPGained.Subscribe(bar, [&](int amount) { heard.push_back(Engine::Format("gained {0}", amount)); });
  Profile().OnXPChanged.Subscribe(bar, [&](int xp) { heard.push_back(Engine::Format("has {0}", xp)); });
  Profile().OnPlayerLevelUp.Subscribe(bar, [&](PlayerProfileComponent&, const PlayerLevelupEventArgs& news) {
    heard.push_back(Engine::Format("level {0}, {1} to go", news.PlayerLevel, news.XPNeededToLevelUp));
  });
  Profile().AddXP(200);
  EXPECT_EQ(heard, (std::vector<std::string>{"gained 200", "has 10", "level 3, 340 to go"}));
  EXPECT_EQ(Profile().Player.Level(), 2) << "the character's row moves by one";

  SaveAndReload();
  EXPECT_EQ(Profile().PlayerLevel(), 3);
  EXPECT_EQ(Profile().XPNeededToLevelUp(), 340);
  EXPECT_EQ(Profile().Player.Data(), Data().GetPlayerLevelData(2));
}

TEST_F(Experience, EndsAtTheLastLevel) {
  Profile().AddXP(1);
  Profile().AddXP(std::numeric_limits<int>::max());
  EXPECT_EQ(Profile().PlayerLevel(), Profile().MaxLevel());
  const int xp = Profile().CurrentXP();
  Profile().AddXP(5);
  EXPECT_EQ(Profile().CurrentXP(), xp);
}

TEST_F(Experience, ALevelThatTakesNothingDoesNotHangTheGame) {
  PlayerData* third = Data().GetPlayerLevelData(3);
  ASSERT_TRUE(Engine::ClassOf(*third)->FindMember("RequiredXP")->Set(third, 0));
  Profile().AddXP(70);
  EXPECT_EQ(Profile().PlayerLevel(), 2);
}

}  // namespace
}  // namespace Game
