#pragma once

#include <memory>

#include "engine/json/serializer.h"

namespace Game {

// Writes and reads what the player owns, for the save file and for the backend: objects that are shared stay so, and
// each keeps its class. The data component must be there.
std::unique_ptr<Engine::Serializer> MakeSaveSerializer();

}  // namespace Game
