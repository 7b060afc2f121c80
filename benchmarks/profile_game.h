/*
 * Builds a small game on one object in the active scene, steps frames until the tables are loaded,
 * and only then initialises the profile. Its destructor ends the game.
 */
#pragma once

#include "content/scenes/event_dispatchers.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/item_factory_manager.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/save/player_save.h"

// A new player with the shipped tables, who touches no file.
class ProfileGame {
 public:
  ProfileGame() {
    Engine::Log::SetQuiet(true);
    Engine::GameObject& global = Engine::Scenes::Active().Add("Global");
    global.Tag = "GlobalComponents";
    Game::AddEventDispatchers(global);
    global.Add<Game::MetaDataManagerComponent>();
    global.Add<Game::ItemFactoryManager>();
    // Switched off before the first frame, so that nothing can be saved in the meantime.
    global.Add<Game::PlayerProfileComponent>().Save.Debug_DisableAllSaving = true;
    while (!Game::MetaData().IsInitialized) Engine::FrameLoop::Step(0.02);
    Game::Profile().InitProfile();
  }
  // A copy's destructor would end the game under the original.
  ProfileGame(const ProfileGame&) = delete;
  ~ProfileGame() { Engine::EndGame(); }
};
