/*
 * Checks how experience points turn into levels, first through the static lookups over the level
 * table, then on a profile that gains points and is saved. AddXP is the way in; what comes out is
 * read as level, remaining points and raised events.
 */
#include "engine/reflect/class.h"
#include "game/data/tables/character_tables.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player/player_instance.h"
#include "game/profile/player/player_levels.h"
#include "profile_fixture.h"

namespace Game {
namespace {

// The shipped levels 2, 3 and 4 take 60, 180 and 350 points.
using Experience = ProfileFixture;

TEST_F(Experience, LevelsFollowFromTheSumOfTheirRows) {
  // A level begins exactly at its total: 59 points stay at level 1, while 240 = 60 + 180 reach
  // level 3.
  for (const auto& [xp, level] : {std::pair(0, 1), {59, 1}, {60, 2}, {239, 2}, {240, 3}, {8020, 10}, {8021, 10}}) {
    EXPECT_EQ(PlayerLevels::GetLevelFromXP(xp), level) << xp;
  }
  for (const auto& [level, total, own] : {std::tuple(-1, 0, 0), {1, 0, 0}, {3, 240, 180}, {99, 8020, 2020}}) {
    EXPECT_EQ(PlayerLevels::GetTotalXPRequiredFromLevel(level), total) << level;
    EXPECT_EQ(PlayerLevels::GetRequiredXPFromLevel(level), own) << level;
  }
  EXPECT_EQ(PlayerLevels::GetLevelHP(1), 100);
  // Unlike the point lookups above, which clamp 99 to the last row, health beyond the table is 0.
  EXPECT_EQ(PlayerLevels::GetLevelHP(11), 0);
}

TEST_F(Experience, CarriesOverSeveralLevelsAndSurvivesASave) {
  Profile().Experience.AddXP(50);
  Engine::Referable bar;
  std::vector<std::string> heard;
  Profile().Experience.OnXPGained.Subscribe(bar,
                                            [&](int amount) { heard.push_back(Engine::Format("gained {0}", amount)); });
  Profile().Experience.OnXPChanged.Subscribe(bar, [&](int xp) { heard.push_back(Engine::Format("has {0}", xp)); });
  Profile().Experience.OnPlayerLevelUp.Subscribe(bar, [&](const PlayerLevelupEventArgs& news) {
    heard.push_back(Engine::Format("level {0}, {1} to go", news.PlayerLevel, news.XPNeededToLevelUp));
  });
  // 50 + 200 = 250 points; levels 2 and 3 take 240, so 10 are left and level 4 is 350 - 10 = 340
  // away.
  Profile().Experience.AddXP(200);
  EXPECT_EQ(heard, (std::vector<std::string>{"gained 200", "has 10", "level 3, 340 to go"}));
  EXPECT_EQ(Profile().Identity.Player.Level(), 2) << "the character's row moves by one";

  SaveAndReload();
  EXPECT_EQ(Profile().Experience.PlayerLevel(), 3);
  EXPECT_EQ(Profile().Experience.XPNeededToLevelUp(), 340);
  EXPECT_EQ(Profile().Identity.Player.Data(), Data().Characters.GetPlayerLevelData(2));
}

TEST_F(Experience, EndsAtTheLastLevel) {
  PlayerExperience& experience = Profile().Experience;
  experience.AddXP(1);
  // One point is already held, so a plain int sum would overflow here.
  experience.AddXP(std::numeric_limits<int>::max());
  EXPECT_EQ(experience.PlayerLevel(), experience.MaxLevel());
  const int xp = experience.CurrentXP();
  experience.AddXP(5);
  EXPECT_EQ(experience.CurrentXP(), xp);
}

TEST_F(Experience, ALevelThatTakesNothingDoesNotHangTheGame) {
  PlayerData* third = Data().Characters.GetPlayerLevelData(3);
  // The 70 points pay 60 for level 2; a next level that takes 0 ends the climb instead of being
  // passed.
  ASSERT_TRUE(Engine::ClassOf(*third)->FindMember("RequiredXP")->Set(third, 0));
  Profile().Experience.AddXP(70);
  EXPECT_EQ(Profile().Experience.PlayerLevel(), 2);
}

}  // namespace
}  // namespace Game
