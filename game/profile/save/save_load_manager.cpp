/*
 * Maps persistent objects to files below the data folder and reads, probes, lists and backs them
 * up. Writes run one after another on a worker, so whatever looks at the files goes through
 * WrittenFiles, which first waits for the writes under way. Load leaves the filling of the object
 * to the callback from LoadAndReplace and reports what was found and whether it was damaged.
 */
#include "game/profile/save/save_load_manager.h"

#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/json/salvage.h"
#include "game/core/json/json.h"

namespace Game {

// "Meta" gives "Data/Meta/". The slash at the end matters, as PathOf appends the file name
// directly.
std::string SaveLoadManager::DetermineSavePath(std::string_view folderName) {
  return Engine::Format("Data/{0}/", folderName);
}

std::string SaveLoadManager::DetermineSaveFileName(std::string_view fileName, SaveFileExtension extension) {
  return Engine::Format("{0}.{1}", fileName, extension);
}

std::string SaveLoadManager::PathOf(const IPersistentData& data) {
  return DetermineSavePath(data.SaveFolderName()) +
         DetermineSaveFileName(data.SaveFileName(), data.SaveFileExtension());
}

// The files as they are when all saves have reached them.
static const Engine::Files& WrittenFiles() {
  Engine::WorkInTurn::Finish();
  return Engine::DataFiles();
}

Engine::SafeDocument SaveLoadManager::FileOf(const IPersistentData& data) {
  return {WrittenFiles(), PathOf(data)};
}

Engine::SafeDocument::Found SaveLoadManager::Load(const IPersistentData& data, const Replace& replace) {
  WrittenFiles().DeleteUnfinished(DetermineSavePath(data.SaveFolderName()));
  const auto found = FileOf(data).Read([&](const Engine::Json& document) {
    // Has to exist before replace runs, since it is asked afterwards whether damage turned up
    // while the object was filled.
    const Engine::Salvage salvage;
    try {
      replace(document);
    } catch (const Engine::JsonError& error) {
      Engine::Log::Error("{0}: {1}", PathOf(data), std::string_view(error.what()));
    }
    return !salvage.HasFoundDamage();
  });
  // Raised for each object that is found, so the version file raises it as well as the profile.
  if (found) OnProfileLoaded.Raise();
  return found;
}

Engine::Task<> SaveLoadManager::TryToWrite(const IPersistentData& data) {
  // The path is worked out now, as the data may be gone when the worker gets to it.
  return Engine::WorkInTurn::Run([files = Engine::DataFiles(), path = PathOf(data)] {
    constexpr size_t forTheRest = 512 << 10;  // such as the database of the game's own server
    const size_t size = files.Exists(path) ? files.Read(path).size() : 0;
    // For a save of 100,000 bytes this tries 724,288: twice the file plus 524,288.
    files.Create(path).Write(std::string(2 * size + forTheRest, ' '));  // gone again, as it is never finished
  });
}

std::string SaveLoadManager::ReadSaveFileAsString(const IPersistentData& data) {
  try {
    return Engine::PrintJsonIndented(Json::LoadObject(WrittenFiles().Read(PathOf(data))));
  } catch (const std::runtime_error&) {
    return {};
  }
}

std::vector<std::string> SaveLoadManager::List(std::string_view folderName) {
  return WrittenFiles().List(DetermineSavePath(folderName));
}

static std::string BackupOf(const std::string& path) {
  return path + ".bak";
}

void SaveLoadManager::BackupSave(const IPersistentData& data) {
  const std::string path = PathOf(data);
  const Engine::Files& files = WrittenFiles();
  // Without a save nothing is copied, and an earlier backup stays.
  if (!files.Exists(path)) return;
  files.Copy(path, BackupOf(path));
  Engine::Log::Information("Backup created!");
}

void SaveLoadManager::RestoreBackupSave(const IPersistentData& data) {
  const std::string path = PathOf(data);
  const Engine::Files& files = WrittenFiles();
  if (!files.Exists(BackupOf(path))) return Engine::Log::Information("Could not find backup savefile!");
  files.Copy(BackupOf(path), path);
  Engine::Log::Information("Restored backup savefile.");
}

}  // namespace Game
