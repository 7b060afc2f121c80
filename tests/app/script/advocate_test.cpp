/*
 * Checks when App::Advocate writes an objection to the log. Both rounds make four attempts and a
 * pause away from home; they differ only in where the player is when the advice is struck off.
 */
#include "app/script/dawdling/advocate.h"

#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "log_lines.h"
#include "online_fixture.h"

namespace Game {
namespace {

using Advocacy = OnlineFixture;

// What has led nowhere out there is struck off when he is home.
TEST_F(Advocacy, ObjectsToWhatIsStruckOffInAPauseButNotToWhatHeHasTriedOnHisOuting) {
  LogIn();
  for (const bool isHome : {false, true}) {
    App::Advocate advocate;
    advocate.Look();
    Profile().Map.IsInHomebase = false;
    for (int attempt = 0; attempt < 4; ++attempt) advocate.NoteAttempt();
    advocate.NotePause();
    Profile().Map.IsInHomebase = isHome;
    const LogLines log;
    // The test writes this line itself; the advocate is told of the strike in no other way here.
    Engine::Log::Information("The marker's advice has led nowhere: Daily_Hunter");
    Engine::FrameLoop::Step(1);
    advocate.Look();
    const auto isObjection = [](const std::string& line) { return line.starts_with("He hasn't tried it"); };
    EXPECT_EQ(std::ranges::any_of(log.lines, isObjection), !isHome);
  }
}

}  // namespace
}  // namespace Game
