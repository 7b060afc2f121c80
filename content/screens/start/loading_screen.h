/*
 * Declares the builder that puts the loading screen on a given object.
 */
#pragma once

#include "game/loading/ui_loading_screen.h"

namespace Game {

UILoadingScreen& AddLoadingScreen(Engine::GameObject& root);  // hidden

}  // namespace Game
