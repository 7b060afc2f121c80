/*
 * Builds the scene that carries the services of the whole game. Most of them are components of the
 * object Global, while the loading screen and the debug menu are objects beside it. The order
 * matters at the start: layers first, then the event dispatchers, then the managers that may
 * listen to them. The online services follow once the profile and the task manager are in place.
 */
#include "content/scenes/advert_card.h"
#include "content/scenes/event_dispatchers.h"
#include "content/scenes/online_services.h"
#include "content/screens/debug_menu.h"
#include "content/screens/start/loading_screen.h"
#include "engine/scene/scene.h"
#include "engine/sound/sound.h"
#include "engine/ui/events/event_system.h"
#include "game/core/game_layers.h"
#include "game/data/meta_data_manager_component.h"
#include "game/debug/performance/performance_monitor.h"
#include "game/input/input_manager_component.h"
#include "game/items/item_factory_manager.h"
#include "game/levels/level_actors_component.h"
#include "game/loading/asset_loader.h"
#include "game/loading/loading_scene.h"
#include "game/loading/return_to_splash.h"
#include "game/loading/task_manager_component.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/presentation/sound/sound_sources.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/dialogue/dialogue_manager.h"
#include "game/quests/quest_manager.h"
#include "game/ui/hub/invitation_popups.h"
#include "game/ui/hub/screen_requests.h"
#include "game/ui/look/screen_fit.h"

// The listener gets a child of its own, so that it can be turned and moved without the global
// object. The sound manager is told which one it is.
static void AddSoundFront(Engine::GameObject& global) {
  Engine::GameObject& listener = global.AddChild("Listener");
  listener.Add<Engine::SoundListener>();
  listener.Add<Game::ListenerOrientation>();
  global.Add<Game::SoundManager>().listener = listener;
}

// The first scene, loaded for as long as the game runs. The long-lived services hang under its one object.
static const Engine::SceneContent mainScene("Main", [](Engine::Scene& scene) {
  // Comes before any object is made, since objects and cameras are sorted by these layers.
  Game::GameLayers::SetUp();
  Engine::GameObject& global = scene.Add("Global");
  global.Tag = "GlobalComponents";
  Game::AddEventDispatchers(global);
  global.Add<Game::MetaDataManagerComponent>();
  global.Add<Game::ItemFactoryManager>();
  global.Add<Game::TaskManagerComponent>();
  global.Add<Game::PlayerProfileComponent>();
  global.Add<Game::ReturnToSplash>();
  // Hands over the function itself; a card is created when an advert is asked for, not here.
  Engine::RewardedAds::SetPresenter(&Game::ShowAdvertCard);
  global.Add<Game::AssetLoader>();
  global.AddChild("Quests").Add<Game::QuestManager>();
  global.Add<Game::DialogueManager>();
  global.Add<Game::ScreenRequests>();
  global.Add<Game::LevelActorsComponent>();
  AddSoundFront(global);
  global.Add<Game::QualityManager>().defaultQuality = static_cast<int>(Game::QualityLevel::HIGH);
  global.Add<Engine::EventSystem>();
  global.Add<Game::PixelDragLimiter>();
  global.Add<Game::InputManagerComponent>();
  // The screen is built first, as an object of its own, and then given to the component that shows
  // it.
  global.Add<Game::LoadingScene>().loadingScreen = Game::AddLoadingScreen(scene.Add("LoadingScreen"));
  Game::AddDebugMenu(scene.Add("DebugMenu"));
  Game::AddOnlineServices(global);
  global.Add<Game::InvitationPopups>();
  global.Add<Game::PerformanceMonitor>();
});
