#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/async/worker.h"
#include "engine/base/event.h"
#include "engine/device/safe_document.h"
#include "game/profile/save/persistent_data.h"
#include "game/profile/save/save_serializer.h"

namespace Game {

// The files that objects are saved in. What the device refuses is thrown as a std::system_error.
class SaveLoadManager {
 public:
  Engine::Event<> OnProfileLoaded;

  // Below the data folder
  static std::string DetermineSavePath(std::string_view folderName);
  static std::string DetermineSaveFileName(std::string_view fileName, SaveFileExtension extension);
  static std::string PathOf(const IPersistentData& data);

  void Initialize() { jsonSerializer_ = MakeSaveSerializer(); }

  // The task ends when it is on the disk. All else here waits for the saves before it.
  template <std::derived_from<IPersistentData> T>
  Engine::Task<> Save(const T& data) {
    return Engine::WorkInTurn::Run(
        [file = Engine::SafeDocument(Engine::DataFiles(), PathOf(data)),
         document = jsonSerializer_->Write(data)]() mutable { file.Write(std::exchange(document, nullptr)); });
  }
  // Fails when there is no room to write the file again.
  static Engine::Task<> TryToWrite(const IPersistentData& data);
  // Makes the object what the file says, and the rest of it new. What of a damaged file can't be read only costs
  // itself. None found when there is no file, or nothing of it.
  template <std::derived_from<IPersistentData> T>
  Engine::SafeDocument::Found LoadAndReplace(T& data) {
    return Load(data, [&](const Engine::Json& document) {
      data = T();
      jsonSerializer_->Fill(document, data);
    });
  }

  static std::string ReadSaveFileAsString(const IPersistentData& data);  // empty when it can't be read
  static std::vector<std::string> List(std::string_view folderName);
  static void DeleteSave(const IPersistentData& data) { FileOf(data).Delete(); }
  static void BackupSave(const IPersistentData& data);
  static void RestoreBackupSave(const IPersistentData& data);
  static std::string KeepAside(const IPersistentData& data) { return FileOf(data).KeepAside(); }  // answers where

 private:
  using Replace = std::function<void(const Engine::Json&)>;

  static Engine::SafeDocument FileOf(const IPersistentData& data);
  Engine::SafeDocument::Found Load(const IPersistentData& data, const Replace& replace);

  std::unique_ptr<Engine::Serializer> jsonSerializer_ = MakeSaveSerializer();
};

}  // namespace Game
