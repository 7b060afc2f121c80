/*
 * Gives data tests a folder of their own in which they write JSON tables and texts, and a
 * component whose database reads them. A test ships its rows first, then calls Initialized() and
 * queries the database that it returns. Ship and ShipTexts write to the shipped assets, Download
 * to the data folder of the device.
 */
#pragma once

#include <filesystem>
#include <string>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/scene/scene.h"
#include "game/core/localization/languages.h"
#include "game/data/meta_data_manager_component.h"

namespace Game {

// A data component over tables that the test writes.
class TableFixture : public testing::Test {
 protected:
  // The process id keeps test processes that run side by side apart. The folder is emptied first,
  // since a process that died early may have left files under the same id.
  TableFixture() : folder_(std::filesystem::temp_directory_path() / ("tables_" + std::to_string(::getpid()))) {
    std::filesystem::remove_all(folder_);
    std::filesystem::create_directories(folder_ / "shipped/tables");
    Engine::Assets::SetFolder(folder_ / "shipped");
    Engine::SetDataFolder(folder_ / "device");
    Engine::GameObject& globals = Engine::Scenes::Active().Add("Globals");
    globals.Tag = "GlobalComponents";
    metaData_ = &globals.Add<MetaDataManagerComponent>();
  }
  ~TableFixture() override { std::filesystem::remove_all(folder_); }

  void Ship(const std::string& table, const std::string& rows) {
    Engine::Files(folder_ / "shipped").Write("tables/" + table + ".json", rows);
  }
  // The language is the current one from now on.
  void ShipTexts(const std::string& language, const std::string& texts) {
    Engine::Files(folder_ / "shipped").Write("texts/" + language + ".json", texts);
    Languages::SetCurrent(language);
  }
  void Download(const std::string& path, const std::string& rows) { Engine::DataFiles().Write("DB/" + path, rows); }
  Database& Initialized() {
    metaData_->Database.Initialize();
    return metaData_->Database;
  }

  std::filesystem::path folder_;
  // Belongs to the Globals object in the active scene; the fixture must not delete it.
  MetaDataManagerComponent* metaData_;
};

}  // namespace Game
