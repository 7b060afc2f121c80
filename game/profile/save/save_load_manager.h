#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/profile/save/persistent_data.h"
#include "game/profile/save/save_serializer.h"

namespace Game {

// The files that objects are saved in. For "profile.json" these may lie side by side:
//
//   profile.json             the last save; a new one takes its place only when it is complete
//   profile.json.bak         the same again, for the day when that one is damaged
//   profile.json.damaged-1   what could not be read whole, as it was found; nothing ever deletes it
//
// What the device refuses is thrown as a std::system_error.
class SaveLoadManager {
 public:
  Engine::Event<> OnProfileLoaded;

  // Below the data folder
  static std::string DetermineSavePath(std::string_view folderName);
  static std::string DetermineSaveFileName(std::string_view fileName, SaveFileExtension extension);
  static std::string PathOf(const IPersistentData& data);

  void Initialize() { jsonSerializer_ = MakeSaveSerializer(); }

  template <std::derived_from<IPersistentData> T>
  void Save(const T& data) {
    Write(PathOf(data), jsonSerializer_->Write(data));
  }
  // Makes the object what the file says, and the rest of it new. A damaged file gives way to its backup; without one,
  // it counts as far as it can be read. False when there is no file, or nothing of it.
  template <std::derived_from<IPersistentData> T>
  bool LoadAndReplace(T& data) {
    return Load(data, [&](const Engine::Json& document) {
      data = T();
      jsonSerializer_->Fill(document, data);
    });
  }

  static std::string ReadSaveFileAsString(const IPersistentData& data);  // empty when it can't be read
  static std::vector<std::string> List(std::string_view folderName);
  static void DeleteSave(const IPersistentData& data);  // and its backup
  static void BackupSave(const IPersistentData& data);
  static void RestoreBackupSave(const IPersistentData& data);
  static void KeepAsDamaged(const std::string& path);

 private:
  using Replace = std::function<void(const Engine::Json&)>;

  static void Write(const std::string& path, const Engine::Json& document);
  bool Load(const IPersistentData& data, const Replace& replace);
  static bool ReadWhole(const std::string& path, const Replace& replace);
  static bool ReadBackup(const IPersistentData& data, const Replace& replace);
  static bool ReadBeginning(const std::string& path, const Replace& replace);

  std::unique_ptr<Engine::Serializer> jsonSerializer_ = MakeSaveSerializer();
};

}  // namespace Game
