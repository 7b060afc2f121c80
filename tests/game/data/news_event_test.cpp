/*
 * Checks that filtering news by the player's HQ level switches items on and off, with both ends of
 * the range included.
 */
#include "game/data/news_event.h"

#include <gtest/gtest.h>

#include "engine/json/serializer.h"
#include "game/data/player_facts.h"

namespace Game {
namespace {

TEST(News, AreForPlayersOfALevel) {
  struct Player : IPlayerFacts {
    explicit Player(int level) : level(level) {}
    int HQLevel() const override { return level; }
    int level;
  };
  RemoteNewsData news;
  Engine::Serializer().Fill(Engine::ParseJson(R"({"News": [{"Requirements": {"LevelRange": [3, 5]}},
      {"Enabled": false, "Requirements": {"LevelRange": [3]}}, {"Enabled": false}, {}]})"),
                            news);
  for (const auto& [level, isEnabled] :
       {std::pair(2, false), std::pair(3, true), std::pair(5, true), std::pair(6, false)}) {
    // The same news is filtered each time, so an item switched off at level 2 must come back at
    // level 3.
    news.FilterEvents(Player(level));
    EXPECT_EQ(news.News[0]->Enabled, isEnabled) << level;
  }
  EXPECT_FALSE(news.News[1]->Enabled) << "half a range tells nothing";
  EXPECT_FALSE(news.News[2]->Enabled);
  // News is enabled unless it says otherwise.
  EXPECT_TRUE(news.News[3]->Enabled);
}

}  // namespace
}  // namespace Game
