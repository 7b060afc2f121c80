#pragma once

#include "game/core/async/call_buffer.h"
#include "game/profile/profile_part.h"
#include "game/profile/save/disk_news.h"
#include "game/profile/save/save_load_manager.h"
#include "game/profile/save/version_component.h"

namespace Game {

class PlayerProfileComponent;
class SavedProfile;

// The profile's file: when it is written, and what becomes of the profile when it is read.
class PlayerSave : public ProfileChanges {
 public:
  explicit PlayerSave(PlayerProfileComponent& profile) : profile_(profile) {}

  int AutoSaveInterval = 180;  // seconds
  bool Debug_DisableAllSaving = false;

  bool LoadFromStorage();  // false when there is nothing to load
  bool SaveToStorage();    // false when it isn't allowed now
  // Ends when the latest save is on the disk, with an error if it can't be written.
  const Engine::Task<>& Stored() const { return stored_; }
  bool ShouldSave() const { return !Debug_DisableAllSaving; }
  bool AutoSave() const { return autoSave_; }
  void SetAutoSave(bool autoSave);
  void ResetAutoSaveTimer();
  void UpdateAutoSave();  // now and then
  void BeginSaveBuffering() { saveBuffering_.Begin(); }
  bool EndSaveBuffering() { return saveBuffering_.End(); }  // makes up for the saves meanwhile with one
  void DeleteProfileSave(bool disableSaving);
  std::string GetSaveAsString();

  DiskNews Disk;
  void TryDisk();  // before there is anything to lose

  // For the title to tell: where the file is kept from which some could not be read. Empty when all of it could.
  std::string DamagedFile;
  // The save was made by another account than this device has. Until the player takes it over, nothing is saved.
  bool IsOfAnotherAccount() const { return isOfAnotherAccount_; }
  void TakeOver();

  void Initialize() { saveLoadManager_.Initialize(); }  // once the tables are there
  bool CheckVersion();                                  // whether the save was made by this version of the game
  bool UpdateVersion();

 private:
  bool IsSaveDue() const;
  VersionComponent SavedVersion();
  Engine::Task<> SaveVersion();
  static Engine::Task<bool> ReachesDisk(Engine::Ref<PlayerProfileComponent> profile, Engine::Task<> saving);
  static Engine::Task<> FinishSaving(Engine::Ref<PlayerProfileComponent> profile);
  void OnSaveLoaded(SavedProfile saved);
  void UpgradeToNewestVersion();

  PlayerProfileComponent& profile_;
  SaveLoadManager saveLoadManager_;
  CallBuffer<bool> saveBuffering_{[this] { return SaveToStorage(); }};
  Engine::Task<> stored_ = Engine::Task<>::Completed();
  bool isVersionSaved_ = false;
  bool autoSave_ = true;
  bool mustKeepFile_ = false;  // it could be neither read nor copied
  bool isOfAnotherAccount_ = false;
};

}  // namespace Game
