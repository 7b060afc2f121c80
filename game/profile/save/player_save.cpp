/*
 * Reads the player's profile from its file and decides when it may be written back.
 * LoadFromStorage reads the version file first, then the profile, and hands it to OnSaveLoaded,
 * which sets IsLoaded; until that is set, SaveToStorage refuses. Writing is asynchronous:
 * SaveToStorage takes a snapshot and keeps its write in stored_, ReachesDisk turns a failed write
 * into a profile still marked as changed, and FinishSaving passes the profile to the net records
 * only after the disk has it. After a wait, the coroutines test their Ref before they touch the
 * profile, which may be gone by then.
 */
#include "game/profile/save/player_save.h"

#include "engine/base/log.h"
#include "engine/device/device_facts.h"
#include "engine/device/digest.h"
#include "game/core/async/more_async.h"
#include "game/core/owned_things.h"
#include "game/items/inventories/inventory.h"
#include "game/network/net_manager.h"
#include "game/network/players/net_accounts.h"
#include "game/network/players/net_records.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/save/saved_profile.h"
#include "game/profile/save/version_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

static void TrackLoading(const std::string& eventName) {
  if (auto* tracking = FindTracking()) {
    tracking->TrackEvent(eventName, {{"user", Engine::DeviceFacts::Get().UniqueIdentifier}, {"location", "Load"}});
  }
}

// Who has the device's identifier can log in with it, so the file holds only its digest.
static std::string AccountOfThisDevice() {
  return Engine::Sha256Text(Engine::DeviceFacts::Get().UniqueIdentifier);
}

static void ReportLoadError() {
  TrackLoading("SaveError");
  Engine::Log::Error("Error loading save file: {0}", Engine::CaughtErrorText());
}

bool PlayerSave::LoadFromStorage() {
  if (!ShouldSave()) return false;
  if (profile_.IsLoaded) return true;
  VersionComponent version;
  SavedProfile saved;
  try {
    version = SavedVersion();
    isVersionSaved_ = version.IsOfCode();
    const auto found = saveLoadManager_.LoadAndReplace(saved);
    // Noted before the early return, so that the title can tell of a damaged file even when
    // nothing could be read from it.
    DamagedFile = found.Damaged;
    if (!found) return false;
    // What only the newer game knows is gone with the next save.
    if (version.IsNewerThanCode()) DamagedFile = SaveLoadManager::KeepAside(saved);
  } catch (...) {
    ReportLoadError();
    Engine::Log::Error("The save file stays as it is: nothing of this run will be saved");
    mustKeepFile_ = true;
    return false;
  }
  // A save without an account counts as this device's own. A save with another digest is still
  // loaded and can be played, but SaveToStorage refuses until TakeOver or DeleteProfileSave clears
  // the flag.
  isOfAnotherAccount_ = !saved.Account.empty() && saved.Account != AccountOfThisDevice();
  try {
    OnSaveLoaded(std::move(saved));
    // OnSaveLoaded catches its own errors, so only IsLoaded tells whether there is a profile to
    // upgrade. A save from a newer version comes through here too.
    if (!version.IsOfCode() && profile_.IsLoaded) UpgradeToNewestVersion();
    if (auto* net = FindNet()) net->Accounts.ConfigurePushNotes();
  } catch (...) {
    ReportLoadError();
  }
  // Also true when the profile could not be set up: a save was found, and the caller must not take
  // the player for a new one.
  return true;
}

void PlayerSave::OnSaveLoaded(SavedProfile saved) {
  try {
    TrackLoading("SaveLoaded");
    profile_.Restore(std::move(saved));
    profile_.ProfileLoaded.Raise();
    // Comes last, so that an exception from Restore or from a ProfileLoaded handler leaves it
    // false and SaveToStorage won't write a half-restored profile.
    profile_.IsLoaded = true;
  } catch (...) {
    Engine::Log::Error("{0}", Engine::CaughtErrorText());
    Engine::Log::Error("The profile could not be set up: nothing of this run will be saved");
    SaveLoadManager::KeepAside(SavedProfile());
  }
}

// Without a version file this gives 0.0, which is not the code's 0.12, so such a save goes through
// the upgrade.
VersionComponent PlayerSave::SavedVersion() {
  VersionComponent version;
  saveLoadManager_.LoadAndReplace(version);
  return version;
}

bool PlayerSave::CheckVersion() {
  return ShouldSave() && SavedVersion().IsOfCode();
}

bool PlayerSave::UpdateVersion() {
  if (!ShouldSave()) return false;
  MoreAsync::FireAndForgetTask(SaveVersion());
  return true;
}

Engine::Task<> PlayerSave::SaveVersion() {
  VersionComponent version;
  version.MajorVersion = VersionComponent::CodeMajorVersion;
  version.MinorVersion = VersionComponent::CodeMinorVersion;
  // Set before the write has ended, so that saves in the meantime don't start it again. If it
  // fails, the result below sets it back to false and the next SaveToStorage tries once more.
  isVersionSaved_ = true;
  const Engine::Ref profile(profile_);
  const bool isSaved = co_await ReachesDisk(profile, saveLoadManager_.Save(version));
  if (profile) profile->Save.isVersionSaved_ = isSaved;
}

void PlayerSave::UpgradeToNewestVersion() {
  PlayerQuests& quests = profile_.Quests;
  // A player who completed this quest before gets the access to seasons here.
  const auto opensSeasons = quests.GetQuest(EQuestCategory::Onboarding, "Onboarding02_UpgradeGrimoireLevel4");
  if (opensSeasons && opensSeasons->IsCompleted()) {
    quests.CanAccessSeason = true;
    MarkProfileAsChanged();
  }
  UpdateVersion();
}

