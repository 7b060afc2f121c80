#pragma once

#include <optional>
#include <string>

#include "engine/async/task.h"

// The files that the game's web server hands out by name, and their copies on the device.
namespace Game::RemoteFiles {

std::string LocalizedName(std::string fileName);  // "News_EN.png" and "/EN" in the present language
// Below the data folder. None for a name that would lead elsewhere than into "RemoteContent".
std::optional<std::string> StoredPath(const std::string& fileName);
// Stores the file there; false, and a line in the log, when it can't be had.
Engine::Task<bool> Download(std::string endPoint, std::string fileName);
std::string ServerAddress();  // as the backend's configuration has it now

}  // namespace Game::RemoteFiles
