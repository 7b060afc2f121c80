/*
 * Drives the automatic save by moving the device's clock and running the frame loop, then counts
 * the log lines that name SaveToStorage. A change is marked with the seconds it may wait, and the
 * time since the last save counts as well. The other tests cover what holds a save back:
 * buffering, a deleted save and a full disk.
 */
#include "full_disk.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/save/player_save.h"
#include "save_fixture.h"

namespace Game {
namespace {

class Autosave : public SaveFixture {
 protected:
  // The log is cleared first, so the count covers this one step. Negative seconds put the clock
  // back.
  int SavesAfter(int seconds) {
    log_.lines.clear();
    Engine::DeviceClock::Replace(Engine::DeviceClock::Utc() + std::chrono::seconds(seconds));
    Engine::FrameLoop::StepThrough(0.1);
    return CountInLog("SaveToStorage");
  }
};

TEST_F(Autosave, ComesWhenSomethingHasChangedAndItsTimeHasPassed) {
  EXPECT_EQ(SavesAfter(1000), 0);
  Profile().MarkProfileAsChanged(0);
  EXPECT_EQ(SavesAfter(0), 1);
  Profile().MarkProfileAsChanged(0);
  // The waits add up to 181 seconds since the last save: at 170 nothing is due, at 181 it is,
  // although the second mark asked for 30 more.
  EXPECT_EQ(SavesAfter(170), 0);
  Profile().MarkProfileAsChanged(30);
  EXPECT_EQ(SavesAfter(11), 1) << "nothing puts a save off";
  Profile().MarkProfileAsChanged(30);
  EXPECT_EQ(SavesAfter(29), 0);
  EXPECT_EQ(SavesAfter(2), 1);
  // A negative delay saves at the next step, where 0 still had to wait after a recent save.
  Profile().MarkProfileAsChanged(-1);
  EXPECT_EQ(SavesAfter(0), 1);

  Profile().MarkProfileAsChanged(0);
  EXPECT_EQ(SavesAfter(-86400), 1) << "the device's clock was put back";

  Profile().Save.SetAutoSave(false);
  Profile().MarkProfileAsChanged(-1);
  EXPECT_EQ(SavesAfter(1000), 0);
}

TEST_F(Autosave, BufferedSavesBecomeOne) {
  PlayerSave& save = Profile().Save;
  save.BeginSaveBuffering();
  // Two begins need two ends: the first end writes nothing and answers false, the second makes the
  // one write.
  save.BeginSaveBuffering();
  EXPECT_FALSE(save.SaveToStorage() || save.SaveToStorage() || save.EndSaveBuffering());
  EXPECT_FALSE(Files().Exists(file));
  EXPECT_TRUE(save.EndSaveBuffering());
  EXPECT_EQ(CountInLog("SaveToStorage"), 1);
}

TEST_F(Autosave, DeletingTheSaveCanSwitchSavingOff) {
  SaveAs("Ivo");
  Profile().Save.DeleteProfileSave(/*disableSaving=*/true);
  EXPECT_EQ(Profile().Identity.PlayerName(), "");
  Profile().MarkProfileAsChanged(-1);
  EXPECT_EQ(SavesAfter(1000), 0);
  EXPECT_EQ(Profile().Save.GetSaveAsString(), "");
  EXPECT_FALSE(Files().Exists(backup));
}

TEST_F(Autosave, AFullDiskKeepsTheOldSaveAndIsTriedAgain) {
  SaveAs("Before");
  // The whole folder is compared, so a leftover of the failed write would show, too.
  const auto files = Files().ReadAll("Data");
  Profile().Identity.ApplyChangePlayerName("After");
  {
    // The disk is full only in this block. Nothing is changed after it, so the next save proves
    // that the failed one was still owed.
    const FullDisk disk;
    SavesAfter(181);
    EXPECT_FALSE(Profile().Save.Disk.TakesSaves());
  }
  EXPECT_EQ(CountInLog("Can't write"), 1);
  EXPECT_EQ(Files().ReadAll("Data"), files);
  EXPECT_EQ(SavesAfter(181), 1);
  EXPECT_TRUE(Profile().Save.Disk.TakesSaves());
  EXPECT_EQ(Saved()["Player"]["PlayerName"], "After");
}

}  // namespace
}  // namespace Game
