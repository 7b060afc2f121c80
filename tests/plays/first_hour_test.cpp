#include <gtest/gtest.h>

#include "plays/played_game.h"

namespace Game {
namespace {

TEST(FirstHour, LeadsFromTheAgeGateToTheFarmAndHome) {
  PlayedGame game("newcomer");
  game.PlayScript("age_gate");
  game.Play("follow Onboarding01_GatherWood\nfollow Onboarding01_ComeHome\nexpect building:Well = 1");
}

}  // namespace
}  // namespace Game
