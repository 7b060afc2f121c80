#include "game/profile/save/save_load_manager.h"

#include "engine/base/log.h"
#include "engine/device/files.h"
#include "game/core/json/json.h"

namespace Game {

namespace {

// The serialiser leaves out what it can't make, and says so in the log.
struct ReadingErrors : Engine::Referable {
  ReadingErrors() { Engine::Log::Written().Subscribe<&ReadingErrors::Hear>(*this); }
  void Hear(Engine::LogLevel level, const std::string&) { any |= level == Engine::LogLevel::Error; }

  bool any = false;
};

}  // namespace

static std::string BackupOf(const std::string& path) {
  return path + ".bak";
}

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

void SaveLoadManager::Write(const std::string& path, const Engine::Json& document) {
  const std::string text = Engine::PrintJsonIndented(document);
  Engine::DataFiles().Write(path, text);
  Engine::DataFiles().Write(BackupOf(path), text);
}

bool SaveLoadManager::Load(const IPersistentData& data, const Replace& replace) {
  const std::string path = PathOf(data);
  Engine::DataFiles().DeleteUnfinished(DetermineSavePath(data.SaveFolderName()));
  if (!Engine::DataFiles().Exists(path)) return false;
  if (!ReadWhole(path, replace) && !ReadBackup(data, replace) && !ReadBeginning(path, replace)) return false;
  OnProfileLoaded.Raise();
  return true;
}

bool SaveLoadManager::ReadWhole(const std::string& path, const Replace& replace) {
  const std::string text = Engine::DataFiles().Read(path);
  const ReadingErrors errors;
  bool isRead = false;
  try {
    replace(Json::LoadObject(text));
    isRead = true;
  } catch (const Engine::JsonError& error) {
    Engine::Log::Error("{0} is damaged: {1}", path, std::string_view(error.what()));
  }
  if (errors.any) KeepAsDamaged(path);
  return isRead;
}

bool SaveLoadManager::ReadBackup(const IPersistentData& data, const Replace& replace) {
  const std::string backup = BackupOf(PathOf(data));
  if (!Engine::DataFiles().Exists(backup) || !ReadWhole(backup, replace)) return false;
  RestoreBackupSave(data);
  return true;
}

bool SaveLoadManager::ReadBeginning(const std::string& path, const Replace& replace) {
  Engine::Json beginning = Engine::ParseBeginningOfJson(Engine::DataFiles().Read(path));
  if (!beginning.is_object()) beginning = Engine::Json::object();
  try {
    replace(beginning);
  } catch (const Engine::JsonError&) {  // it has been told, and what came before it stays
  }
  return beginning.size() > beginning.count("$id");
}

void SaveLoadManager::KeepAsDamaged(const std::string& path) {
  const Engine::Files& files = Engine::DataFiles();
  const std::string content = files.Read(path);
  std::string copy;
  int number = 0;
  do {
    copy = Engine::Format("{0}.damaged-{1}", path, ++number);
  } while (files.Exists(copy) && files.Read(copy) != content);
  files.Write(copy, content);
  Engine::Log::Warning("{0} is kept as {1}", path, copy);
}

std::string SaveLoadManager::ReadSaveFileAsString(const IPersistentData& data) {
  try {
    return Engine::PrintJsonIndented(Json::LoadObject(Engine::DataFiles().Read(PathOf(data))));
  } catch (const std::runtime_error&) {
    return {};
  }
}

std::vector<std::string> SaveLoadManager::List(std::string_view folderName) {
  return Engine::DataFiles().List(DetermineSavePath(folderName));
}

void SaveLoadManager::DeleteSave(const IPersistentData& data) {
  Engine::DataFiles().Delete(PathOf(data));
  Engine::DataFiles().Delete(BackupOf(PathOf(data)));
}

void SaveLoadManager::BackupSave(const IPersistentData& data) {
  const std::string path = PathOf(data);
  if (!Engine::DataFiles().Exists(path)) return;
  Engine::DataFiles().Copy(path, BackupOf(path));
  Engine::Log::Information("Backup created!");
}

void SaveLoadManager::RestoreBackupSave(const IPersistentData& data) {
  const std::string path = PathOf(data);
  if (!Engine::DataFiles().Exists(BackupOf(path))) return Engine::Log::Information("Could not find backup savefile!");
  Engine::DataFiles().Copy(BackupOf(path), path);
  Engine::Log::Information("Restored backup savefile.");
}

}  // namespace Game
