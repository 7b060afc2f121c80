#include "content/scenes/event_dispatchers.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"

// The first scene, loaded for as long as the game runs. The long-lived services hang under its one object.
static const Engine::SceneContent mainScene("Main", [](Engine::Scene& scene) {
  Engine::GameObject& global = scene.Add("Global");
  global.Tag = "GlobalComponents";
  Game::AddEventDispatchers(global);
  global.Add<Game::MetaDataManagerComponent>();
});
