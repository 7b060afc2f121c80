/*
 * Starts the real program through a shell and judges it by its exit code, its output and the files
 * it leaves. Play does the running and can send a signal once the output has reached a certain
 * point. The game inherits the environment of the test, so tests steer it with variables as well
 * as with arguments. Files are read and written through the same data folder that the game uses.
 */
#include <array>
#include <csignal>
#include <cstdio>
#include <regex>
#include <sys/wait.h>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/device/folder_lock.h"
#include "engine/gpu/picture.h"
#include "engine/json/json.h"

namespace {

struct Outcome {
  int exitCode;
  std::string output;  // of both kinds
};

// Runs the game itself, as a shell would. It is interrupted as soon as its output asks for that. A terminal that closes
// (SIGHUP) says so twice, and nobody reads on; that also counts in tests that run without one.
Outcome Play(const std::string& arguments, bool (*isInterruptedAt)(const std::string& output) = nullptr,
             int signal = SIGINT) {
  // The shell prints its process number and then becomes env, which becomes the game, so the
  // number stays good for kill. HUP gets its default action back because an ignored signal would
  // stay ignored across exec. The arguments go through the shell, which lets a test use
  // redirections.
  std::FILE* game =
      popen(("echo $$; exec env --default-signal=HUP " GAME_PROGRAM " " + arguments + " 2>&1").c_str(), "r");
  int process = 0;
  // The line break in the format also skips blank space that follows, so the output begins with
  // the first visible letter.
  EXPECT_EQ(std::fscanf(game, "%d\n", &process), 1);
  Outcome run{};
  // Read letter by letter, so that the signal goes out as soon as the awaited text is complete and
  // not when a buffer is full.
  for (int letter; (letter = std::fgetc(game)) != EOF;) {
    run.output += static_cast<char>(letter);
    if (isInterruptedAt && isInterruptedAt(run.output)) {
      kill(process, signal);
      // Forgotten after the first time, or each further letter could send the signal again. After
      // SIGINT and SIGTERM the rest of the output is still read.
      isInterruptedAt = nullptr;
      if (signal != SIGHUP) continue;
      kill(process, signal);
      break;
    }
  }
  // Closes the reading end and waits for the game. After the break for SIGHUP the game may still
  // be writing, and then finds nobody there.
  const int status = pclose(game);
  // A game that a signal has killed gives -1, which matches neither the 0 nor the 1 that tests
  // expect.
  run.exitCode = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
  return run;
}

TEST(Play, RunsTheMainSceneForSoManyFrames) {
  const Outcome run = Play("--headless --frames 40");
  EXPECT_EQ(run.exitCode, 0) << run.output;
  EXPECT_NE(run.output.find("Scene Main"), std::string::npos) << run.output;
  EXPECT_TRUE(std::regex_search(run.output, std::regex("\nData: \\d+ tables, \\d+ records, "))) << run.output;
  EXPECT_NE(run.output.find("\n40 frames in "), std::string::npos) << run.output;
}

// A downloaded table takes the place of the shipped one.
class PlayWithDownloads : public testing::TestWithParam<std::array<std::string, 3>> {
 protected:
  // The members below are set before this body runs, so table and rows can be used here.
  PlayWithDownloads() { Engine::DataFiles().Write(Engine::Format("DB/{0}.json", table), rows); }

