#include <csignal>
#include <sys/ptrace.h>
#include <sys/wait.h>

#include "game/profile/save/save_load_manager.h"
#include "save_fixture.h"

namespace Game {
namespace {

class KilledSave : public SaveFixture {
 protected:
  // The number stands near both ends of the file.
  static void SaveNumber(int number) {
    Profile().lastTrackedQuestID = Engine::ToText(number);
    SaveAs(Engine::ToText(number));
  }

  // Files change only in calls to the system, so the moments before and after each call are all that there are. The
  // child is led from one to the next. False when it has finished its save before that one.
  static bool KillAtMoment(int moment, int number) {
    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("There is no child process");
    if (child == 0) {
      if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(1);
      std::raise(SIGSTOP);
      SaveNumber(number);
      _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    for (int passed = 0; passed < moment && WIFSTOPPED(status); ++passed) {
      ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
      waitpid(child, &status, 0);
    }
    if (!WIFSTOPPED(status)) return false;
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    return true;
  }
};

TEST_F(KilledSave, LeavesThatSaveOrTheOneBefore) {
  int saved = 0, moment = 0;
  SaveNumber(saved);
  for (bool wasKilled = true; wasKilled;) {
    wasKilled = KillAtMoment(moment, moment + 1);
    ++moment;
    SavedProfile found;
    ASSERT_TRUE(SaveLoadManager().LoadAndReplace(found)) << moment;
    ASSERT_EQ(found.lastTrackedQuestID, found.Player.PlayerName) << moment;
    const int number = Engine::Parse<int>(found.lastTrackedQuestID).value_or(-1);
    ASSERT_TRUE(number == saved || number == moment) << number << " at " << moment;
    ASSERT_EQ(SaveLoadManager::List("Meta").size(), 4u) << "two files and their backups, nothing else, at " << moment;
    saved = number;
  }
  if (moment == 1) GTEST_SKIP() << "This machine lets no process trace its child";
  EXPECT_EQ(saved, moment) << "the save that nobody has killed";
  std::cout << moment - 1 << " kills" << std::endl;
}

}  // namespace
}  // namespace Game
