/*
 * Loads the player's profile, repairs what depends on it, and saves it on request or when the
 * timer is due. SaveToStorage writes nothing while IsLoaded is false or mustKeepFile_ is true, so
 * a file that couldn't be read isn't replaced by an empty profile. Changes are noted by
 * MarkProfileAsChanged, and UpdateAutoSave turns them into a save once nextSaveDate_ has passed.
 * The version is kept apart from the profile and decides whether a load is followed by an upgrade.
 */
#include "engine/base/log.h"
#include "engine/base/temporarily.h"
#include "engine/device/device_facts.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/inventory.h"
#include "game/network/net_manager.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/save/save_load_manager.h"
#include "game/profile/save/version_component.h"

namespace Game {

static void TrackLoading(const std::string& eventName) {
  if (auto* tracking = FindTracking()) {
    tracking->TrackEvent(eventName, {{"user", Engine::DeviceFacts::Get().UniqueIdentifier}, {"location", "Load"}});
  }
}

// To be called inside a catch, since CaughtErrorText tells of the error being handled.
static void ReportLoadError() {
  TrackLoading("SaveError");
  Engine::Log::Error("Error loading save file: {0}", Engine::CaughtErrorText());
}

bool PlayerProfileComponent::LoadFromStorage() {
  if (!ShouldSave()) return false;
  if (IsLoaded) return true;
  bool isOfThisVersion = false;
  try {
    isOfThisVersion = CheckVersion();
    if (!saveLoadManager_->LoadAndReplace<SavedProfile>(*this)) return false;
  } catch (...) {
    ReportLoadError();
    Engine::Log::Error("The save file stays as it is: nothing of this run will be saved");
    // A read that broke off may have filled part of the profile, so all that is saved goes back to
    // its defaults.
    static_cast<SavedProfile&>(*this) = SavedProfile();
    mustKeepFile_ = true;
    return false;
  }
  try {
    OnSaveLoaded();
    // OnSaveLoaded catches its own errors, so only IsLoaded tells whether it came through.
    if (!isOfThisVersion && IsLoaded) UpgradeToNewestVersion();
    if (auto* net = NetManager::Instance()) net->ConfigurePushNotes();
  } catch (...) {
    ReportLoadError();
  }
  return true;
}

void PlayerProfileComponent::OnSaveLoaded() {
  try {
    TrackLoading("SaveLoaded");
    RepairWhatWasLoaded();
    ProfileLoaded.Raise();
    // Set last: a listener that asks for a save during the setup is refused by SaveToStorage, and
    // an error on the way leaves the profile unloaded.
    IsLoaded = true;
  } catch (...) {
    Engine::Log::Error("{0}", Engine::CaughtErrorText());
    Engine::Log::Error("The profile could not be set up: nothing of this run will be saved");
    SaveLoadManager::KeepAsDamaged(SaveLoadManager::PathOf(*this));
  }
}

// Makes what the file doesn't hold, and what a damaged one has lost.
void PlayerProfileComponent::RepairWhatWasLoaded() {
  DropWhatIsUnusable();
  HQ = GetFirstFacilityOfSubCategory(CategoryRoles().HQ());
  UpdateStorageLimits();
  InitializeReadInventories();
  InitializeXP();
  if (Blueprints.empty()) InitializeBlueprints();
  FindPlaceInTheWorld();
}

// Also false when no version could be loaded, so LoadFromStorage then upgrades as well.
bool PlayerProfileComponent::CheckVersion() {
  VersionComponent version;
  return ShouldSave() && saveLoadManager_->LoadAndReplace(version) &&
         version.MajorVersion == VersionComponent::CodeMajorVersion &&
         version.MinorVersion == VersionComponent::CodeMinorVersion;
}

bool PlayerProfileComponent::UpdateVersion() {
  if (!ShouldSave()) return false;
  VersionComponent version;
  version.MajorVersion = VersionComponent::CodeMajorVersion;
  version.MinorVersion = VersionComponent::CodeMinorVersion;
  saveLoadManager_->Save(version);
  return true;
}

void PlayerProfileComponent::UpgradeToNewestVersion() {
  const Quest opensSeasons = GetQuest(EQuestCategory::Onboarding, "Onboarding02_UpgradeGrimoireLevel4");
  if (opensSeasons && opensSeasons->IsCompleted()) {
    CanAccessSeason = true;
    MarkProfileAsChanged();
  }
  UpdateVersion();
}

// What the player has only gathered for a recovery is saved as still lost: its building doesn't save it.
static std::shared_ptr<Inventory> AllThatIsLost(const SavedProfile& player) {
  ProfileContents::Items gathered;
  for (const auto& building : player.Buildings) {
    const auto* station = dynamic_cast<const RodivBuildingInstance*>(building.get());
    if (!station || !station->PreRecoveryInventory || station->RecoveryStarted()) continue;
    std::ranges::copy(station->PreRecoveryInventory->GetAllItems(), std::back_inserter(gathered));
  }
  if (gathered.empty()) return player.lostInventory;

  // A new inventory, so that joining the two doesn't change the one the player goes on with.
  const auto all = std::make_shared<Inventory>(/*autoResize=*/true);
  all->TryAddRange(player.lostInventory->GetAllItems());
  all->TryAddRange(gathered);
  return all;
}

bool PlayerProfileComponent::SaveToStorage() {
  if (!ShouldSave() || saveBuffering_.IsBuffering()) return false;
  // Comes before the attempt, so that after a save that throws the automatic one waits a full
  // AutoSaveInterval instead of being tried at each update.
  ResetAutoSaveTimer();
  if (!IsLoaded || mustKeepFile_) return false;
  Engine::Log::Information("SaveToStorage");
  {
    // The joined inventory stands in only within these braces; the game goes on with the player's
    // own.
    const Engine::Temporarily lost(lostInventory, AllThatIsLost(*this));
    saveLoadManager_->Save<SavedProfile>(*this);
  }
  // Written after the profile, so a save that throws leaves the old version in place.
  if (!CheckVersion()) UpdateVersion();
  if (auto* net = NetManager::Instance()) net->SaveProfile(*this, /*force=*/false);
  return true;
}

std::string PlayerProfileComponent::GetSaveAsString() {
  SaveToStorage();
  return SaveLoadManager::ReadSaveFileAsString(*this);
}

void PlayerProfileComponent::DeleteProfileSave(bool disableSaving) {
  Debug_DisableAllSaving = disableSaving;
  SaveLoadManager::DeleteSave(*this);
  // With the file deleted there is nothing left to keep, so this no longer holds back a save.
  mustKeepFile_ = false;
  ResetProfile();
}

void PlayerProfileComponent::MarkProfileAsChanged(int maxInterval) {
  ProfileChanged = true;
  if (maxInterval == 0) return;
  // Can only bring the save forward: if it is due in 60 seconds, 10 makes it 10 and 300 leaves it
  // at 60. An interval of 0 has left above and keeps the date.
  nextSaveDate_ = std::min(nextSaveDate_, Engine::DeviceClock::Utc() + std::chrono::seconds(maxInterval));
}

void PlayerProfileComponent::SetAutoSave(bool autoSave) {
  autoSave_ = autoSave;
  ResetAutoSaveTimer();
}

void PlayerProfileComponent::ResetAutoSaveTimer() {
  nextSaveDate_ = Engine::DeviceClock::Utc() + std::chrono::seconds(AutoSaveInterval);
}

// After a save that fails the profile stays changed, so the next one is tried when the interval has passed.
void PlayerProfileComponent::UpdateAutoSave() {
  if (!ShouldSave() || !autoSave_ || !ProfileChanged || Engine::DeviceClock::Utc() <= nextSaveDate_) return;
  SaveToStorage();
  ProfileChanged = false;
}

}  // namespace Game
