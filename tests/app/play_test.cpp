#include <csignal>
#include <cstdio>
#include <regex>
#include <sys/wait.h>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/device/folder_lock.h"

namespace {

struct Outcome {
  int exitCode;
  std::string output;  // of both kinds
};

// Runs the game itself, as a shell would. It is interrupted as soon as its output asks for that.
Outcome Play(const std::string& arguments, bool (*isInterruptedAt)(const std::string& output) = nullptr) {
  std::FILE* game = popen(("echo $$; exec " GAME_PROGRAM " " + arguments + " 2>&1").c_str(), "r");
  int process = 0;
  EXPECT_EQ(std::fscanf(game, "%d\n", &process), 1);
  Outcome run{};
  for (int letter; (letter = std::fgetc(game)) != EOF;) {
    run.output += static_cast<char>(letter);
    if (isInterruptedAt && isInterruptedAt(run.output)) {
      kill(process, SIGINT);
      isInterruptedAt = nullptr;
    }
  }
  const int status = pclose(game);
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
TEST(Play, EndsWithThePlaceOfBrokenData) {
  for (const auto& [table, rows, error] : {
           std::tuple("ResourceData", R"([{"ID": "Wood",}])", "Table \"ResourceData\": line 1, column 16: "),
           std::tuple("BuildingData", R"([{"ID": "Hut"}, {"Level": "high"}])",
                      "Table \"BuildingData\", row 2: Level: "),
       }) {
    const std::string path = Engine::Format("DB/{0}.json", table);
    Engine::DataFiles().Write(path, rows);
    const Outcome run = Play("--headless");
    Engine::DataFiles().Delete(path);
    EXPECT_EQ(run.exitCode, 1) << run.output;
    EXPECT_NE(run.output.find(error), std::string::npos) << run.output;
    EXPECT_EQ(std::ranges::count(run.output, '\n'), 2) << "the scene and the error, nothing else: " << run.output;
  }
}

TEST(Play, RefusesWhatItDoesNotUnderstandWithOneLine) {
  for (const char* arguments : {"--fames 3", "--frames", "--frames many", "--frames -1", "--headless now"}) {
    const Outcome run = Play(arguments);
    EXPECT_EQ(run.exitCode, 1) << arguments;
    EXPECT_EQ(Engine::Split(run.output, '\n').size(), 2u) << run.output;
  }
}

TEST(Play, SavesWhenInterruptedAndLoadsTheNextTime) {
  const Outcome first = Play("--headless --frames 1000000000",
                             [](const std::string& output) { return output.ends_with("TASK>> Loading completed.\n"); });
  EXPECT_EQ(first.exitCode, 0) << first.output;
  const std::string path = "Data/Meta/profile.json";
  const std::string saved = Engine::DataFiles().Read(path);
  Engine::DataFiles().Write(path, Engine::Replace(saved, R"("PlayerName": "")", R"("PlayerName": "Ivo")"));

  const Outcome second = Play("--headless");
  EXPECT_NE(second.output.find("SaveToStorage"), std::string::npos) << second.output;
  EXPECT_NE(Engine::DataFiles().Read(path).find(R"("PlayerName": "Ivo")"), std::string::npos);
}

TEST(Play, RefusesADataFolderThatAnotherGameUses) {
  const Engine::FolderLock otherGame(Engine::DataFiles().Folder());
  const Outcome run = Play("--headless");
  EXPECT_EQ(run.exitCode, 1);
  EXPECT_EQ(run.output, "Another game is running with the folder " + Engine::DataFiles().Folder().string() + "\n");
}

TEST(Play, EndsCleanlyWhenInterrupted) {
  const Outcome run =
      Play("", [](const std::string& output) { return output.find("Scene Main") != std::string::npos; });
  EXPECT_EQ(run.exitCode, 0) << run.output;
  EXPECT_NE(run.output.find(" frames in "), std::string::npos) << run.output;
}

}  // namespace