  const std::string &table = GetParam()[0], &rows = GetParam()[1], &error = GetParam()[2];
};
// The first table isn't valid JSON: column 16 is the brace after the stray comma. The second can
// be parsed, but its row 2 has a word where Level needs a number.
INSTANTIATE_TEST_SUITE_P(, PlayWithDownloads,
                         testing::Values(std::array<std::string, 3>{"ResourceData", R"([{"ID": "Wood",}])",
                                                                    "Table \"ResourceData\": line 1, column 16: "},
                                         std::array<std::string, 3>{"BuildingData",
                                                                    R"([{"ID": "Hut"}, {"Level": "high"}])",
                                                                    "Table \"BuildingData\", row 2: Level: "}));

TEST_P(PlayWithDownloads, DropsThemWhenTheyAreBroken) {
  const Outcome run = Play("--headless --frames 100");
  EXPECT_EQ(run.exitCode, 0) << run.output;
  EXPECT_NE(run.output.find(error), std::string::npos) << run.output;
  EXPECT_NE(run.output.find("Loading completed"), std::string::npos) << run.output;
  // The broken download is gone from the folder, so the next start won't meet it again.
  EXPECT_TRUE(Engine::DataFiles().List("DB").empty());
}

TEST_P(PlayWithDownloads, EndsWithThePlaceOfBrokenDataThatStays) {
  const std::string manifest = Engine::Format("Manifest/DB/{0}.manifest", table);
  // A folder with something in it lies where the manifest's file would be, and removing a file
  // doesn't remove that. The run has no limit of frames, so it has to end by itself.
  std::filesystem::create_directories(Engine::DataFiles().Folder() / manifest / "in the way");
  const Outcome run = Play("--headless");
  EXPECT_EQ(run.exitCode, 1) << run.output;
  EXPECT_NE(run.output.find(error), std::string::npos) << run.output;
}

TEST(Play, RunsItsOwnServerOrKeepsAFolderForTheOneThatItJoins) {
  EXPECT_EQ(Play("--headless --frames 1 --server 127.0.0.1:1").exitCode, 0);
  EXPECT_TRUE(std::filesystem::exists(Engine::DataFiles().Folder() / "servers/localhost_1"));
  // Checked between the two runs, because the second one, with its own server, makes this file.
  EXPECT_FALSE(Engine::DataFiles().Exists("server.sqlite"));
  EXPECT_EQ(Play("--headless --frames 1 --cheats").exitCode, 0);
  EXPECT_TRUE(Engine::DataFiles().Exists("server.sqlite"));
}

TEST(Play, RefusesWhatItDoesNotUnderstandWithOneLine) {
  for (const char* arguments : {"--fames 3", "--frames", "--frames many", "--frames -1", "--headless now", "--size 640",
                                "--size 0x1", "--seed", "--script", "--headless --scene", "--server a/b",
                                "--server localhost --cheats", "--server localhost --distance 9"}) {
    const Outcome run = Play(arguments);
    EXPECT_EQ(run.exitCode, 1) << arguments;
    // Two pieces are one line and the nothing after its line break.
    EXPECT_EQ(Engine::Split(run.output, '\n').size(), 2u) << run.output;
  }
}

TEST(Play, SaysWhichScenesItCantBeginWith) {
  for (const std::string scene : {"Homebase", "Forest_Easy_Day"}) {
    const Outcome run = Play("--headless --frames 9 --scene " + scene);
    EXPECT_EQ(run.exitCode, 1) << scene;
    // Trimmed first, or the last piece would be the empty one after the final line break.
    EXPECT_TRUE(Engine::Split(Engine::Trim(run.output), '\n').back().starts_with(scene)) << run.output;
  }
}

class InterruptedPlay : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(, InterruptedPlay, testing::Values(SIGINT, SIGTERM, SIGHUP));

TEST_P(InterruptedPlay, SavesAndLoadsTheNextTime) {
  // So many frames that only the signal can end the run within the test's time.
  const Outcome first = Play(
      "--headless --frames 1000000000",
      [](const std::string& output) { return output.ends_with("TASK>> Loading completed.\n"); }, GetParam());
  EXPECT_EQ(first.exitCode, 0) << first.output;
  const std::string path = "Data/Meta/profile.json";
  Engine::Json saved = Engine::ParseJson(Engine::DataFiles().Read(path));
  // The name is changed by hand between the runs. The second run must both load it and save it:
  // its output shows that it has saved, and the name in the file then shows that it saved what it
  // had loaded.
  saved["Player"]["PlayerName"] = "Ivo";
  Engine::DataFiles().Write(path, Engine::PrintJson(saved));

  const Outcome second = Play("--headless");
  EXPECT_NE(second.output.find("SaveToStorage"), std::string::npos) << second.output;
  EXPECT_NE(Engine::DataFiles().Read(path).find(R"("PlayerName": "Ivo")"), std::string::npos);
}

TEST(Play, RefusesADataFolderThatAnotherGameUses) {
  // Held by the test's own process until the end of the test, so the game meets a folder that is
  // in use.
  const Engine::FolderLock otherGame(Engine::DataFiles().Folder());
  const Outcome run = Play("--headless");
  EXPECT_EQ(run.exitCode, 1);
  EXPECT_EQ(run.output, "Another game is running with the folder " + Engine::DataFiles().Folder().string() + "\n");
}

TEST(Play, EndsCleanlyWhenInterrupted) {
  // With these the game opens its window and its sound without a screen or a sound device. They
  // are taken back before the checks, so that later games don't inherit them.
  setenv("SDL_VIDEODRIVER", "offscreen", true);
  setenv("ALSOFT_DRIVERS", "none", true);
  const Outcome run =
      Play("--size 64x36", [](const std::string& output) { return output.find("Scene Main") != std::string::npos; });
  unsetenv("SDL_VIDEODRIVER");
  unsetenv("ALSOFT_DRIVERS");
  EXPECT_EQ(run.exitCode, 0) << run.output;
  EXPECT_NE(run.output.find(" frames in "), std::string::npos) << run.output;
}

TEST(Play, SaysInOneLineThatThereIsNoDisplay) {
  // Without these variables SDL has no display to find, and without --headless the game wants a
  // window.
  for (const char* setting : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"}) unsetenv(setting);
  const Outcome run = Play("");
  EXPECT_EQ(run.exitCode, 1);
  EXPECT_EQ(run.output, "There is no display to open a window on. With --headless the game runs without one.\n");
}

TEST(Play, PlaysAScriptAndTakesItsPicture) {
  const std::string folder = Engine::DataFiles().Folder();
  // A comment and a blank line are allowed between steps, and the last line needs no line break.
  Engine::DataFiles().Write("steps", "# at the start\nwait 0.5\n\npicture " + folder + "/pictures/start.png");
  const Outcome run = Play("--headless --size 320x180 --seed 7 --script " + folder + "/steps");
  EXPECT_EQ(run.exitCode, 0) << run.output;
  // 0.5 s at 60 frames a second are 30 frames; the picture adds none.
  EXPECT_NE(run.output.find("\n30 frames in "), std::string::npos) << run.output;
  const auto picture = Engine::DecodePicture(Engine::DataFiles().Read("pictures/start.png"));
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->Size(), (Engine::PixelSize{320, 180}));
}

TEST(Play, EndsWithTheLineOfTheStandardInputThatFails) {
  // The script comes as a here document. Play appends its own redirection to the end, where the #
  // turns it into a comment; that is why 2>&1 already stands in the first line.
  const Outcome run = Play("--headless --script - 2>&1 <<END\nwait 0.1\ntap Nothing\nwait 1\nEND\n#");
  EXPECT_EQ(run.exitCode, 1);
  EXPECT_NE(run.output.find("\nLine 2 (tap Nothing): Nothing can't be seen.\n"), std::string::npos) << run.output;
}

// Below a file nothing can be made, whatever rights the test has.
TEST(Play, GoesOnInAFolderThatCanNotBeWritten) {
  Engine::DataFiles().Write("file", "");
  const std::string folder = Engine::DataFiles().Folder();
  setenv("GAME_DATA_FOLDER", (folder + "/file/data").c_str(), true);
  const Outcome run = Play("--headless --frames 200");
  // Set back before the checks, since this process and the games it starts later share the
  // variable.
  setenv("GAME_DATA_FOLDER", folder.c_str(), true);
  EXPECT_EQ(run.exitCode, 0) << run.output;
  // Together these lines show that the game has noticed the folder, logged in all the same, played
  // all its frames and tried to save.
  for (const char* line :
       {"The server's database can't be written", "Logged into Rovazoda", "\n200 frames in ", "Data/Meta"}) {
    EXPECT_NE(run.output.find(line), std::string::npos) << line << " in " << run.output;
  }
}

}  // namespace