// What the player has only gathered for a recovery is saved as still lost: its building doesn't save it.
static std::shared_ptr<Inventory> AllThatIsLost(const SavedProfile& saved) {
  Items gathered;
  for (const auto& building : saved.Homebase.Buildings) {
    const auto* station = dynamic_cast<const RodivBuildingInstance*>(building.get());
    // Once the recovery has started, the station's items are no longer counted as lost.
    if (!station || !station->PreRecoveryInventory || station->RecoveryStarted()) continue;
    std::ranges::copy(station->PreRecoveryInventory->GetAllItems(), std::back_inserter(gathered));
  }
  const std::shared_ptr<Inventory> lost = saved.Inventories.lostInventory;
  if (gathered.empty()) return lost;

  // A new inventory is filled, as the one in the snapshot may be shared with the running profile
  // and must not grow with each save. With 3 items lost and 2 gathered, the file is offered 5
  // while the old inventory keeps its 3.
  const auto all = std::make_shared<Inventory>(/*autoResize=*/true);
  all->TryAddRange(lost->GetAllItems());
  all->TryAddRange(gathered);
  return all;
}

bool PlayerSave::SaveToStorage() {
  if (!ShouldSave() || saveBuffering_.IsBuffering()) return false;
  // Stands before the next check, so that a save refused there also waits a whole interval before
  // the next try.
  ResetAutoSaveTimer();
  if (!profile_.IsLoaded || mustKeepFile_ || isOfAnotherAccount_) return false;
  Engine::Log::Information("SaveToStorage");
  SavedProfile saved = profile_.Saved();
  saved.Inventories.lostInventory = AllThatIsLost(saved);
  saved.Account = AccountOfThisDevice();
  // Kept as a member because Stored() and FinishSaving both wait for this same task.
  stored_ = saveLoadManager_.Save(saved);
  if (!isVersionSaved_) UpdateVersion();
  MoreAsync::FireAndForgetTask(FinishSaving(profile_));
  return true;
}

// After a save that fails the profile stays changed, so the next one is tried when the interval has passed.
Engine::Task<bool> PlayerSave::ReachesDisk(Engine::Ref<PlayerProfileComponent> profile, Engine::Task<> saving) {
  // Only a std::system_error counts as a failed write; other exceptions go on to whoever waits for
  // this task.
  try {
    co_await saving;
    co_return true;
  } catch (const std::system_error& error) {
    Engine::Log::Error("The profile can't be saved: {0}", error.what());
  }
  if (profile) {
    profile->Save.ProfileChanged = true;
    profile->Save.Disk.Note(/*takesSaves=*/false);
  }
  co_return false;
}

Engine::Task<> PlayerSave::FinishSaving(Engine::Ref<PlayerProfileComponent> profile) {
  if (!co_await ReachesDisk(profile, profile->Save.stored_) || !profile) co_return;
  profile->Save.Disk.Note(/*takesSaves=*/true);
  if (NetManager* net = FindNet()) net->Records.SaveProfile(*profile, /*force=*/false);
}

void PlayerSave::TryDisk() {
  if (!ShouldSave()) return;
  // Where SaveToStorage would refuse anyway, the disk is reported as not taking saves without a
  // trial.
  if (mustKeepFile_ || !profile_.IsLoaded) return Disk.Note(/*takesSaves=*/false);
  MoreAsync::FireAndForgetTask(ReachesDisk(profile_, SaveLoadManager::TryToWrite(SavedProfile())));
}

std::string PlayerSave::GetSaveAsString() {
  SaveToStorage();
  // Reading waits for the save just started. If that save was refused, the text is that of the
  // file as it was.
  return SaveLoadManager::ReadSaveFileAsString(SavedProfile());
}

void PlayerSave::DeleteProfileSave(bool disableSaving) {
  // Set before the reset, so that with true no save can follow from it.
  Debug_DisableAllSaving = disableSaving;
  SaveLoadManager::DeleteSave(SavedProfile());
  // Both flags protected the file that has just been deleted.
  mustKeepFile_ = isOfAnotherAccount_ = false;
  profile_.ResetProfile();
}

void PlayerSave::TakeOver() {
  isOfAnotherAccount_ = false;
  // The next automatic save then writes the file with this device's account.
  MarkProfileAsChanged(-1);
}

void PlayerSave::SetAutoSave(bool autoSave) {
  autoSave_ = autoSave;
  ResetAutoSaveTimer();
}

void PlayerSave::ResetAutoSaveTimer() {
  constexpr int secondsInLevels = 15;  // what was gathered can't be found there again
  // With the usual 180 seconds an encounter shortens the wait to 15; an interval of 10 would stay
  // 10.
  const int interval = profile_.Outing.HasEncounter() ? std::min(secondsInLevels, AutoSaveInterval) : AutoSaveInterval;
  NextSaveDate = Engine::DeviceClock::Utc() + std::chrono::seconds(interval);
}

// A date further away than any wait is from before the device's clock was put back.
bool PlayerSave::IsSaveDue() const {
  const Engine::DateTime now = Engine::DeviceClock::Utc();
  // With an interval of 180 and a save due at 12:03, a clock put back to 11:00 makes it due at
  // once, as 12:03 is later than 11:03. Otherwise nothing would be saved for an hour.
  return NextSaveDate < now || NextSaveDate > now + std::chrono::seconds(AutoSaveInterval);
}

void PlayerSave::UpdateAutoSave() {
  if (!ShouldSave() || !autoSave_ || !ProfileChanged || !IsSaveDue()) return;
  // Cleared before the save, because a write that fails sets it again and that mark must not be
  // lost.
  ProfileChanged = false;
  SaveToStorage();
}

}  // namespace Game
