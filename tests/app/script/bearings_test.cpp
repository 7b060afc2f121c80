/*
 * Feeds App::Bearings with made-up views, second by second, and checks when it first says that the
 * player is lost. A story is a function from the second to the view, so half an hour passes
 * without a game. The stories differ in what changes: the level, the screen, the marked thing or
 * the lasting facts.
 */
#include "app/script/bearings.h"

#include <gtest/gtest.h>

#include "engine/base/text.h"

namespace {

using App::View;

// What a player sees, second by second, and after how many of them he is lost; 0 for never in half an hour.
struct Story {
  std::string What;
  int LostAfter;
  std::function<View(int second)> At;
  int Every = 1;  // so many seconds he looks where he is; between two looks he may do something else
};

TEST(Bearings, AreLostByWhoGetsNowhereAndKeptByWhoIsBusyOrWaits) {
  // Whole division makes the pieces grow in steps: second / 9 gives 0 up to second 8 and 1 from
  // second 9.
  const auto wood = [](int pieces) { return App::Facts{{"item:Wood", Engine::ToText(pieces)}}; };
  const Story stories[] = {
      {"gathers for half an hour in one level", 361,
       [&](int second) { return View{.Level = "AlderGrove", .Screen = "HUD", .Lasting = wood(second / 9)}; }},
      {"has Auto do so", 481,
       [&](int second) { return View{.Level = "AlderGrove", .Lasting = wood(second / 9), .IsByAuto = second < 9}; }},
      {"rests all the time", 0, [](int) { return View{.Level = "AlderGrove", .Screen = "HUD"}; }, 30},
      {"goes from one level to the next", 0,
       [&](int second) {
         // The level changes every 200 s, so no stay reaches the 361 s after which the first story
         // is lost.
         return View{.Level = second / 200 % 2 ? "AlderGrove" : "", .Screen = "HUD", .Lasting = wood(second / 60)};
       }},
      {"stands before a tab that he has opened", 301,
       [](int) { return View{.Screen = "BackpackMenu", .Marked = "WeaponsTab at 20,30"}; }},
      {"waits for a building", 0, [](int) { return View{.Screen = "MetaHud", .IsWaiting = true}; }},
      {"opens and closes his backpack", 17,
       [](int second) { return View{.Screen = second % 2 ? "BackpackMenu" : "MetaHud"}; }},
      {"puts one thing after the other away", 0,
       [&](int second) { return View{.Screen = second % 2 ? "StashMenu" : "MetaHud", .Lasting = wood(second / 4)}; }},
      {"is sent to one log, then to another one", 41,
       [](int second) { return View{.Screen = "HUD", .Marked = second % 2 ? "Log at 1,2" : "Log at 9,8"}; }},
      {"fights two enemies at once for two minutes", 0,
       [&](int second) {
         // The marks change as in the story before, which is lost after 41 s. Here he is also
         // fighting, and gets a piece of wood every 120 s.
         return View{.Screen = "HUD",
                     .Marked = second % 2 ? "Stillwalker at 1,2" : "Stillwalker at 9,8",
                     .Lasting = wood(second / 120),
                     .IsFighting = true};
       }},
  };
  for (const Story& story : stories) {
    App::Bearings bearings;
    int lostAfter = 0;
    // 1800 s are the half hour. The first complaint ends the loop, and its second is what is
    // compared. As 0 stands for never, a complaint at second 0 would not count.
    for (int second = 0; second < 1800 && !lostAfter; second += story.Every) {
      View view = story.At(second);
      view.Now = second;
      if (!bearings.WhyHeIsLost(view).empty()) lostAfter = second;
    }
    EXPECT_EQ(lostAfter, story.LostAfter) << "Who " << story.What;
  }
}

}  // namespace
