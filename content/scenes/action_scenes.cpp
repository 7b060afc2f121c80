/*
 * Sets up the scenes in which encounters are played. AddActionStage adds the view, the managers
 * and the party's spawner, and returns an empty controller; AddActionLevel gives that the game
 * manager, built on the spot for a lone player, or named by its address to GameManagerNetwork when
 * the encounter is online. The scenes at the end build on AddActionLevel, two of them with ground
 * of their own. Templates for the objects of a room are derived from the ordinary ones when their
 * shared address is asked for.
 */
#include "content/scenes/action_scenes.h"

#include <algorithm>

#include "content/lighting/lighting.h"
#include "engine/assets/catalogue.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/online/rooms/network_view.h"
#include "engine/scene/scene.h"
#include "game/characters/enemies/aggro_manager.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/game_layers.h"
#include "game/levels/game_manager.h"
#include "game/levels/game_manager_network.h"
#include "game/levels/played_encounter.h"
#include "game/levels/spawning/encounter_spawning_manager.h"
#include "game/levels/spawning/spawn_info.h"
#include "game/levels/weather_instanciation_component.h"
#include "game/loading/scene_loaders.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

static const Engine::Template gameManagerTemplate("GameManager", [](Engine::GameObject& root) {
  root.Add<Engine::NetworkView>();
  root.Add<Engine::NavigationSurface>().WalkableLayers = GameLayers::walkable;
  root.Add<EncounterSpawningManager>();
  root.Add<GameManager>();
});

// What spawners place, as an object of a room: the same template, with a view.
static std::shared_ptr<Engine::Template> SharedTemplate(std::string_view address) {
  constexpr std::string_view kinds[] = {"Modules/", "Enemies/", "Harvestables/", "Containers/", "Characters/"};
  // An address outside these kinds yields no template, just like one that the catalogue does not
  // know, so a new kind of spawned object has to be added to the list before it can be shared.
  if (std::ranges::none_of(kinds, [&](std::string_view kind) { return address.starts_with(kind); })) return nullptr;
  const auto own = Engine::Catalogue::Find<Engine::Template>(address);
  if (!own) return nullptr;
  // The ordinary template stays as it is, and this one runs it first. The view is added
  // afterwards, and only if the build has not brought one, so that the object does not end up with
  // two.
  return Engine::Template::Unlisted(SharedAddress(address), [own](Engine::GameObject& root) {
    own->Build(root);
    if (!root.Get<Engine::NetworkView>()) root.Add<Engine::NetworkView>();
  });
}
static const Engine::AssetFamily<Engine::Template> sharedTemplates(SharedAddress(""), &SharedTemplate);

Engine::GameObject& AddActionStage(Engine::Scene& scene, bool isShared, std::string_view lighting) {
  Lighting::AddActionView(scene, lighting);

  Engine::GameObject& level = scene.Add("Level");
  level.Add<TargetableManagerComponent>();
  level.Add<AggroManager>();
  level.Add<WeatherInstanciationComponent>();
  level.Add<ActionLoaderManager>();

  auto& party = level.AddChild("Party").Add<PlayerPartySpawnerComponent>();
  party.mainCharacterAssetName = party.NetworkMainCharacter = "Characters/Drovask";
  party.MinimapCameraTemplate = "Cameras/Minimap";
  // Both names above hold the same character, so shared and lone play differ here by this flag
  // alone.
  party.IsNetworkSpawn = isShared;
  return level.AddChild("Controller");
}

void AddActionLevel(Engine::Scene& scene, std::string_view lighting) {
  const auto encounter = PlayedEncounter();
  // Each link is tested before the next is followed. A scene opened without an encounter, or with
  // one that has no data, is therefore played alone.
  const bool isShared = encounter && encounter->Data() && encounter->Data()->OnlineEncounter();
  Engine::GameObject& controller = AddActionStage(scene, isShared, lighting);
  if (isShared) {
    controller.Add<GameManagerNetwork>().GameManagerPrefab = gameManagerTemplate.Address();
  } else {
    gameManagerTemplate.Build(controller);
  }
}

// Its shell and modules are those of the encounter.
static const Engine::SceneContent modularLevelScene("ModularLevel",
                                                    [](Engine::Scene& scene) { AddActionLevel(scene); });

// Ground that is the same on every device, and no object of the room.
static void AddOwnGround(Engine::Scene& scene, std::string_view shell) {
  // The names of these grounds begin with none of the kinds in SharedTemplate, so that function
  // does not derive them: a template must be entered under the shared address itself. If there is
  // none, the scene goes on without this ground and without an error.
  if (const auto ground = Engine::Catalogue::Find<Engine::Template>(SharedAddress(shell))) {
    ground->Build(scene.Add("Ground"));
  }
}

static const Engine::SceneContent oldKnotsHollowScene("OldKnotsHollow", [](Engine::Scene& scene) {
  AddActionLevel(scene);
  AddOwnGround(scene, "OldKnotsHollow");
});

// The encounter of an event names no light, so its scene does.
static const Engine::SceneContent lanternNightScene("LanternNight", [](Engine::Scene& scene) {
  AddActionLevel(scene, "Forest_Night");
  AddOwnGround(scene, "LanternNight");
});

}  // namespace Game
