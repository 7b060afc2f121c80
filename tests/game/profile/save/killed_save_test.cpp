#include <csignal>
#include <sys/ptrace.h>
#include <sys/wait.h>

#include "game/profile/quest_book/player_quests.h"
#include "game/profile/save/save_load_manager.h"
#include "game/profile/save/saved_profile.h"
#include "save_fixture.h"

namespace Game {
namespace {

class KilledSave : public SaveFixture {
 protected:
  // The number stands near both ends of the file.
  static void SaveNumber(int number) {
    Profile().Quests.lastTrackedQuestID = Engine::ToText(number);
    SaveAs(Engine::ToText(number));
  }

  // Files change only in calls to the system, so the moments between two calls are all that there are. The
  // child is led from one to the next: it stops where a call begins and where it ends. False when it has finished its
  // work before that one.
  static bool KillAtMoment(int moment, const std::function<void()>& work) {
    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("There is no child process");
    if (child == 0) {
      if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(1);
      std::raise(SIGSTOP);
      work();
      _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    for (int passed = 0; passed < 2 * moment && WIFSTOPPED(status); ++passed) {
      ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
      waitpid(child, &status, 0);
    }
    if (!WIFSTOPPED(status)) return false;
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    return true;
  }

  // The last child does all of the work. What each one has left is looked at before the next begins.
  static void KillAtEveryMoment(const std::function<void()>& work, const std::function<void(bool wasKilled)>& check) {
    int kills = 0;
    for (; KillAtMoment(kills, work); ++kills) {
      ASSERT_NO_FATAL_FAILURE(check(true)) << "at moment " << kills;
    }
    if (kills == 0) GTEST_SKIP() << "This machine lets no process trace its child";
    check(false);
    std::cout << kills << " kills" << std::endl;
  }

  // As the next start would find it; none for a new player.
  static std::optional<int> LoadedNumber() {
    SavedProfile found;
    if (!SaveLoadManager().LoadAndReplace(found)) return std::nullopt;
    EXPECT_EQ(found.Quests.lastTrackedQuestID, found.Identity.Player.PlayerName);
    return Engine::Parse<int>(found.Quests.lastTrackedQuestID).value_or(-1);
  }
  static void DeleteAllFiles() { std::filesystem::remove_all(Files().Folder() / "Data"); }
};

TEST_F(KilledSave, LeavesThatSaveOrTheOneBefore) {
  int saved = 0, next = 1;
  SaveNumber(saved);
  KillAtEveryMoment([&] { SaveNumber(next); },
                    [&](bool wasKilled) {
                      const std::optional<int> number = LoadedNumber();
                      ASSERT_TRUE(number == next || (wasKilled && number == saved));
                      ASSERT_EQ(SaveLoadManager::List("Meta").size(), 4u)
                          << "two files and their backups, nothing else";
                      saved = *number;
                      ++next;
                    });
}

TEST_F(KilledSave, TheVeryFirstLeavesItselfOrANewPlayer) {
  DeleteAllFiles();
  KillAtEveryMoment([] { SaveNumber(1); },
                    [](bool wasKilled) {
                      const std::optional<int> number = LoadedNumber();
                      ASSERT_TRUE(number == 1 || (wasKilled && !number));
                      ASSERT_FALSE(Files().Exists(damagedCopy));
                      DeleteAllFiles();
                    });
}

TEST_F(KilledSave, TheRescueOfADamagedOneLosesNeitherItNorItsBackup) {
  SaveNumber(1);
  const std::string half = Files().Read(file).substr(0, 500);
  Files().Write(file, half);
  KillAtEveryMoment([] { LoadedNumber(); },
                    [&](bool) {
                      ASSERT_EQ(LoadedNumber(), 1);
                      ASSERT_EQ(Files().Read(damagedCopy), half);
                      Files().Delete(damagedCopy);
                      Files().Write(file, half);
                    });
}

}  // namespace
}  // namespace Game
