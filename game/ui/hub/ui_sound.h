#pragma once

#include <string>

namespace Game {

// By its short name in the table of these sounds: "OpenPopup". An empty name is silent.
void PlayUiSound(const std::string& name);

}  // namespace Game
