#include <csignal>
#include <cstdio>
#include <sys/wait.h>

#include <gtest/gtest.h>

#include "engine/base/text.h"

namespace {

struct Outcome {
  int exitCode;
  std::string output;  // of both kinds
};

// Runs the game itself, as a shell would.
Outcome Play(const std::string& arguments) {
  std::FILE* game = popen((GAME_PROGRAM " " + arguments + " 2>&1").c_str(), "r");
  Outcome run{};
  for (int letter; (letter = std::fgetc(game)) != EOF;) run.output += static_cast<char>(letter);
  const int status = pclose(game);
  run.exitCode = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
  return run;
}

TEST(Play, RunsTheMainSceneForSoManyFrames) {
  const Outcome run = Play("--headless --frames 40");
  EXPECT_EQ(run.exitCode, 0) << run.output;
  EXPECT_NE(run.output.find("Scene Main"), std::string::npos) << run.output;
  EXPECT_NE(run.output.find("\n40 frames in "), std::string::npos) << run.output;
}

TEST(Play, RefusesWhatItDoesNotUnderstandWithOneLine) {
  for (const char* arguments : {"--fames 3", "--frames", "--frames many", "--frames -1", "--headless now"}) {
    const Outcome run = Play(arguments);
    EXPECT_EQ(run.exitCode, 1) << arguments;
    EXPECT_EQ(Engine::Split(run.output, '\n').size(), 2u) << run.output;
  }
}

TEST(Play, EndsCleanlyWhenInterrupted) {
  const Outcome run = Play("& game=$!; sleep 0.5; kill -INT $game; wait $game");
  EXPECT_EQ(run.exitCode, 0) << run.output;
  EXPECT_NE(run.output.find(" frames in "), std::string::npos) << run.output;
}

}  // namespace
