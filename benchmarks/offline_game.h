#pragma once

#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/loading/return_to_splash.h"

// The shipped game without a server, which stays where it is instead of going back to connect.
inline void LoadOfflineGame() {
  Engine::Scenes::Load("Main");
  for (int frame = 0; frame < 100; ++frame) Engine::FrameLoop::Step(0.02);
  Engine::Scenes::FindFirst<Game::ReturnToSplash>()->SetEnabled(false);
}
