/*
 * Checks that CopySqlite leaves either a whole copy or nothing under the wanted name. The fixture
 * fills a database with 50,000 random rows, and each test then lets the disk run out in the middle
 * of copying. In one the process dies at that moment, in the other the caller gets an error that
 * has to name the copy.
 */
#include <csignal>
#include <filesystem>
#include <sys/wait.h>
#include <unistd.h>

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "full_disk.h"
#include "server/storage/database.h"

namespace Server {
namespace {

class CopyOfADatabase : public testing::Test {
 protected:
  CopyOfADatabase() {
    const auto database = OpenSqlite(original);
    database->Run("CREATE TABLE notes (text TEXT)");
    // 100 random bytes give 200 hex digits, so 50,000 rows take about 10 MB, far more than the
    // room of 1 MiB.
    database->Run(R"(WITH RECURSIVE counted(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM counted WHERE n < 50000)
                     INSERT INTO notes SELECT hex(randomblob(100)) FROM counted)");
  }
  size_t FilesBesideIt() const {
    const std::filesystem::directory_iterator files(copy.parent_path());
    return static_cast<size_t>(std::distance(begin(files), end(files)));
  }

  const std::filesystem::path original = Engine::DataFiles().Folder() / "server.sqlite";
  const std::filesystem::path copy = Engine::DataFiles().Folder() / "copies/evening.sqlite";
};

TEST_F(CopyOfADatabase, IsWholeOrNotThereWhenTheProgramIsKilled) {
  const pid_t copying = fork();
  if (copying == 0) {
    const FullDisk tellsHowFarItIs(/*room=*/1 << 20);
    // SIGKILL ends the child in mid-copy without destructors or handlers, so nothing can be tidied
    // up.
    std::signal(SIGXFSZ, [](int) { std::raise(SIGKILL); });
    CopySqlite(original, copy);
    _exit(0);
  }
  int status = 0;
  waitpid(copying, &status, 0);
  ASSERT_TRUE(WIFSIGNALED(status));
  EXPECT_FALSE(std::filesystem::exists(copy));
  // Whatever the killed child left behind mustn't hinder the next copy.
  CopySqlite(original, copy);
  EXPECT_EQ(OpenSqlite(copy)->Number("SELECT COUNT(*) FROM notes"), 50'000);
}

TEST_F(CopyOfADatabase, SaysWhichDiskIsFull) {
  std::filesystem::create_directories(copy.parent_path());
  const FullDisk disk(/*room=*/1 << 20);
  try {
    CopySqlite(original, copy);
    ADD_FAILURE() << "There was room.";
  } catch (const DatabaseError& error) {
    EXPECT_TRUE(std::string_view(error.what()).starts_with(copy.string() + ": ")) << error.what();
  }
  EXPECT_EQ(FilesBesideIt(), 0u);
}

}  // namespace
}  // namespace Server
