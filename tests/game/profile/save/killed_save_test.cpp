#include <csignal>
#include <random>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>

#include "game/profile/save/save_load_manager.h"
#include "save_fixture.h"

namespace Game {
namespace {

class KilledSave : public SaveFixture {
 protected:
  // What the child process tells while it runs
  struct Progress {
    std::atomic<int> begun = 0;
    std::atomic<int> finished = 0;
  };

  KilledSave()
      : progress_(new(mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0))
                      Progress) {}
  ~KilledSave() override { munmap(progress_, sizeof(Progress)); }

  // The number stands near both ends of the file.
  static void SaveNumber(int number) {
    Profile().lastTrackedQuestID = Engine::ToText(number);
    SaveAs(Engine::ToText(number));
  }

  void SaveInChildAndKillIt(int savedNumber, std::chrono::duration<double> delay) {
    progress_->begun = progress_->finished = savedNumber;
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) {
      for (int saves = 0; saves < 1000; ++saves) {
        SaveNumber(++progress_->begun);
        ++progress_->finished;
      }
      _exit(0);
    }
    while (progress_->begun == savedNumber) std::this_thread::sleep_for(std::chrono::microseconds(50));
    std::this_thread::sleep_for(delay);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
  }

  Progress* progress_;
};

TEST_F(KilledSave, LeavesThatSaveOrTheOneBefore) {
  SaveNumber(0);
  const auto start = std::chrono::steady_clock::now();
  SaveNumber(0);
  const std::chrono::duration<double> oneSave = std::chrono::steady_clock::now() - start;

  std::mt19937 random(std::random_device{}());
  int number = 0;
  for (int kills = 0; kills < 200; ++kills) {
    const double share = std::uniform_real_distribution(0.0, 2.0)(random);
    SaveInChildAndKillIt(number, std::min(oneSave, std::chrono::duration<double>(0.02)) * share);

    SavedProfile found;
    ASSERT_TRUE(SaveLoadManager().LoadAndReplace(found));
    ASSERT_EQ(found.lastTrackedQuestID, found.Player.PlayerName);
    number = Engine::Parse<int>(found.lastTrackedQuestID).value_or(-1);
    ASSERT_GE(number, progress_->finished);
    ASSERT_LE(number, progress_->begun);
    ASSERT_EQ(SaveLoadManager::List("Meta").size(), 4u)
        << "two files with their backups: nothing damaged or unfinished";
  }
}

}  // namespace
}  // namespace Game
